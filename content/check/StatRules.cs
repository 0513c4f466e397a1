/*
 * Checks trucks together with their upgrades, which are grouped once by truck and then used for
 * two tests. Within adds each upgrade to the truck's own values and compares the sum with the top
 * of the scale, and Levels plays through the buying of upgrades to see that none stays locked.
 * Afterwards the scales themselves are checked for a length above zero.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>Trucks have all values they are driven by, upgrades stay within the scales, and every level can be reached.</summary>
internal static class StatRules
{
    /// <summary>
    /// The truck must list these stats itself; an upgrade that brings one does not fill the gap.
    /// </summary>
    private static readonly int[] OfEveryTruck = [10, 14, 17, 20, 21, 25, 27, 28, 32, 33, 34];

    public static void Check(CheckedTables tables)
    {
        var upgrades = tables.Rows("trucks_improvements").ToLookup(row => row.Whole("truck_id"));
        foreach (var truck in tables.Rows("trucks"))
        {
            var stats = truck.List("truck_stats").ToDictionary(bonus => bonus!["stat"]!.GetValue<int>(), bonus => bonus!);
            foreach (var stat in OfEveryTruck.Except(stats.Keys)) truck.Report("truck_stats", $"stat {stat} is missing");
            foreach (var upgrade in upgrades[truck.Whole("id")]) Within(tables, stats, upgrade);
            Levels(tables, truck, [.. upgrades[truck.Whole("id")]]);
        }
        foreach (var type in tables.Rows("trucks_stats_types"))
            if (type.Number("ui_max") <= type.Number("ui_min") || type.Number("stat_max") <= type.Number("stat_min"))
                type.Report("ui_max", "the scale has no length");
    }

    private static void Within(CheckedTables tables, Dictionary<int, JsonNode> stats, CheckedRow upgrade)
    {
        foreach (var gain in upgrade.Fields["stats"]!["stat_list"]!.AsArray())
        {
            var stat = gain!["stat"]!.GetValue<int>();
            // A stat without a row in trucks_stats_types has no top to exceed and is passed over.
            if (tables.Find("trucks_stats_types", stat) is not { } scale) continue;
            stats.TryGetValue(stat, out var own);
            // Each upgrade is added alone to the truck's own value, not on top of other upgrades.
            // With a top of 100, 70 and 30 pass, while 70 and 40 are reported. A value that is
            // absent counts as 0.
            foreach (var (bonus, top) in new[] { ("stat_bonus", "stat_max"), ("ui_bonus", "ui_max") })
                if (Value(own, bonus) + Value(gain, bonus) > scale.Number(top))
                    upgrade.Report(bonus, $"lifts stat {stat} above its {top}");
        }
    }

    private static float Value(JsonNode? bonus, string field) => bonus?[field]?.GetValue<float>() ?? 0;

    /// <summary>A truck learns only from its upgrades: buys all that its rank allows, until none is left or nothing moves.</summary>
    private static void Levels(CheckedTables tables, CheckedRow truck, List<CheckedRow> open)
    {
        var levels = tables.Rows("trucks_levels").ToDictionary(row => row.Whole("level"), row => row.Whole("exp_required"));
        // The truck begins with just the experience that its start level requires. The max level
        // must exist in the table, but the loop below does not stop at it.
        if (!levels.TryGetValue(truck.Whole("start_level"), out var experience) || !levels.ContainsKey(truck.Whole("max_level")))
        {
            truck.Report("start_level", "the truck starts or ends at a level that does not exist");
            return;
        }
        while (open.Count > 0)
        {
            // Takes the highest level whose requirement is met: with 0, 100 and 250 for levels 1
            // to 3, an experience of 120 gives level 2. On the first pass the start level itself
            // qualifies, so Max has something to choose from.
            var level = levels.Where(step => step.Value <= experience).Max(step => step.Key);
            var allowed = open.Where(upgrade => upgrade.Whole("truck_level_required") <= level).ToList();
            // With nothing to buy, the experience would stay as it is and the loop would not end.
            // Otherwise at least one upgrade leaves the list on each pass.
            if (allowed.Count == 0)
            {
                open[0].Report("truck_level_required", "the truck can never reach this level");
                return;
            }
            experience += allowed.Sum(upgrade => upgrade.Whole("exp"));
            open = [.. open.Except(allowed)];
        }
    }
}
