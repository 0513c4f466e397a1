using Haulvane.Game.Core;
using Haulvane.Game.Tests.Net;

namespace Haulvane.Game.Tests.Core;

public class LogTests : GameFixture
{
    [Fact]
    public void LinesOfManyThreadsAreNumberedWithoutAGap()
    {
        Parallel.For(0, 500, i => Log.Temp(i % 5 == 0 ? "" : "{a brace is no placeholder}"));

        var numbers = Lines.Select(line => int.Parse(line[1..line.IndexOf(']')])).ToList();
        Assert.Equal(400, numbers.Count);
        Assert.Equal(Enumerable.Range(numbers[0], 400), numbers);
    }
}
