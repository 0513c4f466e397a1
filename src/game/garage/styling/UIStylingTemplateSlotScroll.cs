/*
 * Lists the styling items of one category and marks the one worn, those locked and the one chosen.
 * Initialized fills the slots, after which UpdateVisual sets the worn and locked marks and
 * SetSelect the choice, so both depend on filled slots. A click goes through the scroll to the
 * window's SelectTemplate, which calls SetSelect in return. The slots outlive the closing of the
 * list, and so the scroll listens for language changes all its life.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;

namespace Haulvane.Game.Garage;

/// <summary>The items of one category.</summary>
public sealed class UIStylingTemplateSlotScroll : Component
{
    public UIStylingWindow? stylingWindow;
    public UIShopScroll? shopScroll;

    /// <summary>Hidden.</summary>
    public UIStylingTemplateSlot? slotTemplate;
    public UiLabel? textCategoryName;

    /// <summary>The plate of the name.</summary>
    public UiImage? imgCategoryName;

    [NotScene] private UiRows<UIStylingTemplateSlot>? slots;
    [NotScene] private StylingCategory? category;
    /// <summary>
    /// Truck of the items shown; -1 stands for none.
    /// </summary>
    private int truckId = -1;

    /// <summary>The slots stay when they show these items already.</summary>
    public void Initialized(StylingCategory shown, List<StylingTemplate> items)
    {
        var truck = items.Count > 0 ? items[0].truck_id : -1;
        // The category alone isn't enough. When the player changes from truck 3 to truck 5, the
        // same category holds other items, and the differing truck id forces a refill.
        if (category?.id == shown.id && truckId == truck) return;
        (category, truckId) = (shown, truck);
        textCategoryName!.Text = UIStylingCategorySlotScroll.TitleOf(shown);
        (slots ??= new(slotTemplate!)).Show(items.OrderBy(i => i.shop_priority), (slot, item) => slot.SetTemplate(item));
    }

    public void SetActive(bool value)
    {
        Object.SetActive(value);
        imgCategoryName!.Object.SetActive(value);
    }

    /// <summary>
    /// UnitY is x = 0 and y = 1. The window calls this on the way back to the categories, so one
    /// category's scroll position doesn't carry over to the next.
    /// </summary>
    public void ResetHorizontalNormalizedPosition() => shopScroll!.scrollRect!.Position = Vector2.UnitY;

    public void UpdateVisual(StylingTemplate? installStying) { foreach (var slot in slots?.Shown ?? []) slot.UpdateVisual(installStying); }

    public void SetSelect(StylingTemplate template)
    {
        foreach (var slot in slots?.Shown ?? [])
        {
            slot.SetSelect(template);
            // Unlike the truck list, this scrolls on every call, even for the item already chosen.
            if (slot.GetTemplate() == template) shopScroll!.Reveal(slot);
        }
    }

    /// <summary>
    /// Slots are filled by shop_priority, so this is the item with the lowest value, not the first
    /// of the list passed in. Null before anything is shown.
    /// </summary>
    public StylingTemplate? GetTemplateFirst() => slots?.Shown.FirstOrDefault()?.GetTemplate();

    /// <summary>
    /// Tied to waking and destruction, not to enabling: Initialized skips a category it shows
    /// already, so a language change missed while closed would leave old names in the slots.
    /// </summary>
    protected override void OnWake() => Localization.instance.UpdateLanguage.Add(UpdateLanguage);

    protected override void OnDestroy() => Localization.instance.UpdateLanguage.Remove(UpdateLanguage);

    /// <summary>Also while it is closed: the slots stay for the next time.</summary>
    private void UpdateLanguage()
    {
        if (category == null) return;
        textCategoryName!.Text = UIStylingCategorySlotScroll.TitleOf(category);
        // Initialized sets category and slots together, so past the check above slots isn't null.
        foreach (var slot in slots!.Shown) slot.SetTemplate(slot.GetTemplate()!);
    }
}

public sealed class UIStylingTemplateSlot : Component
{
    public UIStylingTemplateSlotScroll? scroll;
    public UiImage? icon, setIcon;
    public UiLabel? textName;

    /// <summary>Marks what the truck wears, and what is not for sale yet.</summary>
    public SceneObject? iconInstall, iconLocked;
    public UIShopPanelSelect? panelSelect;
    [NotScene] private StylingTemplate? template;

    public StylingTemplate? GetTemplate() => template;

    public void SetTemplate(StylingTemplate item)
    {
        template = item;
        Object.Name = "Slot_" + item.id;
        // Paint of any finish but Original is named by its colour: a hex_color of 1A2B3C reads
        // #1A2B3C. Everything else has a translated title.
        textName!.Text = item.item?.styling_item_painting is { finish: not TruckPaintFinish.Original } paint ? "#" + paint.hex_color : Localization.GetText(item.title);
        var look = item.GetIconSetting();
        (icon!.Sprite, icon.Color) = (look.Sprite, look.Color);
        icon.Object.SetActive(look.Sprite != null);
        var set = StylingItemsSetTemplates.Instance.GetStylingItemsSetByItemID(item.id);
        // Set both ways, because a slot filled again may have shown an item of a set before.
        setIcon!.Object.SetActive(set != null);
        if (set != null) setIcon.Sprite = Icons.Load("UI/Styling/Sets/" + set.icon);
    }

    public void UpdateVisual(StylingTemplate? installStying)
    {
        var isWorn = template != null && template == installStying;
        iconInstall!.SetActive(isWorn);
        // Being worn outweighs the lock, so the two marks never show together.
        iconLocked!.SetActive(!isWorn && ConditionChecker.Check(template?.shop_restriction).Count > 0);
    }

    public void SetSelect(StylingTemplate chosen) { if (chosen == template) panelSelect!.Show(); else panelSelect!.Hide(); }

    public void OnClick()
    {
        AudioSoundsController.Instance.PlayClick2();
        if (template != null) scroll!.stylingWindow!.SelectTemplate(template);
    }
}
