using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

internal enum Grille { Slats, Bars, Mesh }

/// <summary>All that tells one truck from another. Metres; z counts forward from the middle of the truck, y from the road.</summary>
internal sealed record TruckPlan
{
    /// <summary>As the tables name its model.</summary>
    public required string Name { get; init; }

    /// <summary>From the nose to the windscreen; 0: the driver sits over the engine.</summary>
    public float Bonnet { get; init; }
    public bool HasBonnet => Bonnet > 0;

    /// <summary>A cloth hides the cab.</summary>
    public bool IsCovered { get; init; }

    /// <summary>Maker's colour; the shop finds its text by the name, in <c>texts/styling.json</c>.</summary>
    public (string Name, string Hex) Color { get; init; } = ("harvest", "E8642A");

    /// <summary>Of the bands and stripes, which keep their colours.</summary>
    public Rgba Trim { get; init; } = Tints.Cream;
    public Rgba Stripe { get; init; } = Tints.Red;

    /// <summary>Front axle first.</summary>
    public float[] Axles { get; init; } = [1.6f, -2.1f];
    public float Coupling { get; init; } = -1.8f;

    /// <summary>Of the frame behind the last axle.</summary>
    public float Overhang { get; init; } = 0.92f;

    /// <summary>A lorry carries a box of that height instead of a trailer; 0: a truck.</summary>
    public float Box { get; init; }

    public float Nose { get; init; } = 2.98f;
    public float CabLength { get; init; } = 2.0f;

    /// <summary>Lower and upper edge of the windscreen, and the roof above it.</summary>
    public float ScreenFoot { get; init; } = 1.98f;
    public float ScreenTop { get; init; } = 2.88f;
    public float Roof { get; init; } = 3.16f;

    /// <summary>Metres by which the windscreen leans back.</summary>
    public float Rake { get; init; } = 0.24f;

    public Grille Grille { get; init; }
    public bool HasVisor { get; init; } = true;

    /// <summary>Height of the wind deflector over the roof; 0: none.</summary>
    public float Deflector { get; init; }
    public bool HasSkirts { get; init; } = true;
    public bool HasStripes { get; init; } = true;

    /// <summary>Exhausts beside the cab, the first on the right.</summary>
    public int Stacks { get; init; }
    public Rgba Chrome { get; init; } = Tints.Chrome;

    public float Mass { get; init; } = 8000;

    /// <summary>Sounds of the engine.</summary>
    public string Bank => HasBonnet ? "TruckAmerica" : "TruckEurope";

    /// <summary>Ends of the exhaust pipes.</summary>
    public Vector3[] Exhausts => Stacks == 0 ? [new(-1.1f, 0.7f, 0.4f)] : [.. Enumerable.Range(0, Stacks).Select(i => new Vector3(i == 0 ? 0.98f : -0.98f, Roof + 0.5f, CabBack - 0.3f))];

    public float CabBack => Nose - Bonnet - CabLength;

    /// <summary>Where the flat of the roof ends.</summary>
    public float RoofFront => Nose - Bonnet - Rake - (HasBonnet ? 0.24f + (Roof - ScreenTop) * 1.1f : 0.16f + (Roof - ScreenTop) * 0.95f);

    public float Tail => Axles[^1] - Overhang;
}
