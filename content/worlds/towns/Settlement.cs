/*
 * Chooses where houses and parked cars stand, all within the constructor, so the world's lots,
 * squares, towers, roads, terrain and streams must be ready before it. The passes run from squares
 * to streets, country and meadows, and each proposes places to TryPlace, which accepts or refuses
 * them. Accepted ground joins taken and blocks whatever comes later, so the order of the passes
 * decides who gets a contested spot. Random choices come from seeds made of positions, so the same
 * world yields the same houses.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>Sets the houses of a world: around the squares, along the streets, and farms and barns out in the country.</summary>
internal sealed class Settlement
{
    private const float Pavement = 2.3f;

    private readonly World world;
    /// <summary>
    /// Ground that is in use, by houses, cars and what the world set before, and the roofs of
    /// placed houses, which are tested apart.
    /// </summary>
    private readonly List<LevelGround> taken, roofs = [];

    public Settlement(World world)
    {
        this.world = world;
        // Yards, squares and towers claim their ground first, or houses would be set on them.
        taken = [.. world.Lots.Values, .. world.Squares.Select(square => square.Ground), .. world.Towers.Select(tower => tower.Ground)];
        foreach (var square in world.Squares) AroundSquare(square);
        foreach (var crossing in world.Roads.Crossings)
            if (crossing.Place.Zone > 0)
                foreach (var arm in crossing.Arms)
                {
                    Street(crossing, arm, 1);
                    Street(crossing, arm, -1);
                }
        foreach (var line in world.Roads.Lines) Country(line);
        Meadows();
    }

    public List<Building> Buildings { get; } = [];

    /// <summary>Cars beside some of the houses, with their heading.</summary>
    public List<(Vector3 Place, float Heading)> Cars { get; } = [];

    /// <summary>The church closes the main square, houses with shops stand around the rest.</summary>
    private void AroundSquare(Square square)
    {
        var ground = square.Ground;
        var seed = (int)square.Town.X + (square.IsMain ? 0 : 77);
        var toCrossing = Vector2.Normalize(square.Town.Centre - ground.Middle);

        // The two sides that look towards the crossing stay open.
        foreach (var (side, reach, width) in new[]
        {
            (ground.Forward, ground.HalfLength, ground.HalfWidth), (-ground.Forward, ground.HalfLength, ground.HalfWidth),
            (ground.Right, ground.HalfWidth, ground.HalfLength), (-ground.Right, ground.HalfWidth, ground.HalfLength),
        })
        {
            // Above 0.2 a side looks towards the crossing. With the crossing at a corner of the
            // square the four values are about 0.7, 0.7, -0.7 and -0.7, and the last two sides are
            // built up.
            if (Vector2.Dot(side, toCrossing) > 0.2f) continue;
            var along = WorldPlan.Right(side);
            // Only a side turned well away from the crossing qualifies, and only while no church
            // stands within 300 m. If two sides qualify, the second gets its chance when the first
            // had no room.
            var church = square.IsMain && Vector2.Dot(side, toCrossing) < -0.5f && !Buildings.Any(b => b.Kind == world.Style.Church && Vector2.Distance(new(b.Place.X, b.Place.Z), square.Town.Centre) < 300);
            for (var at = -width; at < width - 4;)
            {
                seed++;
                // An inn takes the first place on a side of a lesser square; the condition holds
                // only while at is still at its start.
                var kind = church ? world.Style.Church
                    : !square.IsMain && at < -width + 1 ? world.Style.Inn
                    : Pick(world.Style.Centre, seed, 1);
                var size = Building.SizeOf(kind, seed);
                // Centres the church on its side. The break below then ends the side, whether or
                // not the church found room.
                if (church) at = -size.X / 2;
                var middle = ground.Middle + side * (reach + 0.5f + Building.PorchOf(kind) + size.Y / 2) + along * (at + size.X / 2);
                TryPlace(kind, middle, WorldPlan.Turn(MathF.Atan2(-side.X, -side.Y) * (180 / MathF.PI)), seed, 0.2f);
                // Moves on by the width of the house even if it was refused, which leaves a gap
                // there.
                at += size.X + 1.2f;
                if (church) break;
            }
        }
    }

    private void Street(Crossing crossing, Arm arm, int hand)
    {
        // Differs by arm and hand, so that the two sides of a street don't mirror each other.
        var seed = (int)(arm.Heading * 13 + crossing.Place.X) + hand;
        for (var along = crossing.Throat + 4; along < WorldPlan.StreetLength + 60;)
        {
            // Counts up on failure too: 3 m further on, another kind and size may fit.
            seed++;
            var centre = along < 95;
            var kind = Pick(centre ? world.Style.Centre : world.Style.Outskirts, seed, 2);
            var size = Building.SizeOf(kind, seed);
            // In the centre houses stand 1 to 2 m behind the pavement, further out 4 to 11 m, with
            // the depth of a porch added.
            var setback = Building.PorchOf(kind) + (centre ? 1 + Noise.Chance(seed, 3, 80) : 4 + 7 * Noise.Chance(seed, 3, 80));
            var spot = arm.At(along + size.X / 2);
            var away = spot.Right * hand;
            // From the road's middle to the middle of the house. A half width of 4 m, a setback of
            // 1.5 m and a house 10 m deep give 4 + 2.3 + 1.5 + 5 = 12.8 m.
            var place = new Vector2(spot.Middle.X, spot.Middle.Z) + away * (spot.HalfWidth + Pavement + setback + size.Y / 2);
            if (TryPlace(kind, place, Facing(-away), seed, 1))
            {
                along += size.X + (centre ? 1.5f + 2 * Noise.Chance(seed, 4, 80) : 7 + 12 * Noise.Chance(seed, 4, 80));

                // More houses behind, where a second row has room.
                var back = place + away * (size.Y / 2 + 16 + 10 * Noise.Chance(seed, 5, 80)) + spot.Forward * (6 * Noise.Chance(seed, 6, 80));
                // Pick can't choose from an empty list, so the length is checked first. The house
                // behind is turned by up to 6 degrees either way, and the street goes on whether
                // or not it fits.
                if (world.Style.Behind.Length > 0 && Noise.Chance(seed, 7, 80) < 0.7f)
                    TryPlace(Pick(world.Style.Behind, seed, 8), back, Facing(-away) + 12 * (Noise.Chance(seed, 9, 80) - 0.5f), seed + 5000, 3);
            }
            else along += 3;
        }
    }

    /// <summary>A farm with its barn every few hundred metres, and a chapel now and then.</summary>
    private void Country(RoadLine line)
    {
        if (line.Road.Kind == RoadKind.Town) return;
        for (var along = WorldPlan.StreetLength + 120; along < line.Length - WorldPlan.StreetLength - 80; along += 130)
        {
            var seed = (int)(along + line.Length * 3);
            var chance = Noise.Chance(seed, 1, 81);
            // One draw decides everything: above 0.62 nothing is built, below WaysideShare
            // something stands by the road, and between them comes a farm.
            if (chance > 0.62f || world.Relief.InTunnel(line, along, 60)) continue;
            var spot = line.At(along + 60 * Noise.Chance(seed, 2, 81));
            var away = spot.Right * (Noise.Chance(seed, 3, 81) < 0.5f ? 1 : -1);
            var edge = new Vector2(spot.Middle.X, spot.Middle.Z) + away * spot.HalfWidth;
            if (chance < world.Style.WaysideShare)
            {
                // Stands 11 m from the carriageway. On the right a billboard faces against the
                // road's direction, on the left along it.
                var kind = Pick(world.Style.Wayside, seed, 13);
                // A billboard looks to who comes along.
                TryPlace(kind, edge + away * 11, kind == BuildingKind.Billboard ? Facing(spot.Forward * (away == spot.Right ? -1 : 1)) : Facing(-away), seed, 3);
                continue;
            }
            // The farm lies 24 to 62 m from the carriageway, turned by up to 25 degrees either
            // way. Barn and shed are tried only once it stands, and either may fail alone.
            var place = edge + away * (24 + 38 * Noise.Chance(seed, 4, 81));
            if (!TryPlace(world.Style.Farm, place, Facing(-away) + 50 * (Noise.Chance(seed, 5, 81) - 0.5f), seed, 4)) continue;
            TryPlace(world.Style.Barn, place + away * 6 + spot.Forward * 27, Facing(-away) + 90, seed + 1, 3);
            TryPlace(BuildingKind.Shed, place - spot.Forward * 21, Facing(spot.Forward), seed + 2, 2);
        }
    }

    /// <summary>Lonely barns and huts high up.</summary>
    private void Meadows()
    {
        // A harbour leaves its things everywhere.
        float spacing = world.Land.Country == Content.Country.Quay ? 110 : 190;
        for (var z = Terrain.Origin + 80; z < world.Plan.Edge - 80; z += spacing)
            for (var x = Terrain.Origin + 80; x < world.Plan.Edge - 80; x += spacing)
            {
                var seed = (int)(x * 3 + z * 7);
                // Shifts the point by up to 110 m along both axes, so that the grid doesn't show.
                var p = new Vector2(x, z) + new Vector2(Noise.Chance(seed, 1, 82), Noise.Chance(seed, 2, 82)) * 110;
                // About a third of the points pass the draw. The rest of the test keeps huts 330 m
                // from towns, out of dense wood and 45 m from roads.
                if (Noise.Chance(seed, 3, 82) > 0.34f || world.Landscape.Town(p) < 330 || world.Landscape.Wood(p) > 0.42f || world.Terrain.RoadDistance(p) < 45) continue;
                // The enum needs its qualified name here because this class has a method called
                // Country.
                TryPlace(world.Land.Country == Content.Country.Alpine && world.Terrain.Height(p) > 90 ? BuildingKind.Chalet : Pick(world.Style.Lonely, seed, 5), p, 360 * Noise.Chance(seed, 4, 82), seed, 4);
            }
    }

    /// <summary>
    /// The factor keeps a draw of 1 inside the array: with five kinds it gives 4.9995, hence index
    /// 4. An empty array would throw.
    /// </summary>
    private static BuildingKind Pick(BuildingKind[] kinds, int seed, int salt) => kinds[(int)(Noise.Chance(seed, salt, 80) * 0.9999f * kinds.Length)];

    /// <summary>
    /// Degrees from the map's second axis towards X, brought into form by WorldPlan.Turn.
    /// </summary>
    private static float Facing(Vector2 direction) => WorldPlan.Turn(MathF.Atan2(direction.X, direction.Y) * (180 / MathF.PI));

    /// <summary>
    /// Tests a place and, only if it passes everything, records the house; a refusal changes
    /// nothing. The gap is the distance to keep from other ground, while roofs merely must not
    /// overlap.
    /// </summary>
    private bool TryPlace(BuildingKind kind, Vector2 place, float heading, int seed, float gap)
    {
        var building = new Building(kind, new(place.X, 0, place.Y), heading, seed);
        var ground = building.Ground;
        if (ground.Middle.X < Terrain.Origin + 20 || ground.Middle.Y < Terrain.Origin + 20 || ground.Middle.X > world.Plan.Edge - 20 || ground.Middle.Y > world.Plan.Edge - 20) return false;
        foreach (var other in taken)
            if (ground.Overlaps(other, gap)) return false;
        var roof = building.Roof;
        foreach (var other in roofs)
            if (roof.Overlaps(other)) return false;
        // A stream answers with infinity beyond the given reach, so a finite distance means it
        // runs too close.
        if (!ClearOfRoads(ground) || world.Relief.LakeDistance(place, out _) < 22 || world.Streams.Any(stream => !float.IsInfinity(stream.Distance(place, stream.HalfWidth + 16, out _)))) return false;

        float low = float.MaxValue, high = float.MinValue;
        // Nine points: corners, middles of the edges and the centre. More than 1.9 m between
        // lowest and highest is too steep.
        for (var i = -1; i <= 1; i++)
            for (var j = -1; j <= 1; j++)
            {
                var height = world.Terrain.Height(ground.At(i * ground.HalfLength, j * ground.HalfWidth));
                (low, high) = (MathF.Min(low, height), MathF.Max(high, height));
            }
        if (high - low > 1.9f) return false;
        taken.Add(ground);
        roofs.Add(roof);
        // The floor lies at 60 percent of the rise: ground from 10 to 11.5 m puts the house at
        // 10.9 m.
        Buildings.Add(building with { Place = new(place.X, low + (high - low) * 0.6f, place.Y) });
        // Comes after the house has joined taken, so the car is tested against its own house as
        // well. A car that doesn't fit leaves the house standing.
        if (kind is BuildingKind.Chalet or BuildingKind.Cottage or BuildingKind.Ranch or BuildingKind.Adobe or BuildingKind.Farm && Noise.Chance(seed, 11, 80) < 0.6f) Park(ground, seed);
        return true;
    }

    /// <summary>Beside the house, the front to the street, where the ground is even.</summary>
    private void Park(in LevelGround house, int seed)
    {
        var size = ParkedCars.Size;
        var hand = Noise.Chance(seed, 12, 80) < 0.5f ? 1 : -1;
        var place = house.At(house.HalfLength - 2.4f, hand * (house.HalfWidth + 2.3f));
        // A car's length is its Z, so Z gives the half length and X the half width.
        var ground = new LevelGround(place, house.Forward, size.Z / 2, size.X / 2, 0);
        foreach (var other in taken)
            if (ground.Overlaps(other, 0.4f)) return;
        // Measured 2 m before and behind the car's middle; it rests at their mean, 2 cm up.
        float front = world.Terrain.Height(ground.At(2, 0)), back = world.Terrain.Height(ground.At(-2, 0));
        if (!ClearOfRoads(ground) || MathF.Abs(front - back) > 0.2f) return;
        // Claims the ground so that houses placed later don't cover the car.
        taken.Add(ground);
        Cars.Add((new(place.X, (front + back) / 2 + 0.02f, place.Y), Facing(house.Forward)));
    }

    /// <summary>
    /// Tests 25 points spread over the ground, edges included, for houses and cars alike. A point
    /// must lie 2.6 m outside the carriageway and clear of crossings: 4 m beyond the outer radius
    /// of a round one, 12 m from the centre of others.
    /// </summary>
    private bool ClearOfRoads(in LevelGround ground)
    {
        const float margin = 2.6f;
        for (var i = -2; i <= 2; i++)
            for (var j = -2; j <= 2; j++)
            {
                var p = ground.At(i * ground.HalfLength / 2, j * ground.HalfWidth / 2);
                foreach (var near in world.Roads.Near(p, 16))
                    if (near.Distance < near.Line.At(near.Along).HalfWidth + margin) return false;
                foreach (var crossing in world.Roads.Crossings)
                    if (Vector2.Distance(p, crossing.Place.Centre) < (crossing.IsRound ? crossing.OuterRadius + 4 : 12)) return false;
            }
        return true;
    }
}
