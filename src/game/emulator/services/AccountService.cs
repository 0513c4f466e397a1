/*
 * Answers a login with the device's stored account, or with a new one when there is none. Both
 * ways end in onLoginSuccess, which sets the account, player and state that ServerEmulator shares
 * with the rest, and then sends the answer.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

/// <summary>Logs the device in, and registers it the first time.</summary>
public static class AccountService
{
    private const int MD5_LENGTH = 32;
    private static readonly PasswordGenerator passwordGenerator = new();

    /// <summary>Each request gets exactly one answer.</summary>
    public static void Login(CM_ACCOUNT_LOGIN_DATA request)
    {
        // The length is checked before the account is loaded, so a malformed id can't lead to a
        // new account.
        if (request.Uuid.Length != MD5_LENGTH) EmuPackets.SM_ACCOUNT_LOGIN_FAIL_WRONG_ACCOUNT_FORMAT();
        else if (loadAccount() is not { } account) onNewAccountLogin(request);
        else if (request.AccountId != 0 && account.Password != request.Password) EmuPackets.SM_ACCOUNT_LOGIN_FAIL_WRONG_PASSWORD();
        else onLoginSuccess(account);
    }

    /// <summary>The device keeps one account, whoever asks.</summary>
    public static AccountDevice? loadAccount() => InstanceManager<IAccountsDeviceDAO>.GetInstance().Load();

    /// <summary>
    /// Null when the store refuses the account; the caller then has to answer with an error.
    /// </summary>
    public static AccountDevice? createAccount(string uuid, int fuelCount, int softCount)
    {
        // The generator is called with 16, half of 32, and the account keeps the MD5 string of its
        // result.
        var password = EmuUtil.GetMD5HashString(passwordGenerator.generate(MD5_LENGTH / 2));
        var account = AccountDevice.newAccount(uuid, password, fuelCount, softCount, DeviceClock.UtcNow);
        // Without a time from outside, LastDailyReward stays as newAccount has set it.
        EmuUtil.GetGoogleTime(time => account.LastDailyReward = time ?? account.LastDailyReward);
        if (InstanceManager<IAccountsDeviceDAO>.GetInstance().Store(account)) return account;
        Log.Error("Emulator: Error while creating device account: " + Credentials.HideDevice(uuid));
        return null;
    }

    private static void onNewAccountLogin(CM_ACCOUNT_LOGIN_DATA request)
    {
        var account = createAccount(request.Uuid, (int)FuelParams.Instance.UpperCup, ConfigGameserver.Instance.DefaultSoft);
        if (account == null) EmuPackets.SM_ACCOUNT_LOGIN_FAIL_SERVER_ERROR();
        else onLoginSuccess(account);
    }

    private static void onLoginSuccess(AccountDevice account)
    {
        // Set at each login, so the kind of build decides and not what the account held before.
        account.AccessLevel = (int)(BuildSettings.Get.IsDevelopment ? AccessLevelType.ADMIN : AccessLevelType.USER);
        ServerEmulator.Account = account;
        // Who played before must not be saved over this account's player.
        ServerEmulator.Player = null;
        // Account, player and state are in place before the answer goes out, so that whatever it
        // sets off finds them.
        ServerEmulator.State = State.AUTHED;
        EmuPackets.SM_ACCOUNT_LOGIN_SUCCESSFULL(account);
        Log.Temp($"Account #{account.Id} authed");
    }
}
