/*
 * Loads news items and news types as plain data, without lookups or sorting. Both appearance times
 * stay text here, so whoever shows the news must parse and compare them.
 */
namespace Haulvane.Game.Data;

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
    /// Null when the item has no links; check it before walking news_links_item.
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

/// <summary>
/// Wraps the list in an object of its own, to follow the nesting of the table's data.
/// </summary>
public sealed class NewsLinks { public List<NewsLinkItem> news_links_item = []; }

public sealed class NewsLinkItem { public string icon = ""; public string link = ""; }
