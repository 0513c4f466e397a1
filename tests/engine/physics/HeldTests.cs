/*
 * Checks that a body with frozen axes, overlapping another collider, does not gain a wild speed
 * from being pushed out. Each test builds the overlap on purpose, runs single physics steps and
 * bounds the resulting speed.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

/// <summary>A body that is held in place beside something that leans into it.</summary>
public class HeldTests
{
    public HeldTests() => Stage.Clear();

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(10)]
    public void It_is_not_thrown_when_it_is_let_go(float lean)
    {
        var floor = Stage.Put("Floor", new Vector3(0, -1, 0)).Add<BoxCollider>();
        floor.Size = new Vector3(50, 2, 50);
        var o = Stage.Put("Truck", new Vector3(0, 1, 0));
        var body = o.Add<Body>();
        body.Mass = 8000;
        o.Add<BoxCollider>().Size = new Vector3(2, 2, 6);
        body.Freeze = Freeze.X | Freeze.Z | Freeze.Turns;
        Stage.Steps(5);
        // The rail's left face is at 1.3 - 0.45 = 0.85 and the truck's side at 1, so they overlap
        // by 0.15 when upright. With a lean the face also points up or down, the only direction
        // the held truck can move in.
        var post = Stage.Put("Rail", new Vector3(1.3f, 1, 0));
        post.Transform.Rotation = Turn.FromEuler(0, 0, lean);
        post.Add<BoxCollider>().Size = new Vector3(0.9f, 1.5f, 1);
        var fastest = 0f;
        for (var i = 0; i < 100; i++)
        {
            // The overlap has lasted 20 steps by now; freeing the axes must resolve it gently
            // rather than release it as one burst.
            if (i == 20) body.Freeze = Freeze.None;
            Stage.Steps(1);
            fastest = MathF.Max(fastest, body.Velocity.Length());
        }
        Assert.InRange(fastest, 0, 4);
        Assert.InRange(body.Position.Y, 0.8f, 1.3f);
    }

    /// <summary>A trailer that was put into a house: the solver may only press it straight down, and almost nothing remains for friction.</summary>
    [Fact]
    public void It_keeps_a_speed_inside_of_a_house()
    {
        Stage.Box(new Vector3(3590, 98.25f, 2667), new Vector3(30, 8.5f, 15)).Transform.Rotation = Turn.FromEuler(0, 180, 0);
        var o = Stage.Put("Trailer", new Vector3(3590, 95.051384f, 2672.1501f));
        o.Transform.Rotation = new Quaternion(5.9437665E-05f, -1.3628363E-07f, -7.499967E-08f, -1);
        var box = o.Add<BoxCollider>();
        (box.Center, box.Size) = (new Vector3(0, 1.925f, 0), new Vector3(2.54f, 1.65f, 13.4f));
        var body = o.Add<Body>();
        (body.Mass, body.CenterOfMass) = (20000, new Vector3(0, 1.8f, 0));
        body.Freeze = Freeze.X | Freeze.Z | Freeze.Turns;
        body.Velocity = new Vector3(0, 0.4f, 0);
        Stage.Steps(1);
        // Gravity alone takes 9.81 * 0.02 = 0.196 of the 0.4 in this step. The lower bound demands
        // that the contact neither stops the trailer nor turns it round.
        Assert.InRange(body.Velocity.Y, 0.01f, 0.4f);
    }
}
