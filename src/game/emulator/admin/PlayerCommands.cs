/*
 * Admin commands that change a player's currencies, fuel, experience, level, items, licenses and
 * daily gift. Commands that differ only in a currency, a sign or the final step share an abstract
 * base, and the sealed classes supply the name and the difference. Arguments are checked first,
 * then the change goes mostly through EmuServices. A true result makes the base class report
 * success; a refusal sends its own answer and returns false.
 */
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

public abstract class AddCurrencyCommand(string name, CurrencyType currency, string wrong = "Wrong currency value") : AbstractAdminCommand(name)
{
    protected override bool executeImpl(Player player, string[] args)
    {
        // The pattern tests and names the number at once: 5 goes on as amount, while 0 and -5 are
        // refused with the text of the subclass.
        if (Number(args, 0) is not (> 0 and var amount)) return Answer(wrong);
        EmuServices.Currency.increase(player, currency, amount);
        return true;
    }
}

public sealed class AddCurrencyHardCommand() : AddCurrencyCommand("Add_Currency_Hard", CurrencyType.HARD);

public sealed class AddCurrencySoftCommand() : AddCurrencyCommand("Add_Currency_Soft", CurrencyType.SOFT);

public sealed class IncreaseFuelCommand() : AddCurrencyCommand("Increase_Fuel", CurrencyType.FUEL, "Wrong fuel value");

/// <summary>
/// Unlike the adding commands, these ask for the balance first, so that a shortage gets a text of
/// its own and not just a false.
/// </summary>
public abstract class SubstractCurrencyCommand(string name, CurrencyType currency, string notEnough) : AbstractAdminCommand(name)
{
    protected override bool executeImpl(Player player, string[] args)
    {
        if (Number(args, 0) is not (> 0 and var amount)) return Answer("Wrong currency value");
        if (!EmuServices.Currency.hasEnough(player, currency, amount)) return Answer(notEnough);
        // The result of the service is passed on, so success is reported only if it did take the
        // amount.
        return EmuServices.Currency.decrease(player, currency, amount);
    }
}

public sealed class SubstractCurrencyHardCommand() : SubstractCurrencyCommand("Substract_Currency_Hard", CurrencyType.HARD, "Not enough hard");

public sealed class SubstractCurrencySoftCommand() : SubstractCurrencyCommand("Substract_Currency_Soft", CurrencyType.SOFT, "Not enough soft");

public sealed class DecreaseFuelCommand() : AbstractAdminCommand("Decrease_Fuel")
{
    /// <summary>
    /// No hasEnough check here: whether the fuel suffices is left to decrease, whose result decides
    /// if success is reported.
    /// </summary>
    protected override bool executeImpl(Player player, string[] args) =>
        Number(args, 0) is > 0 and var amount ? EmuServices.Currency.decrease(player, CurrencyType.FUEL, amount) : Answer("Wrong fuel value");
}

public sealed class RestoreFuelCommand() : AbstractAdminCommand("Restore_Fuel")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        // Adds just what is missing up to the player's own cap: with a cap of 100 and 30 left, it
        // adds 70.
        EmuServices.Currency.increase(player, CurrencyType.FUEL, EmuServices.Fuel.getFuelUpperCap(player) - player.account.CurrencyGas);
        return true;
    }
}

/// <summary>
/// The amount typed is positive in both directions; the sign comes from the subclass, so 50 becomes
/// -50 for the subtracting command.
/// </summary>
public abstract class PlayerExperienceCommand(string name, int sign) : AbstractAdminCommand(name)
{
    protected override bool executeImpl(Player player, string[] args)
    {
        if (Number(args, 0) is not (> 0 and var amount)) return Answer("Wrong exp value");
        EmuServices.Experience.addExperience(player, sign * amount);
        return true;
    }
}

public sealed class AddPlayerExperienceCommand() : PlayerExperienceCommand("Add_Player_Experience", 1);

public sealed class SubstractPlayerExperienceCommand() : PlayerExperienceCommand("Substract_Player_Experience", -1);

public abstract class PlayerLevelCommand(string name, int sign) : AbstractAdminCommand(name)
{
    protected override bool executeImpl(Player player, string[] args)
    {
        if (Number(args, 0) is not (> 0 and var levels)) return Answer("Wrong level value");
        // From level 5, a count of 2 gives target 7 with sign 1 and target 3 with sign -1.
        var target = player.level + sign * levels;
        // A target without a row in the level table is refused before anything has changed, which
        // also bounds the count that may be typed.
        if (PlayerLevelTemplates.Instance.GetLevel(target) is not { } row) return Answer($"Template for level {target} not found");
        // The level is not set directly; the experience is moved to the value in the target's row.
        // With 1250 points and a row of 900 the difference is -350, so progress beyond the row's
        // value is dropped. Going up works the same way with a positive difference.
        EmuServices.Experience.addExperience(player, row.experience - player.experience);
        return true;
    }
}

public sealed class AddPlayerLevelCommand() : PlayerLevelCommand("Add_Player_Level", 1);

public sealed class SubstractPlayerLevelCommand() : PlayerLevelCommand("Substract_Player_Level", -1);

public sealed class DeleteAllLicensesCommand() : AbstractAdminCommand("Delete_All_Licenses")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        foreach (var license in player.licenseStorage.getList()) player.licenseStorage.remove(license.getId());
        return true;
    }
}

public sealed class IncreaseDailyGiftCommand() : AbstractAdminCommand("Increase_Daily_Gift")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        // With a time server the callback runs later on the main thread, after this method has
        // returned true. The success answer thus says only that the time was asked for, and an
        // exception in the callback does not reach the catch in execute. The time is null when the
        // server gives none.
        EmuUtil.GetGoogleTime(time => EmuServices.DailyGifts.UnlockDailyGift(player, time));
        return true;
    }
}

/// <summary>The client resets itself on the answer.</summary>
public sealed class ResetAllCommand() : AbstractAdminCommand("Reset")
{
    /// <summary>
    /// Nothing is changed on this side; true is enough to have the success answer sent.
    /// </summary>
    protected override bool executeImpl(Player player, string[] args) => true;
}

public abstract class ItemCommand(string name) : AbstractAdminCommand(name)
{
    protected override bool executeImpl(Player player, string[] args)
    {
        if (Number(args, 0) is not (> 0 and var itemId)) return Answer("Wrong item id");
        // The count is optional: without it one item is meant, and 0 or -5 are raised to 1. A text
        // that is no number still throws.
        var amount = args.Length > 1 ? Math.Max(1, Number(args, 1)) : 1;
        // Checked here once, so that Change can rely on an item id that has a template.
        if (ItemTemplates.Instance.GetTemplate(itemId) == null) return EmuPackets.Refuse(Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId.WrongRequest);
        Change(player, itemId, amount);
        return true;
    }

    protected abstract void Change(Player player, int itemId, int amount);
}

public sealed class AddItemCommand() : ItemCommand("Add_Item")
{
    protected override void Change(Player player, int itemId, int amount) => EmuServices.Items.increaseItemCount(player, itemId, amount);
}

public sealed class DeleteItemCommand() : ItemCommand("Delete_Item")
{
    protected override void Change(Player player, int itemId, int amount) => EmuServices.Items.decreaseItemCount(player, itemId, amount);
}
