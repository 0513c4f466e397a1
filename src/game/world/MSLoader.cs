using System.Collections;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;

namespace Haulvane.Game.World;

/// <summary>Keeps the cells around the truck loaded and lets the others go.</summary>
public sealed class MSLoader : Component
{
    /// <summary>The truck must have moved further than this before the cells are looked at again; squared metres.</summary>
    public float minSqrtDistance = 100;

    /// <summary>Where the truck is; null while there is none.</summary>
    [NotScene] public Func<Vector3?> TruckPosition = () => null;

    private readonly HashSet<string> _sceneLoaded = [];
    private readonly HashSet<string> missing = [];
    private readonly List<MSCell> _cellsToLoad = [], _cellsToUnload = [];
    private MSParent[]? _parents;
    private bool _startLoad = true, isArrival;
    private Routine? _disposableUpdateCellsRepeat, change;
    private SettingsData.Qualities _quality;
    private Vector3 _targetPositionLast;
    private string world = "";

    /// <summary>That pass is under way.</summary>
    public bool IsStarting => _startLoad && _disposableUpdateCellsRepeat != null;

    /// <summary>The first complete pass after a load has ended: there is ground under the truck.</summary>
    public event Action? StartLoadEnded;

    /// <summary>Starts or restarts streaming for the current world.</summary>
    public void Load()
    {
        if (_quality != SettingsData.Quality.Value) return;
        world = WorldInfo.CurrentPatch.ToString();
        SceneLoader.instance.StartScreenLoading -= StartScreenLoadingListener;
        SceneLoader.instance.StartScreenLoading += StartScreenLoadingListener;
        _startLoad = true;
        isArrival = WorldTravel.IsTravelling;
        missing.Clear();
        _disposableUpdateCellsRepeat?.Dispose();
        _parents ??= MSCollection.Load(world)?.parents;
        if (_parents == null)
        {
            Log.Error($"World {world} has no collection of cells.");
            EndLoading();
            return;
        }
        _disposableUpdateCellsRepeat = StartRoutine(UpdateCells());
    }

    /// <summary>The loaded cells stay.</summary>
    public void Stop()
    {
        _startLoad = false;
        Pause.SetReloading(false);
        _disposableUpdateCellsRepeat?.Dispose();
        _disposableUpdateCellsRepeat = null;
        SceneLoader.instance.StartScreenLoading -= StartScreenLoadingListener;
    }

    protected override void OnStart()
    {
        SimpleCache.Initialize();
        LodGroupLoader.Initialize();
        Scenes.SceneLoaded += OnSceneLoaded;
        Scenes.SceneUnloaded += OnSceneUnloaded;
        _quality = SettingsData.Quality.Value;
        Observable.EveryValueChanged(this, static _ => SettingsData.Quality.Value).Skip(1).Subscribe(quality =>
        {
            _quality = quality;
            // Traffic would fall through the road that makes way for another.
            Pause.SetReloading(TruckPosition() != null);
            Load();
        }).AddTo(this);
    }

    protected override void OnDestroy()
    {
        Scenes.SceneLoaded -= OnSceneLoaded;
        Scenes.SceneUnloaded -= OnSceneUnloaded;
        Stop();
        SimpleCache.Clear();
        LodGroupLoader.Clear();
    }

    private void OnSceneLoaded(Scene scene, LoadMode mode) => _sceneLoaded.Add(scene.Name);
    private void OnSceneUnloaded(Scene scene) => _sceneLoaded.Remove(scene.Name);
    private void StartScreenLoadingListener(string scene) => Stop();

    private IEnumerator UpdateCells()
    {
        while (true)
        {
            // What an earlier pass has begun ends first: it decides which cells there are.
            while (change is { Done: false }) yield return null;
            if (NeedUpdateTargetPosition(_startLoad)) yield return UpdateLoadedScene();

            // The first pass must not wait for the world to move: it stands still behind the loading screen.
            if (_startLoad) yield return null; else yield return Wait.FixedStep;
        }
    }

    private IEnumerator UpdateLoadedScene()
    {
        CollectSceneChanges(_targetPositionLast);
        foreach (var cell in _cellsToUnload) yield return change = StartRoutine(AssetBundleSceneLoader.UnloadSceneAsync(AssetPath(cell)));
        _cellsToLoad.Sort(static (a, b) => a.distance.CompareTo(b.distance));
        foreach (var cell in _cellsToLoad) yield return change = StartRoutine(LoadCell(cell));
        if (_startLoad) EndLoading();
    }

    private IEnumerator LoadCell(MSCell cell)
    {
        var load = new AssetBundleSceneLoader.Load(AssetPath(cell), cell.sceneName, LoadMode.Additive);
        yield return load.Run();
        if (load.Succeeded) yield break;
        missing.Add(cell.sceneName);
        Log.Error($"Cell \"{cell.sceneName}\" can't be loaded.");
    }

    private string AssetPath(MSCell cell) => $"Scenes/MapStreamer/{world}/{cell.sceneName}";

    private void EndLoading()
    {
        _startLoad = false;
        // The player is on his way to another scene: the loading screen is that one's.
        if (WorldTravel.IsTravelling && !isArrival) return;
        Pause.SetReloading(false);
        try { StartLoadEnded?.Invoke(); }
        catch (Exception e) { Log.Exception(e); }
        if (!WorldTravel.IsGarageAwaited) WorldEvents.EndLoading(1);
    }

    private bool NeedUpdateTargetPosition(bool force)
    {
        if (TruckPosition() is not { } position) return false;
        if (!force && MyUtils.getDistanceXZ(position, _targetPositionLast) <= minSqrtDistance) return false;
        _targetPositionLast = position;
        return true;
    }

    private void CollectSceneChanges(Vector3 target)
    {
        _cellsToLoad.Clear();
        _cellsToUnload.Clear();
        var quality = _quality > SettingsData.Qualities.High && !Array.Exists(_parents!, p => p.Quality == _quality) ? SettingsData.Qualities.High : _quality;
        foreach (var parent in _parents!)
            foreach (var cell in parent.cells)
            {
                var isLoaded = _sceneLoaded.Contains(cell.sceneName);
                if (parent.Quality != quality)
                {
                    if (isLoaded) _cellsToUnload.Add(cell);
                    continue;
                }
                cell.distance = MyUtils.getDistanceXZ(target, cell.bounds.ClosestPoint(target));
                if (cell.distance > parent.sqrtDistance) { if (isLoaded) _cellsToUnload.Add(cell); }
                else if (!isLoaded && !missing.Contains(cell.sceneName)) _cellsToLoad.Add(cell);
            }
    }
}
