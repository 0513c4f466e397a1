/*
 * Fills a station's shop with its goods and sends the purchases. CreateSlots clears the old slots,
 * clones one for each good on sale, sorts them and shows as many empty cells as the row lacks.
 * Each UIRecoveryPointItem then acts alone: it keeps its good and station and asks the server when
 * pressed.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;

namespace Haulvane.Game.Quests;

/// <summary>All goods of one station, padded with empty cells to a row of three.</summary>
public sealed class UIRecoveryPointItemList : Component
{
    private const int RowLength = 3;

    public SceneObject? ParentObject, UIItemObject;
    public SceneObject[] EmptyCells = [];

    [field: NotScene] public List<UIRecoveryPointItem> ItemSlots { get; } = [];

    public void CreateSlots(RecoveryPointTemplate point)
    {
        foreach (var slot in ItemSlots) Objects.DestroyNow(slot.Object);
        ItemSlots.Clear();
        // Ids without a template and goods not meant for the shop are left out, so there may be
        // fewer slots than ids.
        foreach (var id in point.goods)
            if (RecoveryPointsGoodTemplates.Instance.GetTemplate(id) is { show_in_shop: true } goods) CreateSlot(goods, point.id);
        Sort();
        // Two goods leave one empty cell, one leaves two; with three or more the difference is 0
        // or less and no cell shows.
        for (var i = 0; i < EmptyCells.Length; i++) EmptyCells[i].SetActive(i < RowLength - ItemSlots.Count);
    }

    public void SetItemsActive(bool value) { foreach (var slot in ItemSlots) slot.SetInteractable(value); }

    private void CreateSlot(RecoveryPointsGoodTemplate goods, int pointID)
    {
        var made = Objects.Clone(UIItemObject!, ParentObject!.Transform);
        // The search takes in inactive objects, as the clone is switched on only after it has been
        // filled.
        var slot = made.GetInChildren<UIRecoveryPointItem>(true)!;
        slot.Initialize(goods, pointID);
        ItemSlots.Add(slot);
        made.SetActive(true);
    }

    /// <summary>The most wanted first; a single one stands in the middle.</summary>
    private void Sort()
    {
        // Sorted upwards, yet shown downwards: each slot is moved to the front in turn, so
        // priorities 1, 2, 3 stand as 3, 2, 1. ItemSlots itself stays in rising order, and equal
        // priorities have no fixed order.
        ItemSlots.Sort((a, b) => a.Goods!.shop_priority.CompareTo(b.Goods!.shop_priority));
        foreach (var slot in ItemSlots) slot.Transform.SetFirst();
        // Cells go behind the goods, whatever order the last station left them in.
        foreach (var cell in EmptyCells) cell.Transform.SetLast();
        // With one good and two cells the row becomes cell, good, cell.
        if (ItemSlots.Count == 1 && EmptyCells.Length > 0) EmptyCells[0].Transform.SetFirst();
    }
}

/// <summary>One good of a station.</summary>
public sealed class UIRecoveryPointItem : Component
{
    public new UiLabel? Name;
    public UiLabel? Effect;
    public UiImage? IconImage;
    public UIButtonCurrency? _uiButtonCurrency;
    public UiButton? Button;
    public int PointID;

    [field: NotScene] public RecoveryPointsGoodTemplate? Goods { get; private set; }

    public void Initialize(RecoveryPointsGoodTemplate goods, int pointID)
    {
        (Goods, PointID) = (goods, pointID);
        Name!.Text = Localization.GetText(goods.title);
        Effect!.Text = "+" + goods.restore_amount.ToString(CultureInfo.InvariantCulture);
        if (Icons.Load("UI/RecoveryPoints/Goods/" + goods.icon) is { } icon) IconImage!.Sprite = icon;
        // Goods without a price leave the button as the prefab has it, and BuyButtonClick then
        // sends nothing.
        if (goods.price != null) _uiButtonCurrency!.Set(goods.price, Localization.GetText("purchase", true));
        Button!.OnClick(BuyButtonClick);
    }

    public void BuyButtonClick()
    {
        // The balance is checked at the press; if it is too low nothing happens, and no resource
        // is raised here in either case.
        if (Goods?.price is { } price && Balance.CanBuy(price)) SocketControllerGame.Get.Send(new CM_RECOVERY_POINT_USE(PointID, Goods.id, 0, 0));
    }

    /// <summary>
    /// Both parts are set together, so that the button's look and its response agree.
    /// </summary>
    public void SetInteractable(bool value)
    {
        Button!.Interactable = value;
        _uiButtonCurrency!.SetActivate(value);
    }
}
