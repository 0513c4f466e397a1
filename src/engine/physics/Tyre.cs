namespace Haulvane.Engine;

/// <summary>
/// How a tyre grips the road. Slip builds up over a short way rolled, as in rubber, which holds a standing vehicle in place
/// and lets a rolling one answer at once.
/// </summary>
internal struct Tyre
{
    private const int Parts = 8;
    private const float Relaxation = 0.35f, PeakAlong = 0.1f, PeakAcross = 0.12f;

    /// <summary>Radians a second.</summary>
    public float Spin;

    /// <summary>Share of slip, -1 to 1; most grip is at a tenth.</summary>
    public float Along, Across;

    /// <param name="grip">Load in newtons times friction.</param>
    /// <param name="drive">Torque of the engine, against <paramref name="brake"/>, which only holds.</param>
    /// <param name="ahead">Speed of the road contact along the wheel, and <paramref name="aside"/> of it.</param>
    public void Step(float dt, float grip, float radius, float inertia, float drive, float brake, float ahead, float aside, out float forceAhead, out float forceAside)
    {
        forceAhead = forceAside = 0;
        var h = dt / Parts;
        var rolled = 1 + h * MathF.Abs(ahead) / Relaxation;
        var standing = MathF.Max(0, 1 - MathF.Abs(ahead) / 3);
        var braked = h * brake / inertia;
        for (var i = 0; i < Parts; i++)
        {
            var slip = Spin * radius - ahead;
            Along = Math.Clamp((Along + h * slip / Relaxation) / rolled, -1, 1);
            Across = Math.Clamp((Across - h * aside / Relaxation) / rolled, -1, 1);
            float x = Curve(Along / PeakAlong), y = Curve(Across / PeakAcross);
            var most = MathF.Sqrt(x * x + y * y);
            if (most > 1) { x /= most; y /= most; }
            // A standing tyre is a spring; without its damping the vehicle would sway on it.
            x += standing * 1.4f * Math.Clamp(slip, -0.5f, 0.5f);
            y -= standing * 1.4f * Math.Clamp(aside, -0.5f, 0.5f);
            forceAhead += grip * x / Parts;
            forceAside += grip * y / Parts;
            Spin += h * (drive - grip * x * radius) / inertia;
            Spin = MathF.Abs(Spin) <= braked ? 0 : Spin - MathF.CopySign(braked, Spin);
        }
    }

    /// <summary>Rises to 1 at the peak, then falls to 0.85.</summary>
    private static float Curve(float s)
    {
        var a = MathF.Abs(s);
        return a < 1 ? s * (2 - a) : MathF.CopySign(1 - 0.15f * MathF.Min(1, (a - 1) / 8), s);
    }
}
