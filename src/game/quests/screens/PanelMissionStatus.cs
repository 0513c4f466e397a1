using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Quests;

/// <summary>What is on board, where it goes and how far that is; and what is left of the bonus.</summary>
public sealed class PanelMissionStatus : BaseShowable
{
    private const float START_NO_DELAY = 0, START_DELAY = 3, START_FADE_DURATION = 1;
    private const int RefreshFrames = 4, NearEnd = 120;
    private const string Good = "#E99107FF", Lost = "#E92207FF";

    public UiImage? _panel;
    public UiLabel? _text;

    [Inject, NotScene] public QuestNavigation _questNavigation = null!;
    [NotScene] private QuestState? _questState;
    private readonly SerialDisposable _disposableWindow = new(), _disposableDistance = new();
    private Tween? _sequence;
    private bool _isStartDelay;

    public void Init()
    {
        Events.instance.AddListener<MissionStart>(Started);
        Events.instance.AddListener<MissionsClientUpdate>(Updated);
        Events.instance.AddListener<PathToQuestCalculated>(Measured);
        _disposableWindow.Disposable = Observable.EveryValueChanged(this, static _ => (ActiveWindowType.Value, QuestNavigation.WorldPointTarget)).Subscribe(_ => Refresh());
        Refresh();
    }

    public void ShowQuest(QuestState? questState)
    {
        if (questState == null) return;
        Show();
        _questState = questState;
        _text!.Text = TextOf(questState);
        _disposableDistance.Disposable = Observable.IntervalFrame(RefreshFrames).Subscribe(_ => { if (_questState != null) _text.Text = TextOf(_questState); });
    }

    public void Clear() => _questState = null;

    public override void BeforeShow()
    {
        if (IsShown) return;
        _panel!.SetFade(0);
        _text!.SetFade(0);
        var delay = _isStartDelay ? START_DELAY : START_NO_DELAY;
        _sequence?.Kill();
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
        Hide();
        _isStartDelay = true;
        Refresh();
    }

    private void Updated(MissionsClientUpdate e) => Refresh();
    private void Measured(PathToQuestCalculated e) => Refresh();

    private void Refresh()
    {
        if (ActiveWindowType.Value == WindowType.ROAD && (QuestsData.CurrentTrackingQuest ?? LeftAtItsEnd()) is { } quest) ShowQuest(quest);
        else Hide();
    }

    /// <summary>Whoever rolled past its end is led back there.</summary>
    private static QuestState? LeftAtItsEnd() => QuestNavigation.WorldPointTarget is not { } target ? null
        : QuestsData.CurrentQuestsState.Find(q => q.Status == QuestStatusEnum.Completed && q.FinishPoints.Exists(end => end.IsSamePlace(target)));

    private string TextOf(QuestState quest)
    {
        var place = quest.Status is QuestStatusEnum.Started or QuestStatusEnum.Completed ? quest.GetFinishPointLocalizationName() : quest.GetStartPointLocalizationName();
        // Many a driver would put the trailer there.
        var isNear = quest.Status is QuestStatusEnum.Started or QuestStatusEnum.Completed && _questNavigation.DistanceToTarget is > 0 and < NearEnd;
        // No way leads into another world.
        if (_questNavigation.PathWaypoints.Length > 0) place = Localization.Join($"{place} ({SettingsData.GetDistanceString(_questNavigation.DistanceToTarget).Replace(' ', '\u00A0')})");
        var (timer, cargo) = quest.Status == QuestStatusEnum.Started ? (Timer(quest), Cargo(quest)) : ("", "");
        return Localization.Join($"{(isNear ? Localization.GetText("mission.arrive") : quest.GetQuestStartText())}\n<sprite name=\"distance\"> <color={Good}>{place}</color>{timer}{cargo}");
    }

    private static string Timer(QuestState quest)
    {
        if (quest.AdditionalRewardsConditionTimerExpire() is not { } timer) return "";
        var left = timer.seconds_to_expire - (quest.Progress.AdditionalRewardsTimerExpire?.Value ?? 0);
        return left > 0 ? Part("timer", Good, Utility.TimeToFormat(TimeSpan.FromSeconds(left)).Replace(' ', '\u00A0')) : Part("timer", Lost, Localization.GetText("mission.bonus.status.timer.no_bonus"));
    }

    private static string Cargo(QuestState quest)
    {
        if (quest.AdditionalRewardsConditionCargoDurability() is not { } cargo) return "";
        var left = cargo.durability - quest.Progress.CargoDamage;
        return left > 0 ? Part("durability", Good, string.Create(CultureInfo.InvariantCulture, $"{left}/{cargo.durability}"))
            : Part("durability", Lost, Localization.GetText("mission.bonus.status.cargo.no_bonus"));
    }

    /// <summary>No line ends between a sign and its value. What is lost is told in a sentence: it has a line of its own.</summary>
    private static string Part(string sprite, string color, string text) => Localization.Join($"{(color == Lost ? "\n" : " ")}<sprite name=\"{sprite}\">\u00A0<color={color}>{text}</color>");
}
