using System.Numerics;
using Haulvane.Game.Traffic;

namespace Haulvane.Content;

/// <summary>One lane from crossing to crossing, or around a part of a roundabout, as points in driving direction.</summary>
internal sealed class Lane(IReadOnlyList<Vector3> points)
{
    public IReadOnlyList<Vector3> Points { get; } = points;

    /// <summary>The same for the player's routes, which bend as a truck does.</summary>
    public IReadOnlyList<Vector3> Route { get; init; } = points;

    /// <summary>Of the crossing at its end, or of the one it lies on.</summary>
    public CrossroadType Crossing { get; init; }

    /// <summary>From this point on it belongs to that crossing.</summary>
    public int CrossingFrom { get; init; } = int.MaxValue;

    /// <summary>The lane beside it in the same direction.</summary>
    public Lane? OnLeft { get; set; }

    public List<Way> Ways { get; } = [];
}

/// <summary>How one goes on from the end of a lane: over the points between, to the first point of another lane.</summary>
internal sealed record Way(Lane To, TurnType Turn, IReadOnlyList<Vector3> Between)
{
    /// <summary>The same for the player's routes.</summary>
    public IReadOnlyList<Vector3> Route { get; init; } = Between;
}
