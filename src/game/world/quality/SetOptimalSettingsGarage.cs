/*
 * Keeps one garage room in step with the quality setting. Each value from the subscription clears
 * the old room and starts LoadGarage, which tries the wanted folder, then the others, and dresses
 * what it got. IsReady and Loaded tell others when the room stands.
 */
using System.Collections;
using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;
using Qualities = Haulvane.Game.Core.SettingsData.Qualities;

namespace Haulvane.Game.World;

/// <summary>The furnished room of the garage, in the chosen quality.</summary>
public sealed class SetOptimalSettingsGarage : QualityUpdaterBase
{
    private IDisposable? _qualitySubscription;

    /// <summary>The room has been placed.</summary>
    public event Action? Loaded;

    public bool IsReady { get; private set; }

    public void UnloadGarage()
    {
        // Stopped first, or a load still under way could set obj again after it has been cleared
        // here.
        StopRoutines();
        Objects.Destroy(obj);
        obj = null;
        _assetBundleCache.Clear();
        IsReady = false;
    }

    protected override void OnStart() => _qualitySubscription = SettingsData.Quality.Subscribe(quality =>
    {
        UnloadGarage();
        StartRoutine(LoadGarage(quality));
    });

    protected override void OnDestroy()
    {
        _qualitySubscription?.Dispose();
        base.OnDestroy();
    }

    private IEnumerator LoadGarage(Qualities quality)
    {
        // The strings are folder names in the asset path, so their spelling must match it.
        // Whatever is neither Low nor Medium takes the last one.
        var wanted = quality switch { Qualities.Low => "Low", Qualities.Medium => "Medium", _ => "Hight" };
        // Any room is better than none.
        foreach (var folder in new[] { "Low", "Medium", "Hight" }.OrderByDescending(f => f == wanted))
        {
            yield return SetModelAsync($"Optimization/Garage/{folder}/Garage");
            if (obj != null) break;
            Log.Error("The main menu garage could not be loaded.");
        }
        // If all three failed, an empty object stands in, so Loaded is still raised.
        obj ??= new SceneObject("Garage", Transform);
        IsReady = true;
        obj.Transform.Pose = new(default, System.Numerics.Quaternion.Identity);
        TagsAndLayers.SetLayerRecursively(obj, Layers.UI);
        LaySharedFloor(obj);
        Loaded?.Invoke();
    }

    /// <summary>The floor's plates wear the material of the room.</summary>
    private static void LaySharedFloor(SceneObject room)
    {
        var renderers = room.AllInChildren<Renderer>(true).ToArray();
        // The first fitting material wins; without one the floor keeps its own.
        var material = renderers.SelectMany(r => r.SharedMaterials).FirstOrDefault(m => m != null && m.Name.StartsWith("Garage_2_D_", StringComparison.Ordinal) && !m.Name.Contains("Floor", StringComparison.Ordinal));
        if (material == null) return;
        foreach (var floor in renderers) if (floor.Object.Name == "Garage_2_Floor") floor.SharedMaterial = material;
    }
}
