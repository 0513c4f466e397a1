/*
 * Lists the content items of the surfaces and of the worlds whose land plan is ready: collection,
 * road graphs, maps, horizon and cell scenes. An item holds a function that makes its object
 * later, so listing does not work out a world. The makers of one plan share the world that
 * World.Of keeps. The cell scenes are named from a collection built for the listing.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.World;

namespace Haulvane.Content;

/// <summary>All that is packaged for the worlds that have a landscape.</summary>
public static class WorldItems
{
    private static readonly string[] sources = ["worlds", "tables/worlds"];

    /// <summary>The landscape that stands in a world's own scene, as a template.</summary>
    public static string HorizonPath(string world) => $"Prefabs/Horizon/{world}";

    public static IEnumerable<ContentItem> All(string contentFolder) =>
    [
        .. Enum.GetValues<Surface>().Select(surface => new ContentItem(Surfaces.PathOf(surface), () => Surfaces.Of(surface), sources) { IsResource = true }),
        .. from plan in WorldPlan.LoadAll(contentFolder)
           where LandPlan.Load(contentFolder, plan.Name).Ready
           from item in Of(contentFolder, plan)
           select item,
    ];

    private static IEnumerable<ContentItem> Of(string contentFolder, WorldPlan plan)
    {
        // A function and not a variable: the costly world is worked out when the first maker calls
        // it, not while the items are listed.
        World World() => Content.World.Of(contentFolder, plan);
        var collection = Collection(plan);
        yield return new(plan.Name, () => Collection(plan), sources) { IsResource = true };
        yield return new($"NavigationGrid{plan.Name}Occlusion", () => RoadGraphs.Traffic(World()), sources) { IsResource = true };
        yield return new($"GpsGrid{plan.Name}Occlusion", () => RoadGraphs.Gps(World()), sources) { IsResource = true };
        yield return new($"Prefabs/Map/Patch_MiniMap/{plan.Name}", () => World().MakeMiniMap(), sources);
        yield return new($"Prefabs/Map/Patch_3D_Map/{plan.Name}", () => World().MakeMap(), sources);
        yield return new(HorizonPath(plan.Name), () => World().MakeHorizon(), sources);
        foreach (var parent in collection.parents)
            foreach (var cell in parent.cells)
                yield return new($"Scenes/MapStreamer/{plan.Name}/{cell.sceneName}", () => World().MakeCell(cell.CellPos.x, cell.CellPos.z, parent.Quality.ToString()), sources) { Kind = ContentKind.Scene };
    }

    private static MSCollection Collection(WorldPlan plan)
    {
        const float low = -60, high = 700;
        // Size is the whole side of the square, so from + size is the plan's edge again.
        var (from, size) = (Terrain.Origin, plan.Edge - Terrain.Origin);
        var bounds = Bounds.FromMinMax(new(from, low, from), new(plan.Edge, high, plan.Edge));
        return new MSCollection { MapBounds = bounds, parents = [.. Detail.All.Select(Parent)] };

        MSParent Parent(Detail detail)
        {
            // A detail's name must also be the name of a quality, or Parse throws. MakeCell later
            // finds the detail again by that same name.
            var quality = Enum.Parse<SettingsData.Qualities>(detail.Name);
            var parent = new MSParent { Quality = quality, prefix = plan.Name, sizeGrid = Terrain.CellSize, sqrtDistance = detail.LoadRadius * detail.LoadRadius, bounds = bounds };
            // The 1 taken off keeps rounding from adding a strip of cells at the edge. From -1000
            // to 1000 with cells of 500, the corners would be -1000, -500, 0 and 500. GetCell is
            // asked 1 m inside the corner, clear of the border with the neighbour.
            for (var z = from; z < from + size - 1; z += Terrain.CellSize)
                for (var x = from; x < from + size - 1; x += Terrain.CellSize)
                    parent.GetCell(new Vector3(x + 1, 0, z + 1), quality).bounds = Bounds.FromMinMax(new(x, low, z), new(x + Terrain.CellSize, high, z + Terrain.CellSize));
            return parent;
        }
    }
}
