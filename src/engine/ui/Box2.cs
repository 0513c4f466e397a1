using System.Numerics;

namespace Haulvane.Engine;

/// <summary>An upright rectangle: x right, y up.</summary>
public readonly record struct Box2(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(Right, Top);
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);
    public bool IsEmpty => Width <= 0 || Height <= 0;
    public bool Contains(Vector2 p) => p.X >= X && p.X < Right && p.Y >= Y && p.Y < Top;

    /// <summary>Farther out by so much on every side.</summary>
    public Box2 Grown(float by) => by == 0 ? this : new(X - by, Y - by, Width + by * 2, Height + by * 2);

    public static Box2 FromMinMax(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    /// <summary>What both have in common; empty when nothing.</summary>
    public Box2 Cut(Box2 b)
    {
        var (min, max) = (Vector2.Max(Min, b.Min), Vector2.Min(Max, b.Max));
        return FromMinMax(min, Vector2.Max(min, max));
    }

    /// <summary>The upright box around this one after a transformation.</summary>
    public Box2 Transformed(in Matrix3x2 m)
    {
        Vector2 a = Vector2.Transform(Min, m), b = Vector2.Transform(new(X, Top), m), c = Vector2.Transform(Max, m), d = Vector2.Transform(new(Right, Y), m);
        return FromMinMax(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }
}
