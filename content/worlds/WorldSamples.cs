/*
 * Sets out buildings, plants and lots in rows so that they can be looked at without a world. The
 * public methods draw into one Group, and Show then builds that group under a new root. Yards and
 * Stations share OnLots, which gives both a list of pairs.
 */
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>One of each, for looking at.</summary>
public static class WorldSamples
{
    public static SceneObject Buildings()
    {
        var group = new Group("Buildings");
        float x = -55, z = -10;
        foreach (var kind in Enum.GetValues<BuildingKind>())
        {
            var wide = Building.SizeOf(kind, 3).X + 5;
            // A house that would pass 58 opens a new row 34 m further on, at -50.
            if (x + wide > 58) (x, z) = (-50, z + 34);
            CountryStyle.With(kind).Houses.Draw(group, new(kind, new(x + wide / 2, 0, z), 180, 3 + (int)kind));
            x += wide;
        }
        return Show(group);
    }

    public static SceneObject Plants()
    {
        var group = new Group("Plants");
        // Kind 0 stands at x = -4.5 * 5.5 = -24.75, and its three samples have sizes 0.85, 1.05
        // and 1.25.
        foreach (var plant in Enum.GetValues<Plant>())
            for (var i = 0; i < 3; i++) PlantShapes.Draw(group, plant, new(((int)plant - 4.5f) * 5.5f, 0, i * 8), 0.85f + 0.2f * i, i * 7 + (int)plant);
        return Show(group);
    }

    public static SceneObject Yards() => OnLots(Enum.GetValues<YardKind>().Select(kind => (SiteKind.Yard, kind)));

    /// <summary>
    /// The yard kind is a filler here, since OnLots reads it for yards alone.
    /// </summary>
    public static SceneObject Stations() => OnLots(Enum.GetValues<SiteKind>().Where(kind => kind != SiteKind.Yard).Select(kind => (kind, default(YardKind))));

    private static SceneObject OnLots(IEnumerable<(SiteKind Site, YardKind Yard)> kinds)
    {
        var group = new Group("Yards");
        var i = 0;
        foreach (var (site, yard) in kinds)
        {
            var size = WorldPlan.SizeOf(site);
            // Three lots to a row: i = 4 gives column 4 % 3 - 1 = 0 and row 4 / 3 = 1.
            var lot = new LevelGround(new((i % 3 - 1) * (size.X + 6), 70 - i / 3 * (size.Y + 14)), -System.Numerics.Vector2.UnitX, size.X / 2, size.Y / 2, 0.02f);
            using var plot = new Plot(group, lot, i, CountryStyle.Of(Country.Alpine));
            if (site == SiteKind.Yard) YardShapes.Draw(plot, yard);
            else StationShapes.Draw(plot, site);
            i++;
        }
        return Show(group);
    }

    private static SceneObject Show(Group group)
    {
        var root = new SceneObject("Samples");
        // The results are dropped; the loop is there to run Build to its end.
        foreach (var _ in group.Build(root, Layers.Default)) { }
        return root;
    }
}
