/*
 * Checks whether a quest may be started, paid or cancelled, and then moves it to its new status.
 * The public methods do their own checks and end in changeQuestStatus, which checks nothing
 * itself: it stores the status, tells the client, runs the template's actions for that status and
 * informs the trailers. Paying has a fixed order: judge the extra rewards, change the status, let
 * the other quests react, then give the rewards.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

/// <summary>Takes, finishes and cancels quests; every change of a quest's status passes here.</summary>
public interface IQuestStateService
{
    void startQuest(Player player, int questId);

    /// <summary>Pays a completed quest.</summary>
    /// <param name="rewardRate">What the driven distance is worth.</param>
    void finishQuest(Player player, int questId, bool withAds, float rewardRate);
    void cancelQuest(Player player, int questId);

    /// <summary>What was under way can be taken again.</summary>
    void returnStartedQuests(Player player);
    void changeQuestStatus(Player player, int questId, QuestStatusEnum questStatus, PersistentState persistentState);
}

public sealed class QuestStateService : IQuestStateService
{
    public void startQuest(Player player, int questId)
    {
        var state = player.questStateList.getQuestState(questId);
        // A failed quest starts again without CanStart, so neither its start conditions nor the
        // limit of its type are judged a second time.
        if (QuestTemplates.Instance.GetQuestTemplate(questId) is not { } quest) EmuPackets.SM_SYSTEM_MESSAGE(MessageId.CantStartQuestConditionFailed);
        else if (state?.status == QuestStatusEnum.Failed || CanStart(player, quest, state)) changeQuestStatus(player, questId, QuestStatusEnum.Started, PersistentState.NEW);
    }

    public void finishQuest(Player player, int questId, bool withAds, float rewardRate)
    {
        if (player.questStateList.getQuestState(questId) is not { status: QuestStatusEnum.Completed } || QuestTemplates.Instance.GetQuestTemplate(questId) is not { } quest)
        {
            EmuPackets.SM_SYSTEM_MESSAGE(MessageId.CantRewardQuestWrongState);
            return;
        }
        // The change of status forgets what the extra rewards are judged by.
        var additional = EmuServices.Conditions.checkAdditionalRewards(player, quest);
        // The quest leaves Completed before anything is paid, and the check above lets in no other
        // status.
        changeQuestStatus(player, questId, QuestStatusEnum.Rewarded, PersistentState.UPDATE_REQUIRED);
        // Called without events, this only looks at the quests again. They see the new status, but
        // not yet what the rewards bring.
        EmuServices.QuestEvents.onEvent(player);
        EmuServices.QuestRewards.reward(player, quest, withAds, rewardRate, additional);
        RegionCampaign.RecordCompletion(player, quest);
    }

    public void cancelQuest(Player player, int questId)
    {
        // Having a state is enough to cancel. OpenStatus judges anew which status the quest falls
        // back to.
        if (!player.questStateList.hasQuest(questId) || QuestTemplates.Instance.GetQuestTemplate(questId) is not { } quest) EmuPackets.SM_SYSTEM_MESSAGE(MessageId.CantCancelQuestWrongState);
        else changeQuestStatus(player, questId, BaseQuestChangeStrategy.OpenStatus(player, quest), PersistentState.DELETED);
    }

    public void returnStartedQuests(Player player)
    {
        // The copy is needed because changeQuestStatus runs quest actions and may touch the states
        // while this loop goes on.
        foreach (var state in player.questStateList.getQuestStates().Values.Where(s => s.status == QuestStatusEnum.Started).ToArray())
            changeQuestStatus(player, state.questId, QuestStatusEnum.Available, PersistentState.UPDATE_REQUIRED);
    }

    public void changeQuestStatus(Player player, int questId, QuestStatusEnum questStatus, PersistentState persistentState)
    {
        var state = player.questStateList.getQuestState(questId);
        // A quest unknown so far gets its state here, so callers needn't add one first.
        if (state == null) player.questStateList.addQuest(state = new(questId, questStatus, persistentState, new(), DeviceClock.UtcNow));
        state.setStatus(questStatus);
        // Comes after setStatus, so the caller's mark is the last one written.
        state.getDatabaseState().setPersistentState(persistentState);
        // The client hears of the status before the packets that the actions below may send, such
        // as a change of world.
        EmuPackets.SM_QUEST_CHANGE_STATE(state);

        // Without a template the status is still changed and sent; just the actions and trailers
        // fall away.
        if (QuestTemplates.Instance.GetQuestTemplate(questId) is not { } quest) return;
        foreach (var action in quest.quest_state_actions)
            if (action.state == questStatus) action.Act(player);
        if (questStatus == QuestStatusEnum.Started) EmuServices.Trailers.onQuestStart(player, quest);
        else if (questStatus == QuestStatusEnum.Rewarded) EmuServices.Trailers.onQuestFinish(player, quest);
    }

    private static bool CanStart(Player player, QuestTemplate quest, QuestState? state)
    {
        // An unlocked quest skips all that follows: its status, the start conditions and the
        // limit.
        if (state?.isUnlocked == true) return true;
        // Refused without a message, unlike the two refusals below.
        if (state?.status is QuestStatusEnum.Started or QuestStatusEnum.Completed or QuestStatusEnum.Rewarded) return false;
        var conditions = EmuServices.Conditions;
        if (BaseQuestChangeStrategy.OpenStatus(player, quest) != QuestStatusEnum.Available || !conditions.checkTrue(player, quest.start_condition))
            return EmuPackets.Refuse(MessageId.CantStartQuestConditionFailed);
        // Counts running quests of the same type. With a limit of 1 and one already started, 1 < 1
        // is false and the start is refused.
        var running = player.questStateList.getQuestStates().Values
            .Count(s => s.status == QuestStatusEnum.Started && QuestTemplates.Instance.GetQuestTemplate(s.questId)?.type == quest.type);
        return running < QuestTypeTemplates.Instance.GetQuestType(quest.type).max_quests_per_player || EmuPackets.Refuse(MessageId.CantStartQuestLimitExceeded);
    }
}
