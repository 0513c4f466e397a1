using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Game.World;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>
/// Makes the client's quests out of the server's records, has their points put into the world, and sends what the player asks for.
/// Screens only raise events; the answers come back as records.
/// </summary>
public sealed partial class QuestManager : Component
{
    private static readonly QuestStatusEnum[] order =
    [
        QuestStatusEnum.Routing, QuestStatusEnum.Started, QuestStatusEnum.Completed, QuestStatusEnum.Cancelled, QuestStatusEnum.Failed, QuestStatusEnum.Available, QuestStatusEnum.Visible,
    ];

    public QuestPointsManager? _pointsManager;
    [Inject, NotScene] public QuestNavigation? _questNavigation;

    private readonly List<QuestState> _currentQuestsStates = [];

    /// <summary>The record for which the server was asked already: a quest asks by itself once for each.</summary>
    private readonly Dictionary<int, QuestInfo> asked = [];
    private static readonly HashSet<int> unknown = [];
    [NotScene] private QuestCollection _collection = QuestCollection.Instance;
    [NotScene] private SocketControllerGame _controllerGame = null!;

    static QuestManager() => Services.OnReset(unknown.Clear);

    public readonly record struct QuestPosition(QuestType QuestType, Vector3 Position);

    /// <summary>During a dialog only those of its quest.</summary>
    public QuestWorldPoint?[] GetQuestWorldPoints()
    {
        if (CurrentWindow.ActiveWindowType.Value != CurrentWindow.WindowType.DIALOG) return [.. _pointsManager!.GetPoints()];
        if (QuestsData.CurrentDialogQuest is not { } quest) return [];
        var start = quest.GetStartPoint();
        return [.. (start == null ? [] : new[] { start }).Concat(quest.FinishPoints).Select(p => _pointsManager!.GetWorldPoint(p.id))];
    }

    public List<QuestState> GetCurrentStartedQuests() =>
        QuestsData.CurrentQuestsState.FindAll(q => q.Status is QuestStatusEnum.Routing or QuestStatusEnum.Started && q.Template.type != QuestType.INVISIBLE);

    /// <summary>Where to drive for it in this world; null when there is nothing to be shown.</summary>
    public static QuestPosition? GetQuestPosition(QuestState? state)
    {
        var point = state?.Status switch
        {
            QuestStatusEnum.Visible or QuestStatusEnum.Available or QuestStatusEnum.Routing => state.GetStartPoint(),
            QuestStatusEnum.Started or QuestStatusEnum.Completed => state.GetNotVisitFinishPoints()?.FirstOrDefault(),
            _ => null,
        };
        if (point is not { is_marker_visible: true } || QuestPointTemplates.Instance.GetWaypointTemplate(point.id) is not { } row) return null;
        return row.patch_id == (int)WorldInfo.CurrentPatch ? new(state!.Template.type, row.PointPosition()) : null;
    }

    public void UpdateQuests()
    {
        UpdateCurrentQuestsInfo();
        _pointsManager!.UpdateQuestOnPoint(_currentQuestsStates);
        MissionsUpdateCompleted();
        QuestEvent.UpdateClient();
    }

    protected override void OnStart()
    {
        _controllerGame = SocketControllerGame.Get;
        SceneLoader.instance.AllSceneLoaded += AllSceneLoaded;
        Listen();
        Observable.EveryValueChanged(this, static _ => CurrentWindow.ActiveWindowType.Value).Subscribe(_ => WindowChanged()).AddTo(this);
        Observable.EveryValueChanged(this, static _ => QuestsData.WayPoint.Value).Where(static point => point != 0).Subscribe(_ => UpdateQuests()).AddTo(this);
        Observable.EveryValueChanged(this, static _ => WorldInfo.CurrentPatch).Subscribe(_ => UpdateQuests()).AddTo(this);
        QuestEvent.StartPointExit(null);
    }

    protected override void OnDestroy()
    {
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        StopListening();
    }

    /// <summary>Quests under way get their trailer and their screens back.</summary>
    private void AllSceneLoaded(string scene, float delay)
    {
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        UpdateQuests();
        // The garage may come first, and the server's word that the truck is on the road comes later.
        WorldInfo.Status.Where(static status => status == PlayerStatus.ROAD).Take(1).Subscribe(_ =>
        {
            foreach (var quest in _currentQuestsStates.FindAll(q => q.Status == QuestStatusEnum.Started)) QuestEvent.Start(quest, false);
        }).AddTo(this);
    }

    private void WindowChanged()
    {
        if (_pointsManager.Exists()) _pointsManager.UpdateQuestOnPoint(_currentQuestsStates);
        if (MissionsUpdateCompleted()) QuestEvent.UpdateClient();
    }

    private void UpdateCurrentQuestsInfo()
    {
        var (states, taken) = (GetQuestStates(), new List<int>());
        _currentQuestsStates.Clear();
        foreach (var type in new[] { QuestType.MAIN, QuestType.RANDOM })
            _currentQuestsStates.AddRange(states.Where(q => q.Template.type == type && ChoosePoints(q, taken)));
        QuestsData.CurrentQuestsState = [.. _currentQuestsStates];
        QuestSavedData.BinSerialize();
    }

    /// <summary>Known ones are kept, with all that was chosen for them.</summary>
    private static List<QuestState> GetQuestStates()
    {
        var states = new List<QuestState>();
        foreach (var info in QuestsData.QuestsStateData)
        {
            if (QuestsData.GetQuestState(info.QuestId) is { } known) states.Add(known);
            else if (QuestTemplates.Instance.GetQuestTemplate(info.QuestId) is { } template) states.Add(new QuestState(info, template));
            else if (unknown.Add(info.QuestId)) Log.Warning($"The server knows a quest {info.QuestId} that the tables don't; it is left out.");
        }
        return [.. states.Where(q => order.Contains(q.Status)).OrderBy(q => Array.IndexOf(order, q.Status))];
    }

    /// <summary>False when it has nowhere to start or to end. Where it ends is chosen once the truck stands at its start.</summary>
    /// <param name="taken">Where others end; avoided as long as there is a choice.</param>
    private bool ChoosePoints(QuestState quest, List<int> taken)
    {
        if ((quest.GetStartPoint() ?? _collection.GetStartPoint(quest.Template, [])) is not { } start) return false;
        quest.AddStartPoint(start);
        var isUnderWay = quest.Status is QuestStatusEnum.Started or QuestStatusEnum.Completed;
        if (!quest.Template.HasFinishPoint() || !isUnderWay && start.id != QuestsData.WayPoint.Value) return true;
        var finish = quest.GetFinishPoints() ?? _collection.GetFinishPoints(quest.Template, taken) ?? _collection.GetFinishPoints(quest.Template);
        if (finish == null) return false;
        taken.AddRange(finish.Select(p => p.id));
        // The file that knew the end of a random one was lost.
        var isLost = isUnderWay && quest is { Template.type: QuestType.RANDOM, FinishPoints.Count: 0 };
        quest.AddFinishPoint([.. finish]);
        if (isLost) quest.SaveState();
        return true;
    }

    /// <summary>Starts and finishes the quests that do so by themselves; true when there were any.</summary>
    private bool MissionsUpdateCompleted()
    {
        var changed = false;
        foreach (var quest in QuestsData.CurrentQuestsState.ToArray())
        {
            if (asked.GetValueOrDefault(quest.Template.id) == quest.QuestInfo) continue;
            if (quest.Status == QuestStatusEnum.Available && quest.Template.type != QuestType.TUTORIAL && quest.Template.start_condition?.quest_start_condition_autostart != null)
            {
                asked[quest.Template.id] = quest.QuestInfo;
                QuestEvent.Start(quest, true);
                changed = true;
            }
            if (quest.Status != QuestStatusEnum.Completed || !quest.Template.IsAutoFinish() ||
                CurrentWindow.ActiveWindowType.Value is not (CurrentWindow.WindowType.LOBBY_MAIN or CurrentWindow.WindowType.ROAD)) continue;
            asked[quest.Template.id] = quest.QuestInfo;
            Close(quest, QuestPointTemplates.Instance.GetWaypointTemplate(QuestsData.WayPoint.Value));
            changed = true;
        }
        return changed;
    }

    /// <summary>The last words, then the reward; meanwhile the truck is put to where it can drive on.</summary>
    internal static void Close(QuestState quest, WorldPointTemplate? point)
    {
        if (quest.Template.quest_finish_dialogs.Length > 0 && ConfigClientCommon.Instance.IsQuestStartEndDialogsEnabled) QuestEvent.Reward(quest);
        else
        {
            QuestsData.CurrentDialogQuest = null;
            QuestEvent.DialogClosed(quest, false);
        }
        if (point == null || quest.Template.type is not (QuestType.MAIN or QuestType.TUTORIAL or QuestType.RANDOM)) return;
        GameTime.Teleport();
        WorldEvents.Teleport(point.TruckPosition(), point.TruckRotation(), false);
    }
}
