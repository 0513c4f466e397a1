using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Data;

/// <summary>The real tables, packed once and read as the game reads them.</summary>
public sealed class RealTables : IDisposable
{
    private static readonly Lazy<string> packed = new(() =>
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-tables").FullName;
        TablePacker.Write(ContentFolder(), Path.Combine(folder, "deploys"));
        return folder;
    });

    public RealTables() => Use(packed.Value);

    public static string Packed => packed.Value;

    public static void Use(string packagedFolder)
    {
        BuildSettings.Reset();
        BuildSettings.Get.EmulatorOffline = true;
        Folders.Packaged = packagedFolder;
        TableReset.All();
    }

    public void Dispose() => TableReset.All();

    private static string ContentFolder()
    {
        for (var d = new DirectoryInfo(AppContext.BaseDirectory); d != null; d = d.Parent)
            if (Directory.Exists(Path.Combine(d.FullName, "content", "tables"))) return Path.Combine(d.FullName, "content");
        throw new DirectoryNotFoundException("content/tables");
    }
}

public class TablesTests : IClassFixture<RealTables>
{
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
        Assert.Equal(WeatherType.Clear, ConfigEnvironmentTemplates.Instance.GetTemplate(1)!.GetWeather(WeatherType.Rainy, _ => 49));
        Assert.Equal(WeatherType.Overcast, ConfigEnvironmentTemplates.Instance.GetTemplate(1)!.GetWeather(WeatherType.Rainy, _ => 50));
        Assert.All(QuestTemplates.Instance.Templates, q => Assert.True(q.HasFinishPoint() && QuestRewardPolicy.BaseRewards(q).Length > 0, $"quest {q.id}"));
        Assert.Equal(1800, ConfigClientCommon.Instance.GameStartTimeOut);
        Assert.NotEmpty(StylingTemplates.Instance.GetTemplateInCategory(103, truck.id));
        Assert.Equal(512, StylingTemplates.Instance.Templates.Count(t => t.truck_id == truck.id && t.id >= TruckPaintCatalog.FirstId));
    }

    [Fact]
    public void A_reload_takes_31_frames_and_leaves_nothing_free()
    {
        Loop.Step();
        var reload = TemplateReloader.Reload();
        var frames = 0;
        while (!reload.IsCompleted && frames < 100) { Loop.Step(); frames++; }
        Assert.True(reload.IsCompletedSuccessfully, reload.Exception?.ToString());
        Assert.InRange(frames, 31, 32);
        Assert.All(StylingTemplates.Instance.Templates, s => Assert.True(s.price!.GetAmount() > 0));
        Assert.Equal(1, PlayerLevelTemplates.Instance.Templates[0].garage_teleport_price!.price_hard!.amount);
    }

    [Theory]
    [InlineData("trucks", "")]
    [InlineData("quests", "[{\"id\":")]
    [InlineData("patches", "[{\"id\":null}]")]
    public void A_damaged_table_is_named_and_read_again_once_mended(string table, string text)
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-damaged").FullName;
        Directory.CreateDirectory(folder + "/deploys");
        foreach (var file in Directory.GetFiles(RealTables.Packed + "/deploys")) File.Copy(file, $"{folder}/deploys/{Path.GetFileName(file)}");
        File.WriteAllText($"{folder}/deploys/{table}", text);
        RealTables.Use(folder);
        object Touch() => table switch { "trucks" => TruckTemplates.Instance, "quests" => QuestTemplates.Instance, _ => PatchTemplates.Instance };
        Assert.Equal(table, Assert.Throws<TableException>(Touch).Table);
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
        Assert.Equal(15, PurchasePricePolicy.RecoveryPrice(Price.Hard(10), 4, 6)!.price_hard!.amount);
        Assert.Equal(3, PurchasePricePolicy.RecoveryPrice(Price.Hard(10), 4, 1)!.price_hard!.amount);
        Assert.Equal(1, PurchasePricePolicy.RecoveryPrice(new Price { price_free = new() }, 4, 1)!.price_soft!.amount);
        Assert.Null(PurchasePricePolicy.RecoveryPrice(Price.Hard(10), 4, 0));
        Assert.Equal(int.MaxValue, PurchasePricePolicy.RecoveryPrice(Price.Soft(int.MaxValue), 1, 9)!.price_soft!.amount);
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
        Assert.Equal([1, 2, 3], quest.quest_finish_conditions[1].condition!.quest_condition_visit_waypoints_strict_order!.Select(c => c.VarNumber));
        Assert.Equal(4, quest.quest_fail_conditions[0].condition!.quest_condition_timer_expire!.VarNumber);
        Assert.Equal(0, quest.quest_availability_conditions[0].condition!.quest_condition_license!.VarNumber);
        Assert.Equal(300, ConditionVariables.Read([0, 5, 1, 0x2C], 1));
        Assert.Equal(0, ConditionVariables.Read([0, 5, 1], 1));
    }

    [Fact]
    public void Level_progress_fills_and_turns_over()
    {
        var levels = PlayerLevelTemplates.Instance;
        levels.Templates = [new() { level = 1 }, new() { level = 2, experience = 100 }, new() { level = 3, experience = 250 }];
        Assert.Equal("30/150", levels.GetLevelProgress(130).GetString());
        Assert.Equal(0.2f, levels.GetLevelProgress(130).GetClamped01(), 5);
        Assert.Equal("300/150", levels.GetLevelProgress(400).GetString());
        Assert.Equal(2, levels.GetLevelProgress(100).level);
    }

    [Fact]
    public void Weights_have_exactly_their_share()
    {
        QuestTrailerArray[] entries = [new() { weight = 1, trailer_id = 1 }, new() { weight = 0, trailer_id = 2 }, new() { weight = 2, trailer_id = 3 }];
        Assert.Equal([1, 3, 3], Enumerable.Range(0, 3).Select(r => Weighted.Draw(entries, e => e.weight, _ => r)!.trailer_id));
    }
}
