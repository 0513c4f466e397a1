/*
 * Turns what a traffic car sees into its next CarAction, with one set of rules for each driving
 * state. A state method stores the turn before it judges an obstacle, because the regulator of a
 * line is asked about that turn. Emergency braking is tested before the milder answers. The class
 * only decides and doesn't move the car; its ReactionDistance and CriticalDistance are set from
 * outside and are 0 until then.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>The decisions of one driver, from his character and his car.</summary>
public sealed class CarBehaviourPattern(TrafficCharacter character, TrafficCarModel model) : ICarBehaviourData, ICarStateBehaviour
{
    /// <summary>Metres behind who stands; from nearer a car would drive into his corner on its way past.</summary>
    internal const float RoomToPass = 6;

    /// <summary>
    /// ClosingFast is in metres per second, so it is passed when the gap shrinks by more than about
    /// 14.4 km/h.
    /// </summary>
    private const float KmhToMs = 0.278f, FastestOfAll = 12.51f, JamSpeed = 0.5f, CarGap = 2, ClosingFast = 4;
    private const float _followPercent = 0.5f;
    private static readonly Dice dice = new(Environment.TickCount + 7);
    /// <summary>
    /// The turn of the latest decision. If it were stored after a line is judged, the car would go
    /// by the colour for its former turn.
    /// </summary>
    private TurnType _turnType;

    public float BaseReactionDistance { get; } = character.ReactionDistance;
    public float BaseCriticalDistance { get; } = character.CriticalDistance;
    public float FollowDistance { get; } = character.FollowDistance;
    public int MaxRiskFactor { get; } = character.MaxRiskFactor;
    public float TimeLostFocus { get; } = character.TimeLostFocus;
    /// <summary>
    /// A character of 0.5 in a car of 120 km/h gives 0.5 * 120 * 0.278 = 16.68, cut to 12.51, which
    /// is 45 km/h; a character of 0.3 keeps its 10.0.
    /// </summary>
    public float MaxSpeed { get; } = MathF.Min(character.MaxSpeedNormalized * model.max_speed * KmhToMs, FastestOfAll);

    /// <summary>Both grow with the car's speed.</summary>
    public float ReactionDistance { get; set; }
    public float CriticalDistance { get; set; }

    public CarAction RegularStateAction(TrafficObstacle? obstacle, TurnType turnType, float maxSpeed, float currentSpeed)
    {
        _turnType = turnType;
        if (obstacle is not { } o) return CarAction.Regular;
        if (IsEmergencyBraking(o, currentSpeed)) return CarAction.EmergencyBraking;
        // Comes before the kind of obstacle, so a car that is too fast brakes even towards a green
        // light.
        if (currentSpeed > maxSpeed) return CarAction.SmoothBraking;
        return o.Type switch
        {
            TrafficObstacleType.TrafficLight => CanMoveOnTrafficLight(o) ? CarAction.Regular : CarAction.Following,
            TrafficObstacleType.Static => CarAction.ChangingLaneToAvoidTrafficJam,
            _ when IsPassable(o, currentSpeed) => CarAction.ChangingLaneToAvoidTrafficJam,
            // Nearer than where following ends, or the car would begin and end it in turns.
            _ when o.Distance >= ReactionDistance => CarAction.Regular,
            _ => dice.Next() > _followPercent ? CarAction.ChangingLaneToAvoidTrafficJam : CarAction.Following,
        };
    }

    public CarAction FollowStateAction(TrafficObstacle? obstacle, TrafficObstacle? leftObstacle, TrafficObstacle? rightObstacle, TurnType turnType, TrafficCarAI carAI, WaypointEdge waypointEdge)
    {
        _turnType = turnType;
        // Tested before the view ahead: somebody beside the car on the side of its turn stops it
        // even when its own lane is empty.
        if (IsBlocked(waypointEdge, leftObstacle, rightObstacle)) return CarAction.EmergencyBraking;
        if (obstacle is not { } o) return CarAction.Regular;
        if (IsEmergencyBraking(o, carAI.Speed)) return CarAction.EmergencyBraking;
        return o.Type switch
        {
            TrafficObstacleType.Static => o.Distance < ReactionDistance ? CarAction.SmoothBraking : CarAction.Following,
            TrafficObstacleType.TrafficLight => CanMoveOnTrafficLight(o) ? CarAction.Regular : CarAction.SmoothBraking,
            _ => GetActionTryingToAvoidTrafficJam(carAI, o),
        };
    }

    /// <summary>For a plain change of lanes.</summary>
    public CarAction ChangeLineStateAction(TrafficObstacle? obstacle, TurnType turnType, float currentSpeed)
    {
        _turnType = turnType;
        if (obstacle is not { } o) return CarAction.Regular;
        if (IsEmergencyBraking(o, currentSpeed)) return CarAction.EmergencyBraking;
        // A line is judged by its regulator alone, however near it is; anything else by its
        // distance.
        var isFree = o.Type == TrafficObstacleType.TrafficLight ? CanMoveOnTrafficLight(o) : o.Distance >= ReactionDistance;
        return isFree ? CarAction.Regular : CarAction.SmoothBraking;
    }

    public CarAction ChangeLineToAvoidTrafficJamAction(TrafficObstacle? obstacle, TrafficObstacle? leftObstacle, TrafficObstacle? rightObstacle, TrafficCarAI carAI, WaypointEdge? waypointEdge)
    {
        // Without an edge there is no turn to judge by, so the car stops.
        if (waypointEdge == null) return CarAction.EmergencyBraking;
        _turnType = waypointEdge.TurnType;
        if (obstacle is not { } o) return CarAction.Regular;
        if (IsBlocked(waypointEdge, leftObstacle, rightObstacle) || IsEmergencyBraking(o, carAI.Speed)) return CarAction.EmergencyBraking;
        // Behind a car or the player, less than 2 m makes it brake. From there on, an edge that
        // turns out keeps the manoeuvre going, and a forward edge ends it with Regular.
        return o.Type switch
        {
            TrafficObstacleType.Static => o.Distance < ReactionDistance ? CarAction.SmoothBraking : CarAction.Regular,
            TrafficObstacleType.TrafficLight => CanMoveOnTrafficLight(o) ? CarAction.Regular : CarAction.SmoothBraking,
            _ when o.Distance < CarGap => CarAction.SmoothBraking,
            _ => waypointEdge.TurnType == TurnType.Forward ? CarAction.Regular : CarAction.ChangingLaneToAvoidTrafficJam,
        };
    }

    public CarAction ControlledCrossroadStateAction(TrafficObstacle? obstacle, TrafficObstacle? rightObstacle, TurnType turnType, TrafficCarAI carAi)
    {
        _turnType = turnType;
        // Whatever is on the right stops the car, of any kind and at any distance.
        if (rightObstacle != null || obstacle is { } o && IsEmergencyBraking(o, carAi.Speed)) return CarAction.EmergencyBraking;
        return CrossroadObstacleDecision(obstacle);
    }

    /// <summary>
    /// Either side stops the car here: the left obstacle stands in when there is none on the right.
    /// </summary>
    public CarAction RoundaboutCrossroadStateAction(TrafficObstacle? obstacle, TrafficObstacle? rightObstacle, TrafficObstacle? leftObstacle, TurnType turnType, TrafficCarAI carAi) =>
        ControlledCrossroadStateAction(obstacle, rightObstacle ?? leftObstacle, turnType, carAi);

    public CarAction UnControlledCrossroadStateAction(TrafficObstacle? obstacle, TrafficObstacle? rightObstacle, TurnType turnType, float currentSpeed)
    {
        _turnType = turnType;
        if (obstacle is { } o && IsEmergencyBraking(o, currentSpeed)) return CarAction.EmergencyBraking;
        // Only a car or the player counts on this side; a line or something static there doesn't
        // hold the car up.
        if (rightObstacle is { Type: TrafficObstacleType.Car or TrafficObstacleType.Player }) return CarAction.EmergencyBraking;
        return obstacle switch
        {
            null => CarAction.Regular,
            { Type: TrafficObstacleType.TrafficLight } line => CanMoveOnTrafficLight(line) ? CarAction.Regular : CarAction.EmergencyBraking,
            _ => CarAction.SmoothBraking,
        };
    }

    /// <summary>Whether the light is green for that turn, or the crossing clear. A line without a regulator is free.</summary>
    public bool CanMoveOnTrafficLight(TrafficObstacle obstacle) =>
        obstacle.ObstacleTransform.Object.Get<TrafficLightTrigger>()?.Regulator?.CanMove(_turnType) ?? true;

    /// <summary>Too near, or soon too near at this speed. A line that may be crossed is no reason.</summary>
    public bool IsEmergencyBraking(TrafficObstacle obstacle, float currentSpeed)
    {
        // With a base of 3 m and a CriticalDistance of 8, something 5 m ahead is critical at 30
        // km/h against 10, as 20 * 0.278 = 5.56 is above 4. Against 20 km/h it is 2.78, and the
        // car doesn't brake hard yet.
        var isCritical = obstacle.Distance < BaseCriticalDistance || obstacle.Distance < CriticalDistance && (currentSpeed - obstacle.Speed) * KmhToMs > ClosingFast;
        // Without this exception a car would brake hard at each green line, since it must come
        // nearer than the base distance to cross it.
        return isCritical && !(obstacle.Type == TrafficObstacleType.TrafficLight && CanMoveOnTrafficLight(obstacle));
    }

    /// <summary>
    /// The order matters: a standing player is passed even from beyond ReactionDistance, while
    /// others are ignored until they are nearer than that. With a ReactionDistance of 10, a
    /// standing car 8 m ahead is overtaken; at 5 m there is no room to turn out, and a car at 20
    /// km/h brakes. A car that already stands changes lanes only by the obstacle's speed and room,
    /// as its own speed must be above 0 to count as crawling.
    /// </summary>
    private CarAction GetActionTryingToAvoidTrafficJam(TrafficCarAI carAI, TrafficObstacle obstacle) =>
        IsPassable(obstacle, carAI.Speed) ? CarAction.ChangingLaneToAvoidTrafficJam
        : obstacle.Distance >= ReactionDistance ? CarAction.Regular
        : carAI.Speed is > 0 and < JamSpeed || obstacle.Speed < JamSpeed && obstacle.Distance > RoomToPass ? CarAction.ChangingLaneToAvoidTrafficJam
        : CarAction.SmoothBraking;

    /// <summary>The player stands, and leaves room to turn out: where there is another lane, nobody waits behind him.</summary>
    private static bool IsPassable(TrafficObstacle obstacle, float speed) =>
        obstacle.Type == TrafficObstacleType.Player && speed < JamSpeed && MathF.Abs(obstacle.Speed) < JamSpeed && obstacle.Distance > RoomToPass;

    /// <summary>
    /// On a crossing there is no mild answer: whatever is ahead stops the car, unless it is a line
    /// that it may cross.
    /// </summary>
    private CarAction CrossroadObstacleDecision(TrafficObstacle? obstacle) =>
        obstacle is not { } o || o.Type == TrafficObstacleType.TrafficLight && CanMoveOnTrafficLight(o) ? CarAction.Regular : CarAction.EmergencyBraking;

    /// <summary>Somebody is beside the car where it wants to go.</summary>
    private static bool IsBlocked(WaypointEdge edge, TrafficObstacle? left, TrafficObstacle? right) =>
        edge.TurnType == TurnType.Left && left != null || edge.TurnType == TurnType.Right && right != null;
}
