using System.Collections;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.World;

/// <summary>One model with all instances that were made of it.</summary>
public sealed class CachedObjectGroup(string path, Transform defaultParent)
{
    private readonly List<CachedObject> _loadedObjects = [];
    private AssetBundleAssetRequest? _assetRequest;
    private SceneObject? _loadedModel;

    /// <summary>Loading has ended, well or not.</summary>
    public bool IsInitialize { get; private set; }

    internal bool IsCleared { get; private set; }

    /// <summary>How many still wait for the model.</summary>
    internal int Waiting { get; set; }

    public IEnumerator Initialize()
    {
        var loader = new AssetBundleObjectLoader(path);
        yield return loader.LoadAssetAsync<SceneObject>();
        if (IsCleared) { loader.Request.Unload(); yield break; }
        _assetRequest = loader.Request;
        _loadedModel = loader.Request.GetObject<SceneObject>();
        if (_loadedModel == null) Log.Error($"Model \"{path}\" can't be loaded.");
        IsInitialize = true;
    }

    /// <summary>An idle instance or a new one; null when there is no model. The caller takes it to where it is shown.</summary>
    public CachedObject? GetCachedObject(long time)
    {
        if (_loadedModel == null) return null;
        var found = _loadedObjects.Find(static o => o.Time >= 0 && o.Object.Exists());
        if (found == null)
        {
            found = new(Objects.Clone(_loadedModel, defaultParent));
            found.Object.Name = _loadedModel.Name;
            _loadedObjects.Add(found);
        }
        found.Time = -1;
        found.Object.SetActive(true);
        return found;
    }

    public void ReturnCachedObject(CachedObject cachedObject, long time)
    {
        cachedObject.Time = time;
        if (IsCleared || !cachedObject.Object.Exists()) return;
        cachedObject.Object.SetActive(false);
        cachedObject.Object.Transform.SetParent(defaultParent, keepWorld: false);
    }

    /// <summary>Nobody waits for it, and its last instance has been idle for that long.</summary>
    public bool CanClear(long time, long delta)
    {
        if (!IsInitialize || Waiting > 0) return false;
        _loadedObjects.RemoveAll(static o => !o.Object.Exists());
        return _loadedObjects.TrueForAll(o => o.Time >= 0 && time - o.Time >= delta);
    }

    public void Clear()
    {
        (IsCleared, IsInitialize) = (true, false);
        foreach (var o in _loadedObjects) Objects.Destroy(o.Object);
        _loadedObjects.Clear();
        _assetRequest?.Unload();
        (_assetRequest, _loadedModel) = (null, null);
    }
}

public sealed class CachedObject(SceneObject o)
{
    /// <summary>When it was given back; -1 while it is shown.</summary>
    public long Time { get; internal set; } = -1;

    public SceneObject Object { get; } = o;
}

/// <summary>What the place that shows a model holds.</summary>
public sealed class CachedObjectRequest(string path)
{
    private CachedObjectGroup? group;

    public CachedObject? Object { get; private set; }

    /// <summary>To be waited for before <see cref="Load"/>.</summary>
    public IEnumerator Initialize() => SimpleCache.InitializeCachedObjectGroupAsync(path);

    public void Load()
    {
        group = SimpleCache.GetCachedObjectGroup(path);
        Object = group?.GetCachedObject(SimpleCache.Time);
    }

    public void Unload()
    {
        if (Object == null) return;
        group!.ReturnCachedObject(Object, SimpleCache.Time);
        Object = null;
    }
}
