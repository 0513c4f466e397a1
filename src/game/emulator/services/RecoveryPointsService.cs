/*
 * Sells recovery goods in two ways, chosen by pointId in usePoint: a good by its tradeItemId, or
 * an amount at a station of the player's active patch. Either way the template is found first,
 * then the price is charged, and only then does Restore run. A good or station that doesn't fit
 * ends in Refuse, before any money is taken; a failed charge is answered by the price service.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

/// <summary>Sells fuel, energy and repairs, at a station or on the road. Of these the emulator keeps only the fuel.</summary>
public interface IRecoveryPointsService
{
    /// <param name="pointId">-1: no station, <paramref name="tradeItemId"/> names the good.</param>
    /// <param name="priceIndex">0: the station's first price, else its second.</param>
    void usePoint(Player player, int pointId, int tradeItemId, int priceIndex, int restoreCount);
}

public sealed class RecoveryPointsService : IRecoveryPointsService
{
    private const int NoStation = -1, Fuel = 1;

    public void usePoint(Player player, int pointId, int tradeItemId, int priceIndex, int restoreCount)
    {
        if (pointId == NoStation)
        {
            // The right side of the || runs only when a good was found. Price and amount both come
            // from its template; priceIndex and restoreCount play no part on the road.
            if (checkTradeItem(player, tradeItemId) is not { } good || !EmuServices.Prices.charge(player, good.price)) return;
            Restore(player, good.resource_id, good.restore_amount, pointId, tradeItemId, "useTradeItem");
        }
        else
        {
            // The same restoreCount sets the price and the amount restored, so the two must stay
            // together. tradeItemId is only passed on to the answer and the log.
            if (checkPoint(player, pointId) is not { } point || !EmuServices.Prices.charge(player, getPrice(point, priceIndex, restoreCount))) return;
            Restore(player, point.resource_id, restoreCount, pointId, tradeItemId, "useRecoveryPoint");
        }
    }

    /// <summary>
    /// Each price goes with its own count, price with price_count and price2 with price2_count. Any
    /// index other than 0 takes the second pair.
    /// </summary>
    private static Price? getPrice(RecoveryPointTemplate point, int priceIndex, int restoreCount) => priceIndex != 0
        ? PurchasePricePolicy.RecoveryPrice(point.price2, point.price2_count, restoreCount)
        : PurchasePricePolicy.RecoveryPrice(point.price, point.price_count, restoreCount);

    // The client's tank and the fuel balance are two things: a full balance still means that fuel was sold.
    private static void Restore(Player player, int resourceId, int amount, int pointId, int tradeItemId, string step)
    {
        // Other resources change no balance here; for them the client gets only the messages
        // below.
        if (resourceId == Fuel)
        {
            if (player.account.CurrencyGas >= EmuServices.Fuel.getFuelUpperCap(player)) return;
            // The currency service cuts this at the cap: 90 held, 30 bought and a cap of 100 give
            // 100.
            EmuServices.Currency.increase(player, CurrencyType.FUEL, amount);
        }
        EmuPackets.SM_SYSTEM_MESSAGE(MessageId.PurchaseSuccessfull);
        EmuPackets.SM_RECOVERY_POINT_USE(pointId, tradeItemId);
        Log.Temp($"RecoveryPointsService.{step} {player}, pointId: {pointId}, tradeItemId: {tradeItemId}");
    }

    private static RecoveryPointsGoodTemplate? checkTradeItem(Player player, int tradeItemId)
    {
        var good = RecoveryPointsGoodTemplates.Instance.GetTemplate(tradeItemId);
        // The client is answered here, so usePoint only has to return on null.
        if (good == null) Refuse($"{player} trying to use non-existing recovery item, item: {tradeItemId}");
        return good;
    }

    private static RecoveryPointTemplate? checkPoint(Player player, int pointId)
    {
        var point = Array.Find(RecoveryPointsTemplates.Instance.Templates, p => p.id == pointId);
        // A point that wasn't found has a null patch_id, which equals no patch number, so this one
        // test covers both failures. The text below tells them apart for the log.
        if (point?.patch_id == player.activePatchId) return point;
        Refuse(point == null
            ? $"{player} trying to use non-existing recovery point: {pointId}"
            : $"{player} trying to use recovery point from different patch. Player patchId: {player.activePatchId}, pointPatchId: {point.patch_id}");
        return null;
    }

    /// <summary>
    /// The client learns only WrongRequest; the exact reason goes to the log.
    /// </summary>
    private static void Refuse(string reason)
    {
        EmuPackets.SM_SYSTEM_MESSAGE(MessageId.WrongRequest);
        Log.Warning(reason);
    }
}
