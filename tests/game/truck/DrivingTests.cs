/*
 * Drives a truck, alone or with a trailer, over a made road and checks speeds, distances and
 * leaning against ranges. Most tests enter the road, attach or build what they need, hold keys
 * through SyntheticInput and run the loop. A key stays down until Up is called, which several
 * tests use to drive and steer together. Others set the velocity or the inputs directly, to check
 * the speedometer or a wild driver. A frame lasts a thirtieth of a second, so counts of frames
 * stand for time: 9000 are five minutes.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Tests;

/// <summary>Driving the real truck by the keys of a keyboard.</summary>
public sealed class DrivingTests : IDisposable
{
    public DrivingTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    [Theory]
    [InlineData("", 20, 95)]
    [InlineData("Curtain", 40, 95)]
    public void W_drives_to_the_limiter_and_S_stops(string trailer, float secondsAtMost, float brakingMetres)
    {
        var truck = TestRoad.Enter();
        if (trailer.Length > 0) TestRoad.Trailers.AttachTrailerByName(trailer, "", "");
        TestRoad.Run(1);
        SyntheticInput.Down(Key.W);
        TestRoad.Run(secondsAtMost);
        // Ten seconds at the limiter, looked at ten times a second, so that swinging around 85 is
        // noticed as well.
        for (var i = 0; i < 100; i++)
        {
            TestRoad.Run(0.1f);
            Assert.Equal(85, truck.SpeedKPH, 1f);
        }
        Assert.True(truck.IsMaxSpeed());
        Assert.Equal(85, truck.GetSpeedOfNotation());
        SyntheticInput.Up(Key.W);
        var from = truck.Transform.Position;
        SyntheticInput.Down(Key.S);
        Assert.True(Loop.StepUntil(() => truck.SpeedKPH < 1, 900));
        // From 85 km/h, or 23.6 m/s, 40 m would mean a braking of about 7 m/s² and 95 m about 3.
        // The lower bound keeps the truck from stopping as if it hit a wall.
        Assert.InRange(Vector3.Distance(from, truck.Transform.Position), 40, brakingMetres);
        Assert.True(MathF.Abs(truck.Transform.Position.X) < 0.5f, "it drifted to the side");

        // As at a red light: the key stays down, and the truck where it is.
        var stands = truck.Transform.Position;
        TestRoad.Run(4);
        // S is also the key for reverse, so here it must not start to roll back while the key is
        // simply kept down.
        Assert.Equal(0, Vector3.Distance(stands, truck.Transform.Position), 0.3f);
    }

    [Theory]
    [InlineData("", 30)]
    [InlineData("", 85)]
    [InlineData("Curtain", 60)]
    [InlineData("Curtain", 85)]
    [InlineData("Flatbed", 85)]
    public void A_key_held_at_speed_turns_soon_and_tips_nobody(string trailer, float speed)
    {
        var truck = TestRoad.Enter();
        if (trailer.Length > 0) TestRoad.Trailers.AttachTrailerByName(trailer, "", "");
        TestRoad.Run(1);
        // W stays down during the whole test, so that the truck keeps its speed in the bend.
        SyntheticInput.Down(Key.W);
        TestRoad.Roll(speed);
        TestRoad.Run(0.3f);
        SyntheticInput.Down(Key.D);
        TestRoad.Run(0.5f);
        // After half a second more than half of the angle allowed at this speed must be reached.
        // The limit depends on speed, so it is asked for and not written down here.
        Assert.True(truck.steering.Angle > truck.steering.LimitAt(speed) / 2, $"{truck.steering.Angle} of {truck.steering.LimitAt(speed)} degrees");
        for (var i = 0; i < 240; i++)
        {
            // Halfway at once over to the other side.
            if (i == 120) { SyntheticInput.Up(Key.D); SyntheticInput.Down(Key.A); }
            Loop.Step();
            // 0.98 is the cosine of about 11 degrees. Without a trailer the second value counts as
            // upright.
            Assert.True(truck.Transform.Up.Y > 0.98f && (truck.TrailerVC?.Transform.Up.Y ?? 1) > 0.98f, $"it leans after {i / 30f} s");
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void A_full_brake_leaves_all_wheels_on_the_road(int truckId)
    {
        var truck = TestRoad.Enter(truckId);
        TestRoad.Run(1);
        TestRoad.Roll(85);
        TestRoad.Run(0.2f);
        // Presses the brake fully through the input manager, where the key S by itself gives half.
        Objects.Find<MobileInputManager>()!.BrakeDownProcess(1);
        for (var i = 0; i < 150; i++)
        {
            Loop.Step();
            // Allows the nose to dip by about 3.4 degrees. A truck that stands on its front wheels
            // goes beyond that.
            Assert.True(truck.Transform.Forward.Y > -0.06f, $"its nose is {truck.Transform.Forward.Y} down");
        }
        Assert.True(truck.SpeedKPH < 1);
    }

    /// <summary>A field is no road, and still no trap: it also pulls a full trailer out, uphill too.</summary>
    [Theory]
    [InlineData("", 0, 25, 40)]
    [InlineData("Curtain", 0, 12, 25)]
    [InlineData("Curtain", 0.03f, 4, 25)]
    public void A_field_is_slow(string trailer, float slope, float least, float most)
    {
        var truck = TestRoad.Enter(height: (_, z) => z * slope);
        if (trailer.Length > 0) TestRoad.Trailers.AttachTrailerByName(trailer, "", "");
        foreach (var ground in Objects.All<GroundCollider>()) ground.Surface = "Grass";
        WorldEvents.Teleport(new Vector3(0, 1, 20), Quaternion.Identity, true);
        TestRoad.Run(1);
        SyntheticInput.Down(Key.W);
        TestRoad.Run(20);
        // The lower bound shows that it isn't stuck, the upper one that grass slows it well below
        // the limiter.
        Assert.InRange(truck.SpeedKPH, least, most);
    }

    /// <summary>From rest on the grass, with both front wheels before it: a bank as yards and roads have it, and a wall.</summary>
    [Theory]
    [InlineData(0.16f, 0.27f, 6, 100)]
    [InlineData(0.6f, 0.6f, 0, 1)]
    public void An_edge_holds_nobody_and_a_wall_does(float height, float depth, float least, float most)
    {
        var truck = TestRoad.Enter();
        foreach (var ground in Objects.All<GroundCollider>()) ground.Surface = "Grass";
        // The foremost wheel seats plus 5 cm, so the truck has no run-up.
        var edge = truck.wheels.Max(w => truck.Transform.ToWorldPoint(w.wheelController.Seat).Z) + 0.05f;
        var b = new MeshBuilder();
        // The face of the bank, then its flat top. 0.16 m over 0.27 is a slope of about 31
        // degrees, 0.6 over 0.6 one of 45.
        b.Quad(new(-9, 0, edge), new(9, 0, edge), new(9, height, edge + depth), new(-9, height, edge + depth), Rgba.White, Vector3.UnitY);
        b.Quad(new(-9, height, edge + depth), new(9, height, edge + depth), new(9, height, edge + 60), new(-9, height, edge + 60), Rgba.White, Vector3.UnitY);
        var yard = new SceneObject("Yard") { Layer = GameLayers.Road, Tag = "Static" };
        yard.Add<MeshCollider>().Mesh = b.Build("Yard");
        TestRoad.Run(0.5f);
        SyntheticInput.Down(Key.W);
        TestRoad.Run(6);
        // In six seconds it must be well up on the yard, or, before the wall, still within a metre
        // of its start.
        Assert.InRange(truck.Transform.Position.Z, least, most);
    }

    [Theory]
    [InlineData(MobileInputManager.InputType.ArrowsControl)]
    [InlineData(MobileInputManager.InputType.Accelerometer)]
    public void D_turns_right_whether_by_arrows_or_by_tilt(MobileInputManager.InputType steering)
    {
        var truck = TestRoad.Enter();
        SettingsData.InputType.Value = steering;
        SyntheticInput.Down(Key.W);
        SyntheticInput.Down(Key.D);
        TestRoad.Run(6);
        // Right is +X for a truck that looks along +Z.
        Assert.True(truck.Transform.Position.X > 2, $"it went to {truck.Transform.Position}");
    }

    [Fact]
    public void A_hedge_holds_back_and_lets_through()
    {
        var truck = TestRoad.Enter();
        foreach (var ground in Objects.All<GroundCollider>()) ground.Surface = "Grass";
        WorldEvents.Teleport(default, Quaternion.Identity, true);
        TestRoad.Run(0.5f);
        var hedge = new SceneObject("Hedge") { Layer = GameLayers.Brush, Tag = "Static" };
        hedge.Transform.Position = new Vector3(0, 0.6f, 12);
        hedge.Add<BoxCollider>().Size = new Vector3(30, 1.2f, 0.6f);
        // Rolls without any pedal. At 40 km/h it would cover almost 28 m in 2.5 seconds, so there
        // is ample time to reach the hedge at 12.
        TestRoad.Roll(40);
        TestRoad.Run(2.5f);
        Assert.InRange(truck.SpeedKPH, 8, 25);
        // The hedge ends at 12.3, so the truck's origin is past it and the truck was not merely
        // stopped.
        Assert.True(truck.Transform.Position.Z > 13);
    }

    [Fact]
    public void It_stands_on_a_slope_until_the_pedal_is_pressed()
    {
        var truck = TestRoad.Enter(height: (_, z) => z * 0.08f);
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
        // Time to settle on the springs, so that this movement isn't taken for rolling.
        TestRoad.Run(3);
        var (stands, tail) = (truck.Transform.Position, truck.TrailerVC!.Transform.Position);
        TestRoad.Run(20);
        Assert.Equal(0, Vector3.Distance(stands, truck.Transform.Position), 0.02f);
        Assert.Equal(0, Vector3.Distance(tail, truck.TrailerVC.Transform.Position), 0.02f);
        SyntheticInput.Down(Key.W);
        TestRoad.Run(6);
        // The pedal has to free the truck and pull the trailer uphill.
        Assert.InRange(truck.Transform.Position.Z - stands.Z, 5, 60);
    }

    [Fact]
    public void Five_minutes_of_a_wild_driver_leave_truck_and_trailer_together()
    {
        var truck = TestRoad.Enter();
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
        var dice = new Random(7);
        var controls = Objects.Find<MobileInputManager>()!;
        // Switched off, so that the manager doesn't write its own values over the ones set below.
        controls.Enabled = false;
        var widest = 0f;
        for (var i = 0; i < 9000; i++)
        {
            // New inputs every 20 frames. The pedal lies between -0.8 and 1.2, so forward
            // prevails; the handbrake comes on once in 12 draws.
            if (i % 20 == 0) (truck.input.vertical, truck.input.horizontal, truck.input.handbrake) = (dice.NextSingle() * 2 - 0.8f, dice.NextSingle() * 2 - 1, dice.Next(12) == 0 ? 1 : 0);
            Loop.Step();
            widest = MathF.Max(widest, truck.trailer.Joint!.Gap);
            // The plain ends somewhere.
            if (MathF.Abs(truck.Transform.Position.X) > 500 || truck.Transform.Position.Z is < -500 or > 2500) WorldEvents.Teleport(new Vector3(0, 0.5f, 600), Quaternion.Identity);
        }
        Assert.True(widest < 0.05f, $"the coupling opened by {widest} m");
        // Neither fallen through the ground nor thrown into the air.
        Assert.InRange(truck.Transform.Position.Y, -1, 3);
    }

    [Fact]
    public void Driving_makes_no_garbage()
    {
        TestRoad.Enter();
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
        SyntheticInput.Down(Key.W);
        TestRoad.Run(10);
        // Measured after ten seconds of driving, when what is made once at the start is over. Two
        // seconds are 60 frames, so the limit holds for one frame.
        Assert.InRange(Yardstick.Garbage(() => TestRoad.Run(2)) / 60, 0, 30);
    }

    [Fact]
    public void In_reverse_a_guide_appears_and_leaves_again()
    {
        var truck = TestRoad.Enter();
        bool IsShown() => truck.Object.GetInChildren<TurnMarkerElement>() != null;
        TestRoad.Run(1);
        Assert.False(IsShown());
        SyntheticInput.Down(Key.S);
        Assert.True(Loop.StepUntil(IsShown, 200));
        // The guide comes only once the truck really rolls back, not at the press of the key.
        Assert.InRange(truck.SpeedKPH, 2, 6);
        TestRoad.Run(10);
        Assert.InRange(truck.SpeedKPH, 8, 21);
        SyntheticInput.Up(Key.S);
        SyntheticInput.Down(Key.W);
        Assert.True(Loop.StepUntil(() => !IsShown(), 400));
        // It goes when the truck moves forward again, not already while it brakes.
        Assert.True(truck.forwardVelocity > 0);
    }

    [Theory]
    [InlineData(44.6f, 90, 1, 44, false)]
    [InlineData(45.2f, 90, 1, 46, false)]
    [InlineData(89.1f, 90, 1, 90, true)]
    [InlineData(95, 90, 1, 90, true)]
    [InlineData(19.2f, 90, -1, 20, true)]
    [InlineData(30, float.PositiveInfinity, 1, int.MinValue, true)]
    public void The_speedometer_reaches_the_limit(float speed, float limit, int gear, int shown, bool isMost)
    {
        var truck = TestRoad.Enter();
        (truck.forwardVelocity, truck.speedLimiterForward, truck.transmission.Gear) = (-speed / 3.6f, limit, gear);
        Assert.Equal((shown, isMost), (truck.GetSpeedOfNotation(), truck.IsMaxSpeed()));
        // Only the rows at the limit go on to miles: 90 km/h are 55.9 mph, shown as 55.
        if (shown != 90) return;
        SettingsData.Scale.Value = SettingsData.ScaleOfNotation.MPH;
        Assert.Equal(55, truck.GetSpeedOfNotation());
        SettingsData.Scale.Value = SettingsData.ScaleOfNotation.KMH;
    }

    [Fact]
    public void Pedals_do_what_a_driver_expects()
    {
        var truck = TestRoad.Enter();
        void Tap(Key key) { SyntheticInput.Down(key); Loop.Step(); SyntheticInput.Up(key); Loop.Step(); }
        Tap(Key.S);
        SyntheticInput.Down(Key.S);
        Loop.Step();
        // A second press soon after the first brakes fully. A single one gives -0.5.
        Assert.Equal(-1, truck.input.vertical);
        SyntheticInput.Up(Key.S);
        TestRoad.Run(0.5f);
        Tap(Key.S);
        // The W in between breaks the pair, so the S that follows is a first press again.
        Tap(Key.W);
        SyntheticInput.Down(Key.S);
        Loop.Step();
        Assert.Equal(-0.5f, truck.input.vertical);
        SyntheticInput.Down(Key.W);
        Loop.Step();
        SyntheticInput.Up(Key.S);
        Loop.Step();
        // The key pressed last wins, and letting go of the other one doesn't disturb it.
        Assert.Equal(1, truck.input.vertical);
        SyntheticInput.Down(Key.S);
        Loop.Step();
        SyntheticInput.Up(Key.W);
        Loop.Step();
        truck.StopEngine();
        Loop.Step();
        Assert.Equal(-0.5f, truck.input.vertical);
        SyntheticInput.Up(Key.S);
        SyntheticInput.Down(Key.W);
        Loop.Step();
        // With the engine off the brake still works, but the accelerator gives nothing.
        Assert.Equal(0, truck.input.vertical);
    }

    /// <summary>As at a guard rail, where a wheel hangs in the air while the driver presses on.</summary>
    [Fact]
    public void Wheels_that_spun_in_the_air_don_t_hold_a_truck_that_reverses()
    {
        var truck = TestRoad.Enter();
        var block = new SceneObject("Block") { Tag = "Static" };
        // Its top is at 1.8 m and it is only 1.2 m wide, so it carries the truck by the middle
        // while the wheels hang free and spin.
        block.Add<BoxCollider>().Size = new Vector3(1.2f, 3.6f, 4);
        truck.Transform.Position = Vector3.UnitY * 1.4f;
        SyntheticInput.Down(Key.W);
        TestRoad.Run(6);
        Assert.False(truck.IsGrounded());
        SyntheticInput.Up(Key.W);
        Objects.DestroyNow(block);
        // Gives the truck time to drop onto the road before its place is noted.
        TestRoad.Run(1);
        var from = truck.Transform.Position.Z;
        SyntheticInput.Down(Key.S);
        TestRoad.Run(8);
        Assert.InRange(truck.Transform.Position.Z, from - 60, from - 5);
    }

    /// <summary>On a slow machine a key comes down and up again, or up and down, within one frame.</summary>
    [Theory]
    [InlineData(Key.W, null, false, 0)]
    [InlineData(Key.S, null, false, 0)]
    [InlineData(Key.W, null, true, 1)]
    [InlineData(Key.S, null, true, -0.5f)]
    [InlineData(Key.W, Key.S, false, -0.5f)]
    [InlineData(Key.S, Key.W, false, 1)]
    public void A_tap_shorter_than_a_frame_leaves_the_pedals_as_the_keys_are(Key tapped, Key? other, bool isHeld, float pedal)
    {
        var truck = TestRoad.Enter();
        if (isHeld) SyntheticInput.Down(tapped);
        if (other is { } foot) SyntheticInput.Down(foot);
        TestRoad.Run(0.5f);
        // A held key goes up and down again before the next frame, a free one down and up. Three
        // frames later only the keys still down may count: S held again gives -0.5, not the -1 of
        // a double press.
        if (isHeld) SyntheticInput.Up(tapped);
        SyntheticInput.Down(tapped);
        if (!isHeld) SyntheticInput.Up(tapped);
        for (var i = 0; i < 3; i++) Loop.Step();
        Assert.Equal(pedal, truck.input.vertical);
    }

    [Fact]
    public void Arrow_steering_returns_to_exactly_0()
    {
        var arrows = new ArrowManager();
        // A hundred steps of 0.04 would make 4, so the angle must stop at 1.
        for (var i = 0; i < 100; i++) arrows.Steer(false, true, 0.04f, 0.07f);
        Assert.Equal(1, arrows.wheelAngle);
        // Sixteen steps of 0.07 make 1.12, more than the way back from 1. The last ones must end
        // at 0 and not swing across to the other side.
        for (var i = 0; i < 16; i++) arrows.Steer(false, false, 0.04f, 0.07f);
        Assert.Equal(0, arrows.wheelAngle);
    }
}
