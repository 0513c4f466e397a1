/*
 * Pins down the binary road file of NavigationGridBinary: the round trip, the byte positions, the
 * errors for damaged input and the cost of reading a large graph. Most tests take the small graph
 * from Triangle, turn it into bytes through Written and read these from a fresh stream. The
 * offsets assume a head of 13 bytes, then 33 for each node and 37 for each edge, so a change of a
 * record's size touches several tests at once.
 */
using System.Buffers.Binary;
using Haulvane.Engine;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Tests.Traffic;

public class RoadGraphFileTests
{
    [Fact]
    public void A_written_graph_reads_back_equal()
    {
        var graph = Triangle();
        var bytes = Written(graph);
        // Three nodes and four edges give 13 + 99 + 148 = 260 bytes.
        Assert.Equal(13 + 33 * 3 + 37 * 4, bytes.Length);

        var read = NavigationGridBinary.Read(new MemoryStream(bytes));
        Assert.Equivalent(graph.Edges, read.Edges);
        Assert.Equal(graph.Nodes.Select(n => (n.Id, n.Position, n.SpawnPoint, n.PointType, n.CrossroadType, n.AccessType, n.CarSize)),
            read.Nodes.Select(n => (n.Id, n.Position, n.SpawnPoint, n.PointType, n.CrossroadType, n.AccessType, n.CarSize)));
        // Triangle leaves the outgoing edges unset, so the reader must have rebuilt them from the
        // edges' starts: the first and the fourth begin at node 0. That's also why the comparison
        // above leaves this list out.
        Assert.Equal([graph.Edges[0].Id, graph.Edges[3].Id], read.Nodes[0].OutgoingEdges);
    }

    [Fact]
    public void The_bytes_stand_where_another_program_looks_for_them()
    {
        var graph = Triangle();
        graph.Nodes[0].Id = new Guid("00112233-4455-6677-8899-aabbccddeeff");
        // Edges name their ends by Id, so all three that touch node 0 must follow its new one.
        graph.Edges[0].StartId = graph.Edges[3].StartId = graph.Nodes[0].Id;
        graph.Edges[2].EndId = graph.Nodes[0].Id;
        var bytes = Written(graph);
        Assert.Equal("HVNG\u0001"u8.ToArray(), bytes[..5]);
        // A Guid's first three groups are stored with the low byte first, the last eight bytes in
        // order: 00112233 becomes 33221100.
        Assert.Equal(Convert.FromHexString("33221100554477668899AABBCCDDEEFF"), bytes[13..29]);
        Assert.Equal(1.5f, BinaryPrimitives.ReadSingleLittleEndian(bytes.AsSpan(13 + 16)));
        // The end of the fourth edge, at byte 13 + 99 + 111 + 20 = 243, is stored as the node's
        // index, here 2, and not as a Guid.
        Assert.Equal(2, BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(13 + 33 * 3 + 37 * 3 + 20)));
    }

    [Theory]
    [InlineData(4, 2, typeof(InvalidDataException))] // another version
    [InlineData(5, 1_000_001, typeof(InvalidDataException))] // too many points
    [InlineData(5, -1, typeof(InvalidDataException))]
    [InlineData(9, 10_000_001, typeof(InvalidDataException))] // too many edges
    [InlineData(13 + 20, 0x7FC00000, typeof(InvalidDataException))] // a height that is no number
    [InlineData(5, 1_000_000, typeof(EndOfStreamException))] // allowed, but not there
    [InlineData(13 + 33 * 3 + 20, 3, typeof(IndexOutOfRangeException))] // an edge to a fourth point
    public void A_damaged_file_gives_a_clear_error(int at, int value, Type error)
    {
        var bytes = Written(Triangle());
        // The version is a single byte; writing four here would also overwrite part of the node
        // count that begins at 5.
        if (at == 4) bytes[4] = (byte)value;
        else BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(at), value);
        Assert.Throws(error, () => NavigationGridBinary.Read(new MemoryStream(bytes)));
    }

    [Fact]
    public void A_cut_file_is_refused() =>
        Assert.Throws<EndOfStreamException>(() => NavigationGridBinary.Read(new MemoryStream(Written(Triangle())[..^1])));

    [Fact]
    public void A_large_country_is_read_in_no_time()
    {
        var graph = new GameData();
        for (var i = 0; i < 10_000; i++) graph.Nodes.Add(new() { Id = new(i, 0, 0, new byte[8]), Position = new(i % 100 * 25, 0, i / 100 * 25) });
        // Two edges leave each node: node 0 leads to 1 and to 100, the place one row further. The
        // modulo wraps the last ones round, so 9999 leads to 0 and 99.
        for (var i = 0; i < 20_000; i++) graph.Edges.Add(new() { Id = new(i, 1, 0, new byte[8]), StartId = graph.Nodes[i / 2].Id, EndId = graph.Nodes[(i / 2 + i % 2 * 99 + 1) % 10_000].Id });
        var bytes = Written(graph);
        // The bytes are made beforehand, so that the measured action holds the reading and not the
        // writing.
        var cost = Yardstick.Of(() => Assert.Equal(10_000, NavigationGridBinary.Read(new MemoryStream(bytes)).Nodes.Count));
        Assert.True(cost < 100, $"{cost:0} times");
    }

    private static byte[] Written(GameData graph)
    {
        var stream = new MemoryStream();
        NavigationGridBinary.Write(stream, graph);
        return stream.ToArray();
    }

    private static GameData Triangle()
    {
        // ToList fixes the Guids. A lazy query would make new ones at each pass, and the edges
        // would point to nodes that aren't in the graph.
        var nodes = Enumerable.Range(0, 3).Select(i => new NodeData
        {
            Id = Guid.NewGuid(), Position = new(1.5f + i, -i, i * 100), SpawnPoint = i == 1, PointType = (PointType)i, CrossroadType = CrossroadType.Roundabout,
            AccessType = AccessType.Gps, CarSize = CarSize.OnlySmall,
        }).ToList();
        return new GameData { Nodes = nodes, Edges = [Edge(0, 1), Edge(1, 2), Edge(2, 0), Edge(0, 2)] };

        // Weight and risk take the two different ends, so swapped fields would show in the round
        // trip.
        EdgeData Edge(int from, int to) => new()
        {
            Id = Guid.NewGuid(), StartId = nodes[from].Id, EndId = nodes[to].Id, EdgeType = EdgeType.Node, DirectionType = DirectionType.Back,
            TurnType = TurnType.Left, AccessType = AccessType.Player, Weight = from, Risk = to, CarSize = CarSize.OnlySmall,
        };
    }
}
