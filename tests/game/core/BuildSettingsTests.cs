/*
 * Hands command lines to the build settings through Platform.Arguments and checks which world they
 * force. The arguments belong to the whole process, so they are kept and put back, and the
 * services are reset around each case.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Tests.Core;

public sealed class BuildSettingsTests : IDisposable
{
    private readonly string[] before = Platform.Arguments;

    public BuildSettingsTests() => Services.ResetAll();

    public void Dispose()
    {
        Platform.Arguments = before;
        Services.ResetAll();
    }

    /// <summary>
    /// One dash or two and any case will do, and a number may stand for the name. An enum parser by
    /// itself would also take 77 and the list with a comma, so these have to be refused separately.
    /// </summary>
    [Theory]
    [InlineData("--haulvane-patch=France", PatcheType.France)]
    [InlineData("-HAULVANE-patch=arizona", PatcheType.Arizona)]
    [InlineData("--haulvane-patch=4", PatcheType.FTUE)]
    [InlineData("--haulvane-patch=None", null)]
    [InlineData("--haulvane-patch=77", null)]
    [InlineData("--haulvane-patch=France,Arizona", null)]
    public void The_command_line_forces_a_world_that_exists(string argument, PatcheType? world)
    {
        var log = new List<string>();
        PlatformLog.ToConsole = false;
        PlatformLog.Written += (message, _, _) => log.Add(message);
        // The first patch argument decides. Even when it is refused, the later one is neither used
        // nor reported.
        Platform.Arguments = ["something", argument, "--haulvane-patch=Switzerland"];
        Assert.Equal(world != null, BuildSettings.Get.TryGetForcedPatch(out var forced));
        Assert.Equal(world ?? PatcheType.None, forced);
        Assert.Equal(world == null ? ["BuildSettings: unknown forced patch argument: " + argument] : [], log);

        // The world from the settings counts only where the command line has given none.
        BuildSettings.Get.ForcePatch = true;
        BuildSettings.Get.currentPatch = PatcheType.Lion;
        BuildSettings.Get.TryGetForcedPatch(out forced);
        Assert.Equal(world ?? PatcheType.Lion, forced);
    }
}
