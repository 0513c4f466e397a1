/*
 * Lets the player look through the worlds on offer while the large map is open. UIPatchUnitsList
 * fills its rows and reports a choice through Chosen, which the panel ties to ShowPatch; that
 * loads the map, moves it to the garages and covers it with BlockWindow if the world is not open
 * to the player. StartHide slides the panel out, closeWindow then leads to Hide, and BeforeHide
 * undoes what BeforeShow changed and loads the present world again.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.UI;

namespace Haulvane.Game.Map;

/// <summary>Looks at the maps of other worlds, for the garages there. Closing it brings back the map of the world where the truck is.</summary>
public sealed class UIMapPatchesPanel : BaseShowable
{
    private const float Margin = 24;

    public UIMapController? MapController;
    public UIPanelMove? PanelMove;
    public UIPatchUnitsList? PatchesList;
    public SceneObject? MapBottomButtons;
    public UIMapDescription? MapDescription;
    public UIBlockWindow? BlockWindow;

    public override void BeforeShow()
    {
        if (IsShown) return;
        MapBottomButtons!.SetActive(false);
        // Keeps the marker window clear of this panel: its width and a margin are reported as
        // taken on the left until BeforeHide sets them back to 0.
        MapController!._markerWindowManager!._window!.TakenLeft = Get<UiRect>()!.SizeDelta.X + Margin;
        PanelMove!.Show();
        // Must be set before FillList, which chooses the present world at once and so calls
        // ShowPatch while the panel is still opening.
        PatchesList!.Chosen = ShowPatch;
        PatchesList.FillList();
    }

    /// <summary>Gone as soon as the panel has slid out.</summary>
    public void StartHide()
    {
        AudioSoundsController.Instance.PlayClick1("map worlds close");
        PanelMove!.Hide();
    }

    public override void BeforeHide()
    {
        if (!IsShown) return;
        PanelMove!.SetHide();
        BlockWindow!.HideWindow();
        MapBottomButtons!.SetActive(true);
        MapController!._markerWindowManager!._window!.TakenLeft = 0;
        MapController._UIMapMarkersManager!.PatchChanged(false);
        // Without a present world there is nothing to go back to, and the map last looked at stays
        // loaded.
        if (WorldInfo.GetCurrentPatch() is not { } world) return;
        MapController.LoadPatch(world.id);
        MapDescription!.SetPatch(world);
    }

    public void ShowPatch(PatchTemplate world)
    {
        MapController!.LoadPatch(world.id);
        // LoadPatch comes before PatchChanged, which looks for garages among the markers that are
        // there.
        MapDescription!.SetPatch(world);
        MapController._mapMarkersManager!.MoveMapToAverageGaragePos();
        MapController._UIMapMarkersManager!.PatchChanged(true);
        // The first match wins. An owned garage or the truck's own world leaves the map free, even
        // if the campaign has not unlocked it; next a locked world names its requirement; an
        // unlocked one without a garage asks the player to buy one.
        if (PlayerGarage.HasGarageInPatch(world.id) || world.id == (int)WorldInfo.CurrentPatch) BlockWindow!.HideWindow();
        else if (!RegionCampaign.IsUnlocked(world.title)) BlockWindow!.Show(world.PatchName, RegionCampaign.Requirement(world.title));
        else BlockWindow!.Show(Localization.GetText("map.patch.no_garage"), $"{Localization.InCapitals(world.PatchName)}\n{Localization.GetText("map.patch.buy_garage")}");
    }

    protected override void OnWake() => PanelMove!.closeWindow += Hide;
}

/// <summary>All worlds that are on offer, the present one chosen at first.</summary>
public sealed class UIPatchUnitsList : Component
{
    public UIPatchUnit? PatchTemplate;

    [NotScene] public Action<PatchTemplate>? Chosen;
    [NotScene] private UiRows<UIPatchUnit>? rows;

    [field: NotScene] public UIPatchUnit? CurrentPatch { get; private set; }

    public void FillList()
    {
        rows ??= new(PatchTemplate!, row => row.Button!.OnClick(() => Choose(row)));
        rows.Show(PatchTemplates.Instance.Templates.Where(p => p.show_in_shop), (row, world) => row.Init(world));
        // Rows are kept between openings, so the same row may be chosen again. Without this reset
        // Choose would return early and Chosen would not be called.
        CurrentPatch = null;
        // If the present world is not on offer, no row is chosen and no map is loaded from here.
        if (rows.Shown.FirstOrDefault(r => r.Template!.id == (int)WorldInfo.CurrentPatch) is { } current) Choose(current);
    }

    private void Choose(UIPatchUnit unit)
    {
        if (CurrentPatch == unit) return;
        CurrentPatch = unit;
        foreach (var row in rows!.Shown) row.SetAlpha(row == unit);
        Chosen?.Invoke(unit.Template!);
    }
}

/// <summary>One world: where the truck is, open with a garage, or closed.</summary>
public sealed class UIPatchUnit : Component
{
    private const float Faded = 0.8f;

    public UiButton? Button;
    public UiImage? Plate, FlagImage, StatusImage;
    public UiLabel? PatchName;
    public UiGroup? CanvasGroup;
    public Sprite? Plain, Chosen, SelectedSprite, LockedSprite, AvailableSprite;

    [field: NotScene] public PatchTemplate? Template { get; private set; }
    public bool Blocked { get; private set; }

    public void Init(PatchTemplate patch)
    {
        Template = patch;
        (FlagImage!.Sprite, PatchName!.Text) = (patch.GetIcon(), patch.PatchName);
        // The truck's own world is no exception here: without a garage it shows SelectedSprite but
        // still counts as blocked, and fades when it is not chosen.
        Blocked = !PlayerGarage.HasGarageInPatch(patch.id) || !RegionCampaign.IsUnlocked(patch.title);
        StatusImage!.Sprite = patch.id == (int)WorldInfo.CurrentPatch ? SelectedSprite : Blocked ? LockedSprite : AvailableSprite;
        // Comes after Blocked is set, because SetAlpha reads it.
        SetAlpha(false);
    }

    public void SetAlpha(bool active)
    {
        Plate!.Sprite = active ? Chosen : Plain;
        CanvasGroup!.Opacity = active || !Blocked ? 1 : Faded;
    }
}
