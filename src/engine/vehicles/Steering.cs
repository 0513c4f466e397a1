using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Turns the steered wheels about one common centre, less far the faster the vehicle drives.</summary>
[Serializable]
public sealed class Steering
{
    public float maxAngle = 40;

    /// <summary>What remains at high speed.</summary>
    public float MinAngle = 1.2f;

    /// <summary>The range between both angles is divided by 1 + C x (km/h / A) ^ B. With A or C at 0 there is no limit.</summary>
    public float SmoothingA = 1, SmoothingB = 2, SmoothingC = 0.00694f;

    /// <summary>How fast the wheels follow, as 1 / s; 0: at once.</summary>
    public float smoothing = 3, reverseSmoothing = 4;

    /// <summary>Degrees of the steering wheel for one of the road wheels.</summary>
    public float steeringWheelTurnRatio = -2.5f;

    [NotScene] public Vehicle? vc;

    private readonly List<(SceneObject Wheel, Quaternion First)> steeringWheels = [];

    /// <summary>Degrees of the middle wheel, right positive.</summary>
    public float Angle { get; set; }

    /// <summary>The largest angle at a speed in km/h.</summary>
    public float LimitAt(float speed)
    {
        if (SmoothingA <= 0 || SmoothingC <= 0) return maxAngle;
        return MinAngle + (maxAngle - MinAngle) / (1 + SmoothingC * MathF.Pow(MathF.Abs(speed) / SmoothingA, SmoothingB));
    }

    /// <summary>The wheel turns about its own z axis, on top of its first rotation.</summary>
    public void AddSteeringWheel(SceneObject wheel)
    {
        steeringWheels.RemoveAll(w => w.Wheel == wheel || !w.Wheel.Exists());
        steeringWheels.Add((wheel, wheel.Transform.LocalRotation));
    }

    public void Steer(float dt)
    {
        if (vc == null) return;
        var target = Math.Clamp(vc.input.Horizontal, -1, 1) * LimitAt(vc.forwardVelocity * 3.6f);
        var rate = vc.transmission.Gear < 0 ? reverseSmoothing : smoothing;
        Angle = rate <= 0 ? target : Angle + (target - Angle) * (1 - MathF.Exp(-rate * dt));
    }

    public void AdjustGeometry()
    {
        if (vc == null) return;
        var (turning, count) = (0f, 0);
        foreach (var w in vc.wheels)
            if (!w.axle.steered) { turning += w.wheelController.Seat.Z; count++; }
        var center = count == 0 ? 0 : turning / count;
        var slope = MathF.Tan(Angle * MathF.PI / 180);
        var front = FrontOf(vc.wheels, center);
        foreach (var w in vc.wheels) w.wheelController.steerAngle = w.axle.steered ? AngleOf(w.wheelController.Seat, center, front, slope) : 0;
        foreach (var (wheel, first) in steeringWheels)
            if (wheel.Exists()) wheel.Transform.LocalRotation = first * Turn.About(Vector3.UnitZ, Angle * steeringWheelTurnRatio);
    }

    private static float FrontOf(List<Wheel> wheels, float center)
    {
        var farthest = 0f;
        foreach (var w in wheels)
        {
            var ahead = w.wheelController.Seat.Z - center;
            if (w.axle.steered && MathF.Abs(ahead) > MathF.Abs(farthest)) farthest = ahead;
        }
        return farthest;
    }

    private static float AngleOf(Vector3 seat, float center, float front, float slope)
    {
        if (MathF.Abs(slope) < 1e-5f || front == 0) return 0;
        // The common centre lies beside the axles that don't steer.
        var radius = front / slope;
        return MathF.Atan((seat.Z - center) / (radius - seat.X)) * 180 / MathF.PI;
    }
}
