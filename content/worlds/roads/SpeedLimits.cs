namespace Haulvane.Content;

/// <summary>A limit in km/h from a point of the road on, for one direction: 1 with the road, -1 against it.</summary>
internal readonly record struct SpeedLimit(float Along, int Direction, int Value);

/// <summary>Slow within a town, faster between two.</summary>
internal static class SpeedLimits
{
    private const int Town = 50;

    public static IEnumerable<SpeedLimit> Of(RoadLine line)
    {
        if (line.Length < 2 * WorldPlan.StreetLength + 200) yield break;
        var open = line.Road.Kind switch { RoadKind.Dual => 90, RoadKind.Main => 80, RoadKind.Pass => 50, _ => 60 };
        const float leave = WorldPlan.StreetLength + 18, enter = WorldPlan.StreetLength + 24;
        yield return new(leave, 1, open);
        yield return new(enter, -1, Town);
        yield return new(line.Length - leave, -1, open);
        yield return new(line.Length - enter, 1, Town);
    }
}
