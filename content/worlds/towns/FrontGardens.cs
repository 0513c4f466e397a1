/*
 * Plants flower beds before houses near a road, and encloses the front of some with a hedge or
 * fence. Draw picks the houses, sets two beds, and asks HasCar and Depth whether a border fits
 * before it calls Border. Points come from On, which measures from the front wall and takes its
 * height from the terrain. Choices of colour and kind come from the building's seed, so a house
 * looks the same whenever it is drawn.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Between a house and its street: flowers along the wall, and where there is room a hedge or a fence with a gate.</summary>
internal sealed class FrontGardens(World world, Group things)
{
    private const float Narrowest = 3.2f, Widest = 14, Pavement = 2.7f, Gate = 1.5f, FromRoad = 25;

    private static readonly Rgba leaf = Rgba.Hex("55762F"), white = Rgba.Hex("E4E0D6"), wood = Rgba.Hex("8A6442");
    private static readonly Rgba[] blossoms = [Rgba.Hex("D8443C"), Rgba.Hex("E9B43A"), Rgba.Hex("E58AA8"), Rgba.Hex("F1EDE2"), Rgba.Hex("8F6BB8")];

    public void Draw(Building building)
    {
        if (world.Land.Country is Country.Desert or Country.Quay || building.Kind is not (BuildingKind.Chalet or BuildingKind.Cottage or BuildingKind.TownHouse or BuildingKind.Farm)) return;
        var ground = building.Ground;
        if (world.Terrain.RoadDistance(ground.Middle) > FromRoad) return;
        // The beds leave the middle free for the door: with a half width of 5 m they reach from
        // about 1.7 to 4.5 m on either hand.
        for (var hand = -1; hand <= 1; hand += 2) Bed(building, hand * ground.HalfWidth * 0.62f, ground.HalfWidth * 0.55f);
        // Farms and town houses get beds only. The border stands half a metre short of the
        // pavement.
        if (building.Kind is BuildingKind.Chalet or BuildingKind.Cottage && !HasCar(ground) && Depth(ground) is { } depth) Border(building, depth - 0.5f, ground.HalfWidth + 1);
    }

    /// <summary>
    /// Looks at the cars of the whole world, so a neighbour's car within 7 m also prevents a
    /// border.
    /// </summary>
    private bool HasCar(LevelGround house) => world.Cars.Any(car => house.Distance(new(car.Place.X, car.Place.Z)) < 7);

    /// <summary>From the front of the house to the pavement.</summary>
    private float? Depth(in LevelGround house)
    {
        // Walks straight ahead from the front wall in steps of 0.4 m. With the pavement 5 m away
        // it returns about 5.2. A hit on the first step means too little room, and no hit before
        // 14 m means no street in front; both give null.
        for (var d = Narrowest; d < Widest; d += 0.4f)
            if (world.Terrain.RoadDistance(house.At(house.HalfLength + d, 0)) < Pavement) return d > Narrowest ? d : null;
        return null;
    }

    private Vector3 On(in LevelGround house, float ahead, float right)
    {
        var p = house.At(house.HalfLength + ahead, right);
        return new(p.X, world.Terrain.Height(p), p.Y);
    }

    private void Bed(Building building, float middle, float length)
    {
        var ground = building.Ground;
        var b = things.Near(Surface.Solid, 500);
        var foot = On(ground, 0.42f, middle);
        // Within this scope coordinates are relative to the foot of the bed and turned with the
        // house.
        using (b.At(foot, building.Heading))
        {
            b.Box(new(0, 0.1f, 0), new(length, 0.4f, 0.55f), leaf * 0.85f);
            var count = (int)(length / 0.42f);
            for (var i = 0; i < count; i++)
            {
                // Centres the row on the bed and staggers the flowers to both sides; below, i / 3
                // gives three in a row the same colour.
                var p = new Vector3((i + 0.5f - count / 2f) * 0.42f, 0.26f, 0.12f * (i % 2 == 0 ? 1 : -1));
                b.Cylinder(p, p + new Vector3(0, 0.2f, 0), 0.18f, 0.03f, 4, blossoms[(building.Seed + i / 3) % blossoms.Length], caps: false);
            }
        }
    }

    /// <summary>Along the pavement on both sides of the gate, and back to the house at its ends.</summary>
    private void Border(Building building, float depth, float half)
    {
        var ground = building.Ground;
        // Seed 10 gives a hedge, 12 a white fence and 13 a wooden one.
        var isHedge = building.Seed % 5 < 2;
        for (var hand = -1; hand <= 1; hand += 2)
        {
            Vector3 gate = On(ground, depth, hand * Gate), corner = On(ground, depth, hand * half), back = On(ground, 0.6f, hand * half);
            foreach (var (from, to) in new[] { (gate, corner), (corner, back) })
                if (isHedge) Hedge(from, to);
                else Fence(from, to, building.Seed % 2 == 0 ? white : wood);
        }
    }

    private void Hedge(Vector3 from, Vector3 to)
    {
        var b = things.Near(Surface.Solid, 60);
        // The same box goes into the visible mesh and into things.Brush. It stays level at the
        // mean height of its ends, with 0.2 m below ground against gaps on a slope, and is 0.5 m
        // longer than the stretch so that corners close.
        foreach (var shape in new[] { b, things.Brush })
            using (shape.At((from + to) / 2, Heading(from, to))) shape.Box(new(0, 0.4f, 0), new(0.6f, 1.2f, Vector3.Distance(from, to) + 0.5f), leaf * 0.9f);
    }

    private void Fence(Vector3 from, Vector3 to, Rgba paint)
    {
        things.Wall(from, to);
        const float step = 1.7f;
        var b = things.Near(Surface.Solid, 700);
        var length = Vector3.Distance(from, to);
        // Rounded up, so that posts stand at most 1.7 m apart: 6 m gives four gaps of 1.5 m and
        // five posts. Posts and rails climb evenly from one end to the other.
        var gaps = (int)MathF.Ceiling(length / step);
        using (b.At(from, Heading(from, to)))
        {
            for (var i = 0; i <= gaps; i++) b.Box(new(0, 0.35f + (to.Y - from.Y) * i / gaps, length * i / gaps), new(0.11f, 1.2f, 0.11f), paint);
            foreach (var up in new[] { 0.34f, 0.72f })
            {
                Vector3 near = new(0, up, 0), far = new(0, up + to.Y - from.Y, length), half = new(0, 0.08f, 0);
                // A rail has no thickness: two faces back to back, and a strip 4 cm wide on top.
                for (var side = -1; side <= 1; side += 2) b.Quad(near - half, far - half, far + half, near + half, paint * 0.94f, new(side, 0, 0));
                b.Quad(near + half - Vector3.UnitX * 0.02f, far + half - Vector3.UnitX * 0.02f, far + half + Vector3.UnitX * 0.02f, near + half + Vector3.UnitX * 0.02f, paint, Vector3.UnitY);
            }
        }
    }

    /// <summary>
    /// Degrees from the Z axis towards X, because the boxes and rails are stretched along their own
    /// Z.
    /// </summary>
    private static float Heading(Vector3 from, Vector3 to) => MathF.Atan2(to.X - from.X, to.Z - from.Z) * (180 / MathF.PI);
}
