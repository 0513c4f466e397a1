using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>What the truck asks and tells subsystems that are not beneath it. Each fills in its part when it starts.</summary>
public static class TruckHooks
{
    static TruckHooks() => Services.OnReset(static () => (CameraSwitched, ResourceEnded, InventoryOffered, TruckSelected) = (_ => { }, _ => { }, () => { }, _ => { }));

    /// <summary>Nothing is consumed or damaged while the staff panel says so.</summary>
    public static Func<bool> IsGOD { get; set; } = () => false;

    public static Action<CamMode> CameraSwitched { get; set; } = _ => { };

    /// <summary>"GASOLINE", "ENERGY" or "CONSTRUCT".</summary>
    public static Action<string> ResourceEnded { get; set; } = _ => { };

    /// <summary>The inventory is offered because a resource has run out.</summary>
    public static Action InventoryOffered { get; set; } = () => { };

    public static Action<int> TruckSelected { get; set; } = _ => { };
}
