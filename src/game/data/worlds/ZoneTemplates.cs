/*
 * Holds the arrival zones and the road distances between them. A zone is the union of its boxes:
 * ZoneTemplate.Contains asks each ZoneCoordTemplate until one holds the point. The truck's place
 * and heading are separate columns that the box test doesn't look at. Distances are looked up by
 * the pair of zone ids.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Data;

/// <summary>Arrival areas of quest points.</summary>
public sealed class ZoneTemplates() : TemplateHolder<ZoneTemplate>("zones")
{
    private static readonly Table<ZoneTemplates> table = new(() => new());
    public static ZoneTemplates Instance => table.Get();
    public ZoneTemplate? GetZone(int id) => Array.Find(Templates, t => t.id == id);
    /// <summary>
    /// An unknown world gives an empty array, not null.
    /// </summary>
    public ZoneTemplate[] GetZones(int patchId) => Array.FindAll(Templates, t => t.patch_id == patchId);
}

public sealed class ZoneTemplate
{
    public int id;
    public string title = "";
    public int patch_id;
    public float truck_x, truck_y, truck_z, truck_direction;
    public ZoneCoordTemplate[] zone_coords = [];

    /// <summary>Faces count as inside.</summary>
    public bool Contains(Vector3 position) => zone_coords.Any(c => c.Contains(position));
    public Vector3 TruckPosition() => new(truck_x, truck_y, truck_z);
    public Quaternion TruckRotation() => Turn.FromEuler(0, truck_direction, 0);
}

/// <summary>A box turned about the vertical axis: length runs along x, width along y, heigth along z.</summary>
public sealed class ZoneCoordTemplate
{
    public float x, y, z, rotation, length, width, heigth;

    public Vector3 Position() => new(x, y, z);
    public Vector3 Scale() => new(length, width, heigth);
    public Quaternion Rotation() => Turn.FromEuler(0, rotation, 0);

    public bool Contains(Vector3 position)
    {
        // Moves the point into the box's own frame: first relative to the centre, then turned back
        // by the box's rotation. Swapping the two would turn it about the world's origin.
        // Unturned, with centre x 10 and length 4, x = 12 gives d.X = 2, which is inside, and 12.5
        // gives 2.5, which is outside.
        var d = Vector3.Abs(Vector3.Transform(position - Position(), Quaternion.Inverse(Rotation())));
        return d.X <= length / 2 && d.Y <= width / 2 && d.Z <= heigth / 2;
    }
}

/// <summary>Road distances, by direction.</summary>
public sealed class DistancesBetweenZonesTemplates() : TemplateHolder<DistancesBetweenZonesTemplate>("distances_between_zones")
{
    private static readonly Table<DistancesBetweenZonesTemplates> table = new(() => new());
    public static DistancesBetweenZonesTemplates Instance => table.Get();

    public DistancesBetweenZonesTemplate? GetTemplate(int from, int to) => Array.Find(Templates, t => t.from_zone == from && t.to_zone == to);
    /// <summary>
    /// A missing row also gives 0; use GetTemplate to tell that from a stored 0.
    /// </summary>
    public float GetDistance(int from, int to) => GetTemplate(from, to)?.distance ?? 0;
    /// <summary>
    /// The patch id has to match too, whereas the shorter overload takes the first row for the pair
    /// in whatever world.
    /// </summary>
    public float GetDistance(int from, int to, int patchId) =>
        Array.Find(Templates, t => t.from_zone == from && t.to_zone == to && t.patch_id == patchId)?.distance ?? 0;
}

public sealed class DistancesBetweenZonesTemplate
{
    public int from_zone, to_zone, patch_id;
    public float distance;
}
