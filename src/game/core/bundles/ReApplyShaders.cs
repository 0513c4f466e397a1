using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>A bundle may be older than the program: its materials take the shaders that came in the place of theirs.</summary>
public static class ReApplyShaders
{
    private const string HouseAtlas = "TARNOQ/Diffuse/DiffuseLighting_RGB_TexAtlass", HouseAtlasNow = "FranceHouseAtlas";

    private static readonly HashSet<string> solidHouses =
        ["TARNOQ/Diffuse/DiffuseHouse_LOD1", "TARNOQ/Diffuse/DiffuseHouse_LOD1_Detail", "TARNOQ/Diffuse/DiffuseHouse_LOD2"];

    public static void ApplyScene(Scene scene) { foreach (var root in scene.Roots) ApplySceneObject(root); }

    /// <summary>All that is drawn in it, hidden parts too.</summary>
    public static void ApplySceneObject(SceneObject o)
    {
        foreach (var renderer in o.AllInChildren<Renderer>(true))
            foreach (var material in renderer.SharedMaterials) ApplyMaterial(material);
    }

    public static void ApplyMaterial(Material? material)
    {
        if (material?.Shader?.Name is not { } name) return;
        if (name == HouseAtlas) material.Shader = Shader.Find(HouseAtlasNow) ?? material.Shader;
        if (solidHouses.Contains(name)) material.RenderType = "Opaque";
    }
}
