using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Traffic;

/// <summary>It stands, and something happens to it later.</summary>
public abstract class CarPauseState : CarStateBase
{
    private readonly CompositeDisposable _disposables = [];

    protected CarPauseState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : base(car, data, behaviour, scaner) => _disposables.AddTo(car);

    public override void FixedTick() => Car.PhysicsController?.OnUpdateAi(0, 0, 0.2f);

    /// <summary>It stays as it is.</summary>
    public void ReleaseTimers() => _disposables.Clear();

    protected void After(float seconds, Action action) => _disposables.Add(Observable.Timer(TimeSpan.FromSeconds(seconds)).Subscribe(_ => action()));

    protected void Every(TimeSpan time, Action action) => _disposables.Add(Observable.Interval(time).Subscribe(_ => action()));
}

/// <summary>The end of a journey: it stands with its hazard lights on, flickers, and is gone.</summary>
public sealed class CarCrashState : CarPauseState
{
    private const float _despawnTimer = 10, BlinkSeconds = 0.5f;
    private static readonly TimeSpan blink = TimeSpan.FromMilliseconds(20);

    public CarCrashState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : base(car, data, behaviour, scaner)
    {
        car.PhysicsController?.OnTurnLeft(true);
        car.PhysicsController?.OnTurnRight(true);
        After(_despawnTimer, CarBlink);
    }

    public override string GetName() => "Crash";

    private void CarBlink()
    {
        var shown = true;
        Every(blink, () => Car.Show(shown = !shown));
        After(BlinkSeconds, Car.Despawn);
    }
}

/// <summary>A pause after a light hit.</summary>
public sealed class CarLostActivityForAWhileState : CarPauseState
{
    public CarLostActivityForAWhileState(TrafficCarAI car, ICarBehaviourData data, ICarStateBehaviour behaviour, TrafficScaner scaner) : base(car, data, behaviour, scaner)
    {
        DisabliTurnLights();
        After(data.TimeLostFocus, GoOn);
    }

    public override string GetName() => "LostActivityForAWhileState";

    private void GoOn()
    {
        // A later hit may have put another state in its place.
        if (Car.AiState != this) return;
        Car.States.Simple.Begin();
        if (Car.Path?.CurrentEdge is { } edge) Car.AiState.OnPointChange(edge);
    }
}
