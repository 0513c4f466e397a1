/*
 * Turns gestures into a queued turn and a zoom for the camera. One finger owns a swipe from its
 * start to its end: its movements add up in _pendingOrbit, and ManualLateUpdate takes them from
 * there in portions. Lifting it just marks the swipe as released; SwipeEndProcess follows when the
 * queue is empty and starts a hold, after which the view follows the truck again. A second finger
 * ends the swipe and opens the zoom.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Truck;

public sealed partial class OrbitalCam
{
    private const int NoFinger = -1;

    private Vector2 _pendingOrbit;
    private bool _orbitReleased, _camManualControl, _onDelay, _twoFingers;
    private int _orbitFinger = NoFinger;
    /// <summary>
    /// The timer that ends the hold.
    /// </summary>
    private IDisposable? _disposables;

    /// <summary>The part of the swipe that this frame takes.</summary>
    private float X, Y;

    /// <summary>Pixels on a screen of 720 lines.</summary>
    private static float PixelScale => 720f / Math.Max(Screen.Height, 1);

    /// <summary>
    /// Leaves the hold and the two-finger flag alone; callers that want those ended do it
    /// themselves.
    /// </summary>
    public void ResetOrbitInput()
    {
        (X, Y, _pendingOrbit) = (0, 0, default);
        (_orbitReleased, _orbitFinger, _camManualControl) = (false, NoFinger, false);
    }

    private void ListenToFingers()
    {
        Gestures.SwipeStart += OnSwipeStart;
        Gestures.Swipe += OnSwipe;
        Gestures.SwipeEnd += OnSwipeEnd;
        Gestures.TouchEnd += OnTouchEnd;
        Gestures.TwoFingersStart += OnTouchStart2Fingers;
        Gestures.TwoFingersEnd += OnTouchEnd2Fingers;
        Gestures.PinchIn += OnPinchIn;
        Gestures.PinchOut += OnPinchOut;
        Gestures.OverInterface += OnOverUiElement;
    }

    private void LeaveFingers()
    {
        Gestures.SwipeStart -= OnSwipeStart;
        Gestures.Swipe -= OnSwipe;
        Gestures.SwipeEnd -= OnSwipeEnd;
        Gestures.TouchEnd -= OnTouchEnd;
        Gestures.TwoFingersStart -= OnTouchStart2Fingers;
        Gestures.TwoFingersEnd -= OnTouchEnd2Fingers;
        Gestures.PinchIn -= OnPinchIn;
        Gestures.PinchOut -= OnPinchOut;
        Gestures.OverInterface -= OnOverUiElement;
    }

    /// <summary>
    /// Asked at the start and at every movement, so a pause or a finger over the interface also
    /// stops a swipe under way. The parking view cannot be turned.
    /// </summary>
    private bool CanSwipe(Gesture gesture) => !_twoFingers && !gesture.IsOverInterface && _state != null && CanMove && Mode.Value != CamMode.Parking;

    private void OnSwipeStart(Gesture gesture)
    {
        if (!CanSwipe(gesture)) return;
        ResetOrbitInput();
        // The state gets _onDelay as it was before this touch, so EndHold has to come after it.
        _state!.SwipeStart(ref _camOrientation, ref _transformData, _onDelay, ref _isBackward);
        (_camManualControl, _orbitFinger) = (true, gesture.Finger);
        EndHold();
    }

    private void OnSwipe(Gesture gesture)
    {
        if (CanSwipe(gesture) && _camManualControl && gesture.Finger == _orbitFinger) _pendingOrbit += gesture.Movement * _settings.ControlSensivity * PixelScale;
    }

    /// <summary>
    /// Touch end may report the same finger too; marking it twice does no harm.
    /// </summary>
    private void OnSwipeEnd(Gesture gesture) { if (!_twoFingers) OnTouchEnd(gesture); }

    private void OnTouchEnd(Gesture gesture) { if (_camManualControl && gesture.Finger == _orbitFinger) _orbitReleased = true; }

    private void OnOverUiElement(Gesture gesture)
    {
        // Another finger on a button must not break the swipe. No hold follows here, so the view
        // returns to the truck at once.
        if (gesture.Finger != _orbitFinger) return;
        ResetOrbitInput();
        _twoFingers = false;
    }

    private void OnTouchStart2Fingers(Gesture gesture)
    {
        if (gesture.IsOverInterface) return;
        ResetOrbitInput();
        _twoFingers = true;
    }

    private void OnTouchEnd2Fingers(Gesture gesture) => _twoFingers = false;

    private void OnPinchIn(Gesture gesture) => Zoom(gesture.Pinch);

    private void OnPinchOut(Gesture gesture) => Zoom(-gesture.Pinch);

    private void Zoom(float pixels)
    {
        if (_twoFingers && CanMove) _transformData.CurrentZoom = Math.Clamp(_transformData.CurrentZoom + pixels * PixelScale / 60 * _settings.MathData.ZoomMult, 0, 1);
    }

    /// <summary>The finger is gone: the view stays for a while, then follows the truck again.</summary>
    private void SwipeEndProcess()
    {
        ResetOrbitInput();
        // The free view needs the side the finger has left, or it would swing back after the hold.
        KeepOrientation();
        if (Mode.Value == CamMode.Parking) return;
        // An older timer still running would end the new hold too early.
        EndHold();
        _onDelay = true;
        _disposables = Clocks.Scaled.After(_settings.DelayControl, EndHold);
    }

    /// <summary>
    /// Called by the timer and by whoever cuts the hold short; a second call changes nothing.
    /// </summary>
    private void EndHold()
    {
        _onDelay = false;
        _disposables?.Dispose();
        _disposables = null;
    }
}
