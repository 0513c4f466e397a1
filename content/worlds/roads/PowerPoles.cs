/*
 * Walks along a country, main or border road and yields each pole with the next one, or null where
 * the wire ends. A spot near a building, lake or wood, or too deep below the road, gets no pole
 * and breaks the line.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>Where the poles of a power line stand beside a road; trees keep away from them.</summary>
internal static class PowerPoles
{
    private const float Distance = 42, Beside = 9.5f, Deepest = 14;

    public static IEnumerable<(Vector3 Foot, Vector3? Next, Vector2 Side)> Along(World world, RoadLine line)
    {
        if (line.Road.Kind is not (RoadKind.Country or RoadKind.Main or RoadKind.Border)) yield break;
        // The length picks the side, so each call for a road agrees: 801.5 leaves 1.5 and gives
        // -1.
        var hand = line.Length % 2 < 1 ? 1 : -1;
        Vector3? last = null;
        Vector2 side = default;
        for (var along = WorldPlan.StreetLength + 30; along < line.Length - WorldPlan.StreetLength - 30; along += Distance)
        {
            var spot = line.At(along);
            var p = spot.Beside(hand * (spot.HalfWidth + Beside));
            var flat = new Vector2(p.X, p.Z);
            var free = world.Buildings.All(b => b.Ground.Distance(flat) > 2.5f) && world.Relief.LakeDistance(flat, out _) > 4 && world.Landscape.Wood(flat) < 0.5f;
            var foot = p with { Y = world.Terrain.Height(flat) };
            // Nobody climbs into a canyon to set one.
            Vector3? now = free && foot.Y > p.Y - Deepest ? foot : null;
            // A pole is yielded one step late, once its successor is known, with the side noted at
            // its own spot.
            if (last is { } before) yield return (before, now, side);
            (last, side) = (now, spot.Right);
        }
        if (last is { } end) yield return (end, null, side);
    }
}
