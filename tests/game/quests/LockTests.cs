/*
 * Checks the panels that name what still bars a delivery, be it trailer, licence or truck, and let
 * the player get it. The tests set the player up on the emulated server, show a condition, press
 * the panel's buttons and send pings so that the answers come through. Wait has to stand between
 * presses that are meant separately, since a quick second press counts as part of a double click.
 */
using Haulvane.Content.Screens;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests.Emulator;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.Quests;

public class LockTests : EmulatorFixture
{
    [Fact]
    public void A_trailer_of_the_third_level_is_bought_with_exactly_its_price_and_only_when_asked()
    {
        EnterGame();
        // Experience alone doesn't raise the level, so it is calculated right afterwards; the
        // purchases below depend on it.
        Player.setExperience(1_000_000);
        EmuServices.Experience.calculateLevelFromExp(Player);
        var trailer = Panels()._blockTrailer!;
        Assert.Equal(2500, trailer.SetCondition(new() { trailer_id = 2, trailer_level = 3 })!.price!.GetAmount());
        trailer.Show();
        // The account on the server and the balance shown in the game are separate, so the packet
        // tells the game what was set here.
        Player.account.CurrencySoft = 2500;
        EmuPackets.SM_CHANGE_SOFT(2500);
        Send(new CM_PING());

        // The first level comes from elsewhere: nobody has pressed yet.
        Send(new CM_TRAILER_BUY(2, 1));
        for (var i = 0; i < 5; i++) Send(new CM_PING());
        Wait();
        // The first level took 500 of the 2500. The trailer stays at level 1 although the panel is
        // open and the money would do for more.
        Assert.Equal((1, 2000), (PlayerTrailerList.GetTrailer(2)!.Level.Value, Player.account.CurrencySoft));
        trailer.ClickBtnBuy();
        for (var i = 0; i < 5; i++) Send(new CM_PING());
        // One press buys the two missing levels for the remaining 2000, so the price named at the
        // start was exactly enough.
        Assert.Equal((3, 0), (PlayerTrailerList.GetTrailer(2)!.Level.Value, Player.account.CurrencySoft));
    }

    [Fact]
    public void What_is_missing_is_named_one_after_the_other_and_a_truck_of_ones_own_is_driven()
    {
        const int coulee = 3, tank = 2;
        EnterGame();
        Player.setExperience(1_000_000);
        EmuServices.Experience.calculateLevelFromExp(Player);
        Player.account.CurrencySoft = 100_000;
        EmuPackets.SM_CHANGE_SOFT(100_000);
        Send(new CM_TRUCK_BUY(coulee));
        var (panels, quest, closed) = (Panels(), new Game.Quests.QuestState(new(), QuestTemplates.Instance.GetQuestTemplate(1012)!), 0);
        // Plays the part of the journal: after each closing it names the next obstacle, here a
        // truck of level 3.
        panels.Closed = again =>
        {
            closed++;
            panels.Show(again, new QuestConditionsTruckLevelActiveTruck { min_level = 3 });
        };

        panels.Show(quest, new QuestConditionLicense { license_id = tank });
        Wait();
        panels._blockLicense!.ClickBtnBuy();
        for (var i = 0; i < 3; i++) Send(new CM_PING());
        // The server's news of other deliveries take no confirmation away, and a double click only buys.
        panels.Show(quest, new QuestConditionsTruckTrailer { trailer_id = 3, trailer_level = 1 });
        // Comes straight after the buying press, so it counts as its second half: nothing closes,
        // and the licence panel stays busy.
        panels.ClickClose();
        Assert.Equal((0, true), (closed, panels._blockLicense.IsBusy));
        Wait();
        panels.ClickClose();

        var truck = panels._blockTruck!;
        // The truck was bought above but isn't the active one, so the panel offers to drive it
        // instead of selling it.
        Assert.Equal((1, true, false), (closed, truck._btnDrive!.Object.Active, truck._btnBuy!.Object.Active));
        Wait();
        truck.ClickDrive();
        for (var i = 0; i < 3; i++) Send(new CM_PING());
        Assert.Equal((coulee, 2), (Player.activeTruckId, closed));
    }

    /// <summary>A licence for 300 is of no use as long as its trailer isn't sold.</summary>
    [Fact]
    public void What_money_cannot_buy_yet_is_named_first()
    {
        EnterGame();
        var quest = new Game.Quests.QuestState(new(), QuestTemplates.Instance.GetQuestTemplate(1012)!);
        // At level 3 the trailer can't be bought yet and is named before the licence. From level 4
        // on the licence comes first.
        Profile.Level.Value = 3;
        Assert.IsType<QuestConditionsTruckTrailer>(DeliveryLock.First(quest));
        Profile.Level.Value = 4;
        Assert.IsType<QuestConditionLicense>(DeliveryLock.First(quest));
    }

    /// <summary>Or the player would find himself in the new truck, and on the way to a delivery that he never took.</summary>
    [Fact]
    public void A_truck_bought_in_the_garage_is_none_of_a_closed_journals_business()
    {
        const int plover = 10;
        EnterGame();
        Player.setExperience(1_000_000);
        EmuServices.Experience.calculateLevelFromExp(Player);
        Player.account.CurrencySoft = 100_000;
        var journal = JournalScreen.Make(new(), new(), null!).GetInChildren<PanelMissionJournal>(true)!;
        journal.Show();
        // The block inside the journal waits for a truck of level 2 when the journal is hidden, so
        // the purchase below would fit its condition.
        journal._panelBlock!.Show(new(new(), QuestTemplates.Instance.GetQuestTemplate(1013)!), new QuestConditionsTruckLevelActiveTruck { min_level = 2 });
        journal.Hide();
        Send(new CM_TRUCK_BUY(plover));
        for (var i = 0; i < 3; i++) Send(new CM_PING());
        Assert.True(Player.trucksStorage.contains(plover));
        Assert.Equal(1, Player.activeTruckId);
    }

    /// <summary>Until a press is no second half of a double click any more.</summary>
    private static void Wait() { for (var i = 0; i < 5; i++) Loop.Step(0.1f); }

    /// <summary>
    /// The panels are built under a canvas before Wire connects them and returns the component that
    /// the tests press.
    /// </summary>
    private static PanelMissionBlock Panels()
    {
        var panels = LockPanels.Make();
        new ScreenCanvas { Children = [panels] }.Build(null);
        return LockPanels.Wire(panels);
    }
}
