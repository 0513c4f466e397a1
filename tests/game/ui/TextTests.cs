/*
 * Checks that a label built from a text key follows language changes in both wording and font, and
 * that a clone made after translation does the same.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.UI;
using static Haulvane.Game.Core.SettingsData;

namespace Haulvane.Game.Tests.UI;

public class TextTests : UITest
{
    [Fact]
    public void Labels_follow_the_language_with_text_and_font()
    {
        RealTables.Use(RealTables.Packed);
        Localization.instance.SetDelpoy(ModelManager.DeployPath);
        var text = new Text(Words.Capitals("label.pause")) { Style = TypeStyle.Title };
        Show(text);
        var label = text.Get<UiLabel>();
        var seen = new List<(string, string)>();
        // English comes twice to show that the Japanese system font is given up again on the way
        // back.
        foreach (var language in new[] { Languages.EN, Languages.RU, Languages.JA, Languages.EN })
        {
            Language.Value = language;
            Localization.instance.SetLanguage(language.ToString());
            seen.Add((label.Text, label.Font));
        }
        Assert.Equal([("PAUSE", UiFonts.Title), ("ПАУЗА", UiFonts.Title), ("一時停止", LanguageCatalog.GetSystemFont(Languages.JA)!), ("PAUSE", UiFonts.Title)], seen);

        // A copy of what is translated already still knows its key.
        var copy = Objects.Clone(text.Object, text.Object.Transform.Parent).Get<UiLabel>()!;
        // Switching the object off puts the bare key back into its label, while the active copy
        // keeps its translation.
        text.Object.SetActive(false);
        Assert.Equal(("label.pause", "PAUSE"), (label.Text, copy.Text));
        // The original is inactive during this change and must catch up when it is switched on;
        // the copy is active throughout.
        Localization.instance.SetLanguage("RU");
        text.Object.SetActive(true);
        Assert.Equal(("ПАУЗА", "ПАУЗА"), (label.Text, copy.Text));
    }
}
