/*
 * Installs styling on a truck and reads back what it then shows: numbers of the paint material,
 * the name of a wheel mesh, whether the stripes are active. The tests go through
 * vehicleQualityController and compare with what they read before the installation. They look
 * parts up again after a change, since a part or its material may have been replaced. The pearl
 * colour is plain arithmetic and is checked without a truck.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Tests;

public sealed class StylingTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object per test, so the static services are reset around each one.
    /// </summary>
    public StylingTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void Paint_reaches_one_truck_only_and_comes_off_again()
    {
        var truck = TestRoad.Enter();
        // Made from the same number as the player's truck and never styled: it would change too if
        // paint were written into a material that both share.
        var other = TestRoad.Changer.CreateVehicleView(1, null);
        static Material Paint(VehicleController v) => v.vehicleQualityController!.CabineController()!.StylingObjects!._painting._targetObject!.SharedMaterial!;
        var own = Paint(other).Color("_Color");
        Assert.Equal(own, Paint(truck).Color("_Color"));
        foreach (var (finish, reflection, specular, metallic, pearl) in new[]
        {
            (TruckPaintFinish.Gloss, 0.3f, 1f, 0f, 0f), (TruckPaintFinish.Matte, 0.015f, 0.08f, 0f, 0f),
            (TruckPaintFinish.Metallic, 0.65f, 1f, 0.85f, 0f), (TruckPaintFinish.Pearl, 0.45f, 1f, 0f, 0.8f),
        })
        {
            truck.vehicleQualityController!.StylingInstal(new StylingTemplate { item = new() { styling_item_painting = new() { hex_color = "2040A0", finish = finish } } });
            var paint = Paint(truck);
            Assert.Equal((reflection, specular, metallic, pearl), (paint.Number("_reflectionIntensity"), paint.Number("_PaintSpecular"), paint.Number("_PaintMetallic"), paint.Number("_PaintPearl")));
            // The first two hex digits are red: 0x20 is 32, and 32 / 255 is about 0.125.
            Assert.Equal(0x20 / 255f, paint.Color("_Color").R, 0.001f);
        }
        var styling = truck.vehicleQualityController!.CabineController()!.StylingObjects!;
        // A single number set by hand must also land in a material of the truck's own, not in the
        // other's.
        styling._painting.SetFloat("_PaintPearl", 0.25f);
        Assert.Equal((0.25f, true), (Paint(truck).Number("_PaintPearl"), Paint(truck) != Paint(other)));
        Assert.Equal(own, Paint(other).Color("_Color"));
        // An empty list means no styling at all, so the paint goes. A single template, by
        // contrast, leaves alone what it does not name, as the wheels show below.
        truck.vehicleQualityController!.StylingInstal([]);
        Assert.Equal(own, Paint(truck).Color("_Color"));
    }

    [Fact]
    public void A_new_coat_of_paint_leaves_the_wheels_alone()
    {
        var parts = TestRoad.Enter().vehicleQualityController!;
        // The name of the first wheel's mesh stands for the disk that is mounted.
        string Disk() => parts.WheelsViewController()!.WheelView.GetWheelMeshes()[0].Object.Name;
        var own = Disk();
        parts.StylingInstal(new StylingTemplate { item = new() { styling_item_wheel_disk = new() { disk_prefab = "Spoke" } } });
        var bought = Disk();
        Assert.NotEqual(own, bought);
        // Names a paint and no disk; the bought disk must stay, not fall back to the truck's own.
        parts.StylingInstal(new StylingTemplate { item = new() { styling_item_painting = new() { hex_color = "2040A0" } } });
        Assert.Equal(bought, Disk());
    }

    [Fact]
    public void The_makers_stripes_come_off_for_a_vinyl_and_return()
    {
        var parts = TestRoad.Enter().vehicleQualityController!;
        bool HasStripes() => parts.CabineController()!.StylingObjects!._stripes!.ActiveSelf;
        Assert.True(HasStripes());
        parts.StylingInstal(new StylingTemplate { item = new() { styling_item_vinil = new() { vinil_name = "Peaks" } } });
        Assert.False(HasStripes());
        // The word "null", not a missing name, stands for no vinyl and brings the stripes back.
        parts.StylingInstal(new StylingTemplate { item = new() { styling_item_vinil = new() { vinil_name = "null" } } });
        Assert.True(HasStripes());
    }

    [Fact]
    public void A_part_that_was_cleared_away_can_be_loaded_again()
    {
        var parts = TestRoad.Enter().vehicleQualityController!;
        parts._exteriorLoader!.ClearAll();
        Assert.Null(parts.ExteriorController());
        // Asks for the quality that the settings already hold: a loader that skipped an unchanged
        // quality would leave the part missing.
        parts.SetQuality(SettingsData.Quality.Value);
        Assert.NotNull(parts.ExteriorController());
    }

    /// <summary>
    /// The hue moves on by 0.15 and wraps at 1: 0.9 becomes 1.05, so 0.05, and 0.2 becomes 0.35.
    /// </summary>
    [Theory]
    [InlineData(0.9f, 0.05f)]
    [InlineData(0.2f, 0.35f)]
    public void Pearl_is_the_neighbour_on_the_colour_wheel(float hue, float expected)
    {
        var pearl = StylingObjectsPainting.PearlOf(FromHue(hue, 1));
        var (most, least) = (MathF.Max(pearl.R, MathF.Max(pearl.G, pearl.B)), MathF.Min(pearl.R, MathF.Min(pearl.G, pearl.B)));
        // Full brightness with a saturation of 0.6 puts the strongest channel at 1 and the weakest
        // at 1 - 0.6 = 0.4.
        Assert.Equal((1, 0.4f), (most, MathF.Round(least, 4)));
        var wanted = FromHue(expected, 0.6f);
        // Sums the differences of the three channels. The expected colour comes in whole bytes, so
        // up to about 1/255 per channel is rounding.
        Assert.Equal(0, MathF.Abs(wanted.R - pearl.R) + MathF.Abs(wanted.G - pearl.G) + MathF.Abs(wanted.B - pearl.B), 0.01f);
    }

    /// <summary>By another library.</summary>
    private static Rgba FromHue(float hue, float saturation)
    {
        // Skia wants degrees and percent: a hue of 0.35 is 126 degrees.
        var c = SkiaSharp.SKColor.FromHsv(hue * 360, saturation * 100, 100);
        return new Rgba(c.Red / 255f, c.Green / 255f, c.Blue / 255f);
    }
}
