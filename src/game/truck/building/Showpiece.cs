using Haulvane.Engine;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Truck;

/// <summary>Turns a vehicle into something that only stands there.</summary>
internal static class Showpiece
{
    public static void Make(SceneObject vehicle)
    {
        foreach (var component in vehicle.All<Component>())
            if (component is VehicleController or CenterOfMass or SpawnBoundsChecker or CollisionHandler or InteriorObjects or GroundDetection or VehicleBlinker or TrailerObjects)
                component.Enabled = false;
        foreach (var wheel in vehicle.AllInChildren<WheelController>()) wheel.Enabled = false;
        foreach (var body in vehicle.AllInChildren<Body>()) body.Kinematic = true;
    }
}
