/*
 * Loads the licences on sale and finds them by id or by world. Each row carries its price and
 * required level, but nothing here checks them against the player.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

public enum LicenseType { REGULAR = 1, PREMIUM = 2 }

public sealed class LicenseTemplates() : TemplateHolder<LicenseTemplate>("licenses")
{
    private static readonly Table<LicenseTemplates> table = new(() => new());
    public static LicenseTemplates Instance => table.Get();
    public LicenseTemplate? GetLicense(int id) => Array.Find(Templates, t => t.id == id);
    public LicenseTemplate[] GetLicenseByPatch(PatcheType world) => Array.FindAll(Templates, t => t.patch == world);
}

public sealed class LicenseTemplate
{
    public int id;
    public string title = "";
    public string description = "";
    public string icon = "";
    public PatcheType patch;
    public LicenseType type;
    public int shop_priority;
    public int player_level_required;
    public Price? price;
    public bool show_in_shop;
    /// <summary>
    /// The table may hold the word "null" for a missing icon, so it is treated like an empty one.
    /// An icon "gold" loads "UI/License/gold".
    /// </summary>
    public Sprite? GetIcon() => icon is "" or "null" ? null : Icons.Load("UI/License/" + icon);
}
