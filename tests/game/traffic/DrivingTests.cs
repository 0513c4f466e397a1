/*
 * Drives cars along a test lane and checks where they stop, whom they pass and how they recover.
 * The lane runs towards growing Z with its middle at X 0, and the lane to the left lies on the
 * negative side. A test places cars with `lane.Add`, the player with `AddTruck` and obstacles or
 * lines with `Across`, then lets `Run` pass some seconds and judges position, speed and `AiState`;
 * a pause or crash state there means that the car touched something. Services are shared, so
 * `Dispose` resets them after each test.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Tests.Traffic;

/// <summary>One driver and what stands in his way.</summary>
public sealed class DrivingTests : IDisposable
{
    public void Dispose() => Services.ResetAll();

    [Theory]
    [InlineData("Saloon", "Hatchback")]
    [InlineData("Bus", "Hatchback")]
    [InlineData("Van", "LorryTrailer")]
    public void It_stops_behind_a_standing_car_and_goes_on_when_that_is_gone(string model, string other)
    {
        var lane = new TestLane();
        var ahead = lane.Add(200, other);
        ahead.Enabled = false;
        ahead.Get<SimpleCarPhysics>()!.OnUpdateAi(0, 0, 1);
        var car = lane.Add(60, model, 12);
        TestLane.Run(25);
        var gap = Rear(ahead) - car.CarPoints.FrontPoints[0].Position.Z;
        Assert.True(car.Speed < 0.1f && gap is > 1.5f and < 6, $"It stands {gap} m behind at {car.Speed} m/s.");
        Assert.False(car.AiState is CarLostActivityForAWhileState or CarCrashState);

        Objects.Destroy(ahead.Object);
        TestLane.Run(10);
        Assert.InRange(car.Speed, 10, 13.5f);
    }

    /// <summary>So the player sees his truck, and nobody needs to vanish before the camera.</summary>
    [Fact]
    public void It_leaves_room_behind_the_player()
    {
        var lane = new TestLane();
        TestLane.AddTruck(200);
        var car = lane.Add(60, speed: 12);
        TestLane.Run(25);
        // The tail of the truck at 200 is taken to be at 197. The gap of 11 to 14 m is wider than
        // the 1.5 to 6 m kept behind other cars.
        Assert.InRange(197 - car.CarPoints.FrontPoints[0].Position.Z, 11, 14);
        Assert.True(car.Speed < 0.1f);
    }

    /// <summary>A corner in the lane is enough to stop it in time, and who stands beside it stops nobody.</summary>
    [Theory]
    [InlineData(1.8f, "Saloon")]
    [InlineData(-1.8f, "Saloon")]
    [InlineData(2.2f, "Bus")]
    [InlineData(2.5f, "Saloon", false)]
    [InlineData(-2.9f, "Bus", false)]
    public void It_sees_a_player_who_stands_half_in_its_lane(float aside, string model, bool isInTheWay = true)
    {
        var lane = new TestLane();
        // The truck moves aside by this much: 2.2 m still stops a bus, 2.5 m lets a saloon by, and
        // for a bus 2.9 m on the other side is enough.
        TestLane.AddTruck(200).Transform.Position += Vector3.UnitX * aside;
        var car = lane.Add(60, model, 12);
        TestLane.Run(25);
        Assert.False(car.AiState is CarLostActivityForAWhileState or CarCrashState, $"It touched him at {car.Transform.Position}.");
        if (isInTheWay) Assert.InRange(197 - car.CarPoints.FrontPoints[0].Position.Z, 10, 14);
        else Assert.True(car.Transform.Position.Z > 260, $"It stands at {car.Transform.Position}.");
    }

    /// <summary>By the lane beside, or where there is none by that of the others, when nobody comes there.</summary>
    [Theory]
    [InlineData(DirectionType.Forward, "Saloon")]
    [InlineData(DirectionType.Back, "Saloon")]
    [InlineData(DirectionType.Back, "Bus")]
    [InlineData(DirectionType.Back, "LorryTrailer")]
    public void Nobody_waits_for_good_behind_a_player_who_stands(DirectionType onLeft, string model)
    {
        var lane = new TestLane(onLeft: onLeft);
        TestLane.AddTruck(200);
        var car = lane.Add(60, model, 12);
        // This wall ends up in the left lane, 70 m beyond the truck, and keeps that lane occupied
        // until it is destroyed.
        var others = TestLane.Across(270, "Static", GameLayers.Bounds);
        others.Transform.Position -= Vector3.UnitX * 4.5f;
        TestLane.Run(30);
        // With an oncoming lane on the left the car has to wait while that is occupied. A lane in
        // its own direction may be used earlier, so nothing is asked of it here.
        if (onLeft == DirectionType.Back) Assert.InRange(car.Transform.Position.Z, 170, 190);
        Objects.Destroy(others);
        var farthest = 0f;
        for (var i = 0; i < 40; i++)
        {
            TestLane.Run(1);
            // Left is negative, so the smallest X is the widest swing out. Looking each second
            // also catches a touch from which the car would have recovered by the end.
            farthest = MathF.Min(farthest, car.Transform.Position.X);
            Assert.False(car.AiState is CarLostActivityForAWhileState or CarCrashState, $"It touched something at {car.Transform.Position}.");
        }
        Assert.True(car.Transform.Position.Z > 260, $"It stands at {car.Transform.Position}.");
        Assert.InRange(farthest, -5.5f, -3.5f);
        if (onLeft == DirectionType.Back) Assert.Equal(0, car.Transform.Position.X, 0.5f);
    }

    /// <summary>From nearer it would drive into his corner on its way over to the other lane.</summary>
    [Theory]
    [InlineData(190, false)]
    [InlineData(188, true)]
    public void Who_stands_right_behind_him_passes_only_with_room_to_turn_out(float place, bool hasRoom)
    {
        // Two metres decide: from 190 the car stays behind the truck for all 20 seconds, from 188
        // it gets past 215 in that time.
        var lane = new TestLane(onLeft: DirectionType.Back);
        TestLane.AddTruck(200);
        var car = lane.Add(place);
        for (var second = 0; second < 20; second++)
        {
            TestLane.Run(1);
            Assert.False(car.AiState is CarLostActivityForAWhileState or CarCrashState, $"It touched something at {car.Transform.Position}.");
        }
        Assert.Equal(hasRoom, car.Transform.Position.Z > 215);
    }

    /// <summary>And who stands near a crossing is passed while nobody comes out of it.</summary>
    [Theory]
    [InlineData(740)]
    [InlineData(752)]
    public void Nobody_waits_for_good_behind_a_player_before_a_roundabout(float place)
    {
        var lane = new TestLane(CrossroadType.Roundabout, 2, DirectionType.Back);
        TestLane.AddTruck(place);
        var car = lane.Add(620, speed: 12);
        // The loop ends as soon as the car is 15 m past the player, so what it does later on the
        // roundabout is not judged; 60 seconds are the limit.
        for (var second = 0; second < 60 && car.Transform.Position.Z < place + 15; second++)
        {
            TestLane.Run(1);
            Assert.False(car.AiState is CarLostActivityForAWhileState or CarCrashState, $"It touched something at {car.Transform.Position}.");
        }
        Assert.True(car.Transform.Position.Z > place + 15, $"It stands at {car.Transform.Position}.");
    }

    [Fact]
    public void A_player_in_a_queue_is_not_passed()
    {
        var lane = new TestLane(onLeft: DirectionType.Back);
        TestLane.AddTruck(200);
        TestLane.Across(232, "Static", GameLayers.Bounds);
        var car = lane.Add(60, speed: 12);
        TestLane.Run(50);
        Assert.InRange(car.Transform.Position.Z, 170, 190);
    }

    /// <summary>Right before and right behind the end of a piece of its way.</summary>
    [Theory]
    [InlineData(119)]
    [InlineData(121)]
    public void Pushed_aside_it_comes_back_and_drives_on(float z)
    {
        var car = new TestLane().Add(100);
        // Moved by hand to 9.5 m beside the lane, the car has to find back to within 1 m of its
        // middle and gain more than 50 m in 12 seconds.
        car.Transform.Position = new(9.5f, 0.1f, z);
        TestLane.Run(12);
        Assert.InRange(car.Transform.Position.X, -1, 1);
        Assert.True(car.Transform.Position.Z > z + 50, $"It stands at {car.Transform.Position}.");
        Assert.True(float.IsFinite(car.Way.At(0).Z));
    }

    [Fact]
    public void It_waits_at_a_line_until_that_is_free()
    {
        // The lamp begins red, so the car stops 2 to 5 m before the line and starts only when the
        // field is set.
        var light = new Lamp();
        var lane = new TestLane(CrossroadType.Controlled, 30);
        TestLane.Across(300, "TrafficLight", GameLayers.TrafficLight, light);
        var car = lane.Add(60, speed: 12);
        TestLane.Run(45);
        Assert.InRange(300 - car.CarPoints.FrontPoints[0].Position.Z, 2, 5);
        Assert.True(car.Speed < 0.1f);
        light.IsGreen = true;
        TestLane.Run(6);
        Assert.True(car.Transform.Position.Z > 305);
    }

    /// <summary>No light or sign knows him.</summary>
    [Fact]
    public void It_lets_a_player_pass_who_comes_across()
    {
        var light = new Lamp();
        var lane = new TestLane(CrossroadType.Uncontrolled, 30);
        TestLane.Across(300, "TrafficLight", GameLayers.TrafficLight, light);
        var car = lane.Add(260, speed: 8);
        TestLane.Run(15);
        var truck = lane.Player = TestLane.AddTruck(312);
        // The truck must not be kinematic, or it would not follow the velocity set below. It
        // starts at X -45 and is turned to drive along X, across the lane.
        var body = truck.vehicleRigidbody;
        (body.Kinematic, truck.Transform.Position, truck.Transform.Rotation) = (false, new Vector3(-45, 1.5f, 312), Turn.FromEuler(0, 90, 0));
        light.IsGreen = true;
        // The light is green for the whole approach, about 37 m or nearly 3 seconds at 13 m/s, and
        // yet the car must not have set off. The velocity is set again in each step so that
        // nothing slows him.
        while (truck.Transform.Position.X < -8)
        {
            body.Velocity = new Vector3(13, 0, 0);
            Loop.Step();
        }
        Assert.True(car.Speed < 0.3f, $"It drives at {car.Speed} m/s at {car.Transform.Position}.");
        Objects.DestroyNow(truck.Object);
        TestLane.Run(8);
        Assert.True(car.Transform.Position.Z > 310, $"It stands at {car.Transform.Position}.");
    }

    /// <summary>Beside each other they would meet where they leave a ring, or where their lanes become one.</summary>
    [Theory]
    [InlineData(CrossroadType.Roundabout)]
    [InlineData(CrossroadType.None)]
    public void It_falls_back_behind_a_player_beside_it(CrossroadType crossing)
    {
        var lane = new TestLane(crossing, 30);
        var car = lane.Add(240, speed: 5);
        car.RoadMaxSpeed = 5.5f;
        if (crossing == CrossroadType.None) car.Path!.Destination = new Waypoint(Guid.Empty, 0, 0, 300, false, PointType.NodePoint, crossing, AccessType.Bot, CarSize.All);
        TestLane.Run(4);
        var truck = lane.Player = TestLane.AddTruck(0);
        truck.vehicleRigidbody.Kinematic = false;
        // He begins just 2 m ahead, beside the lane's middle, and keeps 5 m/s for 150 steps, or 5
        // seconds. The gap must grow to between 5 and 12 m while the car still drives faster than
        // 2 m/s.
        truck.Transform.Position = new Vector3(2.8f, 1.5f, car.Transform.Position.Z + 2);
        for (var i = 0; i < 150; i++)
        {
            truck.vehicleRigidbody.Velocity = new Vector3(0, 0, 5);
            Loop.Step();
        }
        Assert.True(car.Speed > 2, $"It drives at {car.Speed} m/s.");
        Assert.InRange(truck.Transform.Position.Z - car.Transform.Position.Z, 5, 12);
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(13, true)]
    public void A_light_hit_makes_it_pause_and_a_hard_one_ends_its_journey(float speed, bool isOver)
    {
        var lane = new TestLane();
        var car = lane.Add(60, speed: speed);
        // Nobody sees a wall of this layer coming.
        TestLane.Across(64.5f, "Static", Layers.Default);
        var despawned = 0;
        EventDelegate<EventCarDespawn> count = _ => despawned++;
        Events.instance.AddListener(count);
        TestLane.Run(0.7f);
        // After 0.7 seconds the wall has been hit and the first state still holds: 5 m/s gives a
        // pause, 13 m/s a crash.
        Assert.IsType(isOver ? typeof(CarCrashState) : typeof(CarLostActivityForAWhileState), car.AiState);
        TestLane.Run(11);
        Assert.Equal(isOver ? 1 : 0, despawned);
    }

    [Fact]
    public void A_change_of_lanes_is_longer_at_speed_and_only_made_when_the_other_lane_is_free()
    {
        Waypoint Point(float x, float z) => new(Guid.NewGuid(), x, 0, z, false, PointType.LocalPoint, CrossroadType.None, AccessType.PlayerAndBot, CarSize.All);
        // Two lanes 4 m apart with a point every 20 m. Each point on the right but the last has an
        // edge straight on and one across to the next point on the left; the left lane has none
        // back.
        Waypoint[] right = [.. Enumerable.Range(0, 6).Select(i => Point(2, i * 20))], left = [.. Enumerable.Range(0, 6).Select(i => Point(-2, i * 20))];
        for (var i = 0; i < 5; i++)
        {
            right[i].Edges.Add(TestLane.Edge(right[i], right[i + 1], TurnType.Forward));
            left[i].Edges.Add(TestLane.Edge(left[i], left[i + 1], TurnType.Forward));
            right[i].Edges.Add(TestLane.Edge(right[i], left[i + 1], TurnType.Left));
        }
        var navigation = new NavigationAI();
        // The faster it drives, the later it arrives in the other lane: from Z 0 the change ends
        // at 20 m for a speed of 4, at 40 m for 12 and at 60 m for 20.
        Assert.Equal(left[1], navigation.GetChangeLaneEdge(right[0], 4, _ => true)!.EndPoint);
        Assert.Equal(left[2], navigation.GetChangeLaneEdge(right[0], 12, _ => true)!.EndPoint);
        Assert.Equal(left[3], navigation.GetChangeLaneEdge(right[0], 20, _ => true)!.EndPoint);
        Assert.Equal(right[1], navigation.GetChangeLaneEdge(right[0], 4, _ => false)!.EndPoint);
        Assert.Equal(left[2], navigation.GetChangeLaneEdge(left[1], 4, _ => true)!.EndPoint);
    }

    [Fact]
    public void Lines_lights_and_neighbours_are_found_by_a_look()
    {
        var lane = new TestLane();
        var (car, left, right) = (lane.Add(60), lane.Add(60), lane.Add(60));
        left.Transform.Position -= Vector3.UnitX * 4;
        right.Transform.Position += Vector3.UnitX * 3;
        var light = new SceneObject("Light").Add<TrafficLight>();
        var line = TestLane.Across(100, "TrafficLight", GameLayers.TrafficLight, light);
        TestLane.Across(140, "TrafficLight", GameLayers.TrafficLight, new Lamp());
        Loop.Step();
        var scaner = new TrafficScaner();
        Assert.Equal(line.Transform, scaner.ScanForStopLine(new(0, 1, 60), Vector3.UnitZ, 60));
        Assert.Null(scaner.ScanForStopLine(new(0, 1, 60), Vector3.UnitZ, 30));
        Assert.Equal(light, scaner.ScanForTrafficLight(new(0, 1, 60), Vector3.UnitZ, 60));
        // The line at 140 lies within this look, but its regulator is a `Lamp` and no
        // `TrafficLight`, so none is found.
        Assert.Null(scaner.ScanForTrafficLight(new(0, 1, 120), Vector3.UnitZ, 60));

        // Despite its name the look covers both sides: it finds the right car at 3 m first, and
        // the left one at 4 m once that is gone.
        TrafficCarAI? Beside() => scaner.ScanDagerRightSide(car.LeftPoints, car.RightPoints, car, Vector3.UnitZ)?.ObstacleTransform.Object.GetUpwards<TrafficCarAI>();
        Assert.Equal(right, Beside());
        Objects.DestroyNow(right.Object);
        Loop.Step();
        Assert.Equal(left, Beside());
    }

    [Theory]
    [InlineData(TrafficObstacleType.Car, 2, CarAction.EmergencyBraking)]
    [InlineData(TrafficObstacleType.Car, 10, CarAction.SmoothBraking)]
    [InlineData(TrafficObstacleType.Player, 20, CarAction.Regular)]
    [InlineData(TrafficObstacleType.TrafficLight, 10, CarAction.SmoothBraking)]
    public void A_plain_change_of_lanes_brakes_for_what_is_near(TrafficObstacleType type, float distance, CarAction action)
    {
        Services.ResetAll();
        // Below the critical 3 m it brakes hard, up to the reaction distance of 16 m smoothly, and
        // beyond that it drives on; 2, 10 and 20 m fall into these three ranges.
        var driver = new CarBehaviourPattern(new TrafficCharacter { CriticalDistance = 3 }, new TrafficCarModel()) { ReactionDistance = 16, CriticalDistance = 3 };
        var o = TestLane.Across(0, "", Layers.Default, new Lamp());
        Assert.Equal(action, driver.ChangeLineStateAction(new(type, distance, 0, o.Transform), TurnType.Left, 5));
    }

    [Fact]
    public void A_taken_lane_sends_it_straight_on_and_without_a_way_on_it_waits()
    {
        var lane = new TestLane();
        TrafficCarAI car = lane.Add(60), ahead = lane.Add(100);
        ahead.Enabled = false;
        Loop.Step();
        Waypoint Point(float z) => new(Guid.NewGuid(), new Vector3(0, WayAhead.Height, z));
        var taken = TestLane.Edge(Point(80), Point(100), TurnType.Left);
        // The edge wanted ends at 100, where the other car stands, so the answer is the way
        // straight on from the current edge.
        Assert.Equal(car.Path!.CurrentEdge!.EndPoint.GetComovingEdge(TurnType.Forward), car.AiState!.SelectEdgeToLineChange(taken));
        Assert.Null(car.AiState.SelectEdgeToLineChange(TestLane.Edge(Point(300), Point(320), TurnType.Left)));

        var jam = TestLane.Edge(Point(80), Point(100), TurnType.Forward);
        jam.EndPoint.Edges.AddRange([TestLane.Edge(jam.EndPoint, Point(100), TurnType.Right), TestLane.Edge(jam.EndPoint, Point(320), TurnType.Left)]);
        car.States.ChangeLine = true;
        // The first call gives the way that leads to 320, not the one to the standing car. The
        // second gives null for the same edge, as the first has changed the state, so the order
        // inside the pair counts.
        Assert.Equal((jam.EndPoint.Edges[1], null), (car.AiState.SelectEdgeToLineChange(jam), car.AiState.SelectEdgeToLineChange(jam)));

        // The end of this edge has no edges of its own. With the wanted lane still taken there is
        // no way on, and the car has to wait until the other one is destroyed.
        car.Path.CurrentEdge = TestLane.Edge(Point(60), Point(110), TurnType.Forward);
        Assert.Null(car.AiState.SelectEdgeToLineChange(taken));
        TestLane.Run(3);
        Assert.IsType<CarWaitingForFreeRoadState>(car.AiState);
        Assert.InRange(car.Transform.Position.Z, 59, 61);
        Objects.Destroy(ahead.Object);
        TestLane.Run(3);
        Assert.IsType<CarSimpleMoveState>(car.AiState);
        Assert.True(car.Speed > 1);
    }

    [Fact]
    public void A_wreck_rests_without_its_wheels_and_stays_when_its_time_is_released()
    {
        var car = new TestLane().Add(60, speed: 13);
        TestLane.Across(64.5f, "Static", Layers.Default);
        TestLane.Run(0.7f);
        ((CarPauseState)car.AiState!).ReleaseTimers();
        TestLane.Run(4);
        Assert.Equal(4, car.Object.AllInChildren<SphereCollider>().Count());
        var place = car.Transform.Position;
        TestLane.Run(8);
        // More than 12 seconds after the start the wreck is still there, although a crashed car
        // with running timers is removed within 11.7. `ReleaseTimers` must have cancelled the
        // removal.
        Assert.True(car.IsActive);
        Assert.InRange(Vector3.Distance(place, car.Transform.Position), 0, 0.02f);
        Assert.InRange(place.Y, -0.05f, 0.2f);
    }

    [Fact]
    public void Cars_that_are_tried_out_drive_everywhere_among_the_others()
    {
        var models = new Dictionary<string, TrafficCarModel> { ["Van"] = new() { title = "Van", weight = 1 } };
        SpawnLocData[] places = [new() { traffic_location_models = [new() { model_name = "Bus", appearance_chance_weight = 5 }] }, new()];
        // The weight of 2 replaces the 1 already known under that title. The model also joins both
        // places, even the one that had no models, and has a chance weight of 20 there.
        SimpleSpawner.AddModels([new() { title = "Van", weight = 2 }], models, places);
        Assert.Equal(2, Assert.Single(models).Value.weight);
        Assert.Equal([("Bus", 5), ("Van", 20), ("Van", 20)], places.SelectMany(p => p.traffic_location_models).Select(m => (m.model_name, m.appearance_chance_weight)));
    }

    /// <summary>
    /// Takes the world bounds of every box collider below the car, a trailer's included. The car
    /// faces growing Z, so the smallest Z is its tail.
    /// </summary>
    private static float Rear(TrafficCarAI car) => car.Object.AllInChildren<BoxCollider>().Min(c => c.Bounds.Min.Z);

    /// <summary>
    /// Stands in for a light: it gives one answer for all turns and is red until a test sets the
    /// field.
    /// </summary>
    private sealed class Lamp : ICrossroadRegulator
    {
        public bool IsGreen;
        public bool CanMove(TurnType turnType) => IsGreen;
    }
}
