/*
 * Builds the "Lobby" object with its camera, sun, plain room, standing places and pivots, and
 * wires the lobby's components to one another. Make runs from the simple parts to those that refer
 * to them: camera and points first, then the controller, the view, the pivots and the lobby
 * camera. The controller and its helpers point at each other, so it is created early and its
 * fields are filled as the others appear. Part makes the objects below the lobby and puts them on
 * the one layer that the camera draws.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Garage;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Garage;

/// <summary>
/// What every world holds so that it has a garage: the places of vehicles and cameras, and the plain room. It lies about the world's origin,
/// where only the garage's own camera sees it. All trucks look along +z; vinyl, skin and colour turn about fixed points beside x 7.3.
/// </summary>
public static class GarageScene
{
    /// <summary>
    /// X is the line on which the trucks stand, and equals the middle of the bay in GarageRoom;
    /// moving one without the other would put the trucks beside the painted bay.
    /// </summary>
    private const float X = 7.3f, EuropeanZ = 3.25f, AmericanZ = 3.5f;

    public static SceneObject[] Make()
    {
        var garage = new SceneObject("Lobby");
        var (displays, eye) = (Part("Displays", garage), Part("LobbyCamera", garage));
        // Keys and plates, too, keep their places beside the truck in narrow windows.
        var camera = new Camera { FieldOfView = 40, LeastAspect = 16 / 9f, Near = 0.1f, Far = 80, Depth = 10, Clear = ClearKind.Color, ClearColor = Rgba.Hex("#15100D"), LayerMask = 1 << Layers.UI, SeesFog = false };
        var lens = Part("Camera", eye, new(19, 4.5f, 17));
        lens.Transform.LookAt(new(X, 1.5f, 4));
        lens.Add(camera);
        lens.Add<AudioListener>();
        var sun = Part("GarageSun", eye);
        Light(sun);

        PlainRoom(eye, camera);
        var points = Points(garage);
        // Created before the view, the pivots and the lobby camera because each of them takes a
        // reference to it. It joins the scene only at the end, when lobbyView and _lobbyCamera are
        // set.
        var controller = new LobbyController { LobbyMusicObject = Music(garage) };
        var trucks = new VehicleChanger { Enabled = false };
        var trailers = new TrailerChanger { _vehicleChanger = trucks, Enabled = false };
        controller.lobbyView = new LobbyView { _vehicleChanger = trucks, _trailerChanger = trailers, _lobbyController = controller, _lobbyPoints = points };
        foreach (var part in new Component[] { trucks, trailers, controller.lobbyView }) displays.Add(part);
        var pivots = Part("Pivots", garage);
        // The limits of each part count from 0.
        points._lobbyStylingRotation = Pivot<LobbyStylingRotation>("Styling_Rotation", new(X, 2, 5.23f), new(X, 2, 5.23f), 1, 0, yaw: 0);
        // Reads points._lobbyStylingRotation, so the styling pivot must exist by now; made later,
        // it would leave _stylingRotation null.
        controller._lobbyCamera = new LobbyCamera
        {
            _lobbyController = controller, _lobbyPoints = points, _lobbyView = controller.lobbyView, _camera = camera, _cameraParent = eye.Transform,
            _lobbyRotation = Pivot<LobbyRotationPoint>("Lobby_Rotation", new(X, 1.5f, 4), new(X, 1.5f, AmericanZ), 11, 1.1f),
            _shopRotation = Pivot<LobbyRotationPoint>("Shop_Rotation", new(X, 1.5f, 4), new(X, 1.5f, AmericanZ), 11, 1.1f),
            _trailerRotation = Pivot<LobbyRotationPoint>("Trailer_Rotation", new(X, 1.8f, 4), new(X, 1.8f, 4), 15, 1.6f),
            _stylingRotation = points._lobbyStylingRotation, _stylingPoint = StylingPoints(garage),
        };
        eye.Add(controller._lobbyCamera);
        garage.Add(controller);
        garage.Add(new LobbyInstaller { _lobbyController = controller });
        return [garage];

        // The pivot object stands at the European place, and the American one is only kept in
        // amPosition. Each curve gets a single key at 0, with the American distance 0.8 longer: 11
        // becomes 11.8 and the trailer's 15 becomes 15.8.
        T Pivot<T>(string name, Vector3 european, Vector3 american, float distance, float height, float yaw = 45) where T : LobbyRotationPoint, new()
        {
            var pivot = Part(name, pivots, european);
            pivot.Transform.LocalRotation = Turn.FromEuler(0, yaw, 0);
            var point = new T { _lobbyController = controller, euPosition = european, amPosition = american, cameraY = height };
            point.EUDistanceCurve.Keys.Add((0, distance));
            point.AMDistanceCurve.Keys.Add((0, distance + 0.8f));
            pivot.Add(point);
            return point;
        }
    }

    private static SceneObject Music(SceneObject garage)
    {
        // Both components must name the same tune, so it is written once.
        const string tune = "Garage/Music";
        var music = Part("LobbyMusic", garage);
        music.Add(new LobbyMusicPlayer { Bank = "Garage", Event = tune });
        music.Add(new AudioLobbyMusic { _MusicEvent = tune });
        // Handed to the controller switched off; the music object has to be activated before it
        // can play.
        music.SetActive(false);
        return music;
    }

    /// <summary>What is there when the furnished room is not: a round backdrop, a floor that mirrors, and a lit ring on it.</summary>
    private static void PlainRoom(SceneObject parent, Camera eye)
    {
        // Wide enough to hold the cameras: the one in Make stands about 17.5 from the middle,
        // inside the radius of 24. A camera moved beyond that would look at the backdrop from
        // outside.
        const float radius = 24, height = 16;
        const int sides = 48;
        var middle = new Vector3(X, 0, 4);
        MeshBuilder wall = new(), floor = new(), ring = new();
        for (var i = 0; i < sides; i++)
        {
            // Corner 0 lies towards +z and corner 12, a quarter turn on, towards +x. Corner 48 is
            // a full turn and meets corner 0 again, so the last side closes the circle without a
            // special case.
            Vector3 On(int n, float r, float y) => middle + new Vector3(MathF.Sin(n * MathF.Tau / sides) * r, y, MathF.Cos(n * MathF.Tau / sides) * r);
            // The normal points from the wall to the middle, as the backdrop is seen from within.
            wall.Quad(On(i, radius, 0), On(i + 1, radius, 0), On(i + 1, radius, height), On(i, radius, height), Rgba.Black, middle - On(i, radius, 0));
            floor.Triangle(middle, On(i, radius, 0), On(i + 1, radius, 0), Rgba.Hex("#4A4039"), Vector3.UnitY);
            // Both rings float 0.012 above the floor, so that they do not flicker against it; the
            // first is 0.14 wide, the second 0.04.
            ring.Quad(On(i, 6.6f, 0.012f), On(i + 1, 6.6f, 0.012f), On(i + 1, 6.74f, 0.012f), On(i, 6.74f, 0.012f), Rgba.Hex("#F47B20"), Vector3.UnitY);
            ring.Quad(On(i, 7f, 0.012f), On(i + 1, 7f, 0.012f), On(i + 1, 7.04f, 0.012f), On(i, 7.04f, 0.012f), Rgba.Hex("#F3EADB"), Vector3.UnitY);
        }
        // Kept in a variable so that the renderer and LobbyBackground hold the same material, and
        // what is set on one is seen on the other.
        var backdrop = GarageShaders.BackdropMaterial;
        Show("Backdrop", wall, backdrop).Add(new LobbyBackground { Material = backdrop, Camera = eye });
        Show("ReflectionPlane", floor, GarageShaders.FloorMaterial("ReflectionPlane")).Add(new FloorMirror());
        Show("Garage_UI_Basin", ring, GarageShaders.RoomMaterial("Garage_UI_Basin", 1.2f));

        SceneObject Show(string name, MeshBuilder shape, Material material)
        {
            var o = Part(name, parent);
            o.Add(new MeshRenderer { Mesh = shape.Build(name), SharedMaterial = material, CastsShadow = false });
            return o;
        }
    }

    /// <summary>From the right before the truck, so that its face and its side are bright as the home screen shows it.</summary>
    public static void Light(SceneObject lamp)
    {
        // The vector leads from the truck to the lamp, towards +x, up and +z; the minus turns it
        // into the way the light travels. As trucks look along +z, their front and their +x side
        // are lit.
        lamp.Transform.LocalRotation = Turn.Look(-new Vector3(0.50f, 1.05f, 0.56f), Vector3.UnitY);
        lamp.Add(new Sun { Color = Rgba.Hex("#FFE9CC"), Intensity = 0.8f, FineShadows = 30 });
        lamp.Add<GarageLight>();
    }

    private static LobbyPoints Points(SceneObject garage)
    {
        var places = Part("Points", garage);
        Transform Truck(string name, float z) => Part(name, places, new(X, 0, z)).Transform;
        // American trucks stand further forward than European ones: by 0.25 in the lobby, 2.75 for
        // styling and 1.35 for upgrades. The trailer view has one place for both. A camera here
        // has one position for both kinds, so a moved truck shifts in its picture.
        var points = new LobbyPoints
        {
            _lobbyTruckPosition_EU = Truck("Lobby_Truck_EU", EuropeanZ), _lobbyTruckPosition_AM = Truck("Lobby_Truck_AM", AmericanZ),
            _stylingTruckPosition_EU = Truck("Styling_Truck_EU", EuropeanZ), _stylingTruckPosition_AM = Truck("Styling_Truck_AM", 6),
            _upgradeTruckPosition_EU = Truck("Upgrade_Truck_EU", EuropeanZ), _upgradeTruckPosition_AM = Truck("Upgrade_Truck_AM", 4.6f),
            _trailerTruckPosition = Truck("Trailer", 4),
            _lobbyCameraPosition = Eye("Lobby_Camera", new(14.6f, 2.6f, 12), new(6.9f, 1.5f, 3.9f), 40),
            _shopCameraPosition = Eye("Shop_Camera", new(15.6f, 2.4f, 11.2f), new(6.35f, 0.9f, 4.71f), 45),
            _stylingCameraPosition = Eye("Styling_Camera", new(15.8f, 3, 13.3f), new(7.4f, 0.95f, 4), 42),
            _upgradeCameraPosition = Eye("Upgrade_Camera", new(17.3f, 2.5f, 8.7f), new(7.3f, 1.3f, 2.9f), 42),
            _trailerCameraPosition = Eye("Trailer_Camera", new(19.6f, 3.8f, 16.1f), new(7.4f, 1.6f, 4), 44),
        };
        places.Add(points);
        return points;

        // Part sets the place before LookAt turns the object; the other way round, the direction
        // would be reckoned from the wrong spot.
        LobbyCameraPoint Eye(string name, Vector3 from, Vector3 to, float field)
        {
            var spot = Part(name, places, from);
            spot.Transform.LookAt(to);
            var point = new LobbyCameraPoint { FiledOfView = field };
            spot.Add(point);
            return point;
        }
    }

    /// <summary>Close to the part; the pivot is its own place, and for whole sides a fixed one.</summary>
    private static StylingPoint StylingPoints(SceneObject garage)
    {
        var places = Part("Styling_Points", garage);
        Transform Zoom(string name, Vector3 from, Vector3 to)
        {
            var spot = Part(name, places, from);
            spot.Transform.LookAt(to);
            return spot.Transform;
        }
        // Wheels, bullbar and vinyl have a view for each kind of truck, since the American one
        // stands 2.75 further forward for styling: the wheels are looked for at z 4.2 and 6.6, the
        // bullbar at 6.1 and 9.6. Light bar, skin and colour make do with one view, and must suit
        // both kinds.
        var points = new StylingPoint
        {
            _weelsPositionEU = Zoom("Zoom_Wheels_EU", new(12.6f, 1.3f, 7), new(X, 0.7f, 4.2f)), _weelsPositionAM = Zoom("Zoom_Wheels_AM", new(13, 1.4f, 9), new(X, 0.7f, 6.6f)),
            _bullbarPositionEU = Zoom("Zoom_Bullbar_EU", new(9.6f, 1.6f, 11.4f), new(X, 1, 6.1f)), _bullbarPositionAM = Zoom("Zoom_Bullbar_AM", new(9.8f, 1.7f, 15), new(X, 1, 9.6f)),
            _lightbarPosition = Zoom("Zoom_Lightbar", new(10.6f, 4.6f, 11.2f), new(X, 3, 5.6f)),
            _vinylPositionEU = Zoom("Zoom_Vinyl_EU", new(13.4f, 2, 6.4f), new(X, 1.6f, 4.8f)), _vinylPositionAM = Zoom("Zoom_Vinyl_AM", new(13.8f, 2, 9), new(X, 1.6f, 7.2f)),
            _skinPosition = Zoom("Zoom_Skin", new(14.4f, 2.6f, 11.4f), new(X, 1.2f, 4.6f)), _colorPosition = Zoom("Zoom_Colour", new(14.4f, 2.6f, 11.4f), new(X, 1.2f, 4.6f)),
        };
        places.Add(points);
        return points;
    }

    /// <summary>
    /// The layer is the one in the camera's LayerMask; an object on another layer would be missing
    /// from the garage picture. The place is local to the parent, and without one the object stays
    /// at the parent's origin.
    /// </summary>
    private static SceneObject Part(string name, SceneObject parent, Vector3 place = default)
    {
        var o = new SceneObject(name, parent.Transform) { Layer = Layers.UI };
        o.Transform.LocalPosition = place;
        return o;
    }
}
