using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Holds this object's body to another, which may be set later; until then it rests. Joined bodies do not collide.</summary>
public abstract class Joint : Component
{
    [Scene] private Body? other;

    public Body? Other { get => other; set { other = value; Changed(); } }

    /// <summary>In this object's local space.</summary>
    public Vector3 Anchor;

    /// <summary>In the other body's local space.</summary>
    public Vector3 OtherAnchor;

    protected virtual void Changed() { }
}

/// <summary>Fifth wheel: yaw up to 100 either way, pitch 12, roll 3, without softness.</summary>
public sealed class Coupling : Joint;

/// <summary>Sprung cabin: a hinge about the carrier's x axis, 3 degrees either way, 1.5 Hz.</summary>
public sealed class Mount : Joint;

/// <summary>A wheel for traffic cars and other light vehicles: a ray, a spring and a tyre. Its object stands at the wheel's centre at rest.</summary>
public sealed class SimpleWheel : Component
{
    public float SteerAngle;
    public float MotorTorque;
    public float BrakeTorque;
    public float Radius = 0.35f;
    public float Travel = 0.2f;
    public bool TouchesGround { get; internal set; }

    /// <summary>Turns of the wheel in degrees, for its model.</summary>
    public float Spin { get; internal set; }
}
