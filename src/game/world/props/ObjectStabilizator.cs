using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>The place for a cabin that keeps level by itself. Cabins stand on springs, so there is nothing left for it to do.</summary>
public sealed class ObjectStabilizator : Component
{
    public void SetTarget(Transform target) { }

    public void ForceSetTargetRotation() { }
}
