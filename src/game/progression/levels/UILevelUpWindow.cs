/*
 * Shows the rewards of the level just reached and collects what the player must still confirm.
 * ShowNewLevelReward rebuilds all slots from the profile and may run twice for one level: first
 * plainly, then again from ClickShowAds once the advert has been watched. ButtonTakeAll closes the
 * window and runs the actions queued by AddActionOnClick. Showing starts a pause and hiding ends
 * it, so the two must stay paired.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Progression;

/// <summary>The new level, what it brings, and what it opens. The server has given its part already; energy and repairs are the truck's own and given here.</summary>
public sealed class UILevelUpWindow : ManagedShowable
{
    public UILevelUpRewardSlot? TemplateObject;
    public UiScroll? _scrollRect;
    public UiLabel? _textNewLevelHeader, _textNewLevel;
    public SceneObject? _btnTakeLeft, _btnTakeCenter, _btnAds;
    private readonly List<Action> _actionOnClickTake = [];
    private readonly List<UILevelUpRewardSlot> _newRewardSlots = [];
    /// <summary>
    /// Holds the placement due in the next frame; a second rebuild replaces it instead of adding
    /// another.
    /// </summary>
    private readonly SerialDisposable placing = new();
    private bool _withAds;
    [NotScene] private SocketControllerGame? _controllerGame;

    public void Init() => (Type, _controllerGame) = (CurrentWindow.WindowType.LEVELUP, SocketControllerGame.Get);

    /// <param name="withAds">The advert was watched: its rewards are earned.</param>
    public void ShowNewLevelReward(bool withAds)
    {
        _withAds = withAds;
        var rewards = Profile.GetCurrentLevelRewards() ?? [];
        // The advert is offered only while it is unwatched, the edition isn't premium and some row
        // depends on it. Otherwise the single centre button takes the place of the pair.
        var offersAdvert = !withAds && !BuildSettings.Get.IsPremiumEdition && rewards.Any(r => r.is_ads_reward);
        _btnTakeLeft!.SetActive(offersAdvert);
        _btnAds!.SetActive(offersAdvert);
        _btnTakeCenter!.SetActive(!offersAdvert);
        _textNewLevelHeader!.Text = Localization.GetText("player.newlevel", true);
        _textNewLevel!.Text = Profile.Level.Value.ToString(System.Globalization.CultureInfo.InvariantCulture);
        ClearSlot();
        AddRewards(rewards, withAds);
        AddUnlocked();
        NormalizedScrollRectPosition();
        // After an advert the window is still open and only its content changes; showing it again
        // could start a second pause against a single end.
        if (!IsShown) Show();
        try { AudioSoundsController.Instance.PlayVictory(); }
        catch (Exception e) { Log.Warning("Level-up sound unavailable: " + e.Message); }
    }

    public void ClickShowAds() => AdsManager.Instance.ShowRewardedVideo(AdsPlacement.REWARD, watched =>
    {
        if (!watched) return;
        ShowNewLevelReward(true);
        _controllerGame!.Send(new CM_GET_ADS_PLAYER_LEVEL_REWARD(Profile.Level.Value));
    });

    public void ButtonTakeAll()
    {
        if (!IsShown) return;
        // Copied and cleared before anything runs, so an action that queues another one doesn't
        // disturb this loop and the new one waits for the next taking.
        var actions = _actionOnClickTake.ToArray();
        _actionOnClickTake.Clear();
        AudioSoundsController.Instance.PlayAcceptPositive();
        Hide();
        foreach (var action in actions)
        {
            // Each action has its own guard: one that throws is logged and the rest still run.
            try { action(); }
            catch (Exception e) { Log.Exception(e); }
        }
        try { TruckAnalytics.Instance.LogEvent("PLAYER_LEVEL_UP", ("level", Profile.Level.Value), ("reward_video", _withAds.ToString())); }
        catch (Exception e) { Log.Warning("Level-up analytics unavailable: " + e.Message); }
    }

    /// <summary>Once, when the player takes the rewards.</summary>
    public void AddActionOnClick(Action action) { if (!_actionOnClickTake.Contains(action)) _actionOnClickTake.Add(action); }

    public override void BeforeShow()
    {
        base.BeforeShow();
        Pause.PauseStart();
        UIHooks.ShowTopBar?.Invoke(false);
    }

    public override void BeforeHide()
    {
        // Read before the base call, which may change it. The controller hides the window at start
        // when it was never shown, and that must not end a pause or touch the top bar.
        var wasShown = IsShown;
        base.BeforeHide();
        if (!wasShown) return;
        Pause.PauseEnd();
        if (GameHooks.IsGarageActive()) UIHooks.ShowTopBar?.Invoke(true); else UIMainTopBarController.Instance?.HideMainTopBar();
    }

    private void ClearSlot()
    {
        // Destroyed at once and not later, so that old slots are gone before the new ones are laid
        // out.
        foreach (var slot in _newRewardSlots) if (slot.Exists()) Objects.DestroyNow(slot.Object);
        _newRewardSlots.Clear();
    }

    private void AddRewards(PlayerLevelRewardTemplate[] rewards, bool withAds)
    {
        foreach (var row in rewards)
        {
            if (row.is_ads_reward && BuildSettings.Get.IsPremiumEdition) continue;
            CreateNewRewardSlot().CreateRewardSlot(row.reward, row.is_ads_reward, withAds);
            // Applies only the rows that this call has earned. With 20 energy in a plain row and
            // 50 in an advert row, the first call adds 20 and the call after the advert adds 50,
            // so the 20 isn't given twice though both slots are drawn each time.
            if (row.is_ads_reward == withAds) Refresh(row.reward);
            if (row.reward?.item_soft != null) TruckAnalytics.Instance._SoftGainedReason = SoftGainedReason.from_levelup;
        }
    }

    private static void Refresh(ItemRewards? reward)
    {
        if (reward?.item_energy is { } rest) PlayerResourceData.EnergyResource?.Add(rest.amount, true, true);
        else if (reward?.item_durability is { } repair) PlayerResourceData.DurabilityResource?.Add(repair.amount, true, true);
    }

    private void AddUnlocked()
    {
        // Everything below is matched by equality: at level 5 a truck that requires 5 gets a slot,
        // while one that requires 4 doesn't appear again.
        var level = Profile.Level.Value;
        foreach (var truck in TruckTemplates.Instance.Templates)
            if (truck.player_level_required == level && truck.type != TruckType.UNDER_DEVELOPMENT) CreateNewRewardSlot().CreateTruckUnlockedSlot(truck);
        foreach (var trailer in TrailerTemplates.Instance.Templates)
            if (trailer.IsAvailableForPlayerByRequiredPatches() && trailer.GetUnlockConditionsMinLevel(trailer.GetMinLevel()) == level) CreateNewRewardSlot().CreateTrailerUnlockedSlot(trailer);
        foreach (var licence in LicenseTemplates.Instance.Templates)
            if (licence.player_level_required == level) CreateNewRewardSlot().CreateLicenseUnlockedSlot(licence);
        foreach (var world in PatchTemplates.Instance.Templates)
            if (world.patch_unlock_conditions.Any(c => c.condition?.quest_condition_player_level?.min_level == level)) CreateNewRewardSlot().CreatePatchUnlockedSlot(world);
        // Find stops at the first match, so styling gets one slot at most, however many pieces
        // open at this level.
        if (Array.Find(StylingTemplates.Instance.Templates, s => s.shop_restriction?.quest_condition_player_level?.min_level == level) is { } styling) CreateNewRewardSlot().CreateStylingUnlockedSlot(styling);
    }

    private UILevelUpRewardSlot CreateNewRewardSlot()
    {
        // The template sits in the same parent as its clones; switched off, it doesn't stand among
        // them as an empty slot.
        TemplateObject!.Object.SetActive(false);
        var slot = Objects.Clone(TemplateObject, TemplateObject.Transform.Parent);
        slot.Object.SetActive(true);
        _newRewardSlots.Add(slot);
        return slot;
    }

    /// <summary>More than fit start at the first; fewer stand in the middle.</summary>
    private void NormalizedScrollRectPosition() => placing.Disposable = Observable.TimerFrame(1).Subscribe(_ =>
    {
        // Runs a frame after the slots were made and forces the layout, because the sizes read
        // next depend on it.
        UiLayout.Now();
        // The width left over. A view of 800 with content of 1000 gives -200, so it scrolls from
        // the start; content of 600 gives 200 and is moved by 100 to the middle.
        var (content, free) = (_scrollRect!.Content!, _scrollRect.View!.Size.X - _scrollRect.Content!.Size.X);
        _scrollRect.Horizontal = free < 0;
        if (free < 0) _scrollRect.Position = new(0, 1); else content.Anchored.X = free / 2;
    });
}
