/*
 * Sends each row of a storage, first the living and then the deleted ones, to the insert, update
 * or delete of a subclass, as its persistent state says. Rows in another state are not written.
 */
namespace Haulvane.Game.Emulator;

/// <summary>For a store that takes single rows: writes what has changed in a storage since the last time.</summary>
public abstract class PlayerDatabaseStorageDAO<T> where T : class, TemplateOwner<object>
{
    public void store<K>(PlayerDatabaseStorage<K, T> storage) where K : notnull
    {
        foreach (var item in storage.getList().Concat(storage.getDeletedList()))
        {
            var state = item.getDatabaseState();
            if (state.getState() == PersistentState.NEW) insert(storage.getOwner(), item);
            else if (state.getState() == PersistentState.UPDATE_REQUIRED) update(storage.getOwner(), item);
            else if (state.getState() == PersistentState.DELETED) delete(storage.getOwner(), item);
            // Reached only once the write has returned: after an exception this row keeps its
            // state and the deleted list stays filled, so a later call can try again.
            state.setPersistentState(PersistentState.UPDATED);
        }
        storage.clearDeletedList();
    }

    protected abstract void insert(Player owner, T item);
    protected abstract void update(Player owner, T item);
    protected abstract void delete(Player owner, T item);
}
