/*
 * Builds a trailer's working body from its plan: VehicleRig.Make supplies the root, hull and
 * wheels, and Make here adds collision handling, brakes, drag, the kingpin and the stand. The
 * controller has to come first, since several of these settings are written into it. MakeStand
 * gives the legs an object and a mesh of their own.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>The model that the tables name: a trailer without its looks. Its middle is the middle of its load.</summary>
internal sealed record TrailerRig
{
    public required TrailerPlan Plan { get; init; }
    public float Mass { get; init; } = 20000;

    private Bounds Outline => Bounds.FromMinMax(new(-1.27f, 1.1f, Plan.Back), new(1.27f, Plan.Top, Plan.Front));

    public SceneObject Make()
    {
        var trailer = VehicleRig.Make(Plan.Name, Mass, new Vector3(0, 1.8f, 0), Outline, Plan.Axles, true);
        var root = trailer.Object;
        VehicleRig.SetCollisions((CollisionHandler)root.Add(new CollisionHandlerTrailer()));
        root.Add<TrailerObjects>().Bodies = [root];
        (trailer.brakes.maxTorque, trailer.airDrag) = (12000, 1.5f);
        // TruckRig places its coupling with the same CouplingHeight, so both points lie 1.15 m up
        // and meet level.
        trailer.trailer.attachmentPoint = VehicleRig.Spot("Kingpin", new Vector3(0, VehicleRig.CouplingHeight, Plan.Kingpin), root);
        trailer.trailer.trailerStand = MakeStand(root);
        return root;
    }

    /// <summary>Its legs, down on the ground.</summary>
    private SceneObject MakeStand(SceneObject root)
    {
        // The stand sits at the root's origin, so its mesh is laid out in the trailer's own
        // coordinates.
        var stand = VehicleRig.Spot("Stand", default, root);
        var b = new MeshBuilder();
        b.BothSides(_ => TrailerFrame.Leg(b, Plan, 0));
        var renderer = stand.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials) = (b.Finished("Stand"), [Looks.Own]);
        return stand;
    }
}
