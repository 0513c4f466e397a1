/*
 * Holds the truck parts that can be upgraded and the upgrades for them, and works out which
 * upgrade comes next. AfterReload drops the disabled rows and groups the rest by truck, so the
 * lookups see enabled upgrades. The GetNextImprovement methods join both tables:
 * TruckDetailTypeTemplates says which parts there are, and GetImprovement finds the row for a
 * truck, part and level. TruckImprovementsByDetail carries the levels of one part to the upgrade
 * screen.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Data;

/// <summary>Upgradable parts.</summary>
public sealed class TruckDetailTypeTemplates() : TemplateHolder<TruckDetailType>("trucks_details_types")
{
    private static readonly Table<TruckDetailTypeTemplates> table = new(() => new());
    public static TruckDetailTypeTemplates Instance => table.Get();
    public TruckDetailType? GetDetailType(int id) => Array.Find(Templates, t => t.id == id);
}

public sealed class TruckDetailType
{
    public int id;
    public string detail = "";
    public string detail_name = "";
    public string icon_file_name = "";
}

/// <summary>Upgrades by truck, part and level; disabled rows are dropped at load.</summary>
public sealed partial class TruckImprovementTemplates() : TemplateHolder<TruckImprovementTemplate>("trucks_improvements")
{
    private static readonly Table<TruckImprovementTemplates> table = new(() => new());
    /// <summary>
    /// The rows of Templates grouped by truck id, in file order. AfterReload fills it together with
    /// Templates, and the two must keep matching.
    /// </summary>
    private readonly Dictionary<int, List<TruckImprovementTemplate>> byTruck = [];
    public static TruckImprovementTemplates Instance => table.Get();

    public TruckImprovementTemplate? GetImprovement(int id) => Array.Find(Templates, t => t.id == id);

    /// <summary>
    /// A null part gives null, so the result of GetDetailType can be passed straight in.
    /// </summary>
    public TruckImprovementTemplate? GetImprovement(int truckId, TruckDetailType? detail, int level) =>
        detail == null ? null : Array.Find(Templates, t => t.truck_id == truckId && t.target_detail_id == detail.id && t.level == level);

    public TruckImprovementTemplate[] GetImprovements(int truckId, int level) => Array.FindAll(Templates, t => t.truck_id == truckId && t.level == level);

    public List<TruckImprovementTemplate> GetImprovementsForTruckAndDetail(int truckId, int detailId) =>
        [.. Templates.Where(t => t.truck_id == truckId && t.target_detail_id == detailId)];

    /// <summary>
    /// Hands out the list of the index itself, so callers must not change it; null when the truck
    /// has no upgrades. GetImprovementsForTruckAndDetail makes a new list and gives an empty one
    /// instead.
    /// </summary>
    public List<TruckImprovementTemplate>? GetImprovementsByTruckID(int truckId) => byTruck.GetValueOrDefault(truckId);

    /// <summary>
    /// The appended 0 is the answer for a part without upgrades.
    /// </summary>
    public int GetMaxLevelImprovement(int truckId, int detailId) => GetImprovementsForTruckAndDetail(truckId, detailId).Select(t => t.level).Append(0).Max();

    public bool hasImprovementsForDetail(int truckId, int detailId) => GetImprovementsByTruckID(truckId)?.Exists(t => t.target_detail_id == detailId) ?? false;

    /// <summary>In the order of the messages; an id without a row leaves a gap.</summary>
    public List<TruckImprovementTemplate?> GetImprovements(IEnumerable<ImprovementInfo> messages) => [.. messages.Select(m => GetImprovement(m.ImprovementId))];

    /// <summary>
    /// Ids without a row are left out, and so are those of disabled upgrades, so the result can be
    /// shorter than the input.
    /// </summary>
    public List<TruckImprovementTemplate> GetImprovement(IEnumerable<int> ids) => [.. ids.Select(GetImprovement).OfType<TruckImprovementTemplate>()];

    /// <summary>The second levels of the parts that have at least reached them.</summary>
    public List<TruckImprovementTemplate> GetCurentImprovements(int truckId, IEnumerable<int> ids) =>
        [.. GetImprovement(ids).Where(t => t.level >= 2).Select(t => Array.Find(Templates, o => o.truck_id == truckId && o.target_detail_id == t.target_detail_id && o.level == 2)).OfType<TruckImprovementTemplate>()];

    /// <summary>The next level of the same part, or its first level at the top.</summary>
    public TruckImprovementTemplate? GetNextImprovement(int truckId, TruckImprovementTemplate template)
    {
        var detail = TruckDetailTypeTemplates.Instance.GetDetailType(template.target_detail_id);
        // With levels 1 to 3, level 3 asks for 4, finds none and returns level 1. A gap has the
        // same effect: with levels 1, 2 and 4, level 2 leads back to 1.
        return GetImprovement(truckId, detail, template.level + 1) ?? GetImprovement(truckId, detail, 1);
    }

    /// <summary>First the next level of every improved part, then the first level of every other one.</summary>
    public List<TruckImprovementTemplate> GetNextImprovement(int truckId, IEnumerable<TruckImprovementTemplate> owned)
    {
        var next = new List<TruckImprovementTemplate>();
        // A copy, because parts are removed from it below and the shared table must stay whole.
        var left = TruckDetailTypeTemplates.Instance.Templates.ToList();
        void Add(TruckImprovementTemplate? t) { if (t != null) next.Add(t); }
        foreach (var template in owned)
        {
            var detail = TruckDetailTypeTemplates.Instance.GetDetailType(template.target_detail_id);
            if (detail != null) left.Remove(detail);
            // No return to level 1 here: a part at its top level adds nothing, and it has already
            // left the list of remaining parts. Pass one row for each part, since levels 1 and 2
            // of the same part would add both 2 and 3.
            Add(GetImprovement(truckId, detail, template.level + 1));
        }
        // With parts A, B and C and A owned at level 2, the result is A3, B1, C1; a part without a
        // first level for this truck is skipped.
        foreach (var detail in left) Add(GetImprovement(truckId, detail, 1));
        return next;
    }

    protected override void AfterReload()
    {
        // Must come before the grouping, or disabled rows would get into byTruck.
        Templates = Array.FindAll(Templates, t => t.is_enabled);
        // The holder outlives its records, so without this a second load would add its rows to
        // those of the first.
        byTruck.Clear();
        foreach (var t in Templates)
        {
            if (!byTruck.TryGetValue(t.truck_id, out var list)) byTruck[t.truck_id] = list = [];
            list.Add(t);
        }
    }
}

public sealed class TruckImprovementTemplate
{
    public int id;
    public string title = "";
    public int level;
    public int exp;
    public int target_detail_id;
    public int truck_id;
    public int truck_level_required;
    public Price? price;
    public StatsList? stats;
    /// <summary>
    /// False when the row doesn't mention it, so such a row is dropped at load.
    /// </summary>
    public bool is_enabled;
    public int install_delay_min;

    /// <summary>Minutes that one <see cref="min_skip_minutes_unit_price"/> skips.</summary>
    public int min_skip_minutes_unit;
    public Price? min_skip_minutes_unit_price;
}

/// <summary>The levels of one part, as the upgrade screen shows them. Equal by part.</summary>
public sealed class TruckImprovementsByDetail(List<TruckImprovementTemplate> templates) : IEquatable<TruckImprovementsByDetail>
{
    public List<TruckImprovementTemplate> Templates = templates;
    /// <summary>
    /// Taken from the first row, so the list must not be empty and its rows should belong to one
    /// part.
    /// </summary>
    public int DetailId = templates[0].target_detail_id;
    /// <summary>
    /// Starts at 0 and takes no part in equality.
    /// </summary>
    public int CurrentLevel;

    /// <summary>
    /// The truck is not compared: the same part on two trucks counts as equal.
    /// </summary>
    public bool Equals(TruckImprovementsByDetail? other) => other?.DetailId == DetailId;
    public override bool Equals(object? obj) => Equals(obj as TruckImprovementsByDetail);
    /// <summary>
    /// Built from the field that Equals compares; don't change DetailId while the object is a key
    /// in a set or dictionary.
    /// </summary>
    public override int GetHashCode() => DetailId;
}
