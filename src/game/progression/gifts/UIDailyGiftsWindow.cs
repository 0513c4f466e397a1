using System.Globalization;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>One week of gifts, and the best of it on show.</summary>
public sealed class UIDailyGiftsWindow : ManagedShowable
{
    private const int Week = 7;
    private const float Margin = 16;

    public UIDailyGiftsController? _uiController;

    /// <summary>Hides the garage behind a window that has come by itself.</summary>
    public UiImage? _imgFullBack;
    public UIDailyGiftsRewardSlot[] _slotsReward = [];
    public UIDailyGiftsSpecialReward? _specialSlotReward;
    public UIDailyGiftsRewardInfo? _rewardInfo;
    public UiLabel? _textWeek;
    public UiButton? _btnClose;
    private bool _isAutoOpen;

    public UiButton? CloseButton => _btnClose;

    public void AutoOpen() => _isAutoOpen = true;

    /// <summary>The gift day whose row is paid on a day of the calendar, which starts over behind its last row.</summary>
    internal static long RowDay(long day, int rows, int restart) => day > rows ? restart + (day - rows - 1) % (rows - restart + 1) : day;

    /// <summary>The text says where the number stands; it comes last where a server's own text doesn't.</summary>
    internal static string Numbered(string key, long number) =>
        Localization.GetText(key).Contains("{0}", StringComparison.Ordinal) ? Localization.Format(key, number) : Localization.Join($"{Localization.GetText(key)} {number}");

    public void UpdateVisual()
    {
        var (realDay, isWaiting) = (Math.Max(1, PlayerDailyGifts.DayNumber), PlayerDailyGifts.IsAvailable);
        var gifts = DailyGiftsTemplates.Instance;
        var week = (realDay + Week - 1) / Week;
        var day = RowDay(realDay, gifts.Templates.Length, ConfigGameserver.Instance.DailyGiftRepeatStartDate);
        var rows = gifts.GetTemplatesWeek((int)((day + Week - 1) / Week));
        _textWeek!.Text = Numbered("daily_gifts.week", week);
        for (var i = 0; i < _slotsReward.Length; i++)
        {
            _slotsReward[i].Initialize(rows[i]);
            _slotsReward[i].UpdateVisual(day, isWaiting, week, i);
        }
        _specialSlotReward!.Initialize(rows);
        _specialSlotReward.UpdateVisual(day, isWaiting, week);
        _rewardInfo!.Hide();
        _imgFullBack!.Object.SetActive(_isAutoOpen);
        _btnClose!.Object.SetActive(!isWaiting || !_isAutoOpen);
        UIMainTopBarController.Instance?.ShowMainTopBar(!isWaiting || !_isAutoOpen);
    }

    public void ClickShowInfo(UIDailyGiftsRewardRoot tile)
    {
        _rewardInfo!.Initialize(tile.Template);
        _rewardInfo.Show();
        foreach (var slot in _slotsReward.Append<UIDailyGiftsRewardRoot>(_specialSlotReward!))
            if (slot == tile) slot.SetActive(); else slot.SetDisable();
        SetRewardInfoPosition(tile, tile == _specialSlotReward ? new Vector2(10, 0) : Vector2.Zero);
    }

    public void ClickCloseInfo() => UpdateVisual();

    public void ClickTakeGift()
    {
        _isAutoOpen = false;
        UIMainTopBarController.Instance?.HideCurrentWindow();
        TruckAnalytics.Instance.LogEvent("DAILYREWARD_REWARD_GET", ("reward_id", PlayerDailyGifts.DayNumber.ToString(CultureInfo.InvariantCulture)));
        _uiController!.SendServerMessage(new CM_GET_DAILY_GIFT());
    }

    /// <summary>Its left edge on the tile's, its middle on the tile's lower edge; never past the window.</summary>
    public void SetRewardInfoPosition(UIDailyGiftsRewardRoot tile, Vector2 offset)
    {
        UiLayout.Now();
        var (popup, frame) = (_rewardInfo!.Get<UiRect>()!, _rewardInfo.Transform.Parent!.Object.Get<UiRect>()!);
        var corner = frame.Transform.ToLocalPoint(tile.Get<UiRect>()!.WorldCorners()[0]);
        var half = popup.Size / 2;
        var place = new Vector2(MathF.Min(corner.X + half.X + offset.X, frame.Rect.Right - half.X - Margin), MathF.Max(corner.Y - offset.Y, frame.Rect.Y + half.Y + Margin));
        popup.Anchored = place - frame.Rect.Center;
    }

    /// <summary>The close button.</summary>
    public void Close()
    {
        AudioSoundsController.Instance.PlayClick1("daily gifts. close");
        Hide();
    }

    public override void BeforeShow()
    {
        base.BeforeShow();
        TruckAnalytics.Instance.LogEvent("DAILYREWARD_PAGE_OPEN");
        UpdateVisual();
    }

    public override void BeforeHide()
    {
        var wasShown = IsShown;
        base.BeforeHide();
        _isAutoOpen = false;
        if (wasShown && GameHooks.IsGarageActive()) UIHooks.ShowTopBar?.Invoke(true);
    }

    /// <summary>A gift that came by itself has no key to close it: it is taken.</summary>
    protected override void OnFrame()
    {
        if (CurrentWindow.ActiveWindow.Value != this || CanvasLoading.IsVisible || _btnClose!.Object.ActiveSelf || _rewardInfo!.Object.ActiveSelf) return;
        if (Input.TakePressed(Key.Escape)) Array.Find(_slotsReward, s => s.IsWaiting)?.ClickOnSlot();
    }
}
