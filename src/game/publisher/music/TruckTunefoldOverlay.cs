/*
 * Runs the music player in a web view and ties it to the game's volume, time and launcher button.
 * Bootstrap creates the one instance; OnStart loads the page, whose messages arrive in Receive,
 * and "ready" opens the way for scripts. If the page fails or stays silent too long, Unavailable
 * drops it, and from then on Open goes outside. Callbacks carry the view they belong to and are
 * ignored once web is another one. SetOpen alone stops and restarts game time.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;
using R3;

namespace Pellmark.Publisher;

/// <summary>
/// The music player of an outside service, bound to the game's music volume. Where pages can't lie over the game, as on desktops,
/// the player opens in the browser: the service's own page, or without an address the packaged player, which then goes on playing while one drives.
/// </summary>
public sealed class TruckTunefoldOverlay : Component
{
    private const string EmbedPath = "Tunefold/tunefold-embed";
    /// <summary>
    /// Seconds the page has to send "ready" before the player counts as unavailable.
    /// </summary>
    private const float Patience = 25;
    private static readonly Rgba accent = new(0.93f, 0.68f, 0.18f);
    private static TruckTunefoldOverlay? instance;

    private WebView? web;
    private MusicLauncher launcher = null!;
    /// <summary>
    /// unavailable is never taken back within an instance, while ready belongs to the current page
    /// and falls with it. openWhenReady remembers an Open that came too early; isOutside tells
    /// which kind of page was loaded last.
    /// </summary>
    private bool ready, unavailable, openWhenReady, loading, isOutside;
    private float progress, previousTimeScale;
    private IDisposable? musicVolumeSubscription;

    /// <summary>The panel lies over the standing game.</summary>
    public static bool IsOpen { get; private set; }

    public static bool IsPlaying { get; private set; }

    [AtStart(StartPhase.First)]
    public static void ResetStatics() => (instance, IsOpen, IsPlaying) = (null, false, false);

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Bootstrap()
    {
        if (instance.Exists()) return;
        var o = new SceneObject("Tunefold Services");
        Objects.Keep(o);
        instance = o.Add<TruckTunefoldOverlay>();
        // Its picture is missing, as the log says by now: the game goes on without music of the player's own.
        if (instance.launcher is null)
        {
            Objects.DestroyNow(o);
            return;
        }
        // Hooked up only now, when the launcher is known to exist.
        UIHooks.AnchorMusicPlayer = SetHeaderAnchor;
        UIHooks.IsOwnMusicPlaying = static () => IsPlaying;
    }

    public static void Open()
    {
        if (!instance.Exists()) return;
        var player = instance!;
        // Tested before ready, because a page in its own window sets ready too; a further Open
        // then has to load it anew instead of showing a panel.
        if (player.unavailable) player.OpenOutside();
        else if (player.ready)
        {
            player.web!.Visible = true;
            player.web.Run("TunefoldEmbed.open()");
        }
        else player.openWhenReady = true;
    }

    public static void Close()
    {
        if (instance.Exists() && instance!.ready && IsOpen) instance.web!.Run("TunefoldEmbed.close()");
    }

    /// <summary>The launcher stands beside the header while it is shown. True: leave room for it.</summary>
    public static bool SetHeaderAnchor(UiRect? header)
    {
        if (!instance.Exists()) return false;
        instance!.launcher.HeaderAnchor = header;
        return true;
    }

    protected override void OnWake()
    {
        launcher = new MusicLauncher(Transform, Open);
        // Changes before "ready" are dropped here; PageIsReady sends the current value.
        musicVolumeSubscription = SettingsData.MusicVolume.Subscribe(volume =>
        {
            if (ready) web?.Run(PlayerPage.SetVolume(volume));
        });
    }

    protected override void OnStart()
    {
        if (Resources.Text(EmbedPath) is not { } script) { Unavailable("the player's script is missing"); return; }
        try { Load(script, transparent: true); }
        catch (Exception e) { Unavailable(e.Message); return; }
        Clocks.Unscaled.After(Patience, () =>
        {
            if (!ready && !unavailable) Unavailable("web view did not start");
        }).AddTo(this);
    }

    protected override void OnFrame()
    {
        // IsOpen comes first, so the key press is taken only while the panel is open.
        if (IsOpen && Input.TakePressed(Key.Escape)) Close();
        launcher.Glyph.SetPlayback(accent, IsPlaying || loading, progress, loading);
    }

    protected override void OnLate() => launcher.Place();

    protected override void OnDestroy()
    {
        // Gives the game its time back if the panel is open; without this it would stay at scale
        // 0.
        SetOpen(false);
        musicVolumeSubscription?.Dispose();
        DropPage();
        if (instance == this) instance = null;
    }

    private void Load(string script, bool transparent)
    {
        web = new SceneObject("Tunefold WebView").Add<WebView>();
        Objects.Keep(web.Object);
        // The callbacks keep this view, not the field, so that Receive and Failed can tell a late
        // call from a dropped page.
        var view = web;
        isOutside = !transparent;
        if (!view.Begin(message => Receive(view, message), reason => Failed(view, reason), transparent: transparent)) return;
        view.SetMargins(0, 0, 0, 0);
        var page = PlayerPage.Make(script, Platform.SystemLanguage == "ru", SettingsData.MusicVolume.Value, transparent);
        var address = BuildSettings.Get.MusicService.EmbedAddress;
        TunefoldNativePlayback.LoadHTML(view, page, address.Length == 0 ? null : address);
    }

    /// <summary>
    /// The service's own page comes first; without an address the packaged script is loaded again,
    /// this time not transparent.
    /// </summary>
    private void OpenOutside()
    {
        if (BuildSettings.Get.MusicService.PlayerAddress is { Length: > 0 } address) { Platform.OpenLink(address); return; }
        if (Resources.Text(EmbedPath) is not { } script) return;
        // Whether the player still has the last page, or no browser ever showed it, nobody can tell: it makes way for a new one.
        DropPage();
        Load(script, transparent: false);
    }

    private void Failed(WebView view, string reason)
    {
        if (view == web) Unavailable(reason);
    }

    private void Unavailable(string reason)
    {
        if (!isOutside) PlatformLog.Warning("[Tunefold] " + reason);
        unavailable = true;
        SetOpen(false);
        DropPage();
        if (!openWhenReady) return;
        // Cleared before OpenOutside: should the outside page fail as well, Unavailable ends above
        // instead of trying again.
        openWhenReady = false;
        OpenOutside();
    }

    private void DropPage()
    {
        (ready, IsPlaying, loading, progress) = (false, false, false, 0);
        if (web.Exists()) Objects.Destroy(web!.Object);
        // From here on, messages of the old view no longer match web.
        web = null;
    }

    private void Receive(WebView view, string message)
    {
        if (view != web || TunefoldNativePlayback.HandleMessage(view, message)) return;
        // After a failure only the outside page is still listened to.
        if (unavailable && !isOutside || message.Length == 0) return;
        if (message == "ready") PageIsReady();
        else if (Rest(message, "volume:") is { } volume) TakeVolume(volume);
        else if (Rest(message, "external:") is { } address) OutsideLinks.Open(address);
        else if (Rest(message, "open:") is { } open) PanelIsOpen(open == "1");
        else if (Rest(message, "state:")?.Split(',') is { Length: >= 2 } state)
        {
            // "state:1,0.25,1" means playing, a quarter through and loading; an unreadable share
            // counts as 0, and the third part may be absent.
            IsPlaying = state[0] == "1";
            progress = Number(state[1]) is { } share ? Math.Clamp(share, 0, 1) : 0;
            loading = state.Length > 2 && state[2] == "1";
        }
    }

    private void PageIsReady()
    {
        // Set before Open below, which would otherwise only note the wish again.
        ready = true;
        TunefoldNativePlayback.Attach(web!);
        web!.Run(PlayerPage.SetVolume(SettingsData.MusicVolume.Value));
        if (!openWhenReady) return;
        openWhenReady = false;
        Open();
    }

    private static void TakeVolume(string text)
    {
        if (Number(text) is not { } volume) return;
        volume = Math.Clamp(volume, 0, 1);
        // Ends the echo: a new value goes to the page through the subscription, and the page may
        // report it back. It also spares saving an unchanged setting.
        if (MathF.Abs(volume - SettingsData.MusicVolume.Value) < 1e-5f) return;
        SettingsData.MusicVolume.Value = volume;
        SettingsData.BinSerialize();
    }

    private void PanelIsOpen(bool open)
    {
        // In a window of its own it covers nothing.
        if (isOutside) return;
        // Only hiding happens here; Open has already shown the view before it asks for the panel.
        if (!open) web!.Visible = false;
        SetOpen(open);
    }

    private void SetOpen(bool open)
    {
        // A second "open:1" would store the scale 0 as the previous one, and closing would leave
        // the game standing.
        if (IsOpen == open) return;
        if (open) (previousTimeScale, Time.Scale) = (Time.Scale, 0);
        else Time.Scale = previousTimeScale;
        IsOpen = open;
        launcher.Shield.SetActive(open);
    }

    /// <summary>
    /// Null means another kind of message; "volume:" alone gives an empty text, which Number then
    /// refuses.
    /// </summary>
    private static string? Rest(string message, string start) => message.StartsWith(start, StringComparison.Ordinal) ? message[start.Length..] : null;

    private static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : null;
}
