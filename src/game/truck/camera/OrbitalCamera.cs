using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>Follows any object from behind, and is swung around it by a finger or with the mouse button down.</summary>
public sealed class OrbitalCamera : Component
{
    private const float FingerPixels = 100, MousePixels = 20;

    public SceneObject? TargetTransform;

    /// <summary>Share of the way that it goes in a second, and at once while it is swung.</summary>
    public float SmoothFactor = 4;
    public float RotationSpeed = 5, distance = 6, height = 2.5f;

    /// <summary>Of the point it looks at, from the object.</summary>
    public float targetUpOffset = 1.25f, targetForwardOffset;

    /// <summary>Seconds by which it lags behind a turn.</summary>
    public float smoothing = 0.2f;

    [NotScene] private Vector3 _CameraOffest, targetForward, targetForwardVelocity;
    [NotScene] private bool firstFrame = true, AcceptRotation, swaip;
    [NotScene] private float deltaTouchPos;
    [NotScene] private Touch initialTouch;

    protected override void OnEnable() => firstFrame = true;

    protected override void OnFrame()
    {
        if (Input.Touches.Count > 0) Feel(Input.Touches[0]);
        else AcceptRotation = Input.MouseHeld(0);
    }

    protected override void OnLate()
    {
        if (!TargetTransform.Exists()) return;
        var (place, forward) = (TargetTransform.Transform.Position, TargetTransform.Transform.Forward);
        targetForward = firstFrame ? forward : Num.SmoothDamp(targetForward, forward, ref targetForwardVelocity, smoothing, Time.Delta);
        firstFrame = false;
        if (AcceptRotation)
        {
            _CameraOffest = Vector3.Transform(_CameraOffest, Turn.About(Vector3.UnitY, Swing() * RotationSpeed));
            Transform.Position = Num.Slerp(Transform.Position, place + _CameraOffest + Vector3.UnitY * height, SmoothFactor);
        }
        else
        {
            _CameraOffest = (Transform.Position - place) with { Y = 0 };
            Transform.Position = Num.Slerp(Transform.Position, place - targetForward * distance + Vector3.UnitY * height, Time.Delta * SmoothFactor);
        }
        deltaTouchPos = 0;
        Transform.LookAt(place + Vector3.UnitY * targetUpOffset + forward * targetForwardOffset);
    }

    private float Swing() => Input.Touches.Count > 0 ? deltaTouchPos : Input.MouseMovement.X / MousePixels;

    /// <summary>A finger that came down on a key does not swing the view.</summary>
    private void Feel(Touch touch)
    {
        AcceptRotation = swaip || Gestures.ElementUnder(touch.Position) == null;
        if (!AcceptRotation) { deltaTouchPos = 0; return; }
        if (touch.Phase == TouchPhase.Began) (swaip, initialTouch) = (true, touch);
        if (touch.Phase == TouchPhase.Moved) deltaTouchPos = (touch.Position.X - initialTouch.Position.X) / FingerPixels;
        if (touch.Phase == TouchPhase.Ended) swaip = false;
    }
}
