/*
 * Streams a strip of 25 by 3 cells around a truck position that the tests set by hand. Items packs
 * the collection and one flat scene for each cell but the missing one, and MSLoader loads and
 * unloads them as the loop steps. The tests compare Cells, the scenes now loaded, with Wanted,
 * which works out the near cells from a grid of its own. The fields truck, endings and errors link
 * the loader's callbacks with the assertions.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.World;

namespace Haulvane.Game.Tests.World;

/// <summary>A strip of flat cells in two qualities, 100 m each, with one cell missing from the content.</summary>
public sealed class StreamingTests : IDisposable
{
    private const float Size = 100, Radius = 150;
    /// <summary>
    /// Covers X 1200 to 1300 and Z 200 to 300. The tests keep the truck below Z 200, so it comes
    /// near this cell but never needs its ground.
    /// </summary>
    private const string Missing = "Strip_x12_y0_z2_Low";

    private static readonly Lazy<string> packed = new(() => SmallPackage.Make(Items()));

    private readonly MSLoader loader;
    private readonly List<string> errors = [];
    private Vector3 truck = new(250, 0, 150);
    private int endings;

    public StreamingTests()
    {
        Services.ResetAll();
        RealTables.Use(packed.Value);
        GameLayers.Define();
        AssetBundleManager.Initialize(AssetBundlesMode.DEBUG, packed.Value + "/AssetBundles/Android", "Android");
        SettingsData.Quality.Value = SettingsData.Qualities.Low;
        // The log event outlives the test instance, so Dispose has to take the handler off again.
        PlatformLog.Written += Note;
        loader = new SceneObject("Streamer").Add<MSLoader>();
        // The loader asks through this function, so assigning the field is enough to move the
        // truck.
        loader.TruckPosition = () => truck;
        loader.StartLoadEnded += () => endings++;
        Loop.Step();
    }

    public void Dispose()
    {
        PlatformLog.Written -= Note;
        SettingsData.Quality.Value = SettingsData.Qualities.Low;
    }

    [Fact]
    public void Ground_is_always_there_and_never_more_than_needed()
    {
        // The first load has to finish while game time stands still.
        Time.Scale = 0;
        loader.Load();
        Assert.True(Loop.StepUntil(() => endings == 1));
        Time.Scale = 1;
        // Each step moves the truck about 0.83 m, so the 2000 m from X 250 to 2250 take about 2400
        // steps.
        for (; truck.X < 2250; truck.X += 25 / 30f)
        {
            Loop.Step();
            Assert.True(HasGround(), $"no ground at {truck}");
            // A margin of 30 m on both sides of the radius leaves time for loading and unloading:
            // cells within 120 m must be there, and cells beyond 180 m must be gone.
            Assert.Empty(Wanted(Radius - 30).Except(Cells()));
            Assert.Empty(Cells().Except(Wanted(Radius + 30)));
        }
        // Streaming on the way must not report another end of the start load. The missing cell
        // comes within 150 m between about X 1059 and 1441, and all that time may give only one
        // error.
        Assert.Equal(1, endings);
        Assert.Single(errors, e => e.Contains($"Cell \"{Missing}\""));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_interrupts_it_the_ground_is_there_in_the_end_and_once(int seed)
    {
        var dice = new Dice(seed);
        for (var i = 0; i < 60; i++)
        {
            if (dice.Next(0, 3) == 0) truck = new(dice.Next(1, 2499f), 0, dice.Next(1, 199f));
            if (dice.Next(0, 4) == 0) SettingsData.Quality.Value = (SettingsData.Qualities)dice.Next(0, 2);
            if (dice.Next(0, 4) == 0) loader.Stop();
            // Set to zero before Load, so that the wait below counts only endings raised from here
            // on.
            endings = 0;
            loader.Load();
            for (var frames = dice.Next(0, 9); frames > 0; frames--) Loop.Step();
            // Rounds that leave here don't wait for their load, so the next round's Load or Stop
            // meets it half done.
            if (dice.Next(0, 4) != 0) continue;
            Assert.True(Loop.StepUntil(() => endings == 1));
            Assert.True(HasGround());
            // Both lists are sorted and compared whole, so a cell loaded twice fails here, which
            // Except would not notice.
            Assert.Equal(Wanted(Radius).Order(), Cells().Order());
        }
    }

    [Fact]
    public void Time_stands_still_while_another_quality_comes()
    {
        Time.Scale = 0;
        loader.Load();
        Assert.True(Loop.StepUntil(() => endings == 1));
        Time.Scale = 1;
        SettingsData.Quality.Value = SettingsData.Qualities.Medium;
        // Stops at the second ending, or at the first frame that has no ground while time runs.
        // The next assertion tells the two apart.
        Assert.True(Loop.StepUntil(() => endings == 2 || !HasGround() && Time.Scale != 0));
        Assert.True(HasGround());
        Assert.False(Pause.IsReloading);
    }

    [Fact]
    public void Nothing_of_a_world_arrives_after_it_was_left()
    {
        // The world is left after 0 to 11 frames, to cut the loading at different stages. Thirty
        // more frames then give late scenes the chance to turn up.
        for (var frames = 0; frames < 12; frames++)
        {
            Scenes.Register("Scenes/Elsewhere", () => [new SceneObject()]);
            var world = new SceneObject("Streamer").Add<MSLoader>();
            world.TruckPosition = () => truck;
            world.Load();
            for (var i = 0; i < frames; i++) Loop.Step();
            Scenes.LoadNow("Elsewhere");
            for (var i = 0; i < 30; i++) Loop.Step();
            Assert.Empty(Cells());
        }
    }

    private static IEnumerable<ContentItem> Items()
    {
        var world = new MSCollection { parents = [Grid(SettingsData.Qualities.Low), Grid(SettingsData.Qualities.Medium)] };
        yield return new("Switzerland", () => world) { IsResource = true };
        // The missing cell stays in the collection, so the loader asks for it, but no scene is
        // packed under its name.
        foreach (var cell in world.parents.SelectMany(p => p.cells))
            if (cell.sceneName != Missing) yield return new("Scenes/MapStreamer/Switzerland/" + cell.sceneName, () => Ground(cell)) { Kind = ContentKind.Scene };
    }

    private static MSParent Grid(SettingsData.Qualities quality)
    {
        var grid = new MSParent { Quality = quality, prefix = "Strip", sizeGrid = Size, sqrtDistance = Radius * Radius };
        // GetCell is asked with the middle of the cell, away from its edges. For x 2 and z 1 that
        // is (250, 0, 150), with bounds from X 200 to 300 and Z 100 to 200.
        for (var x = 0; x < 25; x++)
            for (var z = 0; z < 3; z++)
                grid.GetCell(new Vector3(x + 0.5f, 0, z + 0.5f) * Size, quality).bounds = Bounds.FromMinMax(new Vector3(x, -1, z) * Size, new Vector3(x + 1, 1, z + 1) * Size);
        return grid;
    }

    private static SceneObject Ground(MSCell cell)
    {
        var o = new SceneObject("Ground") { Layer = GameLayers.Land };
        // The collider is placed by the lowest corner of the cell, not its middle: bounds with the
        // middle (250, 0, 150) give (200, 0, 100).
        o.Transform.Position = ((Vector3)cell.bounds.center - (Vector3)cell.bounds.size / 2) with { Y = 0 };
        o.Add<GroundCollider>().Set([0, 0, 0, 0], Size);
        return o;
    }

    private bool HasGround() => Physics.Ray(truck + Vector3.UnitY, -Vector3.UnitY, 5, GameLayers.Ground) != null;

    private static IEnumerable<string> Cells() => Scenes.Loaded.Select(s => s.Name).Where(name => name.StartsWith("Strip", StringComparison.Ordinal));

    /// <summary>
    /// Measures on the plane from the truck to the nearest point of each cell, which is 0 for the
    /// cell it stands in. At (250, 0, 150) with radius 150, the middle row gives cells 0 to 4 and
    /// each outer row cells 1 to 3, eleven in all. The missing cell is left out, as it can never
    /// load.
    /// </summary>
    private IEnumerable<string> Wanted(float radius) =>
        from cell in Grid(SettingsData.Quality.Value).cells
        let near = cell.bounds.ClosestPoint(truck)
        where cell.sceneName != Missing && Vector2.Distance(new(near.X, near.Z), new(truck.X, truck.Z)) <= radius
        select cell.sceneName;

    private void Note(string line, string stack, LogLevel level) { if (level == LogLevel.Error) errors.Add(line); }
}
