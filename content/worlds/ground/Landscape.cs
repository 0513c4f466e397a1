/*
 * Decides from a place alone how thick the wood is and which field, if any, lies there. The
 * constructor stores the wood on the terrain's grid, and Wood reads between those values. FieldAt
 * finds the region around a point, turns the point into that region's own axes, cuts strips and
 * pieces there, and picks a crop for the whole piece. IsFarmland asks Wood, so the grid must be
 * filled before any field is looked up.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>
/// None comes first so that a default Field means that nothing is grown.
/// </summary>
public enum Crop { None, Pasture, Hay, Wheat, Rape, Ploughed, Rows, Vines, Lavender }

/// <summary>A piece of farmland: what grows there, how far its nearest edge is, and the distance across its furrows.</summary>
public readonly record struct Field(Crop Crop, float Edge, float Across, uint Id, int Region);

/// <summary>Land whose fields all lie the same way: x runs across their furrows, y along them.</summary>
public readonly record struct FieldRegion(Vector2 Home, float Angle, int Seed)
{
    public Vector2 ToField(Vector2 p) => Vector2.Transform(p - Home, Matrix3x2.CreateRotation(Angle));

    /// <summary>
    /// Undoes ToField in reverse order: turn back first, then add the home.
    /// </summary>
    public Vector2 ToWorld(Vector2 p) => Home + Vector2.Transform(p, Matrix3x2.CreateRotation(-Angle));
}

/// <summary>What the land is used for: woods, farmland, open meadow.</summary>
public sealed class Landscape
{
    public const float HighestField = 105;
    private const float Region = 620;

    /// <summary>Width of a field.</summary>
    public const float Strip = 74;

    /// <summary>
    /// The last piece looked up on this thread, since neighbouring points mostly ask for the same
    /// one. The owner is part of the key because several landscapes can share a thread. Edge and
    /// Across differ from point to point and are not kept.
    /// </summary>
    [ThreadStatic] private static ((int, int, int) Piece, Landscape? Owner, Crop Crop) lastField;

    private readonly WorldPlan plan;
    private readonly LandPlan land;
    private readonly Terrain terrain;
    private readonly Relief relief;
    private readonly float[] wood;

    public Landscape(WorldPlan plan, LandPlan land, Terrain terrain, Relief relief)
    {
        (this.plan, this.land, this.terrain, this.relief) = (plan, land, terrain, relief);
        // WoodAt reads the fields set above, so this has to come last.
        wood = terrain.Gather(p => WoodAt(p, terrain.Height(p), terrain.Steepness(p)));
    }

    /// <summary>Above 0.5 there are trees; near 1 it is deep wood.</summary>
    public float Wood(Vector2 p) => terrain.Between(wood, p);

    /// <summary>The same by the natural land alone, which goes on beyond the border.</summary>
    public float NaturalWood(Vector2 p)
    {
        const float reach = 20;
        var height = relief.Natural(p);
        return WoodAt(p, height, new Vector2(relief.Natural(p + new Vector2(reach, 0)) - height, relief.Natural(p + new Vector2(0, reach)) - height).Length() / reach);
    }

    /// <summary>
    /// Adds up what favours trees and what hinders them, and clamps only at the end, so a strong
    /// wood can outweigh a small loss.
    /// </summary>
    private float WoodAt(Vector2 p, float height, float steep)
    {
        var density = (land.Country switch { Country.Desert => -0.25f + 0.75f * Noise.Step(150, 240, height), Country.Quay => 0.1f, Country.Farmland => 0.32f, _ => 0.40f }) + 0.42f * Noise.Waves(p.X / 380, p.Y / 380, 3, 21);
        // The limits are given backwards, so the share falls with distance: for a radius of 100 it
        // is full up to 60, half at 80 and nothing from 100 on.
        foreach (var wood in land.Woods)
            density += 0.5f * Noise.Step(wood[2], wood[2] * 0.6f, Vector2.Distance(p, new(wood[0], wood[1])));

        // Slopes are left to the trees, and so is what lies high up, until it is too high for them.
        if (land.Country != Country.Desert) density += 0.32f * Noise.Step(0.16f, 0.42f, steep) + 0.1f * Noise.Step(70, 130, height);
        density -= Noise.Step(Treeline - 45, Treeline, height + 25 * Noise.Smooth(p.X / 60, p.Y / 60, 22)) + 0.8f * Noise.Step(0.85f, 1.15f, steep);
        density -= 0.6f * Noise.Step(420, 240, Town(p)) + 0.35f * Noise.Step(14, 4, terrain.RoadDistance(p));
        density -= Noise.Step(26, 6, relief.LakeDistance(p, out _)) * 0.6f;
        return Math.Clamp(density, 0, 1);
    }

    public float Treeline => land.Country == Country.Alpine ? 235 : 400;

    public Field FieldAt(Vector2 p)
    {
        if (land.Country is Country.Quay or Country.Desert) return default;
        var region = RegionOf(p);
        var (seed, inField) = (region.Seed, region.ToField(p));
        var (u, v) = (inField.X, inField.Y);

        // Strips side by side, each cut into pieces of its own.
        var column = (int)MathF.Floor(u / Strip);
        // Pieces are 90 to 180 m long. With a length of 135 and a shift of 27, v = 300 gives 327 /
        // 135, which is row 2, 57 m into the piece.
        var length = 90 + 90 * Noise.Chance(column, seed, 31);
        var shift = length * Noise.Chance(column, seed, 32);
        var row = (int)MathF.Floor((v + shift) / length);
        var (inU, inV) = (u - column * Strip, v + shift - row * length);
        var edge = MathF.Min(MathF.Min(inU, Strip - inU), MathF.Min(inV, length - inV));

        var id = Noise.Hash(column * 7919 + row, seed, 34);
        if (lastField.Owner == this && lastField.Piece == (column, row, seed)) return lastField.Crop == Crop.None ? default : new(lastField.Crop, edge, inU, id, seed);

        var chance = Noise.Chance(column * 7919 + row, seed, 33);
        // The middle decides for the whole piece, so a field never changes or ends halfway across.
        var middle = region.ToWorld(new((column + 0.5f) * Strip, (row + 0.5f) * length - shift));
        var crop = !IsFarmland(middle) ? Crop.None
            : land.Country == Country.Farmland ? chance switch { < 0.3f => Crop.Vines, < 0.46f => Crop.Wheat, < 0.6f => Crop.Lavender, < 0.74f => Crop.Hay, < 0.84f => Crop.Pasture, < 0.92f => Crop.Rape, _ => Crop.Ploughed }
            : chance switch { < 0.34f => Crop.Pasture, < 0.56f => Crop.Hay, < 0.72f => Crop.Wheat, < 0.8f => Crop.Rape, < 0.9f => Crop.Ploughed, _ => Crop.Rows };
        lastField = ((column, row, seed), this, crop);
        return crop == Crop.None ? default : new(crop, edge, inU, id, seed);
    }

    /// <summary>Metres to the middle of the nearest town.</summary>
    public float Town(Vector2 p)
    {
        // Without a town this stays huge, which takes no wood away and rules out farmland.
        var best = float.MaxValue;
        foreach (var place in plan.Places)
            if (place.Zone > 0) best = MathF.Min(best, Vector2.Distance(place.Centre, p));
        return best;
    }

    private bool IsFarmland(Vector2 middle) =>
        terrain.Steepness(middle) < 0.16f && terrain.Height(middle) < HighestField && Wood(middle) < 0.45f && relief.LakeDistance(middle, out _) > 55
        && Town(middle) is > 230 and < 1150;

    /// <summary>Those that a square has a part in.</summary>
    public IEnumerable<FieldRegion> RegionsIn(Vector2 corner, float size)
    {
        if (land.Country is Country.Quay or Country.Desert) return [];
        const int looks = 5;
        // Looks at 5 by 5 points, the border included. A region found twice has equal values, so
        // Distinct drops it.
        return Enumerable.Range(0, looks * looks).Select(i => RegionOf(corner + new Vector2(i % looks, i / looks) * (size / (looks - 1)))).Distinct();
    }

    /// <summary>
    /// Each 620 m square has one home in its middle part, and the nearest home wins. The 3 by 3
    /// squares are enough: the home of the point's own square is at most about 701 m away, one two
    /// squares off at least 744 m.
    /// </summary>
    private static FieldRegion RegionOf(Vector2 p)
    {
        int ix = (int)MathF.Floor(p.X / Region), iz = (int)MathF.Floor(p.Y / Region);
        FieldRegion best = default;
        var nearest = float.MaxValue;
        for (var x = ix - 1; x <= ix + 1; x++)
            for (var z = iz - 1; z <= iz + 1; z++)
            {
                var home = new Vector2(x + 0.2f + 0.6f * Noise.Chance(x, z, 35), z + 0.2f + 0.6f * Noise.Chance(x, z, 36)) * Region;
                var d = Vector2.DistanceSquared(home, p);
                if (d >= nearest) continue;
                nearest = d;
                // Half a turn covers all directions, as furrows look the same from either end.
                best = new(home, MathF.PI * Noise.Chance(x, z, 37), (int)(Noise.Hash(x, z, 38) & 0xffff));
            }
        return best;
    }
}
