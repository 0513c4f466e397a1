using System.Numerics;
using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Traffic;

/// <summary>The light of one approach. All lights of a crossing start together, as their cell does.</summary>
public sealed class TrafficLight : Component, ICrossroadRegulator, ICrossroadInOut
{
    private const float _minSqrDistance = 1200, FaceToFace = -0.9f, HalfTurned = -0.5f, CleanUpSeconds = 3, ToTheMiddle = 15, SlowSpeed = 1;

    /// <summary>Seconds. A red light takes less than the patience of who waits at it.</summary>
    private const float Patience = 26, SetsOffIn = 4, Ahead = 2, StillAsks = 1, HeldUp = 10;

    /// <summary>What shines; the arrows may be missing.</summary>
    public SceneObject? _forwardGreenLight, _leftGreenLight, _rightGreenLight, _yellowLight, _redLight;
    public TrafficLightType _type;

    /// <summary>Of those who come towards this approach.</summary>
    public TrafficLight? _oppositeLight;

    /// <summary>The line to wait at, and the one behind the crossing.</summary>
    public TrafficLightTrigger? EnterTrigger, ExitTrigger;

    private List<TrafficLightPhase> phases = [];

    /// <summary>All of this crossing: it lies in one cell.</summary>
    private TrafficLight[] lights = [];
    private Vector3 middle;
    private int _currentStateId;

    [Inject] private TrafficLightCollection? Types { get; set; }

    /// <summary>Cars that drive straight on and are not over the crossing yet, from shortly before the line on.</summary>
    public List<TrafficCarAI> ForwardMovingCars { get; } = [];

    /// <summary>Who stands first at the line, and when it last asked.</summary>
    private (TrafficCarAI Car, double At)? first;

    /// <summary>Who has been let in from here.</summary>
    private List<(TrafficCarAI Car, double Since)> CrossingCars { get; } = [];

    public bool CanMove(TurnType turnType) => phases.Count == 0 || phases[_currentStateId].ColorOf(turnType) == TrafficLightColor.G;

    /// <summary>Whether a car that turns left lets nobody wait who comes towards it.</summary>
    public bool CanMoveOnCrossroad(TrafficCarAI car)
    {
        if (_oppositeLight == null) return true;
        TrafficCarAI? nearest = null;
        var distance = _minSqrDistance;
        var isOwed = car.StandingSeconds > Patience;
        foreach (var other in _oppositeLight.ForwardMovingCars)
        {
            // Those who still wait at their line let it go first.
            if (!IsOnCrossing(other) || !Meets(other, car) || isOwed && !_oppositeLight.CrossingCars.Exists(crossing => crossing.Car == other)) continue;
            if (Vector3.DistanceSquared(other.Transform.Position, car.Transform.Position) is var d && d >= distance) continue;
            (nearest, distance) = (other, d);
        }
        return nearest == null || Vector3.Dot(nearest.Transform.Forward, car.Transform.Forward) >= FaceToFace;
    }

    /// <summary>
    /// Asked at the line, by green: the crossing must be clear of those who would be cut off. Who is let in drives on. Nobody waits for
    /// somebody who turns left and is held up himself.
    /// </summary>
    public bool LetIn(TrafficCarAI car)
    {
        if (_oppositeLight is { first: var (oncoming, at) } && Time.Now - at < StillAsks && GoesBefore(oncoming, car)) return false;
        foreach (var light in lights)
            foreach (var (other, since) in light.CrossingCars)
                if (other != car && (light._type != _type ? light.IsStillInTheWay(other) : light == _oppositeLight && IsComing(other, since, car))) return false;
        if (car.GetTurnType() == TurnType.Left && !CanMoveOnCrossroad(car)) return false;
        CrossingCars.Add((car, Time.Now));
        first = null;
        return true;
    }

    /// <summary>It has come to the line, by whatever light.</summary>
    public void Ask(TrafficCarAI car)
    {
        first = (car, Time.Now);
        if (car.GetTurnType() == TurnType.Forward) AddCar(car);
    }

    public void AddCar(TrafficCarAI car)
    {
        if (!ForwardMovingCars.Contains(car)) ForwardMovingCars.Add(car);
    }

    public void RemoveCar(TrafficCarAI car) => ForwardMovingCars.Remove(car);

    /// <summary>
    /// Of two who come towards each other, who drives straight on goes before who turns left. Who has waited longer than a red light takes
    /// goes before everybody: no stream of cars holds him up for good.
    /// </summary>
    private static bool GoesBefore(TrafficCarAI oncoming, TrafficCarAI car)
    {
        if (!oncoming.Exists() || !Meets(oncoming, car)) return false;
        var isSame = oncoming.GetTurnType() == car.GetTurnType();
        return isSame || MathF.Max(oncoming.StandingSeconds, car.StandingSeconds) > Patience ? oncoming.StandingSeconds > car.StandingSeconds : car.GetTurnType() == TurnType.Left;
    }

    /// <summary>Who comes from the side has left the middle before the next ones reach it, unless he is held up. When that lasts, they see him and find a way.</summary>
    private bool IsStillInTheWay(TrafficCarAI car) =>
        IsOnCrossing(car) && (car.Speed < SlowSpeed && car.StandingSeconds < HeldUp || Vector3.DistanceSquared(car.Transform.Position, EnterTrigger!.Transform.Position) < ToTheMiddle * ToTheMiddle) || IsTrailerThere(car);

    /// <summary>Who turns left comes into the lane of who turns right, unless that one is quick, and his trailer is there for longer than he.</summary>
    private bool IsComing(TrafficCarAI oncoming, double since, TrafficCarAI car) =>
        IsOnCrossing(oncoming) && IsMoving(oncoming, since) && (Meets(oncoming, car) || Time.Now - since > Ahead && (oncoming.GetTurnType(), car.GetTurnType()) == (TurnType.Left, TurnType.Right))
        || oncoming.GetTurnType() == TurnType.Left && car.GetTurnType() != TurnType.Left && IsTrailerThere(oncoming);

    private bool IsTrailerThere(TrafficCarAI car) =>
        car.Exists() && car.StandingSeconds < HeldUp && car.Trailer is { } trailer && Vector3.DistanceSquared(trailer.Position, middle) < Vector3.DistanceSquared(EnterTrigger!.Transform.Position, middle);

    private static bool IsMoving(TrafficCarAI car, double since) => car.Speed > SlowSpeed || Time.Now - since < SetsOffIn;

    /// <summary>Whether their ways cross. Who has turned half of his, or driven past, is gone before anybody gets there.</summary>
    private static bool Meets(TrafficCarAI oncoming, TrafficCarAI car) => (oncoming.GetTurnType(), car.GetTurnType()) switch
    {
        (TurnType.Right, _) or (_, TurnType.Right) or (TurnType.Forward, TurnType.Forward) => false,
        (TurnType.Left, _) => Vector3.Dot(oncoming.Transform.Forward, car.Transform.Forward) < HalfTurned,
        _ => Vector3.Dot(oncoming.Transform.Position - car.Transform.Position, car.Transform.Forward) > ToTheMiddle,
    };

    private static bool IsOnCrossing(TrafficCarAI car) => car.Exists() && car.AiState is CarControlledCrossroadState;

    protected override void OnStart()
    {
        phases = [.. (Types?.GeTypeData(_type)?.traffic_light_phases ?? []).OrderBy(p => p.phase_id)];
        foreach (var lamp in new[] { _forwardGreenLight, _leftGreenLight, _rightGreenLight, _yellowLight, _redLight }) lamp?.SetActive(false);
        if (phases.Count == 0) return;
        lights = [.. (Transform.Parent?.Object ?? Object).AllInChildren<TrafficLight>()];
        foreach (var light in lights) middle += (light.EnterTrigger ?? (Component)light).Transform.Position / lights.Length;
        SetNextState();
        Observable.Interval(TimeSpan.FromSeconds(CleanUpSeconds)).Subscribe(_ => CleanUp()).AddTo(this);
        EnterTrigger?.Initialize(this, ExitTrigger == null ? null : this, TrafficLigthTriggerType.Enter);
        ExitTrigger?.Initialize(this, this, TrafficLigthTriggerType.Exit);
    }

    private void CleanUp()
    {
        ForwardMovingCars.RemoveAll(static car => !IsOnCrossing(car));
        CrossingCars.RemoveAll(crossing => !IsOnCrossing(crossing.Car) && !IsTrailerThere(crossing.Car));
    }

    private void SetNextState()
    {
        _currentStateId = (_currentStateId + 1) % phases.Count;
        var phase = phases[_currentStateId];
        SetGameLights(phase.right_section_status, phase.forward_section_status, phase.left_section_status);
        StartRoutine(Hold(phase.duration));
    }

    private System.Collections.IEnumerator Hold(float seconds)
    {
        yield return Wait.Seconds(seconds);
        SetNextState();
    }

    /// <summary>Without an arrow the forward green speaks for that turn too; what is shown for straight on comes last and wins.</summary>
    private void SetGameLights(TrafficLightColor right, TrafficLightColor forward, TrafficLightColor left)
    {
        (_rightGreenLight ?? _forwardGreenLight)?.SetActive(right == TrafficLightColor.G);
        (_leftGreenLight ?? _forwardGreenLight)?.SetActive(left == TrafficLightColor.G);
        if (forward == TrafficLightColor.Gb) return;
        _forwardGreenLight?.SetActive(forward == TrafficLightColor.G);
        _yellowLight?.SetActive(forward == TrafficLightColor.Y);
        _redLight?.SetActive(forward == TrafficLightColor.R);
    }
}
