/*
 * Turns a Price into one currency and an amount, and checks or takes it through
 * EmuServices.Currency. charge joins the two steps and sends NotEnoughMoney if either fails. A
 * null price fails, while one with a free, in-app or advert part passes and leaves the balances
 * alone.
 */
using Haulvane.Game.Data;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

/// <summary>Checks and takes what something costs.</summary>
public interface IPriceService
{
    bool hasEnough(Player player, Price? price, int multiplier = 1);
    bool decrease(Player player, Price? price);
    bool decreaseWithMultiplier(Player player, Price? price, int multiplier);

    /// <summary>Takes the price, or tells the client that the money is short and takes nothing.</summary>
    bool charge(Player player, Price? price, int multiplier = 1);
}

public sealed class PriceService : IPriceService
{
    public bool hasEnough(Player player, Price? price, int multiplier = 1)
    {
        if (price == null) return false;
        if (IsPaidElsewhere(price)) return true;
        // A price that names no currency makes Cost null; the pattern doesn't match null, so the
        // answer is false.
        return Cost(price, multiplier) is var (currency, amount) && EmuServices.Currency.hasEnough(player, currency, amount);
    }

    public bool decrease(Player player, Price? price) => decreaseWithMultiplier(player, price, 1);

    public bool decreaseWithMultiplier(Player player, Price? price, int multiplier)
    {
        if (price == null) return false;
        if (IsPaidElsewhere(price)) return true;
        return Cost(price, multiplier) is var (currency, amount) && EmuServices.Currency.decrease(player, currency, amount);
    }

    /// <summary>
    /// The check must come first, because the currency service's decrease stops at 0 and still
    /// returns true: with 30 held and a price of 50 it would take the 30 and report success.
    /// </summary>
    public bool charge(Player player, Price? price, int multiplier = 1) =>
        hasEnough(player, price, multiplier) && decreaseWithMultiplier(player, price, multiplier) || EmuPackets.Refuse(MessageId.NotEnoughMoney);

    // An advert has been watched and a store purchase paid before the client asks.
    private static bool IsPaidElsewhere(Price price) => price.price_free != null || price.price_inapp != null || price.price_ads != null;

    /// <summary>
    /// Only the first part present counts, in the order soft, hard, fuel. The product is made as a
    /// long and clamped: 1,500,000,000 times 2 becomes int.MaxValue, and a negative product becomes
    /// 0.
    /// </summary>
    private static (CurrencyType, int)? Cost(Price price, int multiplier)
    {
        (CurrencyType, int) Times(CurrencyType currency, int amount) => (currency, (int)Math.Clamp((long)amount * multiplier, 0, int.MaxValue));
        return price.price_soft != null ? Times(CurrencyType.SOFT, price.price_soft.amount)
            : price.price_hard != null ? Times(CurrencyType.HARD, price.price_hard.amount)
            : price.price_fuel != null ? Times(CurrencyType.FUEL, price.price_fuel.amount)
            : null;
    }
}
