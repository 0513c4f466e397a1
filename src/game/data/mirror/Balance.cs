/*
 * Holds the currency amounts as reactive properties, so that subscribers hear of a change. Login
 * sets the four together, later messages replace single ones, and a service reset puts them back
 * to 0. CanBuy compares against nullable amounts: a missing price or part makes the comparison
 * false, which counts as covered.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Data;

public enum CurrencyType { None = 0, Soft = 1, Hard = 2, Fuel = 3, Ads = 4 }

/// <summary>The player's currencies, as the server says.</summary>
public static class Balance
{
    static Balance() => Services.OnReset(static () =>
    {
        foreach (var currency in new[] { Soft, Hard, Gas, Coins }) currency.Value = 0;
    });

    public static ReactiveProperty<int> Soft { get; } = new(0);
    public static ReactiveProperty<int> Hard { get; } = new(0);

    /// <summary>Fuel.</summary>
    public static ReactiveProperty<int> Gas { get; } = new(0);
    public static ReactiveProperty<int> Coins { get; } = new(0);

    public static void SetSoft(int value) => Soft.Value = value;
    public static void SetHard(int value) => Hard.Value = value;
    public static void SetGas(int value) => Gas.Value = value;
    public static void SetCoins(int value) => Coins.Value = value;

    /// <summary>Soft and hard parts must both be covered; other parts count as affordable.</summary>
    public static bool CanBuy(Price? price) => !(Soft.Value < price?.price_soft?.amount) && !(Hard.Value < price?.price_hard?.amount);

    /// <summary>
    /// Soft is tested first, so a price with both parts is reported as Soft; one with neither gives
    /// None.
    /// </summary>
    public static CurrencyType CurrencyType(Price price) =>
        price.price_soft != null ? Data.CurrencyType.Soft : price.price_hard != null ? Data.CurrencyType.Hard : Data.CurrencyType.None;

    public static void PacketRecived(SM_CHANGE_SOFT_DATA data)
    {
        // Must come before SetSoft, because it reports the old balance together with the new one.
        TruckAnalytics.Instance.SoftChange(Soft.Value, data.SoftRest);
        SetSoft(data.SoftRest);
    }

    public static void PacketRecived(SM_ACCOUNT_LOGIN_DATA data)
    {
        SetSoft(data.CurrencySoft);
        SetHard(data.CurrencyHard);
        SetGas(data.CurrencyGas);
        SetCoins(data.TruckCoins);
    }
}
