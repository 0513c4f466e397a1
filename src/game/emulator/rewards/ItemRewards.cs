using Haulvane.Game.Emulator;

namespace Haulvane.Game.Data;

/// <summary>What the emulated player can be given. Ask <see cref="CanReward"/> first.</summary>
public interface IReward
{
    bool CanReward(Player player);

    /// <param name="rate">What the driven distance is worth; 1 for all but quest rewards.</param>
    bool Reward(Player player, float rate = 1);
}

public sealed partial class ItemRewards : IReward
{
    public bool CanReward(Player player) => Held?.CanReward(player) == true;
    public bool Reward(Player player, float rate = 1) => Held?.Reward(player, rate) == true;

    /// <summary>A record holds one kind; should it hold more, the first in this order counts.</summary>
    private IReward? Held => item_soft ?? item_hard ?? item_truck ?? item_truck_improvement ?? item_truck_styling ?? item_player_experience ??
        item_fuel ?? item_inventory ?? item_all_resources ?? item_set_soft ?? item_patch ?? (IReward?)item_ads_level;
}

public sealed partial class ItemRewardsRoot : IReward
{
    public bool CanReward(Player player) => item?.CanReward(player) == true;
    public bool Reward(Player player, float rate = 1) => item?.Reward(player, rate) == true;
}
