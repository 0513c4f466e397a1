/*
 * Names the stats by number and holds the table of their bounds, along with the bonus rows that
 * StatContainer applies. A bonus carries a plain number, which GetByStatId turns into a StatEnum
 * before the template is looked up.
 */
namespace Haulvane.Game.Data;

public enum StatEnum
{
    Unknown = 0, Speed = 1, Capacity = 2, Handling = 3, Braking = 4, Strength = 5, Fuel_consumption = 6, Acceleration = 7, Tank_volume = 8,
    Comfort = 9, Exp_Bonus = 10, Energy = 11, Fuel = 12, Integrity = 13, MAX_Integrity = 14, max_rpm_change = 15, power_curve = 16,
    speed_limiter = 17, min_rpm = 18, max_rpm = 19, max_power = 20, max_torque = 21, friction_torque = 22, smoothing = 23, crossover_speed = 24,
    max_energy = 25, max_fuel = 26, max_durability = 27, fuel_consume_rate = 28, carrying = 29, smoothing_a = 30, smoothing_b = 31,

    /// <summary>Steering coefficient A, in spite of its name.</summary>
    smoothing_c = 32, Maintenance_Time_Minutes = 33, Quest_Soft_Rate_Percent = 34,
}

public static class StatEnumExtension
{
    /// <summary>
    /// Numbers without a name become Unknown: 34 gives Quest_Soft_Rate_Percent, 35 gives Unknown.
    /// </summary>
    public static StatEnum GetByStatId(int statId) => Enum.IsDefined((StatEnum)statId) ? (StatEnum)statId : StatEnum.Unknown;
    public static int GetId(this StatEnum statEnum) => (int)statEnum;
}

public sealed class StatsTemplates() : TemplateHolder<StatTemplate>("trucks_stats_types")
{
    private static readonly Table<StatsTemplates> table = new(() => new());
    public static StatsTemplates Instance => table.Get();
    /// <summary>
    /// Null when the table has no row for the stat, which makes containers skip its bonuses.
    /// </summary>
    public StatTemplate? GetTemplate(StatEnum statType) => Array.Find(Templates, t => t.id == statType);
}

/// <summary>Bounds of a stat: of the value that counts and of the one shown.</summary>
public sealed class StatTemplate
{
    public StatEnum id;
    public string name = "";
    public float ui_min, ui_max;
    /// <summary>
    /// A row that leaves these out does not limit the working value, whereas omitted ui bounds stay
    /// 0 and hold the shown value at 0.
    /// </summary>
    public float stat_min = float.MinValue, stat_max = float.MaxValue;
}

public sealed class StatBonusTemplate
{
    public int stat;
    public float stat_bonus, ui_bonus;
}

public sealed class StatsList { public StatBonusTemplate[] stat_list = []; }
