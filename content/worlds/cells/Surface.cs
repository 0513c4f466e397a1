using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What a face of the world is made of. Each is one material, shared by all worlds.</summary>
public enum Surface { Ground, Road, DualRoad, Paving, Solid, Lacquer, Window, Leaves, Water, Glow, Lamp, Mountain, Wire, YellowRoad, YellowDualRoad, Lamplight }

/// <summary>The few materials that all cells share.</summary>
internal static class Surfaces
{
    private static readonly Lazy<Material[]> all = new(() => [.. Enum.GetValues<Surface>().Select(Make)]);

    /// <summary>All that rain makes wet.</summary>
    public static readonly Surface[] Roads = [Surface.Road, Surface.DualRoad, Surface.Paving, Surface.YellowRoad, Surface.YellowDualRoad];

    public static Material Of(Surface surface) => all.Value[(int)surface];

    /// <summary>Where it is packaged. Cells save this path alone.</summary>
    public static string PathOf(Surface surface) => "Materials/World" + surface;

    private static Material Make(Surface surface)
    {
        var shader = surface switch
        {
            Surface.DualRoad or Surface.Paving or Surface.YellowRoad or Surface.YellowDualRoad => "Road",
            Surface.Solid => "Wall",
            Surface.Lacquer => "Lit",
            Surface.Lamp => "Unlit",
            // Unlike the glow of street lamps it shines by day, too.
            Surface.Lamplight => "Glow",
            _ => surface.ToString(),
        };
        var material = new Material(shader, "World" + surface);
        if (surface == Surface.Lamplight) material.Set("_TruckHeadlightStrength", 1);
        if (surface == Surface.Paving)
        {
            material.Set("_EdgeLine", 0);
            material.Set("_CenterLine", 0);
        }
        if (surface is Surface.YellowRoad or Surface.YellowDualRoad) material.Set("_CenterColor", new Rgba(0.86f, 0.62f, 0.12f));
        if (surface is Surface.DualRoad or Surface.YellowDualRoad)
        {
            material.Set("_HalfWidth", RoadMesher.DualHalfWidth);
            material.Set("_CenterLine", 0);
            material.Set("_LaneWidth", RoadMesher.DualLaneWidth);
            material.Set("_MiddleGap", RoadMesher.DualMiddle);
        }
        return Resources.Share(PathOf(surface), material);
    }
}
