using System.Numerics;

namespace Haulvane.Engine;

/// <summary>
/// A wheel for traffic cars and other light vehicles: a ray, a spring and a tyre. Its object stands at the wheel's centre at rest.
/// Springs and dampers follow from the weight of the body.
/// </summary>
public sealed class SimpleWheel : Component
{
    /// <summary>Degrees, to the right.</summary>
    public float SteerAngle;

    public float MotorTorque;
    public float BrakeTorque;
    public float Radius = 0.35f;

    /// <summary>From hanging free to fully pressed in; half of it at rest.</summary>
    public float Travel = 0.2f;

    private Tyre tyre;
    private BodyState? body;
    private Vector3 seat;
    private Vector3 force, contact;

    public bool TouchesGround { get; private set; }

    /// <summary>Turns of the wheel in degrees, for its model.</summary>
    public float Spin { get; private set; }

    /// <summary>How far it is pressed in from rest, for its model.</summary>
    public float Rise { get; private set; }

    protected internal override void OnEnable() => PhysicsWorld.Add(this);

    protected internal override void OnDisable()
    {
        PhysicsWorld.Remove(this);
        (tyre, body, TouchesGround) = (default, null, false);
    }

    protected internal override void OnDoomed() => PhysicsWorld.Remove(this);

    internal void FindForce(float dt)
    {
        force = default;
        if (!FindBody(out var state) || state.Body.Kinematic) { TouchesGround = false; return; }
        if (!state.IsAwake)
        {
            if (MotorTorque == 0) return;
            state.Wake();
        }
        Vector3 up = Vector3.Transform(Vector3.UnitY, state.Pose.Rotation), top = state.Pose.Position + Vector3.Transform(seat, state.Pose.Rotation) + up * (Travel / 2);
        TouchesGround = Queries.Ray(top, -up, Travel + Radius, Physics.WheelLayers, false, state, out var hit) && Vector3.Dot(up, hit.Normal) > 0.35f;
        if (TouchesGround) Press(state, hit, dt);
        else
        {
            tyre.Step(dt, 0, Radius, 10 * Radius * Radius, MotorTorque, BrakeTorque, 0, 0, out _, out _);
            Rise = -Travel / 2;
        }
        Spin = (Spin + tyre.Spin * dt * 180 / MathF.PI) % 360;
    }

    internal void ApplyForce(float dt)
    {
        if (force != default) body!.Push(force * dt, contact);
    }

    private void Press(BodyState state, in RayHit hit, float dt)
    {
        contact = hit.Point;
        var pressed = Travel + Radius - hit.Distance;
        Rise = pressed - Travel / 2;
        var share = state.Body.Mass / state.WheelCount;
        float stiffness = share * 9.81f / (Travel / 2), damping = 0.8f * MathF.Sqrt(stiffness * share);
        var speed = state.VelocityAt(contact);
        var load = Math.Clamp(stiffness * pressed - damping * Vector3.Dot(speed, hit.Normal), 0, 1.5f * stiffness * Travel);
        var steer = SteerAngle * MathF.PI / 180;
        var along = Vector3.Transform(new Vector3(MathF.Sin(steer), 0, MathF.Cos(steer)), state.Pose.Rotation);
        var side = Vector3.Normalize(Vector3.Cross(hit.Normal, along));
        along = Vector3.Cross(side, hit.Normal);
        // Nobody corrects a skid here: power and brakes leave the tyre enough grip to steer, and the front lets go first.
        var rolling = Vector3.Dot(speed, along);
        float grip = load * (seat.Z > state.CenterOfMass.Z ? 0.9f : 1.1f), most = grip * Radius, motor = Math.Clamp(MotorTorque, -0.7f * most, 0.7f * most);
        var brake = MathF.Abs(rolling) > 1 ? MathF.Min(BrakeTorque, 0.85f * most) : BrakeTorque;
        tyre.Step(dt, grip, Radius, 10 * Radius * Radius, motor, brake, rolling, Vector3.Dot(speed, side), out var ahead, out var aside);
        force = hit.Normal * load + along * ahead + side * aside;
    }

    private bool FindBody(out BodyState state)
    {
        if (body == null || body.Body.State != body)
        {
            body = Object.GetUpwards<Body>()?.State;
            if (body != null)
            {
                seat = PhysicsWorld.SeatOf(Transform, body).Position;
                // Those of a trailer, which hangs below, carry another body.
                body.WheelCount = Math.Max(1, body.Body.Object.AllInChildren<SimpleWheel>().Count(w => w.Object.GetUpwards<Body>() == body.Body));
            }
        }
        state = body!;
        return body != null;
    }
}

internal static class SimpleWheels
{
    /// <summary>All forces are found before the first acts, else the last wheel would feel the others.</summary>
    public static void Step(List<SimpleWheel> wheels, float dt)
    {
        foreach (var w in wheels) w.FindForce(dt);
        foreach (var w in wheels) w.ApplyForce(dt);
    }
}
