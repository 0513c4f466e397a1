/*
 * Places four kinds of marker on the large map: nodes, world points, deliveries, and the points of
 * one delivery in the journal. The setters hand their rows to Fill, which replaces the old markers
 * with clones of a template, put where MapRule places the row. UpdateMarkersPositions then returns
 * markers to their map places, and UpdateMarkersDistance pushes overlapping ones apart from
 * wherever they stand, so it belongs after the former. SetJournalQuestMarkers runs both itself,
 * while the other setters leave that to their caller. PatchChanged and SetGarageSelected work on
 * the markers of owned garages.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;

namespace Haulvane.Game.Map;

/// <summary>Makes the signs over the large map, keeps them on their places, and parts those that would cover each other.</summary>
public sealed class UIMapMarkersManager : Component
{
    public MapRule? MapRule;
    public UIMapMarkerWindowManager? MarkerWindowsManager;
    public UINodeMarker? NodeMarkerTemplate;
    public UIWorldPointMarker? WorldPointMarkerTemplate;
    public UIMapQuestMarker? QuestMarkerTemplate;
    public UIJournalQuestMarker? JournalQuestMarkerTemplate;
    public Sprite? ServicePlate, OwnPlate;

    /// <summary>Fuel, rest, repairs; all at once; licences, borders; garages, owned and for sale.</summary>
    public Sprite? FuelIcon, EnergyIcon, DurabilityIcon, MultiIcon, LicenseIcon, CustomsIcon, GarageIcon, GarageBuyIcon;
    /// <summary>
    /// OverlapDistance is in the units of RectTransform.Anchored. It decides when two markers touch
    /// and is also the gap between neighbours in a ring.
    /// </summary>
    public float OverlapDistance = 64, DeltaAlphaPercent = 0.05f, MinScaleVisible = 0.85f, MaxScaleVisible = 0.2f;

    public List<UINodeMarker> NodeMarkers { get; } = [];
    public List<UIWorldPointMarker> WorldPointMarkers { get; } = [];
    public List<UIMapQuestMarker> QuestMarkers { get; } = [];
    public List<UIJournalQuestMarker> JournalQuestMarkers { get; } = [];

    /// <summary>Those that the player can travel to, in other worlds too.</summary>
    public IReadOnlyList<UIWorldPointMarker> SelectableGarageMarkers => WorldPointMarkers.FindAll(m => m.PointTemplate is GaragePointTemplate garage && PlayerGarage.HasGarage(garage));

    public void ShowMap() => ShowView(false);

    /// <summary>One delivery alone, without names and other deliveries.</summary>
    public void ShowJournal() => ShowView(true);

    public void SetNodeMarkers(IEnumerable<MapMarker> rows) =>
        Fill(NodeMarkers, NodeMarkerTemplate!, rows, row => new(row.x, row.y, row.z), (marker, row) => marker.Set(row));

    public void SetWorldPointMarkers(IEnumerable<WorldPointTemplate> points) => Fill(WorldPointMarkers, WorldPointMarkerTemplate!, points, p => p.PointPosition(), (marker, point) =>
    {
        marker.MarkerWindowManager = MarkerWindowsManager;
        // Plate and icon follow the ownership at the moment of filling. A garage for sale gets
        // ServicePlate with GarageBuyIcon, an owned one OwnPlate with GarageIcon.
        marker.Set(point, (point is GaragePointTemplate garage && PlayerGarage.HasGarage(garage) ? OwnPlate : ServicePlate)!, IconOf(point)!);
    });

    public void SetQuestMarkers(IEnumerable<QuestWorldPoint> points) => Fill(QuestMarkers, QuestMarkerTemplate!, points, p => p.WayPoint.PointPosition(), (marker, point) =>
    {
        marker.MarkerWindowManager = MarkerWindowsManager;
        marker.SetQuestPoint(point);
    });

    public void SetJournalQuestMarkers(QuestState quest, IEnumerable<(QuestPointTemplate Point, PointType Type)> points)
    {
        Fill(JournalQuestMarkers, JournalQuestMarkerTemplate!, points, p => p.Point.PointPosition(), (marker, p) => marker.SetQuestPoint(quest, p.Point, p.Type));
        UpdateMarkersPositions();
        // New names have no width yet.
        UiLayout.Now();
        UpdateMarkersDistance();
    }

    /// <summary>
    /// Null puts all owned garages back to idle. A marker that is not among them, such as a garage
    /// for sale, leaves them all deselected.
    /// </summary>
    public void SetGarageSelected(UIWorldPointMarker? selected)
    {
        foreach (var marker in SelectableGarageMarkers)
        {
            if (selected == null) marker.Animation?.IdleAnimation();
            else if (marker == selected) marker.Animation?.SelectedAnimation();
            else marker.Animation?.DeselectedAnimation();
        }
    }

    /// <summary>Another world has come onto the table, or the choice of worlds has gone. The only garage there opens by itself.</summary>
    public void PatchChanged(bool isActive)
    {
        MarkerWindowsManager!.Close();
        // Reads WorldPointMarkers as they are now, so the markers of the new world must be set
        // before this call.
        var garages = SelectableGarageMarkers;
        foreach (var marker in garages) if (marker.Animation is { } animation) animation.IsOn = isActive;
        if (!isActive) return;
        SetGarageSelected(null);
        // With no garage or with several, nothing opens and the player has to choose.
        if (garages is [var only]) MarkerWindowsManager.Open(only);
    }

    public void UpdateZoom() { foreach (var marker in NodeMarkers) marker.UpdateVisibility(MapRule!.ZoomPercentage, MinScaleVisible, MaxScaleVisible, DeltaAlphaPercent); }

    public void UpdateMarkersPositions()
    {
        foreach (var marker in NodeMarkers) marker.UpdatePosition();
        foreach (var marker in Movable()) marker.UpdatePosition();
    }

    /// <summary>Those that touch stand in a ring around their middle. Whom the ring touches comes into it.</summary>
    public void UpdateMarkersDistance()
    {
        // A gap that is 64 but for a float error must not count as an overlap. With the default
        // distance, markers touch below 63.9.
        const float rounding = 0.1f;
        // Inactive markers neither push others nor get moved.
        var markers = Movable().Where(m => m.Object.Active).ToList();
        var groups = new List<List<UIMapMarker>>();
        // Moving a group can bring it against a marker that was free before, so the pairs are
        // checked again after each growth. With markers at x = 0, 50 and 120, the first two touch
        // and move to -7 and 57; now 57 and 120 are only 63 apart, and the next pass takes in the
        // third. The loop ends because Unite returns true only when it joins two sets, which can
        // happen at most once less than there are markers.
        for (var hasGrown = true; hasGrown;)
        {
            hasGrown = false;
            for (var i = 0; i < markers.Count; i++)
                for (var j = i + 1; j < markers.Count; j++)
                    if (Vector2.Distance(markers[i].RectTransform.Anchored, markers[j].RectTransform.Anchored) < OverlapDistance - rounding) hasGrown |= Unite(groups, markers[i], markers[j]);
            if (hasGrown) foreach (var group in groups) SetToPolygonsPositions(group, OverlapDistance);
        }
        // Names come last, since they have to fit the places that the markers have after the rings
        // are laid.
        foreach (var marker in JournalQuestMarkers) marker.KeepNameInView(markers);
        MapNames.StepAside(NodeMarkers, markers);
    }

    /// <summary>
    /// Needs a group of at least two, which Unite guarantees; for one marker the sine would be
    /// about zero and the radius huge.
    /// </summary>
    internal static void SetToPolygonsPositions(List<UIMapMarker> group, float overlapDistance)
    {
        var (count, middle) = (group.Count, Vector2.Zero);
        foreach (var marker in group) middle += marker.RectTransform.Anchored / count;
        // Radius of a regular polygon whose sides are overlapDistance long. For 64 it is 32 with
        // two markers, about 37 with three and about 45 with four.
        var radius = overlapDistance / (2 * MathF.Sin(MathF.PI / count));
        // Two markers part along the line between them and so keep their sides. If they lie on the
        // same spot there is no such line, and they part horizontally.
        var first = count == 2 ? group[0].RectTransform.Anchored - group[1].RectTransform.Anchored : new Vector2(0, -1);
        first = first.LengthSquared() < 1e-6f ? new Vector2(-1, 0) : Vector2.Normalize(first);
        var corners = Enumerable.Range(0, count).Select(k => middle + Vector2.Transform(first, Matrix3x2.CreateRotation(k * MathF.Tau / count)) * radius).ToList();
        foreach (var marker in group)
        {
            // Markers take the nearest corner still free, in group order, so they move little and
            // no two share a corner.
            var nearest = corners.MinBy(c => Vector2.DistanceSquared(c, marker.RectTransform.Anchored));
            marker.RectTransform.Anchored = nearest;
            corners.Remove(nearest);
        }
    }

    protected override void OnWake()
    {
        // The templates are only patterns for Fill and must not appear as markers themselves.
        foreach (var template in new UIMapMarker[] { NodeMarkerTemplate!, WorldPointMarkerTemplate!, QuestMarkerTemplate!, JournalQuestMarkerTemplate! }) template.Object.SetActive(false);
    }

    /// <summary>False when they are together already.</summary>
    private static bool Unite(List<List<UIMapMarker>> groups, UIMapMarker a, UIMapMarker b)
    {
        // Either marker may have a group already. If A, B and C, D are two groups and B touches C,
        // the second is emptied into the first and removed, so a marker is never in two groups.
        var (ofA, ofB) = (groups.Find(g => g.Contains(a)), groups.Find(g => g.Contains(b)));
        if (ofA != null && ofA == ofB) return false;
        if (ofA == null && ofB == null) groups.Add([a, b]);
        else if (ofA == null) ofB!.Add(a);
        else if (ofB == null) ofA.Add(b);
        else
        {
            ofA.AddRange(ofB);
            groups.Remove(ofB);
        }
        return true;
    }

    /// <summary>
    /// Node markers are missing on purpose: they keep their places, and MapNames.StepAside deals
    /// with their names instead. The result is a new list, in which deliveries come before world
    /// points.
    /// </summary>
    private IEnumerable<UIMapMarker> Movable() => [.. QuestMarkers, .. JournalQuestMarkers, .. WorldPointMarkers];

    /// <summary>
    /// Clones hang under the parent of their template, so switching the parent switches them
    /// together and leaves their own active state alone. World point markers are not switched here.
    /// </summary>
    private void ShowView(bool isJournal)
    {
        QuestMarkerTemplate!.Transform.Parent!.Object.SetActive(!isJournal);
        NodeMarkerTemplate!.Transform.Parent!.Object.SetActive(!isJournal);
        JournalQuestMarkerTemplate!.Transform.Parent!.Object.SetActive(isJournal);
    }

    /// <summary>
    /// The rows are enumerated after the list has been emptied, so they must not be drawn lazily
    /// from that same list. No rows simply leaves it empty.
    /// </summary>
    private void Fill<TMarker, TRow>(List<TMarker> list, TMarker template, IEnumerable<TRow> rows, Func<TRow, Vector3> place, Action<TMarker, TRow> set) where TMarker : UIMapMarker
    {
        foreach (var marker in list) marker.Clear();
        list.Clear();
        foreach (var row in rows)
        {
            var marker = Objects.Clone(template, template.Transform.Parent);
            marker.Init(MapRule!.WorldPositionToMap(place(row), true), MapRule.mapCamera!);
            set(marker, row);
            list.Add(marker);
        }
    }

    /// <summary>
    /// Whatever has no case of its own ends at DurabilityIcon, including a recovery point with
    /// resource_id 3.
    /// </summary>
    private Sprite? IconOf(WorldPointTemplate point) => point switch
    {
        LicensePointTemplate => LicenseIcon,
        CustomsPointTemplate => CustomsIcon,
        MultiResourceRestoreTemplate => MultiIcon,
        GaragePointTemplate garage => PlayerGarage.HasGarage(garage) ? GarageIcon : GarageBuyIcon,
        RecoveryPointTemplate { resource_id: 1 } => FuelIcon,
        RecoveryPointTemplate { resource_id: 2 } => EnergyIcon,
        _ => DurabilityIcon,
    };
}
