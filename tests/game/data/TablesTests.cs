/*
 * Packs the real content tables once per process and checks that the game's table classes and
 * pricing, stat, level and condition rules give the designed answers. RealTables points the
 * settings and the packaged folder at that packed copy, then drops loaded tables so the next
 * access to an Instance reads anew. TablesTests does this before each test, which lets tests
 * overwrite Templates freely. Some tests read the designers' rows, others put small made-up rows
 * in their place to make the arithmetic visible.
 */
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Data;

/// <summary>The real tables, packed once and read as the game reads them.</summary>
public sealed class RealTables : IDisposable
{
    /// <summary>
    /// Static and lazy, so the test classes share one packed folder. A failure while packing is
    /// kept by the Lazy and thrown again at each later use.
    /// </summary>
    private static readonly Lazy<string> packed = new(() =>
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-tables").FullName;
        // The tables go into a "deploys" folder below the one returned, because Folders.Packaged
        // expects the parent.
        TablePacker.Write(ContentFolder(), Path.Combine(folder, "deploys"));
        return folder;
    });

    public RealTables() => Use(packed.Value);

    public static string Packed => packed.Value;

    public static void Use(string packagedFolder)
    {
        // The settings are reset before the offline flag is set, or the reset would wipe it. The
        // tables are dropped last, so that what is read next comes from the new folder.
        BuildSettings.Reset();
        BuildSettings.Get.EmulatorOffline = true;
        Folders.Packaged = packagedFolder;
        TableReset.All();
    }

    /// <summary>
    /// Puts settings and tables back but leaves the packed folder on disk, since other classes in
    /// this process may still read it.
    /// </summary>
    public void Dispose()
    {
        BuildSettings.Reset();
        TableReset.All();
    }

    internal static string ContentFolder()
    {
        // Climbs from the test binaries towards the root until a folder holds content/tables, and
        // returns "content" itself. At the root Parent is null, which ends the loop and leads to
        // the exception.
        for (var d = new DirectoryInfo(AppContext.BaseDirectory); d != null; d = d.Parent)
            if (Directory.Exists(Path.Combine(d.FullName, "content", "tables"))) return Path.Combine(d.FullName, "content");
        throw new DirectoryNotFoundException("content/tables");
    }
}

public class TablesTests : IClassFixture<RealTables>
{
    /// <summary>
    /// Repeats what the fixture did, because a test may have changed templates or settings since.
    /// </summary>
    public TablesTests() => RealTables.Use(RealTables.Packed);

    [Fact]
    public void Rows_of_the_real_tables_answer_as_designed()
    {
        Assert.Equal("SwitzerlandOcclusion", PatchTemplates.Instance.GetPatch(1)!.PatchScene);
        Assert.Equal(1, ConfigGameserver.Instance.DefaultPatchId);
        Assert.Equal([6], ConfigGameserver.Instance.DefaultTrailersId);
        Assert.Equal(2, ConfigGameserver.Instance.getDefaultInventoryItems()[3]);
        var truck = TruckTemplates.Instance.GetTruck(ConfigGameserver.Instance.DefaultTruckId)!;
        Assert.True(truck.GetStatContainer().GetStatValue(StatEnum.speed_limiter) > 50);
        Assert.NotNull(LicenseTemplates.Instance.GetLicense(ConfigGameserver.Instance.DefaultLicenseId));
        Assert.Equal(3, TrailerTemplates.Instance.GetTrailer(6)!.GetMaxLevel());
        // The last argument stands in for the dice: 49 still gives Clear and 50 already Overcast,
        // which pins the border between the two.
        Assert.Equal(WeatherType.Clear, ConfigEnvironmentTemplates.Instance.GetTemplate(1)!.GetWeather(WeatherType.Rainy, _ => 49));
        Assert.Equal(WeatherType.Overcast, ConfigEnvironmentTemplates.Instance.GetTemplate(1)!.GetWeather(WeatherType.Rainy, _ => 50));
        // The quest's id is in the message because Assert.True alone wouldn't tell which row
        // failed.
        Assert.All(QuestTemplates.Instance.Templates, q => Assert.True(q.HasFinishPoint() && QuestRewardPolicy.BaseRewards(q).Length > 0, $"quest {q.id}"));
        Assert.Equal(1800, ConfigClientCommon.Instance.GameStartTimeOut);
        Assert.NotEmpty(StylingTemplates.Instance.GetTemplateInCategory(103, truck.id));
        // Counting only from FirstId on keeps the truck's other styling out of the number of
        // paints.
        Assert.Equal(512, StylingTemplates.Instance.Templates.Count(t => t.truck_id == truck.id && t.id >= TruckPaintCatalog.FirstId));
    }

    /// <summary>What the first hours of the game rest on, from the files that designers write.</summary>
    [Theory]
    [InlineData("level 1", "0..60")]
    [InlineData("level 5", "400..600")]
    [InlineData("level 20", "full")]
    [InlineData("truck 1", "soft, worn, moves")]
    [InlineData("truck 10", "soft, worn, moves")]
    [InlineData("trailer 6", "1..3, neutral skin")]
    [InlineData("license 1", "Switzerland")]
    [InlineData("garages of 1", "start garage")]
    [InlineData("garages of 4", "start garage")]
    [InlineData("quests of 1", "12 or more, all start and end somewhere")]
    [InlineData("quests of 2", "12 or more, all start and end somewhere")]
    [InlineData("quests of 3", "6 or more, all start and end somewhere")]
    public void The_real_content_answers(string asked, string answer) => Assert.Equal(answer, Ask(asked[..asked.LastIndexOf(' ')], int.Parse(asked[(asked.LastIndexOf(' ') + 1)..])));

    /// <summary>
    /// Boils a row down to a short text to compare with the InlineData. The caller splits at the
    /// last space, so "garages of 1" asks for "garages of" with id 1. A key that matches no case is
    /// treated as a question about quests.
    /// </summary>
    private static string Ask(string what, int id)
    {
        switch (what)
        {
            case "level":
                // Asks for the progress at the exact experience where the level begins. Level 5
                // gives 400..600; at the top level no further range follows, so the bar is at 1
                // and the answer is "full".
                var progress = PlayerLevelTemplates.Instance.GetLevelProgress(PlayerLevelTemplates.Instance.GetLevel(id)!.experience);
                return progress.GetClamped01() == 1 ? "full" : $"{progress.min}..{progress.max}";
            case "truck":
                var truck = TruckTemplates.Instance.GetTruck(id)!;
                var price = PurchasePricePolicy.Paid(truck.price, 700, false);
                var isWorn = PlayerStyling.GetActiveTuckStyling(id).Any(s => s.shop_category == StylingType.Wheels);
                var moves = truck.GetStatContainer() is var stats && stats.GetStatValue(StatEnum.max_power) > 0 && stats.GetStatValueUI(StatEnum.max_energy) > 0;
                // "hard" here means only that there is no positive soft amount, so a free price
                // would be called so too.
                return $"{(price.price_soft?.amount > 0 ? "soft" : "hard")}, {(isWorn ? "worn" : "bare")}, {(moves ? "moves" : "stands")}";
            case "trailer":
                var trailer = TrailerTemplates.Instance.GetTrailer(id)!;
                // The first quest point serves for any trailer here, as only the skin's presence
                // is asked.
                return $"{trailer.GetMinLevel()}..{trailer.GetMaxLevel()}, {(QuestPointTemplates.Instance.Templates[0].getNeutralSkin(id) != null ? "neutral skin" : "no skin")}";
            case "license": return LicenseTemplates.Instance.GetLicense(id)!.patch.ToString();
            // Exactly one start garage is required; two would answer "none" just as zero does.
            case "garages of": return GaragePointsTemplates.Instance.GaragesOnPatch(id).Count(g => g.is_start_garage) == 1 ? "start garage" : "none";
            default:
                var quests = QuestTemplates.Instance.Templates.Where(q => q.patch_id == id).ToList();
                var ends = quests.All(q => q.HasFinishPoint() && q.start_condition != null);
                var least = id == 3 ? 6 : 12;
                // When the rule isn't met, the real count and flag are returned, so the failed
                // comparison shows what the table holds.
                return quests.Count >= least && ends ? $"{least} or more, all start and end somewhere" : $"{quests.Count}, {ends}";
        }
    }

    [Fact]
    public void A_table_is_saved_anew_with_what_is_worth_keeping()
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-saved").FullName;
        File.Copy(RealTables.Packed + "/deploys/quests", folder + "/quests");
        // A separate object is used instead of Instance, so the filtering doesn't touch the shared
        // table.
        var quests = new QuestTemplates();
        quests.ReSave(folder);
        // The length is checked too, because TrueForAll also holds for an empty array.
        Assert.True(quests.Templates.Length > 0 && Array.TrueForAll(quests.Templates, q => q is { is_enabled: true, patch_id: 1 }));
        var saved = File.ReadAllText(folder + "/quests");
        // Saving a second time must yield the same text, or the file would drift with each run.
        quests.ReSave(folder);
        Assert.Equal(saved, File.ReadAllText(folder + "/quests"));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_tutorials_values_are_read_as_texts_and_numbers()
    {
        // "1.5e1" is 15, so dot and exponent are understood. A text that isn't a number reads as 0
        // and a missing key as an empty text; neither throws.
        var tutorial = new ConfigTutorialTemplates { Templates = [new() { Key = "speed", Value = "1.5e1" }, new() { Key = "name", Value = "Lena" }] };
        Assert.Equal((15, 0, "Lena", ""), (tutorial.GetFloatValue("speed"), tutorial.GetFloatValue("name"), tutorial.GetValue("name"), tutorial.GetValue("other")));
    }

    [Fact]
    public void A_reload_takes_31_frames_and_leaves_nothing_free()
    {
        Loop.Step();
        var reload = TemplateReloader.Reload();
        var frames = 0;
        // The reload only moves on when the loop steps. The limit of 100 turns a stuck reload into
        // a failed assertion instead of an endless test.
        while (!reload.IsCompleted && frames < 100) { Loop.Step(); frames++; }
        Assert.True(reload.IsCompletedSuccessfully, reload.Exception?.ToString());
        // One frame of play is allowed for the step in which completion is noticed.
        Assert.InRange(frames, 31, 32);
        // Prices are checked after the reload because fresh rows need the price rules applied to
        // them again.
        Assert.All(StylingTemplates.Instance.Templates, s => Assert.True(s.price!.GetAmount() > 0));
        Assert.Equal(1, PlayerLevelTemplates.Instance.Templates[0].garage_teleport_price!.price_hard!.amount);
    }

    /// <summary>
    /// Three kinds of damage: an empty file, JSON cut off midway, and well-formed JSON with null
    /// where an id belongs. Each must surface as a TableException naming the table.
    /// </summary>
    [Theory]
    [InlineData("trucks", "")]
    [InlineData("quests", "[{\"id\":")]
    [InlineData("patches", "[{\"id\":null}]")]
    public void A_damaged_table_is_named_and_read_again_once_mended(string table, string text)
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-damaged").FullName;
        Directory.CreateDirectory(folder + "/deploys");
        // The whole folder is copied because the packed one is shared; damaging it there would
        // break other tests.
        foreach (var file in Directory.GetFiles(RealTables.Packed + "/deploys")) File.Copy(file, $"{folder}/deploys/{Path.GetFileName(file)}");
        File.WriteAllText($"{folder}/deploys/{table}", text);
        RealTables.Use(folder);
        // Kept as a function so that Instance is first touched inside Assert.Throws and again
        // after the mending.
        object Touch() => table switch { "trucks" => TruckTemplates.Instance, "quests" => QuestTemplates.Instance, _ => PatchTemplates.Instance };
        Assert.Equal(table, Assert.Throws<TableException>(Touch).Table);
        // Only the file is replaced, with no new call of Use. The second Touch therefore proves
        // that a failed load isn't remembered.
        File.Copy($"{RealTables.Packed}/deploys/{table}", $"{folder}/deploys/{table}", true);
        Assert.NotNull(Touch());
    }

    [Theory]
    [InlineData(0, "FF0D0D")]
    [InlineData(1, "CC2929")]
    [InlineData(3, "E67E7E")]
    [InlineData(5, "FF490D")]
    [InlineData(60, "0DFFFF")]
    [InlineData(119, "FFCCD9")]
    [InlineData(127, "B7A58C")]
    public void Paints_have_their_colours(int index, string hex) => Assert.Equal(hex, TruckPaintCatalog.ColorHex(index));

    [Fact]
    public void Prices_of_recovery_grow_with_what_is_missing()
    {
        // The price is for 4 units and 6 are missing: 10 * 6 / 4 = 15. With 1 missing, 2.5 becomes
        // 3.
        Assert.Equal(15, PurchasePricePolicy.RecoveryPrice(Price.Hard(10), 4, 6)!.price_hard!.amount);
        Assert.Equal(3, PurchasePricePolicy.RecoveryPrice(Price.Hard(10), 4, 1)!.price_hard!.amount);
        // Even a free price costs at least 1 soft to recover, while nothing missing gives null,
        // not a price of zero.
        Assert.Equal(1, PurchasePricePolicy.RecoveryPrice(new Price { price_free = new() }, 4, 1)!.price_soft!.amount);
        Assert.Null(PurchasePricePolicy.RecoveryPrice(Price.Hard(10), 4, 0));
        // Nine times int.MaxValue doesn't fit an int; the result stays at the maximum instead of
        // turning negative.
        Assert.Equal(int.MaxValue, PurchasePricePolicy.RecoveryPrice(Price.Soft(int.MaxValue), 1, 9)!.price_soft!.amount);
    }

    [Fact]
    public void What_is_on_sale_gets_a_price_and_the_premium_edition_opens_it()
    {
        var trucks = TruckTemplates.Instance.Templates;
        (trucks[0].price, trucks[1].price, trucks[2].price) = (Price.Soft(500), Price.Hard(30), new Price { price_free = new(), price_soft = new() { amount = 900 } });
        // The remaining trucks get a dear price so that the real table's amounts play no part in
        // the result.
        foreach (var other in trucks[3..]) other.price = Price.Soft(900);
        var goods = RecoveryPointsGoodTemplates.Instance.Templates = [new() { resource_id = 1, price = Price.Hard(5) }, new() { resource_id = 1 }, new() { resource_id = 2 }, new() { resource_id = 2 }];
        PurchasePricePolicy.ApplyTemplates();
        // The third truck is marked free and comes out at 500, the lowest soft price here; its own
        // 900 is dropped.
        Assert.Equal([500, 30, 500, 900], trucks.Take(4).Select(t => t.price!.GetAmount()));
        // A good without a price takes the 5 of its neighbour with the same resource. Resource 2
        // has no priced neighbour and ends at 10.
        Assert.Equal([5, 5, 10, 10], goods.Select(g => g.price!.price_hard!.amount));

        PremiumContentPolicy.ApplyTemplates();
        // Makes sure a purchasable item is enabled in the ordinary edition, or the check after the
        // switch would prove nothing.
        Assert.Contains(BankTemplates.Instance.Templates.SelectMany(b => b.bank_items), i => i.is_enabled && i.IsIAP);
        BuildSettings.Get.markets.market = TargetMarket.GOOGLE_PREMIUM;
        PremiumContentPolicy.ApplyTemplates();
        Assert.DoesNotContain(BankTemplates.Instance.Templates.SelectMany(b => b.bank_items), i => i.is_enabled && (i.IsIAP || i.IsADS));
        Assert.All(PremiumContentPolicy.ReleasedTrucks(), t => Assert.Equal(0, t.player_level_required));
    }

    [Fact]
    public void Stats_add_up_inside_their_bounds()
    {
        StatsTemplates.Instance.Templates = [new() { id = StatEnum.max_power, stat_min = 0, stat_max = 1000, ui_min = 20, ui_max = 100 }];
        static StatBonusTemplate Bonus(float value, float shown) => new() { stat = (int)StatEnum.max_power, stat_bonus = value, ui_bonus = shown };
        var truck = new TruckTemplate { truck_stats = [Bonus(150, 60), Bonus(0, 10), new() { stat = 12, stat_bonus = 5 }] };
        (float, float) Of(IStatContainer stats) => (stats.GetStatValue(StatEnum.max_power), stats.GetStatValueUI(StatEnum.max_power));
        // Power is 150 + 0, and the bonus for stat 12 doesn't leak in. The shown value is 60 + 10
        // less the ui_min of 20, so 50.
        Assert.Equal((150, 50), Of(truck.GetStatContainer()));

        var upgrade = new TruckImprovementTemplate { stats = new() { stat_list = [Bonus(900, 70)] } };
        var owned = new PlayerTruckInfo(truck, new TruckInfo());
        owned.Improvements.Add(1, new(upgrade, 0));
        // 150 + 900 would be 1050 and is held at stat_max 1000; the shown value likewise stops at
        // ui_max 100.
        Assert.Equal((1000, 100), Of(owned.GetStatContainer()));
        // Starts from the capped 1000, not from 1050, and isn't capped again. A stat with no bonus
        // and no bounds reads as 0.
        Assert.Equal(1500, owned.GetStatContainer().IncreaseStat(StatEnum.max_power, 500));
        Assert.Equal(0, owned.GetStatContainer().GetStatValue(StatEnum.Fuel));
    }

    [Fact]
    public void Conditions_share_one_count_from_finish_to_fail()
    {
        var quest = new QuestTemplate
        {
            quest_finish_conditions = [new() { condition = new() { quest_condition_player_level = new() } }, new() { condition = new() { quest_condition_visit_waypoints_strict_order = [new(), new(), new()] } }],
            quest_fail_conditions = [new() { condition = new() { quest_condition_timer_expire = new() } }],
            quest_availability_conditions = [new() { condition = new() { quest_condition_license = new() } }],
        };
        ConditionVariables.Number(quest);
        // The player level condition uses up 0, each waypoint of the ordered list takes a number
        // of its own, and the fail condition goes on with 4. Availability conditions stay outside
        // this count.
        Assert.Equal([1, 2, 3], quest.quest_finish_conditions[1].condition!.quest_condition_visit_waypoints_strict_order!.Select(c => c.VarNumber));
        Assert.Equal(4, quest.quest_fail_conditions[0].condition!.quest_condition_timer_expire!.VarNumber);
        Assert.Equal(0, quest.quest_availability_conditions[0].condition!.quest_condition_license!.VarNumber);
        // Values are two bytes, high byte first: the one at index 1 is 1 * 256 + 44 = 300. If its
        // second byte is missing, 0 is read instead of past the end.
        Assert.Equal(300, ConditionVariables.Read([0, 5, 1, 0x2C], 1));
        Assert.Equal(0, ConditionVariables.Read([0, 5, 1], 1));
    }

    [Fact]
    public void Level_progress_fills_and_turns_over()
    {
        var levels = PlayerLevelTemplates.Instance;
        levels.Templates = [new() { level = 1 }, new() { level = 2, experience = 100 }, new() { level = 3, experience = 250 }];
        // 130 lies 30 above the 100 of level 2, out of the 150 up to level 3; as a share that is
        // 0.2.
        Assert.Equal("30/150", levels.GetLevelProgress(130).GetString());
        Assert.Equal(0.2f, levels.GetLevelProgress(130).GetClamped01(), 5);
        // Beyond the last level the range of the step before stays in use, so 400 - 100 gives 300
        // of 150. The text isn't clamped, unlike GetClamped01.
        Assert.Equal("300/150", levels.GetLevelProgress(400).GetString());
        // Reaching the threshold exactly already counts as the new level.
        Assert.Equal(2, levels.GetLevelProgress(100).level);
    }

    [Fact]
    public void Weights_have_exactly_their_share()
    {
        QuestTrailerArray[] entries = [new() { weight = 1, trailer_id = 1 }, new() { weight = 0, trailer_id = 2 }, new() { weight = 2, trailer_id = 3 }];
        // The weights sum to 3: draw 0 hits the first entry, 1 and 2 the third, and weight 0 is
        // never hit.
        Assert.Equal([1, 3, 3], Enumerable.Range(0, 3).Select(r => Weighted.Draw(entries, e => e.weight, _ => r)!.trailer_id));
    }
}
