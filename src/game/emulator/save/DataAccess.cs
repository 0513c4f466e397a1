/*
 * Keeps one account and one player in memory, as plain references that a later store replaces, so
 * nothing here outlasts the process. What is asked for plays no part in a load, and storing quests
 * does nothing.
 */
namespace Haulvane.Game.Emulator;

public interface IAccountsDeviceDAO
{
    /// <summary>The one account, whatever the id.</summary>
    AccountDevice? Load(string uuid);
    bool Store(AccountDevice account);
}

public sealed class AccountsDeviceDAO : IAccountsDeviceDAO
{
    private AccountDevice? stored;
    public AccountDevice? Load(string uuid) => stored;
    /// <summary>
    /// The reference is replaced before it is checked, so storing null forgets the account and
    /// returns false.
    /// </summary>
    public bool Store(AccountDevice account) => (stored = account) != null;
}

public interface IPlayerQuestsDAO
{
    void Store(Player player);
}

public sealed class PlayerQuestsDAO : IPlayerQuestsDAO
{
    public void Store(Player player) { }
}

internal static class SaveFiles
{
    private static Player? stored;
    public static Player? Load(AccountDevice account) => stored;
    public static void Store(Player player) => stored = player;
}
