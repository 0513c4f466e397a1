/*
 * Lays the roads of a plan, joins them to crossings and answers which roads pass near a point. The
 * constructor needs its order: Arms reads Lines to build the crossings, and the grid of squares is
 * filled from the finished points. A query gathers points from the squares around the place, keeps
 * the closest for each road, and lets Exact refine it on the pieces beside that point.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>The point of the road network nearest to some place.</summary>
public readonly record struct NearRoad(RoadLine Line, float Along, float Distance);

/// <summary>All roads of a world and where they meet.</summary>
public sealed class RoadNetwork
{
    private const float Square = 32;

    private readonly Dictionary<(int, int), List<(int Line, int Point)>> squares = [];

    public RoadNetwork(WorldPlan plan, LandPlan land)
    {
        Lines = [.. plan.Roads.Select(road => RoadCourse.Lay(road, plan.PlaceOf(road.From), plan.PlaceOf(road.To), CourseOf(land, road)))];
        Crossings = [.. plan.Places.Select(place => new Crossing(place, Arms(place.Name)))];
        for (var i = 0; i < Lines.Count; i++)
            for (var j = 0; j < Lines[i].Points.Count; j++)
            {
                var key = SquareOf(Lines[i].Points[j]);
                if (!squares.TryGetValue(key, out var list)) squares[key] = list = [];
                list.Add((i, j));
            }
    }

    public IReadOnlyList<RoadLine> Lines { get; }
    public IReadOnlyList<Crossing> Crossings { get; }

    /// <summary>
    /// From and To must match in this order; a course written the other way round is not found, and
    /// the road is laid without course points.
    /// </summary>
    public static Course? CourseOf(LandPlan land, Road road) => land.Courses.FirstOrDefault(course => course.From == road.From && course.To == road.To);

    /// <summary>
    /// Throws when no place has that name.
    /// </summary>
    public Crossing CrossingOf(string place) => Crossings.First(crossing => crossing.Place.Name == place);

    /// <summary>The nearest point of each road within reach.</summary>
    public IEnumerable<NearRoad> Near(Vector2 p, float reach)
    {
        var found = new Dictionary<int, (int Point, float Squared)>();
        var (x0, z0) = SquareOf(p - new Vector2(reach));
        var (x1, z1) = SquareOf(p + new Vector2(reach));
        for (var x = x0; x <= x1; x++)
            for (var z = z0; z <= z1; z++)
            {
                if (!squares.TryGetValue((x, z), out var list)) continue;
                foreach (var (line, point) in list)
                {
                    var squared = Vector2.DistanceSquared(Lines[line].Points[point], p);
                    // A road can pass closer between two points than at either, so points get a
                    // step of margin. With a reach of 10, one at 11 metres stays until its exact
                    // distance is known.
                    if (squared > (reach + RoadLine.Step) * (reach + RoadLine.Step)) continue;
                    if (!found.TryGetValue(line, out var best) || squared < best.Squared) found[line] = (point, squared);
                }
            }
        foreach (var (line, (point, _)) in found)
        {
            var near = Exact(Lines[line], point, p);
            if (near.Distance <= reach) yield return near;
        }
    }

    public NearRoad? Nearest(Vector2 p, float reach)
    {
        NearRoad? best = null;
        foreach (var near in Near(p, reach))
            if (best is not { } b || near.Distance < b.Distance) best = near;
        return best;
    }

    private static NearRoad Exact(RoadLine line, int point, Vector2 p)
    {
        var step = line.Length / (line.Points.Count - 1);
        var best = new NearRoad(line, point * step, Vector2.Distance(line.Points[point], p));
        // Looks at the pieces before and after the point; at either end of the road there is only
        // one.
        for (var i = Math.Max(0, point - 1); i <= Math.Min(point, line.Points.Count - 2); i++)
        {
            var (a, b) = (line.Points[i], line.Points[i + 1]);
            // The share of the piece at the foot of the perpendicular: from (0, 0) to (2, 0) with
            // p at (0.5, 3), t is 0.25 and the distance 3.
            var t = Math.Clamp(Vector2.Dot(p - a, b - a) / Vector2.DistanceSquared(a, b), 0, 1);
            var distance = Vector2.Distance(p, Vector2.Lerp(a, b, t));
            if (distance < best.Distance) best = new(line, (i + t) * step, distance);
        }
        return best;
    }

    private IEnumerable<Arm> Arms(string place)
    {
        foreach (var line in Lines)
        {
            if (line.Road.From == place) yield return new(line, true, line.Road.Leave);
            if (line.Road.To == place) yield return new(line, false, line.Road.Arrive);
        }
    }

    /// <summary>
    /// Floor keeps squares equal across zero: -5 falls in square -1, where a plain cast would put
    /// it in 0.
    /// </summary>
    private static (int, int) SquareOf(Vector2 p) => ((int)MathF.Floor(p.X / Square), (int)MathF.Floor(p.Y / Square));
}
