/*
 * Opens the pause screen on the road and walks through each language of the catalogue, comparing
 * the static labels with what Localization gives for their keys. The texts come from a folder that
 * the test writes itself, in which a text names its language. At the end the game's own folder and
 * English come back, and text and font must equal what was noted before the first change.
 */
using System.Text.Json;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Stages;

namespace Haulvane.Playthrough.Road;

/// <summary>The player changes the language while a screen is open.</summary>
public sealed class LanguageTests
{
    [Fact]
    public void An_open_screen_follows_through_all_languages_and_back()
    {
        using var driver = new InputDriver();
        StageProgram.SetLight(9, 0.25f);
        StageProgram.LayGround();
        TruckStages.Enter(screens: true);
        driver.WaitFor(() => Time.Scale == 1, "the road");
        driver.Press(Key.Escape);
        driver.WaitFor(() => driver.Find("Pause/Content/Resume") != null, "the pause");
        // The array fixes the labels once: later checks look at these same ones, so a label that
        // misses a change is caught.
        var labels = Objects.All<LocalizationStaticText>().Select(t => (t.key, t.IsUpperCase, Label: t.Get<UiLabel>()!)).ToArray();
        var before = labels.Select(l => (l.Label.Text, l.Label.Font)).ToArray();
        Assert.NotEmpty(labels);

        Localization.instance.SetDelpoy(Write(labels.Select(l => l.key)));
        foreach (var entry in LanguageCatalog.All)
        {
            SettingsData.Language.Value = entry.Language;
            driver.Run(0.2f);
            Assert.All(labels, l => Assert.Equal(Localization.GetText(l.key, l.IsUpperCase), l.Label.Text));
            if (entry.Language is SettingsData.Languages.AR or SettingsData.Languages.HI or SettingsData.Languages.ZH) driver.Picture("language " + entry.Code);
        }

        // The comparison with the first state needs both the folder and the language back, and a
        // run that began in English.
        Localization.instance.SetDelpoy(Game.Data.ModelManager.DeployPath);
        SettingsData.Language.Value = SettingsData.Languages.EN;
        driver.Run(0.2f);
        Assert.Equal(before, labels.Select(l => (l.Label.Text, l.Label.Font)));
    }

    /// <summary>Texts that name their language, with a number.</summary>
    private static string Write(IEnumerable<string> keys)
    {
        var text = LanguageCatalog.All.ToDictionary(e => e.Code, e => e.NativeName + " 24");
        var folder = Folders.Persistent + "/texts";
        // Labels may share a key, and ToDictionary throws on a duplicate, hence Distinct. Each key
        // gets the same table from language code to text.
        FileIOManager.StringConvertToFile(JsonSerializer.Serialize(keys.Distinct().ToDictionary(k => k, _ => text)), folder + "/LocalizationData");
        return folder;
    }
}
