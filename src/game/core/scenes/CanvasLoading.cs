/*
 * Runs the loading screen from cover to reveal. StartLoading sets header and picture, Show fades
 * them in and stops the world's time, and CreepTo moves the bar towards a mark short of full. An
 * EndLoadingEvent, or the timer of the garage transition, leads to EndLoading, which fills the bar
 * and then lets Finish hide the screen and fade out the black. _isFirstLoading lets StartLoading
 * carry on the screen that FirstStart has put up, and _isEnding keeps an ending from beginning
 * twice. Since Show sets Time.Scale to 0, tweens need Unscaled or they would stand still.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Covers the display while scenes load; the world stands still behind it. Its animations run on real time.</summary>
public sealed class CanvasLoading : Component
{
    private static readonly Dice dice = new(Environment.TickCount);
    private static CanvasLoading? _instance;

    public SceneObject? _screen;
    public UiImage? _back, _logo, _engine, _backFilled, _filledImage, _black;
    public UiLabel? _textHeader;

    /// <summary>All that is written; it comes and goes with the pictures.</summary>
    public UiGroup? _texts;
    private bool _isFirstLoading, _isEnding;
    private Tween? _fadeSequence, _garageTransition;

    static CanvasLoading() => Services.OnReset(() => _instance = null);

    public static CanvasLoading instance => _instance.Exists() ? _instance! : _instance = Make();

    /// <summary>
    /// Asks _instance and not instance, so that a mere question never builds a screen.
    /// </summary>
    public static bool IsVisible => _instance.Exists() && _instance!.IsLoading;

    /// <summary>Told once the first world is ready, or when there is something to say before; the opening titles wait for it.</summary>
    public static Action GameReady { get; set; } = () => { };

    /// <summary>Whether the opening titles still lie above everything.</summary>
    public static Func<bool> AreTitlesShown { get; set; } = () => false;

    /// <summary>Neither the titles nor this screen cover the game.</summary>
    public static bool IsGameSeen => !IsVisible && !AreTitlesShown();

    /// <summary>
    /// The screen object is itself the state: still active through the 0.2 seconds of the last
    /// filling, inactive from Finish on, even while the black fades.
    /// </summary>
    public bool IsLoading => _screen is { ActiveSelf: true };

    public static CanvasLoading Init()
    {
        Objects.Keep(instance.Object);
        return instance;
    }

    /// <summary>At the start of the program: the bar creeps on its own.</summary>
    public void FirstStart()
    {
        _isFirstLoading = true;
        SetBack("Lobby");
        Show(1, false);
        CreepTo(0.4f);
    }

    public void StartLoading(string sceneName, float delay, bool pause)
    {
        DropGarageTransition();
        SetHeader(GetHeader(sceneName));
        // During the first loading the screen is already up, and another Show would set the bar
        // back to 0. It goes on from FirstStart's mark of 0.4 towards 0.8 instead.
        if (!_isFirstLoading)
        {
            SetBack(sceneName);
            Show(delay, false);
        }
        CreepTo(0.8f);
    }

    public void Show(float delay, bool pause)
    {
        _isEnding = false;
        WarmUp.Begin();
        if (_filledImage != null) { Tweens.KillAll(_filledImage); _filledImage.Fill = 0; }
        // A black fade left from the last ending must stop here: on completion it clears
        // _back.Replacement, which SetBack has just filled for the new scene.
        if (_black != null) { Tweens.KillAll(_black); _black.Object.SetActive(false); }
        _screen?.SetActive(true);
        Time.Scale = 0;
        _fadeSequence?.Kill();
        var fade = Tweens.Sequence();
        foreach (var (image, opacity) in Faded())
            if (image != null) fade.Insert(0, Tweens.Fade(image, opacity, delay).Unscaled());
        if (_texts != null) fade.Insert(0, Tweens.Fade(_texts, 1, delay));
        _fadeSequence = fade.Unscaled();
    }

    /// <summary>Fills the bar, hides the screen, and lets the world appear out of black.</summary>
    public void EndLoading(float delay, bool pause)
    {
        // The timer goes before the guard, so that one left from a garage transition can't end a
        // later loading.
        DropGarageTransition();
        if (!IsLoading || _isEnding) return;
        (_isFirstLoading, _isEnding) = (false, true);
        WarmUp.End();
        Pause.PauseEnd();
        _fadeSequence?.Kill();
        if (_filledImage == null) { Finish(delay); return; }
        Tweens.KillAll(_filledImage);
        Tweens.Fill(_filledImage, 1, 0.2f).Unscaled().OnComplete(() => Finish(delay));
    }

    /// <summary>A short screen over the way into the garage.</summary>
    public void ShowGarageTransition()
    {
        if (IsLoading) return;
        StartLoading("Lobby", 0, false);
        // Set after StartLoading, which drops any pending timer. With bar and black present it
        // takes 0.5 seconds of waiting, 0.2 of filling and 0.3 of fading, about one second in all.
        _garageTransition = Tweens.Delayed(0.5f, () => EndLoading(0.3f, false)).Unscaled();
    }

    public void SetHeader(string value) { if (_textHeader != null) _textHeader.Text = value; }

    /// <summary>What keeps the game from going on must be seen, whatever still lies above this screen.</summary>
    public void SetTrouble(string value)
    {
        SetHeader(value);
        GameReady();
    }

    public static string GetHeader(string sceneName)
    {
        // A scene without a case, such as ArizonaOcclusion, gives an empty text and so the default
        // header. A key that has no entry comes back as itself, so it counts as text and is shown.
        var text = WorldTravel.ShowFullGarageOnEntry ? Localization.GetText("lobby.main") : sceneName.ToLowerInvariant() switch
        {
            "lobby" => WorldInfo.CurrentGarage is { } garage ? Localization.Format("loading.lobby", Localization.GetText(garage.title)) : "",
            "switzerlandocclusion" => Localization.GetText("loading.switzerlandocclusion"),
            "franceocclusion" => Localization.GetText("loading.franceocclusion"),
            _ => "",
        };
        return text.Length == 0 ? Localization.GetText("loading.default") : Localization.Join($"{Localization.GetText("loading.msg")} {text}");
    }

    public static Sprite? GetBackImage(string sceneName)
    {
        var name = (WorldTravel.ShowFullGarageOnEntry ? "Lobby" : sceneName).ToLowerInvariant() switch
        {
            "lobby" or "sceneloader" => "LoadingScreen_Garage",
            "arizonaocclusion" => "LoadingScreen_Default_2",
            "switzerlandocclusion" => dice.Next(0, 2) == 0 ? "LoadingScreen_Switzerland" : "LoadingScreen_Default",
            _ => "LoadingScreen_Default",
        };
        return Resources.Load<Sprite>("UI/Loading/" + name);
    }

    protected override void OnStart() => Events.instance.AddListener<EndLoadingEvent>(LoadingEnded);

    protected override void OnDestroy()
    {
        Events.instance.RemoveListener<EndLoadingEvent>(LoadingEnded);
        _fadeSequence?.Kill();
        DropGarageTransition();
    }

    private static CanvasLoading Make()
    {
        var template = Resources.Load<SceneObject>("Prefabs/CanvasLoading");
        if (template != null) return Objects.Clone(template).Get<CanvasLoading>()!;
        Log.Error("The loading screen \"Prefabs/CanvasLoading\" is missing.");
        // The bare screen has only _screen, which is enough for IsLoading and for hiding. Its
        // pictures and labels stay null, so code that touches them must check first.
        var bare = new SceneObject("CanvasLoading").Add<CanvasLoading>();
        bare._screen = new SceneObject("Screen", bare.Transform);
        return bare;
    }

    private void LoadingEnded(EndLoadingEvent e) => EndLoading(e.delay, false);

    /// <summary>
    /// These are the opacities that Show fades to; Finish sets the same images to 0, so that the
    /// next fade starts from nothing. _black has a fade of its own.
    /// </summary>
    private (UiImage? Image, float Opacity)[] Faded() => [(_logo, 1), (_back, 1), (_engine, 1), (_filledImage, 1), (_backFilled, 0.3f)];

    private void SetBack(string sceneName) { if (_back != null) _back.Replacement = GetBackImage(sceneName); }

    private void CreepTo(float fill) { if (_filledImage != null) Tweens.Fill(_filledImage, fill, 3).Unscaled(); }

    private void DropGarageTransition()
    {
        _garageTransition?.Kill();
        _garageTransition = null;
    }

    private void Finish(float delay)
    {
        _screen?.SetActive(false);
        // Runs at every ending, not just the first, so the handler must bear repeated calls. The
        // screen is already inactive by then.
        GameReady();
        if (_filledImage != null) _filledImage.Fill = 0;
        foreach (var (image, _) in Faded())
            if (image != null) image.Color = image.Color with { A = 0 };
        if (_texts != null) _texts.Opacity = 0;
        if (_black == null) return;
        _black.Color = Rgba.Black;
        _black.Object.SetActive(true);
        _fadeSequence = Tweens.Fade(_black, 0, delay).Unscaled().OnComplete(() =>
        {
            if (_back != null) _back.Replacement = null;
            _black.Object.SetActive(false);
        });
    }
}
