using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>Beside each solid of a traffic car, so that crossings know who comes.</summary>
public sealed class TrafficCarCollider : Component
{
    public TrafficCarAI? Car;

    /// <summary>The car that a solid belongs to; null when it is none.</summary>
    public static TrafficCarAI? CarOf(Collider collider) =>
        collider.Object.Tag == "TrafficCar" && collider.Get<TrafficCarCollider>() is { Car: { } car } ? car : null;
}
