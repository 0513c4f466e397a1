/*
 * Builds a truck's working body from its plan. VehicleRig.Make supplies the root with hull, wheels
 * and controller; Make then adds collision, sound and interior components and fills in the
 * controller's coupling, driver's eye and exhausts. AddProbe comes after that call because it
 * reads the hull's collider from the root.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>The model that the tables name: a truck without its looks.</summary>
internal sealed record TruckRig
{
    public required TruckPlan Plan { get; init; }

    /// <summary>All of it but the wheels.</summary>
    private Bounds Outline => Bounds.FromMinMax(new(-1.25f, 0.55f, Plan.Tail), new(1.25f, Plan.Roof, Plan.Nose));

    public SceneObject Make()
    {
        var truck = VehicleRig.Make(Plan.Name, Plan.Mass, new Vector3(0, 0.8f, 0.4f), Outline, Plan.Axles, false);
        var root = truck.Object;
        VehicleRig.SetCollisions((CollisionHandler)root.Add(new CollisionHandlerVehicle()));
        root.Add<CollisionVisual>();
        root.Add<CollisionSound>();
        root.Add<InteriorObjects>();
        root.Add<TunnelsLightSwitcherRenderers>().parentObjects = [root];
        root.Add<SpawnBoundsChecker>();
        truck.trailer.attachmentPoint = VehicleRig.Spot("Coupling", new Vector3(0, VehicleRig.CouplingHeight, Plan.Coupling), root);
        truck.SalonPoint = VehicleRig.Spot("Driver", Cabins.Of(Plan).Eye, root);
        VehicleRig.Spot("Voice", new Vector3(0, 1, 1.5f), root).Add(new AudioTruckSound { _bank = Plan.Bank });
        // The controller keeps the particles of each exhaust place in the plan; a plan without
        // places leaves the list as it was.
        foreach (var place in Plan.Exhausts) truck.effects.exhausts.Add(Exhaust(VehicleRig.Spot("Exhaust", place, root)));
        AddProbe(root);
        return root;
    }

    /// <summary>The one thing that triggers see; a second one would report everything twice.</summary>
    private void AddProbe(SceneObject root)
    {
        // The probe stands at the middle of the outline and takes its full length. With a tail at
        // -4 and a nose at 2 it is centred on -1 and 6 long, so it reaches from end to end, while
        // its width of 2 m stays inside the hull's 2.5 m.
        var probe = VehicleRig.Spot("Probe", new Vector3(0, 1, Outline.Center.Z), root);
        probe.Layer = GameLayers.Probe;
        probe.Tag = "Vehicle";
        var box = probe.Add<BoxCollider>();
        // The roughest part counts for all of the truck: no rougher than its sides.
        (box.Size, box.Grip) = (new Vector3(2, 1, Outline.Size.Z), root.Get<BoxCollider>()!.Grip);
    }

    /// <summary>
    /// The rate starts at 0, so a pipe gives off nothing until the rate is raised. Each puff grows
    /// from 0.12 to 0.9 and fades to an alpha of 0.
    /// </summary>
    private static Particles Exhaust(SceneObject pipe)
    {
        var smoke = pipe.Add<Particles>();
        (smoke.Rate, smoke.LifeSeconds, smoke.StartSize, smoke.EndSize) = (0, 1.2f, 0.12f, 0.9f);
        (smoke.StartColor, smoke.EndColor) = (new Rgba(0.25f, 0.25f, 0.27f, 0.22f), new Rgba(0.5f, 0.5f, 0.52f, 0));
        (smoke.StartVelocity, smoke.VelocitySpread) = (new Vector3(-0.4f, 0.7f, -0.3f), new Vector3(0.2f));
        return smoke;
    }
}
