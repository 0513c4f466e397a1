using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>Follows the delivery under way whenever the player follows nothing else.</summary>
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
        _disposableWindow.Disposable = Observable.EveryValueChanged(this, static _ => CurrentWindow.ActiveWindowType.Value).Subscribe(_ => LookSoon());
    }

    private void Started(MissionStart e) => LookSoon();
    private void Updated(MissionsClientUpdate e) => LookSoon();

    /// <summary>Perhaps the one that he had chosen before the delivery.</summary>
    private void PlaceReached(WorldPointTriggerEnter e) => LookSoon();

    private void LookSoon() => _disposableUpdateQuest.Disposable = Observable.TimerFrame(WaitFrames).Subscribe(_ => Look());

    private void Look()
    {
        if (QuestsData.CurrentTrackingQuest != null) return;
        if (QuestNavigation.WorldPointTarget is { } target and not QuestPointTemplate)
        {
            _panelMissionStatus!.Clear();
            return;
        }
        if (QuestsData.CurrentQuestsState.Find(q => q.Status is QuestStatusEnum.Routing or QuestStatusEnum.Started) is not { } quest) return;
        _questNavigation.SetTrackingQuest(quest);
        _panelMissionStatus!.ShowQuest(quest);
    }
}
