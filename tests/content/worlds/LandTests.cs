/*
 * Tests the generated land: the triangle net of the ground, the horizon, and the houses, trees,
 * sounds and truck lanes placed on it. Most tests share one static world built from the first
 * plan, while those on ground over roads, on the horizon and on the motel build worlds of their
 * own. The net tests work on whole grid corners, the others on world coordinates, with
 * Terrain.Origin and Terrain.CellSize leading from one to the other. Tests that make scene objects
 * open a Workbench first.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Content.Tests.Worlds;

/// <summary>Whether the land of world 1 holds together: nothing floats, nothing stands in the way, no gap between cells.</summary>
public class LandTests
{
    private static string ContentFolder => Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../../content"));
    private static readonly World world = World.Of(ContentFolder, WorldPlan.LoadAll(ContentFolder).First());

    [Fact]
    public void Neighbouring_cells_share_the_corners_of_their_border()
    {
        foreach (var detail in Detail.All)
        {
            var net = world.Net(detail);
            for (var z = 0; z < world.Terrain.Cells; z++)
                for (var x = 0; x + 1 < world.Terrain.Cells; x++)
                    foreach (var afar in new[] { false, true })
                    {
                        var border = (x + 1) * Terrain.Quads;
                        // The first cell is always the near version and its neighbour is tried
                        // near and afar, since a corner that only one side has would open a crack
                        // where the two versions meet.
                        Assert.Equal(On(net.Cell(x, z), p => p.X == border), On(net.Cell(x + 1, z, afar), p => p.X == border));
                        // Turned by a quarter, for the borders that run the other way.
                        Assert.Equal(On(net.Cell(z, x), p => p.Z == border), On(net.Cell(z, x + 1, afar), p => p.Z == border));
                    }
        }

        // A corner occurs once per triangle that uses it, and the order depends on the cell, so
        // both lists are reduced to distinct, sorted corners before they are compared.
        static (int, int)[] On(List<(int X, int Z)> corners, Func<(int X, int Z), bool> border) => [.. corners.Where(border).Distinct().Order()];
    }

    [Fact]
    public void The_ground_of_a_cell_has_no_hole_and_no_fold()
    {
        foreach (var (x, z) in new[] { (3, 2), (9, 9), (5, 5) })
            foreach (var afar in new[] { false, true })
            {
                var corners = world.Net(Detail.High).Cell(x, z, afar);
                var area = 0f;
                for (var i = 0; i < corners.Count; i += 3)
                {
                    var (a, b, c) = (corners[i], corners[i + 1], corners[i + 2]);
                    // Twice the signed area, positive if the triangle faces up: (0, 0), (0, 1),
                    // (1, 0) gives 1, so an area of 0.5. Swapping two corners turns the sign.
                    var twice = (b.Z - a.Z) * (c.X - a.X) - (b.X - a.X) * (c.Z - a.Z);
                    Assert.True(twice > 0, "A triangle looks down");
                    area += twice / 2f;
                }
                // With no triangle turned over, a hole makes the sum too small and an overlap too
                // large. The areas are multiples of a half, which a float holds exactly at this
                // size, so no tolerance is needed.
                Assert.Equal(Terrain.Quads * Terrain.Quads, area);
            }
    }

    [Fact]
    public void No_quality_draws_ground_over_a_road_or_yard()
    {
        // Of a road's surface above the ground beneath it, where that is least.
        const float least = 0.16f;
        List<string> faults = [];
        foreach (var place in WorldPlan.LoadAll(ContentFolder).Select(plan => World.Of(ContentFolder, plan)))
            foreach (var detail in Detail.All)
            {
                var (terrain, net, hidden) = (place.Terrain, place.Net(detail), 0);
                for (var z = 0; z < terrain.Cells; z++)
                    for (var x = 0; x < terrain.Cells; x++)
                    {
                        var corners = net.Cell(x, z);
                        // Only the near version of each cell is tested. A grid point on an edge
                        // shared by two triangles may count twice, which does no harm because only
                        // zero passes.
                        for (var i = 0; i < corners.Count; i += 3) hidden += Over(terrain, corners[i], corners[i + 1], corners[i + 2]);
                    }
                if (hidden > 0) faults.Add($"{place.Plan.Name} {detail.Name}: ground over {hidden} places");
            }
        Assert.Empty(faults);

        // Counts the grid points on a road or yard where the flat triangle a, b, c rises more than
        // the margin above the terrain's own height. Coarse nets skip grid points, so a triangle
        // can cut across a dip that the full grid follows.
        static int Over(Terrain terrain, (int X, int Z) a, (int X, int Z) b, (int X, int Z) c)
        {
            var found = 0;
            float twice = (b.X - a.X) * (c.Z - a.Z) - (c.X - a.X) * (b.Z - a.Z);
            for (var z = Math.Min(a.Z, Math.Min(b.Z, c.Z)); z <= Math.Max(a.Z, Math.Max(b.Z, c.Z)); z++)
                for (var x = Math.Min(a.X, Math.Min(b.X, c.X)); x <= Math.Max(a.X, Math.Max(b.X, c.X)); x++)
                {
                    // toB and toC are the weights of b and c, and a takes the rest. For corners
                    // (0, 0), (4, 0), (0, 4) the point (1, 1) gets 0.25 each, leaving 0.5 for a.
                    // Dividing by the signed area makes the winding irrelevant.
                    var toB = ((x - a.X) * (c.Z - a.Z) - (c.X - a.X) * (z - a.Z)) / twice;
                    var toC = ((b.X - a.X) * (z - a.Z) - (x - a.X) * (b.Z - a.Z)) / twice;
                    // Weights below 0, or adding up to more than 1, mean a point of the bounding
                    // box outside the triangle.
                    if (toB < 0 || toC < 0 || toB + toC > 1 || terrain.RoadDistanceAt(x, z) > 0) continue;
                    var drawn = terrain[a.X, a.Z] * (1 - toB - toC) + terrain[b.X, b.Z] * toB + terrain[c.X, c.Z] * toC;
                    if (drawn > terrain[x, z] + least) found++;
                }
            return found;
        }
    }

    [Fact]
    public void The_land_from_afar_lies_below_the_ground()
    {
        const int steps = 16;
        using var bench = new Workbench();
        foreach (var place in WorldPlan.LoadAll(ContentFolder).Select(plan => World.Of(ContentFolder, plan)))
            foreach (var land in place.MakeHorizon().AllInChildren<MeshRenderer>().Where(part => part.Object.Name.StartsWith("Land")))
            {
                var (corners, indices) = (land.Mesh!.Vertices, land.Mesh.Indices);
                for (var i = 0; i < indices.Count; i += 3)
                {
                    Vector3 a = corners[indices[i]].Position, b = corners[indices[i + 1]].Position, c = corners[indices[i + 2]].Position;
                    // A triangle that reaches past the plan's edge with any corner is left out as
                    // a whole.
                    if (!IsInside(a) || !IsInside(b) || !IsInside(c)) continue;
                    for (var u = 0; u <= steps; u++)
                        for (var v = 0; u + v <= steps; v++)
                        {
                            // Walks an even grid over the triangle, edges included: 16 steps give
                            // 153 points. Testing the corners alone would miss ground that dips
                            // between them.
                            var p = a + (b - a) * u / steps + (c - a) * v / steps;
                            var flat = new Vector2(p.X, p.Z);
                            // Even equal height counts as covering. Points with a negative lake
                            // distance are exempt.
                            if (p.Y >= place.Terrain.Height(flat) && place.Relief.LakeDistance(flat, out _) >= 0) Assert.Fail($"{place.Plan.Name}: it covers the ground at {flat}");
                        }
                }

                bool IsInside(Vector3 p) => MathF.Min(p.X, p.Z) >= Terrain.Origin && MathF.Max(p.X, p.Z) <= place.Plan.Edge;
            }
    }

    [Fact]
    public void Houses_stand_on_the_ground()
    {
        const float foundation = 1.6f;
        // Guards against an empty or runaway list; with no buildings the loop below would pass
        // without testing anything.
        Assert.InRange(world.Buildings.Count, 300, 2000);
        foreach (var building in world.Buildings)
        {
            var ground = building.Ground;
            foreach (var (ahead, right) in new[] { (-1, -1), (-1, 1), (1, -1), (1, 1) })
            {
                var height = world.Terrain.Height(ground.At(ahead * ground.HalfLength, right * ground.HalfWidth));
                // Checked at all four corners, because a slope may suit one side and not the
                // other. For a house placed at height 10 the ground must lie between 8.4 and 11.2.
                Assert.True(height > building.Place.Y - foundation && height < building.Place.Y + 1.2f, $"{building.Kind} at {building.Place} stands in the air or in the ground");
            }
        }
    }

    /// <summary>It stands far before its house, beside the road.</summary>
    [Fact]
    public void The_sign_of_a_motel_stops_trucks_and_the_camera_where_it_is_seen()
    {
        using var bench = new Workbench();
        var arizona = World.Of(ContentFolder, WorldPlan.LoadAll(ContentFolder).First(plan => plan.Name == "Arizona"));
        var motel = arizona.Buildings.First(building => building.Kind == BuildingKind.Motel);
        // Only the cell that holds the motel's own place is built, so the sign's colliders must
        // belong to that cell although the sign stands away from the house.
        var bodies = arizona.MakeCell((int)((motel.Place.X - Terrain.Origin) / Terrain.CellSize), (int)((motel.Place.Z - Terrain.Origin) / Terrain.CellSize), "Low").AllInChildren<BoxCollider>(true).ToArray();
        var seen = new MeshBuilder();
        // Draws the motel again with the same kind and seed to learn where its sign is. The
        // vertices are relative to the house, and those above 5 are taken as the sign.
        arizona.Style.Houses.DrawHere(seen, new MeshBuilder(), motel.Kind, motel.Seed);
        var sign = seen.Build("Motel").Vertices.Select(vertex => vertex.Position).Where(p => p.Y > 5).ToArray();
        float left = sign.Min(p => p.X), right = sign.Max(p => p.X), z = (sign.Min(p => p.Z) + sign.Max(p => p.Z)) / 2;
        // Low down, the middle of the sign must be solid on the default layer. At height 7 both
        // ends, 0.2 inside the edge, must be solid on the view layer.
        Assert.True(IsSolid((left + right) / 2, 1, Layers.Default));
        foreach (var x in new[] { left + 0.2f, right - 0.2f }) Assert.True(IsSolid(x, 7, GameLayers.View));

        bool IsSolid(float x, float y, int layer)
        {
            // Turns the point by the house's heading and moves it to its place, since the
            // colliders are in world coordinates.
            var p = motel.Place + Vector3.Transform(new(x, y, z), Turn.FromEuler(0, motel.Heading, 0));
            // The point is taken into the box's own space, so turned boxes work too; it is inside
            // if it is less than half the size from the centre on each axis.
            return bodies.Any(box => box.Object.Layer == layer && Vector3.Abs(box.Transform.ToLocalPoint(p) - box.Center) is var off && off.X < box.Size.X / 2 && off.Y < box.Size.Y / 2 && off.Z < box.Size.Z / 2);
        }
    }

    [Fact]
    public void No_tree_stands_on_a_road_or_in_a_house()
    {
        for (var z = 0; z < world.Terrain.Cells; z++)
            for (var x = 0; x < world.Terrain.Cells; x++)
            {
                var planted = world.Plants(x, z);
                Assert.InRange(planted.Count, 0, Planting.Most);
                foreach (var tree in planted)
                {
                    var p = new Vector2(tree.Place.X, tree.Place.Z);
                    // A road in a tunnel runs below the surface, so trees may stand above it.
                    if (world.Relief.OnTunnel(p)) continue;
                    // Distance is measured from the road's middle line, and the width is taken at
                    // the nearest point along it: a half-width of 4 keeps trees 5.6 away.
                    Assert.DoesNotContain(world.Roads.Near(p, 12), near => near.Distance < near.Line.At(near.Along).HalfWidth + 1.6f);
                    Assert.DoesNotContain(world.Buildings, building => building.Ground.Distance(p) < 0.5f);
                }
            }
    }

    [Fact]
    public void The_lake_is_heard_all_along_its_shore_road()
    {
        using var bench = new Workbench();
        var land = new SceneObject("Land");
        new Ambience(world, land, default, _ => true).Make();
        var shores = land.AllInChildren<AudioEnvironment>(true).Where(place => place.SoundBank == "AmbienceLake").ToArray();
        var spots = world.Roads.Lines.SelectMany(line => line.Points).Where(p => world.Relief.LakeDistance(p, out _) < 70).ToArray();
        // Assert.All passes on an empty list, so there must be road points near the lake to begin
        // with.
        Assert.NotEmpty(spots);
        // Each such point, raised to ground height, must lie within the radius of at least one
        // lake sound.
        Assert.All(spots, p => Assert.Contains(shores, shore => Vector3.Distance(shore.Transform.Position, new(p.X, world.GroundHeight(p), p.Y)) < shore.Get<SphereCollider>()!.Radius));
    }

    [Fact]
    public void Trucks_have_room_where_the_tables_put_them()
    {
        using var bench = new Workbench();
        foreach (var (site, lot) in world.Lots)
        {
            using var plot = new Plot(new Group("Test"), lot, site.Id, world.Style);
            if (site.Kind == SiteKind.Yard) YardShapes.Draw(plot, world.Land.Yards.GetValueOrDefault(site.Id));
            else StationShapes.Draw(plot, site.Kind);

            // A yard's truck stands in its aisle with the trailer behind; elsewhere it drives through along the street.
            var (x, from, to) = site.Kind == SiteKind.Yard ? (14f, -26f, 16f) : (4f, -lot.HalfLength, lot.HalfLength);
            // Sideways, x counts from the lot's left edge, hence the half-width taken off. In a
            // yard the lane from -26 to 16 gives a rectangle centred at -5 with a half-length of
            // 21; 1.7 is half its width.
            var truck = new LevelGround(lot.At((from + to) / 2, x - lot.HalfWidth), lot.Forward, (to - from) / 2, 1.7f, 0);
            // Solids are treated as aligned with the lot, their Z size along its forward direction
            // and their X size across.
            Assert.DoesNotContain(plot.Solids, solid => new LevelGround(new(solid.Foot.X, solid.Foot.Z), lot.Forward, solid.Size.Z / 2, solid.Size.X / 2, 0).Overlaps(truck));
        }
    }
}
