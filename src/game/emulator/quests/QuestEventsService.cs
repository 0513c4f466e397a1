using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

/// <summary>Records what happened and then looks at every quest anew.</summary>
public interface IQuestEventsService
{
    /// <summary>Without an event the quests are only looked at.</summary>
    void onEvent(Player player, params QuestEvent[] events);
}

public sealed class QuestEventsService : IQuestEventsService
{
    private static readonly Dictionary<QuestStatusEnum, IQuestStateChangeStrategy> strategies = new()
    {
        [QuestStatusEnum.Invisible] = new InvisibleQuestStateChangeStrategy(),
        [QuestStatusEnum.Visible] = new VisibleQuestStateChangeStrategy(),
        [QuestStatusEnum.Available] = new AvailableQuestStateChangeStrategy(),
        [QuestStatusEnum.Routing] = new RoutingQuestStateChangeStrategy(),
        [QuestStatusEnum.Started] = new StartedQuestStateChangeStrategy(),
        [QuestStatusEnum.Failed] = new FailedQuestStateChangeStrategy(),
        [QuestStatusEnum.Rewarded] = new RewardedQuestStateChangeStrategy(),
    };

    public void onEvent(Player player, params QuestEvent[] events)
    {
        foreach (var happened in events) happened.onTrigger();
        checkQuestStatesChange(player);
    }

    /// <summary>Looks at every quest, without any event.</summary>
    public void checkQuestStatesChange(Player player)
    {
        // Each change may change other quests, so both walks go over copies.
        var quests = QuestTemplates.Instance;
        foreach (var state in player.questStateList.getQuestStates().Values.ToArray())
            if (quests.GetQuestTemplate(state.questId) is { } quest) Look(player, quest, state.status);
        foreach (var quest in quests.Templates)
            if (quest.patch_id == player.activePatchId && !player.questStateList.hasQuest(quest.id)) Look(player, quest, QuestStatusEnum.Invisible);
    }

    // One bad row must not stop the others.
    private static void Look(Player player, QuestTemplate quest, QuestStatusEnum status)
    {
        try { strategies.GetValueOrDefault(status)?.onTrigger(player, quest); }
        catch (Exception e) { Log.Error($"Quest {quest.id} can't be judged for {player}.{EmuUtil.WrapError(e)}"); }
    }
}
