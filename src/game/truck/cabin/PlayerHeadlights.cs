using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>The beams of the truck's lamps. So far they shine as the model has them.</summary>
public sealed class PlayerHeadlights : Component
{
    public void Initialize(VehicleController vehicle) { }
}

/// <summary>What of a vehicle glows in tunnels. So far nothing does.</summary>
public sealed class TunnelsLightSwitcherRenderers : Component
{
    public SceneObject[] parentObjects = [];

    public void Initialize(CabineController? cabineController) { }
}
