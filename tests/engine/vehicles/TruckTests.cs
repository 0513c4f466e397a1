/*
 * Drives whole rigs through the physics loop and checks what a player would notice: pulling away,
 * braking, standing still, reversing, coupling, pausing and righting. Each test lays its own
 * ground, makes a Rig and advances it with Stage.Steps, one step being 0.02 s. Input set with
 * Drive stays in force until it is changed. The steering limit is checked by itself, without a
 * rig.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class TruckTests
{
    public TruckTests() => Stage.Clear();

    /// <summary>
    /// Covers z from -900 to 1200, long enough for a start at -850 up to full speed.
    /// </summary>
    private static void FlatRoad() { for (var i = -3; i < 4; i++) Stage.Ground(-150, i * 300, 300, (_, _) => 0); }

    [Fact]
    public void With_20_tonnes_it_reaches_its_limiter_holds_it_and_stops_in_time()
    {
        FlatRoad();
        var rig = Rig.Make(new Vector3(0, 0, -850), true);
        Stage.Steps(100);
        rig.Drive(1);
        var seconds = 0f;
        // The time is capped at 60 s, so a truck that is too weak fails the range below instead of
        // looping on.
        for (; rig.Speed < 89 && seconds < 60; seconds += 0.02f) Stage.Steps(1);
        Assert.InRange(seconds, 28, 40);

        // 5 s for the speed to settle at the limiter before its swing is measured over 10 s.
        Stage.Steps(250);
        var (slowest, fastest) = (float.MaxValue, 0f);
        for (var i = 0; i < 500; i++)
        {
            Stage.Steps(1);
            (slowest, fastest) = (MathF.Min(slowest, rig.Speed), MathF.Max(fastest, rig.Speed));
        }
        Assert.InRange(slowest, 89.7f, 90.3f);
        Assert.InRange(fastest, 89.7f, 90.3f);

        rig.Drive(0);
        while (rig.Speed > 80) Stage.Steps(1);
        var from = rig.Truck.vehicleRigidbody.Position.Z;
        rig.Drive(-1);
        while (rig.Speed > 0.5f) Stage.Steps(1);
        // From 80 km/h, or 22.2 m/s, stopping within 35 to 48 m means slowing by about 7.1 to 5.1
        // m/s².
        Assert.InRange(rig.Truck.vehicleRigidbody.Position.Z - from, 35, 48);
        Assert.True(rig.Gap < 0.01f);
    }

    /// <summary>
    /// The first two rows rest on the standstill lock. In the others it is off, and the handbrake
    /// or the pressed brake pedal must hold the rig alone.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 0, true)]
    [InlineData(true, 0, 0, true)]
    [InlineData(true, 0, 1, false)]
    [InlineData(true, -1, 0, false)]
    public void It_does_not_move_on_a_slope(bool trailer, float pedal, float handbrake, bool locked)
    {
        Stage.Ground(-150, -150, 300, (_, z) => z * 0.06f);
        var rig = Rig.Make(default, trailer);
        // A rise of 0.06 is 3.43 degrees, and a negative pitch lifts the nose uphill. The trailer
        // is then aligned to the same slope.
        rig.Truck.Transform.Rotation = Turn.FromEuler(-3.43f, 0, 0);
        rig.Truck.trailer.Align(rig.Truck.Transform.Rotation);
        foreach (var v in new[] { rig.Truck, rig.Towed }) if (v != null) v.locks = locked;
        // Keeps the held brake pedal from becoming reverse drive during the test.
        rig.Truck.transmission.turnDelay = 1000;
        rig.Drive(pedal);
        rig.Truck.input.Handbrake = handbrake;
        // 5 s to settle, then at most 2 mm of creep in 20 s.
        Stage.Steps(250);
        var place = rig.Truck.vehicleRigidbody.Position;
        Stage.Steps(1000);
        Assert.True(Vector3.Distance(place, rig.Truck.vehicleRigidbody.Position) < 0.002f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Five_minutes_of_wild_driving_never_pull_the_coupling_apart(int seed)
    {
        static float Hills(float x, float z) => 4 * MathF.Sin(x * 0.02f) * MathF.Cos(z * 0.017f) + 0.3f * MathF.Sin(x * 0.2f + z * 0.13f);
        for (var i = -3; i < 3; i++) for (var j = -3; j < 3; j++) Stage.Ground(i * 300, j * 300, 300, Hills);
        var start = new Pose(new Vector3(5, Hills(5, 5) + 0.5f, 5), Quaternion.Identity);
        var rig = Rig.Make(start.Position, true);
        // A fixed seed makes a failing drive repeatable.
        var dice = new Random(seed);
        var (gap, way) = (0f, 0f);
        // 15000 steps of 0.02 s are the five minutes.
        for (var i = 0; i < 15000; i++)
        {
            if (i % 40 == 0)
            {
                // The pedal is drawn from -0.9 to 1.9 and cut at 1, so about a third of the draws
                // brake or reverse and another third are full power. A new draw comes every 0.8 s.
                rig.Drive(Math.Clamp(dice.NextSingle() * 2.8f - 0.9f, -1, 1), dice.NextSingle() * 2 - 1);
                rig.Truck.input.Handbrake = dice.NextSingle() < 0.05f ? 1 : 0;
            }
            Stage.Steps(1);
            gap = MathF.Max(gap, rig.Gap);
            way += MathF.Abs(rig.Truck.forwardVelocity) * 0.02f;
            var p = rig.Truck.vehicleRigidbody.Position;
            // The ground ends at 900, so the rig is put back to the start before it can fall off.
            // The gap has been measured by then.
            if (MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Z)) < 850) continue;
            rig.Truck.Transform.Pose = start;
            rig.Truck.trailer.Align(start.Rotation);
        }
        Assert.True(gap < 0.1f, $"{gap} m apart");
        // Guards against a rig that keeps its coupling together only because it hardly moves.
        Assert.True(way > 500, $"drove {way} m only");
    }

    [Fact]
    public void The_pedal_against_the_direction_brakes_first_and_then_turns_it()
    {
        FlatRoad();
        var rig = Rig.Make(default, false);
        Stage.Steps(60);
        rig.Drive(1);
        Stage.Steps(150);
        Assert.True(rig.Truck.transmission.Gear > 0 && rig.Speed > 10);
        rig.Drive(-0.5f);
        while (rig.Speed > 1)
        {
            Stage.Steps(1);
            Assert.True(rig.Truck.transmission.Gear > 0);
        }
        // As before a red light.
        Stage.Steps(500);
        // The pedal has been held for 10 s after the stop, and the truck must still not reverse.
        Assert.Equal(0, rig.Speed, 0.1f);
        // Reverse needs the pedal to be let go and pressed anew.
        rig.Drive(0);
        Stage.Steps(2);
        rig.Drive(-0.5f);
        Stage.Steps(200);
        Assert.True(rig.Truck.transmission.Gear < 0 && rig.Speed < -5);
        rig.Drive(1);
        Stage.Steps(5);
        // The same rule backwards: forward pedal first brakes while the reverse gear stays in.
        Assert.True(rig.Truck.transmission.Gear < 0 && rig.Truck.brakes.Intensity > 0);
        rig.Drive(0);
        while (rig.Truck.transmission.Gear != 0) Stage.Steps(1);
        Assert.Equal(0, rig.Speed, 1f);
    }

    [Fact]
    public void The_engine_takes_a_second_to_start_also_without_being_driven()
    {
        FlatRoad();
        var rig = Rig.Make(default, false);
        var engine = rig.Truck.engine;
        Assert.True(engine.IsRunning && engine.RPM == 0);
        Stage.Steps(25);
        // 600 rpm in 50 steps are 12 per step, so the tolerance is about one step.
        Assert.Equal(300, engine.RPM, 13f);
        Stage.Steps(50);
        Assert.Equal(600, engine.RPM, 1f);
        Assert.True(rig.Truck.wheels.TrueForAll(w => w.IsGrounded));
        rig.Truck.Active = false;
        Assert.DoesNotContain(rig.Truck.wheels, w => w.IsGrounded);
        Assert.False(engine.IsRunning);
        Stage.Steps(13);
        // Running down takes half the time, 24 rpm per step, so 13 steps leave 288.
        Assert.Equal(300, engine.RPM, 30f);
        Stage.Steps(25);
        Assert.Equal(0, engine.RPM);
        rig.Drive(1);
        // An inactive vehicle reads pedal and handbrake as 0, whatever Drive has set.
        Assert.Equal((0, 0), (rig.Truck.input.Vertical, rig.Truck.input.Handbrake));
    }

    [Fact]
    public void Coupling_brings_both_points_together_and_uncoupling_leaves_the_trailer_standing()
    {
        FlatRoad();
        var rig = Rig.Make(default, true, 30);
        var (truck, towed) = (rig.Truck, rig.Towed!);
        Assert.True(truck.trailer.attached && towed.trailer.attached && towed.Active);
        Assert.Same(truck.input, towed.input);
        Stage.Steps(100);
        // Moving the truck does not bring the trailer along; Align puts it behind at its own
        // angle, here 160 against 120, and closes the gap before any step.
        truck.Transform.Pose = new Pose(new Vector3(20, 0, 50), Turn.FromEuler(0, 120, 0));
        truck.trailer.Align(Turn.FromEuler(0, 160, 0));
        Assert.True(rig.Gap < 0.001f);
        Stage.Steps(100);
        Assert.Equal(40, Turn.Angle(truck.vehicleRigidbody.Rotation, towed.vehicleRigidbody.Rotation), 0.5f);

        truck.trailer.DestroyTrailer();
        // Once uncoupled, the trailer no longer follows the truck's Active and is switched off by
        // itself. It is then kinematic, so its place can be compared exactly.
        towed.Active = false;
        var place = towed.vehicleRigidbody.Position;
        rig.Drive(1);
        Stage.Steps(200);
        Assert.Equal(place, towed.vehicleRigidbody.Position);
        Assert.True(rig.Speed > 15 && !truck.trailer.attached);
    }

    [Fact]
    public void A_suspended_rig_wakes_where_it_was_put_without_a_jolt()
    {
        FlatRoad();
        var rig = Rig.Make(default, true);
        Stage.Steps(60);
        rig.Drive(1, 0.2f);
        Stage.Steps(400);
        rig.Truck.Active = false;
        var (place, turn) = (new Vector3(-40, 0.02f, 300), Turn.FromEuler(0, 75, 0));
        rig.Truck.Transform.Pose = new Pose(place, turn);
        (rig.Truck.vehicleRigidbody.Position, rig.Truck.vehicleRigidbody.Rotation) = (place, turn);
        // The turn comes before the position, since where the trailer's origin belongs depends on
        // its direction.
        rig.Towed!.Transform.Rotation = turn;
        rig.Towed.Transform.Position = rig.Truck.trailer.GetTrailerPosition();
        Stage.Steps(10);
        // Clears the full pedal left from the drive, which would otherwise move the truck off on
        // waking.
        rig.Drive(0);
        rig.Truck.Active = true;
        Assert.DoesNotContain(rig.Truck.wheels, w => w.IsGrounded);
        for (var i = 0; i < 100; i++)
        {
            Stage.Steps(1);
            Assert.True(rig.Gap < 0.01f && rig.Truck.vehicleRigidbody.Velocity.Length() < 0.5f);
        }
        Assert.Equal(place.X, rig.Truck.vehicleRigidbody.Position.X, 0.01f);
    }

    [Fact]
    public void A_truck_on_its_side_is_turned_upright()
    {
        FlatRoad();
        var rig = Rig.Make(new Vector3(0, 1.5f, 0), false);
        rig.Truck.Transform.Rotation = Turn.FromEuler(0, 0, 95);
        rig.Truck.locks = false;
        rig.Truck.vehicleRigidbody.Freeze = Freeze.None;
        // After 1.8 s on its side the truck does not yet count as flipped, after 3 s it does. This
        // leaves room for a short tilt.
        Stage.Steps(90);
        Assert.False(rig.Truck.flipOver.flippedOver);
        Stage.Steps(60);
        Assert.True(rig.Truck.flipOver.flippedOver);
        Stage.Steps(300);
        Assert.False(rig.Truck.flipOver.flippedOver);
        Assert.True(Vector3.Transform(Vector3.UnitY, rig.Truck.vehicleRigidbody.Rotation).Y > 0.99f);
    }

    [Fact]
    public void A_copy_of_a_model_drives_on_parts_of_its_own()
    {
        FlatRoad();
        var rig = Rig.Make(default, false);
        // A value that only the original was given, to show that the copy takes over settings but
        // not the engine object itself.
        rig.Truck.engine.maxPower = 111;
        rig.Truck.Object.SetActive(false);
        var copy = Objects.Clone(rig.Truck);
        Assert.NotSame(rig.Truck.engine, copy.engine);
        Assert.Equal(111, copy.engine.maxPower);
        // The clone carries active = true from its model, and the setter of Active would then do
        // nothing.
        copy.active = false;
        copy.Object.SetActive(true);
        copy.Build();
        // The wheel must hang under the clone, not under the truck it was copied from.
        Assert.Equal("Truck(Clone)", copy.axles[1].left!.Transform.Parent!.Object.Name);
        rig.Truck = copy;
        copy.Active = true;
        Stage.Steps(60);
        rig.Drive(1);
        Stage.Steps(100);
        Assert.True(rig.Speed > 5);
    }

    /// <summary>
    /// Apart from a = 0, which gives the full 40, the rows fit 1.2 + 38.8 / (1 + c·v²/a²). At 12
    /// with a = 1 the term c·v²/a² is 1, which leaves 19.4 + 1.2 = 20.6. The sign of the speed does
    /// not matter.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0.00694f, 40)]
    [InlineData(12, 1, 0.00694f, 20.6f)]
    [InlineData(-12, 1, 0.00694f, 20.6f)]
    [InlineData(90, 1, 0.00694f, 1.88f)]
    [InlineData(20, 40, 4, 20.6f)]
    [InlineData(90, 0, 1, 40)]
    [InlineData(90, 12, 0, 40)]
    public void Steering_gets_finer_with_speed(float speed, float a, float c, float angle) =>
        Assert.Equal(angle, new Steering { SmoothingA = a, SmoothingC = c }.LimitAt(speed), 0.01f);

    [Fact]
    public void Both_steered_wheels_turn_about_one_centre()
    {
        FlatRoad();
        var rig = Rig.Make(default, false);
        rig.Drive(0.2f, 1);
        Stage.Steps(150);
        var wheels = rig.Truck.wheels;
        float left = wheels[0].wheelController.steerAngle, right = wheels[1].wheelController.steerAngle;
        // Wheelbase divided by the tangent is each wheel's distance to the centre of the bend. In
        // a right turn the left wheel is farther away by the track of 2.04 m, so it must turn
        // less.
        Assert.Equal(3.7f / MathF.Tan(left * MathF.PI / 180), 3.7f / MathF.Tan(right * MathF.PI / 180) + 2.04f, 0.01f);
        Assert.Equal(0, wheels[2].wheelController.steerAngle);
    }
}
