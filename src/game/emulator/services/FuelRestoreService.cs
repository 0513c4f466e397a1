/*
 * Turns the time since LastLogin into fuel when the player enters, and supplies the cap that
 * CurrencyService applies to FUEL.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>The fuel that comes back while the player is away.</summary>
public interface IFuelRestoreService
{
    void onEnterGame(Player player);
    int getFuelUpperCap(Player player);
}

public sealed class FuelRestoreService : IFuelRestoreService
{
    public void onEnterGame(Player player)
    {
        var fuel = FuelParams.Instance;
        var interval = (int)fuel.FuelRestoreTickIntervalSeconds;
        var seconds = (long)(DeviceClock.UtcNow - player.account.LastLogin).TotalSeconds;
        // A clock behind the last login gives negative seconds and ends here too. The interval
        // check also keeps the division below from dividing by zero.
        if (!fuel.FuelRestoreEnabled || interval <= 0 || seconds <= interval) return;
        // Only whole ticks count: 1000 seconds at an interval of 300 and 2 per tick give 3 ticks,
        // so 6 fuel.
        var amount = seconds / interval * (int)fuel.FuelRestorePerTick;
        EmuServices.Currency.increase(player, CurrencyType.FUEL, (int)Math.Min(amount, int.MaxValue));
    }

    public int getFuelUpperCap(Player player) => (int)FuelParams.Instance.UpperCup;
}
