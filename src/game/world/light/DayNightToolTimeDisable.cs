/*
 * Holds two things that glow in the dark and learn of it differently: DayNightToolTimeDisable
 * joins DayNightTool while enabled and is told on its ticks, while ChangeFlareColor looks at the
 * ambient light itself every three seconds.
 */
using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>Shown at night only: glows of lamps, lit windows.</summary>
public sealed class DayNightToolTimeDisable : Component
{
    /// <summary>At full strength whatever the hour.</summary>
    public bool inTunnel;
    public Renderer? _renderer;
    /// <summary>
    /// Last strength written; -1 lies outside 0..1, so the first one gets past the check for small
    /// changes.
    /// </summary>
    private float _lastStrength = -1;

    protected override void OnEnable()
    {
        _renderer ??= Get<MeshRenderer>();
        DayNightTool.Instance?.AddObject(this);
    }

    protected override void OnDisable() => DayNightTool.Instance?.Remove(this);

    public void UpdateRenderer(bool show)
    {
        if (_renderer == null) return;
        _renderer.Enabled = show || inTunnel;
        var strength = inTunnel ? 1 : DayNightTool.HeadlightStrength;
        if (MathF.Abs(strength - _lastStrength) < 0.001f) return;
        _renderer.SetValue(DayNightTool.HeadlightStrengthId, strength);
        _lastStrength = strength;
    }
}

/// <summary>A flare that burns in the dark.</summary>
public sealed class ChangeFlareColor : Component
{
    public Flare? lf;

    protected override void OnStart()
    {
        lf ??= Get<Flare>();
        if (lf != null) StartRoutine(Watch(lf));
    }

    private static System.Collections.IEnumerator Watch(Flare flare)
    {
        while (true)
        {
            // A grey ambient of 0.4 has luminance 0.4 and lights the flare; at 0.5 it is out.
            flare.Brightness = LightingMath.Luminance(Surroundings.Ambient) < 0.5f ? 0.37f : 0;
            yield return Wait.Seconds(3);
        }
    }
}
