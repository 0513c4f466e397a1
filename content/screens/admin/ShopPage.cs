/*
 * Describes the page for what the player owns: trucks, trailers, supplies and upgrades. Most cards
 * follow one pattern, a searchable list that selects something and keys that act on the selection,
 * with the controller serving as both list handler and key handler. The upgrades card differs in
 * that two lists feed one separate component.
 */
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.UI;
using static Haulvane.Content.Screens.AdminPieces;

namespace Haulvane.Content.Screens;

/// <summary>Trucks, trailers, upgrades and supplies.</summary>
internal static class ShopPage
{
    public static Piece Make(UIAdminWindow window) => Page("ShopPage",
        [Vehicles("Trucks", window, new UIAdminTrucks(), l => l.ClickAddTruck), Active(window)],
        [Vehicles("Trailers", window, new UIAdminTrailers(), l => l.ClickAddTrailer), Items(window)],
        [Upgrades(window), TrailerLevels(window)]);

    /// <summary>
    /// Trucks and trailers share everything but the method that adds one, so the caller passes a
    /// selector for it, such as l =&gt; l.ClickAddTruck. The name is both the card's title and the
    /// name of its search pair. The level keys are passed as buttons, but "Add" and "Delete" as
    /// objects.
    /// </summary>
    private static Piece Vehicles<T>(string name, UIAdminWindow window, T logic, Func<T, Action> add) where T : OwnedVehicles => Card(name, p =>
    {
        (logic._uiAdminWindow, logic._currentText, logic._btnAddLevel, logic._btnSubLevel) = (window, p.Get<UiLabel>("Now"), p.Get<UiButton>("Level +"), p.Get<UiButton>("Level -"));
        (logic._btnAdd, logic._btnDelete) = (p.Get<UiButton>("Add").Object, p.Get<UiButton>("Delete").Object);
        p.Press("Level +", logic.ClickAddLevel);
        p.Press("Level -", logic.ClickSubstractLevel);
        p.Press("Add", add(logic));
        p.Press("Delete", logic.ClickDelete);
        return [p.Searches(logic, name)];
    }, [.. Search(name), Note("Now"), Across(Key("Level +"), Key("Level -")), Across(Key("Add"), Key("Delete"))]);

    private static Piece Active(UIAdminWindow window) => Card("Active truck", p => [p.Searches(new UIAdminTrucksSwitch { _uiAdminWindow = window }, "Active")], Search("Active"));

    private static Piece Items(UIAdminWindow window) => Card("Supplies", p =>
    {
        // The amount field starts at "1", so the keys have a number to work with before anybody
        // types.
        var logic = p.Searches(new UIAdminResourcesItem { _uiAdminWindow = window, _currentText = p.Get<UiLabel>("Now"), _ItemsCount = p.Get<UiTextField>("Amount") }, "Supplies");
        p.Press("+", logic.ClickAdd);
        p.Press("-", logic.ClickSubstract);
        return [logic];
    }, [.. Search("Supplies"), Note("Now"), Across(Field("Amount", "1"), Key("+"), Key("-"))]);

    private static Piece Upgrades(UIAdminWindow window) => Card("Upgrades", p =>
    {
        // Both lists point to this component, so it has to exist before them. It in turn holds
        // only the part list. Trucks are listed above parts on the card although they are
        // connected second.
        var logic = new UIAdminImprovement { _uiAdminWindow = window };
        var parts = p.Searches(new TruckDetailDropdown { _uiAdminImprovement = logic }, "Part");
        var trucks = p.Searches(new TruckDropdownImprovements { _uiAdminImprovement = logic }, "Truck");
        logic._truckDetailDropdown = parts;
        p.Press("Take out", logic.DeleteImprovement);
        p.Press("Take out all", logic.DeleteAllImprovements);
        return [logic, parts, trucks];
    }, [.. Search("Truck"), .. Search("Part"), Across(Key("Take out"), Key("Take out all"))]);

    private static Piece TrailerLevels(UIAdminWindow window) => Card("Trailer levels", p =>
    {
        var logic = new UIAdminTrailersUpgrade
        {
            _uiAdminWindow = window, _currentText = p.Get<UiLabel>("Now"), _btnAddLevel = p.Get<UiButton>("+"), _btnSubLevel = p.Get<UiButton>("-"), _btnDelete = p.Get<UiButton>("Delete").Object,
        };
        p.Press("+", logic.ClickAddLevel);
        p.Press("-", logic.ClickSubstractLevel);
        p.Press("Delete", logic.ClickDelete);
        // The search pair is called "Levels", unlike the card's title; Searches goes by the name
        // given to Search.
        return [p.Searches(logic, "Levels")];
    }, [.. Search("Levels"), Note("Now"), Across(Key("+"), Key("-"), Key("Delete"))]);
}
