/*
 * Keeps one world object for each quest place it has met and reuses it by id. UpdateQuestOnPoint
 * empties the points, hands the present quests through Place and Create to where they start or
 * end, and then lets every point build its look. An emptied point stays in _points with
 * IsInitialize false, and Make clones a model only for an id that is not there yet. Asset requests
 * are held until OnDestroy. After a refresh or a teleport, a delayed check reports the exit that
 * new triggers cannot notice.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>Puts the points of the present quests into the world.</summary>
public sealed class QuestPointsManager : Component
{
    private const string Model = "Prefabs/WorldPoints/Quest/QuestPoint";

    /// <summary>Every point that there ever was in this scene.</summary>
    private readonly List<QuestWorldPoint> _points = [];
    private readonly AssetBundleCache _assetBundleCache = new();
    private readonly HashSet<string> kept = [];

    /// <summary>Triggers notice a truck one step after they were made or it was moved.</summary>
    private const int StepsToNotice = 3;
    /// <summary>
    /// Setting a new timer disposes the one before it, so several refreshes in a row lead to one
    /// check, counted from the last.
    /// </summary>
    private readonly SerialDisposable lateExit = new();

    public void UpdateQuestOnPoint(IReadOnlyList<QuestState> questsState)
    {
        // All are emptied first, because Initialize leaves a point in use as it is: without this,
        // old quests and the old type would stay.
        foreach (var point in _points) point.Clear();
        foreach (var quest in questsState)
            if (quest.Template.id != QuestsData.QuestWithNotValidCondition?.Template.id) Place(quest);
        // Looks wait until all quests are placed, since a later quest can still turn a start into
        // an end.
        foreach (var point in _points) point.UpdateVisual();
        // The truck stands where nothing is any more.
        if (GetWorldPoint(QuestsData.WayPoint.Value) is { IsInitialize: false } left) left.OnExit();
        LookForTruckSoon();
    }

    protected override void OnStart() => Events.instance.AddListener<TeleportTruck>(Teleported);

    /// <summary>The point of a place; null when a quest ends where another one would start.</summary>
    public QuestWorldPoint? Create(QuestPointTemplate wayPoint, PointType pointType, QuestType questType)
    {
        if (GetWorldPoint(wayPoint.id) is not { } point) return Make(wayPoint, pointType, questType);
        point.Initialize(wayPoint, pointType, questType);
        if (point.PointType == pointType) return point;
        // An end wins in either order: if one quest ends at place 7 and another starts there, the
        // start gets null when it comes second, and is cleared away when it came first.
        if (pointType == PointType.START) return null;
        point.ClearQuestState();
        point.SetPointType(pointType);
        point.SetQuestType(questType);
        return point;
    }

    public void CreatePoints(IEnumerable<QuestPointTemplate> wayPoints) { foreach (var wayPoint in wayPoints) Create(wayPoint, PointType.START, QuestType.ADDITIONAL); }

    /// <summary>Also one that has no quests now.</summary>
    public QuestWorldPoint? GetWorldPoint(int id) => _points.Find(p => p.Id == id);

    public List<QuestWorldPoint> GetPoints() => _points.FindAll(p => p.IsInitialize);
    public List<QuestWorldPoint> GetPoints(IEnumerable<QuestPointTemplate> wayPoints) => [.. Of(wayPoints).Where(p => p.IsInitialize)];
    public List<QuestWorldPoint> DisablePoints(IEnumerable<QuestPointTemplate> wayPoints) => SetActive(wayPoints, false);
    public List<QuestWorldPoint> EnablePoints(IEnumerable<QuestPointTemplate> wayPoints) => SetActive(wayPoints, true);

    protected override void OnDestroy()
    {
        Events.instance.RemoveListener<TeleportTruck>(Teleported);
        lateExit.Dispose();
        _assetBundleCache.Clear();
    }

    /// <summary>Looks change with every quest: what they are made of stays until the scene ends.</summary>
    internal void Keep(string path)
    {
        // Add is true only for a new path, so rebuilding a look many times holds one request.
        if (kept.Add(path)) _assetBundleCache.Add(AssetBundleObjectLoader.LoadAsset<SceneObject>(path));
    }

    private void Teleported(TeleportTruck e) => LookForTruckSoon();

    /// <summary>New triggers know nothing of a truck that stood in the old ones, and so report no exit when it is outside of them.</summary>
    private void LookForTruckSoon() => lateExit.Disposable = Observable.TimerFrame(StepsToNotice, Frames.Fixed).Subscribe(_ =>
    {
        if (GetWorldPoint(QuestsData.WayPoint.Value) is { IsInitialize: true, IsLeft: true } left) left.OnExit();
    });

    private void Place(QuestState quest)
    {
        var type = quest.Template.type;
        if (quest.Status is not (QuestStatusEnum.Started or QuestStatusEnum.Completed))
        {
            if (quest.GetStartPoint() is { } start && IsHere(start)) Create(start, PointType.START, type)?.AddQuestState(quest);
            return;
        }
        if (quest.GetNotVisitFinishPoints() is { } finish)
        {
            // A quest is added to each unvisited finish point on the current patch: with three
            // left and two of them here, it stands at two points.
            foreach (var point in finish.Where(IsHere)) Create(point, PointType.END, type)?.AddQuestState(quest);
        }
        else if (quest.Template.HasFinishPoint())
        {
            Log.Error($"[QuestPointsManager:UpdateQuestOnPoint] Error in generate FINISh point  {quest.Template.id} {quest.GetQuestTitle()}");
        }
    }

    private static bool IsHere(QuestPointTemplate point) => point.patch_id == (int)WorldInfo.CurrentPatch;

    private QuestWorldPoint? Make(QuestPointTemplate wayPoint, PointType pointType, QuestType questType)
    {
        var request = AssetBundleObjectLoader.LoadAsset<SceneObject>(Model);
        _assetBundleCache.Add(request);
        if (request?.GetObject<SceneObject>() is not { } model) return null;
        var made = Objects.Clone(model, Transform, new Pose(wayPoint.PointPosition(), wayPoint.PointRotation()));
        made.Name = $"{wayPoint.id} {wayPoint.name}";
        var point = made.Get<QuestWorldPoint>()!;
        // Must be set before UpdateVisual, which asks the manager to hold the asset of each look.
        point.manager = this;
        point.Initialize(wayPoint, pointType, questType);
        _points.Add(point);
        return point;
    }

    private IEnumerable<QuestWorldPoint> Of(IEnumerable<QuestPointTemplate> wayPoints) => wayPoints.Select(w => GetWorldPoint(w.id)).OfType<QuestWorldPoint>();

    /// <summary>
    /// Only the objects are switched: quests and IsInitialize stay, so GetPoints still lists a
    /// disabled point, and the next refresh shows it again if a quest uses it.
    /// </summary>
    private List<QuestWorldPoint> SetActive(IEnumerable<QuestPointTemplate> wayPoints, bool active)
    {
        List<QuestWorldPoint> points = [.. Of(wayPoints)];
        foreach (var point in points) point.Object.SetActive(active);
        return points;
    }
}
