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
        for (var i = 0; i < 2; i++)
        {
            var inside = new SceneObject("Inside") { Layer = GameLayers.Trigger };
            inside.Transform.Position = new Vector3(0, 3, 30 + i * 20);
            var box = inside.Add<BoxCollider>();
            (box.IsTrigger, box.Size) = (true, new Vector3(12, 7, 22));
            inside.Add<TunnelsLightSwitcher>();
        }
        var lamp = truck.effects.lights.headLights.GetProjector()[0].Material!;
        Assert.Equal("Player low beam", lamp.Name);
        SyntheticInput.Down(Key.W);
        Assert.True(Loop.StepUntil(() => truck.Transform.Position.Z > 40, 400));
        Assert.Equal([true], told);
        Assert.True(lamp.Number("_TunnelFakeLightKoeff") > 0.1f);
        Assert.True(Loop.StepUntil(() => truck.Transform.Position.Z > 100, 400));
        Assert.Equal([true, false], told);
        TestRoad.Run(2);
        Assert.Equal(0, lamp.Number("_TunnelFakeLightKoeff"));
    }

    private void Hear(TunnelTrigger e) => told.Add(e.IsEnter);
}
