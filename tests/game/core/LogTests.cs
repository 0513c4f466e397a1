/*
 * Checks that Log numbers its lines without gaps under parallel use, and that StopWatchCustom
 * measures a named task from its first start.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Tests.Net;

namespace Haulvane.Game.Tests.Core;

public class LogTests : GameFixture
{
    [Fact]
    public void LinesOfManyThreadsAreNumberedWithoutAGap()
    {
        // Every fifth text is empty, 100 of 500. These must give no line and use up no number, so
        // 400 remain.
        Parallel.For(0, 500, i => Log.Temp(i % 5 == 0 ? "" : "{a brace is no placeholder}"));

        var numbers = Lines.Select(line => int.Parse(line[1..line.IndexOf(']')])).ToList();
        Assert.Equal(400, numbers.Count);
        Assert.Equal(Enumerable.Range(numbers[0], 400), numbers);
    }

    [Fact]
    public void ATaskIsMeasuredFromItsFirstStart()
    {
        StopWatchCustom.StartNew("load");
        Thread.Sleep(30);
        // Starting a running task again must not reset it, or the 30 ms slept before would be
        // lost. The second Stop must write no further line.
        StopWatchCustom.StartNew("load");
        StopWatchCustom.Stop("load");
        StopWatchCustom.Stop("load");
        var time = Assert.Single(Lines).Split("Task: load , Time: ")[1];
        Assert.True(TimeSpan.Parse(time) >= TimeSpan.FromMilliseconds(25), time);
    }
}
