/*
 * Loads the daily gifts and the rewards for time online, and sorts both tables after each reload.
 * The gift lookup cuts weeks out by position, so it depends on that order.
 */
namespace Haulvane.Game.Data;

public sealed class DailyGiftsTemplates() : TemplateHolder<DailyGiftsTemplate>("daily_gifts")
{
    private static readonly Table<DailyGiftsTemplates> table = new(() => new());
    public static DailyGiftsTemplates Instance => table.Get();

    /// <summary>Seven gifts; weeks count from 1.</summary>
    public DailyGiftsTemplate[] GetTemplatesWeek(int week) => Templates[((week - 1) * 7)..(week * 7)];

    /// <summary>
    /// Without this order a week would hold the wrong days. Week 2 takes indexes 7 to 13; a week
    /// that reaches past the end of the table throws.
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
    /// The minutes must match exactly: asking for 45 doesn't find the reward for 30.
    /// </summary>
    public DailyOnlineRewardTemplate? Get(int minutes) => Array.Find(Templates, t => t.time_minutes == minutes);
    protected override void AfterReload() => Templates = [.. Templates.OrderBy(t => t.time_minutes)];
}

public sealed class DailyOnlineRewardTemplate
{
    public int time_minutes;
    public bool is_enabled;
    public bool is_ads;
    public ItemRewards? reward;
}
