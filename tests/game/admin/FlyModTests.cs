/*
 * Holds keys down through synthetic input on the test road and then checks how high and how far
 * the truck has come. The truck must hover exactly in place once the keys are up, and stand on the
 * road again some time after the mode is switched off. The engine's services are reset on both
 * sides of the test, because the quality setting and the keys are shared by the whole process.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;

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
        // One more step after the keys are up, so that the release has been taken in before the
        // position is read. From then on not even gravity may move the truck, hence the exact
        // comparison below.
        Loop.Step();
        var place = truck.Transform.Position;
        Assert.InRange(place.Y, 20, 35);
        Assert.InRange(place.Z, 20, 35);

        TestRoad.Run(1);
        Assert.Equal(place, truck.Transform.Position);

        // It goes on flying from where it is put, and after it was built anew.
        foreach (var change in new Action[] { () => WorldEvents.Teleport(new Vector3(50, 0, 50), Quaternion.Identity), () => SettingsData.Quality.Value = SettingsData.Qualities.Ultra })
        {
            // The change of quality replaces the truck object, so from here on the truck is asked
            // of TestRoad; the variable from the beginning still holds the old one.
            change();
            TestRoad.Run(1);
            SyntheticInput.Down(Key.E);
            TestRoad.Run(1);
            SyntheticInput.Up(Key.E);
            Assert.InRange(TestRoad.Truck.Transform.Position.Y, 20, 35);
        }
        Assert.NotSame(truck, TestRoad.Truck);
        flying.Enabled = false;
        TestRoad.Run(6);
        Assert.True(TestRoad.Truck.IsGrounded());
    }
}
