/*
 * Turns the conditions in a quest's template into concrete waypoints. QuestManager.ChoosePoints
 * asks for a start first, and for the ends once the truck stands there or the quest is under way.
 * It passes the ids where other quests end already and, when that leaves nothing, asks again
 * without them. Most methods filter condition rows by blocked ids and pass on bare ids, which are
 * looked up as templates at the end. No choice is remembered here: the caller has to store it, or
 * the next call may draw another.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Quests;

/// <summary>Chooses where a quest starts and ends. Points that others use already can be kept out, so that quests spread over a world.</summary>
public sealed class QuestCollection
{
    /// <summary>
    /// The upper bound is excluded, since the answer serves as an index: for 3 points it must be 0,
    /// 1 or 2.
    /// </summary>
    private readonly Func<int, int> draw;

    /// <param name="draw">Answers a number below the given one.</param>
    internal QuestCollection(Func<int, int> draw) => this.draw = draw;

    private static readonly Dice dice = new(Environment.TickCount + 6);

    public static QuestCollection Instance { get; } = new(static below => dice.Next(0, below));

    public QuestPointTemplate? GetStartPoint(QuestTemplate quest, List<int> blockIds)
    {
        // Without a waypoint condition there is no start. When each entry is blocked the draw
        // gives -1, and that is what gets looked up.
        if (quest.start_condition?.quest_start_condition_visit_one_of_waypoints is not { } all) return null;
        return QuestPointTemplates.Instance.GetWaypointTemplate(GetRandomPointOnWeight([.. all.Where(e => !blockIds.Contains(e.waypoint_id))]));
    }

    /// <summary>A fixed point first, then a draw, then whole tours; null when all are blocked or unknown.</summary>
    public List<QuestPointTemplate>? GetFinishPoints(QuestTemplate quest, List<int>? blockIds = null)
    {
        // Here -1 means that a kind of condition gave nothing, and an empty list says the same for
        // a tour; each step runs only if those before it failed.
        var roots = quest.quest_finish_conditions;
        var point = GetWaypointConcrete(roots, blockIds);
        if (point == -1) point = GetWaypointOneWeight(roots, blockIds);
        List<int> ids = point != -1 ? [point] : GetWaypointRandomOrder(roots, blockIds);
        if (ids.Count == 0) ids = GetWaypointStrictOrder(roots, blockIds);
        return QuestPointTemplates.Instance.GetWayPointsOnIds(ids) is { Count: > 0 } points ? points : null;
    }

    /// <summary>-1 when none has a weight.</summary>
    public int GetRandomPointOnWeight(IReadOnlyList<QuestConditionVisitOneWaypointsWeight> entries) => Weighted.Draw(entries, e => e.weight, draw)?.waypoint_id ?? -1;

    public int GetWaypointConcrete(QuestConditionsRoot[] roots, List<int>? blockIds) =>
        Members<QuestConditionVisitConcreteWaypoint>(roots, c => c.quest_condition_visit_concrete_waypoint is { } one ? [one] : null).FirstOrDefault(c => IsFree(c.waypoint_id, blockIds))?.waypoint_id ?? -1;

    public int GetWaypointOneWeight(QuestConditionsRoot[] roots, List<int>? blockIds) =>
        GetRandomPointOnWeight([.. Members(roots, c => c.quest_condition_visit_one_of_waypoints_weight).Where(e => IsFree(e.waypoint_id, blockIds))]);

    public List<int> GetWaypointRandomOrder(QuestConditionsRoot[] roots, List<int>? blockIds) => Tour(roots, c => c.quest_condition_visit_waypoints_random_order, blockIds);

    /// <summary>
    /// Both tours return the free ids in the order of their rows; a blocked point is left out, the
    /// rest of the tour stays.
    /// </summary>
    public List<int> GetWaypointStrictOrder(QuestConditionsRoot[] roots, List<int>? blockIds) => Tour(roots, c => c.quest_condition_visit_waypoints_strict_order, blockIds);

    /// <summary>Any point of the wanted kind within a ring.</summary>
    /// <param name="mult">Widens the square of the outer radius.</param>
    public QuestPointTemplate? GetWayPointInRange(Vector3 position, QuestConditionsRoot[] roots, List<int> blockIds, float mult)
    {
        // If several conditions have a ring, the last one counts.
        if (roots.Select(r => r.condition?.quest_condition_visit_random_waypoint).LastOrDefault(c => c != null) is not { } ring) return null;
        var found = Array.FindAll(QuestPointTemplates.Instance.Templates, p =>
        {
            if (p.waypoint_type != ring.waypoint_type || p.patch_id != (int)ring.patch || blockIds.Contains(p.id)) return false;
            var d = Vector3.DistanceSquared(p.PointPosition(), position);
            // Squares are compared, so mult acts on the square too: radius_max 100 with mult 4
            // allows 40000, a distance of 200. The inner radius isn't widened.
            return d >= ring.radius_min * ring.radius_min && d <= ring.radius_max * ring.radius_max * mult;
        });
        return found.Length == 0 ? null : found[draw(found.Length)];
    }

    private static List<int> Tour(QuestConditionsRoot[] roots, Func<QuestConditions, QuestConditionVisitConcreteWaypoint[]?> kind, List<int>? blockIds) =>
        [.. Members(roots, kind).Select(c => c.waypoint_id).Where(id => IsFree(id, blockIds))];

    private static IEnumerable<T> Members<T>(QuestConditionsRoot[] roots, Func<QuestConditions, IEnumerable<T>?> kind) =>
        roots.Select(r => r.condition).OfType<QuestConditions>().SelectMany(c => kind(c) ?? []);

    /// <summary>
    /// A missing list blocks nothing: Contains then yields null, which is not true.
    /// </summary>
    private static bool IsFree(int id, List<int>? blockIds) => blockIds?.Contains(id) != true;
}
