using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Materials out of older bundles are brought up to what the program draws today.</summary>
public static class ReApplyShaders
{
    private static readonly HashSet<string> solidHouses =
        ["TARNOQ/Diffuse/DiffuseHouse_LOD1", "TARNOQ/Diffuse/DiffuseHouse_LOD1_Detail", "TARNOQ/Diffuse/DiffuseHouse_LOD2"];

    public static void ApplyScene(Scene scene) { foreach (var root in scene.Roots) ApplySceneObject(root); }

    /// <summary>All that is drawn in it, hidden parts too.</summary>
    public static void ApplySceneObject(SceneObject o)
    {
        foreach (var renderer in o.AllInChildren<Renderer>(true)) ApplyMaterial(renderer.SharedMaterials);
    }

    public static void ApplyMaterial(Material?[] materials) { foreach (var material in materials) ApplyMaterial(material); }

    public static void ApplyMaterial(Material? material)
    {
        if (material?.Shader is { } shader && solidHouses.Contains(shader.Name)) material.RenderType = "Opaque";
    }
}
