/*
 * Gives currencies to the player. Most rewards go through Money: HasRoom answers CanReward, and
 * Give scales the amount by the rate and hands it to the currency service. The quest decorator
 * scales first, puts the bonus on that result and passes rate 1 to Give, so the rate isn't applied
 * twice. ItemSetSoft and ItemAllResources go their own way and ignore the rate.
 */
using Haulvane.Game.Emulator;
using Currency = Haulvane.Game.Emulator.CurrencyType;

namespace Haulvane.Game.Data;

public partial class ItemSoft : IReward
{
    public bool CanReward(Player player) => Money.HasRoom(player, Currency.SOFT);
    public virtual bool Reward(Player player, float rate = 1) => Money.Give(player, Currency.SOFT, amount, rate);
}

public sealed partial class QuestItemSoftDecorator
{
    /// <summary>The player's own bonus comes on top of what the way is worth, as the windows show it.</summary>
    public override bool Reward(Player player, float rate = 1) =>
        Money.Give(player, Currency.SOFT, Money.WithBonus(Money.Scale(itemSoft.amount, rate), player.getStatValue(StatEnum.Quest_Soft_Rate_Percent, 0)), 1);
}

public sealed partial class ItemHard : IReward
{
    public bool CanReward(Player player) => Money.HasRoom(player, Currency.HARD);
    public bool Reward(Player player, float rate = 1) => Money.Give(player, Currency.HARD, amount, rate);
}

public sealed partial class ItemFuel : IReward
{
    public bool CanReward(Player player) => Money.HasRoom(player, Currency.FUEL);
    public bool Reward(Player player, float rate = 1) => Money.Give(player, Currency.FUEL, amount, rate);
}

public sealed partial class ItemSetSoft : IReward
{
    /// <summary>
    /// Zero is allowed and empties the balance; a negative amount is refused.
    /// </summary>
    public bool CanReward(Player player) => amount >= 0;

    public bool Reward(Player player, float rate = 1)
    {
        // Replaces the balance instead of adding to it, so the upper cap isn't asked and the
        // client is told from here.
        player.account.setCurrency(Currency.SOFT, amount);
        EmuPackets.SM_CHANGE_SOFT(amount);
        return true;
    }
}

public sealed partial class ItemAllResources : IReward
{
    public bool CanReward(Player player) => Money.HasRoom(player, Currency.FUEL);

    public bool Reward(Player player, float rate = 1)
    {
        var currency = EmuServices.Currency;
        // Gives exactly what is missing: with a cap of 100 and 30 in the tank, 70 are added.
        currency.increase(player, Currency.FUEL, currency.getUpperCap(player, Currency.FUEL) - player.account.CurrencyGas);
        GameHooks.RestoreResources();
        return true;
    }
}

internal static class Money
{
    /// <summary>
    /// Asks for any room at all, not for room for the whole amount: 99 of 100 still passes for a
    /// reward of 50.
    /// </summary>
    public static bool HasRoom(Player player, Currency currency) => player.account.getCurrency(currency) < EmuServices.Currency.getUpperCap(player, currency);

    public static bool Give(Player player, Currency currency, int amount, float rate)
    {
        EmuServices.Currency.increase(player, currency, Scale(amount, rate));
        return true;
    }

    /// <summary>Rounded up in single precision: 1.1 times 10 is 11, not 12. What is too large becomes the largest number.</summary>
    public static int Scale(int amount, float rate) => (int)Math.Min(MathF.Ceiling(amount * rate), (double)int.MaxValue);

    /// <summary>The bonus is rounded up by itself: 7 % on 100 are 7, though 1.07 times 100 would be 108.</summary>
    public static int WithBonus(int amount, float bonus) => (int)Math.Clamp(amount + (long)Scale(amount, bonus), int.MinValue, int.MaxValue);
}
