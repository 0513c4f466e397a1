using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>Things of one player. Each change is logged, told to the client, and then followed up by a mediator.</summary>
/// <param name="label">Stands before the id in the log.</param>
public abstract class PlayerDatabaseStorage<K, T>(Player owner, OrderedDictionary<K, T>? items, string label) : AbstractDatabaseStorage<K, T>(items ?? [])
    where K : notnull where T : class, Persistable
{
    public Player getOwner() => owner;

    protected abstract K IdOf(T item);
    protected abstract void Added(T item);
    protected abstract void Removed(T item);

    protected override void onAdd(T item)
    {
        Log.Temp(owner + label + IdOf(item));
        Added(item);
    }

    protected override void onAddFail(T item) => Log.Warning(owner + label + IdOf(item));

    protected override void onDelete(T item)
    {
        Log.Temp(owner + label + IdOf(item));
        Removed(item);
    }

    protected override void onDeleteFail(K key) => Log.Warning(owner + label + key);
}
