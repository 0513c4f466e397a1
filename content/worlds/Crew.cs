namespace Haulvane.Content;

/// <summary>Shares work among threads of its own. A world is worked out while all others wait for it, and their threads are not free to help.</summary>
internal static class Crew
{
    public static void For(int count, Action<int> work)
    {
        var next = -1;
        Exception? failure = null;
        var threads = new Thread[Math.Min(count, Environment.ProcessorCount)];
        for (var i = 0; i < threads.Length; i++)
        {
            threads[i] = new Thread(() =>
            {
                try
                {
                    for (int at; (at = Interlocked.Increment(ref next)) < count && failure == null;) work(at);
                }
                catch (Exception e) { failure = e; }
            })
            { IsBackground = true };
            threads[i].Start();
        }
        foreach (var thread in threads) thread.Join();
        if (failure != null) throw new InvalidOperationException(failure.Message, failure);
    }
}
