namespace Haulvane.Engine;

/// <summary>Every process-wide service hooks its clearing in here, so that a test can start the game twice.</summary>
public static class Services
{
    private static readonly List<Action> resets = [];

    static Services() => Ending.Watch();

    /// <summary>Called once by each service that keeps something for the whole process.</summary>
    public static void OnReset(Action reset) { lock (resets) resets.Add(reset); }

    /// <summary>As if the process had just started.</summary>
    public static void ResetAll()
    {
        // Whatever still lives ends as it would at the end of the process, and so leaves the lists of all services.
        Scenes.DestroyAll();
        foreach (var reset in resets.ToArray()) Guard.Run(reset);
        Lifecycle.Reset();
        Loop.Reset();
        Routines.Reset();
        Frames.UpdateList.Clear();
        Frames.LateList.Clear();
        Frames.FixedList.Clear();
        Clocks.Reset();
        Scenes.Reset();
        Layers.Reset();
        Time.Reset();
        Screen.Reset();
        Ending.Reset();
        MainContext.Reset();
        PlatformLog.Reset();
        Clocks.Install();
    }
}
