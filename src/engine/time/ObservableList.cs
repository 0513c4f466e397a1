/*
 * Wraps a list and tells its subscribers of each change after making it, so they already see the
 * new Count and indices.
 */
using System.Collections;
using R3;

namespace Haulvane.Engine;

/// <summary>A list that tells, inside the call, what comes and goes.</summary>
public sealed class ObservableList<T> : IReadOnlyList<T>
{
    private readonly List<T> items = [];
    private readonly Subject<T> added = new(), removed = new();

    public Observable<T> Added => added;
    public Observable<T> Removed => removed;
    public int Count => items.Count;
    public T this[int index] => items[index];

    public void Add(T item)
    {
        items.Add(item);
        added.OnNext(item);
    }

    public bool Remove(T item)
    {
        // Takes the first equal item; when there is none, nothing is told.
        var i = items.IndexOf(item);
        if (i < 0) return false;
        RemoveAt(i);
        return true;
    }

    public void RemoveAt(int index)
    {
        // Read before the removal, since subscribers get the item itself.
        var item = items[index];
        items.RemoveAt(index);
        removed.OnNext(item);
    }

    /// <summary>Last ones first.</summary>
    public void Clear() { while (items.Count > 0) RemoveAt(items.Count - 1); }

    /// <summary>
    /// Adding or removing inside a foreach, even from a subscriber, makes the enumerator throw at
    /// its next step.
    /// </summary>
    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => items.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => items.GetEnumerator();
}
