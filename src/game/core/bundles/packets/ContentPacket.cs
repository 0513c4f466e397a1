using System.Text.Json;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Bundles that travel together, in one archive.</summary>
public class ContentPacket
{
    /// <summary>Brought up to date at every start; others only once they have been fetched.</summary>
    public bool IsStarting;
    public string Name = "";

    /// <summary>What the names of its bundles begin with, and what they don't.</summary>
    public List<string>? Include, Exclude;

    public string ZipName => Name + ".zip";

    public List<string> GetAssets(IEnumerable<string> allAssetBundleNames) =>
        [.. allAssetBundleNames.Where(name => Contains(Include, name) && !Contains(Exclude, name))];

    public static bool Contains(List<string>? prefixes, string name) => prefixes?.Exists(p => name.StartsWith(p, StringComparison.Ordinal)) == true;
}

/// <summary>A packet with the bundles that the server's manifest has for it.</summary>
public sealed class AssetPacket : ContentPacket
{
    public AssetPacket(ContentPacket packet, BundleManifest manifest)
    {
        (IsStarting, Name, Include, Exclude) = (packet.IsStarting, packet.Name, packet.Include, packet.Exclude);
        Assets = GetAssets(manifest.Bundles.Keys);
    }

    public List<string> Assets { get; }
}

/// <summary>The packets that this build knows.</summary>
public sealed class ContentManager
{
    private static readonly JsonSerializerOptions format = new() { IncludeFields = true };

    public ContentPacket[] Packets = [];

    /// <summary>Without a readable list there are no packets.</summary>
    public static ContentManager Load(string path = "Contents")
    {
        try
        {
            var text = Resources.Text(path) ?? throw new JsonException("it is missing");
            if (JsonSerializer.Deserialize<ContentManager>(text, format) is { Packets: not null } found && found.Packets.All(p => p != null && DeployHelper.IsPlainName(p.Name))) return found;
            throw new JsonException("a packet has no name");
        }
        catch (JsonException e)
        {
            Log.Error($"The list of content packets \"{path}\" can't be read: {e.Message}");
            return new();
        }
    }
}
