/*
 * Checks a player's wish to go to a customs point or a garage, then tells the client to carry it
 * out. Both services find the target by its id and ask RegionCampaign whether its world is open to
 * the player. Wrong ids and garages that aren't the player's are only logged, while a closed world
 * is answered with ConditionFailed. The customs service changes the player's active patch; the
 * garage service takes a price and sets the active window.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

/// <summary>The free way through customs into another world.</summary>
public interface ITeleportCustomsService
{
    void teleport(Player player, int customsId);
}

public sealed class TeleportCustomsService : ITeleportCustomsService
{
    public void teleport(Player player, int customsId)
    {
        if (CustomsPointsTemplates.Instance.GetTemplate(customsId) is not { } point)
        {
            Log.Warning($"Attempt to teleport to non existing customs! customsId: {customsId}, player: {player}");
            return;
        }
        // One answer for three cases: no such patch, a world still locked, or the world the player
        // is in already.
        if (PatchTemplates.Instance.GetPatch(point.patch_id) is not { } world || !RegionCampaign.IsUnlocked(player, world.title) || world.id == player.activePatchId)
        {
            EmuPackets.SM_SYSTEM_MESSAGE(MessageId.ConditionFailed);
            return;
        }
        // Comes before the packets, since the second one reads the new patch back from the player.
        player.setActivePatchId(point.patch_id);
        EmuPackets.SM_CUSTOMS_TELEPORT(customsId);
        EmuPackets.SM_PATCH_CHANGE(player.activePatchId);
    }
}

/// <summary>The paid way back to one of the player's garages. The client moves the truck and saves its place.</summary>
public interface ITeleportGarageService
{
    void teleport(Player player, int garageId);
}

public sealed class TeleportGarageService : ITeleportGarageService
{
    public void teleport(Player player, int garageId)
    {
        var garage = PlayerGarage.GetTemplateByGarageID(garageId);
        if (garage == null) Log.Warning($"Attempt to teleport to non existing garage! Garage id: {garageId}, player: {player}");
        else if (!garage.is_start_garage && !player.garagesStorage.contains(garageId))
            Log.Warning($"Attemtp to teleport to non-bought garage, {player}, garageId: {garageId}");
        else if (PatchTemplates.Instance.GetPatch(garage.patch_id) is not { } world || !RegionCampaign.IsUnlocked(player, world.title))
            EmuPackets.SM_SYSTEM_MESSAGE(MessageId.ConditionFailed);
        else teleportWithPayment(player, garageId);
    }

    private static void teleportWithPayment(Player player, int garageId)
    {
        // Stands behind the checks in teleport, so a refused trip costs nothing; without payment
        // no packet goes out and the window stays.
        if (!EmuServices.Prices.charge(player, PurchasePricePolicy.GarageTeleportPrice())) return;
        EmuPackets.SM_TELEPORT_GARAGE(garageId);
        player.activeWindow = ActiveWindow.GARAGE;
        Log.Temp($"TeleportGarageService.teleportFromGarage, {player}, garageId: {garageId}");
    }
}
