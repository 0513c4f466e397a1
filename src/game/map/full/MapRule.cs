using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using Haulvane.Game.World;

namespace Haulvane.Game.Map;

/// <summary>The model of a world on the large map, and how near one looks at it.</summary>
public sealed class MapRule : Component
{
    private const int TwoFingers = 2;

    public MapCamera? mapCamera;
    public MapGpsDrawer? GpsDrawer;
    public MapMarkersManager? MarkersManager;
    public SceneObject? FocusOnPlayer;

    /// <summary>What lies on the map itself, and what dims it. Fingers on anything else, as a list, don't zoom.</summary>
    public SceneObject[] Paper = [];

    /// <summary>Stands at the garage of the truck's world; inactive over other maps.</summary>
    public SceneObject? GarageMarker;

    public MapExtension? Ex;

    private float _currentZoom = 1, _startPinchDist, _startPinchZoom;
    [NotScene] private ConfigMap? _configMap;
    [NotScene] private SceneObject? model;
    private Tween? _tweenerPosition;

    public bool IsPinching { get; private set; }

    /// <summary>The world that is shown.</summary>
    public int PatchID { get; private set; }
    [field: NotScene] public Map3DPatch? Map3DPatch { get; private set; }
    [field: NotScene] public Bounds MapBounds { get; private set; } = new(Vector3.Zero, Vector3.One);

    public float CurrentZoom { get => MathF.Max(_currentZoom, 0.01f); set => _currentZoom = Math.Clamp(value, MinZoom, MaxZoom); }
    public float ZoomPercentage => (_currentZoom - MinZoom) / (MaxZoom - MinZoom);
    public float MinZoom => Ex!.MinZoom;
    public float MaxZoom => Ex!.MaxZoom;

    /// <summary>How wide the model is, measured by the world's land.</summary>
    public float MapCoef { get; private set; } = 1;
    [field: NotScene] public Vector3 TerrainCenter { get; private set; }

    /// <summary>The model lies where the world does; markers and ways lie on its roads.</summary>
    public Vector3 WorldPositionToMap(Vector3 pos, bool isMapHeight) =>
        isMapHeight && Map3DPatch.Exists() ? pos with { Y = Map3DPatch.Transform.Position.Y + Map3DPatch.RoadHeight } : pos;

    /// <summary>Where a place of the model lies in the world, at height 0.</summary>
    public Vector3 MapPositionToWorld(Vector3 pos) => TerrainCenter with { Y = 0 } + (pos - MapBounds.Center) with { Y = 0 } / MapCoef;

    public void Open()
    {
        Object.SetActive(true);
        Init((int)WorldInfo.CurrentPatch);
    }

    public void Close() { if (this.Exists()) Object.SetActive(false); }

    public void Init(int patchId)
    {
        if (patchId == PatchID) return;
        var world = ((PatcheType)patchId).ToString();
        if (AssetBundleObjectLoader.LoadAsset<SceneObject>("Prefabs/Map/Patch_3D_Map/" + world)?.GetObject<SceneObject>() is not { } next)
        {
            Log.Error($"There is no map of {world}; the one before stays.");
            return;
        }
        PatchID = patchId;
        Objects.Destroy(model);
        model = Objects.Clone(next, Transform);
        Map3DPatch = model.Get<Map3DPatch>();
        MapBounds = BoundsUtils.GetBounds(model.Transform);
        _configMap = new ConfigMaps(ModelManager.DeployPath).GetConfig(world);
        Ex!.SetConfig(_configMap);
        if (_configMap != null) CurrentZoom = _configMap.default_scale;
        if (MSCollection.Load(world)?.MapBounds is { Extents.X: > 0 } land) (TerrainCenter, MapCoef) = (land.Center, MapBounds.Extents.X / land.Extents.X);
        MarkersManager!.Init([.. model.AllInChildren<MapTunnel>(true)]);
        var isHere = patchId == (int)WorldInfo.CurrentPatch;
        GpsDrawer!.LineSetActive(isHere);
        FocusOnPlayer?.SetActive(isHere);
        GarageMarker?.SetActive(isHere);
        if (isHere && GarageMarker != null && WorldInfo.GetCurrentPatch() is { } home) GarageMarker.Transform.Position = WorldPositionToMap(home.GaragePosition, true);
        mapCamera!.Init(MapBounds.Center);
        UpdateZoom();
    }

    public void UpdateZoom()
    {
        mapCamera!.SetZoom(ZoomPercentage);
        MarkersManager!.UpdateZoom();
        GpsDrawer!.UpdateZoom();
    }

    /// <summary>One step of the keys beside the map.</summary>
    public void ZoomBy(float factor)
    {
        _tweenerPosition?.Kill();
        CurrentZoom *= factor;
        UpdateZoom();
    }

    public void SetFocusOnPosition(Vector3 position, float duration) => SetFocusOnPosition(position, duration, _configMap?.focus_scale ?? 0);

    public void SetFocusOnPositionMinScale(Vector3 position, float duration) => SetFocusOnPosition(position, duration, _configMap?.min_scale ?? 0);

    /// <summary>As near as both ends of a way fit beside the journal, which covers two fifths of the screen, and below the bar. Of a longer way the far end is seen.</summary>
    public void SetFocusOnBoth(Vector3 from, Vector3 to, float duration)
    {
        const float wide = 0.42f, high = 0.58f, aside = 0.2f, below = 0.1f;
        var camera = mapCamera!.Camera!;
        var tall = 2 * MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        var room = new Vector3(tall * camera.Aspect * wide, 1, tall * high);
        var apart = Vector3.Abs(to - from) / room;
        var height = Math.Clamp(MathF.Max(apart.X, apart.Z), mapCamera.MinY, mapCamera.MaxY);
        var reach = room * height / 2;
        var middle = to + Vector3.Clamp((from - to) / 2, -reach, reach) - new Vector3(aside * camera.Aspect, 0, -below) * tall * height;
        SetFocusOnPosition(middle, duration, MinZoom + (mapCamera.MaxY - height) / (mapCamera.MaxY - mapCamera.MinY) * (MaxZoom - MinZoom));
    }

    /// <summary>Moves a rectangle's pivot and leaves it where it is.</summary>
    public static void SetPivot(UiRect rect, Vector2 pivot)
    {
        var way = (rect.Pivot - pivot) * rect.Size * rect.Transform.LocalScale.X;
        rect.Pivot = pivot;
        rect.Transform.LocalPosition -= new Vector3(way, 0);
    }

    /// <summary>Place and zoom arrive together.</summary>
    public void SetFocusOnPosition(Vector3 position, float duration, float focusScale)
    {
        if (_configMap == null) return;
        _tweenerPosition?.Kill();
        var (from, startZoom, share) = (mapCamera!.Transform.Position, CurrentZoom, 0f);
        _tweenerPosition = Tweens.To(() => share, p =>
        {
            share = p;
            var place = Vector3.Lerp(from, position, p);
            mapCamera.Transform.Position = place with { Y = mapCamera.Transform.Position.Y };
            CurrentZoom = startZoom + (focusScale - startZoom) * p;
            UpdateZoom();
        }, 1, duration).Unscaled().BindTo(this);
    }

    protected override void OnEnable() => IsPinching = false;

    protected override void OnLate()
    {
        var touches = Input.Touches;
        if (touches.Count != TwoFingers || CurrentWindow.ActiveWindowType.Value is not (CurrentWindow.WindowType.MAP or CurrentWindow.WindowType.MISSION_INFO)) { IsPinching = false; return; }
        var distance = Vector2.Distance(touches[0].Position, touches[1].Position);
        if (!IsPinching && !IsOnPaper((touches[0].Position + touches[1].Position) / 2)) return;
        if (!IsPinching) (IsPinching, _startPinchDist, _startPinchZoom) = (true, distance, CurrentZoom);
        CurrentZoom = distance / MathF.Max(_startPinchDist, 1e-3f) * _startPinchZoom;
        UpdateZoom();
    }

    private bool IsOnPaper(Vector2 pixel) => Gestures.ElementUnder(pixel) is { } element && Array.Exists(Paper, p => element.Transform.IsWithin(p.Transform));
}
