/*
 * Loads and stores a player's things through DAOHelper, with one file for each kind. The simple
 * classes put a whole object into the player, or an empty one where the helper gives null. RowsDAO
 * works on lists: Load turns rows into items with Make and hands them to Attach, and Store goes
 * back through Items and Row. Rows that Make refuses wait in a field, so the instance that loaded
 * a player has to store him too.
 */
using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>One kind of the player's things in its file.</summary>
public interface IPlayerPartDAO
{
    /// <summary>Without a file the player has none.</summary>
    void Load(Player player);
    void Store(Player player);
}

public interface IAccountsVarsDAO : IPlayerPartDAO;

public interface IInventoryDAO : IPlayerPartDAO;

public interface IGaragesDAO : IPlayerPartDAO;

public interface ILicensesDAO : IPlayerPartDAO;

public interface IStylingDAO : IPlayerPartDAO;

public interface ITrailersDAO : IPlayerPartDAO;

public interface ITrucksDAO : IPlayerPartDAO;

public interface ITruckImprovementsDAO : IPlayerPartDAO;

public interface IPlayerQuestsDAO : IPlayerPartDAO;

public interface IDailyOnlineRewardsDAO : IPlayerPartDAO;

public interface IPaymentsDAO : IPlayerPartDAO;

public sealed class AccountsVarsDAO : IAccountsVarsDAO
{
    public const string FileName = "AccountVars.bin";
    public void Load(Player player) => player.accountVars = DAOHelper.Load<AccountVars>(FileName, v => v.IsWhole) ?? new();
    public void Store(Player player) => DAOHelper.Store(FileName, player.accountVars);
}

public sealed class InventoryDAO : IInventoryDAO
{
    private const string FileName = "Inventory.bin";
    public void Load(Player player) => player.inventory = DAOHelper.Load<Inventory>(FileName, i => i.IsWhole) ?? new();
    public void Store(Player player) => DAOHelper.Store(FileName, player.inventory);
}

public sealed class PaymentsDAO : IPaymentsDAO
{
    private const string FileName = "Payments.bin";
    public void Load(Player player) => player.payments = DAOHelper.Load<List<string>>(FileName) ?? [];
    /// <summary>
    /// An empty list goes to the helper as null, and Load makes an empty list of a null again.
    /// </summary>
    public void Store(Player player) => DAOHelper.Store(FileName, player.payments.Count > 0 ? player.payments : null);
}

/// <summary>Things that are stored as rows and built anew from their templates.</summary>
public abstract class RowsDAO<TRow, T>(string fileName) : IPlayerPartDAO where TRow : class where T : class, TemplateOwner<object>
{
    /// <summary>What no table knows now: of a newer program, or switched off. It stays the player's.</summary>
    private (Player? Owner, List<TRow> Rows) unknown;

    public void Load(Player player)
    {
        var items = new OrderedDictionary<int, T>();
        // Starts afresh for this player; refused rows of whoever was loaded before are dropped
        // here.
        unknown = (player, []);
        foreach (var row in DAOHelper.Load<List<TRow>>(fileName) ?? [])
        {
            if (row == null) continue;
            // Of two rows with id 7 the second fails TryAdd. It goes neither to the items nor to
            // the unknown rows, so the next Store leaves it out.
            if (Make(player, row) is not { } item) unknown.Rows.Add(row);
            else if (!items.TryAdd(item.getId(), item)) Log.Warning($"{fileName} holds {item.getId()} twice; the first stays.");
        }
        if (unknown.Rows.Count > 0) Log.Warning($"{fileName}: no table knows {unknown.Rows.Count} of the player's things; they are kept for the day on which one does.");
        Attach(player, items);
    }

    /// <summary>
    /// Three items and two refused rows give five rows, the refused ones last. They are added only
    /// for the player of the latest Load, so that nobody gets the things of another.
    /// </summary>
    public void Store(Player player) =>
        DAOHelper.Store(fileName, Items(player).Select(Row).Concat(unknown.Owner == player ? unknown.Rows : []).ToList());

    /// <summary>None when no table knows it.</summary>
    protected abstract T? Make(Player player, TRow row);
    /// <summary>
    /// Has to carry all that Make reads, since the row from the file is not kept once there is an
    /// item.
    /// </summary>
    protected abstract TRow Row(T item);
    protected abstract IEnumerable<T> Items(Player player);

    /// <summary>In a storage built around them, so that nobody is told.</summary>
    protected abstract void Attach(Player player, OrderedDictionary<int, T> items);
}
