namespace Haulvane.Content;

/// <summary>A stretch of road over a stream, with the height of the water below.</summary>
internal sealed record Bridge(RoadLine Line, float From, float To, float Water)
{
    /// <summary>Finds where the roads cross the streams: as far as the ground is cut away below them.</summary>
    public static IEnumerable<Bridge> Find(RoadNetwork roads, IReadOnlyList<Watercourse> streams)
    {
        foreach (var line in roads.Lines)
            foreach (var stream in streams)
                for (var along = 0f; along < line.Length; along += 2)
                {
                    if (!Over(along)) continue;
                    var from = along;
                    while (along < line.Length && Over(along)) along += 2;
                    var middle = line.At((from + along) / 2).Middle;
                    stream.Distance(new(middle.X, middle.Z), stream.Reach, out var water);
                    yield return new(line, from - 3, along + 3, water);

                    bool Over(float at)
                    {
                        var spot = line.At(at);
                        var distance = stream.Distance(new(spot.Middle.X, spot.Middle.Z), stream.Reach + Terrain.Step, out var level);
                        return distance < stream.HalfWidth + Terrain.Step + MathF.Max(0, spot.Middle.Y - level) / stream.River.Bank;
                    }
                }
    }
}
