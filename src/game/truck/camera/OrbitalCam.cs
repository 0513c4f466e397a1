/*
 * Runs the truck's camera: it holds the current view state, feeds it with input and vehicle data,
 * and puts the result on the Transform. SetMeshRenderersAndColliders has to come before Init,
 * since no state is made without a vehicle. A change of Mode builds a new state through the
 * subscription, while _transformData lives on and carries angles and zoom from one view to the
 * next. In a frame the owner calls ManualUpdate for the tick and then ManualLateUpdate, which
 * takes a part of the swipe, eases and places the camera. A pause or a quest dialog stops this and
 * drops the swipe.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;

namespace Haulvane.Game.Truck;

/// <summary>The truck's camera: four views, turned by a finger, brought nearer by two. The vehicle changer gives it its turn in every frame.</summary>
public sealed partial class OrbitalCam : Component
{
    private const float OutsideFieldOfView = 39, NearFieldOfView = 58, TallestFieldOfView = 90, SettledMetres = 1;

    /// <summary>Board and mirrors fill a view of this form.</summary>
    private const float CabinAspect = 16 / 9f;
    /// <summary>
    /// Upper bound for the passes of a reset, so that a camera which never comes to rest cannot
    /// hang the frame.
    /// </summary>
    private const int LongestReset = 10;

    /// <summary>The points it turns around, in the truck's space.</summary>
    public SceneObject[] CamTargets = [];

    /// <summary>Where it stands while a quest dialog runs.</summary>
    public SceneObject? DialogCamTarget;
    public AdditionalCameraToggle? AddCameraToggle;
    public AudioListener? _cameraListener;

    /// <summary>
    /// Filled anew by the state in its LateTick and kept here, so that no array is made per frame.
    /// </summary>
    private readonly RayHit[] _hits = new RayHit[64];
    [NotScene] private OrbitalCamSettings _settings = new();
    [NotScene] private Body? _target;
    [NotScene] private VehicleController? _vehicle;
    [NotScene] private InteriorObjects? _interiorObjects;
    [NotScene] private IRoadHud? hud;
    private ICamState? _state;
    private Vector3[] _pivots = [];
    private CamOrientationData _camOrientation;
    private CamTransformData _transformData;
    private Vector3 _cameraTarget, _cameraPosition;
    /// <summary>
    /// _useLerpInTick is off during a reset, _canUpdate is off during a quest dialog, and _useSpeed
    /// comes on some time after a change of view.
    /// </summary>
    private bool _useLerpInTick = true, _canUpdate = true, _useSpeed, _isBackward, _showSwitchCameraMsg;
    /// <summary>
    /// The first is the timer that turns _useSpeed on, the second the subscription to Mode.
    /// </summary>
    private IDisposable? _switchCamDispose, _disposable;

    /// <summary>
    /// Set it through SwitchCamMode, which also cares for the finger, the cabin and the field of
    /// view. Setting the value it already has tells nobody, so no new state is made.
    /// </summary>
    public ReactiveProperty<CamMode> Mode { get; } = new(CamMode.Default);

    public Camera? CurrentCamera { get; private set; }

    /// <summary>Draws the inside of the cabin.</summary>
    public Camera? SalonCamera { get; private set; }

    public AudioListener? CameraListener => _cameraListener;

    public bool Initialized { get; private set; }

    private bool IsTowing => _vehicle is { trailer.attached: true };

    private bool CanMove => _canUpdate && !Pause.IsPaused;

    public void SetMeshRenderersAndColliders(VehicleController vehicleController, InteriorObjects interiorObjects) =>
        (_vehicle, _interiorObjects, _target) = (vehicleController, interiorObjects, vehicleController.vehicleRigidbody);

    /// <summary>The road screen takes the truck over. Without it there is no view.</summary>
    public void Init(IRoadHud? uiGame)
    {
        // A second Init must drop the first subscription, or each change of mode would build its
        // state twice.
        _disposable?.Dispose();
        // Settings, pivots and cameras must be there before the subscription, because subscribing
        // calls MakeState at once with the current mode. The message flag is cleared first for the
        // same reason.
        Initialize();
        (hud, _showSwitchCameraMsg) = (uiGame, false);
        _disposable = Mode.Subscribe(MakeState);
        SwitchSilently(CamMode.Default);
    }

    /// <summary>For who has not asked for another view: the screen says nothing about it.</summary>
    public void SwitchSilently(CamMode camMode)
    {
        // The message is shown from within MakeState, while the mode is being set, so the flag has
        // to be down around the whole call.
        _showSwitchCameraMsg = false;
        SwitchCamMode(camMode);
        _showSwitchCameraMsg = true;
    }

    /// <summary>
    /// Wraps in both directions: from 0 a step of -1 gives -1, then 3; from 3 a step of 1 gives 0.
    /// The added 4 is needed because % keeps the sign in C#.
    /// </summary>
    public CamMode SwitchCamModeIncrement(int indexInc) => SwitchCamMode((CamMode)((((int)Mode.Value + indexInc) % 4 + 4) % 4));

    public CamMode SwitchCamMode(CamMode camMode)
    {
        // A swipe, its hold and the speed timer belong to the old view and must not reach into the
        // new one.
        ResetOrbitInput();
        EndHold();
        _switchCamDispose?.Dispose();
        // Taken from the state that is about to be replaced. Before the first state there is none,
        // and the field of view is left as it is.
        var camera = _state?.GetCamera();
        // Values outside the four modes fall back to Default. If the value changes, MakeState runs
        // inside this assignment, so the lines below already meet the new state.
        Mode.Value = camMode is CamMode.Free or CamMode.Cockpit or CamMode.Parking ? camMode : CamMode.Default;
        _useSpeed = false;
        _interiorObjects?.SetActiveSalon(Mode.Value == CamMode.Cockpit);
        AddCameraToggle?.SetAdditionalCameraActive(Mode.Value == CamMode.Cockpit);
        if (camera != null) camera.FieldOfView = Mode.Value is CamMode.Cockpit or CamMode.Parking ? NearFieldOfView : OutsideFieldOfView;
        // The free view goes on from the side on which the last view stood, and _useSpeed stays
        // off in it.
        if (Mode.Value == CamMode.Free) KeepOrientation();
        else
        {
            if (Mode.Value == CamMode.Cockpit) _transformData.TruckFreeCameraOrientation = default;
            // Gives the camera time to reach its new place before speed has a say: one second for
            // parking, three for the others.
            _switchCamDispose = Clocks.Scaled.After(Mode.Value == CamMode.Parking ? 1 : 3, () => _useSpeed = true);
        }
        _vehicle?.TruckSound?.SetCamMode(camMode);
        return Mode.Value;
    }

    /// <summary>Looks straight ahead again, in the cockpit only.</summary>
    public void CamToDefault()
    {
        if (Mode.Value != CamMode.Cockpit || _state is not CockpitState cockpit) return;
        cockpit.ResetView(ref _transformData);
        // Shows the turn at once instead of waiting for the next late update. SwipeEndProcess then
        // drops what is left of the swipe and starts the hold.
        Transform.Rotation = _transformData.CurrentRotation;
        SwipeEndProcess();
    }

    /// <summary>After a jump of the truck: the camera is there at once, without flying after it.</summary>
    public void SetDefaultCameraPosition()
    {
        // Without easing the states go straight to their goals. It is turned on again after the
        // loop.
        _useLerpInTick = false;
        // The mode stays the same, so the state is kept, but input, timer, cabin and field of view
        // are set up afresh.
        SwitchCamMode(Mode.Value);
        for (var i = 0; i < LongestReset; i++)
        {
            // One pass starts from the place the last one left, so it repeats until a pass moves
            // the camera less than a metre, ten times at most.
            var before = Transform.Position;
            CamToDefault();
            SwipeEndProcess();
            // SwipeEndProcess has just started a hold, and under a hold the states would not turn
            // to the truck.
            EndHold();
            (_isBackward, _useSpeed, _camManualControl) = (false, false, false);
            TickState();
            EaseState();
            PlaceCamera();
            if (Vector3.Distance(before, Transform.Position) < SettledMetres) break;
        }
        _useLerpInTick = true;
    }

    public void ManualUpdate()
    {
        if (!Enabled) return;
        // Input that comes in while the camera may not move is thrown away, so that it does not
        // jump afterwards.
        if (CanMove) TickState(); else ResetOrbitInput();
    }

    public void ManualLateUpdate()
    {
        if (!Enabled) return;
        if (!CanMove) { ResetOrbitInput(); return; }
        // Takes a share of the queued swipe, about a third in a frame of 1/60 second, which
        // smooths the finger at any frame rate.
        var step = MotionMath.ConsumeOrbit(ref _pendingOrbit, Time.Delta);
        (X, Y) = (step.X, step.Y);
        EaseState();
        PlaceCamera();
        // The swipe ends when the finger is up and the queue is empty, so the last movement still
        // plays out before the hold begins.
        if (_orbitReleased && _pendingOrbit.LengthSquared() < 0.000025f) SwipeEndProcess();
    }

    /// <summary>For an owner that eases the view with the physics.</summary>
    public void ManualFixedUpdate()
    {
        if (CanMove) EaseState(); else ResetOrbitInput();
    }

    protected override void OnStart() => Initialize();

    protected override void OnEnable()
    {
        ListenToFingers();
        ListenToQuests();
    }

    protected override void OnDisable()
    {
        // With the listeners gone, the end of a swipe or pinch would not be heard, so both are
        // ended here.
        ResetOrbitInput();
        EndHold();
        _twoFingers = false;
        _switchCamDispose?.Dispose();
        LeaveFingers();
        LeaveQuests();
    }

    protected override void OnDestroy() => _disposable?.Dispose();

    private void Initialize()
    {
        // Init and OnStart both come here, in either order; the first does the work.
        if (Initialized) return;
        Initialized = true;
        _target ??= _vehicle?.vehicleRigidbody;
        // Without the asset the defaults of the settings class are used.
        _settings = Resources.Load<OrbitalCamSettings>(OrbitalCamSettings.fileName) ?? new();
        (_transformData.CurrentRotation, _transformData.CurrentZoom, _transformData.Offset) = (_target?.Transform.Rotation ?? Quaternion.Identity, 0.5f, default);
        // Read once: moving a target later does not move the pivot.
        _pivots = [.. CamTargets.Select(t => t.Transform.LocalPosition)];
        CurrentCamera = Get<Camera>();
        SalonCamera = Transform.Children.FirstOrDefault()?.Object.Get<Camera>();
        // A trailer wants another distance than the one that was chosen without it.
        Observable.EveryValueChanged(this, static c => c.IsTowing).Subscribe(_ => _transformData.CurrentZoom = 0.5f).AddTo(this);
    }

    private void MakeState(CamMode mode)
    {
        // Without a truck the last state stays, or none, and the frame methods then do nothing.
        if (_vehicle == null || _target == null) return;
        var (all, math, towing) = (_settings.States, _settings.MathData, IsTowing);
        (_state, var key) = mode switch
        {
            CamMode.Free => (new FreeState(_target, math, towing ? all.Trailer : all.Default, _pivots, all, CurrentCamera), "camera_3v_free"),
            CamMode.Cockpit => (new CockpitState(_target, math, all.Cockpit, _pivots, all, CurrentCamera), "camera_1v_free"),
            CamMode.Parking => (new ParkingState(_target, math, towing ? all.ParkingTrailer : all.Parking, _pivots, all, CurrentCamera), "camera_3v_top"),
            _ => ((ICamState)new DefaultState(_target, math, towing ? all.Trailer : all.Default, _pivots, all, CurrentCamera), "camera_3v_fix"),
        };
        foreach (var eye in new[] { CurrentCamera, SalonCamera })
            if (eye != null) eye.SeesFlares = mode != CamMode.Cockpit;
        if (_showSwitchCameraMsg) hud?.SwitchCam(mode, key);
    }

    private void TickState() => _state?.Tick(_camManualControl, _vehicle!.Speed, IsTowing, ref _transformData, _useLerpInTick);

    private void EaseState() => _state?.FixedTick(_camManualControl, ref _transformData, _useSpeed, _useLerpInTick);

    private void PlaceCamera()
    {
        if (_state == null || !_target.Exists()) return;
        if (Mode.Value == CamMode.Cockpit) ShowWholeCabin();
        // Must be set before LateTick, where the cockpit turns it into a look into the curve.
        _transformData.AngleSteering = _vehicle!.steering.Angle;
        _state.LateTick(_camManualControl, ref _camOrientation, X, Y, ref _transformData, _onDelay, ref _isBackward, IsTowing, _hits, ref _cameraPosition, ref _cameraTarget, _useLerpInTick);
        // In the cockpit the view leans with the truck; outside it looks at the target with the
        // world's up, so the horizon stays level.
        Transform.Pose = new Pose(_cameraPosition, Mode.Value == CamMode.Cockpit ? _transformData.CurrentRotation : Turn.Look(_cameraTarget - _cameraPosition, Vector3.UnitY));
    }

    /// <summary>A narrower window keeps the width of the view and sees more above and below.</summary>
    private void ShowWholeCabin()
    {
        // Widens half the angle by its tangent. At 4:3 the factor is 1.33, which turns 58 degrees
        // into about 73; at 16:9 or wider it stays 58, and near a square window the limit of 90 is
        // reached.
        var half = MathF.Tan(NearFieldOfView * MathF.PI / 360) * MathF.Max(1, CabinAspect / CurrentCamera!.Aspect);
        var angle = MathF.Min(TallestFieldOfView, MathF.Atan(half) * 360 / MathF.PI);
        CurrentCamera.FieldOfView = angle;
        if (SalonCamera != null) SalonCamera.FieldOfView = angle;
    }

    /// <summary>Remembers from which side of the truck the camera looks.</summary>
    private void KeepOrientation()
    {
        // Camera minus truck minus the fixed orientation leaves what the player has added. A
        // camera at yaw 10 and a truck at 350 give -340, which OneTurn makes 20.
        var kept = Turn.ToEuler(_transformData.CurrentRotation) - Turn.ToEuler(_target?.Transform.Rotation ?? Quaternion.Identity) - _transformData.Orientation;
        // Uphill the truck's pitch is just below a whole turn.
        _transformData.TruckFreeCameraOrientation = new(OneTurn(kept.X), OneTurn(kept.Y), OneTurn(kept.Z));
    }

    private static float OneTurn(float angle) => angle > 180 ? angle - 360 : angle < -180 ? angle + 360 : angle;
}
