/*
 * Checks the AMF3 reader, writer and helpers against bytes written out in hex, so that a wrong
 * marker, length or reference shows up as a plain difference. Three small helpers at the end do
 * the conversions: Bytes turns hex into bytes, Read passes them to an AmfReader without a
 * registry, and Hex makes written bytes comparable. The tests of named classes fill an AmfRegistry
 * of their own with the private Wheel and Rig. Input that cannot be read has one agreed outcome,
 * an AmfException.
 */
using System.Text;
using Haulvane.Game.Core;
using Haulvane.Game.Net;

namespace Haulvane.Game.Tests.Net;

public class AmfTests
{
    /// <summary>An answer with every kind of value and reference, as a library in another language writes it.</summary>
    private const string Foreign =
        "0a0b010d73746174757304000b6572726f720619d0a1d182d0bed0bf20e29c931d6465706c6f795f76657273696f6e0603350762696704bfffffff0d" +
        "6d6964646c6504819c20076e656705c01d0000000000000764617908014278bcfe5687b0000b616761696e08020966696c650c070001ff096c697374" +
        "090b0b6e616d656406036101061a060001020a0100030d776865656c7309070104010540040000000000000600010d7368617265640a080b656d7074" +
        "790601096c6f6e6706810d78787878787878787878787878787878787878787878787878787878787878787878787878787878787878787878787878" +
        "78787878787878787878787878787878787878787801";

    /// <summary>
    /// Objects, arrays, dates and byte arrays share one table of references, numbered from 0 as
    /// they begin; texts have a second one. Here the root is 0, the date 1, the bytes 2, the list 3
    /// and the object inside it 4, so "shared", sent as 0A 08, means 8 &gt;&gt; 1 = 4. If the
    /// reader entered things in another order, later references would find the wrong value.
    /// </summary>
    [Fact]
    public void AnotherLibraryReadsAndWritesTheSame()
    {
        var answer = Assert.IsType<AmfObject>(Read(Foreign)).Properties;
        Assert.Equal(
            ["status", "error", "deploy_version", "big", "middle", "neg", "day", "again", "file", "list", "shared", "empty", "long"], answer.Keys);
        // Integers come in groups of seven bits, the high bit saying that more follows: 81 9C 20
        // is (1 << 14) + (28 << 7) + 32 = 20000. A fourth byte gives all eight bits, so BF FF FF
        // FF is 0x0FFFFFFF.
        Assert.Equal((0, "Стоп ✓", "5", 0x0FFFFFFF, 20000, -7.25), (answer["status"], answer["error"], answer["deploy_version"], answer["big"], answer["middle"], answer["neg"]));
        Assert.Equal(DateTime.UnixEpoch.AddMilliseconds(1700000000123), answer["again"]);
        Assert.Equal(new byte[] { 0, 1, 255 }, answer["file"]);
        var list = Assert.IsType<AmfArray>(answer["list"]);
        Assert.Equal(("a", "status", null, false, answer["shared"], "a"), (list[0], list[1], list[2], list[3], list[4], list["named"]));
        Assert.Equal([1, 2.5, "status"], ((AmfArray)((AmfObject)answer["shared"]!).Properties["wheels"]!).DenseElements);

        // Holds the writer to the same reuse of texts, objects and traits, and the properties to
        // their order of arrival.
        Assert.Equal(Foreign, Convert.ToHexStringLower(AmfWriter.Write(Read(Foreign))));
    }

    [Fact]
    public void ValuesHaveTheBytesOfTheFormat()
    {
        var twice = new AmfObject { Properties = { ["a"] = 1 } };
        (object? Value, string Bytes)[] cases =
        [
            (200, "04 81 48"),
            (0x1FFFFFFF, "04 FF FF FF FF"),
            (100.0, "05 40 59 00 00 00 00 00 00"),
            (AmfArray.Dense("a", "", "a"), "09 07 01 06 03 61 06 01 06 00"),
            (new AmfObject { Properties = { ["x"] = 1, ["y"] = true } }, "0A 0B 01 03 78 04 01 03 79 03 01"),
            (AmfArray.Dense(twice, twice, new AmfObject()), "09 07 01 0A 0B 01 03 61 04 01 01 0A 02 0A 01 01"),
            (AmfArray.Dense(DateTime.UnixEpoch, DateTime.UnixEpoch, new byte[] { 7 }), "09 07 01 08 01 00 00 00 00 00 00 00 00 08 02 0C 03 07"),
            (new AmfArray(), "09 01 01"),
        ];

        foreach (var (value, bytes) in cases)
        {
            // The two dates are boxed separately, yet the second is expected as the reference 08
            // 02, so dates are matched by value.
            Assert.Equal(bytes, Hex(AmfWriter.Write(value)));
            // Also settles the sign: had 04 FF FF FF FF been read as -1, this second Write would
            // refuse it.
            Assert.Equal(bytes, Hex(AmfWriter.Write(Read(bytes))));
        }
    }

    [Fact]
    public void NumbersWithoutAFormAreRefused()
    {
        // The integer form holds 0 to 0x1FFFFFFF. Values just outside are refused, not turned into
        // doubles.
        Assert.Contains("negative", Assert.Throws<AmfException>(() => AmfWriter.Write(-1)).Message);
        Assert.Contains("too large", Assert.Throws<AmfException>(() => AmfWriter.Write(0x20000000)).Message);
        Assert.Throws<AmfException>(() => AmfHelper.Write(new AmfObject { Properties = { ["a"] = 5L } }));
    }

    [Fact]
    public void RegisteredClassesTravelAsThemselves()
    {
        var registry = new AmfRegistry();
        registry.RegisterClassAlias(typeof(Wheel));
        registry.RegisterClassAlias(typeof(Rig));
        var rig = new Rig { Wheels = AmfArray.Dense(new Wheel { Radius = 5 }, new Wheel { Radius = 6 }), Properties = { ["x"] = 1 } };

        var bytes = AmfWriter.Write(rig, registry);
        // 1B is 11011 in binary: object and traits inline, dynamic members allowed, one fixed
        // member. Wheel has 13, 10011, which is the same without dynamic members. The second Wheel
        // starts 0A 05 and so reuses traits 5 >> 2 = 1.
        Assert.Equal("0A 1B 03 52 0D 57 68 65 65 6C 73 09 05 01 0A 13 03 57 03 72 04 05 0A 05 04 06 03 78 04 01 01", Hex(bytes));

        var read = Assert.IsType<Rig>(new AmfReader(bytes, registry).Read());
        Assert.Equal([5, 6], read.Wheels!.DenseElements.Select(wheel => ((Wheel)wheel!).Radius));
        Assert.Equal(1, read.Properties["x"]);
        Assert.Equal(["Wheels", "x"], AmfHelper.ReadDictionary(bytes).Keys); // by someone who knows no classes
    }

    /// <summary>
    /// W promises one fixed member, r. The rows break this in turn: an alias that was not
    /// registered, traits without members, traits that announce dynamic members although Wheel is
    /// no AmfObject (refused even though none follow), and a text where an int is needed.
    /// </summary>
    [Theory]
    [InlineData("0A 0B 03 3F 01", "No class has been registered for the class alias \"?\".")]
    [InlineData("0A 03 03 57", "missing an expected property (\"r\")")]
    [InlineData("0A 1B 03 57 03 72 04 05 01", "does not support dynamic properties")]
    [InlineData("0A 13 03 57 03 72 06 01", "cannot hold what was received")]
    public void AnObjectThatIsNotAsItsClassIsRefused(string bytes, string reason)
    {
        var registry = new AmfRegistry();
        registry.RegisterClassAlias(typeof(Wheel));

        Assert.Contains(reason, Assert.Throws<AmfException>(() => new AmfReader(Bytes(bytes), registry).Read()).Message);
    }

    [Fact]
    public void AnAnswerIsReadByItsNames()
    {
        // An object of a class with two fixed members, the second of them given again by name.
        var answer = AmfHelper.ReadDictionary(Bytes("0A 2B 03 43 03 61 03 62 04 01 04 02 03 63 04 03 04 04 09 01"));
        // After a = 1, b = 2 and c = 3, the name 04 refers to text 4 >> 1 = 2, which is b, as C is
        // 0 and a is 1. The 9 replaces the 2, but b keeps its place before c.
        Assert.Equal([new("a", 1), new("b", 9), new("c", 3)], answer);

        Assert.Empty(AmfHelper.ReadDictionary(Bytes("09 03 01 04 01")));
        Assert.Equal(["status"], AmfHelper.ReadDictionary([.. AmfHelper.Write(new AmfObject { Properties = { ["status"] = 0 } }), 1, 2, 3]).Keys);
        // Refers to text 5 when none has been read. This gives an empty text, whereas a reference
        // to a missing object is refused.
        Assert.Equal("", Read("06 0A"));
        Assert.Equal(DateTime.UnixEpoch.AddMilliseconds(2), Read("08 01 3F F8 00 00 00 00 00 00"));

        Assert.Equal([new("a", 3)], AmfHelper.ReadDic(new MemoryStream(Bytes("0A 0B 01 03 61 04 03 01"))));

        Assert.Null(AmfHelper.ReadArray(Bytes("04 05")));
        var map = AmfHelper.ReadObject(Bytes("0A 0B 01 03 61 04 03 01"));
        // TryGet does not convert, so the int 3 is not handed out as a double; GetProperty does
        // convert, to the type of its default.
        Assert.Equal((true, 3, false), (AmfHelper.TryGet(map, "a", out int whole), whole, AmfHelper.TryGet(map, "a", out double _)));
    }

    [Fact]
    public void BytesThatTravelAsATextAreReadAsTheyAre()
    {
        // Two objects in a list share one such text; outside, a name is used again as bytes and as a text.
        var map = AmfHelper.ReadObjectWithByteArray(
            Bytes("0A 0B 01 03 6C 09 05 01" + "0A 01 03 62 06 05 FF 00 01" + "0A 01 02 06 04 01" + "02 06 02" + "03 61 06 02" + "01"), "b")!;
        // The texts are l = 0, b = 1 and FF 00 = 2, so 06 04 finds the two bytes again, and 06 02
        // means text 1 both times: bytes under "b", a string under "a". The raw bytes have to be
        // kept for this, as FF is not valid UTF-8 and would not survive decoding.
        Assert.All(((AmfArray)map.Properties["l"]!).DenseElements, part => Assert.Equal(new byte[] { 0xFF, 0 }, ((AmfObject)part!).Properties["b"]));
        Assert.Equal("b"u8.ToArray(), map.Properties["b"]);
        Assert.Equal("b", map.Properties["a"]);

        // "<binary/>" and three bytes that are no letters, beside a plain text.
        var binaries = new Dictionary<string, byte[]>();
        var list = (AmfArray)AmfHelper.ReadWithMap(Bytes("09 05 01 06 19 3C 62 69 6E 61 72 79 2F 3E FF 00 FE 06 03 61"), binaries)!;
        // The length 19 is 12 << 1 | 1: nine bytes of mark and three of content. The list holds a
        // key in place of the content, and the plain "a" adds no entry.
        Assert.Equal((string)list[0]!, Assert.Single(binaries).Key);
        Assert.Equal(new byte[] { 0xFF, 0, 0xFE }, binaries[(string)list[0]!]);
    }

    [Fact]
    public void ValuesAreShownAndConverted()
    {
        var list = AmfArray.Dense(1.5, null);
        list["n"] = new AmfObject();
        var map = new AmfObject { Properties = { ["a"] = 3, ["l"] = list } };

        Assert.Equal("{ \"a\" : 3, \"l\" : [ \"n\" : {  }, 1.5,  ] }", AmfHelper.DumpAmf(map));
        Assert.Equal("""{"a":"3","l":{"AssociativeElements":{"n":{}},"DenseElements":["1.5","null"]}}""", AmfHelper.AmfToJson(map).ToJsonString());
        Assert.Equal(
            """
            AmfObject cnt: 2
            {
                "a": 3;
                "l": AmfArray: acnt: 1   dcnt: 2
                    {
                    _associativeElements:
                    "n": AmfObject: {};
                    _denseElements:
                    0: 1.5;
                    1: ;
                };;
            }
            """,
            map.ToStringLog());
        Assert.Equal((map.ToStringLog(2), "1.5"), (Utility.ToString(map, 2), Utility.ToString(1.5, 2)));
        Assert.Equal((3.0, "3", 7), (map.GetProperty("a", 0.0), map.GetProperty("a", ""), map.GetProperty("b", 7)));

        // What holds itself, many times over, has an end all the same.
        list.DenseElements.AddRange([list, list, list]);
        // Three references to itself triple the output at each level, so a limit on depth alone
        // would still allow 3 to the 10th = 59049 copies at ten levels.
        Assert.Contains("...", AmfHelper.DumpAmf(list));
        Assert.Contains("...", AmfHelper.AmfToString(list));
        Assert.Contains("...", list.ToStringLog());
    }

    /// <summary>
    /// Some rows promise far more than follows: 06 FF FF FF FF announces 0x1FFFFFFF &gt;&gt; 1 =
    /// 268435455 bytes of text, and 0A FF FF FF FB announces 0x1FFFFFFB &gt;&gt; 4 = 33554431 fixed
    /// members. The last row is a date of NaN milliseconds.
    /// </summary>
    [Theory]
    [InlineData("04 05")] // a value without names
    [InlineData("01")]
    [InlineData("")]
    [InlineData("00")]
    [InlineData("07 01")]
    [InlineData("06 FF FF FF FF")] // more text than there is
    [InlineData("09 FF FF FF FF 01")]
    [InlineData("0A FF FF FF FB 01")]
    [InlineData("0A 07 01")] // an object that reads itself
    [InlineData("0A 04")] // a reference to nothing
    [InlineData("09 03 01 08 00")] // an array where a date belongs
    [InlineData("08 01 7F F8 00 00 00 00 00 00")]
    public void WhatIsNoAnswerIsRefused(string bytes) =>
        Assert.Throws<AmfException>(() => AmfHelper.ReadDictionary(Bytes(bytes)));

    [Fact]
    public void DocumentsCannotReachOutside()
    {
        var xml = Encoding.UTF8.GetBytes("<!DOCTYPE a [<!ENTITY b SYSTEM \"file:///etc/hostname\">]><a>&b;</a>");

        var failure = Assert.Throws<AmfException>(() =>
            AmfHelper.ReadDictionary([0x0B, (byte)(0x80 | xml.Length >> 6), (byte)(xml.Length << 1 & 0x7F | 1), .. xml]));
        // A document that was parsed would end in an AmfException too, since it has no names. The
        // inner exception shows that the XML parser refused it.
        Assert.IsType<System.Xml.XmlException>(failure.InnerException);
    }

    /// <summary>
    /// The limit lies between 60 and 100 levels. The longest row matters because .NET cannot catch
    /// a stack overflow: unlimited recursion would end the whole test run.
    /// </summary>
    [Theory]
    [InlineData(60, true)]
    [InlineData(100, false)]
    [InlineData(160_000, false)]
    public void ADocumentThatIsNestedTooDeeplyIsRefusedAtOnce(int depth, bool isRead)
    {
        var xml = Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat("<a>", depth)) + string.Concat(Enumerable.Repeat("</a>", depth)));
        var header = xml.Length << 1 | 1;
        // The four-byte form, whose last byte carries eight bits, hence the shifts by 8, 15 and
        // 22. At depth 60 there are 420 bytes, and the header 841 goes out as 80 80 83 49.
        byte[] answer = [0x0B, (byte)(0x80 | header >> 22), (byte)(0x80 | header >> 15), (byte)(0x80 | header >> 8), (byte)header, .. xml];
        // Not a list of names, but a document: only the reason differs.
        var reason = Assert.Throws<AmfException>(() => AmfHelper.ReadDictionary(answer)).Message;
        Assert.Equal(isRead, !reason.Contains("document", StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public void RandomAndDamagedBytesEndCleanly()
    {
        var random = new Random(1);
        var whole = AmfHelper.Write(new AmfObject
        {
            Properties =
            {
                ["status"] = 0, ["time"] = 1.5, ["day"] = DateTime.UnixEpoch, ["file"] = new byte[5],
                ["list"] = AmfArray.Dense("status", null, new AmfObject { Properties = { ["status"] = true } }),
            },
        });
        var bytes = new byte[whole.Length];
        for (var i = 0; i < 100_000; i++)
        {
            whole.CopyTo(bytes, 0);
            for (var damage = random.Next(1, 4); damage > 0; damage--)
            {
                bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
            }

            // Every second round is noise throughout, except that the first byte is a marker from
            // 1 to 12, which takes the reader past its first choice.
            if (i % 2 == 0)
            {
                random.NextBytes(bytes);
                bytes[0] = (byte)random.Next(1, 13);
            }

            try
            {
                // The slice may be cut anywhere, down to nothing. No value is asserted: an
                // exception other than AmfException escapes the loop and fails the test.
                new AmfReader(bytes.AsSpan(0, random.Next(bytes.Length + 1))).Read();
            }
            catch (AmfException)
            {
                // The one way to fail.
            }
        }

        // Well-formed bytes, 100,000 arrays of one entry around a null, so they are refused for
        // their depth.
        Assert.Throws<AmfException>(() => new AmfReader([.. Enumerable.Repeat<byte[]>([9, 3, 1], 100_000).SelectMany(nest => nest), 1]).Read());
    }

    [AmfClass("W")]
    private sealed class Wheel
    {
        [AmfProperty("r")]
        public int Radius { get; set; }

        public int Unmarked { get; set; }
    }

    [AmfClass("R")]
    private sealed class Rig : AmfObject
    {
        /// <summary>
        /// With no name in the attribute, the member travels under the property's own name.
        /// </summary>
        [AmfProperty]
        public AmfArray? Wheels { get; set; }
    }

    private static object? Read(string bytes) => new AmfReader(Bytes(bytes)).Read();

    private static string Hex(byte[] bytes) => BitConverter.ToString(bytes).Replace('-', ' ');

    private static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
