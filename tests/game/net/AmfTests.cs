using System.Text;
using Haulvane.Game.Net;

namespace Haulvane.Game.Tests.Net;

public class AmfTests
{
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
            Assert.Equal(bytes, Hex(AmfWriter.Write(value)));
            Assert.Equal(bytes, Hex(AmfWriter.Write(Read(bytes))));
        }
    }

    [Fact]
    public void NumbersWithoutAFormAreRefused()
    {
        Assert.Contains("negative", Assert.Throws<AmfException>(() => AmfWriter.Write(-1)).Message);
        Assert.Contains("too large", Assert.Throws<AmfException>(() => AmfWriter.Write(0x20000000)).Message);
        Assert.Throws<AmfException>(() => AmfHelper.Write(new AmfObject { Properties = { ["a"] = 5L } }));
    }

    [Fact]
    public void AnAnswerIsReadByItsNames()
    {
        // An object of a class with two fixed members, the second of them given again by name.
        var answer = AmfHelper.ReadDictionary(Bytes("0A 2B 03 43 03 61 03 62 04 01 04 02 03 63 04 03 04 04 09 01"));
        Assert.Equal([new("a", 1), new("b", 9), new("c", 3)], answer);

        Assert.Empty(AmfHelper.ReadDictionary(Bytes("09 03 01 04 01")));
        Assert.Equal(["status"], AmfHelper.ReadDictionary([.. AmfHelper.Write(new AmfObject { Properties = { ["status"] = 0 } }), 1, 2, 3]).Keys);
        Assert.Equal("", Read("06 0A"));
        Assert.Equal(DateTime.UnixEpoch.AddMilliseconds(2), Read("08 01 3F F8 00 00 00 00 00 00"));
    }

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
        Assert.IsType<System.Xml.XmlException>(failure.InnerException);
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

            if (i % 2 == 0)
            {
                random.NextBytes(bytes);
                bytes[0] = (byte)random.Next(1, 13);
            }

            try
            {
                new AmfReader(bytes.AsSpan(0, random.Next(bytes.Length + 1))).Read();
            }
            catch (AmfException)
            {
                // The one way to fail.
            }
        }

        Assert.Throws<AmfException>(() => new AmfReader([.. Enumerable.Repeat<byte[]>([9, 3, 1], 100_000).SelectMany(nest => nest), 1]).Read());
    }

    private static object? Read(string bytes) => new AmfReader(Bytes(bytes)).Read();

    private static string Hex(byte[] bytes) => BitConverter.ToString(bytes).Replace('-', ' ');

    private static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
