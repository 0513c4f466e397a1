using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>What decides on the bonus of a quest: seconds that have passed, or damage that the cargo has taken.</summary>
public sealed class QuestProgress
{
    public QuestProgress(QuestState questState)
    {
        if (questState.AdditionalRewardsConditionTimerExpire() is { } timer) AdditionalRewardsTimerExpire = new(questState.GetQuestVarsById(timer.VarNumber));
        if (questState.AdditionalRewardsConditionCargoDurability() is { } cargo)
            AdditionalRewardsCargoDurability = new(cargo.durability, questState.GetQuestVarsById(cargo.VarNumber));
    }

    /// <summary>Null where time does not matter.</summary>
    public ReactiveProperty<float>? AdditionalRewardsTimerExpire { get; }

    /// <summary>Null where damage does not matter.</summary>
    public CargoDurabilityResource? AdditionalRewardsCargoDurability { get; }

    /// <summary>In whole points.</summary>
    public int CargoDamage => (int)(AdditionalRewardsCargoDurability?.Value.Value ?? 0);

    /// <summary>Takes over what the server says.</summary>
    public void Update(QuestState questState)
    {
        if (AdditionalRewardsTimerExpire != null && questState.AdditionalRewardsConditionTimerExpire() is { } timer)
            AdditionalRewardsTimerExpire.Value = questState.GetQuestVarsById(timer.VarNumber);
        if (AdditionalRewardsCargoDurability != null && questState.AdditionalRewardsConditionCargoDurability() is { } cargo)
            AdditionalRewardsCargoDurability.Value.Value = questState.GetQuestVarsById(cargo.VarNumber);
    }
}
