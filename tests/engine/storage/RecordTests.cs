/*
 * Tests that Records writes and reads the format of BinaryFormatter, in both directions. Filled
 * builds a Player with many kinds of fields, the graph goes through Records, the formatter or one
 * after the other, and Check compares the result. The nested classes carry RecordName, the name
 * they have in the stream, and the Names binder teaches the formatter the same names. Further
 * tests read the stream with NrbfDecoder and feed Records wrong classes and damaged bytes.
 */
#pragma warning disable SYSLIB0011, SYSLIB0050
using System.Runtime.Serialization;
using System.Runtime.Serialization.Formatters.Binary;

namespace Haulvane.Engine.Tests;

/// <summary>The platform's former serializer serves as the yardstick: it reads our streams, and we read its.</summary>
public class RecordTests
{
    /// <summary>
    /// The values have a gap: 0 and 2 are defined and 1 is not, so a value in a file can be checked
    /// against the members.
    /// </summary>
    [Serializable, RecordName("Emulator.PersistentState")]
    public enum State { New, Updated = 2 }

    [Serializable, RecordName("Emulator.Var`1")]
    public sealed class Var<T>
    {
        public T Value { get; set; } = default!;
        /// <summary>
        /// Starts as Updated rather than the zero value, so a reader that loses this field is
        /// noticed.
        /// </summary>
        private State state = State.Updated;
        public State State => state;
        public void Set(State s) => state = s;
    }

    [Serializable, RecordName("Emulator.Owned")]
    public abstract class Owned
    {
        protected int owner = 3;
        /// <summary>
        /// A private field of a base class does not appear among the derived class's fields in
        /// reflection, so Records has to walk up to the base to save it.
        /// </summary>
        private string secret = "base";
        public string Secret { get => secret; set => secret = value; }
        public int Owner { get => owner; set => owner = value; }
    }

    [Serializable, RecordName("Emulator.SaveData")]
    public sealed class Row
    {
        public int TemplateId;
        public bool IsActive;
    }

    [Serializable, RecordName("Emulator.Player")]
    public sealed class Player : Owned
    {
        public string? Name { get; set; }
        public long Experience;
        public float Fuel;
        public double Ratio;
        public State State;
        public DateTime LastLogin;
        public short[] Vars = [];
        public List<int> Ids = [];
        public List<string?> Words = [];
        public List<Row> Rows = [];
        public Dictionary<int, Var<bool>> Flags = [];
        public Dictionary<string, int> Empty = [];
        public Row? First, Missing;
        public Guid Id;
        /// <summary>
        /// Must not be written. Filled sets it to 99, which may not come back from either
        /// serializer.
        /// </summary>
        [NonSerialized] public int Passing = 11;
    }

    /// <summary>
    /// Each damaged text is as long as the whole one, so the rest of the stream stays in place and
    /// only the name or value can give it away. The last case turns the 2 of Updated into 3, which
    /// State does not define.
    /// </summary>
    [Theory]
    [InlineData("IsActive", "IsActivf")]
    [InlineData("TemplateId", "TemplatdId")]
    [InlineData("value__\0\b\u0002\0\0\0\u0002", "value__\0\b\u0002\0\0\0\u0003")]
    public void A_damaged_name_or_value_is_noticed(string whole, string damaged)
    {
        var bytes = Records.Write(new Marked { Row = new() { TemplateId = 5, IsActive = true }, State = State.Updated });
        // Reading first proves that the untouched bytes are good, so the later exception comes
        // from the change.
        Assert.Equal(5, Records.Read<Marked>(bytes).Row!.TemplateId);
        var at = bytes.AsSpan().IndexOf(System.Text.Encoding.Latin1.GetBytes(whole));
        // If the text is not found, the message shows the stream in hex.
        Assert.True(at > 0, Convert.ToHexString(bytes));
        System.Text.Encoding.Latin1.GetBytes(damaged).CopyTo(bytes, at);
        Assert.Throws<InvalidDataException>(() => Records.Read<Marked>(bytes));
    }

    public sealed class Marked
    {
        public Row? Row;
        public State State;
    }

    /// <summary>Turns the names in files into our classes and back, for the yardstick.</summary>
    private sealed class Names : SerializationBinder
    {
        private static readonly Type[] ours = [typeof(State), typeof(Row), typeof(Player), typeof(Var<bool>), typeof(Row[]), typeof(List<Row>), typeof(KeyValuePair<int, Var<bool>>), typeof(KeyValuePair<int, Var<bool>>[]), typeof(Dictionary<int, Var<bool>>)];

        /// <summary>
        /// Null for a name not in the list leaves the formatter to find the type in its usual way.
        /// </summary>
        public override Type? BindToType(string assemblyName, string typeName) => ours.FirstOrDefault(t => RecordNames.Of(t) == typeName);

        /// <summary>
        /// Null also means the formatter's own choice here. Plain system types keep both defaults;
        /// generic system types keep the assembly but take their name from RecordNames, since it
        /// may contain the names of our classes; our own types get both from RecordNames.
        /// </summary>
        public override void BindToName(Type type, out string? assemblyName, out string? typeName) =>
            (assemblyName, typeName) = RecordNames.IsSystem(type) && !type.IsGenericType ? (null, null) : (RecordNames.IsSystem(type) ? null : RecordNames.Library, RecordNames.Of(type));
    }

    private static readonly BinaryFormatter yardstick = new() { Binder = new Names() };

    private static Player Filled()
    {
        // One row is used three times, twice in Rows and once as First, so the stream must hold
        // references and not copies.
        var row = new Row { TemplateId = 7, IsActive = true };
        return new Player
        {
            Name = "Водитель",
            Experience = 1L << 40,
            Fuel = 0.5f,
            Ratio = 0.1,
            State = State.Updated,
            LastLogin = new DateTime(2026, 1, 2, 3, 4, 5, DateTimeKind.Utc),
            Vars = [1, -2, 3],
            Ids = [4, 5, 6],
            Words = ["a", null, "c"],
            Rows = [row, new Row { TemplateId = 8 }, row],
            Flags = { [0] = new Var<bool> { Value = true }, [9] = new Var<bool>() },
            First = row,
            Id = new Guid("00112233-4455-6677-8899-aabbccddeeff"),
            Secret = "mine",
            Owner = 12,
            Passing = 99,
        };
    }

    private static void Check(Player p)
    {
        Assert.Equal(("Водитель", 1L << 40, 0.5f, 0.1, State.Updated), (p.Name, p.Experience, p.Fuel, p.Ratio, p.State));
        // Comparing two DateTime values ignores their kind, so the kind is compared separately.
        Assert.Equal((new DateTime(2026, 1, 2, 3, 4, 5), DateTimeKind.Utc), (p.LastLogin, p.LastLogin.Kind));
        Assert.Equal([1, -2, 3], p.Vars);
        Assert.Equal([4, 5, 6], p.Ids);
        Assert.Equal(["a", null, "c"], p.Words);
        Assert.Equal([(7, true), (8, false), (7, true)], p.Rows.Select(r => (r.TemplateId, r.IsActive)));
        // Equal values would not be enough: the row must again be one object in both places.
        Assert.Same(p.First, p.Rows[2]);
        Assert.Equal([(0, true), (9, false)], p.Flags.Select(f => (f.Key, f.Value.Value)));
        Assert.Equal(State.Updated, p.Flags[9].State);
        Assert.Empty(p.Empty);
        Assert.Null(p.Missing);
        Assert.Equal((new Guid("00112233-4455-6677-8899-aabbccddeeff"), "mine", 12), (p.Id, p.Secret, p.Owner));
        // Only 99 is ruled out, because the readers differ: Records leaves the initializer's 11,
        // while the formatter creates objects without running initializers and leaves 0.
        Assert.NotEqual(99, p.Passing);
    }

    private static byte[] ByYardstick(object graph)
    {
        var stream = new MemoryStream();
        yardstick.Serialize(stream, graph);
        return stream.ToArray();
    }

    [Fact]
    public void The_former_serializer_reads_ours_and_we_read_its()
    {
        // Ours to ours, ours to the formatter, and the formatter to ours; a mistake that Records
        // made alike in writing and reading would pass the first and fail the others.
        Check(Records.Read<Player>(Records.Write(Filled())));
        Check((Player)yardstick.Deserialize(new MemoryStream(Records.Write(Filled()))));
        Check(Records.Read<Player>(ByYardstick(Filled())));
        Assert.Equal(8, Records.Read<List<Row>>(ByYardstick(Filled().Rows))[1].TemplateId);
        Assert.Equal(3, ((List<Row>)yardstick.Deserialize(new MemoryStream(Records.Write(Filled().Rows)))).Count);
        Assert.Equal(11, Records.Read<Player>(Records.Write(Filled())).Passing);
    }

    [Fact]
    public void Another_reader_finds_names_and_members_in_order()
    {
        var record = (System.Formats.Nrbf.ClassRecord)System.Formats.Nrbf.NrbfDecoder.Decode(new MemoryStream(Records.Write(new Var<int> { Value = 5 })));
        Assert.Equal("Emulator.Var`1", record.TypeName.GetGenericTypeDefinition().FullName);
        // An auto property is stored under its compiler-made backing field's name, and the members
        // follow the order of declaration.
        Assert.Equal(["<Value>k__BackingField", "state"], record.MemberNames);
        Assert.Equal("Emulator.PersistentState", record.GetClassRecord("state")!.TypeName.FullName);
    }

    [Fact]
    public void Other_classes_and_damaged_files_are_refused()
    {
        var bytes = Records.Write(Filled());
        Assert.Throws<InvalidDataException>(() => Records.Read<Row>(bytes));
        // The element type must match exactly: a list of long is refused as a list of int, though
        // its value 1 would fit.
        Assert.Throws<InvalidDataException>(() => Records.Read<List<int>>(Records.Write(new List<long> { 1 })));
        // Unlike a cut package, which opens as null, a cut record throws, at every eleventh length
        // from empty on.
        for (var length = 0; length < bytes.Length; length += 11) Assert.Throws<InvalidDataException>(() => Records.Read<Player>(bytes[..length]));
        var random = new Random(1);
        for (var i = 0; i < 3000; i++)
        {
            var bad = (byte[])bytes.Clone();
            bad[random.Next(bad.Length)] = (byte)random.Next(256);
            // A changed byte may only alter a value, so reading may succeed; the test fails on any
            // exception other than InvalidDataException.
            try { Records.Read<Player>(bad); }
            catch (InvalidDataException) { }
        }
    }
}
