using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

public enum TrafficLigthTriggerType { Enter, Exit }

/// <summary>Says who may drive on.</summary>
public interface ICrossroadRegulator
{
    bool CanMove(TurnType turnType);
}

/// <summary>Keeps count of who is on the crossing.</summary>
public interface ICrossroadInOut
{
    void AddCar(TrafficCarAI car);
    void RemoveCar(TrafficCarAI car);
}

/// <summary>A line across a lane: the one to wait at, or the one where a crossing ends.</summary>
public sealed class TrafficLightTrigger : Component
{
    [Scene] private TrafficLigthTriggerType _triggerType;

    /// <summary>Null: nobody rules here, and the line is free.</summary>
    [NotScene] public ICrossroadRegulator? Regulator;
    [NotScene] public ICrossroadInOut? InOut;

    public void Initialize(ICrossroadRegulator regulator, ICrossroadInOut? inOut, TrafficLigthTriggerType triggerType) =>
        (Regulator, InOut, _triggerType) = (regulator, inOut, triggerType);

    protected override void OnTriggerEnter(Collider other)
    {
        if (InOut == null || TrafficCarCollider.CarOf(other) is not { } car) return;
        if (_triggerType == TrafficLigthTriggerType.Exit) InOut.RemoveCar(car);
        else if (car.GetTurnType() == TurnType.Forward) InOut.AddCar(car);
    }
}
