using System.Diagnostics;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Garage;

namespace Haulvane.Playthrough.Driver;

/// <summary>
/// Plays like a person: looks for things by their names, moves the pointer there, clicks, presses keys, and waits.
/// With a display it does so in the real window, else on the loop alone; then no pictures are taken.
/// </summary>
public sealed class InputDriver : IDisposable
{
    private const float Frame = 1f / 30;

    /// <summary>Real seconds that work on other threads may take on a very busy machine.</summary>
    private const float Patience = 100;
    private static readonly string artifacts = FindArtifacts();
    private readonly string folder = Directory.CreateTempSubdirectory("haulvane-play-").FullName;

    /// <summary>A fresh process as far as the engine is concerned, with saves of its own and an empty scene.</summary>
    public InputDriver()
    {
        Services.ResetAll();
        RestoreSize();
        SyntheticInput.IsAlone = true;
        Folders.Reset();
        Folders.Persistent = folder;
        HasWindow = Screen.IsOpen || Display.IsThere && GameWindow.Open("Playthrough", Display.Size.Width, Display.Size.Height);
        if (!HasWindow) Screen.Pretend(Display.Size.Width, Display.Size.Height);
    }

    /// <summary>Most frames need not be seen. Whoever measures them wants each drawn.</summary>
    public static int DrawsEvery { set => GameWindow.DrawsEvery = value; }

    public bool HasWindow { get; }

    /// <summary>A test before may have left the window in another size.</summary>
    private static void RestoreSize()
    {
        if (!Screen.IsOpen || (Screen.Width, Screen.Height) == Display.Size && !Screen.IsFullScreen) return;
        Screen.SetSize(Display.Size.Width, Display.Size.Height);
        for (var i = 0; i < 200 && (Screen.Width, Screen.Height) != Display.Size; i++)
        {
            Loop.Step();
            Thread.Sleep(5);
        }
        Services.ResetAll();
    }

    /// <summary>
    /// Starts the whole game as the program does, and goes on to the road at once unless the garage is wanted.
    /// The opening titles stay away: they run on the clock of the wall. A named world is forced.
    /// A newcomer's first delivery begins by itself; everybody else has taken one before. The settings before the first drive come only when asked for.
    /// </summary>
    public InputDriver StartGame(string scene = "SceneLoader", bool inGarage = false, string? world = null, bool isNewcomer = false, bool asksForSettings = false)
    {
        if (!asksForSettings) Preferences.SetInt("SettingsBeforeGameShown", 1);
        Platform.Arguments = world == null ? [] : [$"--haulvane-patch={world}"];
        LobbyController.StartsInGarage = inGarage;
        DrawsEvery = 4;
        if (!isNewcomer && QuestsData.CompleteQuestsCount == 0) QuestsData.CompleteQuestsCount = 1;
        Assert.True(StartUp.Game(typeof(Game.Core.MainThread).Assembly, scene), $"The scene {scene} is missing.");
        if (Objects.Named("PELLMARK Startup") is { } titles) Objects.Destroy(titles);
        return this;
    }

    /// <summary>Ends the program as a closed window does, and makes it a new one with the same saves.</summary>
    public InputDriver Quit()
    {
        Platform.Quit();
        Loop.Step();
        Services.ResetAll();
        SyntheticInput.IsAlone = true;
        Folders.Persistent = folder;
        return this;
    }

    public void Dispose()
    {
        DrawsEvery = 1;
        Services.ResetAll();
        Folders.Reset();
        Directory.Delete(folder, true);
    }

    /// <summary>Lets the game go on for a while.</summary>
    public void Run(float seconds)
    {
        for (var t = 0f; t < seconds; t += Frame) Loop.Step(Frame);
    }

    /// <summary>Runs until the condition holds. Frames follow each other without a pause, so work on other threads gets real time too.</summary>
    public void WaitFor(Func<bool> condition, string what, float seconds = 30)
    {
        var real = Stopwatch.StartNew();
        for (var t = 0f; !condition(); t += Frame)
        {
            if (t > seconds && real.Elapsed.TotalSeconds > Patience)
            {
                Picture("waited for " + what);
                Assert.Fail($"Waited {seconds} s in vain for {what}.");
            }
            Loop.Step(Frame);
            if (t > 2) Thread.Sleep(1);
        }
    }

    /// <summary>An active element by its name, or by the end of its path: "Settings/Close".</summary>
    public SceneObject? Find(string name) =>
        Objects.All<UiRect>().Select(r => r.Object).FirstOrDefault(o => IsNamed(o, name));

    /// <summary>Waits until the element is there and nothing covers it, and clicks into its middle.</summary>
    public void Click(string name, float seconds = 30)
    {
        PointAt(name, seconds);
        SyntheticInput.ButtonDown();
        Run(Frame * 2);
        SyntheticInput.ButtonUp();
        Run(Frame * 2);
    }

    /// <summary>Waits as for a click, and leaves it at that.</summary>
    public Vector2 PointAt(string name, float seconds = 30)
    {
        var pixel = Vector2.Zero;
        WaitFor(() => Reach(name) is { } found && (pixel = found) == found, $"a free way to {name}", seconds);
        SyntheticInput.Move(pixel);
        Run(Frame);
        return pixel;
    }

    /// <summary>Pulls the element that far, in pixels, x right and y up.</summary>
    public void Drag(string name, Vector2 way, float seconds = 0.4f)
    {
        var from = PointAt(name, 30);
        SyntheticInput.ButtonDown();
        Run(Frame);
        for (var t = Frame; t < seconds; t += Frame)
        {
            SyntheticInput.Move(from + way * (t / seconds));
            Run(Frame);
        }
        SyntheticInput.Move(from + way);
        Run(Frame);
        SyntheticInput.ButtonUp();
        Run(Frame * 2);
    }

    public void Press(Key key) => Hold(Frame, key);

    public void Hold(float seconds, params Key[] keys)
    {
        foreach (var key in keys) SyntheticInput.Down(key);
        Run(seconds);
        foreach (var key in keys) SyntheticInput.Up(key);
        Run(Frame);
    }

    public void Type(string text)
    {
        SyntheticInput.Type(text);
        Run(Frame);
    }

    /// <summary>Saves what the window shows as artifacts/name.png; answers the file, or null without a window.</summary>
    public string? Picture(string name)
    {
        var path = Path.Combine(artifacts, Display.Folder, string.Concat(name.Split(Path.GetInvalidFileNameChars())) + ".png");
        if (!HasWindow) return null;
        // What nobody has looked at for some frames may lack a letter or a shadow.
        for (var i = 0; i < 2; i++) GameWindow.DrawAgain();
        return Platform.SavePicture(path) ? path : null;
    }

    /// <summary>The middle of the element, if a click there would reach it.</summary>
    private Vector2? Reach(string name)
    {
        foreach (var rect in Objects.All<UiRect>())
        {
            if (!IsNamed(rect.Object, name)) continue;
            var pixel = rect.ToScreen(rect.Rect.Center);
            if (Gestures.ElementUnder(pixel)?.Transform.IsWithin(rect.Transform) == true) return pixel;
        }
        return null;
    }

    private static bool IsNamed(SceneObject o, string name)
    {
        var t = o.Transform;
        foreach (var part in name.Split('/').Reverse())
        {
            if (t?.Object.Name != part) return false;
            t = t.Parent;
        }
        return true;
    }

    private static string FindArtifacts()
    {
        for (var d = new DirectoryInfo(AppContext.BaseDirectory); d != null; d = d.Parent)
            if (File.Exists(Path.Combine(d.FullName, "Haulvane.slnx"))) return Path.Combine(d.FullName, "artifacts");
        return Path.Combine(AppContext.BaseDirectory, "artifacts");
    }
}
