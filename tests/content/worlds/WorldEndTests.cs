/*
 * Floods the terrain grid from the road points over land a truck can cross, and fails once the
 * flood comes within 25 m of the border. Reach marks and stacks a point once, while Steepness and
 * Drowns decide where the flood stops.
 */
using System.Numerics;

namespace Haulvane.Content.Tests.Worlds;

/// <summary>Whether nobody drives out of a world.</summary>
public class WorldEndTests
{
    private const float TooSteep = 0.65f, TooDeep = 2, Last = 25;

    public static TheoryData<string> Worlds => RoadTests.Worlds;

    /// <summary>From all roads over all land that a truck can climb.</summary>
    [Theory, MemberData(nameof(Worlds))]
    public void A_wall_of_rock_or_deep_water_lies_before_the_end(string name)
    {
        var folder = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../../content"));
        var world = World.Of(folder, WorldPlan.LoadAll(folder).First(plan => plan.Name == name));
        var (terrain, side) = (world.Terrain, world.Terrain.Side);
        var reached = new bool[side * side];
        var open = new Stack<(int X, int Z)>();
        for (var z = 0; z < side; z++)
            for (var x = 0; x < side; x++)
                if (terrain.RoadDistanceAt(x, z) < 0) Reach(x, z);
        while (open.TryPop(out var at))
        {
            var (x, z) = at;
            // Also keeps the neighbours below inside the grid, as a point on the border fails here
            // first.
            Assert.True(MathF.Min(Math.Min(x, z), side - 1 - Math.Max(x, z)) * Terrain.Step > Last, $"A truck gets out at {Place(x, z)}");
            // A step down or on the level passes at any steepness; the limit holds for climbing.
            foreach (var (nextX, nextZ) in new[] { (x + 1, z), (x - 1, z), (x, z + 1), (x, z - 1) })
                if ((terrain[nextX, nextZ] <= terrain[x, z] || Steepness(nextX, nextZ) < TooSteep) && !Drowns(nextX, nextZ)) Reach(nextX, nextZ);
        }

        void Reach(int x, int z)
        {
            if (reached[z * side + x]) return;
            reached[z * side + x] = true;
            open.Push((x, z));
        }

        float Steepness(int x, int z)
        {
            var up = terrain.Normal(x, z).Y;
            // Rise over run from the unit normal: an up of 0.8 gives 0.6 / 0.8 = 0.75, too steep.
            return MathF.Sqrt(1 - up * up) / up;
        }

        // The first comparison spares the lake search on land too high to drown in.
        bool Drowns(int x, int z) => terrain[x, z] < world.Relief.HighestLake - TooDeep && world.Relief.LakeDistance(Place(x, z), out var level) < 0 && terrain[x, z] < level - TooDeep;

        static Vector2 Place(int x, int z) => new Vector2(x, z) * Terrain.Step + new Vector2(Terrain.Origin);
    }
}
