/*
 * Holds the tabs, items and item sets of the styling shop, and tells the shop which items and
 * pictures to show. The holders read their rows from the deploy folder, then AfterReload adds rows
 * made in code: StylingCategoryTemplates adds tabs for three finishes, StylingTemplates the paints
 * that TruckPaintCatalog.Expand makes from the truck table. Tabs and items meet in
 * GetTemplateInCategory, which compares the tab id with an item's shop_category or, on the paint
 * tabs, with its finish. GetIconSetting then turns an item into a picture and a tint.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>
/// The numbers double as tab ids: an item with shop_category Wheels is found under tab 1. The added
/// finish tabs have ids above 100 and no value here.
/// </summary>
public enum StylingType { Wheels = 1, Bullbars = 2, LightBars = 3, Vinyl = 4, Skins = 5, Colour = 6 }

/// <summary>
/// The numbers go into generated ids (tab 100 + finish, paint finish * 1000) and index the title
/// arrays of TruckPaintCatalog, so a changed or inserted value shifts them all. Original is also
/// what a paint gets when its record names no finish.
/// </summary>
public enum TruckPaintFinish { Original = 0, Gloss = 1, Matte = 2, Metallic = 3, Pearl = 4 }

/// <summary>Tabs of the styling shop; the matte, metallic and pearl ones are added to the authored ones.</summary>
public sealed class StylingCategoryTemplates() : TemplateHolder<StylingCategory>("styling_shop_categories")
{
    private static readonly Table<StylingCategoryTemplates> table = new(() => new());
    public static StylingCategoryTemplates Instance => table.Get();

    protected override void AfterReload()
    {
        var all = Templates.ToList();
        // Without a Colour tab to copy icon and priority from, no finish tabs are made and the
        // authored ones are just sorted.
        if (all.Find(c => c.id == (int)StylingType.Colour) is { } colour)
        {
            foreach (var finish in new[] { TruckPaintFinish.Matte, TruckPaintFinish.Metallic, TruckPaintFinish.Pearl })
            {
                // Matte is 2 and gets tab 102; TruckPaintCatalog.CategoryFinish takes the 100 off
                // again. An authored tab with that id is kept instead.
                var id = 100 + (int)finish;
                if (!all.Exists(c => c.id == id))
                    all.Add(new() { id = id, priority = colour.priority, icon = colour.icon, title = TruckPaintCatalog.TitleKey(finish) });
            }
        }
        // The copied priority ties with that of Colour, so the id decides: 6, 102, 103, 104.
        Templates = [.. all.OrderBy(c => c.priority).ThenBy(c => c.id)];
    }
}

public sealed class StylingCategory
{
    public int id;
    public int priority;
    public string title = "";
    public string icon = "";
    public Sprite? GetIcon() => Icons.Load("UI/Styling/Categories/" + icon);
}

public sealed class StylingItemsSetTemplates() : TemplateHolder<StylingItemsSetTemplate>("styling_items_sets")
{
    private static readonly Table<StylingItemsSetTemplates> table = new(() => new());
    public static StylingItemsSetTemplates Instance => table.Get();
    public StylingItemsSetTemplate? GetTemplate(int id) => Array.Find(Templates, t => t.id == id);
    /// <summary>
    /// The first set in file order wins when an item is in several; null when it is in none.
    /// </summary>
    public StylingItemsSetTemplate? GetStylingItemsSetByItemID(int stylingId) => Array.Find(Templates, t => t.IsStylingItemsSetHasItem(stylingId));
}

public sealed class StylingItemsSetTemplate
{
    public int id;
    public string title = "";
    public string icon = "";
    public int[] items = [];
    public bool IsStylingItemsSetHasItem(int stylingId) => items.Contains(stylingId);
}

/// <summary>Styling items: the authored ones, then the generated paints of every truck on sale.</summary>
public sealed class StylingTemplates() : TemplateHolder<StylingTemplate>("styling_items_templates")
{
    private static readonly Table<StylingTemplates> table = new(() => new());
    public static StylingTemplates Instance => table.Get();

    public StylingTemplate? GetTemplate(int id) => Array.Find(Templates, t => t.id == id);

    /// <summary>The items of one tab of the shop.</summary>
    public List<StylingTemplate> GetTemplateInCategory(int categoryId, int truckId) =>
        [.. Templates.Where(t => t.truck_id == truckId && (TruckPaintCatalog.IsPaintCategory(categoryId) ? IsPaintOf(t, categoryId) : (int)t.shop_category == categoryId))];

    /// <summary>
    /// Reload has just put the bare file rows into Templates, so paints don't pile up from load to
    /// load. ReSave skips this step and writes no generated paints back.
    /// </summary>
    protected override void AfterReload() => Templates = TruckPaintCatalog.Expand(Templates, TruckTemplates.Instance.Templates);

    /// <summary>
    /// Tab 6 shows both Gloss and Original, so authored paints that name no finish stand beside the
    /// generated gloss ones; tab 103 shows Metallic alone. A Colour item without a painting is in
    /// no paint tab.
    /// </summary>
    private static bool IsPaintOf(StylingTemplate t, int categoryId) =>
        t.shop_category == StylingType.Colour && t.item?.styling_item_painting is { } paint &&
        (paint.finish == TruckPaintCatalog.CategoryFinish(categoryId) || categoryId == (int)StylingType.Colour && paint.finish == TruckPaintFinish.Original);
}

public sealed class StylingTemplate
{
    public int id;
    public string title = "";
    public string icon = "";
    public int truck_id;
    public StylingItem? item;
    public StylingType shop_category;
    public int shop_priority;
    public Price? price;
    public QuestConditions? shop_restriction;

    /// <summary>What a slot of the shop shows.</summary>
    public StylingIconSetting GetIconSetting()
    {
        static StylingIconSetting White(string path) => new(Icons.Load(path), Rgba.White);
        switch (shop_category)
        {
            case StylingType.Wheels: return White("UI/Styling/Weels/" + icon);
            case StylingType.Bullbars: return White("UI/Styling/Bullbars/" + icon);
            case StylingType.LightBars: return White("UI/Styling/LightBars/" + icon);
            case StylingType.Skins: return White("UI/Styling/Skins/" + icon);
            case StylingType.Vinyl:
                // A missing or empty vinyl name, or the text "null", means there is no texture to
                // load, so the slot shows the authored icon.
                if (item?.styling_item_vinil?.vinil_name is not { Length: > 0 } name || name == "null") return White("UI/Styling/Vinyl/" + icon);
                var picture = AssetBundleObjectLoader.LoadAsset<Texture>("Prefabs/Styling/Vinyl/" + name)?.GetObject<Texture>();
                return picture == null ? new(null, Rgba.Clear) : new(Sprite.From(picture), Rgba.White);
            case StylingType.Colour:
                // One white picture serves the whole category and takes its hue from the tint; the
                // item's own icon is not used here.
                return new(Icons.Load("UI/Styling/Colour/Icon_Colour_White"), item?.styling_item_painting?.GetColor() ?? Rgba.White);
            default: return new(null, Rgba.Clear);
        }
    }
}

public readonly record struct StylingIconSetting(Sprite? Sprite, Rgba Color);

/// <summary>Exactly one of its kinds is set.</summary>
public sealed class StylingItem
{
    public StylingItemWheelDisk? styling_item_wheel_disk;
    public StylingItemBullbar? styling_item_bullbar;
    public StylingItemRoof? styling_item_roof;
    public StylingItemVinil? styling_item_vinil;
    public StylingItemSkin? styling_item_skin;
    public StylingItemPainting? styling_item_painting;
}

public sealed class StylingItemWheelDisk { public string disk_prefab = ""; }

public sealed class StylingItemBullbar
{
    public string bullbar_prefab = "";
    /// <summary>
    /// The file holds flat numbers, which the properties below join into vectors. A scale that is
    /// left out reads as 0, not 1.
    /// </summary>
    public float offset_x, offset_y, offset_z, scale_x, scale_y, scale_z;
    public Vector3 Offset => new(offset_x, offset_y, offset_z);
    public Vector3 Scale => new(scale_x, scale_y, scale_z);
}

public sealed class StylingItemRoof
{
    public string roof_name = "";
    public float offset_x, offset_y, offset_z, scale_x, scale_y, scale_z, rotation_x, rotation_y, rotation_z;

    /// <summary>The cab's roof deflector stays on.</summary>
    public bool has_dolphin;
    public Vector3 Offset => new(offset_x, offset_y, offset_z);
    public Vector3 Scale => new(scale_x, scale_y, scale_z);
    public Quaternion Rotation => Turn.FromEuler(rotation_x, rotation_y, rotation_z);
}

public sealed class StylingItemVinil
{
    public string vinil_name = "";
    public float offset_x, offset_y, scale_x, scale_y;
    public Vector2 Offset => new(offset_x, offset_y);
    public Vector2 Scale => new(scale_x, scale_y);
}

public sealed class StylingItemSkin
{
    public string skin_name = "";
    public float offset_x, offset_y, scale_x, scale_y;
    public Vector2 Offset => new(offset_x, offset_y);
    public Vector2 Scale => new(scale_x, scale_y);
}

public sealed class StylingItemPainting
{
    /// <summary>
    /// Generated paints hold six digits here, RRGGBB without a leading sign.
    /// </summary>
    public string hex_color = "";
    public TruckPaintFinish finish;
    public Rgba GetColor() => ColorConverter.FromString(hex_color);
}
