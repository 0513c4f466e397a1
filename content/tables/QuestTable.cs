/*
 * Builds one long row for each quest of the plan, deliveries first and rounds after them. Each
 * kind has its own Row overload, which settles what differs, and both end in the shared static
 * Row, which lays out the columns. The thousands of a quest's id give its world, and from that
 * follow the patch, the speaking character, the story chain and the roads used for the time limit.
 * Yards are looked up by id over all worlds, so the full list of worlds must be handed in.
 */
namespace Haulvane.Content;

/// <summary>Turns the short plan of the quests into the long rows that the game reads.</summary>
internal sealed class QuestTable(QuestPlan plan, IReadOnlyList<WorldPlan> worlds)
{
    /// <summary>
    /// Weight is the same for the trailer and for each waypoint, so no choice is favoured over
    /// another.
    /// </summary>
    private const int AnyLevel = 99, Weight = 10;
    private const int StoryStartLines = 3, StoryFinishLines = 2;
    private const int OnceOnly = 0, AfterAnHour = 60, AtOnce = -1;
    private const int WorstCargoDamage = 20, WorstFragileDamage = 40;

    // Whoever gives the work of a yard: its world's dispatcher, unless the yard has a character of its own.
    private static readonly Dictionary<int, int> Dispatchers = new() { [1] = 1, [2] = 3, [3] = 4, [4] = 6 };
    /// <summary>
    /// An entry here wins over the dispatcher of the world: yard 305 gets character 5, where world
    /// 3 would give 4.
    /// </summary>
    private static readonly Dictionary<int, int> OwnCharacters = new() { [112] = 2, [305] = 5, [306] = 5 };

    /// <summary>
    /// The collection expression builds the list at once, so an unknown yard in an alias throws
    /// here and not when the rows are written.
    /// </summary>
    public IEnumerable<object> Rows() =>
        [.. plan.Deliveries.Select(Row), .. plan.Rounds.Select(Row)];

    /// <summary>
    /// The alias looks up both ends, so a delivery from or to anything but a yard throws. The extra
    /// pay is a quarter of the normal one, and MathF.Round takes halves to the even number: 250
    /// gives 62.5 and so 62, 350 gives 87.5 and so 88.
    /// </summary>
    private object Row(Delivery quest) => Row(
        quest,
        type: "MAIN",
        cooldown: quest.Story ? OnceOnly : AfterAnHour,
        story: quest.Story,
        alias: $"{YardName(quest.From)} to {YardName(quest.To)}",
        show: quest.Story ? PreviousStory(quest) : [],
        finish: new { quest_condition_visit_concrete_waypoint = new { waypoint_id = quest.To } },
        rewards: Rewards(quest),
        bonus: quest.Bonus == Bonus.None ? [] : [Reward(1, Soft((int)MathF.Round(quest.Soft * 0.25f)))],
        bonusConditions: quest.Bonus switch
        {
            Bonus.Time => [Root(new { quest_condition_timer_expire = new { seconds_to_expire = SecondsFor(quest) } })],
            Bonus.Cargo => [Root(CargoBelow(quest))],
            _ => [],
        },
        cargo: quest.Cargo,
        skin: quest.Skin,
        rate: 1,
        fail: quest.Fragile ? [Root(CargoBelow(quest))] : []);

    private static object CargoBelow(Delivery quest) => new { quest_condition_cargo_durability = new { durability = quest.Fragile ? WorstFragileDamage : WorstCargoDamage } };

    /// <summary>
    /// The rewards stay empty because a round is paid through its rate. Leaving out the fail
    /// argument gives an empty list of fail conditions.
    /// </summary>
    private object Row(Round quest) => Row(
        quest,
        type: "RANDOM",
        cooldown: AtOnce,
        story: false,
        alias: $"Rounds from {YardName(quest.From)}",
        show: [],
        finish: new
        {
            quest_condition_visit_one_of_waypoints_weight = quest.ToOneOf.Select(point => new { waypoint_id = point, weight = Weight }),
        },
        rewards: [],
        bonus: [],
        bonusConditions: [],
        cargo: 0,
        skin: 0,
        rate: quest.Rate);

    /// <summary>
    /// The property names are the columns of the finished row, so renaming one changes the output.
    /// </summary>
    private static object Row(
        QuestSource quest, string type, int cooldown, bool story, string alias, object[] show, object finish,
        object[] rewards, object[] bonus, object[] bonusConditions, int cargo, int skin, float rate, object[]? fail = null) => new
        {
            id = quest.Id,
            is_enabled = true,
            is_storyline = story,
            type,
            reward_window = "ROAD",
            title = $"quest.{quest.Id}.title",
            title_alias = alias,
            cooldown_time_minutes = cooldown,
            patch_id = quest.World,
            auto_finish = false,
            show_start_point_on_map = true,
            quest_descriptions = new[] { new { start_npc_id = Giver(quest), quest_description = $"quest.{quest.Id}.text" } },
            quest_start_dialogs = story ? Dialog(quest, "start", StoryStartLines, byRadio: false) : [],
            quest_finish_dialogs = story ? Dialog(quest, "finish", StoryFinishLines, byRadio: true) : [],
            start_condition = new
            {
                quest_start_condition_visit_one_of_waypoints = new[] { new { waypoint_id = quest.From, weight = Weight } },
            },
            quest_availability_conditions = Locks(quest),
            quest_show_conditions = show,
            quest_finish_conditions = new[] { Root(finish) },
            quest_fail_conditions = fail ?? [],
            quest_additional_rewards_conditions = bonusConditions,
            quest_rewards = rewards,
            quest_additional_rewards = bonus,
            quest_state_actions = Array.Empty<object>(),
            quest_unlock_popup = Array.Empty<object>(),
            trailer = new { quest_trailer_array = new[] { new { weight = Weight, trailer_id = quest.Trailer } } },
            quest_cargo = cargo,
            quest_trailer_skin = skin,
            distance_reward_rate = rate,
        };

    /// <summary>Each lock stands in a root of its own, since the lock panel names one reason after the other.</summary>
    private static IEnumerable<object> Locks(QuestSource quest)
    {
        // Zero in the plan means that there is no such lock, and then no root is written for it.
        if (quest.Licence > 0)
            yield return Root(new { quest_condition_license = new { license_id = quest.Licence } });
        if (quest.TrailerLevel > 0)
            yield return Root(new { quest_condition_truck_trailer = new { trailer_id = quest.Trailer, trailer_level = quest.TrailerLevel } });
        if (quest.TruckLevel > 0)
            yield return Root(new { quest_condition_truck_level_active_truck = new { min_level = quest.TruckLevel, max_level = AnyLevel } });
    }

    private object[] PreviousStory(Delivery quest)
    {
        // This goes by the order of the plan and not by the largest id, so the stories of a world
        // have to be listed by rising id. With 1001, 1003 and 1004 in that order, 1004 waits for
        // 1003, while 1001 finds nothing and gets no condition.
        var before = plan.Deliveries.LastOrDefault(other => other.Story && other.World == quest.World && other.Id < quest.Id);
        return before == null ? [] : [Root(new { quest_condition_prequests = new { prequests = new[] { before.Id } } })];
    }

    private static object[] Rewards(Delivery quest) =>
    [
        Reward(1, Soft(quest.Soft)),
        Reward(2, new { item_player_experience = new { experience_amount = quest.Experience } }),
        .. quest.Story ? [Reward(3, new { item_hard = new { amount = 2 } })] : Array.Empty<object>(),
    ];

    /// <summary>
    /// The state is the speaker's number times ten plus 1, or plus 2 on the last line: speaker 5
    /// with three lines gets 51, 51 and 52.
    /// </summary>
    private static object[] Dialog(QuestSource quest, string part, int lines, bool byRadio)
    {
        var speaker = Giver(quest);
        return [.. Enumerable.Range(1, lines).Select(line => new
        {
            id = line,
            npc_id = speaker,
            dialog = $"quest.{quest.Id}.{part}.{line}",
            npc_state_id = speaker * 10 + (line == lines ? 2 : 1),
            is_radio = byRadio,
        })];
    }

    /// <summary>
    /// Allows 0.08 seconds a metre, which is 45 km/h, and 30 seconds on top: 10 km give 830
    /// seconds. The way is measured between the places of the yards within the quest's world, so
    /// both have to lie in that world.
    /// </summary>
    private int SecondsFor(Delivery quest)
    {
        var world = worlds.First(world => world.Id == quest.World);
        var metres = world.Distance(Yard(quest.From).Place, Yard(quest.To).Place);
        return (int)MathF.Round(metres * 0.08f) + 30;
    }

    /// <summary>
    /// The kind is checked too, since a site of another kind may bear the same number.
    /// </summary>
    private Site Yard(int id) =>
        worlds.SelectMany(world => world.Sites).FirstOrDefault(site => site.Kind == SiteKind.Yard && site.Id == id)
        ?? throw new InvalidDataException($"quests: there is no yard {id}");

    private string YardName(int id) => Yard(id).Name!;

    /// <summary>
    /// The dispatcher is looked up even when the yard has its own character, so each world with
    /// quests needs an entry in Dispatchers.
    /// </summary>
    private static int Giver(QuestSource quest) => OwnCharacters.GetValueOrDefault(quest.From, Dispatchers[quest.World]);

    /// <summary>
    /// The key "condition" is taken from the parameter's name, so renaming the parameter changes
    /// the row.
    /// </summary>
    private static object Root(object condition) => new { condition };

    private static object Soft(int amount) => new { item_soft = new { amount } };

    private static object Reward(int id, object reward) => new { id, reward, is_ads_reward = false };
}
