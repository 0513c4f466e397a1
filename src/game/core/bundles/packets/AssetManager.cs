using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Core;

/// <summary>
/// Which archives the start has to fetch, which ones a world needs, and whether they are there.
/// Builds that carry all their content never fill it, and then everything counts as present.
/// </summary>
public sealed class AssetManager
{
    private static AssetManager? _instance;
    private ManifestManager? _manifestManager;

    static AssetManager() => Services.OnReset(static () => _instance = null);

    public static AssetManager Instance => _instance ??= new();

    public AssetPacket[] Packets { get; private set; } = [];

    /// <summary>With both manifests loaded.</summary>
    public void Initialization(ManifestManager manifestManager)
    {
        _manifestManager = manifestManager;
        Packets = Array.ConvertAll(ContentManager.Load().Packets, packet => new AssetPacket(packet, manifestManager.ServerManifest!));
    }

    public void SaveServerManifest() => _manifestManager?.SaveServerManifest();

    /// <summary>Starting packets, and those that the player has fetched before.</summary>
    public List<string> GetAssetsForUpdate() => GetAssetsForDownload(Packets.Where(packet => packet.IsStarting || ExistsPackets([packet])));

    public List<string> GetAssetsForDownload(IEnumerable<AssetPacket?> packets) =>
        [.. packets.SelectMany(packet => _manifestManager?.GetAssetsForDownload(packet) ?? []).Distinct()];

    public List<string> GetAssetsForDownload(IEnumerable<string> names) => GetAssetsForDownload(GetPackages(names));
    public List<string> GetAssetsForDownload(IEnumerable<int> ids) => GetAssetsForDownload(DLCTemplates.Instance.GetTemplates(ids));

    /// <summary>Unknown packets don't count.</summary>
    public bool ExistsPackets(IEnumerable<AssetPacket?> packets) => packets.All(packet => _manifestManager?.ExistsPacket(packet, out _) != false);

    public bool ExistsPackets(IEnumerable<string> names) => ExistsPackets(GetPackages(names));
    public bool ExistsPackets(IEnumerable<int> ids) => ExistsPackets(DLCTemplates.Instance.GetTemplates(ids));

    public AssetPacket?[] GetPackages(IEnumerable<string> names) => [.. names.Select(GetPackage)];
    public AssetPacket? GetPackage(string name) => Array.Find(Packets, packet => packet.Name == name);

    /// <summary>Removes bundles that the server no longer has. Files directly in the folder stay: manifest, archives, parts. Links are not followed.</summary>
    public void DeleteUnusedAssets(string localFolder)
    {
        var folder = Path.GetFullPath(localFolder);
        var used = _manifestManager!.GetAllUsedAssets().Select(name => Path.GetFullPath(Path.Combine(folder, name))).ToHashSet();
        var below = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        foreach (var file in Directory.GetFiles(folder, "*", below))
        {
            if (Path.GetDirectoryName(file) == folder || used.Contains(file)) continue;
            try { File.Delete(file); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Error($"The unused bundle {file} can't be deleted: {e.Message}"); }
        }
    }
}
