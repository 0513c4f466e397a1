/*
 * Goes through the quests and tests whether each can be offered, locked, loaded and completed with
 * what the other tables hold. Check looks at the tables as a whole, then runs QuestShapes.Check
 * and the four local groups on every quest, and last counts the quests that are free from the
 * start. Conditions looks at the quest alone, while Points, Load and Open follow its ids into
 * other tables. An id without a row is skipped in these lookups, since IdRules reports it. Many
 * fields are read without a null test, so a quest of the wrong shape can end the run with an
 * exception.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>Every quest can be seen, taken, driven and finished, by means that are on sale.</summary>
internal static class QuestRules
{
    /// <summary>
    /// MostQuests is exclusive, so 899 rows pass and 900 do not. The other limits are inclusive: 8
    /// variables and the value 32767 are still accepted.
    /// </summary>
    private const int MostQuests = 900, MostVariables = 8, LargestVariable = short.MaxValue, WorldOpensAfter = 10;

    /// <summary>The panel that explains a lock to the player knows only these.</summary>
    private static readonly string[] Locks =
        ["quest_condition_license", "quest_condition_truck_trailer", "quest_condition_truck_level_active_truck"];

    private static readonly string[] Types = ["MAIN", "PASSENGER", "ADDITIONAL", "INVISIBLE", "TUTORIAL", "RANDOM"];

    public static void Check(CheckedTables tables)
    {
        var quests = tables.Rows("quests").ToList();
        if (quests.Count >= MostQuests) tables.Report("quests", $"{quests.Count} rows are too many");
        // Except yields the types that are required but not in the table; further types in the
        // table are no problem.
        foreach (var type in Types.Except(tables.Rows("quest_types").Select(row => row.Text("type"))))
            tables.Report("quest_types", $"{type} is missing");

        foreach (var quest in quests)
        {
            QuestShapes.Check(quest);
            Conditions(quest);
            Points(tables, quest);
            Load(tables, quest);
            Open(tables, quest);
        }
        foreach (var world in tables.Rows("patches").Where(row => row.Whole("id") is 1 or 2))
        {
            // A quest counts as free only if its list of availability conditions is empty or
            // missing. With 9 such quests the world is reported, with 10 it passes. Adding a
            // condition to a quest of world 1 or 2 can therefore cause a finding on the world's
            // row.
            var free = quests.Count(quest => quest.Whole("patch_id") == world.Whole("id") && quest.List("quest_availability_conditions").Count == 0);
            if (free < WorldOpensAfter) world.Report("id", $"only {free} quests need no purchase, so the next world may never open");
        }
    }

    private static void Conditions(CheckedRow quest)
    {
        if (quest.Text("type") is not ("MAIN" or "RANDOM")) quest.Report("type", "the player never sees such a quest");
        if (quest.List("quest_finish_conditions").Count == 0) quest.Report("quest_finish_conditions", "the quest ends at once");

        // Everything reaches conditions at any depth. The numbers in the second branch must fit a
        // short, so a waypoint_id of 40000 is reported even if that waypoint exists.
        foreach (var (field, value) in quest.Everything())
            if (field == "condition" && value.AsObject().Count != 1) quest.Report(field, "must hold exactly one kind");
            else if (field is "waypoint_id" or "seconds_to_expire" or "durability" && value.GetValue<int>() > LargestVariable)
                quest.Report(field, $"{value} is more than the quest can remember");
        foreach (var condition in quest.List("quest_availability_conditions"))
            foreach (var (kind, _) in condition!["condition"]!.AsObject())
                if (!Locks.Contains(kind)) quest.Report("quest_availability_conditions", $"the lock panel cannot explain {kind}");

        // The finish, reward and fail lists draw on one common store, so their needs are added: 4
        // + 2 + 3 = 9 is too many. The show and availability lists are each measured alone against
        // the same limit.
        var shared = Variables(quest, "quest_finish_conditions") + Variables(quest, "quest_additional_rewards_conditions") + Variables(quest, "quest_fail_conditions");
        if (Math.Max(shared, Math.Max(Variables(quest, "quest_show_conditions"), Variables(quest, "quest_availability_conditions"))) > MostVariables)
            quest.Report("quest_finish_conditions", $"needs more than {MostVariables} variables");
    }

    /// <summary>
    /// A kind that holds a list takes one variable per entry, any other kind takes one: a list of
    /// three points beside a single time limit makes 4.
    /// </summary>
    private static int Variables(CheckedRow quest, string list) =>
        quest.List(list).SelectMany(root => root!["condition"]!.AsObject()).Sum(kind => kind.Value is JsonArray points ? points.Count : 1);

    private static void Points(CheckedTables tables, CheckedRow quest)
    {
        // Waypoints are compared by the world of the quest, so all stops of one quest must lie in
        // its own patch_id.
        foreach (var (field, value) in quest.Everything())
            if (field == "waypoint_id" && tables.Find("waypoints", value.GetValue<int>()) is { } point
                && point.Whole("patch_id") != quest.Whole("patch_id"))
                quest.Report(field, $"{value} lies in another world");
    }

    /// <summary>The trailer can carry the cargo and wear the paint.</summary>
    private static void Load(CheckedTables tables, CheckedRow quest)
    {
        // Each trailer on offer is tested by itself, so the cargo and the paint must suit all of
        // them, not just one.
        foreach (var choice in quest.Fields["trailer"]!["quest_trailer_array"]!.AsArray())
        {
            var id = choice!["trailer_id"]!.GetValue<int>();
            if (tables.Find("trailers", id) is not { } trailer) continue;
            var cargos = trailer.List("trailer_random_cargos").Select(cargo => cargo!["cargo_id"]!.GetValue<int>()).ToList();
            // Only MAIN quests name their cargo. A RANDOM one may have 0 there, which no trailer's
            // list needs to contain.
            if (quest.Text("type") == "MAIN" && !cargos.Contains(quest.Whole("quest_cargo")))
                quest.Report("quest_cargo", $"trailer {id} does not carry {quest.Whole("quest_cargo")}");
            // A paint of 0 finds no row and passes, so a quest without its own paint is not held
            // against the trailer.
            if (tables.Find("trailer_skins", quest.Whole("quest_trailer_skin")) is { } skin && skin.Whole("trailer_id") != id)
                quest.Report("quest_trailer_skin", $"does not fit trailer {id}");
            // Both none and two neutral paints are wrong. The finding goes to the trailer's row
            // and comes again for each quest that offers this trailer.
            if (tables.Rows("trailer_skins").Count(row => row.Whole("trailer_id") == id && row.Fields["is_neutral"]!.GetValue<bool>()) != 1)
                trailer.Report("id", "needs exactly one neutral paint");
        }
    }

    /// <summary>Whatever locks the quest is on sale: the licence, the trailer's level, a truck that starts high enough.</summary>
    private static void Open(CheckedTables tables, CheckedRow quest)
    {
        // Trucks under development are left out, as the player can't buy them to meet a rank. Max
        // needs at least one other truck and throws without it.
        var highestStart = tables.Rows("trucks").Where(row => row.Text("type") != "UNDER_DEVELOPMENT").Max(row => row.Whole("start_level"));
        var truckLevel = 0;
        // The rank is collected in a pass of its own because the trailer check below compares with
        // it, and the trailer condition may stand before the truck condition. Without a truck
        // condition it stays 0.
        foreach (var root in quest.List("quest_availability_conditions"))
            if (root!["condition"]!["quest_condition_truck_level_active_truck"]?["min_level"]?.GetValue<int>() is { } level)
                truckLevel = level;
        if (truckLevel > highestStart) quest.Report("min_level", $"no truck on sale has rank {truckLevel}");

        foreach (var root in quest.List("quest_availability_conditions"))
        {
            var condition = root!["condition"]!;
            if (condition["quest_condition_license"] is { } licence
                && tables.Find("licenses", licence["license_id"]!.GetValue<int>())?.Fields["show_in_shop"]!.GetValue<bool>() == false)
                quest.Report("license_id", "the licence is not on sale");
            if (condition["quest_condition_truck_trailer"] is not { } trailer) continue;
            var wanted = trailer["trailer_level"]!.GetValue<int>();
            // If the trailer has no row, the count is null and the comparison is false, so nothing
            // is reported twice.
            if (tables.Find("trailers", trailer["trailer_id"]!.GetValue<int>())?.List("truck_trailer_levels").Count < wanted)
                quest.Report("trailer_level", $"the trailer has no level {wanted}");
            // Level 1 asks nothing of the truck. A wanted level of 3 with a rank of 2, or with no
            // truck condition at all, is reported, and a rank of 3 or more passes.
            if (wanted > 1 && truckLevel < wanted)
                quest.Report("trailer_level", "a trailer counts only up to the rank of the truck, so the quest must ask for that rank too");
        }
    }
}
