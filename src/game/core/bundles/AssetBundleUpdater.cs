namespace Haulvane.Game.Core;

/// <summary>Brings the content bundles up to date. A build that carries its content has nothing to fetch.</summary>
public sealed class AssetBundleUpdater
{
    public event Action<Exception>? UpdateError;
    public event Action? UpdateSuccess;

    public void Initialize(string serverPath, string localPath, string streamingPath) { }

    public void AssetBundleUpdate(AssetBundlesMode mode)
    {
        if (mode != AssetBundlesMode.COMPLETE) UpdateSuccess?.Invoke();
        else UpdateError?.Invoke(new NotSupportedException("This build can't download its content yet."));
    }

    public void StopDownload() { }
}
