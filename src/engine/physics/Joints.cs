using System.Numerics;
using Jitter2.Dynamics.Constraints;

namespace Haulvane.Engine;

/// <summary>
/// Holds this object's body to another, which may be set later; until then it rests. Joined bodies do not collide.
/// Both stand as they shall rest to each other when the joint begins.
/// </summary>
public abstract class Joint : Component
{
    /// <summary>In this object's space.</summary>
    public Vector3 Anchor;

    /// <summary>In the other body's space.</summary>
    public Vector3 OtherAnchor;

    [Scene] private Body? other;

    private readonly List<Constraint> constraints = [];
    private BodyState? heldOwn, heldOther;

    public Body? Other { get => other; set { if (other == value) return; other = value; Refresh(); } }

    /// <summary>Whether it holds two bodies now.</summary>
    public bool Holds => heldOwn != null;

    /// <summary>How far the two anchors are apart.</summary>
    public float Gap => heldOwn == null ? 0 : Vector3.Distance(InWorld(heldOwn, OwnAnchor), InWorld(heldOther!, OtherAnchor));

    internal BodyState Held => heldOwn!;
    internal BodyState Carrier => heldOther!;

    /// <summary>This object's anchor in its body's space.</summary>
    private Vector3 OwnAnchor => Body == null || Body.Object == Object ? Anchor : Body.Transform.ToLocalPoint(Transform.ToWorldPoint(Anchor));

    private Body? Body => Object.GetUpwards<Body>();

    protected internal override void OnEnable() => PhysicsWorld.Add(this);
    protected internal override void OnDisable() => PhysicsWorld.Remove(this);
    protected internal override void OnDoomed() => PhysicsWorld.Remove(this);

    /// <summary>Begins or ends as its two bodies come and go.</summary>
    internal void Refresh()
    {
        var (own, carrier) = IsRunning && !Doomed && other?.State != null ? (Body?.State, other.State) : (null, null);
        if (own == null) carrier = null;
        if (own == heldOwn && carrier == heldOther) return;
        Release();
        if (own == null || carrier == null || own == carrier) return;
        PhysicsWorld.Settle();
        (heldOwn, heldOther) = (own, carrier);
        own.Join(carrier);
        var socket = Make<BallSocket>();
        socket.Initialize(InWorld(own, OwnAnchor));
        socket.Anchor2 = InWorld(carrier, OtherAnchor);
        socket.Softness = 0;
        Tie(own, carrier);
    }

    /// <summary>Adds what limits the turning.</summary>
    private protected abstract void Tie(BodyState own, BodyState carrier);

    internal virtual void BeforeStep(float dt) { }

    private protected T Make<T>() where T : Constraint, new()
    {
        var made = PhysicsWorld.World.CreateConstraint<T>(heldOwn!.Rigid, heldOther!.Rigid);
        constraints.Add(made);
        return made;
    }

    private void Release()
    {
        foreach (var c in constraints)
            if (c.IsValid) PhysicsWorld.World.Remove(c);
        constraints.Clear();
        heldOwn?.Part(heldOther!);
        heldOwn = heldOther = null;
    }

    private static Vector3 InWorld(BodyState body, Vector3 point) => body.Pose.Position + Vector3.Transform(point, body.Pose.Rotation);
}

/// <summary>Fifth wheel: yaw up to 100 either way, pitch 12, roll 3, without softness.</summary>
public sealed class Coupling : Joint
{
    private protected override void Tie(BodyState own, BodyState carrier)
    {
        // A right angle between one's side and the other's up keeps the roll small at every yaw.
        Limit(Axis(own, Vector3.UnitY), Axis(carrier, Vector3.UnitX), 87, 93);
        Limit(Axis(own, Vector3.UnitY), Axis(carrier, Vector3.UnitY), 0, 12);
        Limit(Axis(own, Vector3.UnitZ), Axis(carrier, Vector3.UnitZ), 0, 100);
    }

    private void Limit(Vector3 own, Vector3 other, float from, float to)
    {
        var limit = Make<ConeLimit>();
        limit.Initialize(own, other, AngularLimit.FromDegree(from, to));
        limit.Softness = 0;
    }

    private static Vector3 Axis(BodyState body, Vector3 axis) => Vector3.Transform(axis, body.Pose.Rotation);
}

/// <summary>Sprung cabin: a hinge about the carrier's x axis, 3 degrees either way, 1.5 Hz.</summary>
public sealed class Mount : Joint
{
    private const float Frequency = 1.5f, Damping = 0.4f;

    private Quaternion rest;
    private float stiffness, drag, weight, lastAngle;

    private protected override void Tie(BodyState own, BodyState carrier)
    {
        var axis = Vector3.Transform(Vector3.UnitX, carrier.Pose.Rotation);
        var hinge = Make<HingeAngle>();
        hinge.Initialize(axis, AngularLimit.FromDegree(-3, 3));
        hinge.Softness = hinge.LimitSoftness = 0;
        rest = Quaternion.Conjugate(carrier.Pose.Rotation) * own.Pose.Rotation;

        var lever = own.CenterOfMass - Anchor;
        var mass = own.Body.Mass;
        var inertia = mass * (lever.Y * lever.Y + lever.Z * lever.Z + 0.5f);
        var omega = 2 * MathF.PI * Frequency;
        (stiffness, drag) = (inertia * omega * omega, 2 * Damping * inertia * omega);
        // The spring is set so that the cabin stands level at rest.
        weight = mass * 9.81f * lever.Z;
        lastAngle = 0;
    }

    internal override void BeforeStep(float dt)
    {
        if (!Holds || !Held.Rigid.IsActive || Held.Body.Kinematic) return;
        var turn = Carrier.Pose.Rotation;
        var axis = Vector3.Transform(Vector3.UnitX, turn);
        var away = Quaternion.Conjugate(turn) * Held.Pose.Rotation * Quaternion.Conjugate(rest);
        var angle = 2 * MathF.Asin(Math.Clamp(away.X * MathF.Sign(away.W), -1, 1));
        // Not from the velocities: these hold the pushes of the wheels already, but not yet what they carry.
        var speed = (angle - lastAngle) / dt;
        lastAngle = angle;
        var impulse = axis * (-(stiffness * angle + drag * speed + weight) * dt);
        Held.Twist(impulse);
        Carrier.Twist(-impulse);
    }
}
