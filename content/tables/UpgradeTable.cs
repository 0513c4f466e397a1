/*
 * Makes fifteen upgrade rows for each truck on sale, one for each of three levels of five parts.
 * Price and Gains work out what depends on the truck, and the arrays of prices and experience are
 * indexed by level less one, so each needs as many entries as there are levels.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>Three levels of five parts for every truck on sale; a level brings all that the levels below it brought.</summary>
internal static class UpgradeTable
{
    private const int Levels = 3, MinutesInTheWorkshop = 20, MinutesPerSkip = 5;

    private static readonly float[] ShareOfTruckPrice = [0.03f, 0.05f, 0.08f];
    private static readonly int[] LeastPrice = [100, 160, 260];
    private static readonly int[] PriceOfPremiumTruck = [450, 750, 1200];
    private static readonly int[] Experience = [50, 80, 110];

    public static IEnumerable<object> Rows(JsonArray trucks) =>
        from truck in TruckSource.OnSale(trucks)
        from detail in Enumerable.Range(1, 5)
        from level in Enumerable.Range(1, Levels)
        select new
        {
            // Truck 7, part 3, level 2 gives 732.
            id = truck.Id * 100 + detail * 10 + level,
            title = $"detail.{detail}.{level}",
            level,
            exp = Experience[level - 1],
            target_detail_id = detail,
            truck_id = truck.Id,
            truck_level_required = truck.StartLevel + level - 1,
            price = Shorthand.Price($"{Price(truck, level)} soft"),
            stats = new { stat_list = Gains(truck, detail, level) },
            is_enabled = true,
            install_delay_min = level == Levels ? MinutesInTheWorkshop : 0,
            min_skip_minutes_unit = MinutesPerSkip,
            min_skip_minutes_unit_price = Shorthand.Price("1 hard"),
        };

    /// <summary>
    /// A truck for 5000 pays 150, 250 and 400. One for 2000 would pay 60, 100 and 160, so the least
    /// prices of 100, 160 and 260 apply.
    /// </summary>
    private static int Price(TruckSource truck, int level) => truck.SoftPrice == 0
        ? PriceOfPremiumTruck[level - 1]
        : Math.Max(LeastPrice[level - 1], (int)MathF.Round(truck.SoftPrice * ShareOfTruckPrice[level - 1]));

    /// <summary>
    /// The values are totals and not steps, hence the factor of level: a stat 20 of 600 gains 30,
    /// 60 and 90.
    /// </summary>
    private static object[] Gains(TruckSource truck, int detail, int level) => detail switch
    {
        1 => [Gain(20, MathF.Round(truck.Stat(20) * 0.05f * level)), Gain(17, 2 * level)],
        2 => [Gain(21, MathF.Round(truck.Stat(21) * 0.08f * level))],
        3 => [level switch { 1 => Gain(28, -0.03f, 3), 2 => Gain(28, -0.06f, 6), _ => Gain(28, -0.1f, 10) }],
        4 => [Gain(27, 10 * level)],
        _ => [Gain(25, 10 * level), Gain(34, level / 100f, level)],
    };

    private static object Gain(int stat, float value) => Gain(stat, value, value);

    /// <summary>
    /// The shown value is separate because fractions appear as whole percent, without their sign:
    /// -0.06 is shown as 6.
    /// </summary>
    private static object Gain(int stat, float value, float shown) => new { stat, stat_bonus = value, ui_bonus = shown };
}
