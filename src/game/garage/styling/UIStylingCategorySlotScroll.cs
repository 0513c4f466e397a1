/*
 * Shows the styling categories as a row of slots, each with a title and an icon. The window hands
 * the categories to Initialized, and a click on a slot goes back through the scroll to the
 * window's SelectCategory. TitleOf also names the open category in the item list.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Garage;

public sealed class UIStylingCategorySlotScroll : Component
{
    public UIStylingWindow? stylingWindow;

    /// <summary>Hidden.</summary>
    public UIStylingCategorySlot? slotTemplate;
    [NotScene] private UiRows<UIStylingCategorySlot>? slots;

    /// <summary>
    /// The rows object is made once and filled again on later calls, so the window can call this to
    /// translate the titles.
    /// </summary>
    public void Initialized(StylingCategory[] categories) => (slots ??= new(slotTemplate!)).Show(categories, (slot, category) => slot.SetCategory(category));

    /// <summary>Colours are parted by their finish.</summary>
    public static string TitleOf(StylingCategory category) =>
        TruckPaintCatalog.IsPaintCategory(category.id) ? TruckPaintCatalog.FinishTitle(TruckPaintCatalog.CategoryFinish(category.id)) : Localization.GetText(category.title, true);
}

public sealed class UIStylingCategorySlot : Component
{
    public UIStylingCategorySlotScroll? scroll;
    public UiImage? icon;
    public UiLabel? textName;
    [NotScene] private StylingCategory? category;

    public void SetCategory(StylingCategory shown)
    {
        category = shown;
        Object.Name = "Slot_" + category.id;
        textName!.Text = UIStylingCategorySlotScroll.TitleOf(shown);
        icon!.Sprite = shown.GetIcon();
        // A category without a picture hides the icon, so no empty image is left.
        icon.Object.SetActive(icon.Sprite != null);
    }

    public void OnClick()
    {
        AudioSoundsController.Instance.PlayClick2();
        scroll!.stylingWindow!.SelectCategory(category);
    }
}
