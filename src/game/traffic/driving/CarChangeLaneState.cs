/*
 * Drives a lane change until an edge leads straight on again, and holds a car still while the edge
 * before it is occupied. Each tick picks brake and throttle and leaves steering and the speed cap
 * to Send. Begin makes a state the car's current one; when done it hands over to
 * Car.States.Simple, or at a crossing to the base class's choice.
 */
namespace Haulvane.Game.Traffic;

/// <summary>Over to the lane that its way leads to, and on from there.</summary>
public class CarChangeLaneState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : CarStateBase(car, data, behaviour, scaner)
{
    public virtual void Begin()
    {
        Restart();
        if (Car.Path?.CurrentEdge is { } edge) SetTurnLights(edge.TurnType);
    }

    public override string GetName() => "Change Line";

    public override void FixedTick()
    {
        (BrakeValue, MotorTorque) = Behaviour.ChangeLineStateAction(Obstacle, Car.GetTurnType(), Car.Speed) switch
        {
            CarAction.EmergencyBraking => (1, 0),
            CarAction.SmoothBraking => (SmoothBraking(Obstacle), GetMotorValue()),
            _ => (0, GetMotorValue()),
        };
        Send();
    }

    public override void OnPointChange(WaypointEdge edge)
    {
        if (edge.StartPoint.CrossroadType != CrossroadType.None) { base.OnPointChange(edge); return; }
        if (edge.TurnType != TurnType.Forward) return;
        DisabliTurnLights();
        Car.States.Simple.Begin();
    }

    protected float GetMotorValue() => Car.Speed > GetMaximumSpeed() ? 0 : 1;

    protected float SmoothBraking(TrafficObstacle? obstacle)
    {
        if (obstacle is not { } o || o.Distance >= BehaviourData.ReactionDistance) return 0;
        var faster = Car.Speed - o.Speed;
        // Close up, the surplus counts relative to the other's speed: 10 behind 5 gives 5 / 5 = 1,
        // so 0.5. Behind something that stands, a surplus ends at the limit of 2, which Send cuts
        // to 1.
        if (o.Distance < BehaviourData.FollowDistance) faster = o.Speed == 0 ? faster * float.MaxValue : faster / o.Speed;
        return Math.Clamp(0.5f * faster, 0, 2);
    }
}

/// <summary>Stands until the piece of road before it is free.</summary>
public sealed class CarWaitingForFreeRoadState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : CarStateBase(car, data, behaviour, scaner)
{
    private readonly TrafficScaner eyes = scaner;

    public void Begin()
    {
        Restart();
        // Has to follow Restart, which zeroes the brake.
        BrakeValue = 1;
    }

    public override string GetName() => "WAITING STATE";

    public override void FixedTick()
    {
        if (Car.Path?.CurrentEdge is { } edge && eyes.ScanEdge(edge, Car) != null) Send();
        else Car.States.Simple.Begin();
    }
}
