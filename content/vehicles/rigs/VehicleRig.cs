/*
 * Builds the object tree that trucks and trailers share and returns its controller, which TruckRig
 * and TrailerRig then complete. Make creates the root with body and hull, then the quality
 * controller with its loaders and wheels, and last the axle settings. Wheels and Wheel build one
 * axle object for each entry of the axles array, with a wheel on either side. The order of that
 * array decides which wheels steer and drive, so it must run from front to back.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>What drives below every truck and trailer: body, wheels and outline, wired for the game. What is seen comes as parts of its own.</summary>
internal static class VehicleRig
{
    /// <summary>
    /// WheelRadius is also the height of the axles, so the wheels touch the level y = 0. HalfTrack
    /// is the distance from the middle to each wheel, which sets left and right 2.04 m apart.
    /// </summary>
    public const float WheelRadius = 0.5f, HalfTrack = 1.02f, CouplingHeight = 1.15f;

    /// <summary>Root with body, outline and wheels; the axles from the front, the first steers, the last ones drive.</summary>
    public static VehicleController Make(string name, float mass, Vector3 centerOfMass, Bounds outline, float[] axles, bool isTrailer)
    {
        var root = new SceneObject(name) { Tag = isTrailer ? "Trailer" : "Vehicle", Layer = isTrailer ? GameLayers.Trailer : GameLayers.Player };
        var body = root.Add<Body>();
        (body.Mass, body.Kinematic) = (mass, true);
        var hull = root.Add<BoxCollider>();
        (hull.Center, hull.Size, hull.Grip) = (outline.Center, outline.Size, 0.3f);
        var center = root.Add<CenterOfMass>();
        // The centre of mass stays the same with and without a trailer.
        center.emptyTruck = center.truckWithTrailer = centerOfMass;
        TyreTraces.AddMarks(root.Add<GroundDetection>());
        root.Add<VehicleBlinker>();

        var vehicle = new VehicleController { speedLimiterForward = 90, speedLimiterBack = 20 };
        // Loader and Wheels run while this initializer is filled, and each hangs its objects under
        // the root as it goes. A trailer has no cabin, so its salon loader stays null.
        vehicle.vehicleQualityController = new VehicleQualityController
        {
            _exteriorLoader = Loader(new ExteriorLoader { IsTrailer = isTrailer }, "Exterior", root),
            _salonLoader = isTrailer ? null : Loader(new SalonLoader(), "Cabin", root),
            _allWheelsController = Wheels(root, axles, isTrailer),
        };
        root.Add(vehicle.vehicleQualityController);
        // With three axles on a truck, number 0 steers and 1 and 2 drive; on a trailer none does
        // either.
        for (var i = 0; i < axles.Length; i++) vehicle.axles.Add(new Axle { steered = !isTrailer && i == 0, driven = !isTrailer && i > 0 });
        vehicle.trailer.isTrailer = isTrailer;
        root.Add(vehicle);
        return vehicle;
    }

    /// <summary>An empty object at a place of its parent.</summary>
    public static SceneObject Spot(string name, Vector3 place, SceneObject parent)
    {
        var o = new SceneObject(name, parent.Transform);
        o.Transform.LocalPosition = place;
        return o;
    }

    public static void SetCollisions(CollisionHandler handler)
    {
        // A shift binds tighter than |, so this sets one bit for each layer: layer 3 would add the
        // value 8.
        handler.CollisionLayers = 1 << Layers.Default | 1 << GameLayers.Bounds | 1 << GameLayers.Rails | 1 << GameLayers.Traffic | 1 << GameLayers.WheelIgnore;
        handler.LightCollisionTags = ["LightObject"];
        handler.MediumCollisionTags = ["MediumObject", "TrafficCar"];
        handler.HeavyCollisionTags = ["HeavyObject", "Static", "Trailer"];
    }

    private static T Loader<T>(T loader, string name, SceneObject root) where T : QualityLoader
    {
        Spot(name, default, root).Add(loader);
        return loader;
    }

    private static AllWheelsController Wheels(SceneObject root, float[] axles, bool isTrailer)
    {
        var all = new AllWheelsController { _wheelsViewController = new WheelsViewController() };
        var place = Spot("Wheels", default, root);
        place.Add(all);
        place.Add(all._wheelsViewController);
        // The select does more than give pairs: it creates the axle objects and fills the disk
        // lists. The collection expression runs it once, in axle order.
        all._wheelPhysicPairs = [.. axles.Select((z, i) =>
        {
            var pair = new WheelPhysicPair();
            var axle = Spot($"Axle {i + 1}", new Vector3(0, WheelRadius, z), place);
            axle.Add(pair);
            // The view's front list takes the first axle of a truck; all axles of a trailer go to
            // the back list.
            var disks = i == 0 && !isTrailer ? all._wheelsViewController._wheelView._frontWheels : all._wheelsViewController._wheelView._backWheels;
            pair.wheelLeft = Wheel(axle, -HalfTrack, disks);
            pair.wheelRight = Wheel(axle, HalfTrack, disks);
            return pair;
        })];
        return all;
    }

    private static WheelController Wheel(SceneObject axle, float x, List<WheelView.WheelDisk> disks)
    {
        var o = Spot(x < 0 ? "Left" : "Right", new Vector3(x, 0, 0), axle);
        // The visual is a child of its own, beside the foot that TyreTraces adds, so turning the
        // visual does not carry the dust and smoke around with it.
        var wheel = new WheelController { radius = WheelRadius, visual = Spot("Wheel", default, o) };
        o.Add(wheel);
        TyreTraces.AddTo(o, wheel);
        o.Add(new AudioWheelSound { Controller = wheel });
        disks.Add(new WheelView.WheelDisk { Side = x < 0 ? WheelView.WheelSide.LEFT : WheelView.WheelSide.RIGHT, Parent = wheel.visual });
        return wheel;
    }
}
