/*
 * Admin commands that start, unlock, complete, cancel or delete quests, singly or all together,
 * and two that skip the tutorial. QuestCommand turns the first argument into a quest template for
 * the commands on a single quest. Its static Delete and Reward are also used by the bulk and
 * tutorial commands, so that the order of status change, event and payment or storing is the same
 * everywhere. Both tutorial commands share Skip, but only Skip_Tutorial also exchanges the
 * vehicles.
 */
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

public abstract class QuestCommand(string name) : AbstractAdminCommand(name)
{
    /// <summary>
    /// An id of zero or less and an id without a template get the same refusal, so Change receives
    /// only a known quest. Its result decides whether success is reported.
    /// </summary>
    protected override bool executeImpl(Player player, string[] args) =>
        Number(args, 0) is > 0 and var questId && QuestTemplates.Instance.GetQuestTemplate(questId) is { } quest ? Change(player, quest) : Answer("Wrong quest id");

    protected abstract bool Change(Player player, QuestTemplate quest);

    /// <summary>Whatever was asked for counts as stored nowhere: the file is written without it.</summary>
    internal static void Delete(Player player, IEnumerable<QuestState> states)
    {
        // The copy is needed because the caller may pass a query that still reads the player's
        // quest list, and the loop removes from that list.
        foreach (var state in states.ToArray())
        {
            // The state is marked while it is still at hand; the next step takes it out of the
            // player's list.
            state.getDatabaseState().MarkRemoved();
            player.questStateList.removeQuest(state.questId);
        }
        // Once after the loop, not per quest: first the shortened list is stored, then the client
        // gets it, and at last the quest events can react to the gaps.
        InstanceManager<IPlayerQuestsDAO>.GetInstance().Store(player);
        EmuPackets.SM_QUESTS_LIST(player);
        EmuServices.QuestEvents.onEvent(player);
    }

    internal static void Reward(Player player, QuestTemplate quest, QuestStatusEnum status)
    {
        // The status changes before the event, so that listeners see the quest as finished, and
        // the payment comes last. The state is marked as an update, not as new: a quest that the
        // player has already taken is the usual case.
        EmuServices.Quests.changeQuestStatus(player, quest.id, status, PersistentState.UPDATE_REQUIRED);
        EmuServices.QuestEvents.onEvent(player);
        // Plain payment: single rate, without the part for watched ads.
        EmuServices.QuestRewards.reward(player, quest, withAds: false, rewardRate: 1);
    }
}

public sealed class StartQuestCommand() : QuestCommand("Start_Quest")
{
    protected override bool Change(Player player, QuestTemplate quest)
    {
        EmuServices.Quests.changeQuestStatus(player, quest.id, QuestStatusEnum.Started, PersistentState.NEW);
        return true;
    }
}

public sealed class UnlockQuestCommand() : QuestCommand("Unlock_Quest")
{
    protected override bool Change(Player player, QuestTemplate quest)
    {
        EmuServices.Quests.changeQuestStatus(player, quest.id, QuestStatusEnum.Available, PersistentState.NEW);
        // The flag can be set only after the call above, which is relied on to leave a state for
        // this quest in the list.
        player.questStateList.getQuestState(quest.id)!.isUnlocked = true;
        return true;
    }
}

/// <summary>Pays at once, and again when the player finishes the quest.</summary>
public sealed class CompleteQuestCommand() : QuestCommand("Complete_Quest")
{
    protected override bool Change(Player player, QuestTemplate quest)
    {
        // Asked first, since Reward would otherwise change the status of a quest and pay for it
        // though the player never took it.
        if (!player.questStateList.hasQuest(quest.id)) return Answer("Take quest before complete it");
        Reward(player, quest, QuestStatusEnum.Completed);
        return true;
    }
}

public sealed class DeleteQuestCommand() : QuestCommand("DeleteQuest")
{
    protected override bool Change(Player player, QuestTemplate quest)
    {
        if (player.questStateList.getQuestState(quest.id) is not { } state) return Answer("Take quest before complete it");
        Delete(player, [state]);
        return true;
    }
}

public sealed class CancelAllQuests() : AbstractAdminCommand("Cancel_All_Quests")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        // Only quests under way are cancelled. The array fixes the selection before cancelQuest
        // can change the states that the filter looks at.
        foreach (var state in player.questStateList.getQuestStates().Values.Where(s => s.status is QuestStatusEnum.Routing or QuestStatusEnum.Started).ToArray())
            EmuServices.Quests.cancelQuest(player, state.questId);
        return true;
    }
}

public sealed class CompleteAllQuestsCommand() : AbstractAdminCommand("Complete_All_Quests")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        // Only started quests count, and they go straight to Rewarded, where Complete_Quest stops
        // at Completed. A state whose quest has no template any longer is passed over, as there is
        // nothing to pay by.
        foreach (var state in player.questStateList.getQuestStates().Values.Where(s => s.status == QuestStatusEnum.Started).ToArray())
            if (QuestTemplates.Instance.GetQuestTemplate(state.questId) is { } quest) QuestCommand.Reward(player, quest, QuestStatusEnum.Rewarded);
        return true;
    }
}

public sealed class DeleteAllQuestsCommand() : AbstractAdminCommand("Delete_All_Quests")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        // Tutorial quests stay. A state without a template yields null, which also differs from
        // TUTORIAL, so it is deleted with the rest.
        QuestCommand.Delete(player, player.questStateList.getQuestStates().Values.Where(s => QuestTemplates.Instance.GetQuestTemplate(s.questId)?.type != QuestType.TUTORIAL));
        return true;
    }
}

/// <summary>Pays the tutorial and changes into the truck that follows it.</summary>
public sealed class SkipTutorialCommand() : AbstractAdminCommand("Skip_Tutorial")
{
    /// <summary>
    /// Template ids of the vehicles that the player has after the skip.
    /// </summary>
    public const int FTUE_TRUCK = 10;
    public const int FTUE_TRAILER = 6;

    protected override bool executeImpl(Player player, string[] args)
    {
        // With no tutorial left the command ends here, so a repeated call does not touch the
        // garage.
        if (!Skip(player)) return Answer(TestCommand.Done);
        if (player.trucksStorage.contains(ConfigGameserver.Instance.DefaultTruckId)) player.trucksStorage.remove(ConfigGameserver.Instance.DefaultTruckId);
        // Both conditions guard the add: a truck already owned keeps its level and improvements,
        // and without a template there is nothing to build one from.
        if (!player.trucksStorage.contains(FTUE_TRUCK) && TruckTemplates.Instance.GetTruck(FTUE_TRUCK) is { } truck) player.trucksStorage.add(FTUE_TRUCK, Truck.New(player, truck));
        if (!player.trailersStorage.contains(FTUE_TRAILER) && TrailerTemplates.Instance.GetTrailer(FTUE_TRAILER) is { } trailer)
            player.trailersStorage.add(FTUE_TRAILER, Trailer.New(player, trailer));
        // Comes after the add, because the truck has to be in the storage before it can become the
        // active one.
        player.trucksStorage.changeActiveTruck(FTUE_TRUCK);
        return true;
    }

    /// <summary>False when there is nothing left to skip.</summary>
    internal static bool Skip(Player player)
    {
        var left = CM_SKIP_TUTORIAL.TutorialsLeft(player);
        // A quest on the list that is already rewarded is not paid again. It still counts for the
        // result below, which goes by the length of the list and not by the payments made.
        foreach (var quest in left)
            if (player.questStateList.getQuestState(quest.id)?.status != QuestStatusEnum.Rewarded) QuestCommand.Reward(player, quest, QuestStatusEnum.Rewarded);
        return left.Count > 0;
    }
}

/// <summary>The tutorial alone.</summary>
public sealed class TestCommand() : AbstractAdminCommand("Test")
{
    internal const string Done = "Tutorial already completed";

    protected override bool executeImpl(Player player, string[] args) => SkipTutorialCommand.Skip(player) || Answer(Done);
}
