using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>The colour of the land: meadows, fields in stripes, wood floor, shore, rock and snow.</summary>
public sealed class GroundPaint(LandPlan land, Terrain terrain, Relief relief, Landscape landscape)
{
    private static readonly Rgba
        meadow = Rgba.Hex("7FA34A"), lush = Rgba.Hex("5F8C3C"), dry = Rgba.Hex("A8AE5A"), alp = Rgba.Hex("93A05E"),
        woodFloor = Rgba.Hex("55682F"), needles = Rgba.Hex("6E5F3C"), rock = Rgba.Hex("8D877E"), darkRock = Rgba.Hex("6C6863"), snow = Rgba.Hex("EEF1F4"),
        sand = Rgba.Hex("C2B48C"), mud = Rgba.Hex("5C6B57"), gravel = Rgba.Hex("A39A80"), path = Rgba.Hex("B09B72"),
        hay = Rgba.Hex("B7B765"), hayDark = Rgba.Hex("9DAA55"), wheat = Rgba.Hex("D6B65A"), wheatDark = Rgba.Hex("C2A04A"), rape = Rgba.Hex("DCC83C"), rapeDark = Rgba.Hex("B9B33E"),
        soil = Rgba.Hex("8A6A4A"), soilDark = Rgba.Hex("75583E"), leaf = Rgba.Hex("5E8F3E"), edgeGrass = Rgba.Hex("6F8A42"),
        desert = Rgba.Hex("D0935C"), desertRed = Rgba.Hex("B9693F"), scrub = Rgba.Hex("A9975A"), cliff = Rgba.Hex("B5572F"), cliffLight = Rgba.Hex("D07A48");

    public Rgba At(Vector2 p)
    {
        var height = terrain.Height(p);
        var steep = terrain.Steepness(p);
        var color = land.Country == Country.Desert ? Desert(p, height, steep) : Green(p, height, steep);

        var shore = relief.LakeDistance(p, out var level);
        if (shore < 9) color = Rgba.Lerp(color, sand, Noise.Step(9, 2.5f, shore + 4 * Noise.Smooth(p.X / 9, p.Y / 9, 41)));
        if (height < level && shore < 0) color = Rgba.Lerp(sand, mud, Noise.Step(0, 2.5f, level - height));

        var road = terrain.RoadDistance(p);
        if (road < 4.5f) color = Rgba.Lerp(color, gravel, 0.6f * Noise.Step(4.5f, 1.5f, road + 1.5f * Noise.Smooth(p.X / 4, p.Y / 4, 42)));
        return color;
    }

    /// <summary>Out of reach, beyond the border of the world: woods below, rock and snow above.</summary>
    public Rgba Beyond(Vector2 p, float height)
    {
        const float reach = 40;
        var (dx, dz) = (relief.Natural(p + new Vector2(reach, 0)) - height, relief.Natural(p + new Vector2(0, reach)) - height);
        var steep = MathF.Sqrt(dx * dx + dz * dz) / reach;
        if (land.Country == Country.Desert) return Desert(p, height, steep);
        var color = Rgba.Lerp(meadow, woodFloor, Noise.Step(-0.2f, 0.2f, Noise.Waves(p.X / 380, p.Y / 380, 3, 21) + steep * 0.8f));
        color = Rgba.Lerp(color, alp, Noise.Step(170, 240, height));
        color = Rgba.Lerp(color, rock, Noise.Step(0.5f, 0.85f, steep));
        return Rgba.Lerp(color, snow, Noise.Step(235, 330, height + 40 * Noise.Smooth(p.X / 200, p.Y / 200, 47)) * Noise.Step(1.5f, 0.7f, steep));
    }

    private Rgba Green(Vector2 p, float height, float steep)
    {
        var wide = Noise.Waves(p.X / 160, p.Y / 160, 3, 43);
        var fine = Noise.Smooth(p.X / 14, p.Y / 14, 44);
        var color = Rgba.Lerp(Rgba.Lerp(lush, meadow, 0.5f + wide), dry, Math.Clamp(0.25f + 0.9f * Noise.Waves(p.X / 90, p.Y / 90, 2, 45), 0, 0.7f));
        color = Rgba.Lerp(color, alp, Noise.Step(110, 200, height));

        var field = landscape.FieldAt(p);
        if (field.Crop != Crop.None) color = Farmed(field, color);

        var wood = landscape.Wood(p);
        if (wood > 0.42f) color = Rgba.Lerp(color, Rgba.Lerp(woodFloor, needles, 0.5f + 0.5f * fine), Noise.Step(0.42f, 0.62f, wood));

        color = Rgba.Lerp(color, Rgba.Lerp(rock, darkRock, 0.5f + 0.5f * Noise.Waves(p.X / 30, (p.Y + height * 3) / 22, 2, 46)), Noise.Step(0.62f, 0.95f, steep + 0.12f * fine));
        color = Rgba.Lerp(color, snow, Noise.Step(225, 262, height + 26 * wide + 8 * fine) * Noise.Step(1.35f, 0.75f, steep));
        return color * (1 + 0.05f * fine);
    }

    private static Rgba Farmed(in Field field, Rgba meadow)
    {
        if (field.Edge < 1.6f) return edgeGrass;
        var (light, dark, width) = field.Crop switch
        {
            Crop.Hay => (hay, hayDark, 7f),
            Crop.Wheat => (wheat, wheatDark, 12f),
            Crop.Rape => (rape, rapeDark, 16f),
            Crop.Ploughed => (soil, soilDark, 3.2f),
            Crop.Rows => (leaf, soil, 3.2f),
            _ => (meadow, meadow * 0.95f, 20f),
        };
        return Rgba.Lerp(light, dark, Noise.Step(-0.25f, 0.25f, MathF.Sin(field.Across * MathF.Tau / width)));
    }

    private static Rgba Desert(Vector2 p, float height, float steep)
    {
        var color = Rgba.Lerp(desert, desertRed, 0.5f + Noise.Waves(p.X / 170, p.Y / 170, 3, 43));
        color = Rgba.Lerp(color, scrub, Math.Clamp(0.9f * Noise.Waves(p.X / 60, p.Y / 60, 2, 45), 0, 0.6f));
        var layer = Noise.Smooth(height / 5, p.X / 900, 46);
        return Rgba.Lerp(color, Rgba.Lerp(cliff, cliffLight, 0.5f + layer), Noise.Step(0.45f, 0.75f, steep));
    }
}
