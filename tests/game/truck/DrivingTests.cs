using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Tests;

/// <summary>Driving the real truck by the keys of a real keyboard.</summary>
public sealed class DrivingTests : IDisposable
{
    public DrivingTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void W_drives_to_the_limiter_and_S_stops()
    {
        var truck = TestRoad.Enter();
        Assert.InRange(truck.Transform.Position.Y, -0.1f, 0.1f);
        SyntheticInput.Down(Key.W);
        TestRoad.Run(40);
        Assert.Equal(85, truck.SpeedKPH, 1f);
        Assert.True(truck.IsMaxSpeed());
        Assert.Equal(85, truck.GetSpeedOfNotation());
        SyntheticInput.Up(Key.W);
        var from = truck.Transform.Position;
        SyntheticInput.Down(Key.S);
        Loop.StepUntil(() => truck.SpeedKPH < 1, 900);
        Assert.InRange(Vector3.Distance(from, truck.Transform.Position), 20, 90);
    }
}
