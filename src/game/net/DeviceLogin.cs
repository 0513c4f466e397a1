using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

/// <summary>
/// The account of this installation: nobody types a name or a password. The uuid is made once,
/// the id and the password are issued by the game server at the first login.
/// </summary>
public sealed class DeviceLogin
{
    private const string _uuidKey = "DeviceUuid";
    private const string _accountId = "DeviceAccountId";
    private const string _accountPassword = "DeviceAccountPassword";

    /// <summary>Whether an outside login service is attached; none is yet.</summary>
    public bool IsAttache { get; }

    /// <summary>32 hexadecimal digits that stay the same even if the machine later names itself otherwise.</summary>
    public string Uuid
    {
        get
        {
            if (!Preferences.Has(_uuidKey)) Uuid = GetUniqueIdentifier();

            return Preferences.GetString(_uuidKey);
        }

        set
        {
            Preferences.SetString(_uuidKey, value);
            Preferences.Save();
        }
    }

    /// <summary>0 until the server has issued one.</summary>
    public long AccountId
    {
        // Older installations keep the whole id in 32 bits.
        get => StoredValues.GetLong(_accountId, fallback: Preferences.GetInt(_accountId));

        set
        {
            StoredValues.SetLong(_accountId, value);
            Preferences.Save();
        }
    }

    /// <summary>Kept where only this user can read it; empty until the server has issued one.</summary>
    public string AccountPassword
    {
        get => Secrets.Get(_accountPassword) ?? "";
        set => Secrets.Set(_accountPassword, value);
    }

    /// <summary>Made from what the machine calls itself; from chance where it has no name.</summary>
    public static string GetUniqueIdentifier() => Md5.Sum(Platform.DeviceId is { Length: > 0 } id ? id : Guid.NewGuid().ToString());

    /// <summary>
    /// Keeps what a successful login issued. After a wrong password both are dropped, so that the next login
    /// goes by the uuid and the player is not locked out.
    /// </summary>
    public void TakeAnswer(SM_ACCOUNT_LOGIN_DATA answer)
    {
        switch (answer.LoginResult)
        {
            case SM_ACCOUNT_LOGIN_DATA.Types.LoginResult.Successfull:
                (AccountId, AccountPassword) = (answer.AccountId, answer.Password);
                break;
            case SM_ACCOUNT_LOGIN_DATA.Types.LoginResult.FailWrongPassword:
                (AccountId, AccountPassword) = (0, "");
                break;
        }
    }

    public override string ToString() => $" IsAttache: {IsAttache} Token: {Credentials.HideDevice(Uuid)}";
}
