using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What lies beside the carriageway.</summary>
public enum RoadSide
{
    /// <summary>Gravel shoulder and a bank down to the land.</summary>
    Verge,

    /// <summary>Kerb and pavement.</summary>
    Walk,

    /// <summary>Pavement without a step, for driving over it into a yard.</summary>
    Entry,

    /// <summary>Nothing: the ground of a station joins the road.</summary>
    Open,

    /// <summary>A path and a wall over the water.</summary>
    Bridge,

    /// <summary>A path along the tunnel's wall.</summary>
    Tunnel,
}

/// <summary>The cross-section of each kind of road side: as many corners for all, so that one can pass into the next.</summary>
internal static class RoadSideShape
{
    public const int Corners = 6;

    private static readonly Rgba
        kerb = Rgba.Hex("B9B5AC"), paving = Rgba.Hex("9C978E"), stone = Rgba.Hex("A49C8E"), concrete = Rgba.Hex("8F8C86"), lamplit = Rgba.Hex("988A74");

    /// <summary>Metres out from the carriageway's edge, and up from it.</summary>
    public static ReadOnlySpan<Vector2> Of(RoadSide side) => side switch
    {
        RoadSide.Walk => walk,
        RoadSide.Entry => entry,
        RoadSide.Open => open,
        RoadSide.Bridge => bridge,
        RoadSide.Tunnel => tunnel,
        _ => verge,
    };

    /// <summary>Colour of the face between a corner and the next.</summary>
    public static Rgba Paint(CountryStyle style, RoadSide side, int face) => side switch
    {
        RoadSide.Walk or RoadSide.Entry => face < 2 ? kerb : paving,
        RoadSide.Bridge => face < 2 ? concrete : stone,
        RoadSide.Tunnel => lamplit,
        RoadSide.Open => concrete,
        _ => style.Gravel,
    };

    private static readonly Vector2[]
        verge = [new(0, 0), new(0.3f, -0.01f), new(0.9f, -0.03f), new(1.5f, -0.08f), new(2.3f, -0.42f), new(3.6f, -1.4f)],
        walk = [new(0, 0), new(0.02f, 0.11f), new(0.22f, 0.12f), new(2.2f, 0.14f), new(2.22f, -0.3f), new(2.25f, -0.9f)],
        entry = [new(0, 0), new(0.02f, 0.01f), new(0.22f, 0.015f), new(2.1f, 0.02f), new(2.12f, -0.3f), new(2.15f, -0.9f)],
        open = [new(0, 0), new(0, -0.05f), new(0, -0.1f), new(0, -0.2f), new(0, -0.3f), new(0, -0.6f)],
        bridge = [new(0, 0), new(0.02f, 0.16f), new(0.9f, 0.18f), new(0.92f, 1.15f), new(1.25f, 1.15f), new(1.27f, -1.3f)],
        tunnel = [new(0, 0), new(0.02f, 0.2f), new(0.25f, 0.21f), new(0.6f, 0.21f), new(0.9f, 0.21f), new(1.1f, 0.21f)];
}
