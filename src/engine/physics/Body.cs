using System.Numerics;

namespace Haulvane.Engine;

[Flags]
public enum Freeze { None = 0, X = 2, Y = 4, Z = 8, TurnX = 16, TurnY = 32, TurnZ = 64, Place = 14, Turns = 112, All = 126 }

/// <summary>
/// What moves by forces. Pose and velocity are those of the last fixed step; <see cref="Transform"/> shows the blended pose in between.
/// Setting either pose warps: no blending, no speed added.
/// </summary>
public sealed class Body : Component
{
    internal readonly Action OnMoved;

    [Scene] private float mass = 1;
    [Scene] private bool kinematic;
    [Scene] private Freeze freeze;
    [Scene] private Vector3? centerOfMass;

    public Body() => OnMoved = () => PhysicsWorld.Moved(State!);

    public float Mass { get => mass; set { if (mass == value) return; mass = value; State?.ApplyMass(); } }

    /// <summary>Not moved by forces, still met by rays, triggers and moving bodies. Back to moving it starts with the velocity given meanwhile.</summary>
    public bool Kinematic { get => kinematic; set { if (kinematic == value) return; kinematic = value; State?.ApplyKind(); } }

    /// <summary>Along the world's axes. Setting the same bits again costs and wakes nothing.</summary>
    public Freeze Freeze { get => freeze; set { if (freeze == value) return; freeze = value; State?.ApplyFreeze(); } }

    /// <summary>From the object's place along its own axes, in metres; the middle of the colliders when null.</summary>
    public Vector3? CenterOfMass { get => centerOfMass; set { if (centerOfMass == value) return; centerOfMass = value; State?.ApplyMass(); } }

    public Vector3 Position { get => SteppedPose.Position; set => Warp(new Pose(value, SteppedPose.Rotation)); }
    public Quaternion Rotation { get => SteppedPose.Rotation; set => Warp(new Pose(SteppedPose.Position, value)); }

    /// <summary>Zero while it is out of the world.</summary>
    public Vector3 Velocity { get => State?.Velocity ?? default; set { if (State != null) State.Velocity = value; } }

    /// <summary>Radians a second about the world's axes.</summary>
    public Vector3 AngularVelocity { get => State?.AngularVelocity ?? default; set { if (State != null) State.AngularVelocity = value; } }

    internal BodyState? State { get; set; }

    private Pose SteppedPose
    {
        get
        {
            if (State == null) return Transform.Pose;
            if (State.IsMoved) PhysicsWorld.Settle();
            return State.Pose;
        }
    }

    /// <summary>Impulse in kg m/s at a point of the world; acts in the coming step.</summary>
    public void Push(Vector3 impulse, Vector3 point) => State?.Rigid.ApplyImpulse(impulse, point);

    /// <summary>Nothing happens to it until it is set in motion, pushed or touched.</summary>
    public bool IsAsleep => State is { Rigid.IsActive: false };

    protected internal override void OnEnable() => PhysicsWorld.Add(this);
    protected internal override void OnDisable() => PhysicsWorld.Remove(this);
    protected internal override void OnDoomed() => PhysicsWorld.Remove(this);

    private void Warp(Pose pose)
    {
        State?.Warp(pose);
        Transform.Pose = pose;
    }
}
