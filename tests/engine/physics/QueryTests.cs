/*
 * Checks the questions that can be put to the physics world: rays, lines, sphere casts and
 * overlaps. Most tests run no step between placing or changing a collider and asking, because a
 * query has to see the present state by itself. Colliders are placed so that the expected distance
 * can be worked out from their centres and half sizes. The constructor empties the world before
 * each test.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class QueryTests
{
    public QueryTests() => Stage.Clear();

    [Theory]
    [InlineData("box")]
    [InlineData("sphere")]
    [InlineData("capsule")]
    [InlineData("mesh")]
    [InlineData("box on a body")]
    public void A_ray_from_inside_hits_the_wall_behind_at_time_scale_0(string around)
    {
        // No physics step can run from here on, so the colliders made below have to be found
        // without one.
        Time.Scale = 0;
        Stage.Steps(2);
        var o = Stage.Put("Around", new Vector3(1000, 5, 1000));
        switch (around)
        {
            case "sphere": o.Add<SphereCollider>().Radius = 1; break;
            case "capsule": o.Add<CapsuleCollider>().Radius = 1; break;
            case "mesh": o.Add<MeshCollider>().Mesh = Shapes.Box(new Vector3(1)); break;
            default: o.Add<BoxCollider>().Size = new Vector3(2); break;
        }
        if (around.EndsWith("body")) o.Add<Body>();
        Assert.Equal("Around", Physics.Ray(new Vector3(1000, 5, 990), Vector3.UnitZ)?.Object.Name);
        // Each shape reaches 1 from its centre, so its near side is at 999, which is 9 from the
        // start.
        Assert.Equal(9, Physics.Ray(new Vector3(1000, 5, 990), Vector3.UnitZ)!.Value.Distance, 3);

        Stage.Box(new Vector3(1000, 5, 1010), new Vector3(4), "Wall");
        // The direction is 7 long, yet the distance has to come out in world units: the wall's
        // face at 1008 is 8 away. The shape that the ray starts in is passed over.
        var hit = Physics.Ray(o.Transform.Position, Vector3.UnitZ * 7);
        Assert.Equal("Wall", hit?.Object.Name);
        Assert.Equal(8, hit!.Value.Distance, 3);
        Assert.Equal(-Vector3.UnitZ, hit.Value.Normal);
    }

    [Fact]
    public void Moves_changes_and_removals_count_at_once()
    {
        var wall = Stage.Box(new Vector3(0, 0, 10), Vector3.One);
        var parent = Stage.Put("Parent", default);
        wall.Transform.SetParent(parent.Transform);
        float? Distance() => Physics.Ray(default, Vector3.UnitZ)?.Distance;

        Assert.Equal(9.5f, Distance());
        parent.Transform.Position = new Vector3(0, 0, 5);
        // The wall now stands at 5 + 10 = 15 and its near face at 14.5.
        Assert.Equal(14.5f, Distance());
        parent.Transform.LocalScale = new Vector3(2);
        // The scale doubles both the offset and the size: centre at 5 + 2 * 10 = 25, half depth 1,
        // face at 24.
        Assert.Equal(24, Distance());
        wall.Size = new Vector3(1, 1, 3);
        // Half of 3, doubled by the parent, is 3, so the face comes forward to 25 - 3 = 22.
        Assert.Equal(22, Distance());
        wall.Enabled = false;
        Assert.Null(Distance());
        wall.Enabled = true;
        parent.SetActive(false);
        Assert.Null(Distance());
        parent.SetActive(true);
        Assert.Equal(22, Distance());
        Objects.Destroy(parent);
        Assert.Null(Distance());
    }

    [Fact]
    public void Layers_triggers_and_length_limit_a_ray()
    {
        var gate = Stage.Box(new Vector3(0, 0, 5), Vector3.One, "Gate");
        gate.IsTrigger = true;
        gate.Object.Layer = 3;
        Stage.Box(new Vector3(0, 0, 10), Vector3.One, "Wall").Object.Layer = 4;

        Assert.Equal("Gate", Physics.Ray(default, Vector3.UnitZ)?.Object.Name);
        Assert.Equal("Wall", Physics.Ray(default, Vector3.UnitZ, triggers: false)?.Object.Name);
        Assert.Equal("Wall", Physics.Ray(default, Vector3.UnitZ, layers: 1 << 4)?.Object.Name);
        // The wall's face is at 9.5, just beyond the length of 9.
        Assert.Null(Physics.Ray(default, Vector3.UnitZ, 9, 1 << 4));
        Assert.Equal("Wall", Physics.Line(new Vector3(0, 0, 20), default)?.Object.Name);
    }

    [Fact]
    public void Ground_is_met_from_above_only_and_exactly()
    {
        // A plane, so the heights between grid points are exact too and only rounding is left for
        // the tolerance.
        static float Height(float x, float z) => 0.1f * x + 0.05f * z;
        Stage.Ground(-150, -150, 300, Height);
        Stage.Ground(150, -150, 300, Height);
        for (var x = -149.5f; x < 449; x += 41.3f)
        {
            var down = Physics.Ray(new Vector3(x, 100, 7.7f), -Vector3.UnitY);
            Assert.Equal(Height(x, 7.7f), down!.Value.Point.Y, 0.01f);
            Assert.True(down.Value.Normal.Y > 0.99f);
            // From below the surface does not count, so a ray that starts under the ground passes
            // through it.
            Assert.Null(Physics.Ray(new Vector3(x, -100, 7.7f), Vector3.UnitY));
        }
        // A long flat ray crosses both cells before the rising ground meets it.
        Assert.Equal(200, Physics.Ray(new Vector3(-100, 20, 0), Vector3.UnitX)!.Value.Point.X, 1);
    }

    [Fact]
    public void A_sphere_cast_gives_all_hits_but_those_it_starts_in()
    {
        // The sphere's lowest point is at -0.5, so ground at -1 is not touched and must be missing
        // from the hits.
        Stage.Ground(-50, -50, 100, (_, _) => -1);
        Stage.Box(new Vector3(0, 0, 0.5f), Vector3.One, "Around");
        // The box begins at x = 0.3, so a thin ray along the axis would miss it while the sphere
        // of radius 0.5 does not.
        Stage.Box(new Vector3(0.8f, 0, 5), Vector3.One, "Near");
        Stage.Mass(new Vector3(0, 0, 8), Vector3.One, 10, "Far");
        Stage.Box(new Vector3(3, 0, 5), Vector3.One, "Beside");
        var mesh = Stage.Put("Mesh", new Vector3(0, 0, 11));
        mesh.Add<MeshCollider>().Mesh = Shapes.Box(new Vector3(0.5f));

        var hits = new RayHit[8];
        var count = Physics.SphereCast(default, 0.5f, Vector3.UnitZ, 20, hits);
        // Looked up by name, because the test relies on no order among the hits.
        var byName = hits[..count].ToDictionary(h => h.Object.Name, h => h.Distance);
        Assert.Equal(["Far", "Mesh", "Near"], byName.Keys.Order());
        // The distance is how far the centre travels: the face at 7.5 less the radius of 0.5.
        Assert.Equal(7, byName["Far"], 2);
        Assert.Equal(10, byName["Mesh"], 2);
        // With more hits than room, the count stops at the length of the array.
        Assert.Equal(1, Physics.SphereCast(default, 0.5f, Vector3.UnitZ, 20, new RayHit[1]));
    }

    /// <summary>As many as fill more than one leaf of the tree, and fewer than sixteen: no plane parts them.</summary>
    [Fact]
    public void Faces_that_lie_in_one_place_are_hit_like_one()
    {
        Vertex[] corners = [new() { Position = new(-1, 0, -1) }, new() { Position = new(0, 0, 1) }, new() { Position = new(1, 0, -1) }];
        // 18 indices that repeat 0, 1, 2 give six equal triangles. They face up, towards the
        // sphere that comes down.
        Stage.Put("Leaves", Vector3.Zero).Add<MeshCollider>().Mesh = new Mesh("Leaves", corners, [.. Enumerable.Range(0, 18).Select(i => (ushort)(i % 3))]);
        var hits = new RayHit[1];
        Assert.Equal(1, Physics.SphereCast(new Vector3(0, 3, 0), 0.1f, -Vector3.UnitY, 5, hits));
    }

    [Fact]
    public void Overlap_of_posed_shapes_ignores_where_they_stand_and_whether_they_are_on()
    {
        var a = Stage.Box(new Vector3(500, 0, 0), new Vector3(2));
        var b = Stage.Box(new Vector3(-500, 0, 0), new Vector3(2));
        b.Enabled = false;
        Assert.True(Physics.Overlap(a, Pose.Identity, b, new Pose(new Vector3(1.9f, 0, 0), Quaternion.Identity)));
        Assert.False(Physics.Overlap(a, Pose.Identity, b, new Pose(new Vector3(2.1f, 0, 0), Quaternion.Identity)));
        // Turned by 45 degrees, the box reaches 1.41 instead of 1 along X, which closes the gap of
        // 0.1.
        Assert.True(Physics.Overlap(a, Pose.Identity, b, new Pose(new Vector3(2.1f, 0, 0), Turn.FromEuler(0, 45, 0))));

        var found = new Collider[4];
        Assert.Equal(1, Physics.OverlapBox(new Vector3(501.5f, 0, 0), Vector3.One, Quaternion.Identity, found));
        Assert.Same(a, found[0]);
        // Unlike Overlap, this search goes by where colliders really stand and leaves out those
        // that are switched off.
        Assert.Equal(0, Physics.OverlapBox(new Vector3(-500, 0, 0), Vector3.One, Quaternion.Identity, found));
    }
}
