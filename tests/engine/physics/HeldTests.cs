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

    /// <summary>Two bushes on one spot are a mesh like any other.</summary>
    [Fact]
    public void Triangles_that_lie_in_each_other_are_told_apart_nowhere_and_hit_all_the_same()
    {
        var corners = Enumerable.Repeat(new[] { new Vector3(0, 0, 0), new Vector3(0, 0, 4), new Vector3(4, 0, 0) }, 7).SelectMany(t => t).Select(p => new Vertex { Position = p }).ToArray();
        Stage.Put("Bushes", default).Add<MeshCollider>().Mesh = new Mesh("Bushes", corners, [.. Enumerable.Range(0, corners.Length).Select(i => (ushort)i)]);
        Assert.Equal(5, Physics.Ray(new Vector3(1, 5, 1), -Vector3.UnitY, 9)!.Value.Distance, 0.01f);
    }
}
