/*
 * Carries the player's deeds from the event bus to the server. OnStart calls Listen and OnDestroy
 * calls StopListening; in between, each handler turns one event into at most one message.
 * QuestsData.WayPoint is shared with the rest of the manager: setting it to a point here also
 * makes the observer in OnStart run UpdateQuests, which then may choose where the quest ends.
 * Handlers send requests and don't change a quest's status themselves.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

/// <summary>What the player does with quests, as messages to the server.</summary>
public sealed partial class QuestManager
{
    /// <summary>At its start. The start goes out before the place is left.</summary>
    public static void Take(QuestState quest)
    {
        // Counted before the log entry, so the first quest is logged as round 1. FirstDelivery
        // waits only while this is 0, so it stops with the first quest taken.
        QuestsData.CompleteQuestsCount++;
        TruckAnalytics.Instance.LogEvent("QUEST_ACCEPTED", ("quest_id", quest.Template.id), ("round", QuestsData.CompleteQuestsCount));
        QuestEvent.Start(quest, true);
        QuestEvent.StartPointExit(null);
    }

    private void Listen()
    {
        var events = Events.instance;
        events.AddListener<MissionStartPointEnter>(StartPointEntered);
        events.AddListener<MissionFinishPointEnter>(FinishPointEntered);
        events.AddListener<MissionStartPointExit>(StartPointLeft);
        events.AddListener<MissionFinishPointExit>(FinishPointLeft);
        events.AddListener<MissionStart>(Started);
        events.AddListener<MissionBreak>(Broken);
        events.AddListener<MissionFinish>(Finished);
        events.AddListener<MissionsServerUpdate>(ServerUpdated);
    }

    /// <summary>
    /// Has to mirror Listen line by line; a handler left registered would still be called after the
    /// component is destroyed.
    /// </summary>
    private void StopListening()
    {
        var events = Events.instance;
        events.RemoveListener<MissionStartPointEnter>(StartPointEntered);
        events.RemoveListener<MissionFinishPointEnter>(FinishPointEntered);
        events.RemoveListener<MissionStartPointExit>(StartPointLeft);
        events.RemoveListener<MissionFinishPointExit>(FinishPointLeft);
        events.RemoveListener<MissionStart>(Started);
        events.RemoveListener<MissionBreak>(Broken);
        events.RemoveListener<MissionFinish>(Finished);
        events.RemoveListener<MissionsServerUpdate>(ServerUpdated);
    }

    private void StartPointEntered(MissionStartPointEnter e) => Enter(e.Point, e.QuestStates);
    private void FinishPointEntered(MissionFinishPointEnter e) => Enter(e.Point, e.QuestStates);
    private void StartPointLeft(MissionStartPointExit e) => Leave();
    private void FinishPointLeft(MissionFinishPointExit e) => Leave();
    private void ServerUpdated(MissionsServerUpdate e) => UpdateQuests();

    private void Enter(QuestWorldPoint point, List<QuestState> quests)
    {
        // Entering the same point again sends nothing. Entering 12 twice and leaving twice makes
        // two messages: one for 12, one for 0.
        if (QuestsData.WayPoint.Value == point.Id) return;
        QuestsData.WayPoint.Value = point.Id;
        _controllerGame.Send(new CM_WAYPOINT_CHANGE(point.Id, quests.Select(q => q.Template.id)));
    }

    private void Leave()
    {
        // Zero stands for no point, so leaving is reported only after an entry.
        if (QuestsData.WayPoint.Value == 0) return;
        QuestsData.WayPoint.Value = 0;
        _controllerGame.Send(new CM_WAYPOINT_CHANGE(0));
    }

    private void Started(MissionStart e)
    {
        // Quests that were running when the world loaded raise this event too, to get their
        // trailer back; the server has them as started and isn't asked again.
        if (e.QuestState.Status != QuestStatusEnum.Started) _controllerGame.Send(new CM_QUEST_START(e.QuestState.Template.id));
    }

    private void Broken(MissionBreak e)
    {
        _controllerGame.Send(new CM_QUEST_CANCEL(e.QuestState.Template.id));
        QuestsData.CurrentTrackingQuest = null;
        // The way shown is removed only if it leads to one of this quest's ends; a target
        // elsewhere stays.
        if (e.QuestState.FinishPoints.Exists(end => end.IsSamePlace(QuestNavigation.WorldPointTarget))) _questNavigation?.RemoveWorldPointTarget();
    }

    private void Finished(MissionFinish e)
    {
        var (quest, id) = (e.QuestState, e.QuestState.Template.id);
        // A quest that is rewarded already is neither sent nor logged again.
        if (quest.Status == QuestStatusEnum.Rewarded) return;
        _controllerGame.Send(new CM_QUEST_FINISH(id, e.WithAds, quest.CalculateRewardRate()));
        TruckAnalytics.Instance.LogEventQuestEnded(quest, e.WithAds);
        QuestsData.CurrentTrackingQuest = null;
        QuestsData.DeleteState(id);
    }
}
