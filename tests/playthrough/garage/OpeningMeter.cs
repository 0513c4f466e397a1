/*
 * Measures how much work the first opening of each screen puts on the main thread and prints the
 * slowest frames. Run goes through garage and road in one session, and Watch records 90 frames
 * around each opening and compares them with their own median. The order counts, because a screen
 * opened earlier is no longer new, and each step needs the previous screen to be closed or to lead
 * on to the next. Run returns 1 if there is no window to draw in, otherwise 0.
 */
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Haulvane.Engine;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Road;
using Haulvane.Playthrough.Screens;

namespace Haulvane.Playthrough.Garage;

/// <summary>Opens every screen for the first time and tells what its slowest frames were busy with, beside the usual frame.</summary>
public static class OpeningMeter
{
    /// <summary>
    /// ThreadClock is the number by which Linux knows the processor clock of the calling thread.
    /// Noticed is in milliseconds above the median, and Told limits the lines printed for each
    /// screen.
    /// </summary>
    private const int ThreadClock = 3, Frames = 90, Noticed = 15, Told = 3;

    public static int Run()
    {
        using var driver = new InputDriver().StartGame(inGarage: true);
        InputDriver.DrawsEvery = 1;
        if (!driver.HasWindow) return 1;
        GarageSteps.WaitForGarage(driver);
        driver.Run(3);
        // With nothing to do, this gives the cost of the plain scene to hold the openings against.
        Watch("the garage", () => { });
        Visit("world selection", "Start_Button");
        Open("shop", "Menu/Shop");
        Open("trailers", "Tabs/shop.trailers");
        driver.Click("ShopObject/Bottom/Line/Back");
        Open("styling", "Menu/Garage");
        Open("colours", "Categories/Strip/List/View/List/Slot_6");
        driver.Click("ImprovementsObject/Bottom/Line/Back");
        Open("upgrades", "Tabs/shop.upgrades");
        driver.Click("ImprovementsObject/Bottom/Line/Back");
        foreach (var key in new[] { "settings", "gift", "licence", "news" }) Visit(key, "ItemsScaler/" + key);
        Visit("bank", "Money/Add");
        Watch("profile", UIHooks.OpenProfile!);
        Leave();
        Watch("supplies", () => UIHooks.ShowInventory!(1));
        Leave();
        GarageSteps.DriveOff(driver);
        InputDriver.DrawsEvery = 1;
        driver.Run(3);
        Watch("the road", () => { });
        Watch("journal", Samples.Of("Journal")!);
        Leave();
        Visit("map", "Minimap/Map");
        Open("garage from the road", "garage");
        return 0;

        void Visit(string what, string key)
        {
            Open(what, key);
            Leave();
        }

        void Leave()
        {
            driver.Press(Key.Escape);
            driver.Run(1);
        }

        void Open(string what, string key)
        {
            // Pointing and a short run come before the measurement, so that finding the button and
            // its hover effect aren't counted as part of the opening.
            driver.PointAt(key);
            driver.Run(0.3f);
            Watch(what, () => SyntheticInput.ButtonDown(), () => SyntheticInput.ButtonUp());
        }
    }

    private static void Watch(string what, params Action[] steps)
    {
        List<(double Wall, double Own, string Busy)> frames = [];
        for (var i = 0; i < Frames; i++)
        {
            // Steps run on even frames: the press on frame 0 and the release on frame 2, so the
            // game sees the button down for two frames.
            if (i % 2 == 0 && i / 2 < steps.Length) steps[i / 2]();
            var before = OwnMilliseconds();
            var wall = FrameLog.Measure(out var busy);
            frames.Add((wall, OwnMilliseconds() - before, busy));
        }
        // The median, at place 45 of 90 sorted values, which a few slow frames hardly move. With a
        // usual frame of 8 ms, only those above 23 ms are told.
        var usual = frames.Select(f => f.Own).Order().ElementAt(Frames / 2);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{what}: usual frame {usual:F0} ms of work, {frames.Select(f => f.Wall).Order().ElementAt(Frames / 2):F0} ms in all"));
        foreach (var (wall, own, busy) in frames.Where(f => f.Own > usual + Noticed).OrderByDescending(f => f.Own).Take(Told))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"    {own:F0} ms of work, {wall:F0} in all:{busy}"));
    }

    /// <summary>Processor time of this thread alone: a busy machine doesn't lengthen it.</summary>
    private static double OwnMilliseconds()
    {
        // Elsewhere plain elapsed time stands in, so waiting counts as work there.
        if (!OperatingSystem.IsLinux()) return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
        _ = clock_gettime(ThreadClock, out var time);
        return time.Seconds * 1000.0 + time.Nanoseconds / 1e6;
    }

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, out Moment time);

    /// <summary>
    /// The native call fills this in, so the order and the pointer-sized width of the fields must
    /// stay.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Moment { public nint Seconds, Nanoseconds; }
}
