/*
 * Plays the start of the game from the start screen into a world, with tables that are whole,
 * damaged or missing. The constructor copies the tables to a temporary folder and registers a
 * start screen and two worlds. A test loads the start screen and steps the loop until IsInWorld
 * holds or header shows a message. The small World component ends the loading, without which the
 * canvas would stay. Static services, folders and tables are reset around each test.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Tests.Data;

namespace Haulvane.Game.Tests.Core;

/// <summary>The whole start, offline, from the first scene into a world that is nothing but its name.</summary>
public sealed class StartTests : IDisposable
{
    private readonly string before = Folders.Persistent;
    private readonly DirectoryInfo data = Directory.CreateTempSubdirectory("haulvane-start"), packaged = Directory.CreateTempSubdirectory("haulvane-start-tables");
    private readonly List<string> errors = [];
    /// <summary>
    /// The text line of the loading canvas, where the tests look for the name of whatever stops the
    /// start.
    /// </summary>
    private readonly UiLabel header;

    /// <summary>Nothing in the game rests on these.</summary>
    private static readonly string[] unread = ["config_push_notifications", "config_tutorial", "news_types", "start_points", "localization_custom"];

    public StartTests()
    {
        Services.ResetAll();
        Folders.Persistent = data.FullName;
        Directory.CreateDirectory(packaged.FullName + "/deploys");
        // Copies and no link, because the tests delete and overwrite these files and the packed
        // ones must stay whole.
        foreach (var file in Directory.GetFiles(RealTables.Packed + "/deploys")) File.Copy(file, $"{packaged.FullName}/deploys/{Path.GetFileName(file)}");
        RealTables.Use(packaged.FullName);
        BuildSettings.Get.AssetBundlesMode = AssetBundlesMode.NO_ASSET;
        PlayerKeeper.Install();
        // Runs at each load of the start screen, so every return gets new objects. The updater is
        // handed its controller here, as no stored scene does it.
        Scenes.Register(SceneLoader.StartScreen, static () =>
        {
            var start = new SceneObject("Start");
            var enter = start.Add<EnterGameController>();
            start.Add<ProjectUpdater>()._enterGameController = enter;
            return [start];
        });
        // Only these two worlds have a scene. Lion and FTUE have none registered.
        foreach (var world in new[] { "SwitzerlandOcclusion", "FranceOcclusion" }) Scenes.Register(world, static () => [new SceneObject("World").Add<World>().Object]);
        header = new SceneObject("Header").Add<UiLabel>();
        Objects.Keep(header.Object);
        CanvasLoading.Init()._textHeader = header;
        PlatformLog.ToConsole = false;
        // Exceptions count as well as errors, since the first test demands that neither is logged.
        PlatformLog.Written += (message, _, level) => { if (level is LogLevel.Error or LogLevel.Exception) errors.Add(message); };
    }

    public void Dispose()
    {
        Services.ResetAll();
        Folders.Persistent = before;
        data.Delete(recursive: true);
        packaged.Delete(recursive: true);
        RealTables.Use(RealTables.Packed);
    }

    [Fact]
    public void Ten_returns_to_the_start_leave_one_of_everything()
    {
        Scenes.LoadNow(SceneLoader.StartScreen);
        Assert.True(ReachesWorld());
        Return();
        // Measured after one return and not after the first start, so that what is set up once
        // doesn't count as growth. Nine more returns make the ten.
        var (after, memory) = (Census(), GC.GetTotalMemory(forceFullCollection: true));
        for (var i = 0; i < 9; i++) Return();
        Assert.Equal(after, Census());
        // Shrinking by any amount is fine; growth may reach 2 << 20 bytes, which is 2 MiB.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - memory, long.MinValue, 2 << 20);
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }

    [Fact]
    public void A_table_that_is_missing_or_damaged_is_named_on_the_screen_and_the_start_goes_on_once_it_is_back()
    {
        // Collects the complaints instead of failing at the first, so one run tells about all
        // tables.
        var silent = new List<string>();
        foreach (var file in Directory.GetFiles(packaged.FullName + "/deploys").Order())
        {
            var (name, good) = (Path.GetFileName(file), File.ReadAllBytes(file));
            // Without rows most tables only leave something out.
            var empty = name is "trucks" or "config_game_start" ? "[]"u8.ToArray() : null;
            // Null means deleted. Where empty is null too, Distinct drops the double: trucks and
            // config_game_start go through three rounds, the others through two.
            foreach (var damage in new[] { null, good[..(good.Length / 2)], empty }.Distinct())
            {
                if (damage == null) File.Delete(file); else File.WriteAllBytes(file, damage);
                // Without this the start could go on with tables read in the round before and
                // never meet the damage.
                TableReset.All();
                // The opening titles lie above it until they are told.
                var isSeen = false;
                // Set anew in each round, because the callback writes to this round's isSeen.
                CanvasLoading.GameReady = () => isSeen = true;
                Scenes.LoadNow(SceneLoader.StartScreen);
                var isNamed = false;
                // Also stops when the world is reached, for a table the start can do without.
                // isNamed keeps the result of the last step, so a name shown before the callback
                // came doesn't count.
                Loop.StepUntil(() => (isNamed = header.Text.Contains(name) && isSeen) || IsInWorld, 200, 0.1f);
                if (!isNamed && !unread.Contains(name)) silent.Add($"{name}: \"{header.Text}\"");
                // Only the file comes back. Nothing is reset or loaded again, so the waiting start
                // has to notice it by itself.
                File.WriteAllBytes(file, good);
                if (!ReachesWorld()) silent.Add($"{name} is back, and the start hangs: \"{header.Text}\"");
            }
        }
        Assert.True(silent.Count == 0, string.Join("\n", silent.Concat(errors)));
    }

    [Theory]
    [InlineData(PatcheType.France, "FranceOcclusion")]
    [InlineData(PatcheType.Lion, "SwitzerlandOcclusion")]
    [InlineData(PatcheType.FTUE, "SwitzerlandOcclusion")]
    public void A_forced_world_is_entered_at_once_and_one_that_is_missing_is_dropped(PatcheType forced, string scene)
    {
        // The FTUE scene now counts as packaged, so that case fails for its missing cells, while
        // Lion has no scene at all.
        BuildWorldWithoutGround("ftueocclusion");
        (BuildSettings.Get.ForcePatch, BuildSettings.Get.currentPatch) = (true, forced);
        Scenes.LoadNow(SceneLoader.StartScreen);
        Assert.True(Loop.StepUntil(() => Scenes.Get(scene) != null && !CanvasLoading.IsVisible, 300, 0.1f), string.Join("\n", errors));
        // Only France stays forced. The other two are dropped, and the player enters Switzerland
        // instead.
        Assert.Equal(forced == PatcheType.France, BuildSettings.Get.HasForcedPatch);
    }

    [Fact]
    public void Whoever_fell_in_a_world_without_ground_starts_in_the_first()
    {
        BuildWorldWithoutGround("ftueocclusion");
        WorldInfo.CurrentPatch = PatcheType.FTUE;
        // Far below the ground, as after a long fall. This place must not be carried into the new
        // world.
        StoredValues.SetVector("PlayerPosition", new(300, -4000, 300));
        Scenes.LoadNow(SceneLoader.StartScreen);
        Assert.True(ReachesWorld(), string.Join("\n", errors));
        // The change has to reach the server's player too, not only the local state.
        Assert.Equal((PatcheType.Switzerland, 1), (WorldInfo.CurrentPatch, ServerEmulator.Player!.activePatchId));
        Assert.Equal(PatchTemplates.Instance.GetPatch(1)!.StartPosition, WorldInfo.PlayerPosition);
    }

    [Fact]
    public void A_first_world_that_can_not_be_entered_is_named_on_the_screen()
    {
        var patches = packaged.FullName + "/deploys/patches";
        // The first world now bears a name without a scene, and no quoted "Switzerland" is left in
        // the table. The tables must be reset afterwards, or the old name would stay in use.
        File.WriteAllText(patches, File.ReadAllText(patches).Replace("\"Switzerland\"", "\"Lion\"", StringComparison.Ordinal));
        TableReset.All();
        Scenes.LoadNow(SceneLoader.StartScreen);
        Assert.True(Loop.StepUntil(() => header.Text.Contains("Switzerland"), 200, 0.1f), header.Text);
    }

    /// <summary>Its scene is packaged, its cells are not.</summary>
    private void BuildWorldWithoutGround(string scene)
    {
        // Replaces the NO_ASSET of the constructor. An empty file with the right name is enough to
        // make the scene count as packaged.
        BuildSettings.Get.AssetBundlesMode = AssetBundlesMode.DEBUG;
        var bundles = Directory.CreateDirectory($"{packaged.FullName}/AssetBundles/{ConfigureManager.AssetBundlesFolderName}/scenes").FullName;
        File.WriteAllText($"{bundles}/{scene}{BundleNames.Ending}", "");
    }

    private static void Return()
    {
        SceneLoader.instance.LoadStartScreen();
        // The old world still stands right after the call. Without this wait ReachesWorld could
        // succeed at once, before anything was left.
        Loop.StepUntil(() => Scenes.Get(SceneLoader.StartScreen) != null, seconds: 0.1f);
        Assert.True(ReachesWorld());
    }

    /// <summary>
    /// The scene alone is not enough: it exists while the canvas still covers it.
    /// </summary>
    private static bool IsInWorld => Scenes.Get("SwitzerlandOcclusion") != null && !CanvasLoading.IsVisible;

    private static bool ReachesWorld() => Loop.StepUntil(() => IsInWorld, 300, 0.1f);

    /// <summary>What must not grow.</summary>
    private static string Census() => string.Join(", ",
        $"{Scenes.Loaded.Append(Scenes.Kept).Sum(s => s.Roots.Sum(r => r.SelfAndDescendants().Count()))} objects",
        $"{Localization.instance.UpdateLanguage.Count} language listeners",
        $"{Events.instance.Count(typeof(EndLoadingEvent))} loading listeners",
        $"{Events.instance.Count(typeof(TeleportTruck))} teleport listeners");

    /// <summary>Ends the loading as a streamed world does.</summary>
    private sealed class World : Component
    {
        protected override void OnStart() => SceneLoader.instance.AllSceneLoaded += End;
        /// <summary>
        /// The loader outlives the scene, so without this each return would leave one more listener
        /// behind.
        /// </summary>
        protected override void OnDestroy() => SceneLoader.instance.AllSceneLoaded -= End;
        private void End(string scene, float delay) => WorldEvents.EndLoading(0.1f);
    }
}
