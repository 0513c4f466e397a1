/*
 * Clones truck models and fits them out either for driving (Create) or for display (CreateView);
 * both go through Row and Load and then styling, but differ in cabin, lights, driver and stats.
 * The asset requests of one build are gathered in one AssetBundleCache, which is attached to the
 * finished vehicle. The order of steps counts, since later ones read the Template, the styling and
 * the cabin. At the start a preparation is registered that throws if the truck the player would
 * drive has no model. TakeStats can be called again to bring a truck up to the player's upgrades.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.World;

namespace Haulvane.Game.Truck;

/// <summary>Builds trucks from their table rows.</summary>
public static class TruckCreater
{
    /// <summary>Without the player's truck no world would ever end its loading.</summary>
    [AtStart(StartPhase.BeforeFirstScene)]
    public static void LookForItAtTheStart() => ProjectUpdater.Preparations.Add(NeedActiveTruck);

    /// <summary>A truck that drives, at rest until it is activated.</summary>
    public static VehicleController Create(int templateId)
    {
        var cache = new AssetBundleCache();
        var template = Row(templateId);
        var vehicle = Load(template, null, cache, template.cabin_prefab);
        vehicle.vehicleQualityController!.SetGameState();
        // Must come before AddDriver and TakeStats: the first picks the cameras by the template's
        // form, the second returns without doing anything if there is no Template.
        vehicle.Template = template;
        vehicle.InitializeTurnMarker();
        EnableTruckDayLight(vehicle);
        vehicle.Get<CollisionVisual>()?.Initialize(vehicle);
        // Without InteriorObjects the truck gets no cameras, salon or sound here.
        if (vehicle.Get<InteriorObjects>() is { } interior) AddDriver(vehicle, interior, cache);
        // Styling goes on before the cabin is asked for its bar and roof lights, so that
        // SetStylingLight is given those of the installed parts.
        SetStyling(vehicle, templateId);
        var cabin = vehicle.vehicleQualityController.CabineController();
        vehicle.effects.lights.SetStylingLight(cabin?.StylingObjects?.BullbarLights(), cabin?.StylingObjects?.RoofLights());
        vehicle.Object.Add<PlayerHeadlights>().Initialize(vehicle);
        vehicle.Get<TunnelsLightSwitcherRenderers>()?.Initialize(cabin);
        TakeStats(vehicle);
        vehicle.Object.Add<AssetBundleComponentCache>().AssetBundleCache = cache;
        return vehicle;
    }

    /// <summary>A truck to look at, for the garage.</summary>
    public static VehicleController CreateView(int templateId, Transform? parent)
    {
        var cache = new AssetBundleCache();
        var template = Row(templateId);
        var vehicle = Load(template, parent, cache, "");
        vehicle.vehicleQualityController!.SetViewState();
        vehicle.Template = template;
        vehicle.Get<CollisionVisual>()?.InitializeView(vehicle);
        DisableAllTruckLight(vehicle);
        // Make only disables components, so the styling and light calls below still work on this
        // vehicle.
        Showpiece.Make(vehicle.Object);
        SetStyling(vehicle, templateId);
        DisableTruckExhaust(vehicle);
        vehicle.Get<TunnelsLightSwitcherRenderers>()?.Initialize(vehicle.vehicleQualityController.CabineController());
        // Once more after styling and the tunnel renderers were set up, so that the display ends
        // dark whatever those steps did to the lights.
        DisableAllTruckLight(vehicle);
        vehicle.Object.Add<AssetBundleComponentCache>().AssetBundleCache = cache;
        return vehicle;
    }

    /// <summary>
    /// Throws for an id that is not in the table, as Row does.
    /// </summary>
    public static string GetPrefabPath(int templateId) => PathOf(Row(templateId));

    /// <summary>Folder of the parts of a quality; empty for those that have none of their own.</summary>
    public static string GetResourceFolderFromQuality(SettingsData.Qualities qualities) => qualities switch
    {
        SettingsData.Qualities.Low => "Low/",
        SettingsData.Qualities.Medium => "Medium/",
        SettingsData.Qualities.High => "Hight/",
        _ => "",
    };

    /// <summary>Switches the component off, if the object has one.</summary>
    public static void ComponentRemover<T>(SceneObject from) where T : Component { if (from.Get<T>() is { } component) component.Enabled = false; }

    /// <summary>Also those of all active children.</summary>
    public static void ComponentChildRemover<T>(SceneObject from) where T : Component { foreach (var component in from.AllInChildren<T>()) component.Enabled = false; }

    public static void EnableTruckDayLight(VehicleController vehicleController)
    {
        // First everything off, then the day lights on; the other way round the general switch
        // could put them out again.
        vehicleController.effects.lights.TurnOffAllLights();
        vehicleController.effects.lights.dayLights.TurnOn();
    }

    public static void DisableAllTruckLight(VehicleController vehicleController)
    {
        vehicleController.effects.lights.dayLights.TurnOff();
        vehicleController.effects.lights.gabariteLights.TurnOff();
        vehicleController.effects.lights.TurnOffAllLights();
    }

    public static void DisableTruckExhaust(VehicleController vehicleController)
    {
        foreach (var exhaust in vehicleController.effects.exhausts) exhaust.Object.SetActive(false);
    }

    public static void SetStyling(VehicleController vehicleController, int templateId) =>
        vehicleController.vehicleQualityController?.StylingInstal(PlayerStyling.GetActiveTuckStyling(templateId));

    /// <summary>What the player has made of his truck by now. Upgrades leave the workshop without a word.</summary>
    public static void TakeStats(VehicleController vehicleController)
    {
        // A truck without a Template, or one that the player doesn't own, keeps the values it has.
        if (vehicleController.Template is not { } template || PlayerTrucksList.GetTruck(template.id) is not { } owned) return;
        ApplyStats(vehicleController, owned.GetStatContainer());
        // Only after ApplyStats, so that the resources are fitted to a truck that already has its
        // new values.
        if (PlayerResourceData.PlayerResources is { } resources) resources.FitToTruck();
    }

    /// <summary>
    /// Proves that a model can be loaded for the active truck or, if the player has none, for the
    /// first row of the table. The asset is loaded only for this test and released again. In
    /// NO_ASSET mode the test is skipped, since it could not succeed without assets.
    /// </summary>
    private static void NeedActiveTruck()
    {
        if (AssetBundleManager.Mode == AssetBundlesMode.NO_ASSET) return;
        var path = GetPrefabPath(PlayerTrucksList.GetActiveTruck()?.Template.id ?? TruckTemplates.Instance.Templates[0].id);
        var request = AssetBundleObjectLoader.LoadAsset<SceneObject>(path);
        // Settled before Unload, because the request need not hold the object afterwards.
        var isThere = request?.GetObject<SceneObject>() != null;
        request?.Unload();
        if (!isThere) throw new MissingContentException(path);
    }

    /// <summary>
    /// Never returns null: an unknown id throws here, before anything is loaded or cloned.
    /// </summary>
    private static TruckTemplate Row(int templateId) =>
        TruckTemplates.Instance.GetTruck(templateId) ?? throw new ArgumentException($"No table knows truck {templateId}.");

    /// <summary>
    /// Folder and file share one name: a truck_prefab of "abc" gives
    /// "Prefabs/Truck/TruckPrefabs/abc/abc".
    /// </summary>
    private static string PathOf(TruckTemplate template) => $"Prefabs/Truck/TruckPrefabs/{template.truck_prefab}/{template.truck_prefab}";

    /// <summary>
    /// The common first half of Create and CreateView. A missing model and a model without a
    /// VehicleController both throw, so callers get a vehicle that is already initialized. An empty
    /// cabin name is what CreateView passes.
    /// </summary>
    private static VehicleController Load(TruckTemplate template, Transform? parent, AssetBundleCache cache, string cabin)
    {
        var request = AssetBundleObjectLoader.LoadAsset<SceneObject>(PathOf(template));
        cache.Add(request);
        var model = request?.GetObject<SceneObject>() ?? throw new InvalidOperationException($"Truck {template.id} has no model \"{template.truck_prefab}\".");
        var vehicle = Objects.Clone(model, parent).Get<VehicleController>() ?? throw new InvalidOperationException($"The model \"{model.Name}\" is no vehicle.");
        vehicle.Initialize(model.Name, cabin);
        return vehicle;
    }

    /// <summary>Camera, cabin and voice.</summary>
    private static void AddDriver(VehicleController vehicle, InteriorObjects interior, AssetBundleCache cache)
    {
        var parts = vehicle.vehicleQualityController!;
        // Any form other than EUROPEAN gets the American cameras. This reads the Template, which
        // must be set by now.
        var request = AssetBundleObjectLoader.LoadAsset<SceneObject>("Prefabs/Camera/" + (vehicle.Template!.form == TruckForm.EUROPEAN ? "EuropeanCameras" : "AmericanCameras"));
        cache.Add(request);
        // Missing cameras are no error: the truck is still built, and the steps below that need a
        // CameraChanger are left out.
        if (request?.GetObject<SceneObject>() is { } model)
        {
            var camera = Objects.Clone(model, vehicle.Transform);
            // Puts the cameras at the truck's own origin in plain scale, whatever the prefab has
            // stored; its rotation is kept.
            camera.Transform.LocalPosition = default;
            camera.Transform.LocalScale = Vector3.One;
            vehicle.CameraChanger = camera.Get<CameraChanger>();
        }
        // Leaves the view from outside switched on, and comes before the CameraChanger is handed
        // this interior.
        interior.Initialize(parts.CabineController(), parts.ExteriorController(), parts.WheelsViewController(), parts.VehicleSalon());
        vehicle.VehicleSalon = parts.VehicleSalon();
        vehicle.SalonStabilizator = vehicle.VehicleSalon?.Object.Add<ObjectStabilizator>();
        vehicle.SalonStabilizator?.SetTarget(vehicle.Transform);
        if (vehicle.CameraChanger != null)
        {
            vehicle.VehicleSalon?.SetVehicle(vehicle, vehicle.CameraChanger);
            vehicle.CameraChanger.Initialized(vehicle, interior);
        }
        // From here on there is only sound, so this return leaves such a truck silent but
        // otherwise complete; a step added below would be skipped as well.
        if (ArizonaFreeDriveSmoke.IsEnabled) return;
        vehicle.TruckSound = vehicle.Object.GetInChildren<AudioTruckSound>();
        vehicle.TruckSound?.Initialize(vehicle);
    }

    /// <summary>A value of 0 leaves the model's own.</summary>
    private static void ApplyStats(VehicleController vehicle, IStatContainer stats)
    {
        // Zero counts as "not given": a speed_limiter of 90 sets speedLimiterForward to 90, while
        // 0 never calls the setter. A stat can therefore not be used to set a value to zero.
        void Apply(StatEnum stat, Action<float> set) { if (stats.GetStatValue(stat) is var value && value != 0) set(value); }
        var (steering, config) = (vehicle.steering, PhysicsConfig.Instance);
        Apply(StatEnum.speed_limiter, v => vehicle.speedLimiterForward = v);
        Apply(StatEnum.max_power, v => vehicle.engine.maxPower = v);
        // This torque is that of the brakes; the engine takes only max_power from the stats.
        Apply(StatEnum.max_torque, v => vehicle.brakes.maxTorque = v);
        (steering.MinAngle, steering.SmoothingC, steering.SmoothingB) = (config.TruckSteeringMinAngle, config.TruckSteeringSmoothingC, config.TruckSteeringSmoothingB);
        Apply(StatEnum.smoothing_c, v => steering.SmoothingA = v);
        steering.steeringWheelTurnRatio = -2.5f;
        (steering.smoothing, steering.reverseSmoothing) = (config.TruckSteeringSmoothingForward, config.TruckSteeringSmoothingReverse);
    }
}
