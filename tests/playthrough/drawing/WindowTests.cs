using Haulvane.Engine;
using Raylib_cs;

namespace Haulvane.Playthrough.Drawing;

public sealed class WindowTests : WorldPicture
{
    [WindowFact]
    public void SizeAndFullScreenCountFromTheNextFrameOn()
    {
        var first = (Screen.Width, Screen.Height);
        SyntheticInput.IsAlone = false;
        Raylib.SetMousePosition(100, 50);
        Screen.SetSize(1000, 600);
        Assert.Equal(first, (Screen.Width, Screen.Height));
        WaitFor(() => (Screen.Width, Screen.Height) == (1000, 600));
        // The mouse rests where it was, which is nearer to the lower edge now.
        Assert.Equal(new(100, 550), Input.MousePosition);
        Screen.SetSize(1000, 600, fullScreen: true);
        WaitFor(() => (Screen.Width, Screen.Height, Screen.IsFullScreen) == (Screen.DisplayWidth, Screen.DisplayHeight, true));
        Square(new(0, 0, 10), 4, new Rgba(1, 0, 0));
        Assert.Equal("red", Name(Draw()(0.5f, 0.5f)));
        Screen.SetSize(first.Width, first.Height);
        WaitFor(() => (Screen.Width, Screen.Height, Screen.IsFullScreen) == (first.Width, first.Height, false));
    }

    /// <summary>A new window numbers meshes, pictures and programs anew; whoever kept old numbers would draw with those of others.</summary>
    [WindowFact]
    public void AWindowOpenedAgainShowsTheSamePicture()
    {
        var inner = new RenderTexture(64, 64);
        var eye = new SceneObject("Eye").Add<Camera>();
        (eye.Target, eye.Depth, eye.Clear, eye.ClearColor, eye.LayerMask) = (inner, -1, ClearKind.Color, new Rgba(0, 0, 1), 0);
        var checks = Texture.FromPixels("Checks", 2, 2, [255, 0, 0, 255, 0, 255, 0, 255, 0, 255, 0, 255, 255, 0, 0, 255]);
        checks.Sampling = Sampling.Point;
        Square(new(-3, 0, 10), 4, Rgba.White).SharedMaterial!.Set("_MainTex", checks);
        Square(new(3, 0, 10), 4, Rgba.White).SharedMaterial!.Set("_MainTex", inner);
        Square(new(0, 4, 10), 2, new Rgba(1, 1, 0));
        var text = new SceneObject("Canvas").Add<UiCanvas>();
        new SceneObject("Text", text.Transform).Add<UiLabel>().Text = "Haulvane";
        Loop.Step();
        var before = Colors();

        GameWindow.Close();
        Assert.True(GameWindow.Open("Again"));
        // What the first window's things leave behind must not hit those of the second.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Loop.Step();
        Assert.Equal(before, Colors());
        Assert.Contains("red", before);
        Assert.Contains("blue", before);
        Assert.Contains("yellow", before);
    }

    [WindowFact]
    public void TheInterfaceIsSeenWhateverTheWorldThrows()
    {
        Camera.CopiedAtEnd.Add(null!);
        var text = new SceneObject("Canvas").Add<UiCanvas>();
        new SceneObject("Text", text.Transform).Add<UiLabel>().Text = "Haulvane";
        PlatformLog.ToConsole = false;
        try
        {
            Loop.Step();
            Assert.Contains("white", Colors());
        }
        finally { PlatformLog.ToConsole = true; }
    }

    /// <summary>As on the virtual screen of a test, where nobody has copied anything.</summary>
    [WindowFact]
    public void AnEmptyClipboardHoldsAnEmptyText() => Assert.NotNull(Clipboard.Text);

    private string[] Colors()
    {
        var at = Draw();
        return [.. from y in Enumerable.Range(0, 90) from x in Enumerable.Range(0, 160) select Name(at(x / 159f, y / 89f))];
    }

    /// <summary>The window's system answers when it has time.</summary>
    private static void WaitFor(Func<bool> condition)
    {
        for (var i = 0; i < 1000 && !condition(); i++) { Loop.Step(); Thread.Sleep(10); }
        Assert.True(condition(), $"{Screen.Width} x {Screen.Height}, full screen: {Screen.IsFullScreen}");
    }
}
