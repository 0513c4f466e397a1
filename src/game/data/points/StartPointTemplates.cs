/*
 * Loads the start points, picks those of one world and turns a row's loose numbers into a position
 * and a rotation.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Data;

/// <summary>Places where a truck can stand when a world is entered.</summary>
public sealed class StartPointsTemplates() : TemplateHolder<StartPointTemplate>("start_points")
{
    private static readonly Table<StartPointsTemplates> table = new(() => new());
    public static StartPointsTemplates Instance => table.Get();
    public StartPointTemplate[] GetPointsByPatchId(int patchId) => Array.FindAll(Templates, t => t.patch_id == patchId);
}

public sealed class StartPointTemplate
{
    public int id;
    public string title = "";
    public int patch_id;
    public float truck_x, truck_y, truck_z;
    public int truck_direction;

    public Vector3 TruckPosition => new(truck_x, truck_y, truck_z);
    /// <summary>
    /// The truck turns about the vertical axis alone. A direction of 0 is used as it stands, unlike
    /// in WorldPointTemplate, where it means the point's own heading.
    /// </summary>
    public Quaternion TruckRotation => Turn.FromEuler(0, truck_direction, 0);
}
