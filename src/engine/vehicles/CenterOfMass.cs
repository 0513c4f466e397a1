using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Where the weight of a vehicle lies, in its own space.</summary>
public sealed class CenterOfMass : Component
{
    public Vector3 emptyTruck = new(0, 1, 0);
    public Vector3 truckWithTrailer = new(0, 1, 0);

    public void SetEmptyTruck() => Set(emptyTruck);

    public void SetTruckWithTrailer() => Set(truckWithTrailer);

    protected internal override void OnWake() => SetEmptyTruck();

    private void Set(Vector3 center) { if (Get<Body>() is { } body) body.CenterOfMass = center; }
}
