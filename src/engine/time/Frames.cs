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
    private readonly List<IFrameRunnerWorkItem?> items = [], coming = [];
    private long count;

    public override long GetFrameCount() => count;

    /// <summary>From any thread.</summary>
    public override void Register(IFrameRunnerWorkItem callback)
    {
        lock (coming) coming.Add(callback);
    }

    /// <summary>Takes in who has subscribed before this frame.</summary>
    public void Open()
    {
        lock (coming)
        {
            items.AddRange(coming);
            coming.Clear();
        }
    }

    public void Run()
    {
        var holes = false;
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i] is not { } item) continue;
            bool stays;
            try { stays = item.MoveNext(count); }
            catch (Exception e) { PlatformLog.Exception(e); stays = true; }
            if (stays) continue;
            items[i] = null;
            holes = true;
        }
        if (holes) items.RemoveAll(static x => x == null);
        count++;
    }

    public void Clear()
    {
        lock (coming) coming.Clear();
        items.Clear();
    }
}
