/*
 * Derives levels from experience by the rows of PlayerLevelTemplates, which must be in ascending
 * order of experience. addExperience stores and reports the new sum, checkForLevelChange finds the
 * level it reaches, and onLevelChange grants that level's rewards. calculateLevelFromExp sets the
 * level after loading, with no message or reward.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>The player's experience and levels.</summary>
public interface IPlayerExperienceService
{
    /// <summary>Silently, for a player that was just loaded.</summary>
    void calculateLevelFromExp(Player player);

    /// <summary>With the player's bonus on top. A negative value takes experience away.</summary>
    void addExperience(Player player, int value);
}

public sealed class PlayerExperienceService : IPlayerExperienceService
{
    public void calculateLevelFromExp(Player player)
    {
        // Sets each level reached in turn, so the last one stays. With rows at 0, 100 and 300 and
        // 150 experience it stops after the second. If even the first row lies higher, the level
        // is left as it was.
        foreach (var row in PlayerLevelTemplates.Instance.Templates.TakeWhile(r => r.experience <= player.experience)) player.setLevel(row.level);
    }

    public void addExperience(Player player, int value)
    {
        if (value == 0) return;
        try
        {
            long added = Money.WithBonus(value, player.getStatValue(StatEnum.Exp_Bonus, 0));
            // The sum is a long and is clamped before the cast: 50 less 80 gives 0, and at the top
            // the experience stops exactly where the highest level begins. Without a highest level
            // int.MaxValue is the limit.
            player.setExperience((int)Math.Clamp(player.experience + added, 0, PlayerLevelTemplates.Instance.MaxLevel?.experience ?? int.MaxValue));
            EmuPackets.SM_PLAYER_CHANGE_EXPERIENCE(player.experience);
            checkForLevelChange(player);
        }
        catch (Exception e)
        {
            Log.Error("Error while adding exp to player: {0}, exp: {1}, e: {2}", player, value, e);
        }
    }

    /// <summary>A jump over several levels grants only what the reached one gives.</summary>
    public void checkForLevelChange(Player player)
    {
        try
        {
            var reached = Array.FindLast(PlayerLevelTemplates.Instance.Templates, r => r.experience <= player.experience)
                ?? throw new InvalidOperationException($"no level begins at or below {player.experience} experience");
            // Compares for any difference, since experience can also be taken away and the level
            // can fall.
            if (reached.level == player.level) return;
            player.setLevel(reached.level);
            EmuPackets.SM_PLAYER_CHANGE_LEVEL(reached.level);
            // It catches its own failures, so the quest event below is raised even if a reward
            // throws.
            onLevelChange(player, reached);
            EmuServices.QuestEvents.onEvent(player);
        }
        catch (Exception e)
        {
            Log.Error("Error in PlayerExperienceService.checkForLevelUp, player: {0}, e: {1}", player, e);
        }
    }

    public void onLevelChange(Player player, PlayerLevelTemplate level)
    {
        try
        {
            foreach (var row in level.player_level_rewards)
                if (!row.is_ads_reward && row.reward?.CanReward(player) == true) row.reward.Reward(player);
        }
        catch (Exception e)
        {
            Log.Error("Error in PlayerExperienceService.onLevelChange, player: {0}, e: {1}", player, e);
        }
    }
}
