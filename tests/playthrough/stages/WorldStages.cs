using System.Globalization;
using System.Numerics;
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

    [Stage("map", At = "2250,0,2250", From = "0,62,3900", Ground = false)]
    private static void Map() => Named("Switzerland").MakeMap();

    [Stage("minimap", At = "1500,26,1076", From = "0,70,500", Ground = false)]
    private static void MiniMap() => Named("Switzerland").MakeMiniMap();

    private static World Named(string name)
    {
        var content = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../../content"));
        return World.Of(content, WorldPlan.LoadAll(content).First(plan => plan.Name == name));
    }

    private static void Show(string name)
    {
        var world = Named(name);
        var at = PointOfView();
        IReadOnlyList<SceneObject> roots;
        using (var bench = new Workbench())
        {
            foreach (var (x, z) in world.CellsAround(new(at.X, at.Z), Around)) world.MakeCell(x, z, "High");
            world.MakeHorizon();
            roots = bench.Roots;
        }
        foreach (var root in roots) Objects.Clone(root);

        // The camera was put up before anybody knew how high the land is.
        var up = world.GroundHeight(new(at.X, at.Z));
        Camera.Main!.Object.Get<OrbitCamera>()!.Lift(up);
    }

    private static Vector3 PointOfView()
    {
        var args = Environment.GetCommandLineArgs();
        var given = Array.IndexOf(args, "--at");
        var numbers = (given > 0 ? args[given + 1] : "1500,2,1076").Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        return new(numbers[0], numbers[1], numbers[2]);
    }
}
