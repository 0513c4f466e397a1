/*
 * Holds an axis-aligned box as centre and half-extents and derives its corners when asked. Closest
 * carries the containment test, and FromMinMax carries Merge.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>An upright box: centre and half-extents.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public Vector3 Min => Center - Extents;
    public Vector3 Max => Center + Extents;
    public Vector3 Size => Extents * 2;

    public static Bounds FromMinMax(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    public Vector3 Closest(Vector3 point) => Vector3.Clamp(point, Min, Max);

    /// <summary>
    /// Clamping leaves only a point inside unchanged; the faces count as inside.
    /// </summary>
    public bool Contains(Vector3 point) => Closest(point) == point;

    public Bounds Merge(Bounds other) => FromMinMax(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public bool Intersects(Bounds o)
    {
        // Boxes meet when their centres are no farther apart on each axis than both half-extents
        // together; touching counts.
        var d = Vector3.Abs(Center - o.Center);
        var e = Extents + o.Extents;
        return d.X <= e.X && d.Y <= e.Y && d.Z <= e.Z;
    }

    /// <summary>The upright box around this one after a transformation.</summary>
    public Bounds Transformed(in Matrix4x4 m)
    {
        // Absolute values add up the farthest reach on each axis, whatever the signs of the
        // rotation. Extents (2, 1, 1) after a quarter turn about Z become (1, 2, 1).
        var e = new Vector3(
            MathF.Abs(m.M11) * Extents.X + MathF.Abs(m.M21) * Extents.Y + MathF.Abs(m.M31) * Extents.Z,
            MathF.Abs(m.M12) * Extents.X + MathF.Abs(m.M22) * Extents.Y + MathF.Abs(m.M32) * Extents.Z,
            MathF.Abs(m.M13) * Extents.X + MathF.Abs(m.M23) * Extents.Y + MathF.Abs(m.M33) * Extents.Z);
        return new Bounds(Vector3.Transform(Center, m), e);
    }
}
