using System.Numerics;

namespace Haulvane.Game.Map;

/// <summary>Rounds a line off. It still goes through all its points.</summary>
public static class LineSmoother
{
    /// <param name="segmentSize">Longer stretches get points in between, about so far apart.</param>
    public static Vector3[] SmoothLine(Vector3[] points, float segmentSize)
    {
        if (points.Length < 2) return points;
        var line = new List<Vector3>(points.Length * 4);
        for (var k = 0; k < points.Length - 1; k++)
        {
            var (from, to) = (points[k], points[k + 1]);
            line.Add(from);
            var count = (int)(Vector3.Distance(from, to) / segmentSize);
            for (var s = 1; s < count; s++) line.Add(Between(from, to, Tangent(points, k), Tangent(points, k + 1), s / (float)count));
        }
        line.Add(points[^1]);
        return [.. line];
    }

    /// <summary>The mean of the ways that meet there.</summary>
    private static Vector3 Tangent(Vector3[] points, int k)
    {
        if (k == 0) return points[1] - points[0];
        return k == points.Length - 1 ? points[k] - points[k - 1] : (points[k + 1] - points[k - 1]) / 2;
    }

    private static Vector3 Between(Vector3 a, Vector3 b, Vector3 tangentA, Vector3 tangentB, float t)
    {
        float t2 = t * t, t3 = t2 * t;
        return a * (2 * t3 - 3 * t2 + 1) + tangentA * (t3 - 2 * t2 + t) + b * (3 * t2 - 2 * t3) + tangentB * (t3 - t2);
    }
}
