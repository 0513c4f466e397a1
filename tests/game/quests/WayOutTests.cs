/*
 * Asks the navigation for ways between the yards of a map and tests them against the solid objects
 * of the world. `Build` makes the cells around the yards and `Navigation` sets up the component; a
 * test then sets the static `WorldInfo` position before the target and steps the loop until a way
 * arrives. The constructor switches the tables to the packaged folder, and `Dispose` switches them
 * back for the tests that follow.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Tests.Quests;

/// <summary>Whether the line that leads from one yard to another can be driven: over the real roads, past the real fences.</summary>
public sealed class WayOutTests : IDisposable
{
    /// <summary>
    /// Lifts the tested line above the points of the way, to where a fence or a wall would meet it.
    /// </summary>
    private const float Above = 0.8f;

    public WayOutTests()
    {
        Services.ResetAll();
        Folders.Reset();
        RealTables.Use(Folders.Packaged);
        GameLayers.Define();
    }

    public void Dispose()
    {
        Services.ResetAll();
        Preferences.DeleteAll();
        Preferences.Save();
        RealTables.Use(RealTables.Packed);
    }

    [Theory]
    [InlineData(PatcheType.Switzerland)]
    [InlineData(PatcheType.France)]
    [InlineData(PatcheType.Arizona)]
    [InlineData(PatcheType.FTUE)]
    public void The_way_from_every_yard_to_every_other_crosses_nothing_solid(PatcheType patch)
    {
        WorldInfo.CurrentPatch = patch;
        var yards = Array.FindAll(QuestPointTemplates.Instance.Templates, p => p.patch_id == (int)patch);
        // Without yards the loops below would check nothing and the test would pass.
        Assert.NotEmpty(yards);
        Build(patch, yards);
        var navigation = Navigation();
        var crossed = new List<string>();
        // Every ordered pair is tried from two starting places, so three yards give 12 ways.
        foreach (var from in yards)
            foreach (var (to, place) in yards.Where(to => to != from).SelectMany(to => new[] { (to, from.TruckPosition()), (to, from.PointPosition()) }))
            {
                WorldInfo.PlayerPosition = place;
                navigation.SetWorldPointTarget(to);
                // The way arrives after some steps of the loop, and the short sleep leaves other
                // threads time to work. The wait relies on a new target emptying the old way,
                // which would otherwise be taken for the new one.
                Assert.True(Loop.StepUntil(() => { Thread.Sleep(1); return navigation.PathWaypoints.Length > 0; }, 5000), $"No way from {from.id} to {to.id}");
                var way = navigation.PathWaypoints;
                for (var i = 1; i < way.Length; i++)
                    if (Physics.Line(way[i - 1].Position + Vector3.UnitY * Above, way[i].Position + Vector3.UnitY * Above, ~GameLayers.Ground, triggers: false) is { } hit)
                        crossed.Add($"{from.id} to {to.id}, piece {i} of {way.Length - 1}: {hit.Collider.Object.Name} at {hit.Point}");
            }
        // Crossings are collected first, so one failure names them all.
        Assert.True(crossed.Count == 0, string.Join("\n", crossed));
    }

    [Fact]
    public void Who_drives_past_a_place_reads_how_far_back_it_is()
    {
        WorldInfo.CurrentPatch = PatcheType.Switzerland;
        var yards = Array.FindAll(QuestPointTemplates.Instance.Templates, p => p.patch_id == (int)PatcheType.Switzerland);
        var navigation = Navigation();
        WorldInfo.PlayerPosition = yards[0].TruckPosition();
        navigation.SetWorldPointTarget(yards[1]);
        Assert.True(Loop.StepUntil(() => { Thread.Sleep(1); return navigation.PathWaypoints.Length > 2; }, 5000));
        var (before, end) = (navigation.PathWaypoints[^2].Position, navigation.PathWaypoints[^1].Position);
        // This is 60 m further along the line of the last piece, so at least two points are
        // needed. The distance must then read 60, not the length of some way round by road.
        WorldInfo.PlayerPosition = end + Vector3.Normalize(end - before) * 60;
        for (var i = 0; i < 60; i++) Loop.Step();
        Assert.Equal(60, navigation.DistanceToTarget, 1d);
    }

    private static QuestNavigation Navigation()
    {
        var road = new SceneObject("Road");
        var navigation = new QuestNavigation { VehicleChanger = road.Add<VehicleChanger>() };
        road.Add(navigation);
        Loop.Step();
        return navigation;
    }

    /// <summary>All that is solid around the yards.</summary>
    private static void Build(PatcheType patch, QuestPointTemplate[] yards)
    {
        const float reach = 80;
        var folder = RealTables.ContentFolder();
        var world = Content.World.Of(folder, WorldPlan.LoadAll(folder).First(plan => plan.Id == (int)patch));
        // Yards close together share cells, and `Distinct` keeps these from being made twice.
        foreach (var (x, z) in yards.SelectMany(yard => world.CellsAround(new(yard.x, yard.z), reach)).Distinct()) world.MakeCell(x, z, "Low");
        Loop.Step();
    }
}
