/*
 * Checks how the approaches of two crossings in the first world plan are linked. Cell builds the
 * terrain cell around a named place, and the tests search it for traffic lights or sign containers
 * and follow their references to each other. The world is static and shared, while each test opens
 * its own Workbench before it makes scene objects.
 */
using Haulvane.Engine;
using Haulvane.Game.Traffic;

namespace Haulvane.Content.Tests.Worlds;

/// <summary>Whether the approaches of a crossing know each other.</summary>
public class CrossingTests
{
    /// <summary>
    /// Climbs five folders from the test's output folder, so it depends on the depth of the build
    /// output.
    /// </summary>
    private static string ContentFolder => Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../../content"));
    private static readonly World world = World.Of(ContentFolder, WorldPlan.LoadAll(ContentFolder).First());

    [Fact]
    public void Opposite_lights_go_together_and_each_has_its_stop_line()
    {
        using var bench = new Workbench();
        var lights = Cell("Brunnfeld").AllInChildren<TrafficLight>(true).ToArray();
        Assert.Equal(4, lights.Length);
        // With four lights, two of this type and equal types across, the lights form two pairs
        // that switch separately.
        Assert.Equal(2, lights.Count(light => light._type == TrafficLightType.cross01_1));
        foreach (var light in lights)
        {
            // The link must lead back: the opposite of the opposite is the light itself.
            Assert.Same(light, light._oppositeLight!._oppositeLight);
            Assert.Equal(light._type, light._oppositeLight._type);
            Assert.True(light.EnterTrigger!.Object.Get<BoxCollider>()!.IsTrigger);
            Assert.NotNull(light.ExitTrigger);
        }
    }

    [Fact]
    public void Signed_approaches_know_who_comes_from_where()
    {
        using var bench = new Workbench();
        var approaches = Cell("Seewald").AllInChildren<CrossroadSignContainer>(true).ToArray();
        Assert.Equal(3, approaches.Length);
        foreach (var approach in approaches)
        {
            // A neighbour on the left must see this approach on its right. An approach without
            // such a neighbour is passed over, as at a junction of three roads.
            if (approach._leftSideSign is { } left) Assert.Same(approach, left._rightSideSign);
            if (approach._forwardtSideSign is { } opposite) Assert.Same(approach, opposite._forwardtSideSign);
            Assert.Equal(3, approach._exitTriggers.Length);

            // Who stands on the left is on the left of who drives in.
            if (approach._leftSideSign is not { } neighbour) continue;
            var middle = world.Roads.CrossingOf("Seewald").Middle;
            var (own, other) = (approach.Transform.Position - middle, neighbour.Transform.Position - middle);
            // The sign of the cross product tells the side. Coming from (0, -10) and driving
            // towards +Z, left is (-10, 0): 0 * 0 - (-10) * (-10) = -100, which is below zero.
            Assert.True(own.X * other.Z - own.Z * other.X < 0);
        }
        // Without this the loop could skip each left-hand check and still pass.
        Assert.Contains(approaches, approach => approach._leftSideSign != null);
    }

    private static SceneObject Cell(string place)
    {
        var p = world.Plan.PlaceOf(place);
        // The distance from the terrain's origin divided by the cell size, cut to a whole number,
        // gives the index of the cell that holds the place.
        return world.MakeCell((int)((p.X - Terrain.Origin) / Terrain.CellSize), (int)((p.Z - Terrain.Origin) / Terrain.CellSize), "Low");
    }
}
