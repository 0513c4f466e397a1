/*
 * Describes the chosen garage or licence office and offers to lead the player there or, for a
 * garage, to travel at once. SetCurrentMarker has to come first, since the actions of the buttons
 * work on CurrentMarker. The target itself is kept in QuestNavigation; the panel compares the
 * point with it to decide between the keys for setting and cancelling the way.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Map;

/// <summary>A garage or a licence office of the map in short, with the ways there. A tapped sign opens its own window instead.</summary>
public sealed class UIWorldPointPanel : ManagedShowable
{
    public UiLabel? UpperLabel, LowerLabel, Label;
    public UiImage? Image;
    public UIButtonCurrency? ToLobbyButton;
    public UiButton? CalculatePathButton, CancelPathButton;
    public Sprite? AvailableGarageSprite, LicenseSprite;

    [Inject, NotScene] public QuestNavigation QuestNavigation = null!;

    [field: NotScene] public UIWorldPointMarker? CurrentMarker { get; private set; }

    public void SetCurrentMarker(UIWorldPointMarker marker)
    {
        CurrentMarker = marker;
        var point = marker.PointTemplate;
        // Done before the check of the type, so the marker and the two keys are right for other
        // kinds of point too, while the texts and picture below stay as they were.
        ShowWay(point.IsSamePlace(QuestNavigation.WorldPointTarget));
        if (point is not (GaragePointTemplate or LicensePointTemplate)) return;
        var isGarage = point is GaragePointTemplate;
        ToLobbyButton!.Object.SetActive(isGarage);
        Label!.Object.SetActive(!isGarage);
        Label.Text = Localization.GetText("point.license.info");
        UpperLabel!.Text = isGarage ? "HAULVANE" : Localization.InCapitals(WorldInfo.GetCurrentPatch()?.PatchName ?? "");
        LowerLabel!.Text = Localization.GetText(point.title);
        Image!.Sprite = isGarage ? AvailableGarageSprite : LicenseSprite;
        // The price is asked for anew with each garage shown; a licence office has no such key.
        if (isGarage) ToLobbyButton.Set(PurchasePricePolicy.GarageTeleportPrice(), Localization.GetText("map.btn.lobby", true));
    }

    public void Close() => Hide();

    public void ToLobby()
    {
        // Does nothing if no marker has been set or if it is not a garage.
        if (CurrentMarker?.PointTemplate is not GaragePointTemplate garage) return;
        // Set before the journey is invoked, so that the origin is already known when it begins.
        TruckAnalytics.Instance._LobbyTeleportFrom = LobbyTeleportFrom.Game;
        UIHooks.TravelToGarage?.Invoke(garage, true);
    }

    public void BuildPathToCurrentMarker()
    {
        AudioSoundsController.Instance.PlayAcceptPositive();
        // Replaces the target by the point of the current marker, which must not be null here.
        QuestNavigation.SetWorldPointTarget(CurrentMarker!.PointTemplate);
        Hide();
    }

    public void CancelPathToCurrentMarker()
    {
        AudioSoundsController.Instance.PlayError();
        QuestNavigation.RemoveWorldPointTarget();
        ShowWay(false);
        Hide();
    }

    protected override void OnWake()
    {
        Type = CurrentWindow.WindowType.WORLD_POINT_MAP;
        // A change in the garages could leave the panel with outdated contents, so it closes.
        PlayerGarage.UpdateGarages.Subscribe(_ => Hide()).AddTo(this);
    }

    /// <summary>
    /// Exactly one of the two keys is active at a time.
    /// </summary>
    private void ShowWay(bool isTarget)
    {
        CalculatePathButton!.Object.SetActive(!isTarget);
        CancelPathButton!.Object.SetActive(isTarget);
    }
}
