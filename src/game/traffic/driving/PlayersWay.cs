using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Traffic;

/// <summary>Where the player will be in a moment if he drives on as he does now. No light or sign knows him, so drivers look for him themselves.</summary>
public sealed class PlayersWay
{
    private const float Step = 1.5f, Slowest = 1, Front = 4, Width = 2.9f, Sight = 130, Near = 30, Touching = 2.4f, SameWay = 0.7f, SpeedsUp = 2;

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

    private static bool IsTouching(Vector3 place, TrafficCarAI car)
    {
        var nearest = Vector3.DistanceSquared(place, car.Transform.Position);
        foreach (var point in car.CarPoints.FrontPoints) nearest = MathF.Min(nearest, Vector3.DistanceSquared(place, point.Position));
        return nearest < Touching * Touching;
    }
}
