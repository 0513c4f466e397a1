/*
 * Assembles a drivable lorry with a trailer coupled behind it, from one plan for each. Make calls
 * Vehicle twice, attaches the second result to the first and activates only the lorry's controller
 * itself. Vehicle works in a fixed order: body, collider and centre of mass, then the drawn model,
 * then the controller with its axles and wheels. The drawing is passed in as a callback, since the
 * lorry and the trailer look different but are otherwise built alike.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;

namespace Haulvane.Playthrough.Stages.Landscape;

/// <summary>A box lorry and its drawbar trailer of 20 t: real bodies on ray-cast wheels, joined by a real coupling.</summary>
internal static class Rig
{
    /// <summary>
    /// Shared by both coupling points and the tip of the drawn drawbar, so that they meet at one
    /// height.
    /// </summary>
    private const float Hitch = 0.86f;
    private static readonly Rgba red = Rgba.Hex("#d8432a");

    /// <summary>
    /// Axles are positions along the vehicle, forward positive and front axle first. Vehicle relies
    /// on that order: 2.85 gets the steered wheels, -1.75 and -3.1 the driven ones.
    /// </summary>
    private static readonly TruckPlan lorry = new()
    {
        Name = "Lorry", Stripe = MeshBuilder.Paint("#d8432a", 0.6f), Nose = 4.2f, Axles = [2.85f, -1.75f, -3.1f], Overhang = 1.25f, Box = 3.72f, HasStripes = false, HasSkirts = false, Deflector = 0.4f, Mass = 14000,
    };

    private static readonly TrailerPlan trailer = new()
    {
        Name = "Drawbar trailer", Kind = TrailerKind.Reefer, Trim = Rgba.Hex("#d8432a"), Length = 7.4f, Top = 3.86f, Axles = [-0.3f, -1.6f], Kingpin = 3.4f,
    };

    /// <summary>Both at rest behind each other, with running engines.</summary>
    public static VehicleController Make()
    {
        // The hitch sits 0.25 behind the tail. The collider starts 0.6 above the ground, leaving
        // the space below to the wheels.
        var truck = Vehicle(lorry.Name, lorry.Mass, new(0, 1.1f, 0), lorry.Axles, false, new(0, Hitch, lorry.Tail - 0.25f), Bounds.FromMinMax(new(-1.25f, 0.6f, lorry.Tail), new(1.25f, lorry.Box, lorry.Nose)),
            m => TruckLooks.Draw(m, lorry), red);
        var towed = Vehicle(trailer.Name, 20000, new(0, 1.5f, -0.6f), trailer.Axles, true, new(0, Hitch, trailer.Front + 1.45f), Bounds.FromMinMax(new(-1.25f, 1, trailer.Back), new(1.25f, trailer.Top, trailer.Front)),
            DrawTrailer, trailer.Color);
        truck.trailer.AttachTrailer(towed);
        truck.Active = true;
        return truck;
    }

    private static void DrawTrailer(Model m)
    {
        new TrailerFrame(m, trailer).Build();
        new BoxBody(m, trailer).Build();
        // Must equal the hitch that Make passes for the trailer, or the drawn bar ends beside the
        // real coupling.
        var tip = new Vector3(0, Hitch, trailer.Front + 1.45f);
        m.BothSides(_ => m.Chassis.Pipe(0.07f, 6, Tints.Frame, new(0.45f, Hitch + 0.05f, trailer.Front - 1.2f), new(0.40f, Hitch, trailer.Front), tip));
    }

    private static VehicleController Vehicle(string name, float mass, Vector3 center, float[] axles, bool isTrailer, Vector3 hitch, Bounds outline, Action<Model> draw, Rgba color)
    {
        var root = new SceneObject(name) { Tag = isTrailer ? "Trailer" : "Vehicle", Layer = isTrailer ? GameLayers.Trailer : GameLayers.Player };
        root.Add<Body>().Mass = mass;
        var hull = root.Add<BoxCollider>();
        (hull.Center, hull.Size) = (outline.Center, outline.Size);
        // Both settings get the same point, so the centre of mass is the same with and without a
        // trailer.
        root.Add(new CenterOfMass { emptyTruck = center, truckWithTrailer = center });
        root.Add<GroundDetection>();

        var model = new Model(isTrailer ? Grade.High : Grade.Medium);
        draw(model);
        var paint = Looks.Paint(name, color, Grade.High);
        model.ShowBody(root, paint);
        model.ShowChassis(root, paint);
        model.ShowLampsAsOne(root);
        model.ShowGlow(root);

        var vehicle = new VehicleController { speedLimiterForward = 90, speedLimiterBack = 20 };
        vehicle.trailer.isTrailer = isTrailer;
        vehicle.trailer.attachmentPoint = VehicleRig.Spot("Hitch", hitch, root);
        if (isTrailer) (vehicle.brakes.maxTorque, vehicle.airDrag) = (12000, 1.5f);
        for (var i = 0; i < axles.Length; i++)
        {
            // Only the lorry's first axle steers, and its others drive. A trailer's axles do
            // neither and just roll and brake.
            var steers = !isTrailer && i == 0;
            vehicle.axles.Add(new Axle { left = Wheel(root, -1, axles[i], steers), right = Wheel(root, 1, axles[i], steers), steered = steers, driven = !isTrailer && !steers });
        }
        root.Add(vehicle);
        // A second pass, because leftWheel and rightWheel may be null and are read only after
        // Initialize. The list runs left, right, axle by axle: six wheels for the lorry, four for
        // the trailer.
        for (var i = 0; i < axles.Length; i++)
        {
            vehicle.axles[i].Initialize(vehicle, i);
            vehicle.wheels.AddRange([vehicle.axles[i].leftWheel!, vehicle.axles[i].rightWheel!]);
        }
        return vehicle;
    }

    private static WheelController Wheel(SceneObject root, int side, float z, bool isFront)
    {
        // The seat carries the controller and stays put on the body. The child inside it is what
        // the controller gets as its visual, so the looks can move without moving the seat.
        var seat = VehicleRig.Spot("Wheel", new(side * VehicleRig.HalfTrack, VehicleRig.WheelRadius, z), root);
        var turning = VehicleRig.Spot("Turning", default, seat);
        var looks = WheelLooks.Make("Disk", Disk.Steel, isFront, Grade.Medium);
        looks.Transform.SetParent(turning.Transform, false);
        // Mirrors the disk on the right, where side is 1 and the scale -1, so that the same model
        // faces outward on both sides.
        looks.Transform.LocalScale = new(-side, 1, 1);
        var wheel = seat.Add<WheelController>();
        (wheel.radius, wheel.visual) = (VehicleRig.WheelRadius, turning);
        return wheel;
    }
}
