using System.Numerics;

namespace Haulvane.Content.Vehicles;

/// <summary>A car or bus of the traffic, drawn from the side: z forward from its middle, y up from the road.</summary>
internal sealed record CarPlan
{
    /// <summary>As "traffic_models" names it.</summary>
    public required string Name { get; init; }
    public required float Width { get; init; }

    /// <summary>From the lower back over the roofline of the lower body to the lower front. The underside with its wheel arches is added.</summary>
    public required Vector2[] Body { get; init; }

    /// <summary>Foot of the windscreen, both ends of the roof, foot of the rear window.</summary>
    public required Vector2[] Cabin { get; init; }

    public required float[] Axles { get; init; }
    public float WheelRadius { get; init; } = 0.32f;

    /// <summary>Posts between the side windows, and how far back the windows reach.</summary>
    public float[] Posts { get; init; } = [];
    public float GlassEnd { get; init; } = float.MinValue;
    public bool HasRearWindow { get; init; } = true;

    /// <summary>How much narrower the roof is than the belt.</summary>
    public float Tumble { get; init; } = 0.15f;

    /// <summary>How much narrower both ends are than the middle.</summary>
    public float Taper { get; init; } = 0.11f;

    public bool HasRoofRails { get; init; }
    public bool HasSpareWheel { get; init; }
    public bool HasBed { get; init; }
    public bool IsBus { get; init; }

    public float Front => Body.Max(p => p.X);
    public float Back => Body.Min(p => p.X);
    public float Length => Front - Back;
    public float Belt => Cabin[0].Y;
    public float Height => Cabin.Max(p => p.Y);
}
