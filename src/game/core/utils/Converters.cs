using Haulvane.Engine;

namespace Haulvane.Game.Core;

public static class ColorConverter
{
    /// <summary>With or without its leading "#"; white and an error line for a text that is no colour.</summary>
    public static Rgba FromString(string hex_color)
    {
        var digits = hex_color.TrimStart('#');
        if (digits.Length is 3 or 4) digits = string.Concat(digits.Select(c => $"{c}{c}"));
        if (digits.Length is 6 or 8 && digits.All(char.IsAsciiHexDigit)) return Rgba.Hex(digits);
        PlatformLog.Error("CAN'T PARSE COLOR: " + hex_color);
        return Rgba.White;
    }
}

public static class EnumConvert
{
    /// <summary>A member's name in any letter case, or its number; else the default.</summary>
    public static T FromString<T>(string? value, T defaultValue) where T : struct, Enum =>
        value != null && !value.Contains(',') && Enum.TryParse<T>(value, true, out var found) ? found : defaultValue;
}

public static class TagsAndLayers
{
    public static void SetLayerRecursively(SceneObject? obj, int newLayer)
    {
        if (obj == null) return;
        foreach (var o in obj.SelfAndDescendants()) o.Layer = newLayer;
    }
}
