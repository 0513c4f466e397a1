/*
 * Checks the rows that show one stat of a truck or trailer beside the value it would have after a
 * change. Each test builds a row with Row, feeds it values made by Stat, and reads back the texts,
 * the fill of the two bars and the colour. The front bar ends at the lower of both values and the
 * back bar at the higher, so the coloured strip between them is the difference.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Garage;
using Haulvane.Game.Tests.UI;

namespace Haulvane.Game.Tests.Garage;

public sealed class CharacteristicTests : UITest
{
    /// <summary>
    /// Three different colours, so that a mix-up of gain and loss shows.
    /// </summary>
    private static readonly Rgba light = Rgba.White, worse = new(1, 0, 0), better = new(0, 1, 0);

    /// <summary>The bar is lit up to the lower value, and coloured from there up to the higher one.</summary>
    [Theory]
    [InlineData(StatEnum.max_power, 280f, 340f, "280", "(+60)", 0.28f, 0.34f, 1)]
    [InlineData(StatEnum.max_power, 280.25f, 280f, "280.2", "(-0.2)", 0.28f, 0.28025f, -1)]
    [InlineData(StatEnum.max_power, 280f, 280f, "280", "", 0.28f, 0.28f, 0)]
    [InlineData(StatEnum.max_power, 280f, null, "280", "(-280)", 0, 0.28f, -1)]
    [InlineData(StatEnum.speed_limiter, 85f, 90f, "52.8", "(+3.1)", 0.085f, 0.09f, 1)]
    public void Trucks_are_compared(StatEnum stat, float now, float? then, string value, string change, float lower, float higher, int gain)
    {
        // Touches the speed row alone: 85 km/h are shown as 52.8 and the 5 more as 3.1. The bars
        // keep to the unconverted 85 and 90 of 1000.
        SettingsData.Scale.Value = SettingsData.ScaleOfNotation.MPH;
        var row = Row<UITruckCharacteristicSlot>(stat);
        // Without a second value the row counts down to zero, so 280 gives a change of -280 and an
        // empty front bar.
        row.SetValue(Stat(stat, now), then is { } other ? Stat(stat, other) : null);
        Assert.Equal((value, change), (row.textCount!.Text, row.textDelta!.Text));
        Assert.Equal(lower, row.imageForward!.Fill, 1e-5f);
        Assert.Equal(higher, row.imageBack!.Fill, 1e-5f);
        Assert.Equal(gain > 0 ? better : gain < 0 ? worse : light, row.imageBack.Color);
    }

    [Theory]
    [InlineData(12500, 12500, "12.5T", "")]
    [InlineData(12500, 12000, "12.5T", "(-0.5T)")]
    [InlineData(18000, 21005, "18T", "(+3T)")]
    public void Trailers_carry_tonnes(float now, float then, string value, string change)
    {
        var row = Row<UITrailerCharacteristicSlot>(StatEnum.Capacity);
        // Kilograms are divided by 1000 and rounded to one decimal: 21005 less 18000 is 3005,
        // shown as 3T.
        row.SetValue(StatEnum.Capacity, Stat(StatEnum.Capacity, now), Stat(StatEnum.Capacity, then), true);
        Assert.Equal((value, change), (row.textCount!.Text, row.textDelta!.Text));
    }

    [Fact]
    public void A_stat_without_a_range_or_without_a_value_breaks_nothing()
    {
        var row = Row<UITruckCharacteristicSlot>(StatEnum.max_power);
        // Equal ends leave a range of zero width. Both bars must stay empty instead of dividing by
        // it.
        row.SetValue(new SimpleStat(new StatTemplate { id = StatEnum.max_power, ui_min = 5, ui_max = 5 }, 5, 5), null);
        Assert.Equal((0, 0), (row.imageBack!.Fill, row.imageForward!.Fill));
        var panel = new UITruckCharacteristic { Slots = [row] };
        // The first list lacks the stat that the row asks for, so the row shows a question mark,
        // although the second list has a value.
        panel.SetTruckStat([], [Stat(StatEnum.max_power, 3)], 0);
        Assert.Equal(("", "?", ""), (row.textName!.Text, row.textCount!.Text, row.textDelta!.Text));
    }

    /// <summary>
    /// The full bar stands for 1000, or for 40000 with Capacity, so a fill is simply the value
    /// divided by that.
    /// </summary>
    private static SimpleStat Stat(StatEnum stat, float value) => new(new StatTemplate { id = stat, ui_max = 1000 * (stat == StatEnum.Capacity ? 40 : 1) }, value, value);

    private static T Row<T>(StatEnum stat) where T : CharacteristicSlot, new()
    {
        var row = new T { stat = stat, colorNormal = light, colorNegative = worse, colorPositive = better };
        (row.textName, row.textCount, row.textDelta, row.imageBack, row.imageForward) = (Part<UiLabel>(), Part<UiLabel>(), Part<UiLabel>(), Part<UiImage>(), Part<UiImage>());
        // The row joins its object after all its parts are assigned.
        new SceneObject("Row").Add(row);
        return row;

        static TPart Part<TPart>() where TPart : Component, new() => new SceneObject("Part").Add<TPart>();
    }
}
