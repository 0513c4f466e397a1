using System.Collections;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.World;

/// <summary>Something that shows one of several models, by its distance.</summary>
public abstract class TarnoqLodBase : Component
{
    /// <summary>Distances count from here.</summary>
    [NotScene] public Camera? TruckCamera;

    /// <summary>Of the level in the present settings; -1: none.</summary>
    [NotScene] public int ActiveLodIndex = -1;

    public abstract void SetQuality();

    public virtual void SetCamera(Camera camera) => TruckCamera = camera;

    public abstract void ComputeLodLevel();

    /// <param name="distance">Squared metres.</param>
    public abstract void SetLodByDistance(float distance);

    public abstract void FindNewLod(float distance);

    public abstract void Clear();

    /// <summary>Whether the shown level still suits this distance. It is asked often, the search for another one seldom.</summary>
    protected bool IsStillRight(ReadOnlySpan<BaseLod> levels, float distance) =>
        ActiveLodIndex >= 0
        && distance <= levels[ActiveLodIndex].SqrDistance
        && (ActiveLodIndex == 0 || distance >= levels[ActiveLodIndex - 1].SqrDistance);
}

/// <summary>One level: a model and how far it is seen.</summary>
[Serializable]
public abstract class BaseLod
{
    /// <summary>Metres up to which it is shown.</summary>
    public float Distance;
    public string Path = "";

    /// <summary>From the start of its loading on.</summary>
    [NotScene] public bool IsLoaded;

    public float SqrDistance => Distance * Distance;

    /// <summary>May take several frames.</summary>
    public abstract IEnumerator Load();

    public abstract void Unload();
}

[Serializable]
public class LodGroupSettings
{
    public SettingsData.Qualities Quality;

    /// <summary>Shows nothing at this quality.</summary>
    public bool InVisible;
}
