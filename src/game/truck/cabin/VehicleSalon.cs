/*
 * Turns taps and touches in the cabin into panel events and the horn, and switches mirrors and
 * instruments along with itself. SetVehicle supplies the truck and the cameras; while there is no
 * camera changer, touches hit nothing. OnEnable and OnDisable add and remove the same gesture
 * handlers, so both must be changed together. IsSteeringWheelPressed ties the touch that starts
 * the horn to whatever ends it.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>The cabin as the driver sees it. Only on while he does: its instruments, mirrors and touches rest with it.</summary>
public sealed class VehicleSalon : Component
{
    private const float PanelReach = 100, WheelReach = 10;
    private const int Solid = 2000, AboveBlackOut = 3001;

    /// <summary>The steering wheel; it turns with the road wheels, and touched it sounds the horn.</summary>
    public Collider? SteeringWheelCollider;

    public Collider? ResourcesPanelFuel, ResourcesPanelEnergy, ResourcesPanelDamage, NavigatorCollider;
    public SalonMirrorsCamera? MirrorsCamera;

    /// <summary>Canvases that lie on the dashboard.</summary>
    public SceneObject[] Instruments = [];

    /// <summary>Darkens the cabin, so that only what shines is seen.</summary>
    public SceneObject? FTUEBlackOut;
    public Material[] ShineMaterials = [];

    [NotScene] public VehicleController? VehicleController;
    [NotScene] public CameraChanger? CameraChanger;

    [field: NotScene] public event Action? NavigatorPressed, ResourcedPressedFuel, ResourcedPressedEnergy, ResourcedPressedDamage;

    public bool IsSteeringWheelPressed { get; private set; }

    public void SetVehicle(VehicleController vehicleController, CameraChanger cameraChanger)
    {
        (VehicleController, CameraChanger) = (vehicleController, cameraChanger);
        if (SteeringWheelCollider != null) vehicleController.steering.AddSteeringWheel(SteeringWheelCollider.Object);
        MirrorsCamera?.Instantiate(cameraChanger);
        // Instantiate can light the cameras at once through the quality setting. This puts them
        // out until the mirrors' own late step decides.
        MirrorsCamera?.SwitchOffCams();
    }

    public void SetActiveBlackOut(bool value)
    {
        FTUEBlackOut?.SetActive(value);
        // The later queue draws these materials over the darkening. Switching it off sets the
        // solid queue, not the one a material had before.
        foreach (var material in ShineMaterials) material.Queue = value ? AboveBlackOut : Solid;
    }

    public void SignalEnd()
    {
        // Touch end, swipe start and disabling all lead here; the flag lets the first of them stop
        // the horn and the rest pass.
        if (!IsSteeringWheelPressed) return;
        IsSteeringWheelPressed = false;
        VehicleController?.TruckSound?.HornStop();
    }

    protected override void OnEnable()
    {
        Gestures.Tap += On_SimpleTap;
        Gestures.TouchStart += On_TouchStart;
        Gestures.TouchEnd += On_TouchUp;
        // A swipe that begins on the wheel lets go of the horn as well.
        Gestures.SwipeStart += On_TouchUp;
        Switch(true);
    }

    protected override void OnDisable()
    {
        Gestures.Tap -= On_SimpleTap;
        Gestures.TouchStart -= On_TouchStart;
        Gestures.TouchEnd -= On_TouchUp;
        Gestures.SwipeStart -= On_TouchUp;
        // The touch handlers are gone by now, so a held horn would otherwise sound on.
        SignalEnd();
        MirrorsCamera?.SwitchOffCams();
        Switch(false);
    }

    private void Switch(bool on)
    {
        // Sets off the mirrors' own OnEnable or OnDisable, which take up or drop the quality
        // setting.
        if (MirrorsCamera != null) MirrorsCamera.Enabled = on;
        foreach (var canvas in Instruments) canvas.SetActive(on);
    }

    private void On_SimpleTap(Gesture gesture)
    {
        if (gesture.IsOverInterface || Under(CameraChanger?.cam?.AddCameraToggle?.AdditionalCamera, gesture.Position, PanelReach) is not { } hit) return;
        // The hit is not null here, so a panel that isn't assigned can't match it.
        if (hit == ResourcesPanelFuel) ResourcedPressedFuel?.Invoke();
        else if (hit == ResourcesPanelEnergy) ResourcedPressedEnergy?.Invoke();
        else if (hit == ResourcesPanelDamage) ResourcedPressedDamage?.Invoke();
        else if (hit == NavigatorCollider) NavigatorPressed?.Invoke();
    }

    private void On_TouchStart(Gesture gesture)
    {
        // The wheel must be checked for null: a ray that misses also gives null, and the
        // comparison below would take the two for a match.
        if (IsSteeringWheelPressed || gesture.IsOverInterface || SteeringWheelCollider == null) return;
        if (Under(CameraChanger?.cam?.SalonCamera, gesture.Position, WheelReach) != SteeringWheelCollider) return;
        IsSteeringWheelPressed = true;
        VehicleController?.TruckSound?.HornPlay();
    }

    private void On_TouchUp(Gesture gesture) => SignalEnd();

    private static Collider? Under(Camera? camera, Vector2 pixel, float reach)
    {
        if (camera is not { IsRunning: true }) return null;
        var (origin, direction) = camera.ScreenToRay(pixel);
        // The ray meets the cabin layer alone, so nothing on another layer can catch the touch.
        return Physics.Ray(origin, direction, reach, 1 << Core.GameLayers.Cabin)?.Collider;
    }
}
