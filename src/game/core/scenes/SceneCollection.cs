using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Which scenes come along with which.</summary>
public sealed class SceneCollection
{
    public const string fileName = "ScenesSettings";
    public SceneInfo[] scenesInfo = [];

    public static SceneCollection LoadFromAssets() => Resources.Load<SceneCollection>(fileName) ?? new();

    public SceneInfo? GetSceneInfo(string? sceneName) => string.IsNullOrEmpty(sceneName) ? null : Array.Find(scenesInfo, s => s.sceneName == sceneName);

    /// <summary>Children, each followed by its own children; two levels deep.</summary>
    public List<string> GetDependencies(string targetScene)
    {
        IEnumerable<string> Children(string name) => (GetSceneInfo(name)?.childs ?? []).Where(c => c.CanLoad).Select(c => c.sceneName);
        return [.. Children(targetScene).SelectMany(child => Children(child).Prepend(child))];
    }
}

public sealed class SceneInfo
{
    public string sceneName = "";
    public SceneChildInfo[] childs = [];
}

public sealed class SceneChildInfo
{
    public string sceneName = "";
    public bool CanLoad = true;
}
