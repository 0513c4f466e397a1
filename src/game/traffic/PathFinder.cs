using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Traffic;

/// <summary>Tells how far the truck has to drive to a place.</summary>
public sealed class PathFinder : Component, IObserver<PathInfo>
{
    [Inject] private VehicleChanger? _vehicleChanger = null;
    private Navigator? _navigator;
    private float beeline;

    /// <summary>With the distance as text.</summary>
    public event Action<string>? Completed;

    public void Initialize() => _navigator = new NavigatorBuilder(4, 4).AddFindPathThread().AddFindPathLengthThread().Build();

    public void Find(Vector3 finishPos)
    {
        beeline = Vector3.Distance(GetPlayerPos(), finishPos);
        _navigator!.StartCalculation(GetPlayerPos(), finishPos, this);
    }

    /// <summary>In the garage the truck's place on the road counts.</summary>
    public Vector3 GetPlayerPos() => !GameHooks.IsGarageActive() && _vehicleChanger?.CurrentVehicle.Value is { } truck && truck.Exists()
        ? truck.Transform.Position
        : WorldInfo.PlayerPosition;

    public void Stop() => _navigator?.StopCalculations();

    /// <summary>Both ends may lie at the same point of the road, and yet apart.</summary>
    public void OnCompleted() => Completed?.Invoke(SettingsData.GetDistanceString(MathF.Max(beeline, _navigator!.PathInfo.PathLength)));

    public void OnError(Exception error) { }

    public void OnNext(PathInfo value) { }
}

/// <summary>Finds the way of a quest, from its start to its finish.</summary>
public sealed class JournalPathFinder : Component, IObserver<PathInfo>
{
    private Navigator? _navigator;

    /// <summary>With the points of the way, which may be none, and the distance as text.</summary>
    public event Action<List<Waypoint>, string>? Completed;

    public void Initialize() => _navigator = new NavigatorBuilder(5, 5).AddFindPathThread().AddFindPathLengthThread().Build();

    public void Find(Vector3 startPos, Vector3 finishPos) => _navigator!.StartCalculation(startPos, finishPos, this);

    public void Stop() => _navigator?.StopCalculations();

    public void OnCompleted()
    {
        var way = _navigator!.PathInfo.ShortestPath?.Path;
        List<Waypoint> points = way is { First: { } first } ? [first.Value.StartPoint, .. way.Select(edge => edge.EndPoint)] : [];
        Completed?.Invoke(points, SettingsData.GetDistanceString(_navigator.PathInfo.PathLength));
    }

    public void OnError(Exception error) { }

    public void OnNext(PathInfo value) { }
}
