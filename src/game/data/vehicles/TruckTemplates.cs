/*
 * Holds the rows for trucks, wheelbases and truck levels and answers lookups on them. A holder's
 * Instance comes from its static table, and its lookups scan the Templates array for the first
 * match, giving null when there is none. TruckTemplate turns raw columns into a display name, an
 * icon and a stat container. TruckLevelTemplates sorts its rows after a reload and works out how
 * far experience has filled a level's bar.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

public enum TruckType { PREMIUM = 0, REGULAR = 1, UNDER_DEVELOPMENT = 2 }

public enum TruckForm { EUROPEAN = 0, AMERICAN = 1 }

public sealed class TruckTemplates() : TemplateHolder<TruckTemplate>("trucks")
{
    private static readonly Table<TruckTemplates> table = new(() => new());
    public static TruckTemplates Instance => table.Get();
    public TruckTemplate? GetTruck(int id) => Array.Find(Templates, t => t.id == id);
}

public sealed class TruckTemplate : IStatOwner
{
    public int id;
    public bool show_in_shop = true;
    public int shop_priority;
    public TruckType type;
    public TruckForm form;
    public int unique_stat;
    public int wheelbase;
    public string title = "";
    public string brand_name = "";
    public string brand_logo = "";
    public string truck_icon = "";
    public string truck_prefab = "";

    /// <summary>The inside of its cabin.</summary>
    public string cabin_prefab = "";
    public TruckDefaultStying[] truck_default_stying = [];
    public Price? price;
    public int start_level;
    public int max_level;
    public int player_level_required;

    /// <summary>Minutes that one <see cref="maintenance_min_time_unit_price"/> saves.</summary>
    public int maintenance_min_time_unit;
    public Price? maintenance_min_time_unit_price;
    public StatBonusTemplate[] truck_stats = [];
    private IStatContainer? _statContainer;

    public string GetFullName() => Localization.Join($"{Localization.GetText(brand_name)} {Localization.GetText(title)}");
    public Sprite? GetIcon() => Icons.Load("UI/TrucksIcons/" + truck_icon);
    /// <summary>
    /// Built at the first call and kept, so later callers get the same container.
    /// </summary>
    public IStatContainer GetStatContainer() => _statContainer ??= new TruckTemplateStatContainer(this);
    public StatTemplate? GetTemplate(StatEnum stat) => StatsTemplates.Instance.GetTemplate(stat);
}

public sealed class TruckDefaultStying { public int styling_id; }

public sealed class WheelBaseTemplates() : TemplateHolder<WheelBaseTemplate>("trucks_wheelbases")
{
    private static readonly Table<WheelBaseTemplates> table = new(() => new());
    public static WheelBaseTemplates Instance => table.Get();
    public WheelBaseTemplate? GetBase(int id) => Array.Find(Templates, t => t.id == id);
}

/// <summary>
/// GetText adds the length only when it is above 0; otherwise the name stands alone.
/// </summary>
public sealed class WheelBaseTemplate
{
    public int id;

    /// <summary>Shown as it stands: the axles, and how many of them drive.</summary>
    public string name = "";

    /// <summary>In metres.</summary>
    public float length;

    /// <summary>In the player's language and units.</summary>
    public string GetText() => length > 0 ? Localization.Join($"{name}, {SettingsData.GetLengthString(length)}") : name;
}

/// <summary>Truck levels, the same for every truck.</summary>
public sealed class TruckLevelTemplates() : TemplateHolder<TruckLevelTemplate>("trucks_levels")
{
    private static readonly Table<TruckLevelTemplates> table = new(() => new());
    public static TruckLevelTemplates Instance => table.Get();

    public TruckLevelTemplate? GetTemplate(int level) => Array.Find(Templates, t => t.level == level);
    /// <summary>
    /// DefaultIfEmpty makes an empty table give int.MaxValue, where a bare Min would throw.
    /// </summary>
    public int GetMinLevel() => Templates.Select(t => t.level).DefaultIfEmpty(int.MaxValue).Min();
    public int GetMaxLevel() => Templates.Select(t => t.level).Append(0).Max();

    /// <summary>How full the bar of a level is, 0..1.</summary>
    public float GetFillAmount(int level, float experience)
    {
        // Math.Clamp would throw on crossed bounds. An empty table has them, int.MaxValue and 0,
        // and here level then becomes 0 and the next line returns 0.
        level = Math.Min(Math.Max(level, GetMinLevel()), GetMaxLevel());
        if (GetTemplate(level) is not { } now) return 0;
        // exp_required is a running total. With 100 for this level and 300 for the next,
        // experience 200 gives (200 - 100) / (300 - 100) = 0.5. Experience 50 is below the level's
        // own threshold, so it counts from 0: 50 / 300.
        var from = experience < now.exp_required ? 0 : now.exp_required;
        var to = GetTemplate(level + 1)?.exp_required ?? now.exp_required;
        // Keeps the division below from dividing by zero. This is the normal case at the last
        // level, where to falls back to the level's own threshold and the bar is full.
        if (to == from) return experience >= from ? 1 : 0;
        return Math.Clamp((experience - from) / (to - from), 0, 1);
    }

    protected override void AfterReload() => Templates = [.. Templates.OrderBy(t => t.level)];
}

public sealed class TruckLevelTemplate { public int level, exp_required, player_lvlup_exp; }
