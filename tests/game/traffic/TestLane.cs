/*
 * Builds the world for driving tests: a ground, a lane of waypoints along the z axis and, if asked
 * for, a second lane 4.5 to its left. The cars from Add share the navigation, raycasts and scanner
 * of one instance, and so the same player. The constructor resets the services, so a test creates
 * the lane first, then places cars, truck and obstacles, and at last lets time pass with Run.
 */
using System.Numerics;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Tests.Traffic;

/// <summary>A plain with one long lane to the north, and real cars on it.</summary>
internal sealed class TestLane
{
    /// <summary>
    /// At 20 apart the points run from z = 0 to 780, well within the ground, which ends at 1500.
    /// </summary>
    private const int Points = 40;
    private static readonly TrafficCharacter driver = new() { Name = "Simple", ReactionDistance = 16, CriticalDistance = 3, FollowDistance = 6, MaxSpeedNormalized = 1, CriticalCollision = 8, TimeLostFocus = 3 };
    private readonly Waypoint[] waypoints;
    private readonly NavigationAI navigation = new();
    private readonly TrafficRaycastManager raycasts = new();
    private readonly TrafficScaner scaner = new();

    /// <param name="crossingFrom">The lane ends at a crossing of that kind, which begins that many points before its end.</param>
    /// <param name="onLeft">Which way the lane beside it leads; null: there is none.</param>
    public TestLane(CrossroadType crossing = CrossroadType.None, int crossingFrom = 0, DirectionType? onLeft = null)
    {
        Services.ResetAll();
        GameLayers.Define();
        var ground = new SceneObject("Ground") { Layer = GameLayers.Road }.Add<BoxCollider>();
        (ground.Size, ground.Center, ground.Grip) = (new(2000, 2, 3000), new(0, -1, 0), 0.6f);
        // With crossingFrom at 5, points 35 to 39 belong to the crossing; with 0, no index reaches
        // the limit and none does.
        waypoints = [.. Enumerable.Range(0, Points).Select(i => new Waypoint(new Guid(i + 1, 0, 0, new byte[8]), 0, WayAhead.Height, i * 20, false,
            i == Points - 1 ? PointType.ParkingPoint : PointType.LocalPoint, i >= Points - crossingFrom ? crossing : CrossroadType.None, AccessType.PlayerAndBot, CarSize.All))];
        // The last point gets no edge, so the lane ends there.
        for (var i = 0; i + 1 < Points; i++) waypoints[i].Edges.Add(Edge(waypoints[i], waypoints[i + 1], TurnType.Forward));
        if (onLeft is { } direction) AddLeft(direction);
        raycasts.StartUpdateRaycast();
    }

    /// <summary>Whom the drivers look out for.</summary>
    public VehicleController Player { set => scaner.Player.Truck = value; }

    /// <summary>The player's truck, at rest.</summary>
    public static VehicleController AddTruck(float z)
    {
        var o = new SceneObject("Truck") { Tag = "Vehicle", Layer = GameLayers.Player };
        o.Transform.Position = new Vector3(0, 1.5f, z);
        var body = o.Add<Body>();
        o.Add<BoxCollider>().Size = new Vector3(2.5f, 2, 6);
        // Built by hand and not through Add<T>, so that it's already disabled and knows its body
        // when it joins the object.
        var truck = new VehicleController { Enabled = false, vehicleRigidbody = body };
        o.Add(truck);
        // A kinematic body isn't moved by forces or collisions, so the truck stays where it was
        // put.
        body.Kinematic = true;
        return truck;
    }

    public TrafficCarAI Add(float z, string model = "Saloon", float speed = 0)
    {
        var car = TrafficSamples.Make(model);
        car.Transform.Position = new Vector3(0, 0.1f, z);
        var ai = car.Get<TrafficCarAI>()!;
        var (weight, power) = model.StartsWith("Lorry", StringComparison.Ordinal) ? (8000, 12000) : (1400, 1500);
        // The cast rounds down to the point behind the car: z = 50 starts from point 2 at z = 40.
        // A z of 800 or more lies beyond the last index and throws.
        ai.Initialize(new(waypoints[(int)(z / 20)], navigation, raycasts, scaner, new TrafficCarModel { title = model, weight = weight, acceleration = power, braking = power, max_speed = 60 }, driver));
        // Set after Initialize, so the car is already rolling when the first step comes.
        car.Get<Body>()!.Velocity = new Vector3(0, 0, speed);
        return ai;
    }

    /// <summary>A wall across the lane, or a line that somebody rules.</summary>
    public static SceneObject Across(float z, string tag, int layer, ICrossroadRegulator? regulator = null)
    {
        var o = new SceneObject(tag) { Tag = tag, Layer = layer };
        o.Transform.Position = new Vector3(0, 1, z);
        // Without a regulator the box is solid; with one it's a trigger that cars can pass
        // through. It spans 0.15 to 1.85 in height and so stays clear of the ground.
        var box = o.Add<BoxCollider>();
        (box.Size, box.IsTrigger) = (new(4, 1.7f, 0.4f), regulator != null);
        if (regulator != null) o.Add<TrafficLightTrigger>().Initialize(regulator, null, TrafficLigthTriggerType.Enter);
        return o;
    }

    /// <summary>
    /// Merely makes the edge; the caller must add it to the start's Edges, or nobody can follow it.
    /// </summary>
    public static WaypointEdge Edge(Waypoint a, Waypoint b, TurnType turn, DirectionType direction = DirectionType.Forward) =>
        new(Guid.NewGuid(), a, b, 0, direction, turn, EdgeType.Local, AccessType.PlayerAndBot, CarSize.All);

    private void AddLeft(DirectionType direction)
    {
        Waypoint[] left = [.. waypoints.Select(w => new Waypoint(Guid.NewGuid(), w.Position.X - 4.5f, w.Position.Y, w.Position.Z, false, PointType.LocalPoint, CrossroadType.None, AccessType.PlayerAndBot, CarSize.All))];
        for (var i = 0; i + 1 < Points; i++)
        {
            left[i].Edges.Add(Edge(left[i], left[i + 1], TurnType.Forward, direction));
            // Neighbours on the left lane are joined both ways, and 1 - direction swaps the values
            // 0 and 1, so the way back gets the other kind.
            left[i + 1].Edges.Add(Edge(left[i + 1], left[i], TurnType.Forward, 1 - direction));
            // A change of lane leads diagonally to the next point, 20 ahead, and exists only if
            // the left lane runs the same way.
            if (direction == DirectionType.Forward) waypoints[i].Edges.Add(Edge(waypoints[i], left[i + 1], TurnType.Left));
        }
        // Roads must hold both lanes, and is filled only when there is a second one.
        navigation.Roads = [.. waypoints, .. left];
    }

    /// <summary>
    /// One second makes about 30 steps; zero or less makes none.
    /// </summary>
    public static void Run(float seconds) { for (var t = 0f; t < seconds; t += 1f / 30) Loop.Step(); }
}
