/*
 * Drives bodies through the engine's frame loop and checks poses, speeds and contacts after a
 * counted number of steps. xUnit makes a new instance for each test, so the constructor empties
 * the world before each one, and Stage then fills it. Stage.Steps advances in frames of 0.02 s,
 * one physics step each, while a plain Loop.Step() is a frame of 1/30 s and ends between two
 * steps. Expected numbers follow from gravity and the sizes given.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class BodyTests
{
    public BodyTests() => Stage.Clear();

    [Fact]
    public void Falls_as_in_school_and_shows_a_pose_between_two_steps()
    {
        var ball = Stage.Mass(new Vector3(0, 100, 0), Vector3.One);
        // 30 frames make one second, or 50 physics steps. The exact fall is 4.9; summed step by
        // step it is about 5.0, which the tolerance lets through.
        for (var i = 0; i < 30; i++) Loop.Step();
        Assert.Equal(-9.81f, ball.Velocity.Y, 0.2f);
        Assert.Equal(100 - 9.81f / 2, ball.Position.Y, 0.2f);

        // 31 thirtieths of a second are 51 steps and two thirds.
        Loop.Step();
        var (stepped, shown) = (ball.Position.Y, ball.Transform.Position.Y);
        // The shown pose is two thirds of the way from step 50 to step 51, so it trails by a third
        // of a step: about 10 * 0.02 / 3 = 0.067 higher.
        Assert.Equal(stepped - ball.Velocity.Y * 0.02f * (1 - 2f / 3), shown, 0.01f);
    }

    [Fact]
    public void Setting_either_pose_warps_and_keeps_the_speed()
    {
        var body = Stage.Mass(default, Vector3.One);
        body.Velocity = new Vector3(10, 0, 0);
        Loop.Step();
        body.Transform.Position = new Vector3(0, 500, 0);
        Assert.Equal(500, body.Position.Y);
        Assert.Equal(10, body.Velocity.X, 0.001f);
        // At scale 0 no physics step runs, so the frame must show the warped pose itself and not
        // blend back towards the old place.
        Time.Scale = 0;
        Loop.Step();
        Assert.Equal(new Vector3(0, 500, 0), body.Transform.Position);
        body.Position = new Vector3(0, 900, 0);
        body.Rotation = Turn.FromEuler(0, 90, 0);
        Loop.Step();
        Assert.Equal(new Vector3(0, 900, 0), body.Transform.Position);
        Assert.Equal(90, body.Transform.Euler.Y, 0.01f);
        // The ray meets the top face at 900.5, half a metre above the centre, hence the tolerance
        // of 0.51.
        Assert.Equal(900, Physics.Ray(new Vector3(0, 901, 0), -Vector3.UnitY, 2)!.Value.Point.Y, 0.51f);
    }

    [Fact]
    public void A_body_below_another_follows_when_that_is_warped()
    {
        var truck = Stage.Mass(new Vector3(0, 50, 0), Vector3.One);
        var cabin = Stage.Mass(new Vector3(0, 52, 0), Vector3.One);
        cabin.Transform.SetParent(truck.Transform);
        Stage.Steps(10);
        // Both fell equally, so the cabin is still 2 above the truck. A quarter turn about Z
        // swings that offset to -2 on X, which gives 98; the step that follows adds a fall of only
        // about 0.04.
        truck.Transform.Pose = new Pose(new Vector3(100, 50, 0), Turn.FromEuler(0, 0, 90));
        Loop.Step(0.02f);
        Assert.True(Vector3.Distance(new Vector3(98, 50, 0), cabin.Position) < 0.1f);
    }

    [Fact]
    public void Frozen_axes_hold_and_others_move()
    {
        var body = Stage.Mass(new Vector3(0, 50, 0), Vector3.One);
        body.Freeze = (Freeze)122;
        for (var i = 0; i < 50; i++)
        {
            body.Push(new Vector3(500, 0, 300), body.Position + Vector3.One);
            Stage.Steps(1);
        }
        Assert.Equal((0, 0), (body.Position.X, body.Position.Z));
        Assert.True(body.Position.Y < 46);
        Assert.Equal(Quaternion.Identity, body.Rotation);

        Assert.Equal(Freeze.All & ~Freeze.Y, body.Freeze);
        body.Freeze = Freeze.None;
        // 5000 on a mass of 1000 gives 5 m/s, so 5 m in 50 steps. Had the frozen axis stored the
        // 50 earlier pushes, another 25 m/s would show here.
        body.Push(new Vector3(5000, 0, 0), body.Position);
        Stage.Steps(50);
        Assert.Equal(5, body.Position.X, 0.2f);
    }

    [Fact]
    public void A_kinematic_body_stands_in_the_air_and_goes_on_with_the_velocity_given()
    {
        var body = Stage.Mass(new Vector3(0, 50, 0), Vector3.One);
        body.Velocity = new Vector3(3, 0, 0);
        body.Kinematic = true;
        Stage.Steps(20);
        Assert.Equal((new Vector3(0, 50, 0), default), (body.Position, body.Velocity));
        Assert.Same(body, Physics.Ray(new Vector3(0, 60, 0), -Vector3.UnitY)?.Body);
        // A velocity set while kinematic reads as zero but is kept, and takes effect once
        // Kinematic is switched off.
        body.Velocity = new Vector3(0, 0, 7);
        Assert.Equal(default, body.Velocity);
        body.Kinematic = false;
        Assert.Equal(new Vector3(0, 0, 7), body.Velocity);
    }

    [Fact]
    public void Out_of_the_world_while_inactive_and_at_rest_when_back()
    {
        var body = Stage.Mass(new Vector3(0, 50, 0), Vector3.One);
        Stage.Steps(10);
        body.Object.SetActive(false);
        Assert.Null(Physics.Ray(new Vector3(0, 60, 0), -Vector3.UnitY));
        Stage.Steps(10);
        body.Object.SetActive(true);
        Assert.Equal(default, body.Velocity);
        Assert.NotNull(Physics.Ray(new Vector3(0, 60, 0), -Vector3.UnitY));
    }

    [Theory]
    [InlineData("ground")]
    [InlineData("box")]
    [InlineData("mesh")]
    public void Comes_to_rest_on_whatever_lies_below_and_falls_when_it_goes(string below)
    {
        Collider floor = below switch
        {
            "ground" => Stage.Ground(-100, -100, 200, (_, _) => 0),
            "box" => Stage.Box(new Vector3(0, -1, 0), new Vector3(50, 2, 50)),
            _ => Stage.Put("Floor", new Vector3(0, -1, 0)).Add<MeshCollider>(),
        };
        if (floor is MeshCollider mesh) mesh.Mesh = Shapes.Box(new Vector3(25, 1, 25));
        var crate = Stage.Mass(new Vector3(1.3f, 1.5f, 0.7f), new Vector3(2, 1, 3));
        crate.Velocity = new Vector3(2, 0, 0);
        Stage.Steps(300);
        // Each floor has its top at 0, so a crate 1 high rests with its centre at 0.5.
        Assert.Equal(0.5f, crate.Position.Y, 0.03f);
        Assert.True(crate.IsAsleep);
        Assert.InRange(crate.Position.X, 1.35f, 2.5f);
        // The crate is asleep by now, so losing its floor has to wake it, or it would hang in the
        // air.
        Objects.Destroy(floor.Object);
        Stage.Steps(50);
        Assert.True(crate.Position.Y < -3);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.5f)]
    public void A_slim_post_of_a_mesh_stops_a_fast_car(float aside)
    {
        Stage.Ground(-100, -100, 200, (_, _) => 0).Grip = 0;
        Stage.Put("Posts", new Vector3(aside, 0, 20)).Add<MeshCollider>().Mesh = Shapes.Box(new Vector3(0.15f, 3, 0.15f));
        var car = Stage.Mass(new Vector3(0, 0.6f, 0), new Vector3(1.8f, 1, 4.2f), 1500);
        car.Velocity = new Vector3(0, 0, 25);
        // 45 steps at 25 m/s would carry a free car to 22.5. The post's near face is at 19.85 and
        // the car reaches 2.1 ahead of its centre, so they meet at about 17.75.
        Stage.Steps(45);
        Assert.InRange(car.Position.Z, 10, 19.9f);
    }

    [Fact]
    public void Slides_over_hills_and_over_the_seam_of_two_cells_without_tripping()
    {
        static float Hills(float x, float z) => 3 * MathF.Sin(z * 0.02f);
        Stage.Ground(-150, -300, 300, Hills).Grip = 0;
        Stage.Ground(-150, 0, 300, Hills).Grip = 0;
        var sledge = Stage.Mass(new Vector3(11.3f, Hills(0, -280) + 0.6f, -280), new Vector3(2.4f, 0.8f, 6), 8000);
        sledge.Object.Get<BoxCollider>()!.Grip = 0;
        sledge.CenterOfMass = Vector3.Zero;
        Stage.Steps(50);
        sledge.Velocity = new Vector3(0, sledge.Velocity.Y, 25);
        var most = 0f;
        for (var i = 0; i < 1000; i++)
        {
            Stage.Steps(1);
            most = MathF.Max(most, sledge.AngularVelocity.Length());
        }
        Assert.True(sledge.Position.Z > 200, $"{sledge.Position}");
        // Following these hills at 25 m/s needs at most 3 * 0.02 * 0.02 * 25 = 0.03 rad/s, so 0.5
        // is passed only if an edge or the seam at z = 0 trips the sledge.
        Assert.True(most < 0.5f, $"turned with {most} rad/s");
        Assert.Equal(11.3f, sledge.Position.X, 1f);
    }

    [Fact]
    public void Without_a_number_for_its_speed_it_stays_where_it_was_and_falls_on()
    {
        var body = Stage.Mass(new Vector3(0, 50, 0), Vector3.One);
        Stage.Steps(1);
        var place = body.Position;
        body.Velocity = body.AngularVelocity = new Vector3(float.NaN);
        Stage.Steps(1);
        // The bad step is dropped whole: the old place stays and the speed is exactly zero,
        // without even that step's gravity.
        Assert.Equal((place, Vector3.Zero), (body.Position, body.Velocity));
        Stage.Steps(50);
        Assert.InRange(body.Position.Y, 40, 47);
    }
}
