using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Draws the strips of a road that lie in one cell: the carriageway and what borders it.</summary>
internal sealed class RoadMesher(World world, Group group, Func<Vector3, bool> isHere)
{
    /// <summary>Of a road with two lanes each way: from its middle to its edge, to the first lane, and the width of a lane.</summary>
    public const float DualHalfWidth = 9, DualMiddle = 0.9f, DualLaneWidth = 3.75f;

    public void Draw(RoadLine line)
    {
        var sections = world.Sections(line);
        for (var i = 0; i + 1 < sections.Count; i++)
        {
            if (!isHere((sections[i].Spot.Middle + sections[i + 1].Spot.Middle) / 2)) continue;
            var first = i;
            while (i + 2 < sections.Count && isHere((sections[i + 1].Spot.Middle + sections[i + 2].Spot.Middle) / 2)) i++;
            Carriageway(line, sections, first, i + 1);
            var run = sections.GetRange(first, i + 2 - first);
            SideStrip.Draw(world, group, run.Select(section => new SideCut(section.Spot.Beside(-section.Spot.HalfWidth), -section.Spot.Right, section.Left)), leftHand: true);
            SideStrip.Draw(world, group, run.Select(section => new SideCut(section.Spot.Beside(section.Spot.HalfWidth), section.Spot.Right, section.Right)), leftHand: false);
        }
    }

    private void Carriageway(RoadLine line, List<RoadSection> sections, int from, int to)
    {
        var surface = line.IsDual ? Surface.DualRoad : Surface.Road;
        var builder = group.Near(surface, (to - from + 1) * 3);
        int left = 0, middle = 0, right = 0;
        for (var i = from; i <= to; i++)
        {
            var (along, spot) = (sections[i].Along, sections[i].Spot);
            var up = Up(line, along);
            int l = Corner(-1), m = Corner(0), r = Corner(1);
            if (i > from)
            {
                builder.Triangle(left, l, m);
                builder.Triangle(left, m, middle);
                builder.Triangle(middle, m, r);
                builder.Triangle(middle, r, right);
            }
            (left, middle, right) = (l, m, r);

            // The picture of the road is as wide as the road, so that its lines follow the edges where it widens.
            int Corner(int side) => builder.Vertex(spot.Beside(side * spot.HalfWidth), up, Rgba.White with { A = 0.1f }, new(side * NominalHalfWidth(line), along));
        }
    }

    /// <summary>The road's lines are painted for this width.</summary>
    public static float NominalHalfWidth(RoadLine line) => line.IsDual ? DualHalfWidth : 4.5f;

    private static Vector3 Up(RoadLine line, float along)
    {
        var spot = line.At(along);
        var slope = line.Slope(along);
        return new(-spot.Forward.X * slope, 1, -spot.Forward.Y * slope);
    }
}
