namespace Haulvane.Game.Traffic;

/// <summary>A road graph as it lies in its file: points, and directed edges between them.</summary>
public sealed class GameData
{
    public List<NodeData> Nodes = [];
    public List<EdgeData> Edges = [];
}

public record struct PositionData(float X, float Y, float Z);

public sealed class NodeData
{
    public Guid Id;
    public PositionData Position;
    public bool SpawnPoint;
    public PointType PointType;
    public CrossroadType CrossroadType;
    public AccessType AccessType;

    /// <summary>Ids of the edges that start here, in the order of the file.</summary>
    public List<Guid> OutgoingEdges = [];
    public CarSize CarSize;
}

public sealed class EdgeData
{
    public Guid Id;
    public EdgeType EdgeType;
    public DirectionType DirectionType;
    public TurnType TurnType;
    public AccessType AccessType;

    /// <summary>Kept in the file; no search or driving decision uses it.</summary>
    public float Weight;
    public float Risk;
    public Guid StartId, EndId;
    public CarSize CarSize;
}
