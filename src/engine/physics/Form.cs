/*
 * Defines the convex shapes that the narrow phase works on, each described by its outermost point
 * along a direction and a box around it. Box and sphere solve a ray directly; capsule and hull
 * leave it to NarrowPhase, which needs only SupportMap. Everything is in object space, so callers
 * such as FixedForm bring rays in and take normals out. A ray counts only when lambda is above 0.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Haulvane.Engine;

/// <summary>A convex solid in its object's own space, scaled already. Never changed once made, so that it can be shared.</summary>
internal abstract class Form(Bounds box) : ISupportMappable
{
    public Bounds Box { get; } = box;

    /// <summary>
    /// Extents are half sizes, hence the 8: halves of 0.5 give 0.125 * 8 = 1. A form that does not
    /// override this reports the volume of its box.
    /// </summary>
    public virtual float Volume => Box.Extents.X * Box.Extents.Y * Box.Extents.Z * 8;

    /// <summary>The outermost point along a direction.</summary>
    public abstract void SupportMap(in JVector direction, out JVector result);

    public void GetCenter(out JVector point) => point = Box.Center;

    /// <summary>Where a ray from outside enters; false when it starts inside.</summary>
    public virtual bool RayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda) =>
        NarrowPhase.RayCast(this, origin, direction, out lambda, out normal) && lambda > 0;
}

/// <summary>
/// The halves must not be negative, since the bounds and the ray test use them as they are;
/// BoxCollider takes the absolute size for that.
/// </summary>
internal sealed class BoxForm(Vector3 center, Vector3 half) : Form(new Bounds(center, half))
{
    private readonly Vector3 center = center, half = half;

    /// <summary>
    /// CopySign picks a side even for a component of 0, so the result is a corner and not the
    /// middle of a face or edge.
    /// </summary>
    public override void SupportMap(in JVector direction, out JVector result) => result = new JVector(
        center.X + MathF.CopySign(half.X, direction.X), center.Y + MathF.CopySign(half.Y, direction.Y), center.Z + MathF.CopySign(half.Z, direction.Z));

    public override bool RayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        (normal, lambda) = (default, 0);
        var leave = float.MaxValue;
        // Cuts the ray with one pair of faces after another. Lambda keeps the latest entry and
        // leave the earliest exit; the ray hits if it enters before it leaves.
        for (var axis = 0; axis < 3; axis++)
        {
            float from = origin.UnsafeGet(axis) - center[axis], along = direction.UnsafeGet(axis);
            // Parallel to these faces: outside them it can never hit, between them they set no
            // limit.
            if (along == 0)
            {
                if (MathF.Abs(from) > half[axis]) return false;
                continue;
            }
            // With half 1, from -3 and along 2, near is (-1 + 3) / 2 = 1 and far is (1 + 3) / 2 =
            // 2. The normal points against the ray.
            var side = MathF.Sign(along) * half[axis];
            float near = (-side - from) / along, far = (side - from) / along;
            if (near > lambda)
            {
                lambda = near;
                normal = default;
                normal.UnsafeGet(axis) = -MathF.Sign(along);
            }
            leave = MathF.Min(leave, far);
        }
        // Lambda is still 0 when the origin is inside or the box lies behind, and neither counts
        // as a hit.
        return lambda > 0 && lambda <= leave;
    }
}

internal sealed class SphereForm(Vector3 center, float radius) : Form(new Bounds(center, new Vector3(radius)))
{
    private readonly JVector center = center;

    /// <summary>
    /// The factor is 4/3 of pi.
    /// </summary>
    public override float Volume => 4.18879f * radius * radius * radius;

    public override void SupportMap(in JVector direction, out JVector result) => result = center + JVector.NormalizeSafe(direction) * radius;

    public override bool RayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        (normal, lambda) = (default, 0);
        var from = origin - center;
        // Terms of a * t * t + 2 * b * t + c = 0. Radius 1, from -3 and direction 2 along x give a
        // 4, b -6, c 8 and root 4, so lambda is (6 - 2) / 4 = 1.
        float a = direction.LengthSquared(), b = JVector.Dot(from, direction), c = from.LengthSquared() - radius * radius;
        var root = b * b - a * c;
        // Rejects a start inside or on the sphere, a ray that does not approach, and a miss. A
        // zero direction has b = 0 and so never reaches the division by a.
        if (c <= 0 || b >= 0 || root < 0) return false;
        lambda = (-b - MathF.Sqrt(root)) / a;
        normal = (from + direction * lambda) * (1 / radius);
        return true;
    }
}

/// <summary>Upright; the length is that of the part between the caps.</summary>
internal sealed class CapsuleForm(Vector3 center, float radius, float length)
    : Form(new Bounds(center, new Vector3(radius, radius + length / 2, radius)))
{
    private readonly JVector center = center;

    public override void SupportMap(in JVector direction, out JVector result)
    {
        result = center + JVector.NormalizeSafe(direction) * radius;
        // The point on a sphere is moved to the upper or lower cap. Radius 0.5 and length 1 reach
        // 0.5 + 0.5 = 1 straight up; for a level direction both caps reach equally far.
        result.Y += MathF.CopySign(length / 2, direction.Y);
    }
}

/// <summary>The tightest convex skin around points.</summary>
internal sealed class HullForm(Vector3[] points, Bounds box) : Form(box)
{
    public override void SupportMap(in JVector direction, out JVector result)
    {
        // There must be at least one point. The direction need not have length 1, as the reaches
        // are only compared; on a tie the earlier point stays.
        Vector3 along = direction, best = points[0];
        var most = Vector3.Dot(best, along);
        // Looks at every point on each call, so the cost of a hull grows with its number of
        // points.
        foreach (var p in points)
        {
            var reach = Vector3.Dot(p, along);
            if (reach > most) (most, best) = (reach, p);
        }
        result = best;
    }
}
