/*
 * Hands the client's requests for gifts, online rewards and events to their services, but settles
 * the ads level reward here: canReward checks the level and its flag in accountVars, then the flag
 * is set and the level's ads rewards are given.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;

namespace Haulvane.Game.Net;

public sealed partial class CM_GET_DAILY_GIFT
{
    public override void EmuImpl() => EmuServices.DailyGifts.TryGetReward(ServerEmulator.Driver);
}

public sealed partial class CM_GET_DAILY_ONLINE_REWARD
{
    public override void EmuImpl() => EmuServices.OnlineRewards.tryGetReward(ServerEmulator.Driver, _protoData.TimeMinutes);
}

public sealed partial class CM_EVENT_CALL
{
    public override void EmuImpl() => InstanceManager<IEventsService>.GetInstance().CallEvent(ServerEmulator.Driver, _protoData.EventId);
}

public sealed partial class CM_GET_ADS_PLAYER_LEVEL_REWARD
{
    public override void EmuImpl()
    {
        var (player, level) = (ServerEmulator.Driver, _protoData.Level);
        if (!canReward(player, level)) return;
        // Set first, so a repeated request is refused even if a reward below throws.
        player.accountVars.setVarBoolean(getVarIndex(level), true);
        foreach (var row in PlayerLevelTemplates.Instance.GetLevel(level)?.player_level_rewards ?? [])
            if (row.is_ads_reward && row.reward?.CanReward(player) == true) row.reward.Reward(player);
    }

    private static bool canReward(Player player, int level)
    {
        // Levels from 1 to the player's own can be claimed; one already claimed is refused without
        // the warning below.
        if (level > 0 && level <= player.level) return !player.accountVars.getVarBoolean(getVarIndex(level), false);
        Log.Warning($"{player}, realLevel: {player.level}, requestedLevel: {level}");
        return false;
    }

    /// <summary>
    /// Each level has its own flag: level 5 uses the start constant plus 5.
    /// </summary>
    private static int getVarIndex(int level) => AccountVarsBooleanConst.PLAYER_ADS_LEVEL_REWARD_START + level;
}
