using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Traffic;

/// <summary>Looks for a way past on the lane beside, and takes it. Where there is none it stays behind.</summary>
public sealed class CarChangeLaneToAvoidTrafficJam : CarChangeLaneState
{
    private const float ShortestChange = 9, ChangeSeconds = 2.4f, Patience = 4, BetweenLooks = 0.5f;
    private readonly TrafficCarAI.CheckLineFree free;
    private readonly Func<Vector3, Vector3, bool> empty;
    private WaypointEdge? _randWaypointEdge;
    private float waited;
    private double nextLook;

    public CarChangeLaneToAvoidTrafficJam(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : base(car, data, behaviour, scaner) => (free, empty) = (CheckLineFree, IsEmpty);

    public override void Begin()
    {
        base.Begin();
        (_randWaypointEdge, waited) = (null, 0);
    }

    public override string GetName() => "Change Line To Avoid Traffic Jam";

    public override void FixedTick()
    {
        if (Car.Path?.CurrentEdge is not { } edge) return;
        _randWaypointEdge ??= GetRandomEdge(edge);
        (LeftObstacle, RightObstacle) = (null, null);
        if (edge.TurnType == TurnType.Right) ScanRightSide();
        else if (edge.TurnType == TurnType.Left) ScanLeftSide();
        switch (Behaviour.ChangeLineToAvoidTrafficJamAction(Obstacle, LeftObstacle, RightObstacle, Car, _randWaypointEdge))
        {
            case CarAction.Regular:
                (BrakeValue, _randWaypointEdge, MotorTorque) = (0, null, GetMotorValue());
                PassPlayer(edge);
                break;
            case CarAction.SmoothBraking:
                (BrakeValue, MotorTorque) = (SmoothBraking(Obstacle), GetMotorValue());
                break;
            case CarAction.EmergencyBraking:
                (BrakeValue, MotorTorque) = (1, 0);
                break;
            case CarAction.ChangingLaneToAvoidTrafficJam:
                (BrakeValue, MotorTorque) = (0, GetMotorValue());
                ChangeLane(_randWaypointEdge!);
                break;
        }
        Send();
    }

    /// <summary>At the end of a lane there is nothing to choose.</summary>
    private WaypointEdge? GetRandomEdge(WaypointEdge now) =>
        now.TurnType != TurnType.Forward || now.EndPoint.Type != PointType.LocalPoint ? now : Car.GetRandomEdge(now.EndPoint, Car.Speed, free) ?? now;

    /// <summary>He stands on a road without another lane this way. Who has left room passes him after a while; who has waited in the queue goes at once.</summary>
    private void PassPlayer(WaypointEdge lane)
    {
        if (Car.StandingSeconds > 0) waited += Time.Delta;
        if (Obstacle is not { Type: TrafficObstacleType.Player, Speed: < 0.5f, Distance: > CarBehaviourPattern.RoomToPass } player || waited < Patience || Time.Now < nextLook) return;
        nextLook = Time.Now + BetweenLooks;
        var isTrailer = player.ObstacleTransform.Object.Layer == GameLayers.Trailer;
        if (Car.Pass(lane, isTrailer ? WayPast.TruckAndTrailer : WayPast.Truck, empty)) SetTurnLights(TurnType.Left);
    }

    /// <summary>Before it reaches what is in the way, and smoothly if there is time.</summary>
    private void ChangeLane(WaypointEdge edge)
    {
        if (Car.Path!.CurrentEdge!.TurnType != TurnType.Forward) return;
        var room = Obstacle?.Distance - 1 ?? float.MaxValue;
        if (room > ShortestChange && Car.SetToNextNode(edge, MathF.Min(room, MathF.Max(ShortestChange, Car.Speed * ChangeSeconds)))) SetTurnLights(edge.TurnType);
    }
}
