/*
 * Buys trucks, trailers, looks and engine upgrades through the windows of the garage and checks
 * both the emulator's player and what the client shows. The constructor prepares a rich player of
 * level 12 on the road; Open then leads to a page, and Upgrade, Press and Give stand for the usual
 * actions. Purchases are answered some frames later, so a check comes after TestRoad.Run.
 * Installations end by Clock.Pass, which moves the clock without running frames.
 */
using Haulvane.Content.Garage;
using Haulvane.Content.Screens;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Garage;
using Haulvane.Game.Net;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests.Emulator;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Tests.Garage;

/// <summary>The garage with its shops beside a road, and the emulator behind the counter.</summary>
public sealed class PurchaseTests : EmulatorFixture
{
    /// <summary>
    /// Trucks, trailers and details are numbered separately: Fjord and Flatbed are both 2, Finch
    /// and Engine both 1. Finch is the truck the player begins with.
    /// </summary>
    private const int Finch = 1, Plover = 10, Fjord = 2, Flatbed = 2, Tipper = 4, Engine = 1;

    /// <summary>
    /// What the shop last reported as unaffordable, written by the hook in the constructor as
    /// currency and place.
    /// </summary>
    private string asked = "";

    public PurchaseTests()
    {
        EnterGame();
        // Has to precede the scenes, or the tests would not begin on the road.
        LobbyController.StartsInGarage = false;
        TestRoad.Enter(package: TestScreens.Packed, beside: () => [.. GarageScene.Make(), .. GarageScreens.Make(), .. ShopScreens.Make()]);
        Pause.AddListener();
        UIHooks.ShowInsufficientFunds = (type, from) => asked = $"{type} {from}";
        Player.setExperience(PlayerLevelTemplates.Instance.GetLevel(12)!.experience);
        Player.setLevel(12);
        // The two calls above change the emulator's player; this packet tells the client about it.
        Game.Emulator.EmuPackets.SM_PLAYER_INFO(Player);
        // The expected balances below are reckoned from this sum.
        Give(soft: 100000);
    }

    private static UIShopWindow Shop => Objects.Find<UIShopController>()!.uiShopWindow!;
    private static UIImprovementsController Improvements => Objects.Find<UIImprovementsController>()!;
    private static PlayerTruckInfo Truck => PlayerTrucksList.GetActiveTruck()!;

    [Fact]
    public void The_staff_read_of_each_level_of_a_trailer()
    {
        var lines = new List<string>();
        Game.UI.Admin.GameEvent.onAddNewEvent += (line, _, _) => lines.Add(line);
        Open(WindowType.SHOP_TRAILER);
        Shop.TrailerWindow!.SelectTrailerForce(Flatbed);
        for (var level = 1; level <= 2; level++)
        {
            // The same key buys the trailer at level 1 and raises it to level 2 the next time.
            // Each must add one line and no more.
            Shop.TrailerWindow.BuySelectTrailer();
            TestRoad.Run(0.2f);
            Assert.Equal((level, level), (PlayerTrailerList.GetTrailer(Flatbed)!.Level.Value, lines.Count));
        }
    }

    [Fact]
    public void The_owner_of_a_trailer_reads_when_its_next_upgrade_comes_and_not_right_after_buying()
    {
        // Lowers the level known to the client, so that the next upgrade is still out of reach.
        Profile.Level.Value = 3;
        Open(WindowType.SHOP_TRAILER);
        var trailers = Shop.TrailerWindow!;
        trailers.SelectTrailerForce(Flatbed);
        trailers.BuySelectTrailer();
        TestRoad.Run(3);
        // Right after the purchase the notice stays away, even three seconds later. Selecting the
        // trailer again brings it up.
        Assert.Equal((1, false), (PlayerTrailerList.GetTrailer(Flatbed)!.Level.Value, trailers.uiBlockWindow!.Object.Active));
        trailers.SelectTrailerForce(Flatbed);
        Assert.Equal((true, "trailer.next_upgrade"), (trailers.uiBlockWindow.Object.Active, trailers.uiBlockWindow._text2!.Text));
    }

    [Fact]
    public void An_answer_is_about_what_was_bought_whatever_is_looked_at_by_then()
    {
        Open(WindowType.SHOP_TRAILER);
        Shop.TrailerWindow!.SelectTrailerForce(Flatbed);
        Shop.TrailerWindow.BuySelectTrailer();
        // A second press before the first answer has come. It must neither raise the trailer to
        // level 2 nor cost anything.
        Shop.TrailerWindow.BuySelectTrailer();
        // Tipper is on show when the answer arrives. The purchase must still be booked for
        // Flatbed.
        Shop.TrailerWindow.SelectTrailerForce(Tipper);
        TestRoad.Run(0.2f);
        Assert.Equal((1, Flatbed, false), (PlayerTrailerList.GetTrailer(Flatbed)!.Level.Value, Preferences.GetInt("Last_Trailer_Bought"), PlayerTrailerList.HasTrailer(Tipper)));
        Assert.Equal(100000 - 500, Balance.Soft.Value);

        Open(WindowType.SHOP_TRUCK);
        Shop.TruckWindow!.SelectTruckId(Plover);
        Shop.TruckWindow.BuySelectTruck();
        Shop.TruckWindow.BuySelectTruck();
        Shop.TruckWindow.SelectTruckId(Fjord);
        TestRoad.Run(0.2f);
        // Again one price for two presses, 1800, and the truck that becomes active is Plover and
        // not Fjord, which is on show.
        Assert.Equal((Plover, 100000 - 500 - 1800, WindowType.LOBBY_MAIN), (PlayerTrucksList.ActiveTruckId, Balance.Soft.Value, ActiveWindowType.Value));
        Assert.Equal(Plover, TestRoad.Truck.Template!.id);

        Open(WindowType.STYLING);
        // Plover is the active truck by now, so the wheels have to be its own.
        var wheels = StylingTemplates.Instance.GetTemplateInCategory((int)StylingType.Wheels, Plover);
        Improvements._uiStylingWindow!.SelectCategory(StylingCategoryTemplates.Instance.Templates[0]);
        Improvements._uiStylingWindow.SelectTemplate(wheels[1]);
        Improvements._uiStylingWindow.StylingTemplateBuy();
        Improvements._uiStylingWindow.SelectTemplate(wheels[2]);
        TestRoad.Run(0.3f);
        // The wheels that were bought are worn; those merely selected before the answer are not
        // owned.
        Assert.Equal((true, null), (PlayerStyling.GetStyling(wheels[1].id)?.IsActive, PlayerStyling.GetStyling(wheels[2].id)));
    }

    [Fact]
    public void A_truck_just_bought_starts_full_and_another_of_ones_own_is_as_worn_as_the_last()
    {
        // Finch starts whole: a condition of 100 out of 100, and a consumption factor of 1.1.
        Assert.Equal((100f, 100f, 1.1f), Drives());
        PlayerResourceData.DurabilityResource!.SetValueClamped(50);
        PlayerResourceData.EnergyResource!.SetValueClamped(20);
        PlayerResourceData.FuelResource!.SetValueClamped(30);
        Send(new CM_TRUCK_BUY(Plover));
        Send(new CM_TRUCK_CHANGE(Plover));
        // The wear of Finch doesn't pass to a truck that was just bought. Plover starts with 105
        // of 105, and with full energy and fuel.
        Assert.Equal((105f, 105f, 1.05f), Drives());
        Assert.Equal((100f, 100f), (MathF.Round(PlayerResourceData.EnergyResource!.Value.Value), PlayerResourceData.FuelResource!.Value.Value));

        // 21 of 105 is a fifth. Finch has a maximum of 100, so it takes over 20: the share is
        // carried, not the points.
        PlayerResourceData.DurabilityResource!.SetValueClamped(21);
        PlayerResourceData.FuelResource.SetValueClamped(30);
        Send(new CM_TRUCK_CHANGE(Finch));
        Assert.Equal((20f, 100f, 1.1f), Drives());
        // The saved condition agrees with the live one, and the fuel stays at 30 because no new
        // truck is involved.
        Assert.Equal((20f, 30f), (PlayerResourceData.LoadDurability(), PlayerResourceData.FuelResource!.Value.Value));

        static (float Condition, float Whole, float Thirst) Drives()
        {
            var (condition, thirst) = (PlayerResourceData.DurabilityResource!, PlayerResourceData.FuelResource!.TruckConsumptionCoeff);
            return (MathF.Round(condition.Value.Value, 3), condition.MaxValue, thirst);
        }
    }

    [Fact]
    public void The_workshop_is_still_busy_when_one_comes_back()
    {
        // Raises the truck's level far enough for the three upgrades.
        Player.trucksStorage.get(Finch)!.increaseExperience(100000);
        TestRoad.Run(0.1f);
        Open(WindowType.SHOP_UPGRADE);
        foreach (var level in new[] { 1, 2, 3 }) Upgrade(level);
        // The first two levels are installed at once; the third keeps the unit in the workshop.
        Assert.True(Unit().IsInWorkshop);
        Open(WindowType.LOBBY_MAIN);
        Open(WindowType.SHOP_UPGRADE);
        // The page was left and opened again, so the state must come from the player's data and
        // not from the former view.
        Assert.Equal((3, true), (Unit().CurrentImprovementLevel, Unit().IsInWorkshop));

        // A piece of gold for each five minutes that are left.
        Press();
        // Nothing to pay with yet, so the press ends in the report of missing funds.
        Assert.Equal("Hard buy_improvement", asked);
        Clock.Pass(TimeSpan.FromMinutes(12));
        // Slightly more than a second, in which the open page can catch up with the leap of the
        // clock.
        TestRoad.Run(1.1f);
        Give(hard: 2);
        Press();
        // With twelve minutes gone two pieces are enough: one is left and the installation is
        // over.
        Assert.Equal((1, false), (Balance.Hard.Value, Unit().IsInWorkshop));
    }

    [Fact]
    public void The_workshop_finishes_by_itself()
    {
        Player.trucksStorage.get(Finch)!.increaseExperience(100000);
        TestRoad.Run(0.1f);
        Open(WindowType.SHOP_UPGRADE);
        foreach (var level in new[] { 1, 2, 3 }) Upgrade(level);
        float Power() => Truck.GetStatContainer().GetStatValue(StatEnum.max_power);
        // Taken while the third level is still being installed and doesn't count yet.
        var before = Power();
        Clock.Pass(TimeSpan.FromMinutes(21));
        TestRoad.Run(1.1f);
        // Nobody pressed anything after the leap. The power must reach 322, the truck's 280 and 42
        // from the upgrades.
        Assert.Equal((false, 280 + 42, true), (Unit().IsInWorkshop, Power(), Power() > before));
    }

    [Fact]
    public void A_better_engine_pulls_away_faster()
    {
        var before = SecondsTo(80);
        Player.trucksStorage.get(Finch)!.increaseExperience(100000);
        TestRoad.Run(0.1f);
        Open(WindowType.SHOP_UPGRADE);
        foreach (var level in new[] { 1, 2, 3 }) Upgrade(level);
        Clock.Pass(TimeSpan.FromMinutes(21));
        // The truck has to be back on the road before it can be timed.
        Objects.Find<LobbyController>()!.SetGarageActive(false);
        // At least three percent quicker, but not more than twice as quick, which would point to a
        // broken measurement.
        Assert.InRange(SecondsTo(80) / before, 0.5f, 0.97f);
    }

    [Fact]
    public void Looks_and_upgrades_can_each_be_a_page_alone()
    {
        Open(WindowType.STYLING);
        Improvements.CloseStylingWindow();
        // The combined page must stop listening, or it would handle the answers along with the
        // page under test.
        Improvements.UIImprovementsSocketController!.RemoveListener();

        UIStylingSocketController looksSocket = new();
        UIStylingController looks = new() { uiStylingWindow = Improvements._uiStylingWindow, uiStylingSocketController = looksSocket };
        // Controller and socket refer to each other, so the second link can be made only after
        // both exist.
        looksSocket.uiStylingController = looks;
        // Leaving the block destroys the page's object, and the window must then be hidden.
        using (Page(looksSocket, looks))
        {
            looks.uiStylingWindow!.SelectCategory(StylingCategoryTemplates.Instance.Templates[0]);
            var wheels = StylingTemplates.Instance.GetTemplateInCategory((int)StylingType.Wheels, Finch)[1];
            looks.uiStylingWindow.SelectTemplate(wheels);
            looks.uiStylingWindow.StylingTemplateBuy();
            TestRoad.Run(0.2f);
            Assert.True(PlayerStyling.GetStyling(wheels.id)!.IsActive);
        }
        Assert.False(looks.uiStylingWindow!.IsShown);

        UIUpgradeSocketController upgradeSocket = new();
        // Takes over the window of the combined page, which is why Upgrade and Unit work here
        // unchanged.
        UIUpgradeController upgrades = new() { _uiUpgradeWindow = Improvements._uiUpgradeWindow, _uiUpgradeSocketController = upgradeSocket };
        upgradeSocket._uiUpgradeController = upgrades;
        using (Page(upgradeSocket, upgrades))
        {
            Upgrade(1);
            Assert.Equal(1, Unit().CurrentImprovementLevel);
        }
        Assert.False(upgrades._uiUpgradeWindow!.IsShown);

        static IDisposable Page(Component socket, Component page)
        {
            var o = new SceneObject("Page");
            o.Add(socket);
            o.Add(page);
            // Destroyed at once and not at the end of a frame, so the check after the block needs
            // no step.
            return R3.Disposable.Create(() => Objects.DestroyNow(o));
        }
    }

    [Theory]
    [InlineData(250, 3, "250")]
    [InlineData(0, 3, "3")]
    [InlineData(0, 0, "FREE")]
    public void A_plain_price_button_shows_the_first_part_of_a_price(int soft, int hard, string shown)
    {
        var o = new SceneObject("Price");
        UIBuyUpgradeBtn button = new() { _iconCurency = new SceneObject("Icon", o.Transform).Add<UiImage>(), _textCurency = new SceneObject("Amount", o.Transform).Add<UiLabel>() };
        o.Add(button);
        button.SetPrice(new() { price_soft = new() { amount = soft }, price_hard = new() { amount = hard } });
        // Soft currency comes first and hard is shown when soft is zero. With neither, the word
        // FREE stands there and the icon is hidden.
        Assert.Equal((shown, soft + hard > 0), (button._textCurency.Text, button._iconCurency.Object.ActiveSelf));
    }

    [Fact]
    public void The_shop_opens_once_with_the_trailer_that_a_delivery_asks_for_and_then_where_it_was_left()
    {
        ConditionChecker.Register();
        var wanted = new QuestConditions { quest_condition_truck_trailer = new() { trailer_id = Tipper, trailer_level = 1 } };
        // Kept in a static place, from which the shop takes the trailer to show.
        QuestsData.QuestWithNotValidCondition = new(new() { QuestId = 1 }, new() { id = 1, quest_availability_conditions = [new() { condition = wanted }] });
        Open(WindowType.LOBBY_MAIN);
        Objects.Find<UILobbyBottomBar>()!.ShopBtn();
        // The first opening picks Tipper and clears the remembered quest, so that it can't decide
        // the next opening.
        Assert.Equal((WindowType.SHOP_TRAILER, Tipper, null), (ActiveWindowType.Value, Objects.Find<LobbyView>()!.CurrentTrailerID, QuestsData.QuestWithNotValidCondition));
        Shop.TrailerWindow!.SelectTrailerForce(Flatbed);
        Shop.ToLobby();
        Objects.Find<UILobbyBottomBar>()!.ShopBtn();
        // With no quest waiting, the shop returns to the trailer that was last selected.
        Assert.Equal((WindowType.SHOP_TRAILER, Flatbed), (ActiveWindowType.Value, Objects.Find<LobbyView>()!.CurrentTrailerID));
    }

    [Fact]
    public void An_open_page_speaks_another_language_at_once()
    {
        Localization.instance.Init(ModelManager.DeployPath);
        var wheels = StylingTemplates.Instance.GetTemplateInCategory((int)StylingType.Wheels, Finch)[1];
        Follows(WindowType.SHOP_TRUCK, () => Shop.TruckWindow!.SelectTruckId(Fjord), "purchase");
        Follows(WindowType.SHOP_TRAILER, () => Shop.TrailerWindow!.SelectTrailerForce(Tipper), "purchase");
        // Nothing is chosen here, so the title of the first category is what must be translated.
        Follows(WindowType.STYLING, () => { }, StylingCategoryTemplates.Instance.Templates[0].title);
        Follows(WindowType.STYLING, () =>
        {
            Improvements._uiStylingWindow!.SelectCategory(StylingCategoryTemplates.Instance.Templates[0]);
            Improvements._uiStylingWindow.SelectTemplate(wheels);
        }, "purchase", wheels.title);
        Follows(WindowType.SHOP_UPGRADE, () => Improvements._uiUpgradeWindow!.SetUnit(Unit()), "upgrade", TruckDetailTypeTemplates.Instance.GetDetailType(Engine)!.detail_name);

        void Follows(WindowType page, Action choose, params string?[] keys)
        {
            SettingsData.Language.Value = SettingsData.Languages.EN;
            Open(page);
            choose();
            // Switched while the page is open; the texts are read before any frame runs.
            SettingsData.Language.Value = SettingsData.Languages.DE;
            var followed = Texts();
            // Case is ignored, since labels may show a text in capitals.
            Assert.All(keys, key => Assert.Contains(Localization.GetText(key), followed, StringComparer.OrdinalIgnoreCase));
            Open(WindowType.LOBBY_MAIN);
            Open(page);
            choose();
            // A page opened anew in German is the measure: the one that was switched while open
            // must not differ from it in any label.
            Assert.Equal(Texts(), followed);
        }

        // Sorted, so that the order in which labels are found doesn't matter. Inactive ones are
        // left out.
        static string[] Texts() => [.. Objects.All<UiLabel>().Where(l => l.Object.Active).Select(l => l.Text).Order()];
    }

    /// <summary>
    /// Time to reach a speed from a standstill at full throttle, at a thirtieth of a second per
    /// frame. It gives up after 60 s and returns about that much.
    /// </summary>
    private static float SecondsTo(float speed)
    {
        SyntheticInput.Down(Key.W);
        var seconds = 0f;
        for (; TestRoad.Truck.SpeedKPH < speed && seconds < 60; seconds += 1f / 30) Loop.Step();
        SyntheticInput.Up(Key.W);
        SyntheticInput.Down(Key.S);
        // Brakes to a stop before returning, so that the next measurement starts from the same
        // state.
        Assert.True(Loop.StepUntil(() => TestRoad.Truck.SpeedKPH < 0.5f));
        SyntheticInput.Up(Key.S);
        TestRoad.Run(1);
        return seconds;
    }

    private static void Open(WindowType page)
    {
        UIHooks.OpenGaragePage!(page);
        TestRoad.Run(1);
        // Guards the steps that follow: a page that did not open fails here and not later.
        Assert.Equal(page, ActiveWindowType.Value);
    }

    /// <summary>
    /// Searched afresh each time, because opening a page may build new units. Single fails if the
    /// engine is missing or listed twice.
    /// </summary>
    private static UIUpgradeUnit Unit() => Objects.All<UIUpgradeUnit>().Single(u => u.DetailType?.id == Engine);

    /// <summary>
    /// Buys the next level of the engine and checks that it has arrived. The selection is emptied
    /// first, so that choosing the same unit counts as a new choice.
    /// </summary>
    private static void Upgrade(int level)
    {
        Improvements._uiUpgradeWindow!.SetUnit(null);
        Improvements._uiUpgradeWindow.SetUnit(Unit());
        Improvements._uiUpgradeWindow.BuySelectImprovement();
        TestRoad.Run(0.1f);
        // An upgrade still in the workshop counts here too.
        Assert.Equal(level, Truck.Improvements.Values.Max(i => i.template.level));
    }

    /// <summary>
    /// Clicks the buy button itself and checks nothing, since the outcome depends on the state: a
    /// refusal, or an installation finished early.
    /// </summary>
    private static void Press()
    {
        Improvements._uiUpgradeWindow!.SetUnit(null);
        Improvements._uiUpgradeWindow.SetUnit(Unit());
        Improvements._uiUpgradeWindow._uiUpgradeBtns!.ClickBtnBuy();
        TestRoad.Run(0.1f);
    }

    /// <summary>
    /// The two sums work differently. soft is the balance to reach, so with 300 in the purse 100000
    /// adds 99700; hard is added to what is there. Zero leaves a currency alone.
    /// </summary>
    private static void Give(int soft = 0, int hard = 0)
    {
        var purse = Game.Emulator.InstanceManager<Game.Emulator.ICurrencyService>.GetInstance();
        if (soft > 0) purse.increase(Player, Game.Emulator.CurrencyType.SOFT, soft - Player.account.CurrencySoft);
        if (hard > 0) purse.increase(Player, Game.Emulator.CurrencyType.HARD, hard);
        TestRoad.Run(0.1f);
    }
}
