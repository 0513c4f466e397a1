using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Traffic;

/// <summary>The end of a journey: it stands with its hazard lights on, flickers, and is gone.</summary>
public sealed class CarCrashState : CarStateBase
{
    private const float _despawnTimer = 10, BlinkSeconds = 0.5f;
    private static readonly TimeSpan blink = TimeSpan.FromMilliseconds(20);

    public CarCrashState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : base(car, data, behaviour, scaner)
    {
        car.PhysicsController?.OnTurnLeft(true);
        car.PhysicsController?.OnTurnRight(true);
        Observable.Timer(TimeSpan.FromSeconds(_despawnTimer)).Subscribe(_ => CarBlink()).AddTo(car);
    }

    public override string GetName() => "Crash";

    public override void FixedTick() => Car.PhysicsController?.OnUpdateAi(0, 0, 0.2f);

    private void CarBlink()
    {
        var shown = true;
        Observable.Interval(blink).Subscribe(_ => Car.Show(shown = !shown)).AddTo(Car);
        Observable.Timer(TimeSpan.FromSeconds(BlinkSeconds)).Subscribe(_ => Car.Despawn()).AddTo(Car);
    }
}

/// <summary>A pause after a light hit.</summary>
public sealed class CarLostActivityForAWhileState : CarStateBase
{
    public CarLostActivityForAWhileState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : base(car, data, behaviour, scaner)
    {
        DisabliTurnLights();
        Observable.Timer(TimeSpan.FromSeconds(data.TimeLostFocus)).Subscribe(_ => GoOn()).AddTo(car);
    }

    public override string GetName() => "LostActivityForAWhileState";

    public override void FixedTick() => Car.PhysicsController?.OnUpdateAi(0, 0, 0.2f);

    private void GoOn()
    {
        // A later hit may have put another state in its place.
        if (Car.AiState != this) return;
        Car.States.Simple.Begin();
        if (Car.Path?.CurrentEdge is { } edge) Car.AiState.OnPointChange(edge);
    }
}
