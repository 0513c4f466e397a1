/*
 * Shows one delivery on the map: its markers, both ends in view, and the way between them.
 * ShowQuestState starts the search, and PathFindCompleted draws the line and writes the distance
 * when the path finder reports back. While the journal is open, the line of the ordinary map is
 * switched off.
 */
using Haulvane.Engine;
using Haulvane.Game.Quests;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Map;

/// <summary>Shows the way of the delivery that is chosen in the journal.</summary>
public sealed class UIMapjournalController : Component
{
    private const float FocusSeconds = 0.4f;

    public UIMapController? _uiMapController;
    public JournalPathFinder? _pathFinder;
    public JournalGpsDrawer? _gpsDrawer;
    public MapGpsDrawer? _mapGpsDrawer;

    [NotScene] private QuestState? _questState;

    public void Show()
    {
        _uiMapController!.OpenPanelMapJournal();
        _mapGpsDrawer!.LineSetActive(false);
    }

    public void Hide()
    {
        _pathFinder!.Stop();
        _mapGpsDrawer!.LineSetActive(true);
        _gpsDrawer!.LineSetActive(false);
        _uiMapController!.HidePanelMap();
    }

    public void ShowQuestState(QuestState questState)
    {
        _questState = questState;
        _uiMapController!._mapMarkersManager!.SetJournalQuestMarkers(questState);
        // The line of the delivery shown before goes at once. It stays hidden until a way is
        // found, or for good if the start or the finish is missing.
        _gpsDrawer!.LineSetActive(false);
        // With several finish points, the first alone sets the view and the way.
        if (questState.GetStartPoint() is not { } start || questState.FinishPoints is not [var finish, ..]) return;
        _uiMapController._mapRule!.SetFocusOnBoth(start.PointPosition(), finish.PointPosition(), FocusSeconds);
        _pathFinder!.Find(start.PointPosition(), finish.PointPosition());
    }

    protected override void OnStart()
    {
        _pathFinder!.Initialize();
        _pathFinder.Completed += PathFindCompleted;
    }

    protected override void OnDestroy() => _pathFinder?.Stop();

    private void PathFindCompleted(List<Waypoint> waypoints, string distanceText)
    {
        _gpsDrawer!.LineSetActive(true);
        _gpsDrawer.BuildLineFromWaypoints(waypoints);
        // The distance goes to the marker of that same first finish; if there is no such marker,
        // the text is dropped.
        if (_questState?.FinishPoints is [var finish, ..])
            _uiMapController!._UIMapMarkersManager!.JournalQuestMarkers.Find(m => m.Place?.id == finish.id)?.SetDistanceText(distanceText);
    }
}
