/*
 * Checks that driving through tunnel volumes raises one TunnelTrigger on entering and one on
 * leaving, and that the low beam material follows. AddInside builds a trigger volume, Hear notes
 * each event's IsEnter in told, and the tests compare that whole list, so a repeated event fails
 * as surely as a missing one. xUnit makes a new instance for each case, so told starts empty,
 * while Services.ResetAll runs before and after because input and events are reached through
 * statics.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Tests;

public sealed class HeadlightTests : IDisposable
{
    private readonly List<bool> told = [];

    public HeadlightTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void A_tunnel_of_two_volumes_is_entered_and_left_once()
    {
        var truck = TestRoad.Enter();
        Events.instance.AddListener<TunnelTrigger>(Hear);
        // With a length of 22, the volumes span z 19 to 41 and 39 to 61. At z 40 the truck is in
        // both, and entering the second must not be told.
        AddInside(30);
        AddInside(50);
        var lamp = truck.effects.lights.headLights.GetProjector()[0].Material!;
        Assert.Equal("Player low beam", lamp.Name);
        SyntheticInput.Down(Key.W);
        Assert.True(Loop.StepUntil(() => truck.Transform.Position.Z > 40, 400));
        Assert.Equal([true], told);
        Assert.True(lamp.Number("_TunnelFakeLightKoeff") > 0.1f);
        Assert.True(Loop.StepUntil(() => truck.Transform.Position.Z > 100, 400));
        Assert.Equal([true, false], told);
        TestRoad.Run(2);
        // The comparison is exact, so the fade has to end at zero and not merely come near it.
        Assert.Equal(0, lamp.Number("_TunnelFakeLightKoeff"));
    }

    /// <summary>After a journey from within it; another quality replaces the truck with the land.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tunnel_that_goes_is_left(bool goesWithTruck)
    {
        var truck = TestRoad.Enter();
        Events.instance.AddListener<TunnelTrigger>(Hear);
        var inside = AddInside(truck.Transform.Position.Z);
        TestRoad.Run(0.5f);
        Assert.Equal([true], told);
        // The truck goes first here, so the leave must be told with no truck left to drive out.
        if (goesWithTruck) Objects.DestroyNow(truck.Object);
        Objects.Destroy(inside);
        TestRoad.Run(0.1f);
        Assert.Equal([true, false], told);
    }

    private static SceneObject AddInside(float z)
    {
        var inside = new SceneObject("Inside") { Layer = GameLayers.Trigger };
        inside.Transform.Position = new Vector3(0, 3, z);
        var box = inside.Add<BoxCollider>();
        (box.IsTrigger, box.Size) = (true, new Vector3(12, 7, 22));
        inside.Add<TunnelsLightSwitcher>();
        return inside;
    }

    private void Hear(TunnelTrigger e) => told.Add(e.IsEnter);
}
