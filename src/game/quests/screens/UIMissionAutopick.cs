using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>Follows the delivery under way whenever the player follows nothing else; without one, it leads back to a reward that was left, or to where the story of this world goes on.</summary>
public sealed class UIMissionAutopick : Component
{
    /// <summary>Events come in bursts; one look after them is enough.</summary>
    private const int WaitFrames = 4;

    public PanelMissionStatus? _panelMissionStatus;

    [Inject, NotScene] public QuestNavigation _questNavigation = null!;
    private readonly SerialDisposable _disposableWindow = new(), _disposableUpdateQuest = new();

    protected override void OnStart() => SceneLoader.instance.AllSceneLoaded += AllSceneLoaded;

    protected override void OnDisable()
    {
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        Events.instance.RemoveListener<MissionStart>(Started);
        Events.instance.RemoveListener<MissionsClientUpdate>(Updated);
        Events.instance.RemoveListener<WorldPointTriggerEnter>(PlaceReached);
        _disposableWindow.Disposable = _disposableUpdateQuest.Disposable = null;
        if (_questNavigation.Exists()) _questNavigation.WorldPointTargetRemoved -= LookSoon;
    }

    private void AllSceneLoaded(string scene, float delay)
    {
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        Events.instance.AddListener<MissionStart>(Started);
        Events.instance.AddListener<MissionsClientUpdate>(Updated);
        Events.instance.AddListener<WorldPointTriggerEnter>(PlaceReached);
        _questNavigation.WorldPointTargetRemoved += LookSoon;
        _disposableWindow.Disposable = Observable.EveryValueChanged(this, static _ => (CurrentWindow.ActiveWindowType.Value, QuestsData.WayPoint.Value)).Subscribe(_ => LookSoon());
    }

    private void Started(MissionStart e) => LookSoon();
    private void Updated(MissionsClientUpdate e) => LookSoon();

    /// <summary>Perhaps the one that he had chosen before the delivery.</summary>
    private void PlaceReached(WorldPointTriggerEnter e) => LookSoon();

    private void LookSoon() => _disposableUpdateQuest.Disposable = Observable.TimerFrame(WaitFrames).Subscribe(_ => Look());

    private void Look()
    {
        var followed = QuestsData.CurrentTrackingQuest;
        if (followed != null && (followed.Status is not (QuestStatusEnum.Visible or QuestStatusEnum.Available) || LeadsOn(followed))) return;
        if (QuestNavigation.TargetHere is not (null or QuestPointTemplate))
        {
            _panelMissionStatus!.Clear();
            return;
        }
        var quest = QuestsData.CurrentQuestsState.Find(q => q.Status is QuestStatusEnum.Routing or QuestStatusEnum.Started) ?? NextOfTheStory();
        if (quest == null && RewardLeft() is { } end)
        {
            _questNavigation.SetWorldPointTarget(end);
            return;
        }
        if (quest == followed) return;
        _questNavigation.SetTrackingQuest(quest);
        // Abroad no way leads to where a load belongs, but the driver still reads it.
        if (quest != null && CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.ROAD) _panelMissionStatus!.ShowQuest(quest); else _panelMissionStatus!.Refresh();
    }

    /// <summary>Where a delivery ended whose reward was not taken, unless the truck stands there or is led there. Behind the last words and the reward it is only put to where it can drive on.</summary>
    private static QuestPointTemplate? RewardLeft() =>
        CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.ROAD && QuestNavigation.TargetHere == null &&
        QuestsData.CurrentQuestsState.Find(q => q.Status == QuestStatusEnum.Completed && !q.Template.IsAutoFinish())?.GetNotVisitFinishPoints() is [var end, ..] &&
        end.id != QuestsData.WayPoint.Value && !end.IsSamePlace(QuestNavigation.WorldPointTarget) ? end : null;

    /// <summary>Whoever has not taken anything yet is met by the giver of the first one. A reward is fetched first. The training ground has no story: there all work counts.</summary>
    private static QuestState? NextOfTheStory() =>
        QuestsData.CompleteQuestsCount == 0 || QuestNavigation.TargetHere != null || QuestsData.GetCurrentMainQuest() != null ? null
            : QuestsData.CurrentQuestsState.Find(q => IsOpenHere(q) && (q.Template.is_storyline || WorldInfo.CurrentPatch == PatcheType.FTUE)) is { } next && LeadsOn(next) ? next : null;

    private static bool IsOpenHere(QuestState quest) => quest.Status == QuestStatusEnum.Available && quest.Template.patch_id == (int)WorldInfo.CurrentPatch;

    /// <summary>To a place of this world; whoever stands there already sees the key that takes it.</summary>
    private static bool LeadsOn(QuestState quest) => IsOpenHere(quest) && quest.GetStartPoint()?.id != QuestsData.WayPoint.Value;
}
