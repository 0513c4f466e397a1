/*
 * Packages a tiny made-up plan into a temporary folder and checks the result through the engine's
 * own loading, by counts of what was made and by comparing bytes. The constructor writes sources
 * and the plan, Run packages them, and Files takes a snapshot for comparison. Tests change the
 * plan, a source or truckLength between runs. Static state, such as Folders.Packaged and shared
 * resources, is put back in Dispose.
 */
using Haulvane.Engine;

namespace Haulvane.Content.Tests;

public sealed class PackagingTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("haulvane-test-").FullName;
    /// <summary>
    /// Remembered before a test points the static folder elsewhere, for Dispose to restore.
    /// </summary>
    private readonly string before = Folders.Packaged;
    /// <summary>
    /// Sharing gives the material a resource path, by which packaged objects refer to it instead of
    /// carrying a copy.
    /// </summary>
    private readonly Material paint = Resources.Share("Materials/Paint", new Material("Lit", "Paint"));
    private readonly SceneObject wheel = Resources.Share("Prefabs/Wheel", new SceneObject("Wheel", scene: Scenes.Templates));
    private readonly List<ContentItem> items;
    /// <summary>
    /// Read by MakeTruck whenever the cab is made, so changing it alters the next cab.
    /// </summary>
    private int truckLength = 6;

    public PackagingTests()
    {
        // The first folder under content matches the source name in the plan's items, so a changed
        // file there makes its items due again.
        foreach (var source in new[] { "builder/a.cs", "vehicles/truck.cs", "worlds/cell.cs", "fonts/Letters.ttf" }) Write("content/" + source, "1");
        // Five items: two plain resources, two prefabs of which the cab needs the wheel, and one
        // scene with two roots.
        items =
        [
            new("Materials/Paint", () => paint, "vehicles") { IsResource = true },
            new("Web/page.html", () => "<p>", "vehicles") { IsResource = true },
            new("Prefabs/Wheel", () => wheel, "vehicles"),
            new("Prefabs/Cab Europe", MakeTruck, "vehicles"),
            new("Scenes/MapStreamer/Arizona/1_1", () => new[] { new SceneObject("ground"), new SceneObject("trees") }, "worlds") { Kind = ContentKind.Scene },
        ];
    }

    public void Dispose()
    {
        Services.ResetAll();
        Folders.Packaged = before;
        Directory.Delete(folder, true);
    }

    [Fact]
    public void The_game_finds_what_was_packaged()
    {
        Assert.Equal([], Run().Problems);
        Folders.Packaged = folder + "/packaged";
        const string bundles = "AssetBundles/Android/";
        var manifest = Bundle.Open($"{Folders.Packaged}/{bundles}Android")!.Load<BundleManifest>("AssetBundleManifest")!;
        Assert.Equal(["prefabs/cab_europe.assetbundle", "prefabs/wheel.assetbundle", "scenes/mapstreamer/arizona/1_1.assetbundle"], manifest.Bundles.Keys);
        // The paint is no bundle, so only the wheel counts as a dependency of the cab.
        Assert.Equal(["prefabs/wheel.assetbundle"], manifest.Bundles["prefabs/cab_europe.assetbundle"].Dependencies);

        // In reverse the wheel is opened before the cab, which depends on it.
        foreach (var name in manifest.Bundles.Keys.Reverse()) Assert.NotNull(Bundle.Open($"{Folders.Packaged}/{bundles}{name}"));
        var cab = Bundle.Open($"{Folders.Packaged}/{bundles}prefabs/cab_europe.assetbundle")!.Load<MeshRenderer>("Cab Europe")!;
        // The very same object, not an equal one: the reference was resolved by its path.
        Assert.Same(Resources.Load<Material>("Materials/Paint"), cab.SharedMaterial);
        Assert.Equal("<p>", Resources.Text("Web/page"));
        Assert.Equal("1", Resources.Text("Fonts/Letters"));
        var scene = Scenes.LoadNow("Project/_Scenes/MapStreamer/Arizona/1_1")!;
        Assert.Equal(["ground", "trees"], scene.Roots.Select(r => r.Name));
    }

    [Fact]
    public void Only_what_changed_is_made_anew_and_what_is_gone_is_removed()
    {
        // Seven are the five items, the copied font and the manifest.
        Assert.Equal(7, Run().MadeCount);
        var first = Files();
        Assert.Equal(0, Run().MadeCount);

        // Both changes are needed: the new source text makes the cab due, the new length makes its
        // bytes differ.
        truckLength = 7;
        Write("content/vehicles/truck.cs", "22");
        Run();
        // The lookup in first throws for a file that was not there before, so this also shows that
        // no new one appeared.
        var changed = Files().Where(f => !first[f.Key].AsSpan().SequenceEqual(f.Value)).Select(f => Path.GetFileName(f.Key));
        // The wheel has the same source but comes out with equal bytes. The manifest changes along
        // with the cab.
        Assert.Equal(["Android", "cab_europe.assetbundle"], changed.Order(StringComparer.Ordinal));

        items.RemoveAll(i => i.Path.StartsWith("Scenes", StringComparison.Ordinal));
        Run();
        Assert.False(Directory.Exists(folder + "/packaged/AssetBundles/Android/scenes"));

        // What was patched step by step must equal a build from nothing; a leftover or stale file
        // would show here.
        var incremental = Files();
        Directory.Delete(folder + "/packaged", true);
        Run();
        Assert.Equal(incremental, Files());
    }

    [Fact]
    public void Mistakes_are_named_and_hold_up_nothing_else()
    {
        items.Add(new("Prefabs/Bad", () => throw new InvalidDataException("no wheels"), "vehicles"));
        // Differs from the wheel's path only in case, yet bundle names are in lower case, so both
        // would be the same file.
        items.Add(new("prefabs/wheel", () => wheel, "vehicles"));
        items.RemoveAll(i => i.IsResource && i.Path == "Materials/Paint");
        var run = Run();
        Assert.Equal(["AssetBundles/Android/prefabs/cab_europe.assetbundle refers to \"Materials/Paint\", which nobody makes.", "Prefabs/Bad: no wheels", "prefabs/wheel stands twice in the plan."], run.Problems);
        // Page, wheel, cab, scene, font and manifest: the cab is made although its paint is
        // missing.
        Assert.Equal(6, run.MadeCount);
    }

    /// <summary>A sample of all content, made in two orders.</summary>
    [Fact]
    public void Two_builds_give_equal_bytes()
    {
        // Items 0, 20, 40 and so on are taken; the whole plan would take longer.
        const int each = 20;
        Game.Core.GameLayers.Define();
        var sample = ContentPlan.Items(TableTests.ContentFolder).Where((_, i) => i % each == 0).ToList();
        // The second build gets the same items backwards, so anything that depends on order or on
        // earlier items shows up as a different hash.
        Assert.Equal(Build("first", sample), Build("second", [.. Enumerable.Reverse(sample)]));

        Dictionary<string, string> Build(string name, List<ContentItem> parts)
        {
            var output = $"{folder}/{name}";
            new Packaging(TableTests.ContentFolder, output) { Items = parts }.Run(everything: true);
            var files = Directory.GetFiles(output, "*", SearchOption.AllDirectories).Where(file => Path.GetFileName(file) != ".state").Order(StringComparer.Ordinal).ToList();
            // One file for each item, and the manifest; the state file is not counted.
            Assert.Equal(parts.Count + 1, files.Count);
            return files.ToDictionary(file => Path.GetRelativePath(output, file), file => Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(File.ReadAllBytes(file))));
        }
    }

    private SceneObject MakeTruck()
    {
        var truck = new SceneObject("truck");
        // The triangle uses only the first three vertices, so a longer array changes the bytes but
        // not the shape.
        truck.Add(new MeshRenderer { SharedMaterials = [paint], Mesh = new Mesh("box", new Vertex[truckLength], [0, 1, 2]) });
        truck.Add(new SpriteRenderer());
        // This reference is what makes the wheel bundle a dependency of the cab.
        truck.Add(new Wheels { Template = wheel });
        return truck;
    }

    private Packaging Run()
    {
        var packaging = new Packaging(folder + "/content", folder + "/packaged") { Items = items, PlainFiles = [("fonts", "Fonts")] };
        packaging.Run();
        return packaging;
    }

    private void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName($"{folder}/{path}")!);
        File.WriteAllText($"{folder}/{path}", text);
    }

    /// <summary>
    /// Sorted by ordinal path, so that two snapshots compare alike; the packager's own state is
    /// left out.
    /// </summary>
    private SortedDictionary<string, byte[]> Files() => new(
        Directory.GetFiles(folder + "/packaged", "*", SearchOption.AllDirectories).Where(f => !f.EndsWith(".state", StringComparison.Ordinal)).ToDictionary(f => f, File.ReadAllBytes),
        StringComparer.Ordinal);

    private sealed class Wheels : Component
    {
        public SceneObject? Template;
    }
}
