/*
 * Lists the steps of the online bonus and lets the player take those that are ready. InitList
 * makes one OnlineBonusItem per template row, and UpdateList then gives each its state from the
 * server's rewards. Pressing a ready item plays an advert where the row asks for one, then a short
 * animation, and then passes the step's minutes through the window to the controller. The item
 * does not mark itself as taken; its state changes with a later UpdateList.
 */
using System.Globalization;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>All steps of the day's bonus, and what each pays.</summary>
public sealed class OnlineBonusWindow : ManagedShowable
{
    public UiLabel? _currentOnlineText;
    public OnlineBonusItem? _template;
    public UIOnlineBonusController? _uiController;
    public UiButton? _backButton;
    [NotScene] private UiRows<OnlineBonusItem>? _items;

    public void Initialize()
    {
        (Type, IsUseBlackout) = (CurrentWindow.WindowType.ONLINE_BONUS, true);
        _backButton!.OnClick(Close);
    }

    /// <summary>
    /// Has to run before UpdateList, which reads the rows made here.
    /// </summary>
    public void InitList(DailyOnlineRewardTemplate[] rows) => (_items ??= new(_template!)).Show(rows, (item, row) => item.Init(row, this));

    public void UpdateList(List<DailyOnlineReward> rewards)
    {
        // Rewards and rows are matched by their minutes. A row without a reward becomes
        // NotAvailable, and a status outside 0 to 2 is pulled to the nearer end, so 5 is read as
        // 2.
        foreach (var item in _items!.Shown)
            item.ItemState = rewards.Find(r => r.TimeMinutes == item.ItemData!.time_minutes) is { } reached ? (DailyOnlineRewardStatus)Math.Clamp(reached.RewardStatus, 0, 2) : DailyOnlineRewardStatus.NotAvailable;
    }

    public void SetTime() => _currentOnlineText!.Text = UIOnlineBonusController.TimeText("online_bonus.onlinetoday", PlayerOnlineTime.DailyOnline, "#DFA835");

    public void Close()
    {
        AudioSoundsController.Instance.PlayClick1("online bonus. close");
        Hide();
    }

    public void GetReward(int minutes) => _uiController!.GetReward(minutes);

    public override void BeforeShow()
    {
        base.BeforeShow();
        Pause.PauseStart();
        TruckAnalytics.Instance.LogEvent("TIME_REWARD_PAGE_VIEWED");
        SetTime();
    }

    public override void BeforeHide()
    {
        // Read before the base call, so that the test below does not depend on what that call does
        // to IsShown.
        var wasShown = IsShown;
        base.BeforeHide();
        // Hiding a window that was not shown logs no event and leaves the top bar alone.
        if (!wasShown) return;
        TruckAnalytics.Instance.LogEvent("TIME_REWARD_PAGE_CLOSED");
        if (GameHooks.IsGarageActive()) UIHooks.ShowTopBar?.Invoke(true); else UIMainTopBarController.Instance?.HideMainTopBar();
    }
}

/// <summary>One step: counting, ready to be taken, or taken.</summary>
public sealed class OnlineBonusItem : Component
{
    private const float Grown = 1.25f;

    public UiImage? _currencyImage, _glow;
    public CheckPriceContainer? _checkPriceContainer;
    public UiLabel? _itemStatusText;
    public SceneObject? _adsObject;
    public Rgba _normalColor = Rgba.White, _disableColor = Rgba.White.Fade(0.5f);
    private DailyOnlineRewardStatus _itemState;
    private bool isTaking;
    private int amount;
    private Tween? pulse;
    [NotScene] private OnlineBonusWindow? _uiWindow;

    [field: NotScene] public DailyOnlineRewardTemplate? ItemData { get; private set; }

    /// <summary>
    /// An unchanged state is skipped, so repeated updates do not restart the glow's pulse.
    /// </summary>
    public DailyOnlineRewardStatus ItemState { get => _itemState; set { if (value != _itemState) Set(value); } }

    /// <summary>
    /// Gold is preferred where a row pays both. A row with neither shows an amount of 0 and keeps
    /// the picture it had.
    /// </summary>
    public void Init(DailyOnlineRewardTemplate row, OnlineBonusWindow window)
    {
        (ItemData, _uiWindow) = (row, window);
        _adsObject!.SetActive(row.is_ads && !BuildSettings.Get.IsPremiumEdition);
        (amount, _currencyImage!.Sprite) = row.reward switch
        {
            { item_hard: { } hard } => (hard.amount, Icons.Load("UI/Bank/ProductIcon/gold_naggets_01")),
            { item_soft: { } soft } => (soft.amount, Icons.Load("UI/Bank/ProductIcon/soft-2")),
            _ => (0, _currencyImage.Sprite),
        };
        // Calls Set directly, since the property would skip the drawing if the item were in this
        // state already. It comes last because Set draws the amount found above.
        Set(DailyOnlineRewardStatus.NotAvailable);
    }

    public void GetReward()
    {
        // isTaking blocks further presses while the animation runs, as the state is still
        // Available then.
        if (ItemState != DailyOnlineRewardStatus.Available || isTaking) return;
        // An advert that is not watched pays nothing and leaves the item ready for another try.
        if (ItemData!.is_ads) AdsManager.Instance.ShowRewardedVideo(AdsPlacement.REWARD, watched => { if (watched) TakeReward(); }); else TakeReward();
    }

    /// <summary>
    /// Grows the item to 1.25 in 0.75 seconds and shrinks it back in 0.5, so the request goes out
    /// after 1.25 seconds. The tweens are unscaled because the window pauses the game in
    /// BeforeShow.
    /// </summary>
    public void TakeReward()
    {
        isTaking = true;
        AudioSoundsController.Instance.PlayCoins();
        Tweens.Sequence().Insert(0, Tweens.Scale(Transform, new Vector3(Grown), 0.75f)).Insert(0.75f, Tweens.Scale(Transform, Vector3.One, 0.5f)).Unscaled().BindTo(this).OnComplete(() =>
        {
            isTaking = false;
            EventSystemDontDestoy.SetActive(true);
            _uiWindow!.GetReward(ItemData!.time_minutes);
            TruckAnalytics.Instance.LogEvent("TIME_REWARD_PAGE_CLOSED", ("Time_Reward_id", ItemData.time_minutes));
        });
    }

    /// <summary>
    /// Draws the same state again to fetch the texts in the new language; the property would ignore
    /// an equal value.
    /// </summary>
    public void UpdateLanguage() => Set(_itemState);

    protected override void OnEnable()
    {
        Localization.instance.UpdateLanguage.Add(UpdateLanguage);
        // OnDisable killed the pulse, so the state is drawn anew to start it again. Before Init
        // there is no row to draw.
        if (ItemData != null) Set(_itemState);
    }

    protected override void OnDisable()
    {
        Localization.instance.UpdateLanguage.Remove(UpdateLanguage);
        pulse?.Kill();
    }

    /// <summary>
    /// The one place where state becomes visible: text, amount or check mark, colours and glow. It
    /// may be called again with the same state.
    /// </summary>
    private void Set(DailyOnlineRewardStatus state)
    {
        _itemState = state;
        var isReceived = state == DailyOnlineRewardStatus.Rewarded;
        _itemStatusText!.Text = state switch
        {
            DailyOnlineRewardStatus.Available => $"<color=#93D46A>{Localization.GetText("online_bonus.available")}</color>",
            DailyOnlineRewardStatus.Rewarded => Localization.GetText("online_bonus.received"),
            _ => Localization.Join($"{ItemData?.time_minutes} {Localization.GetText("online_bonus.minutes")}"),
        };
        if (isReceived) _checkPriceContainer!.SetCheck(); else _checkPriceContainer!.SetReward(amount);
        var color = isReceived ? _disableColor : _normalColor;
        _currencyImage!.Color = _itemStatusText.Color = color;
        _checkPriceContainer.SetColor(color);
        // The old pulse goes before the colour is reset; stopped midway, it would otherwise leave
        // the glow partly faded, and two pulses could run on it at once.
        pulse?.Kill();
        _glow!.Color = Rgba.White;
        _glow.Object.SetActive(state == DailyOnlineRewardStatus.Available);
        if (state == DailyOnlineRewardStatus.Available) pulse = Tweens.Fade(_glow, 0.5f, 1).Loops(-1, LoopKind.BackAndForth);
    }
}

/// <summary>The amount, or a check mark in its place.</summary>
public sealed class CheckPriceContainer : Component
{
    public UiImage? _checkImage;
    public UiLabel? _priceText;

    /// <summary>
    /// Undoes SetCheck as well, so an item can return from taken to counting. An amount of 50 reads
    /// "+50".
    /// </summary>
    public void SetReward(int rewardAmount)
    {
        _checkImage!.Object.SetActive(false);
        _priceText!.Object.SetActive(true);
        _priceText.Text = "+" + rewardAmount.ToString(CultureInfo.InvariantCulture);
    }

    public void SetCheck()
    {
        _checkImage!.Object.SetActive(true);
        _priceText!.Object.SetActive(false);
    }

    /// <summary>
    /// Colours both, also the hidden one, so the colour holds whichever is shown next.
    /// </summary>
    public void SetColor(Rgba color) => _checkImage!.Color = _priceText!.Color = color;
}
