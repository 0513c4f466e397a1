namespace Haulvane.Engine;

/// <summary>The step of all wheels of a vehicle, and the air that it pushes.</summary>
internal static class WheelPhysics
{
    public static void Step(Vehicle vehicle, float dt)
    {
        var wheels = vehicle.wheels;
        // A vehicle that its owner holds in place may sleep; any other would stick while its engine gathers strength.
        if (vehicle.vehicleRigidbody is { Freeze: Freeze.None, Kinematic: false, State: { } state }) state.Wake();
        var power = vehicle.engine.TakePowerShare(dt);
        foreach (var w in wheels)
        {
            w.wheelController.driveTorque *= power;
            w.wheelController.FindForce(dt);
        }
        foreach (var w in wheels) w.wheelController.ApplyForce(dt);
        foreach (var w in wheels) w.wheelController.Show();
        Drag(vehicle, dt);
    }

    private static void Drag(Vehicle vehicle, float dt)
    {
        if (vehicle.vehicleRigidbody.State is not { } body || !body.Rigid.IsActive) return;
        var velocity = body.Velocity;
        if (velocity.LengthSquared() > 0.25f) body.Push(velocity * (-vehicle.airDrag * velocity.Length() * dt), body.Rigid.Position);
    }
}
