using System.Numerics;

namespace Haulvane.Content;

/// <summary>An upright rectangle of level ground: a yard, a square, the ground of a station. <see cref="Forward"/> runs along its length.</summary>
public readonly record struct LevelGround(Vector2 Middle, Vector2 Forward, float HalfLength, float HalfWidth, float Height)
{
    public Vector2 Right => new(Forward.Y, -Forward.X);

    /// <summary>Metres beyond the edge; negative inside.</summary>
    public float Distance(Vector2 p)
    {
        var d = p - Middle;
        var (x, y) = (MathF.Abs(Vector2.Dot(d, Forward)) - HalfLength, MathF.Abs(Vector2.Dot(d, Right)) - HalfWidth);
        return MathF.Min(MathF.Max(x, y), 0) + new Vector2(MathF.Max(x, 0), MathF.Max(y, 0)).Length();
    }

    public Vector2 At(float ahead, float right) => Middle + Forward * ahead + Right * right;

    public bool Overlaps(in LevelGround other, float gap = 0)
    {
        return !Apart(this, other, Forward, gap) && !Apart(this, other, Right, gap) && !Apart(this, other, other.Forward, gap) && !Apart(this, other, other.Right, gap);

        static bool Apart(in LevelGround a, in LevelGround b, Vector2 axis, float gap) =>
            MathF.Abs(Vector2.Dot(b.Middle - a.Middle, axis)) > a.Reach(axis) + b.Reach(axis) + gap;
    }

    private float Reach(Vector2 axis) => MathF.Abs(Vector2.Dot(Forward, axis)) * HalfLength + MathF.Abs(Vector2.Dot(Right, axis)) * HalfWidth;
}
