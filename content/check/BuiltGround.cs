/*
 * Answers which surface lies under a point of a world. Add sorts the colliders of a cell into two
 * indexes: height fields by cell, and the triangles of meshes and box tops by small square tiles.
 * Below then needs one field and one tile, and takes the highest surface that is not above the
 * point. All cells should be added before the first question, since the size of a cell is learned
 * from the grounds.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Content;

/// <summary>What a wheel or a ray from above meets in a packaged world: the ground of its cells and all solids on it.</summary>
internal sealed class BuiltGround
{
    /// <summary>
    /// Side of a tile in world units. Larger tiles mean more triangles to try for each question,
    /// smaller ones more copies of each triangle.
    /// </summary>
    private const float Tile = 10;

    private readonly ConcurrentDictionary<(int X, int Z), ConcurrentBag<Face>> faces = [];
    private readonly ConcurrentDictionary<(int X, int Z), (Vector3 Corner, GroundCollider Ground)> fields = [];
    /// <summary>
    /// Zero until a ground has been added. One value serves all cells, so all grounds must be
    /// equally large.
    /// </summary>
    private float cellSize;

    private readonly record struct Face(Vector3 A, Vector3 B, Vector3 C, int Layer);

    /// <summary>The corner of each cell, and its heights.</summary>
    public IEnumerable<(Vector3 Corner, GroundCollider Ground)> Fields => fields.Values;

    public void Add(SceneObject cell)
    {
        foreach (var collider in cell.AllInChildren<Collider>(true).Where(collider => !collider.IsTrigger))
            switch (collider)
            {
                case GroundCollider ground:
                    cellSize = ground.Quads * ground.Step;
                    // The step of 1 inward keeps rounding from choosing the neighbour: with cells
                    // of 200, a corner at 199.99 would fall into cell 0, but 200.99 falls into
                    // cell 1.
                    fields[CellOf(ground.Transform.Position + new Vector3(1, 0, 1))] = (ground.Transform.Position, ground);
                    break;
                case MeshCollider { Mesh: { } mesh }:
                    var corners = mesh.Vertices.Select(vertex => collider.Transform.ToWorldPoint(vertex.Position)).ToArray();
                    // Each three indices make one triangle, of corners already moved into the
                    // world.
                    for (var i = 0; i < mesh.Indices.Count; i += 3) Put(new(corners[mesh.Indices[i]], corners[mesh.Indices[i + 1]], corners[mesh.Indices[i + 2]], collider.Object.Layer));
                    break;
                case BoxCollider box:
                    // Only the top of a box is kept, hence the fixed 1 for y. With centre 0 and
                    // size (4, 2, 6), Corner(-1, 1) is (-2, 1, 3) before it is moved into the
                    // world.
                    Vector3 Corner(int x, int z) => box.Transform.ToWorldPoint(box.Center + box.Size / 2 * new Vector3(x, 1, z));
                    Put(new(Corner(-1, -1), Corner(-1, 1), Corner(1, 1), box.Object.Layer));
                    Put(new(Corner(-1, -1), Corner(1, 1), Corner(1, -1), box.Object.Layer));
                    break;
            }
    }

    /// <summary>The highest thing at or below a place, and its layer; null where there is a hole.</summary>
    public (float Height, int Layer)? Below(Vector3 from)
    {
        (float Height, int Layer)? found = null;
        // Heights count from the corner of the cell, so its Y is added. Land above the point is
        // ignored.
        if (cellSize > 0 && fields.TryGetValue(CellOf(from), out var field) && HeightIn(field.Ground, from - field.Corner) + field.Corner.Y is var land && land <= from.Y) found = (land, GameLayers.Land);
        // The negated comparison also holds while nothing is found yet. At equal heights the
        // earlier find stays, so land wins over a face.
        foreach (var face in faces.GetValueOrDefault(TileOf(from)) ?? [])
            if (HeightOn(face, from) is { } height && height <= from.Y && !(found?.Height >= height)) found = (height, face.Layer);
        return found;
    }

    private void Put(Face face)
    {
        // A face goes into every tile that its bounding rectangle touches: one from x = 8 to x =
        // 23 stands in tiles 0, 1 and 2.
        var (from, to) = (TileOf(Vector3.Min(face.A, Vector3.Min(face.B, face.C))), TileOf(Vector3.Max(face.A, Vector3.Max(face.B, face.C))));
        for (var x = from.X; x <= to.X; x++)
            for (var z = from.Z; z <= to.Z; z++) faces.GetOrAdd((x, z), _ => []).Add(face);
    }

    /// <summary>
    /// Floor, not a bare cast, which would put x = -3 into tile 0 instead of -1.
    /// </summary>
    private static (int X, int Z) TileOf(Vector3 p) => ((int)MathF.Floor(p.X / Tile), (int)MathF.Floor(p.Z / Tile));

    private (int X, int Z) CellOf(Vector3 p) => ((int)MathF.Floor(p.X / cellSize), (int)MathF.Floor(p.Z / cellSize));

    /// <summary>
    /// Seen from above, u and v are the shares of B and C at the point. With A (0, 0, 0), B (10, 2,
    /// 0), C (0, 4, 10) and the point at x 5, z 2.5, u is 0.5, v is 0.25 and the height 2.
    /// </summary>
    private static float? HeightOn(in Face face, Vector3 p)
    {
        var (a, b, c) = (face.A, face.B, face.C);
        var area = (b.X - a.X) * (c.Z - a.Z) - (c.X - a.X) * (b.Z - a.Z);
        // An upright or degenerate face has no area from above, and the divisions below would
        // fail.
        if (MathF.Abs(area) < 1e-5f) return null;
        var u = ((p.X - a.X) * (c.Z - a.Z) - (c.X - a.X) * (p.Z - a.Z)) / area;
        var v = ((b.X - a.X) * (p.Z - a.Z) - (p.X - a.X) * (b.Z - a.Z)) / area;
        return u < 0 || v < 0 || u + v > 1 ? null : a.Y + u * (b.Y - a.Y) + v * (c.Y - a.Y);
    }

    /// <summary>Each quad is split between its corners at +x and at +z.</summary>
    private static float HeightIn(GroundCollider ground, Vector3 p)
    {
        var (x, z, row) = (p.X / ground.Step, p.Z / ground.Step, ground.Quads + 1);
        // A point on the far edge belongs to the last quad: with 4 quads, x = 4 gives i = 3 and u
        // = 1.
        var (i, k) = (Math.Clamp((int)x, 0, ground.Quads - 1), Math.Clamp((int)z, 0, ground.Quads - 1));
        float At(int right, int up) => ground.Heights[(k + up) * row + i + right];
        var (u, v) = (x - i, z - k);
        // The half is chosen by u + v. With heights 1 at (0, 0), 3 at (1, 0), 5 at (0, 1) and 9 at
        // (1, 1), u 0.25 and v 0.5 give 3.5, while u 0.75 and v 0.5 give 5.
        return u + v < 1 ? At(0, 0) + u * (At(1, 0) - At(0, 0)) + v * (At(0, 1) - At(0, 0)) : At(1, 1) + (1 - u) * (At(0, 1) - At(1, 1)) + (1 - v) * (At(1, 0) - At(1, 1));
    }
}
