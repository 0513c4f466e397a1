using System.Collections;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.World;

/// <summary>A thing in a cell that is simpler from afar, and gone from farther away.</summary>
public sealed class LodGroup : TarnoqLodBase
{
    /// <summary>Measures to the nearest point of the box, else to its middle.</summary>
    public bool DistanceToBounds;

    /// <summary>In the world.</summary>
    public Bounds Bounds;

    /// <summary>One for each quality.</summary>
    public SceneLodGroupSettings[] LOD = [];

    private Routine? _disposables;

    /// <summary>Squared metres to the middle; for ordering alone.</summary>
    internal float Distance { get; private set; }

    public SceneLodGroupSettings? CurrentLodGroupSettings { get; private set; }

    private SceneLod? Active => ActiveLodIndex < 0 ? null : CurrentLodGroupSettings?.Lods[ActiveLodIndex];

    public void UpdateDistance(System.Numerics.Vector3 cameraPosition) => Distance = MyUtils.getDistanceXZ(Bounds.Center, cameraPosition);

    public override void SetQuality()
    {
        var quality = SettingsData.Quality.Value;
        var settings = Find(quality) ?? (quality > SettingsData.Qualities.High ? Find(SettingsData.Qualities.High) : null);
        if (settings == CurrentLodGroupSettings) return;
        Clear();
        (ActiveLodIndex, CurrentLodGroupSettings) = (-1, settings);
    }

    public override void ComputeLodLevel()
    {
        if (CurrentLodGroupSettings == null || !TruckCamera.Exists()) return;
        var eye = (TruckCamera.Transform.Parent ?? TruckCamera.Transform).Position;
        SetLodByDistance(MyUtils.getDistanceXZ(eye, DistanceToBounds ? Bounds.Closest(eye) : Bounds.Center));
    }

    public override void SetLodByDistance(float distance)
    {
        if (CurrentLodGroupSettings is { } settings && !IsStillRight(settings.Lods, distance)) FindNewLod(distance);
    }

    /// <summary>The old model stays until the new one stands.</summary>
    public override void FindNewLod(float distance)
    {
        if (CurrentLodGroupSettings is not { } settings) return;
        if (!settings.InVisible) ActiveLodIndex = FindIndex(distance);
        var next = settings.InVisible ? null : Active;
        if (next is not { IsLoaded: false }) { Keep(next); return; }
        _disposables?.Dispose();
        _disposables = StartRoutine(Change(next));
    }

    public override void Clear() => Keep(null);

    protected override void OnDestroy() => Clear();

    private int FindIndex(float distance)
    {
        var levels = CurrentLodGroupSettings!.Lods;
        for (var i = 0; i < levels.Length; i++)
            if (distance <= levels[i].SqrDistance) return i;
        return -1;
    }

    private SceneLodGroupSettings? Find(SettingsData.Qualities quality)
    {
        foreach (var settings in LOD)
            if (settings.Quality == quality) return settings;
        return null;
    }

    private IEnumerator Change(SceneLod next)
    {
        yield return next.Load();
        Unload(except: next);
    }

    private void Keep(SceneLod? level)
    {
        _disposables?.Dispose();
        _disposables = null;
        Unload(except: level);
    }

    /// <summary>All of them, not the last one alone: a change that was overtaken has left its own behind.</summary>
    private void Unload(SceneLod? except)
    {
        if (CurrentLodGroupSettings == null) return;
        foreach (var level in CurrentLodGroupSettings.Lods)
            if (level != except) level.Unload();
    }
}
