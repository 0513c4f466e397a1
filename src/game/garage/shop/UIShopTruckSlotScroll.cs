/*
 * Fills the row of trucks in the shop and marks the chosen one and the one in use. SetTrucks must
 * come first: it sorts the trucks and gives one to each slot, and SelectTruck then only repaints
 * the slots that are there. A click goes from the slot to the scroll and on to the window, which
 * comes back through SelectTruck, so a slot never marks itself. The scroll remembers the truck it
 * last scrolled to.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Garage;

public sealed class UIShopTruckSlotScroll : Component
{
    public UIShopTruckSlot? SlotTemplate;
    public UIShopTrucksWindow? shopTrucksWindow;
    public UIShopScroll? shopScroll;
    /// <summary>
    /// Id of the truck last scrolled to. SetTrucks puts it back to 0, so a new list scrolls to its
    /// choice again.
    /// </summary>
    private int revealed;
    [NotScene] private UiRows<UIShopTruckSlot>? slots;

    public void SetTrucks(int activeTruckId, TruckTemplate[] trucks)
    {
        revealed = 0;
        (slots ??= new(SlotTemplate!)).Show(Sort(trucks), (slot, truck) =>
        {
            slot.SetTruck(activeTruckId, truck);
            // Must follow SetTruck, which only works out the colours; SetSelect applies them.
            slot.SetSelect(false);
        });
    }

    public void SelectTruck(int activeTruckId, TruckTemplate truck)
    {
        foreach (var slot in slots?.Shown ?? [])
        {
            slot.SetSelect(truck);
            slot.UpdateVisual(activeTruckId);
            // SelectTruck also runs on a mere refresh, such as a change of language. Scrolling
            // only for a new id leaves the player's own scrolling alone then.
            if (slot.Shows(truck) && revealed != truck.id) shopScroll!.Reveal(slot);
        }
        revealed = truck.id;
    }

    public void Clear() => slots?.Clear();

    /// <summary>What is still being developed comes last.</summary>
    public static IEnumerable<TruckTemplate> Sort(TruckTemplate[] trucks) =>
        trucks.Where(t => t.show_in_shop).OrderBy(t => t.type == TruckType.UNDER_DEVELOPMENT).ThenBy(t => t.shop_priority);

    internal void Clicked(TruckTemplate truck) => shopTrucksWindow!.SelectTruck(truck);
}

public sealed class UIShopTruckSlot : Component
{
    public UIShopTruckSlotScroll? scroll;
    public UiImage? imageSlot, imageSelect, iconTruck;
    public UiLabel? textBrandName, textModelName, textLevel;

    /// <summary>The plate of the level, the mark of the truck in use, the lock, and the strip of what is not ready.</summary>
    public SceneObject? iconLevel, selectIndicator, block, underDevelopment;
    public Rgba colorEnable = Rgba.White, colorDisable = Rgba.White.Fade(0.55f), colorIcon = Rgba.White, colorIconDisable = Rgba.White.Fade(0.55f);

    [NotScene] private TruckTemplate? truck;
    /// <summary>
    /// SetSlot loads a plate only when the type differs from this, so a new slot whose first truck
    /// is REGULAR keeps the sprite it has from the scene.
    /// </summary>
    [NotScene] private TruckType currentSlotType = TruckType.REGULAR;
    private Rgba colorTextDeselect, colorIconSelect, colorIconDeselect;

    public void SetTruck(int activeTruckId, TruckTemplate template)
    {
        truck = template;
        Object.Name = "Slot_" + truck.id;
        UpdateVisual(activeTruckId);
        var owned = PlayerTrucksList.GetTruck(truck.id);
        iconLevel!.SetActive(owned != null);
        // An owned truck gives its own level, any other the level it would start with.
        textLevel!.Text = (owned?.Level.Value ?? truck.start_level).ToString(CultureInfo.InvariantCulture);
        // Colours for the unselected state depend on ownership. A truck under development has a
        // black icon whether it is selected or not, unless it is owned.
        colorTextDeselect = owned != null ? colorEnable : colorDisable;
        (colorIconSelect, colorIconDeselect) = owned != null ? (colorIcon, colorIcon) : truck.type == TruckType.UNDER_DEVELOPMENT ? (Rgba.Black, Rgba.Black) : (colorIcon, colorIconDisable);
    }

    public void UpdateVisual(int activeTruckId)
    {
        if (truck == null) return;
        selectIndicator!.SetActive(truck.id == activeTruckId);
        SetSlot(truck.type);
        textBrandName!.Text = Localization.GetText(truck.brand_name, true);
        textModelName!.Text = Localization.GetText(truck.title);
        iconTruck!.Sprite = truck.GetIcon();
        iconTruck.Object.SetActive(iconTruck.Sprite != null);
        // The lock is for the level alone: with 12 required it shows at level 11 and goes at 12.
        // Owned trucks and those under development never have it.
        block!.SetActive(PlayerTrucksList.GetTruck(truck.id) == null && truck.type != TruckType.UNDER_DEVELOPMENT && Profile.GetLevelProgress().level < truck.player_level_required);
    }

    public void SetSlot(TruckType type)
    {
        underDevelopment!.SetActive(type == TruckType.UNDER_DEVELOPMENT);
        if (type == currentSlotType) return;
        currentSlotType = type;
        imageSlot!.Sprite = Icons.Load(type switch
        {
            TruckType.UNDER_DEVELOPMENT => "UI/ShopTrucks/plate_inv_wip",
            TruckType.PREMIUM => "UI/ShopTrucks/Plate_inv_premium",
            _ => "UI/ShopTrucks/Plate_inv",
        });
    }

    public bool Shows(TruckTemplate other) => other.id == truck?.id;

    public void SetSelect(TruckTemplate chosen) => SetSelect(Shows(chosen));

    public void SetSelect(bool value)
    {
        imageSelect!.Object.SetActive(value);
        // Selected text takes the full colour even for a truck that isn't owned.
        SetColor(value ? colorEnable : colorTextDeselect, value ? colorIconSelect : colorIconDeselect);
    }

    public void SetColor(Rgba text, Rgba icon)
    {
        foreach (var label in new[] { textBrandName, textModelName }) label!.Color = text;
        iconTruck!.Color = icon;
    }

    public void OnClick()
    {
        AudioSoundsController.Instance.PlayClick2();
        if (truck != null) scroll!.Clicked(truck);
    }
}
