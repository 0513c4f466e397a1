/*
 * Fills the plate from a truck's template and, if the player owns it, from his own data on it.
 * ShowInfo keeps both, so that Show and a change of language can draw the same truck again through
 * UpdateWindow. Two serial disposables hold the subscriptions to level and units: a new one ends
 * the one before. Hiding ends them too but keeps the truck, which OnDestroy lets go.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Garage;

/// <summary>The plate about a truck: maker, name, rank and wheelbase.</summary>
public sealed class UILobbyTruckInfo : UIWindow
{
    public UiLabel? _modelText, LevelName, LevelCount, _chassiText;
    public UiImage? _icon;
    public UIPanelMove? UIPanelMove;
    private readonly SerialDisposable TruckLevelDisposable = new(), byUnits = new();
    [NotScene] private TruckTemplate? _curreTruckTemplate;
    [NotScene] private PlayerTruckInfo? _currentPlayerTruckInfo;

    public void ShowInfo(TruckTemplate truckTemplate, PlayerTruckInfo? playerTruckInfo)
    {
        (_curreTruckTemplate, _currentPlayerTruckInfo) = (truckTemplate, playerTruckInfo);
        // Removed before it is added, because ShowInfo runs again for another truck and from
        // UpdateWindow itself; otherwise the handlers would pile up.
        Localization.instance.UpdateLanguage.Remove(UpdateWindow);
        Localization.instance.UpdateLanguage.Add(UpdateWindow);
        _modelText!.Text = Localization.GetText(truckTemplate.title);
        _icon!.Replacement = Icons.Load("UI/TrucksLogo/" + truckTemplate.brand_logo);
        // The value handed over is ignored: it just prompts the text to be fetched again. An
        // unknown wheelbase leaves the label blank.
        byUnits.Disposable = SettingsData.Scale.Subscribe(_ => _chassiText!.Text = WheelBaseTemplates.Instance.GetBase(truckTemplate.wheelbase)?.GetText() ?? "");
        LevelName!.Text = Localization.GetText("truck.rank");
        // For a truck not owned this assigns null, which also stops the level of the truck shown
        // before from writing into the label.
        TruckLevelDisposable.Disposable = playerTruckInfo?.Level.Subscribe(ShowLevel);
        if (playerTruckInfo == null)
        {
            ShowLevel(truckTemplate.start_level);
            Utility.SetUIAlpha(Object, 1);
        }
        UIPanelMove!.Show();
    }

    /// <summary>What it told last, brought up to date.</summary>
    public override void Show() { if (_curreTruckTemplate != null) UpdateWindow(); else UIPanelMove!.Show(); }

    public override void Hide()
    {
        UIPanelMove!.Hide();
        StopListening();
    }

    public void QuickHide()
    {
        Object.SetActive(false);
        UIPanelMove!.SetHide();
        StopListening();
    }

    protected override void OnDestroy()
    {
        StopListening();
        TruckLevelDisposable.Dispose();
        byUnits.Dispose();
        (_curreTruckTemplate, _currentPlayerTruckInfo) = (null, null);
    }

    private void UpdateWindow() { if (_curreTruckTemplate != null) ShowInfo(_curreTruckTemplate, _currentPlayerTruckInfo); }

    private void ShowLevel(int level)
    {
        var most = _curreTruckTemplate!.max_level;
        // A level above the highest is shown as the highest: 12 with a max_level of 10 reads
        // 10/10.
        LevelCount!.Text = $"{Math.Min(level, most)}<size=24><alpha=#AA>/{most}</size>";
    }

    private void StopListening()
    {
        Localization.instance.UpdateLanguage.Remove(UpdateWindow);
        (TruckLevelDisposable.Disposable, byUnits.Disposable) = (null, null);
    }
}
