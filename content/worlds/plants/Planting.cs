/*
 * Chooses the plants of one square cell and where they stand. Of makes a Planting, whose
 * constructor gathers obstacles near the cell, then runs the passes from Avenues to Wild. A pass
 * only proposes a kind, a point and a seed; Plant tests the point and adds it to the shared list,
 * so earlier passes take room and count from later ones. Chance comes from Noise, seeded by
 * position, instead of from a running random generator.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>A tree, bush or rock in its place.</summary>
internal readonly record struct Planted(Plant Plant, Vector3 Place, float Size, int Seed);

/// <summary>Decides what grows in a cell: woods with undergrowth, gardens, orchards, hedges, avenues and lone trees.</summary>
internal sealed class Planting
{
    /// <summary>
    /// Plant refuses everything once the list is this long, so the last pass, Wild, is the first to
    /// go short.
    /// </summary>
    public const int Most = 480;
    private const float Spacing = 12.5f, Orchard = 8.5f, Avenue = 15;

    private readonly World world;
    private readonly Vector2 corner;
    private readonly List<LevelGround> buildings;
    private readonly List<Vector2> poles;
    private readonly List<Planted> planted = [];

    private Planting(World world, Vector2 corner)
    {
        (this.world, this.corner) = (world, corner);
        // Obstacles count up to a full cell size from the middle. The cell's corners lie only
        // about 0.71 of that away, so things just across the border still keep plants off.
        var middle = corner + new Vector2(Terrain.CellSize / 2);
        poles = [.. world.PowerPoles.Select(pole => new Vector2(pole.Foot.X, pole.Foot.Z)).Where(pole => Vector2.Distance(pole, middle) < Terrain.CellSize)];
        foreach (var line in world.Roads.Lines)
            foreach (var along in new[] { WorldPlan.StreetLength + 32, line.Length - WorldPlan.StreetLength - 32 })
                for (var hand = -1; hand <= 1; hand += 2)
                {
                    // Town signs stand there.
                    var sign = line.At(along).Beside(hand * (line.At(along).HalfWidth + 2.4f));
                    poles.Add(new(sign.X, sign.Z));
                }
        // A car becomes ground with a fixed direction and equal extents of 2.4, so its own heading
        // plays no part.
        buildings = [.. world.Buildings.Select(b => b.Ground).Concat(world.Cars.Select(car => new LevelGround(new(car.Place.X, car.Place.Z), Vector2.UnitY, 2.4f, 2.4f, 0))).Concat(world.Lots.Values).Concat(world.Squares.Select(s => s.Ground)).Concat(world.Towers.Select(tower => tower.Ground)).Where(g => g.Distance(middle) < Terrain.CellSize)];
    }

    public static IReadOnlyList<Planted> Of(World world, int cellX, int cellZ)
    {
        var planting = new Planting(world, new Vector2(cellX, cellZ) * Terrain.CellSize + new Vector2(Terrain.Origin));
        planting.Avenues();
        planting.Verges();
        planting.Copses();
        planting.Orchards();
        planting.Wild();
        return planting.planted;
    }

    private bool IsDry => world.Land.Country is Country.Desert or Country.Quay;

    private void Wild()
    {
        // Wherever there is no room for all, those left out are spread over the whole cell.
        var spots = new List<(int X, int Z)>();
        for (var z = 0; z < Terrain.CellSize / Spacing; z++)
            for (var x = 0; x < Terrain.CellSize / Spacing; x++) spots.Add((x, z));
        foreach (var (x, z) in spots.OrderBy(spot => Noise.Hash(spot.X, spot.Z, (int)(corner.X + corner.Y))))
        {
            var seed = (int)Noise.Hash(x + (int)corner.X, z + (int)corner.Y, 90) & 0xffffff;
            // With Chance from 0 to 1 a plant stands between 0.15 and 0.85 of its square.
            // Neighbours in a row thus keep 0.3 * 12.5 = 3.75 apart, and no grid shows.
            var p = corner + new Vector2(x + 0.15f + 0.7f * Noise.Chance(seed, 1, 90), z + 0.15f + 0.7f * Noise.Chance(seed, 2, 90)) * Spacing;
            if (Choose(p, seed) is not { } plant || !Plant(plant, p, seed)) continue;
            var wood = world.Landscape.Wood(p);
            // Undergrowth comes only where the tree itself found room, and in thinner wood. The
            // bush has to pass Plant on its own and may be refused without harm to the tree.
            if (wood is > 0.46f and < 0.75f && Noise.Chance(seed, 3, 90) < 0.45f)
                Plant(Content.Plant.Bush, p + 3.4f * WorldPlan.Forward(360 * Noise.Chance(seed, 4, 90)), seed + 1);
        }
    }

    private Plant? Choose(Vector2 p, int seed)
    {
        // One chance serves all the rules below, so they are not independent. Near a town, what
        // gets past the gardens has a chance of at least 0.34 and can no longer pass the lake's
        // limit of 0.3, but may still pass the stream's 0.4.
        var (wood, chance, style) = (world.Landscape.Wood(p), Noise.Chance(seed, 5, 90), world.Style);
        var height = world.Terrain.Height(p);
        // Denser wood leaves fewer gaps: at 0.6 a chance above 0.8 stays bare, at 1 nothing does.
        // Woods end here either way, while the garden and shore rules fall through when chance
        // fails.
        if (wood > 0.5f) return chance > 0.5f + 0.5f * wood ? null : Pick(Noise.Chance(seed, 9, 90) < Noise.Step(40, 125, height) ? style.HighWoods : style.LowWoods, seed);
        if (world.Landscape.Town(p) < 290 && chance < 0.34f) return Pick(style.Gardens, seed);
        if (IsDry) return chance < style.Openness ? Pick(style.Lone, seed) : null;
        if (world.Relief.LakeDistance(p, out _) < 30 && chance < 0.3f) return Pick(shore, seed);
        // An infinite distance means that the stream is farther off than the limit passed in, here
        // 22 beyond its edge.
        if (world.Streams.Any(stream => !float.IsInfinity(stream.Distance(p, stream.HalfWidth + 22, out _))) && chance < 0.4f) return Pick(shore, seed);

        var field = world.Landscape.FieldAt(p);
        // Farmed fields end here too, so lone trees never stand in a crop. Hedges take the Ids
        // with remainder 0 and orchards those with 1, so no field gets both.
        if (field.Crop != Crop.None) return field.Edge < 4.5f && field.Id % 3 == 0 && chance < 0.8f ? Pick(hedge, seed) : null;
        if (height > 130 || world.Terrain.Steepness(p) > 0.5f) return chance < 0.07f ? Pick(heights, seed) : null;
        return chance < style.Openness + 0.25f * Noise.Step(0.36f, 0.5f, wood) ? Pick(style.Lone, seed) : null;
    }

    /// <summary>
    /// Repeats are weights, as Pick takes each index alike: half of the shore plants are birches.
    /// </summary>
    private static readonly Plant[]
        shore = [Content.Plant.Birch, Content.Plant.Birch, Content.Plant.Broadleaf, Content.Plant.Bush],
        hedge = [Content.Plant.Bush, Content.Plant.Bush, Content.Plant.Broadleaf],
        heights = [Content.Plant.Rock, Content.Plant.Rock, Content.Plant.Larch];

    /// <summary>
    /// The factor keeps a chance of 1 inside the array: with four plants 3.9996 becomes index 3. An
    /// empty array would throw, so each list of a style needs at least one plant.
    /// </summary>
    private static Plant Pick(Plant[] plants, int seed) => plants[(int)(Noise.Chance(seed, 6, 90) * 0.9999f * plants.Length)];

    /// <summary>Fruit trees in rows on some pastures near the villages.</summary>
    private void Orchards()
    {
        if (IsDry) return;
        for (var z = Orchard / 2; z < Terrain.CellSize; z += Orchard)
            for (var x = Orchard / 2; x < Terrain.CellSize; x += Orchard)
            {
                var p = corner + new Vector2(x, z);
                if (world.Landscape.Town(p) > 560) continue;
                var field = world.Landscape.FieldAt(p);
                if (field.Crop == Crop.Pasture && field.Id % 3 == 1 && field.Edge > 4) Plant(Content.Plant.FruitTree, p, (int)(x * 31 + z * 17));
            }
    }

    /// <summary>Trees on both sides of some stretches of road.</summary>
    private void Avenues()
    {
        if (IsDry) return;
        // Each cell walks all roads and leaves it to Plant to drop what lies outside.
        foreach (var line in world.Roads.Lines)
        {
            if (line.Road.Kind is RoadKind.Pass or RoadKind.Town) continue;
            for (var along = WorldPlan.StreetLength + 70; along < line.Length - WorldPlan.StreetLength - 70; along += Avenue)
            {
                // The noise changes slowly along the road, so whole stretches are planted or bare.
                // It is asked before the sides are split, which keeps both rows together.
                if (Noise.Smooth(along / 330, line.Length / 7, 92) < 0.48f - world.Style.AvenueShare) continue;
                var spot = line.At(along);
                for (var hand = -1; hand <= 1; hand += 2)
                {
                    var p = spot.Beside(hand * (spot.HalfWidth + 5.6f));
                    // The length of the line picks the kind, so one road keeps one kind of tree
                    // throughout.
                    Plant(world.Style.Avenues[(int)line.Length % world.Style.Avenues.Length], new(p.X, p.Z), (int)along * 2 + hand);
                }
            }
        }
    }

    /// <summary>Low brush in patches along desert roads, where their rain runs off.</summary>
    private void Verges()
    {
        if (world.Land.Country != Country.Desert) return;
        const float step = 2.6f, far = 19;
        foreach (var line in world.Roads.Lines)
            for (var along = WorldPlan.StreetLength + 40; along < line.Length - WorldPlan.StreetLength - 40; along += step)
                for (var hand = -1; hand <= 1; hand += 2)
                {
                    var seed = (int)(along * 4 + line.Length * 7) * 2 + hand;
                    // The shift by hand gives each side of the road its own patches; the second
                    // test then thins them by about a quarter.
                    if (Noise.Smooth(along / 70, line.Length / 7 + hand * 3.4f, 93) < -0.02f || Noise.Chance(seed, 1, 93) < 0.25f) continue;
                    var spot = line.At(along + step * Noise.Chance(seed, 2, 93));
                    // Squaring draws the brush towards the road: a chance of 0.5 adds 4.75 of the
                    // 19, not 9.5.
                    var p = spot.Beside(hand * (spot.HalfWidth + 4.2f + far * MathF.Pow(Noise.Chance(seed, 3, 93), 2)));
                    Plant(Noise.Chance(seed, 4, 93) < 0.9f ? Content.Plant.Sage : Content.Plant.PricklyPear, new(p.X, p.Z), seed & 0xffffff);
                }
    }

    /// <summary>Small groups of trees along alpine roads, on meadows only: between them one sees far.</summary>
    private void Copses()
    {
        if (world.Land.Country != Country.Alpine) return;
        const float step = 62;
        foreach (var line in world.Roads.Lines)
            for (var along = WorldPlan.StreetLength + 60; along < line.Length - WorldPlan.StreetLength - 60; along += step)
                for (var hand = -1; hand <= 1; hand += 2)
                {
                    var seed = (int)(along * 4 + line.Length * 7) * 2 + hand;
                    if (Noise.Chance(seed, 1, 94) < 0.5f) continue;
                    var spot = line.At(along + step * Noise.Chance(seed, 2, 94));
                    var middle = spot.Beside(hand * (spot.HalfWidth + 12 + 12 * Noise.Chance(seed, 3, 94)));
                    var trees = 2 + (int)(5 * Noise.Chance(seed, 4, 94));
                    for (var i = 0; i < trees; i++)
                    {
                        var p = new Vector2(middle.X, middle.Z) + WorldPlan.Forward(360 * Noise.Chance(seed, i, 95)) * (8 * Noise.Chance(seed, i, 96));
                        // The field is looked up for each tree, since a group can reach over a
                        // border into a crop. The first two trees come from the high woods, the
                        // rest from the low.
                        if (world.Landscape.FieldAt(p).Crop is Crop.None or Crop.Pasture or Crop.Hay) Plant(Pick(i > 1 ? world.Style.LowWoods : world.Style.HighWoods, seed + i * 7), p, (seed + i) & 0xffffff);
                    }
                }
    }

    private bool Plant(Plant plant, Vector2 p, int seed)
    {
        // The lower borders belong to the cell and the upper ones do not, so a point on a shared
        // border is planted by one cell only.
        if (planted.Count >= Most || p.X < corner.X || p.Y < corner.Y || p.X >= corner.X + Terrain.CellSize || p.Y >= corner.Y + Terrain.CellSize) return false;
        var size = 0.75f + 0.5f * Noise.Chance(seed, 7, 90);
        var radius = PlantShapes.Radius(plant) * size;
        var roof = world.Relief.OnTunnel(p);
        // A tunnel roof lifts only the road test, as && binds tighter than ||; the lake test holds
        // there too.
        if (!roof && world.Terrain.RoadDistance(p) < 2.8f + radius * 0.8f || world.Relief.LakeDistance(p, out _) < 1.5f) return false;
        foreach (var building in buildings)
            if (building.Distance(p) < radius + 0.7f) return false;
        foreach (var pole in poles)
            if (Vector2.Distance(pole, p) < radius + 1.5f) return false;
        foreach (var stream in world.Streams)
            if (!float.IsInfinity(stream.Distance(p, stream.HalfWidth + 2, out _))) return false;
        // Only the newcomer's radius counts, so a small bush may stand closer to a big tree than
        // the tree could come to the bush.
        foreach (var other in planted)
            if (Vector2.DistanceSquared(new(other.Place.X, other.Place.Z), p) < radius * radius) return false;
        // Over a tunnel the natural ground is used as the height. The foot sinks 0.05 so that it
        // does not hover.
        planted.Add(new(plant, new(p.X, (roof ? world.Relief.Natural(p) : world.Terrain.Height(p)) - 0.05f, p.Y), size, seed));
        return true;
    }
}
