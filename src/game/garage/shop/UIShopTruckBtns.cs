/*
 * Shows the buy and select buttons for the truck being viewed and passes their clicks on to the
 * shop window. SelectTruck picks the button and keeps the level check in canBuy. ClickBtnBuy reads
 * canBuy later, so SelectTruck must run again whenever the truck changes.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>Buys the chosen truck, or takes it out when it is owned.</summary>
public sealed class UIShopTruckBtns : Component
{
    public UIShopTrucksWindow? shopTrucksWindow;
    public UIButtonCurrency? btnBuy;
    public UiButton? btnSelect;
    private bool canBuy = true;

    public void SelectTruck(int activeTruckId, TruckTemplate truck)
    {
        var isOwned = PlayerTrucksList.GetTruck(truck.id) != null;
        // The truck in use shows neither button, nor does an unowned one that has no price or is
        // under development.
        btnSelect!.Object.SetActive(isOwned && truck.id != activeTruckId);
        var isOnSale = !isOwned && truck is { type: not TruckType.UNDER_DEVELOPMENT, price: not null };
        btnBuy!.Object.SetActive(isOnSale);
        if (!isOnSale) return;
        // Only the level counts here, and an equal level is enough; BuySelectTruck checks the
        // money.
        canBuy = Profile.GetLevelProgress().level >= truck.player_level_required;
        btnBuy.Set(truck.price!, Localization.GetText("purchase", true));
        btnBuy.SetActivate(canBuy);
        btnBuy.SetSound(false);
    }

    public void ClickBtnBuy()
    {
        if (canBuy) { shopTrucksWindow!.BuySelectTruck(); return; }
        AudioSoundsController.Instance.PlayError();
        shopTrucksWindow!.ShowBlockAnimation();
    }

    public void ClickBtnSelect()
    {
        AudioSoundsController.Instance.PlayAcceptSimple();
        shopTrucksWindow!.ChangeSelectTruck();
    }
}
