using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>
/// What wind and water left of old land: a table of red stone, a tower or a needle, on a foot of its own rubble. They are seen
/// from far, so they stand in the world's own scene; the cells only know what one runs into.
/// </summary>
internal sealed record RockTower(Vector2 Middle, float Base, float Radius, float Height, int Seed)
{
    private const int Sides = 20;
    private const float Spacing = 330, Foot = 1.9f, Coarse = 40;

    private static readonly Rgba rubble = Rgba.Hex("A8603C"), deep = Rgba.Hex("8A3B22"), red = Rgba.Hex("A84B2B"), orange = Rgba.Hex("BC6238"), pale = Rgba.Hex("CF8A5C"), top = Rgba.Hex("B8724A");

    /// <summary>From the ground up: share of the height, share of the radius, and the colour of the band above.</summary>
    private static readonly (float Up, float Wide, Rgba Color)[] layers =
    [
        (-0.12f, Foot + 0.25f, rubble), (0.06f, 1.6f, rubble), (0.2f, 1.24f, rubble), (0.3f, 1.02f, deep), (0.46f, 0.98f, red), (0.5f, 0.93f, pale), (0.53f, 0.91f, red),
        (0.74f, 0.88f, orange), (0.78f, 0.82f, deep), (0.82f, 0.84f, orange), (0.95f, 0.8f, pale), (1, 0.7f, top),
    ];

    /// <summary>How far its rubble reaches.</summary>
    public float Reach => Radius * Foot;

    public LevelGround Ground => new(Middle, Vector2.UnitY, Reach * 0.8f, Reach * 0.8f, Base);

    /// <summary>Scattered over a dry country, where neither roads nor towns nor water are.</summary>
    public static IEnumerable<RockTower> Of(World world)
    {
        if (world.Land.Country != Country.Desert) yield break;
        for (var z = Terrain.Origin + Spacing / 2; z < world.Plan.Edge; z += Spacing)
            for (var x = Terrain.Origin + Spacing / 2; x < world.Plan.Edge; x += Spacing)
            {
                var seed = (int)Noise.Hash((int)x, (int)z, 150) & 0xffffff;
                var kind = Noise.Chance(seed, 1, 150);
                var (radius, height) = kind switch
                {
                    < 0.3f => (48 + 26 * Noise.Chance(seed, 2, 150), 62 + 40 * Noise.Chance(seed, 3, 150)),
                    < 0.7f => (24 + 12 * Noise.Chance(seed, 2, 150), 58 + 48 * Noise.Chance(seed, 3, 150)),
                    _ => (9 + 6 * Noise.Chance(seed, 2, 150), 36 + 34 * Noise.Chance(seed, 3, 150)),
                };
                var p = new Vector2(x, z) + new Vector2(Noise.Chance(seed, 4, 150) - 0.5f, Noise.Chance(seed, 5, 150) - 0.5f) * (Spacing * 0.7f);
                var reach = radius * Foot;
                if (world.Relief.RoadDistance(p) is var road && (road < reach + 34 || road > 900) || world.Landscape.Town(p) < 300 + reach || world.Terrain.Steepness(p) > 0.3f) continue;
                if (world.Streams.Any(stream => !float.IsInfinity(stream.Distance(p, stream.HalfWidth + (stream.River.Depth + 12) / stream.River.Bank + reach, out _)))) continue;
                if (p.X - reach < Terrain.Origin || p.Y - reach < Terrain.Origin || p.X + reach > world.Plan.Edge || p.Y + reach > world.Plan.Edge) continue;
                // From afar the land is coarser than it is: a tower near an edge would hang over it.
                var (low, around) = (Lowest(reach), Lowest(reach + Coarse));
                if (low - around > 0.2f * height) continue;
                yield return new(p, MathF.Min(MathF.Min(low, around), world.Terrain.Height(p)), radius, height, seed);

                float Lowest(float away) => Enumerable.Range(0, 16).Min(i => world.Terrain.Height(p + WorldPlan.Forward(i * 22.5f) * away));
            }
    }

    /// <param name="highest">Metres above its foot; nothing beyond is drawn.</param>
    public void Draw(MeshBuilder b, float highest = float.MaxValue)
    {
        for (var layer = 0; layer + 1 < layers.Length && layers[layer].Up * Height < highest; layer++)
            for (var side = 0; side < Sides; side++)
            {
                Vector3 p = At(layer, side), q = At(layer, side + 1), r = At(layer + 1, side + 1), s = At(layer + 1, side);
                var color = layers[layer].Color * (0.9f + 0.2f * Noise.Chance(Seed + side, layer, 151));
                var outwards = (p + q) / 2 - Axis(p.Y);
                b.Triangle(p, q, r, color, outwards);
                b.Triangle(p, r, s, color * 0.97f, outwards);
            }
        if (highest < Height) return;
        for (var side = 0; side < Sides; side++)
            b.Triangle(At(layers.Length - 1, side), At(layers.Length - 1, side + 1), Axis(Base + Height * 1.015f), top, Vector3.UnitY);
    }

    private Vector3 Axis(float y) => new(Middle.X, y, Middle.Y);

    /// <summary>Pillars stand out of the walls from bottom to top; each layer has its own bumps.</summary>
    private Vector3 At(int layer, int side)
    {
        side %= Sides;
        var (up, wide, _) = layers[layer];
        var long1 = 1 + 0.35f * Noise.Chance(Seed, 7, 150);
        var cliff = Noise.Step(1.3f, 1, wide);
        var pillar = 1 + cliff * 0.3f * (Noise.Chance(Seed, side, 152) - 0.5f) + 0.16f * MathF.Sin(side * MathF.Tau / Sides * 3 + Seed % 7) + 0.06f * (Noise.Chance(Seed + layer, side, 153) - 0.5f);
        var direction = Noise.Turned(WorldPlan.Forward(side * 360f / Sides) * new Vector2(long1, 1 / long1), Seed % 180);
        var level = up > 0.25f ? up + 0.05f * (Noise.Chance(Seed, side / 3, 154) - 0.5f) * Noise.Step(0.5f, 1, up) : up;
        var p = Middle + direction * (Radius * wide * pillar);
        return new(p.X, Base + Height * level, p.Y);
    }
}
