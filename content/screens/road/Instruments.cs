/*
 * Builds the board, the round dial and a separate light key for the cabin view, and gives their
 * images and labels to the dashboard, the resources panel and the gear lever. Make does this
 * binding while the piece is built; Link comes afterwards, when the game window exists, and ties
 * the lever and the cabin view's component to it. Parts are looked up by name, so the names given
 * to pieces must match the strings used here.
 */
using Haulvane.Engine;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The board below the road: switches, the round instrument with the gear lever, and what is left of the supplies.</summary>
internal sealed class Instruments : Piece
{
    private readonly UITransmission lever = new();

    public UIDashboard Dashboard { get; } = new();

    /// <summary>The driver's view has instruments of its own; only the key for the lights stays, in another place.</summary>
    public ControllerCameraModeVisual DriversView { get; } = new();

    public void Link(UIGameWindow window) => (lever._uiGameWindow, window._controllerVisual) = (window, DriversView);

    protected override void Make(SceneObject o)
    {
        IconKey Switch(string icon, int place) => new(icon) { Name = icon, Place = Place.At(8 + place * 60, 0, 60, 64), IconSize = 32 };
        IconKey lights = Switch("lights-low", 0), cruise = Switch("cruise", 1), wipers = Switch("wipers", 2);
        // Built beside the board and not in it, because the board is listed below among the panels
        // disabled in the cabin view and would take this key with it.
        var cabinLights = new IconKey("lights-low") { Name = "Lights in the cabin", Place = Place.OnScreen(312, 632, 64, 64, Edge.BottomLeft), Plate = "glass", IconSize = 32, IsHidden = true };
        var board = new Piece
        {
            Name = "Board", Place = Place.OnScreen(340, 632, 600, 64, Edge.Bottom), Plate = "glass",
            Children = [lights, cruise, wipers, new SupplyGauge("energy") { Place = Supply(0) }, new SupplyGauge("durability") { Place = Supply(1) }, new SupplyGauge("fuel") { Place = Supply(2) }],
        };
        var dial = new Dial { Name = "Dial", Place = Place.OnScreen(534, 550, Dial.Width, Dial.Height, Edge.Bottom), Arc = 0.024f };
        foreach (var piece in new Piece[] { board, dial, cabinLights }) piece.Build(o.Transform);
        DriversView._disabledPanelsInCocpit = [board.Object, dial.Object];

        board.Object.Add(new UIResourcesPanel
        {
            EnergyIndicator = board.Get<UIDashboardResourceIndicator>("energy"), DamageIndicator = board.Get<UIDashboardResourceIndicator>("durability"),
            FuelIndicator = board.Get<UIDashboardResourceIndicator>("fuel"),
        });
        Wire(dial, Key(lights), Key(cruise), Key(wipers), Key(cabinLights));
        o.Add(Dashboard);
        o.Add(DriversView);
        // The items keep the order P, R, N, D; a change to the string changes the place of the
        // gears in the list.
        lever._items = [.. "PRND".Select(gear => LeverPlace(dial, gear))];
        o.Add(lever);
    }

    /// <summary>
    /// Gives 409, 470 and 531. The last gauge ends at 592 on a board 600 wide, which leaves the
    /// same margin of 8 that the first switch has on the left.
    /// </summary>
    private static Place Supply(int place) => Place.At(409 + place * 61, 0, 61, 64);

    private static UiButton Key(Piece piece) => piece.Get<UiButton>();

    private void Wire(Dial dial, UiButton lights, UiButton cruise, UiButton wipers, UiButton cabinLights)
    {
        var d = Dashboard;
        (d._headlightImage, d._headlightImageFirstPerson, d._ccImage, d._wipersImage) = (lights, cabinLights, cruise, wipers);
        (d._headlightDefault, d._headlightActive) = (Skin.Icon("lights-low"), Skin.Icon("lights-full"));
        (d._speedText1, d._speedText2, d._speedText3) = (dial.Get<UiLabel>("Digit 1"), dial.Get<UiLabel>("Digit 2"), dial.Get<UiLabel>("Digit 3"));
        (d._scaleText, d._rpmImage, d._speedTransform) = (dial.Get<UiLabel>("Unit"), dial.Get<UiImage>("Arc"), dial.Get<UiRect>("Needle").Object);
        (d._speedActiveColor, d._speedInactiveColor) = (Palette.Chalk, Palette.Chalk.Fade(0.25f));
        // Pointing at a key or selecting it leaves its colour as it is, since the three states
        // share the dashboard's normal colour.
        foreach (var key in new[] { lights, cabinLights, cruise, wipers }) key.Normal = key.Highlighted = key.Selected = d._normalColor;
        // Both light keys call the same method, so the headlights answer alike in either view.
        lights.Wired.To(d.ClickHeadlight);
        cabinLights.Wired.To(d.ClickHeadlight);
        cruise.Wired.To(d.ClickCC);
        wipers.Wired.To(d.ClickWipers);
    }

    private static UITransmissionItem LeverPlace(Dial dial, char gear)
    {
        // For gear P the dial must hold parts named "Lit P", "Text P" and "P"; the item is added
        // to the object of the last.
        var item = new UITransmissionItem { _backImage = dial.Get<UiImage>("Lit " + gear), _text = dial.Get<UiLabel>("Text " + gear), _activeColor = Palette.Ink, _inactiveColor = Palette.Chalk };
        dial.Get<UiRect>(gear.ToString()).Object.Add(item);
        return item;
    }
}

/// <summary>A sign with a bar below it; leads to what fills the bar.</summary>
internal sealed class SupplyGauge(string icon) : Piece
{
    protected override void Make(SceneObject o)
    {
        // Instruments finds the indicator by this name, for example "energy"; its initializer
        // there sets only the place.
        o.Name = icon;
        var bar = new GaugeBar { Name = "Bar", Place = Place.Hung(Edge.Bottom, 0, 12, 53, 10) };
        new IconKey(icon) { Name = "Key" }.Build(o.Transform);
        var picture = o.GetInChildren<UiButton>(true)!.Target!;
        // Lifts the sign by 12 to free the lower part for the bar, which takes the heights from 12
        // to 22.
        picture.Rect.Anchored.Y = 12;
        bar.Build(o.Transform);
        // The cast throws if the key's target is some other kind of graphic than a UiImage.
        o.Add(new UIDashboardResourceIndicator { Icon = (UiImage)picture, Bar = bar.Get<UiImage>("Line") });
    }
}
