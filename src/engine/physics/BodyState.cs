using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Haulvane.Engine;

/// <summary>A body while it is in the world: its solids, its poses of the last two steps, and what is drawn in between.</summary>
internal sealed class BodyState
{
    private readonly List<BodyState> joined = [];
    private Pose before, now, drawn;
    private int seenVersion = -1;
    private Vector3 given;
    private bool wakes;

    public BodyState(Body body, RigidBody rigid)
    {
        (Body, Rigid) = (body, rigid);
        rigid.Tag = this;
        rigid.Damping = (0, 0);
        // Springs need their time until they hang as they should.
        rigid.DeactivationThreshold = (0.05f, 0.05f);
        rigid.Position = body.Transform.Position;
        rigid.Orientation = body.Transform.Rotation;
        before = now = drawn = body.Transform.Pose;
        seenVersion = body.Transform.Version;
        CountParents();
    }

    public Body Body { get; }
    public RigidBody Rigid { get; }
    public List<MovingSolid> Solids { get; } = [];

    /// <summary>In the object's space.</summary>
    public Vector3 CenterOfMass { get; private set; }

    /// <summary>Before the solver changed it.</summary>
    public Vector3 VelocityBefore { get; private set; }

    /// <summary>Waits to take the pose that somebody gave its object.</summary>
    public bool IsMoved { get; set; }

    public Pose Pose => now;

    /// <summary>How many objects stand above it.</summary>
    public int Depth { get; private set; }

    public Vector3 Velocity
    {
        get => Rigid.Velocity;
        set
        {
            given = value;
            if (Body.Kinematic) return;
            Rigid.Velocity = value;
            Wake();
        }
    }

    public Vector3 AngularVelocity
    {
        get => Rigid.AngularVelocity;
        set
        {
            if (Body.Kinematic) return;
            Rigid.AngularVelocity = value;
            Wake();
        }
    }

    /// <summary>Grows whenever it is held or let go; wheels then begin anew.</summary>
    public int Starts { get; private set; }

    /// <summary>How many simple wheels share its weight.</summary>
    public int WheelCount { get; set; } = 1;

    public Vector3 VelocityAt(Vector3 point) => Velocity + Vector3.Cross(AngularVelocity, point - (Vector3)Rigid.Position);

    /// <summary>An impulse that lets it fall asleep, unlike one from outside.</summary>
    public void Push(Vector3 impulse, Vector3 point)
    {
        if (!IsAwake) return;
        ref var data = ref Rigid.Data;
        data.Velocity += JVector.Multiply(impulse, data.InverseMassVector);
        Twist(Vector3.Cross(point - (Vector3)data.Position, impulse));
    }

    public void Twist(Vector3 impulse)
    {
        if (!IsAwake) return;
        ref var data = ref Rigid.Data;
        data.AngularVelocity += JVector.Transform(impulse, data.InverseInertiaWorld);
    }

    /// <summary>Moves in the coming step.</summary>
    public bool IsAwake => wakes || Rigid.IsActive;

    public void Wake()
    {
        wakes = true;
        Rigid.SetActivationState(true);
    }

    public bool IsJoinedTo(BodyState other) => joined.Contains(other);

    public void Join(BodyState other) { joined.Add(other); other.joined.Add(this); }

    public void Part(BodyState other) { joined.Remove(other); other.joined.Remove(this); }

    public void ApplyKind()
    {
        var kind = Body.Kinematic ? MotionType.Kinematic : MotionType.Dynamic;
        if (Rigid.MotionType == kind) return;
        Starts++;
        if (Body.Kinematic) Rigid.Velocity = Rigid.AngularVelocity = JVector.Zero;
        Rigid.MotionType = kind;
        if (!Body.Kinematic) Rigid.Velocity = given;
        given = default;
    }

    public void ApplyFreeze()
    {
        // The bits of both are in the same order, one place apart.
        var allowed = MotionAxes.All & ~(MotionAxes)((int)Body.Freeze >> 1);
        if (Rigid.AllowedMotion == allowed) return;
        Rigid.AllowedMotion = allowed;
        wakes = true;
        // What it took to hold a body that could hardly move would throw one that can.
        ForgetImpulses();
    }

    /// <summary>Spreads the mass over the boxes of the solids.</summary>
    public void ApplyMass()
    {
        var (volume, middle) = (0f, Vector3.Zero);
        foreach (var s in Solids)
        {
            volume += s.Form.Volume;
            middle += s.Form.Volume * MiddleOf(s);
        }
        middle = volume > 0 ? middle / volume : Vector3.Zero;
        SetCenterOfMass(Body.CenterOfMass ?? middle);
        var mass = MathF.Max(Body.Mass, 1e-3f);
        Rigid.SetMassInertia(volume > 0 ? InertiaAround(middle, mass / volume) : JSymmetricMatrix.CreateScale(new JVector(mass / 6)), mass);
        Rigid.Friction = Solids.Count == 0 ? 0.6f : Solids.Max(s => s.Collider.Grip);
    }

    public void Warp(Pose pose)
    {
        before = now = pose;
        Rigid.Orientation = pose.Rotation;
        Rigid.Position = pose.Position + Vector3.Transform(CenterOfMass, pose.Rotation);
    }

    /// <summary>Somebody moved the object; what they left as it was drawn stays as it really is.</summary>
    public void TakeObjectPose()
    {
        IsMoved = false;
        var given = Body.Transform.Pose;
        var pose = new Pose(given.Position == drawn.Position ? now.Position : given.Position, given.Rotation == drawn.Rotation ? now.Rotation : given.Rotation);
        if (pose != now) Warp(pose);
        drawn = given;
        CountParents();
    }

    public void BeforeStep() => VelocityBefore = Rigid.Velocity;

    public void AfterStep()
    {
        before = now;
        wakes = false;
        if (!Rigid.IsActive)
        {
            // It fell asleep between a spring's push and the weight against it.
            ref var data = ref Rigid.Data;
            data.Velocity = data.AngularVelocity = JVector.Zero;
            return;
        }
        Quaternion turn = Rigid.Orientation;
        now = new Pose(Rigid.Position - Vector3.Transform(CenterOfMass, turn), turn);
        if (!float.IsFinite(now.Position.Length() + turn.Length() + Velocity.Length() + AngularVelocity.Length())) StayBehind();
    }

    /// <summary>The solver has found no number for it. It stands where it stood, before that spreads to all that follows it.</summary>
    private void StayBehind()
    {
        ref var data = ref Rigid.Data;
        data.Velocity = data.AngularVelocity = data.DeltaVelocity = data.DeltaAngularVelocity = JVector.Zero;
        Warp(before);
        ForgetImpulses();
    }

    private void ForgetImpulses()
    {
        foreach (var arbiter in Rigid.Contacts) arbiter.Handle.Data.ResetImpulses();
        foreach (var constraint in Rigid.Constraints) constraint.ResetWarmStart();
    }

    /// <summary>Puts the object between the last two steps.</summary>
    public void Draw(float share)
    {
        if (before == now) { Show(now); return; }
        Show(new Pose(Vector3.Lerp(before.Position, now.Position, share), Quaternion.Lerp(before.Rotation, now.Rotation, share)));
    }

    public void ShowStepped() => Show(now);

    private void Show(Pose pose)
    {
        var transform = Body.Transform;
        if (pose == drawn && transform.Version == seenVersion) return;
        transform.Pose = pose;
        // Read back: under a parent the object holds a rounded pose, and only a change of that is somebody's wish.
        drawn = transform.Pose;
        seenVersion = transform.Version;
    }

    private void CountParents()
    {
        Depth = 0;
        for (var t = Body.Transform.Parent; t != null; t = t.Parent) Depth++;
    }

    private void SetCenterOfMass(Vector3 center)
    {
        if (center == CenterOfMass) return;
        CenterOfMass = center;
        foreach (var s in Solids) s.Set(s.Form, s.Seat, center);
        Rigid.Position = now.Position + Vector3.Transform(center, now.Rotation);
    }

    private static Vector3 MiddleOf(MovingSolid s) => s.Seat.Position + Vector3.Transform(s.Form.Box.Center, s.Seat.Rotation);

    private JSymmetricMatrix InertiaAround(Vector3 middle, float density)
    {
        var sum = JSymmetricMatrix.Zero;
        foreach (var s in Solids)
        {
            var mass = density * s.Form.Volume;
            var square = s.Form.Box.Size * s.Form.Box.Size;
            var own = new JSymmetricMatrix(mass / 12 * (square.Y + square.Z), 0, 0, mass / 12 * (square.X + square.Z), 0, mass / 12 * (square.X + square.Y));
            var d = MiddleOf(s) - middle;
            sum += JSymmetricMatrix.Transform(own, JMatrix.CreateFromQuaternion(s.Seat.Rotation)) + new JSymmetricMatrix(
                mass * (d.Y * d.Y + d.Z * d.Z), -mass * d.X * d.Y, -mass * d.X * d.Z, mass * (d.X * d.X + d.Z * d.Z), -mass * d.Y * d.Z, mass * (d.X * d.X + d.Y * d.Y));
        }
        return sum;
    }
}
