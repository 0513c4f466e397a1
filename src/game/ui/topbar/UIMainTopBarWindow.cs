using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.UI;

/// <summary>The bar itself. It lies outside the window stack, so showing it covers nothing.</summary>
public sealed class UIMainTopBarWindow : BaseShowable
{
    public UIMainTopBarController? _uiMainTopBarController;
    public UIPanelMove? _uiPanelMove;
    public UiCanvas? _canvas;
    public UiRect? _window;

    /// <summary>Shown only in the full form.</summary>
    public SceneObject[] _fullVersion = [];
    public List<TopButton> TopButtons = [];
    public UiButton? _shareButton;

    /// <summary>Keys and balances; ends before the disc of the music player.</summary>
    public UiRect? _headerItems;

    private const float MusicDisc = 88;
    private int _canvasSortingOrder;
    private bool _isAutoOpenDailyGifts;
    private CurrencyType counter;
    [NotScene] private TopButton? lit;

    /// <summary>What was opened from the bar, and is still open.</summary>
    [field: NotScene] public ManagedShowable? CurrentTopBarWindow { get; private set; }

    /// <summary>The key of the window that is open is lit.</summary>
    public sealed class TopButton
    {
        public WindowType Type;
        public UiButton? Button;

        /// <summary>Where two keys open the same window: the one for this money.</summary>
        public CurrencyType Currency;

        public void SetActive(bool isActive)
        {
            Button!.Interactable = !isActive;
            Button.Disabled = Palette.Amber;
        }
    }

    public void Init()
    {
        if (_headerItems != null && UIHooks.AnchorMusicPlayer?.Invoke(_headerItems) == true) _headerItems.OffsetMax -= new System.Numerics.Vector2(MusicDisc, 0);
        if (BuildSettings.Get.IsPremiumEdition)
            foreach (var bank in TopButtons.Where(b => b.Type == WindowType.BANK)) bank.Button?.Object.SetActive(false);
        if (UIHooks.CanSendLog() || _shareButton is not { Object: var share }) return;
        share.SetActive(false);
        _fullVersion = [.. _fullVersion.Where(part => part != share)];
    }

    public void SetFull(bool isFullVersion) { foreach (var part in _fullVersion) part.SetActive(isFullVersion); }

    public void ShowWithAnimation()
    {
        if (!_uiMainTopBarController!.CanShowMainTopBar) return;
        _uiPanelMove!.Show();
        if (!IsShown) Show();
    }

    public void HideWithAnimation() => _uiPanelMove!.Hide();

    /// <summary>What is there already need not come in once more.</summary>
    public override void BeforeShow() => _uiPanelMove?.SetShow();

    public override void BeforeHide() => _uiPanelMove?.SetHide();

    /// <summary>Above a window that would cover it, until the order is set back.</summary>
    public void SetCanvasOrder(int order)
    {
        if (_canvas == null) return;
        (_canvasSortingOrder, _canvas.SortingOrder) = (_canvas.SortingOrder, order);
    }

    public void SetCanvasOrderDefault() { if (_canvas.Exists()) _canvas.SortingOrder = _canvasSortingOrder; }

    public bool IsMainTopBarActive() => _window.Exists() && _window.Object.Active;

    /// <summary>Closes what was opened before, and lights the key of the new window.</summary>
    public void SetCurrentWindow(ManagedShowable? showable)
    {
        PutOut();
        if (CurrentTopBarWindow is { } before && before.Exists() && before.IsShown && before != showable) before.Hide();
        if (showable != null) Light(showable);
    }

    /// <summary>The bank has a key for each money, and none for its other counters.</summary>
    public void SetBankCounter(ManagedShowable bank, CurrencyType currency)
    {
        counter = currency;
        PutOut();
        Light(bank);
    }

    /// <summary>The window itself stays as it is.</summary>
    public void CurrentWindowHide()
    {
        PutOut();
        CurrentTopBarWindow = null;
    }

    public void SettingsBtn() => Open(UIHooks.OpenSettings, "label.settings");

    public void DailyGiftsBtn() => OpenDailyGifts(byItself: false);

    public void BankSoftBtn() => OpenBank(CurrencyType.Soft);

    public void BankGoldBtn() => OpenBank(CurrencyType.Hard);

    public void LicenseBtn() => Open(UIHooks.OpenLicenses, "licenses.title");

    public void GroupBtn() => SayInDevelopment("maintopbar.clan");

    public void LeaderBtn() => SayInDevelopment("maintopbar.rating");

    public void NewsBtn() => Open(UIHooks.OpenNews, "maintopbar.news");

    public void ShareBtn()
    {
        CurrentWindowHide();
        UIHooks.Open(UIHooks.SendLog is { } send ? () => send("alarm_") : null, "label.send_log");
        SetCurrentWindow(null);
    }

    /// <summary>Once for each visit: a gift that waits is shown by itself.</summary>
    public void AutoOpenWindow()
    {
        var opens = PlayerDailyGifts.IsAvailable && !_isAutoOpenDailyGifts && UIHooks.OpenDailyGifts != null;
        _isAutoOpenDailyGifts = true;
        if (opens) OpenDailyGifts(byItself: true);
    }

    // However a window is closed, its key goes out.
    protected override void OnFrame() { if (CurrentTopBarWindow is { } open && !(open.Exists() && open.IsShown)) CurrentWindowHide(); }

    private TopButton? ButtonOf(ManagedShowable window) => TopButtons.Find(b => b.Type == window.Type && (b.Currency == CurrencyType.None || b.Currency == counter));

    private void Light(ManagedShowable window)
    {
        if (ButtonOf(window) is not { } button) return;
        button.SetActive(true);
        lit = button;
        CurrentTopBarWindow = window;
    }

    private void PutOut()
    {
        lit?.SetActive(false);
        lit = null;
    }

    private void OpenDailyGifts(bool byItself) => Open(UIHooks.OpenDailyGifts is { } open ? () => open(byItself) : null, "daily_gifts.today");

    private void OpenBank(CurrencyType currency) => Open(UIHooks.OpenBank is { } open ? () => open(currency) : null, "maintopbar.bank");

    private void Open(Action? screen, string nameKey)
    {
        // The bank may be opened out of the bank, at its other counter.
        SetCurrentWindow(null);
        var before = ActiveWindow.Value;
        UIHooks.Open(screen, nameKey);
        if (ActiveWindow.Value is { } now && now != before) SetCurrentWindow(now);
    }

    private static void SayInDevelopment(string nameKey)
    {
        AudioSoundsController.Instance.PlayError();
        UISystemMessage.instance.ShowInTheDevelopment(Localization.GetText(nameKey));
    }
}
