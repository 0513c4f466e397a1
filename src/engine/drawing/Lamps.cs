using System.Numerics;

namespace Haulvane.Engine;

/// <summary>The projectors that shine in this picture, as the lit programs want them.</summary>
internal static class Lamps
{
    private const int Most = 12, MostMaps = 4;
    private static readonly (Projector Lamp, float Distance)[] near = new (Projector, float)[Most];
    private static readonly RenderTexture?[] maps = new RenderTexture?[MostMaps];

    public static readonly Vector4[] Place = new Vector4[Most], Forward = new Vector4[Most], Right = new Vector4[Most], Up = new Vector4[Most], Light = new Vector4[Most];

    public static int Count { get; private set; }

    /// <summary>Takes the nearest ones; the others stay dark.</summary>
    public static void Gather(Vector3 eye)
    {
        Count = 0;
        foreach (var lamp in Projector.All)
        {
            if (Strength(lamp) < 0.003f) continue;
            var distance = Vector3.DistanceSquared(lamp.Transform.Position, eye);
            var i = Count;
            while (i > 0 && near[i - 1].Distance > distance) i--;
            if (i == Most) continue;
            if (Count < Most) Count++;
            for (var j = Count - 1; j > i; j--) near[j] = near[j - 1];
            near[i] = (lamp, distance);
        }
        Array.Clear(maps);
        var map = 0;
        for (var i = 0; i < Count; i++) Write(i, near[i].Lamp, ref map);
    }

    /// <summary>A bit for each lamp that reaches a thing of that layer.</summary>
    public static int Reaching(int layer, Vector3 center, Vector3 extents)
    {
        var bits = 0;
        for (var i = 0; i < Count; i++)
        {
            if ((near[i].Lamp.IgnoredLayers & 1 << layer) != 0) continue;
            var place = new Vector3(Place[i].X, Place[i].Y, Place[i].Z);
            var closest = Vector3.Clamp(place, center - extents, center + extents);
            if (Vector3.DistanceSquared(place, closest) < Place[i].W * Place[i].W) bits |= 1 << i;
        }
        return bits;
    }

    /// <summary>Binds the depth maps to their texture units.</summary>
    public static void BindMaps()
    {
        for (var i = 0; i < MostMaps; i++)
        {
            if (maps[i] == null) return;
            Raylib_cs.Rlgl.ActiveTextureSlot(2 + i);
            Raylib_cs.Rlgl.EnableTexture(GpuTexture.IdOf(maps[i]));
        }
    }

    private static void Write(int i, Projector lamp, ref int map)
    {
        var t = lamp.Transform;
        var tangent = MathF.Tan(lamp.FieldOfView * MathF.PI / 360);
        var depth = map < MostMaps && lamp.Material?.Texture("_ShadowMap") is RenderTexture texture ? texture : null;
        if (depth != null) maps[map++] = depth;
        var color = lamp.Material?.Shader is { } && lamp.Material.Has("_Color") ? lamp.Material.Color("_Color") * lamp.Color : lamp.Color;
        Place[i] = new(t.Position, lamp.Far);
        Forward[i] = new(t.Forward, lamp.Material?.Number("_HighBeam") ?? 0);
        Right[i] = new(t.Right / (tangent * lamp.Aspect), 0);
        Up[i] = new(t.Up / tangent, depth != null ? map : 0);
        Light[i] = new Vector4(color.R * color.R, color.G * color.G, color.B * color.B, 0) * Strength(lamp);
    }

    /// <summary>A material may say how strong its lamp is, and that it shines in the dark only.</summary>
    private static float Strength(Projector lamp)
    {
        if (lamp.Material is not { } m || !m.Has("_Intensivity")) return lamp.Strength;
        var dark = MathF.Max(GlobalShader.Vectors.TryGetValue("_TruckHeadlightStrength", out var night) ? night.X : 1, m.Number("_TunnelFakeLightKoeff"));
        return lamp.Strength * m.Number("_Intensivity") * dark;
    }
}
