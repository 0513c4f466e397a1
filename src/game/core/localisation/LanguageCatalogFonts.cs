using System.Runtime.CompilerServices;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Fonts of the system for scripts that the game's own fonts lack.</summary>
public static partial class LanguageCatalog
{
    /// <summary>Holds no label alive.</summary>
    private static readonly ConditionalWeakTable<UiLabel, string> originalFonts = [];

    private static readonly Dictionary<SettingsData.Languages, string> candidates = new()
    {
        [SettingsData.Languages.ZH] = "PingFang SC, Noto Sans CJK SC, Droid Sans Fallback, Arial Unicode MS, sans-serif",
        [SettingsData.Languages.JA] = "Hiragino Sans, Noto Sans CJK JP, Droid Sans Fallback, Arial Unicode MS, sans-serif",
        [SettingsData.Languages.KO] = "Apple SD Gothic Neo, Noto Sans CJK KR, Droid Sans Fallback, Arial Unicode MS, sans-serif",
        [SettingsData.Languages.AR] = "Geeza Pro, Noto Sans Arabic, Droid Arabic Naskh, Arial Unicode MS, sans-serif",
        [SettingsData.Languages.HI] = "Kohinoor Devanagari, Noto Sans Devanagari, Droid Sans Devanagari, Arial Unicode MS, sans-serif",
        [SettingsData.Languages.VI] = "Helvetica Neue, Noto Sans, Roboto, Arial Unicode MS, sans-serif",
        [SettingsData.Languages.TH] = "Thonburi, Noto Sans Thai, Droid Sans Thai, Arial Unicode MS, sans-serif",
    };

    public static bool NeedsSystemFont(SettingsData.Languages language) => candidates.ContainsKey(language);

    /// <summary>Names for a label; null when it needs none, or when none of them is known.</summary>
    public static string? GetSystemFont(SettingsData.Languages language) => candidates.GetValueOrDefault(language) is { } names && UiFonts.Knows(names) ? names : null;

    public static void Apply(UiLabel? label) => Apply(label, SettingsData.Language.Value);

    /// <summary>The font that the language needs, or the label's own.</summary>
    public static void Apply(UiLabel? label, SettingsData.Languages language)
    {
        if (label == null) return;
        var own = originalFonts.GetValue(label, static l => l.Font);
        label.Font = GetSystemFont(language) ?? own;
    }
}
