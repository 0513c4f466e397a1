using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Map;

/// <summary>A pin over the place to which the player is led; at the edge of the screen when that lies elsewhere.</summary>
public sealed class TargetUI : Component
{
    private const float INTERVAL = 0.1f, LeastMove = 10;

    /// <summary>Higher than the sign that stands there.</summary>
    private static readonly Vector3 above = new(0, 9, 0);

    /// <summary>The upper left corner of the screen, which the pin leaves free: a delivery's status may have four lines.</summary>
    private static readonly Vector2 Minimap = new(288, 344);

    /// <summary>The upper right one with tow truck, music and bonus.</summary>
    private static readonly Vector2 RoundKeys = new(208, 272);

    /// <summary>The lower right one, while the key for a delivery or a place stands there.</summary>
    private static readonly Vector2 LargeKey = new(388, 320);

    /// <summary>Along the upper and the lower edge lie the keys.</summary>
    private const float KeysAbove = 92, KeysBelow = 212, Side = 8;

    public UiRect? _mainCanvasTransform, _markerTransform;
    public UiLabel? _textMarker;

    /// <summary>Takes and ends deliveries; there only at their places.</summary>
    public SceneObject? _takeKey;

    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;
    [Inject, NotScene] public QuestNavigation _questNavigation = null!;
    private readonly SerialDisposable _disposables = new();
    private Vector3 _targetPosition;
    private Tween? _tweener;
    private bool _isActive;

    public void SetTargetPosition(Vector3 position)
    {
        (_isActive, _targetPosition) = (true, position);
        _markerTransform!.Object.SetActive(true);
        UpdatePosition(-1);
        _disposables.Disposable = Disposable.Combine(
            Observable.Interval(TimeSpan.FromSeconds(INTERVAL), Clocks.Unscaled).Subscribe(_ => UpdatePosition(INTERVAL)),
            Observable.EveryValueChanged(this, static _ => CurrentWindow.ActiveWindowType.Value).Subscribe(type => _markerTransform.Object.SetActive(type == CurrentWindow.WindowType.ROAD)));
    }

    public void Disable()
    {
        _isActive = false;
        _tweener?.Kill();
        _disposables.Disposable = null;
        _markerTransform!.Object.SetActive(false);
    }

    protected override void OnStart()
    {
        Disable();
        if (!ConfigClientCommon.Instance.NavigationArrowEnabled) return;
        _questNavigation.PathBuiltEvent += Led;
        // The way may have been found already.
        Led(_questNavigation.PathWaypoints);
    }

    protected override void OnDestroy()
    {
        _tweener?.Kill();
        _disposables.Dispose();
        if (_questNavigation.Exists()) _questNavigation.PathBuiltEvent -= Led;
    }

    private void Led(Traffic.Waypoint[] way)
    {
        if (way.Length == 0) { Disable(); return; }
        var place = _questNavigation.FinishPoint + above;
        if (!_isActive || _targetPosition != place) SetTargetPosition(place);
    }

    private void UpdatePosition(float deltaTime)
    {
        if (_vehicleChanger.CurrentVehicle.Value is not { } truck || !truck.Exists() || truck.CameraChanger?.cam?.CurrentCamera is not { } camera) return;
        _textMarker!.Text = SettingsData.GetDistanceString(_questNavigation.DistanceToTarget);
        var (size, half) = (_mainCanvasTransform!.Size, _markerTransform!.Size / 2);
        if (size.X < half.X * 2 || size.Y < half.Y * 2 + KeysAbove + KeysBelow) return;
        var screen = camera.WorldToScreen(_targetPosition) / _mainCanvasTransform.Get<UiCanvas>()!.ScaleFactor;
        var place = new Vector2(screen.X, screen.Y);
        // What lies behind is mirrored: the pin stands on the side to turn to.
        if (Behind(camera, _targetPosition)) place = new(screen.X > size.X / 2 ? 0 : size.X, camera.Transform.Position.Y > _targetPosition.Y ? 0 : size.Y);
        place = Vector2.Clamp(place, half + new Vector2(Side, KeysBelow), size - half - new Vector2(Side, KeysAbove));
        if (place.X < Minimap.X + half.X && place.Y > size.Y - Minimap.Y - half.Y) place.Y = size.Y - Minimap.Y - half.Y;
        var over = place - (size - RoundKeys - half);
        if (over is { X: > 0, Y: > 0 }) place -= over.X < over.Y ? new Vector2(over.X, 0) : new Vector2(0, over.Y);
        if ((_takeKey is { Active: true } || PanelMissionTakeEnd.IsAtWorldPoint()) && place.X > size.X - LargeKey.X - half.X) place.Y = MathF.Max(place.Y, LargeKey.Y + half.Y);
        if (deltaTime < 0) { _markerTransform.Anchored = place; return; }
        if (Vector2.DistanceSquared(_markerTransform.Anchored, place) <= LeastMove * LeastMove) return;
        _tweener?.Kill();
        _tweener = Tweens.Place(_markerTransform, place, deltaTime);
    }

    private static bool Behind(Camera camera, Vector3 point) => Vector3.Dot(camera.Transform.Forward, point - camera.Transform.Position) < 0;
}
