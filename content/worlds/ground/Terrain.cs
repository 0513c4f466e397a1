/*
 * Works out the finished ground height, and the distance to the nearest paved edge, once for every
 * point of a square net, and answers later questions from those two arrays. The constructor fills
 * them row by row through Carved, which starts from the natural relief, pulls it towards roads,
 * level grounds and crossings, cuts the streams in and adds the last wall. Height and RoadDistance
 * blend the four net points around a place by way of Between. Gather fills a further grid in the
 * same layout, so that Between can read that one too.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>The ground of a whole world as one net of heights, with room made for roads, yards, streams and tunnels.</summary>
public sealed class Terrain
{
    public const float Origin = 300, CellSize = 300;
    public const int Quads = 64;
    /// <summary>
    /// 300 / 64 = 4.6875 metres between neighbouring points.
    /// </summary>
    public const float Step = CellSize / Quads;

    /// <summary>Ground under a road or yard lies lower than its surface, out to where no triangle reaches over it any more.</summary>
    private const float Clearance = 1.5f + Step * 1.4143f;
    private const float Drop = 0.32f, TownDrop = 0.16f;
    /// <summary>
    /// Metres the ground may rise or fall for each metre away from a road or yard, and how far away
    /// such a place still matters.
    /// </summary>
    private const float Embankment = 0.55f, Reach = 60;

    private readonly Relief relief;
    private readonly RoadNetwork roads;
    private readonly IReadOnlyList<LevelGround> level;
    private readonly IReadOnlyList<Watercourse> streams;
    private readonly float[] heights, roadDistance;

    public Terrain(WorldPlan plan, Relief relief, RoadNetwork roads, IReadOnlyList<LevelGround> level, IReadOnlyList<Watercourse> streams)
    {
        (this.relief, this.roads, this.level, this.streams) = (relief, roads, level, streams);
        // Rounded, so that a division ending just below a whole number loses no cell. Neighbouring
        // cells share their border points, hence the one extra: 2 cells make 2 * 64 + 1 = 129
        // points a side.
        Cells = (int)MathF.Round((plan.Edge - Origin) / CellSize);
        Side = Cells * Quads + 1;
        heights = new float[Side * Side];
        roadDistance = new float[Side * Side];
        Crew.For(Side, z =>
        {
            for (var x = 0; x < Side; x++)
            {
                var p = new Vector2(Origin + x * Step, Origin + z * Step);
                heights[z * Side + x] = Carved(p, out roadDistance[z * Side + x]);
            }
        });
    }

    /// <summary>Cells along x, as many as along z.</summary>
    public int Cells { get; }

    /// <summary>Heights along x, as many as along z.</summary>
    public int Side { get; }

    public float this[int x, int z] => heights[z * Side + x];

    public float RoadDistanceAt(int x, int z) => roadDistance[z * Side + x];

    public Vector3 Normal(int x, int z)
    {
        // At the border one neighbour is missing and the point itself takes its place; the
        // division by right - left then counts one step instead of two.
        int left = Math.Max(0, x - 1), right = Math.Min(Side - 1, x + 1), near = Math.Max(0, z - 1), ahead = Math.Min(Side - 1, z + 1);
        return Vector3.Normalize(new((this[left, z] - this[right, z]) / ((right - left) * Step), 1, (this[x, near] - this[x, ahead]) / ((ahead - near) * Step)));
    }

    public float Height(Vector2 p) => Between(heights, p);

    /// <summary>Metres to the edge of the nearest road, yard or square; up to 60.</summary>
    public float RoadDistance(Vector2 p) => Between(roadDistance, p);

    /// <summary>Of the slope: 0 flat, 1 at 45 degrees.</summary>
    public float Steepness(Vector2 p)
    {
        var (dx, dz) = (Height(p + new Vector2(Step, 0)) - Height(p - new Vector2(Step, 0)), Height(p + new Vector2(0, Step)) - Height(p - new Vector2(0, Step)));
        return MathF.Sqrt(dx * dx + dz * dz) / (2 * Step);
    }

    /// <summary>Asks once for every point of the net.</summary>
    public float[] Gather(Func<Vector2, float> ask)
    {
        var grid = new float[Side * Side];
        Crew.For(Side, z =>
        {
            for (var x = 0; x < Side; x++) grid[z * Side + x] = ask(new(Origin + x * Step, Origin + z * Step));
        });
        return grid;
    }

    /// <summary>From what was gathered.</summary>
    public float Between(float[] grid, Vector2 p)
    {
        // Places outside the net take the value at its border. The limit stays just under the last
        // point, so that at + 1 and at + Side + 1 still exist: with 129 points, x ends at 127.999
        // and ix at 127.
        float x = Math.Clamp((p.X - Origin) / Step, 0, Side - 1.001f), z = Math.Clamp((p.Y - Origin) / Step, 0, Side - 1.001f);
        int ix = (int)x, iz = (int)z;
        float u = x - ix, v = z - iz;
        var at = iz * Side + ix;
        return (grid[at] * (1 - u) + grid[at + 1] * u) * (1 - v) + (grid[at + Side] * (1 - u) + grid[at + Side + 1] * u) * v;
    }

    /// <summary>
    /// The distance starts at Reach and only shrinks; it is negative on the paved surface itself.
    /// </summary>
    private float Carved(Vector2 p, out float distance)
    {
        var natural = relief.Natural(p);
        distance = Reach;
        var (height, covered) = (natural, float.MaxValue);

        // Farther demands first: the nearest one has the last word.
        List<(float Beyond, float Height, float Slope)> demands = [];
        if (relief.RoadDistance(p) < Reach + 60)
            foreach (var near in roads.Near(p, Reach))
            {
                var spot = near.Line.At(near.Along);
                var tunnel = relief.BeforeTunnel(near.Line, near.Along);
                distance = MathF.Min(distance, near.Distance - spot.HalfWidth);
                // From 0.32 in the open to 0.16 in town; a town share of 0.5 gives 0.24.
                var drop = Drop + (TownDrop - Drop) * near.Line.TownShare(near.Along);
                demands.Add((near.Distance - spot.HalfWidth - Clearance, spot.Middle.Y - drop, tunnel <= 0 ? 4 : Embankment + 1.3f * Noise.Step(50, 15, tunnel)));
            }
        foreach (var ground in level)
        {
            var beyond = ground.Distance(p);
            if (beyond > Reach) continue;
            distance = MathF.Min(distance, beyond);
            demands.Add((beyond - Clearance, ground.Height - TownDrop, Embankment));
        }
        foreach (var crossing in roads.Crossings)
        {
            var beyond = Vector2.Distance(p, crossing.Place.Centre) - (crossing.IsRound ? crossing.OuterRadius + 2 : crossing.Throat);
            if (beyond > Reach) continue;
            distance = MathF.Min(distance, beyond);
            demands.Add((beyond - Clearance, crossing.Place.Height - TownDrop, Embankment));
        }
        demands.Sort((a, b) => b.Beyond.CompareTo(a.Beyond));
        foreach (var (beyond, wanted, slope) in demands)
        {
            // With 100 wanted, 10 metres beyond and a slope of 0.55, the height is held between
            // 94.5 and 105.5. At zero or less nothing is free and the ground takes the wanted
            // height.
            var free = MathF.Max(0, beyond) * slope;
            height = Math.Clamp(height, wanted - free, wanted + free);
            if (beyond <= 0) covered = MathF.Min(covered, wanted);
        }
        // Where several surfaces overlap, the last demand alone could leave the ground above a
        // lower one, so the lowest wanted height wins.
        if (covered < float.MaxValue) height = MathF.Min(height, covered);

        foreach (var stream in streams)
        {
            var d = stream.Distance(p, stream.Reach, out var water);
            if (float.IsInfinity(d)) continue;
            var bed = water - 1.1f + stream.BankAt(d);
            // Only ever lowers: a bank higher than the land leaves the land as it is. Coming after
            // the demands, it cuts through ground shaped for roads too.
            height = MathF.Min(height, bed);
        }
        // Added last, so that neither a road nor a stream can flatten it.
        return height + relief.LastWall(p);
    }
}
