/*
 * Checks the source tables and quest plan in the repository's content folder. The real tables must
 * pass TableCheck; then single values are spoiled in a fresh copy in memory to show that the check
 * notices. Other tests look at the quest plan, at packing into temporary folders, and at whether
 * texts and font glyphs exist for what the game shows. ContentFolder and Row are also used by
 * other tests of this assembly.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Haulvane.Game.Core;
using SkiaSharp;

namespace Haulvane.Content.Tests;

public class TableTests
{
    /// <summary>
    /// Must stand before ContentFolder: static fields are set in the order of the text, and the
    /// next one is built from this.
    /// </summary>
    private static readonly string Repository = FindRepository();
    internal static readonly string ContentFolder = Path.Combine(Repository, "content");

    /// <summary>
    /// Spoiled values in the other tests mean something only while this one passes, since they
    /// start from the same tables.
    /// </summary>
    [Fact]
    public void Nothing_is_wrong_with_our_tables()
    {
        var findings = TableCheck.Run(TablePacker.Read(ContentFolder));
        Assert.True(findings.Count == 0, string.Join("\n", findings));
    }

    /// <summary>Each mistake changes one value, and the finding must lead a person to it.</summary>
    [Theory]
    [InlineData("quests", "1001.quest_cargo", "99", "quests, row 1001, quest_cargo: there is no 99 in cargos")]
    [InlineData("quests", "1010.quest_availability_conditions.0.condition.quest_condition_truck_trailer.trailer_level", "3", "quests, row 1010, trailer_level")]
    [InlineData("quests", "2001.start_condition.quest_start_condition_visit_one_of_waypoints.0.waypoint_id", "101", "quests, row 2001, waypoint_id: 101 lies in another world")]
    [InlineData("trucks", "1.title", "\"truck.1.tilte\"", "trucks, row 1, title: there is no text")]
    [InlineData("trucks", "1.price.price_soft.amount", "0", "trucks, row 1, price")]
    [InlineData("trucks", "10.id", "1", "trucks, row 1, id: stands twice")]
    [InlineData("trucks", "1.max_level", "9", "trucks, row 1, start_level")]
    [InlineData("trucks_improvements", "111.stats.stat_list.0.stat_bonus", "900", "trucks_improvements, row 111, stat_bonus")]
    [InlineData("config_fuel", "playerFuelUpperCap.Key", "\"playerFuelUppercap\"", "config_fuel: \"playerFuelUpperCap\" is missing")]
    [InlineData("waypoints", "101.x", "2500", "waypoints, row 101, x: lies outside of its zone")]
    [InlineData("customs_waypoints", "1.linked_custom_id", "3", "customs_waypoints, row 1, linked_custom_id")]
    [InlineData("daily_gifts", "1.reward", "{\"item_fuel\":{\"amount\":5}}", "daily_gifts, row 1, reward")]
    [InlineData("LocalizationData", "mission.unlocked", "{\"en\":\"{0}\",\"ru\":\"{1}\"}", "\"mission.unlocked\"")]
    [InlineData("LocalizationData", "label.skip", "{\"en\":\"Volvo!\",\"ru\":\"Да\"}", "\"Volvo\" in \"en\" is somebody's real name")]
    [InlineData("LocalizationData", "label.skip/uk", "\"\"", "\"label.skip\": has no text in uk")]
    [InlineData("LocalizationData", "label.skip/ar", "\"\u062D\u0645\u0651\u0644\"", "\"label.skip\": has a vowel sign in \"ar\"")]
    [InlineData("LocalizationData", "label.skip/xx", "\"Skip\"", "the language \"xx\" is missing in LanguageCatalog.All, SettingsData.Languages")]
    [InlineData("trucks", "1.max_levle", "8", "trucks, row 1, max_levle")]
    [InlineData("trucks", "1.max_level", "null", "trucks, row 1, max_level")]
    [InlineData("waypoints", "101.is_enabled", "false", "quests, row 1001, waypoint_id: 101 in waypoints is switched off")]
    [InlineData("quests", "1001.auto_finish", "true", "quests, row 1001, auto_finish: must be false")]
    [InlineData("quests", "1001.cooldown_time_minutes", "5", "quests, row 1001, cooldown_time_minutes")]
    [InlineData("quests", "1001.quest_finish_conditions.0.condition", "{\"quest_condition_passed_distance\":{}}", "quests, row 1001, quest_finish_conditions: a delivery ends at one place")]
    [InlineData("traffic_lights", "cross01_2.traffic_light_phases.0.forward_section_status", "\"G\"", "is open together with cross01_1")]
    [InlineData("player_levels", "4.experience", "100", "player_levels, row 4, experience: does not rise")]
    [InlineData("daily_gifts", "10.day_number", "11", "daily_gifts, row 11, day_number")]
    [InlineData("trucks_improvements", "112.stats.stat_list.0.stat_bonus", "1", "gives less of stat")]
    [InlineData("garage_waypoints", "1.is_start_garage", "false", "patches, row 1, id: has 0 garages to start from")]
    [InlineData("bank", "1.bank_items.0.price", "{\"price_ads\":{\"button_text\":\"bank.watch\"}}", "can't be had for an advert")]
    public void A_mistake_is_found(string file, string path, string value, string finding)
    {
        // Read anew for each case, so a mistake never carries over to the next.
        var files = TablePacker.Read(ContentFolder);
        // Text keys contain dots, so these paths are split at slashes: "label.skip/uk" is the
        // Ukrainian text of label.skip. Elsewhere dots separate, and the first part names the row:
        // "1.price.price_soft.amount" is row 1, then three steps down. The value is parsed as
        // JSON, so a string needs its own quotes.
        if (file == "LocalizationData") Set(files[file], path.Split('/'), JsonNode.Parse(value)!);
        else if (path.Split('.') is [var row, .. var steps]) Set(Row(files[file], row), steps, JsonNode.Parse(value)!);

        // One line must contain the expected piece. Others may appear too, since one wrong value
        // can upset several rules.
        Assert.Contains(TableCheck.Run(files), line => line.Contains(finding, StringComparison.Ordinal));
    }

    /// <summary>Other deliveries are told once, or rest for an hour: then the player would stand in an empty yard.</summary>
    [Fact]
    public void A_round_begins_in_every_yard_in_which_a_delivery_ends()
    {
        var plan = QuestPlan.Load(ContentFolder);
        // All yards where a player can end up: the goal of each delivery and each possible goal of
        // a round.
        var ends = plan.Deliveries.Select(delivery => delivery.To).Concat(plan.Rounds.SelectMany(round => round.ToOneOf));
        // What is left are yards without a round to start, and the failure shows them.
        Assert.Empty(ends.Except(plan.Rounds.Select(round => round.From)));
    }

    /// <summary>A newcomer would stand before locked work, and nobody is paid for crossing the street.</summary>
    [Fact]
    public void A_round_ends_in_another_town_and_work_for_everybody_where_everybody_finds_more()
    {
        var (deliveries, rounds) = QuestPlan.Load(ContentFolder);
        // From a yard's id to its place. A goal that is no yard makes the lookup below throw.
        var towns = WorldPlan.LoadAll(ContentFolder).SelectMany(world => world.Sites).Where(site => site.Kind == SiteKind.Yard).ToDictionary(yard => yard.Id, yard => yard.Place);
        // Open to everybody means that licence, trailer level and truck level are all 0.
        static bool IsOpen(QuestSource quest) => quest is { Licence: 0, TrailerLevel: 0, TruckLevel: 0 };
        var open = rounds.Where(IsOpen).ToList();
        // A single goal in the town of departure is enough to report the round.
        Assert.Empty(rounds.Where(round => round.ToOneOf.Any(end => towns[end] == towns[round.From])).Select(round => round.Id));
        // Each goal of an open round must itself be the start of an open round, so a newcomer can
        // go on from there for ever. If A leads to B or C, and only B has an open round, A is
        // reported.
        Assert.Empty(open.Where(round => round.ToOneOf.Except(open.Select(other => other.From)).Any()).Select(round => round.Id));
        // The same for open deliveries. ExceptBy also drops repeated keys, so of several
        // deliveries to one bad yard only the first is named.
        Assert.Empty(deliveries.Where(IsOpen).ExceptBy(open.Select(round => round.From), delivery => delivery.To).Select(delivery => delivery.Id));
    }

    /// <summary>Whoever edits the file reads one line with its name.</summary>
    [Theory]
    [InlineData("""{ "deliveries": [], "rounds": [ { "id": 1101, "form": 101 } ] }""")]
    [InlineData("""{ "deliveries": [] }""")]
    [InlineData("null")]
    public void A_slip_in_the_quests_names_their_file(string text)
    {
        // QuestPlan.Load gets a content folder with nothing in it but this one file.
        var folder = Directory.CreateTempSubdirectory("haulvane-quests");
        try
        {
            File.WriteAllText(Path.Combine(folder.CreateSubdirectory("tables").FullName, "quests.json"), text);
            // The three texts are a misspelt field, a missing list and a bare null. Each must end
            // in exactly InvalidDataException, not in a derived type or a null reference, with the
            // file name in front.
            Assert.StartsWith("quests.json: ", Assert.Throws<InvalidDataException>(() => QuestPlan.Load(folder.FullName)).Message);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>
    /// Two builds are compared byte by byte, then the first is repeated over itself.
    /// </summary>
    [Fact]
    public void Two_builds_give_equal_bytes_and_an_unchanged_one_writes_nothing()
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-tables").FullName;
        try
        {
            string first = Path.Combine(folder, "first"), second = Path.Combine(folder, "second");
            TablePacker.Write(ContentFolder, first);
            TablePacker.Write(ContentFolder, second);
            // A fixed count: adding or dropping a table means changing it here.
            Assert.Equal(60, Directory.GetFiles(first).Length);
            Assert.All(Directory.GetFiles(first), path =>
                Assert.Equal(File.ReadAllBytes(path), File.ReadAllBytes(Path.Combine(second, Path.GetFileName(path)))));

            // Write times are noted before the repeat. Equal content is not enough here: a file
            // rewritten with the same bytes would get a new time and fail.
            var before = Directory.GetFiles(first).ToDictionary(path => path, File.GetLastWriteTimeUtc);
            TablePacker.Write(ContentFolder, first);
            Assert.All(before, file => Assert.Equal(file.Value, File.GetLastWriteTimeUtc(file.Key)));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>A key without a text appears on the screen as it stands.</summary>
    [Fact]
    public void Every_text_that_the_game_asks_for_exists()
    {
        // Upper and lower case count as equal in this lookup.
        var texts = TablePacker.Read(ContentFolder)["LocalizationData"].AsObject().Select(text => text.Key).ToHashSet(StringComparer.OrdinalIgnoreCase);
        // Finds only keys that are written out whole. GetText("label.resume") is checked;
        // GetText("truck." + id) is not, because a comma or bracket must follow the closing quote,
        // and interpolated keys are not, because the quote must come right after the opening
        // bracket. Keys put together at run time therefore need another test.
        var asked = new Regex("""GetText(?:Unescaped)?\(\s*"([^"{]+[^".{])"\s*[,)]""");
        var missing =
            from path in Directory.GetFiles(Path.Combine(Repository, "src", "game"), "*.cs", SearchOption.AllDirectories)
            from Match call in asked.Matches(File.ReadAllText(path))
            where !texts.Contains(call.Groups[1].Value)
            select $"{Path.GetFileName(path)}: {call.Groups[1].Value}";

        Assert.Empty(missing);
    }

    /// <summary>A letter without a picture appears as an empty box. Those of other scripts stand in fonts of their own, beside the interface's three.</summary>
    [Fact]
    public void Every_letter_has_a_picture_in_the_fonts_of_the_interface()
    {
        // Each entry is an object with one text for each language code; a code that is missing
        // would throw further down.
        var texts = TablePacker.Read(ContentFolder)["LocalizationData"].AsObject().Select(text => text.Value!).ToArray();
        // Split by file name: true holds the fonts whose names begin with Noto, false the
        // interface's own.
        var fonts = Directory.GetFiles(Path.Combine(ContentFolder, "fonts"), "*.ttf").ToLookup(path => Path.GetFileName(path).StartsWith("Noto", StringComparison.Ordinal), path => new SKFont(SKTypeface.FromFile(path)));
        var lacking =
            from language in LanguageCatalog.All
            // Vietnamese is written in Latin letters, which are ours.
            let hasScript = LanguageCatalog.NeedsSystemFont(language.Language) && language.Code != "vi"
            from letter in texts.Select(text => LanguageCatalog.Format(text[language.Code]!.ToString(), language.Language)).SelectMany(text => text + text.ToUpperInvariant()).Distinct()
            where letter is >= ' ' and not '\u200B' && !fonts[false].All(font => font.ContainsGlyph(letter)) && !(hasScript && fonts[true].Any(font => font.ContainsGlyph(letter)))
            select $"{language.Code}: {letter}";
        Assert.Empty(lacking);
    }

    /// <summary>By the name that findings give it, wherever in the file it stands.</summary>
    internal static JsonNode Row(JsonNode file, string key) => file.AsArray().First(row => new CheckedRow("", row!.AsObject(), []).Key == key)!;

    /// <summary>
    /// Walks down to the last step but one and writes there. A number is taken as an index into an
    /// array, anything else as a property name. The last step must name a property; if it does not
    /// exist yet it is added, which is how the cases with an unknown column or language are made.
    /// </summary>
    private static void Set(JsonNode node, string[] path, JsonNode value)
    {
        foreach (var step in path[..^1]) node = int.TryParse(step, out var index) ? node[index]! : node[step]!;
        node[path[^1]] = value;
    }

    private static string FindRepository()
    {
        // Climbs from the folder of the test binaries until the solution file is found. Above the
        // root the path becomes null and Path.Combine throws, so the search ends even outside the
        // repository.
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Haulvane.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
