/*
 * Keeps traffic cars on the roads around the player's truck. Enabling starts two routines:
 * LoadGrid reads the road graph, models and car templates, while Watch waits for a truck and then,
 * once a second, lets cars appear and takes away those that are over. LoadGrid sets spawnPoints
 * last, and RandomSpawn does nothing while it is null, so neither routine has to wait for the
 * other. FindTruck fills truck, bounds and cameraRig, and has to return true before the methods
 * that use them unchecked. Spawn and Despawn both change Cars and then copy its count to
 * CarAmount.
 */
using System.Collections;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.Traffic;

/// <summary>Lets traffic appear around the player's truck, mostly where he doesn't look, and takes it away when he has left it behind.</summary>
public sealed class SimpleSpawner : Component
{
    /// <summary>
    /// Sight and the widest range in Collect are both 400, so raising one of them alone brings no
    /// farther points.
    /// </summary>
    private const int Draws = 30, TestWeight = 20, _spawnObstacleDist = 22, Sight = 400, LeftBehind = 100;
    /// <summary>
    /// BehindFrom and AheadFrom are compared with the result of CheckDirectionFromCam, which
    /// reaches beyond 1 and is no plain cosine; IsSoonLeftBehind compares BehindFrom with a true
    /// cosine.
    /// </summary>
    private const float _spawnHeight = 0.5f, BehindFrom = -0.2f, AheadFrom = 0.9f, HiddenSeconds = 0.8f, FirstLook = 3, StartSpeed = 6, LongestStop = 40, LongestWedge = 120, StuckSight = 17;
    private const string Driver = "Simple";

    /// <summary>All cars hang below it.</summary>
    public Transform? ParentObject;

    /// <summary>Cars that no table knows yet: they drive everywhere among the others.</summary>
    public TrafficCarModel[] TestModels = [];

    private readonly Dice dice = new(Environment.TickCount + 11);
    private readonly AssetBundleCache bundles = new();
    /// <summary>
    /// By model name. A name whose asset could not be loaded is missing here, and Spawn logs that
    /// when it is drawn.
    /// </summary>
    private readonly Dictionary<string, SceneObject> templates = [];
    /// <summary>
    /// Indices that fit both Points and Regulators of spawnPoints; they hold only until the next
    /// Collect.
    /// </summary>
    private readonly List<int> candidates = [];
    private readonly NavigationAI navigation = new();
    private readonly TrafficRaycastManager raycasts = new();
    private readonly TrafficScaner scaner = new();
    private Dictionary<string, TrafficCarModel> models = [];
    private TrafficCharacter character = new();
    private SpawnPoints? spawnPoints;
    private float _qualityMultiplier = 1;
    private VehicleController? truck;
    private SpawnBoundsChecker? bounds;
    private OrbitalCam? cameraRig;

    [Inject] private VehicleChanger? _vehicleChanger { get; set; }

    /// <summary>How many there are now.</summary>
    public static ReactiveProperty<int> CarAmount { get; } = new(0);

    /// <summary>For the staff's displays alone.</summary>
    public static int CarCapacity { get; set; } = 3;

    public ObservableList<SceneObject> Cars { get; } = new();

    /// <summary>The truck has been put somewhere else: all cars go, and others come.</summary>
    public void ClearAll()
    {
        // Backwards, so that the indices still to come stay right when OnCarDespawn removes a car
        // from the list.
        for (var i = Cars.Count - 1; i >= 0; i--) WorldEvents.DespawnCar(Cars[i]);
    }

    /// <summary>Lets cars appear now, as far as there is room; else this happens once a second.</summary>
    public void CheckSpawn() { if (FindTruck()) RandomSpawn(); }

    /// <summary>
    /// Changes the dictionary and the locations in place. An added model replaces one of the same
    /// title, and each location gets all added ones with the same weight.
    /// </summary>
    internal static void AddModels(TrafficCarModel[] added, Dictionary<string, TrafficCarModel> models, SpawnLocData[] locations)
    {
        foreach (var model in added) models[model.title] = model;
        foreach (var location in locations)
            location.traffic_location_models = [.. location.traffic_location_models, .. added.Select(static m => new TrafficLocationModel { model_name = m.title, appearance_chance_weight = TestWeight })];
    }

    protected override void OnStart()
    {
        Events.instance.AddListener<EventCarDespawn>(OnCarDespawn);
        SettingsData.Quality.Subscribe(SetQuality).AddTo(this);
        AudioAutobotSoundController.Initialize();
        raycasts.StartUpdateRaycast();
    }

    protected override void OnEnable()
    {
        // Once the points are there, enabling again reuses them together with the models and
        // templates.
        if (spawnPoints == null) StartRoutine(LoadGrid());
        StartRoutine(Watch());
    }

    protected override void OnDisable() => ClearAll();

    protected override void OnDestroy()
    {
        Events.instance.RemoveListener<EventCarDespawn>(OnCarDespawn);
        AudioAutobotSoundController.Destroy();
        raycasts.StopUpdateRaycast();
        bundles.Clear();
    }

    private IEnumerator LoadGrid()
    {
        var graph = NavigationGrid.TrafficInstance;
        var loading = graph.LoadWaypoints(false);
        while (!loading.IsCompleted) yield return null;
        // A failed task counts as completed too, so only the result tells. After a failure
        // spawnPoints stays null and no car appears unless a later enabling loads the graph.
        if (graph.BotWaypoints == null)
        {
            Log.Error("There is no road graph for the traffic. {0}", loading.Exception?.InnerException?.Message);
            yield break;
        }
        navigation.Roads = graph.BotWaypoints;
        var world = WorldInfo.CurrentPatch.ToString();
        var locations = Array.FindAll(new SpawnLocCollection(ModelManager.DeployPath).Locations, l => l.patch == world);
        // Titles in the table have to be unique, for ToDictionary throws on a second one.
        models = new DataContainer<TrafficCarModel>(ModelManager.DeployPath, "traffic_models").Items.ToDictionary(m => m.title);
        // Before the names are gathered and SpawnPoints is made, or the test models would have
        // neither templates nor a chance to be chosen.
        AddModels(TestModels, models, locations);
        var drivers = new DataContainer<TrafficCharacter>(ModelManager.DeployPath, "traffic_characters").Items;
        character = Array.Find(drivers, c => c.Name == Driver) ?? character;
        // Each name is loaded once, if at least one location gives it a weight above zero.
        foreach (var name in locations.SelectMany(l => l.traffic_location_models).Where(m => m.appearance_chance_weight > 0).Select(m => m.model_name).Distinct().ToArray())
            yield return LoadTemplate(name);
        spawnPoints = new SpawnPoints(graph.BotWaypoints, locations);
    }

    private IEnumerator LoadTemplate(string name)
    {
        var loader = new AssetBundleObjectLoader("Prefabs/Autobot/" + name);
        yield return loader.LoadAssetAsync<SceneObject>();
        // Kept even when the asset turns out to be missing, so that OnDestroy clears every
        // request.
        bundles.Add(loader.Request);
        if (loader.Request.GetObject<SceneObject>() is not { } car) yield break;
        templates[name] = car;
        WarmUp.Add(car);
        // Turned off on the template; Reveal turns it on for each clone after HiddenSeconds.
        car.Get<TrafficCarAI>()?.Show(false);
    }

    private IEnumerator Watch()
    {
        do yield return Wait.Seconds(FirstLook);
        while (!FindTruck());
        while (true)
        {
            CheckSpawn();
            // Asked anew because CheckSpawn doesn't tell whether there is a truck, and
            // CheckDespawn uses bounds and camera unchecked.
            if (FindTruck()) CheckDespawn();
            yield return Wait.Seconds(1);
        }
    }

    private bool FindTruck()
    {
        if (_vehicleChanger?.CurrentVehicle.Value is not { } now || !now.Exists()) return false;
        // Looked up only when the vehicle changes. The scanner's player gets the same truck, so
        // that drivers look out for the one that traffic appears around.
        if (now != truck) (truck, scaner.Player.Truck, bounds, cameraRig) = (now, now, now.Get<SpawnBoundsChecker>(), now.CameraChanger?.cam);
        return bounds != null && cameraRig?.CurrentCamera != null;
    }

    private void RandomSpawn()
    {
        if (spawnPoints == null) return;
        Collect(spawnPoints.Points);
        if (candidates.Count == 0) return;
        for (var i = 0; i < Draws; i++)
        {
            var chosen = candidates[dice.Next(0, candidates.Count)];
            var regulator = spawnPoints.Regulators[chosen];
            // The capacity belongs to the point, but the count is that of all cars, so a busy road
            // may still get one when a quiet one may not. With capacity 10 and factor 0.75 the
            // limit is 7.5: an eighth car may come, a ninth may not. Places are checked at each
            // draw, since cars of earlier draws count already.
            if (CarAmount.Value < _qualityMultiplier * regulator.Capacity && !IsTaken(spawnPoints.Points[chosen].Position)) Spawn(spawnPoints.Points[chosen], regulator);
        }
    }

    /// <summary>Far ahead, nearer behind, and anywhere beside.</summary>
    private void Collect(Waypoint[] points)
    {
        candidates.Clear();
        var middle = bounds!.Transform.Position;
        for (var i = 0; i < points.Length; i++)
        {
            var away = Away(points[i].Position, middle);
            if (away >= Sight) continue;
            // At 200 m a point ahead or beside will do, but one behind will not; at 50 m one
            // behind or beside will do, but one ahead would show the car appearing.
            var (min, max) = CheckDirectionFromCam(points[i].Position) switch { >= AheadFrom => (100, 300), < BehindFrom => (30, 100), _ => (10, 400) };
            if (away >= min && away < max) candidates.Add(i);
        }
    }

    private bool IsTaken(Vector3 place)
    {
        foreach (var car in Cars)
            if (SpawnBoundsChecker.InBounds(car.Transform.Position, _spawnObstacleDist, place)) return true;
        return SpawnBoundsChecker.InBounds(truck!.Transform.Position, _spawnObstacleDist, place)
            || truck.TrailerVC is { } towed && SpawnBoundsChecker.InBounds(towed.Transform.Position, _spawnObstacleDist, place);
    }

    /// <summary>
    /// Everything that can refuse the car comes before the cloning, so a draw that fails leaves
    /// nothing to clean up.
    /// </summary>
    private void Spawn(Waypoint point, PointSpawnRegulator regulator)
    {
        if (regulator.Choose(dice) is not { } chosen || !models.TryGetValue(chosen.model_name, out var model) || !model.is_enabled) return;
        if (!templates.TryGetValue(chosen.model_name, out var template))
        {
            Log.Error("Can't find prefab: " + chosen.model_name);
            return;
        }
        if (Physics.Ray(point.Position, -Vector3.UnitY, layers: GameLayers.Ground) is not { } ground) return;
        // Without a forward edge the whole difference is null, and the car is turned along the X
        // axis.
        var way = point.GetComovingEdge(TurnType.Forward)?.EndPoint.Position - point.Position ?? Vector3.UnitX;
        if (IsSoonLeftBehind(ground.Point, way)) return;
        var car = Objects.Clone(template, ParentObject, new Pose(ground.Point + Vector3.UnitY * _spawnHeight, Turn.Look(way, Vector3.UnitY)));
        car.Get<AutobotPainter>()?.SetColor();
        var ai = car.Get<TrafficCarAI>()!;
        Cars.Add(car);
        CarAmount.Value = Cars.Count;
        // Has to come before IsActive and the speed of the way are read for the first push.
        ai.Initialize(new TrafficCarSystems(point, navigation, raycasts, scaner, model, character));
        // Rolling: a standing car before others on the road would be hit.
        if (ai.IsActive) car.Get<Body>()!.Velocity = car.Transform.Forward * MathF.Min(StartSpeed, ai.Way.Speed);
        StartRoutine(Reveal(ai));
    }

    /// <summary>A fast truck would only overtake cars that drive the same way.</summary>
    private bool IsSoonLeftBehind(Vector3 place, Vector3 way)
    {
        var towardsEye = Num.Normalize((cameraRig!.Transform.Position - place) with { Y = 0 });
        // The product is negative when the car would drive away from the camera. With a standing
        // truck 50 is never below the draw, so none is refused; at 30 km/h a draw above 20
        // refuses, and from 50 km/h on any above 0.
        return Vector3.Dot(towardsEye, Num.Normalize(way)) < BehindFrom && 50 - Math.Clamp(truck!.SpeedKPH, 0, 50) < dice.Next(-10, 50);
    }

    /// <summary>It settles on its wheels first.</summary>
    private static IEnumerator Reveal(TrafficCarAI car)
    {
        yield return Wait.Seconds(HiddenSeconds);
        // It may have been taken away while it was hidden.
        if (car.Exists()) car.Show(true);
    }

    private void CheckDespawn()
    {
        for (var i = Cars.Count - 1; i >= 0; i--)
        {
            var car = Cars[i].Get<TrafficCarAI>()!;
            if (IsOver(car)) Despawn(Cars[i]);
            // Before the player's eyes it breaks down, and the others can go on.
            else if (car.StandingSeconds > LongestWedge && IsWedged(car)) car.ReportCollision(true);
        }
    }

    /// <summary>On a crossing, or right behind the player without room to turn out.</summary>
    private bool IsWedged(TrafficCarAI car) =>
        car.AiState is CarCrossroadState || scaner.ScanDirection(StuckSight, car) is { Type: TrafficObstacleType.Player, Distance: < CarBehaviourPattern.RoomToPass };

    /// <summary>
    /// Distance counts first, whatever the direction. A car that has stood for 50 s goes when it is
    /// beside or behind the camera, but stays when ahead, where CheckDespawn waits for
    /// LongestWedge.
    /// </summary>
    private bool IsOver(TrafficCarAI car)
    {
        var place = car.Transform.Position;
        if (bounds!.CheckBounds(place) == SpawnBoundsResult.Outside) return true;
        var direction = CheckDirectionFromCam(place);
        // LeftBehind equals the far end of the range behind in Collect; if it were smaller, cars
        // could go right after they appeared.
        if (direction < BehindFrom && !SpawnBoundsChecker.InBounds(place, LeftBehind, bounds.Transform.Position)) return true;
        // A road may be taken away from under a car; and no jam lasts for ever, if nobody sees it end.
        return car.IsFallen || car.StandingSeconds > LongestStop && direction < AheadFrom;
    }

    /// <summary>Above 0.9 before the camera, below -0.2 behind it.</summary>
    private float CheckDirectionFromCam(Vector3 place)
    {
        var eye = cameraRig!.CurrentCamera!.Transform;
        var towards = Num.Normalize((place - eye.Position) with { Y = 0 });
        // With a level camera the up part adds nothing, and the result is 1.41 straight ahead, 0.9
        // at about 50 degrees and -0.2 at about 98. When the camera looks straight down, forward
        // adds nothing and up alone tells what is ahead.
        return Vector3.Dot(eye.Forward * MathF.Sqrt(2) + eye.Up, towards);
    }

    /// <summary>
    /// The larger of the two level distances, so ranges are squares: 300 m along both axes counts
    /// as 300, not 424.
    /// </summary>
    private static float Away(Vector3 a, Vector3 b) => MathF.Max(MathF.Abs(a.X - b.X), MathF.Abs(a.Z - b.Z));

    private void OnCarDespawn(EventCarDespawn e) => Despawn(e.obj);

    private void Despawn(SceneObject car)
    {
        Objects.Destroy(car);
        Cars.Remove(car);
        CarAmount.Value = Cars.Count;
    }

    /// <summary>
    /// A lower factor takes no cars away, it only keeps new ones from coming; an unknown quality
    /// leaves the factor as it was.
    /// </summary>
    private void SetQuality(SettingsData.Qualities quality) => _qualityMultiplier = quality switch
    {
        SettingsData.Qualities.Low => 0.5f,
        SettingsData.Qualities.Medium => 0.75f,
        SettingsData.Qualities.High => 1,
        _ => _qualityMultiplier,
    };
}
