using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Admin;

/// <summary>While it is on, the truck flies where its camera looks: the pedals and the steering move it, E and Q lift and lower it.</summary>
public sealed class FlyMod : Component
{
    /// <summary>Metres a second; the second one with Shift.</summary>
    public float MoveSpeed = 30, MoveSuperSpeed = 150;
    public VehicleChanger? _vehicleChanger;

    [NotScene] private VehicleController? flown;

    protected override void OnEnable() => Take(_vehicleChanger?.CurrentVehicle.Value);

    protected override void OnDisable()
    {
        SetPhysics(true);
        flown = null;
    }

    protected override void OnFrame()
    {
        // A teleport wakes it, and another quality builds it anew.
        if (flown != null && _vehicleChanger!.CurrentVehicle.Value is { Active: true, vehicleRigidbody.Kinematic: false } truck) Take(truck);
        if (!flown.Exists() || flown.CameraChanger?.cam?.CurrentCamera is not { } eye) return;
        var way = eye.Transform.Forward * flown.input.Vertical + eye.Transform.Right * flown.input.Horizontal;
        if (Input.Held(Key.E)) way += flown.Transform.Up;
        if (Input.Held(Key.Q)) way -= flown.Transform.Up;
        flown.Transform.Position += way * (Input.Held(Key.LeftShift) ? MoveSuperSpeed : MoveSpeed) * Time.Delta;
    }

    private void Take(VehicleController? truck)
    {
        flown = truck;
        SetPhysics(false);
    }

    private void SetPhysics(bool on)
    {
        if (!flown.Exists()) return;
        flown.Enabled = on;
        foreach (var body in flown.Object.AllInChildren<Body>()) body.Kinematic = !on;
    }
}
