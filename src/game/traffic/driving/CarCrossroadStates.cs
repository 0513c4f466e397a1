/*
 * Takes a car over a crossing, with one state for each kind: lights, roundabout or signs. Begin
 * resets the state, and MayCross answers for the line ahead: near it, player and regulator are
 * consulted and a yes is remembered. FixedTick turns the subclass's Decide into brake and
 * throttle, and can still stop for the player after that yes. OnPointChange hands over to Simple
 * once an edge starts outside this kind of crossing.
 */
using System.Numerics;

namespace Haulvane.Game.Traffic;

/// <summary>From the approach to a crossing to behind it.</summary>
public abstract class CarCrossroadState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : CarStateBase(car, data, behaviour, scaner)
{
    private const float KmhToMs = 0.278f, AtTheLine = 7, SetsOff = 1, Pace = 2.8f, LaneWidth = 5, TrailerLength = 9;
    /// <summary>
    /// The heading at the line, kept because the car turns while it crosses and CutsPlayerOff still
    /// needs the direction it came from.
    /// </summary>
    private Vector3 approach;

    protected abstract CrossroadType Type { get; }

    /// <summary>It has been let in.</summary>
    protected bool IsOnItsWay { get; private set; }

    /// <summary>In km/h.</summary>
    protected virtual float GetMaxStateSpeed(TurnType turnType) => turnType switch { TurnType.Forward => 17, TurnType.Right => 12, _ => 10 };

    public virtual void Begin()
    {
        Restart();
        // The state is begun anew for each crossing; an old yes would let the car over the next
        // line unasked.
        IsOnItsWay = false;
        if (Car.Path?.CurrentEdge is null) return;
        SetTurnLights(Car.GetTurnType());
    }

    public override void FixedTick()
    {
        if (Car.Path == null) return;
        // Emergency braking is dropped only for an obstacle at BaseCriticalDistance or beyond.
        // With no obstacle the comparison is false, so the brake stays on.
        var action = Decide(Car.GetTurnType());
        // What is farther away is driven up to.
        BrakeValue = action == CarAction.EmergencyBraking && !(Obstacle?.Distance >= BehaviourData.BaseCriticalDistance) || IsOnItsWay && WaitsForPlayer() ? 1 : 0;
        MotorTorque = Car.Speed > GetMaximumSpeed() ? 0 : 1;
        Send();
    }

    public override void OnPointChange(WaypointEdge edge)
    {
        if (edge.StartPoint.CrossroadType == Type) return;
        DisabliTurnLights();
        Car.States.Simple.Begin();
    }

    /// <summary>Whoever is let onto a crossing is there for all others from that moment on, and doesn't ask again.</summary>
    public override bool MayCross(TrafficObstacle line)
    {
        if (IsOnItsWay) return true;
        // Farther off, only the general rule answers: no regulator is asked and nothing is
        // remembered.
        if (line.Distance > AtTheLine) return base.MayCross(line);
        // Must be set before WaitsForPlayer, which reads it. The player comes first, so a car that
        // has to wait for him does not ask the regulator for entry.
        approach = GetForwardDitection();
        return IsOnItsWay = !WaitsForPlayer() && IsLetIn(line, line.ObstacleTransform.Object.Get<TrafficLightTrigger>()?.Regulator);
    }

    /// <summary>
    /// The time is not shortened as the car moves on. A car of length 4 needs 1 + (5 + 4) / 2.8,
    /// about 4.2 seconds, and with a trailer 1 + 18 / 2.8, about 7.4.
    /// </summary>
    protected virtual bool WaitsForPlayer() => CutsPlayerOff(SecondsToCross);

    protected bool CutsPlayerOff(float seconds, bool isOncoming = false) => Scaner.Player.IsCutOffBy(Car, approach, isOncoming, seconds);

    /// <summary>Until it has left a lane that it crosses, with all that it pulls.</summary>
    protected float SecondsToCross => SetsOff + (LaneWidth + Car.Length + (Car.Trailer == null ? 0 : TrailerLength)) / Pace;

    /// <summary>
    /// A sign decides by itself; anything else, or no regulator, falls back on the general rule.
    /// </summary>
    protected virtual bool IsLetIn(TrafficObstacle line, ICrossroadRegulator? regulator) => regulator is CrossroadSign sign ? sign.LetIn(Car) : base.MayCross(line);

    protected abstract CarAction Decide(TurnType turn);

    /// <summary>
    /// Leaves out Car.RoadMaxSpeed, unlike the base. Straight on, 17 km/h gives about 4.7 m/s.
    /// </summary>
    protected override float GetMaximumSpeed() => MathF.Min(BehaviourData.MaxSpeed, GetMaxStateSpeed(Car.GetTurnType()) * KmhToMs);
}

/// <summary>A crossing with traffic lights.</summary>
public sealed class CarControlledCrossroadState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : CarCrossroadState(car, data, behaviour, scaner)
{
    protected override CrossroadType Type => CrossroadType.Controlled;

    public override string GetName() => "Controlled Crossroad";

    protected override bool IsLetIn(TrafficObstacle line, ICrossroadRegulator? regulator)
    {
        if (regulator is not TrafficLight light) return base.IsLetIn(line, regulator);
        // Asks even if the answer below is no. To be let in, the car then needs both the general
        // rule and the light.
        light.Ask(Car);
        return base.IsLetIn(line, regulator) && light.LetIn(Car);
    }

    /// <summary>
    /// Only a left turn crosses the way of an oncoming player.
    /// </summary>
    protected override bool WaitsForPlayer() => Car.GetTurnType() == TurnType.Left && CutsPlayerOff(SecondsToCross, isOncoming: true);

    protected override CarAction Decide(TurnType turn) => Behaviour.ControlledCrossroadStateAction(Obstacle, null, turn, Car);
}

/// <summary>Into a roundabout, around it and out.</summary>
public sealed class CarRoundaboutCrossroadState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : CarCrossroadState(car, data, behaviour, scaner)
{
    private const float _crossroadSpeed = 20, Sight = 10, BesideSight = 8, SecondsOnRing = 2.5f;

    protected override CrossroadType Type => CrossroadType.Roundabout;

    public override string GetName() => "Roundabout";

    protected override CarAction Decide(TurnType turn)
    {
        (LeftObstacle, RightObstacle) = (null, null);
        // Goes by the current edge, not by the turn passed in: the side is scanned only while that
        // edge itself leads to another lane.
        if (Car.Path!.CurrentEdge!.TurnType == TurnType.Right) ScanRightSide(BesideSight);
        else if (Car.Path.CurrentEdge.TurnType == TurnType.Left) ScanLeftSide(BesideSight);
        return Behaviour.RoundaboutCrossroadStateAction(Obstacle, RightObstacle, LeftObstacle, turn, Car);
    }

    /// <summary>Who is on the ring goes first.</summary>
    protected override bool WaitsForPlayer() => !IsOnItsWay && CutsPlayerOff(SecondsOnRing);

    protected override float GetMaxStateSpeed(TurnType turnType) => _crossroadSpeed;

    /// <summary>
    /// Less than the base's minimum of 17, and ScanForward looks for speed limits no farther than
    /// this either.
    /// </summary>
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
        // What the cone finds lands in RightObstacle, even when it is null, and is not narrowed to
        // vehicles as the side scans are.
        ScanForwardCone();
        return Behaviour.UnControlledCrossroadStateAction(Obstacle, RightObstacle, turn, Car.Speed);
    }
}
