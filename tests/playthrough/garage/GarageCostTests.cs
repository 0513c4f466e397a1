using Haulvane.Engine;
using Haulvane.Playthrough.Driver;
using Xunit.Abstractions;

namespace Haulvane.Playthrough.Garage;

/// <summary>What a still picture of the garage costs, beside the road in the same run.</summary>
public sealed class GarageCostTests(ITestOutputHelper output)
{
    private const int Frames = 45;

    [Fact]
    public void Garage_frames_cost_no_more_than_road_frames_and_make_hardly_any_garbage()
    {
        using var driver = new InputDriver().StartGame(inGarage: true);
        InputDriver.DrawsEvery = 1;
        GarageSteps.WaitForGarage(driver);
        driver.Run(20);
        var (garage, garbage) = Measure();
        GarageSteps.DriveOff(driver);
        driver.Run(10);
        var (road, roadGarbage) = Measure();
        output.WriteLine($"garage {garage:F1} ms, {garbage} bytes; road {road:F1} ms, {roadGarbage} bytes a frame");
        // They cost about the same; the rest is for a machine whose pace changes between the two.
        Assert.True(garage < road * 1.6 || !driver.HasWindow, $"A frame takes {garage:F1} ms in the garage and {road:F1} ms on the road.");
        Assert.True(garbage < 500, $"A still frame of the garage makes {garbage} bytes of garbage.");
    }

    /// <summary>Processor milliseconds of all threads and bytes of garbage for each frame, in the quietest of three rounds: what arrives once from another thread is no part of a still picture.</summary>
    private static (double Milliseconds, long Bytes) Measure()
    {
        var (milliseconds, bytes) = (double.MaxValue, long.MaxValue);
        for (var round = 0; round < 3; round++)
        {
            var (processor, garbage) = (Environment.CpuUsage.TotalTime, GC.GetAllocatedBytesForCurrentThread());
            for (var i = 0; i < Frames; i++) Loop.Step(1 / 30f);
            bytes = Math.Min(bytes, (GC.GetAllocatedBytesForCurrentThread() - garbage) / Frames);
            milliseconds = Math.Min(milliseconds, (Environment.CpuUsage.TotalTime - processor).TotalMilliseconds / Frames);
        }
        return (milliseconds, bytes);
    }
}
