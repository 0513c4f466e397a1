/*
 * Switches the tests to a language of the game, or to an artificially long English that shows
 * where captions run out of room. For the long form the deployed text table is read, its English
 * entries are stretched and the result is written to a temporary folder that Localization then
 * reads.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Tests.UI;

/// <summary>The game's texts in a language that does not exist: English, each word a third longer.</summary>
public static partial class TestTexts
{
    public const string Longer = "longer";

    /// <summary>"EN", "RU" ..., or <see cref="Longer"/>.</summary>
    public static void Use(string language)
    {
        // The long texts sit in the English entries, so the language becomes EN. Other names are
        // parsed without regard to case, and an unknown one throws.
        var isLonger = language == Longer;
        SettingsData.Language.Value = isLonger ? SettingsData.Languages.EN : Enum.Parse<SettingsData.Languages>(language, true);
        Localization.instance.SetDelpoy(isLonger ? WriteLonger() : ModelManager.DeployPath);
    }

    /// <summary>Tags, placeholders and numbers stay.</summary>
    public static string Lengthen(string text) => Words().Replace(text, word => word.Groups["word"] is { Success: true, Value: var w } ? w + w[..((w.Length + 2) / 3)].ToLowerInvariant() : word.Value);

    private static string WriteLonger()
    {
        var texts = JsonNode.Parse(FileIOManager.FileConvertToString(ModelManager.DeployPath + "/LocalizationData"))!.AsObject();
        // The names are copied with ToArray first, because the row is written to inside the loop.
        foreach (var (_, languages) in texts)
            if (languages is JsonObject row)
                foreach (var name in row.Select(l => l.Key).Where(k => k.Equals("en", StringComparison.OrdinalIgnoreCase)).ToArray()) row[name] = Lengthen(row[name]!.GetValue<string>());
        var folder = Directory.CreateTempSubdirectory("haulvane-texts-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, true);
        FileIOManager.StringConvertToFile(texts.ToJsonString(new JsonSerializerOptions()), folder + "/LocalizationData");
        return folder;
    }

    /// <summary>
    /// Earlier alternatives win, so letters inside tags, placeholders and escapes never reach the
    /// word group. "PAUSE" gains (5 + 2) / 3 = 2 letters and becomes "PAUSEpa"; single letters
    /// stay.
    /// </summary>
    [GeneratedRegex(@"<[^>]*>|%\w+%|\{[^}]*\}|\\.|(?<word>\p{L}{2,})")]
    private static partial Regex Words();
}
