/*
 * Checks the small helpers of the game one by one: events, curves, time texts, files, archives,
 * byte records, the object pool and a dictionary that goes through XML. The tests share no fields
 * and need no order. Where one replaces something static, it deals with that itself: the event hub
 * is reset first, while the data folder and the clock are put back at the end. Most expected
 * values are literal, so a change in rounding or format shows at once.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Tests.Core;

public class UtilsTests
{
    [Fact]
    public void Listeners_hear_their_exact_type_in_order_and_as_they_stood()
    {
        Events.Reset();
        var heard = new Ears();
        Events.instance.AddListener<EndLoadingEvent>(heard.First);
        Events.instance.AddListener<EndLoadingEvent>(heard.Second);
        // Adding First again changes nothing: it is heard once per event.
        Events.instance.AddListener<EndLoadingEvent>(heard.First);
        Events.instance.AddListener<WorldEvents>(heard.Base);
        WorldEvents.EndLoading(1);
        WorldEvents.EndLoading(2);
        // Second was removed by First during the first event but still hears that one, as the
        // listeners are fixed when it is sent. It misses the second event. Base, added for
        // WorldEvents, hears neither.
        Assert.Equal(["first 1", "second 1", "first 2"], heard.Lines);
    }

    private sealed class Ears
    {
        public readonly List<string> Lines = [];

        public void First(EndLoadingEvent e)
        {
            Lines.Add("first " + e.delay);
            // Removes a listener while the event is still being handed round.
            Events.instance.RemoveListener<EndLoadingEvent>(Second);
        }

        public void Second(EndLoadingEvent e) => Lines.Add("second " + e.delay);
        public void Base(WorldEvents e) => Lines.Add("base");
    }

    [Fact]
    public void Curves_and_spacings_come_out_as_the_gps_line_expects()
    {
        Vector3 P(float x) => new(x, 0, 0);
        Assert.Equal(10, MyUtils.GetBezie([P(0), P(1), P(2)], 0.1f).Count);
        var four = MyUtils.GetBezie([P(0), P(1), P(2), P(3)], 0.1f);
        Assert.Equal(19, four.Count);
        // Four points give 19 and not 20, and two neighbours are equal, so whoever follows the
        // line meets a stretch of length zero.
        Assert.Equal(four[8], four[9]);
        // The distance runs on across the given points: after 2 comes 3, half a unit beyond the
        // middle point, and 2.5 itself is left out.
        Assert.Equal([P(0), P(1), P(2), P(3), P(4), P(5)], MyUtils.GetPointsWithDistance([P(0), P(2.5f), P(5)], 1));
        Assert.Equal(90, MyUtils.AngleAroundAxisZ(Vector3.UnitZ, Vector3.UnitX), 3);
        // The result is the square of the distance, 3 * 3 + 4 * 4 = 25. The heights 5 and -7 play
        // no part.
        Assert.Equal(25, MyUtils.getDistanceXZ(new Vector3(0, 5, 0), new Vector3(3, -7, 4)));
        Assert.Equal(25, MyUtils.getDistanceXZ(new Vector3(3, -7, 4)));
        Assert.Matches("^deviceUniqueIdentifier: .*deviceModel: .*processorCount: [0-9]+.*Now: [0-9]+Random: ", MyUtils.GenerateToken());
        Assert.NotEqual(MyUtils.GenerateToken(), MyUtils.GenerateToken());
    }

    [Theory]
    [InlineData(59.9996f, "1 м 0 сек")]
    [InlineData(59, "59 сек")]
    [InlineData(3600, "1 ч 0 м")]
    [InlineData(90000, "1 Д 1 ч")]
    public void Durations_show_their_two_largest_units(float seconds, string text) => Assert.Equal(text, TimeConverter.SecondToString(seconds));

    [Fact]
    public void Deleting_the_last_file_takes_empty_folders_but_never_the_data_folder()
    {
        // Forward slashes throughout, to match the paths put together below.
        var (before, root) = (Folders.Persistent, Directory.CreateTempSubdirectory("haulvane").FullName.Replace('\\', '/'));
        Folders.Persistent = root + "/data";
        var path = root + "/data/deploys/a/b.json";
        Assert.True(FileIOManager.StringConvertToFile("a longer text", path));
        // The shorter text must replace the whole file; otherwise "shortger text" would be read.
        Assert.True(FileIOManager.StringConvertToFile("short", path));
        Assert.Equal("short", FileIOManager.FileConvertToString(path));
        // Takes the empty folders a and deploys with it and stops at Folders.Persistent, although
        // that is empty too.
        FileIOManager.DeleteFile(path);
        Assert.False(Directory.Exists(root + "/data/deploys"));
        Assert.True(Directory.Exists(root + "/data"));
        // A missing file reads as an empty text, not as an exception.
        Assert.Equal("", FileIOManager.FileConvertToString(path));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", FileIOManager.CalculateMd5("abc"u8.ToArray()));
        // Encodes the 32 hex digits as text, hence 44 characters. The 16 raw bytes would give only
        // 24.
        Assert.Equal("OTAwMTUwOTgzY2QyNGZiMGQ2OTYzZjdkMjhlMTdmNzI=", Haulvane.Game.Net.Md5.SumInBase64("abc"));

        Assert.True(FileIOManager.StringConvertToFile("packed", root + "/data/logs/a/b.txt"));
        // "old" becomes the top folder inside the archive, so the file comes back under old and
        // not under logs.
        Archives.CompressDirectory(root + "/data/logs", root + "/logs.zip", "old", deleteDirectory: true);
        Assert.False(Directory.Exists(root + "/data/logs"));
        // Closed before the folder is deleted, as Windows refuses to delete an open file.
        using (var archive = File.OpenRead(root + "/logs.zip")) Archives.Unpack(archive, root + "/data");
        Assert.Equal("packed", FileIOManager.FileConvertToString(root + "/data/old/a/b.txt"));
        Folders.Persistent = before;
        Directory.Delete(root, recursive: true);
    }

    [Theory]
    [InlineData(59, "00:00:59", "59s", "59s", "59s", "59s", "0m")]
    [InlineData(3600, "01:00:00", "01h 00m", "01h 00m", "01h", "1h", "1h")]
    [InlineData(3665, "01:01:05", "01h 01m", "01h 01m", "01h 01m", "1h 1m", "1h 1m")]
    [InlineData(90061, "25:01:01", "01d", "01d 01h", "01d", "1d 1h", "1d 1h")]
    [InlineData(-5, "00:00:00", "00s", "00s", "00s", "0s", "0m")]
    public void Times_are_written_in_many_ways(long seconds, string timer, string plain, string withHours, string onlyHours, string withoutZeros, string withoutSeconds) => Assert.Equal(
        [timer, plain, withHours, onlyHours, withoutZeros, withoutSeconds],
        [Utility.GetTimer(seconds), Utility.GetLocalizedTime(seconds, "d", "h", "m", "s"), Utility.GetLocalizedTime2(seconds, "d", "h", "m", "s"),
            Utility.GetLocalizedTimeOnlyHours(seconds, "d", "h", "m", "s"), Utility.GetLocalizedTimeWithoutZerros(seconds, "d", "h", "m", "s"), Utility.GetLocalizedTimeWithoutSeconds(seconds, "d", "h", "m")]);

    [Fact]
    public void The_hour_is_that_of_the_players_clock()
    {
        var clock = new Emulator.TestClock();
        clock.Zone(-8);
        clock.Use();
        Assert.Equal("4", MyUtils.GetTimeToHour());
        // The source is static, so later tests would otherwise run on the shifted clock.
        DeviceClock.Source = TimeProvider.System;
    }

    [Fact]
    public void Loose_values_survive_their_ways_and_odd_ones_count_as_absent()
    {
        Assert.Equal("1 234 567", Utility.PerfectNumber(1234567, ' '));
        var ranges = Utility.GenerateRanges(5, 100, 3);
        // Five parts that add up to exactly 100, none below the minimum of 3.
        Assert.Equal((5, 100), (ranges.Count, ranges.Sum()));
        Assert.True(ranges.Min() >= 3);

        var map = new Dictionary<string, object?> { ["x"] = "1.5", ["y"] = 2, ["z"] = "far" };
        // Text and numbers are both taken; "far" is no number and gives 0.
        Assert.Equal(new Vector3(1.5f, 2, 0), Utility.Vector3FormAmf(map));
        // "1.5" is no whole number, so the given default 7 is returned.
        Assert.Equal((7, 2, 2f), (Utility.GetIntFromDictionary("x", map, 7), Utility.GetIntFromDictionary("y", map), Utility.GetFloatFromDictionary("y", map)));

        var record = new byte[22];
        Utility.UpdateDataToBytes(new(1, 2, 3), -90, 4.5f, 6, 65535, record);
        Utility.BytesToUpdateData(record, out var position, out var rotation, out var time, out var action, out var armOverride);
        // The angle comes back in the range from 0 up, so -90 turns into 270. 65535 is the largest
        // action that fits; 65536 throws below.
        Assert.Equal((new Vector3(1, 2, 3), 270f, 4.5f, 6, 65535), (position, rotation, time, action, armOverride));
        Assert.Throws<ArgumentException>(() => Utility.UpdateDataToBytes(default, 0, 0, 65536, 0, record));
    }

    [Fact]
    public void Released_objects_come_back_in_their_order_and_marked_ones_before_too_many_are_made()
    {
        var pool = new ObjectPool<object>();
        object a = pool.Get(), b = pool.Get();
        pool.Release(a);
        // Must leave no gap: the next two calls still give a and then b.
        pool.Release(null);
        pool.Release(b);
        Assert.Equal([a, b], [pool.Get(), pool.Get()]);
        pool.SetMaxAmount(2);
        pool.MarkFree(a);
        // One marked object is below the amount of 2, so a is not handed out yet.
        Assert.NotSame(a, pool.Get());
        pool.MarkFree(b);
        // With two marked the amount is reached, and they are given out in turn. They stay marked,
        // which is why a comes twice.
        Assert.Equal([a, b, a], [pool.Get(), pool.Get(), pool.Get()]);
        // Leaves only b marked, below the amount again, so b is not reused.
        pool.MarkUsed(a);
        Assert.NotSame(b, pool.Get());
    }

    [Fact]
    public void Counts_are_written_as_xml_and_read_again()
    {
        var counts = new SerializableDictionary();
        counts.SetCount("a", 1);
        counts.SetCount("b", 2);
        var serializer = new System.Xml.Serialization.XmlSerializer(typeof(SerializableDictionary));
        var text = new StringWriter();
        serializer.Serialize(text, counts);
        // Trimming and joining the lines takes out the indentation, so only the elements count.
        Assert.Contains("<key><string>a</string></key><value><int>1</int></value>", string.Concat(text.ToString().Split('\n').Select(l => l.Trim())));
        var read = (SerializableDictionary)serializer.Deserialize(new StringReader(text.ToString()))!;
        // An unknown key counts as 0.
        Assert.Equal((1, 2, 0), (read.GetCount("a"), read.GetCount("b"), read.GetCount("c")));
    }
}
