using Haulvane.Engine;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Tests;

/// <summary>A road without a screen over it: gives each truck its view, and C changes it.</summary>
public sealed class BareRoadHud : Component, IRoadHud
{
    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;

    /// <summary>What the player was told about his view.</summary>
    public List<string> Said { get; } = [];

    public bool isGasHold => false;
    public bool isBrakeHold => false;
    public void UnHoldGas() { }
    public void UnHoldBrake() { }
    public void ActivateDeactivateGasHold(bool isActive) { }
    public void ActivateDeactivateBrakeHold(bool isActive) { }
    public void SwitchCam(CamMode mode, string newCam) => Said.Add(newCam);

    protected override void OnStart()
    {
        // Without any window the road counts as the one on top.
        CurrentWindow.UpdateWindow();
        _vehicleChanger.CurrentVehicle.Subscribe(truck => truck?.CameraChanger?.cam?.Init(this)).AddTo(this);
    }

    protected override void OnFrame() { if (Input.Pressed(Key.C)) _vehicleChanger.CurrentVehicle.Value?.CameraChanger?.NextCamera(); }
}
