/*
 * Gives fixed colliders and triggers a common base: a box for the tree, a link to the collider and
 * a static rigid body made on demand. Place stores the pose and the world box, so it must run
 * before any question and again after a move. FixedForm, for a single convex form, answers through
 * the narrow phase. Its Touch registers contacts against the anchor, whose tag leads ContactBook
 * back to the collider.
 */
using Jitter2;
using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Haulvane.Engine;

/// <summary>
/// A collider without a body, or a trigger. It costs a place in a tree and nothing else: the rigid body that contacts ask for
/// is made when something first touches it.
/// </summary>
internal abstract class FixedSolid(Collider collider) : IDynamicTreeProxy, IRayCastable, ISolid
{
    /// <summary>
    /// Null until the first contact and again after Release.
    /// </summary>
    private RigidBody? anchor;

    public Collider Collider { get; } = collider;

    public bool IsTrigger { get; set; }

    /// <summary>The body that carries a trigger.</summary>
    public BodyState? Carrier { get; set; }

    /// <summary>Who is inside a trigger.</summary>
    public List<Visitor>? Visitors { get; set; }

    public JBoundingBox WorldBoundingBox { get; protected set; }

    int IPartitionedSetIndex.SetIndex { get; set; } = -1;
    int IDynamicTreeProxy.NodePtr { get; set; }
    JVector IDynamicTreeProxy.Velocity => default;

    /// <summary>Takes the present pose of its object, or another one.</summary>
    public abstract void Place(Pose pose);

    public abstract bool RayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda);

    public abstract bool Overlaps<T>(in T form, in JQuaternion turn, in JVector place) where T : ISupportMappable;

    public abstract bool SweepSphere(float radius, in JVector from, in JVector way, out JVector point, out JVector normal, out float share);

    /// <summary>Tells the world where a moving solid touches it.</summary>
    public abstract void Touch(World world, MovingSolid other);

    public RigidBody AnchorIn(World world)
    {
        if (anchor != null) return anchor;
        anchor = world.CreateRigidBody();
        anchor.MotionType = MotionType.Static;
        // Grip is copied only when the anchor is made; an anchor that exists already keeps its
        // friction.
        anchor.Friction = Collider.Grip;
        // ContactBook reads this tag to find the collider and its id. Without it, a contact with
        // this solid could not be told.
        anchor.Tag = this;
        return anchor;
    }

    /// <summary>Who rests on it wakes up.</summary>
    public void Release(World world)
    {
        // The anchor may no longer be valid in its world, and is then only forgotten. Clearing the
        // field lets the next contact make a new one.
        if (anchor is { IsValid: true }) world.Remove(anchor);
        anchor = null;
    }
}

/// <summary>A convex one.</summary>
internal sealed class FixedForm(Collider collider, Form form) : FixedSolid(collider)
{
    /// <summary>
    /// One id is enough for one form; together with the other's ShapeId it names the pair.
    /// </summary>
    private readonly ulong id = World.RequestId();
    private JQuaternion turn;
    private JVector place;

    public override void Place(Pose pose)
    {
        (place, turn) = (pose.Position, pose.Rotation);
        var m = System.Numerics.Matrix4x4.CreateFromQuaternion(pose.Rotation);
        m.Translation = pose.Position;
        // The form's box is in object space with the scale already in it, so the matrix holds only
        // turn and position.
        var box = form.Box.Transformed(m);
        WorldBoundingBox = new JBoundingBox(box.Min, box.Max);
    }

    public override bool RayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        // The ray is taken into the form's space instead of moving the form, which may be shared.
        // Turning keeps lengths, so lambda needs no conversion.
        var hit = form.RayCast(JVector.ConjugatedTransform(origin - place, turn), JVector.ConjugatedTransform(direction, turn), out normal, out lambda);
        normal = JVector.Transform(normal, turn);
        return hit;
    }

    public override bool Overlaps<T>(in T other, in JQuaternion otherTurn, in JVector otherPlace) =>
        NarrowPhase.Overlap(form, other, turn, otherTurn, place, otherPlace);

    /// <summary>
    /// The sphere moves by way while the form stands still. A share of 0 does not count as a hit.
    /// </summary>
    public override bool SweepSphere(float radius, in JVector from, in JVector way, out JVector point, out JVector normal, out float share) =>
        NarrowPhase.Sweep(SupportPrimitives.CreateSphere(radius), form, JQuaternion.Identity, turn, from, place, way, JVector.Zero,
            out _, out point, out normal, out share) && share > 0;

    public override void Touch(World world, MovingSolid other)
    {
        var body = other.RigidBody;
        // Returns before AnchorIn is called, so that a near miss, where only the boxes meet, makes
        // no rigid body.
        if (!NarrowPhase.MprEpa(form, other, turn, body.Orientation, place, body.Position, out var here, out var there, out var normal, out _)) return;
        CollisionManifold manifold = default;
        manifold.BuildManifold(form, other, turn, body.Orientation, place, body.Position, here, there, normal);
        // This solid comes first and the moving one second in ids, bodies and points alike; the
        // normal is only right in that order.
        world.RegisterContact(id, other.ShapeId, AnchorIn(world), body, normal, ref manifold);
    }
}
