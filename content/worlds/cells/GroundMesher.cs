/*
 * Turns terrain, lakes and streams into the geometry of one cell. Mesh draws the ground from the
 * corners that the net chose for a quality, near or far, while Heights reads the full grid for the
 * collider. Water adds lakes in squares and streams in pieces to a group that the caller builds.
 * The meshes of the ground start at the cell's corner; water is given in world coordinates, which
 * the group shifts.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Makes the ground of one cell: what is seen, what is driven on, and the water.</summary>
internal sealed class GroundMesher(World world, TerrainNet net, int cellX, int cellZ)
{
    private static readonly Rgba water = Rgba.Hex("3F7FA0");

    internal static Rgba DeepWater => water with { A = 0.85f };

    public Mesh Mesh(bool fromAfar)
    {
        var terrain = world.Terrain;
        var corners = net.Cell(cellX, cellZ, fromAfar);
        // Triangles that meet in a corner share one vertex. The index is a ushort, so a cell's net
        // must stay within 65,536 different corners.
        var known = new Dictionary<(int, int), ushort>();
        List<Vertex> vertices = [];
        var indices = new ushort[corners.Count];
        for (var i = 0; i < corners.Count; i++)
        {
            if (!known.TryGetValue(corners[i], out var index))
            {
                known[corners[i]] = index = (ushort)vertices.Count;
                var (x, z) = corners[i];
                // Corners are counted through the whole world, so the cell's first one is taken
                // off: a quarter of the way across gives u = 0.25. v is turned over for the
                // picture alone, not for the position.
                float u = (x - cellX * Terrain.Quads) / (float)Terrain.Quads, v = (z - cellZ * Terrain.Quads) / (float)Terrain.Quads;
                vertices.Add(new Vertex
                {
                    Position = new(u * Terrain.CellSize, Rounded(terrain[x, z]), v * Terrain.CellSize),
                    Normal = Vertex.PackNormal(terrain.Normal(x, z)),
                    Color = (Rgba.White with { A = 0 }).Pack(),
                    TexCoord = new(u, 1 - v),
                });
            }
            indices[i] = index;
        }
        return new Mesh(fromAfar ? "GroundFar" : "Ground", [.. vertices], indices);
    }

    /// <summary>To a few millimetres: that packs smaller.</summary>
    private static float Rounded(float height) => MathF.Round(height * 256) / 256;

    public float[] Heights()
    {
        // One more than the quads, so that neighbours both hold the heights along their shared
        // edge. Rows follow z: the point x = 0, z = 1 is at index side.
        const int side = Terrain.Quads + 1;
        var heights = new float[side * side];
        for (var z = 0; z < side; z++)
            for (var x = 0; x < side; x++) heights[z * side + x] = Rounded(world.Terrain[cellX * Terrain.Quads + x, cellZ * Terrain.Quads + z]);
        return heights;
    }

    public void Water(Group group)
    {
        const int parts = 8;
        const float size = Terrain.CellSize / parts;
        var corner = new Vector2(cellX, cellZ) * Terrain.CellSize + new Vector2(Terrain.Origin);
        for (var z = 0; z < parts; z++)
            for (var x = 0; x < parts; x++)
            {
                var p = corner + new Vector2(x, z) * size;
                // Measured from the middle of the square, whose own corners are just 0.71 of size
                // away. So no square that a lake touches is left out.
                if (world.Relief.LakeDistance(p + new Vector2(size / 2), out var level) > size) continue;
                group.Near(Surface.Water, 4).Quad(At(0, 0), At(1, 0), At(1, 1), At(0, 1), DeepWater, Vector3.UnitY);

                Vector3 At(int i, int j) => new(p.X + i * size, level, p.Y + j * size);
            }
        foreach (var stream in world.Streams) Stream(group, stream, corner);
    }

    private static void Stream(Group group, Watercourse stream, Vector2 corner)
    {
        var points = stream.Points;
        for (var i = 0; i + 1 < points.Count; i++)
        {
            var middle = (points[i] + points[i + 1]) / 2;
            // The middle of a piece picks its cell, so a piece across the border is drawn once, in
            // full.
            if (middle.X < corner.X || middle.Z < corner.Y || middle.X >= corner.X + Terrain.CellSize || middle.Z >= corner.Y + Terrain.CellSize) continue;
            Vector3 a = Across(i), b = Across(i + 1);
            group.Near(Surface.Water, 4).Quad(points[i] - a, points[i] + a, points[i + 1] + b, points[i + 1] - b, water with { A = 0.8f }, Vector3.UnitY);
        }

        Vector3 Across(int i)
        {
            // Takes the direction from the point before to the point after, and at the ends from
            // the one neighbour there is. Pieces that meet thus share an edge, even across cells.
            // The two points must differ in x or z, since a zero length can't be normalized.
            var along = points[Math.Min(i + 1, points.Count - 1)] - points[Math.Max(i - 1, 0)];
            var right = WorldPlan.Right(Vector2.Normalize(new(along.X, along.Z))) * (stream.HalfWidth + 1.6f);
            return new(right.X, 0, right.Y);
        }
    }
}
