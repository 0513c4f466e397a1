using System.Collections;
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.World;

[Serializable]
public sealed class SceneLodGroupSettings : LodGroupSettings
{
    /// <summary>The nearest first.</summary>
    public SceneLod[] Lods = [];
}

/// <summary>A level whose model stands in a cell.</summary>
[Serializable]
public sealed class SceneLod : BaseLod
{
    /// <summary>The place of the model. Each level has one of its own: whatever is under it goes when the level goes.</summary>
    public SceneObject? Child;

    [NotScene] private CachedObjectRequest? _cachedObjectRequest;

    public override IEnumerator Load()
    {
        if (IsLoaded) yield break;
        IsLoaded = true;
        if (!Child.Exists()) yield break;
        var request = _cachedObjectRequest = new(Path);
        var isReady = false;
        try
        {
            yield return request.Initialize();
            isReady = true;
        }
        finally { IsLoaded = isReady; }
        if (!Child.Exists()) { Unload(); yield break; }
        request.Load();
        if (request.Object?.Object.Transform is not { } model) yield break;
        (model.LocalPosition, model.LocalRotation, model.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        model.SetParent(Child.Transform, keepWorld: false);
    }

    public override void Unload()
    {
        if (!IsLoaded) return;
        IsLoaded = false;
        _cachedObjectRequest?.Unload();
        _cachedObjectRequest = null;
        if (Child.Exists()) Utils.ClearChild(Child.Transform);
    }
}

public static class Utils
{
    public static void ClearChild(Transform transform)
    {
        for (var i = transform.Children.Count - 1; i >= 0; i--) Objects.Destroy(transform.Children[i].Object);
    }

    /// <summary>They are gone before this returns.</summary>
    public static void ClearChildImmediate(Transform transform)
    {
        for (var i = transform.Children.Count - 1; i >= 0; i--) Objects.DestroyNow(transform.Children[i].Object);
    }
}
