/*
 * Counts deliveries in each world and opens further worlds by them. All of the progress lies in
 * the player's accountVars: a setup mark, a bit mask of open worlds, a count for each world and a
 * flag for each quest. Initialize fills these once, RecordCompletion adds a delivery and may set a
 * new bit, and IsUnlocked and Completed read them back. The overloads without a player ask about
 * ServerEmulator.Player.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

/// <summary>Worlds open by deliveries: ten different ones in a world open the next.</summary>
public static class RegionCampaign
{
    public const int MissionsRequired = 10;
    public const int VersionKey = 5100000;
    public const int UnlockedKey = 5100001;
    /// <summary>
    /// Start of a range of keys: the count of patch 1 lies at 5100011. Saves hold these numbers, so
    /// a changed base would lose the progress.
    /// </summary>
    public const int CountBase = 5100010;
    /// <summary>
    /// The quest's id is added, giving each quest a flag of its own among the boolean variables.
    /// </summary>
    public const int CompletedBase = 6000000;

    // A bit for each world.
    public const int StartingWorlds = 1 << (int)PatcheType.Switzerland | 1 << (int)PatcheType.FTUE;
    public const int ReleasedWorlds = StartingWorlds | 1 << (int)PatcheType.France | 1 << (int)PatcheType.Arizona;

    /// <summary>
    /// The event is static and would hold its subscribers as long as the process lives, so a reset
    /// drops them.
    /// </summary>
    static RegionCampaign() => Services.OnReset(() => Changed = null);

    /// <summary>A delivery was counted; perhaps a world has opened.</summary>
    public static event Action? Changed;

    public static int[] UnlockedIds => [.. Enumerable.Range(1, 4).Where(w => IsUnlocked((PatcheType)w))];

    /// <summary>Sets the campaign up once for each player. Who played before there was one keeps all worlds.</summary>
    public static void Initialize(Player player, bool existingProfile)
    {
        if (player.accountVars.hasIntVar(VersionKey)) return;
        // Written before the loop below, because RecordCompletion adds bits to this mask; set
        // afterwards, it would wipe out the worlds just opened.
        player.accountVars.setVarInteger(UnlockedKey, existingProfile ? ReleasedWorlds : StartingWorlds);
        player.accountVars.setVarInteger(VersionKey, 1);
        // Quests rewarded before the setup count too, so the quest states must be loaded by now.
        foreach (var state in player.questStateList.getQuestStates().Values)
            if (state.status == QuestStatusEnum.Rewarded) RecordCompletion(player, QuestTemplates.Instance.GetQuestTemplate(state.questId));
    }

    public static void RecordCompletion(Player player, QuestTemplate? quest)
    {
        // A null quest fails this pattern as well, so callers may pass on a template that wasn't
        // found.
        if (quest is not { type: QuestType.MAIN or QuestType.PASSENGER or QuestType.RANDOM, patch_id: >= 1 and <= 3 }) return;
        var vars = player.accountVars;
        // A quest delivered a second time stops here, which makes the ten different ones.
        if (vars.getVarBoolean(CompletedBase + quest.id, false)) return;
        vars.setVarBoolean(CompletedBase + quest.id, true);
        var count = Completed(player, (PatcheType)quest.patch_id) + 1;
        vars.setVarInteger(CountBase + quest.patch_id, count);
        // Ten in patch 1 set bit 2, ten in patch 2 set bit 3; patch 3 is counted but opens
        // nothing. The OR keeps the worlds already open, so an eleventh delivery changes nothing
        // in the mask.
        if (count >= MissionsRequired && quest.patch_id <= 2)
            vars.setVarInteger(UnlockedKey, vars.getVarInteger(UnlockedKey, StartingWorlds) | 1 << (quest.patch_id + 1));
        Changed?.Invoke();
    }

    public static bool IsUnlocked(PatcheType world) => IsUnlocked(ServerEmulator.Player, world);

    /// <summary>
    /// Without a player the starting worlds count as open. The shift comes before the &amp;: with a
    /// mask of 6, world 2 gives 6 &gt;&gt; 2 = 1 and is open, world 3 gives 0 and is closed.
    /// </summary>
    public static bool IsUnlocked(Player? player, PatcheType world) =>
        (int)world is >= 1 and <= 4 && ((player?.accountVars.getVarInteger(UnlockedKey, StartingWorlds) ?? StartingWorlds) >> (int)world & 1) != 0;

    public static int Completed(PatcheType world) => Completed(ServerEmulator.Player, world);

    public static int Completed(Player? player, PatcheType world) => player?.accountVars.getVarInteger(CountBase + (int)world, 0) ?? 0;

    /// <summary>The world whose deliveries open this one.</summary>
    public static PatcheType Previous(PatcheType world) => world == PatcheType.Arizona ? PatcheType.France : PatcheType.Switzerland;

    /// <summary>One line that says how far it is: "Switzerland: Completed 4 of 10".</summary>
    public static string Requirement(PatcheType world)
    {
        var previous = Previous(world);
        // The count goes on past the goal, so it is cut for display: 13 deliveries show as 10 of
        // 10.
        return Localization.Join($"{PatchTemplates.Instance.GetPatch(previous)?.PatchName}: {Localization.Format("worlds.completed", Math.Min(Completed(previous), MissionsRequired), MissionsRequired)}");
    }
}
