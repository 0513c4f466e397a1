using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Game.UI;

/// <summary>Lights the keys of the road screen for what the truck is being told, be it by pointer, keyboard or a held pedal.</summary>
public sealed class DrivingLights : Component
{
    public UIGameWindow? Window;
    public MobileInputManager? Controls;
    public ButtonLook? Gas, Brake, HandBrake, Left, Right, GasHold, BrakeHold;

    protected override void OnFrame()
    {
        if (Window == null || Window._vehicleChanger?.CurrentVehicle.Value is not { } truck || !truck.Exists()) return;
        Light(Gas, truck.input.vertical > 0);
        Light(Brake, truck.input.vertical < 0);
        Light(HandBrake, truck.input.handbrake > 0);
        Light(GasHold, Window.isGasHold);
        Light(BrakeHold, Window.isBrakeHold);
        if (Controls?.arrowManager is not { } arrows) return;
        Light(Left, arrows.Keyboard.isPressedLeft);
        Light(Right, arrows.Keyboard.isPressedRight);
    }

    private static void Light(ButtonLook? key, bool on) { if (key != null) key.Fixed = on ? ButtonState.Pressed : null; }
}
