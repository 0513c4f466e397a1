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
