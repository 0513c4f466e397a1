using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

internal enum TrailerKind { Curtain, Reefer, Flatbed, Tanker, Tipper, Timber, LowLoader }

/// <summary>All that tells one trailer from another. z counts forward from the middle of the load, y from the road.</summary>
internal sealed record TrailerPlan
{
    /// <summary>As the tables name its model.</summary>
    public required string Name { get; init; }
    public required TrailerKind Kind { get; init; }

    /// <summary>Of what a haulier's skin covers, and of the frame's edges.</summary>
    public Rgba Color { get; init; } = Rgba.Hex("#F1EBDD");
    public Rgba Trim { get; init; } = Rgba.Hex("#E8642A");

    public float Length { get; init; } = 13.4f;
    public float[] Axles { get; init; } = [-1.9f, -3.2f, -4.5f];
    public float Kingpin { get; init; } = 5.3f;

    /// <summary>Upper edge of floor and load.</summary>
    public float Floor { get; init; } = 1.30f;
    public float Top { get; init; } = 3.92f;

    /// <summary>Where a low-loader comes down behind the truck.</summary>
    public float Neck => Kingpin - 2.5f;

    public float Front => Length / 2;
    public float Back => -Length / 2;
}
