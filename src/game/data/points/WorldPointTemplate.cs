/*
 * Gives map points a common base: where they lie, where a truck is put beside them, and whether
 * they may appear in a world. Subclasses name their kind through GetType and may tighten the two
 * CanCreate checks. Find goes the other way, from a kind and an id to the row in the matching
 * table.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Data;

public enum WorldPointType { QUEST = 1, CUSTOMS = 2, BOUGHT_GARAGE = 3, LICENSE = 4, RESOURCE = 5, RESOURCE_MULTI = 6, NOT_BOUGHT_GARAGE = 7 }

/// <summary>A fixed place of a world where the player can do something.</summary>
public abstract class WorldPointTemplate
{
    public int id;
    public string title = "";
    public string marker_title = "";
    public string marker_text = "";
    public int patch_id;
    public float x, y, z, Ry;

    /// <summary>Where a truck is put; three zeros mean the point itself.</summary>
    public float truck_x, truck_y, truck_z;

    /// <summary>0 means the point's own heading; north is 360.</summary>
    public float truck_direction;
    public bool is_enabled;

    public Vector3 PointPosition() => new(x, y, z);
    public Quaternion PointRotation() => Turn.FromEuler(0, Ry, 0);

    public Vector3 TruckPosition()
    {
        var truck = new Vector3(truck_x, truck_y, truck_z);
        // Zeros fall back to the point: with x 10, y 0, z 5 the truck stands at (10, 0, 5).
        return Num.Same(truck, Vector3.Zero) ? PointPosition() : truck;
    }

    /// <summary>
    /// With Ry 90, a direction of 0 gives 90, while 360 is kept and faces north. The small
    /// tolerance catches floats that are almost zero.
    /// </summary>
    public Quaternion TruckRotation() => Turn.FromEuler(0, MathF.Abs(truck_direction) < 0.00001f ? Ry : truck_direction, 0);

    public virtual bool CanCreatePoint(int patchId) => is_enabled && patch_id == patchId;
    public virtual bool CanCreateMarker(int patchId) => is_enabled && patch_id == patchId;
    /// <summary>
    /// Hides object.GetType, so a point gives its kind here; through a variable of type object the
    /// same call gives the runtime type.
    /// </summary>
    public new abstract WorldPointType GetType();

    /// <summary>
    /// Both garage kinds lead to one table, because buying a garage changes its kind but not its
    /// row. An unknown kind or id gives null.
    /// </summary>
    public static WorldPointTemplate? Find(WorldPointType type, int id) => type switch
    {
        WorldPointType.QUEST => QuestPointTemplates.Instance.GetWaypointTemplate(id),
        WorldPointType.CUSTOMS => CustomsPointsTemplates.Instance.GetTemplate(id),
        WorldPointType.BOUGHT_GARAGE or WorldPointType.NOT_BOUGHT_GARAGE => GaragePointsTemplates.Instance.GetTemplate(id),
        WorldPointType.LICENSE => Array.Find(LicensePointsTemplates.Instance.Templates, p => p.id == id),
        WorldPointType.RESOURCE => Array.Find(RecoveryPointsTemplates.Instance.Templates, p => p.id == id),
        WorldPointType.RESOURCE_MULTI => Array.Find(MultiResourceRestoreTemplates.Instance.Templates, p => p.id == id),
        _ => null,
    };

    /// <summary>Also after the tables were read anew. Each kind has numbers of its own.</summary>
    public bool IsSamePlace(WorldPointTemplate? other) => other != null && (id, GetType()) == (other.id, other.GetType());
}

public abstract class WorldPointTemplates<T>(string deployFileName) : TemplateHolder<T>(deployFileName) where T : WorldPointTemplate;
