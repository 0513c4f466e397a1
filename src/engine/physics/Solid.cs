using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Haulvane.Engine;

/// <summary>The place that a collider's shape takes in the world.</summary>
internal interface ISolid
{
    Collider Collider { get; }

    /// <summary>Whether a posed convex shape touches it.</summary>
    bool Overlaps<T>(in T form, in JQuaternion turn, in JVector place) where T : ISupportMappable;

    /// <summary>Where a sphere on its way first touches; false when it touches at its start.</summary>
    bool SweepSphere(float radius, in JVector from, in JVector way, out JVector point, out JVector normal, out float share);
}

/// <summary>A collider that moves with its body.</summary>
internal sealed class MovingSolid(Collider collider, BodyState owner) : RigidBodyShape, ISolid
{
    private Form form = null!;
    private JQuaternion turn;
    private JVector offset;

    public Collider Collider { get; } = collider;
    public BodyState Owner { get; } = owner;
    public Form Form => form;

    /// <summary>Place and turn relative to the body's object.</summary>
    public Pose Seat { get; private set; }

    /// <summary>Answers whether anything is new.</summary>
    public bool Set(Form newForm, Pose seat, Vector3 centerOfMass)
    {
        JVector newOffset = seat.Position - centerOfMass;
        if (form == newForm && Seat == seat && offset == newOffset) return false;
        (form, Seat, turn, offset) = (newForm, seat, seat.Rotation, newOffset);
        return true;
    }

    public override void SupportMap(in JVector direction, out JVector result)
    {
        form.SupportMap(JVector.ConjugatedTransform(direction, turn), out result);
        result = JVector.Transform(result, turn) + offset;
    }

    public override void GetCenter(out JVector point)
    {
        form.GetCenter(out point);
        point = JVector.Transform(point, turn) + offset;
    }

    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        var hit = form.RayCast(JVector.ConjugatedTransform(origin - offset, turn), JVector.ConjugatedTransform(direction, turn), out normal, out lambda);
        normal = JVector.Transform(normal, turn);
        return hit;
    }

    public bool Overlaps<T>(in T other, in JQuaternion otherTurn, in JVector place) where T : ISupportMappable =>
        NarrowPhase.Overlap(this, other, RigidBody.Orientation, otherTurn, RigidBody.Position, place);

    public bool SweepSphere(float radius, in JVector from, in JVector way, out JVector point, out JVector normal, out float share) =>
        NarrowPhase.Sweep(SupportPrimitives.CreateSphere(radius), this, JQuaternion.Identity, RigidBody.Orientation, from, RigidBody.Position,
            way, JVector.Zero, out _, out point, out normal, out share) && share > 0;
}
