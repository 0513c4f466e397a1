/*
 * Checks the geometry of the world plans in the content folder. The first test turns sites and
 * streets into oriented rectangles, gathers the clashes of the loaded worlds in one list and fails
 * with that whole list. It compares sites with streets, not with each other: overlapping yards
 * make WorldPlan.LoadAll throw, which the second test provokes with a changed plan in a temporary
 * folder. Ground does the rectangle arithmetic.
 */
using System.Numerics;

namespace Haulvane.Content.Tests;

public class WorldPlanTests
{
    private const float RoadlessBorder = 60, FirstCoordinate = 300;

    /// <summary>Houses must not stand in each other or on a street, however the plan is changed.</summary>
    [Fact]
    public void Sites_lie_free_beside_the_streets()
    {
        var clashes = new List<string>();
        foreach (var world in WorldPlan.LoadAll(TableTests.ContentFolder))
        {
            var grounds = world.Sites.Select(site => new Ground($"{site.Kind} {site.Id}", world.Middle(site), world.Heading(site), WorldPlan.SizeOf(site.Kind)))
                .ToList();
            // A street starts at the centre of its place, so its middle lies half a length ahead.
            // Taking 0.1 off the width leaves 0.05 free on each side, so a site that just touches
            // the street is no clash.
            var streets = world.Places.SelectMany(place => world.StreetsOf(place.Name), (place, street) => new Ground(
                $"street from {place.Name} to {street.To.Name}",
                place.Centre + WorldPlan.Forward(street.Heading) * (WorldPlan.StreetLength / 2),
                street.Heading,
                new(WorldPlan.StreetLength, WorldPlan.StreetWidth - 0.1f)));

            foreach (var ground in grounds)
            {
                clashes.AddRange(streets.Where(ground.Overlaps).Select(other => $"{world.Name}: {ground.Name} on {other.Name}"));
                if (ground.Corners().Any(corner => Math.Min(corner.X, corner.Y) < FirstCoordinate || Math.Max(corner.X, corner.Y) > world.Edge))
                    clashes.Add($"{world.Name}: {ground.Name} lies outside of the world");
            }
            // Both coordinates of a place must be at least 300 + 60 = 360, and at least 60 short
            // of the far edge.
            clashes.AddRange(world.Places
                .Where(place => Math.Min(place.X, place.Z) < FirstCoordinate + RoadlessBorder || Math.Max(place.X, place.Z) > world.Edge - RoadlessBorder)
                .Select(place => $"{world.Name}: {place.Name} lies in the border"));
        }
        Assert.Equal("", string.Join("\n", clashes));
    }

    /// <summary>Whoever puts a yard into another reads which, in one line.</summary>
    [Fact]
    public void Two_yards_that_overlap_are_named()
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-worlds-").FullName;
        var worlds = Directory.CreateDirectory(Path.Combine(folder, "tables", "worlds")).FullName;
        var plan = File.ReadAllText(Path.Combine(TableTests.ContentFolder, "tables", "worlds", "switzerland.json"));
        const string market = "\"street\": \"West Border\", \"along\": 115";
        // If the plan's wording changes, the Replace below would do nothing; this stops the test
        // with a clear cause.
        Assert.Contains(market, plan, StringComparison.Ordinal);
        File.WriteAllText(Path.Combine(worlds, "switzerland.json"), plan.Replace(market, "\"street\": \"Seewald\", \"along\": 180", StringComparison.Ordinal));

        var error = Assert.Throws<InvalidDataException>(() => WorldPlan.LoadAll(folder));

        Assert.Equal("switzerland.json: Yard 101 overlaps Yard 102", error.Message);
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Size.X runs along the heading and Size.Y across it.
    /// </summary>
    private sealed record Ground(string Name, Vector2 Middle, float Heading, Vector2 Size)
    {
        public IEnumerable<Vector2> Corners()
        {
            var ahead = WorldPlan.Forward(Heading) * (Size.X / 2);
            var aside = WorldPlan.Right(WorldPlan.Forward(Heading)) * (Size.Y / 2);
            return [Middle + ahead + aside, Middle + ahead - aside, Middle - ahead + aside, Middle - ahead - aside];
        }

        /// <summary>
        /// Two rectangles are apart if a side direction of either one separates them, so both must
        /// be asked; a turned one may be separated only along its own axes.
        /// </summary>
        public bool Overlaps(Ground other) => !Apart(other) && !other.Apart(this);

        private bool Apart(Ground other)
        {
            var forward = WorldPlan.Forward(Heading);
            return Beyond(forward, Size.X / 2) || Beyond(WorldPlan.Right(forward), Size.Y / 2);

            bool Beyond(Vector2 axis, float reach)
            {
                var along = other.Corners().Select(corner => Vector2.Dot(corner - Middle, axis)).ToList();
                // With a reach of 10, corners between 10 and 25 along the axis lie beyond it,
                // corners between 9 and 25 don't. Touching counts as apart.
                return along.Min() >= reach || along.Max() <= -reach;
            }
        }
    }
}
