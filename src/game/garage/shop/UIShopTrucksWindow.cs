/*
 * Runs the truck tab of the shop: it keeps the player's truck and the viewed one, and brings the
 * slots, buttons, characteristics and lobby display in line with them. Init sets both, BeforeShow
 * fills the list, and every later choice goes through SelectTruck to UpdateVisual. Buying and
 * changing only send a message to the server; the active truck moves on when ChangeActiveTruck is
 * called. For a camera turn HideWindowsBeforeRotation clears the panels away, and
 * ShowAfterRotation brings them back.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>All trucks on sale. The chosen one stands in the garage, and its values beside those of the player's truck.</summary>
public sealed class UIShopTrucksWindow : ManagedShowable
{
    public UIShopWindow? uiShopWindow;
    public UIShopTruckSlotScroll? slotScroll;
    public UIShopTruckBtns? shopBtns;
    public UIMoveWindowHorizontal? characteristicsWindow;
    public UITruckCharacteristic? characteristic;

    public SceneObject? characteristicKey;

    /// <summary>On the key of the side panel: where it will move, or what it holds.</summary>
    public UiImage? characteristicImage;
    public Sprite? info, arrow;

    /// <summary>The tab's part of the bottom panel.</summary>
    public SceneObject? truckBottom;
    public UIBlockWindow? uiBlockWindow;

    /// <summary>
    /// UpdateVisual needs both and does nothing while either is null. Only Init and
    /// ChangeActiveTruck set activeTruck.
    /// </summary>
    [NotScene] private TruckTemplate? activeTruck, selectTruck;

    private LobbyController Lobby => uiShopWindow!.lobbyController;

    public void Init()
    {
        Type = CurrentWindow.WindowType.SHOP_TRUCK;
        // With no choice left over, the first SelectTruck can't return early and so builds the
        // vehicle on display.
        selectTruck = null;
        activeTruck = TruckTemplates.Instance.GetTruck(PlayerTrucksList.ActiveTruckId);
        characteristicsWindow!.Initialize(true);
        characteristicsWindow.CloseWindowImmediately(false);
    }

    public override void BeforeShow()
    {
        truckBottom!.SetActive(true);
        characteristicKey!.SetActive(true);
        slotScroll!.SetTrucks(activeTruck?.id ?? 0, TruckTemplates.Instance.Templates);
        if (activeTruck != null) SelectTruck(activeTruck);
        // Needed although SelectTruck refreshes too: that returns at once when the truck is
        // already the chosen one, and the slots just filled would stay unmarked.
        UpdateVisual();
        Lobby.SetView(CurrentWindow.WindowType.SHOP_TRUCK);
        ShowCharacteristics();
        // The button belongs to the shop window and outlives this showing. Without the clearing,
        // each showing would add the handler once more.
        uiShopWindow!.RotationBackButton!.RemoveAllClicks();
        uiShopWindow.RotationBackButton.OnClick(ShowInterfaceAfterRotatation);
        base.BeforeShow();
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        truckBottom?.SetActive(false);
        uiBlockWindow?.Hide();
        characteristicsWindow?.CloseWindowImmediately(true);
        slotScroll?.Clear();
    }

    public void SelectTruckId(int id) { if (TruckTemplates.Instance.GetTruck(id) is { } truck) SelectTruck(truck); }

    public void SelectTruck(TruckTemplate truck)
    {
        if (truck == selectTruck) return;
        // The vehicle is built only for a new id. Another template object with the same id just
        // refreshes the panels.
        if (selectTruck?.id != truck.id) Lobby.CreateTruckShop(truck.id);
        selectTruck = truck;
        TruckAnalytics.Instance.LogEvent("TRUCKSHOP_TRUCK_VIEWED", ("truck_id", truck.id));
        UpdateVisual();
    }

    public void UpdateVisual()
    {
        if (activeTruck == null || selectTruck == null) return;
        slotScroll!.SelectTruck(activeTruck.id, selectTruck);
        shopBtns!.SelectTruck(activeTruck.id, selectTruck);
        characteristic!.SetTruck(activeTruck, selectTruck);
        uiBlockWindow!.Hide();
        uiShopWindow!.UILobbyController.ShowShopTruckInfo(selectTruck);
        // Each step may find nothing, as the display need not hold a vehicle yet.
        Lobby.lobbyView!.GetVehicleByWindow(CurrentWindow.WindowType.SHOP_TRUCK)?.Get<InteriorObjects>()?.TruckEnable();
    }

    public void ShowCharacteristics() => characteristicsWindow!.MoveWindow(null);

    public void SetCharacteristicWindowActive(bool value) { if (characteristicImage != null) characteristicImage.Sprite = value ? arrow : info; }

    public void BuySelectTruck()
    {
        // Stops when nothing is chosen or the truck has no price.
        if (selectTruck is not { price: { } price } truck) return;
        if (!Balance.CanBuy(price))
        {
            AudioSoundsController.Instance.PlayError();
            UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), "buy_truck");
            return;
        }
        AudioSoundsController.Instance.PlayBigPurchase();
        (TruckAnalytics.Instance._SoftSpentReason, TruckAnalytics.Instance._CurrentPurchase) = (SoftSpentReason.buy_truck, CurrentPurchase.Truck);
        // Nothing is marked as owned here. The purchase reason and kind are set before the message
        // goes out.
        uiShopWindow!.uiShopController!.SendServerMessage(new CM_TRUCK_BUY(truck.id));
        UIHooks.OfferRating?.Invoke();
    }

    /// <summary>Says why the truck can't be bought.</summary>
    public void ShowBlockAnimation()
    {
        if (selectTruck is not { } truck) return;
        // The level comes before the money, so a player who lacks both reads only about the level.
        // At level 5, a truck that needs 8 gives the text with 8 in it.
        if (Profile.GetLevelProgress().level < truck.player_level_required)
            uiBlockWindow!.Show(Localization.Format("truck.need.player.level", truck.player_level_required), Localization.GetText("truck.need.player.level.do.quest"));
        else if (!Balance.CanBuy(truck.price)) uiBlockWindow!.Show(Localization.GetText("need.money"), Localization.GetText("need.money.do.quest"));
    }

    public void ChangeSelectTruck() { if (selectTruck != null) ChangeTruck(selectTruck.id); }

    public void ChangeTruck(int id) => uiShopWindow!.uiShopController!.SendServerMessage(new CM_TRUCK_CHANGE(id));

    /// <summary>A new truck is driven at once, whatever is looked at by now.</summary>
    public void AddTruck(int truckID) => ChangeTruck(truckID);

    public void ChangeActiveTruck(int truckID)
    {
        // An unknown id leaves activeTruck null; the selection then stays as it was, but the shop
        // still closes.
        activeTruck = TruckTemplates.Instance.GetTruck(truckID);
        if (activeTruck != null) SelectTruck(activeTruck);
        uiShopWindow!.ToLobby();
    }

    public void HideWindowsBeforeRotation()
    {
        characteristicsWindow!.CloseWindow(true);
        characteristicKey!.SetActive(false);
        uiBlockWindow!.Hide();
    }

    public void ShowInterfaceAfterRotatation()
    {
        uiShopWindow!.rotationWindow!.SetActive(false);
        // The panels return in the callback given to the lobby, not in this call.
        Lobby.ShowAfterRotate(ShowAfterRotation);
    }

    public void ShowAfterRotation()
    {
        UIHooks.ShowTopBar?.Invoke(true);
        uiShopWindow!.bottom!.Show();
        // Fills the panels anew, since the bottom panel and the top bar were away during the turn.
        UpdateVisual();
        characteristicKey!.SetActive(true);
        characteristicsWindow!.OpenWindow(false);
    }

    protected override void OnWake()
    {
        // The picture on the key follows the panel's events, so the methods that move the panel
        // needn't set it.
        characteristicsWindow!.openWindow += () => SetCharacteristicWindowActive(true);
        characteristicsWindow.closeWindow += () => SetCharacteristicWindowActive(false);
    }

    /// <summary>
    /// UpdateVisual fetches the names and the button text again, so it serves as the language
    /// handler. OnDisable must remove the same method.
    /// </summary>
    protected override void OnEnable() => Localization.instance.UpdateLanguage.Add(UpdateVisual);

    protected override void OnDisable() => Localization.instance.UpdateLanguage.Remove(UpdateVisual);
}
