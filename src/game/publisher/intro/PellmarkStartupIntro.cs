using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Pellmark.Publisher;

/// <summary>
/// The opening titles: the publisher's word in steel above the studio's name. They cover everything from the first frame
/// until the game says that it is ready, and never hold it up.
/// </summary>
public sealed class PellmarkStartupIntro : Component
{
    private const int AboveAll = 32700;
    private const float FadeLength = 0.35f;
    private static PellmarkStartupIntro? current;
    private static string? readyScene;

    private Material? material;
    private UiRect root = null!, word = null!;
    private UiGroup group = null!;
    private PellmarkIntroBrand brand = null!;
    private PellmarkWordGraphic graphic = null!;
    private double started = -1, fadeStarted = -1;
    private float fadePhase;
    private bool ready;

    /// <summary>Seconds that go on whatever the game does.</summary>
    internal static Func<double> Clock { get; set; } = static () => Time.RealTime;

    [AtStart(StartPhase.First)]
    public static void Reset() => (current, readyScene) = (null, null);

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Show()
    {
        CanvasLoading.GameReady = MarkReady;
        CanvasLoading.AreTitlesShown = static () => current.Exists();
        var overlay = new SceneObject("PELLMARK Startup") { Layer = Layers.UI };
        overlay.Add<UiRect>();
        Objects.Keep(overlay);
        overlay.Add<PellmarkStartupIntro>();
    }

    /// <summary>Lets the titles end; harmless without any.</summary>
    public static void MarkReady()
    {
        if (current.Exists()) current!.ready = true;
    }

    /// <summary>The titles may end as soon as a scene of that name is there.</summary>
    public static void FinishOnScene(string name) => readyScene = name;

    protected override void OnWake()
    {
        current = this;
        Scenes.SceneLoaded += OnSceneLoaded;
        root = Get<UiRect>()!;
        var canvas = Object.Add<UiCanvas>();
        (canvas.SortingOrder, canvas.Scaling) = (AboveAll, CanvasScaling.Fixed);
        group = Object.Add<UiGroup>();

        var black = Child("Black", Transform);
        black.Add(new UiRect().Stretch());
        black.Add<UiImage>().Color = Rgba.Black;

        var letters = Child("PELLMARK", black.Transform);
        word = letters.Add<UiRect>();
        graphic = letters.Add<PellmarkWordGraphic>();
        graphic.TakesHits = false;
        if (Shader.Find("Publisher/PellmarkSteel") is not { } steel)
        {
            Objects.Destroy(Object);
            return;
        }
        graphic.Material = material = new Material { Name = "PELLMARK", Shader = steel, Queue = steel.Queue };
        brand = PellmarkIntroBrand.Attach(black.Transform);
        word.SizeDelta = default;
        brand.SetOpacity(0);
    }

    protected override void OnLate()
    {
        if (material == null) return;
        // Until the first layout there is only black; and what is not seen takes no time.
        if (root.Size.X <= 0) return;
        var now = Clock();
        if (started < 0) started = now;
        Draw(now);
        if (fadeStarted >= 0 && now - fadeStarted >= FadeLength) Objects.Destroy(Object);
    }

    protected override void OnDestroy()
    {
        Scenes.SceneLoaded -= OnSceneLoaded;
        if (current == this) current = null;
        material = null;
    }

    private static SceneObject Child(string name, Transform parent) => new(name, parent) { Layer = Layers.UI };

    private void Draw(double now)
    {
        var t = (float)(now - started);
        var phase = PellmarkIntroBrand.Phase(t, ready);
        if (ready && t >= PellmarkIntroBrand.FadeAt && fadeStarted < 0) (fadeStarted, fadePhase) = (now, phase);
        if (fadeStarted >= 0) phase = fadePhase;

        var k = MathF.Min(root.Size.Y / 720, root.Size.X / 1000);
        var reveal = PellmarkIntroBrand.Reveal(t);
        var sweep = Math.Clamp(phase, 0, 1);
        word.SizeDelta = new(900 * k, 125 * k);
        word.Anchored = new((1 - reveal) * (35 - 70 * sweep) * k, 0);
        // The letters' texture may be laid out anew while fonts load.
        graphic.MarkChanged();
        material!.Set("_Reveal", reveal);
        material.Set("_Sweep", 1.36f * sweep - 0.18f);
        material.Set("_Opacity", 1);
        brand.SetOpacity(Math.Clamp(t / 0.65f, 0, 1));
        if (fadeStarted < 0) return;
        var u = Math.Clamp((float)(now - fadeStarted) / FadeLength, 0, 1);
        group.Opacity = 1 - (3 * u * u - 2 * u * u * u);
    }

    private void OnSceneLoaded(Scene scene, LoadMode mode)
    {
        if (scene.Name == readyScene) ready = true;
    }
}
