/*
 * Measures frame times on a drive between two places, with the game drawn and the truck steered
 * along the road by a Journey. Run reads the arguments, starts the game in the right world, logs
 * the first seconds separately, and then hands the journey to Drive or to InterfaceMeter. Frames
 * are counted at 30 to the second of game time, so durations here are game time and not the time
 * the machine took.
 */
using System.Diagnostics;
using System.Globalization;
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Stages;

namespace Haulvane.Playthrough.Road;

/// <summary>Drives the real truck through the real worlds and tells what the frames cost.</summary>
public static class DriveMeter
{
    private const float TopSpeed = 90, FirstSeconds = 6;

    /// <param name="args">"world" and a world's name for the longest way through it, or seconds or "interface", from where, to where.</param>
    public static int Run(string[] args)
    {
        var whole = args.ElementAtOrDefault(0) == "world";
        var interfaceAlone = args.ElementAtOrDefault(0) == "interface";
        // A whole world gets 1200 s, which is 36000 frames, and the interface 60 s. Otherwise the
        // first argument must be a number with a decimal point, and 40 stands in if there is none.
        var seconds = whole ? 1200 : interfaceAlone ? 60 : float.Parse(args.ElementAtOrDefault(0) ?? "40", CultureInfo.InvariantCulture);
        var world = whole
            ? WorldStages.Plans.First(plan => plan.Name.Equals(args.ElementAtOrDefault(1) ?? "Switzerland", StringComparison.OrdinalIgnoreCase))
            : WorldStages.Plans.First(plan => plan.Places.Any(place => place.Name == (args.ElementAtOrDefault(1) ?? "Altmoos")));
        var (from, to) = whole ? Ends(world) : (args.ElementAtOrDefault(1) ?? "Altmoos", args.ElementAtOrDefault(2) ?? "Brunnfeld");
        using var driver = new InputDriver().StartGame(world: world.Name);
        InputDriver.DrawsEvery = 1;
        // Without a window the run ends with code 1, except for a whole world, which is driven all
        // the same.
        if (!driver.HasWindow && !whole) return 1;
        Journey.WaitForTruck(driver);
        if (!interfaceAlone) SetOff();
        var journey = new Journey(driver, from, to, TopSpeed);
        Say($"From {from} to {to}: {journey.Road.Left:F0} m");
        if (interfaceAlone) InterfaceMeter.Run(journey, seconds);
        else Drive(journey, seconds);
        driver.Picture("measured drive");
        return 0;
    }

    /// <summary>The two places that lie farthest from each other along the roads.</summary>
    private static (string, string) Ends(WorldPlan world) =>
        (from a in world.Places from b in world.Places orderby world.Distance(a.Name, b.Name) descending select (a.Name, b.Name)).First();

    /// <summary>Right after the loading screen much happens for the first time.</summary>
    private static void SetOff()
    {
        // These 180 frames have a log of their own, which keeps the cost of the start out of the
        // figures of the drive.
        Say($"The first {FirstSeconds} s on the road:");
        SyntheticInput.Down(Key.W);
        var frames = new FrameLog();
        while (frames.Count < FirstSeconds * 30) frames.Step();
        SyntheticInput.Up(Key.W);
        frames.Tell();
    }

    /// <summary>
    /// Ends when the time is up or less than 8 m of the way are left, whichever comes first.
    /// </summary>
    private static void Drive(Journey journey, float seconds)
    {
        var frames = new FrameLog();
        // Gap and height start at 300 and 1 and can only fall, so the report never names more than
        // these, even if the real values stayed higher.
        var (fastest, gap, lowest, start) = (0f, 300f, 1f, journey.Road.Left);
        while (frames.Count < seconds * 30 && journey.Road.Left > 8)
        {
            frames.Step();
            journey.Road.Step();
            (fastest, gap, lowest) = (MathF.Max(fastest, journey.Truck.SpeedKPH), MathF.Min(gap, journey.NearestGap), MathF.Min(lowest, journey.AboveGround));
            // 900 frames are 30 s of the drive.
            if (frames.Count % 900 == 0) Say($"{frames.Count / 30,6} s: {start - journey.Road.Left:F0} m, {Memory()}");
        }
        journey.Road.LetGo();
        Say($"{start - journey.Road.Left:F0} m in {frames.Count / 30f:F0} s, up to {fastest:F0} km/h, {journey.Road.Farthest:F1} m off the line at {journey.Road.FarthestAt:F0}; all cells within {gap:F0} m were there; never lower than {lowest:F2} m above the ground; {Memory()}");
        frames.Tell();
    }

    /// <summary>
    /// Shifting by 20 bits turns bytes into whole megabytes, rounded down.
    /// </summary>
    private static string Memory() =>
        string.Create(CultureInfo.InvariantCulture, $"{GC.GetTotalMemory(false) >> 20} MB of objects, {Process.GetCurrentProcess().WorkingSet64 >> 20} MB in all");

    private static void Say(FormattableString text) => Console.WriteLine(FormattableString.Invariant(text));
}
