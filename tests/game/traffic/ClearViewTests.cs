using System.Numerics;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Tests.Traffic;

public sealed class ClearViewTests
{
    /// <summary>The truck stands at 12 m, the car right behind it.</summary>
    [Theory]
    [InlineData(0, 1.5f, -4, false)] // close behind the car
    [InlineData(0, 0.8f, 0, false)] // within it
    [InlineData(0, 6, -4, true)] // from above over its roof
    [InlineData(8, 1.5f, 2, true)] // past it
    public void Only_a_car_before_the_eye_is_not_drawn(float x, float y, float z, bool isDrawn)
    {
        var car = new TestLane().Add(0);
        car.Show(true);
        var view = new ClearView();
        view.Update([car.Object], new Vector3(x, y, z), new Vector3(0, 1, 12));
        Assert.Equal(isDrawn, car.IsShown);

        view.Update([car.Object], new Vector3(20, 5, 12), new Vector3(0, 1, 12));
        Assert.True(car.IsShown);
    }
}
