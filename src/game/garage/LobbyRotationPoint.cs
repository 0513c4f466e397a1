using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Garage;

/// <summary>A pivot at the vehicle. The camera hangs on it while the player turns it, at a distance that depends on the side it sees.</summary>
public class LobbyRotationPoint : Component
{
    private const float NearStart = 40, FlightSeconds = 0.3f, Reached = 0.01f, Approach = 2;

    public LobbyController? _lobbyController;

    /// <summary>Seconds of the swing back.</summary>
    public float baseSpeed = 0.5f;
    public Vector3 euPosition, amPosition;

    /// <summary>Height of the camera above the pivot.</summary>
    public float cameraY;

    /// <summary>Metres by the yaw, 0 to 360.</summary>
    public Curve EUDistanceCurve = new(), AMDistanceCurve = new();
    public float DistanceMultiplication = 1;

    /// <summary>The camera is still on its way to its distance.</summary>
    [NotScene] public bool IsFirstMove = true;
    [NotScene] protected float _startAngle;
    [NotScene] private Quaternion _startRotation = Quaternion.Identity;
    [NotScene] private Tween? _cameraBaseRotation, _cameraBaseMove;

    protected LobbyCamera Eye => _lobbyController!._lobbyCamera!;

    /// <summary>Degrees, 0 to 360.</summary>
    protected float Yaw => RoundAngle(Transform.LocalEuler.Y);

    protected TruckForm Form =>
        _lobbyController!.lobbyView!.CurrentTruckTemplateByWindow(Eye.currentWindow)?.form ?? TruckForm.EUROPEAN;

    public void Initialize() => _startRotation = Transform.Rotation;

    public virtual void UpdateRotationBack() { }

    public virtual void SetCameraAtPoint(Camera camera)
    {
        Transform.Position = RotationPointPosition(Form);
        Transform.Rotation = _startRotation;
        camera.Transform.SetParent(Transform);
        _startAngle = Yaw;
    }

    /// <summary>Degrees a second; the sign is the side.</summary>
    public virtual void Rotate(Camera camera, int direction, float rotationSpeed) => TurnBy(rotationSpeed);

    public virtual void MoveCameraZ(Camera camera, bool IsFast)
    {
        var (eye, distance) = (camera.Transform, GetDistance(Yaw, Form));
        var t = Math.Clamp(Approach * Time.UnscaledDelta, 0, 1);
        var at = eye.LocalPosition;
        at.X = Num.Lerp(at.X, 0, t);
        at.Y = Num.Lerp(at.Y, cameraY, t);
        if (IsFirstMove && MathF.Abs(at.Z - distance) > Reached) at.Z = Num.Lerp(at.Z, distance, t);
        else (IsFirstMove, at.Z) = (false, distance);
        eye.LocalPosition = at;
        eye.Rotation = Turn.Lerp(eye.Rotation, Turn.Look(Transform.Position - eye.Position, Vector3.UnitY), t);
    }

    /// <summary>Turns back until the first view is near, then the camera flies there by itself.</summary>
    public void SetCameraBase(Camera camera, CameraPosition camPos, Transform? cameraParent, Action set, Action<bool> setRotation)
    {
        StopCameraBase();
        var isFlying = false;
        _cameraBaseRotation = Tweens.Turn(Transform, Turn.ToEuler(_startRotation), baseSpeed, local: true).Ease(Ease.Linear).Unscaled().BindTo(Object).OnStep(() =>
        {
            if (isFlying) return;
            if (!AngleRange(Yaw, NearStart)) { MoveCameraZ(camera, true); return; }
            isFlying = true;
            camera.Transform.SetParent(cameraParent);
            Tweens.Turn(camera.Transform, Turn.ToEuler(camPos.Rotation), FlightSeconds).Ease(Ease.Linear).Unscaled();
            _cameraBaseMove = Tweens.Move(camera.Transform, camPos.Position, FlightSeconds).Ease(Ease.Linear).Unscaled().BindTo(Object).OnComplete(() =>
            {
                IsFirstMove = true;
                setRotation(true);
                set();
                StopCameraBase();
                Transform.Rotation = _startRotation;
            });
        });
    }

    /// <summary>Ends a swing back where it is.</summary>
    public virtual void StopCameraBase()
    {
        _cameraBaseRotation?.Kill();
        _cameraBaseMove?.Kill();
    }

    public Vector3 RotationPointPosition(TruckForm form) => form == TruckForm.AMERICAN ? amPosition : euPosition;

    public float GetDistance(float angle, TruckForm form) => (form == TruckForm.AMERICAN ? AMDistanceCurve : EUDistanceCurve).At(angle) * DistanceMultiplication;

    /// <summary>Whether the angle is nearer to that of the beginning than the range.</summary>
    public bool AngleRange(float angle, float range)
    {
        var apart = RoundAngle(angle - _startAngle);
        return MathF.Min(apart, 360 - apart) < range;
    }

    public float RoundAngle(float angle) => (angle < 0 ? angle + 360 : angle) % 360;

    protected void TurnBy(float degreesASecond) => Transform.Rotate(Vector3.UnitY, degreesASecond * Time.UnscaledDelta);

    /// <summary>Slower the nearer the limit is.</summary>
    protected internal static float Slowed(float speed, float most) => Math.Clamp(MathF.Min(MathF.Abs(speed), most) / 2, 0, most);
}

/// <summary>Turns between two angles only.</summary>
public sealed class LobbyRotationPointWithLimit : LobbyRotationPoint
{
    private const float SlowDistance = 50, SlowFactor = 3;

    /// <summary>The lowest and the highest yaw.</summary>
    public Vector2 rotationLimit = new(0, 360);
    [NotScene] private int oldDirection;

    public override void Rotate(Camera camera, int direction, float rotationSpeed)
    {
        // Turning round takes the momentum.
        if (direction != oldDirection) Eye.StopRotation();
        oldDirection = direction;
        TurnBy(MathF.Sign(rotationSpeed) * Limited(rotationSpeed));
    }

    private float Limited(float speed)
    {
        var left = speed > 0 ? rotationLimit.Y - Yaw : Yaw - rotationLimit.X;
        if (left >= SlowDistance) return MathF.Abs(speed);
        if (left > 0) return Slowed(speed, left * SlowFactor);
        Eye.StopRotation();
        return 0;
    }
}
