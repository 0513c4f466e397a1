/*
 * Drives the calendar, bank, bonus, news and offer windows with tables, rewards or balances
 * altered by the tests. Most tests hand a screen builder to Open, which builds the screen, clones
 * it, steps the game and returns the wanted component. They then call that component as a player's
 * press would, and read texts, active flags or logged lines back. Tables, rewards and balances are
 * shared with the windows, so a test changes them first and opens or refreshes the window
 * afterwards.
 */
using Haulvane.Content;
using Haulvane.Content.Screens;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Progression;
using Haulvane.Game.Publisher;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.Tests.UI;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.Progression;

/// <summary>The windows of progress with odd tables and odd answers.</summary>
public sealed class WindowTests : UITest
{
    /// <summary>
    /// Keeps the text of each platform message, so that a test can count the complaints about a
    /// broken table row.
    /// </summary>
    private readonly List<string> log = [];

    public WindowTests()
    {
        RealTables.Use(TestScreens.Packed);
        Localization.instance.Init(ModelManager.DeployPath);
        PlatformLog.Written += (message, _, _) => log.Add(message);
    }

    /// <summary>
    /// After the last row the calendar goes back to the restart row, not always to the first. With
    /// 28 rows and restart 8 the repeated stretch is 21 days long: day 29 gives row 8, day 49 gives
    /// row 28, and day 50 gives row 8 again.
    /// </summary>
    [Theory]
    [InlineData(1, 7, 1, 1)]
    [InlineData(8, 7, 1, 1)]
    [InlineData(28, 28, 8, 28)]
    [InlineData(29, 28, 8, 8)]
    [InlineData(49, 28, 8, 28)]
    [InlineData(50, 28, 8, 8)]
    public void The_calendar_of_gifts_starts_over(int day, int rows, int restart, int row) => Assert.Equal(row, UIDailyGiftsWindow.RowDay(day, rows, restart));

    [Fact]
    public void A_good_without_a_price_leaves_the_others_on_sale()
    {
        // The price is taken from the shared table's own good, so this has to happen before the
        // bank is opened and reads it.
        var money = BankTemplates.Instance.GetBankObject((int)BankTopBarTab.SOFT)!;
        money.GetGoods()[1].price = null;
        var bank = Open<UIBankWindow>(BankScreen.Make);
        bank.ShowBank(BankTopBarTab.SOFT);
        Run(0.1f);
        var slots = Objects.All<UIBankSlot>().ToArray();
        Assert.Equal(money.GetGoods().Count, slots.Length);
        // The second good keeps its slot but loses its buy button, so one bad row neither shortens
        // the list nor stops the slots after it.
        Assert.Equal([true, false, true, true, true], slots.Select(s => s._buyBtn!.Object.ActiveSelf));
        Assert.Single(log, line => line.Contains("отсутствует информация о типе оплаты"));

        // A tab number without a counter falls back to HARD. Stepping back from there stays at
        // HARD instead of wrapping round, and three steps forward end at ITEM.
        bank.ShowBank((BankTopBarTab)99);
        Assert.Equal(BankTopBarTab.HARD, bank.GetActiveStateMenu);
        bank.PreviousSelect();
        Assert.Equal(BankTopBarTab.HARD, bank.GetActiveStateMenu);
        bank.NextSelect();
        bank.NextSelect();
        bank.NextSelect();
        Assert.Equal(BankTopBarTab.ITEM, bank.GetActiveStateMenu);
    }

    [Fact]
    public void A_new_day_brings_the_bonuses_back()
    {
        var window = Open<OnlineBonusWindow>(() => BonusScreen.Make()[1]);
        window.Show();
        // Reads the first two containers only. A price label that is switched off counts as taken,
        // whatever text it still holds.
        string[] Shown() => [.. Objects.All<CheckPriceContainer>().Take(2).Select(c => c._priceText!.Object.ActiveSelf ? c._priceText.Text : "taken")];
        window.UpdateList([new DailyOnlineReward(5, 1), new DailyOnlineReward(15, 0)]);
        Assert.Equal(["taken", "+200"], Shown());
        // An empty list must reset the rows it doesn't mention, or the first bonus would stay
        // taken from the call before.
        window.UpdateList([]);
        Assert.Equal(["+100", "+200"], Shown());
    }

    [Fact]
    public void A_bonus_that_is_ready_leaves_the_road_its_keys()
    {
        // The reward is in the shared list before the controller opens, so the button has a reason
        // to show at the first step.
        PlayerOnlineBonus.Rewards.Add(new DailyOnlineReward(5, 0));
        // Open takes a single root, so the driving screen and the bonus screens are hung under one
        // common parent.
        var controller = Open<UIOnlineBonusController>(() =>
        {
            var both = new SceneObject("Screens");
            foreach (var screen in (SceneObject[])[DrivingScreen.Make(), .. BonusScreen.Make()]) screen.Transform.SetParent(both.Transform);
            return both;
        });
        var (bonus, tow) = (controller._getBonusButton!.Get<UiRect>()!, Objects.Find<MobileInputManager>(true)!.BtnEvacuation!.Get<UiRect>()!);
        // An object shows only if its parents do, so the whole chain above the tow key is switched
        // on before the two places are compared.
        for (var t = tow.Transform; t != null; t = t.Parent) t.Object.SetActive(true);
        Run(0.1f);
        Assert.True(bonus.Object.Active);
        // The upper Y of one rectangle lies below the lower Y of the other, so they can't overlap,
        // whatever their X.
        Assert.True(bonus.ToScreen(bonus.Rect.Max).Y < tow.ToScreen(tow.Rect.Min).Y);
    }

    [Fact]
    public void News_with_an_unreadable_date_keep_nobody_from_the_others()
    {
        NewsTemplates.Instance.Templates[0].time_of_deletion = "some day";
        // The entry with the unreadable date drops out by itself, and news 2 remains. Once that
        // one is marked as seen, nothing unseen is left, so the broken entry isn't offered there
        // either.
        Assert.Equal([2], News.ActualNews.Select(n => n.id));
        News.AddNewsToSeen(News.ActualNews[0]);
        Assert.Null(News.GetFirstUnseenNews());
    }

    [Fact]
    public void A_pack_counts_as_bought_by_its_whole_name_only()
    {
        var pack = new BankItem { id = 4, price = new() { price_inapp = new() { title = "pack_1" } } };
        // The name "pack_10" begins with "pack_1", so a search for part of a name would already
        // take this pack for bought.
        MyIAP.instance.AddPurchasedProduct("pack_10");
        Assert.True(UIOfferController.CanBought(pack));
        MyIAP.instance.AddPurchasedProduct("pack_1");
        Assert.False(UIOfferController.CanBought(pack));
    }

    [Fact]
    public void The_lit_key_is_that_of_the_counter_at_which_the_bank_is_open()
    {
        Open<UIBankController>(BankScreen.Make);
        var bar = Open<UIMainTopBarWindow>(TopBar.Make);
        // A lit key is one that can't be pressed. The bar has two keys of type BANK, the soft one
        // first and the gold one second, which is the order of the expected pairs.
        bool[] Lit() => [.. bar.TopButtons.Where(b => b.Type == CurrentWindow.WindowType.BANK).Select(b => !b.Button!.Interactable)];
        bar.BankGoldBtn();
        Assert.Equal([false, true], Lit());
        bar.BankSoftBtn();
        Assert.Equal([true, false], Lit());
        var bank = Objects.Find<UIBankWindow>()!;
        // This changes the counter inside the bank, not through the bar. The next counter has no
        // key of its own, so both must go dark.
        bank.NextSelect();
        Assert.Equal([false, false], Lit());
        bank.SelectBankObject((int)BankTopBarTab.HARD);
        Assert.Equal([false, true], Lit());
        bank.Hide();
        Run(0.1f);
        Assert.Equal([false, false], Lit());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Offers_speak_the_language_that_was_just_chosen(bool areSeen)
    {
        // The window either stays open during the change of language or is hidden and shown again;
        // in both cases Show has to write the names anew.
        var offers = Open<UIOfferWindow>(OffersScreen.Make);
        offers.Show();
        Run(0.1f);
        string[] Names() => [.. offers.Object.AllInChildren<UIOfferSlot>().Select(s => s._textName!.Text)];
        var before = Names();
        if (!areSeen) offers.Hide();
        SettingsData.Language.Value = SettingsData.Languages.RU;
        offers.Show();
        // Without this check an empty list of names would pass the next one, since it shares
        // nothing with any other list.
        Assert.NotEmpty(before);
        Assert.Empty(before.Intersect(Names()));
    }

    [Fact]
    public void An_offer_tells_all_that_is_in_the_pack()
    {
        var offers = Open<UIOfferWindow>(OffersScreen.Make);
        // The limit is lifted before the offers are gathered again, so that long packs aren't left
        // out for want of slots.
        offers._maxSlotCount = int.MaxValue;
        offers._uiOfferController!.UpdateAvailableOffer();
        offers.Show();
        var slots = offers.Object.AllInChildren<UIOfferSlot>().ToArray();
        // Makes sure that at least one pack has five rewards or more; otherwise the count below
        // would prove nothing about long packs.
        Assert.Contains(slots, s => s.BankItem!.bank_item_rewards.Length > 4);
        // One reward fewer than the pack holds is listed as content: a pack of five rewards has
        // four entries.
        Assert.All(slots, s => Assert.Equal(s.BankItem!.bank_item_rewards.Length - 1, s.Object.AllInChildren<UIOfferContent>().Count()));
    }

    [Fact]
    public void A_truck_that_is_bought_for_gold_sounds_paid_once()
    {
        var offers = Open<UIOfferController>(OffersScreen.Make);
        offers.OpenPopup(BankTemplates.Instance.GetBankObject(UIOfferController.categoryId)!.GetGoods().First(g => g.price?.price_hard != null));
        // The sounds have to be packaged before the sound controller is initialized below. Only
        // folders ending in "/UI" go in.
        Folders.Packaged = SmallPackage.Make(SoundItems.All.Where(i => i.Path.EndsWith("/UI", StringComparison.Ordinal)));
        Audio.Pretend();
        AudioSoundsController.Instance.Initialize();
        Balance.Hard.Value = 1000;
        offers._uiOfferPopup!.OnClick();
        // The whole list is compared, so a second sound, or the same one played twice, fails the
        // test.
        Assert.Equal(["BigPurchase"], Audio.Playing);
    }

    /// <summary>
    /// Builds the screen inside a Workbench, which is closed before the clone is made. The step of
    /// 0.1 lets the clone start before the component is looked up. The result is not checked, so a
    /// wrong type shows up as a null at its first use.
    /// </summary>
    private static T Open<T>(Func<SceneObject> make) where T : Component
    {
        SceneObject made;
        using (new Workbench()) made = make();
        Objects.Clone(made);
        Run(0.1f);
        return Objects.Find<T>(true)!;
    }
}
