/*
 * Drives a truck, alone or with a trailer, into obstacles and bad positions and checks that it
 * ends upright, grounded and able to move. Most tests follow one path: TestRoad.Enter gives the
 * truck, a teleport and a short run let it settle, TestRoad.Roll sets it going, and keys are held
 * while the simulation runs. Loops reuse one truck for many drives, so obstacles made inside a
 * loop are destroyed and keys released before the next drive. Failure messages carry the drive or
 * the speed and angle, since one test covers many combinations.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Tests;

/// <summary>Whatever a driver runs into, he can go on.</summary>
public sealed class MishapTests : IDisposable
{
    public MishapTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    [Theory]
    [InlineData("", false)]
    [InlineData("Curtain", false)]
    [InlineData("", true)]
    [InlineData("Curtain", true)]
    public void A_tree_or_a_fence_stops_a_truck_and_throws_it_nowhere(string trailer, bool isFence)
    {
        var truck = TestRoad.Enter();
        if (trailer.Length > 0) TestRoad.Trailers.AttachTrailerByName(trailer, "", "");
        for (var i = 0; i < 30; i++)
        {
            // The remainders vary speed, heading and offset at different periods, so the drives
            // combine them differently. Drive 9 rolls at 20 + 2 * 10 = 40 km/h from x -48, turned
            // by 4 * 8 - 16 = 16 degrees, with a trunk 0.57 to the left of its start.
            var (speed, place) = (20 + i % 7 * 10, new Vector3(i * 8 - 120, 0.1f, 0));
            WorldEvents.Teleport(place, Turn.FromEuler(0, i % 5 * 8 - 16, 0), true);
            TestRoad.Run(0.5f);
            var obstacle = isFence ? TestRoad.AddFence(place + new Vector3(-12, 0, 12), place + new Vector3(12, 0, 12)) : TestRoad.AddTrunk(place + new Vector3(i * 0.37f % 2.6f - 1.3f, 0, 12));
            TestRoad.Roll(speed);
            for (var frame = 0; frame < 150; frame++)
            {
                Loop.Step();
                // Velocity is in m/s and 3.6 makes it km/h. The length counts sideways and upward
                // motion too, so a truck flung into the air fails as well, and checking after each
                // step catches a short kick that a look at the end would miss.
                Assert.True(truck.Velocity.Length() * 3.6f < speed + 1, $"drive {i}: {truck.Velocity.Length() * 3.6f} km/h after a hit at {speed}");
            }
            // Only the fence spans the whole way, 12 to either side, so only there does the
            // distance count. It stands at z 12, and 9.5 leaves room for the truck's front ahead
            // of its position.
            Assert.True(!isFence || truck.Transform.Position.Z < 9.5f, $"drive {i}: it went through to {truck.Transform.Position}");
            // The next drive starts just 8 further along x, within reach of a fence this wide, so
            // the obstacle must be gone at once.
            Objects.DestroyNow(obstacle);
        }
    }

    /// <summary>Astride it, one side would push him to the left and the other to the right, and no pedal would help.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.8f)]
    [InlineData(-1.1f)]
    public void Nobody_is_driven_onto_the_end_of_a_garden_fence(float aside)
    {
        // The fence runs from z 20 to 32, in line with the drive, so the truck meets its end and
        // not its side. aside shifts that end across the truck's front.
        var end = new Vector3(aside, 0, 20);
        var truck = TestRoad.Enter(beside: () => [TestRoad.AddFence(end, end with { Z = 32 })]);
        TestRoad.Roll(15);
        Drive(Key.W, 6);
        var hull = truck.Get<BoxCollider>()!;
        // Seen from the truck, the fence's end must still lie ahead of the hull's front face, with
        // 0.2 allowed for pressing in. A smaller Z would mean that the fence has got in under or
        // between the sides.
        Assert.True(truck.Transform.ToLocalPoint(end).Z > hull.Center.Z + hull.Size.Z / 2 - 0.2f, $"It stands astride it at {truck.Transform.Position}.");
    }

    [Theory]
    [InlineData(false, 30)]
    [InlineData(true, 15)]
    public void Who_leans_against_a_house_or_a_fence_drives_off_along_it(bool isFence, float angle)
    {
        const float radius = 200;
        // Points 6 apart on a circle of radius 200 that starts at x 4 and curves towards negative
        // x. Point 10 has a turn of 0.3 and lies near (-4.9, 59.1). At z 38 the fence is near x
        // 0.4, so a truck set down at x -1 starts right beside it and heads into it.
        var bend = Enumerable.Range(0, 30).Select(i => i * 6 / radius).Select(turn => new Vector3(4 - radius + radius * MathF.Cos(turn), 0, radius * MathF.Sin(turn)));
        var truck = TestRoad.Enter(beside: () => [isFence ? TestRoad.AddFence([.. bend]) : TestRoad.AddHouse(new Vector3(10, 0, 60), new Vector3(12, 6, 100))]);
        WorldEvents.Teleport(new Vector3(-1, 0.1f, 38), Turn.FromEuler(0, angle, 0), true);
        TestRoad.Run(0.5f);
        TestRoad.Roll(25);
        Drive(Key.W, 5);
        // It starts rolling at 25 km/h, so ending above 15 after five seconds of throttle means
        // that it slid along and was not pinned.
        Assert.True(truck.SpeedKPH > 15, $"It is held at {truck.Transform.Position}, {truck.SpeedKPH} km/h.");
    }

    [Theory]
    [InlineData("")]
    [InlineData("Flatbed")]
    public void Who_runs_over_a_rock_never_rests_on_it(string trailer)
    {
        var truck = TestRoad.Enter();
        if (trailer.Length > 0) TestRoad.Trailers.AttachTrailerByName(trailer, "", "");
        for (var i = 0; i < 20; i++)
        {
            var place = new Vector3(i * 12 - 120, 0.1f, 0);
            WorldEvents.Teleport(place, Quaternion.Identity, true);
            TestRoad.Run(0.5f);
            // The offset runs from -1.1 to just under 1.1, so the rock comes under the middle as
            // well as under either side. Drive 7 has it at -0.71 and rolls at 30 + 2 * 9 = 48
            // km/h.
            var rock = TestRoad.AddRock(place + new Vector3(i * 0.37f % 2.2f - 1.1f, -0.1f, 12), i);
            TestRoad.Roll(30 + i % 5 * 9);
            SyntheticInput.Down(Key.W);
            TestRoad.Run(4);
            SyntheticInput.Up(Key.W);
            // Throttle was held for four seconds, so a truck that still lacks ground here is
            // perched with its wheels off the road.
            Assert.True(truck.IsGrounded(), $"drive {i}: it hangs in the air");
            Objects.DestroyNow(rock);
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("Curtain")]
    public void A_guard_rail_leads_a_truck_along_and_never_lifts_it(string trailer)
    {
        var truck = TestRoad.Enter(beside: () => [TestRoad.MakeGuardRail(6, 400)]);
        if (trailer.Length > 0) TestRoad.Trailers.AttachTrailerByName(trailer, "", "");
        // Each pair is a speed in km/h and a heading in degrees, where 0 runs along the rail and
        // 90 would meet it head on.
        foreach (var (speed, angle) in new[] { (14, 25), (14, 60), (40, 15), (40, 40), (80, 10), (80, 25), (90, 80) })
        {
            WorldEvents.Teleport(new Vector3(0, 0.1f, 20), Turn.FromEuler(0, angle, 0), true);
            TestRoad.Run(0.5f);
            TestRoad.Roll(speed);
            Drive(Key.W, 8);
            // Taken before reversing, because the last check measures how far the truck has backed
            // away from this point.
            var end = truck.Transform.Position;
            Assert.True(end.Y < 0.1f && end.X < 6 && truck.IsGrounded(), $"at {speed} km/h and {angle} degrees it came to {end}");
            // Still moving is good enough. A stop is accepted only above 25 degrees, so (14, 25),
            // (40, 15), (80, 10) and (80, 25) must slide on, while (14, 60), (40, 40) and (90, 80)
            // may stop if reversing frees them by more than 1.
            if (truck.SpeedKPH > 20) continue;
            Assert.True(angle > 25, $"at {speed} km/h and {angle} degrees it stuck to the rail");
            Drive(Key.S, 5);
            Assert.True(truck.Transform.Position.X < end.X - 1, $"at {speed} km/h and {angle} degrees nothing got it off the rail");
        }
    }

    [Theory]
    [InlineData("Curtain")]
    [InlineData("Flatbed")]
    public void In_a_bend_a_guard_rail_also_holds_who_leans_over_it(string trailer)
    {
        const float edge = 6, radius = 70;
        // The rail bends with a curvature of 1 / 70 around a centre at x 6 - 70 = -64. Both
        // constants are floats, so the division does not round down to zero.
        var truck = TestRoad.Enter(beside: () => [TestRoad.MakeGuardRail(edge, 300, 1 / radius)]);
        TestRoad.Trailers.AttachTrailerByName(trailer, "", "");
        foreach (var (speed, angle) in new[] { (80, 0), (80, 5), (85, -5), (85, 5), (90, -15), (90, 0), (90, 15) })
        {
            WorldEvents.Teleport(new Vector3(1, 0.1f, 20), Turn.FromEuler(0, angle, 0), true);
            TestRoad.Run(0.5f);
            TestRoad.Roll(speed);
            SyntheticInput.Down(Key.D);
            Drive(Key.W, 5);
            SyntheticInput.Up(Key.D);
            foreach (var vehicle in new[] { truck, truck.TrailerVC! })
            {
                // Distance left to the rail, measured along the radius. The start at (1, 20) is
                // about 68 from the centre and so has 2 to spare; each vehicle must end with more
                // than 1. Up.Y above 0.95 allows a lean of about 18 degrees.
                var inside = radius - Vector3.Distance(vehicle.Transform.Position, new Vector3(edge - radius, 0, 0));
                Assert.True(inside > 1 && vehicle.Transform.Up.Y > 0.95f, $"at {speed} km/h and {angle} degrees {vehicle.Name} is {inside} m before the rail, upright {vehicle.Transform.Up.Y}");
            }
            Assert.True(truck.SpeedKPH > 20, $"at {speed} km/h and {angle} degrees it stuck to the rail");
        }
    }

    /// <summary>
    /// Holds one key for the given simulated time and lets it go, so the next drive does not begin
    /// with it pressed. Other keys stay as they are, which lets the bend test keep D down
    /// throughout.
    /// </summary>
    private static void Drive(Key key, float seconds)
    {
        SyntheticInput.Down(key);
        TestRoad.Run(seconds);
        SyntheticInput.Up(key);
    }

    [Theory]
    [InlineData("", 92, 0, 5)]
    [InlineData("Curtain", 178, 0, 8)]
    [InlineData("Flatbed", -92, 0, 8)]
    [InlineData("Tipper", 92, 0, 8)]
    [InlineData("", 0, 85, 5)]
    public void Who_lies_on_his_side_roof_or_nose_soon_stands_again(string trailer, float roll, float pitch, float seconds)
    {
        var truck = TestRoad.Enter();
        if (trailer.Length > 0) TestRoad.Trailers.AttachTrailerByName(trailer, "", "");
        TestRoad.Tip(new Vector3(pitch, 0, roll), pitch > 0 ? 4 : 2.6f);
        TestRoad.Run(seconds);
        // 0.97 allows a tilt of about 14 degrees. Without a trailer the missing value counts as 1,
        // so only the truck is judged.
        Assert.True(truck.Transform.Up.Y > 0.97f && (truck.TrailerVC?.Transform.Up.Y ?? 1) > 0.97f && truck.IsGrounded());
    }

    [Fact]
    public void Where_there_is_no_room_to_turn_it_upright_it_is_put_beside()
    {
        var truck = TestRoad.Enter();
        TestRoad.Trailers.AttachTrailerByName("Flatbed", "", "");
        TestRoad.Tip(new Vector3(0, 0, 92));
        // The slab comes after the tipping and hangs low over the lying vehicles: its underside is
        // at 3.4 - 0.15 = 3.25, and it reaches from z -17 to 9 and 4.5 to each side.
        var ceiling = new SceneObject("Ceiling") { Tag = "Static" };
        ceiling.Transform.Position = new Vector3(0, 3.4f, -4);
        ceiling.Add<BoxCollider>().Size = new Vector3(9, 0.3f, 26);
        TestRoad.Run(15);
        Assert.True(truck.Transform.Up.Y > 0.97f && truck.TrailerVC!.Transform.Up.Y > 0.97f && truck.IsGrounded());
        // At least 4 from the origin shows that it was moved and not righted on the spot; at most
        // 40 keeps it in the neighbourhood.
        Assert.InRange(truck.Transform.Position.Length(), 4, 40);
    }

    [Fact]
    public void Below_the_ground_it_comes_back_to_where_it_stood()
    {
        var truck = TestRoad.Enter();
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
        WorldEvents.Teleport(new Vector3(30, 0.1f, 60), Turn.FromEuler(0, 70, 0), true);
        // The truck needs a while standing here, since this is the place it must return to.
        TestRoad.Run(1);
        // Set directly and not by a teleport, which would make this a new place to stand. It is
        // also 10 to the side, so coming back straight above would fail the distance check.
        truck.Transform.Position = new Vector3(40, -8, 60);
        truck.trailer.Align(truck.Transform.Rotation);
        // Both bodies are released so that truck and trailer really fall.
        truck.vehicleRigidbody.Freeze = truck.TrailerVC!.vehicleRigidbody.Freeze = Freeze.None;
        TestRoad.Run(3);
        Assert.Equal(0, Vector3.Distance(new Vector3(30, 0, 60), truck.Transform.Position), 0.5f);
        Assert.True(truck.IsGrounded() && truck.TrailerVC!.IsGrounded());
    }

    [Fact]
    public void With_one_driven_wheel_in_the_air_it_still_pulls_away()
    {
        var truck = TestRoad.Enter();
        // The blocks lie under opposite corners, front left and rear right, with their tops at
        // 0.45. The truck rests across that diagonal and the other two corners lose their load.
        foreach (var (x, z) in new[] { (-1.02f, 1.6f), (1.02f, -2.1f) })
        {
            var block = new SceneObject("Kerb") { Layer = GameLayers.Road, Tag = "Static" };
            block.Transform.Position = new Vector3(x, 0.2f, z);
            block.Add<BoxCollider>().Size = new Vector3(0.5f, 0.5f, 1.6f);
        }
        WorldEvents.Teleport(new Vector3(0, 0.5f, 0), Quaternion.Identity, true);
        TestRoad.Run(2);
        // Proves the setup before the drive: if no driven wheel were lightly loaded, pulling away
        // would show nothing.
        Assert.Contains(truck.wheels, w => w.axle.driven && w.wheelController.Load < 5000);
        SyntheticInput.Down(Key.W);
        TestRoad.Run(4);
        Assert.True(truck.SpeedKPH > 15, $"{truck.SpeedKPH} km/h");
    }
}
