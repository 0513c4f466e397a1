/*
 * Checks that only one running game owns a folder of saves. Claim gives the owner an object and
 * later starters null; the owner learns of other starts through events raised during Loop.Step.
 */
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
        // Enough frames for the call to arrive, and to show that it does not come twice.
        for (var i = 0; i < 60; i++) Loop.Step();
        Assert.Equal(1, calls);
        first.Dispose();
        using (var next = RunningGame.Claim(folder)) Assert.NotNull(next);
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_folder_that_was_shut_at_the_start_belongs_to_the_first_who_can_write_there(bool isFirst)
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-running").FullName;
        // Nobody can open that as a file, not even root.
        var obstacle = Directory.CreateDirectory(folder + "/running");
        using var game = RunningGame.Claim(folder)!;
        var wasOvertaken = false;
        game.Overtaken += () => wasOvertaken = true;
        Loop.Step();
        obstacle.Delete();
        // With this frame the waiting game takes the freed folder, so the later claim gets null.
        // Without it the other claims first, and the waiting game is told at its next frame that
        // it was overtaken.
        if (isFirst) Loop.Step();
        using var other = RunningGame.Claim(folder);
        Loop.Step();
        Assert.Equal((isFirst, !isFirst), (other == null, wasOvertaken));
        Directory.Delete(folder, recursive: true);
    }
}
