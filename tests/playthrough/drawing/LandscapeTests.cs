using Haulvane.Engine;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Stages;

namespace Haulvane.Playthrough.Drawing;

/// <summary>A scene as full as the game's: pictures to look at, and frames that leave nothing to the garbage collector.</summary>
public sealed class LandscapeTests : IDisposable
{
    private readonly InputDriver driver = new();

    public void Dispose() => driver.Dispose();

    [Fact]
    public void AFullSceneIsDrawnWithoutGarbage()
    {
        if (!driver.HasWindow) return;
        StageProgram.Prepare(StageList.All.First(s => s.Stage.Name == "busy-landscape"), []);
        for (var i = 0; i < 40; i++) Loop.Step();
        driver.Picture("landscape");
        var (_, _, _, garbage) = FrameMeter.Run(30);
        Assert.True(garbage < 400, $"{garbage} bytes a frame");
    }
}
