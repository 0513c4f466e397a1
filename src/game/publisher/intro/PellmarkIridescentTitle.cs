using Haulvane.Engine;

namespace Pellmark.Publisher;

/// <summary>Lets the colours of a label run from one end to the other, as on mother-of-pearl.</summary>
public sealed class PellmarkIridescentTitle : Component
{
    private static readonly float[] Stops = [0, 0.19f, 0.36f, 0.54f, 0.73f, 0.9f];
    private static readonly Rgba[] Colors =
        [Rgba.Hex("#D0EBF0"), Rgba.Hex("#E0E9F0"), Rgba.Hex("#E0D9ED"), Rgba.Hex("#ECDDE7"), Rgba.Hex("#F0EADB"), Rgba.Hex("#F5F6FA")];

    /// <param name="t">0 at the left end, 1 at the right one.</param>
    public static Rgba At(float t)
    {
        for (var j = 0; j + 1 < Stops.Length; j++)
            if (t <= Stops[j + 1])
                return Rgba.Lerp(Colors[j], Colors[j + 1], Math.Clamp((t - Stops[j]) / (Stops[j + 1] - Stops[j]), 0, 1));
        return Colors[^1];
    }

    protected override void OnWake()
    {
        var rect = Get<UiRect>()!;
        Get<UiLabel>()!.Recolor = (place, old) => At(rect.Rect.Width > 0 ? Math.Clamp((place.X - rect.Rect.X) / rect.Rect.Width, 0, 1) : 0) with { A = old.A };
    }
}
