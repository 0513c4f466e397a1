namespace Haulvane.Engine;

/// <summary>
/// Components by order and age. What is added while the list runs waits for the next run; what is switched off is passed over at once and
/// taken out before the next run.
/// </summary>
internal sealed class CallbackList(Callbacks kind, Action<Component> call)
{
    private readonly List<Component> items = [];
    private bool unsorted, stale;

    public void Add(Component c)
    {
        if ((c.Wants & kind) == 0 || (c.Listed & kind) != 0) return;
        c.Listed |= kind;
        if (items.Count > 0 && ByOrderAndAge(items[^1], c) > 0) unsorted = true;
        items.Add(c);
    }

    public void Remove(Component c) => stale |= (c.Listed & kind) != 0;

    public void Run()
    {
        if (stale) { items.RemoveAll(TakeOut); stale = false; }
        if (unsorted) { items.Sort(ByOrderAndAge); unsorted = false; }
        for (int i = 0, due = items.Count; i < due && i < items.Count; i++)
        {
            var c = items[i];
            if (!c.IsRunning || !c.HasStarted && (c.Wants & Callbacks.Start) != 0) continue;
            using var part = FrameProfile.In(kind == Callbacks.Fixed ? FramePart.Steps : FramePart.Scripts, FrameProfile.IsOn ? c.GetType().Name : null);
            try { call(c); }
            catch (Exception e) { PlatformLog.Exception(e, c.Name); }
        }
    }

    public void Clear()
    {
        foreach (var c in items) c.Listed &= ~kind;
        items.Clear();
    }

    public static int ByOrderAndAge(Component a, Component b) => a.OrderNow != b.OrderNow ? a.OrderNow.CompareTo(b.OrderNow) : a.Id.CompareTo(b.Id);

    private bool TakeOut(Component c)
    {
        if (c.IsRunning) return false;
        c.Listed &= ~kind;
        return true;
    }
}
