namespace Haulvane.Engine;

/// <summary>What the driver does. Truck and coupled trailer share one object.</summary>
public sealed class InputStates
{
    /// <summary>-1 to 1, right positive.</summary>
    public float horizontal;

    /// <summary>Above 0 drives, below 0 brakes, and reverses from a standstill.</summary>
    public float vertical;

    public float clutch;
    public float handbrake;
    public bool shiftUp, shiftDown;
    public bool leftBlinker, rightBlinker, hazardLights;
    public bool lowBeamLights, fullBeamLights;
    public bool horn;

    /// <summary>The vehicle that is driven.</summary>
    [NotScene] public Vehicle? vc;

    /// <summary>These three read 0 while the vehicle is not active.</summary>
    public float Horizontal => IsDriven ? horizontal : 0;

    public float Vertical => IsDriven ? vertical : 0;

    public float Handbrake { get => IsDriven ? handbrake : 0; set => handbrake = Math.Clamp(value, 0, 1); }

    private bool IsDriven => vc is { Active: true };
}
