/*
 * Checks an upgrade against the player's trucks and the upgrades already on the one it is for. The
 * first check that fails sends its refusal and ends the search, so their order decides which
 * reason the client sees.
 */
using Haulvane.Game.Data;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

/// <summary>Whether an upgrade may be added to the player's truck. A refusal tells the client why.</summary>
public static class AddConditionsService
{
    public static bool canAdd(Player player, TruckImprovementTemplate? template)
    {
        if (template == null) return EmuPackets.Refuse(MessageId.ImprovementWithThisIdDoesntExists);
        if (player.trucksStorage.get(template.truck_id) is not { } truck) return EmuPackets.Refuse(MessageId.HaventTruckForThisImprovement);
        if (truck.level < template.truck_level_required) return EmuPackets.Refuse(MessageId.CantInstallImprovementLowTruckLevel);
        // Changes the truck even if the answer is a refusal; the loop then sees only what is left.
        truck.improvements.removeReplaced();
        foreach (var present in truck.improvements.getList())
        {
            var row = present.getTemplate();
            if (row.id == template.id) return EmuPackets.Refuse(MessageId.ThisImprovementAlreadyInstalled);
            if (row.target_detail_id != template.target_detail_id) continue;
            // Over an installed level 3 only level 4 passes. Level 2 is refused as worse, and
            // level 3 under another id, level 5, or level 4 before 3 is installed as a wrong
            // request.
            if (template.level == row.level + 1 && present.isInstalled()) continue;
            return EmuPackets.Refuse(template.level < row.level ? MessageId.BetterImprovementAlreadyInstalled : MessageId.WrongRequest);
        }
        return true;
    }
}
