/*
 * Names what a traffic driver can decide and the contracts for deciding it. ICarBehaviourData
 * gives the driver's distances and limits, and ICarStateBehaviour answers each driving situation
 * with one CarAction, from the obstacles ahead and beside the car. CarBehaviourPattern fulfils
 * both.
 */
namespace Haulvane.Game.Traffic;

public enum CarAction { Regular, SmoothBraking, EmergencyBraking, ChangingLane, Following, ChangingLaneToAvoidTrafficJam }

/// <summary>What kind of driver it is.</summary>
public interface ICarBehaviourData
{
    float BaseReactionDistance { get; }
    float BaseCriticalDistance { get; }
    float FollowDistance { get; }
    int MaxRiskFactor { get; }
    float MaxSpeed { get; }
    float TimeLostFocus { get; }
    float ReactionDistance { get; }
    float CriticalDistance { get; }
}

/// <summary>What that driver does in a situation.</summary>
public interface ICarStateBehaviour
{
    /// <summary>
    /// A null obstacle means that none is in view. Both speeds are compared directly, so they must
    /// share a unit.
    /// </summary>
    CarAction RegularStateAction(TrafficObstacle? obstacle, TurnType turnType, float maxSpeed, float currentSpeed);
    CarAction FollowStateAction(TrafficObstacle? obstacle, TrafficObstacle? leftObstacle, TrafficObstacle? rightObstacle, TurnType turnType, TrafficCarAI carAI, WaypointEdge waypointEdge);
    CarAction ControlledCrossroadStateAction(TrafficObstacle? obstacle, TrafficObstacle? rightObstacle, TurnType turnType, TrafficCarAI carAi);
    CarAction RoundaboutCrossroadStateAction(TrafficObstacle? obstacle, TrafficObstacle? rightObstacle, TrafficObstacle? leftObstacle, TurnType turnType, TrafficCarAI carAi);
    CarAction UnControlledCrossroadStateAction(TrafficObstacle? obstacle, TrafficObstacle? rightObstacle, TurnType turnType, float currentSpeed);
    CarAction ChangeLineStateAction(TrafficObstacle? obstacle, TurnType turnType, float currentSpeed);
    /// <summary>
    /// The edge may be null here; CarBehaviourPattern then answers with emergency braking.
    /// </summary>
    CarAction ChangeLineToAvoidTrafficJamAction(TrafficObstacle? obstacle, TrafficObstacle? leftObstacle, TrafficObstacle? rightObstacle, TrafficCarAI carAI, WaypointEdge? waypointEdge);
    /// <summary>
    /// Takes no turn: CarBehaviourPattern uses the one from its latest decision.
    /// </summary>
    bool CanMoveOnTrafficLight(TrafficObstacle obstacle);
}
