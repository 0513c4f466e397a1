/*
 * Keeps a car behind an obstacle, braking as Behaviour decides, until the road is free or a lane
 * change is chosen. Car.States.ChangeLine carries that choice to SelectEdgeToLineChange, which
 * uses it up.
 */
namespace Haulvane.Game.Traffic;

/// <summary>Behind a car, something that stands, or a red light.</summary>
public sealed class CarFollowState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : CarStateBase(car, data, behaviour, scaner)
{
    private const float Sight = 20;

    public void Begin(TrafficObstacle? obstacle)
    {
        Restart();
        Obstacle = obstacle;
        // Drops a request left from before, or the car would leave its lane without a new
        // decision.
        Car.States.ChangeLine = false;
    }

    public override string GetName() => "Follow";

    public override void FixedTick()
    {
        if (Car.Path?.CurrentEdge is not { } edge) return;
        if (edge.TurnType == TurnType.Right) ScanRightSide();
        else if (edge.TurnType == TurnType.Left) ScanLeftSide();
        switch (Behaviour.FollowStateAction(Obstacle, LeftObstacle, RightObstacle, Car.GetTurnType(), Car, edge))
        {
            case CarAction.Regular: Car.States.Simple.Begin(); break;
            // Without an obstacle the car's own maximum is the target.
            case CarAction.SmoothBraking: BrakeValue = SmoothBrakingToSpeed(MathF.Min(Obstacle?.Speed ?? float.MaxValue, GetMaximumSpeed())); break;
            case CarAction.EmergencyBraking: BrakeValue = 1; break;
            case CarAction.ChangingLaneToAvoidTrafficJam:
                // On a forward edge this makes SelectEdgeToLineChange look for a free lane, right
                // before left.
                Car.States.ChangeLine = true;
                Car.States.ChangeLane.Begin();
                break;
        }
        Send();
    }

    protected override float GetForwardRaycastDistance() => MathF.Max(Sight, base.GetForwardRaycastDistance());
}
