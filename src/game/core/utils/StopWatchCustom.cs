using System.Collections.Concurrent;
using System.Diagnostics;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Tells the log how long something took. Both ends may lie in different classes and threads.</summary>
public static class StopWatchCustom
{
    private static readonly ConcurrentDictionary<string, long> began = new();

    /// <summary>A task that runs already goes on.</summary>
    public static void StartNew(string taskName) => began.TryAdd(taskName, Stopwatch.GetTimestamp());

    public static void Stop(string taskName)
    {
        if (began.TryRemove(taskName, out var start)) PlatformLog.Info($"Task: {taskName} , Time: {Stopwatch.GetElapsedTime(start)}");
    }
}
