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
    /// <summary>The player's own rate comes first, and is rounded by itself.</summary>
    public override bool Reward(Player player, float rate = 1) =>
        Money.Give(player, Currency.SOFT, Money.Scale(itemSoft.amount, player.getStatValue(StatEnum.Quest_Soft_Rate_Percent, 1)), rate);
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
    public bool CanReward(Player player) => amount >= 0;

    public bool Reward(Player player, float rate = 1)
    {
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
        currency.increase(player, Currency.FUEL, currency.getUpperCap(player, Currency.FUEL) - player.account.CurrencyGas);
        GameHooks.RestoreResources();
        return true;
    }
}

internal static class Money
{
    public static bool HasRoom(Player player, Currency currency) => player.account.getCurrency(currency) < EmuServices.Currency.getUpperCap(player, currency);

    public static bool Give(Player player, Currency currency, int amount, float rate)
    {
        EmuServices.Currency.increase(player, currency, Scale(amount, rate));
        return true;
    }

    /// <summary>Rounded up in single precision: 1.1 times 10 is 11, not 12. What is too large becomes the largest number.</summary>
    public static int Scale(int amount, float rate) => (int)Math.Min(MathF.Ceiling(amount * rate), (double)int.MaxValue);
}
