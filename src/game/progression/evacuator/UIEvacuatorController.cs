using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Quests;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Game.World;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Progression;

/// <summary>Notices a truck that is stuck, lets the tow's key pulse on the road, and puts the truck back onto the nearest road.</summary>
public sealed class UIEvacuatorController : Component
{
    private const float FADE_DURATION = 1, SeriesSeconds = 1, PedalMeant = 0.1f, Rocking = 1, StuckSeconds = 3;

    /// <summary>So many points of the road are tried when something stands at the nearest one.</summary>
    private const int Tries = 60;

    /// <summary>Cosine from which a truck looks against a lane. One that stands across the road looks either way.</summary>
    private const float Backwards = -0.5f;

    public UIEvacuatorWindow? _uiEvacuatorWindow;
    public UIEvacuatorSocketController? _uiEvacuatorSocketController;

    /// <summary>What counts as ground, and from how far above a point of the road it is looked for. Higher than that a tunnel's hill begins.</summary>
    public int _layerMask = GameLayers.Ground;
    public float _raycastHight = 3;

    [Inject, NotScene] public MobileInputManager? _inputManager;
    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;
    [Inject, NotScene] public QuestNavigation? _questNavigation;
    [Inject, NotScene] public SimpleSpawner? _simpleSpawner;

    private readonly SerialDisposable hits = new();
    private readonly Sounding water = new();
    private float CRITICAL_SPEED = 15, CRITICAL_COUNT = 20, _imgEvacuationFade, stuckFor;
    private Vector3 stuckAt;
    private double _lastCollisionTime = double.MinValue;
    private int _collisionCount;
    private bool _evacuationIsTweener;
    private UiButton? _btnEvacuation;
    private Tween? _evacuationTweener;

    private VehicleController? Truck => _vehicleChanger?.CurrentVehicle.Value is { } truck && truck.Exists() ? truck : null;

    /// <summary>
    /// The ends of the way that the player follows are no road: at the first the truck itself stood.
    /// One to a delivery that he hasn't taken comes by itself, and doesn't say where he was going.
    /// After a journey it is still the one from elsewhere, until another is found.
    /// </summary>
    private Waypoint? NextOnWay =>
        QuestsData.CurrentTrackingQuest is { Status: QuestStatusEnum.Visible or QuestStatusEnum.Available } ? null
            : _questNavigation is { PathWaypoints.Length: >= 3, ClosestWaypoint.Index.Value: >= 0 and var next, IsOnWay: true } way ? way.PathWaypoints.Skip(next).FirstOrDefault(w => w.Id != Guid.Empty && !IsInCrossing(w)) : null;

    /// <summary>One more hit of the present truck. The arguments don't matter.</summary>
    public void TakeDamage(ContactPoint contact, CollisionHandler.CollisionWeight collisionWeight, float collisionForce)
    {
        _collisionCount = Time.Now - _lastCollisionTime <= SeriesSeconds ? _collisionCount + 1 : 0;
        _lastCollisionTime = Time.Now;
    }

    public void ClickOnBtnEvacuation() => UIEvents.OpenEvacuator();

    public void SendServerMessage(CM_Packet message) => _uiEvacuatorSocketController!.SendServerMessage(message);

    public void HideEvacuatorWindow() => _uiEvacuatorWindow!.Hide();

    /// <summary>The truck stands on the road again, and nobody stands in its way.</summary>
    public void Evacuation()
    {
        ResetSpawner();
        ResetPosition();
    }

    public void ResetSpawner() => _simpleSpawner?.ClearAll();

    /// <summary>Onto the nearest road, along its lane; without one it is set upright where it is.</summary>
    public void ResetPosition()
    {
        if (Truck is not { } truck) return;
        var pose = FindPlace(truck) ?? new Pose(truck.Transform.Position, Turn.FromEuler(0, truck.Transform.Euler.Y, 0));
        // The trailer comes to stand behind the truck, not as it stood in the last run.
        WorldInfo.IsFirstTrailerLoad = false;
        WorldEvents.Teleport(pose.Position, pose.Rotation, true);
        // It is saved together with the price, long before the wheels have found the ground.
        WorldInfo.SavePlayerPosition(pose.Position, pose.Rotation, pose.Rotation);
    }

    /// <summary>On the way that the player follows, if there is one.</summary>
    public Waypoint? FindClosestPoint(Vector3 position) => NextOnWay ?? FindClosestPoint(position, NavigationGrid.TrafficInstance.PlayerWaypoints);

    public static Waypoint? FindClosestPoint(Vector3 position, IEnumerable<Waypoint>? waypoints) => waypoints?.MinBy(w => Vector3.DistanceSquared(w.Position, position));

    public void EvacuationBtnFadeStart()
    {
        if (_evacuationIsTweener || _btnEvacuation == null) return;
        _evacuationIsTweener = true;
        _btnEvacuation.Object.SetActive(true);
        _evacuationTweener?.Kill();
        _evacuationTweener = FadeNormalColor(_btnEvacuation, 1, FADE_DURATION, -1);
    }

    public void EvacuationBtnFadeStop()
    {
        if (!_evacuationIsTweener || _btnEvacuation == null) return;
        _evacuationIsTweener = false;
        _evacuationTweener?.Kill();
        _btnEvacuation.Normal = _btnEvacuation.Normal with { A = _imgEvacuationFade };
        _btnEvacuation.Object.SetActive(false);
    }

    protected override void OnStart()
    {
        _uiEvacuatorSocketController!.Init();
        _uiEvacuatorWindow!.Init();
        _uiEvacuatorWindow.Hide();
        (CRITICAL_SPEED, CRITICAL_COUNT) = (ConfigEvacuator.Instance.MaxSpeed, ConfigEvacuator.Instance.MaxCount);
        _btnEvacuation = _inputManager?.BtnEvacuation?.Get<UiButton>();
        if (_btnEvacuation != null)
        {
            _btnEvacuation.RemoveAllClicks();
            _btnEvacuation.OnClick(ClickOnBtnEvacuation);
            _btnEvacuation.Object.SetActive(false);
            _imgEvacuationFade = _btnEvacuation.Normal.A;
        }
        _vehicleChanger.CurrentVehicle.Subscribe(Watch).AddTo(this);
        Events.instance.AddListener<TeleportTruck>(Teleported);
        UIHooks.OpenEvacuator = UIEvents.OpenEvacuator;
    }

    protected override void OnFrame()
    {
        if (Truck is not { Active: true } truck || GameHooks.IsGarageActive()) return;
        var place = truck.Transform.Position;
        var moves = Vector3.DistanceSquared(place, stuckAt) > Rocking * Rocking;
        if (moves) stuckAt = place;
        stuckFor = !moves && Struggles(truck) || water.At(place) > Sounding.Wet ? stuckFor + Time.Delta : 0;
        var isRammed = truck.SpeedKPH < CRITICAL_SPEED && MathF.Abs(truck.input.Vertical) > PedalMeant && CRITICAL_COUNT > 0 && CRITICAL_COUNT < _collisionCount;
        if (isRammed || stuckFor > StuckSeconds) EvacuationBtnFadeStart();
        else if (truck.SpeedKPH > CRITICAL_SPEED)
        {
            _collisionCount = 0;
            EvacuationBtnFadeStop();
        }
    }

    protected override void OnDestroy()
    {
        Events.instance.RemoveListener<TeleportTruck>(Teleported);
        hits.Dispose();
        _evacuationTweener?.Kill();
        if (UIHooks.OpenEvacuator == UIEvents.OpenEvacuator) UIHooks.OpenEvacuator = null;
    }

    private static Tween FadeNormalColor(UiButton button, float endValue, float duration, int loops) =>
        Tweens.To(() => button.Normal.A, alpha =>
        {
            button.Normal = button.Normal with { A = alpha };
            button.Repaint();
        }, endValue, duration).Loops(loops, LoopKind.BackAndForth).BindTo(button);

    /// <summary>The foot is down, or the wheels hang in the air. Who gets nowhere meanwhile is stuck, even if the truck rocks.</summary>
    private static bool Struggles(VehicleController truck) =>
        truck.transmission.Throttle > PedalMeant && truck.engine is { IsRunning: true, IsStarting: false } || !truck.IsGrounded();

    /// <summary>Wherever it was stuck, it is no longer there.</summary>
    private void Teleported(TeleportTruck e)
    {
        (_collisionCount, stuckFor) = (0, 0);
        EvacuationBtnFadeStop();
    }

    private void Watch(VehicleController? truck)
    {
        hits.Disposable = null;
        if (truck?.CollisionHandler is not { } handler) return;
        handler.CollisionEvent += TakeDamage;
        hits.Disposable = Disposable.Create(() => { if (handler.Exists()) handler.CollisionEvent -= TakeDamage; });
    }

    /// <summary>
    /// The nearest point where truck and trailer have room, if there is one on a lane that leads where the driver was going: in a bend with a guard
    /// rail there often is none before the bend ends. In a narrow street the nearest of all.
    /// </summary>
    private Pose? FindPlace(VehicleController truck)
    {
        if (FindClosestPoint(truck.Transform.Position) is not { } closest) return null;
        var first = PoseAt(closest, truck);
        var (ahead, forward) = (Ahead(first), truck.Transform.Forward);
        if (NextOnWay == null)
        {
            // The nearest point may well lie on the other lane, or in a crossing on one that turns off.
            if (closest.CrossroadType != CrossroadType.None) ahead = forward;
            else if (Vector3.Dot(forward, ahead) < Backwards) ahead = -ahead;
        }
        var near = (NavigationGrid.TrafficInstance.PlayerWaypoints ?? []).Where(IsOnLane).OrderBy(w => Vector3.DistanceSquared(w.Position, closest.Position)).Take(Tries).Select(w => PoseAt(w, truck));
        // From a crossing several roads lead on, equally near.
        Pose[] poses = [.. near.DefaultIfEmpty(first).OrderBy(pose => Vector3.Dot(Ahead(pose), ahead) < 0).ThenBy(pose => Vector3.Distance(pose.Position, closest.Position) * (1.5f - Vector3.Dot(Ahead(pose), ahead)))];
        var free = Array.FindIndex(poses, pose => FreeGround.IsFree(truck, pose));
        return poses[Math.Max(0, free)];
    }

    /// <summary>Neither in a crossing nor right after one, where the trailer would still stand in it, nor where the lane ends.</summary>
    private static bool IsOnLane(Waypoint point) =>
        point.CrossroadType == CrossroadType.None && point.GetComovingEdge(TurnType.Forward) != null && point.GetOncomingEdge(TurnType.Forward) is { EndPoint.CrossroadType: CrossroadType.None };

    /// <summary>For points of a way, which know nothing of crossings.</summary>
    private static bool IsInCrossing(Waypoint point) => FindClosestPoint(point.Position, NavigationGrid.TrafficInstance.PlayerWaypoints) is { CrossroadType: not CrossroadType.None };

    private static Vector3 Ahead(Pose pose) => Vector3.Transform(Vector3.UnitZ, pose.Rotation);

    private Pose PoseAt(Waypoint point, VehicleController truck)
    {
        if (point.GetComovingEdge(TurnType.Forward)?.EndPoint is not { } next) return new(point.Position, Turn.FromEuler(0, truck.Transform.Euler.Y, 0));
        var up = Physics.Ray(point.Position + Vector3.UnitY * _raycastHight, -Vector3.UnitY, layers: _layerMask, triggers: false)?.Normal ?? Vector3.UnitY;
        return new(point.Position, Turn.Look(next.Position - point.Position, up));
    }
}

public sealed class UIEvacuatorSocketController : BaseGameSocketController
{
    public UIEvacuatorController? _uiEvacuatorController;

    /// <summary>As long as the road is there: a tow that is paid for also comes when the window was closed meanwhile.</summary>
    public override void AddStartListener() => _controllerGame!.PacketHandler.EVACUATOR += PacketRecived;
    public override void RemoveStartListener() => _controllerGame!.PacketHandler.EVACUATOR -= PacketRecived;
    public override void AddListener() { }
    public override void RemoveListener() { }

    private void PacketRecived(Protocol.SM_EVACUATOR_DATA data)
    {
        _uiEvacuatorController!.Evacuation();
        _uiEvacuatorController.HideEvacuatorWindow();
    }
}
