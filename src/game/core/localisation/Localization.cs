using System.Text.Json;
using System.Text.RegularExpressions;
using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Core;

/// <summary>The texts of one language, by key. A key without a text comes back as itself.</summary>
public sealed class Localization
{
    /// <summary>Same names as the player's setting, other numbers: convert by name only.</summary>
    public enum LocalizationLanguage { EN = 0, RU = 1, DE = 2, FR = 3, ES = 4, PT = 5, IT = 6, TR = 7, PL = 8, UK = 9, ZH = 10, JA = 11, KO = 12, AR = 13, HI = 14, ID = 15, VI = 16, TH = 17, NL = 18, SV = 19 }

    private static Localization? _instance;
    private readonly Dictionary<string, string> _dictionary = [];
    private readonly HashSet<string> names = [];
    private string deployPath = "";
    private IDisposable? following;

    static Localization() => Services.OnReset(Reset);

    public static Localization instance => _instance ??= new();

    /// <summary>Called after every reload of the texts.</summary>
    public List<Action> UpdateLanguage { get; } = [];

    public LocalizationLanguage Lang { get; private set; }

    /// <summary>Reads the player's language, then the texts; from then on they follow the setting.</summary>
    public void Init(string path)
    {
        SettingsData.DeserializeLanguage();
        SetDelpoy(path);
        following ??= SettingsData.Language.Skip(1).Subscribe(language => { if (language.ToString() != Lang.ToString()) SetLanguage(language.ToString()); });
    }

    public void SetDelpoy(string path)
    {
        deployPath = path;
        SetLanguage(SettingsData.Language.Value.ToString());
    }

    public LocalizationLanguage SetLanguage(string inLang)
    {
        Lang = EnumConvert.FromString(inLang, LocalizationLanguage.EN);
        // Texts that code puts on a label come in the label's own font, which may lack their letters.
        UiFonts.Prefer(LanguageCatalog.GetSystemFont(EnumConvert.FromString(Lang.ToString(), SettingsData.Languages.EN)) ?? "");
        _dictionary.Clear();
        names.Clear();
        LoadObject();
        LoadRows();
        foreach (var update in UpdateLanguage.ToArray())
        {
            try { update(); }
            catch (Exception e) { Log.Exception(e); }
        }
        return Lang;
    }

    /// <summary>After the last one the first.</summary>
    public LocalizationLanguage SetNextLang() => SetLanguage((Lang == LocalizationLanguage.SV ? LocalizationLanguage.EN : Lang + 1).ToString());

    public static string GetText(string? key, bool isUpperCase, string defaultValue = "")
    {
        var text = instance.Find(key);
        if (defaultValue.Length > 0 && (text.Length == 0 || text == key)) text = defaultValue;
        return Finish(text, isUpperCase);
    }

    public static string GetText(string? key, string defaultValue = "") => GetText(key, false, defaultValue);

    /// <summary>With its stored escape sequences resolved, so that "\n" breaks the line.</summary>
    public static string GetTextUnescaped(string? key, bool isUpperCase = false) => Finish(Unescape(instance.Find(key)), isUpperCase);

    /// <summary>A translated text with its placeholders filled; a bad placeholder shows the raw text.</summary>
    public static string Format(string key, params object?[] values)
    {
        var text = GetText(key);
        try { return string.Format(System.Globalization.CultureInfo.InvariantCulture, text, values); }
        catch (FormatException) { return text; }
    }

    /// <summary>Puts translated texts and values together as they are read: Arabic ones from right to left, French ones with a blank before the colon.</summary>
    public static string Join(FormattableString text, IFormatProvider? numbers = null)
    {
        numbers ??= System.Globalization.CultureInfo.InvariantCulture;
        var format = instance.Lang == LocalizationLanguage.FR ? text.Format.Replace(": ", "\u00A0: ", StringComparison.Ordinal) : text.Format;
        // The wide colon of Chinese and Japanese has its gap within.
        var joined = string.Format(numbers, format, text.GetArguments()).Replace("： ", "：", StringComparison.Ordinal);
        return ArabicTextFixer.IsFixed(joined) ? string.Format(numbers, ArabicTextFixer.FixLines(format), text.GetArguments()) : joined;
    }

    /// <summary>As the player's language writes them. Names that no language changes, as those of makers, keep plain letters.</summary>
    public static string InCapitals(string text) => instance.Lang switch
    {
        LocalizationLanguage.TR when !instance.names.Contains(text) => text.Replace('i', 'İ').Replace('ı', 'I').ToUpperInvariant(),
        LocalizationLanguage.DE => text.ToUpperInvariant().Replace("ß", "SS", StringComparison.Ordinal),
        _ => text.ToUpperInvariant(),
    };

    internal static void Reset()
    {
        _instance?.following?.Dispose();
        _instance = null;
    }

    private static string Finish(string text, bool isUpperCase)
    {
        text = LanguageCatalog.Format(text, SettingsData.Language.Value);
        return isUpperCase ? InCapitals(text) : text;
    }

    private static string Unescape(string text)
    {
        try { return Regex.Unescape(text); }
        catch (RegexParseException) { return text; }
    }

    private string Find(string? key) => string.IsNullOrEmpty(key) ? "" : _dictionary.GetValueOrDefault(key.ToLowerInvariant(), key);

    private void LoadObject() => Load("LocalizationData", root =>
    {
        foreach (var member in root.EnumerateObject()) Add(member.Name, member.Value);
    });

    private void LoadRows() => Load("localization_custom", root =>
    {
        foreach (var row in root.EnumerateArray())
        {
            if (row.ValueKind == JsonValueKind.Object && row.TryGetProperty("key", out var key)) Add(key.ToString(), row);
            else Log.Error("localization_custom: a row without \"key\" is skipped.");
        }
    });

    private void Load(string name, Action<JsonElement> read)
    {
        var text = deployPath.Length == 0 ? "" : FileIOManager.FileConvertToString(deployPath + "/" + name);
        if (text.Length == 0) return;
        try
        {
            using var document = JsonDocument.Parse(text);
            read(document.RootElement);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException) { Log.Error($"{name} can't be read: {e.Message}"); }
    }

    private void Add(string key, JsonElement row)
    {
        var text = ReadLocalizedValue(row, Lang.ToString().ToLowerInvariant());
        _dictionary.TryAdd(Trim(key).ToLowerInvariant(), text);
        if (Lang == LocalizationLanguage.TR && text == ReadLocalizedValue(row, "en")) names.Add(text);
    }

    /// <summary>English stands in for a missing or blank translation.</summary>
    private static string ReadLocalizedValue(JsonElement row, string local)
    {
        if (row.ValueKind != JsonValueKind.Object) return "";
        var text = row.TryGetProperty(local, out var own) ? Trim(own.ToString()) : "";
        return text.Length == 0 && row.TryGetProperty("en", out var english) ? Trim(english.ToString()) : text;
    }

    private static string Trim(string text) => text.Trim('"').Trim('\n').Trim(' ');
}
