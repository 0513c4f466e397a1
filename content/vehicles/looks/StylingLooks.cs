/*
 * Builds a bar from two meshes, metal and lamp glass, both filled by one call of
 * StylingShapes.Draw. The glass and the flares go into the same light group, which the
 * StylingLight holds.
 */
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>A bullbar or roof bar as the styling shop sells it.</summary>
internal static class StylingLooks
{
    public static SceneObject Make(string name)
    {
        var root = new SceneObject(name);
        MeshBuilder metal = new(), glass = new();
        var lamps = StylingShapes.Draw(name, metal, glass);
        Show("Bar", metal, root);
        var light = new StylingLight { StylingLights = new() { lightMeshRenderers = [Show("Lamps", glass, root)] } };
        // AddFlares puts one flare at X and one at -X, so a lamp at 0.3 stands for a pair.
        foreach (var lamp in lamps) Looks.AddFlares(light.StylingLights, root, lamp, Rgba.Hex("#FFF0CF"), 0.4f);
        root.Add(light);
        return root;
    }

    private static MeshRenderer Show(string name, MeshBuilder b, SceneObject root)
    {
        var renderer = new SceneObject(name, root.Transform).Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials) = (b.Finished(name), [Looks.Own]);
        return renderer;
    }
}
