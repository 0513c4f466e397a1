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
        var post = Stage.Put("Rail", new Vector3(1.3f, 1, 0));
        post.Transform.Rotation = Turn.FromEuler(0, 0, lean);
        post.Add<BoxCollider>().Size = new Vector3(0.9f, 1.5f, 1);
        var fastest = 0f;
        for (var i = 0; i < 100; i++)
        {
            if (i == 20) body.Freeze = Freeze.None;
            Stage.Steps(1);
            fastest = MathF.Max(fastest, body.Velocity.Length());
        }
        Assert.InRange(fastest, 0, 4);
        Assert.InRange(body.Position.Y, 0.8f, 1.3f);
    }
}
