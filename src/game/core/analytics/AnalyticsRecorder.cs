using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>The events of this process, for whoever studies how the game is played. They stay in memory, and on this machine.</summary>
public static class AnalyticsRecorder
{
    private const int Most = 1000;
    private static readonly Queue<RecordedEvent> events = new();

    static AnalyticsRecorder() => Services.OnReset(events.Clear);

    /// <summary>Oldest first; of very many, the latest.</summary>
    public static IReadOnlyCollection<RecordedEvent> Events => events;

    public static void Record(string name, IReadOnlyDictionary<string, string> values)
    {
        if (events.Count == Most) events.Dequeue();
        events.Enqueue(new(name, values));
    }
}

public sealed record RecordedEvent(string Name, IReadOnlyDictionary<string, string> Values);
