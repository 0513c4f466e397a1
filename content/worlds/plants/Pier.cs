/*
 * Finds a place for a pier near each town by walking outwards in straight lines until a lake is
 * close. Find is an iterator, so the search runs while the result is enumerated, and again on each
 * new enumeration.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>Where a town has its boats: at the nearest shore, with the way out over the water.</summary>
internal readonly record struct Pier(Vector2 Shore, Vector2 Out, float Level)
{
    private const float Reach = 620;

    public static IEnumerable<Pier> Find(World world)
    {
        foreach (var town in world.Plan.Towns)
        {
            Pier? best = null;
            var nearest = Reach;
            for (var heading = 0; heading < 360; heading += 6)
                for (var away = 60f; away < nearest; away += 8)
                {
                    // A find shrinks nearest, so later headings stop short of it: after one at 180
                    // they are tried up to 172 and a tie keeps the earlier heading. A town without
                    // a lake in reach yields nothing.
                    var direction = WorldPlan.Forward(heading);
                    var p = town.Centre + direction * away;
                    if (world.Relief.LakeDistance(p, out var level) > 1.5f) continue;
                    (nearest, best) = (away, new(p, direction, level));
                    break;
                }
            if (best is { } pier) yield return pier;
        }
    }
}
