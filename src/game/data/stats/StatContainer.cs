/*
 * Keeps the stats of trucks and trailer levels as pairs of a working value and a shown value, each
 * held within the bounds of its template. The BaseStatContainer constructor calls CalculateStats,
 * where a subclass clears the stats and applies its owner's bonuses. Bonuses and setters go
 * through GetOrAdd, which creates a stat on first use if the owner has a template for it. The set
 * of stats already warned about is shared by all containers.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

public interface IStatOwner
{
    IStatContainer GetStatContainer();
    StatTemplate? GetTemplate(StatEnum stat);
}

public interface IStat
{
    StatEnum GetStatEnum();
    float GetValue();
    float SetValue(float newValue);
    float GetMaxValue();
    float GetMinValue();
    float GetValueUI();
    float SetValueUI(float newValue);
    float GetMaxValueUI();
    float GetMinValueUI();
    string GetName();
}

public interface IStatContainer
{
    IStatOwner GetOwner();
    List<IStat> GetStats();
    void CalculateStats();
    float GetStatValue(StatEnum stat);
    float GetStatValueUI(StatEnum stat);
    float SetStatValue(StatEnum stat, float newValue);
    float SetStatValueUI(StatEnum stat, float newValue);
    float IncreaseStat(StatEnum stat, float addValue);
    float DecreaseStat(StatEnum stat, float addValue);
    float IncreaseStatUI(StatEnum stat, float addValue);
    float DecreaseStatUI(StatEnum stat, float addValue);
}

/// <summary>A value and its shown twin, both held in their template's bounds.</summary>
public sealed class SimpleStat : IStat
{
    private readonly StatTemplate template;
    /// <summary>
    /// The two move separately: setting one does not change the other.
    /// </summary>
    private float value, valueUi;

    public SimpleStat(StatTemplate template, float value = 0, float valueUi = 0)
    {
        this.template = template;
        // Going through the setters puts even the starting values in bounds: a start of 0 with
        // stat_min 5 gives 5.
        SetValue(value);
        SetValueUI(valueUi);
    }

    public StatEnum GetStatEnum() => template.id;
    public float GetValue() => value;
    /// <summary>
    /// Returns the value actually held, which may differ from the one passed in.
    /// </summary>
    public float SetValue(float newValue) => value = Clamp(newValue, template.stat_min, template.stat_max);
    public float GetMaxValue() => template.stat_max;
    public float GetMinValue() => template.stat_min;
    public float GetValueUI() => valueUi;
    public float SetValueUI(float newValue) => valueUi = Clamp(newValue, template.ui_min, template.ui_max);
    public float GetMaxValueUI() => template.ui_max;
    public float GetMinValueUI() => template.ui_min;
    public string GetName() => template.name;

    private static float Clamp(float v, float low, float high) => v < low ? low : v > high ? high : v;
}

/// <summary>The stats of one owner, computed when the owner first asks and again only on request.</summary>
public abstract class BaseStatContainer : IStatContainer
{
    /// <summary>
    /// Shared by all containers so that a missing stat is logged once, not once per owner; a
    /// services reset empties it and lets the warning appear again.
    /// </summary>
    private static readonly HashSet<StatEnum> warned = [];
    private readonly IStatOwner owner;
    protected readonly OrderedDictionary<StatEnum, IStat> stats = [];

    static BaseStatContainer() => Services.OnReset(warned.Clear);

    protected BaseStatContainer(IStatOwner owner)
    {
        this.owner = owner;
        // The owner must be set before this, because the call lands in the subclass's override,
        // which reads it through GetOwner.
        CalculateStats();
    }

    public virtual IStatOwner GetOwner() => owner;
    /// <summary>
    /// The list is new, but the stats in it are the live ones: adding to the list leaves the
    /// container alone, while setting a value on an element changes it.
    /// </summary>
    public List<IStat> GetStats() => [.. stats.Values];
    public virtual void CalculateStats() { }
    /// <summary>
    /// An absent stat reads as 0 and is not created, unlike in the setters.
    /// </summary>
    public float GetStatValue(StatEnum stat) => stats.TryGetValue(stat, out var s) ? s.GetValue() : 0;
    public float GetStatValueUI(StatEnum stat) => stats.TryGetValue(stat, out var s) ? s.GetValueUI() : 0;
    /// <summary>
    /// Creates the stat when it is absent, and answers the value after clamping, or 0 when the
    /// owner has no template for it.
    /// </summary>
    public float SetStatValue(StatEnum stat, float newValue) => GetOrAdd(stat)?.SetValue(newValue) ?? 0;
    public float SetStatValueUI(StatEnum stat, float newValue) => GetOrAdd(stat)?.SetValueUI(newValue) ?? 0;

    /// <summary>Answers the sum as computed, before it is held in its bounds.</summary>
    public float IncreaseStat(StatEnum stat, float addValue) { var sum = GetStatValue(stat) + addValue; SetStatValue(stat, sum); return sum; }
    /// <summary>
    /// With a value of 3 and a lower bound of 0, taking away 5 answers -2 while the stat holds 0;
    /// read it back for the held value.
    /// </summary>
    public float DecreaseStat(StatEnum stat, float addValue) => IncreaseStat(stat, -addValue);
    public float IncreaseStatUI(StatEnum stat, float addValue) { var sum = GetStatValueUI(stat) + addValue; SetStatValueUI(stat, sum); return sum; }
    public float DecreaseStatUI(StatEnum stat, float addValue) => IncreaseStatUI(stat, -addValue);

    /// <summary>The owner's own bonuses: the shown value starts at the bonus, not above the lower bound.</summary>
    protected void ApplyBase(IEnumerable<StatBonusTemplate> bonuses) => Apply(bonuses, template => template.ui_min);

    /// <summary>Bonuses on top.</summary>
    protected void ApplyAdded(IEnumerable<StatBonusTemplate> bonuses) => Apply(bonuses, _ => 0);

    private void Apply(IEnumerable<StatBonusTemplate> bonuses, Func<StatTemplate, float> less)
    {
        foreach (var bonus in bonuses)
        {
            var stat = StatEnumExtension.GetByStatId(bonus.stat);
            if (GetOrAdd(stat) is not { } s) continue;
            // Clamped after each bonus, not at the end, so order can matter: with bounds 0 to 10,
            // the bonuses 8, 5 and -4 give 8, 10 and 6, not 9.
            s.SetValue(s.GetValue() + bonus.stat_bonus);
            // A new stat with ui_min 20 starts at 20. A bonus of 50 then shows 50 through
            // ApplyBase, which takes the 20 off again, and 70 through ApplyAdded. The template is
            // not null here, as GetOrAdd makes no stat without one.
            s.SetValueUI(s.GetValueUI() + bonus.ui_bonus - less(owner.GetTemplate(stat)!));
        }
    }

    private IStat? GetOrAdd(StatEnum stat)
    {
        if (stats.TryGetValue(stat, out var known)) return known;
        if (owner.GetTemplate(stat) is { } template) return stats[stat] = new SimpleStat(template);
        if (warned.Add(stat)) Log.Warning($"Stat {(int)stat} has no row in \"trucks_stats_types\"; its bonuses are skipped.");
        return null;
    }
}

public sealed class TruckTemplateStatContainer(TruckTemplate truck) : BaseStatContainer(truck)
{
    public override void CalculateStats()
    {
        // Clearing first keeps a second calculation from piling bonuses on the old ones; it also
        // discards values set by hand since.
        stats.Clear();
        ApplyBase(((TruckTemplate)GetOwner()).truck_stats);
    }
}

public sealed class TrailerStatContainer(TrailerLevel level) : BaseStatContainer(level)
{
    public override void CalculateStats()
    {
        stats.Clear();
        // A level without stats gives an empty container, not an error.
        ApplyAdded(((TrailerLevel)GetOwner()).stats?.stat_list ?? []);
    }
}
