/*
 * Builds one scene object that holds a coarse net of land, a sheet of water and the towers. Make
 * lays out the net's lines, takes a height and a colour for each crossing, and sinks the squares
 * within the border under the real ground. Only then does it cut the net into meshes, because Quad
 * copies the heights as they stand. Inside decides the source of the land: the terrain within the
 * border, the natural relief past it.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>
/// The coarse land that stands in the world's own scene, so that the view never ends at the last loaded cell. It lies below
/// the true ground wherever there is one, and goes on far beyond the border.
/// </summary>
internal sealed class HorizonMaker(World world)
{
    private const float Beyond = 3000, Below = 4, Fine = 75, TowersTogether = 1200;
    private const int Pieces = 4;

    private static readonly Rgba canopy = Rgba.Hex("4A6B34"), juniper = Rgba.Hex("80603C"), seabed = Rgba.Hex("A79D7C");

    public SceneObject Make()
    {
        var root = new SceneObject("Horizon");
        var lines = Lines();
        var heights = new Vector3[lines.Length, lines.Length];
        var colors = new Rgba[lines.Length, lines.Length];
        Crew.For(lines.Length, z =>
        {
            for (var x = 0; x < lines.Length; x++)
            {
                var p = new Vector2(lines[x], lines[z]);
                heights[x, z] = new(p.X, Height(p), p.Y);
                colors[x, z] = Paint(p, heights[x, z].Y);
            }
        });
        // Neighbouring squares share corners, so sinking one also moves those around it. That does
        // no harm to squares already done, since Sink only ever lowers. Squares that reach over
        // the border are left as they are.
        for (var z = 0; z + 1 < lines.Length; z++)
            for (var x = 0; x + 1 < lines.Length; x++)
                if (Inside(new(lines[x], lines[z])) && Inside(new(lines[x + 1], lines[z + 1]))) Sink(heights, x, z);

        // Rounded up, so that no square is lost: 99 squares in 4 pieces give 25, 25, 25 and 24.
        // With very few squares the last pieces can be empty, and they are skipped below.
        var size = (lines.Length - 1 + Pieces - 1) / Pieces;
        for (var pz = 0; pz < Pieces; pz++)
            for (var px = 0; px < Pieces; px++)
            {
                var builder = new MeshBuilder();
                for (var z = pz * size; z < Math.Min(lines.Length - 1, (pz + 1) * size); z++)
                    for (var x = px * size; x < Math.Min(lines.Length - 1, (px + 1) * size); x++) Quad(builder, x, z);
                if (builder.TriangleCount == 0) continue;
                var renderer = new SceneObject($"Land_{px}_{pz}", root.Transform).Add<MeshRenderer>();
                renderer.Mesh = builder.Build("Horizon");
                renderer.SharedMaterial = Surfaces.Of(Surface.Mountain);
                renderer.CastsShadow = false;
            }
        Sea(root, lines);
        // Towers in the same 1200 m square share one mesh. The cast cuts towards zero, so -300 and
        // 300 both fall in group 0.
        foreach (var group in world.Towers.GroupBy(tower => ((int)(tower.Middle.X / TowersTogether), (int)(tower.Middle.Y / TowersTogether))))
        {
            var builder = new MeshBuilder();
            foreach (var tower in group) tower.Draw(builder);
            var renderer = new SceneObject("Towers", root.Transform).Add<MeshRenderer>();
            renderer.Mesh = builder.Build("Towers");
            renderer.SharedMaterial = Surfaces.Of(Surface.Ground);
        }
        return root;

        void Quad(MeshBuilder builder, int x, int z)
        {
            // The diagonal changes from square to square like a chessboard: a to c where x + z is
            // even, b to d where it is odd. Sink reckons with the same diagonals, so the two must
            // change together.
            int a = Corner(x, z), b = Corner(x, z + 1), c = Corner(x + 1, z + 1), d = Corner(x + 1, z);
            if ((x + z) % 2 == 0) { builder.Triangle(a, b, c); builder.Triangle(a, c, d); }
            else { builder.Triangle(a, b, d); builder.Triangle(b, c, d); }

            int Corner(int i, int j)
            {
                // Squares do not share vertices, so the normal comes from the neighbouring
                // crossings of the whole net. Shading thus runs on without a break across squares
                // and pieces. At the rim the missing neighbour is replaced by the crossing itself.
                int l = Math.Max(0, i - 1), r = Math.Min(lines.Length - 1, i + 1), n = Math.Max(0, j - 1), f = Math.Min(lines.Length - 1, j + 1);
                return builder.Vertex(heights[i, j], Vector3.Cross(heights[i, f] - heights[i, n], heights[r, j] - heights[l, j]), colors[i, j]);
            }
        }
    }

    /// <summary>The water of cells that are not there, a little below that of those that are, and on to the edge of the view.</summary>
    private void Sea(SceneObject root, float[] lines)
    {
        const float below = 0.4f;
        var lakes = new LakeMesher(world.Relief);
        var builder = new MeshBuilder();
        for (var z = 0; z + 1 < lines.Length; z++)
            for (var x = 0; x + 1 < lines.Length; x++)
            {
                var corner = new Vector2(lines[x], lines[z]);
                lakes.Field(builder, corner, new Vector2(lines[x + 1], lines[z + 1]) - corner, level => level - below, GroundMesher.DeepWater);
            }
        if (builder.TriangleCount == 0) return;
        var renderer = new SceneObject("Sea", root.Transform).Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial, renderer.CastsShadow) = (builder.Build("Sea"), Surfaces.Of(Surface.Water), false);
    }

    /// <summary>Where the net's lines run: close together within the world, ever wider beyond it.</summary>
    private float[] Lines()
    {
        List<float> lines = [];
        for (var at = Terrain.Origin; at <= world.Plan.Edge + 1; at += Fine) lines.Add(at);
        // The gaps grow by 4 percent each time: lines lie 75, 153 and about 234 m out, and the
        // last of 24 about 2931 m. Adding at both ends keeps the list in rising order, which the
        // squares rely on.
        for (float step = Fine, out_ = Fine; out_ < Beyond; step *= 1.04f, out_ += step)
        {
            lines.Insert(0, Terrain.Origin - out_);
            lines.Add(world.Plan.Edge + out_);
        }
        return [.. lines];
    }

    /// <summary>
    /// Within the border 4 m under the ground; past it only 1 m under the natural land with its
    /// last wall, or 1 m under the water's level.
    /// </summary>
    private float Height(Vector2 p)
    {
        if (Inside(p)) return Ground(p) - Below;
        return world.Relief.LakeDistance(p, out var sea) < 0 ? sea - 1 : world.Relief.Natural(p) + world.Relief.LastWall(p) - Below * 0.25f;
    }

    /// <summary>Lowers the corners of a square until all of it lies below the ground.</summary>
    private void Sink(Vector3[,] heights, int x, int z)
    {
        const int steps = (int)(Fine / Terrain.Step);
        // Its two triangles meet between the corners a and c.
        var (from, to) = (x + z) % 2 == 0 ? (x, x + 1) : (x + 1, x);
        // References into the net itself, so that lowering a corner here lowers it for the
        // neighbours too.
        ref Vector3 a = ref heights[from, z], b = ref heights[from, z + 1], c = ref heights[to, z + 1], d = ref heights[to, z];
        for (var i = 0; i <= steps; i++)
            for (var j = 0; j <= steps; j++)
            {
                float u = i / (float)steps, v = j / (float)steps;
                // How much each corner counts at this point of its triangle; the four add up to 1.
                // At u = 0.25, v = 0.75 they are 0.25, 0.5, 0.25 and 0, as d is not part of that
                // triangle.
                var shares = new Vector4(1 - MathF.Max(u, v), MathF.Max(0, v - u), MathF.Min(u, v), MathF.Max(0, u - v));
                var over = Vector4.Dot(shares, new(a.Y, b.Y, c.Y, d.Y)) + Below - Ground(new(float.Lerp(a.X, c.X, u), float.Lerp(a.Z, c.Z, v)));
                if (over <= 0) continue;
                // The smallest change of the corners that lowers this point by exactly what is
                // missing. With the shares above and 3 m missing, the corners go down by 2, 4, 2
                // and 0, and 0.25 * 2 + 0.5 * 4 + 0.25 * 2 is 3 again.
                shares *= over / shares.LengthSquared();
                (a.Y, b.Y, c.Y, d.Y) = (a.Y - shares.X, b.Y - shares.Y, c.Y - shares.Z, d.Y - shares.W);
            }
    }

    /// <summary>Deep water counts as shallow: nobody sees its bed.</summary>
    private float Ground(Vector2 p)
    {
        // The comparison with the highest lake spares high land the costlier search for a shore.
        // With a level of 10 and a bed at 3 the result is 8.5, so the net is not dragged down to
        // the bed.
        var height = world.Terrain.Height(p);
        return height < world.Relief.HighestLake && world.Relief.LakeDistance(p, out var level) < 0 ? MathF.Max(height, level - 1.5f) : height;
    }

    private Rgba Paint(Vector2 p, float height)
    {
        // Alpha carries the snow, not transparency, and a lake bed gets none. Elsewhere the
        // ground's colour turns into that of the trees while the wood rises from 0.45 to 0.6.
        if (world.Relief.LakeDistance(p, out _) < 0) return seabed with { A = 0 };
        var color = Inside(p) ? Rgba.Lerp(world.Paint.At(p), world.Land.Country == Country.Desert ? juniper : canopy, Noise.Step(0.45f, 0.6f, world.Landscape.Wood(p))) : world.Paint.Beyond(p, height);
        return color with { A = world.Paint.Snow(height) };
    }

    private bool Inside(Vector2 p) => p.X >= Terrain.Origin && p.Y >= Terrain.Origin && p.X <= world.Plan.Edge && p.Y <= world.Plan.Edge;
}
