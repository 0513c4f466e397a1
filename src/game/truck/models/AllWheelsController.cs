/*
 * Gives access to the wheels of a vehicle: the physical pairs by axle, and the look through a
 * WheelsViewController. Both SetWheelsView overloads pass quality and styling on to it, and do
 * nothing if it is null. The one given only a quality takes the styling of the active truck, or
 * none without such a truck.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Truck;

public sealed class AllWheelsController : Component
{
    /// <summary>One for each axle, from the front.</summary>
    public WheelPhysicPair[] _wheelPhysicPairs = [];
    public WheelsViewController? _wheelsViewController;

    public WheelsViewController? WheelsViewController => _wheelsViewController;

    /// <summary>
    /// An index out of range gives null instead of throwing: with three axles, 0 to 2 are valid.
    /// </summary>
    public WheelPhysicPair? GetWheelPhysicPairByAxle(int index) => index >= 0 && index < _wheelPhysicPairs.Length ? _wheelPhysicPairs[index] : null;

    /// <summary>Trailers wear the disks of the player's truck too.</summary>
    public void SetWheelsView(SettingsData.Qualities quality) =>
        _wheelsViewController?.SetWheelsView(quality, PlayerTrucksList.GetActiveTruck() is { } truck ? PlayerStyling.GetActiveTuckStyling(truck.Template.id) : []);

    public void SetWheelsView(StylingTemplate[] stylings) => _wheelsViewController?.SetWheelsView(SettingsData.Quality.Value, stylings);

    public void SetViewPoint() => Transform.LocalPosition = default;

    /// <summary>
    /// Without a view controller, the position of this object stands for that of the wheels.
    /// </summary>
    public System.Numerics.Vector3 GetWheelsPosition() => _wheelsViewController?.GetWheelsPosition() ?? Transform.Position;
}

/// <summary>Both wheels of an axle.</summary>
public sealed class WheelPhysicPair : Component
{
    public WheelController? wheelLeft, wheelRight;
}
