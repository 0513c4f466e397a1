using System.Globalization;

namespace Haulvane.Game.Data;

/// <summary>A key/value table with typed getters; an absent key reads as nothing.</summary>
public abstract class ConfigHolder(string deployFileName) : TemplateHolder<KeyValue>(deployFileName)
{
    /// <summary>Asked in every frame, so it makes no garbage.</summary>
    public string GetString(string key)
    {
        foreach (var row in Templates)
            if (row.key == key) return row.value ?? "";
        return "";
    }

    public int GetInt(string key) => int.TryParse(GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var v) ? v : 0;

    public long GetLong(string key) => long.TryParse(GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var v) ? v : 0;

    public bool GetBool(string key) => bool.TryParse(GetString(key), out var v) && v;

    /// <summary>A decimal comma counts as a point.</summary>
    public float GetFloat(string key) =>
        float.TryParse(GetString(key).Replace(',', '.'), NumberStyles.AllowDecimalPoint | NumberStyles.AllowLeadingSign | NumberStyles.AllowTrailingSign |
            NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite, CultureInfo.InvariantCulture, out var v) && float.IsFinite(v) ? v : 0;

    /// <summary>Fails when a part is no integer, and so when the key is absent.</summary>
    public int[] GetIntArray(string key) => [.. GetString(key).Split(',').Select(p => int.Parse(p, NumberStyles.Integer, CultureInfo.InvariantCulture))];
}
