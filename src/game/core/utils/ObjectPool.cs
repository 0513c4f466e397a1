using System.Collections;

namespace Haulvane.Game.Core;

public abstract class ObjectPool
{
    protected abstract ICollection collection { get; }

    public override string ToString() => $"ObjectPool {collection.GetType().Name}: {collection.Count}";
}

/// <summary>
/// Objects to be used again, in the order of their release. They come back as they were: whoever takes one clears it.
/// <see cref="Get"/> and <see cref="Release"/> may be called from any thread, the marks belong to one.
/// </summary>
public sealed class ObjectPool<T> : ObjectPool where T : class, new()
{
    private readonly Queue<T> queue = new();
    private readonly Lock _lock = new();

    /// <summary>In use, but free to be taken away; the latest mark first.</summary>
    private readonly LinkedList<T> free_ = new();
    private int maxAmount_ = int.MaxValue;

    protected override ICollection collection => queue;

    public T Get()
    {
        lock (_lock)
        {
            if (queue.TryDequeue(out var released)) return released;
            if (free_.Count < maxAmount_ || free_.Last is not { } oldest) return new T();
            free_.Remove(oldest);
            free_.AddFirst(oldest);
            return oldest.Value;
        }
    }

    public void Release(T? obj)
    {
        if (obj == null) return;
        lock (_lock) queue.Enqueue(obj);
        MarkUsed(obj);
    }

    public void MarkFree(T obj) { if (!free_.Contains(obj)) free_.AddFirst(obj); }

    public void MarkUsed(T obj) => free_.Remove(obj);

    /// <summary>From so many marked objects on, the oldest of them is taken instead of a new one.</summary>
    public void SetMaxAmount(int maxAmount)
    {
        if (maxAmount == maxAmount_) return;
        maxAmount_ = maxAmount;
        free_.Clear();
    }

    public void Clear()
    {
        lock (_lock) queue.Clear();
        free_.Clear();
    }
}
