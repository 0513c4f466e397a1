/*
 * Rebuilds a road graph from a .NET binary-formatter stream by walking its decoded records and
 * copying their values into GameData. Read checks the root, then sends each list entry through
 * Node or Edge, which use the small helpers at the end for lists, nested records, enums and ids.
 * Members are looked up by the names of the fields in GameData.cs, so renaming a class or field
 * there stops existing files from being read. Wrong types, null parts and damaged lists end the
 * read with an exception.
 */
using System.Formats.Nrbf;

namespace Haulvane.Game.Traffic;

/// <summary>The older form of a road graph: a stream of .NET object records. Only the records of a road graph are looked at; nothing in it is ever created by name.</summary>
internal static class RoadGraphRecords
{
    /// <summary>
    /// The namespace recorded in the files, which is not the one these classes have here.
    /// </summary>
    private const string Namespace = "WaypointEditor.";

    public static GameData Read(Stream stream)
    {
        // A root that is no class record, such as an array, becomes null and fails the name check
        // below.
        var root = NrbfDecoder.Decode(stream, leaveOpen: true) as ClassRecord;
        if (root?.TypeName.FullName != Namespace + nameof(GameData))
            throw new InvalidCastException($"A road graph was expected, not {root?.TypeName.FullName ?? "something else"}");
        return new GameData
        {
            Nodes = Items(root, nameof(GameData.Nodes)).Select(Node).ToList(),
            Edges = Items(root, nameof(GameData.Edges)).Select(Edge).ToList(),
        };
    }

    /// <summary>
    /// The position is a record of its own within the node's, so its type is checked separately.
    /// </summary>
    private static NodeData Node(ClassRecord record)
    {
        Expect(record, nameof(NodeData));
        var position = Part(record, nameof(NodeData.Position));
        Expect(position, nameof(PositionData));
        return new NodeData
        {
            Id = Id(Part(record, nameof(NodeData.Id))),
            Position = new(position.GetSingle(nameof(PositionData.X)), position.GetSingle(nameof(PositionData.Y)), position.GetSingle(nameof(PositionData.Z))),
            SpawnPoint = record.GetBoolean(nameof(NodeData.SpawnPoint)),
            PointType = (PointType)Choice(record, nameof(NodeData.PointType)),
            CrossroadType = (CrossroadType)Choice(record, nameof(NodeData.CrossroadType)),
            AccessType = (AccessType)Choice(record, nameof(NodeData.AccessType)),
            OutgoingEdges = Items(record, nameof(NodeData.OutgoingEdges)).Select(Id).ToList(),
            CarSize = (CarSize)Choice(record, nameof(NodeData.CarSize)),
        };
    }

    /// <summary>
    /// Whether StartId and EndId belong to known nodes is not checked here; NavigationGrid looks
    /// them up when it links the graph.
    /// </summary>
    private static EdgeData Edge(ClassRecord record)
    {
        Expect(record, nameof(EdgeData));
        return new EdgeData
        {
            Id = Id(Part(record, nameof(EdgeData.Id))),
            EdgeType = (EdgeType)Choice(record, nameof(EdgeData.EdgeType)),
            DirectionType = (DirectionType)Choice(record, nameof(EdgeData.DirectionType)),
            TurnType = (TurnType)Choice(record, nameof(EdgeData.TurnType)),
            AccessType = (AccessType)Choice(record, nameof(EdgeData.AccessType)),
            Weight = record.GetSingle(nameof(EdgeData.Weight)),
            Risk = record.GetSingle(nameof(EdgeData.Risk)),
            StartId = Id(Part(record, nameof(EdgeData.StartId))),
            EndId = Id(Part(record, nameof(EdgeData.EndId))),
            CarSize = (CarSize)Choice(record, nameof(EdgeData.CarSize)),
        };
    }

    /// <summary>The entries of a list, which is stored as its whole buffer and the count that is in use.</summary>
    private static IEnumerable<ClassRecord> Items(ClassRecord owner, string member)
    {
        // A list stored as null counts as empty.
        if (owner.GetClassRecord(member) is not { } list) return [];
        // These are the private fields of List<T>. Five entries in a buffer of eight give a count
        // of 5 and three unused slots at the end.
        var count = list.GetInt32("_size");
        if (list.GetArrayRecord("_items") is not SZArrayRecord<SerializationRecord> items || count < 0 || count > items.Length)
            throw new InvalidDataException($"The road graph's list {member} is damaged");
        // Cutting to the count first keeps unused null slots from being taken for gaps. The check
        // runs as the caller's ToList draws the entries.
        return items.GetArray().Take(count).Select(item => item as ClassRecord ?? throw new InvalidDataException($"The road graph's list {member} has a gap"));
    }

    private static void Expect(ClassRecord record, string name)
    {
        if (record.TypeName.FullName != Namespace + name) throw new InvalidCastException($"{Namespace}{name} was expected, not {record.TypeName.FullName}");
    }

    private static ClassRecord Part(ClassRecord owner, string member) =>
        owner.GetClassRecord(member) ?? throw new InvalidDataException($"The road graph lacks a {member}");

    /// <summary>
    /// An enum is stored as a record holding its number in one field. It is read as an int, and the
    /// caller casts it to the byte-sized enum.
    /// </summary>
    private static int Choice(ClassRecord owner, string member) => Part(owner, member).GetInt32("value__");

    /// <summary>
    /// Puts the id together from Guid's private fields, 4 + 2 + 2 + 8 single bytes, in the order
    /// its constructor takes them.
    /// </summary>
    private static Guid Id(ClassRecord r) => new(
        r.GetInt32("_a"), r.GetInt16("_b"), r.GetInt16("_c"), r.GetByte("_d"), r.GetByte("_e"), r.GetByte("_f"),
        r.GetByte("_g"), r.GetByte("_h"), r.GetByte("_i"), r.GetByte("_j"), r.GetByte("_k"));
}
