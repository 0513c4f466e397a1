using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Garage;

/// <summary>The one eye of the garage: flies from screen to screen, to the part that is styled, and around the truck by a drag. Its object is active exactly while the player is in the garage.</summary>
public sealed class LobbyCamera : Component
{
    private const float maxSwipePower = 200, SwipeFactor = 0.2f, MostOfOneSwipe = 20, LostInFrame = 0.03f, MinSpeed = 1, SlowSeconds = 100, FramesASecond = 30, ZoomSeconds = 1;

    /// <summary>Drags turn the camera.</summary>
    public bool useRotate = true;
    public LobbyController? _lobbyController;
    public LobbyPoints? _lobbyPoints;
    public LobbyView? _lobbyView;
    public Camera? _camera;
    public Transform? _cameraParent;
    public LobbyRotationPoint? _lobbyRotation, _shopRotation, _trailerRotation;
    public StylingPoint? _stylingPoint;
    public LobbyStylingRotation? _stylingRotation;

    /// <summary>At whose point the camera arrived last.</summary>
    [NotScene] public WindowType currentWindow;
    [NotScene] private LobbyRotationPoint? _currentRotationPoint;
    [NotScene] private WindowType _newWindow, _previousWindow;
    [NotScene] private Tween? _cameraMove, _cameraRotation, _fieldOfView;
    [NotScene] private float _swipePower;
    [NotScene] private int _swipeDirection = 1;
    private readonly SerialDisposable _rotationDisposable = new();
    private bool isTurning;

    /// <summary>The player begins to turn the camera.</summary>
    public event Action? onCameraRotateStart;

    /// <summary>It hangs on a rotation point.</summary>
    [field: NotScene] public bool IsRotate { get; private set; }

    public void Initialize()
    {
        foreach (var point in new[] { _lobbyRotation, _shopRotation, _trailerRotation, _stylingRotation }) point?.Initialize();
    }

    public void SetCamera(WindowType newWindow, WindowType previousWindow, float cameraSpeed)
    {
        useRotate = false;
        LeaveRotation();
        var target = _lobbyPoints!.GetCameraPosition(newWindow);
        _lobbyView!.SetViewState(newWindow);
        (_newWindow, _previousWindow) = (newWindow, previousWindow);
        Fly(target, cameraSpeed, EndSetCamera);
        _fieldOfView?.Kill();
        _fieldOfView = Tweens.FieldOfView(_camera!, _lobbyPoints.GetCameraFiledOfView(newWindow), cameraSpeed).Unscaled().BindTo(Object);
    }

    public void EndSetCamera()
    {
        currentWindow = _newWindow;
        useRotate = UseRotationByWindow(currentWindow);
        _currentRotationPoint = GetLobbyRotationPoint(currentWindow);
    }

    public bool IsCameraMove() => _cameraMove is { IsPlaying: true };

    public bool UseRotationByWindow(WindowType window) => window is WindowType.LOBBY_MAIN or WindowType.SHOP_TRUCK or WindowType.SHOP_TRAILER;

    public LobbyRotationPoint? GetLobbyRotationPoint(WindowType window) => window switch
    {
        WindowType.LOBBY_MAIN => _lobbyRotation,
        WindowType.SHOP_TRUCK => _shopRotation,
        WindowType.SHOP_TRAILER => _trailerRotation,
        WindowType.STYLING => _stylingRotation,
        _ => null,
    };

    /// <summary>To the part of the truck that is styled. Drags turn it from there on.</summary>
    public void ZoomCamera(StylingType type)
    {
        var form = _lobbyView!.CurrentTruckTemplateByWindow(currentWindow)?.form ?? TruckForm.EUROPEAN;
        if (_stylingPoint!.CameraPosition(type, form) is not { } zoom) return;
        LeaveRotation();
        EndSetCamera();
        Fly(new(zoom.Position, zoom.Rotation), ZoomSeconds, () => useRotate = true);
        _stylingRotation!.SetStylingPosition(type, zoom);
    }

    /// <summary>Back from turning to the screen's own view; then the action runs. Nothing while nobody turns.</summary>
    public void SetCameraAfterRotate(Action set)
    {
        if (!IsRotate) return;
        StopRotation();
        useRotate = IsRotate = false;
        Log.Temp("IsRotate = false;");
        _currentRotationPoint!.SetCameraBase(_camera!, _lobbyPoints!.GetCameraPosition(currentWindow), _cameraParent, set, SetRotation);
    }

    /// <summary>From a part back to the list of parts.</summary>
    public void SetCameraAfterRotateStyling()
    {
        _stylingRotation!.SetCategoryState();
        if (IsRotate) SetCameraAfterRotate(SetAfterRotateFromStyling); else _lobbyController!.SetView(WindowType.STYLING);
    }

    public void SetAfterRotateFromStyling()
    {
        useRotate = false;
        _lobbyController!.SetView(WindowType.STYLING);
    }

    public void StopRotation()
    {
        _rotationDisposable.Disposable = null;
        isTurning = false;
        _swipePower = 0;
    }

    public void SetRotation(bool active) => useRotate = active;

    public void OnSwipe(Gesture gesture)
    {
        // Neither a list that is pulled along, nor a finger that slips off a key, nor a window on top turns the truck.
        if (!useRotate || gesture.Over is { } over && (over.GetUpwards<UiScroll>() != null || over.GetUpwards<UiButton>() != null) || ActiveWindowType.Value != currentWindow || UIWorldSelection.IsOpen) return;
        if (!IsRotate)
        {
            if (_currentRotationPoint == null) return;
            _currentRotationPoint.SetCameraAtPoint(_camera!);
            IsRotate = true;
            onCameraRotateStart?.Invoke();
        }
        _swipeDirection = gesture.Direction switch { SwipeDirection.Left => 1, SwipeDirection.Right => -1, _ => _swipeDirection };
        _swipePower = Math.Clamp(_swipePower + Math.Clamp(SwipeFactor * gesture.Movement.X, -MostOfOneSwipe, MostOfOneSwipe), -maxSwipePower, maxSwipePower);
        Turn();
        _currentRotationPoint!.UpdateRotationBack();
    }

    protected override void OnEnable()
    {
        Gestures.Swipe += OnSwipe;
        Gestures.Tap += Stop;
        Gestures.LongTap += Stop;
    }

    protected override void OnDisable()
    {
        Gestures.Swipe -= OnSwipe;
        Gestures.Tap -= Stop;
        Gestures.LongTap -= Stop;
        StopRotation();
    }

    protected override void OnFrame() { if (IsRotate) _currentRotationPoint?.MoveCameraZ(_camera!, false); }

    protected override void OnDestroy() => _rotationDisposable.Dispose();

    private void Stop(Gesture gesture) => StopRotation();

    /// <summary>The flick runs out softly, then the truck turns slowly for a while.</summary>
    private void Turn()
    {
        if (isTurning) return;
        isTurning = true;
        var slow = SlowSeconds;
        _rotationDisposable.Disposable = Observable.EveryUpdate().Subscribe(_ =>
        {
            if (!_camera.Exists()) return;
            _swipePower *= MathF.Pow(1 - LostInFrame, Time.UnscaledDelta * FramesASecond);
            var isSlow = MathF.Abs(_swipePower) <= MinSpeed;
            if (isSlow) slow -= Time.UnscaledDelta;
            _currentRotationPoint?.Rotate(_camera, _swipeDirection, !isSlow ? _swipePower : _swipePower < 0 ? -MinSpeed : MinSpeed);
            if (slow <= 0) StopRotation();
        });
    }

    private void Fly(CameraPosition to, float seconds, Action arrived)
    {
        _cameraMove?.Kill();
        _cameraRotation?.Kill();
        _cameraMove = Tweens.Move(_camera!.Transform, to.Position, seconds).Unscaled().BindTo(Object).OnComplete(arrived);
        _cameraRotation = Tweens.Turn(_camera.Transform, Engine.Turn.ToEuler(to.Rotation), seconds).Unscaled().BindTo(Object);
    }

    /// <summary>Somebody else asks for the camera while it hangs on a point, or swings back from one.</summary>
    public void LeaveRotation()
    {
        StopRotation();
        foreach (var point in new[] { _lobbyRotation, _shopRotation, _trailerRotation, _stylingRotation }) point?.StopCameraBase();
        IsRotate = false;
        if (_camera!.Transform.Parent != _cameraParent) _camera.Transform.SetParent(_cameraParent);
    }
}
