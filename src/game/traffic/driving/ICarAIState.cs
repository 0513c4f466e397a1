namespace Haulvane.Game.Traffic;

/// <summary>What a traffic car is about. It decides every frame how to steer, drive and brake, and hands over to another state.</summary>
public interface ICarAIState
{
    /// <summary>One step, once a frame.</summary>
    void FixedTick();

    void HandleCollision(bool isCrashed);

    /// <summary>The car has made this edge its current one.</summary>
    void OnPointChange(WaypointEdge edge);

    void ScanForward();

    /// <summary>Whether the line ahead keeps nobody back now. Asking near it counts as driving on.</summary>
    bool MayCross(TrafficObstacle line);

    /// <summary>For displays.</summary>
    string GetName();

    bool CheckLineFree(WaypointEdge? edge);

    /// <summary>
    /// Where to go instead of an edge: straight on when the lane that it leads to is taken, or to a free lane beside when a jam is ahead.
    /// Null: take it, or wait, if nothing else leads on.
    /// </summary>
    WaypointEdge? SelectEdgeToLineChange(WaypointEdge? edge);
}
