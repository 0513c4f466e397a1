using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.World;

namespace Haulvane.Game.Truck;

/// <summary>A truck or trailer of the player. It does nothing by itself: the vehicle changer steps the truck, then its trailer.</summary>
public sealed partial class VehicleController : Vehicle
{
    private const int SoundFrames = 20;

    /// <summary>Where the driver's eyes are; set in the model.</summary>
    public SceneObject? SalonPoint;

    /// <summary>Brings the visible parts; every model carries one.</summary>
    public VehicleQualityController? vehicleQualityController;

    [NotScene] public CollisionHandler? CollisionHandler;
    [NotScene] public CameraChanger? CameraChanger;

    /// <summary>Only the truck on the road has a voice.</summary>
    [NotScene] public AudioTruckSound? TruckSound;
    [NotScene] public AudioWheelSound?[]? WheelSounds;
    [NotScene] public VehicleSalon? VehicleSalon;
    [NotScene] public ObjectStabilizator? SalonStabilizator;

    /// <summary>The row that the truck was built from.</summary>
    [NotScene] public TruckTemplate? Template;

    [NotScene] private TurnMarker? _turnMarker;

    private int framesSinceSound;

    /// <summary>Brings engine, lamps and bodies of truck and trailer to life, or lays them to rest.</summary>
    public override bool Active
    {
        get => active;
        set
        {
            var was = active;
            active = value;
            if (was == value) return;
            if (value) WakeUp(); else Suspend();
            if (TrailerVC is { } towed) towed.Active = value;
        }
    }

    public float Speed => MathF.Abs(forwardVelocity);

    public float SpeedKPH => Speed * 3.6f;

    /// <summary>The trailer behind this truck.</summary>
    public VehicleController? TrailerVC => trailer.trailerVC.Exists() ? trailer.trailerVC as VehicleController : null;

    /// <summary>Loads the visible parts and ties wheels and lamps to them.</summary>
    public void Initialize(string truckName, string salonName)
    {
        if (vehicleQualityController == null) throw NotUsable(truckName);
        vehicleQualityController.Initialize(truckName, salonName);
        vehicleQualityController.CabineController()?.SetConnectedBody(vehicleRigidbody);
        wheels.Clear();
        for (var i = 0; i < axles.Count; i++)
        {
            if (vehicleQualityController.WheelPhysicPairByAxle(i) == null) throw NotUsable(truckName);
            axles[i].Initialize(this, i);
            if (axles[i].leftWheel is { } left) wheels.Add(left);
            if (axles[i].rightWheel is { } right) wheels.Add(right);
        }
        InitializeEffects();
        trailer.vc = this;
    }

    /// <summary>Again after the exterior was exchanged: its lamps are others now.</summary>
    public void InitializeEffects()
    {
        if (vehicleQualityController?.ExteriorController() is { } exterior) effects.lights = exterior.lights;
        effects.useSkidmarks = effects.useSurfaceParticles = SettingsData.Quality.Value == SettingsData.Qualities.High;
        effects.Initialize(this);
    }

    /// <summary>Starts the engine, and the trailer's with it: a trailer whose engine rests stays locked.</summary>
    public void StartEngine()
    {
        engine.Start();
        TrailerVC?.engine.Start();
    }

    public void StopEngine()
    {
        engine.Stop();
        TrailerVC?.engine.Stop();
    }

    /// <summary>At rest, with the truck's weight on its springs and nothing that lets it drift.</summary>
    public void ActivatePhysics()
    {
        foreach (var body in Bodies()) Rest(body, false, Locked);
    }

    public void SuspendPhysics()
    {
        foreach (var body in Bodies()) Rest(body, true, Freeze.None);
    }

    /// <summary>Hides the truck and all that belongs to it, but not the camera that looks at the scene.</summary>
    public void SetActiveView(bool value)
    {
        Active = value;
        foreach (var child in Transform.Children.ToArray()) child.Object.SetActive(value);
        TrailerVC?.Object.SetActive(value);
        CameraChanger?.Object.SetActive(true);
    }

    /// <summary>False while half of the wheels hang in the air.</summary>
    public bool IsGrounded()
    {
        var inTheAir = 0;
        foreach (var w in wheels) if (!w.IsGrounded) inTheAir++;
        return wheels.Count == 0 || inTheAir < Math.Max(wheels.Count / 2, 1);
    }

    /// <summary>Wheels straight, and no guide left over from before.</summary>
    public void ResetValue()
    {
        steering.Angle = 0;
        steering.AdjustGeometry();
        SalonStabilizator?.ForceSetTargetRotation();
        _turnMarker?.HideQuick();
    }

    protected override void OnWake()
    {
        LinkParts();
        CollisionHandler = Get<CollisionHandler>();
        brakes.frictionTorque = 500;
        if (!active) SuspendPhysics();
    }

    protected override void OnFrame()
    {
        if (TruckSound == null || ++framesSinceSound < SoundFrames) return;
        framesSinceSound = 0;
        TruckSound.Tick(this);
    }

    protected override void OnDestroy()
    {
        effects.Destroy();
        Objects.Destroy(_turnMarker.Exists() ? _turnMarker.Object : null);
    }

    protected override (WheelController? Left, WheelController? Right) WheelsOfAxle(int index) =>
        vehicleQualityController?.WheelPhysicPairByAxle(index) is { } pair ? (pair.wheelLeft, pair.wheelRight) : base.WheelsOfAxle(index);

    private static InvalidOperationException NotUsable(string truckName) => new($"В грузовике {truckName} не определен VehicleQualityController");

    private static void Rest(Body body, bool kinematic, Freeze freeze)
    {
        body.Velocity = body.AngularVelocity = default;
        body.Kinematic = kinematic;
        body.Freeze = freeze;
    }

    private IEnumerable<Body> Bodies()
    {
        yield return vehicleRigidbody;
        if (CabineBody is { } cabin) yield return cabin;
    }

    private Body? CabineBody => vehicleQualityController?.CabineController()?.CabineRigidbody;

    private void WakeUp()
    {
        engine.Start();
        effects.lights.enabled = true;
        foreach (var w in wheels) w.wheelController.brakeTorque = 0;
        ActivatePhysics();
    }

    private void Suspend()
    {
        engine.Stop();
        effects.lights.enabled = false;
        foreach (var w in wheels) w.SetBrakeIntensity(0.2f);
        SuspendPhysics();
    }
}
