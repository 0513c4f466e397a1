using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.UI;

/// <summary>The small windows that many screens ask for.</summary>
public sealed class UIPopupController : Component
{
    public UIInsufficientlyWindow? _uiInsufficientlyWindow;
    public UIRateUsWindow? _uiRateUsWindow;

    public static UIPopupController? Instance { get; private set; }

    public void ShowInsufficientlyWindow(CurrencyType currencyType, string fromWindow) => _uiInsufficientlyWindow!.Show(currencyType, fromWindow);
    public void ShowInsufficientlyWindow(string title, string info) => _uiInsufficientlyWindow!.Show(title, info);
    public void HideInsufficientlyWindow() => _uiInsufficientlyWindow!.HideWidthAnimation();

    protected override void OnStart()
    {
        Instance = this;
        _uiInsufficientlyWindow!.Hide();
        (UIHooks.ShowInsufficientFunds, UIHooks.OfferRating) = (ShowInsufficientlyWindow, _uiRateUsWindow!.Show);
    }

    protected override void OnDestroy()
    {
        if (Instance != this) return;
        (Instance, UIHooks.ShowInsufficientFunds, UIHooks.OfferRating) = (null, null, null);
    }
}

/// <summary>Who can't pay goes straight to the bank. It also says in a popup why something is not to be had.</summary>
public sealed class UIInsufficientlyWindow : BaseShowable
{
    public UIPopupWindow? _uiPopupWindow;
    public UiLabel? _titleText, _infoText;
    private CurrencyType _currentType = CurrencyType.None;
    private string _fromWindow = "";

    /// <param name="fromWindow">The screen that asked, for the analytics.</param>
    public void Show(CurrencyType currencyType, string fromWindow)
    {
        (_currentType, _fromWindow) = (currencyType, fromWindow);
        OpenStore();
    }

    public void Show(string title, string info)
    {
        (_titleText!.Text, _infoText!.Text, _fromWindow) = (Localization.InCapitals(title), info, "");
        Show();
        _uiPopupWindow!.Show();
    }

    /// <summary>On the page of the currency that is missing.</summary>
    public void OpenStore()
    {
        var soft = _currentType == CurrencyType.Soft;
        UIHooks.Open(UIHooks.OpenBank is { } open ? () => open(soft ? CurrencyType.Soft : CurrencyType.Hard) : null, "maintopbar.bank");
        TruckAnalytics.Instance.LogEvent("BANK_PAGE_OPEN", ("from", (soft ? "soft" : "hard") + "_insufficiently"), ("from_window", _fromWindow));
        Hide();
    }

    public void HideWidthAnimation()
    {
        _uiPopupWindow!.Hide();
        _fromWindow = "";
    }

    public void ClickClose()
    {
        AudioSoundsController.Instance.PlayClick1("Popup");
        HideWidthAnimation();
    }
}

/// <summary>Asks for a few kind words in the store, until the player has gone there.</summary>
public sealed class UIRateUsWindow : Component
{
    private const string CanShowKey = "RateUsCanShow";
    private string _rateUrl = "";

    public static bool canShow
    {
        get => Preferences.GetInt(CanShowKey, 1) == 1;
        private set
        {
            Preferences.SetInt(CanShowKey, value ? 1 : 0);
            Preferences.Save();
        }
    }

    /// <summary>Not in a build that no store sells.</summary>
    public void Show()
    {
        _rateUrl = BuildSettings.Get.GetStoreUrl();
        if (canShow && _rateUrl.Length > 0) Object.SetActive(true);
    }

    public void Hide() => Object.SetActive(false);

    public void ClickClose() => Hide();

    public void ClickRate()
    {
        Platform.OpenLink(_rateUrl);
        canShow = false;
        Hide();
    }
}
