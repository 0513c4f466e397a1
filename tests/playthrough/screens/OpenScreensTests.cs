/*
 * Shows each screen alone in each language of the catalogue, and once more in a longer test text,
 * and gathers broken label rules and logged exceptions in one set. The test fails only at the end,
 * so one run tells of all screens.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests.UI;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Screens;

/// <summary>Every screen of the game, opened by its own logic; what is packaged later is opened too.</summary>
public sealed class OpenScreensTests
{
    [Fact]
    public void Whatever_a_screen_says_has_room_in_every_language()
    {
        using var driver = new InputDriver();
        GameScreens.Start(driver);
        // Only the screens are looked at.
        foreach (var camera in Objects.All<Camera>()) camera.Enabled = false;
        var findings = new HashSet<string>();
        // A logged exception does not stop the loop; it counts as a finding like a label without
        // room.
        PlatformLog.Written += (message, stack, level) => { if (level == LogLevel.Exception) findings.Add(message + "\n" + stack); };
        foreach (var language in LanguageCatalog.All.Select(e => e.Language.ToString()).Append(TestTexts.Longer))
        {
            TestTexts.Use(language);
            foreach (var screen in GameScreens.All)
            {
                // The list is made before the loop, so a screen may be gone by its turn.
                if (!screen.Exists()) continue;
                using var shown = GameScreens.ShowAlone(screen, driver);
                findings.UnionWith(LabelRules.Check(screen.Object));
            }
        }
        Assert.True(findings.Count == 0, string.Join('\n', findings.Order()));
    }
}
