/*
 * Starts the game in the wished size, picks screens by object name, type name or "all", and shows
 * each alone while printing what the label rules find. With a picture it saves and goes on; a
 * single screen without one stays open for use.
 */
using Haulvane.Engine;
using Haulvane.Game.Tests.UI;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Stages;

namespace Haulvane.Playthrough.Screens;

/// <summary>Shows one screen of the running game alone, in any size and language.</summary>
public static class ScreenProgram
{
    public static int Run(string[] args)
    {
        var (language, picture) = (StageProgram.Option(args, "language", "EN"), StageProgram.Option(args, "picture", ""));
        var size = StageProgram.Option(args, "size", "1280x720").Split('x').Select(int.Parse).ToArray();
        Display.Size = (size[0], size[1]);
        using var driver = new InputDriver();
        if (!driver.HasWindow) return 1;
        GameScreens.Start(driver);
        // The name has to come first: with an option in front it stays empty, and the list of
        // screens is printed.
        var name = args.Length > 0 && !args[0].StartsWith('-') ? args[0] : "";
        var screens = GameScreens.All.Where(s => name == "all" || s.Name == name || s.GetType().Name == name).ToArray();
        if (screens.Length == 0)
        {
            Console.WriteLine("screen <name>|all [--language en|ru|...|longer] [--size 1280x720] [--picture out.png]");
            Console.WriteLine("Screens: " + string.Join(", ", GameScreens.All.Select(s => s.Name).Distinct().Order()));
            return 1;
        }
        TestTexts.Use(language);
        foreach (var screen in screens)
        {
            using var shown = GameScreens.ShowAlone(screen, driver);
            foreach (var problem in LabelRules.Check(screen.Object)) Console.WriteLine(problem);
            // For one screen the option is the file itself, for several a folder with files such
            // as "Bank-EN.png".
            if (picture != "") Platform.SavePicture(screens.Length == 1 ? picture : Path.Combine(picture, $"{screen.Name}-{language}.png"));
            else if (name != "all")
            {
                // Returns from within the loop, so of several screens with the same name only the
                // first is shown.
                SyntheticInput.IsAlone = false;
                return GameWindow.Run();
            }
        }
        return 0;
    }
}
