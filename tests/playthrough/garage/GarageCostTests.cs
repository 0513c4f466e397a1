using System.Diagnostics;
using Haulvane.Engine;
using Haulvane.Playthrough.Driver;
using Xunit.Abstractions;

namespace Haulvane.Playthrough.Garage;

/// <summary>What a still picture of the garage costs, beside the road in the same run.</summary>
public sealed class GarageCostTests(ITestOutputHelper output)
{
    private const int Frames = 90;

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
        Assert.True(garage < road * 1.1 || !driver.HasWindow, $"A frame takes {garage:F1} ms in the garage and {road:F1} ms on the road.");
        Assert.True(garbage < 500, $"A still frame of the garage makes {garbage} bytes of garbage.");
    }

    /// <summary>Processor milliseconds of all threads, and bytes, of the median and average frame.</summary>
    private static (double Milliseconds, long Bytes) Measure()
    {
        var process = Process.GetCurrentProcess();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var start = process.TotalProcessorTime;
        for (var i = 0; i < Frames; i++) Loop.Step(1 / 30f);
        process.Refresh();
        return ((process.TotalProcessorTime - start).TotalMilliseconds / Frames, (GC.GetAllocatedBytesForCurrentThread() - bytes) / Frames);
    }
}
