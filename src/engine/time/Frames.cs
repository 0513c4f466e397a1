using R3;

namespace Haulvane.Engine;

/// <summary>Frame sources for R3: pass one to EveryUpdate, IntervalFrame, TimerFrame, EveryValueChanged.</summary>
public static class Frames
{
    internal static readonly FrameList UpdateList = new(), LateList = new(), FixedList = new();

    /// <summary>After the frame callbacks; the default.</summary>
    public static FrameProvider Update => UpdateList;

    /// <summary>After the late callbacks.</summary>
    public static FrameProvider Late => LateList;

    /// <summary>After each fixed step.</summary>
    public static FrameProvider Fixed => FixedList;
}

/// <summary>One ordered list: observers run in the order of subscription, those made in a frame from the next one on.</summary>
internal sealed class FrameList : FrameProvider
{
    private readonly List<IFrameRunnerWorkItem?> items = [];
    private long count;

    public override long GetFrameCount() => count;

    public override void Register(IFrameRunnerWorkItem callback)
    {
        lock (items) items.Add(callback);
    }

    public void Run()
    {
        var due = items.Count;
        var holes = false;
        for (var i = 0; i < due; i++)
        {
            if (items[i] is not { } item) continue;
            bool stays;
            try { stays = item.MoveNext(count); }
            catch (Exception e) { PlatformLog.Exception(e); stays = true; }
            if (stays) continue;
            items[i] = null;
            holes = true;
        }
        if (holes) lock (items) items.RemoveAll(static x => x == null);
        count++;
    }

    public void Clear() { lock (items) items.Clear(); }
}
