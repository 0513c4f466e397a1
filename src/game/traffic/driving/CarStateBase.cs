using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>
/// What all states share: looking around, and a driver's hands and feet. A state says what it wants; nobody ever drives faster than the
/// way allows, or into what he sees.
/// </summary>
public abstract class CarStateBase(TrafficCarAI car, ICarBehaviourData behaviourData, ICarStateBehaviour behaviour, TrafficScaner scaner) : ICarAIState
{
    private const int _lookBackAdgesAmount = 4;
    private const float StopPull = 2.5f, GentleBrake = 0.1f, BrakePerSpeed = 0.25f, Tolerance = 0.3f, Standing = 0.1f, StandOff = 0.7f, PlayersRoom = 9, LeastSight = 17;

    protected TrafficCarAI Car { get; } = car;
    protected ICarBehaviourData BehaviourData { get; } = behaviourData;
    protected ICarStateBehaviour Behaviour { get; } = behaviour;
    protected TrafficScaner Scaner { get; } = scaner;

    protected float SteeringAngle { get; private set; }
    protected float BrakeValue { get; set; }
    protected float MotorTorque { get; set; }

    protected TrafficObstacle? Obstacle { get; set; }
    protected TrafficObstacle? LeftObstacle { get; set; }
    protected TrafficObstacle? RightObstacle { get; set; }

    public abstract void FixedTick();

    public abstract string GetName();

    public void HandleCollision(bool isCrashed) => Car.AiState = isCrashed
        ? new CarCrashState(Car, BehaviourData, Behaviour, Scaner)
        : new CarLostActivityForAWhileState(Car, BehaviourData, Behaviour, Scaner);

    public virtual void OnPointChange(WaypointEdge edge)
    {
        switch (edge.StartPoint.CrossroadType)
        {
            case CrossroadType.Controlled: Car.States.Controlled.Begin(); break;
            case CrossroadType.Roundabout: Car.States.Roundabout.Begin(); break;
            case CrossroadType.Uncontrolled: Car.States.Uncontrolled.Begin(); break;
            default: if (edge.TurnType != TurnType.Forward) Car.States.ChangeLane.Begin(); break;
        }
    }

    /// <summary>Along the way, not just straight ahead: bends are full of rails and of cars on the other lane.</summary>
    public void ScanForward()
    {
        if (Car.Path?.CurrentEdge == null) return;
        var distance = GetForwardRaycastDistance();
        Obstacle = Scaner.ScanDirection(distance, Car);
        var eye = Car.Transform.Position + Vector3.UnitY;
        if (Scaner.ScanForSpeedLimit(eye, Car.DirectionAlongWay(eye, distance), distance) is { } limit) Car.RoadMaxSpeed = limit;
    }

    public virtual bool MayCross(TrafficObstacle line) => Behaviour.CanMoveOnTrafficLight(line);

    /// <summary>Nobody stands there, and nobody comes along that lane from behind.</summary>
    public bool CheckLineFree(WaypointEdge? edge) => edge != null && ScanLine(edge) == null && Scaner.GetObstacleAtPoint(edge.EndPoint.Position, Car) == null;

    public WaypointEdge? SelectEdgeToLineChange(WaypointEdge? edge)
    {
        if (edge == null) return null;
        if (edge.TurnType == TurnType.Forward)
        {
            if (!Car.States.ChangeLine) return null;
            Car.States.ChangeLine = false;
            return Array.Find([edge.EndPoint.GetComovingEdge(TurnType.Right), edge.EndPoint.GetComovingEdge(TurnType.Left)], CheckLineFree);
        }
        if (CheckLineFree(edge)) return null;
        if (Car.Path?.CurrentEdge?.EndPoint.GetComovingWaypoint(TurnType.Forward) is { } on) return on;
        Car.States.Waiting.Begin();
        return null;
    }

    /// <summary>Between two places on a lane.</summary>
    protected bool IsEmpty(Vector3 from, Vector3 to) => Scaner.ScanLine(from + Vector3.UnitY * 0.5f, to + Vector3.UnitY * 0.5f, Car) == null;

    protected virtual float GetForwardRaycastDistance() => MathF.Max(LeastSight, Car.LookAheadDistance + Car.LookAheadSpeedFactor);

    protected virtual float GetMaximumSpeed() => MathF.Min(BehaviourData.MaxSpeed, Car.RoadMaxSpeed);

    /// <summary>As it was when the state was made.</summary>
    protected void Restart()
    {
        (BrakeValue, MotorTorque) = (0, 0);
        (Obstacle, LeftObstacle, RightObstacle) = (null, null, null);
        Car.AiState = this;
    }

    protected float SmoothBrakingToSpeed(float maxSpeed) => Car.Speed > maxSpeed ? BrakeValue + (GentleBrake - BrakeValue) * Time.Delta : 0;

    /// <summary>Steers along the way and gives the pedals what the state wants, within what is safe.</summary>
    protected void Send()
    {
        SteeringAngle = Math.Clamp(GetAngle(), -TrafficCarAI.MaxSteeringAngle, TrafficCarAI.MaxSteeringAngle);
        var allowed = MathF.Min(MathF.Min(GetMaximumSpeed(), Car.Way.Speed), MathF.Min(SpeedBehind(Obstacle), Scaner.Player.SpeedBeside(Car)));
        var tooFast = Car.Speed - allowed;
        var (throttle, brake) = (MotorTorque, BrakeValue);
        if (tooFast > 0) throttle = 0;
        if (tooFast > Tolerance || allowed < Standing) brake = MathF.Max(brake, allowed < Standing ? 0.5f : tooFast * BrakePerSpeed);
        Car.PhysicsController?.OnUpdateAi(SteeringAngle, brake > 0 ? 0 : throttle, MathF.Min(brake, 1));
    }

    protected void SetTurnLights(TurnType turn)
    {
        Car.PhysicsController?.OnTurnLeft(turn == TurnType.Left);
        Car.PhysicsController?.OnTurnRight(turn == TurnType.Right);
    }

    protected void DisabliTurnLights() => SetTurnLights(TurnType.Forward);

    protected void ScanLeftSide(float distance = 20) => LeftObstacle = Vehicle(Scaner.ScanLeftSide(Car.LeftPoints, Car, GetForwardDitection(), distance));

    protected void ScanRightSide(float distance = 30) => RightObstacle = Vehicle(Scaner.ScanRightSide(Car.RightPoints, Car, GetForwardDitection(), distance));

    protected void ScanForwardCone() => RightObstacle = Scaner.ScanForwardCone(Car.LeftPoints, Car.RightPoints, Car, GetForwardDitection());

    protected void ScanDangerRightSide() => RightObstacle = Scaner.ScanDagerRightSide(Car.LeftPoints, Car.RightPoints, Car, GetForwardDitection());

    /// <summary>The heading in the horizontal plane.</summary>
    protected Vector3 GetForwardDitection() => Num.Normalize(Car.Transform.Forward with { Y = 0 });

    /// <summary>Fences and posts beside the road block no change of lanes.</summary>
    private static TrafficObstacle? Vehicle(TrafficObstacle? seen) => seen is { Type: TrafficObstacleType.Car or TrafficObstacleType.Player } ? seen : null;

    /// <summary>The wheel angle of the curve that leads back onto the way some metres ahead.</summary>
    private float GetAngle()
    {
        var target = Car.Transform.ToLocalPoint(Car.Way.At(4 + Car.Speed * 0.6f)) + Vector3.UnitZ * Car.Wheelbase / 2;
        var bend = 2 * target.X / MathF.Max(1, target.X * target.X + target.Z * target.Z);
        return MathF.Atan(Car.Wheelbase * bend) * 180 / MathF.PI;
    }

    /// <summary>From which the car can still come to its speed before it is there.</summary>
    private float SpeedBehind(TrafficObstacle? obstacle)
    {
        if (obstacle is not { } o) return float.MaxValue;
        var speed = MathF.Max(0, o.Speed);
        var gap = o.Distance - BehaviourData.BaseCriticalDistance - StandOff - speed * 0.5f;
        // There stands the player's camera.
        if (o.Type == TrafficObstacleType.Player) gap -= PlayersRoom;
        return gap > 0 ? MathF.Sqrt(speed * speed + 2 * StopPull * gap) : MathF.Max(0, speed + gap);
    }

    private TrafficObstacle? ScanLine(WaypointEdge edge)
    {
        var point = edge.EndPoint;
        for (var i = 0; i < _lookBackAdgesAmount; i++)
        {
            if (point.GetOncomingEdge(TurnType.Forward) is not { } back) return null;
            if (Scaner.ScanEdge(back, Car) is { } seen) return seen;
            point = back.EndPoint;
        }
        return null;
    }
}
