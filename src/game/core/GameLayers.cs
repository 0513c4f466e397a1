using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>The layers of the game, who touches whom, and what wheels roll on.</summary>
public static class GameLayers
{
    /// <summary>Carriageways and yards; all other ground.</summary>
    public const int Road = 8, Land = 9;

    /// <summary>Rails, barriers, kerbs and obstacles on or beside lanes.</summary>
    public const int Bounds = 10;

    /// <summary>The outline of the player's truck, of his trailer, and of each traffic car.</summary>
    public const int Player = 11, Trailer = 12, Traffic = 13;

    /// <summary>Solids that wheels pass through.</summary>
    public const int WheelIgnore = 14;

    /// <summary>Stop lines and speed signs.</summary>
    public const int TrafficLight = 15;

    /// <summary>The one collider of the player's truck that triggers see.</summary>
    public const int Probe = 16;

    /// <summary>Triggers of quest and world points, and all others.</summary>
    public const int Points = 17, Trigger = 18;

    public const int Map = 19, MiniMap = 20;

    /// <summary>The sprung cabin: heavy, and met by nothing.</summary>
    public const int Cabin = 21;

    /// <summary>Eaves, canopies and the crowns of trees: the camera keeps out of them, and nothing else minds.</summary>
    public const int View = 22;

    /// <summary>Hedges and bushes: they give way, and hold back who drives through them.</summary>
    public const int Brush = 23;

    /// <summary>What holds a truck on the road: higher than the rails that are seen, so other drivers look through it.</summary>
    public const int Rails = 24;

    /// <summary>What carries a truck.</summary>
    public const int Ground = 1 << Road | 1 << Land;

    private static readonly (int Layer, int[] Partners)[] fewPartners =
    [
        (TrafficLight, [Traffic]),
        (Probe, [Points, Trigger]),
        (Points, [Probe]),
        (Trigger, [Probe, Traffic]),
        (Layers.UI, []),
        (Map, []),
        (MiniMap, []),
        (Cabin, []),
        (View, []),
        (Brush, []),
    ];

    /// <summary>Makers of content need them as well as the game.</summary>
    [AtStart(StartPhase.First, -1000)]
    public static void Define()
    {
        foreach (var (layer, name) in new[]
        {
            (Road, "Road"), (Land, "Land"), (Bounds, "Bounds"), (Player, "Player"), (Trailer, "Trailer"), (Traffic, "Traffic"), (WheelIgnore, "WheelIgnore"),
            (TrafficLight, "TrafficLight"), (Probe, "Probe"), (Points, "Points"), (Trigger, "Trigger"), (Map, "Map"), (MiniMap, "MiniMap"), (Cabin, "Cabin"), (View, "View"), (Brush, "Brush"), (Rails, "Rails"),
        }) Layers.Name(layer, name);
        foreach (var (layer, partners) in fewPartners)
            for (var other = 0; other < 32; other++)
                Physics.SetMeets(layer, other, partners.Contains(other));
        foreach (var (layer, partners) in fewPartners)
            foreach (var partner in partners) Physics.SetMeets(layer, partner, true);
        Physics.WheelLayers = Ground | 1 << Layers.Default | 1 << Bounds | 1 << Rails;
    }
}
