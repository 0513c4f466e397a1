using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>One asset taken from its bundle. Owners keep the request for its release.</summary>
public sealed class AssetBundleAssetRequest(string assetPath, string fileName)
{
    public string AssetPath { get; } = assetPath + ".assetBundle";
    public string AssetName { get; } = fileName;
    public object? Object { get; private set; }

    public void LoadAsset<T>() where T : class => Object = Resources.Load<T>(assetPath);

    public T? GetObject<T>() where T : class => Object as T;

    public void Unload() => Object = null;
}

/// <summary>Turns the path of an asset into the asset.</summary>
public static class AssetBundleObjectLoader
{
    public static AssetBundleAssetRequest? LoadAsset<T>(string? assetPath) where T : class =>
        LoadAsset<T>(assetPath ?? "", (assetPath ?? "")[((assetPath ?? "").LastIndexOf('/') + 1)..]);

    public static AssetBundleAssetRequest? LoadAsset<T>(string assetPath, string fileName) where T : class
    {
        if (assetPath.Length == 0 || fileName is "" or "null") return null;
        var request = new AssetBundleAssetRequest(assetPath, fileName);
        request.LoadAsset<T>();
        return request;
    }
}
