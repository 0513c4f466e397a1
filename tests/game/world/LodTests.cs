/*
 * Moves a camera away from a house at the origin and checks which of its models is active. The
 * constructor packs three tiny models, starts the bundle manager, the cache and the LOD loader,
 * and only then builds the house and its manager. Walk does most of the checking: it places the
 * eye, steps the loop and compares the names of the active models. Run only lets time pass, so
 * that the cache can forget what is not shown.
 */
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.World;

namespace Haulvane.Game.Tests.World;

/// <summary>A house with a good model up to 50 m, a plain one up to 150 m, and a box up to 300 m.</summary>
public sealed class LodTests : IDisposable
{
    private static readonly string[] models = ["Good", "Plain", "Box"];
    /// <summary>
    /// Made once and shared by the tests of this class, since xUnit builds a new instance for each
    /// test.
    /// </summary>
    private static readonly Lazy<string> packed = new(() => SmallPackage.Make(models.Select(name => new ContentItem("Houses/" + name, () => new SceneObject(name)))));

    private readonly SceneObject eye;
    private readonly LodGroup house;

    public LodTests()
    {
        Services.ResetAll();
        Folders.Packaged = packed.Value;
        AssetBundleManager.Initialize(AssetBundlesMode.DEBUG, packed.Value + "/AssetBundles/Android", "Android");
        SettingsData.Quality.Value = SettingsData.Qualities.Low;
        eye = new("Rig");
        // The camera hangs below the eye, so moving the eye in Walk moves the camera with it.
        new SceneObject("Camera", eye.Transform) { Tag = "MainCamera" }.Add<Camera>();
        SimpleCache.Initialize();
        LodGroupLoader.Initialize();
        var cell = new SceneObject("Cell");
        house = new SceneObject("House", cell.Transform).Add<LodGroup>();
        // The house must be assigned before this line, because Level puts its places below
        // house.Transform. Ultra has no entry of its own, and Medium hides the house.
        house.LOD = [Settings(SettingsData.Qualities.Low), Settings(SettingsData.Qualities.High), new() { Quality = SettingsData.Qualities.Medium, InVisible = true }];
        // The empty entry before the house checks that the manager gets past a hole in its list.
        cell.Add(new LodGroupManager { LodGroups = [null, house] });
    }

    public void Dispose() => SettingsData.Quality.Value = SettingsData.Qualities.Low;

    [Fact]
    public void A_house_changes_its_model_by_distance_without_a_gap()
    {
        Walk(0, "Good");
        // The limits belong to the nearer model: 50 m is still Good and 50.1 m is Plain. The last
        // step, from 299 m to 20 m, goes from Box to Good without stopping at Plain.
        foreach (var (distance, model) in new[] { (50f, "Good"), (50.1f, "Plain"), (150f, "Plain"), (149f, "Plain"), (151f, "Box"), (300.1f, ""), (299f, "Box"), (20f, "Good") })
            Walk(distance, model);
    }

    [Fact]
    public void Changes_that_overtake_each_other_leave_one_model()
    {
        var dice = new Dice(4);
        Walk(0, "Good");
        for (var i = 0; i < 200; i++)
        {
            eye.Transform.Position = new(dice.Next(0, 350f), 0, 0);
            for (var frames = dice.Next(1, 4); frames > 0; frames--) Loop.Step();
            // Every twentieth round the eye rests at 100 m, between the limits of 50 and 150 m, so
            // only Plain may be left of the unfinished changes.
            if (i % 20 == 19) Walk(100, "Plain");
            // The cache forgets all that is not shown, so that the next change has to wait again.
            if (i % 50 == 49) Run(40);
        }
    }

    [Fact]
    public void What_comes_back_within_half_a_minute_is_the_same()
    {
        Walk(0, "Good");
        var first = Shown().Single();
        Walk(1000, "");
        Run(20);
        Walk(0, "Good");
        Assert.Same(first, Shown().Single());
        Walk(1000, "");
        // Longer than the half minute, so the model must be destroyed and its bundle released, not
        // merely hidden.
        Run(40);
        Assert.False(first.Exists());
        Assert.Equal(0, AssetBundleManager.LoadedCount);
    }

    [Fact]
    public void The_quality_decides_also_behind_a_pausing_window()
    {
        Walk(0, "Good");
        // With time stopped, a change of quality must still load and swap models.
        Time.Scale = 0;
        foreach (var (quality, model) in new[] { (SettingsData.Qualities.Medium, ""), (SettingsData.Qualities.Ultra, "Good"), (SettingsData.Qualities.Low, "Good") })
        {
            SettingsData.Quality.Value = quality;
            Walk(0, model);
        }
    }

    private SceneLodGroupSettings Settings(SettingsData.Qualities quality) => new()
    {
        Quality = quality,
        Lods = [Level("Good", 50), Level("Plain", 150), Level("Box", 300)],
    };

    private SceneLod Level(string model, float distance) => new() { Path = "Houses/" + model, Distance = distance, Child = new SceneObject("Place", house.Transform) };

    private IEnumerable<SceneObject> Shown() => house.Object.SelfAndDescendants().Where(o => models.Contains(o.Name) && o.Active);

    /// <summary>Once there was a model, one is always seen until the new one stands.</summary>
    private void Walk(float distance, string model)
    {
        // Taken before the eye moves: a house that showed nothing may stay empty while its first
        // model loads.
        var had = Shown().Any();
        eye.Transform.Position = new(distance, 0, 0);
        for (var i = 0; i < 40; i++)
        {
            Loop.Step();
            if (had && model != "") Assert.NotEmpty(Shown());
        }
        // Joining the names catches doubles as well: two active models would give "Good Plain",
        // which equals no expected name.
        Assert.Equal(model, string.Join(' ', Shown().Select(o => o.Name)));
    }

    private static void Run(float seconds) { for (var t = 0f; t < seconds; t += 0.1f) Loop.Step(0.1f); }
}
