/*
 * Keeps the visible parts of traffic cars in step with the camera that the player looks through.
 * Cars are enrolled as the spawner adds them and dropped as it removes them. Compute then hands
 * the camera to each active group, which chooses its own level.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.Traffic;

/// <summary>Beside the spawner: looks after the detail of all cars, every third frame.</summary>
public sealed class TrafficLodController : Component
{
    private const int Frames = 3;

    public SimpleSpawner? _spawner;
    private readonly List<TrafficLodGroup> _lods = [];
    private Camera? _mainCamera;
    private int frame;

    [Inject] private VehicleChanger? _vehicleChanger { get; set; }

    protected override void OnStart()
    {
        _spawner!.Cars.Added.Subscribe(Add).AddTo(this);
        _spawner.Cars.Removed.Subscribe(car => _lods.RemoveAll(lod => lod.Object == car)).AddTo(this);
        SettingsData.Quality.Subscribe(_ =>
        {
            // This leaves the cars with no level shown, so Compute must follow at once, or they
            // would be gone until the next third frame.
            foreach (var lod in _lods) lod.SetQuality();
            Compute();
        }).AddTo(this);
    }

    protected override void OnFrame()
    {
        if (++frame % Frames == 0) Compute();
    }

    private void Add(SceneObject car)
    {
        if (car.Get<TrafficLodGroup>() is not { } lod) return;
        lod.SetQuality();
        lod.HideAll();
        _lods.Add(lod);
    }

    private void Compute()
    {
        // Read anew each time, since vehicle and camera can change; when any link is null, the
        // levels stay as they are.
        _mainCamera = _vehicleChanger?.CurrentVehicle.Value?.CameraChanger?.cam?.CurrentCamera;
        if (_mainCamera == null) return;
        foreach (var lod in _lods)
        {
            if (!lod.Exists() || !lod.Object.Active) continue;
            lod.SetCamera(_mainCamera);
            lod.ComputeLodLevel();
        }
    }
}
