using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>The model that the tables name: a trailer without its looks. Its middle is the middle of its load.</summary>
internal sealed record TrailerRig
{
    public required string Name { get; init; }
    public float[] Axles { get; init; } = [-1.9f, -3.2f, -4.5f];
    public float Kingpin { get; init; } = 5.3f;
    public float Mass { get; init; } = 20000;
    public Bounds Outline { get; init; } = Bounds.FromMinMax(new(-1.27f, 1.1f, -6.7f), new(1.27f, 3.95f, 6.7f));

    public SceneObject Make()
    {
        var trailer = VehicleRig.Make(Name, Mass, new Vector3(0, 1.8f, 0), Outline, Axles, true);
        var root = trailer.Object;
        VehicleRig.SetCollisions((CollisionHandler)root.Add(new CollisionHandlerTrailer()));
        root.Add<TrailerObjects>().Bodies = [root];
        (trailer.brakes.maxTorque, trailer.airDrag) = (12000, 1.5f);
        trailer.trailer.attachmentPoint = VehicleRig.Spot("Kingpin", new Vector3(0, VehicleRig.CouplingHeight, Kingpin), root);
        trailer.trailer.trailerStand = VehicleRig.Spot("Stand", new Vector3(0, 0, Kingpin - 2.4f), root);
        return root;
    }
}
