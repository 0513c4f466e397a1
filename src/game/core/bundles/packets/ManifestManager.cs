using System.Collections;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>What the server has and what the device has: the two together tell which bundles are stale.</summary>
public sealed class ManifestManager(string serverFolder, string localFolder, string manifestFileName)
{
    private readonly string _localAssetBundleManifestPath = $"{localFolder}/{manifestFileName}", _serverAssetBundleManifestPath = $"{serverFolder}/{manifestFileName}";
    private byte[] _serverManifestBytes = [];

    public BundleManifest? ServerManifest { get; private set; }
    public BundleManifest? LocalManifest { get; private set; }
    public bool ServerManifestIsLoaded => ServerManifest != null;
    public bool LocalManifestIsLoaded => LocalManifest != null;

    public IEnumerator DownloadServerManifest()
    {
        var request = Web.Get(_serverAssetBundleManifestPath);
        yield return request;
        if (request.Error != null)
        {
            Log.Error("[ManifestManager:DownloadServer] {0} Error : {1}", _serverAssetBundleManifestPath, request.Error);
            yield break;
        }
        _serverManifestBytes = request.Bytes;
        var bundle = Bundle.OpenOverFrames(_serverManifestBytes);
        yield return bundle;
        ServerManifest = Take(bundle.Bundle);
        // At the first run both are one, and only the files on disk count.
        if (ServerManifestIsLoaded && !File.Exists(_localAssetBundleManifestPath)) SaveServerManifest();
    }

    public IEnumerator DownloadLocalManifest()
    {
        var bundle = Bundle.OpenOverFrames(_localAssetBundleManifestPath);
        yield return bundle;
        LocalManifest = Take(bundle.Bundle);
    }

    public IEnumerable<string> GetAllUsedAssets() => ServerManifest?.Bundles.Keys ?? Enumerable.Empty<string>();

    /// <summary>It lies on the device, in the server's version.</summary>
    public bool ExistsAsset(string assetName) =>
        File.Exists(Path.Combine(localFolder, assetName)) && HashOf(LocalManifest, assetName) == HashOf(ServerManifest, assetName);

    public List<string> GetNotExistingAssets(IEnumerable<string> names) => [.. names.Where(name => !ExistsAsset(name))];

    /// <summary>One present bundle is enough.</summary>
    public bool ExistsPacket(AssetPacket? packet, out List<string> notExistingAssets)
    {
        notExistingAssets = packet == null ? [] : GetNotExistingAssets(packet.Assets);
        return packet == null || notExistingAssets.Count < packet.Assets.Count;
    }

    /// <summary>The packet's archive, when any of its bundles is stale or an earlier run has left the archive behind.</summary>
    public List<string> GetAssetsForDownload(AssetPacket? packet)
    {
        if (packet == null) return [];
        var isWhole = ExistsPacket(packet, out var missing) && missing.Count == 0;
        return isWhole && !File.Exists(Path.Combine(localFolder, packet.ZipName)) ? [] : [packet.ZipName];
    }

    public void SaveServerManifest()
    {
        if (!FileIOManager.BytesConvertToFile(_serverManifestBytes, _localAssetBundleManifestPath)) Log.Error($"The manifest can't be written to {_localAssetBundleManifestPath}; the next start fetches the same again.");
    }

    private static string? HashOf(BundleManifest? manifest, string name) => manifest?.Bundles.GetValueOrDefault(name)?.Hash;

    private static BundleManifest? Take(Bundle? bundle)
    {
        var manifest = bundle?.Load<BundleManifest>("AssetBundleManifest");
        bundle?.Unload();
        return manifest;
    }
}
