/*
 * Drives AssetBundleUpdater against a local FileServer and checks what ends up on disk and which
 * archives were asked for. The constructor points Folders.Packaged at a temporary folder whose
 * contents list defines a starting packet, "start", and a second one, "desert", and then publishes
 * version "one". Each test changes the server or the disk, calls Update for a complete run, and
 * compares the local Android folder with what was published. Folders.Packaged is static, so
 * Dispose has to put the old value back before the temporary folder goes.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests.Net;

namespace Haulvane.Game.Tests.Core;

/// <summary>A bundle server with two packets, and a device that follows it.</summary>
public sealed class ContentUpdateTests : GameFixture
{
    private const string Start = "prefabs/tree.assetbundle", More = "prefabs/desert/cactus.assetbundle";
    private readonly FileServer server = new();
    /// <summary>
    /// Field initialisers run before any constructor body, so this holds the value from before the
    /// constructor replaces it.
    /// </summary>
    private readonly string before = Folders.Packaged;
    private readonly DirectoryInfo packaged = Directory.CreateTempSubdirectory("haulvane-packets");

    public ContentUpdateTests()
    {
        Folders.Packaged = packaged.FullName;
        Directory.CreateDirectory(packaged.FullName + "/Resources");
        // "start" includes the empty prefix and excludes prefabs/desert, so it owns the tree
        // bundle, while the cactus bundle belongs to "desert". Only "start" is marked as starting,
        // which is why a plain update never asks for desert.zip.
        File.WriteAllText(packaged.FullName + "/Resources/Contents.txt",
            """{"Packets": [{"IsStarting": true, "Name": "start", "Include": [""], "Exclude": ["prefabs/desert"]}, {"Name": "desert", "Include": ["prefabs/desert"]}]}""");
        Loop.Step();
        Publish("one");
    }

    private static string Local => Folders.Persistent + "/Android";

    public override void Dispose()
    {
        server.Dispose();
        Folders.Packaged = before;
        packaged.Delete(recursive: true);
        base.Dispose();
    }

    [Fact]
    public void Only_stale_packets_are_fetched_and_what_the_server_dropped_goes()
    {
        Assert.Equal("success", Update());
        Assert.Equal("one", File.ReadAllText($"{Local}/{Start}"));
        Assert.False(File.Exists($"{Local}/{More}"));
        Assert.False(AssetManager.Instance.ExistsPackets(["desert"]));
        Assert.Equal(["start.zip"], Archives());

        // A file that the manifest does not list. The run has to delete it although no archive is
        // fetched, so the cleanup cannot hang on a download.
        File.WriteAllText(Local + "/prefabs/old.assetbundle", "old");
        Assert.Equal("success", Update());
        Assert.Empty(Archives());
        Assert.False(File.Exists(Local + "/prefabs/old.assetbundle"));

        // Both hashes change here, but the desert packet was never installed.
        Publish("two");
        Assert.Equal("success", Update());
        Assert.Equal("two", File.ReadAllText($"{Local}/{Start}"));
        // GetFiles does not look into subfolders, so this says that the manifest is the one file
        // left directly in the folder: no archive or partial download stays beside it.
        Assert.Equal([Local + "/Android"], Directory.GetFiles(Local));
    }

    [Theory]
    [InlineData("no zip")]
    [InlineData("leads out")]
    [InlineData("server is gone")]
    [InlineData("manifest is damaged")]
    public void A_bad_packet_fails_the_run_and_the_next_one_succeeds(string fault)
    {
        // ToArray copies the entries, so the good files outlive the Clear below and can be written
        // back afterwards.
        var good = server.Files.ToArray();
        switch (fault)
        {
            case "no zip": server.Files["/Android/start.zip"] = [1, 2, 3]; break;
            // The entry that climbs out comes before a good one. The check for the tree bundle
            // below therefore also shows that the rest of such an archive is not installed.
            case "leads out": server.Files["/Android/start.zip"] = TestArchive.Of(("../../escaped", "x"), (Start, "one")); break;
            case "server is gone": server.Files.Clear(); break;
            default: server.Files["/Android/Android"] = [1, 2, 3]; break;
        }
        Assert.Equal("error", Update());
        Assert.False(File.Exists($"{Local}/{Start}"));
        // Two steps up can end in different places depending on the folder the archive is unpacked
        // in, so both candidates are checked.
        Assert.False(File.Exists(Folders.Persistent + "/../escaped") || File.Exists(Folders.Persistent + "/escaped"));
        foreach (var (path, bytes) in good) server.Files[path] = bytes;
        Assert.Equal("success", Update());
        Assert.Equal("one", File.ReadAllText($"{Local}/{Start}"));
    }

    [Fact]
    public void A_packaged_archive_saves_the_download()
    {
        Directory.CreateDirectory(packaged.FullName + "/AssetBundles/Android");
        // The same bytes as on the server, so they match the published manifest. The manifest
        // still comes from the server; just the archive request is saved.
        File.WriteAllBytes(packaged.FullName + "/AssetBundles/Android/start.zip", server.Files["/Android/start.zip"]);
        Assert.Equal("success", Update());
        Assert.Equal("one", File.ReadAllText($"{Local}/{Start}"));
        Assert.Empty(Archives());
    }

    /// <summary>
    /// Units change at 1024: 1023 stays in bytes, 1536 / 1024 gives 1.5 kb, and 1048576 is 1024 *
    /// 1024 and so 1 mb. A negative size is shown as 0.
    /// </summary>
    [Theory]
    [InlineData(-5, "0loading.byte")]
    [InlineData(1023, "1023loading.byte")]
    [InlineData(1536, "1.5loading.kb")]
    [InlineData(1048576, "1loading.mb")]
    public void Sizes_are_short(long bytes, string text) => Assert.Equal(text, AssetBundleUpdater.ConverSpeed(bytes));

    /// <summary>
    /// Turns "GET /Android/start.zip" into "start.zip". An archive fetched by several range
    /// requests would appear once for each of them. Update clears the log first, so this covers the
    /// latest run alone.
    /// </summary>
    private string[] Archives() => [.. server.Gets.Where(r => r.Contains(".zip")).Select(r => r.Split(' ')[1]["/Android/".Length..])];

    private void Publish(string version)
    {
        // The hashes are made from the version, not from the bundle bytes, so publishing a new
        // version makes both bundles stale at once.
        var manifest = new BundleManifest { Bundles = { [Start] = new() { Hash = "s" + version }, [More] = new() { Hash = "m" + version } } };
        server.Files["/Android/Android"] = Package.Write("Android", [new PackageEntry("AssetBundleManifest", false, manifest)], out _);
        server.Files["/Android/start.zip"] = TestArchive.Of((Start, version));
        server.Files["/Android/desert.zip"] = TestArchive.Of((More, version));
    }

    private string Update()
    {
        server.Requests.Clear();
        var ends = new List<string>();
        var updater = new AssetBundleUpdater();
        updater.UpdateSuccess += () => ends.Add("success");
        updater.UpdateError += _ => ends.Add("error");
        updater.Initialize(server.Address + "/Android", Local, ConfigureManager.AssetBundlesStreamingPath);
        updater.AssetBundleUpdate(AssetBundlesMode.COMPLETE);
        RunUntil(() => ends.Count > 0);
        // Further frames give a second, late ending the chance to show up, which Assert.Single
        // would then reject.
        for (var i = 0; i < 3; i++) Loop.Step();
        return Assert.Single(ends);
    }
}
