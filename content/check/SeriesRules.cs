/*
 * Checks tables whose rows must form an unbroken run, by counting along and comparing each row
 * with the number it should have. Rises, Gifts and Trailer take the entries in the order they
 * come, so that order is itself under test, while Upgrades sorts by level first. Starts counts
 * garages for each world instead. The methods share no state and may run in any order.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>Steps that follow each other: levels rise, days and upgrades leave no gap, each world has its one start.</summary>
internal static class SeriesRules
{
    private const int Week = 7, UpgradeLevels = 3;
    private static readonly int[] worldsWithStart = [1, 4];

    public static void Check(CheckedTables tables)
    {
        Rises(tables, "player_levels", "experience");
        Rises(tables, "trucks_levels", "exp_required");
        Gifts(tables);
        foreach (var trailer in tables.Rows("trailers")) Trailer(trailer);
        Upgrades(tables);
        Starts(tables);
    }

    private static void Rises(CheckedTables tables, string file, string field)
    {
        var (level, last) = (0, -1);
        foreach (var row in tables.Rows(file))
        {
            if (row.Whole("level") != ++level) row.Report("level", $"comes as number {level}");
            // The first row must be exactly 0, and it passes the second test because last begins
            // at -1. Each later row must exceed the one before, even one that was reported: in 0,
            // 300, 200, 250 only the 200 is reported.
            if (level == 1 && row.Whole(field) != 0 || row.Whole(field) <= last) row.Report(field, "does not rise from 0 on");
            last = row.Whole(field);
        }
    }

    private static void Gifts(CheckedTables tables)
    {
        var days = tables.Rows("daily_gifts").ToList();
        if (days.Count % Week != 0) tables.Report("daily_gifts", "the last week is not whole");
        for (var i = 0; i < days.Count; i++)
            if (days[i].Whole("day_number") != i + 1) days[i].Report("day_number", $"comes as day {i + 1}");
        // A last week that is cut short is still a chunk and needs its one shown day too: 16 days
        // make chunks of 7, 7 and 2.
        foreach (var week in days.Chunk(Week))
            if (week.Count(day => day.Fields["is_demonstration"]!.GetValue<bool>()) != 1) week[0].Report("is_demonstration", "one day of each week is shown beforehand");
    }

    private static void Trailer(CheckedRow trailer)
    {
        var level = 0;
        foreach (var step in trailer.List("truck_trailer_levels"))
        {
            // The count goes on whether or not a step fits, so 1, 2, 4 reports the last step as
            // level 3.
            if (step!["level"]!.GetValue<int>() != ++level) trailer.Report("level", $"comes as level {level}");
            foreach (var stat in step["stats"]?["stat_list"]?.AsArray() ?? [])
                if (stat!["stat"]!.GetValue<int>() != 2) trailer.Report("stat", "a trailer has nothing but its capacity");
        }
    }

    /// <summary>A higher level replaces those below, so that it must give at least as much.</summary>
    private static void Upgrades(CheckedTables tables)
    {
        foreach (var detail in tables.Rows("trucks_improvements").GroupBy(row => (row.Whole("truck_id"), row.Whole("target_detail_id"))))
        {
            var steps = detail.OrderBy(row => row.Whole("level")).ToList();
            // The levels must be exactly 1, 2, 3; a gap, a double or a fourth level is reported
            // once, on the lowest step.
            if (!steps.Select(row => row.Whole("level")).SequenceEqual(Enumerable.Range(1, UpgradeLevels))) steps[0].Report("level", $"a detail has the levels 1 to {UpgradeLevels}");
            // Sizes are compared without their sign, as a gain may be negative: -5 followed by -8
            // passes, -8 followed by -5 does not. A stat that the higher level leaves out counts
            // as 0 and is reported if the lower level gave any of it.
            for (var i = 1; i < steps.Count; i++)
                foreach (var (stat, gain) in Gains(steps[i - 1]))
                    if (MathF.Abs(Gains(steps[i]).GetValueOrDefault(stat)) < MathF.Abs(gain)) steps[i].Report("stats", $"gives less of stat {stat} than the level before");
        }
    }

    /// <summary>
    /// A stat may stand only once in an upgrade, since ToDictionary throws on a double.
    /// </summary>
    private static Dictionary<int, float> Gains(CheckedRow upgrade) =>
        upgrade.Fields["stats"]!["stat_list"]!.AsArray().ToDictionary(gain => gain!["stat"]!.GetValue<int>(), gain => gain!["stat_bonus"]!.GetValue<float>());

    private static void Starts(CheckedTables tables)
    {
        foreach (var world in tables.Rows("patches"))
        {
            // A garage without the flag counts as no start. Worlds 1 and 4 need exactly one start,
            // and any other world must have none.
            var starts = tables.Rows("garage_waypoints").Count(row => row.Whole("patch_id") == world.Whole("id") && row.Fields["is_start_garage"] is JsonValue start && start.GetValue<bool>());
            if (starts != (worldsWithStart.Contains(world.Whole("id")) ? 1 : 0)) world.Report("id", $"has {starts} garages to start from");
        }
    }
}
