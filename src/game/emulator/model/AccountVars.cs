using Haulvane.Engine;

namespace Haulvane.Game.Emulator;

/// <summary>One remembered value.</summary>
[RecordName("Emulator.Var`1")]
public sealed class Var<T>(T value, DatabaseState databaseState) : Persistable
{
    private T value = value;
    private readonly DatabaseState databaseState = databaseState;

    public T get() => value;

    public void set(T newValue)
    {
        value = newValue;
        databaseState.MarkChanged();
    }

    public DatabaseState getDatabaseState() => databaseState;
}

/// <summary>Keys of whole numbers.</summary>
public static class AccountVarsInteger
{
    public const int DAILY_ONLINE_MINUTES = 0;
    public const int TOTAL_ONLINE_MINUTES = 1;

    /// <summary>The local day to which today's minutes belong.</summary>
    public const int DAILY_ONLINE_DAY = 2;
}

/// <summary>Keys of marks: the start plus a player level tells that its extra reward was taken.</summary>
public static class AccountVarsBooleanConst
{
    public const int PLAYER_ADS_LEVEL_REWARD_START = 1000;
    public const int PLAYER_ADS_LEVEL_REWARD_END = 2000;
}

/// <summary>What the account remembers: marks, which the client sees, and whole numbers, which it doesn't.</summary>
[RecordName("Emulator.AccountVars")]
public sealed class AccountVars
{
    // Nothing is ever taken out of them, so they keep the order in which things came.
    private readonly Dictionary<int, Var<bool>> varsBoolean = [];
    private readonly Dictionary<int, Var<int>> varsInteger = [];

    public bool hasBoolVar(int key) => varsBoolean.ContainsKey(key);
    public bool hasIntVar(int key) => varsInteger.ContainsKey(key);
    public bool getVarBoolean(int key, bool defaultValue) => varsBoolean.TryGetValue(key, out var v) ? v.get() : defaultValue;
    public int getVarInteger(int key, int defaultValue) => varsInteger.TryGetValue(key, out var v) ? v.get() : defaultValue;
    public void setVarBoolean(int key, bool value) => Set(varsBoolean, key, value);
    public void setVarInteger(int key, int value) => Set(varsInteger, key, value);

    /// <summary>A new table with the same variables.</summary>
    public Dictionary<int, Var<bool>> getboolVarsCopy() => new(varsBoolean);
    public Dictionary<int, Var<int>> getIntVarsCopy() => new(varsInteger);

    /// <summary>A stored one may hold anything.</summary>
    internal bool IsWhole => Whole(varsBoolean) && Whole(varsInteger);

    private static bool Whole<T>(Dictionary<int, Var<T>>? vars) => vars?.Values.All(v => v?.getDatabaseState() != null) == true;

    private static void Set<T>(Dictionary<int, Var<T>> vars, int key, T value)
    {
        if (vars.TryGetValue(key, out var known)) known.set(value);
        else vars.Add(key, new(value, new()));
    }
}
