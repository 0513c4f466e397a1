/*
 * Groups the tables around a player's progress: licences, daily gifts, rewards for time online,
 * news and the texts of resource windows. Each holder names its deploy file and shares one
 * instance through a static Table, and its rows are plain data filled from that file. The two
 * daily tables are sorted after each reload, and cutting gifts into weeks depends on it. The other
 * tables keep the order in which they were read.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

public enum LicenseType { REGULAR = 1, PREMIUM = 2 }

public sealed class LicenseTemplates() : TemplateHolder<LicenseTemplate>("licenses")
{
    private static readonly Table<LicenseTemplates> table = new(() => new());
    public static LicenseTemplates Instance => table.Get();
    /// <summary>
    /// Scans the rows from the start and gives the first match, or null for an unknown id.
    /// </summary>
    public LicenseTemplate? GetLicense(int id) => Array.Find(Templates, t => t.id == id);
    /// <summary>
    /// Returns a new array, empty when the world has no licences; show_in_shop is not considered,
    /// so the caller filters for the shop.
    /// </summary>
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
    /// <summary>
    /// Plain data here: whoever sells the licence compares it with the player's level.
    /// </summary>
    public int player_level_required;
    public Price? price;
    public bool show_in_shop;
    /// <summary>
    /// Null means that no icon is named, either by an empty text or by the word "null"; otherwise
    /// the name is joined to the licence folder.
    /// </summary>
    public Sprite? GetIcon() => icon is "" or "null" ? null : Icons.Load("UI/License/" + icon);
}

public sealed class DailyGiftsTemplates() : TemplateHolder<DailyGiftsTemplate>("daily_gifts")
{
    private static readonly Table<DailyGiftsTemplates> table = new(() => new());
    public static DailyGiftsTemplates Instance => table.Get();

    /// <summary>Seven gifts; weeks count from 1.</summary>
    public DailyGiftsTemplate[] GetTemplatesWeek(int week) => Templates[((week - 1) * 7)..(week * 7)];

    /// <summary>
    /// GetTemplatesWeek cuts by index and not by day_number, so the rows must be in day order with
    /// no day missing. Days 1 to 7 then sit at indexes 0 to 6, which is week 1.
    /// </summary>
    protected override void AfterReload() => Templates = [.. Templates.OrderBy(t => t.day_number)];
}

public sealed class DailyGiftsTemplate
{
    public int day_number;

    /// <summary>Shown in the large slot.</summary>
    public bool is_demonstration;
    public string popup_text = "";
    public string icon = "";
    public ItemRewards? reward;
}

/// <summary>Bonuses for minutes online in one day.</summary>
public sealed class DailyOnlineRewardTemplates() : TemplateHolder<DailyOnlineRewardTemplate>("daily_online_bonus")
{
    private static readonly Table<DailyOnlineRewardTemplates> table = new(() => new());
    public static DailyOnlineRewardTemplates Instance => table.Get();
    /// <summary>
    /// Takes the threshold itself, not the minutes played so far: with rewards at 10 and 30, asking
    /// for 20 gives null.
    /// </summary>
    public DailyOnlineRewardTemplate? Get(int minutes) => Array.Find(Templates, t => t.time_minutes == minutes);
    /// <summary>
    /// Puts the shortest time first, so code that walks Templates meets the rewards in the order in
    /// which they are reached.
    /// </summary>
    protected override void AfterReload() => Templates = [.. Templates.OrderBy(t => t.time_minutes)];
}

public sealed class DailyOnlineRewardTemplate
{
    public int time_minutes;
    /// <summary>
    /// Get doesn't look at this flag, so a disabled reward can be returned.
    /// </summary>
    public bool is_enabled;
    public bool is_ads;
    public ItemRewards? reward;
}

public sealed class NewsTemplates() : TemplateHolder<NewsTemplate>("news")
{
    private static readonly Table<NewsTemplates> table = new(() => new());
    public static NewsTemplates Instance => table.Get();
}

public sealed class NewsTemplate
{
    public int id;

    /// <summary>Local time, "yyyy-MM-dd HH:mm:ss".</summary>
    public string time_of_appearance = "", time_of_deletion = "";
    public string art = "";
    public string title = "";
    public string text = "";
    /// <summary>
    /// Stays null for news without links, while the list inside starts out empty.
    /// </summary>
    public NewsLinks? links;
    public string icon = "";
    public int type;
}

public sealed class NewsTypesTemplates() : TemplateHolder<NewsTypesTemplate>("news_types")
{
    private static readonly Table<NewsTypesTemplates> table = new(() => new());
    public static NewsTypesTemplates Instance => table.Get();
}

public sealed class NewsTypesTemplate { public string type = "", description = ""; }

public sealed class NewsLinks { public List<NewsLinkItem> news_links_item = []; }

public sealed class NewsLinkItem { public string icon = ""; public string link = ""; }

/// <summary>Texts of the windows for fuel, energy and durability.</summary>
public sealed class ResourceWindowTemplates() : TemplateHolder<ResourceWindowTemplate>("resources_windows")
{
    private static readonly Table<ResourceWindowTemplates> table = new(() => new());
    public static ResourceWindowTemplates Instance => table.Get();
}

/// <summary>
/// Holds one text for each situation of a resource: full, empty without a quest, and empty during a
/// quest. Choosing among them and filling in the distance is left to the window.
/// </summary>
public sealed class ResourceWindowTemplate
{
    public string resource_name = "";
    public string narrative_text = "";
    public string resource_full_text = "";
    public string resource_empty_no_quest_text = "";

    /// <summary>"%distance%" stands for the way to the quest's target.</summary>
    public string resource_empty_quest_active_text = "";
    public int resource_id;
}
