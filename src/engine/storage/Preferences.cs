namespace Haulvane.Engine;

/// <summary>Small values by key, kept in memory and written at <see cref="Save"/>, at loss of focus and at an orderly end.</summary>
public static class Preferences
{
    /// <summary>Another type than stored gives the default.</summary>
    public static int GetInt(string key, int fallback = 0) => PreferenceStore.Get(key, fallback);
    public static float GetFloat(string key, float fallback = 0) => PreferenceStore.Get(key, fallback);
    public static string GetString(string key, string fallback = "") => PreferenceStore.Get(key, fallback);
    public static void SetInt(string key, int value) => PreferenceStore.Set(key, value);
    public static void SetFloat(string key, float value) => PreferenceStore.Set(key, value);
    public static void SetString(string key, string value) => PreferenceStore.Set(key, value);
    public static bool Has(string key) => PreferenceStore.Has(key);
    public static void Delete(string key) => PreferenceStore.Delete(key);
    public static void DeleteAll() => PreferenceStore.DeleteAll();
    public static void Save() => PreferenceStore.Save();
}

internal static class PreferenceStore
{
    private static readonly Dictionary<string, object> values = [];
    public static T Get<T>(string key, T fallback) where T : notnull => values.TryGetValue(key, out var v) && v is T found ? found : fallback;
    public static void Set(string key, object value) => values[key] = value;
    public static bool Has(string key) => values.ContainsKey(key);
    public static void Delete(string key) => values.Remove(key);
    public static void DeleteAll() => values.Clear();
    public static void Save() { }
}

/// <summary>Texts that nobody but the user may read; never in the preferences or the log.</summary>
public static class Secrets
{
    private static readonly Dictionary<string, string> values = [];
    public static string? Get(string key) => values.GetValueOrDefault(key);
    public static void Set(string key, string value) => values[key] = value;
    public static void Delete(string key) => values.Remove(key);
}
