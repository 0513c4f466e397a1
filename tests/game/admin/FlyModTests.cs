using Haulvane.Engine;
using Haulvane.Game.Admin;

namespace Haulvane.Game.Tests;

public sealed class FlyModTests : IDisposable
{
    public FlyModTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void The_truck_flies_while_it_is_on_and_falls_back_to_the_road()
    {
        var truck = TestRoad.Enter();
        var flying = Objects.Find<FlyMod>(true)!;
        flying.Enabled = true;
        SyntheticInput.Down(Key.W);
        SyntheticInput.Down(Key.E);
        TestRoad.Run(1);
        SyntheticInput.Up(Key.W);
        SyntheticInput.Up(Key.E);
        Loop.Step();
        var place = truck.Transform.Position;
        Assert.InRange(place.Y, 20, 35);
        Assert.InRange(place.Z, 20, 35);

        TestRoad.Run(1);
        Assert.Equal(place, truck.Transform.Position);
        flying.Enabled = false;
        TestRoad.Run(6);
        Assert.True(truck.IsGrounded());
    }
}
