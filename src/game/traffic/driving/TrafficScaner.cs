using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.Traffic;

/// <summary>The eyes of all traffic cars: rays, and what the first thing they meet means to a driver.</summary>
public sealed class TrafficScaner
{
    private const float _pointHitCheckDistance = 5, ConeSight = 5, SideSight = 5, Lift = 0.5f, Beside = 0.5f, Thickness = 0.6f, WithoutMirrors = 0.9f;
    private const int OnlySignals = 1 << GameLayers.TrafficLight;

    private static readonly int Mask = 1 << GameLayers.Bounds | 1 << GameLayers.Player | 1 << GameLayers.Traffic | 1 << GameLayers.WheelIgnore | 1 << GameLayers.TrafficLight | 1 << GameLayers.Trailer;

    public PlayersWay Player { get; } = new();

    /// <summary>The first thing on the car's way, looked for from the middle and both sides of its front. Lines that it may cross don't count.</summary>
    public TrafficObstacle? ScanDirection(float distance, TrafficCarAI thisCar) => ScanFromPoints(thisCar.CarPoints, distance, thisCar);

    /// <summary>The same from the front of something else, such as its trailer or a place where it is to stand.</summary>
    public TrafficObstacle? ScanFromPoints(CarPoints carPoints, float distance, TrafficCarAI thisCar)
    {
        var middle = carPoints.FrontPoints[0].Position;
        // All in one direction: rays that meet on the way would run past a corner that reaches into the lane.
        var ahead = thisCar.DirectionAlongWay(middle, distance);
        foreach (var point in carPoints.FrontPoints)
            if (ScanWay(Vector3.Lerp(middle, point.Position, WithoutMirrors), ahead, distance, thisCar) is { } seen) return seen;
        return null;
    }

    /// <summary>Backwards along the left side.</summary>
    public TrafficObstacle? ScanLeftSide(Transform[] leftPos, TrafficCarAI thisCar, Vector3 direction, float distance) =>
        GetObstacle(leftPos[2].Position + Turned(direction, -90) * 1.5f, Turned(direction, 183), distance, thisCar);

    public TrafficObstacle? ScanRightSide(Transform[] rightPos, TrafficCarAI thisCar, Vector3 direction, float distance) =>
        GetObstacle(rightPos[2].Position + Turned(direction, 90), Turned(direction, 170), distance, thisCar);

    /// <summary>Who comes onto the way from the side just ahead.</summary>
    public TrafficObstacle? ScanForwardCone(Transform[] leftPos, Transform[] rightPos, TrafficCarAI thisCar, Vector3 direction) =>
        ScanWay(rightPos[2].Position, Turned(direction, 15), ConeSight, thisCar) ?? ScanWay(leftPos[2].Position, Turned(direction, -15), ConeSight, thisCar);

    /// <summary>The nearest thing close beside the car: on the right, or else on the left.</summary>
    public TrafficObstacle? ScanDagerRightSide(Transform[] leftPos, Transform[] rightPos, TrafficCarAI thisCar, Vector3 direction) =>
        ScanBeside(rightPos, Turned(direction, 90), thisCar) ?? ScanBeside(leftPos, Turned(direction, -90), thisCar);

    /// <summary>Along an edge, at the height of the cars on it.</summary>
    public TrafficObstacle? ScanEdge(WaypointEdge edge, TrafficCarAI thisCar) =>
        ScanLine(edge.StartPoint.Position + Vector3.UnitY * Lift, edge.EndPoint.Position + Vector3.UnitY * Lift, thisCar);

    public TrafficObstacle? ScanLine(Vector3 start, Vector3 end, TrafficCarAI thisCar) => GetObstacle(start, end - start, Vector3.Distance(start, end), thisCar);

    /// <summary>What stands on that point.</summary>
    public TrafficObstacle? GetObstacleAtPoint(Vector3 position, TrafficCarAI thisCar) =>
        GetObstacle(position + Vector3.UnitY * _pointHitCheckDistance, -Vector3.UnitY, _pointHitCheckDistance, thisCar);

    /// <summary>In m/s.</summary>
    public float? ScanForSpeedLimit(Vector3 origin, Vector3 direction, float distance) => ScanForStopLine(origin, direction, distance)?.Object.Get<SpeedLimitSign>()?.SpeedLimit;

    /// <summary>The light that rules the line ahead; null at a line with signs.</summary>
    public TrafficLight? ScanForTrafficLight(Vector3 origin, Vector3 direction, float distance) =>
        ScanForStopLine(origin, direction, distance)?.Object.Get<TrafficLightTrigger>()?.Regulator as TrafficLight;

    /// <summary>The next line across the lane, be it one to stop at or that of a speed sign.</summary>
    public Transform? ScanForStopLine(Vector3 origin, Vector3 direction, float distance) => Physics.Ray(origin, direction, distance, OnlySignals)?.Object.Transform;

    /// <summary>What is seen that way, if it is nearer than what is known already.</summary>
    public TrafficObstacle? GetClosestByRay(TrafficObstacle? closest, Vector3 origin, Vector3 direction, float distance, TrafficCarAI thisCar) =>
        GetObstacle(origin, direction, distance, thisCar) is { } seen && !(seen.Distance >= closest?.Distance) ? seen : closest;

    private TrafficObstacle? ScanWay(Vector3 origin, Vector3 direction, float distance, TrafficCarAI thisCar)
    {
        for (var passed = 0f; passed < distance;)
        {
            if (Physics.Ray(origin + direction * passed, direction, distance - passed, Mask) is not { } hit) return null;
            var away = passed + hit.Distance;
            var seen = GetObstacleFromHit(hit, away, thisCar);
            if (hit.Object.Layer != GameLayers.TrafficLight) return seen != null && thisCar.Way.Crosses(hit.Point, thisCar.Width + 2 * Beside) ? seen : null;
            if (seen is { } line && thisCar.Way.Crosses(hit.Point, thisCar.Width) && thisCar.AiState?.MayCross(line) == false) return seen;
            // Speed signs, and lines of others or without meaning now, hide nothing behind them.
            passed = away + Thickness;
        }
        return null;
    }

    private TrafficObstacle? ScanBeside(Transform[] points, Vector3 direction, TrafficCarAI thisCar)
    {
        TrafficObstacle? nearest = null;
        foreach (var point in points) nearest = GetClosestByRay(nearest, point.Position, direction, SideSight, thisCar);
        return nearest;
    }

    private TrafficObstacle? GetObstacle(Vector3 origin, Vector3 direction, float distance, TrafficCarAI thisCar) =>
        Physics.Ray(origin, direction, distance, Mask) is { } hit ? GetObstacleFromHit(hit, hit.Distance, thisCar) : null;

    private TrafficObstacle? GetObstacleFromHit(in RayHit hit, float distance, TrafficCarAI thisCar)
    {
        switch (hit.Object.Tag)
        {
            case "TrafficCar":
                var other = hit.Body?.Get<TruckBotTrailerSelect>()?._TrafficCarAI ?? hit.Body?.Get<TrafficCarAI>();
                if (other == null || other == thisCar) return null;
                return new(TrafficObstacleType.Car, distance, other.Speed * Vector3.Dot(other.Transform.Forward, thisCar.Transform.Forward), hit.Object.Transform);
            case "Vehicle" or "Trailer":
                return hit.Body?.Get<VehicleController>() is { } truck
                    ? new(TrafficObstacleType.Player, distance, Vector3.Dot(truck.vehicleRigidbody.Velocity, thisCar.Transform.Forward), hit.Object.Transform)
                    : null;
            case "Static": return new(TrafficObstacleType.Static, distance, 0, hit.Object.Transform);
            case "TrafficLight": return new(TrafficObstacleType.TrafficLight, distance, 0, hit.Object.Transform);
            default: return null;
        }
    }

    /// <summary>To the right, about the vertical axis.</summary>
    private static Vector3 Turned(Vector3 direction, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector3(direction.X * cos + direction.Z * sin, direction.Y, direction.Z * cos - direction.X * sin);
    }
}

/// <summary>Lets every car look ahead once a frame.</summary>
public sealed class TrafficRaycastManager
{
    private IDisposable? _disposables;

    public List<TrafficCarAI> ActiveCars { get; } = [];

    public void StartUpdateRaycast() => _disposables = Observable.EveryUpdate().Subscribe(_ => UpdateRaycast());

    public void StopUpdateRaycast() => _disposables?.Dispose();

    public void UpdateRaycast()
    {
        for (var i = ActiveCars.Count - 1; i >= 0; i--)
            if (ActiveCars[i].Exists()) ActiveCars[i].ScanForward();
            else ActiveCars.RemoveAt(i);
    }
}
