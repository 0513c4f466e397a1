using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.World;

/// <summary>The detail groups of one cell.</summary>
public sealed class LodGroupManager : Component
{
    public LodGroup?[] LodGroups = [];

    /// <summary>Around all of its groups.</summary>
    public Bounds Bounds { get; private set; }

    /// <summary>Squared metres; 0 inside of the bounds.</summary>
    public float Distance { get; private set; }

    public int LodGroupsCount => LodGroups.Length;

    public void UpdateDistance(Vector3 cameraPosition) => Distance = MyUtils.getDistanceXZ(cameraPosition, Bounds.Closest(cameraPosition));

    protected override void OnStart()
    {
        // The largest first: they are missed most.
        LodGroups = [.. LodGroups.Where(g => g.Exists()).OrderByDescending(g => g!.Bounds.Size.LengthSquared())];
        if (LodGroups.Length > 0) Bounds = LodGroups.Select(g => g!.Bounds).Aggregate((a, b) => a.Merge(b));
        LodGroupLoader.AddObject(this);
    }

    protected override void OnDestroy()
    {
        foreach (var group in LodGroups) group?.Clear();
        LodGroupLoader.Remove(this);
    }
}
