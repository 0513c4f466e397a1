namespace Haulvane.Engine;

/// <summary>One frame after the other. The window's loop calls <see cref="Step"/>; tests call it by hand, at full speed.</summary>
public static class Loop
{
    private static readonly CallbackList fixedList = new(), frameList = new(), lateList = new();
    private static readonly List<Component> starts = [], startsNow = [], noticed = [];

    /// <summary>Parts of the engine that take part in each frame hook in here, in the order of a frame.</summary>
    internal static event Action? Window, Input, Physics, Animations, Layout, Drawing, FrameEnd;

    /// <summary>Around the fixed steps of a frame: before the first one, and in every frame after the last.</summary>
    internal static event Action? StepsBegin, StepsEnd;

    /// <summary>The phase that runs now, for those who must know.</summary>
    internal static bool InFixedStep { get; private set; }

    /// <summary>Runs one frame that took that many seconds.</summary>
    public static void Step(float seconds = 1f / 30)
    {
        MainContext.Enter();
        Window?.Invoke();
        Time.Advance(seconds);
        InputState.Advance();
        Input?.Invoke();
        RunStarts();
        RunFixedSteps();
        RunStarts();
        MainContext.Drain();
        frameList.Run(static c => c.OnFrame());
        Frames.UpdateList.Run();
        Clocks.Advance();
        Routines.RunFrame();
        Animations?.Invoke();
        lateList.Run(static c => c.OnLate());
        Frames.LateList.Run();
        Lifecycle.Sweep();
        Layout?.Invoke();
        Drawing?.Invoke();
        Routines.RunEndOfFrame();
        Lifecycle.Sweep();
        FrameEnd?.Invoke();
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
        if (c.Wants.HasFlag(Callbacks.Start) && !c.HasStarted) starts.Add(c);
        if (c.Wants.HasFlag(Callbacks.Fixed)) fixedList.Add(c);
        if (c.Wants.HasFlag(Callbacks.Frame)) frameList.Add(c);
        if (c.Wants.HasFlag(Callbacks.Late)) lateList.Add(c);
        if ((c.Wants & (Callbacks.Focus | Callbacks.Quit)) != 0) noticed.Add(c);
    }

    internal static void Unregister(Component c)
    {
        if (c.Wants.HasFlag(Callbacks.Fixed)) fixedList.Remove(c);
        if (c.Wants.HasFlag(Callbacks.Frame)) frameList.Remove(c);
        if (c.Wants.HasFlag(Callbacks.Late)) lateList.Remove(c);
        if ((c.Wants & (Callbacks.Focus | Callbacks.Quit)) != 0) noticed.Remove(c);
    }

    internal static void TellFocus(bool focused) { foreach (var c in noticed.ToArray()) if (!c.Doomed) Guard.Run(() => c.OnFocus(focused), c); }

    internal static void TellQuit() { foreach (var c in noticed.ToArray()) if (!c.Doomed) Guard.Run(c.OnQuit, c); }

    internal static void Reset()
    {
        fixedList.Clear(); frameList.Clear(); lateList.Clear();
        starts.Clear(); startsNow.Clear(); noticed.Clear();
    }

    private static void RunFixedSteps()
    {
        InFixedStep = true;
        for (var first = true; Time.TakeFixedStep(); first = false)
        {
            if (first) StepsBegin?.Invoke();
            fixedList.Run(static c => c.OnFixed());
            Physics?.Invoke();
            Frames.FixedList.Run();
            Routines.RunFixed();
        }
        StepsEnd?.Invoke();
        InFixedStep = false;
    }

    private static void RunStarts()
    {
        if (starts.Count == 0) return;
        startsNow.AddRange(starts);
        starts.Clear();
        startsNow.Sort(static (a, b) => a.OrderNow != b.OrderNow ? a.OrderNow.CompareTo(b.OrderNow) : a.Id.CompareTo(b.Id));
        foreach (var c in startsNow)
        {
            if (c.HasStarted || c.Doomed || !c.IsRunning) continue;
            c.HasStarted = true;
            Guard.Run(c.OnStart, c);
        }
        startsNow.Clear();
    }
}

/// <summary>Components by order and age. What is added while the list runs waits for the next run.</summary>
internal sealed class CallbackList
{
    private readonly List<Component?> items = [];
    private readonly List<Component> added = [];
    private bool running, holes;

    public void Add(Component c)
    {
        if (running) added.Add(c); else Insert(c);
    }

    public void Remove(Component c)
    {
        if (added.Remove(c)) return;
        var i = items.IndexOf(c);
        if (i < 0) return;
        if (running) { items[i] = null; holes = true; } else items.RemoveAt(i);
    }

    public void Run(Action<Component> call)
    {
        running = true;
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i] is not { } c || c.Wants.HasFlag(Callbacks.Start) && !c.HasStarted) continue;
            try { call(c); }
            catch (Exception e) { PlatformLog.Exception(e, c.Name); }
        }
        running = false;
        if (holes) { items.RemoveAll(static c => c == null); holes = false; }
        foreach (var c in added) Insert(c);
        added.Clear();
    }

    public void Clear() { items.Clear(); added.Clear(); }

    private void Insert(Component c)
    {
        var i = items.Count;
        while (i > 0 && Later(items[i - 1]!, c)) i--;
        items.Insert(i, c);
    }

    private static bool Later(Component a, Component b) => a.OrderNow != b.OrderNow ? a.OrderNow > b.OrderNow : a.Id > b.Id;
}
