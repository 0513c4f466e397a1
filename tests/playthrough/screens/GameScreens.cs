using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Screens;

/// <summary>The screens of the running game, opened one at a time by their own logic, with the data of a new player.</summary>
public static class GameScreens
{
    /// <summary>All that can be shown, also what is packaged later, by the names of their objects.</summary>
    public static IReadOnlyList<AbstractShowable> All =>
        [.. Objects.All<AbstractShowable>(inactiveToo: true).Where(s => s.Object.GetUpwards<UiCanvas>() is { Kind: CanvasKind.Screen }).DistinctBy(s => s.Object)];

    /// <summary>Goes on to the road, where every screen exists.</summary>
    public static void Start(InputDriver driver)
    {
        driver.StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 90);
        driver.Run(1);
    }

    /// <summary>Shows it and nothing else; disposing hides it again.</summary>
    public static IDisposable ShowAlone(AbstractShowable screen, InputDriver driver)
    {
        var own = CanvasOf(screen);
        var wasShown = screen.Object.Active;
        if (!wasShown) (Samples.Of(screen.Name) ?? screen.Show)();
        // What stays away without the place or the quest that it speaks of is seen as it is packaged.
        var opened = new List<SceneObject>();
        for (var t = screen.Transform; t != null; t = t.Parent)
            if (!t.Object.ActiveSelf) { opened.Add(t.Object); t.Object.SetActive(true); }
        var others = Objects.All<UiCanvas>().Where(c => c.Kind == CanvasKind.Screen && c.Enabled && CanvasOf(c) == c && c != own && c.Object.Get<UIBlackout>() == null).ToArray();
        foreach (var canvas in others) canvas.Enabled = false;
        driver.Run(1);
        return new Ending(() =>
        {
            foreach (var canvas in others) if (canvas.Exists()) canvas.Enabled = true;
            foreach (var o in opened) o.SetActive(false);
            if (!wasShown) screen.Hide();
        });
    }

    private static UiCanvas CanvasOf(Component part)
    {
        UiCanvas? outermost = null;
        for (var t = part.Transform; t != null; t = t.Parent) outermost = t.Object.Get<UiCanvas>() ?? outermost;
        return outermost!;
    }

    private sealed class Ending(Action end) : IDisposable
    {
        public void Dispose() => end();
    }
}
