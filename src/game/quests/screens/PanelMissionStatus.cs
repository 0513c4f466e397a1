/*
 * Keeps a short text on the road screen about the current quest, or about the world where the
 * story goes on. Refresh chooses what to show and runs whenever a quest starts or changes, a path
 * is calculated, or the active window or target changes. ShowQuest then renews the text every few
 * frames, because distance, timer and damage change without an event. ShowWorld writes once and
 * clears _questState, which keeps that renewal from overwriting it. Showing from hidden fades the
 * panel in, after a delay if a quest has just started.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Quests;

/// <summary>What is on board, where it goes and how far that is; and what is left of the bonus. Without a delivery, what the story waits for, or where it goes on.</summary>
public sealed class PanelMissionStatus : BaseShowable
{
    private const float START_NO_DELAY = 0, START_DELAY = 3, START_FADE_DURATION = 1;
    private const int RefreshFrames = 4, NearEnd = 120;
    private const string Good = "#E99107FF", Lost = "#E92207FF";

    public UiImage? _panel;
    public UiLabel? _text;

    [Inject, NotScene] public QuestNavigation _questNavigation = null!;
    [NotScene] private QuestState? _questState;
    /// <summary>
    /// A new value disposes of the one before, so repeated calls don't pile up subscriptions; null
    /// just ends the current one.
    /// </summary>
    private readonly SerialDisposable _disposableWindow = new(), _disposableDistance = new();
    private Tween? _sequence;
    /// <summary>
    /// Stays set until a fade-in has completed, so a panel hidden halfway waits again the next
    /// time.
    /// </summary>
    private bool _isStartDelay;

    public void Init()
    {
        Events.instance.AddListener<MissionStart>(Started);
        Events.instance.AddListener<MissionsClientUpdate>(Updated);
        Events.instance.AddListener<PathToQuestCalculated>(Measured);
        // The pair is compared as a whole, so a change of either the window or the target runs
        // Refresh.
        _disposableWindow.Disposable = Observable.EveryValueChanged(this, static _ => (ActiveWindowType.Value, QuestNavigation.WorldPointTarget)).Subscribe(_ => Refresh());
        Refresh();
    }

    public void ShowQuest(QuestState? questState)
    {
        if (questState == null) return;
        Show();
        _questState = questState;
        Say(TextOf(questState));
        // The field is read at each tick, not the argument: after Clear the ticks go on but write
        // nothing.
        _disposableDistance.Disposable = Observable.IntervalFrame(RefreshFrames).Subscribe(_ => { if (_questState != null) Say(TextOf(_questState)); });
    }

    public void Clear() => _questState = null;

    /// <summary>
    /// The first match wins: the tracked quest, a completed one whose end is the target, one
    /// without a way here, the next world. Outside the road window the panel is hidden whatever the
    /// quests are.
    /// </summary>
    public void Refresh()
    {
        if (ActiveWindowType.Value != WindowType.ROAD) Hide();
        else if ((QuestsData.CurrentTrackingQuest ?? LeftAtItsEnd() ?? WithoutWay()) is { } quest) ShowQuest(quest);
        else if (NextWorld() is { } world) ShowWorld(world);
        else Hide();
    }

    public override void BeforeShow()
    {
        // Refresh calls Show often; without this the panel would start from invisible each time.
        if (IsShown) return;
        _panel!.SetFade(0);
        _text!.SetFade(0);
        var delay = _isStartDelay ? START_DELAY : START_NO_DELAY;
        _sequence?.Kill();
        // Panel and text fade together. After a start they begin at 3 seconds and are fully
        // visible at 4.
        _sequence = Tweens.Sequence().Insert(delay, Tweens.Fade(_panel!, 1, START_FADE_DURATION)).Insert(delay, Tweens.Fade(_text!, 1, START_FADE_DURATION)).OnComplete(() => _isStartDelay = false);
    }

    public override void BeforeHide()
    {
        _sequence?.Kill();
        _disposableDistance.Disposable = null;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Events.instance.RemoveListener<MissionStart>(Started);
        Events.instance.RemoveListener<MissionsClientUpdate>(Updated);
        Events.instance.RemoveListener<PathToQuestCalculated>(Measured);
        _disposableWindow.Disposable = null;
    }

    private void Started(MissionStart e)
    {
        // Hidden first, because BeforeShow does nothing for a visible panel and the start delay
        // would have no effect.
        Hide();
        _isStartDelay = true;
        Refresh();
    }

    private void Updated(MissionsClientUpdate e) => Refresh();
    private void Measured(PathToQuestCalculated e) => Refresh();

    /// <summary>Whoever rolled past its end is led back there.</summary>
    private static QuestState? LeftAtItsEnd() => QuestNavigation.WorldPointTarget is not { } target ? null
        : QuestsData.CurrentQuestsState.Find(q => q.Status == QuestStatusEnum.Completed && q.FinishPoints.Exists(end => end.IsSamePlace(target)));

    /// <summary>What is carried abroad: its end lies in another world. Else the next part of the story, as long as something is missing for it.</summary>
    private static QuestState? WithoutWay() => QuestNavigation.TargetHere != null ? null : QuestsData.GetCurrentMainQuest() switch
    {
        null => QuestsData.CurrentQuestsState.Find(q => q is { Status: QuestStatusEnum.Visible, Template.is_storyline: true } && q.Template.patch_id == (int)WorldInfo.CurrentPatch),
        { Status: QuestStatusEnum.Started } own => own,
        _ => null,
    };

    /// <summary>Where the story goes on when it is over here, until the first delivery there.</summary>
    private static PatcheType? NextWorld()
    {
        var (here, next) = (WorldInfo.CurrentPatch, WorldInfo.CurrentPatch + 1);
        // Every condition must hold: one of these two worlds, no target here, no main quest,
        // nothing completed in the next world, and each storyline quest of this world rewarded. A
        // single storyline quest that is merely available still gives null.
        return here is PatcheType.Switzerland or PatcheType.France && QuestNavigation.TargetHere == null && QuestsData.GetCurrentMainQuest() == null && RegionCampaign.Completed(next) == 0 &&
            Array.TrueForAll(QuestTemplates.Instance.Templates, q => !q.is_storyline || q.patch_id != (int)here || QuestsData.GetStatus(q.id) == QuestStatusEnum.Rewarded) ? next : null;
    }

    private void ShowWorld(PatcheType world)
    {
        Show();
        // Must come before Say, or a tick left from ShowQuest would put the old quest's text back.
        Clear();
        // An open world points to the customs; a locked one tells what it requires.
        var border = RegionCampaign.IsUnlocked(world) ? Localization.GetText("point.customs") : RegionCampaign.Requirement(world);
        Say(Localization.Join($"<sprite name=\"customs\"> {PatchTemplates.Instance.GetPatch(world)?.PatchName}\n<color={Good}>{border}</color>"));
    }

    /// <summary>Short lines begin at the right in Arabic too.</summary>
    private void Say(string text) => (_text!.Text, _text.Align) = (text, ArabicTextFixer.IsFixed(text) ? TextAlign.Right : TextAlign.Left);

    private string TextOf(QuestState quest)
    {
        // Once started, the way leads to the finish point; before that, to the start.
        var place = quest.Status is QuestStatusEnum.Started or QuestStatusEnum.Completed ? quest.GetFinishPointLocalizationName() : quest.GetStartPointLocalizationName();
        // Many a driver would put the trailer there.
        var isNear = quest.Status is QuestStatusEnum.Started or QuestStatusEnum.Completed && _questNavigation.DistanceToTarget is > 0 and < NearEnd;
        // Being near comes first: a started quest at distance 119 gets the arrival text, at 120
        // the usual one, and so does a distance of 0. A quest that is merely visible tells what it
        // lacks.
        var words = isNear ? Localization.GetText("mission.arrive") : quest.Status == QuestStatusEnum.Visible ? DeliveryLock.Words(DeliveryLock.First(quest)) : quest.GetQuestStartText();
        // No way leads into another world.
        if (_questNavigation.PathWaypoints.Length > 0) place = Localization.Join($"{place} ({SettingsData.GetDistanceString(_questNavigation.DistanceToTarget).Replace(' ', '\u00A0')})");
        // The bonus is shown just while the quest is started; a completed one has neither part.
        var (timer, cargo) = quest.Status == QuestStatusEnum.Started ? (Timer(quest), Cargo(quest)) : ("", "");
        return Localization.Join($"{words}\n<sprite name=\"distance\"> <color={Good}>{place}</color>{timer}{cargo}");
    }

    private static string Timer(QuestState quest)
    {
        if (quest.AdditionalRewardsConditionTimerExpire() is not { } timer) return "";
        // With 600 seconds allowed and 450 in Progress, 150 are left. A missing value counts as 0,
        // so the whole time is left; at 0 or less the bonus is told as lost.
        var left = timer.seconds_to_expire - (quest.Progress.AdditionalRewardsTimerExpire?.Value ?? 0);
        return left > 0 ? Part("timer", Good, Utility.TimeToFormat(TimeSpan.FromSeconds(left)).Replace(' ', '\u00A0')) : Part("timer", Lost, Localization.GetText("mission.bonus.status.timer.no_bonus"));
    }

    private static string Cargo(QuestState quest)
    {
        if (quest.AdditionalRewardsConditionCargoDurability() is not { } cargo) return "";
        // A durability of 100 with a damage of 30 gives "70/100"; a damage of 100 gives the
        // sentence about the lost bonus.
        var left = cargo.durability - quest.Progress.CargoDamage;
        return left > 0 ? Part("durability", Good, string.Create(CultureInfo.InvariantCulture, $"{left}/{cargo.durability}"))
            : Part("durability", Lost, Localization.GetText("mission.bonus.status.cargo.no_bonus"));
    }

    /// <summary>No line ends between a sign and its value. What is lost is told in a sentence: it has a line of its own.</summary>
    private static string Part(string sprite, string color, string text) => Localization.Join($"{(color == Lost ? "\n" : " ")}<sprite name=\"{sprite}\">\u00A0<color={color}>{text}</color>");
}
