/*
 * Raises the world's events: each static helper on WorldEvents builds one record and hands it to
 * Events.instance. The bus calls the listeners before Raise returns, so a helper comes back only
 * after they have run. It looks listeners up by the record's exact type, so one registered for
 * WorldEvents itself would hear nothing. Values in a record are get-only, so one listener can't
 * replace them for the next.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Core;

/// <summary>What happens in the world, and who says so.</summary>
public abstract class WorldEvents : GameEvent
{
    /// <summary>Loading is over; the black cover fades out over that many seconds.</summary>
    public static void EndLoading(float delay)
    {
        // The raise comes first: CanvasLoading begins its ending within this call, and the
        // analytics are told once the listeners have returned, though the bar may still be
        // filling. A listener that throws keeps LoadingEnded from being reached.
        Events.instance.Raise(new EndLoadingEvent(delay));
        TruckAnalytics.Instance.LoadingEnded();
    }

    public static void Teleport(Vector3 position, Quaternion rotation, bool isCamToDefault = true) =>
        Events.instance.Raise(new TeleportTruck(position, rotation, isCamToDefault));

    public static void DespawnCar(SceneObject car) => Events.instance.Raise(new EventCarDespawn(car));

    public static void DoubleTapRaise(InputControl sender) => Events.instance.Raise(new EventDoubleTapOccure(sender));

    public static void WorldPointTriggerEnter(WorldPointTemplate point) => Events.instance.Raise(new WorldPointTriggerEnter(point));

    public static void TunnelTrigger(bool isEnter) => Events.instance.Raise(new TunnelTrigger(isEnter));
}

public enum InputControl { None = 0, Gas = 1, Brake = 2 }

public sealed class StartLoadingEvent : WorldEvents;

public sealed class EndLoadingEvent(float delay) : WorldEvents
{
    public float delay { get; } = delay;
}

public sealed class TeleportTruck(Vector3 position, Quaternion rotation, bool isCamToDefault) : WorldEvents
{
    public Vector3 Position { get; } = position;
    public Quaternion Rotation { get; } = rotation;
    public bool IsCamToDefault { get; } = isCamToDefault;
}

public sealed class EventCarDespawn(SceneObject obj) : WorldEvents
{
    public SceneObject obj { get; } = obj;
}

public sealed class EventDoubleTapOccure(InputControl sender) : WorldEvents
{
    public InputControl sender { get; } = sender;
}

public sealed class TunnelTrigger(bool isEnter) : WorldEvents
{
    public bool IsEnter { get; } = isEnter;
}

/// <summary>The truck has reached a place where something can be done.</summary>
public sealed class WorldPointTriggerEnter(WorldPointTemplate worldPointTemplate) : WorldEvents
{
    public WorldPointTemplate WorldPointTemplate { get; } = worldPointTemplate;
}
