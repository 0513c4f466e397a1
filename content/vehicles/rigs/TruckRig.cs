using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>The model that the tables name: a truck without its looks.</summary>
internal sealed record TruckRig
{
    public required string Name { get; init; }
    public float[] Axles { get; init; } = [1.6f, -2.1f];
    public float Coupling { get; init; } = -1.8f;
    public float Mass { get; init; } = 8000;

    /// <summary>All of it but the wheels; x is the half width.</summary>
    public Bounds Outline { get; init; } = Bounds.FromMinMax(new(-1.25f, 0.55f, -3), new(1.25f, 3.1f, 2.98f));

    /// <summary>Sounds/... of the engine.</summary>
    public string Bank { get; init; } = "TruckEurope";

    /// <summary>Ends of the exhaust pipes.</summary>
    public Vector3[] Exhausts { get; init; } = [new(-1.1f, 0.7f, 0.4f)];

    public SceneObject Make()
    {
        var truck = VehicleRig.Make(Name, Mass, new Vector3(0, 1, 0.6f), Outline, Axles, false);
        var root = truck.Object;
        VehicleRig.SetCollisions((CollisionHandler)root.Add(new CollisionHandlerVehicle()));
        root.Add<CollisionVisual>();
        root.Add<CollisionSound>();
        root.Add<InteriorObjects>();
        root.Add<TunnelsLightSwitcherRenderers>();
        truck.trailer.attachmentPoint = VehicleRig.Spot("Coupling", new Vector3(0, VehicleRig.CouplingHeight, Coupling), root);
        truck.SalonPoint = VehicleRig.Spot("Driver", new Vector3(-0.55f, 2.5f, 1.9f), root);
        VehicleRig.Spot("Voice", new Vector3(0, 1, 1.5f), root).Add(new AudioTruckSound { _bank = Bank });
        foreach (var place in Exhausts) truck.effects.exhausts.Add(Exhaust(VehicleRig.Spot("Exhaust", place, root)));
        AddProbe(root);
        return root;
    }

    /// <summary>The one thing that triggers see; a second one would report everything twice.</summary>
    private void AddProbe(SceneObject root)
    {
        var probe = VehicleRig.Spot("Probe", new Vector3(0, 1, Outline.Center.Z), root);
        probe.Layer = GameLayers.Probe;
        probe.Tag = "Vehicle";
        probe.Add<BoxCollider>().Size = new Vector3(2, 1, Outline.Size.Z);
    }

    private static Particles Exhaust(SceneObject pipe)
    {
        var smoke = pipe.Add<Particles>();
        (smoke.Rate, smoke.LifeSeconds, smoke.StartSize, smoke.EndSize) = (0, 1.2f, 0.12f, 0.9f);
        (smoke.StartColor, smoke.EndColor) = (new Rgba(0.25f, 0.25f, 0.27f, 0.22f), new Rgba(0.5f, 0.5f, 0.52f, 0));
        (smoke.StartVelocity, smoke.VelocitySpread) = (new Vector3(-0.4f, 0.7f, -0.3f), new Vector3(0.2f));
        return smoke;
    }
}
