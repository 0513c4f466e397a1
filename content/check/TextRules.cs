/*
 * Finds keys in the tables that lead to no text, and texts whose translations do not fit together.
 * Check first compares the lists of languages, then looks up the keys of the rows, then hands each
 * text to Text. The generated patterns at the end are shared: Text uses them to find faults in one
 * translation, PlacesOf to list what must agree between English and the others. A finding stops
 * nothing; it goes through the Report methods of the tables and rows.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Haulvane.Game.Core;

namespace Haulvane.Content;

/// <summary>Every text that a table names exists, and each text stands in all languages, with the same places for values and the same markup.</summary>
internal static partial class TextRules
{
    /// <summary>
    /// A value in one of these fields is taken as a key, whatever the table, unless PlainTitles
    /// names that table. A new field that holds keys must be added here, or its missing texts go
    /// unnoticed. "name" is left out because IsText decides it by table.
    /// </summary>
    private static readonly string[] Fields =
    [
        "title", "marker_title", "marker_text", "localized_name", "description", "text", "popup_text", "label", "button_text",
        "brand_name", "detail_name", "resource_name", "narrative_text", "resource_full_text", "resource_not_full_text",
        "resource_empty_no_quest_text", "resource_empty_quest_active_text", "enter_waypoint_text", "header_text", "footer_text",
        "quest_description", "dialog", "quest_route_text", "quest_started_text", "quest_started_text_simple",
    ];

    /// <summary>Here a title names a world, a model or a row for people, and a description is a note.</summary>
    private static readonly string[] PlainTitles =
        ["patches", "config_maps", "traffic_locations", "traffic_models", "traffic_lights", "road_signs"];

    private static readonly string[] NamesAreTexts = ["npcs", "trucks_stats_types"];

    /// <summary>
    /// Tags are compared with these whole and exactly, percent signs included.
    /// </summary>
    private static readonly string[] Keywords =
        ["%username%", "%truck_id%", "%waypoint_id%", "%start_waypoint_id%", "%cargotype%", "%quest_title%", "%start_npc%", "%distance%"];

    public static void Check(CheckedTables tables)
    {
        Languages(tables);
        // Case is ignored, so a row that names "Quest_A" finds the text "quest_a".
        var keys = tables.Texts.Select(text => text.Key).ToHashSet(StringComparer.OrdinalIgnoreCase);
        foreach (var row in tables.AllRows())
            foreach (var (field, value) in row.Everything())
                if (IsText(row.File, field) && value is JsonValue && value.ToString() is var key and not "" && !keys.Contains(key))
                    row.Report(field, $"there is no text \"{key}\"");
        // Titles in patches are no keys themselves and IsText passes over them, so the key is
        // built here from "patches." and the title.
        foreach (var world in tables.Rows("patches"))
            if (!keys.Contains($"patches.{world.Text("title")}")) world.Report("title", "the world has no name");

        foreach (var (key, text) in tables.Texts)
        {
            Text(tables, key, text!.AsObject());
            // A text "hello" with %username% needs a second one, "hello.unnamed"; the English
            // version alone decides this.
            if (text["en"]?.ToString().Contains("%username%", StringComparison.Ordinal) == true && !keys.Contains(key + ".unnamed"))
                tables.Report(DeployFiles.Texts, $"\"{key}\": there is no \"{key}.unnamed\" for players who have chosen no name");
        }
    }

    /// <summary>Where a language is forgotten, its players read English, and nobody is told.</summary>
    private static void Languages(CheckedTables tables)
    {
        (string Name, IEnumerable<string> Languages)[] places =
        [
            ("LanguageCatalog.All", LanguageCatalog.All.Where(entry => entry.Language.ToString().Equals(entry.Code, StringComparison.OrdinalIgnoreCase)).Select(entry => entry.Code)),
            ("SettingsData.Languages", Enum.GetNames<SettingsData.Languages>()),
            ("Localization.LocalizationLanguage", Enum.GetNames<Localization.LocalizationLanguage>()),
            ("texts/languages", tables.Texts.SelectMany(text => text.Value!.AsObject().Select(language => language.Key))),
        ];
        // known[i] belongs to places[i], so the two must keep the same order. Lower case makes
        // "De" and "de" one language. If three places know "de" and the fourth does not, a single
        // finding names the fourth.
        var known = places.Select(place => place.Languages.Select(language => language.ToLowerInvariant()).ToHashSet()).ToArray();
        foreach (var language in known.SelectMany(languages => languages).Distinct())
            if (places.Where((_, i) => !known[i].Contains(language)).Select(place => place.Name).ToArray() is { Length: > 0 } missing)
                tables.Report(DeployFiles.Texts, $"the language \"{language}\" is missing in {string.Join(", ", missing)}");
    }

    private static bool IsText(string file, string field) =>
        field == "name" ? NamesAreTexts.Contains(file) : Fields.Contains(field) && !PlainTitles.Contains(file);

    private static void Text(CheckedTables tables, string key, JsonObject text)
    {
        // Null, empty and blank all count as missing, in English too.
        var missing = LanguageCatalog.All.Select(language => language.Code).Where(code => string.IsNullOrWhiteSpace(text[code]?.ToString())).ToArray();
        if (missing.Length > 0) Report($"has no text in {string.Join(", ", missing)}");
        var needed = PlacesOf(text["en"]);
        // Each language gets one finding at most, the first that fits, so a corrected text may
        // show another. Braces are looked for once whole places are cut out: "{0} of {x}" leaves "
        // of {x}" and is broken.
        foreach (var (language, translation) in text)
            if (translation?.ToString() is not (null or "") and var value)
                if (Braces().IsMatch(Places().Replace(value, ""))) Report($"has a broken place for a value in \"{language}\"");
                else if (Tags().Matches(value).FirstOrDefault(tag => !Keywords.Contains(tag.Value)) is { } tag) Report($"{tag.Value} in \"{language}\" is no keyword");
                else if (RealNames.In(value) is { } name) Report($"\"{name}\" in \"{language}\" is somebody's real name");
                else if (language == "ar" && VowelSigns().IsMatch(value)) Report("has a vowel sign in \"ar\", which is drawn on the wrong letter");
                else if (!PlacesOf(value).SequenceEqual(needed)) Report($"the values in \"{language}\" are not those of \"en\"");

        void Report(string problem) => tables.Report(DeployFiles.Texts, $"\"{key}\": {problem}");
    }

    /// <summary>
    /// Sorted and without repeats, so a translation may move or repeat a value: "{1}, {0}, {0}"
    /// equals "{0} {1}". Missing English gives an empty list, and then a translation with any place
    /// differs from it.
    /// </summary>
    private static IEnumerable<string> PlacesOf(JsonNode? text) =>
        new[] { Places(), Tags(), Markup() }.SelectMany(kind => kind.Matches(text?.ToString() ?? "")).Select(place => place.Value).Distinct().Order();

    /// <summary>
    /// One digit only: "{10}" is no place, and its braces are reported as broken.
    /// </summary>
    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Places();

    [GeneratedRegex("[{}]")]
    private static partial Regex Braces();

    [GeneratedRegex("[\u064B-\u0652]")]
    private static partial Regex VowelSigns();

    [GeneratedRegex("<[^<>]+>")]
    private static partial Regex Markup();

    /// <summary>
    /// Nothing but small letters and underscores may stand between the signs, so "50% off" holds no
    /// tag.
    /// </summary>
    [GeneratedRegex("%[a-z_]+%")]
    private static partial Regex Tags();
}
