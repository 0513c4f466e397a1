namespace Haulvane.Content;

/// <summary>A paved square at the corner of a town's crossing: the church or the inn looks over it.</summary>
internal sealed record Square(Place Town, LevelGround Ground, bool IsMain)
{
    private const float Size = 36, Small = 26;

    /// <summary>One at each open corner, the widest first; Forward points away from the crossing's first street.</summary>
    public static IEnumerable<Square> Of(RoadNetwork roads, IReadOnlyCollection<LevelGround> lots)
    {
        foreach (var crossing in roads.Crossings)
        {
            if (crossing.Place.Zone == 0) continue;
            var main = true;
            foreach (var corner in Enumerable.Range(0, crossing.Arms.Count).OrderByDescending(i => crossing.AngleAfter(i) is > 100 ? 1 : 0))
            {
                if (Room(crossing, corner, main ? Size : Small) is not { } ground || lots.Any(lot => lot.Overlaps(ground, 3))) continue;
                yield return new(crossing.Place, ground, main);
                if (!main) break;
                main = false;
            }
        }
    }

    private static LevelGround? Room(Crossing crossing, int corner, float size)
    {
        var (first, angle) = (crossing.Arms[corner], crossing.AngleAfter(corner));
        // Behind the pavement, where the rounded kerb comes nearest: a wide bend cuts off much of its inner corner.
        var clear = crossing.IsRound ? crossing.OuterRadius * 0.72f + 3.2f : crossing.Corner * 0.29f + 7.32f;
        if (angle is > 80 and < 100)
        {
            // Between two streets: its sides run along both.
            var (a, b) = (first.Out, WorldPlan.Right(first.Out));
            return new(crossing.Place.Centre + (a + b) * (clear + size / 2), a, size / 2, size / 2, crossing.Place.Height);
        }
        if (angle < 170) return null;
        var away = WorldPlan.Forward(first.Heading + angle / 2);
        return new(crossing.Place.Centre + away * ((crossing.IsRound ? crossing.OuterRadius + 3 : 8) + size / 2), away, size / 2, size / 2 + 4, crossing.Place.Height);
    }
}
