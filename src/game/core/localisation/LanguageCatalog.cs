namespace Haulvane.Game.Core;

/// <summary>The languages that the player can choose, in the order of the list.</summary>
public static partial class LanguageCatalog
{
    public sealed record Entry(SettingsData.Languages Language, string Code, string NativeName, bool IsRightToLeft = false);

    public static readonly Entry[] All =
    [
        new(SettingsData.Languages.EN, "en", "English"), new(SettingsData.Languages.RU, "ru", "Русский"), new(SettingsData.Languages.DE, "de", "Deutsch"),
        new(SettingsData.Languages.FR, "fr", "Français"), new(SettingsData.Languages.ES, "es", "Español"), new(SettingsData.Languages.PT, "pt", "Português"),
        new(SettingsData.Languages.IT, "it", "Italiano"), new(SettingsData.Languages.TR, "tr", "Türkçe"), new(SettingsData.Languages.PL, "pl", "Polski"),
        new(SettingsData.Languages.UK, "uk", "Українська"), new(SettingsData.Languages.ZH, "zh", "简体中文"), new(SettingsData.Languages.JA, "ja", "日本語"),
        new(SettingsData.Languages.KO, "ko", "한국어"), new(SettingsData.Languages.AR, "ar", "العربية", true), new(SettingsData.Languages.HI, "hi", "हिन्दी"),
        new(SettingsData.Languages.ID, "id", "Bahasa Indonesia"), new(SettingsData.Languages.VI, "vi", "Tiếng Việt"), new(SettingsData.Languages.TH, "th", "ไทย"),
        new(SettingsData.Languages.NL, "nl", "Nederlands"), new(SettingsData.Languages.SV, "sv", "Svenska"),
    ];

    /// <summary>The English entry for a value that is not listed.</summary>
    public static Entry Get(SettingsData.Languages language) => Array.Find(All, e => e.Language == language) ?? All[0];

    /// <summary>Arabic is shaped and put into display order; all else stays.</summary>
    public static string Format(string value, SettingsData.Languages language) => language == SettingsData.Languages.AR ? ArabicTextFixer.Fix(value) : value;

    /// <summary>From the system's two-letter code; English when it has none of ours.</summary>
    public static SettingsData.Languages FromSystemLanguage(string code) => (Array.Find(All, e => e.Code == code) ?? All[0]).Language;
}
