using System.Numerics;

namespace Haulvane.Engine;

public enum WheelSide { Left, Right, Center }

/// <summary>
/// Spring, rim and tyre of one wheel. Its object stands at the wheel's centre at rest; the load that the wheel carries at rest is
/// balanced by air, so that it stands there empty and loaded.
/// </summary>
public sealed class WheelController : Component
{
    /// <summary>Share of its load with which an edge can hold a wheel that its vehicle does not follow yet: a tyre rolls over it.</summary>
    private const float EdgeHolds = 0.15f;

    /// <summary>How far upwards an edge looks at least; what is steeper is a wall, and holds.</summary>
    private const float SteepestEdge = 0.8f;

    public float radius = 0.5f;

    /// <summary>From hanging free to fully pressed in; half of it at rest.</summary>
    public float travel = 0.3f;

    /// <summary>N/m and N·s/m.</summary>
    public float spring = 300000, damper = 23000;

    /// <summary>kg·m².</summary>
    public float inertia = 12;

    /// <summary>Of the tyre, on ground with grip 1.</summary>
    public float grip = 0.95f;

    /// <summary>Moves and turns like the wheel.</summary>
    public SceneObject? visual;

    /// <summary>Emits while the tyre digs into loose ground, and smoke while it slides.</summary>
    public Particles? dust, smoke;

    /// <summary>Degrees; right positive.</summary>
    [NotScene] public float steerAngle;

    /// <summary>N·m; the brake only holds.</summary>
    [NotScene] public float driveTorque, brakeTorque;

    [NotScene] public Vehicle? vc;

    [NotScene] internal float barForce, staticLoad, brakeRelease, drivenInertia;

    private BodyState? body;
    private int startsSeen;
    private bool touches;
    private Vector3? firstVisual;
    private Vector3 seat, force;
    private Tyre tyre;
    private float turned;

    public WheelSide Side => MathF.Abs(Seat.X) < 0.05f ? WheelSide.Center : Seat.X < 0 ? WheelSide.Left : WheelSide.Right;

    /// <summary>False for a suspended vehicle, until its first active step.</summary>
    public bool isGrounded => touches && body is { Body.Kinematic: false } && body.Body.State == body && body.Starts == startsSeen;

    /// <summary>What it rolls on, or null.</summary>
    public Collider? Ground { get; private set; }

    public GroundKind? GroundKind { get; private set; }
    public Vector3 ContactPoint { get; private set; }
    public Vector3 ContactNormal { get; private set; }

    /// <summary>Metres from hanging free.</summary>
    public float Compression { get; private set; }

    /// <summary>Newtons on the ground.</summary>
    public float Load { get; private set; }

    /// <summary>-1 to 1: spinning above 0, locked below; and to the side.</summary>
    public float ForwardSlip => tyre.Along;
    public float SideSlip => tyre.Across;

    /// <summary>Revolutions a minute.</summary>
    public float RPM => tyre.Spin * 30 / MathF.PI;

    /// <summary>Its centre at rest, in the vehicle's space.</summary>
    public Vector3 Seat
    {
        get
        {
            FindBody();
            return seat;
        }
    }

    /// <summary>Stands still and touches nothing until its next step.</summary>
    public void ResetMotion()
    {
        (tyre, touches, Load, Compression, barForce, driveTorque) = (default, false, 0, 0, 0, 0);
        (Ground, GroundKind) = (null, null);
    }

    protected internal override void OnDisable() => ResetMotion();

    internal void FindForce(float dt)
    {
        force = default;
        if (!FindBody() || !IsRunning || body!.Body.Kinematic) return;
        if (startsSeen != body.Starts) { ResetMotion(); startsSeen = body.Starts; }
        if (!body.IsAwake) return;
        var pose = body.Pose;
        Vector3 up = Vector3.Transform(Vector3.UnitY, pose.Rotation), top = pose.Position + Vector3.Transform(seat, pose.Rotation) + up * (travel / 2);
        touches = Queries.Ray(top, -up, travel + radius, Physics.WheelLayers, false, body, out var hit) && Vector3.Dot(up, hit.Normal) > 0.35f;
        if (touches) Press(pose, hit, dt);
        else
        {
            (Ground, GroundKind, Load, Compression) = (null, null, 0, 0);
            tyre.Step(dt, 0, radius, inertia + drivenInertia, driveTorque, brakeTorque, 0, 0, out _, out _);
        }
        turned = (turned + tyre.Spin * dt) % (2 * MathF.PI);
    }

    internal void ApplyForce(float dt)
    {
        if (force != default) body!.Push(force * dt, ContactPoint);
    }

    /// <summary>Puts its model where the wheel is.</summary>
    internal void Show()
    {
        if (visual == null) return;
        var t = visual.Transform;
        firstVisual ??= t.LocalPosition;
        t.LocalPosition = firstVisual.Value + Vector3.UnitY * ((isGrounded ? Compression : 0.3f * travel) - travel / 2);
        t.LocalRotation = Quaternion.CreateFromYawPitchRoll(steerAngle * MathF.PI / 180, turned, 0);
    }

    private void Press(in Pose pose, in RayHit hit, float dt)
    {
        (ContactPoint, ContactNormal) = (hit.Point, hit.Normal);
        if (Ground != hit.Collider) (Ground, GroundKind) = (hit.Collider, vc?.groundDetection?.Find(hit.Collider.Surface));
        Compression = travel + radius - hit.Distance;
        var speed = body!.VelocityAt(hit.Point);
        var carried = staticLoad + spring * (Compression - travel / 2) + barForce - damper * Vector3.Dot(speed, hit.Normal);
        // Past its travel it meets the bump stop.
        if (Compression > travel) carried += 5 * spring * (Compression - travel);
        Load = Math.Clamp(carried, 0, 1.5f * spring * travel);

        var steer = steerAngle * MathF.PI / 180;
        var ahead = Vector3.Transform(new Vector3(MathF.Sin(steer), 0, MathF.Cos(steer)), pose.Rotation);
        var rolledOver = ahead * RolledOver(hit.Normal, ahead);
        var aside = Vector3.Normalize(Vector3.Cross(hit.Normal, ahead));
        ahead = Vector3.Cross(aside, hit.Normal);
        tyre.Step(dt, Load * grip * (GroundKind?.grip ?? 1), radius, inertia + drivenInertia, driveTorque, brakeTorque * (1 - brakeRelease),
            Vector3.Dot(speed, ahead), Vector3.Dot(speed, aside), out var pull, out var hold);
        force = (hit.Normal + rolledOver) * Load + ahead * (pull - Sinking(Vector3.Dot(speed, ahead))) + aside * hold;
    }

    /// <summary>How much of its load an edge would push the wheel back with, and doesn't.</summary>
    private static float RolledOver(Vector3 normal, Vector3 ahead)
    {
        if (normal.Y < SteepestEdge) return 0;
        var edge = Vector3.Dot(normal, ahead);
        // Where the ground is level, only the vehicle leans.
        var rise = Vector3.Dot(normal, Num.Normalize(ahead with { Y = 0 }));
        return Math.Clamp(Math.Clamp(edge, -EdgeHolds, EdgeHolds) - edge, MathF.Min(0, -rise), MathF.Max(0, -rise));
    }

    /// <summary>What soft ground takes.</summary>
    private float Sinking(float speed) =>
        GroundKind is not { drag: > 0 } soft ? 0 : Load * Math.Clamp(speed, -1, 1) * (soft.drag + soft.dragAtSpeed * speed * speed);

    private bool FindBody()
    {
        if (body != null && body.Body.State == body) return true;
        body = Object.GetUpwards<Body>()?.State;
        if (body != null) seat = PhysicsWorld.SeatOf(Transform, body).Position;
        else if (vc != null) seat = vc.Transform.ToLocalPoint(Transform.Position);
        return body != null;
    }
}
