using System.Numerics;
using Haulvane.Game.Core;

namespace Haulvane.Game.Traffic;

/// <summary>Puts a navigator together: search, and measuring when asked for.</summary>
public sealed class NavigatorBuilder(int playerClosestCount, int finishClosestCount)
{
    private bool measures;

    public NavigatorBuilder AddFindPathThread() => this;

    public NavigatorBuilder AddFindPathLengthThread()
    {
        measures = true;
        return this;
    }

    public Navigator Build() => new(playerClosestCount, finishClosestCount, measures);
}

/// <summary>Finds the way between two places. One calculation runs at a time; all reports come on the main thread.</summary>
public sealed class Navigator(int playerClosestCount, int finishClosestCount, bool measures)
{
    private const float ClosestAreaRadius = 200;
    private readonly WaypointsSorter sorter = new(playerClosestCount, finishClosestCount, ClosestAreaRadius);
    private CancellationTokenSource? running;

    /// <summary>The newest calculation's record.</summary>
    public PathInfo PathInfo { get; private set; } = new();

    /// <summary>That of the newest calculation.</summary>
    public GPSPathfinder Pathfinder { get; private set; } = new(new());

    /// <summary>Ends the calculation before and starts this one; a cancelled one reports nothing more.</summary>
    public void StartCalculation(Vector3 startPos, Vector3 finishPos, IObserver<PathInfo> observer)
    {
        StopCalculations();
        running = new();
        _ = Run(startPos, finishPos, observer, running.Token);
    }

    /// <summary>Without an observer; a failure is logged.</summary>
    public void StartCalculation(Vector3 startPos, Vector3 finishPos, Action<PathInfo> onNext, Action? onComplete = null) =>
        StartCalculation(startPos, finishPos, new Callbacks(onNext, onComplete));

    public void StartCalculation(Vector3 startPos, Vector3 finishPos, Action onComplete) => StartCalculation(startPos, finishPos, static _ => { }, onComplete);

    public void StopCalculations()
    {
        running?.Cancel();
        running = null;
    }

    /// <summary>Tells which destination has the shortest way; 0 when there is none.</summary>
    public static async void FindShortestPathIndex(Vector3 startPos, IReadOnlyList<Vector3> finishPos, Action<int> shortestIndexAction)
    {
        var (best, length) = (0, float.PositiveInfinity);
        for (var i = 0; i < finishPos.Count; i++)
        {
            var navigator = new Navigator(4, 4, true);
            try { await navigator.Calculate(startPos, finishPos[i], default); }
            catch (Exception e) { Log.Exception(e); continue; }

            // No way at all is not a short one.
            if (navigator.PathInfo.PossiblePaths.Count > 0 && navigator.PathInfo.PathLength < length) (best, length) = (i, navigator.PathInfo.PathLength);
        }
        shortestIndexAction(best);
    }

    /// <summary>One whole calculation.</summary>
    public async Task Calculate(Vector3 startPos, Vector3 finishPos, CancellationToken cancelled)
    {
        await NavigationGrid.GpsInstance.WhenLoaded(true);
        cancelled.ThrowIfCancellationRequested();
        var info = new PathInfo();
        var finder = new GPSPathfinder(info);
        await sorter.SortByDistance(info, startPos, finishPos, cancelled);
        await Task.Run(() =>
        {
            finder.FindPaths(cancelled);
            finder.AddBestPath(cancelled);
            if (measures) finder.FindPathLength(0);
        }, cancelled);
        cancelled.ThrowIfCancellationRequested();
        (PathInfo, Pathfinder) = (info, finder);
    }

    private async Task Run(Vector3 startPos, Vector3 finishPos, IObserver<PathInfo> observer, CancellationToken cancelled)
    {
        try { await Calculate(startPos, finishPos, cancelled); }
        catch (OperationCanceledException) { return; }
        catch (Exception e)
        {
            if (!cancelled.IsCancellationRequested) observer.OnError(e);
            return;
        }
        observer.OnNext(PathInfo);
        observer.OnCompleted();
    }

    private sealed class Callbacks(Action<PathInfo> onNext, Action? onComplete) : IObserver<PathInfo>
    {
        public void OnNext(PathInfo value) => onNext(value);
        public void OnCompleted() => onComplete?.Invoke();
        public void OnError(Exception error) => Log.Exception(error);
    }
}
