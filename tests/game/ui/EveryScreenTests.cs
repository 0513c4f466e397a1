using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

/// <summary>
/// All screens of a world's scene and all overlays, as they are packaged: whoever adds one has it tested here. Only what stands on them from
/// the start is seen; what the running game puts there, <c>OpenScreensTests</c> of the playthroughs look at.
/// </summary>
public class EveryScreenTests : UITest
{
    /// <summary>Where texts are still to come, English stands in.</summary>
    public static TheoryData<string> Languages => [.. LanguageCatalog.All.Select(e => e.Language.ToString()), TestTexts.Longer];

    [Theory]
    [MemberData(nameof(Languages))]
    public void Every_label_has_room_for_its_text(string language)
    {
        RealTables.Use(TestScreens.Packed);
        Localization.instance.Init(ModelManager.DeployPath);
        TestTexts.Use(language);
        var findings = new HashSet<string>();
        foreach (var template in Screens())
        {
            var screen = Objects.Clone(template);
            findings.UnionWith(LabelRules.Check(screen));
            // What is hidden at first comes one by one, as in the game: alternatives would crowd each other out.
            foreach (var hidden in screen.SelfAndDescendants().Where(o => !o.ActiveSelf).ToArray())
            {
                var shown = new List<SceneObject>();
                for (var t = hidden.Transform; t != null; t = t.Parent)
                    if (!t.Object.ActiveSelf) { shown.Add(t.Object); t.Object.SetActive(true); }
                findings.UnionWith(LabelRules.Check(hidden));
                foreach (var o in shown) o.SetActive(false);
            }
            Objects.DestroyNow(screen);
        }
        Assert.True(findings.Count == 0, string.Join('\n', findings.Order()));
    }

    /// <summary>Without the game's logic, which would want to be played.</summary>
    private static List<SceneObject> Screens()
    {
        using var bench = new Workbench();
        var made = WorldScenes.Make("Switzerland").Concat(Content.Screens.StartItems.Overlays.Select(i => (SceneObject)i.Make()));
        var screens = made.Where(o => o.Get<UiCanvas>() is { Kind: CanvasKind.Screen }).ToList();
        foreach (var part in screens.SelectMany(s => s.SelfAndDescendants()).SelectMany(o => o.Components).ToArray())
            if (part is not LocalizationStaticText && (part.GetType().Assembly != typeof(UiRect).Assembly || part is UiDropdown)) Objects.DestroyNow(part);
        return screens;
    }
}
