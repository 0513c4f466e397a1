/*
 * Checks how `RewardOrder.Of` merges rewards and bonuses into one list of pairs, where the flag
 * marks a bonus.
 */
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests.Emulator;

namespace Haulvane.Game.Tests.Quests;

public class RewardOrderTests : EmulatorFixture
{
    private static readonly QuestRewardTemplate[] rewards = [Soft(100), Experience(10)], bonuses = [Fuel(5), Soft(50), Soft(7)];

    private static QuestRewardTemplate Soft(int amount) => new() { reward = new() { item_soft = new() { amount = amount } } };
    private static QuestRewardTemplate Experience(int amount) => new() { reward = new() { item_player_experience = new() { experience_amount = amount } } };
    private static QuestRewardTemplate Fuel(int amount) => new() { reward = new() { item_fuel = new() { amount = amount } } };

    /// <summary>
    /// The first money bonus, 50, follows the money reward; the second, 7, finds that place taken
    /// and goes to the end after the fuel, which has no reward of its kind.
    /// </summary>
    [Fact]
    public void A_bonus_follows_the_reward_of_its_kind_and_others_come_last() =>
        Assert.Equal([(rewards[0], false), (bonuses[1], true), (rewards[1], false), (bonuses[0], true), (bonuses[2], true)], RewardOrder.Of(rewards, bonuses));

    [Fact]
    public void At_the_top_level_no_experience_is_promised()
    {
        // At the table's highest level both the reward of 10 experience and the bonus of 3
        // disappear.
        Profile.Level.Value = PlayerLevelTemplates.Instance.MaxLevel!.level;
        Assert.Equal([(rewards[0], false)], RewardOrder.Of(rewards, [Experience(3)]));
    }
}
