using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Draws the strips of a road that lie in one cell: the carriageway and what borders it.</summary>
internal sealed class RoadMesher(World world, Group group, Func<Vector3, bool> isHere)
{
    /// <summary>Of a road with two lanes each way: from its middle to its edge, to the first lane, and the width of a lane.</summary>
    public const float DualHalfWidth = 9, HalfWidth = 4.5f, EdgeStrip = 0.8f, DualMiddle = 0.9f, DualLaneWidth = 3.75f;

    /// <summary>Below the lamps of a tunnel no sky makes the asphalt blue, and no rain makes it wet: that is what opaque says.</summary>
    private static readonly Rgba open = Rgba.White with { A = 0.1f }, lamplight = Rgba.Hex("FFD08E") with { A = 1 };

    public void Draw(RoadLine line)
    {
        var sections = world.Sections(line);
        for (var i = 0; i + 1 < sections.Count; i++)
        {
            if (!isHere((sections[i].Spot.Middle + sections[i + 1].Spot.Middle) / 2)) continue;
            var first = i;
            while (i + 2 < sections.Count && isHere((sections[i + 1].Spot.Middle + sections[i + 2].Spot.Middle) / 2)) i++;
            for (int part = first, end; part < i + 1; part = end)
            {
                var surface = SurfaceAt(line, sections[part].Along);
                for (end = part + 1; end < i + 1 && SurfaceAt(line, sections[end].Along) == surface;) end++;
                Carriageway(line, surface, sections, part, end);
            }
            var run = sections.GetRange(first, i + 2 - first);
            SideStrip.Draw(world, group, run.Select(section => new SideCut(section.Spot.Beside(-section.Spot.HalfWidth), -section.Spot.Right, section.Left)), leftHand: true);
            SideStrip.Draw(world, group, run.Select(section => new SideCut(section.Spot.Beside(section.Spot.HalfWidth), section.Spot.Right, section.Right)), leftHand: false);
        }
    }

    private void Carriageway(RoadLine line, Surface surface, List<RoadSection> sections, int from, int to)
    {
        const int columns = 5;
        var builder = group.Near(surface, (to - from + 1) * columns);
        var painted = surface == world.Style.DualRoad ? DualHalfWidth : HalfWidth;
        Span<int> last = stackalloc int[columns], now = stackalloc int[columns];
        for (var i = from; i <= to; i++)
        {
            var (along, spot) = (sections[i].Along, sections[i].Spot);
            var up = Up(line, along);
            var color = sections[i].Left == RoadSide.Tunnel ? lamplight : open;
            for (var column = 0; column < columns; column++)
            {
                // The picture of the road is stretched to its width, but its edge lines keep their distance from the edge.
                var hand = Math.Sign(column - 2);
                var inset = column is 1 or 3 ? EdgeStrip : 0;
                now[column] = builder.Vertex(spot.Beside(hand * (spot.HalfWidth - inset)), up, color, new(hand * (painted - inset), Painted(line, along)));
                if (i == from || column == 0) continue;
                builder.Triangle(last[column - 1], now[column - 1], now[column]);
                builder.Triangle(last[column - 1], now[column], last[column]);
            }
            now.CopyTo(last);
        }
    }

    /// <summary>A road with two lanes each way has one in the towns.</summary>
    private Surface SurfaceAt(RoadLine line, float along) =>
        IsStopZone(line.Road.From, along) || IsStopZone(line.Road.To, line.Length - along - 0.1f) ? Surface.Paving : line.IsDual && line.TownShare(along + 0.1f) < 0.5f ? world.Style.DualRoad : world.Style.Road;

    /// <summary>Metres along the lines, stretched a little, so that no dash is cut off at either end.</summary>
    private float Painted(RoadLine line, float along)
    {
        const float period = 9;
        var from = Unpainted(line.Road.From);
        var length = line.Length - from - Unpainted(line.Road.To);
        return (along - from) * MathF.Max(1, MathF.Round(length / period)) * period / length;
    }

    private float Unpainted(string place) => world.Roads.CrossingOf(place) is var crossing && crossing.HasStopLines ? crossing.Throat + Crossing.StopZone : crossing.Throat;

    private bool IsStopZone(string place, float away) => world.Roads.CrossingOf(place) is { HasStopLines: true } crossing && away < crossing.Throat + Crossing.StopZone - 0.1f;

    private static Vector3 Up(RoadLine line, float along)
    {
        var spot = line.At(along);
        var slope = line.Slope(along);
        return new(-spot.Forward.X * slope, 1, -spot.Forward.Y * slope);
    }
}
