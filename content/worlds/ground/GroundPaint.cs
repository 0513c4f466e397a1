/*
 * Mixes the colour of the ground at a point from height, steepness, noise, woods, fields, water
 * and roads. At begins with Desert or Green, then lays the shore and last the gravel over it.
 * Beyond does the same more simply for land outside the world, from the natural relief alone. In
 * all of them each layer is blended over the ones before, so their order decides what covers what.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>The colour of the land: meadows, fields in stripes, wood floor, shore, rock and snow.</summary>
public sealed class GroundPaint(LandPlan land, Terrain terrain, Relief relief, Landscape landscape)
{
    private static readonly Rgba
        meadow = Rgba.Hex("64804C"), lush = Rgba.Hex("4C6F42"), dry = Rgba.Hex("858B57"), alp = Rgba.Hex("788458"),
        woodFloor = Rgba.Hex("4B5A33"), needles = Rgba.Hex("62563C"), rock = Rgba.Hex("6F747C"), darkRock = Rgba.Hex("474C55"), limestone = Rgba.Hex("D6C6A4"), darkLimestone = Rgba.Hex("A3906F"), snow = Rgba.Hex("E9EDF2"),
        sand = Rgba.Hex("AFA585"), mud = Rgba.Hex("56645A"),
        hay = Rgba.Hex("9A9D60"), hayDark = Rgba.Hex("84905A"), wheat = Rgba.Hex("BFA25A"), wheatDark = Rgba.Hex("AC9150"), rape = Rgba.Hex("BFAE45"), rapeDark = Rgba.Hex("A39C48"),
        soil = Rgba.Hex("6F5D4B"), soilDark = Rgba.Hex("5F4E3F"), leaf = Rgba.Hex("55793F"), leafDark = Rgba.Hex("5F6A3F"), lavender = Rgba.Hex("7F6C9A"), edgeGrass = Rgba.Hex("5B7240"),
        desert = Rgba.Hex("C07A4E"), desertRed = Rgba.Hex("A9542F"), sandy = Rgba.Hex("CB9A68"), scrub = Rgba.Hex("9A8A58"), cliff = Rgba.Hex("9E4526"), cliffLight = Rgba.Hex("C0653A");

    public Rgba At(Vector2 p)
    {
        var height = terrain.Height(p);
        var steep = terrain.Steepness(p);
        var color = land.Country == Country.Desert ? Desert(p, height, steep) : Green(p, height, steep);

        // More than 5 m above the highest lake no shore is possible, so the lake search is
        // skipped, but not the gravel.
        if (height > relief.HighestLake + 5) return Dusty(p, color);
        var shore = relief.LakeDistance(p, out var level);
        // Sand grows from 9 m to 2.5 m from the water, and noise makes its edge uneven. A negative
        // distance is inside the lake, where mud takes over within 2.5 m of depth.
        if (shore < 9) color = Rgba.Lerp(color, sand, Noise.Step(9, 2.5f, shore + 4 * Noise.Smooth(p.X / 9, p.Y / 9, 41)));
        if (height < level && shore < 0) color = Rgba.Lerp(sand, mud, Noise.Step(0, 2.5f, level - height));

        return Dusty(p, color);
    }

    /// <summary>Gravel beside the roads.</summary>
    private Rgba Dusty(Vector2 p, Rgba color)
    {
        // Gravel covers at most 0.6 of the colour, so some of the land shows through even at the
        // road.
        var road = terrain.RoadDistance(p);
        if (road < 4.5f) color = Rgba.Lerp(color, CountryStyle.Of(land.Country).Gravel, 0.6f * Noise.Step(4.5f, 1.5f, road + 1.5f * Noise.Smooth(p.X / 4, p.Y / 4, 42)));
        return color;
    }

    /// <summary>How much of the snow line a height has reached: 0 far below it, a half on it.</summary>
    public float Snow(float height) => land.Country == Country.Desert ? 0 : Math.Clamp((height - 90) / 380, 0, 1);

    /// <summary>Out of reach, beyond the border of the world: woods below, alps and rock above.</summary>
    public Rgba Beyond(Vector2 p, float height)
    {
        const float reach = 40;
        // Rise over 40 m in two directions, taken as a slope: 20 m in one and none in the other
        // gives 0.5, where rock begins.
        var (dx, dz) = (relief.Natural(p + new Vector2(reach, 0)) - height, relief.Natural(p + new Vector2(0, reach)) - height);
        var steep = MathF.Sqrt(dx * dx + dz * dz) / reach;
        if (land.Country == Country.Desert) return Desert(p, height, steep);
        var color = Rgba.Lerp(meadow, woodFloor, Noise.Step(-0.2f, 0.2f, Noise.Waves(p.X / 380, p.Y / 380, 3, 21) + steep * 0.8f));
        color = Rgba.Lerp(color, alp, Noise.Step(170, 240, height));
        return Rgba.Lerp(color, rock, Noise.Step(0.5f, 0.85f, steep));
    }

    private Rgba Green(Vector2 p, float height, float steep)
    {
        var wide = Noise.Waves(p.X / 160, p.Y / 160, 3, 43);
        var fine = Noise.Smooth(p.X / 14, p.Y / 14, 44);
        // Dry grass has a share of 0.25 where the wave is 0, and never more than 0.7.
        var color = Rgba.Lerp(Rgba.Lerp(lush, meadow, 0.5f + wide), dry, Math.Clamp(0.25f + 0.9f * Noise.Waves(p.X / 90, p.Y / 90, 2, 45), 0, 0.7f));
        color = Rgba.Lerp(color, alp, Noise.Step(110, 200, height));

        var wood = landscape.Wood(p);
        // Fields reach up to a wood value of 0.6 while the wood floor begins at 0.42, so the floor
        // fades in over the crop without a gap.
        if (height < Landscape.HighestField + 15 && wood < 0.6f && landscape.FieldAt(p) is { Crop: not Crop.None } field) color = Rgba.Lerp(color, Farmed(p, field, color), BehindHedge(p));
        if (wood > 0.42f) color = Rgba.Lerp(color, Rgba.Lerp(woodFloor, needles, 0.5f + 0.5f * fine), Noise.Step(0.42f, 0.62f, wood));

        // The test only saves work. Noise of up to 1 shifts the start of the stone from 0.62 down
        // to 0.5, still above 0.48; a higher limit could show as a hard edge.
        if (steep > 0.48f) color = Rgba.Lerp(color, Stone(p, height), Noise.Step(0.62f, 0.95f, steep + 0.12f * fine));
        // Likewise 185 lies below 225 - 26 - 8 = 191. The second step takes the snow off steep
        // faces, so rock shows through from 0.75 and is bare at 1.35.
        if (height > 185) color = Rgba.Lerp(color, snow, Noise.Step(225, 262, height + 26 * wide + 8 * fine) * Noise.Step(1.35f, 0.75f, steep));
        return color * (1 + 0.05f * fine);
    }

    /// <summary>Grey in the high mountains; elsewhere pale, in layers.</summary>
    private Rgba Stone(Vector2 p, float height) => land.Country == Country.Alpine
        ? Rgba.Lerp(rock, darkRock, 0.5f + 0.9f * Noise.Waves(p.X / 70 + height / 50, height / 13, 2, 46))
        : Rgba.Lerp(limestone, darkLimestone, 0.4f + Noise.Waves((p.X + p.Y) / 60, height / 4, 2, 46));

    /// <summary>Where hedges line the roads, fields begin behind them; before them grows grass.</summary>
    private float BehindHedge(Vector2 p) => CountryStyle.Of(land.Country).Border == RoadBorder.Hedges ? Noise.Step(6.6f, 8, terrain.RoadDistance(p)) : 1;

    /// <summary>
    /// The meadow passed in is the colour already mixed at this point, not the field of that name,
    /// so other crops blend into the land around them.
    /// </summary>
    private Rgba Farmed(Vector2 p, in Field field, Rgba meadow)
    {
        var (light, dark, width) = field.Crop switch
        {
            Crop.Hay => (hay, hayDark, 7f),
            Crop.Wheat => (wheat, wheatDark, 12f),
            Crop.Rape => (rape, rapeDark, 16f),
            Crop.Ploughed => (soil, soilDark, 5f),
            Crop.Vines => (soil, leafDark, 5f),
            // Bare where the rows end.
            Crop.Lavender => (Rgba.Lerp(soil, lavender, Noise.Step(3, 9, field.Edge) * Noise.Step(10, 17, terrain.RoadDistance(p))), leafDark, 5f),
            Crop.Rows => (leaf, leafDark, 5f),
            _ => (meadow, meadow * 0.95f, 20f),
        };
        // One light and one dark stripe fill each width: wheat at 12 m has stripes of about 6 m.
        // Grass rims the field and gives way to the crop between 0.9 and 2.5 m from its edge.
        return Rgba.Lerp(edgeGrass, Rgba.Lerp(light, dark, Noise.Step(-0.25f, 0.25f, MathF.Sin(field.Across * MathF.Tau / width))), Noise.Step(0.9f, 2.5f, field.Edge));
    }

    /// <summary>
    /// Needs neither fields nor woods, so At and Beyond can share it.
    /// </summary>
    private static Rgba Desert(Vector2 p, float height, float steep)
    {
        var color = Rgba.Lerp(desert, desertRed, 0.5f + Noise.Waves(p.X / 170, p.Y / 170, 3, 43));
        color = Rgba.Lerp(color, sandy, Noise.Step(0.1f, 0.5f, Noise.Waves(p.X / 230, p.Y / 90, 3, 47)));
        color = Rgba.Lerp(color, scrub, Math.Clamp(1.1f * Noise.Waves(p.X / 60, p.Y / 60, 2, 45), 0, 0.6f));
        // Height changes this noise far faster than p.X does, which gives the cliffs nearly level
        // bands.
        var layer = Noise.Smooth(height / 5, p.X / 900, 46);
        return Rgba.Lerp(color, Rgba.Lerp(cliff, cliffLight, 0.5f + layer), Noise.Step(0.45f, 0.75f, steep));
    }
}
