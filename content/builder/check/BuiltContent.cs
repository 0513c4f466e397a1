using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What lies in a packaged folder, by the paths under which the game asks for it.</summary>
public sealed class BuiltContent
{
    private const string BundleFolder = "AssetBundles/Android", ResourceFolder = "Resources", SceneFolder = "scenes/";
    private readonly string folder;

    private BuiltContent(string folder)
    {
        this.folder = folder;
        Bundles = Names(BundleFolder);
        Resources = Names(ResourceFolder);
    }

    /// <summary>Paths without ending, in any case; blanks stand as "_".</summary>
    public SortedSet<string> Bundles { get; }

    public SortedSet<string> Resources { get; }

    public static BuiltContent Open(string packagedFolder) =>
        Directory.Exists(packagedFolder) ? new(packagedFolder) : throw new DirectoryNotFoundException($"Nothing is packaged in {packagedFolder}: build the program first.");

    public bool Has(string path) => Bundles.Contains(path.Replace(' ', '_')) || Resources.Contains(path);

    /// <summary>For paths of which code adds the end.</summary>
    public bool HasAnyUnder(string start) => Begins(Bundles, start.Replace(' ', '_')) || Begins(Resources, start);

    /// <summary>All but the cells of the worlds.</summary>
    public IEnumerable<string> Packages => Bundles.Where(path => !path.StartsWith("scenes/mapstreamer/", StringComparison.OrdinalIgnoreCase)).Concat(Resources);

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
