namespace Haulvane.Engine.Tests;

public sealed class RunningGameTests : EngineTest
{
    [Fact]
    public void The_second_start_on_the_same_saves_calls_the_first_and_ends()
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-running").FullName;
        var calls = 0;
        var first = RunningGame.Claim(folder)!;
        first.Called += () => calls++;
        Assert.Null(RunningGame.Claim(folder));
        for (var i = 0; i < 60; i++) Loop.Step();
        Assert.Equal(1, calls);
        first.Dispose();
        using (var next = RunningGame.Claim(folder)) Assert.NotNull(next);
        Directory.Delete(folder, recursive: true);
    }
}
