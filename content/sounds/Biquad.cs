/*
 * Filters a signal sample by sample with coefficients fixed at creation. Next keeps the last two
 * inputs and outputs, so each signal needs its own instance and its samples in order.
 */
namespace Haulvane.Content;

/// <summary>A filter of second order.</summary>
internal sealed class Biquad
{
    private readonly double b0, b1, b2, a1, a2;
    private double x1, x2, y1, y2;

    /// <summary>
    /// Dividing by a0 here spares Next that division for each sample.
    /// </summary>
    private Biquad(double b0, double b1, double b2, double a0, double a1, double a2) =>
        (this.b0, this.b1, this.b2, this.a1, this.a2) = (b0 / a0, b1 / a0, b2 / a0, a1 / a0, a2 / a0);

    /// <summary>0 dB at its middle.</summary>
    public static Biquad BandPass(float hertz, float q)
    {
        var (cos, alpha) = At(hertz, q);
        return new(alpha, 0, -alpha, 1 + alpha, -2 * cos, 1 - alpha);
    }

    /// <summary>
    /// A steady input passes unchanged: both coefficient sums are 2 - 2cos.
    /// </summary>
    public static Biquad LowPass(float hertz, float q)
    {
        var (cos, alpha) = At(hertz, q);
        return new((1 - cos) / 2, 1 - cos, (1 - cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Biquad HighPass(float hertz, float q)
    {
        var (cos, alpha) = At(hertz, q);
        return new((1 + cos) / 2, -1 - cos, (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public float Next(float x)
    {
        var y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        (x2, x1, y2, y1) = (x1, x, y1, y);
        return (float)y;
    }

    private static (double Cos, double Alpha) At(float hertz, float q)
    {
        // The angle per sample; hertz should stay below half of Wave.Rate, and q above zero.
        var w = 2 * Math.PI * hertz / Wave.Rate;
        return (Math.Cos(w), Math.Sin(w) / (2 * q));
    }
}
