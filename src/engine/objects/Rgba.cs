/*
 * Holds a colour as four floats and parses, blends, scales and packs it. Channels are held to 0..1
 * only in Pack, so products and sums may go beyond 1 before that.
 */
namespace Haulvane.Engine;

/// <summary>Colour and opacity as numbers; values above 1 are kept until the picture is made.</summary>
public readonly record struct Rgba(float R, float G, float B, float A = 1)
{
    public static readonly Rgba White = new(1, 1, 1);
    public static readonly Rgba Black = new(0, 0, 0);
    public static readonly Rgba Clear = new(0, 0, 0, 0);

    /// <summary>"#RRGGBB" or "#RRGGBBAA"; white when it is neither.</summary>
    public static Rgba Hex(string text)
    {
        text = text.TrimStart('#');
        if (text.Length is not (6 or 8) || !uint.TryParse(text, System.Globalization.NumberStyles.HexNumber, null, out var v)) return White;
        // Six digits are moved up to make room for full opacity: FF8000 becomes FF8000FF, so both
        // forms unpack alike.
        if (text.Length == 6) v = v << 8 | 0xff;
        return new Rgba((v >> 24) / 255f, (v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f);
    }

    public Rgba Fade(float opacity) => this with { A = A * opacity };

    public static Rgba Lerp(Rgba a, Rgba b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new Rgba(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    public static Rgba operator *(Rgba a, Rgba b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// Scales opacity along with the colour, whereas Fade changes opacity alone.
    /// </summary>
    public static Rgba operator *(Rgba a, float k) => new(a.R * k, a.G * k, a.B * k, a.A * k);

    /// <summary>Red in the lowest byte.</summary>
    public uint Pack() => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    /// <summary>
    /// Adding 0.5 before the cast rounds to nearest: 0.5 gives 127.5 + 0.5 = 128.
    /// </summary>
    private static uint Byte(float x) => (uint)(Math.Clamp(x, 0, 1) * 255 + 0.5f);
}
