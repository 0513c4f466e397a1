namespace Haulvane.Engine;

/// <summary>Named numbers and states that move the sounds. Unknown names are kept without an error.</summary>
internal static class SoundParameters
{
    private static readonly Dictionary<string, float> global = new(StringComparer.OrdinalIgnoreCase);
    private static readonly Dictionary<string, string> states = new(StringComparer.OrdinalIgnoreCase);
    private static readonly Dictionary<SceneObject, Dictionary<string, float>> own = [];

    static SoundParameters() => Services.OnReset(Reset);

    public static void Set(string name, float value, SceneObject? at)
    {
        if (at == null) { global[name] = value; return; }
        if (!at.Exists()) return;
        if (!own.TryGetValue(at, out var values)) own[at] = values = new(StringComparer.OrdinalIgnoreCase);
        values[name] = value;
    }

    /// <summary>The object's own value goes before the global one.</summary>
    public static float Get(string name, SceneObject? at, float unset = 0)
    {
        if (at != null && own.TryGetValue(at, out var values) && values.TryGetValue(name, out var mine)) return mine;
        return global.GetValueOrDefault(name, unset);
    }

    public static void SetState(string group, string state) => states[group] = state;

    public static string State(string group) => states.GetValueOrDefault(group, "");

    /// <summary>Drops the values of objects that are gone.</summary>
    public static void Sweep()
    {
        foreach (var o in own.Keys)
            if (!o.Exists()) own.Remove(o);
    }

    private static void Reset()
    {
        global.Clear();
        states.Clear();
        own.Clear();
    }
}
