/*
 * Shows delivery points of the current patch as markers on the large map and sends the truck to
 * the one pressed. After each frame's updates UIAdminMap checks the static switches and the open
 * window, builds the markers when they become wanted or the filter changes, and then keeps them in
 * position. Each UIAdminMapPoint holds one point, takes its colour from the quests and asks for
 * the teleport.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Map;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Admin;

/// <summary>Lays the places of deliveries over the large map; a press puts the truck there. Switched on the staff's panel.</summary>
public sealed class UIAdminMap : Component
{
    public UIAdminMapPoint? UIPointTemplate;
    [Inject, NotScene] public MapRule? _MapRule;
    /// <summary>
    /// Made by the first Show and reused after that. IsActive is true only after Show, so OnLate
    /// may use it then without a null check.
    /// </summary>
    [NotScene] private UiRows<UIAdminMapPoint>? Markers;
    /// <summary>
    /// The filter the present markers were built with; a difference from the switch calls for a
    /// rebuild.
    /// </summary>
    private bool showsAll;

    [field: NotScene] public bool IsActive { get; private set; }

    protected override void OnLate()
    {
        var isWanted = UIAdminTeleport.IsMapPoint.Value && CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.MAP && _MapRule.Exists();
        if (!isWanted)
        {
            // Cleared only on the step from active to inactive, not in each frame the map is
            // closed.
            if (IsActive) Markers!.Clear();
            IsActive = false;
            return;
        }
        if (!IsActive || showsAll != UIAdminTeleport.IsMapPointAll.Value) Show();
        foreach (var marker in Markers!.Shown) marker.UpdatePosition();
    }

    /// <summary>
    /// Colours are set in this pass and not in OnLate, so they show the quests as they stood when
    /// the markers were built.
    /// </summary>
    private void Show()
    {
        (IsActive, showsAll) = (true, UIAdminTeleport.IsMapPointAll.Value);
        Markers ??= new(UIPointTemplate!);
        Markers.Show(QuestPointTemplates.Instance.GetWayPointsTemplateInPatch((int)WorldInfo.CurrentPatch).Where(p => showsAll || p.waypoint_type == WayPointType.MAIN), (marker, point) =>
        {
            // Gives the marker its point, which SetColor and Teleport rely on.
            marker.Initialize(point);
            marker.Init(_MapRule!.WorldPositionToMap(point.PointPosition(), true), _MapRule.mapCamera!);
        });
        // Once all are there, or a later one would lie over the green ones.
        foreach (var marker in Markers.Shown) marker.SetColor();
    }
}

public sealed class UIAdminMapPoint : UIMapMarker
{
    public UiImage? _pointImage;
    public Rgba _mainColor = new(1, 0.53f, 0), _passengerColor = new(0, 0.37f, 1), _additionalColor = Rgba.White, _finishPointColor = new(0, 1, 0);
    [NotScene] private QuestPointTemplate? _wayPoint;

    public void Initialize(QuestPointTemplate point) => _wayPoint = point;

    /// <summary>
    /// Goes by id, so two template objects for the same point still match.
    /// </summary>
    public bool Compare(QuestPointTemplate point) => _wayPoint?.id == point.id;

    /// <summary>By its kind; green, and in front of the others, where a delivery waits for the truck.</summary>
    public void SetColor()
    {
        // A quest in Routing waits at its start point, a started one at any of its finish points.
        // This outranks the kind: a passenger point where a delivery waits is green, not blue.
        var isWaiting = QuestsData.CurrentQuestsState.Exists(q => q.Status == QuestStatusEnum.Routing && q.GetStartPoint() is { } start && Compare(start)
            || q.Status == QuestStatusEnum.Started && q.FinishPoints.Exists(Compare));
        _pointImage!.Color = isWaiting ? _finishPointColor : _wayPoint!.waypoint_type switch
        {
            WayPointType.PASSENGER_START or WayPointType.PASSENGER_FINISH => _passengerColor,
            WayPointType.MAIN => _mainColor,
            _ => _additionalColor,
        };
        if (isWaiting) Transform.SetLast();
    }

    public void Teleport() => UIAdminQuest.Teleport(_wayPoint!);
}
