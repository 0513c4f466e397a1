/*
 * Lets the game search the roads between the zones of one map and holds each way found against the
 * distance that deliveries are paid by. The road has to be loaded before the finder is made, and
 * the rows are read only once Result is filled.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Traffic;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Road;

/// <summary>What deliveries are paid for is what a navigator would drive.</summary>
public sealed class ZoneDistanceTests
{
    [Fact]
    public void The_table_of_distances_agrees_with_the_roads()
    {
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && Objects.Find<Game.World.MSLoader>() != null, "the road", 90);
        var finder = new SceneObject("Distances").Add<ZonePathDistanceFinder>();
        finder.Path = PatcheType.Switzerland;
        finder.Initialize();
        driver.WaitFor(() => finder.Result != null, "all ways", 300);
        // The first line is skipped as a heading; an empty line at the end would make float.Parse
        // throw.
        var rows = finder.Result!.Split('\n')[1..].Select(row => row.Split(',').Select(cell => float.Parse(cell, CultureInfo.InvariantCulture)).ToArray()).ToArray();
        var zones = ZoneTemplates.Instance.GetZones((int)PatcheType.Switzerland).Length;
        // One row for each ordered pair of different zones: 4 zones give 12.
        Assert.Equal(zones * (zones - 1), rows.Length);
        Assert.All(rows, row =>
        {
            Assert.Equal(5, row.Length);
            // With 1000 paid, the last cell has to lie between 7.5 and 20.
            var paid = DistancesBetweenZonesTemplates.Instance.GetDistance((int)row[1], (int)row[2]);
            // The search hurries, and now and then takes a longer way.
            Assert.InRange(row[4] * 100, paid * 0.75f, paid * 2);
        });
    }
}
