using System.Collections;
using Haulvane.Engine;
using R3;

namespace Haulvane.Game.World;

/// <summary>
/// Keeps models and their instances for as long as they are shown, and half a minute beyond: what comes back into view costs no load.
/// </summary>
public static class SimpleCache
{
    private const int TIME_INTERVAL = 5000, CLEAR_INTERVAL = 30000;
    private static readonly Dictionary<string, CachedObjectGroup> _cache = [];
    private static readonly List<string> _keysToClear = [];
    private static SceneObject? _defaultParent;
    private static IDisposable? _disposables;

    static SimpleCache() => Services.OnReset(Clear);

    /// <summary>Milliseconds; it stands still while the game does.</summary>
    public static long Time { get; private set; }

    public static void Initialize()
    {
        if (_defaultParent.Exists()) return;
        _defaultParent = new SceneObject("SimpleCache");
        Objects.Keep(_defaultParent);

        // So nothing below wakes before it stands where it is shown.
        _defaultParent.SetActive(false);
        Time = 0;
        _disposables?.Dispose();
        _disposables = Observable.Interval(TimeSpan.FromMilliseconds(TIME_INTERVAL)).Subscribe(static _ => Sweep());
    }

    public static void Clear()
    {
        _disposables?.Dispose();
        _disposables = null;
        Objects.DestroyNow(_defaultParent);
        _defaultParent = null;
        foreach (var group in _cache.Values) group.Clear();
        _cache.Clear();
    }

    /// <summary>Waits until the model of that path is there, or has turned out to be missing.</summary>
    public static IEnumerator InitializeCachedObjectGroupAsync(string path)
    {
        if (!_defaultParent.Exists()) yield break;
        if (GetCachedObjectGroup(path) is not { } group)
        {
            _cache[path] = group = new(path, _defaultParent.Transform);

            // On its own: whoever asked first may give up while others still wait.
            Routines.Start(group.Initialize());
        }
        group.Waiting++;
        try
        {
            while (group is { IsInitialize: false, IsCleared: false }) yield return null;
        }
        finally { group.Waiting--; }
    }

    public static CachedObjectGroup? GetCachedObjectGroup(string path) => _cache.GetValueOrDefault(path);

    private static void Sweep()
    {
        Time += TIME_INTERVAL;
        foreach (var (path, group) in _cache)
            if (group.CanClear(Time, CLEAR_INTERVAL)) _keysToClear.Add(path);
        foreach (var path in _keysToClear)
        {
            _cache[path].Clear();
            _cache.Remove(path);
        }
        _keysToClear.Clear();
    }
}
