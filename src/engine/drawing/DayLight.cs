using System.Numerics;

namespace Haulvane.Engine;

/// <summary>All light of a picture, linear. Colours that the game sets win over those that follow from the height of the sun.</summary>
internal struct DayLight
{
    /// <summary>Towards the sun; at night towards the moon.</summary>
    public Vector3 Direction;
    public Vector3 Sunlight, Sky, Ground, Zenith, Horizon, Glow;

    /// <summary>0..1: how much of the night sky is seen.</summary>
    public float Night;

    public readonly Rgba AmbientColor => new(MathF.Sqrt(Sky.X / 0.8f), MathF.Sqrt(Sky.Y), MathF.Sqrt(Sky.Z / 1.4f));

    private readonly record struct Key(float Height, Vector3 Sun, Vector3 Sky, Vector3 Ground, Vector3 Zenith, Vector3 Horizon, Vector3 Glow);

    // By the sine of the sun's height.
    private static readonly Key[] keys =
    [
        new(-0.30f, new(0, 0, 0), new(0.036f, 0.052f, 0.098f), new(0.018f, 0.021f, 0.030f), new(0.006f, 0.013f, 0.038f), new(0.020f, 0.033f, 0.068f), new(0, 0, 0)),
        new(-0.12f, new(0, 0, 0), new(0.115f, 0.115f, 0.185f), new(0.060f, 0.050f, 0.056f), new(0.020f, 0.036f, 0.115f), new(0.210f, 0.130f, 0.130f), new(0.45f, 0.16f, 0.05f)),
        new(0.00f, new(0.9f, 0.30f, 0.08f), new(0.22f, 0.20f, 0.28f), new(0.12f, 0.090f, 0.075f), new(0.04f, 0.09f, 0.25f), new(0.55f, 0.34f, 0.24f), new(0.95f, 0.38f, 0.10f)),
        new(0.12f, new(2.6f, 1.45f, 0.62f), new(0.28f, 0.34f, 0.50f), new(0.18f, 0.14f, 0.10f), new(0.06f, 0.16f, 0.42f), new(0.66f, 0.56f, 0.48f), new(0.75f, 0.38f, 0.12f)),
        new(0.40f, new(3.30f, 2.72f, 1.98f), new(0.31f, 0.42f, 0.64f), new(0.21f, 0.18f, 0.13f), new(0.055f, 0.18f, 0.50f), new(0.60f, 0.63f, 0.64f), new(0.45f, 0.28f, 0.12f)),
        new(0.90f, new(3.40f, 3.06f, 2.54f), new(0.34f, 0.45f, 0.66f), new(0.23f, 0.21f, 0.16f), new(0.05f, 0.19f, 0.54f), new(0.55f, 0.64f, 0.72f), new(0.26f, 0.21f, 0.13f)),
    ];

    /// <summary>Colours that belong to a height of the sun, for makers of skies.</summary>
    public static (Rgba Ambient, Rgba Horizon) ColorsAt(float sineOfHeight)
    {
        var light = ByHeight(sineOfHeight);
        return (light.AmbientColor, new(MathF.Sqrt(light.Horizon.X), MathF.Sqrt(light.Horizon.Y), MathF.Sqrt(light.Horizon.Z)));
    }

    public static DayLight Now()
    {
        var towards = Sun.Current is { } s ? -Vector3.Normalize(s.Transform.Forward) : Vector3.Normalize(new Vector3(-0.8f, 0.46f, -0.4f));
        var light = ByHeight(towards.Y);
        light.Direction = towards;
        if (Sun.Current is { } sun)
        {
            light.Sunlight *= Linear(sun.Color) * sun.Intensity;
            // Clouds that take the shadows take most of the light with them.
            light.Sunlight *= 0.25f + 0.75f * sun.ShadowStrength;
            light.Glow *= sun.ShadowStrength;
        }
        if (towards.Y < -0.02f) AddMoon(ref light);
        ApplyGame(ref light);
        return light;
    }

    private static DayLight ByHeight(float height)
    {
        var i = 1;
        while (i < keys.Length - 1 && height > keys[i].Height) i++;
        Key a = keys[i - 1], b = keys[i];
        var t = Num.InverseLerp(a.Height, b.Height, height);
        Vector3 Mix(Vector3 x, Vector3 y) => Vector3.Lerp(x, y, t);
        return new DayLight
        {
            Sunlight = Mix(a.Sun, b.Sun),
            Sky = Mix(a.Sky, b.Sky),
            Ground = Mix(a.Ground, b.Ground),
            Zenith = Mix(a.Zenith, b.Zenith),
            Horizon = Mix(a.Horizon, b.Horizon),
            Glow = Mix(a.Glow, b.Glow),
            Night = Num.InverseLerp(0, -0.16f, height),
        };
    }

    /// <summary>The moon stands across from the sun, a little aside, and fades in as dusk ends.</summary>
    private static void AddMoon(ref DayLight light)
    {
        var strength = Num.InverseLerp(-0.05f, -0.25f, light.Direction.Y);
        light.Direction = Vector3.Normalize(new Vector3(-light.Direction.X + 0.35f, MathF.Max(0.35f, -light.Direction.Y), -light.Direction.Z));
        light.Sunlight = new Vector3(0.15f, 0.21f, 0.34f) * strength;
    }

    private static void ApplyGame(ref DayLight light)
    {
        if (Surroundings.OwnAmbient is { } ambient)
        {
            var c = Linear(ambient);
            light.Sky = c * new Vector3(0.88f, 1.00f, 1.20f);
            light.Ground = c * new Vector3(0.55f, 0.47f, 0.32f);
        }
        if (Surroundings.Sky is not { } sky || !sky.Vectors.TryGetValue("_SkyColor2", out var horizon)) return;
        light.Horizon = Linear(horizon);
        if (sky.Vectors.TryGetValue("_SkyColor3", out var bottom)) light.Horizon = Vector3.Lerp(light.Horizon, Linear(bottom), 0.3f);
    }

    private static Vector3 Linear(Rgba c) => new(c.R * c.R, c.G * c.G, c.B * c.B);
    private static Vector3 Linear(Vector4 c) => new(c.X * c.X, c.Y * c.Y, c.Z * c.Z);
}
