using System.Numerics;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Tests.Traffic;

/// <summary>A plain with one long lane to the north, and real cars on it.</summary>
internal sealed class TestLane
{
    private const int Points = 40;
    private static readonly TrafficCharacter driver = new() { Name = "Simple", ReactionDistance = 16, CriticalDistance = 3, FollowDistance = 6, MaxSpeedNormalized = 1, CriticalCollision = 8, TimeLostFocus = 3 };
    private readonly Waypoint[] waypoints;
    private readonly NavigationAI navigation = new();
    private readonly TrafficRaycastManager raycasts = new();
    private readonly TrafficScaner scaner = new();

    /// <param name="crossingFrom">The lane ends at a crossing of that kind, which begins that many points before its end.</param>
    public TestLane(CrossroadType crossing = CrossroadType.None, int crossingFrom = 0)
    {
        Services.ResetAll();
        GameLayers.Define();
        var ground = new SceneObject("Ground") { Layer = GameLayers.Road }.Add<BoxCollider>();
        (ground.Size, ground.Center, ground.Grip) = (new(2000, 2, 3000), new(0, -1, 0), 0.6f);
        waypoints = [.. Enumerable.Range(0, Points).Select(i => new Waypoint(new Guid(i + 1, 0, 0, new byte[8]), 0, WayAhead.Height, i * 20, false,
            i == Points - 1 ? PointType.ParkingPoint : PointType.LocalPoint, i >= Points - crossingFrom ? crossing : CrossroadType.None, AccessType.PlayerAndBot, CarSize.All))];
        for (var i = 0; i + 1 < Points; i++) waypoints[i].Edges.Add(Edge(waypoints[i], waypoints[i + 1], TurnType.Forward));
        raycasts.StartUpdateRaycast();
    }

    public TrafficCarAI Add(float z, string model = "Saloon", float speed = 0)
    {
        var car = TrafficSamples.Make(model);
        car.Transform.Position = new Vector3(0, 0.1f, z);
        var ai = car.Get<TrafficCarAI>()!;
        ai.Initialize(new(waypoints[(int)(z / 20)], navigation, raycasts, scaner, new TrafficCarModel { title = model, weight = 1400, acceleration = 1500, braking = 1500, max_speed = 60 }, driver));
        car.Get<Body>()!.Velocity = new Vector3(0, 0, speed);
        return ai;
    }

    /// <summary>A wall across the lane, or a line that somebody rules.</summary>
    public static SceneObject Across(float z, string tag, int layer, ICrossroadRegulator? regulator = null)
    {
        var o = new SceneObject(tag) { Tag = tag, Layer = layer };
        o.Transform.Position = new Vector3(0, 1, z);
        var box = o.Add<BoxCollider>();
        (box.Size, box.IsTrigger) = (new(4, 1.7f, 0.4f), regulator != null);
        if (regulator != null) o.Add<TrafficLightTrigger>().Initialize(regulator, null, TrafficLigthTriggerType.Enter);
        return o;
    }

    public static WaypointEdge Edge(Waypoint a, Waypoint b, TurnType turn, DirectionType direction = DirectionType.Forward) =>
        new(Guid.NewGuid(), a, b, 0, direction, turn, EdgeType.Local, AccessType.PlayerAndBot, CarSize.All);

    public static void Run(float seconds) { for (var t = 0f; t < seconds; t += 1f / 30) Loop.Step(); }
}
