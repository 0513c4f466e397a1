using System.Numerics;

namespace Haulvane.Engine;

/// <summary>The one sun: shines along its forward direction.</summary>
public sealed class Sun : Component
{
    public Rgba Color = new(1, 0.93f, 0.8f);
    public float Intensity = 1;

    /// <summary>0..1.</summary>
    public float ShadowStrength = 1;

    /// <summary>Metres around the camera whose shadows are sharp: the fewer, the sharper.</summary>
    public float FineShadows = 64;

    /// <summary>The last one enabled.</summary>
    public static Sun? Current { get; private set; }

    protected internal override void OnEnable() => Current = this;
    protected internal override void OnDisable() { if (Current == this) Current = null; }
}

/// <summary>Light and air of the whole picture. What the game leaves alone follows the height of the sun.</summary>
public static class Surroundings
{
    static Surroundings() => Services.OnReset(Reset);

    /// <summary>Sky, with the shader "Sky"; may be none. Its "_SkyColor2" is the colour of horizon and fog.</summary>
    public static Material? Sky { get; set; } = new("Sky", "Sky");

    /// <summary>Light from all sides, as on a white wall in the shade.</summary>
    public static Rgba Ambient { get => OwnAmbient ?? DayLight.Now().AmbientColor; set => OwnAmbient = value; }

    /// <summary>What ambient light and horizon look like by themselves when the sun stands at that height (its sine).</summary>
    public static (Rgba Ambient, Rgba Horizon) NaturalColors(float sineOfHeight) => DayLight.ColorsAt(sineOfHeight);

    /// <summary>Metres at which about two thirds of the fog's colour are reached.</summary>
    public static float FogDistance { get; set; } = 1400;

    internal static Rgba? OwnAmbient { get; private set; }

    private static void Reset()
    {
        Sky = new Material("Sky", "Sky");
        OwnAmbient = null;
        FogDistance = 1400;
        Quality.Level = 2;
        GlobalShader.Reset();
    }
}

/// <summary>A spot light with a picture; up to 12 at once, beyond that the farthest from the camera stay dark.</summary>
public sealed class Projector : Component
{
    public float Near = 0.1f, Far = 40, FieldOfView = 50, Aspect = 1;
    public int IgnoredLayers;
    public Material? Material;
    public Rgba Color = new(1, 0.95f, 0.8f);
    public float Strength = 1;

    internal static readonly List<Projector> All = [];
    protected internal override void OnEnable() => All.Add(this);
    protected internal override void OnDisable() => All.Remove(this);
}

/// <summary>A bright star on the picture where a lamp is seen. It stays large from afar, as in the eye.</summary>
public sealed class Flare : FlatRenderer
{
    public Rgba Color = Rgba.White;
    public float Brightness = 1;

    public override Bounds Bounds => new(Transform.Position, new Vector3(0.5f));

    internal override string PlainShader => "Flare";

    internal override void DrawFlat(Camera camera)
    {
        if (Brightness <= 0 || !camera.SeesFlares) return;
        var towards = camera.Transform.Position - Transform.Position;
        var distance = towards.Length();
        if (distance < 0.5f) return;
        var half = (0.25f + distance * 0.022f) * MathF.Sqrt(Brightness);
        // Before the lamp itself, which would cover it.
        var at = Transform.Position + towards * (0.4f / distance);
        Vector3 x = camera.Transform.Right * half, y = camera.Transform.Up * half;
        var color = Color with { A = Color.A * MathF.Min(1, Brightness) };
        Batch2D.Quad(new(at - x - y, new(0, 1), color), new(at + x - y, new(1, 1), color), new(at + x + y, new(1, 0), color), new(at - x + y, new(0, 0), color), null, MaterialNow);
    }
}

/// <summary>Colours over 0..1, linear between keys.</summary>
public sealed class ColorGradient
{
    public List<(float At, Rgba Color)> Keys = [];

    public Rgba At(float t)
    {
        if (Keys.Count == 0) return Rgba.White;
        if (t <= Keys[0].At) return Keys[0].Color;
        for (var i = 1; i < Keys.Count; i++)
            if (t <= Keys[i].At) return Rgba.Lerp(Keys[i - 1].Color, Keys[i].Color, (t - Keys[i - 1].At) / MathF.Max(1e-6f, Keys[i].At - Keys[i - 1].At));
        return Keys[^1].Color;
    }
}

/// <summary>0 lowest to 4 highest; acts at once.</summary>
public static class Quality
{
    public static int Level { get; set; } = 2;
    public static int ShadowMapSize => Level switch { <= 0 => 0, 1 => 1024, 2 or 3 => 2048, _ => 4096 };
    public static bool SmoothEdges => Level >= 2;
    public static float DrawDistance => Level switch { <= 0 => 0.6f, 1 => 0.8f, 2 => 1, 3 => 1.25f, _ => 1.5f };
}
