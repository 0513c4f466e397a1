namespace Haulvane.Game.Emulator;

public interface Storage<in K, T>
{
    bool contains(K key);
    T? get(K key);
    bool add(K key, T item);
    T? remove(K key);
    List<T> getList();
}

public interface DatabaseStorage<T>
{
    List<T> getDeletedList();
    void clearDeletedList();
}

/// <summary>Things by key, in the order in which they came. Whoever derives hears of every attempt to add and to remove.</summary>
/// <param name="items">Taken as it is; nobody hears of what is in it already.</param>
public abstract class AbstractStorage<K, T>(OrderedDictionary<K, T> items) : Storage<K, T> where K : notnull where T : class
{
    protected readonly OrderedDictionary<K, T> items = items;

    public bool contains(K key) => items.ContainsKey(key);
    public T? get(K key) => items.GetValueOrDefault(key);
    public List<T> getList() => [.. items.Values];

    /// <summary>False, and the present one stays, when the key is taken.</summary>
    public bool add(K key, T item)
    {
        if (!items.TryAdd(key, item))
        {
            onAddFail(item);
            return false;
        }
        Stored(key, item);
        onAdd(item);
        return true;
    }

    public T? remove(K key)
    {
        if (!items.Remove(key, out var item))
        {
            onDeleteFail(key);
            return null;
        }
        TakenOut(key, item);
        onDelete(item);
        return item;
    }

    protected abstract void onAdd(T item);
    protected abstract void onAddFail(T item);
    protected abstract void onDelete(T item);
    protected abstract void onDeleteFail(K key);

    protected virtual void Stored(K key, T item) { }
    protected virtual void TakenOut(K key, T item) { }
}

/// <summary>Remembers what was removed after it had been stored.</summary>
public abstract class AbstractDatabaseStorage<K, T>(OrderedDictionary<K, T> items) : AbstractStorage<K, T>(items), DatabaseStorage<T>
    where K : notnull where T : class, Persistable
{
    private readonly OrderedDictionary<K, T> deletedItems = [];

    public List<T> getDeletedList() => [.. deletedItems.Values];
    public void clearDeletedList() => deletedItems.Clear();

    protected override void Stored(K key, T item)
    {
        if (deletedItems.Remove(key)) item.getDatabaseState().setPersistentStateForced(PersistentState.UPDATE_REQUIRED);
    }

    protected override void TakenOut(K key, T item)
    {
        if (item.getDatabaseState().getState() is not (PersistentState.UPDATE_REQUIRED or PersistentState.UPDATED)) return;
        deletedItems.Add(key, item);
        item.getDatabaseState().MarkRemoved();
    }
}
