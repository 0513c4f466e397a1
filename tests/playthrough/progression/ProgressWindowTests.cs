/*
 * Clicks through the windows that reward the player, in the garage and on the road, and compares
 * the balance before and after each step. Gifts, bonus, level, licence and delivery are prepared
 * through the emulator's services on ServerEmulator.Player, while the checks read the client's
 * Balance, Profile and PlayerLicense, so every result has passed from one side to the other. The
 * balance is read anew before each payment, because earlier steps have changed it. The last test
 * also restarts the world, to show that a finished delivery waits for its reward.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Garage;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Quests;
using Haulvane.Protocol;

namespace Haulvane.Playthrough.Progression;

/// <summary>Everything that makes a player come back, opened and used by clicks. Each thing is paid once, however often one presses.</summary>
public sealed class ProgressWindowTests
{
    /// <summary>
    /// The steps build on each other: every window has to be closed before the next key on the
    /// garage's bar can be clicked.
    /// </summary>
    [Fact]
    public void The_garage_offers_gifts_goods_and_news()
    {
        using var driver = new InputDriver().StartGame(inGarage: true);
        driver.WaitFor(() => Objects.Find<LobbyController>() is { IsGarageActive: true } && !CanvasLoading.IsVisible, "the garage", 90);
        driver.WaitFor(() => driver.Find("Gifts/Day 1") != null, "today's gift", 20);
        driver.Run(1);
        driver.Picture("progress 1 gift");
        // Read while the gift is still on show. Escape closes the window and must count as taking
        // it: 200 more, and no gift available afterwards.
        var money = Balance.Soft.Value;
        driver.Press(Key.Escape);
        driver.WaitFor(() => CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.LOBBY_MAIN, "the end of the gifts");
        Assert.Equal((money + 200, false), (Balance.Soft.Value, PlayerDailyGifts.IsAvailable));
        driver.Run(1);
        driver.Picture("progress 2 garage");

        var player = ServerEmulator.Player!;
        // Raises the online time on the server, so that a step of the bonus can be taken without
        // waiting for it.
        OnlineTimeService.changeOnlineTime(player, 5, 5);
        driver.Run(0.5f);
        driver.Click("BonusKey/Bonus");
        driver.Run(0.5f);
        driver.Picture("progress 3 bonus");
        money = Balance.Soft.Value;
        // Two presses and an immediate close may bring 100 once, not 200 and not nothing. The
        // three seconds that follow leave time for a late second payment to show.
        driver.Click("Steps/Step(Clone)");
        driver.Click("Steps/Step(Clone)");
        // Whoever closes at once has taken it too.
        driver.Click("Online bonus/Close");
        driver.Run(3);
        Assert.Equal(money + 100, Balance.Soft.Value);

        // The purchase is checked against an absolute amount of gold, 2 left after 7 were added,
        // so a change to the gold a new player owns would change this number too. The second press
        // on "Buy" must add nothing to the 1000.
        EmuServices.Currency.increase(player, Game.Emulator.CurrencyType.HARD, 7);
        driver.Click("Gold/Add");
        driver.Run(0.5f);
        driver.Picture("progress 4 bank");
        driver.Click("Tabs/Slot_2");
        money = Balance.Soft.Value;
        driver.Click("Slot_1/Buy/Currency");
        driver.Click("Slot_1/Buy/Currency");
        driver.Run(1);
        Assert.Equal((money + 1000, 2), (Balance.Soft.Value, Balance.Hard.Value));
        driver.WaitFor(() => driver.Find("Bank/Close") != null, "the bank");
        driver.Click("Bank/Close");

        driver.Click("ItemsScaler/news");
        driver.Run(0.5f);
        driver.Picture("progress 5 news");
        driver.Click("News/Close");
        driver.Click("ItemsScaler/licence");
        driver.Run(0.5f);
        driver.Picture("progress 6 licences");
        driver.Click("Licence office/Close");

        // Out of the bonus, which leaves only this key on the bar.
        driver.Click("BonusKey/Bonus");
        driver.Click("ItemsScaler/LevelBadge");
        driver.Click("Profile/Content/Edit");
        // The name holds markup on purpose: it must be stored letter for letter, neither stripped
        // nor escaped.
        driver.Type("Wanda <b>");
        driver.Click("Editor/Accept");
        driver.Run(0.5f);
        Assert.Equal("Wanda <b>", Profile.Name.Value);
        driver.Picture("progress 7 profile");
        driver.Click("Profile/Close");
        driver.WaitFor(() => CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.LOBBY_MAIN, "the garage again");
        driver.PointAt("ItemsScaler/settings", 5);
    }

    /// <summary>
    /// The level is earned through the emulator, so the window opens by itself while driving. It
    /// must give the road back with time running before the licence office is opened.
    /// </summary>
    [Fact]
    public void A_new_level_opens_on_the_road_and_a_licence_is_bought_there()
    {
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 120);
        driver.Run(1);
        EmuServices.Experience.addExperience(ServerEmulator.Player!, 140);
        driver.WaitFor(() => driver.Find("LevelUp/Take left") != null, "the new level");
        driver.Run(2.5f);
        driver.Picture("progress 8 level");
        // Read with the window already open, so the 300 are what the advert adds and not the
        // level's own reward, if that has been paid by then.
        var money = Balance.Soft.Value;
        driver.Click("LevelUp/Advert");
        driver.Run(1);
        Assert.Equal(money + 300, Balance.Soft.Value);
        driver.Picture("progress 9 level with advert");
        driver.Press(Key.Escape);
        driver.Run(1);
        Assert.Equal((CurrentWindow.WindowType.ROAD, 1), (CurrentWindow.ActiveWindowType.Value, Time.Scale));

        UIHooks.OpenLicenses!();
        money = Balance.Soft.Value;
        // The licence costs 300, and the same check demands that it is owned, so neither a free
        // licence nor a lost payment passes.
        driver.Click("Slot_2/Buy");
        driver.Run(0.5f);
        Assert.Equal((money - 300, true), (Balance.Soft.Value, PlayerLicense.HasLicenses(2)));
        driver.Picture("progress 10 licence");
        driver.Click("Licence office/Close");
    }
    /// <summary>The game ends between the arrival and the press on the key that takes the reward.</summary>
    [Fact]
    public void A_delivery_that_has_arrived_is_paid_after_a_restart()
    {
        const int quest = 1001;
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 120);
        // The quest is set to Completed without being driven, then saved, because the restart has
        // to find it in the stored player.
        EmuServices.Quests.changeQuestStatus(ServerEmulator.Player!, quest, QuestStatusEnum.Completed, PersistentState.NEW);
        PlayerService.save(ServerEmulator.Player);
        SceneLoader.instance.LoadStartScreen();
        // First the loading screen must appear, then vanish. Without the first wait the second
        // would be met at once by the old world.
        driver.WaitFor(() => CanvasLoading.IsVisible, "the start");
        driver.WaitFor(() => !CanvasLoading.IsVisible, "the world", 120);
        driver.WaitFor(() => Objects.Find<QuestNavigation>()!.PathWaypoints.Length > 0, "the way to the reward", 20);
        driver.Run(1);
        driver.Picture("progress 11 the way to the reward");
        // Whoever drives on without it is led back, also when he has chosen a place in another world.
        var end = QuestsData.GetQuestState(quest)!.GetNotVisitFinishPoints()![0];
        // At the reward the way has done its work, so no target remains. A target in world 2 is
        // then set by hand, and placing the truck at -20 from the end must replace it with the end
        // again.
        Steps.Place(driver, end, 0);
        Assert.Null(QuestNavigation.WorldPointTarget);
        Objects.Find<QuestNavigation>()!.SetWorldPointTarget(RecoveryPointsTemplates.Instance.Templates.First(p => p.patch_id == 2));
        Steps.Place(driver, end, -20);
        driver.WaitFor(() => end.IsSamePlace(QuestNavigation.WorldPointTarget), "the way back");
        Steps.Place(driver, end, 0);
        driver.Click("TakeEnd/Slide/Button");
        driver.Run(4);
        driver.Click("Menu/Skip");
        driver.Run(3);
        // The reward's window is open here and unpaid. Escape must pay the 200 as its own key
        // would, and move the quest to Rewarded.
        var money = Balance.Soft.Value;
        driver.Press(Key.Escape);
        driver.Run(1);
        driver.Picture("progress 12 paid");
        Assert.Equal((money + 200, QuestStatusEnum.Rewarded), (Balance.Soft.Value, QuestsData.GetStatus(quest)));
    }
}
