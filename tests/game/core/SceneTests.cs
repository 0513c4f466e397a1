/*
 * Loads small made-up scene trees through SceneLoader and checks what arrives, what is reported
 * and how WorldTravel and GameStartSettings use the same loader. The constructor writes a scene
 * list into a temporary folder, registers empty scenes and collects results in loaded and errors.
 * Tests then start a load and call Run, which steps the game loop in simulated time, before they
 * look at the outcome. Loader, folders and log are static, so the constructor resets them before a
 * test and Dispose puts them back after it.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests.Data;

namespace Haulvane.Game.Tests.Core;

public sealed class SceneTests : IDisposable
{
    /// <summary>
    /// Taken by the field initializer, which runs before the constructor body points
    /// Folders.Persistent elsewhere.
    /// </summary>
    private readonly string before = Folders.Persistent;
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("haulvane-scenes");
    private readonly List<string> loaded = [], errors = [];

    public SceneTests()
    {
        Services.ResetAll();
        Folders.Persistent = folder.CreateSubdirectory("data").FullName;
        Directory.CreateDirectory(folder.FullName + "/Resources");
        // The real tables are linked in, because RealTables.Use below makes this folder the root
        // for tables and scene list alike. The recursive delete in Dispose removes the link, not
        // its target.
        Directory.CreateSymbolicLink(folder.FullName + "/deploys", RealTables.Packed + "/deploys");
        static SceneInfo Info(string name, params SceneChildInfo[] childs) => new() { sceneName = name, childs = childs };
        static SceneChildInfo Child(string name, bool canLoad = true) => new() { sceneName = name, CanLoad = canLoad };
        // Lamps hangs under both World and Signs, Gone is never registered, Off may not load, and
        // Feathers lies three levels below World. The first test therefore expects just World,
        // Signs, Lamps and Birds.
        var scenes = new SceneCollection
        {
            scenesInfo = [Info("World", Child("Signs"), Child("Gone"), Child("Off", false), Child("Lamps")), Info("Signs", Child("Lamps"), Child("Birds")), Info("Birds", Child("Feathers"))],
        };
        File.WriteAllBytes(folder.FullName + "/Resources/ScenesSettings.asset", Package.Write("ScenesSettings", [new PackageEntry("ScenesSettings", false, scenes)], out _));
        RealTables.Use(folder.FullName);
        BuildSettings.Get.AssetBundlesMode = AssetBundlesMode.NO_ASSET;
        foreach (var name in new[] { "World", "Signs", "Off", "Lamps", "Birds", "Feathers", "SceneLoader", "SwitzerlandOcclusion", "FranceOcclusion" }) Scenes.Register(name, static () => []);
        PlatformLog.ToConsole = false;
        PlatformLog.Written += (message, _, level) => { if (level == LogLevel.Error) errors.Add(message); };
        SceneLoader.instance.Initialize();
        CanvasLoading.instance._textHeader = new SceneObject("Header").Add<UiLabel>();
        Objects.Keep(CanvasLoading.instance._textHeader.Object);
        // The throwing listener is added ahead of the recording one, so loaded fills only if one
        // listener's exception doesn't keep the next from being called.
        SceneLoader.instance.AllSceneLoaded += (_, _) => throw new InvalidOperationException("bad listener");
        SceneLoader.instance.AllSceneLoaded += (name, _) => loaded.Add(name);
        // Drops what the setup itself logged, so the tests see only errors of their own.
        errors.Clear();
    }

    public void Dispose()
    {
        Services.ResetAll();
        Folders.Persistent = before;
        folder.Delete(recursive: true);
        RealTables.Use(RealTables.Packed);
    }

    [Fact]
    public void A_scene_comes_with_all_that_belongs_to_it()
    {
        SceneLoader.instance.LoadScene("World", LoadMode.Single, 1);
        Run(4.5f);
        Assert.Equal(["World"], loaded);
        Assert.Equal(["World", "Signs", "Lamps", "Birds"], SceneLoader.instance.GetAllLoadedScene());
        Assert.All(errors, e => Assert.Contains("\"Gone\"", e));
        // The scenes are there, yet the loading canvas stays and time stands still until
        // EndLoading is called.
        Assert.True(CanvasLoading.IsVisible && Time.Scale == 0);
        WorldEvents.EndLoading(0.1f);
        Run(0.5f);
        Assert.False(CanvasLoading.IsVisible);
    }

    [Fact]
    public void A_second_load_ends_the_first_and_a_missing_scene_says_so()
    {
        SceneLoader.instance.LoadScene("World", LoadMode.Single, 1);
        // Half a second leaves the first load unfinished. World must then never be reported, so
        // loaded holds only Birds.
        Run(0.5f);
        SceneLoader.instance.LoadScene("Birds", LoadMode.Additive);
        Run(4);
        Assert.Equal(["Birds"], loaded);
        SceneLoader.instance.LoadScene("Nowhere", LoadMode.Single, 1);
        Run(4);
        Assert.Contains(errors, e => e.Contains("\"Nowhere\""));
        Assert.Contains("Nowhere", CanvasLoading.instance._textHeader!.Text);

        // As it says it tries again.
        Scenes.Register("Nowhere", static () => []);
        // No new LoadScene call is made; the failed load has to pick up the scene registered
        // meanwhile.
        Run(8);
        Assert.Contains("Nowhere", loaded);
    }

    [Fact]
    public void The_start_screen_breaks_off_a_travel_and_the_next_one_goes()
    {
        // Makes the worlds open without any player progress.
        WorldTravel.IsUnlocked = _ => true;
        WorldInfo.CurrentPatch = PatcheType.Switzerland;
        WorldTravel.Travel(PatcheType.France, false);
        WorldTravel.Travel(PatcheType.Switzerland, false);
        // The first call changes CurrentPatch at once, before a scene is loaded. The second comes
        // during that travel and has no effect, so France stays.
        Assert.Equal((true, PatcheType.France), (WorldTravel.IsTravelling, WorldInfo.CurrentPatch));
        SceneLoader.instance.LoadStartScreen();
        Run(4);
        Assert.False(WorldTravel.IsTravelling);
        WorldTravel.Travel(PatcheType.Switzerland, false);
        Run(4);
        // FranceOcclusion is missing from the list because the start screen ended that travel
        // before its scene was reported.
        Assert.Equal(["SceneLoader", "SwitzerlandOcclusion"], loaded);
        Assert.False(WorldTravel.IsTravelling);
        Assert.Throws<InvalidOperationException>(() => WorldTravel.Travel(PatcheType.Lion, false));
    }

    [Theory]
    [InlineData(60, false)]
    [InlineData(3600, true)]
    public void A_long_absence_starts_the_game_over(int seconds, bool startsOver)
    {
        var watch = GameStartSettings.Instance;
        Assert.False(watch.WasAwayLong);
        Screen.PretendFocus(false);
        Assert.InRange(GameStartSettings.GetTimeDelta(), 0, 1000);
        // Sets the stored time back instead of waiting: 3600 becomes 3,600,000 ms before now. It
        // must come after the loss of focus and before its return.
        StoredValues.SetLong(GameStartSettings.LAST_ONLINE_KEY, ServerTime.GetTime() - seconds * 1000);
        Screen.PretendFocus(true);
        Run(4);
        Assert.Equal(startsOver ? ["SceneLoader"] : [], loaded);
        Assert.Equal(startsOver, watch.WasAwayLong);
        Assert.Equal(SpawnType.SavePoint, watch.CurrentConfigGameStart.spawn_id);
    }

    /// <summary>
    /// No real time passes. 4.5 makes about 45 steps; the float sum may add one.
    /// </summary>
    private static void Run(float seconds) { for (var t = 0f; t < seconds; t += 0.1f) Loop.Step(0.1f); }
}
