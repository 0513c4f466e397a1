using System.Numerics;
using R3;

namespace Haulvane.Game.Quests;

public sealed partial class QuestNavigation
{
    /// <summary>Where the truck stands on its way. <see cref="Index"/> is told last: whoever hears it sees the rest up to date.</summary>
    public sealed class ClosestPoint
    {
        /// <summary>The point of the way next to the truck.</summary>
        public ReactiveProperty<Vector3> PathPoint { get; } = new(Vector3.Zero);

        /// <summary>The first point that is still ahead; -1 without a way.</summary>
        public ReactiveProperty<int> Index { get; } = new(-1);
        public int BackIndex { get; private set; } = -1;
        public int FrontIndex { get; private set; } = -1;

        internal void Set(Vector3 point, int back, int front, int index)
        {
            PathPoint.Value = point;
            (BackIndex, FrontIndex) = (back, front);
            Index.Value = index;
        }
    }

    public void CalculateClosestToPathIndex()
    {
        var (path, player) = (PathWaypoints, GetPlayerPos());
        var (nearest, least) = (-1, float.MaxValue);
        for (var i = 0; i < path.Length; i++)
            if (Vector3.DistanceSquared(path[i].Position, player) is var d && d < least) (nearest, least) = (i, d);
        if (nearest < 0) { ClosestWaypoint.Set(Vector3.Zero, -1, -1, -1); return; }
        var last = path.Length - 1;
        var k = path[nearest].Position;
        if (last == 0) { ClosestWaypoint.Set(k, 0, 0, 0); return; }
        if (nearest == 0)
        {
            var step = Foot(0, out var isPast);
            ClosestWaypoint.Set(isPast ? k + step : k, 0, 1, 0);
            return;
        }
        var back = Foot(nearest - 1, out var isBeyond);
        if (nearest == last) ClosestWaypoint.Set(isBeyond ? k : k + back, last - 1, last, last);
        else if (!isBeyond) ClosestWaypoint.Set(k + back, nearest - 1, nearest, nearest);
        else ClosestWaypoint.Set(k + Foot(nearest, out _), nearest, nearest + 1, nearest + 1);

        // From the nearest point along that stretch to where the truck is level with it.
        Vector3 Foot(int stretch, out bool isForward)
        {
            var way = path[stretch + 1].Position - path[stretch].Position;
            var along = Vector3.Dot(player - k, way);
            isForward = along >= 0;
            return way.LengthSquared() < float.Epsilon ? Vector3.Zero : way * (along / way.LengthSquared());
        }
    }
}
