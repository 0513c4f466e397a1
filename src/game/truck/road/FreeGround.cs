/*
 * Searches around a truck for a pose where it and its trailer stand in line on even ground. Near
 * walks outward in rings and tries several headings; Fit samples the ground under the middle,
 * front and back, then leaves the obstacle test to IsFree. Both work with the boxes from Outlines,
 * which are given in the truck's space.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Truck;

/// <summary>Where a truck can stand, with its trailer straight behind it.</summary>
public static class FreeGround
{
    private const int Obstacles = 1 << Layers.Default | 1 << GameLayers.Bounds | 1 << GameLayers.Rails | 1 << GameLayers.Traffic | 1 << GameLayers.WheelIgnore;
    private const float Farthest = 60, Ring = 4, LookFrom = 8, Steepest = 0.15f, Margin = 0.3f, ToDriveOff = 6;
    private const int Directions = 12;

    /// <summary>
    /// One slot is enough, since only the number of hits is used and not which collider it was.
    /// </summary>
    private static readonly Collider[] found = new Collider[1];

    /// <summary>The nearest such place, turned like the truck if it can be; null in a narrow gorge.</summary>
    public static Pose? Near(VehicleController truck)
    {
        var (place, forward) = (truck.Transform.Position, truck.Transform.Forward);
        var yaw = MathF.Atan2(forward.X, forward.Z);
        // Each ring tries the truck's own heading at all its places before the quarter turns.
        // Sixteen rings, from 0 to 60 in steps of 4, make at most 724 tries: 4 headings at 1 + 15
        // * 12 places.
        for (var away = 0f; away <= Farthest; away += Ring)
            for (var turn = 0; turn < Directions; turn += 3)
                for (var i = 0; i < (away > 0 ? Directions : 1); i++)
                {
                    var angle = yaw + i * 2 * MathF.PI / Directions;
                    if (Fit(truck, place + new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * away, yaw + turn * 2 * MathF.PI / Directions) is { } pose) return pose;
                }
        return null;
    }

    /// <summary>Nothing stands where truck and trailer would, nor right before them.</summary>
    public static bool IsFree(VehicleController truck, Pose pose)
    {
        foreach (var (center, half) in Outlines(truck))
            if (Physics.OverlapBox(pose.Position + Vector3.Transform(center, pose.Rotation), half, pose.Rotation, found, Obstacles, false) > 0) return false;
        return true;
    }

    /// <summary>The pose on the ground there, or null where something stands, or where it is too steep.</summary>
    private static Pose? Fit(VehicleController truck, Vector3 place, float yaw)
    {
        var ahead = new Vector3(MathF.Sin(yaw), 0, MathF.Cos(yaw));
        var parts = Outlines(truck).ToArray();
        float front = parts.Max(p => p.Center.Z + p.Half.Z), back = parts.Min(p => p.Center.Z - p.Half.Z);
        if (GroundAt(place) is not { } middle || GroundAt(place + ahead * front) is not { } first || GroundAt(place + ahead * back) is not { } last) return null;
        // With front 8 and back -12 the ends may differ by 3 in height. If the back lies at 0 and
        // the front at 2, the middle is expected at 1.2 and may be off by 0.5, which rules out
        // humps and dips.
        if (MathF.Abs(first.Y - last.Y) > (front - back) * Steepest || MathF.Abs(middle.Y - float.Lerp(last.Y, first.Y, -back / (front - back))) > 0.5f) return null;
        var pose = new Pose(middle, Turn.Look(first - last, Vector3.UnitY));
        return IsFree(truck, pose) ? pose : null;
    }

    /// <summary>
    /// Looks from 8 above to 8 below the place, and takes only ground tilted less than about 26
    /// degrees.
    /// </summary>
    private static Vector3? GroundAt(Vector3 place) =>
        Physics.Ray(place + Vector3.UnitY * LookFrom, -Vector3.UnitY, 2 * LookFrom, GameLayers.Ground, false) is { Normal.Y: > 0.9f } hit ? hit.Point : null;

    /// <summary>Of truck and trailer, in the truck's space.</summary>
    private static IEnumerable<(Vector3 Center, Vector3 Half)> Outlines(VehicleController truck)
    {
        // Moving the centre forward by half of ToDriveOff and lengthening the half size by as much
        // extends the front alone. A hull reaching from -4 to 4 is tested from -4.3 to 10.3.
        if (truck.Get<BoxCollider>() is { } hull) yield return (hull.Center + Vector3.UnitZ * (ToDriveOff / 2), hull.Size / 2 + new Vector3(Margin, Margin, Margin + ToDriveOff / 2));
        if (truck.TrailerVC is { } towed && towed.Get<BoxCollider>() is { } load)
            yield return (load.Center + CouplingOf(truck) - CouplingOf(towed), load.Size / 2 + new Vector3(Margin, 0, Margin));
    }

    private static Vector3 CouplingOf(VehicleController vehicle) =>
        vehicle.trailer.attachmentPoint is { } point ? vehicle.Transform.ToLocalPoint(point.Transform.Position) : default;
}
