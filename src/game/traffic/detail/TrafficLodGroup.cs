/*
 * Switches a car between sets of parts by its horizontal distance from the camera. SetQuality
 * drops the shown level and picks the settings for the present quality. ComputeLodLevel measures
 * the distance, and FindNewLod swaps the parts when the level no longer fits. ActiveLodIndex is -1
 * while no level is shown; a quality without settings shows none.
 */
using System.Collections;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.World;

namespace Haulvane.Game.Traffic;

/// <summary>Parts of a car that are shown together.</summary>
[Serializable]
public sealed class TrafficLod : BaseLod
{
    public List<SceneObject> Childs = [];

    public override IEnumerator Load()
    {
        Show();
        yield return null;
    }

    public override void Unload()
    {
        if (IsLoaded) Hide();
    }

    internal void Show()
    {
        IsLoaded = true;
        foreach (var part in Childs) part.SetActive(true);
    }

    internal void Hide()
    {
        IsLoaded = false;
        foreach (var part in Childs) part.SetActive(false);
    }
}

[Serializable]
public sealed class TrafficLodGroupSettings : LodGroupSettings
{
    /// <summary>The nearest first.</summary>
    public TrafficLod[] Lods = [];
}

/// <summary>Shows a traffic car in as much detail as its distance deserves.</summary>
public sealed class TrafficLodGroup : TarnoqLodBase
{
    /// <summary>One for each quality.</summary>
    public TrafficLodGroupSettings[] LOD = [];

    [NotScene] public TrafficLodGroupSettings? CurrentLodGroupSettings;

    private TrafficLod? Active => ActiveLodIndex < 0 ? null : CurrentLodGroupSettings?.Lods[ActiveLodIndex];

    public override void SetQuality()
    {
        // Must come before the settings change: afterwards the old index would point into other
        // settings, and the old parts would stay visible.
        Active?.Unload();
        ActiveLodIndex = -1;
        CurrentLodGroupSettings = Array.Find(LOD, s => s.Quality == SettingsData.Quality.Value);
    }

    public override void ComputeLodLevel()
    {
        if (CurrentLodGroupSettings != null && TruckCamera.Exists()) SetLodByDistance(MyUtils.getDistanceXZ(TruckCamera.Transform.Position, Transform.Position));
    }

    public override void SetLodByDistance(float distance)
    {
        if (CurrentLodGroupSettings is { } settings && !IsStillRight(settings.Lods, distance)) FindNewLod(distance);
    }

    public override void FindNewLod(float distance)
    {
        if (CurrentLodGroupSettings is not { } settings) return;
        var old = Active;
        ActiveLodIndex = -1;
        // Runs from the farthest to the nearest, so the nearest level that still reaches wins.
        // With limits 50, 100 and 200, a distance of 80 gives index 1, and 250 leaves -1: nothing
        // is shown.
        for (var i = settings.Lods.Length - 1; i >= 0; i--)
            if (distance <= settings.Lods[i].SqrDistance) ActiveLodIndex = i;
        if (Active == old) return;
        // Hidden before the new level is shown, so that a part listed in both stays visible.
        old?.Unload();
        Active?.Show();
    }

    public override void Clear()
    {
        foreach (var level in CurrentLodGroupSettings?.Lods ?? []) level.Unload();
    }

    /// <summary>Nothing is shown until the first look at the distance.</summary>
    internal void HideAll()
    {
        // Hide and not Unload, which would skip a level whose IsLoaded is false even if its parts
        // are active.
        foreach (var settings in LOD)
            foreach (var level in settings.Lods) level.Hide();
    }
}
