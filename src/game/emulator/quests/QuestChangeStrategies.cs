/*
 * Decides, for a quest in a given status, which status comes next.
 * BaseQuestChangeStrategy.onTrigger asks getNextStatus and calls changeQuestStatus when the answer
 * differs from the strategy's own status, so a trigger without news changes nothing. The
 * subclasses supply that status, the persistence mark for a change and, where needed, a rule of
 * their own; the default rule is OpenStatus.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

/// <summary>Decides what becomes of a quest that has a certain status.</summary>
public interface IQuestStateChangeStrategy
{
    void onTrigger(Player player, QuestTemplate template);
}

/// <summary>
/// The stored mark is handed on with whichever new status comes out: it belongs to the status being
/// left, not to the one entered.
/// </summary>
public abstract class BaseQuestChangeStrategy(QuestStatusEnum own, PersistentState stored) : IQuestStateChangeStrategy
{
    public void onTrigger(Player player, QuestTemplate template)
    {
        var next = getNextStatus(player, template);
        if (next != own) EmuServices.Quests.changeQuestStatus(player, template.id, next, stored);
    }

    /// <summary>The status of a quest that nobody has taken.</summary>
    internal static QuestStatusEnum OpenStatus(Player player, QuestTemplate quest) =>
        !EmuServices.Conditions.checkAllTrue(player, quest.id, quest.quest_show_conditions) ? QuestStatusEnum.Invisible
        : EmuServices.Conditions.checkAllTrue(player, quest.id, quest.quest_availability_conditions) ? QuestStatusEnum.Available
        : QuestStatusEnum.Visible;

    protected virtual QuestStatusEnum getNextStatus(Player player, QuestTemplate template) => OpenStatus(player, template);
}

public sealed class InvisibleQuestStateChangeStrategy() : BaseQuestChangeStrategy(QuestStatusEnum.Invisible, PersistentState.NOACTION);

public sealed class VisibleQuestStateChangeStrategy() : BaseQuestChangeStrategy(QuestStatusEnum.Visible, PersistentState.NOACTION);

public sealed class AvailableQuestStateChangeStrategy() : BaseQuestChangeStrategy(QuestStatusEnum.Available, PersistentState.NOACTION);

/// <summary>
/// OpenStatus never yields Failed, so a trigger takes a failed quest back to invisible, visible or
/// available.
/// </summary>
public sealed class FailedQuestStateChangeStrategy() : BaseQuestChangeStrategy(QuestStatusEnum.Failed, PersistentState.NOACTION);

public sealed class RoutingQuestStateChangeStrategy() : BaseQuestChangeStrategy(QuestStatusEnum.Routing, PersistentState.DELETED)
{
    /// <summary>
    /// Routing lasts only while the quest would be available; otherwise it falls back to visible or
    /// invisible, passed on as DELETED.
    /// </summary>
    protected override QuestStatusEnum getNextStatus(Player player, QuestTemplate template) =>
        OpenStatus(player, template) is var open && open == QuestStatusEnum.Available ? QuestStatusEnum.Routing : open;
}

public sealed class StartedQuestStateChangeStrategy() : BaseQuestChangeStrategy(QuestStatusEnum.Started, PersistentState.UPDATE_REQUIRED)
{
    /// <summary>
    /// Finish conditions go first: if they and a fail condition hold together, the quest is
    /// completed.
    /// </summary>
    protected override QuestStatusEnum getNextStatus(Player player, QuestTemplate template) =>
        EmuServices.Conditions.checkAllTrue(player, template.id, template.quest_finish_conditions) ? QuestStatusEnum.Completed
        : EmuServices.Conditions.checkFailed(player, template) ? QuestStatusEnum.Failed
        : QuestStatusEnum.Started;
}

/// <summary>A repeatable quest comes back after its cooldown.</summary>
public sealed class RewardedQuestStateChangeStrategy() : BaseQuestChangeStrategy(QuestStatusEnum.Rewarded, PersistentState.UPDATE_REQUIRED)
{
    private const int NoCooldown = -1;

    protected override QuestStatusEnum getNextStatus(Player player, QuestTemplate template)
    {
        if (!template.isRepeatable() || IsCoolingDown(player, template)) return QuestStatusEnum.Rewarded;
        // Invisible keeps Rewarded, so a finished quest does not vanish when its show conditions
        // no longer hold.
        return OpenStatus(player, template) is var open && open == QuestStatusEnum.Invisible ? QuestStatusEnum.Rewarded : open;
    }

    /// <summary>
    /// The limit itself still counts: with 60 minutes and a last update at 10:00, the quest is
    /// blocked at 11:00 and free right after. Without a state nothing is cooling down.
    /// </summary>
    private static bool IsCoolingDown(Player player, QuestTemplate template) =>
        template.cooldown_time_minutes != NoCooldown &&
        player.questStateList.getQuestState(template.id) is { } state && DeviceClock.UtcNow <= state.lastUpdate.AddMinutes(template.cooldown_time_minutes);
}
