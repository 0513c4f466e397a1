namespace Haulvane.Engine;

[Serializable]
public sealed class Axle
{
    /// <summary>Set in the model, unless the owner finds them elsewhere.</summary>
    public WheelController? left, right;

    public bool steered, driven, braked = true;

    /// <summary>N per metre by which one wheel is pressed in more than the other; against leaning in bends.</summary>
    public float antiRoll = 60000;

    [NotScene] public Wheel? leftWheel, rightWheel;

    /// <summary>Takes the wheels of this axle from the vehicle.</summary>
    public void Initialize(Vehicle vc, int index)
    {
        var pair = vc.WheelsOfAxle(index);
        leftWheel = Take(vc, pair.Left);
        rightWheel = Take(vc, pair.Right);
    }

    /// <summary>Ties both wheels to each other, as the bar between them does.</summary>
    public void Update(float dt)
    {
        if (leftWheel?.wheelController is not { } l || rightWheel?.wheelController is not { } r) return;
        var force = l.isGrounded && r.isGrounded ? (l.Compression - r.Compression) * antiRoll : 0;
        (l.barForce, r.barForce) = (force, -force);
    }

    private Wheel? Take(Vehicle vc, WheelController? controller)
    {
        if (controller == null) return null;
        controller.vc = vc;
        return new Wheel(vc, this, controller);
    }
}

/// <summary>A wheel as the parts of the vehicle see it.</summary>
public sealed class Wheel(Vehicle vc, Axle axle, WheelController wheelController)
{
    public readonly Vehicle vc = vc;
    public readonly Axle axle = axle;
    public readonly WheelController wheelController = wheelController;

    public bool IsGrounded => wheelController.isGrounded;

    /// <summary>0 to 1 of the vehicle's brakes.</summary>
    public void SetBrakeIntensity(float intensity) => wheelController.brakeTorque = Math.Clamp(intensity, 0, 1) * vc.brakes.maxTorque;
}
