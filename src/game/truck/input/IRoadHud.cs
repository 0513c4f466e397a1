namespace Haulvane.Game.Truck;

/// <summary>What the controls and the camera use of the road screen.</summary>
public interface IRoadHud
{
    /// <summary>A pedal stays down after the finger has left it.</summary>
    bool isGasHold { get; }
    bool isBrakeHold { get; }
    void UnHoldGas();
    void UnHoldBrake();
    void ActivateDeactivateGasHold(bool isActive);
    void ActivateDeactivateBrakeHold(bool isActive);

    /// <summary>The camera looks from elsewhere now; the key names its text.</summary>
    void SwitchCam(CamMode mode, string newCam);
}
