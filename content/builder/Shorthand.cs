/*
 * Expand is the way in for a table field: it picks a converter by the name of the field together
 * with the kind of its JSON value. The list converters build on Reward and Condition, which cut a
 * text into amount and unit or words and wrap the result in an object named after its kind. Text
 * that fits no form ends in a FormatException, so a typing mistake does not reach the tables.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>
/// The short forms a person writes in the tables, and the records the game reads instead:
/// prices ("300 soft"), rewards ("2 hard"), stats ({"17": 85}) and conditions ("player level 3").
/// </summary>
internal static class Shorthand
{
    /// <summary>
    /// Fills the upper bound that the short form leaves out: "player level 3" means levels 3 to 99.
    /// </summary>
    private const int NoUpperLevel = 99;

    /// <summary>
    /// A value already written in full, such as an object under "price", matches no short form and
    /// comes back as the very same node, not a copy. The price and reward arms expect a JSON
    /// string; a bare number there throws.
    /// </summary>
    public static JsonNode? Expand(string field, JsonNode? value) => (field, value) switch
    {
        ("price" or "price2" or "evacuator_price" or "teleport_price" or "min_skip_minutes_unit_price"
            or "maintenance_min_time_unit_price", JsonValue text) => Price(text.GetValue<string>()),
        ("reward" or "item", JsonValue text) => Reward(text.GetValue<string>()),
        ("player_level_rewards" or "quest_types_distance_rewards", JsonArray rewards) => NumberedRewards(rewards),
        ("bank_item_rewards", JsonArray rewards) => ItemRewards(rewards),
        ("truck_stats" or "stat_list", JsonObject stats) => Stats(stats),
        ("truck_default_stying", JsonArray ids) => Ids("styling_id", ids),
        ("trailer_random_cargos", JsonArray ids) => Ids("cargo_id", ids),
        (_, JsonArray list) when field.EndsWith("_conditions", StringComparison.Ordinal)
            || field.EndsWith("_restrictions", StringComparison.Ordinal) => Conditions(list),
        _ => value,
    };

    public static JsonObject Price(string text)
    {
        // "300 soft" gives price_soft with amount 300. The cut is at the first blank, so a title
        // or button text can be one word only: "Buy in app" works, "Big pack in app" is refused.
        var (amount, unit) = Split(text);
        return unit switch
        {
            "soft" => One("price_soft", "amount", Number(amount)),
            "hard" => One("price_hard", "amount", Number(amount)),
            "in app" => One("price_inapp", "title", amount),
            "advert" => One("price_ads", "button_text", amount),
            _ => throw new FormatException($"\"{text}\" is no price"),
        };
    }

    public static JsonObject Reward(string text)
    {
        // A truck is written the other way round: in "truck 12" the amount is the word and the
        // unit the id. "3 of item 41" gives item_id 41 and count 3.
        var (amount, unit) = Split(text);
        return unit switch
        {
            "soft" => One("item_soft", "amount", Number(amount)),
            "hard" => One("item_hard", "amount", Number(amount)),
            "energy" => One("item_energy", "amount", Number(amount)),
            "durability" => One("item_durability", "amount", Number(amount)),
            "experience" => One("item_player_experience", "experience_amount", Number(amount)),
            _ when amount == "truck" => One("item_truck", "truck_id", Number(unit)),
            _ when unit.StartsWith("of item ", StringComparison.Ordinal) => new JsonObject
            {
                ["item_inventory"] = new JsonObject
                {
                    ["item_id"] = Number(unit["of item ".Length..]),
                    ["count"] = Number(amount),
                },
            },
            _ => throw new FormatException($"\"{text}\" is no reward"),
        };
    }

    public static JsonObject Condition(string text)
    {
        var words = text.Split(' ');
        return text.StartsWith("player level ", StringComparison.Ordinal)
            ? new JsonObject
            {
                ["quest_condition_player_level"] = new JsonObject
                {
                    ["min_level"] = Number(words[^1]),
                    ["max_level"] = NoUpperLevel,
                },
            }
            : throw new FormatException($"\"{text}\" is no condition");
    }

    /// <summary>
    /// Texts and full objects may be mixed in one list; only texts are wrapped in "condition".
    /// </summary>
    private static JsonArray Conditions(JsonArray list) =>
        List(list, entry => entry is JsonValue text
            ? new JsonObject { ["condition"] = Condition(text.GetValue<string>()) }
            : entry!.DeepClone());

    private static JsonArray NumberedRewards(JsonArray rewards)
    {
        const string advert = "advert: ";
        // Ids count from 1 in the order of the list, so moving an entry changes its id. "advert: 2
        // hard" in second place gets id 2, the reward of 2 hard and is_ads_reward true.
        var id = 0;
        return List(rewards, entry =>
        {
            var text = entry!.GetValue<string>();
            var forAdvert = text.StartsWith(advert, StringComparison.Ordinal);
            return new JsonObject
            {
                ["id"] = ++id,
                ["reward"] = Reward(forAdvert ? text[advert.Length..] : text),
                ["is_ads_reward"] = forAdvert,
            };
        });
    }

    private static JsonArray ItemRewards(JsonArray rewards) =>
        List(rewards, entry => new JsonObject { ["item"] = Reward(entry!.GetValue<string>()) });

    private static JsonArray Ids(string field, JsonArray ids) => List(ids, id => new JsonObject { [field] = id!.DeepClone() });

    /// <summary>A plain number is both the value and what the player sees; a pair names the two apart.</summary>
    private static JsonArray Stats(JsonObject stats)
    {
        var list = new JsonArray();
        // {"17": 85} gives 85 for both bonuses, {"17": [85, 90]} gives stat_bonus 85 and ui_bonus
        // 90. Each use is cloned, since a JSON node can have only one parent.
        foreach (var (stat, value) in stats)
            list.Add(new JsonObject
            {
                ["stat"] = Number(stat),
                ["stat_bonus"] = (value is JsonArray pair ? pair[0] : value)!.DeepClone(),
                ["ui_bonus"] = (value is JsonArray shown ? shown[1] : value)!.DeepClone(),
            });
        return list;
    }

    /// <summary>
    /// What convert answers must not belong to another node yet, or Add throws; hence the clones in
    /// the callers. It is called once for each entry, in order, which NumberedRewards needs for its
    /// ids.
    /// </summary>
    private static JsonArray List(JsonArray source, Func<JsonNode?, JsonNode> convert)
    {
        var list = new JsonArray();
        foreach (var entry in source) list.Add(convert(entry));
        return list;
    }

    private static (string Amount, string Unit) Split(string text)
    {
        var blank = text.IndexOf(' ');
        // Without a blank the unit is empty, which no price or reward accepts.
        return blank < 0 ? (text, "") : (text[..blank], text[(blank + 1)..]);
    }

    private static JsonObject One(string kind, string field, JsonNode value) =>
        new() { [kind] = new JsonObject { [field] = value } };

    /// <summary>
    /// Takes digits with an optional sign in front, on any machine alike: "-5" passes, while "2.5",
    /// "1,000" or an empty text throws a FormatException and a number beyond int an
    /// OverflowException.
    /// </summary>
    private static int Number(string text) => int.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
}
