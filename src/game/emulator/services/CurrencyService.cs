/*
 * Keeps a player's currency balances within their limits. increase and decrease work out the new
 * balance from the account, then Set stores it and sends the client the message for that currency.
 * Both run inside Guarded, as does hasEnough: it locks the account for the whole read and write,
 * and turns an exception into a logged false.
 */
using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>Changes the balances and tells the client the new ones.</summary>
public interface ICurrencyService
{
    /// <summary>Up to the currency's cap; false, and no message, when nothing could be added.</summary>
    bool increase(Player player, CurrencyType type, int value);

    /// <summary>Down to 0 at most: ask <see cref="hasEnough"/> first.</summary>
    bool decrease(Player player, CurrencyType type, int value);
    bool hasEnough(Player player, CurrencyType type, int value);
    int getUpperCap(Player player, CurrencyType type);
    int getLowerCap(Player player, CurrencyType type);
}

public sealed class CurrencyService : ICurrencyService
{
    public bool increase(Player player, CurrencyType type, int value) => Guarded(player, nameof(increase), () =>
    {
        var balance = player.account.getCurrency(type);
        // The sum is made as a long so that it can't wrap: 2,000,000,000 + 500,000,000 SOFT is cut
        // to int.MaxValue. A balance at or over its cap, or a value of 0 or less, gives nothing
        // above the old balance, so the next line returns false and leaves it alone.
        var changed = (int)Math.Min((long)balance + value, getUpperCap(player, type));
        if (changed <= balance) return false;
        Set(player, type, changed);
        return true;
    });

    public bool decrease(Player player, CurrencyType type, int value) => Guarded(player, nameof(decrease), () =>
    {
        // A negative value counts as 0, so a decrease can't add. With 30 held and 50 asked the
        // balance becomes 0 and the result is still true.
        Set(player, type, Math.Max(0, player.account.getCurrency(type) - Math.Max(0, value)));
        return true;
    });

    public bool hasEnough(Player player, CurrencyType type, int value) => Guarded(player, nameof(hasEnough), () => player.account.getCurrency(type) >= value);

    /// <summary>
    /// A type not named here has a cap of 0, so increase adds nothing to it.
    /// </summary>
    public int getUpperCap(Player player, CurrencyType type) => type switch
    {
        CurrencyType.SOFT or CurrencyType.HARD => int.MaxValue,
        CurrencyType.FUEL => EmuServices.Fuel.getFuelUpperCap(player),
        _ => 0,
    };

    public int getLowerCap(Player player, CurrencyType type) => 0;

    internal static void sendUpdatePacket(Player player, CurrencyType type)
    {
        if (type == CurrencyType.SOFT) EmuPackets.SM_CHANGE_SOFT(player.account.CurrencySoft);
        else if (type == CurrencyType.HARD) EmuPackets.SM_CHANGE_HARD(player.account.CurrencyHard);
        else if (type == CurrencyType.FUEL) EmuPackets.SM_CHANGE_FUEL(player.account.CurrencyGas);
    }

    private static void Set(Player player, CurrencyType type, int balance)
    {
        player.account.setCurrency(type, balance);
        sendUpdatePacket(player, type);
    }

    private static bool Guarded(Player player, string operation, Func<bool> work)
    {
        try
        {
            // Reading and writing happen under one lock, so two threads that come through this
            // service can't overwrite each other's change.
            lock (player.account) return work();
        }
        catch (Exception e)
        {
            Log.Error($"Error in CurrencyService.{operation}.{EmuUtil.WrapError(e)}");
            return false;
        }
    }
}
