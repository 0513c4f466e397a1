using System.Numerics;

namespace Haulvane.Content;

/// <summary>The bed of a stream: evenly spaced points at the height of the water, falling all the way.</summary>
public sealed class Watercourse
{
    public const float Step = 8;

    private Watercourse(River river, Vector3[] points) => (River, Points) = (river, points);

    public River River { get; }
    public IReadOnlyList<Vector3> Points { get; }
    public float HalfWidth => River.Width / 2;

    /// <summary>Metres from its middle within which it shapes the land. A canyon cuts through mountains too: where it stops short of their height, a sheer wall is left.</summary>
    public float Reach => HalfWidth + (River.Depth + (River.IsCanyon ? 100 : 12)) / River.Bank;

    /// <summary>The height of its bank above the water, so far from its middle.</summary>
    public float BankAt(float distance)
    {
        const float step = 13;
        var up = MathF.Max(0, distance - HalfWidth) * River.Bank;
        if (!River.IsCanyon) return up;
        var level = MathF.Floor(up / step);
        return (level + Noise.Step(0.45f, 1, up / step - level)) * step;
    }

    public static Watercourse Dig(River river, Func<Vector2, float> ground)
    {
        List<Vector2> line = [];
        for (var i = 0; i + 1 < river.Points.Length; i++)
        {
            Vector2 a = At(i - 1), b = At(i), c = At(i + 1), d = At(i + 2);
            var pieces = (int)(Vector2.Distance(b, c) / Step) + 1;
            for (var j = 0; j < pieces; j++) line.Add(CatmullRom(a, b, c, d, j / (float)pieces));
        }
        line.Add(At(river.Points.Length - 1));

        var points = new Vector3[line.Count];
        var level = float.MaxValue;
        for (var i = 0; i < line.Count; i++)
        {
            level = MathF.Min(level, ground(line[i]) - river.Depth);
            points[i] = new(line[i].X, level, line[i].Y);
        }
        return new(river, points);

        Vector2 At(int i)
        {
            var p = river.Points[Math.Clamp(i, 0, river.Points.Length - 1)];
            return new(p[0], p[1]);
        }
    }

    /// <summary>Metres from the middle of the water, and its height there; nothing beyond the reach.</summary>
    public float Distance(Vector2 p, float reach, out float level)
    {
        var best = reach * reach;
        level = 0;
        for (var i = 0; i + 1 < Points.Count; i++)
        {
            Vector2 a = new(Points[i].X, Points[i].Z), b = new(Points[i + 1].X, Points[i + 1].Z);
            if (Vector2.DistanceSquared(a, p) > (reach + 2 * Step) * (reach + 2 * Step)) continue;
            var t = Math.Clamp(Vector2.Dot(p - a, b - a) / Vector2.DistanceSquared(a, b), 0, 1);
            var d = Vector2.DistanceSquared(p, Vector2.Lerp(a, b, t));
            if (d >= best) continue;
            best = d;
            level = Points[i].Y + (Points[i + 1].Y - Points[i].Y) * t;
        }
        return best < reach * reach ? MathF.Sqrt(best) : float.PositiveInfinity;
    }

    private static Vector2 CatmullRom(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
}
