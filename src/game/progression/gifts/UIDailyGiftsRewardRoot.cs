/*
 * Draws the tiles of the gift calendar and plays the taking of a gift. A tile gets its row through
 * Initialize, then Show compares the row's day with the present one and picks the look: taken,
 * today's or to come. A click on the waiting tile blocks input, plays the jump, asks the window
 * for the gift and closes it; a click on another goes to the window's info. UIDailyGiftsRewardSlot
 * keeps its row, while UIDailyGiftsSpecialReward picks one anew at each update.
 */
using System.Globalization;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>A tile for one day: what it gives, and whether it is past, today's or to come.</summary>
public abstract class UIDailyGiftsRewardRoot : Component
{
    /// <summary>
    /// ClosesAfter has to stay above the 1.25 seconds that the jump lasts, as the gift is asked for
    /// when the jump is complete.
    /// </summary>
    private const float Faded = 0.5f, Grown = 1.25f, ClosesAfter = 2;

    public UIDailyGiftsWindow? _window;

    /// <summary>Everything that is seen of the tile; it jumps when the gift is taken.</summary>
    public SceneObject? _card;
    public UiImage? _imgBack;

    /// <summary>The light around today's card; and a card of its own for a gift that waits.</summary>
    public UiImage? _imgShine;
    public SceneObject? _lit;
    public UiLabel? _dayName, _textCount;
    public UiImage? SmolImage, _imgAccept;
    public UIDailyGiftsSimpleAnimation? _animation;
    private bool _isInitialize, _isAvailable, holdsInput;
    private long _realDay;

    [field: NotScene] public DailyGiftsTemplate? Template { get; private set; }

    /// <summary>Today's gift, not yet taken.</summary>
    public bool IsWaiting => _isAvailable && _realDay == Template?.day_number;

    public void Initialize(DailyGiftsTemplate? row)
    {
        if (row?.reward == null) return;
        Template = row;
        var count = CountOf(row.reward);
        // An empty count still makes a valid tile, just without a number; null hides it.
        _isInitialize = count != null;
        Object.SetActive(_isInitialize);
        if (!_isInitialize) return;
        SmolImage!.Sprite = Icons.Load(row.icon);
        _textCount!.Text = count!;
    }

    public void ClickOnSlot()
    {
        if (holdsInput) return;
        AudioSoundsController.Instance.PlayClick1("daily gifts. day");
        if (IsWaiting) ClickTakeGift(); else _window!.ClickShowInfo(this);
    }

    /// <summary>The card jumps and shakes; then the gift is asked for, and the window closes.</summary>
    public virtual void ClickTakeGift()
    {
        HoldInput(true);
        // Bright again, and without the words on another day.
        _window!.UpdateVisual();
        // Comes after the redraw, since SetActive starts the breathing again.
        _animation!.StopAnimation();
        SetAlpha(_imgShine, 1);
        AudioSoundsController.Instance.PlayVictory();
        var card = _card!.Transform;
        // The card grows until 0.75 seconds and shrinks until 1.25, shaking from 0.25 to 1. The
        // gift is asked for at 1.25, and the window closes at 2. Unscaled time keeps this going in
        // a halted game.
        Tweens.Sequence().Insert(0, Tweens.Scale(card, new Vector3(Grown), 0.75f)).Insert(0.75f, Tweens.Scale(card, Vector3.One, 0.5f))
            .Insert(0.25f, Tweens.ShakeRotation(card, 0.75f, new Vector3(0, 0, 25), 15, 45)).Unscaled().BindTo(this).OnComplete(_window.ClickTakeGift);
        Tweens.Delayed(ClosesAfter, () =>
        {
            HoldInput(false);
            _window.CloseButton!.Object.SetActive(true);
            _window.CloseButton.Click();
        }).Unscaled().BindTo(this);
    }

    public void SetActive()
    {
        Fade(1);
        SetAlpha(_imgAccept, 1);
        _animation!.StartAnimation();
    }

    public void SetDisable()
    {
        // Stopped before fading, so that a running tween can't write its own alpha over the faded
        // one.
        _animation!.StopAnimation();
        Fade(Faded);
        SetAlpha(_imgAccept, 1);
    }

    protected void Show(long realDay, bool isAvailable, long number)
    {
        (_realDay, _isAvailable) = (realDay, isAvailable);
        var day = Template?.day_number ?? 0;
        // With realDay 5 and a gift available, day 4 is taken, 5 waits and 6 is to come; once it
        // is fetched, 5 counts as taken too. A tile without a row has day 0.
        var (isToday, isTaken) = (day == realDay, day < realDay || day == realDay && !isAvailable);
        if (isTaken) SetDisable(); else SetActive();
        _dayName!.Text = isToday ? Localization.GetText("daily_gifts.today") : UIDailyGiftsWindow.Numbered("daily_gifts.day", number);
        _imgAccept!.Object.SetActive(isTaken);
        _textCount!.Object.SetActive(!isTaken);
        _imgShine!.Object.SetActive(isToday);
        if (_lit == null) return;
        _lit.SetActive(isToday && !isTaken);
        // The alpha that SetActive or SetDisable has just set is kept; the rest of the colour
        // changes.
        foreach (var label in new[] { _dayName, _textCount }) label.Color = (isToday && !isTaken ? Palette.Ink : Palette.Chalk) with { A = label.Color.A };
    }

    /// <summary>Nobody can give the input back once the tile is gone.</summary>
    protected override void OnDestroy() => HoldInput(false);

    private void Fade(float opacity) { foreach (var part in new UiGraphic?[] { _dayName, _textCount, _imgBack, _imgShine, SmolImage }) SetAlpha(part, opacity); }

    private static void SetAlpha(UiGraphic? part, float opacity) { if (part != null) part.Color = part.Color with { A = opacity }; }

    private void HoldInput(bool holds)
    {
        // Acts on changes alone, because OnDestroy also calls this: a tile that never held the
        // input must not give back what another is holding.
        if (holds == holdsInput) return;
        holdsInput = holds;
        EventSystemDontDestoy.SetActive(!holds);
    }

    /// <summary>Of the first part that the reward has; null when it has none.</summary>
    private static string? CountOf(ItemRewards r)
    {
        static string Plus(int amount) => "+" + amount.ToString(CultureInfo.InvariantCulture);
        // The order decides when a reward has several parts: 5 hard and 200 soft show as +5. A
        // part that is null or zero is passed over.
        return r switch
        {
            { item_hard.amount: not 0 } => Plus(r.item_hard!.amount),
            { item_soft.amount: not 0 } => Plus(r.item_soft!.amount),
            { item_player_experience.experience_amount: not 0 } => Plus(r.item_player_experience!.experience_amount),
            { item_truck.truck_id: not 0 } or { item_truck_improvement.improvement_id: not 0 } => "",
            { item_inventory.item_id: not 0 } => Plus(r.item_inventory!.count),
            { item_fuel.amount: not 0 } or { item_energy.amount: not 0 } or { item_durability.amount: not 0 } => Localization.GetText("maximally", true),
            { item_all_resources.data: not 0 } => "",
            _ => null,
        };
    }
}

public sealed class UIDailyGiftsRewardSlot : UIDailyGiftsRewardRoot
{
    /// <summary>
    /// Week 1 with dayOfWeek 0 gives 1, with 6 it gives 7, and week 2 begins at 8.
    /// </summary>
    public void UpdateVisual(long realDay, bool isAvailable, long weekNumber, long dayOfWeek) => Show(realDay, isAvailable, 7 * weekNumber - 6 + dayOfWeek);
}

/// <summary>The next gift that is worth showing around.</summary>
public sealed class UIDailyGiftsSpecialReward : UIDailyGiftsRewardRoot
{
    [NotScene] private DailyGiftsTemplate[] _templates = [];

    public void Initialize(DailyGiftsTemplate[] rows) => _templates = rows;

    public void UpdateVisual(long realDay, bool isAvailable, long weekNumber)
    {
        // Today's row counts only while its gift is still to be had. The rows must be in order of
        // days, and there must be at least one: if none fits, the last is taken.
        var place = Array.FindIndex(_templates, t => t.is_demonstration && (isAvailable ? t.day_number >= realDay : t.day_number > realDay));
        if (place < 0) place = _templates.Length - 1;
        Initialize(_templates[place]);
        // place counts rows from 0, so in week 1 the tenth row, place 9, is numbered 10.
        Show(realDay, isAvailable, 7 * weekNumber + place - 6);
    }
}

/// <summary>What a gift is good for.</summary>
public sealed class UIDailyGiftsRewardInfo : UIRewardSlot
{
    public UIDailyGiftsWindow? _window;
    public UiLabel? _textInfo;

    public void Initialize(DailyGiftsTemplate? row)
    {
        if (row?.reward == null) return;
        _textInfo!.Text = Localization.GetText(row.popup_text);
        CreateSlot(row.reward);
    }

    public void Show() => Object.SetActive(true);
    public void Hide() => Object.SetActive(false);

    public void ClickOnSlot()
    {
        AudioSoundsController.Instance.PlayClick1("daily gifts. info");
        _window!.UpdateVisual();
    }

    protected override void OnFrame() { if (Input.TakePressed(Key.Escape)) ClickOnSlot(); }
}

/// <summary>A light that breathes.</summary>
public sealed class UIDailyGiftsSimpleAnimation : Component
{
    public UiImage? _img;
    private Tween? _tweener;

    public void StartAnimation()
    {
        // A second tween on the same image would fight the first. The new loop is endless and not
        // bound to the component, so OnDestroy has to end it.
        StopAnimation();
        _img!.Color = _img.Color with { A = 1 };
        _tweener = Tweens.Fade(_img, 0.25f, 1).Loops(-1, LoopKind.BackAndForth).Unscaled();
    }

    public void StopAnimation() => _tweener?.Kill();

    protected override void OnDestroy() => StopAnimation();
}
