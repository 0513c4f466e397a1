namespace Haulvane.Game.Core;

/// <summary>The one door back to the main thread, where all game code and scene objects live.</summary>
public static class MainThread
{
    /// <summary>Belongs to the thread that touches it first: the main thread does so at start-up.</summary>
    public static InvokePump Pump { get; private set; } = new();

    /// <summary>Posts an action from any thread; it runs on the main thread in the next frame.</summary>
    public static void Call(Action action) => Pump.BeginInvoke(action);

    /// <summary>Runs what was posted so far: once per frame, before anything else updates.</summary>
    public static void Update() => Pump.Update();

    /// <summary>Drops what is pending and makes the calling thread the main thread.</summary>
    internal static void Reset() => Pump = new InvokePump();
}
