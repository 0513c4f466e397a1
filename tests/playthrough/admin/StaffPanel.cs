/*
 * Starts the game with a chosen market and works the staff's panel by clicks and keys of the
 * InputDriver. Press finds a key below its card, scrolls it into view and clicks it; Write,
 * Command and Try all go through it. Try and the log handler only collect faults, so a test has to
 * call Check to fail on them.
 */
using System.Diagnostics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Admin;

/// <summary>Works on the staff's panel: finds a key by its card, scrolls to it and presses it.</summary>
internal sealed class StaffPanel
{
    /// <summary>Real seconds.</summary>
    private const float Patience = 30;
    /// <summary>
    /// Belongs to the test, which also disposes it.
    /// </summary>
    private readonly InputDriver driver;

    /// <summary>Keys that did nothing, and errors.</summary>
    private readonly List<string> faults = [];

    public StaffPanel(InputDriver driver, TargetMarket market = TargetMarket.GOOGLE_TEST, bool inGarage = false)
    {
        this.driver = driver;
        // The market is set before the game starts, so that the game comes up with it.
        BuildSettings.Get.markets.market = market;
        driver.StartGame(inGarage: inGarage);
        driver.WaitFor(() => !CanvasLoading.IsVisible && WorldInfo.Status.Value == (inGarage ? PlayerStatus.LOBBY : PlayerStatus.ROAD), "the game", 90);
        driver.Run(1);
        // Listens only once the game is running, so errors logged during the start are not among
        // the faults.
        PlatformLog.Written += (message, stack, level) =>
        {
            Lines.Add(message);
            if (level is LogLevel.Error or LogLevel.Exception) faults.Add(message + "\n" + stack);
        };
    }

    /// <summary>All that is logged.</summary>
    public List<string> Lines { get; } = [];


    public void Open(string tab)
    {
        driver.Click("AdminButton");
        Turn(tab);
    }

    public void Turn(string tab)
    {
        driver.Click(tab + " tab");
        driver.Run(0.15f);
    }

    /// <summary>Each key, and what must be true behind it that was not before.</summary>
    public void Try(string card, params (string Key, Func<bool> Effect)[] keys)
    {
        foreach (var (key, effect) in keys)
        {
            // An effect that is already true would prove nothing about the key, so that is a fault
            // of its own.
            if (effect()) faults.Add($"{card}/{key} has nothing to do.");
            Press(card, key);
            var since = Stopwatch.StartNew();
            // Gives up only when both ten runs and 30 real seconds are over, so a slow machine
            // still gets its ten runs.
            for (var i = 0; !effect() && (i < 10 || since.Elapsed.TotalSeconds < Patience); i++) driver.Run(0.1f);
            if (!effect()) faults.Add($"{card}/{key} does nothing.");
        }
    }

    public void Check() => Assert.True(faults.Count == 0, string.Join('\n', faults));

    public void Press(string card, string key)
    {
        // Columns scroll by themselves.
        var target = Objects.All<UiRect>().Select(r => r.Object).First(o => o.Name == key && Above(o).Any(a => a.Name == card));
        var scroll = target.GetUpwards<UiScroll>()!;
        // Tries the positions 1, 0.75, 0.5, 0.25 and 0 from the top down, and doesn't scroll at
        // all if the key is in view already.
        for (var at = 1f; at >= 0 && !IsSeen(target, scroll); at -= 0.25f)
        {
            scroll.Position = new(0, at);
            driver.Run(0.1f);
        }
        // Builds the path from the card down to the key, because keys such as "+" occur on several
        // cards. A "+" inside "Row" inside "Money" becomes "Money/Row/+".
        driver.Click(string.Join('/', Above(target).TakeWhile(o => o.Name != card).Select(o => o.Name).Reverse().Prepend(card).Append(key)));
        driver.Run(0.1f);
    }

    /// <summary>Writes over what stands in a field.</summary>
    public void Write(string card, string field, string text)
    {
        Press(card, field);
        // Selects the old text, so that typing replaces it.
        driver.Hold(0.04f, Key.LeftControl, Key.A);
        driver.Type(text);
        driver.Press(Key.Enter);
        driver.Run(0.1f);
    }

    public void Command(string command, string parameters)
    {
        Write("Any command", "Command", command);
        Write("Any command", "Parameters", parameters);
        Press("Any command", "Send");
    }

    /// <summary>
    /// Gives the parents from the nearest upwards, without the object itself.
    /// </summary>
    private static IEnumerable<SceneObject> Above(SceneObject o)
    {
        for (var t = o.Transform.Parent; t != null; t = t.Parent) yield return t.Object;
    }

    private static bool IsSeen(SceneObject o, UiScroll scroll)
    {
        // Only the middle of the key counts, since that is enough for a click: a key cut off at
        // the edge can pass as seen.
        var (middle, view) = (o.Get<UiRect>()!.ToScreen(o.Get<UiRect>()!.Rect.Center), scroll.View!);
        return view.Rect.Contains(view.FromScreen(middle));
    }
}
