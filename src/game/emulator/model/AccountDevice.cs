/*
 * Holds the login data, currency balances and daily gift state of the account, together with a
 * DatabaseState that tells how the record stands to its stored copy. newAccount builds a filled
 * record whose state starts as NEW. Later changes through setCurrency, SetDailyRewardNumber and
 * SetDailyRewardAvailable also mark the state, while a direct write to a property or field, as in
 * UpdateLastLogin, leaves it untouched.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

public enum CurrencyType { SOFT = 0, HARD = 1, FUEL = 2 }

/// <summary>The one account of this device. All its instants are UTC.</summary>
[RecordName("Emulator.AccountDevice")]
public sealed class AccountDevice
{
    public long Id;

    /// <summary>The device for which it was made.</summary>
    public string Uuid = "";
    public string Password = "";

    /// <summary>A <see cref="Data.AccessLevelType"/>.</summary>
    public int AccessLevel;
    public int CurrencyHard { get; set; }
    public int CurrencySoft { get; set; }

    /// <summary>Fuel.</summary>
    public int CurrencyGas { get; set; }
    public int TruckCoins { get; set; }
    public bool IsOnline;
    public int CurrentGameserver;

    /// <summary>When it last entered the game.</summary>
    public DateTime LastLogin;
    public DateTime RegistrationDate;

    /// <summary>When the last daily gift opened.</summary>
    public DateTime LastDailyReward;
    public int DailyRewardNumber { get; set; }
    public bool IsDailyRewardAvailable { get; set; }
    public DatabaseState DatabaseState { get; private set; } = new();

    /// <summary>
    /// CurrencyHard, TruckCoins and Id are not set here, so they start at 0.
    /// </summary>
    public static AccountDevice newAccount(string uuid, string password, int fuelCount, int softCount, DateTime lastDailyReward) => new()
    {
        Uuid = uuid,
        Password = password,
        LastLogin = DeviceClock.UtcNow,
        RegistrationDate = DeviceClock.UtcNow,
        LastDailyReward = lastDailyReward,
        DailyRewardNumber = 1,
        IsDailyRewardAvailable = true,
        CurrencySoft = softCount,
        CurrencyGas = fuelCount,
    };

    /// <summary>An empty one, for a real server's answer to fill.</summary>
    public static AccountDevice EmuAccount() => new();

    /// <summary>
    /// FUEL is kept in CurrencyGas. A value outside the enum gives -1, not an exception.
    /// </summary>
    public int getCurrency(CurrencyType currency) => currency switch
    {
        CurrencyType.SOFT => CurrencySoft,
        CurrencyType.HARD => CurrencyHard,
        CurrencyType.FUEL => CurrencyGas,
        _ => -1,
    };

    public void setCurrency(CurrencyType currency, int amount)
    {
        if (currency == CurrencyType.SOFT) CurrencySoft = amount;
        else if (currency == CurrencyType.HARD) CurrencyHard = amount;
        else if (currency == CurrencyType.FUEL) CurrencyGas = amount;
        // On a record still NEW the mark changes nothing, because DatabaseState keeps NEW until it
        // is told that the record was stored.
        DatabaseState.MarkChanged();
    }

    public void SetDailyRewardNumber(int number)
    {
        DailyRewardNumber = number;
        DatabaseState.MarkChanged();
    }

    public void SetDailyRewardAvailable(bool available)
    {
        IsDailyRewardAvailable = available;
        DatabaseState.MarkChanged();
    }

    /// <summary>
    /// The copy is shallow: balances and dates part ways afterwards, but both objects hold the same
    /// DatabaseState, so a mark made through one shows in the other.
    /// </summary>
    internal AccountDevice Copy() => (AccountDevice)MemberwiseClone();

    public void UpdateLastLogin() => LastLogin = DeviceClock.UtcNow;

    public override string ToString() => $"Account: {Id}CurrencySoft: {CurrencySoft}CurrencyHard: {CurrencyHard}";
}
