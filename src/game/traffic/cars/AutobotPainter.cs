using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>Gives a new car one of its colours.</summary>
public sealed class AutobotPainter : Component
{
    private static readonly Dice dice = new(Environment.TickCount + 9);

    /// <summary>The painted body at each level of detail.</summary>
    public MeshRenderer[] Lod = [];
    public float[] ColorMaterial = [];

    public void SetColor()
    {
        if (ColorMaterial.Length == 0) return;
        var color = ColorMaterial[dice.Next(0, ColorMaterial.Length)];
        foreach (var r in Lod) r.SetValue("_SelectColor", color);
    }
}
