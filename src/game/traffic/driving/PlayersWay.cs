using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Traffic;

/// <summary>Where the player will be in a moment if he drives on as he does now. No light or sign knows him, so drivers look for him themselves.</summary>
public sealed class PlayersWay
{
    private const float Step = 1.5f, Slowest = 1, Front = 4, Width = 2.9f, Sight = 130, Near = 30, Touching = 2.4f, SameWay = 0.7f, SpeedsUp = 2;
    private const float LanesEnd = 45, Gap = 3.5f, Beside = 4, FallsBack = 0.5f;

    public VehicleController? Truck { get; set; }

    /// <summary>He would have to brake for that car if it drove on now. Whom he would meet already gets out of his way.</summary>
    /// <param name="approach">Where the car came from looks this way.</param>
    /// <param name="isOncoming">Only if he comes towards that approach; those from the sides have a red light.</param>
    public bool IsCutOffBy(TrafficCarAI car, Vector3 approach, bool isOncoming, float seconds)
    {
        if (Truck is not { } truck || !truck.Exists()) return false;
        var (velocity, place) = (truck.vehicleRigidbody.Velocity with { Y = 0 }, truck.Transform.Position);
        var (speed, here) = (velocity.Length(), car.Transform.Position);
        if (speed < Slowest || Vector3.DistanceSquared(place, here) > Sight * Sight) return false;
        var heading = velocity / speed;
        if (Vector3.Dot(heading, approach) is var along && (along > SameWay || isOncoming && along > -SameWay)) return false;
        place += heading * Front;
        // He is there already, and seen.
        if (car.Way.Crosses(place, car.Width + Width)) return false;
        var bend = Quaternion.CreateFromAxisAngle(Vector3.UnitY, truck.vehicleRigidbody.AngularVelocity.Y * Step / speed);
        var isCut = false;
        for (var way = 0f; way < (speed + SpeedsUp) * seconds; way += Step)
        {
            heading = Vector3.Transform(heading, bend);
            place += heading * Step;
            if (Vector3.DistanceSquared(place, here) > Near * Near) continue;
            if (IsTouching(place, car)) return false;
            isCut |= car.Way.Crosses(place, car.Width + Width);
        }
        return isCut;
    }

    /// <summary>
    /// What he leaves that car, in m/s, while he drives beside it, farther ahead, and soon there is room for one only: they leave a ring, or
    /// two lanes become one. Rays along the car's way meet him too late.
    /// </summary>
    public float SpeedBeside(TrafficCarAI car)
    {
        if (Truck is not { } truck || !truck.Exists() || Vector3.DistanceSquared(truck.Transform.Position, car.Transform.Position) > Near * Near) return float.MaxValue;
        if (car.AiState is not CarRoundaboutCrossroadState && !IsLaneEnding(car)) return float.MaxValue;
        return IsAhead(truck, car) || truck.TrailerVC is { } towed && IsAhead(towed, car) ? truck.vehicleRigidbody.Velocity.Length() * FallsBack : float.MaxValue;
    }

    /// <summary>Soon or just now, and not at a crossing.</summary>
    private static bool IsLaneEnding(TrafficCarAI car) =>
        car.Path is { CurrentEdge: { } edge, Destination: { } end } && (edge is { EdgeType: EdgeType.Node, StartPoint.CrossroadType: CrossroadType.None }
            || end is { Type: PointType.NodePoint, CrossroadType: CrossroadType.None } && Vector3.DistanceSquared(end.Position, car.Transform.Position) < LanesEnd * LanesEnd);

    /// <summary>That vehicle doesn't come towards the car, and some point of its sides lies just before the car's front, in its lane or beside.</summary>
    private static bool IsAhead(VehicleController vehicle, TrafficCarAI car)
    {
        var velocity = vehicle.vehicleRigidbody.Velocity;
        if (Vector3.Dot(velocity, car.Transform.Forward) < MathF.Max(Slowest, velocity.Length() / 4) || vehicle.Get<BoxCollider>() is not { } hull) return false;
        var front = car.Model.Center.Z + car.Model.Extents.Z;
        for (var i = 0; i < 10; i++)
        {
            var side = hull.Center + new Vector3(i % 2 - 0.5f, 0, i / 2 * 0.25f - 0.5f) * hull.Size;
            var seen = car.Transform.ToLocalPoint(vehicle.Transform.ToWorldPoint(side));
            if (seen.Z > front && seen.Z < front + Gap && MathF.Abs(seen.X) < Beside) return true;
        }
        return false;
    }

    private static bool IsTouching(Vector3 place, TrafficCarAI car)
    {
        var nearest = Vector3.DistanceSquared(place, car.Transform.Position);
        foreach (var point in car.CarPoints.FrontPoints) nearest = MathF.Min(nearest, Vector3.DistanceSquared(place, point.Position));
        return nearest < Touching * Touching;
    }
}
