/*
 * Shows one button for whichever kind of place the controller reports, with a text, a plate and an
 * icon of its own. Each EnterPointListener overload only describes how its kind looks; Enter keeps
 * that description as _setLook, applies it and shows the button, or hides it when the place is
 * null. Because the description is kept and not just its result, the button can be drawn again
 * whenever the language changes.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Quests;

/// <summary>Leads from the road into the place where the truck stands. It takes the place of the button for deliveries.</summary>
public sealed class UIWorldPointEnterButton : BaseShowable
{
    public UIMissionController? _UIMissionController;
    public UiLabel? Text;
    public ButtonLook? PlateImage;
    public Sprite? BluePlateSprite, GreenPlateSprite;
    public UiImage? ResourceImage;
    public Sprite? FuelResourceSprite, EnergyResourceSprite, DurabilityResourceSprite, GarageSprite, GarageSpriteBuy, LicenseSprite, CustomsSprite, TruckStopSprite;

    /// <summary>
    /// Holds the last place entered, and stays when the button hides. It is null until the first
    /// place, and SetLook then does nothing.
    /// </summary>
    private Action? _setLook;

    /// <summary>
    /// A resource_id other than 1, 2 or 3 leaves the icon as it is.
    /// </summary>
    public void EnterPointListener(WorldPoint<RecoveryPointTemplate>? point) => Enter(point, p => Set(
        Localization.GetText(p.enter_waypoint_text), BluePlateSprite, p.resource_id switch { 1 => FuelResourceSprite, 2 => EnergyResourceSprite, 3 => DurabilityResourceSprite, _ => ResourceImage!.Sprite }));

    public void EnterPointListener(WorldPoint<LicensePointTemplate>? point) => Enter(point, p => Set(Localization.GetText(p.title, true), BluePlateSprite, LicenseSprite));

    public void EnterPointListener(WorldPoint<MultiResourceRestoreTemplate>? point) => Enter(point, p => Set(Localization.GetText(p.title, true), BluePlateSprite, TruckStopSprite));

    public void EnterPointListener(WorldPoint<CustomsPointTemplate>? point) => Enter(point, p =>
    {
        // The sign names the world of the linked post, not the one the truck is in. With no world
        // found, the name is left empty.
        var world = PatchTemplates.Instance.GetPatch(CustomsPointsTemplates.Instance.GetTemplate(p.linked_custom_id)?.patch_id ?? 0);
        Set(Localization.Join($"{Localization.GetText("customs.to", true)} {Localization.InCapitals(world?.PatchName ?? "")}"), BluePlateSprite, CustomsSprite);
    });

    public void EnterPointListener(WorldPoint<GaragePointTemplate>? point) => Enter(point, p =>
    {
        // Ownership is asked each time the look is drawn, not once on arrival, so a garage bought
        // in between changes its text, plate and icon at the next SetLook.
        var isOwned = PlayerGarage.HasGarage(p);
        Set(Localization.GetText(isOwned ? "map.btn.lobby" : "point.garage.buy", true), isOwned ? BluePlateSprite : GreenPlateSprite, isOwned ? GarageSprite : GarageSpriteBuy);
    });

    public void SetText(string text) => Text!.Text = text;

    /// <summary>The other button comes back by itself when the place is left.</summary>
    public override void BeforeShow()
    {
        if (QuestsData.WayPoint.Value > 0 && _UIMissionController?.PanelMissionTakeEnd is { } other && other.Exists()) other.Object.SetActive(false);
    }

    protected override void OnEnable()
    {
        Localization.instance.UpdateLanguage.Add(SetLook);
        // While disabled the button hears of no language change, so it has to catch up here.
        SetLook();
    }

    protected override void OnDisable() => Localization.instance.UpdateLanguage.Remove(SetLook);

    private void Enter<T>(WorldPoint<T>? point, Action<T> set) where T : WorldPointTemplate
    {
        if (point == null) { Hide(); return; }
        _setLook = () => set(point.PointTemplate);
        SetLook();
        Show();
    }

    private void SetLook() => _setLook?.Invoke();

    private void Set(string text, Sprite? plate, Sprite? icon)
    {
        SetText(text);
        PlateImage!.Plain = plate;
        ResourceImage!.Sprite = icon;
    }
}
