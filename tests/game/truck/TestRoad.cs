using System.Numerics;
using Haulvane.Content;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests;

/// <summary>A plain with the player's real truck on it: tables, models and scene are the game's own. Tests and stages drive here.</summary>
public static class TestRoad
{
    private const string Scene = "TestRoad";
    private static readonly Lazy<string> packed = new(() => SmallPackage.Make([.. VehicleItems.All, .. InterfacePictures.All, .. SoundItems.All.Where(s => s.Path.EndsWith("TruckEurope", StringComparison.Ordinal))]));

    public static VehicleChanger Changer => Objects.Find<VehicleChanger>()!;
    public static VehicleController Truck => Changer.CurrentVehicle.Value!;
    public static TrailerChanger Trailers => Objects.Find<TrailerChanger>()!;

    /// <summary>Loads the road and waits until the truck stands on it, with its engine running.</summary>
    /// <param name="height">Of the ground at (x, z), in steps of 4 m; null: flat.</param>
    /// <param name="screens">What stands over the road; null: keys alone.</param>
    /// <param name="package">Content with the truck in it; null: the truck alone.</param>
    /// <param name="beside">What else is in the scene.</param>
    public static VehicleController Enter(int truckId = 1, LoadMode mode = LoadMode.Single, Func<float, float, float>? height = null, Action? prepare = null,
        Func<SceneObject[]>? screens = null, string? package = null, Func<SceneObject[]>? beside = null)
    {
        Folders.Packaged = package ?? packed.Value;
        BuildSettings.Get.EmulatorOffline = true;
        GameLayers.Define();
        AssetBundleManager.Initialize(AssetBundlesMode.DEBUG, Folders.Packaged + "/AssetBundles/Android", "Android");
        PlayerTrucksList.PacketRecived(new SM_TRUCKS_LIST_DATA { ActiveTruckId = truckId, TrucksList = { new TruckInfo { TemplateId = truckId, Level = 1 } } });
        Balance.SetGas(100);
        WorldInfo.PlayerPosition = new Vector3(0, (height?.Invoke(0, 0) ?? 0) + 0.5f, 0);
        WorldInfo.PlayerRotation = Quaternion.Identity;
        prepare?.Invoke();

        Scenes.Register("Scenes/" + Scene, () => Make(height ?? ((_, _) => 0), () => [.. screens?.Invoke() ?? [MakeBareControls()], .. beside?.Invoke() ?? []]));
        SceneLoader.instance.Initialize();
        SceneLoader.instance.LoadScene(Scene, mode);
        // Scenes are read on other threads, which need real time.
        for (var i = 0; i < 10000 && !(Objects.Find<VehicleChanger>()?.CurrentVehicle.Value is { Active: true }); i++)
        {
            Loop.Step();
            Thread.Sleep(1);
        }
        WorldEvents.EndLoading(0);
        Loop.StepUntil(() => Time.Scale == 1 && !Truck.engine.IsStarting, 100);
        return Truck;
    }

    public static void Run(float seconds) { for (var t = 0f; t < seconds; t += 1f / 30) Loop.Step(); }

    /// <summary>At that speed at once, without the time to get there.</summary>
    public static void Roll(float kmh)
    {
        foreach (var v in new[] { Truck, Truck.TrailerVC })
        {
            if (v == null) continue;
            v.vehicleRigidbody.Freeze = Freeze.None;
            v.vehicleRigidbody.Velocity = Truck.Transform.Forward * (kmh / 3.6f);
        }
        Truck.transmission.Gear = 4;
    }

    /// <summary>As the trees of the worlds have them.</summary>
    public static SceneObject AddTrunk(Vector3 place)
    {
        var b = new MeshBuilder();
        b.Cylinder(place, place + Vector3.UnitY * 3, 0.3f, 0.25f, 4, Rgba.White, caps: false);
        var trunk = new SceneObject("Trunk") { Layer = Layers.Default, Tag = "Static" };
        trunk.Add<MeshCollider>().Mesh = b.Build("Trunk");
        return trunk;
    }

    public static SceneObject AddRock(Vector3 place, int seed)
    {
        var rock = new SceneObject("Rock");
        Content.Solids.Rock(rock, place, 0.8f + seed % 5 * 0.1f, seed);
        return rock;
    }

    /// <summary>Boards from post to post, as around the gardens of the worlds.</summary>
    public static SceneObject AddFence(params Vector3[] posts)
    {
        var group = new Group("Fence");
        for (var i = 1; i < posts.Length; i++) group.Wall(posts[i - 1], posts[i], i > 1 ? posts[i - 2] : null, i + 1 < posts.Length ? posts[i + 1] : null);
        var fence = new SceneObject("Fence");
        group.BuildUnseen(fence);
        return fence;
    }

    public static SceneObject AddHouse(Vector3 place, Vector3 size)
    {
        var house = new SceneObject("House");
        Content.Solids.Box(house, place, 0, size);
        return house;
    }

    /// <summary>On the right from x on, as the roads of the worlds have them.</summary>
    /// <param name="bend">1 / radius; positive when the way turns left.</param>
    public static SceneObject MakeGuardRail(float x, float length, float bend = 0)
    {
        const float piece = 4;
        var group = new Group("Rail", hasFar: false);
        var at = new Vector3(x, 0, 0);
        for (var along = 0f; along < length; along += piece)
        {
            var (sin, cos) = MathF.SinCos((along + piece / 2) * bend);
            var next = at + new Vector3(-sin, 0, cos) * piece;
            RoadFurniture.Rail(group, at, next, new(-cos, -sin));
            at = next;
        }
        var rail = new SceneObject("Rail");
        group.BuildUnseen(rail, GameLayers.Rails);
        return rail;
    }

    /// <summary>Turned over, with its trailer, and free to fall.</summary>
    public static void Tip(Vector3 degrees, float height = 2.6f)
    {
        Truck.Transform.Pose = new Pose(Truck.Transform.Position with { Y = height }, Turn.FromEuler(degrees.X, degrees.Y, degrees.Z));
        if (Truck.trailer.attached) Truck.trailer.Align(Truck.Transform.Rotation);
        Truck.vehicleRigidbody.Freeze = Freeze.None;
        if (Truck.TrailerVC is { } towed) towed.vehicleRigidbody.Freeze = Freeze.None;
    }

    private static IEnumerable<SceneObject> Make(Func<float, float, float> height, Func<SceneObject[]> screens)
    {
        foreach (var o in RoadScene.Make(null))
        {
            // There is no server that would want to know.
            if (o.Get<GameController>() is { } announcer) Objects.DestroyNow(announcer);
            yield return o;
        }
        foreach (var o in screens()) yield return o;
        for (var x = -1; x <= 0; x++)
            for (var z = -1; z <= 4; z++) yield return Ground(new Vector3(x, 0, z) * 600, height);
    }

    /// <summary>Driving by keys alone.</summary>
    private static SceneObject MakeBareControls()
    {
        var controls = new SceneObject("Controls");
        var hud = controls.Add<BareRoadHud>();
        var arrows = new ArrowManager();
        new SceneObject("Arrows", controls.Transform).Add(arrows);
        controls.Add(new MobileInputManager { _uiGameWindow = hud, arrowManager = arrows });
        return controls;
    }

    private static SceneObject Ground(Vector3 corner, Func<float, float, float> height)
    {
        const int quads = 150;
        const float step = 4;
        var o = new SceneObject("Ground") { Layer = GameLayers.Road, Tag = "Static" };
        o.Transform.Position = corner;
        var collider = o.Add<GroundCollider>();
        collider.Surface = "Asphalt";
        collider.Set([.. from z in Enumerable.Range(0, quads + 1) from x in Enumerable.Range(0, quads + 1) select height(corner.X + x * step, corner.Z + z * step)], step);
        return o;
    }
}
