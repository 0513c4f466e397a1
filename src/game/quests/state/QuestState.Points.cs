using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

/// <summary>Where it starts and ends, and which of these places were reached.</summary>
public sealed partial class QuestState
{
    /// <summary>Trailers of random quests wear the paint of a firm at their start.</summary>
    public void AddStartPoint(QuestPointTemplate point)
    {
        StartPoint = point;
        if (IsRandom && HasTrailer()) TrailerSkinTemplate ??= point.GetTrailerSkin(TrailerTemplate!.id);
    }

    public void AddFinishPoint(IEnumerable<QuestPointTemplate> points)
    {
        foreach (var point in points)
            if (!FinishPoints.Contains(point)) FinishPoints.Add(point);
    }

    public QuestPointTemplate? GetStartPoint() => StartPoint is { id: not 0 } ? StartPoint : null;
    public List<QuestPointTemplate>? GetFinishPoints() => FinishPoints.Count > 0 ? FinishPoints : null;
    public QuestPointTemplate? GetFinishPointById(int id) => FinishPoints.Find(p => p.id == id);

    /// <summary>One of the server's counters; what it has not sent is 0.</summary>
    public int GetQuestVarsById(int n) => ConditionVariables.Read(QuestInfo.QuestVars.Span, n);

    /// <summary>Ids of the points that were reached.</summary>
    public List<int> GetVisitPoints() =>
        [.. Template.quest_finish_conditions.Select(r => r.condition).OfType<QuestConditions>().SelectMany(Visits).Select(visit => GetQuestVarsById(visit.VarNumber)).Where(point => point > 0)];

    /// <summary>The one that was reached last, or the first to drive to.</summary>
    public QuestPointTemplate? GetLastFinishPoint() => GetVisitPoints() is [.., var last] ? GetFinishPointById(last) : FinishPoints.FirstOrDefault();

    /// <summary>Those still to drive to. A delivery that has been everywhere still shows where it ends.</summary>
    public List<QuestPointTemplate>? GetNotVisitFinishPoints()
    {
        if (FinishPoints.Count == 0) return null;
        var (visited, isCompleted) = (GetVisitPoints(), Status == QuestStatusEnum.Completed);
        List<QuestPointTemplate> left = isCompleted ? [] : FinishPoints.FindAll(p => !visited.Contains(p.id));
        if (left.Count == 0 && Template.type is QuestType.MAIN or QuestType.PASSENGER or QuestType.TUTORIAL or QuestType.RANDOM && GetLastFinishPoint() is { } end) left.Add(end);
        var isStrict = Template.HasFinishConditionVisitWaypointsStrictOrder() && !Template.HasFinishConditionVisitWaypointsRandomOrder();
        return isStrict && left.Count > 1 ? [left[0]] : left;
    }

    private static IEnumerable<BaseQuestCondition> Visits(QuestConditions c)
    {
        if (c.quest_condition_visit_concrete_waypoint is { } point) yield return point;
        foreach (var one in c.quest_condition_visit_one_of_waypoints_weight ?? []) yield return one;
        if (c.quest_condition_visit_random_waypoint is { } random) yield return random;
        foreach (var one in c.quest_condition_visit_waypoints_random_order ?? []) yield return one;
        foreach (var one in c.quest_condition_visit_waypoints_strict_order ?? []) yield return one;
    }
}
