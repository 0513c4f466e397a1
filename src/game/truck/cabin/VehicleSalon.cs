using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>The cabin as the driver sees it.</summary>
public sealed class VehicleSalon : Component
{
    /// <summary>The steering wheel; it turns with the road wheels.</summary>
    public Collider? SteeringWheelCollider;

    [NotScene] public VehicleController? VehicleController;
    [NotScene] public CameraChanger? CameraChanger;

    public void SetVehicle(VehicleController vehicleController, CameraChanger cameraChanger)
    {
        (VehicleController, CameraChanger) = (vehicleController, cameraChanger);
        if (SteeringWheelCollider != null) vehicleController.steering.AddSteeringWheel(SteeringWheelCollider.Object);
    }
}
