using System.Collections;
using System.Numerics;
using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Traffic;

/// <summary>One approach of a crossing without lights, with its neighbours as seen by who comes in here.</summary>
public sealed class CrossroadSignContainer : Component
{
    /// <summary>Metres that a lorry drives on until its trailer is off the crossing too, and seconds until others no longer wait for one that is held up.</summary>
    private const float TrailersWay = 11, HeldUp = 10;

    /// <summary>Any of them may be missing.</summary>
    public CrossroadSignContainer? _leftSideSign, _rightSideSign, _forwardtSideSign;

    /// <summary>The line to wait at.</summary>
    public TrafficLightTrigger? _stoplineCollider;

    /// <summary>Where cars from here come onto the crossing, and all places where cars leave it.</summary>
    public CrossroadGate? _crossroadEnterCollider;
    public CrossroadGate[] _exitTriggers = [];

    private CrossroadSign? sign;

    /// <summary>Neighbours may ask before this one has started.</summary>
    public CrossroadSign CrossroadSign => sign ??= new CrossroadSign(this);

    protected override void OnStart()
    {
        _stoplineCollider?.Initialize(CrossroadSign, null, TrafficLigthTriggerType.Enter);
        if (_crossroadEnterCollider != null) _crossroadEnterCollider.Entered += CrossroadSign.AddCar;
        foreach (var exit in _exitTriggers) exit.Entered += Leave;
        Observable.Interval(TimeSpan.FromSeconds(5)).Subscribe(_ => CrossroadSign.CleanUp()).AddTo(this);
    }

    private void Leave(TrafficCarAI car)
    {
        if (car.Trailer == null) CrossroadSign.RemoveCar(car);
        else StartRoutine(LeaveWithTrailer(car));
    }

    private IEnumerator LeaveWithTrailer(TrafficCarAI car)
    {
        var from = car.Transform.Position;
        while (car.Exists() && car.StandingSeconds < HeldUp && Vector3.DistanceSquared(car.Transform.Position, from) < TrailersWay * TrailersWay) yield return null;
        CrossroadSign.RemoveCar(car);
    }
}

/// <summary>A volume that tells which traffic cars come into it.</summary>
public sealed class CrossroadGate : Component
{
    public event Action<TrafficCarAI>? Entered;

    protected override void OnTriggerEnter(Collider other)
    {
        if (TrafficCarCollider.CarOf(other) is { } car) Entered?.Invoke(car);
    }
}

/// <summary>Lets a car go when nobody is on the crossing whose way it would cut. Nobody waits for ever: the patient go before a long row of others.</summary>
public sealed class CrossroadSign(CrossroadSignContainer container) : ICrossroadRegulator
{
    private const double Patience = 5, Forgotten = 1;

    // Who is crossing from here, by where he goes.
    private readonly List<TrafficCarAI> _leftCars = [], _rightCars = [], _forwardCars = [];
    private double waitingSince, askedLast = -Forgotten;

    public bool IsLeftFree => _leftCars.Count == 0;
    public bool IsRightFree => _rightCars.Count == 0;
    public bool IsForwardFree => _forwardCars.Count == 0;

    private CrossroadSign? Left => container._leftSideSign?.CrossroadSign;
    private CrossroadSign? Right => container._rightSideSign?.CrossroadSign;
    private CrossroadSign? Opposite => container._forwardtSideSign?.CrossroadSign;
    private bool IsSomebodyWaiting => Time.Now - askedLast < Forgotten;

    public bool CanMove(TurnType turnType) => turnType switch
    {
        TurnType.Forward => IsFree(Left, forward: true, left: true) && IsFree(Right, forward: true, left: true, right: true) && IsFree(Opposite, left: true),
        TurnType.Right => IsFree(Left, forward: true) && IsFree(Opposite, left: true),
        _ => IsFree(Left, forward: true, left: true) && IsFree(Right, forward: true, left: true) && IsFree(Opposite, forward: true, left: true, right: true),
    };

    /// <summary>Asked by the first car at the line. If it may go, it counts as being on the crossing at once.</summary>
    public bool LetIn(TrafficCarAI car)
    {
        if (!IsSomebodyWaiting) waitingSince = Time.Now;
        askedLast = Time.Now;
        if (!CanMove(car.GetTurnType()) || GoesBefore(Left) || GoesBefore(Right) || GoesBefore(Opposite)) return false;
        askedLast = -Forgotten;
        AddCar(car);
        return true;
    }

    public void AddCar(TrafficCarAI car)
    {
        var cars = car.GetTurnType() switch { TurnType.Left => _leftCars, TurnType.Right => _rightCars, _ => _forwardCars };
        if (!cars.Contains(car)) cars.Add(car);
    }

    public void RemoveCar(TrafficCarAI car)
    {
        _leftCars.Remove(car);
        _rightCars.Remove(car);
        _forwardCars.Remove(car);
    }

    internal void CleanUp()
    {
        foreach (var cars in new[] { _leftCars, _rightCars, _forwardCars }) cars.RemoveAll(static car => !car.Exists() || !car.IsActive);
    }

    /// <summary>An approach that is not there lets nobody in.</summary>
    private static bool IsFree(CrossroadSign? sign, bool forward = false, bool left = false, bool right = false) =>
        sign == null || (!forward || sign.IsForwardFree) && (!left || sign.IsLeftFree) && (!right || sign.IsRightFree);

    private bool GoesBefore(CrossroadSign? other) => other is { IsSomebodyWaiting: true } && other.waitingSince < waitingSince - Patience;
}
