using Haulvane.Engine;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Stages;
using Haulvane.Playthrough.Stages.Landscape;

namespace Haulvane.Playthrough.Drawing;

/// <summary>A scene as full as the game's: pictures to look at, and frames that leave nothing to the garbage collector.</summary>
public sealed class LandscapeTests : IDisposable
{
    private readonly InputDriver driver = new();

    public void Dispose() => driver.Dispose();

    [WindowFact]
    public void AFullSceneIsDrawnWithoutGarbage()
    {
        StageProgram.Prepare(StageList.All.First(s => s.Stage.Name == "busy-landscape"), []);
        for (var i = 0; i < 40; i++) Loop.Step();
        driver.Picture("landscape");
        var (_, _, _, garbage) = FrameMeter.Run(30);
        Assert.True(garbage < 400, $"{garbage} bytes a frame");
    }

    /// <summary>Hills, bends, kerbs and the coupling act on it; only its steering keeps it in its lane.</summary>
    [Fact]
    public void TheLorryKeepsToItsLaneBySteeringAlone()
    {
        StageProgram.Prepare(StageList.All.First(s => s.Stage.Name == "landscape"), []);
        Camera.Main!.Enabled = false;
        var lorry = Objects.Find<LorryDriver>()!;
        var (farthest, gap, slowest) = (0f, 0f, float.MaxValue);
        // Over the end of the road, where it is put back to the start in full motion, and on.
        for (var isBack = false; !isBack || lorry.Place.Z < Land.Start + 60;)
        {
            Loop.Step();
            isBack |= lorry.Place.Z < 0;
            farthest = MathF.Max(farthest, MathF.Abs(lorry.OffLane));
            gap = MathF.Max(gap, lorry.Truck.trailer.Joint!.Gap);
            slowest = MathF.Min(slowest, lorry.Truck.SpeedKPH);
            Assert.True(slowest > 30 && farthest < 0.6f && gap < 0.05f, $"at {lorry.Place}: {farthest} m beside its lane, {gap} m between the coupling points, {slowest} km/h");
        }
    }
}
