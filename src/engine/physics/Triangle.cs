using System.Numerics;
using Jitter2;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Haulvane.Engine;

/// <summary>Solid on the side that cross(b - a, c - a) points to.</summary>
internal readonly struct Triangle(Vector3 a, Vector3 b, Vector3 c) : ISupportMappable
{
    /// <summary>Nothing is pushed out from deeper below a face; it has come from the other side.</summary>
    private const float Deepest = 1.5f;

    public readonly Vector3 A = a, B = b, C = c;

    public Vector3 Normal => Vector3.Normalize(Vector3.Cross(B - A, C - A));

    public void SupportMap(in JVector direction, out JVector result)
    {
        Vector3 along = direction;
        float a = Vector3.Dot(A, along), b = Vector3.Dot(B, along), c = Vector3.Dot(C, along);
        result = a >= b ? (a >= c ? A : C) : (b >= c ? B : C);
    }

    public void GetCenter(out JVector point) => point = (A + B + C) / 3;

    public Triangle Turned(Quaternion turn, Vector3 place) =>
        new(Vector3.Transform(A, turn) + place, Vector3.Transform(B, turn) + place, Vector3.Transform(C, turn) + place);

    /// <summary>Passes rays that come from behind.</summary>
    public bool RayCast(Vector3 origin, Vector3 direction, out float lambda)
    {
        lambda = 0;
        Vector3 ab = B - A, ac = C - A, p = Vector3.Cross(direction, ac);
        var det = Vector3.Dot(ab, p);
        if (det < 1e-12f) return false;
        var s = origin - A;
        var u = Vector3.Dot(s, p);
        if (u < 0 || u > det) return false;
        var q = Vector3.Cross(s, ab);
        var v = Vector3.Dot(direction, q);
        if (v < 0 || u + v > det) return false;
        lambda = Vector3.Dot(ac, q) / det;
        return lambda > 0;
    }

    public bool SweepSphere(float radius, in JVector from, in JVector way, out JVector point, out JVector normal, out float share)
    {
        (point, normal, share) = (default, default, 0);
        return Vector3.Dot(Normal, way) < 0 && NarrowPhase.Sweep(SupportPrimitives.CreateSphere(radius), this, JQuaternion.Identity,
            JQuaternion.Identity, from, default, way, default, out _, out point, out normal, out share) && share > 0;
    }

    /// <param name="openEdges">Bits of the edges ab, bc, ca that stick out: there a solid may be pushed to the side.</param>
    public void Touch(World world, FixedSolid owner, ulong id, int openEdges, MovingSolid other)
    {
        var body = other.RigidBody;
        if (!NarrowPhase.MprEpa(this, other, body.Orientation, body.Position, out var here, out var there, out var push, out _)) return;
        JVector face = Normal;
        var lean = JVector.Dot(push, face);
        // Who has come to the far side of a wall is not pulled through it; who has sunk into the ground is lifted.
        if (lean < 0 && owner is not FixedGround) return;
        if (lean < 0.9995f && !LeavesOverOpenEdge(push - face * lean, face, openEdges))
        {
            // An inner edge must not trip what slides over it: push along the face only, and only where the solid's lowest point lies over it.
            var lowest = Lowest(other, face);
            var depth = JVector.Dot((JVector)A - lowest, face);
            var foot = lowest + face * depth;
            if (depth is < 0 or > Deepest || !Covers(foot)) return;
            world.RegisterContact(id, other.ShapeId, owner.AnchorIn(world), body, foot, lowest, face);
            return;
        }
        CollisionManifold manifold = default;
        manifold.BuildManifold(this, other, JQuaternion.Identity, body.Orientation, JVector.Zero, body.Position, here, there, push);
        world.RegisterContact(id, other.ShapeId, owner.AnchorIn(world), body, push, ref manifold);
    }

    private static JVector Lowest(MovingSolid solid, in JVector up)
    {
        var body = solid.RigidBody;
        solid.SupportMap(JVector.ConjugatedTransform(-up, body.Orientation), out var point);
        return JVector.Transform(point, body.Orientation) + body.Position;
    }

    private bool Covers(Vector3 p)
    {
        const float slack = -1e-3f;
        var normal = Vector3.Cross(B - A, C - A);
        return Vector3.Dot(Vector3.Cross(B - A, p - A), normal) >= slack && Vector3.Dot(Vector3.Cross(C - B, p - B), normal) >= slack &&
               Vector3.Dot(Vector3.Cross(A - C, p - C), normal) >= slack;
    }

    /// <summary>Whether the edge that a push to the side leads over is one that sticks out.</summary>
    private bool LeavesOverOpenEdge(Vector3 aside, Vector3 normal, int openEdges)
    {
        if (openEdges == 0) return false;
        var ab = Vector3.Dot(aside, Vector3.Normalize(Vector3.Cross(B - A, normal)));
        var bc = Vector3.Dot(aside, Vector3.Normalize(Vector3.Cross(C - B, normal)));
        var ca = Vector3.Dot(aside, Vector3.Normalize(Vector3.Cross(A - C, normal)));
        return (openEdges & (ab >= bc && ab >= ca ? 1 : bc >= ca ? 2 : 4)) != 0;
    }
}
