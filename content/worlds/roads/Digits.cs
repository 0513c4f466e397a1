using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Numbers on signs, seen from -z, painted with a broad brush.</summary>
internal static class Digits
{
    private static readonly Vector2[] six = [new(0.15f, 0.37f), new(0.05f, 0.43f), new(-0.07f, 0.4f), new(-0.16f, 0.25f), .. Arc(-0.18f, 0.19f, 0.25f, 180, 540)];

    /// <summary>The ways of the brush, of height 1 around the middle.</summary>
    private static readonly Vector2[][][] digits =
    [
        [[.. Arc(0.17f, 0.19f, 0.26f, 0, 180), .. Arc(-0.17f, 0.19f, 0.26f, 180, 360), new(0.19f, 0.17f)]],
        [[new(-0.14f, 0.27f), new(0.04f, 0.43f), new(0.04f, -0.43f)]],
        [[.. Arc(0.2f, 0.19f, 0.23f, 165, -30), new(-0.19f, -0.43f), new(0.21f, -0.43f)]],
        [Arc(0.21f, 0.18f, 0.22f, 150, -90), Arc(-0.21f, 0.2f, 0.22f, 90, -150)],
        [[new(0.09f, -0.43f), new(0.09f, 0.43f), new(-0.21f, -0.17f), new(0.22f, -0.17f)]],
        [[new(0.17f, 0.43f), new(-0.13f, 0.43f), .. Arc(-0.15f, 0.19f, 0.28f, 140, -150)]],
        [six],
        [[new(-0.2f, 0.43f), new(0.2f, 0.43f), new(-0.06f, -0.43f)]],
        [Arc(0.22f, 0.17f, 0.21f, -90, 270), Arc(-0.21f, 0.2f, 0.22f, 90, 450)],
        [[.. six.Select(p => -p)]],
    ];

    public static void Write(MeshBuilder b, string number, Vector3 middle, float height, Rgba color)
    {
        for (var i = 0; i < number.Length; i++)
        {
            // Who looks along +z has +x on the right.
            var at = middle + new Vector3((i - (number.Length - 1) / 2f) * height * 0.62f, 0, 0);
            foreach (var way in digits[number[i] - '0']) Stroke(b, way, at, height, color);
        }
    }

    private static void Stroke(MeshBuilder b, Vector2[] way, Vector3 at, float height, Rgba color)
    {
        const float half = 0.07f;
        int lastLeft = 0, lastRight = 0;
        for (var i = 0; i < way.Length; i++)
        {
            Vector2 before = Vector2.Normalize(way[Math.Max(i, 1)] - way[Math.Max(i, 1) - 1]), after = i + 1 < way.Length ? Vector2.Normalize(way[i + 1] - way[i]) : before;
            // In a corner the edges meet on the line that halves it.
            var along = Vector2.Normalize(before + after);
            var side = new Vector2(-along.Y, along.X) * (half / MathF.Max(0.45f, Vector2.Dot(along, after)));
            int left = Corner(way[i] + side), right = Corner(way[i] - side);
            if (i > 0) { b.Triangle(lastLeft, left, right); b.Triangle(lastLeft, right, lastRight); }
            (lastLeft, lastRight) = (left, right);
        }

        int Corner(Vector2 p) => b.Vertex(at + new Vector3(p * height, 0), -Vector3.UnitZ, color);
    }

    /// <summary>Around a point above or below the middle, from one angle to another in degrees.</summary>
    private static Vector2[] Arc(float up, float wide, float high, float from, float to)
    {
        var pieces = (int)MathF.Ceiling(MathF.Abs(to - from) / 32);
        return [.. Enumerable.Range(0, pieces + 1).Select(i => float.DegreesToRadians(from + (to - from) * i / pieces)).Select(a => new Vector2(wide * MathF.Cos(a), up + high * MathF.Sin(a)))];
    }
}
