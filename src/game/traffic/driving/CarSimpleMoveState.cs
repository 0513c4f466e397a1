/*
 * Drives at the allowed speed and passes to Follow or ChangeLane when Behaviour asks for it.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>Free driving.</summary>
public class CarSimpleMoveState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : CarStateBase(car, data, behaviour, scaner)
{
    private const float OpenRoad = 25.02f;

    public virtual void Begin()
    {
        Restart();
        // Forgets the last limit; ScanForward sets a new one when it sees one.
        Car.RoadMaxSpeed = OpenRoad;
    }

    public override string GetName() => "Simple";

    public override void FixedTick()
    {
        if (Car.Path is not { } path) return;
        var max = GetMaximumSpeed();
        switch (Behaviour.RegularStateAction(Obstacle, Car.GetTurnType(), max, Car.Speed))
        {
            case CarAction.Regular: BrakeValue = 0; break;
            case CarAction.SmoothBraking: BrakeValue = SmoothBrakingToSpeed(max); break;
            case CarAction.EmergencyBraking: BrakeValue = 1; break;
            case CarAction.ChangingLaneToAvoidTrafficJam: Car.States.ChangeLane.Begin(); break;
            // Handed over because Follow clears its own obstacle on Restart.
            case CarAction.Following: Car.States.Follow.Begin(Obstacle); break;
        }
        // Eases the throttle instead of switching it: from 0 with a Delta of 0.02 it goes to 0.02,
        // then 0.0396.
        MotorTorque += ((Car.Speed > max ? 0 : 1) - MotorTorque) * Time.Delta;
        Send();
    }
}
