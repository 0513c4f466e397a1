using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>Things of one player.</summary>
/// <param name="label">Stands before the id in the log.</param>
public abstract class PlayerDatabaseStorage<K, T>(Player owner, OrderedDictionary<K, T>? items, string label) : AbstractDatabaseStorage<K, T>(items ?? [])
    where K : notnull where T : class, TemplateOwner<object>
{
    public Player getOwner() => owner;

    protected string LogLine(object id) => owner + label + id;

    protected override void onAddFail(T item) => Log.Warning(LogLine(item.getId()));
}

/// <summary>Things by the ids of their rows. Each change is logged, told to the client, and then followed up by a mediator.</summary>
public abstract class PossessionStorage<T, TMediator>(Player owner, OrderedDictionary<int, T>? items, string label) : PlayerDatabaseStorage<int, T>(owner, items, label)
    where T : class, TemplateOwner<object> where TMediator : class, IPossessionMediator<T>
{
    protected abstract void TellAdded(T item);
    protected abstract void TellRemoved(T item);

    protected override void onAdd(T item)
    {
        Log.Temp(LogLine(item.getId()));
        TellAdded(item);
        InstanceManager<TMediator>.GetInstance().onAdd(getOwner(), item);
    }

    protected override void onDelete(T item)
    {
        Log.Temp(LogLine(item.getId()));
        TellRemoved(item);
        InstanceManager<TMediator>.GetInstance().onDelete(getOwner(), item);
    }

    protected override void onDeleteFail(int key) => Log.Warning(LogLine(key));
}
