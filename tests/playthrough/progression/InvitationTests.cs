/*
 * Plays two scenes in the running game: fetching a missing world at a border, and following the
 * game's pages for a reward. The first test talks to a local FileServer; OfferPacket makes the
 * game learn of the packet before StartGame, and the archive is put on the server only for the
 * last of three tries. The second swaps the browser for a list, so that opened pages can be
 * compared by host. Both change settings shared by the whole game, such as BuildSettings,
 * ConfigureManager and Links, and then judge by window, time scale, world and balance.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Tests;
using Haulvane.Game.Tests.Core;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Progression;

using static Quests.Steps;

/// <summary>What only some builds show: content that is fetched when it is needed, and the game's pages on social networks.</summary>
public sealed class InvitationTests
{
    /// <summary>
    /// Serves as the key in the manifest and as the entry in the archive, so both speak of the same
    /// bundle.
    /// </summary>
    private const string Bundle = "prefabs/france.assetbundle";

    /// <summary>
    /// The player declines, then meets a failed download, then succeeds. The first two rounds must
    /// end where they began: in Switzerland, on the road, with time running at 1, since a window
    /// that forgets to restore the scale would leave the game frozen.
    /// </summary>
    [Fact]
    public void A_world_that_is_not_on_the_device_is_fetched_at_the_border()
    {
        using var driver = new InputDriver();
        using var server = new FileServer();
        OfferPacket(driver, server);
        driver.StartGame();
        WaitForRoad(driver);
        // The world is unlocked first, so that only the missing content stands between the truck
        // and France. The patch points to id 1, and the template with that id carries the name
        // "france", which is also the packet's name in OfferPacket and the archive's name on the
        // server; these must agree.
        ServerEmulator.Player!.accountVars.setVarInteger(RegionCampaign.UnlockedKey, RegionCampaign.ReleasedWorlds);
        PatchTemplates.Instance.GetPatch((int)PatcheType.France)!.dlc_ids = [1];
        DLCTemplates.Instance.Templates = [new() { id = 1, name = "france", size = 85.5f }];
        BuildSettings.Get.AssetBundlesMode = AssetBundlesMode.COMPLETE;
        ConfigureManager.AssetBundlesUrl = server.Address + "/";
        Place(driver, CustomsPointsTemplates.Instance.GetTemplate(1)!, 0);
        var place = TestRoad.Truck.Transform.Position;

        driver.Click("Enter place");
        driver.Run(1);
        driver.Picture("download 1 question");
        driver.Click("Ask/Close");
        driver.Run(1);
        driver.Picture("download 2 declined");
        driver.Click("Message/Content/OK");
        driver.Run(1);
        Assert.Equal((PatcheType.Switzerland, CurrentWindow.WindowType.ROAD, 1f), (WorldInfo.CurrentPatch, CurrentWindow.ActiveWindowType.Value, Time.Scale));
        Assert.True(Vector3.Distance(place, TestRoad.Truck.Transform.Position) < 2);

        // The server has lost the packet.
        driver.Click("Enter place");
        driver.Click("Ask/Content/Download");
        // Waiting for the message alone is not enough, as the loading screen may still cover the
        // key that is clicked next.
        driver.WaitFor(() => driver.Find("Message/Content/OK") != null && !CanvasLoading.IsVisible, "the failure", 60);
        driver.Run(1);
        driver.Picture("download 3 failed");
        driver.Click("Message/Content/OK");
        driver.Run(1);
        Assert.Equal((PatcheType.Switzerland, CurrentWindow.WindowType.ROAD, 1f), (WorldInfo.CurrentPatch, CurrentWindow.ActiveWindowType.Value, Time.Scale));

        // Until here the server had only the manifest, which is why the try before had to fail.
        // The entry's "one" matches the Hash that OfferPacket wrote into the manifest.
        server.Files["/Android/france.zip"] = TestArchive.Of((Bundle, "one"));
        driver.Click("Enter place");
        driver.Click("Ask/Content/Download");
        driver.WaitFor(() => WorldInfo.CurrentPatch == PatcheType.France && !CanvasLoading.IsVisible && TestRoad.Truck.Active, "the other world", 120);
        driver.Run(1);
        driver.Picture("download 4 over the border");
        Assert.True(AssetManager.Instance.ExistsPackets(["france"]));
        Assert.Equal((CurrentWindow.WindowType.ROAD, 1f), (CurrentWindow.ActiveWindowType.Value, Time.Scale));
    }

    [Fact]
    public void The_games_pages_are_offered_on_the_road_and_in_the_settings()
    {
        using var driver = new InputDriver();
        var opened = new List<string>();
        Links.Browser = page => opened.Add(page.Host);
        driver.StartGame();
        var links = BuildSettings.Get.SocialLinks;
        (links.Instagram.Web, links.Facebook.Web, links.VK.Web, links.Discord.Web, links.Telegram.Web) = ("https://i.test/", "https://f.test/", "https://v.test/", "https://d.test/", "https://t.test/");
        WaitForRoad(driver);
        Assert.Null(driver.Find("Follow"));
        // The level is raised on the emulated server and in the client's profile, both to exactly
        // SocialLevel; the banner was absent before and must appear at this level.
        ServerEmulator.Player!.setLevel(ConfigGameserver.Instance.SocialLevel);
        Profile.Level.Value = ConfigGameserver.Instance.SocialLevel;
        driver.Run(1);
        driver.Picture("follow 1 banner");
        driver.Click("Follow");
        driver.Run(1);
        driver.Picture("follow 2 window");
        driver.Click("Social/Content/Follow us");
        driver.Run(1);
        driver.Picture("follow 3 opened");
        Assert.Equal(["f.test"], opened);
        Assert.Null(driver.Find("Follow"));

        // Back in the game: the gold is offered, and paid once.
        var social = Objects.Find<UISettingsController>()!._uiSettingsSocialController!;
        // Coming back twice must not double the reward. The gold is read after both calls, so the
        // check below covers just what "Take" brings: one SocialReward.
        social.ReturnFromPage();
        social.ReturnFromPage();
        driver.Run(1.5f);
        driver.Picture("follow 4 reward");
        var gold = Balance.Hard.Value;
        driver.Click("Take");
        driver.WaitFor(() => CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.ROAD, "the road");
        driver.Run(1);
        Assert.Equal(gold + ConfigGameserver.Instance.SocialReward, Balance.Hard.Value);

        UIHooks.OpenSettings!();
        driver.Click("Items/label.settings.profile");
        driver.Run(0.5f);
        driver.Picture("follow 5 settings");
        foreach (var page in new[] { "Instagram", "Facebook", "VK", "Discord", "Telegram" }) driver.Click("Keys/" + page);
        // The first "f.test" comes from the banner's window, the other five follow the order in
        // which the keys are clicked.
        Assert.Equal(["f.test", "i.test", "f.test", "v.test", "d.test", "t.test"], opened);
    }

    /// <summary>A server with one packet that this device lacks.</summary>
    private static void OfferPacket(InputDriver driver, FileServer server)
    {
        // Points the game at a temporary packaged folder and runs the updater against the server.
        // The old folder is put back, and the temporary one deleted, only after UpdateSuccess, so
        // the updater has finished with it by then.
        var (before, packaged) = (Folders.Packaged, Directory.CreateTempSubdirectory("haulvane-packets").FullName);
        Directory.CreateDirectory(packaged + "/Resources");
        // The packet names its content by the beginning of a path; Bundle starts with
        // "prefabs/france" and so belongs to it.
        File.WriteAllText(packaged + "/Resources/Contents.txt", """{"Packets": [{"Name": "france", "Include": ["prefabs/france"]}]}""");
        var manifest = new BundleManifest { Bundles = { [Bundle] = new() { Hash = "one" } } };
        server.Files["/Android/Android"] = Package.Write("Android", [new PackageEntry("AssetBundleManifest", false, manifest)], out _);
        Folders.Packaged = packaged;
        var isDone = false;
        var updater = new AssetBundleUpdater();
        updater.UpdateSuccess += () => isDone = true;
        updater.Initialize(server.Address + "/Android", Folders.Persistent + "/Android", ConfigureManager.AssetBundlesStreamingPath);
        updater.AssetBundleUpdate(AssetBundlesMode.COMPLETE);
        driver.WaitFor(() => isDone, "the list of packets");
        Folders.Packaged = before;
        Directory.Delete(packaged, true);
    }
}
