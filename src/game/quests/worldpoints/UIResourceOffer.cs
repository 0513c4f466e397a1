/*
 * Sells one resource of the truck, picked by ResourceId, as one entry in the Offers of a
 * UIRecoveryWindow. Open looks up the resource and the station row that gives the price; Refresh,
 * which also runs on every frame, counts what is missing, prices it and sets the button and the
 * bar. Buy works with what these two left in the fields, so Open must come first.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Game.Quests;

/// <summary>Fills up one resource away from its stations, at the price of the world's first one.</summary>
public sealed class UIResourceOffer : Component
{
    private const float AlmostFull = 0.5f;

    /// <summary>1 fuel, 2 energy, 3 durability.</summary>
    public int ResourceId = 1;
    public string Caption = "recovery.recover";
    public UIInventoryResourceIndicator? Indicator;
    public UIButtonCurrency? Button;

    [NotScene] private AbstractResource? resource;
    [NotScene] private RecoveryPointTemplate? station;
    [NotScene] private Price? price;
    private int missing;

    /// <summary>
    /// With a maximum of 100 this holds from 99.5 on. Before Open there is no resource, and the
    /// answer is false.
    /// </summary>
    public bool IsFull => resource != null && resource.Value.Value >= resource.MaxValue - AlmostFull;

    public void Open()
    {
        resource = RecoveryPointsManager.ResourceOf(ResourceId);
        station = Array.Find(RecoveryPointsTemplates.Instance.Templates, p => p.patch_id == (int)WorldInfo.CurrentPatch && p.resource_id == ResourceId);
        (price, missing) = (null, 0);
        Indicator!.Initialize(resource);
        Refresh();
    }

    public void Buy()
    {
        if (price == null || IsFull) return;
        if (!Balance.CanBuy(price))
        {
            AudioSoundsController.Instance.PlayError();
            UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), "recovery_point");
            return;
        }
        if (price.GetAmount() <= 0) AudioSoundsController.Instance.PlayAcceptPositive(); else AudioSoundsController.Instance.PlayCoins();
        // The server gets the same count that the price was made from. Refresh may only follow
        // after this, since it counts anew.
        SocketControllerGame.Get.Send(new CM_RECOVERY_POINT_USE(station!.id, 0, 0, missing));
        resource!.Add(resource.MaxValue, true, true);
        Refresh();
    }

    /// <summary>The truck's engine may go on meanwhile.</summary>
    protected override void OnFrame() => Refresh();

    private void Refresh()
    {
        if (resource == null) return;
        var (value, most) = (resource.Value.Value, resource.MaxValue);
        // The count is whole and at least 1: 37.4 of 100 gives 62, a full resource gives 1. Open
        // sets missing to 0, which no count can equal, so the first pass always makes a price;
        // later ones do so only when the count changes.
        if (Math.Max(1, (int)MathF.Floor(most - value)) is var now && now != missing)
        {
            missing = now;
            price = UIWorldPointWindow.CalculatePrice(station?.price, station?.price_count ?? 0, missing);
            if (price != null) Button!.Set(price, Localization.GetText(Caption, true));
        }
        Button!.SetActivate(!IsFull && price != null && Balance.CanBuy(price));
        Indicator!.SetIndicatorFill(value, most);
    }
}
