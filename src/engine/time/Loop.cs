namespace Haulvane.Engine;

/// <summary>One frame after the other. The window's loop calls <see cref="Step"/>; tests call it by hand, at full speed.</summary>
public static class Loop
{
    private static readonly CallbackList
        fixedList = new(Callbacks.Fixed, static c => c.OnFixed()),
        frameList = new(Callbacks.Frame, static c => c.OnFrame()),
        lateList = new(Callbacks.Late, static c => c.OnLate());
    private static readonly List<Component> starts = [], startsNow = [], noticed = [];

    /// <summary>Parts of the engine that take part in each frame hook in here, in the order of a frame.</summary>
    internal static event Action? Window, Input, Physics, Animations, Layout, Drawing, FrameEnd;

    /// <summary>Several times in each frame, between its phases and the passes of drawing: for what must not wait for the end of a slow one.</summary>
    internal static event Action? Between;

    /// <summary>Around the fixed steps of a frame: before the first one, and in every frame after the last.</summary>
    internal static event Action? StepsBegin, StepsEnd;

    /// <summary>Runs one frame that took that many seconds.</summary>
    public static void Step(float seconds = 1f / 30)
    {
        MainContext.Enter();
        // Who subscribes from here on is first called in the next frame.
        Frames.UpdateList.Open();
        Frames.LateList.Open();
        using (FrameProfile.In(FramePart.Window)) Guard.Raise(Window);
        Time.Advance(seconds);
        Clocks.Advance();
        InputState.Advance();
        Guard.Raise(Input);
        RunStarts();
        RunFixedSteps();
        RunStarts();
        MainContext.Drain();
        TellBetween();
        frameList.Run();
        TellBetween();
        using (FrameProfile.In(FramePart.Scripts, "observers")) Frames.UpdateList.Run();
        using (FrameProfile.In(FramePart.Routines, "timers")) Clocks.Fire();
        using (FrameProfile.In(FramePart.Routines, "routines")) Routines.RunFrame();
        Guard.Raise(Animations);
        TellBetween();
        lateList.Run();
        Frames.LateList.Run();
        Lifecycle.Sweep();
        TellBetween();
        using (FrameProfile.In(FramePart.Layout)) Guard.Raise(Layout);
        TellBetween();
        Guard.Raise(Drawing);
        Routines.RunEndOfFrame();
        Lifecycle.Sweep();
        Guard.Raise(FrameEnd);
    }

    /// <summary>Steps until the condition holds; false when it did not in that many frames.</summary>
    public static bool StepUntil(Func<bool> condition, int frames = 600, float seconds = 1f / 30)
    {
        for (var i = 0; i < frames; i++)
        {
            if (condition()) return true;
            Step(seconds);
        }
        return condition();
    }

    internal static void Register(Component c)
    {
        if (!c.HasStarted && (c.Wants & Callbacks.Start) != 0) starts.Add(c);
        fixedList.Add(c);
        frameList.Add(c);
        lateList.Add(c);
        if ((c.Wants & (Callbacks.Focus | Callbacks.Quit)) != 0) noticed.Add(c);
    }

    internal static void Unregister(Component c)
    {
        fixedList.Remove(c);
        frameList.Remove(c);
        lateList.Remove(c);
        if ((c.Wants & (Callbacks.Focus | Callbacks.Quit)) != 0) noticed.Remove(c);
    }

    internal static void TellBetween() => Between?.Invoke();

    internal static void TellFocus(bool focused) => Tell(c => c.OnFocus(focused));

    internal static void TellQuit() => Tell(static c => c.OnQuit());

    internal static void Reset()
    {
        fixedList.Clear(); frameList.Clear(); lateList.Clear();
        starts.Clear(); startsNow.Clear(); noticed.Clear();
    }

    private static void Tell(Action<Component> notice)
    {
        var listeners = noticed.ToArray();
        Array.Sort(listeners, CallbackList.ByOrderAndAge);
        foreach (var c in listeners) if (c.IsRunning) Guard.Run(c, notice, c);
    }

    private static void RunFixedSteps()
    {
        for (var first = true; Time.TakeFixedStep(); first = false)
        {
            Frames.FixedList.Open();
            if (first) Guard.Raise(StepsBegin);
            fixedList.Run();
            using (FrameProfile.In(FramePart.Physics)) Guard.Raise(Physics);
            Frames.FixedList.Run();
            Routines.RunFixed();
            TellBetween();
        }
        Guard.Raise(StepsEnd);
    }

    private static void RunStarts()
    {
        if (starts.Count == 0) return;
        startsNow.AddRange(starts);
        starts.Clear();
        startsNow.Sort(CallbackList.ByOrderAndAge);
        foreach (var c in startsNow)
        {
            if (c.HasStarted || c.Doomed || !c.IsRunning) continue;
            c.HasStarted = true;
            using var part = FrameProfile.In(FramePart.Waking, FrameProfile.IsOn ? c.GetType().Name : null);
            Guard.Run(c, static x => x.OnStart(), c);
        }
        startsNow.Clear();
    }
}
