using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>From the approach to a crossing to behind it.</summary>
public abstract class CarCrossroadState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : CarStateBase(car, data, behaviour, scaner)
{
    private const float KmhToMs = 0.278f, AtTheLine = 7;
    private bool isOnItsWay;

    protected abstract CrossroadType Type { get; }

    /// <summary>In km/h.</summary>
    protected virtual float GetMaxStateSpeed(TurnType turnType) => turnType switch { TurnType.Forward => 17, TurnType.Right => 12, _ => 10 };

    public virtual void Begin()
    {
        Restart();
        isOnItsWay = false;
        if (Car.Path?.CurrentEdge is null) return;
        SetTurnLights(Car.GetTurnType());
    }

    public override void FixedTick()
    {
        if (Car.Path == null) return;
        Room = float.MaxValue;
        var action = Decide(Car.GetTurnType());
        BrakeValue = 0;
        if (action == CarAction.EmergencyBraking) Wait();
        MotorTorque = Car.Speed > GetMaximumSpeed() ? 0 : 1;
        Send();
    }

    public override void OnPointChange(WaypointEdge edge)
    {
        if (edge.StartPoint.CrossroadType == Type) return;
        DisabliTurnLights();
        Car.States.Simple.Begin();
    }

    /// <summary>Whoever is let onto a crossing without lights is there for all others from that moment on, and doesn't ask again.</summary>
    public override bool MayCross(TrafficObstacle line)
    {
        if (isOnItsWay) return true;
        if (!base.MayCross(line)) return false;
        if (line.Distance > AtTheLine || line.ObstacleTransform.Object.Get<TrafficLightTrigger>()?.Regulator is not CrossroadSign sign) return true;
        sign.AddCar(Car);
        return isOnItsWay = true;
    }

    protected abstract CarAction Decide(TurnType turn);

    protected override float GetMaximumSpeed() => MathF.Min(BehaviourData.MaxSpeed, GetMaxStateSpeed(Car.GetTurnType()) * KmhToMs);

    /// <summary>Before what it sees, else at the line, else where it is.</summary>
    private void Wait()
    {
        if (Obstacle is { } o && o.Distance > BehaviourData.BaseCriticalDistance) return;
        if (Obstacle == null && Car.DistanceToNode() is { } metres) Room = metres;
        else BrakeValue = 1;
    }
}

/// <summary>A crossing with traffic lights.</summary>
public sealed class CarControlledCrossroadState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : CarCrossroadState(car, data, behaviour, scaner)
{
    private const float Sight = 20;
    private TrafficLight? _trafficLight;

    protected override CrossroadType Type => CrossroadType.Controlled;

    public override string GetName() => "Controlled Crossroad";

    public override void Begin()
    {
        base.Begin();
        _trafficLight = ScanForTrafficLight(Sight);
    }

    protected override CarAction Decide(TurnType turn) => Behaviour.ControlledCrossroadStateAction(Obstacle, null, turn, _trafficLight, Car);
}

/// <summary>Into a roundabout, around it and out.</summary>
public sealed class CarRoundaboutCrossroadState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : CarCrossroadState(car, data, behaviour, scaner)
{
    private const float _crossroadSpeed = 20, Sight = 10, BesideSight = 8;

    protected override CrossroadType Type => CrossroadType.Roundabout;

    public override string GetName() => "Roundabout";

    protected override CarAction Decide(TurnType turn)
    {
        (LeftObstacle, RightObstacle) = (null, null);
        if (Car.Path!.CurrentEdge!.TurnType == TurnType.Right) ScanRightSide(BesideSight);
        else if (Car.Path.CurrentEdge.TurnType == TurnType.Left) ScanLeftSide(BesideSight);
        return Behaviour.RoundaboutCrossroadStateAction(Obstacle, RightObstacle, LeftObstacle, turn, null, Car);
    }

    protected override float GetMaxStateSpeed(TurnType turnType) => _crossroadSpeed;

    protected override float GetForwardRaycastDistance() => Sight;
}

/// <summary>A crossing with signs: who comes later waits.</summary>
public sealed class CarUncontrolledCrossroadState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : CarCrossroadState(car, data, behaviour, scaner)
{
    protected override CrossroadType Type => CrossroadType.Uncontrolled;

    public override string GetName() => "UNControlled Crossroad";

    protected override CarAction Decide(TurnType turn)
    {
        LeftObstacle = null;
        ScanForwardCone();
        return Behaviour.UnControlledCrossroadStateAction(Obstacle, RightObstacle, turn, Car.Speed);
    }
}
