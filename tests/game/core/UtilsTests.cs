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
        Events.instance.AddListener<EndLoadingEvent>(heard.First);
        Events.instance.AddListener<WorldEvents>(heard.Base);
        WorldEvents.EndLoading(1);
        WorldEvents.EndLoading(2);
        Assert.Equal(["first 1", "second 1", "first 2"], heard.Lines);
    }

    private sealed class Ears
    {
        public readonly List<string> Lines = [];

        public void First(EndLoadingEvent e)
        {
            Lines.Add("first " + e.delay);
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
        Assert.Equal(four[8], four[9]);
        Assert.Equal([P(0), P(1), P(2), P(3), P(4), P(5)], MyUtils.GetPointsWithDistance([P(0), P(2.5f), P(5)], 1));
        Assert.Equal(90, MyUtils.AngleAroundAxisZ(Vector3.UnitZ, Vector3.UnitX), 3);
        Assert.Equal(25, MyUtils.getDistanceXZ(new(0, 5, 0), new(3, -7, 4)));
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
        var root = Directory.CreateTempSubdirectory("haulvane").FullName.Replace('\\', '/');
        Folders.Persistent = root + "/data";
        var path = root + "/data/deploys/a/b.json";
        Assert.True(FileIOManager.StringConvertToFile("a longer text", path));
        Assert.True(FileIOManager.StringConvertToFile("short", path));
        Assert.Equal("short", FileIOManager.FileConvertToString(path));
        FileIOManager.DeleteFile(path);
        Assert.False(Directory.Exists(root + "/data/deploys"));
        Assert.True(Directory.Exists(root + "/data"));
        Assert.Equal("", FileIOManager.FileConvertToString(path));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", FileIOManager.CalculateMd5("abc"u8.ToArray()));
    }
}
