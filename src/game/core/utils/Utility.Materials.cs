/*
 * Sets colours and swaps shaders on the mesh renderers of an object. It writes into their shared
 * materials, so a material that several renderers use changes for all of them.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Core;

public static partial class Utility
{
    public static void SetColorToShader(Rgba color, SceneObject obj) => SetColorToShaderCommon(color, obj, "_TintColor");

    public static void SetColorToShaderCommon(Rgba color, SceneObject obj, string propertyName)
    {
        // Empty material slots are skipped.
        foreach (var material in obj.AllInChildren<MeshRenderer>().SelectMany(r => r.SharedMaterials)) material?.Set(propertyName, color);
    }

    /// <summary>Of the outlines alone.</summary>
    public static void SetColor(SceneObject obj, Rgba color)
    {
        foreach (var renderer in obj.AllInChildren<MeshRenderer>())
            if (renderer.SharedMaterial is { Shader.Name: "OcclusionOutline" } outline) outline.Set("_RimCol", color);
    }

    /// <summary>
    /// The new shader comes before the old one in the arguments.
    /// </summary>
    public static void ReplaceAllShaders(SceneObject parent, Shader? to, Shader? from)
    {
        foreach (var renderer in parent.AllInChildren<MeshRenderer>()) ReplaceOneShader(renderer, to, from);
    }

    /// <summary>The first material takes the new one also when no old one is named.</summary>
    public static void ReplaceOneShader(MeshRenderer? renderer, Shader? to, Shader? from)
    {
        if (renderer == null || to == null || to == from) return;
        // With from null, slot 0 is switched whatever its shader, later slots only when theirs is
        // null; otherwise each slot that has from is switched.
        for (var i = 0; i < renderer.SharedMaterials.Length; i++)
            if (renderer.SharedMaterials[i] is { } material && (material.Shader == from || i == 0 && from == null)) material.Shader = to;
    }
}
