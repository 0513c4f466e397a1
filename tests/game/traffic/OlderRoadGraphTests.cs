/*
 * Writes object graphs with BinaryFormatter into memory and hands them to
 * NavigationGridBinary.Read, which must turn an older road graph into the game's own types and
 * refuse a different root object. The classes in the WaypointEditor namespace serve as the written
 * side. Their type names, field names and enum numbers go into the stream, so they're part of the
 * format under test and can't be renamed freely.
 */
#pragma warning disable SYSLIB0011 // The former serialiser is the yardstick here.
using System.Runtime.Serialization.Formatters.Binary;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Tests.Traffic
{
    /// <summary>Files of the older form, as another program wrote them.</summary>
    public class OlderRoadGraphTests
    {
        [Fact]
        public void An_older_file_is_read()
        {
            var (a, b, way) = (Guid.NewGuid(), Guid.NewGuid(), Guid.NewGuid());
            var old = new WaypointEditor.GameData
            {
                Nodes =
                [
                    new() { Id = a, Position = new() { X = 1, Y = 2, Z = 3 }, SpawnPoint = true, PointType = WaypointEditor.PointType.NodePoint, OutgoingEdges = [way] },
                    new() { Id = b, Position = new(), OutgoingEdges = [] },
                ],
                Edges = [new() { Id = way, StartId = a, EndId = b, Risk = 0.5f }],
            };
            var stream = new MemoryStream();
            new BinaryFormatter().Serialize(stream, old);
            // Writing leaves the position at the end, where a reader would find no bytes.
            stream.Position = 0;

            var graph = NavigationGridBinary.Read(stream);
            // The unqualified PointType and PositionData are the game's types, so this also checks
            // that the values were carried over from the WaypointEditor ones.
            Assert.Equal((a, new PositionData(1, 2, 3), true, PointType.NodePoint), (graph.Nodes[0].Id, graph.Nodes[0].Position, graph.Nodes[0].SpawnPoint, graph.Nodes[0].PointType));
            Assert.Equal([way], graph.Nodes[0].OutgoingEdges);
            Assert.Equal((a, b, 0.5f), (graph.Edges[0].StartId, graph.Edges[0].EndId, graph.Edges[0].Risk));
        }

        [Fact]
        public void Other_objects_are_refused()
        {
            var stream = new MemoryStream();
            // The stream itself is well formed and only its root is a list, so the exception comes
            // from the type and not from broken bytes.
            new BinaryFormatter().Serialize(stream, new List<string> { "no graph" });
            stream.Position = 0;
            Assert.Throws<InvalidCastException>(() => NavigationGridBinary.Read(stream));
        }
    }
}

namespace WaypointEditor
{
    /// <summary>
    /// BinaryFormatter stores an enum by its number, so the order counts: NodePoint travels as 1.
    /// </summary>
    [Serializable] public enum PointType { LocalPoint, NodePoint, ParkingPoint }
    [Serializable] public enum CrossroadType { None }
    [Serializable] public enum AccessType { Bot }
    [Serializable] public enum CarSize { All }
    [Serializable] public enum EdgeType { Local }
    [Serializable] public enum DirectionType { Forward }
    [Serializable] public enum TurnType { Forward }

    [Serializable]
    public class GameData
    {
        /// <summary>
        /// These are fields and not properties, because the formatter stores fields by name; an
        /// automatic property would appear under the name of its hidden backing field.
        /// </summary>
        public List<NodeData> Nodes = [];
        public List<EdgeData> Edges = [];
    }

    [Serializable]
    public class PositionData
    {
        public float X, Y, Z;
    }

    [Serializable]
    public class NodeData
    {
        public Guid Id;
        public PositionData Position = new();
        public bool SpawnPoint;
        public PointType PointType;
        public CrossroadType CrossroadType;
        public AccessType AccessType;
        public List<Guid> OutgoingEdges = [];
        public CarSize CarSize;
    }

    [Serializable]
    public class EdgeData
    {
        public Guid Id;
        public EdgeType EdgeType;
        public DirectionType DirectionType;
        public TurnType TurnType;
        public AccessType AccessType;
        public float Weight, Risk;
        public Guid StartId, EndId;
        public CarSize CarSize;
    }
}
