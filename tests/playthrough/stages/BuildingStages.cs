/*
 * Each stage has WorldSamples build one group and adds only two points, At and From, in its
 * attribute; they lie farthest apart for the yards and closest for the plants.
 */
using Haulvane.Content;

namespace Haulvane.Playthrough.Stages;

/// <summary>The houses and plants of the worlds, side by side.</summary>
public static class BuildingStages
{
    [Stage("houses", At = "0,5,0", From = "0,14,75")]
    private static void Houses() => WorldSamples.Buildings();

    [Stage("yards", At = "0,0,0", From = "0,38,190")]
    private static void Yards() => WorldSamples.Yards();

    [Stage("stations", At = "0,0,45", From = "0,30,95")]
    private static void Stations() => WorldSamples.Stations();

    [Stage("plants", At = "0,4,0", From = "0,10,42")]
    private static void Plants() => WorldSamples.Plants();
}
