/*
 * Swaps materials on mesh renderers by a table for each quality. SetQualitySettings takes the
 * first entry for the wanted quality and does nothing if there is none; ReplaceMaterials then asks
 * that entry about each material slot, and a slot without an answer keeps what it has.
 */
using Haulvane.Engine;
using static Haulvane.Game.Core.SettingsData;

namespace Haulvane.Game.World;

/// <summary>Exchanges materials for cheaper or richer ones.</summary>
public sealed class SetOptimalSettings : QualityUpdaterBase
{
    public MaterialsQualitySettings[] Settings = [];

    public void SetQualitySettings(Qualities quality) { if (Array.Find(Settings, s => s.Quality == quality) is { } entry) ReplaceMaterials(entry); }

    public void ReplaceMaterials(MaterialsQualitySettings entry)
    {
        foreach (var renderer in Object.AllInChildren<MeshRenderer>(true))
            renderer.SharedMaterials = [.. renderer.SharedMaterials.Select(m => entry.GetTargetMaterial(m) ?? m)];
    }
}

[Serializable]
public sealed class MaterialsQualitySettings
{
    public Qualities Quality;
    public MaterialsSetting[] Materials = [];

    public MaterialsQualitySettings() { }

    public MaterialsQualitySettings(Qualities quality, List<Material> materials) => (Quality, Materials) = (quality, [.. materials.Select(m => new MaterialsSetting { Original = m })]);

    /// <summary>
    /// Null means "leave it": either the material is not listed, or its Target is not filled in, as
    /// after the constructor that sets only Original.
    /// </summary>
    public Material? GetTargetMaterial(Material? material) => Array.Find(Materials, m => m.Original == material)?.Target;
}

[Serializable]
public sealed class MaterialsSetting
{
    public Material? Original, Target;
}
