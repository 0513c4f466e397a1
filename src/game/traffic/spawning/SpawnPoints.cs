using Haulvane.Game.Data;

namespace Haulvane.Game.Traffic;

/// <summary>How many cars there may be around a place, and which ones.</summary>
public sealed class PointSpawnRegulator(IEnumerable<SpawnLocData> locations)
{
    public int Capacity { get; } = locations.Select(l => l.traffic_density).DefaultIfEmpty().Max();
    public TrafficLocationModel[] Models { get; } = [.. locations.SelectMany(l => l.traffic_location_models)];

    /// <summary>One of the models by their weights.</summary>
    public TrafficLocationModel? Choose(Engine.Dice dice) => Weighted.Draw(Models, static m => m.appearance_chance_weight, sum => dice.Next(0, sum));
}

/// <summary>All points of the road network where cars may appear.</summary>
public sealed class SpawnPoints
{
    public SpawnPoints(Waypoint[] waypoints, SpawnLocData[] locations)
    {
        // From a lane's last point there is no way to show a car.
        Points = Array.FindAll(waypoints, w => w.CrossroadType == CrossroadType.None && w.Edges.Exists(e => e is { EdgeType: EdgeType.Local, DirectionType: DirectionType.Forward }));
        Regulators = new PointSpawnRegulator[Points.Length];
        var known = new Dictionary<string, PointSpawnRegulator>();
        for (var i = 0; i < Points.Length; i++)
        {
            var place = Points[i].Position;
            var here = Array.FindAll(locations, l => l.Contains(place.X, place.Z));
            var name = string.Join('|', here.Select(l => l.title));
            if (!known.TryGetValue(name, out var regulator)) known[name] = regulator = new PointSpawnRegulator(here);
            Regulators[i] = regulator;
        }
    }

    public Waypoint[] Points { get; }

    /// <summary>For each point; many share one.</summary>
    public PointSpawnRegulator[] Regulators { get; }
}
