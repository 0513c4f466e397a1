/*
 * Measures the road from zone to zone with the game's own path finder and writes it into the quest
 * rows. Measure points the game's folders at the packaged data and a temporary directory, then
 * goes through the worlds that have a route grid. Ways runs the finder for one world at a time,
 * since the current world and the navigation grid are shared state.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Traffic;

namespace Haulvane.Content;

/// <summary>What the quests pay for: the ways that the game's own navigator takes over the packaged roads.</summary>
internal static class ZoneDistances
{
    /// <summary>Puts them into the rows of "distances_between_zones". A world without roads yet keeps what was planned.</summary>
    public static void Measure(JsonArray rows, string packaged)
    {
        var (before, own) = (Folders.Packaged, Directory.CreateTempSubdirectory("haulvane-distances-").FullName);
        try
        {
            (Folders.Packaged, Folders.Persistent) = (packaged, own);
            BuildSettings.Get.EmulatorOffline = true;
            // Made into a dictionary at once, which throws if two worlds yield the same pair of
            // zones. Pairs that are not in it leave their row untouched.
            var metres = PatchTemplates.Instance.Templates.Where(world => Resources.Bytes("GpsGrid" + world.PatchScene) != null).SelectMany(world => Ways((PatcheType)world.id)).ToDictionary();
            foreach (var row in rows)
                if (metres.TryGetValue(((int)row!["from_zone"]!, (int)row["to_zone"]!), out var way)) row["distance"] = way;
        }
        finally
        {
            Folders.Packaged = before;
            Directory.Delete(own, true);
        }
    }

    private static IEnumerable<KeyValuePair<(int From, int To), int>> Ways(PatcheType world)
    {
        NavigationGrid.ClearNavigation();
        WorldInfo.CurrentPatch = world;
        var finder = new SceneObject("Distances").Add<ZonePathDistanceFinder>();
        finder.Path = world;
        finder.Initialize();
        // The finder works inside the game loop, so the loop is stepped by hand until there is a
        // result or a failure.
        while (finder.Result == null)
        {
            if (finder.Failure is { } failure) throw new InvalidDataException($"{world}: the ways from zone to zone can't be measured: {failure.Message}", failure);
            Loop.Step();
            Thread.Sleep(1);
        }
        // The first line is skipped as a heading; the zones stand in columns 1 and 2, the length
        // in column 4.
        foreach (var line in finder.Result.Split('\n')[1..])
        {
            var cells = line.Split(',');
            var length = float.Parse(cells[4], CultureInfo.InvariantCulture) * ZonePathDistanceFinder.MetresInUnit;
            if (length == 0) throw new InvalidDataException($"{world}: no road leads from zone {cells[1]} to zone {cells[2]}.");
            yield return new((int.Parse(cells[1], CultureInfo.InvariantCulture), int.Parse(cells[2], CultureInfo.InvariantCulture)), (int)MathF.Round(length));
        }
    }
}
