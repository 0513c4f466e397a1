using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>An upper and a lower colour: every surface is a little darker below.</summary>
public readonly record struct Grade(Rgba Upper, Rgba Lower)
{
    public Grade(string upper, string lower) : this(Rgba.Hex(upper), Rgba.Hex(lower)) { }

    public Grade Fade(float opacity) => new(Upper.Fade(opacity), Lower.Fade(opacity));

    public static implicit operator Grade(Rgba plain) => new(plain, plain);
}

/// <summary>
/// Cab plastic, backlit switches and orange paint. Green is money, gain or go; gold is gold; blue is an advert or a store price;
/// orange is the one main action of a screen.
/// </summary>
public static class Palette
{
    /// <summary>Text on lit plates and on orange; backdrop.</summary>
    public static readonly Rgba Ink = Rgba.Hex("#15100D");

    /// <summary>Text and icons.</summary>
    public static readonly Rgba Chalk = Rgba.Hex("#F3EADB");

    /// <summary>Secondary text.</summary>
    public static readonly Rgba Sand = Rgba.Hex("#CBBEAB");

    /// <summary>Names of things not owned.</summary>
    public static readonly Rgba Dust = Rgba.Hex("#A69B8C");

    /// <summary>Tracks of bars and sliders, empty cells.</summary>
    public static readonly Rgba Well = Rgba.Hex("#0F0B09");

    public static readonly Rgba Orange = Rgba.Hex("#F47B20");

    /// <summary>Values in running text.</summary>
    public static readonly Rgba Signal = Rgba.Hex("#E99107");

    /// <summary>Marker lamps and gauges.</summary>
    public static readonly Rgba Amber = Rgba.Hex("#FFBD2E");

    /// <summary>Lost bonus, badges.</summary>
    public static readonly Rgba Red = Rgba.Hex("#E92207");

    /// <summary>Empty gauges, worse values.</summary>
    public static readonly Rgba Alarm = Rgba.Hex("#FC3D3D");

    /// <summary>Soft currency, better values.</summary>
    public static readonly Rgba Money = Rgba.Hex("#1CBD59");

    /// <summary>Hard currency.</summary>
    public static readonly Rgba Gold = Rgba.Hex("#F4CC1A");

    public static readonly Rgba LiveryRed = Rgba.Hex("#D93B1C");

    /// <summary>What lies under the pointer shines: its own colours times this.</summary>
    public static readonly Rgba Pointed = new(1.15f, 1.15f, 1.15f);

    /// <summary>Behind windows: over the road, and over the garage.</summary>
    public static readonly Rgba DimRoad = Rgba.Hex("#0D0805").Fade(0.62f), DimGarage = Rgba.Hex("#0D0805").Fade(0.70f);

    /// <summary>The world selection has an accent of its own.</summary>
    public static readonly Rgba WorldAccent = Rgba.Hex("#FFAD2E");

    public static readonly Grade
        Panel = new("#2B231E", "#1B1613"),
        Card = new("#453930", "#2C231D"),
        Slot = new("#352C26", "#241D18"),
        SlotChosen = new("#6A4322", "#3B291D"),
        Key = new("#4B4037", "#3A312A"),
        Lit = new("#FFFBF2", "#E6DAC5"),
        Paint = new("#FF9340", "#F0721A"),
        PaintPressed = new("#FFC08A", "#FFAE6A"),
        Go = new("#258950", "#1E7542"),
        Advert = new("#347DB8", "#2B6CA3"),
        Blocked = new("#5A5048", "#4A4139"),
        Glass = new("#2A221D", "#18130F"),
        PriceMoney = new("#123421", "#0B2115"),
        PriceGold = new("#3A300D", "#241D08"),
        Option = new("#7A3F10", "#A9520F");
}

/// <summary>The paper of the large map.</summary>
public static class MapPaper
{
    public static readonly Rgba
        Land = Rgba.Hex("#C8BC9C"), Water = Rgba.Hex("#86A9B3"),
        Road = Rgba.Hex("#F6EFE0"), MainRoad = Rgba.Hex("#F2C067"), RoadEdge = Rgba.Hex("#6E5C49"), Names = Rgba.Hex("#3A2F27");
}

/// <summary>The small map at night in the cab.</summary>
public static class MinimapColors
{
    public static readonly Rgba
        Land = Rgba.Hex("#4E5338"), Water = Rgba.Hex("#3F5560"), Road = Rgba.Hex("#E9DEC9"), RoadEdge = Rgba.Hex("#2A2520");
}
