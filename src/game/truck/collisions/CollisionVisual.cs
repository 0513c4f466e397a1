using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>Marks that hits leave on the truck's body. So far it stays clean.</summary>
public sealed class CollisionVisual : Component
{
    public void Initialize(VehicleController vehicleController) { }

    public void InitializeView(VehicleController vehicleController) { }
}

/// <summary>What all those marks share; it holds nothing yet.</summary>
public static class CollisionVisualCache
{
    public static void Initialize() { }

    public static void Clear() { }
}
