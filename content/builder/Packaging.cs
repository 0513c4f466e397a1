/*
 * Run compares digests of source folders and the fields of content classes with the state of the
 * last packaging, and for each file either carries its old record over or makes it again. Both
 * ways end in the shared dictionary of made files, which the later steps rely on: link check,
 * manifest, removal and the new state read it, so they come after all making. Items are made in
 * parallel, the rest runs on one thread. Failures are gathered as problems and do not stop the
 * other work. Run does not clear these fields, so each packaging takes a new object.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>
/// Makes the packaged folder out of the content: what has changed since the last time, on all cores. The same sources give the same bytes;
/// what is no longer made is removed.
/// </summary>
internal sealed class Packaging(string contentFolder, string output)
{
    /// <summary>
    /// The folder names end in a slash because they are put before file names as they are. The
    /// state file lies outside the folders that RemoveOthers cleans, so it survives.
    /// </summary>
    private const string ResourceFolder = "Resources/", BundleFolder = "AssetBundles/Android/", Manifest = BundleFolder + "Android", StateFile = ".state";
    private const int ShownProblems = 20;

    /// <summary>
    /// Keyed by path relative to the output, with forward slashes and the ending. Reused files must
    /// be entered too, since RemoveOthers deletes what is missing here.
    /// </summary>
    private readonly ConcurrentDictionary<string, MadeFile> made = new(StringComparer.OrdinalIgnoreCase);
    private readonly ConcurrentBag<string> problems = [];
    private PackagingState before = new();
    private SourceFolders folders = null!;
    private int count;

    public IEnumerable<ContentItem> Items { get; init; } = [];
    public (string Folder, string Place)[] PlainFiles { get; init; } = [];
    public string[] TableSources { get; init; } = [];

    /// <summary>Of the table of distances; it needs the roads of this packaging.</summary>
    public Action<JsonArray>? MeasureDistances { get; init; }

    /// <summary>How many files the last run had to make.</summary>
    public int MadeCount => count;

    /// <summary>What went wrong in it.</summary>
    public IReadOnlyList<string> Problems => [.. problems.Order(StringComparer.Ordinal)];

    /// <summary>False when something could not be made; all else is.</summary>
    public bool Run(bool everything = false)
    {
        var start = Stopwatch.GetTimestamp();
        // With everything set, the state stays empty, so no old record matches and all is made.
        if (!everything) before = PackagingState.Read(InOutput(StateFile));
        folders = new SourceFolders(contentFolder, before.Folders);
        var changed = ChangedClasses();

        var plan = new Dictionary<string, ContentItem>(StringComparer.OrdinalIgnoreCase);
        // Two paths that lead to the same file, even if they differ only in case, would overwrite
        // each other; the first is kept and the second reported.
        foreach (var item in Items)
            if (!plan.TryAdd(FileOf(item), item)) problems.Add($"{item.Path} stands twice in the plan.");
        // What was loaded from an earlier packaging would make the result depend on it.
        Folders.Packaged = InOutput(".none");
        // Without buffering, a thread takes one item at a time, so slow items do not pile up
        // behind one thread while others idle.
        Parallel.ForEach(Partitioner.Create(plan, EnumerablePartitionerOptions.NoBuffering), p => Guarded(p.Value.Path, () => MakeIfChanged(p.Key, p.Value, changed)));
        foreach (var (folder, place) in PlainFiles) Guarded(folder, () => Copy(folder, place));
        var tables = WriteTables();
        CheckLinks();
        // Must come before RemoveOthers: the manifest enters the made files here and would
        // otherwise be deleted.
        WriteManifest(plan);
        RemoveOthers();
        // An item whose Make throws has no record here, so its former file is gone and the next
        // run tries it again.
        new PackagingState { Folders = folders.States, Classes = ClassesNow(), Files = Sorted(made), Tables = tables }.Write(InOutput(StateFile));

        foreach (var problem in Problems.Take(ShownProblems)) Console.Error.WriteLine($"content: error: {problem}");
        // With 23 problems, 20 are shown and this line says 3 more.
        if (problems.Count > ShownProblems) Console.Error.WriteLine($"content: error: {problems.Count - ShownProblems} more problems");
        if (count > 0) Console.WriteLine($"Content: {count} of {made.Count} files made in {Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s.");
        return problems.IsEmpty;
    }

    private static string FileOf(ContentItem item) => item.IsResource ? ResourceFolder + item.Path : BundleFolder + BundleNames.Of(item.Path);

    private string InOutput(string file) => Path.Combine(output, file);

    private void Guarded(string what, Action work)
    {
        // InvalidDataException carries a message meant for the reader; for others the whole text
        // with the stack is kept, to find the place in the code.
        try { work(); }
        catch (Exception e) { problems.Add($"{what}: {(e is InvalidDataException ? e.Message : e.ToString())}"); }
    }

    private void MakeIfChanged(string file, ContentItem item, HashSet<string> changedClasses)
    {
        // "builder" counts as a source of each item, so a change in that folder makes all items
        // anew.
        var sources = string.Join(' ', item.Sources.Append("builder").Select(folders.Digest));
        // The ending depends on what Make answers, which is unknown until it runs, so each
        // possible one is looked up. An old file is kept only if its sources are equal, it still
        // exists and none of its classes has changed.
        foreach (var ending in new[] { "", ".asset", ".bytes", ".txt" })
            if (before.Files.GetValueOrDefault(file + ending) is { } old && old.Sources == sources && File.Exists(InOutput(file + ending)) && !old.Classes.Any(changedClasses.Contains))
            {
                made[file + ending] = old;
                return;
            }
        using var bench = new Workbench();
        var content = item.Make();
        switch (content)
        {
            case byte[] bytes when item.IsResource: Put(file + EndingOf(file, ".bytes"), bytes, sources); break;
            case string text when item.IsResource: Put(file + EndingOf(file, ".txt"), Encoding.UTF8.GetBytes(text), sources); break;
            default:
                // Several scene objects become several roots; anything else is a single root,
                // including bytes or text that are not a resource.
                object[] roots = content is IEnumerable<SceneObject> several ? [.. several] : [content];
                var package = Package.Write(item.Path, [new PackageEntry(item.EntryName, item.Kind == ContentKind.Scene, roots)], out var elsewhere);
                // The classes are read back from the finished package, so they are those that it
                // really holds.
                Put(item.IsResource ? file + ".asset" : file, package, sources, [.. Package.Open(package)!.Classes], [.. elsewhere]);
                break;
        }
    }

    /// <summary>
    /// A path that names its own ending keeps it: "Icons/Sun.png" stays so, while bytes for
    /// "Data/Rows" go to "Data/Rows.bytes".
    /// </summary>
    private static string EndingOf(string file, string usual) => Path.HasExtension(file) ? "" : usual;

    private void Put(string file, byte[] bytes, string sources, string[]? classes = null, string[]? elsewhere = null)
    {
        made[file] = new MadeFile { Sources = sources, Hash = Convert.ToHexStringLower(MD5.HashData(bytes)), Classes = classes ?? [], Elsewhere = elsewhere ?? [] };
        Interlocked.Increment(ref count);
        var path = InOutput(file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Written beside the target and then moved over it, so a broken run leaves no half file
        // under the real name. A leftover ".new" is not among the made files, and the next
        // RemoveOthers deletes it.
        File.WriteAllBytes(path + ".new", bytes);
        File.Move(path + ".new", path, overwrite: true);
    }

    private void Copy(string folder, string place)
    {
        // One digest stands for the whole folder, so a change to one file copies all of them
        // again.
        var digest = folders.Digest(folder);
        var root = Path.Combine(contentFolder, folder);
        foreach (var source in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories))
        {
            var file = $"{ResourceFolder}{place}/{Path.GetRelativePath(root, source).Replace('\\', '/')}";
            if (before.Files.GetValueOrDefault(file) is { } old && old.Sources == digest && File.Exists(InOutput(file))) made[file] = old;
            else Put(file, File.ReadAllBytes(source), digest);
        }
    }

    private string WriteTables()
    {
        var tables = "";
        if (TableSources.Length == 0) return tables;
        Guarded("tables", () =>
        {
            var now = string.Join(' ', TableSources.Select(folders.Digest));
            if (now != before.Tables || !Directory.Exists(InOutput("deploys"))) TablePacker.Write(contentFolder, InOutput("deploys"), MeasureDistances);
            // Reached only when packing succeeded. After a failure the digest is not recorded, so
            // the next run packs the tables again.
            tables = now;
        });
        return tables;
    }

    private void WriteManifest(Dictionary<string, ContentItem> plan)
    {
        var manifest = new BundleManifest();
        // Sorted, because the bytes of the manifest must not depend on plan order. Bundles that
        // failed are left out.
        foreach (var (file, item) in plan.OrderBy(p => p.Key, StringComparer.Ordinal))
            if (!item.IsResource && made.TryGetValue(file, out var bundle))
                manifest.Bundles[file[BundleFolder.Length..]] = new BundleInfo { Hash = bundle.Hash, Dependencies = DependenciesOf(file) };
        var bytes = Package.Write("Android", [new PackageEntry("AssetBundleManifest", false, manifest)], out _);
        var hash = Convert.ToHexStringLower(MD5.HashData(bytes));
        // Compared by its own hash, as it is made from results and not from source folders; an
        // equal manifest is neither rewritten nor counted.
        if (before.Files.GetValueOrDefault(Manifest) is { } old && old.Hash == hash && File.Exists(InOutput(Manifest))) made[Manifest] = old;
        else Put(Manifest, bytes, "");
    }

    /// <summary>The bundles that a bundle refers to, and those that they refer to.</summary>
    private string[] DependenciesOf(string bundle)
    {
        // Also serves as the list of visited bundles, which ends cycles: if A refers to B, B to C
        // and C to A, the answer for A is B and C.
        var found = new SortedSet<string>(StringComparer.Ordinal);
        var open = new Stack<string>([bundle]);
        while (open.TryPop(out var next))
            foreach (var name in made[next].Elsewhere.Select(BundleNames.Of))
                if (made.ContainsKey(BundleFolder + name) && BundleFolder + name != bundle && found.Add(name)) open.Push(BundleFolder + name);
        return [.. found];
    }

    private void CheckLinks()
    {
        // Reused files are checked too, through their old records, so dropping an item from the
        // plan is noticed even when the files that refer to it are not made again.
        foreach (var (file, content) in made)
            foreach (var path in content.Elsewhere)
                if (!IsMade(path)) problems.Add($"{file} refers to \"{path}\", which nobody makes.");
    }

    /// <summary>
    /// A path may mean a resource, a picture, a bundle or a shader. Resources ending in ".bytes" or
    /// ".txt" do not count as targets.
    /// </summary>
    private bool IsMade(string path) =>
        made.ContainsKey($"{ResourceFolder}{path}.asset") || made.ContainsKey($"{ResourceFolder}{path}.png") || made.ContainsKey(BundleFolder + BundleNames.Of(path)) || Shader.Find(path) != null;

    private void RemoveOthers()
    {
        foreach (var folder in new[] { ResourceFolder, "AssetBundles/" })
        {
            if (!Directory.Exists(InOutput(folder))) continue;
            foreach (var path in Directory.EnumerateFiles(InOutput(folder), "*", SearchOption.AllDirectories).ToArray())
                if (!made.ContainsKey(Path.GetRelativePath(output, path).Replace('\\', '/'))) File.Delete(path);
            // A folder inside another has the longer path, so the inner one goes first and its
            // parent may then be empty as well.
            foreach (var path in Directory.EnumerateDirectories(InOutput(folder), "*", SearchOption.AllDirectories).OrderByDescending(d => d.Length).ToArray())
                if (!Directory.EnumerateFileSystemEntries(path).Any()) Directory.Delete(path);
        }
    }

    private HashSet<string> ChangedClasses() => [.. before.Classes.AsParallel().Where(c => ContentSchema.Of(c.Key) != c.Value).Select(c => c.Key)];

    /// <summary>
    /// Where no schema is found, "" is stored; ChangedClasses sees that as different from null, so
    /// files with that class are made again.
    /// </summary>
    private Dictionary<string, string> ClassesNow() =>
        made.Values.SelectMany(f => f.Classes).Distinct().Order(StringComparer.Ordinal).ToDictionary(c => c, c => ContentSchema.Of(c) ?? "");

    /// <summary>
    /// A concurrent dictionary has no fixed order, so the records are sorted before they are
    /// written.
    /// </summary>
    private static Dictionary<string, MadeFile> Sorted(IEnumerable<KeyValuePair<string, MadeFile>> files) =>
        files.OrderBy(f => f.Key, StringComparer.Ordinal).ToDictionary(f => f.Key, f => f.Value);
}
