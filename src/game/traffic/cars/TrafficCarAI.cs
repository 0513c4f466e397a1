using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Traffic;

/// <summary>What all cars of a scene share, and what makes this one.</summary>
public sealed record TrafficCarSystems(Waypoint StartWaypoint, NavigationAI Navigation, TrafficRaycastManager RaycastManager, TrafficScaner Scaner, TrafficCarModel CarModel, TrafficCharacter Character);

/// <summary>A car of the computer's: it has a way, a state that drives it, and eyes.</summary>
public sealed class TrafficCarAI : Component
{
    public const float MaxSteeringAngle = 60;
    private const float BaseSpeed = 8.34f, Fastest = 33.36f, BoxUp = 2, WheelbaseShare = 0.6f, Fallen = 8, Standing = 0.3f, SameWay = 0.9f;
    private static readonly Vector3 boxExtents = new(1.5f);

    /// <summary>What is seen of it.</summary>
    public MeshRenderer[] Renderers = [];

    private NavigationAI navigation = null!;
    private TrafficRaycastManager? _raycastManager;
    private CarBehaviourPattern? _behaviourPattern;
    private TrafficCarModel? _model;
    private float speed;

    /// <summary>True when nobody is on that edge.</summary>
    public delegate bool CheckLineFree(WaypointEdge edge);

    public bool IsActive { get; private set; }

    /// <summary>In m/s, as the road allows.</summary>
    [field: NotScene] public float RoadMaxSpeed { get; set; } = 40;

    /// <summary>In m/s.</summary>
    public float Speed => speed;

    public float LookAheadDistance { get; private set; } = 16;
    public float LookAheadSpeedFactor { get; private set; } = 4;
    public float Width => Model.Size.X;
    public float Length => Model.Size.Z;
    public float Height => Model.Size.Y;

    /// <summary>Around all that is seen of it, in its own space.</summary>
    public Bounds Model { get; private set; }

    /// <summary>What it pulls, if anything.</summary>
    public Transform? Trailer { get; private set; }

    public bool IsShown { get; private set; }

    /// <summary>From axle to axle, more or less.</summary>
    public float Wheelbase => MathF.Max(2, Length * WheelbaseShare);

    public CarPoints CarPoints { get; private set; } = null!;
    public Transform[] LeftPoints => CarPoints.LeftPoints;
    public Transform[] RightPoints => CarPoints.RightPoints;

    [field: NotScene] public ICarAIState? AiState { get; set; }
    public CarStates States { get; private set; } = null!;

    /// <summary>Null when no way has been found; the car is on its way out then.</summary>
    public NavigationPath? Path { get; internal set; }
    public WayAhead Way { get; } = new();

    /// <summary>How long it has been standing.</summary>
    public float StandingSeconds { get; private set; }

    /// <summary>Far below its road.</summary>
    public bool IsFallen => Transform.Position.Y < Way.At(0).Y - Fallen;

    public TrafficCharacter Character { get; private set; } = new();
    public ICarController? PhysicsController { get; private set; }

    public void Initialize(TrafficCarSystems systems)
    {
        (navigation, Character, _model, _raycastManager) = (systems.Navigation, systems.Character, systems.CarModel, systems.RaycastManager);
        _behaviourPattern = new CarBehaviourPattern(Character, _model);
        _raycastManager.ActiveCars.Add(this);
        IsActive = true;
        RoadMaxSpeed = Fastest;
        SetCarSize();
        States = new CarStates(this, _behaviourPattern, systems.Scaner);
        States.Simple.Begin();
        Path = navigation.FindPath(systems.StartWaypoint);
        if (Path?.CurrentEdge is not { } edge)
        {
            Log.Error("Не Смог найти путь! Проверь граф! \n Точка, в которой находится машина: {0}", systems.StartWaypoint.Position);
            Despawn();
            return;
        }
        Path.NodeEdge = new WaypointEdge(Guid.Empty, systems.StartWaypoint, Path.Destination!, 0, DirectionType.Forward, TurnType.Forward, EdgeType.Node, AccessType.Bot, Path.Destination!.CarSize);
        ChooseTurn();
        Transform.LookAt(edge.EndPoint.Position);
        Way.Update(Transform.Position, Path);
        ScanForward();
    }

    /// <summary>The car's physics introduces itself before the first step.</summary>
    public void SetPhysicsController(ICarController controller)
    {
        PhysicsController = controller;
        if (_model != null) controller.InitializeCarModel(_model);
        else WorldEvents.DespawnCar(Object);
    }

    public void ScanForward()
    {
        if (Path == null) return;
        UpdateDistancesBySpeed();
        AiState?.ScanForward();
    }

    /// <summary>The turn at the crossing that it is on, or else at the next one.</summary>
    public TurnType GetTurnType() => Path?.NodeEdge?.TurnType ?? TurnType.Forward;

    public WaypointEdge? GetRandomEdge(Waypoint start, float speed, CheckLineFree free) => navigation.GetChangeLaneEdge(start, speed, free);

    /// <summary>Over to another lane within that many metres; false when that lane ends too soon.</summary>
    public bool SetToNextNode(WaypointEdge edge, float metres) => Take(navigation.ChangeLane(Way.At(0), Way.At(metres), edge));

    /// <summary>Around who stands in the way, over the lane of those who come towards; false while there is no way past.</summary>
    public bool Pass(WaypointEdge lane, float metres, Func<Vector3, Vector3, bool> isFree) =>
        navigation.Pass(Way.At(0), lane, metres, isFree) is { } path && !_raycastManager!.ActiveCars.Exists(car => car != this && car.Meets(path, Transform.Forward)) && Take(path);

    /// <summary>It comes towards who drives over those points, perhaps from a crossing that nobody can look into.</summary>
    private bool Meets(NavigationPath path, Vector3 ahead)
    {
        if (Path?.CurrentEdge == null || Vector3.Dot(Transform.Forward, ahead) > SameWay) return false;
        for (var piece = path.Path.First; piece?.Next != null && piece.Value.EndPoint.Id == Guid.Empty; piece = piece.Next)
            if (Way.Crosses(piece.Value.EndPoint.Position, Width)) return true;
        return false;
    }

    private bool Take(NavigationPath? path)
    {
        if (path == null) return false;
        path.NodeEdge = Path?.NodeEdge;
        Path = path;
        ChooseTurn();
        Way.Update(Transform.Position, Path);
        return true;
    }

    public void ReportCollision(bool isCrash) => AiState?.HandleCollision(isCrash);

    /// <summary>From an eye to the way at that distance, as high above it as the eye.</summary>
    public Vector3 DirectionAlongWay(Vector3 eye, float distance)
    {
        var target = Way.At(distance);
        return Num.Normalize(target + Vector3.UnitY * (eye.Y - Transform.Position.Y - WayAhead.Height) - eye);
    }

    /// <summary>All that is seen of it, but no collider's picture.</summary>
    public void Show(bool shown)
    {
        IsShown = shown;
        foreach (var r in Renderers)
            if (r.Exists() && !(shown && r.Name.Contains("Collider"))) r.Enabled = shown;
    }

    public void Despawn()
    {
        IsActive = false;
        _raycastManager?.ActiveCars.Remove(this);
        if (this.Exists()) WorldEvents.DespawnCar(Object);
    }

    protected override void OnFrame()
    {
        PhysicsController?.UpdateCarSpeed(ref speed);
        StandingSeconds = speed < Standing ? StandingSeconds + Time.Delta : 0;
        if (Path?.CurrentEdge == null || PhysicsController == null) return;
        Way.Update(Transform.Position, Path);
        var box = new Bounds(Transform.Position + Vector3.UnitY * BoxUp, boxExtents);
        if (box.Intersects(Path.CurrentEdge.EndPoint.PointBounds) || Way.IsPointPassed) SelectNextPoint();
        if (Path != null) AiState?.FixedTick();
    }

    private void UpdateDistancesBySpeed()
    {
        var p = _behaviourPattern!;
        LookAheadDistance = MathF.Max(0.1f * Speed, 3);
        p.ReactionDistance = MathF.Max(p.BaseReactionDistance * Speed / BaseSpeed, 2 * LookAheadDistance);
        p.CriticalDistance = MathF.Max(p.BaseCriticalDistance * Speed / BaseSpeed, LookAheadDistance);
        LookAheadSpeedFactor = p.ReactionDistance;
    }

    private void SetCarSize()
    {
        var boxes = new List<Bounds>();
        var body = Get<Body>();
        if (Matrix4x4.Invert(Transform.Matrix, out var toCar))
            foreach (var r in Object.AllInChildren<MeshRenderer>(inactiveToo: true))
                // Neither its trailer nor the shine around its lamps is part of the car.
                if (r is { CastsShadow: true, Mesh: { Bounds.Extents: var extents } mesh } && extents != default && r.Object.GetUpwards<Body>() == body) boxes.Add(mesh.Bounds.Transformed(r.Transform.Matrix * toCar));
        Trailer = Get<TruckBotTrailerConnect>()?.Trailer?.Transform;
        Model = BoundsUtils.GetBoundsEncapsulate(boxes);
        CarPoints = new CarPoints(Transform, Model);
        (Get<TrafficGroundLight>() ?? Object.Add<TrafficGroundLight>()).Initialize(Model);
    }

    private void SelectNextPoint()
    {
        if (!Path!.SelectNextLineWaypoint()) CreateNewPath();
        if (Path?.CurrentEdge is not { } edge) return;
        ChooseTurn();
        Way.Update(Transform.Position, Path);
        AiState?.OnPointChange(edge);
    }

    private void CreateNewPath()
    {
        var end = Path!.Destination!;
        if (Path.NodeEdge is not { } nodeEdge || nodeEdge.StartPoint != end)
        {
            Log.Error("Не смог найти узловое ребро! проверь граф! \n Id точки :{0}", end.Id);
            Path = null;
            Despawn();
            return;
        }
        Path = navigation.SetToNextForwardNode(nodeEdge);
        Path.NodeEdge = nodeEdge;
    }

    /// <summary>
    /// On the last piece of a lane, and all the way around a roundabout, it knows where to go on. Signals, speed and right of way depend on
    /// it until the crossing is behind.
    /// </summary>
    private void ChooseTurn()
    {
        if (Path is not { CurrentEdge.EndPoint: var next, Destination: { } end } || Path.NodeEdge?.StartPoint == end) return;
        if (next == end || next.CrossroadType == CrossroadType.Roundabout && end.CrossroadType == CrossroadType.Roundabout)
            Path.NodeEdge = end.GetNodeEdge(AccessType.Bot, _model!.is_big) ?? Path.NodeEdge;
    }
}

/// <summary>The states that a car changes between all the time; each car has one of each.</summary>
public sealed class CarStates(TrafficCarAI car, CarBehaviourPattern pattern, TrafficScaner scaner)
{
    /// <summary>Behind a jam; who asks for another edge next is sent to the lane beside.</summary>
    public bool ChangeLine { get; set; }

    public CarSimpleMoveState Simple { get; } = new(car, pattern, pattern, scaner);
    public CarFollowState Follow { get; } = new(car, pattern, pattern, scaner);
    public CarChangeLaneToAvoidTrafficJam ChangeLane { get; } = new(car, pattern, pattern, scaner);
    public CarWaitingForFreeRoadState Waiting { get; } = new(car, pattern, pattern, scaner);
    public CarControlledCrossroadState Controlled { get; } = new(car, pattern, pattern, scaner);
    public CarRoundaboutCrossroadState Roundabout { get; } = new(car, pattern, pattern, scaner);
    public CarUncontrolledCrossroadState Uncontrolled { get; } = new(car, pattern, pattern, scaner);
}
