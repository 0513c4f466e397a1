/*
 * Builds the camera content of the trucks: settings for the orbital camera, one camera rig for
 * each cabin, two mirror cameras and the arrow for reversing. The list pairs each name with the
 * function that makes it. The rigs take the driver's eye from Cabins, so moving an eye there moves
 * the cockpit target. The target indices in the settings follow the order of CamTargets in
 * Cameras, so change the two together.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;
using Haulvane.Game.World;

namespace Haulvane.Content.Vehicles;

/// <summary>The cameras that come with a truck, how they feel, and the guide for reversing.</summary>
internal static class CameraItems
{
    private static readonly string[] sources = ["vehicles"];

    public static IEnumerable<ContentItem> All =>
    [
        new("OrbitalCameraSettings", Settings, sources) { IsResource = true },
        new("Prefabs/Camera/EuropeanCameras", () => Cameras("EuropeanCameras", Cabins.All[0].Eye), sources),
        new("Prefabs/Camera/AmericanCameras", () => Cameras("AmericanCameras", Cabins.All[^1].Eye), sources),
        new("Prefabs/Camera/SalonCameraLeft", () => MirrorCamera("SalonCameraLeft"), sources),
        new("Prefabs/Camera/SalonCameraRight", () => MirrorCamera("SalonCameraRight"), sources),
        new("Prefabs/TurnMarker/TurnMarkerArrow", TurnMarkerArrow, sources),
    ];

    /// <summary>
    /// Outside fills the four outer views; the parking ones then swap the targets ahead and behind
    /// for one at the rear, so it stays the same in both directions.
    /// </summary>
    private static OrbitalCamSettings Settings() => new()
    {
        DelayControl = 2,
        ControlSensivity = 0.25f,
        MathData = new CamMathData
        {
            ZoomMult = 1, DownClamp = -5, UpClamp = 70, InterCoef = 0.5f, SpeedSpring = 20, BackwardBorder = 3, SpringSpeedBorder = 20,
            CamTrailerBorder = 90, SteeringInfluence = 0.3f,
        },
        States = new CameraStates
        {
            Default = Outside((15, 28), (26, 42), 7), Trailer = Outside((15, 28), (29, 47), 6),
            // Who reverses looks at what lies behind.
            Parking = Outside((12, 20), (20, 30), 55) with { CamTargetIndexForward = 3, CamTargetIndexBackward = 3 },
            ParkingTrailer = Outside((22, 34), (22, 34), 55) with { CamTargetIndexForward = 4, CamTargetIndexBackward = 4 },
            Cockpit = new CameraState { OrientationMin = new(4, 0, 0), OrientationMax = new(4, 0, 0), MaxSpeedCamDistanceMultiplyer = 1, CamTargetIndexForward = 2, CamTargetIndexBackward = 2 },
        },
    };

    /// <summary>
    /// Turns distances into offsets along negative z, behind the target: a near of 15 becomes (0,
    /// 0, -15). Lowest and highest orientation get the same pitch.
    /// </summary>
    private static CameraState Outside((float Near, float Far) alone, (float Near, float Far) towing, float pitch) => new()
    {
        OffsetMin = -Vector3.UnitZ * alone.Near, OffsetMax = -Vector3.UnitZ * alone.Far,
        OffsetTrailerMin = -Vector3.UnitZ * towing.Near, OffsetTrailerMax = -Vector3.UnitZ * towing.Far,
        OrientationMin = new(pitch, 0, 0), OrientationMax = new(pitch, 0, 0),
        MaxSpeedCamDistanceMultiplyer = 1, CamTargetIndexForward = 0, CamTargetIndexBackward = 1,
    };

    /// <summary>Sees what lies behind the truck, up to where a driver could tell a car.</summary>
    private static SceneObject MirrorCamera(string name)
    {
        var root = new SceneObject(name);
        // The mask starts with all layers and clears the bits of the interface and both maps.
        // Cameras below uses the same one, so a new map layer has to go into both.
        root.Add(new Camera { FieldOfView = 30, Near = 0.4f, Far = 500, Depth = -10, PostEffects = false, LayerMask = ~(1 << Layers.UI | 1 << GameLayers.Map | 1 << GameLayers.MiniMap) });
        return root;
    }

    private static SceneObject Cameras(string name, Vector3 driversEye)
    {
        const int seen = ~(1 << Layers.UI | 1 << GameLayers.Map | 1 << GameLayers.MiniMap);
        var root = new SceneObject(name);
        var eye = new SceneObject("Camera", root.Transform) { Tag = "MainCamera" };
        var camera = new Camera { FieldOfView = 39, Near = 0.5f, Far = 4000, LayerMask = seen };
        eye.Add(camera);
        // A child of the main eye, so it follows each move without code of its own. It clears
        // depth but not colour, which lets it draw over the main picture.
        var nearEye = new SceneObject("Cabin camera", eye.Transform);
        var near = new Camera { FieldOfView = 58, Clear = ClearKind.Depth, LayerMask = seen };
        nearEye.Add(near);
        nearEye.SetActive(false);
        // Made before the orbital camera, which needs it as AddCameraToggle.
        var toggle = new AdditionalCameraToggle { MainCamera = camera, AdditionalCamera = near };
        eye.Add(toggle);
        eye.Add(new GetTempRT { _overlayCamera = near });
        eye.Add(new ChangeCamResolution { _overlayCamera = near, Enabled = false });
        // The order of CamTargets is fixed by the settings: 0 ahead, 1 behind, 2 driver, 3 rear of
        // the truck, 4 rear of the train.
        var orbit = new OrbitalCam
        {
            CamTargets = [VehicleRig.Spot("Ahead", new(0, 3.1f, 1), root), VehicleRig.Spot("Behind", new(0, 3.1f, -1), root), VehicleRig.Spot("Driver", driversEye, root), VehicleRig.Spot("Rear of the truck", new(0, 2.5f, -4.5f), root), VehicleRig.Spot("Rear of the train", new(0, 2.5f, -12), root)],
            DialogCamTarget = VehicleRig.Spot("Dialog", new(-4, 1.8f, 6), root),
            AddCameraToggle = toggle,
            _cameraListener = eye.Add<AudioListener>(),
        };
        // From (-4, 1.8, 6) this direction leads to (0, 1.6, 1.5), so the view crosses to the
        // middle of the truck near its front.
        orbit.DialogCamTarget.Transform.LocalRotation = Turn.Look(new Vector3(4, -0.2f, -4.5f), Vector3.UnitY);
        eye.Add(orbit);
        root.Add(new CameraChanger { cam = orbit, _cameraSpeed = 1.5f });
        return root;
    }

    private static SceneObject TurnMarkerArrow()
    {
        var root = new SceneObject("TurnMarkerArrow");
        var arrow = new SceneObject("Arrow", root.Transform);
        var b = new MeshBuilder();
        // One arm of a chevron, 0.27 deep along z, with its tip at z 0.62. The next quad has the
        // same points with x negated, so change both alike to keep the arrow even.
        b.Quad(new(-1.1f, 0.06f, 0), new(0, 0.06f, 0.35f), new(0, 0.06f, 0.62f), new(-1.1f, 0.06f, 0.27f), Rgba.White, Vector3.UnitY);
        b.Quad(new(1.1f, 0.06f, 0), new(0, 0.06f, 0.35f), new(0, 0.06f, 0.62f), new(1.1f, 0.06f, 0.27f), Rgba.White, Vector3.UnitY);
        var material = new Material("Unlit", "TurnMarker") { Queue = 3000 };
        material.Set("_Color", Rgba.Hex("#FFAD2E"));
        var renderer = arrow.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials, renderer.CastsShadow) = (b.Build("Arrow"), [material], false);
        root.Add(new TurnMarker { Arrow = arrow.Add<TurnMarkerElement>() });
        return root;
    }
}
