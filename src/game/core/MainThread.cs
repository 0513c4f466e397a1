using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>The one door back to the main thread, where all game code and scene objects live.</summary>
public sealed class MainThread : Component
{
    private readonly InvokePump _pump = new();

    /// <summary>The start-up touches it first, on the main thread; from then on any thread may post.</summary>
    public static MainThread singleton => Persistent<MainThread>.Get;

    public static InvokePump Pump => singleton._pump;

    /// <summary>What is posted in one frame runs in the next, before anything else does.</summary>
    protected override int Order => int.MinValue;

    /// <summary>Posts an action from any thread.</summary>
    public static void Call(Action action) => Pump.BeginInvoke(action);

    public static void Call<T>(Action<T> func, T obj) => Call(() => func(obj));

    protected override void OnFrame() => _pump.Update();

    protected override void OnFocus(bool focused) => UI.OpenURL.FocusChanged(focused);
}
