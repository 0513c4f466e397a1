using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Traffic;

/// <summary>The linked road graph of the current world: one for the player's routes, one for traffic.</summary>
public class NavigationGrid
{
    private static readonly Dice dice = new(Environment.TickCount + 6);
    private int generation;
    private Task loading = Task.CompletedTask;

    static NavigationGrid()
    {
        Services.OnReset(ClearNavigation);
        OfferClearing();
    }

    /// <summary>At every start: a travel may come before the first route.</summary>
    [AtStart(StartPhase.BeforeFirstScene)]
    private static void OfferClearing() => WorldTravel.ClearRoads = ClearNavigation;

    public static NavigationGrid GpsInstance { get; } = new();
    public static NavigationGridTraffic TrafficInstance { get; } = new();

    public bool IsLoading { get; private set; }

    /// <summary>In the order of the file; null until loaded.</summary>
    public Waypoint[]? Waypoints { get; private set; }

    /// <summary>Forgets both grids when a world is left. A load still under way is dropped.</summary>
    public static void ClearNavigation()
    {
        GpsInstance.Clear();
        TrafficInstance.Clear();
    }

    /// <summary>Loads the current world's graph; calls during a load wait for that one.</summary>
    public virtual Task LoadWaypoints(bool isGps)
    {
        if (!IsLoading) loading = Load(isGps, generation);
        return loading;
    }

    /// <summary>Ready at once when loaded, else when the load has ended.</summary>
    public Task WhenLoaded(bool isGps) => Waypoints != null && !IsLoading ? Task.CompletedTask : LoadWaypoints(isGps);

    /// <summary>The result is dropped when the grid has been cleared meanwhile.</summary>
    public virtual async Task InitializeWaypoints(PatchTemplate patchTemplate, bool isGps)
    {
        var started = generation;
        var data = await NavigationGridData.Load(patchTemplate, isGps);
        var waypoints = await Task.Run(() => InitializeWaypoints(data).ToArray());
        if (started == generation) Waypoints = waypoints;
    }

    public static List<Waypoint> InitializeWaypoints(GameData gameData)
    {
        var byId = new Dictionary<Guid, Waypoint>(gameData.Nodes.Count);
        var waypoints = new List<Waypoint>(gameData.Nodes.Count);
        foreach (var n in gameData.Nodes)
        {
            var waypoint = new Waypoint(n.Id, n.Position.X, n.Position.Y, n.Position.Z, n.SpawnPoint, n.PointType, n.CrossroadType, n.AccessType, n.CarSize);
            byId.Add(n.Id, waypoint);
            waypoints.Add(waypoint);
        }
        foreach (var e in gameData.Edges)
        {
            var start = byId[e.StartId];
            start.Edges.Add(new(e.Id, start, byId[e.EndId], e.Risk, e.DirectionType, e.TurnType, e.EdgeType, e.AccessType, e.CarSize));
        }
        return waypoints;
    }

    public Waypoint GetRandomWaypoint() => Waypoints![dice.Next(0, Waypoints.Length)];

    public Waypoint GetLastWaypoint() => Waypoints![^1];

    protected virtual void Clear()
    {
        generation++;
        Waypoints = null;
        IsLoading = false;
    }

    private async Task Load(bool isGps, int forGeneration)
    {
        IsLoading = true;
        try
        {
            await Await.NextFrame();
            if (forGeneration != generation) return;
            var world = WorldInfo.GetCurrentPatch() ?? throw new InvalidOperationException($"World {WorldInfo.CurrentPatch} has no row in \"patches\".");
            await InitializeWaypoints(world, isGps);
        }
        finally
        {
            if (forGeneration == generation) IsLoading = false;
        }
    }
}

/// <summary>Knows besides which points traffic and which the player may use.</summary>
public sealed class NavigationGridTraffic : NavigationGrid
{
    public Waypoint[]? BotWaypoints { get; private set; }
    public Waypoint[]? PlayerWaypoints { get; private set; }

    public override Task LoadWaypoints(bool isGps) => base.LoadWaypoints(false);

    public override async Task InitializeWaypoints(PatchTemplate patchTemplate, bool isGps)
    {
        await base.InitializeWaypoints(patchTemplate, false);
        if (Waypoints == null) return;
        BotWaypoints = Array.FindAll(Waypoints, w => w.AccessType is AccessType.Bot or AccessType.PlayerAndBot);
        PlayerWaypoints = Array.FindAll(Waypoints, w => w.AccessType is AccessType.Player or AccessType.PlayerAndBot);
    }

    protected override void Clear()
    {
        base.Clear();
        BotWaypoints = PlayerWaypoints = null;
    }
}

/// <summary>Finds a world's graph, parses it off the main thread, and remembers it for the life of the process.</summary>
public static class NavigationGridData
{
    private static readonly Dictionary<string, Task<GameData>> _cacheDict = [];

    static NavigationGridData() => Services.OnReset(_cacheDict.Clear);

    public static Task<GameData> Load(PatchTemplate patchTemplate, bool isGps) => Load((isGps ? "GpsGrid" : "NavigationGrid") + patchTemplate.PatchScene);

    /// <summary>Overlapping loads of one name share their work; a failed one is not remembered.</summary>
    public static Task<GameData> Load(string name)
    {
        if (_cacheDict.TryGetValue(name, out var known) && !known.IsFaulted) return known;
        return _cacheDict[name] = Deserialize(name);
    }

    private static Task<GameData> Deserialize(string name) => Task.Run(() =>
    {
        if (Resources.Bytes(name) is { } bytes)
        {
            try { return NavigationGridBinary.Read(new MemoryStream(bytes, false)); }
            catch (Exception e) { throw new InvalidDataException($"{name} is damaged: {e.Message}", e); }
        }
        if (name.EndsWith("ArizonaOcclusion", StringComparison.Ordinal)) return new GameData();
        throw new FileNotFoundException("World navigation resource is missing: " + name);
    });
}
