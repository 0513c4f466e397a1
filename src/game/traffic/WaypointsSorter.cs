using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>Picks a few points of the road network near both ends of a route.</summary>
public sealed class WaypointsSorter(int numberOfPlayerClosest = 1, int numberOfFinishClosest = 1, float closestAreaRadius = 300)
{
    private const int ScannedInAFrame = 8001;

    /// <summary>Pauses for a frame now and then, so that a large world holds nobody up.</summary>
    public async Task SortByDistance(PathInfo info, Vector3 playerPosition, Vector3 finishPosition, CancellationToken cancelled)
    {
        if (NavigationGrid.GpsInstance.Waypoints is not { Length: > 0 } all) return;
        var start = new Nearest(playerPosition, ClosestWaypointPos(all, playerPosition), numberOfPlayerClosest);
        var finish = new Nearest(finishPosition, ClosestWaypointPos(all, finishPosition), numberOfFinishClosest);
        for (var i = 0; i < all.Length; i++)
        {
            start.Offer(all[i], i);
            finish.Offer(all[i], i);
            if ((i + 1) % ScannedInAFrame != 0) continue;
            await Await.NextFrame();
            cancelled.ThrowIfCancellationRequested();
        }
        start.Take(info.ClosestPoints.StartWaypoints, closestAreaRadius);
        finish.Take(info.ClosestPoints.FinishWaypoints, closestAreaRadius);
    }

    private static Vector3 ClosestWaypointPos(Waypoint[] all, Vector3 to) => all.MinBy(w => Vector3.DistanceSquared(w.Position, to))!.Position;

    /// <summary>Those around the nearest point. From a meadow the points of one lane are all nearer than the other lane, and it may lead away.</summary>
    private sealed class Nearest(Vector3 place, Vector3 target, int count)
    {
        private readonly SortedSet<(float Distance, int Index, Waypoint Point)> members = new(Comparer<(float Distance, int Index, Waypoint Point)>.Create(
            (a, b) => a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : a.Index.CompareTo(b.Index)));

        public void Offer(Waypoint w, int index)
        {
            var distance = Vector3.DistanceSquared(w.Position, target);
            if (members.Count >= count && distance >= members.Max.Distance) return;
            members.Add((distance, index, w));
            if (members.Count > count) members.Remove(members.Max);
        }

        /// <summary>Those within the radius, or all where there is none.</summary>
        public void Take(List<Waypoint> list, float radius)
        {
            var isFar = members.All(m => Vector3.Distance(m.Point.Position, place) >= radius);
            foreach (var (_, _, point) in members)
                if (isFar || Vector3.Distance(point.Position, place) < radius) list.Add(point);
        }
    }
}
