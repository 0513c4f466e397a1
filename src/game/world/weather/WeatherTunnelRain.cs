/*
 * Drives two tunnel-aware effects with tweens: rain at tunnel mouths, which runs only while it
 * rains and one is inside, and wipers, which run only while it rains and one is outside. The
 * weather calls set the shared intensity, but what is seen follows each class's own on/off state
 * and tweened values. Turning on or off twice changes nothing, so the calls may be repeated as the
 * weather progresses.
 */
using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>Rain at the mouths of a tunnel, seen from inside.</summary>
public sealed class WeatherTunnelRain : WeathebleObjects
{
    public SceneObject? _rainModel;
    public SceneObject[] _rainModelPosition = [];
    private readonly List<Particles> particles = [];
    private Tween? fade;
    private float strength;
    private bool isOn;

    protected override void OnWake()
    {
        if (_rainModel == null) return;
        foreach (var place in _rainModelPosition)
        {
            var rain = Objects.Clone(_rainModel, place.Transform, place.Transform.Pose);
            rain.SetActive(true);
            particles.AddRange(rain.AllInChildren<Particles>(true));
        }
        // The clones are active from the start, so their rate is set to 0 until a tunnel asks for
        // rain.
        Show(0);
    }

    public override void StartClear(float intencity, bool inTunnel) { Approach(0, intencity); StopRain(); }
    public override void StartOvercast(float intencity, bool inTunnel) { Approach(0, intencity); StopRain(); }

    public override void StartRainy(float intencity, bool inTunnel)
    {
        Approach(1, intencity);
        if (inTunnel) StartRain(); else StopRain();
    }

    public void StartRain() => Turn(true);

    public void StopRain() => Turn(false);

    private void Turn(bool on)
    {
        // Without this, each repeated weather call would restart the one-second fade.
        if (isOn == on) return;
        isOn = on;
        fade?.Kill();
        // Starts from the present strength, so turning back halfway does not jump.
        fade = Tweens.To(() => strength, Show, on ? 1 : 0, 1).BindTo(this);
    }

    private void Show(float k)
    {
        strength = k;
        foreach (var p in particles) p.Rate = k * p.Greatest;
    }
}

/// <summary>Windscreen wipers: they finish their stroke before they rest.</summary>
public sealed class WeatherWipers : WeathebleObjects
{
    public SceneObject[] _wipers = [];
    public Renderer? _windowRenderer;
    private Tween? stroke, wetness;
    private float angle, wet;
    private bool isOn, isBack;

    public override void StartClear(float intencity, bool inTunnel) { Approach(0, intencity); StopWipers(); }
    public override void StartOvercast(float intencity, bool inTunnel) { Approach(0, intencity); StopWipers(); }

    public override void StartRainy(float intencity, bool inTunnel)
    {
        // The intensity drops to 0 at once here, not step by step as through Approach.
        if (inTunnel) { SetIntencity(0); StopWipers(); return; }
        Approach(1, intencity);
        StartWipers();
    }

    public void StartWipers()
    {
        if (isOn) return;
        isOn = true;
        // After a stop the arms may still be finishing their stroke; that tween is then kept, and
        // isOn alone makes it go on.
        if (stroke is not { IsPlaying: true })
        {
            // As if a back stroke had just ended, so the first StrokeEnded marks the way out.
            isBack = true;
            stroke = Tweens.To(() => angle, Wipe, 1, 1).Loops(-1, LoopKind.BackAndForth).OnStroke(StrokeEnded).BindTo(this);
        }
        Wet(1);
    }

    public void StopWipers()
    {
        // Only the wetness fades now; the arms go on until StrokeEnded finds them back.
        if (!isOn) return;
        isOn = false;
        Wet(0);
    }

    private void StrokeEnded()
    {
        // Runs at the end of each stroke, out and back. Out: isBack turns false and the loop goes
        // on. Back: it turns true, and only then, with isOn false, is the loop ended.
        isBack = !isBack;
        if (!isBack || isOn) return;
        stroke?.Kill();
        stroke = null;
        // The frame that ends a stroke has already begun the next.
        Wipe(0);
    }

    private void Wipe(float k)
    {
        angle = k;
        _windowRenderer?.Material?.Set("_RainCutoffSpeed", k);
        foreach (var arm in _wipers)
        {
            var euler = arm.Transform.LocalEuler;
            // 0..1 becomes 0..90 degrees about Z; the other two angles stay as they are.
            arm.Transform.LocalEuler = euler with { Z = Math.Clamp(k, 0, 1) * 90 };
        }
    }

    private void Wet(float goal)
    {
        wetness?.Kill();
        wetness = Tweens.To(() => wet, k => { wet = k; _windowRenderer?.Material?.Set("_RainCutoff", k); }, goal, 1).BindTo(this);
    }
}
