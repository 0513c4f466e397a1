using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Protocol;

namespace Haulvane.Game.Data;

/// <summary>The server's clock, in milliseconds since 1970 UTC. Each answer replaces the offset.</summary>
public static class ServerTime
{
    private static long deltaTime;

    static ServerTime() => Services.OnReset(static () => deltaTime = ServerUnixLastOnlineTime = ServerUnixTime = EnterLobbyTime = 0);

    /// <summary>When the account was last online, as told at login.</summary>
    public static long ServerUnixLastOnlineTime { get; private set; }
    public static long ServerUnixTime { get; private set; }
    public static long EnterLobbyTime { get; private set; }

    public static long GetTime() => deltaTime + Local;

    /// <summary>Whole seconds until then; negative once it has passed.</summary>
    public static int GetTimeToInstall(long installTime) => (int)((installTime - GetTime()) / 1000);

    public static DateTime GetDateTime() => DateTime.UnixEpoch.AddMilliseconds(GetTime());

    public static void UpdateEnterLobbyTime() => EnterLobbyTime = GetTime();

    public static void PacketRecived(SM_ACCOUNT_LOGIN_DATA data)
    {
        ServerUnixLastOnlineTime = data.AccountLastOnline;
        Take(data.ServerTime);
    }

    public static void PacketRecived(SM_PONG_DATA data) => Take(data.ServerTime);

    private static long Local => MyUtils.getTime();

    private static void Take(long serverTime)
    {
        ServerUnixTime = serverTime;
        deltaTime = serverTime - Local;
    }
}
