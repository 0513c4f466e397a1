using Haulvane.Engine;

namespace Haulvane.Game.Emulator;

/// <summary>How a thing stands to its stored copy.</summary>
[RecordName("Emulator.PersistentState")]
public enum PersistentState
{
    /// <summary>Never stored.</summary>
    NEW = 0,
    UPDATE_REQUIRED = 1,
    UPDATED = 2,

    /// <summary>Removed after it had been stored.</summary>
    DELETED = 3,

    /// <summary>Made for the moment, or removed before it was ever stored.</summary>
    NOACTION = 4,
}

[RecordName("Emulator.DatabaseState")]
public sealed class DatabaseState(PersistentState state = PersistentState.NEW)
{
    private PersistentState state = state;

    public PersistentState getState() => state;

    public void setPersistentStateForced(PersistentState newState) => state = newState;

    public void setPersistentState(PersistentState newState) => state = (state, newState) switch
    {
        (PersistentState.NEW, PersistentState.UPDATE_REQUIRED) => PersistentState.NEW,
        (PersistentState.NEW, PersistentState.DELETED) => PersistentState.NOACTION,
        _ => newState,
    };

    internal void MarkChanged() => setPersistentState(PersistentState.UPDATE_REQUIRED);

    internal void MarkRemoved() => setPersistentState(PersistentState.DELETED);
}

public interface Persistable
{
    DatabaseState getDatabaseState();
}

/// <summary>What is known by the id of its row in a data table.</summary>
public interface TemplateOwner<out T> : Persistable
{
    T getTemplate();
    int getId();
}
