using Haulvane.Engine;
using Haulvane.Game.Core;
using Pellmark.Publisher;

namespace Haulvane.Game.UI;

/// <summary>All settings. Each acts at once, and is stored when the window closes, however that comes about.</summary>
public sealed class UISettingsWindow : ManagedShowable
{
    public UiButton? _closeButton;
    public UiSettingsSoundController? _soundController;
    public UiSettingsLanguageController? _languageController;
    public UiSettingsGraphicsController? _graphicsController;

    /// <summary>Its first page is where the window opens.</summary>
    public Choice? _uiCommonTab;

    /// <summary>Where the way to the publisher's other games stands, and the key that it looks like.</summary>
    public SceneObject? _catalogPlace, _catalogTemplate;

    public UiButton? CloseButton => _closeButton;

    public void Init()
    {
        (Type, IsUseBlackout) = (CurrentWindow.WindowType.SETTINGS, true);
        _graphicsController!.Init(false);
        PellmarkCatalog.Bottom(PellmarkCatalog.CreateButton(_catalogTemplate, _catalogPlace!.Transform, "haulvane",
            static () => Localization.instance.Lang == Localization.LocalizationLanguage.RU ? "ru" : "en", TruckTunefoldOverlay.Open, "settings"), 56);
        Hide();
    }

    /// <summary>The window itself turns back to its first page without a sound.</summary>
    public void ClickTab() => AudioSoundsController.Instance.PlayClick1("settings. tab");

    public void Close()
    {
        Hide();
        TruckAnalytics.Instance.LogEvent("SETTINGS_PAGE_CLOSED");
        TruckAnalytics.Instance.SettingsControlSelected(false);
        TruckAnalytics.Instance.SettingsSoundSelected();
    }

    public override void BeforeShow()
    {
        base.BeforeShow();
        _soundController!.ShowSettings();
        _languageController!.SetLanguage();
        _graphicsController!.Showsettings();
        _uiCommonTab!.Chosen = 0;
        TruckAnalytics.Instance.LogEvent("SETTINGS_PAGE_VIEWED");
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        if (IsShown) SettingsData.BinSerialize();
    }
}

/// <summary>The few things worth choosing before the first drive.</summary>
public sealed class UISettingsWindowBeforeGame : ManagedShowable
{
    private const string _isShowPath = "SettingsBeforeGameShown";

    public UiSettingsGraphicsController? _graphicsController;
    public UiSettingsLanguageController? _languageController;

    public static bool IsSettingsBeforeGameShown() => Preferences.GetInt(_isShowPath) != 0;

    public void Init()
    {
        // Whoever greets the driver meanwhile only covers it.
        (Type, IsUseBlackout, IsStack) = (CurrentWindow.WindowType.SETTINGS, true, true);
        _graphicsController!.Init(true);
    }

    /// <summary>Another quality is put on behind the loading screen, and the window goes with it.</summary>
    public void Close()
    {
        if (!_graphicsController!.SetDelayQuality()) { Hide(); return; }
        _graphicsController.SwitchGraphicsCompleted += Finish;
    }

    public override void BeforeShow()
    {
        base.BeforeShow();
        _languageController!.SetLanguage();
        _graphicsController!.Showsettings();
        Preferences.SetInt(_isShowPath, 1);
        Preferences.Save();
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        if (IsShown) SettingsData.BinSerialize();
    }

    private void Finish()
    {
        _graphicsController!.SwitchGraphicsCompleted -= Finish;
        Hide();
        TruckAnalytics.Instance.SettingsControlSelected(true);
    }
}
