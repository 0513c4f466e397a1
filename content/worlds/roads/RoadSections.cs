namespace Haulvane.Content;

/// <summary>A cut across a road: where it is and what lies on either hand.</summary>
internal readonly record struct RoadSection(float Along, RoadSpot Spot, RoadSide Left, RoadSide Right);

/// <summary>Cuts a road into short strips: shorter in bends, with a cut wherever its sides change.</summary>
internal static class RoadSections
{
    private const float Longest = 12, Blend = 1.5f, Off = 0.04f;

    /// <summary>Roads reach that far into their crossings: no wheel finds a seam between them.</summary>
    private const float Overlap = 0.04f;

    public static List<RoadSection> Of(World world, RoadLine line)
    {
        var from = world.Roads.CrossingOf(line.Road.From).Throat - Overlap;
        var to = line.Length - world.Roads.CrossingOf(line.Road.To).Throat + Overlap;
        var cuts = new SortedSet<float> { from, to };
        foreach (var (start, end, _, _) in Changes(world, line))
            foreach (var cut in new[] { start - Blend, start, end, end + Blend })
                if (cut > from + 0.1f && cut < to - 0.1f) cuts.Add(cut);

        // Painted lines end where cars stop and people cross.
        if (world.Roads.CrossingOf(line.Road.From).HasStopLines) cuts.Add(from + Crossing.StopZone);
        if (world.Roads.CrossingOf(line.Road.To).HasStopLines) cuts.Add(to - Crossing.StopZone);
        if (line.IsDual)
            foreach (var taper in new[] { 0f, 25, 50 })
            {
                cuts.Add(WorldPlan.StreetLength + taper);
                cuts.Add(line.Length - WorldPlan.StreetLength - taper);
            }

        List<RoadSection> sections = [];
        var list = cuts.ToArray();
        for (var i = 0; i < list.Length; i++)
        {
            sections.Add(Cut(world, line, list[i]));
            if (i + 1 == list.Length) break;
            for (var along = list[i]; ;)
            {
                // No strip leaves the bend by more than a few centimetres: the painted edges show every corner.
                var bend = MathF.Max(0.001f, MathF.Max(MathF.Abs(line.Curvature(along)), MathF.Abs(line.Curvature(along + 6))));
                along += Math.Clamp(MathF.Sqrt(8 * Off / bend), 2.5f, Longest);
                if (along > list[i + 1] - 1.5f) break;
                sections.Add(Cut(world, line, along));
            }
        }
        return sections;
    }

    private static RoadSection Cut(World world, RoadLine line, float along) =>
        new(along, line.At(along), SideAt(world, line, along, right: false), SideAt(world, line, along, right: true));

    public static RoadSide SideAt(World world, RoadLine line, float along, bool right)
    {
        foreach (var (start, end, onRight, side) in Changes(world, line))
            if ((onRight == null || onRight == right) && along >= start - 0.01f && along <= end + 0.01f) return side;
        return line.TownShare(along) > 0.98f && line.Road.Kind != RoadKind.Border || line.Road.Kind == RoadKind.Town ? RoadSide.Walk : RoadSide.Verge;
    }

    /// <summary>Ranges along the road with a side of their own: tunnels, bridges, and the fronts of yards and stations.</summary>
    private static IReadOnlyList<(float Start, float End, bool? Right, RoadSide Side)> Changes(World world, RoadLine line) =>
        world.SideChanges(line);

    public static IEnumerable<(float, float, bool?, RoadSide)> FindChanges(World world, RoadLine line)
    {
        foreach (var span in world.Bridges)
            if (span.Line == line) yield return (span.From, span.To, null, RoadSide.Bridge);
        if (RoadNetwork.CourseOf(world.Land, line.Road)?.Tunnel is { } tunnel) yield return (tunnel[0], tunnel[0] + tunnel[1], null, RoadSide.Tunnel);
        foreach (var (site, lot) in world.Lots)
        {
            var atStart = site.Place == line.Road.From && site.Street == line.Road.To;
            if (!atStart && !(site.Place == line.Road.To && site.Street == line.Road.From)) continue;
            var middle = atStart ? site.Along : line.Length - site.Along;
            var side = site.Kind is SiteKind.Yard or SiteKind.Garage ? RoadSide.Entry : RoadSide.Open;
            yield return (middle - lot.HalfLength, middle + lot.HalfLength, site.Side == Side.Right == atStart, side);
        }
    }
}
