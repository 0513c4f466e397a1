using System.Numerics;

namespace Haulvane.Content;

/// <summary>A place on a road: the middle of the carriageway, the driving direction on the ground and half the carriageway's width.</summary>
public readonly record struct RoadSpot(Vector3 Middle, Vector2 Forward, float HalfWidth)
{
    public Vector2 Right => new(Forward.Y, -Forward.X);

    /// <summary>So far to the right of the middle.</summary>
    public Vector3 Beside(float right, float up = 0) => new(Middle.X + Forward.Y * right, Middle.Y + up, Middle.Z - Forward.X * right);
}

/// <summary>The course of one road from the middle of a place to the middle of the next, as closely spaced points.</summary>
public sealed class RoadLine
{
    public const float Step = 2;

    private readonly Vector2[] points;
    private readonly float[] heights;
    private readonly float step;
    private readonly float[] halfWidths;

    public RoadLine(Road road, Vector2[] points, float[] heights, float step)
    {
        Road = road;
        this.points = points;
        this.heights = heights;
        this.step = step;
        Length = (points.Length - 1) * step;
        halfWidths = [.. points.Select((_, i) => PlannedHalfWidth(i * step))];
    }

    public Road Road { get; }
    public float Length { get; }
    public bool IsDual => Road.Kind == RoadKind.Dual;
    public IReadOnlyList<Vector2> Points => points;

    public RoadSpot At(float along)
    {
        var x = Math.Clamp(along / step, 0, points.Length - 1);
        var i = Math.Min((int)x, points.Length - 2);
        var t = x - i;
        var p = Vector2.Lerp(points[i], points[i + 1], t);
        return new(new(p.X, heights[i] + (heights[i + 1] - heights[i]) * t, p.Y), ForwardAt(along), halfWidths[i] + (halfWidths[i + 1] - halfWidths[i]) * t);
    }

    /// <summary>1 / radius; positive when the road turns right.</summary>
    public float Curvature(float along)
    {
        const float reach = 6;
        var (a, b) = (ForwardAt(along - reach), ForwardAt(along + reach));
        var span = MathF.Min(along + reach, Length) - MathF.Max(along - reach, 0);
        return (b.X * a.Y - b.Y * a.X) / span;
    }

    /// <summary>Rise for each metre.</summary>
    public float Slope(float along) => (At(along + 4).Middle.Y - At(along - 4).Middle.Y) / 8;

    /// <summary>How much of a town street is left here: 1 within the town, 0 out on the road.</summary>
    public float TownShare(float along)
    {
        const float taper = 50;
        var out1 = along - WorldPlan.StreetLength;
        var out2 = Length - WorldPlan.StreetLength - along;
        return 1 - Noise.Step(0, taper, MathF.Min(out1, out2));
    }

    private float PlannedHalfWidth(float along)
    {
        var open = Road.Kind switch { RoadKind.Dual => 9, RoadKind.Country => 4, RoadKind.Pass => 4.25f, RoadKind.Town => 5, _ => 4.5f };
        if (Road.Kind == RoadKind.Pass)
        {
            // Long vehicles need more room in narrow bends.
            var bend = MathF.Abs(CurvatureAround(along));
            open += Math.Clamp(bend * 30, 0, 1.5f);
        }
        return open + (WorldPlan.StreetWidth / 2 - open) * TownShare(along);
    }

    private float CurvatureAround(float along)
    {
        const float reach = 20;
        return (Curvature(Math.Clamp(along - reach, 0, Length)) + Curvature(along) + Curvature(Math.Clamp(along + reach, 0, Length))) / 3;
    }

    private Vector2 ForwardAt(float along)
    {
        var x = Math.Clamp(along / step, 0, points.Length - 1);
        var i = Math.Min((int)x, points.Length - 2);
        return Vector2.Normalize(Vector2.Lerp(Direction(i), Direction(i + 1), x - i));
    }

    private Vector2 Direction(int i)
    {
        var (a, b) = (Math.Max(0, i - 1), Math.Min(points.Length - 1, i + 1));
        return points[b] - points[a];
    }
}
