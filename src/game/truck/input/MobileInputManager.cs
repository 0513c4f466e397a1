/*
 * Collects pedals, keys and the chosen way of steering, and writes them to the input of the
 * current truck. Pedal methods, called from the screen or by ReadKeys, only set two stored
 * intensities, which stay until another call changes them. OnFrame then steers, reads the keys,
 * copies the intensities to the truck, stops the throttle if the engine is off and warns of
 * contradictory input. The road screen is told of each pedal change so that its held state
 * matches.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Truck;

/// <summary>Turns keys, pedals and on-screen wheels into what the driver does, every frame.</summary>
public sealed partial class MobileInputManager : Component
{
    private const float _doubleTapTime = 0.25f, HapticPause = 0.1f, SoftBrake = 0.5f, HalfTilt = 0.5f;

    /// <summary>Implements <see cref="IRoadHud"/>; may be absent.</summary>
    public Component? _uiGameWindow;
    public ControllerPosition? _controllerPosition;
    public ControllerInputTypeVisual? _ControllerInputTypeVisual;
    public SteeringWheel? steeringWheel;
    public SteeringWheelSimple? steeringWheelSimple;
    public ArrowManager? arrowManager;

    /// <summary>Starts hidden; shown to a truck that is stuck.</summary>
    public SceneObject? BtnEvacuation;

    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;
    [NotScene] public float AccelerationSensitivity = 2;

    private readonly KeyboardController keyboard = new();
    /// <summary>
    /// The first runs from 1, full throttle, to -1, full brake; the second is the handbrake, 0 when
    /// released.
    /// </summary>
    private float _verticalIntensivity, _handBrakeIntensivity;
    /// <summary>
    /// The pedal tapped last, or None once the time for a second tap is over.
    /// </summary>
    private InputControl _doubleTapDetect;
    private IDisposable? _doubleTapDispose, _hapticDisposables;
    private bool _hapticIsBlock;

    private IRoadHud? Hud => _uiGameWindow as IRoadHud;

    /// <summary>
    /// Null also for a truck that has been destroyed, so callers need one check only.
    /// </summary>
    private VehicleController? Truck => _vehicleChanger?.CurrentVehicle.Value is { } truck && truck.Exists() ? truck : null;

    public void ThrottleDown()
    {
        DoubleTapProcess(InputControl.Gas);
        Accelerate();
    }

    public void ThrottleUp()
    {
        // While the pedal is held by the screen, lifting the finger changes nothing and the
        // throttle stays at 1.
        if (Hud?.isGasHold == true) return;
        _verticalIntensivity = 0;
        Hud?.ActivateDeactivateGasHold(false);
    }

    public void BrakeDown()
    {
        BrakeDownProcess(SoftBrake);
        // Comes after the soft brake: a double tap asks for full braking in DoubleTap, which a
        // later call with 0.5 would undo.
        DoubleTapProcess(InputControl.Brake);
    }

    public void BrakeDownProcess(float brakeIntensivity)
    {
        ReleaseHolds();
        Hud?.ActivateDeactivateBrakeHold(true);
        Hud?.ActivateDeactivateGasHold(false);
        _verticalIntensivity = -brakeIntensivity;
    }

    public void BrakeUp()
    {
        if (Hud?.isBrakeHold == true) return;
        _verticalIntensivity = 0;
        Hud?.ActivateDeactivateBrakeHold(false);
    }

    public void HandBrakeDown()
    {
        AudioSoundsController.Instance.PlayClickPanel();
        HandBrakeDownProcess(1);
    }

    public void HandBrakeUp() => HandBrakeDownProcess(0);

    /// <summary>
    /// Pressing and releasing both come through here, so each of them also zeroes throttle and
    /// brake and ends any hold.
    /// </summary>
    public void HandBrakeDownProcess(float handBrakeIntensivity)
    {
        (_verticalIntensivity, _handBrakeIntensivity) = (0, handBrakeIntensivity);
        ReleaseHolds();
        Hud?.ActivateDeactivateGasHold(false);
        Hud?.ActivateDeactivateBrakeHold(false);
    }

    /// <summary>Two quick taps on one pedal are told to everybody.</summary>
    public void DoubleTapProcess(InputControl input)
    {
        // A timer left from an earlier tap would otherwise clear the pedal that is remembered now.
        _doubleTapDispose?.Dispose();
        if (input == _doubleTapDetect)
        {
            // The pair is used up. Taps at 0, 0.2 and 0.4 s make one double tap, and the third
            // counts as a first tap again.
            _doubleTapDetect = InputControl.None;
            WorldEvents.DoubleTapRaise(input);
            return;
        }
        _doubleTapDetect = input;
        _doubleTapDispose = Clocks.Scaled.After(_doubleTapTime, () => _doubleTapDetect = InputControl.None);
    }

    /// <summary>
    /// Raises the brake from 0.5 to 1; a double tap on the gas has no effect here.
    /// </summary>
    public void DoubleTap(EventDoubleTapOccure e) { if (e.sender == InputControl.Brake) BrakeDownProcess(1); }

    public void ChangeCamera()
    {
        AudioSoundsController.Instance.PlayClick1("change camera");
        Truck?.CameraChanger?.NextCamera();
    }

    public void ForceUpdateInput()
    {
        if (Truck is not { } truck) return;
        truck.input.vertical = _verticalIntensivity;
        truck.input.Handbrake = _handBrakeIntensivity;
    }

    public void WarpToStartPoint() => _vehicleChanger.WarpToStartPoint();

    public void NextVehicle() => _vehicleChanger.NextVehicle();

    public void HapticLightImpact()
    {
        // The warning asks for a pulse in every frame that it lasts; this lets one through per 0.1
        // s.
        if (_hapticIsBlock) return;
        _hapticIsBlock = true;
        Input.Haptic(0.3f);
        _hapticDisposables = Clocks.Scaled.After(HapticPause, () => _hapticIsBlock = false);
    }

    protected override void OnEnable()
    {
        AccelerationSensitivity = PhysicsConfig.Instance.ControllAccelerationSensitivity;
        Events.instance.AddListener<EventDoubleTapOccure>(DoubleTap);
    }

    protected override void OnStart()
    {
        if (steeringWheel == null) return;
        steeringWheel.returnToCenterSpeed = PhysicsConfig.Instance.ControllSteeringReturnSpeed;
        steeringWheel.rotationSpeed = PhysicsConfig.Instance.ControllSteeringRotationSpeed;
    }

    protected override void OnDisable()
    {
        _hapticDisposables?.Dispose();
        // The disposed timer can no longer lift the block, so without this line the pulses would
        // stay off after the component is enabled again.
        _hapticIsBlock = false;
        Events.instance.RemoveListener<EventDoubleTapOccure>(DoubleTap);
    }

    protected override void OnFrame()
    {
        if (Truck is not { } truck) return;
        UpdateSteering(truck.input);
        ReadKeys();
        // Comes after ReadKeys, so that keys count in the same frame, and before the engine check,
        // whose limit it would otherwise overwrite.
        ForceUpdateInput();
        // Without an engine the truck still brakes.
        if (!truck.engine.IsRunning) truck.input.vertical = MathF.Min(truck.input.Vertical, 0);
        WarnOfContradiction(truck);
    }

    private void UpdateSteering(InputStates input)
    {
        var type = SettingsData.InputType.Value;
        if (_ControllerInputTypeVisual is { Object.Active: true }) _ControllerInputTypeVisual.SetInputType(type);
        arrowManager?.Object.SetActive(type == InputType.ArrowsControl);
        steeringWheel?.Object.SetActive(type == InputType.SteeringWheel);
        steeringWheelSimple?.Object.SetActive(type == InputType.SteeringSimple);
        if (type == InputType.Accelerometer) _controllerPosition?.SetBreakLeft(); else _controllerPosition?.SetBreakRight();
        // Whatever is chosen for the pointer, the keys steer too.
        keyboard.KeyboardControl();
        // Right gives 1, left -1, and both together 0.
        var side = (keyboard.isPressedRight ? 1 : 0) - (keyboard.isPressedLeft ? 1 : 0);
        if (steeringWheel != null) steeringWheel.keys = side;
        if (steeringWheelSimple != null) steeringWheelSimple.keys = side;
        // A missing control gives null, and the truck keeps its last steering value. Tilt has no
        // control of its own: with a tilt of 0.1, the right key down and a sensitivity of 2, the
        // result is (0.1 + 0.5) * 2 = 1.2.
        float? steered = type switch
        {
            InputType.ArrowsControl => arrowManager?.GetClampedValue(),
            InputType.SteeringWheel => steeringWheel?.GetClampedValue(),
            InputType.SteeringSimple => steeringWheelSimple?.GetClampedValue(),
            _ => (Input.Tilt.X + side * HalfTilt) * AccelerationSensitivity,
        };
        if (steered is { } value) input.horizontal = value;
        else if (type != InputType.ArrowsControl) Log.Warning("Steering Wheel is selected as input but no Steering Wheel has been assigned.");
    }

    /// <summary>
    /// Who changes from one pedal to the other often has both down for a moment: the one that stays down counts. What went down comes first, since
    /// a key may come up again within the same frame.
    /// </summary>
    private void ReadKeys()
    {
        // Each pedal has two keys, and it counts as released only when neither is held any more.
        var (gas, brake) = (Input.Held(Key.W) || Input.Held(Key.Up), Input.Held(Key.S) || Input.Held(Key.Down));
        if (Input.Pressed(Key.W) || Input.Pressed(Key.Up)) ThrottleDown();
        if (Input.Pressed(Key.S) || Input.Pressed(Key.Down)) BrakeDown();
        // With the gas let go while the brake is held, soft braking takes over only if throttle
        // was still applied. A value already negative stays, so full braking from a double tap is
        // not cut to 0.5.
        if ((Input.Released(Key.W) || Input.Released(Key.Up)) && !gas)
        {
            if (!brake) ThrottleUp();
            else if (_verticalIntensivity > 0) BrakeDownProcess(SoftBrake);
        }
        if ((Input.Released(Key.S) || Input.Released(Key.Down)) && !brake)
        {
            BrakeUp();
            // BrakeUp has just set the intensity to 0, so a gas key still held must apply the
            // throttle again. Accelerate is called directly, since this is no new tap.
            if (gas) Accelerate();
        }
    }

    private void Accelerate()
    {
        ReleaseHolds();
        Hud?.ActivateDeactivateBrakeHold(false);
        _verticalIntensivity = 1;
        Hud?.ActivateDeactivateGasHold(true);
    }

    private void WarnOfContradiction(VehicleController truck)
    {
        var (gear, vertical) = (truck.transmission.Gear, truck.input.Vertical);
        // In neutral no direction can be contradicted, and even the handbrake gives no pulse.
        if (gear == 0) return;
        // Pulses for the handbrake in gear, or for a strong pedal against the gear: -1 in a
        // forward gear or 1 in reverse. Soft braking at 0.5 stays below the limit of 0.6.
        if (truck.input.Handbrake > 0 || MathF.Abs(vertical) > 0.6f && vertical >= 0 != gear > 0) HapticLightImpact();
    }

    /// <summary>
    /// Each new pedal action starts with this; a hold left on would make ThrottleUp or BrakeUp
    /// return early and keep the pedal down.
    /// </summary>
    private void ReleaseHolds()
    {
        Hud?.UnHoldGas();
        Hud?.UnHoldBrake();
    }
}
