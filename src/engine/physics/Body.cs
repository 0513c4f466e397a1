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
    [Scene] private float mass = 1;
    [Scene] private bool kinematic;
    [Scene] private Freeze freeze;
    [Scene] private Vector3? centerOfMass;

    public float Mass { get => mass; set { mass = value; PhysicsWorld.Changed(this); } }

    /// <summary>Not moved by forces, still met by rays, triggers and moving bodies.</summary>
    public bool Kinematic { get => kinematic; set { if (kinematic == value) return; kinematic = value; PhysicsWorld.Changed(this); } }

    /// <summary>Along the world's axes. Setting the same bits again costs and wakes nothing.</summary>
    public Freeze Freeze { get => freeze; set { if (freeze == value) return; freeze = value; PhysicsWorld.Changed(this); } }

    /// <summary>In local space; the middle of the colliders when null.</summary>
    public Vector3? CenterOfMass { get => centerOfMass; set { centerOfMass = value; PhysicsWorld.Changed(this); } }

    public Vector3 Position { get => PhysicsWorld.PoseOf(this).Position; set => PhysicsWorld.Warp(this, new Pose(value, Rotation)); }
    public Quaternion Rotation { get => PhysicsWorld.PoseOf(this).Rotation; set => PhysicsWorld.Warp(this, new Pose(Position, value)); }

    public Vector3 Velocity { get => PhysicsWorld.VelocityOf(this); set => PhysicsWorld.SetVelocity(this, value); }

    /// <summary>Radians a second about the world's axes.</summary>
    public Vector3 AngularVelocity { get => PhysicsWorld.AngularVelocityOf(this); set => PhysicsWorld.SetAngularVelocity(this, value); }

    /// <summary>Impulse in kg m/s at a point of the world; acts in the coming step.</summary>
    public void Push(Vector3 impulse, Vector3 point) => PhysicsWorld.Push(this, impulse, point);

    /// <summary>Velocity of a point that moves with the body.</summary>
    public Vector3 VelocityAt(Vector3 point) => PhysicsWorld.VelocityAt(this, point);

    protected internal override void OnEnable() => PhysicsWorld.Add(this);
    protected internal override void OnDisable() => PhysicsWorld.Remove(this);
    protected internal override void OnDoomed() => PhysicsWorld.Remove(this);
}
