/*
 * Draws a waiting picture over the whole screen each frame, while an unseen canvas beneath it
 * takes the input. Show puts the component on the owner, or reuses the one there, and makes it the
 * active one; OnFrame then draws until Hide is called or 20 seconds have passed. Enabling and
 * disabling the component also switches the canvas, so the two stay in step.
 */
using Haulvane.Engine;

namespace Pellmark.Publisher;

/// <summary>Covers the whole screen while the player of the music service opens; gives up after a while.</summary>
public sealed class TunefoldLoadingScreen : Component
{
    private const float Patience = 20;
    /// <summary>
    /// Above the catalogue's cover, which sorts at 32000.
    /// </summary>
    private const int OverAll = 32760;
    private static readonly Rgba bar = new(0.91f, 0.72f, 0.45f);
    private static TunefoldLoadingScreen? active;

    private SceneObject? blocker;
    private Action? cancel;
    private bool light;
    private double startedAt;

    public static bool IsVisible => active.Exists() && active!.Enabled;

    public static void Show(SceneObject owner, bool lightTheme, Action? onTimeout)
    {
        var screen = owner.Get<TunefoldLoadingScreen>() ?? owner.Add<TunefoldLoadingScreen>();
        // A screen on another owner goes dark here, and its timeout no longer runs.
        if (active.Exists() && active != screen) active!.Enabled = false;
        // A repeated call on the same owner swaps theme and callback and restarts the 20 seconds.
        active = screen;
        (screen.light, screen.cancel, screen.startedAt) = (lightTheme, onTimeout, Time.RealTime);
        screen.Enabled = true;
    }

    public static void Hide()
    {
        if (active.Exists()) active!.Enabled = false;
        active = null;
    }

    protected override void OnEnable()
    {
        if (!blocker.Exists())
        {
            blocker = new SceneObject("Tunefold loading input", Transform) { Layer = Layers.UI };
            blocker.Add<UiRect>();
            blocker.Add<UiCanvas>().SortingOrder = OverAll;
            var shield = new SceneObject("Input blocker", blocker.Transform) { Layer = Layers.UI };
            shield.Add(new UiRect().Stretch());
            // Fully transparent: the image is there only to catch presses.
            shield.Add<UiImage>().Color = default;
        }
        blocker!.SetActive(true);
    }

    protected override void OnDisable()
    {
        if (blocker.Exists()) blocker!.SetActive(false);
    }

    protected override void OnDestroy()
    {
        // Another owner's screen may have taken over already; that one must stay active.
        if (active == this) active = null;
    }

    protected override void OnFrame()
    {
        if (Time.RealTime - startedAt > Patience)
        {
            PlatformLog.Warning("[Tunefold] opening timed out before first player frame");
            // Hidden before the callback, so that a callback which calls Show again keeps its new
            // screen.
            Hide();
            cancel?.Invoke();
            return;
        }
        Draw(Screen.Width, Screen.Height);
    }

    private void Draw(float w, float h)
    {
        // Scale by the shorter side: 1920x1080 gives 1.5, while 640x360 would give 0.5 and is held
        // at 0.6.
        var a = MathF.Max(0.6f, MathF.Min(w, h) / 720);
        var (back, title, credit, track) = light
            ? (new Rgba(0.91f, 0.94f, 0.96f), new Rgba(0.27f, 0.22f, 0.14f), new Rgba(0.45f, 0.38f, 0.29f), new Rgba(0.87f, 0.82f, 0.76f))
            : (new Rgba(0.102f, 0.078f, 0.082f), new Rgba(0.94f, 0.91f, 0.84f), new Rgba(0.71f, 0.65f, 0.56f), new Rgba(0.24f, 0.21f, 0.18f));
        ImmediateLayer.Rectangle(0, 0, w, h, back);
        ImmediateLayer.Picture(w / 2 - 56 * a, h / 2 - 120 * a, 112 * a, 112 * a, PackagedPicture.Load("Tunefold/logo"));
        ImmediateLayer.Text(0, h / 2 + 10 * a, w, 54 * a, "Tunefold", SizeOf(38 * a, 25, 24), title);
        ImmediateLayer.Rectangle(w / 2 - 72 * a, h / 2 + 88 * a, 144 * a, 4 * a, track);
        // Runs from 0 to 90 and back in about 4 seconds: a phase of 45 gives 45, 90 gives 90, 135
        // gives 45. With its width of 54 the bar just reaches the track's end at 144.
        var at = 90 - MathF.Abs((float)(44 * Time.UnscaledNow % 180) - 90);
        ImmediateLayer.Rectangle(w / 2 - 72 * a + a * at, h / 2 + 88 * a, 54 * a, 4 * a, bar);
        ImmediateLayer.Text(0, h - 52 * a, w, 28 * a, "Published by PELLMARK", SizeOf(16 * a, 15, 14), credit);
    }

    /// <summary>
    /// Below the least size the fallback is used, not the least itself: the title at scale 0.6
    /// rounds to 23, under 25, and becomes 24.
    /// </summary>
    private static float SizeOf(float wanted, float least, float otherwise) => MathF.Round(wanted) is var size && size < least ? otherwise : size;
}
