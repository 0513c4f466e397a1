/*
 * Holds a quest row to the one shape of a delivery and reports each departure on the row, going on
 * to the next test rather than stopping there. Check first decides whether the quest is a round,
 * which is type RANDOM, since that changes the cooldown, the finish and whether rewards may be
 * absent; the storyline flag changes the cooldown and the dialogs. Must compares plain texts, Ends
 * judges the finish, and Weighs counts the choices that carry the standard weight.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>What every delivery has in common. The game knows more forms, but no player would see or finish them.</summary>
internal static class QuestShapes
{
    private const int Weight = 10, Once = 0, AfterAnHour = 60, AtOnce = -1;

    public static void Check(CheckedRow quest)
    {
        var isRound = quest.Text("type") == "RANDOM";
        Must(quest, "is_enabled", "true");
        Must(quest, "reward_window", "ROAD");
        Must(quest, "auto_finish", "false");
        Must(quest, "show_start_point_on_map", "true");
        foreach (var list in new[] { "quest_state_actions", "quest_unlock_popup" })
            if (quest.List(list).Count > 0) quest.Report(list, "must be empty");

        // Only damage that a bonus asks about is ever told to the server.
        if (quest.List("quest_fail_conditions") is { Count: > 0 } fails && !JsonNode.DeepEquals(new JsonArray([.. fails.Select(f => f!.DeepClone())]), new JsonArray([.. quest.List("quest_additional_rewards_conditions").Select(b => b!.DeepClone())])))
            quest.Report("quest_fail_conditions", "fragile cargo fails with its bonus");

        var isStory = quest.Text("is_storyline") == "true";
        // Being a round goes before being a story: a RANDOM quest marked as storyline still needs
        // -1, a story of another type needs 0, and the rest need 60.
        Must(quest, "cooldown_time_minutes", (isRound ? AtOnce : isStory ? Once : AfterAnHour).ToString(System.Globalization.CultureInfo.InvariantCulture));
        if (quest.Fields["start_condition"]?["quest_start_condition_visit_one_of_waypoints"] is not JsonArray { Count: 1 } start || Weighs(start) != 1) quest.Report("start_condition", "a delivery begins at one place");
        if (quest.List("quest_finish_conditions") is not [JsonObject root] || !Ends(root["condition"]!, isRound)) quest.Report("quest_finish_conditions", isRound ? "a round ends at one of two to four places" : "a delivery ends at one place");
        if (quest.Fields["trailer"]?["quest_trailer_array"] is not JsonArray { Count: 1 } trailer || Weighs(trailer) != 1) quest.Report("trailer", "a delivery has one trailer");

        // Only emptiness is compared, not the counts: two rewards with one condition pass, a
        // reward without a condition does not.
        if ((quest.List("quest_additional_rewards").Count > 0) != (quest.List("quest_additional_rewards_conditions").Count > 0)) quest.Report("quest_additional_rewards", "a bonus and its condition belong together");
        var rewards = quest.List("quest_rewards").Select(reward => reward!["id"]!.GetValue<int>()).ToList();
        // Sorting and dropping doubles must leave the list as it was: 3, 5, 9 passes, while 5, 3
        // and 3, 3 are reported. An empty list equals itself, so it takes the first half of the
        // test to demand a reward from a quest that is no round.
        if (!isRound && rewards.Count == 0 || !rewards.SequenceEqual(rewards.Order().Distinct())) quest.Report("quest_rewards", "the ids of the rewards rise");
        if (isStory && (quest.List("quest_start_dialogs").Count is not (3 or 4) || quest.List("quest_finish_dialogs").Count != 2)) quest.Report("quest_start_dialogs", "a story begins with three or four lines and ends with two");
    }

    private static void Must(CheckedRow quest, string field, string value)
    {
        if (quest.Text(field) != value) quest.Report(field, $"must be {value}");
    }

    /// <summary>
    /// The places of a round must all weigh the same: 10, 10, 5 gives two out of three and fails.
    /// </summary>
    private static bool Ends(JsonNode condition, bool isRound) => isRound
        ? condition["quest_condition_visit_one_of_waypoints_weight"] is JsonArray { Count: >= 2 and <= 4 } places && Weighs(places) == places.Count
        : condition["quest_condition_visit_concrete_waypoint"] != null;

    private static int Weighs(JsonArray choices) => choices.Count(choice => choice!["weight"]!.GetValue<int>() == Weight);
}
