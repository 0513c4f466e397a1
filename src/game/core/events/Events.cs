using System.Reflection;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Base of every record raised on <see cref="Events"/>.</summary>
public abstract class GameEvent;

public delegate void EventDelegate<in T>(T e) where T : GameEvent;

/// <summary>
/// The process-wide typed event bus. Listeners hear records of exactly their type, at once and in order of registration.
/// A listener is known by its object and method: register methods, not closures.
/// </summary>
public sealed class Events
{
    private static Events? instanceInternal;
    private readonly Dictionary<Type, Listener[]> delegates = [];

    static Events() => Services.OnReset(Reset);

    public static Events instance => instanceInternal ??= new Events();

    public void AddListener<T>(EventDelegate<T> listener) where T : GameEvent
    {
        var known = delegates.GetValueOrDefault(typeof(T), []);
        var added = new Listener(listener.Target, listener.Method, e => listener((T)e));
        if (!Array.Exists(known, added.Is)) delegates[typeof(T)] = [.. known, added];
    }

    public void RemoveListener<T>(EventDelegate<T> listener) where T : GameEvent
    {
        if (!delegates.TryGetValue(typeof(T), out var known)) return;
        var left = Array.FindAll(known, l => !l.Is(listener.Target, listener.Method));
        if (left.Length == 0) delegates.Remove(typeof(T)); else delegates[typeof(T)] = left;
    }

    /// <summary>Walks the listeners as they stood at the call. One that fails ends the dispatch and the failure reaches the raiser.</summary>
    public void Raise(GameEvent e)
    {
        ArgumentNullException.ThrowIfNull(e);
        if (!delegates.TryGetValue(e.GetType(), out var listeners)) return;
        foreach (var listener in listeners) listener.Call(e);
    }

    /// <summary>How many listeners stand for a record type; a growing number is a leak.</summary>
    public int Count(Type type) => delegates.GetValueOrDefault(type, []).Length;

    internal static void Reset() => instanceInternal = null;

    private sealed record Listener(object? Target, MethodInfo Method, Action<GameEvent> Call)
    {
        public bool Is(Listener other) => Is(other.Target, other.Method);
        public bool Is(object? target, MethodInfo method) => ReferenceEquals(Target, target) && Method == method;
    }
}
