/*
 * Checks the input driver against a small interface built in code: a click by name has to wait
 * until nothing covers its target, a held key has to last the time asked, and a drag has to move
 * by the given vector. The tests hang their buttons on one canvas through Button, let the driver
 * act, and compare what the handlers recorded.
 */
using System.Numerics;
using Haulvane.Engine;
using R3;

namespace Haulvane.Playthrough.Driver;

public sealed class InputDriverTests : IDisposable
{
    private readonly InputDriver driver = new();
    private readonly UiCanvas canvas = new SceneObject("Canvas").Add<UiCanvas>();

    public void Dispose() => driver.Dispose();

    [Fact]
    public void ElementsAreClickedByNameOnceNothingCoversThem()
    {
        var clicks = new List<string>();
        Button("Shop", "Close", 100, new Rgba(0.2f, 0.5f, 0.8f)).OnClick(() => clicks.Add("shop"));
        Button("Settings", "Close", 500, new Rgba(0.8f, 0.4f, 0.2f)).OnClick(() => clicks.Add("settings"));
        // Made after both windows and stretched over the canvas, so it covers both buttons until
        // the timer switches it off.
        var curtain = new SceneObject("Curtain", canvas.Transform);
        curtain.Add(new UiRect().Stretch());
        curtain.Add<UiImage>();
        Observable.Timer(TimeSpan.FromSeconds(1), Clocks.Unscaled).Subscribe(_ => curtain.SetActive(false));

        driver.Click("Settings/Close");
        Assert.Equal(["settings"], clicks);
        Assert.True(Time.UnscaledNow >= 1);
        Assert.Null(driver.Find("Missing"));

        if (driver.Picture("driver") is not { } picture) return;
        using var image = SkiaSharp.SKBitmap.Decode(picture);
        Assert.Equal((Screen.Width, Screen.Height), (image.Width, image.Height));
        // Image rows count from the top, so the middle of the Settings button, 130 up, is row 590.
        // Its colour gives red 204 and blue 51; the Shop button has them the other way round.
        Assert.True(image.GetPixel(550, 720 - 130) is { Red: > 150, Blue: < 100 });
    }

    [Fact]
    public void KeysAreHeldAndThingsDragged()
    {
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        var held = 0f;
        // Adds up the time of the frames that see W down, so the sum may miss one second by a
        // frame or so.
        using var watch = Observable.EveryUpdate().Subscribe(_ => held += Input.Held(Key.W) ? Time.Delta : 0);
        driver.Hold(1, Key.W);
        Assert.Equal(1, held, 0.05f);

        var way = Vector2.Zero;
        Button("Map", "Knob", 300, Rgba.White).Object.Add<UiPointer>().Drag += e => way += e.Movement;
        driver.Drag("Knob", new Vector2(120, -40));
        Assert.Equal(new Vector2(120, -40), way);
    }

    private UiButton Button(string window, string name, float x, Rgba color)
    {
        var parent = new SceneObject(window, canvas.Transform);
        parent.Add(new UiRect().Stretch());
        var button = new SceneObject(name, parent.Transform);
        button.Add(new UiRect().Hang(0, 0, x, 100, 100, 60));
        button.Add<UiImage>().Color = color;
        return button.Add<UiButton>();
    }
}
