using System.Numerics;
using Jitter2.Dynamics.Constraints;

namespace Haulvane.Engine;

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
