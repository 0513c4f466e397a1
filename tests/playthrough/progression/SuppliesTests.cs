/*
 * Empties fuel, energy and durability one after another or together, and checks which help the
 * inventory window offers. Items are given and taken through the emulator's services, and a short
 * run lets the client catch up; the resources themselves are set directly on the client. With
 * items in hand the player helps himself, without them he gets a ride to a truck stop. The steps
 * share one game and depend on the order, since each begins with the items and money that the last
 * one left.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Progression;
using Haulvane.Game.Tests;
using Haulvane.Game.Truck;
using Haulvane.Playthrough.Driver;
using Haulvane.Protocol;

namespace Haulvane.Playthrough.Progression;

/// <summary>Whatever runs out, there is help, and it costs nothing when the player has nothing.</summary>
public sealed class SuppliesTests
{
    private const float Ten = 10;

    [Fact]
    public void A_truck_that_has_run_dry_gets_help()
    {
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 120);
        driver.Run(1);
        var fuel = PlayerResourceData.FuelResource!;
        // Both items serve the fuel, so the window has one that stays and one that vanishes when
        // the list changes.
        EmuServices.Items.increaseItemCount(ServerEmulator.Player!, 1, 3);
        EmuServices.Items.increaseItemCount(ServerEmulator.Player!, 4, 1);
        driver.Run(0.1f);
        var held = PlayerInventory.Items[0].Count;
        fuel.Value.Value = 34;
        driver.Click("Board/fuel");
        driver.Run(0.5f);
        driver.Picture("supplies 1 fuel");
        // Back after a lost connection, with more of the one and none of the other.
        PlayerInventory.PacketRecived(new SM_ITEMS_LIST_DATA { ItemInfo = { new ItemInfo { ItemId = 1, ItemAmount = held + 5 } } });
        // The open window must follow the packet at once: the new count is shown for item 1, and
        // item 4 is gone because the packet does not name it.
        Assert.Contains($"({held + 5} ", driver.Find("Item_1")!.GetInChildren<UIInventoryItem>()!.Count!.Text);
        Assert.Null(driver.Find("Item_4"));
        // The packet above was made by hand and changed only the client. The emulator's own list
        // restores the true counts, otherwise held - 1 could not come out below.
        EmuPackets.SM_ITEMS_LIST(ServerEmulator.Player!);
        driver.Run(0.1f);
        driver.Click("Item_1/Use");
        driver.Run(0.5f);
        // One can adds 50, so 34 becomes 84, and one item is used up.
        Assert.Equal((84, held - 1), ((int)fuel.Value.Value, PlayerInventory.Items[0].Count));
        driver.Click("Tabs/Items/resources_windows.2.resource_name");
        driver.Run(0.5f);
        driver.Picture("supplies 2 energy");
        driver.Click("Inventory/Close");

        fuel.Value.Value = 0;
        // An empty tank opens the window by itself and without a "Close" key; that missing key
        // tells it from the window opened by hand. After refuelling the key is back.
        driver.WaitFor(() => driver.Find("Inventory/Close") == null && driver.Find("Inventory") != null, "the supplies", Ten);
        driver.Run(0.5f);
        driver.Picture("supplies 3 empty tank");
        driver.Click("Item_4/Use");
        driver.Click("Inventory/Close");

        // The money is cleared on the server and on the client, so that neither side believes the
        // player can pay.
        ServerEmulator.Player!.account.CurrencySoft = ServerEmulator.Player.account.CurrencyHard = 0;
        Balance.SetSoft(0);
        Balance.SetHard(0);
        // Takes away every item that serves the given resource, through the server, so the client
        // needs a moment afterwards to hear of it.
        static void Lose(int resource) { foreach (var item in PlayerInventory.GetItemsByResourceID(resource)) EmuServices.Items.decreaseItemCount(ServerEmulator.Player!, item.Item.id, item.Count); }

        // Cans enough for the tank, but nothing to eat.
        EmuServices.Items.increaseItemCount(ServerEmulator.Player!, 4, 1);
        Lose(PlayerResourceData.EnergyID);
        driver.Run(0.1f);
        // Both run out together. The can cures only the fuel, so the ride must still be offered
        // for the energy.
        fuel.Value.Value = PlayerResourceData.EnergyResource!.Value.Value = 0;
        driver.Click("Item_1/Use");
        driver.WaitFor(() => driver.Find("To truck stop") != null, "the ride for a hungry driver", Ten);
        driver.Run(0.5f);
        driver.Picture("supplies 3 hungry too");
        // Ends the hunger by hand, which brings back the "Close" key and leaves the next part to
        // start clean.
        PlayerResourceData.EnergyResource.SetValueClamped(50);
        driver.Click("Inventory/Close");

        // Nothing left at all.
        Lose(PlayerResourceData.FuelID);
        driver.Run(0.1f);
        var from = TestRoad.Truck.Transform.Position;
        fuel.Value.Value = 0;
        PlayerResourceData.DurabilityResource!.Value.Value = 0;
        PlayerResourceData.EnergyResource.Value.Value = 0;
        driver.WaitFor(() => driver.Find("To truck stop") != null, "the ride", Ten);
        driver.Run(0.5f);
        driver.Picture("supplies 4 nothing left");
        driver.Click("To truck stop");
        // The curtain still falls: whoever quits now arrives all the same.
        Objects.Find<TruckSpawner>()!.SavePlayerPosition();
        Assert.Equal(Objects.Find<UIInventoryWindow>(true)!.CurrentTeleportPoint!.TruckPosition(), StoredValues.GetVector("PlayerPosition"));
        // The saved place was right before the truck moved; now the truck itself has to follow.
        driver.WaitFor(() => Vector3.Distance(from, TestRoad.Truck.Transform.Position) > 20, "the truck stop", Ten);
        driver.Run(5);
        driver.Picture("supplies 5 at the truck stop");
        from = TestRoad.Truck.Transform.Position;
        // Being moved is not enough: after the ride the truck must be able to drive again, which
        // it could not with an empty tank.
        driver.Hold(4, Key.W);
        Assert.True(Vector3.Distance(from, TestRoad.Truck.Transform.Position) > 3);

        // Whoever quits with a wreck finds help when he is back.
        PlayerResourceData.DurabilityResource!.Value.Value = 0;
        // Saved explicitly, so that the restart loads the wreck and the offer comes without
        // anything new happening.
        PlayerResourceData.SaveResourcers();
        SceneLoader.instance.LoadStartScreen();
        driver.WaitFor(() => CanvasLoading.IsVisible, "the start", Ten);
        driver.WaitFor(() => !CanvasLoading.IsVisible, "the world", 120);
        driver.WaitFor(() => driver.Find("To truck stop") != null, "help for the wreck", Ten);
        driver.Picture("supplies 6 back with a wreck");
    }
}
