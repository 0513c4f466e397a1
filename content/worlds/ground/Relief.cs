using System.Numerics;

namespace Haulvane.Content;

/// <summary>
/// The shape of the land. It grows out of the roads: near them it keeps to their height, so that they lie in valleys and
/// never need great cuttings; hills, mountains and lakes fill what lies between.
/// </summary>
public sealed class Relief
{
    private const float Coarse = 37.5f, Border = 300;

    private readonly WorldPlan plan;
    private readonly LandPlan land;
    private readonly RoadNetwork roads;
    private readonly Vector3[] anchors;
    private readonly Vector2[] openRoad;
    private readonly int count;
    private readonly float[] valley, distance, toAny;
    private readonly (RoadLine Line, float From, float To)[] tunnels;
    private readonly Vector2[] anyRoad, places;

    public Relief(WorldPlan plan, LandPlan land, RoadNetwork roads)
    {
        (this.plan, this.land, this.roads) = (plan, land, roads);
        List<Vector3> samples = [];
        foreach (var line in roads.Lines)
            for (var along = 0f; along < line.Length; along += 36)
                if (!InTunnel(line, along, 30)) samples.Add(line.At(along).Middle);
        tunnels = [.. from line in roads.Lines let tunnel = RoadNetwork.CourseOf(land, line.Road)?.Tunnel where tunnel != null select (line, tunnel[0], tunnel[0] + tunnel[1])];
        HighestLake = land.Lakes.Count == 0 ? -1000 : land.Lakes.Max(lake => lake.Level);
        places = [.. plan.Places.Select(place => place.Centre)];
        anyRoad = [.. roads.Lines.SelectMany(line => line.Points.Where((_, i) => i % 18 == 0))];
        anchors = [.. samples];
        openRoad = [.. samples.Select(p => new Vector2(p.X, p.Z))];

        count = (int)((plan.Edge + Border) / Coarse) + 1;
        valley = new float[count * count];
        distance = new float[count * count];
        toAny = new float[count * count];
        Crew.For(count, z =>
        {
            for (var x = 0; x < count; x++)
            {
                var p = new Vector2(x, z) * Coarse;
                valley[z * count + x] = Between(p);
                distance[z * count + x] = Nearest(openRoad, p);
                toAny[z * count + x] = Nearest(anyRoad, p);
            }
        });
    }

    /// <summary>Metres to the middle of the nearest road, roughly, tunnels too.</summary>
    public float RoadDistance(Vector2 p) => Inside(p) ? Sample(toAny, p) : Nearest(anyRoad, p);

    /// <summary>Metres from the nearest tunnel's mouth along the road; negative inside.</summary>
    public float BeforeTunnel(RoadLine line, float along)
    {
        var best = float.MaxValue;
        foreach (var (with, from, to) in tunnels)
            if (with == line) best = MathF.Min(best, MathF.Max(from - along, along - to));
        return best;
    }

    /// <summary>On the hill above a road that runs below it.</summary>
    public bool OnTunnel(Vector2 p)
    {
        const float mouth = 9, half = 22;
        if (tunnels.Length == 0 || RoadDistance(p) > half + 20) return false;
        return roads.Near(p, half).Any(near => BeforeTunnel(near.Line, near.Along) < -mouth);
    }

    public bool InTunnel(RoadLine line, float along, float margin = 0) =>
        RoadNetwork.CourseOf(land, line.Road)?.Tunnel is { } tunnel && along > tunnel[0] - margin && along < tunnel[0] + tunnel[1] + margin;

    /// <summary>The land as it was before anybody built a road.</summary>
    public float Natural(Vector2 p)
    {
        var inside = Inside(p);
        var away = inside ? Sample(distance, p) : Nearest(openRoad, p);
        var height = inside ? Sample(valley, p) : Between(p);

        var town = Nearest(places, p);
        height += land.Hills * Noise.Step(10, 260, away) * (0.3f + 0.7f * Noise.Step(200, 480, town)) * Noise.Waves(p.X / 430, p.Y / 430, 4, 3);
        if (away > 45) height += Mountains(p) * Noise.Step(45, 330, away);
        return Shore(p, OverTunnels(p, height));
    }

    /// <summary>A tunnel needs a hill to run through.</summary>
    private float OverTunnels(Vector2 p, float height)
    {
        const float roof = 9.5f, crown = 12, halfWidth = 17;
        foreach (var (line, from, to) in tunnels)
        {
            if (Vector2.Distance(p, line.Points[(int)((from + to) / 2 / line.Length * (line.Points.Count - 1))]) > to - from) continue;
            if (roads.Near(p, 90).Where(near => near.Line == line).Select(near => (NearRoad?)near).FirstOrDefault() is not { } near) continue;
            var beyond = MathF.Max(0, MathF.Max(from - near.Along, near.Along - to));
            var t = Math.Clamp((near.Along - from) / (to - from), 0, 1);
            var hill = line.At(Math.Clamp(near.Along, from, to)).Middle.Y + roof + crown * MathF.Sin(t * MathF.PI) - 0.6f * MathF.Max(0, near.Distance - halfWidth) - 0.5f * beyond;
            height = MathF.Max(height, hill);
        }
        return height;
    }

    /// <summary>How much higher the land is than the roads around it.</summary>
    public float AboveValley(Vector2 p) => Natural(p) - (Inside(p) ? Sample(valley, p) : Between(p));

    /// <summary>Its level; far below everything when there is none.</summary>
    public float HighestLake { get; }

    /// <summary>Metres from the shore; negative on the water.</summary>
    public float LakeDistance(Vector2 p, out float level)
    {
        var best = float.MaxValue;
        level = 0;
        foreach (var lake in land.Lakes)
        {
            var d = float.MaxValue;
            foreach (var circle in lake.Circles)
            {
                const float blend = 90;
                var next = Vector2.Distance(p, new(circle[0], circle[1])) - circle[2];
                var h = Math.Clamp(0.5f + 0.5f * (next - d) / blend, 0, 1);
                d = d == float.MaxValue ? next : next + (d - next) * h - blend * h * (1 - h);
            }
            if (d < 200) d += 26 * Noise.Waves(p.X / 130, p.Y / 130, 3, 11);
            if (d < best) (best, level) = (d, lake.Level);
        }
        return best;
    }

    /// <summary>
    /// How much a wall of rock adds to the land before the end of the world, so that nobody drives out of it. It reaches into the
    /// water as far as a truck does.
    /// </summary>
    public float LastWall(Vector2 p)
    {
        const float high = 18, steep = 2.2f, foot = 46, deep = 30;
        var left = MathF.Min(MathF.Min(p.X, p.Y) - Terrain.Origin, plan.Edge - MathF.Max(p.X, p.Y));
        if (left > foot * 1.5f) return 0;
        var into = foot + 14 * Noise.Waves(p.X / 110, p.Y / 110, 2, 12) - left;
        if (into <= 0) return 0;
        return MathF.Min(into * steep, high + 6 * Noise.Waves(p.X / 45, p.Y / 45, 2, 14)) * Math.Clamp((LakeDistance(p, out _) + deep) / 9, 0, 1);
    }

    private float Shore(Vector2 p, float height)
    {
        var d = LakeDistance(p, out var level);
        if (d > 420) return height;
        if (d <= 0) return level - 0.3f - MathF.Min(7, -d * 0.12f);
        var beach = level - 0.3f + d * 0.07f + d * d * 0.0006f;
        return MathF.Max(MathF.Min(height, beach), level + MathF.Min(0.9f, d * 0.07f - 0.3f));
    }

    private float Mountains(Vector2 p)
    {
        var height = 0f;
        foreach (var mountain in land.Mountains)
        {
            var d = float.MaxValue;
            for (var i = 0; i + 1 < mountain.Crest.Length; i++)
            {
                Vector2 a = new(mountain.Crest[i][0], mountain.Crest[i][1]), b = new(mountain.Crest[i + 1][0], mountain.Crest[i + 1][1]);
                d = MathF.Min(d, Vector2.Distance(p, Vector2.Lerp(a, b, Math.Clamp(Vector2.Dot(p - a, b - a) / Vector2.DistanceSquared(a, b), 0, 1))));
            }
            height = MathF.Max(height, mountain.Height * Noise.Step(mountain.Width, mountain.Table ? mountain.Width * 0.35f : 0, d));
        }

        // The world ends in mountains: they begin within its last cells and go on beyond.
        var middle = (plan.Edge + Border) / 2;
        var outwards = MathF.Max(MathF.Abs(p.X - middle), MathF.Abs(p.Y - middle)) - (middle - Border);
        height = MathF.Max(height, land.Rim * (0.75f * Noise.Step(-420, 500, outwards) + 0.6f * Noise.Step(400, 2200, outwards)));
        if (height < 0.05f) return 0;
        if (land.Country == Country.Desert) return Terraced(height * (0.75f + 0.4f * Noise.Ridges(p.X / 480, p.Y / 480, 3, 7)));
        return height * (0.4f + 0.78f * Noise.Ridges(p.X / 620, p.Y / 620, 5, 7) + 0.13f * Noise.Ridges(p.X / 95, p.Y / 95, 3, 8));
    }

    /// <summary>Cliffs between even steps, as old sand and stone lie.</summary>
    private static float Terraced(float height)
    {
        const float step = 34;
        var level = MathF.Floor(height / step);
        return (level + Noise.Step(0.35f, 1, height / step - level)) * step;
    }

    private bool Inside(Vector2 p) => p.X >= Coarse && p.Y >= Coarse && p.X < (count - 3) * Coarse && p.Y < (count - 3) * Coarse;

    private static float Nearest(Vector2[] points, Vector2 p)
    {
        var best = float.MaxValue;
        foreach (var q in points) best = MathF.Min(best, Vector2.DistanceSquared(p, q));
        return MathF.Sqrt(best);
    }

    private float Between(Vector2 p)
    {
        float sum = 0, weights = 0;
        foreach (var anchor in anchors)
        {
            var near = 1 / (Vector2.DistanceSquared(p, new(anchor.X, anchor.Z)) + 1600);
            near *= near;
            sum += anchor.Y * near;
            weights += near;
        }
        return sum / weights;
    }

    /// <summary>Smooth between the points of the coarse grid.</summary>
    private float Sample(float[] grid, Vector2 p)
    {
        float x = p.X / Coarse, z = p.Y / Coarse;
        int ix = (int)x, iz = (int)z;
        float u = x - ix, v = z - iz;
        Span<float> rows = stackalloc float[4];
        for (var j = 0; j < 4; j++)
        {
            var at = (iz + j - 1) * count + ix;
            rows[j] = Cubic(grid[at - 1], grid[at], grid[at + 1], grid[at + 2], u);
        }
        return Cubic(rows[0], rows[1], rows[2], rows[3], v);
    }

    private static float Cubic(float a, float b, float c, float d, float t) =>
        b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
}
