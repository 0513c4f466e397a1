/*
 * Builds meshes for collider tests from plain numbers.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

internal static class Shapes
{
    /// <summary>A closed box whose triangles face outwards.</summary>
    public static Mesh Box(Vector3 half)
    {
        var (points, indices) = (new List<Vertex>(), new List<ushort>());
        foreach (var n in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ })
        {
            var u = new Vector3(n.Y, n.Z, n.X);
            // As v is n x u, u x v gives n again, also for the negative sides. Corners listed
            // along u and then v therefore run anticlockwise seen from outside, as long as half is
            // positive.
            var v = Vector3.Cross(n, u);
            var first = points.Count;
            foreach (var (a, b) in new[] { (-1, -1), (1, -1), (1, 1), (-1, 1) }) points.Add(new Vertex { Position = (n + u * a + v * b) * half });
            foreach (var i in new[] { 0, 1, 2, 0, 2, 3 }) indices.Add((ushort)(first + i));
        }
        return new Mesh("Box", [.. points], [.. indices]);
    }
}
