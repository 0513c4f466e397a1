/*
 * Tests Resources, Bundle, Scenes and UiFonts on files made for each test. The constructor points
 * Folders.Packaged at a temporary folder, Put writes files into it, and Pack makes a package with
 * a single root. Expected failures are counted in Failures, and loads over frames finish only as
 * Step runs the loop. Dispose restores the static folder before it deletes the temporary one.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public sealed class ContentTests : EngineTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("haulvane-test-").FullName;
    private readonly string before = Folders.Packaged;

    public ContentTests() => Folders.Packaged = folder;

    public override void Dispose()
    {
        Folders.Packaged = before;
        base.Dispose();
        Directory.Delete(folder, true);
    }

    private string Put(string path, byte[] bytes)
    {
        var file = Path.Combine(folder, path);
        Files.WriteWhole(file, bytes);
        return file;
    }

    /// <summary>
    /// The entry bears the same name as the package, so a bundle made here is asked for its asset
    /// by that name. The flag is false for an asset; the scene test below passes true.
    /// </summary>
    private static byte[] Pack(string name, object root) => Package.Write(name, [new PackageEntry(name, false, root)], out _);

    [Fact]
    public void Resources_are_found_without_regard_to_case_and_stay_the_same()
    {
        Put("Resources/UI/Disc.png", Png());
        Put("Resources/Prefabs/Arrow.asset", Pack("Arrow", CloneTests.Filled().Object));
        // The three bytes in front are the UTF-8 byte order mark, which Resources.Text must drop
        // to return just "{}".
        Put("Resources/Contents.txt", [0xEF, 0xBB, 0xBF, .. "{}"u8]);
        Put("Resources/Web/page.js", "x"u8.ToArray());
        // Lies beside the Resources folder, so a path that could climb out with ".." would find
        // it.
        Put("outside.txt", "secret"u8.ToArray());

        var picture = Resources.Load<Texture>("ui/disc");
        Assert.Equal((3, 2), (picture!.Width, picture.Height));
        Assert.Same(picture, Resources.Load<Texture>("UI/Disc"));
        // A picture can be asked for as a texture or as a sprite; the sprite wraps the very same
        // texture, and both are kept for later calls.
        Assert.Same(picture, Resources.Load<Sprite>("UI/Disc")!.Texture);
        Assert.Same(Resources.Load<Sprite>("UI/Disc"), Resources.Load<Sprite>("ui/disc"));
        // A saved tree can be asked for as its object or as one of its components, and both lead
        // to the same tree.
        Assert.Same(Resources.Load<SceneObject>("Prefabs/arrow"), Resources.Load<Everything>("Prefabs/Arrow")!.Object);
        Assert.Equal("{}", Resources.Text("contents"));
        Assert.Equal("x", Resources.Text("Web/page.js"));
        // Paths that climb, absolute paths, a missing name and an empty one give null, and none of
        // them counts as a failure.
        foreach (var bad in new[] { "../outside", "UI/../../outside", folder + "/outside", "/etc/passwd", "missing", "" })
            Assert.Null(Resources.Bytes(bad));
        Assert.Null(Resources.Load<Material>("UI/Disc"));
        Assert.Empty(Failures);
    }

    [Fact]
    public void A_shared_asset_is_saved_as_its_path_and_found_again()
    {
        // Share ties the material to a path. A package that uses it then stores only that path,
        // while the package on the next line has the material as its root and stores it whole.
        var paint = Resources.Share("Materials/Paint", new Material("Lit", "Paint"));
        Put("Resources/Materials/Paint.asset", Pack("Paint", paint));
        var root = new SceneObject("root", scene: Scenes.Templates);
        root.Add(new MeshRenderer { SharedMaterials = [paint, Resources.Reference<Material>("materials/paint")] });
        var bytes = Package.Write("truck", [new PackageEntry("truck", false, root)], out var elsewhere);

        // Paths are listed as they were written, so two spellings of one asset make two entries;
        // on loading, both lead to the same material.
        Assert.Equal(["Materials/Paint", "materials/paint"], elsewhere);
        var copy = Bundle.Open(bytes)!.Load<MeshRenderer>("truck")!;
        Assert.All(copy.SharedMaterials, m => Assert.Same(Resources.Load<Material>("Materials/Paint"), m));
        Assert.Equal("Lit", copy.SharedMaterials[0]!.Shader!.Name);
    }

    [Fact]
    public void A_bundle_opens_once_and_leaves_alive_what_was_taken()
    {
        var file = Put("Bundles/truck.assetbundle", Pack("CabEurope", CloneTests.Filled().Object));
        var bundle = Bundle.Open(file)!;
        Assert.Same(bundle, Bundle.Open(file));
        var cab = bundle.Load<SceneObject>("cabeurope");
        Assert.Same(cab, bundle.Load<SceneObject>("CabEurope"));
        Assert.Null(bundle.Load<SceneObject>("other"));
        bundle.Unload();
        // The object taken before Unload must still be whole enough to clone, though its bundle is
        // closed.
        CloneTests.CheckCopy(Objects.Clone(cab!).Get<Everything>()!);
        Assert.NotSame(bundle, Bundle.Open(file));

        Assert.Null(Bundle.Open(file + "x"));
        Assert.Null(Bundle.Open(folder + "/Bundles/../Bundles/truck.assetbundle"));
        Assert.Null(Bundle.Open(Put("bad", "HVP1 and then nothing"u8.ToArray())));
        // The three refused opens above leave one failure between them, so not every null is
        // logged.
        Assert.Single(Failures);

        // The work is spread over frames, so the result is looked at only after two steps. It must
        // be the same bundle, and then the same asset, that the direct calls return.
        var opening = Bundle.OpenOverFrames(file);
        Step(2);
        Assert.Same(Bundle.Open(file), opening.Bundle);
        var asset = opening.Bundle!.LoadOverFrames<Everything>("CabEurope");
        Step(2);
        Assert.Same(opening.Bundle.Load<Everything>("CabEurope"), asset.Asset);
    }

    [Fact]
    public void The_manifest_travels_like_any_asset()
    {
        var manifest = new BundleManifest { Bundles = { ["ui/a.assetbundle"] = new BundleInfo { Hash = "00ff", Dependencies = ["b"] } } };
        var copy = Bundle.Open(Pack("AssetBundleManifest", manifest))!.Load<BundleManifest>("AssetBundleManifest")!;
        // The key is found in another case than it was saved in, so the dictionary must ignore
        // case after reading too.
        Assert.Equal(("00ff", "b"), (copy.Bundles["UI/A.assetBundle"].Hash, copy.Bundles["ui/a.assetbundle"].Dependencies[0]));
    }

    /// <summary>Half a font opens well, and draws nothing.</summary>
    [Fact]
    public void A_font_without_outlines_is_damaged_and_another_takes_its_place()
    {
        // The real packaged folder is needed for a moment to read the body font; afterwards the
        // test's folder returns, so that the copies are written and looked up there.
        Folders.Packaged = before;
        using var font = UiFonts.Of(UiFonts.Body).Typeface.OpenStream(out _);
        Folders.Packaged = folder;
        var whole = new byte[font.Length];
        font.Read(whole, whole.Length);
        Put("Resources/Fonts/Whole.ttf", whole);
        Put("Resources/Fonts/Half.ttf", whole[..(whole.Length / 2)]);
        Assert.True(UiFonts.Knows("Whole"));
        Assert.Empty(Failures);
        // Half a file yields the body font instead, and the single failure names the font that was
        // damaged.
        Assert.Equal(UiFonts.Body, UiFonts.Of("Half").Name);
        Assert.Contains("\"Half\"", Assert.Single(Failures));
    }

    [Fact]
    public void Scenes_lie_in_open_bundles_and_load_over_frames_in_order()
    {
        SceneObject Root(string name)
        {
            var o = new SceneObject(name, scene: Scenes.Templates);
            o.Add<Probe>();
            return o;
        }
        // The scene's path is longer than the name it is loaded by: both "First" and
        // "Project/_Scenes/Second" find their scene below.
        byte[] Scene(string path, params object[] roots) => Package.Write(path, [new PackageEntry("Project/_Scenes/" + path, true, roots)], out _);
        var first = Bundle.Open(Scene("First", Root("a"), Root("b")))!;
        Bundle.Open(Scene("Second", Root("c")));
        Scenes.SceneLoaded += (s, mode) => Probe.Calls.Add($"{s.Name} loaded {mode}");
        Scenes.SceneUnloaded += s => Probe.Calls.Add($"{s.Name} unloaded");
        Probe.Calls.Clear();

        var operation = Scenes.Load("First");
        // Load only places the order; nothing wakes or unloads until the loop steps.
        Assert.Equal("", Probe.Taken());
        Step(2);
        Assert.True(operation.Succeeded);
        // The old scene goes first, then all roots wake before any is switched on, and SceneLoaded
        // comes last. The starts follow one step later.
        Assert.Equal("Empty unloaded, a wakes, b wakes, a on, b on, First loaded Single", Probe.Taken());
        Step(1);
        Assert.Equal("a starts, b starts", Probe.Taken());

        var kept = Objects.Named("b")!;
        kept.Transform.Position = Vector3.One;
        // A kept object moves to Scenes.Kept, so the next single load ends "a" but neither
        // switches off nor ends "b", which also keeps its position.
        Objects.Keep(kept);
        Time.Scale = 0;
        Scenes.Load("Project/_Scenes/Second");
        Step(2);
        Assert.Equal("a off, a ends, First unloaded, c wakes, c on, Second loaded Single", Probe.Taken());
        Assert.Equal((Scenes.Kept, Vector3.One, "Second"), (kept.Scene, kept.Transform.Position, Scenes.Active.Name));

        Scenes.Load("first", LoadMode.Additive);
        // Asking twice for a scene, in whatever case, loads it once: the calls below show one
        // waking of "a" and "b".
        Scenes.Load("First", LoadMode.Additive);
        Step(2);
        Assert.Equal("c starts, a wakes, b wakes, a on, b on, First loaded Additive", Probe.Taken());
        Assert.Equal(["Second", "First"], Scenes.Loaded.Select(s => s.Name));
        var unload = Scenes.Unload("First");
        Step(2);
        Assert.True(unload.Succeeded);
        // The first step still starts the new objects, and only then does the unloading switch off
        // and end each in turn.
        Assert.Equal("a starts, b starts, a off, a ends, b off, b ends, First unloaded", Probe.Taken());

        first.Unload();
        Assert.Empty(Failures);
        var missing = Scenes.Load("First");
        Step(2);
        // With its bundle closed the scene is gone: the operation ends without success, and the
        // active scene stays as it was.
        Assert.True(missing is { Done: true, Succeeded: false });
        Assert.Equal("Second", Scenes.Active.Name);
        Assert.Single(Failures);
    }

    private static byte[] Png()
    {
        // Three by two pixels at four bytes each make the 24 bytes.
        var texture = Texture.FromPixels("x", 3, 2, new byte[24]);
        texture.KeepAsPng();
        return texture.Png!;
    }
}
