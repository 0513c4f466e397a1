using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.World;

namespace Haulvane.Content;

/// <summary>The sun's way over a world and the colours of its days.</summary>
public static class Skies
{
    /// <summary>How far the sun's highest place lies from straight above; degrees.</summary>
    private const float Lean = 42;

    /// <summary>Turns east to where the sun rises.</summary>
    private const float East = 65;

    private static readonly string[] qualities = ["Low", "Middle", "High"];

    /// <param name="hasRim">The land ends in hills of its own; else the sky shows some beyond the sea.</param>
    public static IEnumerable<ContentItem> Materials(string world, bool hasRim) =>
        qualities.Select(q => new ContentItem($"Optimization/OptimalMaterials/SkyBox/{world}/{q}/SkyMat_New", () => Material(hasRim), "worlds"));

    private static Material Material(bool hasRim)
    {
        var sky = new Material("Sky", "SkyMat_New");
        if (hasRim) sky.Set("_Hills", 0);
        return sky;
    }

    /// <summary>The sun with its path; everything that follows the hour hangs on it.</summary>
    public static SceneObject Make()
    {
        var path = new SceneObject("SunPath");
        path.Transform.Rotation = Turn.FromEuler(0, East, 0) * Turn.FromEuler(0, 0, Lean);
        var sun = new SceneObject("Sun", path.Transform);
        sun.Add<Sun>();
        var tool = sun.Add<DayNightTool>();
        tool.DirectionOfLight = Vector3.UnitX;
        tool.Clear = Gradient(0, 1);
        tool.Overcast = Gradient(0.65f, 0.86f);
        tool.Rain = Gradient(0.7f, 0.75f);
        tool.RainModel = Rain(path.Transform);
        path.Add<WeatherSceneObjects>().RoadMaterials = [.. Surfaces.Roads.Select(Surfaces.Of)];
        return path;
    }

    /// <summary>Natural colours of each half hour, greyer and darker with the clouds.</summary>
    private static WeatherGradient Gradient(float grey, float light)
    {
        const int steps = 48;
        var gradient = new WeatherGradient();
        var natural = new DayNightTool().ambientLightKoeff;
        for (var i = 0; i <= steps; i++)
        {
            var day = i / (float)steps;
            var (ambient, horizon) = Surroundings.NaturalColors(SineOfHeight(day * 24));
            gradient.AmbientGradient.Keys.Add((day, Dull(ambient, grey, light) * (1 / natural)));
            gradient.HorizonGradient.Keys.Add((day, Dull(horizon, grey, light)));
            gradient.HorizonBotomGradient.Keys.Add((day, Dull(horizon, grey, light)));
        }
        return gradient;
    }

    private static float SineOfHeight(float hour) => MathF.Sin((hour - 6) * 15 * MathF.PI / 180) * MathF.Cos(Lean * MathF.PI / 180);

    private static Rgba Dull(Rgba c, float grey, float light)
    {
        var g = LightingMath.Luminance(c);
        return Rgba.Lerp(c, new(g * 0.97f, g, g * 1.03f), grey) * light;
    }

    private static SceneObject Rain(Transform parent)
    {
        var rain = new SceneObject("RainModel", parent);
        rain.SetActive(false);
        var drops = new SceneObject("Drops", rain.Transform);
        drops.Transform.LocalPosition = new(0, 37, 9);
        drops.Add(Drops(1500, new(12, 2, 12)));
        return rain;
    }

    /// <summary>Rain that falls out of a box of that half size, about 13 m deep.</summary>
    internal static Particles Drops(int greatest, Vector3 spread) => new()
    {
        Rate = 0, Greatest = greatest, LifeSeconds = 0.8f, StartSize = 0.03f, EndSize = 0.03f, Streak = 0.045f, StartVelocity = new(0.6f, -17, 0), PlaceSpread = spread,
        StartColor = new(0.80f, 0.86f, 0.93f, 0.6f), EndColor = new(0.80f, 0.86f, 0.93f, 0.6f),
    };
}
