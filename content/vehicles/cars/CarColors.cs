using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>The colours that cars are sold in. Each is as frequent as the others; name one twice to see it more often.</summary>
internal static class CarColors
{
    public static readonly Rgba[] All =
    [
        Rgba.Hex("#DBDEE0"), Rgba.Hex("#9EA6AD"), Rgba.Hex("#1A1C21"), Rgba.Hex("#B81F1A"), Rgba.Hex("#244580"), Rgba.Hex("#575E66"), Rgba.Hex("#295742"), Rgba.Hex("#D49E38"),
    ];

    /// <summary>What selects each of them on the car's paint.</summary>
    public static float[] Picks => [.. Enumerable.Range(0, All.Length).Select(Pick)];

    public static float Pick(int color) => (color % All.Length + 0.5f) / All.Length;

    /// <summary>One pixel for each.</summary>
    public static Texture Picture()
    {
        var picture = Texture.FromPixels("Car colours", All.Length, 1, [.. All.SelectMany(c => new[] { Byte(c.R), Byte(c.G), Byte(c.B), (byte)255 })]);
        picture.Sampling = Sampling.Point;
        return picture;
    }

    private static byte Byte(float share) => (byte)MathF.Round(share * 255);
}
