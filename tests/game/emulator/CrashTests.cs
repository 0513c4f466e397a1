using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Emulator;

/// <summary>
/// The player presses, and the game ends at the worst moment. When it starts again he has the reward and has paid for it, or neither;
/// what he saw arrive is there; and what comes once can't be had twice.
/// </summary>
public sealed class CrashTests : EmulatorFixture
{
    private const int Quest = 1001, Meal = 2, Table = 14, MaxStrength = 100;

    /// <summary>Killed before the answer has come, killed after it, closed in order.</summary>
    public enum End { Pressed, Answered, Closed }

    /// <param name="Refreshes">What the window that sends it adds to the driver's strength by itself.</param>
    private sealed record Trade(Func<CM_Packet> Press, bool IsOnce, float Refreshes = 0);

    private static readonly Dictionary<string, Trade> trades = new()
    {
        ["the gift of the day"] = new(() => new CM_GET_DAILY_GIFT(), true),
        ["money for minutes online"] = new(() => new CM_GET_DAILY_ONLINE_REWARD(5), true),
        ["gold for minutes online"] = new(() => new CM_GET_DAILY_ONLINE_REWARD(30), true),
        ["a delivery that brings a level"] = new(() => new CM_QUEST_FINISH(Quest, false, 1), true),
        ["a level's reward for an advert"] = new(() => new CM_GET_ADS_PLAYER_LEVEL_REWARD(3), true),
        ["gold for following"] = new(() => new CM_EVENT_CALL(EventsIds.VKFirstOpenRewardId), true),
        ["money from the bank"] = new(() => new CM_BANK_BUY(2, 1), false),
        ["supplies from the bank"] = new(() => new CM_BANK_BUY(11, 1), false),
        ["gold for real money"] = new(() => new CM_BANK_BUY(1, 1), false),
        ["a truck on offer"] = new(() => new CM_BANK_BUY(4, 1), true),
        ["a truck from the shop"] = new(() => new CM_TRUCK_BUY(10), true),
        ["a licence"] = new(() => new CM_LICENSE_BUY(2), true),
        ["a meal from the supplies"] = new(() => new CM_ITEM_USE(Meal), false, 40),
        ["a meal for money"] = new(() => new CM_RECOVERY_POINT_USE(-1, Table, 0, 0), false, MaxStrength),
    };

    public static TheoryData<string, End> Ends
    {
        get
        {
            var ends = new TheoryData<string, End>();
            foreach (var trade in trades.Keys)
                foreach (var end in Enum.GetValues<End>()) ends.Add(trade, end);
            return ends;
        }
    }

    [Theory]
    [MemberData(nameof(Ends))]
    public void A_reward_and_its_price_come_through_together_and_once(string name, End end)
    {
        var trade = trades[name];
        Play();
        Prepare();
        var before = Holdings();
        var disk = Disk();
        Press(trade);
        Answers();
        var seen = Holdings();
        Assert.NotEqual(before, seen);

        Restart(disk);
        Assert.Equal(before, Holdings());
        Press(trade);
        if (end == End.Closed) Platform.Quit();
        if (end != End.Pressed) Answers();
        Restart(Disk());
        if (end == End.Pressed && Holdings() == before)
        {
            // Lost together, and so still to be had.
            Press(trade);
            Answers();
        }
        Assert.Equal(seen, Holdings());

        if (!trade.IsOnce) return;
        Press(trade);
        Answers();
        Assert.Equal(seen, Holdings());
    }

    /// <summary>Everything is ready to be taken, and the player is tired.</summary>
    private void Prepare()
    {
        var player = Player;
        (player.account.CurrencySoft, player.account.CurrencyHard) = (5000, 100);
        foreach (var minutes in new[] { 5, 15, 30 }) OnlineTimeService.changeOnlineTime(player, minutes, minutes);
        EmuServices.Items.increaseItemCount(player, Meal, 3);
        EmuServices.Quests.changeQuestStatus(player, Quest, QuestStatusEnum.Completed, PersistentState.NEW);
        // The fourth level lets the driver rest.
        EmuServices.Experience.addExperience(player, PlayerLevelTemplates.Instance.GetLevel(4)!.experience - 1);
        Answers();
        PlayerResourceData.EnergyResource!.SetValueClamped(10);
        Send(new CM_CHANGE_NAME("Vera"));
    }

    private static void Press(Trade trade)
    {
        SocketControllerGame.Get.Send(trade.Press());
        if (trade.Refreshes > 0) PlayerResourceData.EnergyResource!.Add(trade.Refreshes, true, true);
    }

    private static void Answers()
    {
        for (var frame = 0; frame < 3; frame++) Loop.Step();
    }

    /// <summary>What there is to lose.</summary>
    private static string Holdings() => $"""
        money {Player.account.CurrencySoft}, gold {Player.account.CurrencyHard}, experience {Player.experience}, level {Player.level}, strength {PlayerResourceData.EnergyResource!.Value.Value}
        supplies {string.Join(" ", Player.inventory.getItems().Select(i => i.getItemInfo()))}
        trucks {string.Join(" ", Player.trucksStorage.getList().Select(t => t.getId()))}, licences {string.Join(" ", Player.licenseStorage.getList().Select(l => l.getId()))}
        """;

    private void Play()
    {
        PlayerKeeper.Install();
        EnterGame();
        PlayerResourceData.EnergyResource = new(MaxStrength);
        // The window of the new level gives the rest.
        Events.instance.AddListener<OpenLevelUp>(_ =>
        {
            foreach (var row in Profile.GetCurrentLevelRewards() ?? [])
                if (row.reward?.item_energy is { } rest) PlayerResourceData.EnergyResource.Add(rest.amount, true, true);
        });
    }

    /// <summary>What a kill would leave: the writer gets its few milliseconds, nothing else is asked to save.</summary>
    private Dictionary<string, byte[]> Disk()
    {
        DAOHelper.Finish();
        return Directory.GetFiles(Folder, "*", SearchOption.AllDirectories).ToDictionary(f => f, File.ReadAllBytes);
    }

    private void Restart(Dictionary<string, byte[]> disk)
    {
        Services.ResetAll();
        Directory.Delete(Folder, recursive: true);
        foreach (var (path, bytes) in disk)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, bytes);
        }
        Start();
        Play();
    }
}
