/*
 * Stops a vehicle from driving by switching off its driving and detection components and its
 * wheels; nothing is destroyed, so callers can go on using the VehicleController they hold.
 */
using Haulvane.Engine;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Truck;

/// <summary>Turns a vehicle into something that only stands there.</summary>
internal static class Showpiece
{
    public static void Make(SceneObject vehicle)
    {
        TruckCreater.ComponentRemover<VehicleController>(vehicle);
        TruckCreater.ComponentRemover<CenterOfMass>(vehicle);
        TruckCreater.ComponentRemover<SpawnBoundsChecker>(vehicle);
        TruckCreater.ComponentRemover<CollisionHandler>(vehicle);
        TruckCreater.ComponentRemover<InteriorObjects>(vehicle);
        TruckCreater.ComponentRemover<GroundDetection>(vehicle);
        TruckCreater.ComponentRemover<VehicleBlinker>(vehicle);
        TruckCreater.ComponentRemover<TrailerObjects>(vehicle);
        TruckCreater.ComponentChildRemover<WheelController>(vehicle);
        // Kinematic bodies ignore gravity and forces, so the vehicle stays put although its wheels
        // no longer work.
        foreach (var body in vehicle.AllInChildren<Body>()) body.Kinematic = true;
    }
}
