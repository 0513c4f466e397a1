/*
 * Buys a truck, a trailer, one styling item from each category and several upgrades by clicks,
 * then checks them on the road and again after a restart. The purchases depend on their order:
 * looks and upgrades are for the truck bought first, and each step ends on a screen from which the
 * next can start. Give hands out the exact price before nearly every purchase, so a balance of
 * zero afterwards proves that the right amount was charged. The money goes to the emulated
 * server's player, while the checks read the client's side.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Garage;

using CurrencyType = Game.Emulator.CurrencyType;

/// <summary>A rich and seasoned driver goes shopping.</summary>
public sealed class ShopTests : IDisposable
{
    /// <summary>
    /// Template ids of the truck and the trailer. The shop's slots end in the same numbers, Slot_10
    /// and Slot_2.
    /// </summary>
    private const int Plover = 10, Flatbed = 2;
    private readonly InputDriver driver = new();

    public void Dispose() => driver.Dispose();

    private static Player Player => ServerEmulator.Player!;

    [Fact]
    public void One_of_everything_is_bought_by_clicks_and_still_there_after_a_restart()
    {
        Enter();
        BuyTruck();
        BuyTrailer();
        BuyLooks();
        BuyUpgrades();
        // Taken after the last purchase and before the drive, as the measure for both calls of
        // Check.
        var worn = Worn(PlayerStyling.GetActiveTuckStyling(Plover));
        var (soft, hard, power) = (Balance.Soft.Value, Balance.Hard.Value, PlayerTrucksList.GetActiveTruck()!.GetStatContainer().GetStatValue(StatEnum.max_power));
        GarageSteps.DriveOff(driver);
        driver.Run(1);
        driver.Picture("shop 9 on the road");
        Check();

        driver.Quit();
        Enter();
        Assert.Equal((soft, hard), (Balance.Soft.Value, Balance.Hard.Value));
        Assert.Equal(2, PlayerTrailerList.GetTrailer(Flatbed)!.Level.Value);
        Check();

        // Looks at the vehicle itself and not only at the lists: Single demands exactly one
        // enabled changer, the engine's power must equal the upgraded figure, and the roof lights
        // must be there.
        void Check()
        {
            var truck = Objects.All<VehicleChanger>().Single(changer => changer.Enabled).CurrentVehicle.Value!;
            Assert.Equal((Plover, power), (truck.Template!.id, truck.engine.maxPower));
            Assert.Equal(worn, Worn(PlayerStyling.GetActiveTuckStyling(Plover)));
            Assert.NotNull(truck.vehicleQualityController!.CabineController()!.StylingObjects!.RoofLights());
        }
    }

    private void Enter()
    {
        driver.StartGame(inGarage: true);
        GarageSteps.WaitForGarage(driver);
    }

    private void BuyTruck()
    {
        // Fills the balance up to 1799 whatever it was, one coin short of the price.
        Give(CurrencyType.SOFT, 1799 - Balance.Soft.Value);
        // Experience and level are changed on the server's player, and the packet then tells the
        // client, whose shop would otherwise go by the old level.
        Player.setExperience(PlayerLevelTemplates.Instance.GetLevel(12)!.experience);
        Player.setLevel(12);
        EmuPackets.SM_PLAYER_INFO(Player);
        driver.Click("Menu/Shop");
        driver.Run(3);
        driver.Picture("shop 1 trucks");
        driver.Click("Slot_10");
        driver.Run(0.5f);
        driver.Picture("shop 2 another truck");

        // One coin is missing.
        var asked = "";
        var bank = UIHooks.ShowInsufficientFunds;
        // Stands in for the bank window and notes what it was asked for. The hook is shared by the
        // whole game, so the old one is put back after the check.
        UIHooks.ShowInsufficientFunds = (type, from) => asked = $"{type} {from}";
        driver.Click("Trucks/Buy");
        Assert.Equal(("Soft buy_truck", 1799, null), (asked, Balance.Soft.Value, PlayerTrucksList.GetTruck(Plover)));
        UIHooks.ShowInsufficientFunds = bank;

        // With this coin the balance is 1800, and the purchase has to leave exactly 0.
        Give(CurrencyType.SOFT, 1);
        driver.Run(0.1f);
        driver.Click("Trucks/Buy");
        driver.WaitFor(() => driver.Find("Start_Button") != null, "the way back to the garage");
        Assert.Equal((0, Plover), (Balance.Soft.Value, PlayerTrucksList.ActiveTruckId));
        driver.Run(3);
        driver.Picture("shop 3 the new truck");
    }

    private void BuyTrailer()
    {
        // Enough for the trailer and its second level together, so zero is expected only after
        // both.
        Give(CurrencyType.SOFT, 1100);
        driver.Click("Menu/Shop");
        driver.Run(1);
        driver.Click("Tabs/shop.trailers");
        driver.Click("Trailers/Strip/List/View/List/Slot_2");
        // A double click buys one thing, though the next is offered before its second half.
        driver.Click("Trailers/Buy");
        // Had this click counted as well, the level checked below would already be 2.
        driver.Click("Trailers/Buy");
        driver.WaitFor(() => PlayerTrailerList.HasTrailer(Flatbed), "the trailer");
        driver.Run(2);
        Assert.Equal(1, PlayerTrailerList.GetTrailer(Flatbed)!.Level.Value);
        driver.Picture("shop 4 a trailer");
        driver.Click("Trailers/Buy");
        driver.WaitFor(() => PlayerTrailerList.GetTrailer(Flatbed)!.Level.Value == 2, "its next level");
        driver.Run(1);
        driver.Picture("shop 5 a better trailer");
        Assert.Equal((0, Flatbed), (Balance.Soft.Value, Preferences.GetInt("Last_Trailer_Bought")));
        driver.Click("ShopObject/Bottom/Line/Back");
    }

    private void BuyLooks()
    {
        driver.Click("Menu/Garage");
        driver.Run(2.5f);
        driver.Picture("shop 6 styling");
        // The template ids decide which categories are visited: those up to and including Colour.
        foreach (var category in StylingCategoryTemplates.Instance.Templates.Where(c => c.id <= (int)StylingType.Colour))
        {
            driver.Click("Categories/Strip/List/View/List/Slot_" + category.id);
            driver.Run(1.2f);
            // The third item in shop order that fits this truck; a category with fewer than three
            // would throw here.
            var item = StylingTemplates.Instance.GetTemplateInCategory(category.id, Plover).OrderBy(t => t.shop_priority).ElementAt(2);
            Give(CurrencyType.SOFT, item.price!.price_soft!.amount);
            driver.Click("Slot_" + item.id);
            driver.Click("Keys/Buy");
            // Buying must also put the item on, so the wait is for an active item and not just an
            // owned one.
            driver.WaitFor(() => PlayerStyling.GetStyling(item.id) is { IsActive: true }, item.title);
            driver.Run(0.5f);
            driver.Picture($"shop 7 {category.icon}");
            Assert.Equal(0, Balance.Soft.Value);
            driver.Click("ImprovementsObject/Bottom/Line/Back");
            driver.Run(0.5f);
        }
    }

    private void BuyUpgrades()
    {
        var truck = Player.trucksStorage.get(Plover)!;
        // Experience is given on the server's copy of the truck, so that a lack of it can't hold
        // up the upgrades.
        truck.increaseExperience(100000);
        driver.Click("Tabs/shop.upgrades");
        driver.Run(2.5f);
        driver.Click("Slot_1");
        // Levels have to be bought in turn, as the same button offers the next one each time. The
        // wait for the id of this level keeps the loop from clicking ahead of the server.
        for (var level = 1; level <= 3; level++)
        {
            var next = TruckImprovementTemplates.Instance.GetImprovement(Plover, TruckDetailTypeTemplates.Instance.GetDetailType(1), level)!;
            Give(CurrencyType.SOFT, next.price!.price_soft!.amount);
            driver.Run(0.5f);
            driver.Click("Parts/Upgrade");
            driver.WaitFor(() => PlayerTrucksList.GetActiveTruck()!.Improvements.ContainsKey(next.id), next.title);
            Assert.Equal(0, Balance.Soft.Value);
        }
        driver.Run(0.3f);
        driver.Picture("shop 8 in the workshop");
        // The last one takes 20 minutes; each five cost a piece of gold.
        Give(CurrencyType.HARD, 10);
        driver.Run(0.5f);
        driver.Click("Parts/Upgrade");
        // Single expects one entry after three levels, so each level must have taken the place of
        // the one below it.
        driver.WaitFor(() => PlayerTrucksList.GetActiveTruck()!.Improvements.Values.Single().IsInstalled, "the end of the work");
        Assert.Equal(7, Balance.Hard.Value);
        driver.Run(0.3f);
        driver.Picture("shop 8 installed");
        driver.Click("ImprovementsObject/Bottom/Line/Back");
    }

    /// <summary>
    /// Uses the game's own currency service and not a plain write to the balance, so the client
    /// learns of the money as it would in play.
    /// </summary>
    private static void Give(CurrencyType type, int amount) => InstanceManager<ICurrencyService>.GetInstance().increase(Player, type, amount);

    /// <summary>
    /// Sorted ids in a new array: the order of the items doesn't matter, and later changes of
    /// styling can't alter what was noted.
    /// </summary>
    private static int[] Worn(StylingTemplate[] items) => [.. items.Select(i => i.id).Order()];
}
