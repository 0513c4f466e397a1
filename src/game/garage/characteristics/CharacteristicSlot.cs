using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Garage;

/// <summary>A stat with its change in brackets and a bar of two layers: light up to the lower value, green or red up to the higher one.</summary>
public abstract class CharacteristicSlot : Component
{
    public StatEnum stat;
    public UiLabel? textName, textCount, textDelta;
    public UiImage? imageBack, imageForward;
    public Rgba colorNormal = Rgba.White, colorNegative = Rgba.White, colorPositive = Rgba.White;

    /// <summary>Shares of the greatest value.</summary>
    protected Rgba Fill(float now, float then)
    {
        var color = then > now ? colorPositive : then < now ? colorNegative : colorNormal;
        if (imageBack != null) (imageBack.Color, imageBack.Fill) = (color, MathF.Max(now, then));
        if (imageForward != null) (imageForward.Color, imageForward.Fill) = (colorNormal, MathF.Min(now, then));
        return color;
    }

    protected static void Write(UiLabel? label, string text) { if (label != null) label.Text = text; }

    /// <summary>Half goes to the even neighbour.</summary>
    protected static string Rounded(float value, int digits) => MathF.Round(value, digits).ToString(CultureInfo.InvariantCulture);
}
