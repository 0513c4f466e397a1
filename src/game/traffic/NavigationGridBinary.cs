/*
 * Turns a road graph into a compact byte form and back, and hands streams that lack its leading
 * mark to RoadGraphRecords. The layout is a header, then fixed-size node records, then fixed-size
 * edge records, which name their end points by index into the nodes. Reading therefore has to
 * finish the nodes before the first edge. Write, ReadNode and AddEdge spell out the same field
 * order separately, so a change to one must be made in the others, in the size constants and in
 * the version.
 */
using System.Buffers.Binary;

namespace Haulvane.Game.Traffic;

/// <summary>Reads and writes road graphs. A file that is not in our binary form is taken for the older object-graph form.</summary>
public static class NavigationGridBinary
{
    /// <summary>The bytes "HVNG".</summary>
    public const int Magic = 0x474E5648;

    private const byte Version = 1;
    /// <summary>
    /// Header: mark 4, version 1, two counts of 4. Node: id 16, three floats 12, five single bytes.
    /// Edge: id 16, two indices 8, four single bytes, two floats 8, one byte.
    /// </summary>
    private const int HeaderSize = 13, NodeSize = 33, EdgeSize = 37;
    private const uint GreatestNodes = 1_000_000, GreatestEdges = 10_000_000;

    public static GameData Read(Stream stream)
    {
        // Both forms pass the check below. A NaN or infinite coordinate makes the sum non-finite,
        // so one test covers all three.
        var data = ReadForm(stream);
        // Whoever drives there would be nowhere, and so would all that looks for him.
        if (data.Nodes.Find(n => !float.IsFinite(n.Position.X + n.Position.Y + n.Position.Z)) is { } lost) throw new InvalidDataException($"Point {lost.Id} of the road graph has no position");
        return data;
    }

    private static GameData ReadForm(Stream stream)
    {
        // The older reader needs the bytes already taken for the header, so the stream must be
        // able to seek back.
        var start = stream.Position;
        Span<byte> header = stackalloc byte[HeaderSize];
        var got = stream.ReadAtLeast(header, HeaderSize, throwOnEndOfStream: false);
        if (got < 4 || BinaryPrimitives.ReadInt32LittleEndian(header) != Magic)
        {
            stream.Position = start;
            return RoadGraphRecords.Read(stream);
        }
        // Checked before the length, so that a short file of another version is reported by its
        // version.
        if (got >= 5 && header[4] != Version) throw new InvalidDataException("Unknown navigation version");
        if (got < HeaderSize) throw new EndOfStreamException();

        var nodeCount = BinaryPrimitives.ReadUInt32LittleEndian(header[5..]);
        var edgeCount = BinaryPrimitives.ReadUInt32LittleEndian(header[9..]);
        // At both limits the records take 33,000,000 + 370,000,000 bytes, which still fits an int,
        // so the casts below lose nothing. A negative count reads as a huge unsigned one and is
        // refused here.
        if (nodeCount > GreatestNodes || edgeCount > GreatestEdges) throw new InvalidDataException("Invalid navigation size");

        // The counts are not believed before the bytes are there.
        var size = (long)nodeCount * NodeSize + (long)edgeCount * EdgeSize;
        if (stream.Length - stream.Position < size) throw new EndOfStreamException();
        var records = new byte[size];
        stream.ReadExactly(records);

        var data = new GameData { Nodes = new((int)nodeCount), Edges = new((int)edgeCount) };
        // With 2 nodes and 1 edge, the nodes lie at 0 and 33 and the edge at 66, in a buffer of
        // 103 bytes.
        var edgesFrom = (int)nodeCount * NodeSize;
        for (var at = 0; at < edgesFrom; at += NodeSize) data.Nodes.Add(ReadNode(records.AsSpan(at, NodeSize)));
        for (var at = edgesFrom; at < records.Length; at += EdgeSize) AddEdge(data, records.AsSpan(at, EdgeSize));
        return data;
    }

    /// <summary>
    /// Outgoing edge lists are not written, because AddEdge rebuilds them from the edges. The
    /// stream is left open for the caller.
    /// </summary>
    public static void Write(Stream stream, GameData data)
    {
        var writer = new BinaryWriter(stream);
        writer.Write(Magic);
        writer.Write(Version);
        writer.Write(data.Nodes.Count);
        writer.Write(data.Edges.Count);

        var indices = new Dictionary<Guid, int>(data.Nodes.Count);
        foreach (var node in data.Nodes)
        {
            // The count is taken before the entry goes in, so the first node gets 0, matching its
            // place in the file. A repeated id throws.
            indices.Add(node.Id, indices.Count);
            writer.Write(node.Id.ToByteArray());
            writer.Write(node.Position.X);
            writer.Write(node.Position.Y);
            writer.Write(node.Position.Z);
            writer.Write(node.SpawnPoint);
            writer.Write((byte)node.PointType);
            writer.Write((byte)node.CrossroadType);
            writer.Write((byte)node.AccessType);
            writer.Write((byte)node.CarSize);
        }
        foreach (var edge in data.Edges)
        {
            writer.Write(edge.Id.ToByteArray());
            // An edge whose end is not among the nodes throws here.
            writer.Write(indices[edge.StartId]);
            writer.Write(indices[edge.EndId]);
            writer.Write((byte)edge.EdgeType);
            writer.Write((byte)edge.DirectionType);
            writer.Write((byte)edge.TurnType);
            writer.Write((byte)edge.AccessType);
            writer.Write(edge.Weight);
            writer.Write(edge.Risk);
            writer.Write((byte)edge.CarSize);
        }
        writer.Flush();
    }

    private static NodeData ReadNode(ReadOnlySpan<byte> record) => new()
    {
        Id = new Guid(record[..16]),
        Position = new(Single(record[16..]), Single(record[20..]), Single(record[24..])),
        SpawnPoint = record[28] != 0,
        PointType = (PointType)record[29],
        CrossroadType = (CrossroadType)record[30],
        AccessType = (AccessType)record[31],
        CarSize = (CarSize)record[32],
    };

    /// <summary>
    /// Gives the edge its ids from the indexed nodes and enters it in its start node's list, which
    /// thus follows the order of the edges in the file.
    /// </summary>
    private static void AddEdge(GameData data, ReadOnlySpan<byte> record)
    {
        var start = NodeAt(data, record[16..]);
        var edge = new EdgeData
        {
            Id = new Guid(record[..16]),
            StartId = start.Id,
            EndId = NodeAt(data, record[20..]).Id,
            EdgeType = (EdgeType)record[24],
            DirectionType = (DirectionType)record[25],
            TurnType = (TurnType)record[26],
            AccessType = (AccessType)record[27],
            Weight = Single(record[28..]),
            Risk = Single(record[32..]),
            CarSize = (CarSize)record[36],
        };
        data.Edges.Add(edge);
        start.OutgoingEdges.Add(edge.Id);
    }

    private static NodeData NodeAt(GameData data, ReadOnlySpan<byte> index)
    {
        var i = BinaryPrimitives.ReadInt32LittleEndian(index);
        // As unsigned, -1 becomes 4,294,967,295, so one comparison refuses both negative and too
        // large indices.
        return (uint)i < (uint)data.Nodes.Count ? data.Nodes[i] : throw new IndexOutOfRangeException($"Road graph edge at point {i} of {data.Nodes.Count}");
    }

    private static float Single(ReadOnlySpan<byte> bytes) => BinaryPrimitives.ReadSingleLittleEndian(bytes);
}
