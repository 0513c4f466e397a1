/*
 * Writes small bundles into a temporary folder and counts how many the manager holds as assets are
 * loaded and unloaded. The truck rests on paint and wheel, and the wheel on paint, so one load can
 * bring up to three bundles. A test first changes the folder as it needs and then calls Open,
 * because the manifest is read there. Whoever gets an asset has to unload it, and the count must
 * come back to zero.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Tests.Core;

public sealed class BundleTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("haulvane-bundles");
    private readonly string bundles;
    private readonly List<string> log = [];

    public BundleTests()
    {
        bundles = folder.CreateSubdirectory("Android").FullName;
        Services.ResetAll();
        PlatformLog.ToConsole = false;
        PlatformLog.Written += (message, _, _) => log.Add(message);
        // The truck names the paint directly as well as through the wheel, so the paint has more
        // than one user at a time.
        var manifest = new BundleManifest
        {
            Bundles = { [NameOf("Prefabs/Big Truck")] = new() { Dependencies = [NameOf("paint"), NameOf("wheel")] }, [NameOf("wheel")] = new() { Dependencies = [NameOf("paint")] }, [NameOf("paint")] = new() },
        };
        File.WriteAllBytes(bundles + "/Android", Package.Write("Android", [new PackageEntry("AssetBundleManifest", false, manifest)], out _));
        foreach (var path in new[] { "Prefabs/Big Truck", "wheel", "paint" }) Put(path);
    }

    public void Dispose()
    {
        // The services let go of the bundles before their files are deleted.
        Services.ResetAll();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void What_a_bundle_rests_on_comes_and_goes_with_it()
    {
        Open();
        var truck = AssetBundleObjectLoader.LoadAsset<Texture>("Prefabs/Big Truck")!;
        Assert.Equal("Big Truck", truck.GetObject<Texture>()!.Name);
        Assert.Equal(3, AssetBundleManager.LoadedCount);
        // A wheel that came with the truck and is then asked for by itself needs its own paint as well.
        var wheel = AssetBundleObjectLoader.LoadAsset<Texture>("wheel")!;
        // Only the truck goes. The wheel has a user of its own and keeps the paint, so two bundles
        // remain.
        truck.Unload();
        Assert.Equal(2, AssetBundleManager.LoadedCount);
        Assert.NotNull(AssetBundleManager.GetAssetBundle(NameOf("paint")));
        wheel.Unload();
        Assert.Equal(0, AssetBundleManager.LoadedCount);
    }

    [Fact]
    public void A_load_over_frames_counts_like_one_at_once_even_when_nobody_waits_for_it_any_more()
    {
        Open();
        var ends = 0;
        AssetBundleManager.AssetBundleLoaded += () => ends++;
        var left = AssetBundleObjectLoader.LoadAssetAsync<Texture>("wheel", _ => Assert.Fail("Nobody asked any more."));
        left.Dispose();
        AssetBundleAssetRequest? late = null;
        AssetBundleObjectLoader.LoadAssetAsync<Texture>("paint", request => late = request);
        // Asks for the paint at once while the load over frames is still under way. Both have to
        // get the same texture, and each counts as a user: the first unload leaves the bundle in
        // place, the second removes it.
        var now = AssetBundleObjectLoader.LoadAsset<Texture>("paint")!;
        Assert.True(Loop.StepUntil(() => late != null, 50));
        // A few more steps give the abandoned load time to finish. Its callback must stay silent,
        // and the count of 1 shows that it leaves no wheel behind.
        for (var i = 0; i < 5; i++) Loop.Step();
        Assert.Equal(1, ends);
        Assert.Equal(1, AssetBundleManager.LoadedCount);
        Assert.Same(now.GetObject<Texture>(), late!.GetObject<Texture>());
        now.Unload();
        Assert.Equal(1, AssetBundleManager.LoadedCount);
        late.Unload();
        Assert.Equal(0, AssetBundleManager.LoadedCount);

        AssetBundleAssetRequest? truck = null;
        AssetBundleObjectLoader.LoadAssetAsync<Texture>("Prefabs/Big Truck", request => truck = request);
        Assert.True(Loop.StepUntil(() => truck != null, 50));
        for (var i = 0; i < 5; i++) Loop.Step();
        // The event came once more although three bundles were loaded, so it does not count
        // dependencies.
        Assert.Equal((2, 3), (ends, AssetBundleManager.LoadedCount));
        truck!.Unload();
        Assert.Equal(0, AssetBundleManager.LoadedCount);
    }

    [Fact]
    public void Odd_paths_give_nothing_and_a_missing_manifest_only_costs_dependencies()
    {
        File.Delete(bundles + "/Android");
        // A real bundle now lies just outside the folder, so "../outside" would succeed if the
        // path were followed.
        File.Copy($"{bundles}/{NameOf("paint")}", bundles + "/../outside.assetbundle");
        Open();
        Assert.Contains(log, line => line.Contains("manifest is missing"));
        Assert.Null(AssetBundleObjectLoader.LoadAsset<Texture>(null));
        Assert.Null(AssetBundleObjectLoader.LoadAsset<Texture>("UI/null"));
        // These give a request without an object, while an empty path or one ending in "null"
        // gives no request at all.
        foreach (var path in new[] { "../outside", "/etc/passwd", "missing" }) Assert.Null(AssetBundleObjectLoader.LoadAsset<Texture>(path)!.GetObject<Texture>());
        Assert.NotNull(AssetBundleObjectLoader.LoadAsset<Texture>("Prefabs/Big Truck")!.GetObject<Texture>());
        // Without the manifest the truck comes alone: one bundle where there would be three.
        Assert.Equal(1, AssetBundleManager.LoadedCount);
    }

    [Fact]
    public void A_copy_of_a_packaged_object_keeps_its_bundle_until_it_is_destroyed()
    {
        var template = new SceneObject("sign");
        File.WriteAllBytes($"{bundles}/{NameOf("sign")}", Package.Write(NameOf("sign"), [new PackageEntry("sign", false, template)], out _));
        Open();
        var sign = AssetBundleObjectLoader.CloneAsset("sign")!;
        Assert.Equal(1, AssetBundleManager.LoadedCount);
        Objects.DestroyNow(sign);
        // The paint holds a texture and no scene object, so there is nothing to copy, and its
        // bundle must be let go at once.
        Assert.Null(AssetBundleObjectLoader.CloneAsset("paint"));
        Assert.Equal(0, AssetBundleManager.LoadedCount);
    }

    private static string NameOf(string path) => BundleNames.Of(path);

    private void Open() => AssetBundleManager.Initialize(AssetBundlesMode.DEBUG, bundles, "Android");

    private void Put(string path)
    {
        // Without a slash LastIndexOf gives -1, so the name starts at 0 and is the whole path;
        // "Prefabs/Big Truck" gives "Big Truck".
        var name = path[(path.LastIndexOf('/') + 1)..];
        var file = $"{bundles}/{NameOf(path)}";
        // The bundle's name may contain folders of its own, which have to exist before the file is
        // written.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, Package.Write(NameOf(path), [new PackageEntry(name, false, Texture.FromPixels(name, 1, 1, [1, 2, 3, 4]))], out _));
    }
}
