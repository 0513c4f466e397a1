/*
 * Builds pieces of the worlds for viewing. The land stages go through Show, which makes the cells
 * around the orbit camera's target inside a workbench, clones the finished roots into the scene
 * and then raises the camera to the land. The map stages leave the work to the world itself. Both
 * kinds get their world from Named, out of the plans that are loaded once.
 */
using Haulvane.Content;
using Haulvane.Engine;

namespace Haulvane.Playthrough.Stages;

/// <summary>
/// Pieces of the worlds. The cells around the point given by --at are made; its height counts from the ground there.
/// </summary>
public static class WorldStages
{
    private const float Around = 620;

    [Stage("switzerland", At = "1500,2,1076", From = "80,6,12", Ground = false)]
    private static void Switzerland() => Show("Switzerland");

    [Stage("france", At = "2300,2,2950", From = "180,6,12", Ground = false)]
    private static void France() => Show("France");

    [Stage("arizona", At = "4560,75,2700", From = "30,12,300", Ground = false)]
    private static void Arizona() => Show("Arizona");

    [Stage("ftue", At = "700,2,500", From = "90,6,12", Ground = false)]
    private static void FirstSteps() => Show("FTUE");

    [Stage("map", At = "2250,0,2250", From = "0,62,3900", Ground = false)]
    private static void Map() => Named("Switzerland").MakeMap();

    [Stage("map-arizona", At = "2550,0,2550", From = "0,62,4400", Ground = false)]
    private static void DesertMap() => Named("Arizona").MakeMap();

    [Stage("minimap", At = "1500,26,1076", From = "0,70,500", Ground = false)]
    private static void MiniMap() => Named("Switzerland").MakeMiniMap();

    /// <summary>
    /// Resolved from the program's own folder, so the working directory of the caller doesn't
    /// matter.
    /// </summary>
    internal static string ContentFolder { get; } = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../../content"));

    /// <summary>
    /// Has to stay below ContentFolder: static initializers run from top to bottom, and this one
    /// reads the folder.
    /// </summary>
    internal static IReadOnlyList<WorldPlan> Plans { get; } = WorldPlan.LoadAll(ContentFolder);

    /// <summary>
    /// First throws when no plan bears the name.
    /// </summary>
    internal static World Named(string name) => World.Of(ContentFolder, Plans.First(plan => plan.Name == name));

    private static void Show(string name)
    {
        var world = Named(name);
        var orbit = Camera.Main!.Object.Get<OrbitCamera>()!;
        var at = orbit.At;
        IReadOnlyList<SceneObject> roots;
        // The roots are picked up while the workbench is still open; the clones made after it are
        // what the scene keeps.
        using (var bench = new Workbench())
        {
            foreach (var (x, z) in world.CellsAround(new(at.X, at.Z), Around)) world.MakeCell(x, z, "High");
            world.MakeHorizon();
            roots = bench.Roots;
        }
        foreach (var root in roots) Objects.Clone(root);

        // The camera was put up before anybody knew how high the land is.
        orbit.Lift(world.GroundHeight(new(at.X, at.Z)));
    }
}
