/*
 * Makes the three pedals and the two hold keys, and ties their presses to the input manager and
 * the game window. The build runs Make, which places the pieces and sets up BrakePlace; Wire must
 * come later, since it reads components off the built keys. Gas and brake each get their hold key
 * as a latch, while the handbrake has none. The brake and its hold key share a panel, so that they
 * move together.
 */
using Haulvane.Engine;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>Gas, brake and handbrake. While a pedal is down, a key above it offers to keep it there.</summary>
internal sealed class Pedals : Piece
{
    private readonly Pedal gas = new(5) { Name = "Gas", Place = Place.OnScreen(1160, 576, 96, 120, Edge.BottomRight), Parts = [new HoldWires()] };
    private readonly Pedal brake = new(4) { Name = "Brake", Place = Place.Hung(Edge.Bottom, 0, 0, 96, 96), Parts = [new HoldWires()] };
    private readonly GlassKey handBrake = new("handbrake") { Name = "Handbrake", Place = Place.OnScreen(976, 632, 64, 64, Edge.BottomRight), Parts = [new HoldWires()] };
    private readonly Button gasHold = HoldKey("Hold gas", Place.OnScreen(1160, 512, 96, 52, Edge.BottomRight));
    /// <summary>
    /// In the panel the brake takes the lowest 96 and this key starts at 108, which leaves 12
    /// between them; it ends at 160, the panel's height.
    /// </summary>
    private readonly Button brakeHold = HoldKey("Hold brake", Place.Hung(Edge.Bottom, 0, 108, 96, 52));

    public UiLabel GasHoldText => gasHold.Get<UiLabel>();
    public UiLabel BrakeHoldText => brakeHold.Get<UiLabel>();

    /// <summary>The brake goes to the left when nothing else is needed there.</summary>
    public ControllerPosition BrakePlace { get; } = new() { _placeRight = new(-176, 24), _placeLeft = new(72, 24) };

    public void Wire(MobileInputManager controls, UIGameWindow window, DrivingLights lights)
    {
        Hold(gas, controls.ThrottleDown, controls.ThrottleUp);
        Hold(brake, controls.BrakeDown, controls.BrakeUp);
        Hold(handBrake, controls.HandBrakeDown, controls.HandBrakeUp);
        gasHold.Get<UiButton>().Wired.To(window.HoldGas);
        brakeHold.Get<UiButton>().Wired.To(window.HoldBrake);
        (gas.Get<HoldWires>().Latch, brake.Get<HoldWires>().Latch) = (gasHold.Get<UiButton>(), brakeHold.Get<UiButton>());
        (lights.Gas, lights.Brake, lights.HandBrake) = (Look(gas), Look(brake), Look(handBrake));
        (lights.GasHold, lights.BrakeHold) = (Look(gasHold), Look(brakeHold));
    }

    protected override void Make(SceneObject o)
    {
        var brakePanel = new Piece { Name = "Brake panel", Place = Place.OnScreen(1056, 536, 96, 160, Edge.BottomRight), Children = [brake, brakeHold] };
        foreach (var piece in new[] { handBrake, brakePanel, gas, gasHold }) piece.Build(o.Transform);
        // With the pivot at the middle of the lower edge, the panel stands at x = 1056 + 48 =
        // 1104, which is 176 left of 1280, and its bottom at 536 + 160 = 696 is 24 above 720:
        // hence _placeRight. In _placeLeft, 72 is a margin of 24 plus half the width.
        var panel = brakePanel.Object.Get<UiRect>()!;
        (panel.Pivot, panel.Anchored) = (new(0.5f, 0), BrakePlace._placeRight);
        BrakePlace._panelBreak = panel;
        o.Add(BrakePlace);
    }

    private static Button HoldKey(string name, Place place) => new(Words.Capitals("label.hold")) { Name = name, Place = place, IsHidden = true };

    private static ButtonLook Look(Piece key) => key.Get<ButtonLook>();

    private static void Hold(Piece key, Action pressed, Action released)
    {
        key.Get<HoldWires>().Pressed.To(pressed);
        key.Get<HoldWires>().Released.To(released);
    }
}
