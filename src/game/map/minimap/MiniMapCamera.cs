using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Map;

/// <summary>Looks at the small map from above the truck, from higher up the faster it drives.</summary>
public sealed class MiniMapCamera : Component
{
    /// <summary>Degrees away from straight down, and how far ahead of the truck the picture's middle lies.</summary>
    public float Angle = 24, Offset = 22;
    public float MinCameraDist = 130, MaxCameraDist = 250;

    /// <summary>Between these speeds (km/h) it rises.</summary>
    public float MinCameraDistVelocity = 20, MaxCameraDistVelocity = 85;
    public float UpdateDistToCameraSpeed = 1.2f;
    public float UpdateRotationSpeed = 3;

    /// <summary>Between these speeds (m/s, forwards) it turns with the truck, faster and faster.</summary>
    public float MinUpdateRotationVelocity = 0.4f, MaxUpdateRotationVelocity = 10;

    [Inject, NotScene] public VehicleChanger VehicleChanger = null!;

    public float CurrentCameraDist { get; private set; }

    /// <summary>0 at low speed, 1 at high speed.</summary>
    public float SpeedShare => Truck is { } truck ? Share(truck.SpeedKPH, MinCameraDistVelocity, MaxCameraDistVelocity) : 0;

    /// <summary>How far a value that eases has come in this frame.</summary>
    public float EaseShare => Math.Clamp(Time.Delta * UpdateDistToCameraSpeed, 0, 1);

    private VehicleController? Truck => VehicleChanger.CurrentVehicle.Value is { } truck && truck.Exists() ? truck : null;

    public void SetInitialRotation()
    {
        if (Truck is { } truck) Transform.Rotation = Heading(truck.Transform.Rotation);
        CurrentCameraDist = MinCameraDist;
    }

    public void UpdateDistToCamera()
    {
        var wanted = MinCameraDist + (MaxCameraDist - MinCameraDist) * SpeedShare;
        CurrentCameraDist = CurrentCameraDist <= 0 ? wanted : CurrentCameraDist + (wanted - CurrentCameraDist) * EaseShare;
    }

    public void UpdatePosition()
    {
        if (Truck is not { } truck) return;
        var speed = truck.forwardVelocity < MinUpdateRotationVelocity ? 0 : MathF.Min(truck.forwardVelocity, MaxUpdateRotationVelocity);
        var share = MaxUpdateRotationVelocity > MinUpdateRotationVelocity ? speed * UpdateRotationSpeed / (MaxUpdateRotationVelocity - MinUpdateRotationVelocity) * Time.Delta : speed > 0 ? 1 : 0;
        var heading = Heading(Turn.Lerp(Heading(Transform.Rotation), Heading(truck.Transform.Rotation), share));
        var back = CurrentCameraDist * MathF.Tan(Angle * MathF.PI / 180) - Offset;
        Transform.Pose = new Pose(truck.Transform.Position + Vector3.UnitY * CurrentCameraDist - Vector3.Transform(Vector3.UnitZ, heading) * back, heading * Turn.FromEuler(90 - Angle, 0, 0));
    }

    /// <summary>With both bounds equal, all or nothing.</summary>
    private static float Share(float speed, float low, float high) => high > low ? Math.Clamp((speed - low) / (high - low), 0, 1) : speed < low ? 0 : 1;

    private static Quaternion Heading(Quaternion rotation)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        return Turn.FromEuler(0, MathF.Atan2(forward.X, forward.Z) * 180 / MathF.PI, 0);
    }
}
