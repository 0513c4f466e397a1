using System.Text.Json.Nodes;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What lies in a packaged folder, by the paths under which the game asks for it.</summary>
public sealed class BuiltContent
{
    /// <summary>Where the cells of the worlds lie.</summary>
    public const string Cells = "scenes/mapstreamer/";
    private const string BundleFolder = "AssetBundles/Android", ResourceFolder = "Resources";
    private readonly string folder;

    private BuiltContent(string folder)
    {
        this.folder = folder;
        Bundles = Names(BundleFolder);
        Bundles.Remove("Android");
        Manifest = Package.Open(File.ReadAllBytes(Path.Combine(folder, BundleFolder, "Android")))?.Read() is [{ Roots: [BundleManifest manifest] }] ? manifest.Bundles : [];
        Resources = Names(ResourceFolder);
    }

    /// <summary>Paths without ending, in any case; blanks stand as "_".</summary>
    public SortedSet<string> Bundles { get; }

    public SortedSet<string> Resources { get; }

    /// <summary>By the names of the files.</summary>
    public Dictionary<string, BundleInfo> Manifest { get; }

    /// <summary>What the simulated store sells.</summary>
    public IReadOnlySet<string> Products => JsonNode.Parse(File.ReadAllText(Path.Combine(folder, ResourceFolder, "Store/prices.json")))!.AsObject().Select(price => price.Key).ToHashSet();

    public static BuiltContent Open(string packagedFolder) =>
        Directory.Exists(packagedFolder) ? new(packagedFolder) : throw new DirectoryNotFoundException($"Nothing is packaged in {packagedFolder}: build the program first.");

    public bool Has(string path) => Bundles.Contains(path.Replace(' ', '_')) || Resources.Contains(path);

    /// <summary>For paths of which code adds the end.</summary>
    public bool HasAnyUnder(string start) => Begins(Bundles, start.Replace(' ', '_')) || Begins(Resources, start);

    /// <summary>All but the cells of the worlds.</summary>
    public IEnumerable<string> Packages => Bundles.Where(path => !path.StartsWith(Cells, StringComparison.OrdinalIgnoreCase)).Concat(Resources);

    /// <summary>What lies under a path: the roots of an object tree, an asset, or nothing for plain files.</summary>
    internal IEnumerable<object> Objects(string path) => (Read(path)?.Read() ?? []).SelectMany(entry => entry.Roots);

    /// <summary>The events of a sound bank.</summary>
    internal HashSet<string> SoundsOf(string bank) => !Resources.Contains("Sounds/" + bank) ? [] : [.. Objects("Sounds/" + bank).OfType<SoundBank>().SelectMany(sounds => sounds.Events).Select(e => e.Name)];

    /// <summary>A resource that is no package.</summary>
    internal byte[]? Bytes(string path) => Resources.Contains(path) && Path.Combine(folder, ResourceFolder, path + ".bytes") is var file && File.Exists(file) ? File.ReadAllBytes(file) : null;

    /// <summary>Null for plain files.</summary>
    internal Package? Read(string path)
    {
        var bundle = Path.Combine(folder, BundleFolder, BundleNames.Of(path));
        var file = File.Exists(bundle) ? bundle : Path.Combine(folder, ResourceFolder, path + ".asset");
        return File.Exists(file) ? Package.Open(File.ReadAllBytes(file)) : null;
    }

    private static bool Begins(SortedSet<string> paths, string start) =>
        paths.GetViewBetween(start, start + '\uffff').Any(path => path.StartsWith(start, StringComparison.OrdinalIgnoreCase));

    private SortedSet<string> Names(string part)
    {
        var root = Path.Combine(folder, part);
        return new(Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Select(file => Path.ChangeExtension(Path.GetRelativePath(root, file), null).Replace('\\', '/')), StringComparer.OrdinalIgnoreCase);
    }
}
