/*
 * Makes the common colours once, from a hex value and a gloss between 0 and 1, for the drawing
 * code to hand to its mesh builders.
 */
using Haulvane.Engine;
using static Haulvane.Content.MeshBuilder;

namespace Haulvane.Content.Vehicles;

/// <summary>Colours that all vehicles share, with their gloss.</summary>
internal static class Tints
{
    /// <summary>Takes the colour of the vehicle's paint.</summary>
    public static readonly Rgba Paint = Paint("#ffffff", 0.9f);

    public static readonly Rgba Plastic = Paint("#2b2725", 0.09f), Rubber = Paint("#1b1a19", 0.02f), Frame = Paint("#34302d", 0.04f), Shade = Paint("#141313", 0);
    public static readonly Rgba Steel = Paint("#9a9791", 0.45f), Chrome = Paint("#b3b4b5", 1), Aluminium = Paint("#c5c2bb", 0.6f), Rim = Paint("#d5cfc3", 0.5f);
    public static readonly Rgba Glass = Paint("#18222a", 1), Mirror = Paint("#8fa3b0", 1);
    public static readonly Rgba Cream = Paint("#efe6d3", 0.6f), Red = Paint("#d93b1c", 0.6f);

    /// <summary>
    /// Colours of the glass alone; the shine of a lit lamp is laid over it by Model.ShowLight or
    /// Model.ShowGlow.
    /// </summary>
    public static readonly Rgba WhiteLamp = Paint("#fff4dc", 0.8f), AmberLamp = Paint("#ff9a1a", 0.7f), RedLamp = Paint("#c81e12", 0.7f), Reflector = Paint("#e8401c", 0.5f);
}
