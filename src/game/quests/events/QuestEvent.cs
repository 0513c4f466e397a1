/*
 * Builds the events that quests, their points and screens exchange, and hands them to the shared
 * event hub. Callers use the static methods, which wrap their arguments in the matching event
 * class and pass it through one private method; listeners subscribe to that class. Only server
 * updates are delayed, through a timer held in static state.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>What quests and their screens tell each other, and who says so.</summary>
public abstract class QuestEvent : GameEvent
{
    /// <summary>
    /// Counted from the latest call: with calls in frames 10 and 11, the second replaces the first
    /// timer and one event follows about two frames after 11.
    /// </summary>
    private const int ServerUpdateFrames = 2;
    /// <summary>
    /// Assigning a new timer disposes the one before it, so at most one is pending.
    /// </summary>
    private static readonly SerialDisposable _updateServerDisposables = new();

    /// <summary>
    /// A reset drops a pending update; setting null, unlike disposing the holder, leaves it usable
    /// for later timers.
    /// </summary>
    static QuestEvent() => Services.OnReset(() => _updateServerDisposables.Disposable = null);

    /// <summary>
    /// Listeners receive the caller's own list, not a copy.
    /// </summary>
    public static void StartPointEnter(QuestWorldPoint point, List<QuestState> questStates) => Raise(new MissionStartPointEnter(point, questStates));
    public static void StartPointExit(QuestWorldPoint? point) => Raise(new MissionStartPointExit(point));
    public static void FinishPointEnter(QuestWorldPoint point, List<QuestState> questStates) => Raise(new MissionFinishPointEnter(point, questStates));
    public static void FinishPointExit(QuestWorldPoint? point) => Raise(new MissionFinishPointExit(point));
    public static void Journal(int pointId) => Raise(new MissionJournal(pointId));
    public static void Start(QuestState questState, bool isFirst) => Raise(new MissionStart(questState, isFirst));
    public static void Finish(QuestState questState, bool withAds) => Raise(new MissionFinish(questState, withAds));
    public static void Break(QuestState questState) => Raise(new MissionBreak(questState));
    public static void UpdateClient() => Raise(new MissionsClientUpdate());
    public static void Reward(QuestState questState) => Raise(new MissionReward(questState));
    public static void DialogClosed(QuestState questState, bool dialogIsShow) => Raise(new MissionDialogClosed(questState, dialogIsShow));
    public static void ShowReward(string label, QuestRewardTemplate[] rewards) => Raise(new ShowReward(label, rewards));
    public static void PathToQuestCalculated(QuestState questState, float pathLength) => Raise(new PathToQuestCalculated(questState, pathLength));
    public static void PathToWorldPointCalculated(WorldPointTemplate point, float pathLength) => Raise(new PathToWorldPointCalculated(point, pathLength));

    /// <summary>Records come in bursts: the news goes out once, when no more have come for two frames.</summary>
    public static void UpdateServer() =>
        _updateServerDisposables.Disposable = Observable.TimerFrame(ServerUpdateFrames).Subscribe(static _ => Raise(new MissionsServerUpdate()));

    private static void Raise(QuestEvent e) => Events.instance.Raise(e);
}
