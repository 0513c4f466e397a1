/*
 * Loads and stores the account through DAOHelper and keeps its password in Secrets, joining the
 * two again on loading.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Emulator;

/// <summary>The account. Its password lies with the secrets, never in the file.</summary>
public interface IAccountsDeviceDAO
{
    AccountDevice? Load();
    bool Store(AccountDevice account);
}

public sealed class AccountsDeviceDAO : IAccountsDeviceDAO
{
    public const string FileName = "Account.bin";
    private const string PasswordKey = "EmulatorAccountPassword";

    public AccountDevice? Load()
    {
        // Without a Uuid or DatabaseState the file counts as damaged, and DAOHelper tries the next
        // copy.
        var account = DAOHelper.Load<AccountDevice>(FileName, a => a is { Uuid: not null, DatabaseState: not null });
        if (account == null) return null;
        // Older files still hold it.
        if (!string.IsNullOrEmpty(account.Password)) Secrets.Set(PasswordKey, account.Password);
        // Read after the step above, so a password from an older file is already there.
        account.Password = Secrets.Get(PasswordKey) ?? "";
        account.LastLogin = EmuUtil.Utc(account.LastLogin);
        account.RegistrationDate = EmuUtil.Utc(account.RegistrationDate);
        account.LastDailyReward = EmuUtil.Utc(account.LastDailyReward);
        return account;
    }

    public bool Store(AccountDevice account)
    {
        Secrets.Set(PasswordKey, account.Password);
        // The password is blanked on a copy, so the running game's account keeps it.
        var open = account.Copy();
        open.Password = "";
        return DAOHelper.Store(FileName, open);
    }
}
