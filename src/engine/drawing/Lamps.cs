/*
 * Picks the projectors nearest to the eye and turns each into five vectors for the programs of lit
 * things. Gather has to run first in a picture, since all other methods read the list it leaves.
 * Reaching answers with bits that are places in this list, so they hold until the next Gather;
 * HaveMaps and Send take them back. BindMaps hands over the depth maps in the order Send counts
 * on, and At works out the same lamps on the processor.
 */
using System.Numerics;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>The projectors that shine in this picture. Each lit thing is told only of those that reach it.</summary>
internal static class Lamps
{
    private const int Most = 12;

    /// <summary>So many have depth maps; they come first in what a program is told.</summary>
    private const int MostMaps = 4;

    private static readonly Lamp[] lamps = new Lamp[Most];
    private static readonly RenderTexture?[] maps = new RenderTexture?[MostMaps];
    /// <summary>
    /// Longer than Most, as places kept for maps may stay empty: one lamp with a map and eleven
    /// without need 2 + 11 = 13.
    /// </summary>
    private static readonly Vector4[] place = new Vector4[Most + MostMaps], forward = new Vector4[Most + MostMaps], right = new Vector4[Most + MostMaps], up = new Vector4[Most + MostMaps], light = new Vector4[Most + MostMaps];
    private static int count, mapCount;

    private struct Lamp
    {
        public Projector Projector;
        /// <summary>
        /// Squared, which is enough for sorting.
        /// </summary>
        public float Distance;
        /// <summary>
        /// Place in maps plus one; 0 means no depth map.
        /// </summary>
        public int Map;
        public Bounds Reach;
        public Vector4 Place, Forward, Right, Up, Light;
    }

    /// <summary>Takes the nearest ones; the others stay dark.</summary>
    public static void Gather(Vector3 eye)
    {
        count = mapCount = 0;
        foreach (var projector in Projector.All)
        {
            if (Strength(projector) < 0.003f) continue;
            var distance = Vector3.DistanceSquared(projector.Transform.Position, eye);
            // The list stays sorted, nearest first; ending up at Most means farther than all
            // twelve.
            var i = count;
            while (i > 0 && lamps[i - 1].Distance > distance) i--;
            if (i == Most) continue;
            if (count < Most) count++;
            // Moves the farther ones back by one; in a full list the last drops out.
            for (var j = count - 1; j > i; j--) lamps[j] = lamps[j - 1];
            lamps[i] = new Lamp { Projector = projector, Distance = distance };
        }
        // Only after sorting, so that the few maps go to the nearest lamps that have one.
        for (var i = 0; i < count; i++) Describe(ref lamps[i]);
    }

    /// <summary>A bit for each lamp that reaches a thing of that layer.</summary>
    public static int Reaching(int layer, Vector3 center, Vector3 extents)
    {
        var bits = 0;
        var box = new Bounds(center, extents);
        for (var i = 0; i < count; i++)
            if ((lamps[i].Projector.IgnoredLayers & 1 << layer) == 0 && lamps[i].Reach.Intersects(box)) bits |= 1 << i;
        return bits;
    }

    /// <summary>Whether one of them throws shadows.</summary>
    public static bool HaveMaps(int bits)
    {
        for (var i = 0; i < count; i++) if ((bits & 1 << i) != 0 && lamps[i].Map > 0) return true;
        return false;
    }

    public static void Send(int bits, int countPlace, int placePlace, int forwardPlace, int rightPlace, int upPlace, int lightPlace)
    {
        var first = 0;
        if (HaveMaps(bits))
        {
            // Counts the maps of the whole picture, not of these bits, because a lamp's map keeps
            // its place for every thing.
            first = mapCount > 2 ? MostMaps : 2;
            // A mapped lamp that misses this thing leaves its place unwritten; without this, light
            // from an earlier call would shine there.
            Array.Clear(light, 0, MostMaps);
        }
        var n = first;
        for (var i = 0; i < count; i++)
        {
            if ((bits & 1 << i) == 0) continue;
            ref var lamp = ref lamps[i];
            var at = lamp.Map > 0 ? lamp.Map - 1 : n++;
            (place[at], forward[at], right[at], up[at], light[at]) = (lamp.Place, lamp.Forward, lamp.Right, lamp.Up, lamp.Light);
        }
        // Programs with depth maps take the first lamps in pairs; an unused one is dark.
        if (first > 0 && n == 3) n = MostMaps;
        // With one map, a mapped and a plain lamp take places 0 and 2; n rises from 3 to 4, and 1
        // and 3 stay dark.
        GpuProgram.SetInt(countPlace, n);
        GpuProgram.SetVectors(placePlace, place, n);
        GpuProgram.SetVectors(forwardPlace, forward, n);
        GpuProgram.SetVectors(rightPlace, right, n);
        GpuProgram.SetVectors(upPlace, up, n);
        GpuProgram.SetVectors(lightPlace, light, n);
    }

    /// <summary>Binds the depth maps to their texture units.</summary>
    public static void BindMaps()
    {
        for (var i = 0; i < mapCount; i++)
        {
            // Unit 2 + i belongs to place i in Send, which is Map - 1.
            Rlgl.ActiveTextureSlot(2 + i);
            Rlgl.EnableTexture(GpuTexture.IdOf(maps[i]));
        }
    }

    /// <summary>How brightly something small shines in their light.</summary>
    public static float At(Vector3 spot)
    {
        var sum = 0f;
        for (var i = 0; i < count; i++)
        {
            ref var lamp = ref lamps[i];
            if (!lamp.Reach.Contains(spot)) continue;
            var way = spot - lamp.Place.AsVector3();
            var ahead = Vector3.Dot(way, lamp.Forward.AsVector3());
            if (ahead < 0.3f) continue;
            // Right and Up were divided by the half widths, so the picture's edges lie at -1 and
            // 1.
            var off = new Vector2(Vector3.Dot(way, lamp.Right.AsVector3()), Vector3.Dot(way, lamp.Up.AsVector3())) / ahead;
            // Green stands for brightness. In the middle of the beam, 10 ahead with Far 40, 0.75 /
            // 2.2 or about 0.34 of it is left.
            sum += lamp.Light.Y * MathF.Max(0, 1 - off.LengthSquared()) * MathF.Max(0, 1 - ahead * lamp.Place.W) / (1 + 0.012f * ahead * ahead);
        }
        return sum;
    }

    private static void Describe(ref Lamp lamp)
    {
        var (p, t) = (lamp.Projector, lamp.Projector.Transform);
        // Half the angle, from degrees to radians: 50 gives tan 25°, about 0.47.
        var high = MathF.Tan(p.FieldOfView * MathF.PI / 360);
        var wide = high * p.Aspect;
        // Once four maps are taken, further lamps still shine, but without shadows.
        if (mapCount < MostMaps && p.Material?.Texture("_ShadowMap") is RenderTexture map)
        {
            maps[mapCount++] = map;
            lamp.Map = mapCount;
        }
        var color = p.Material is { } m && m.Has("_Color") ? m.Color("_Color") * p.Color : p.Color;
        lamp.Place = new(t.Position, 1 / p.Far);
        lamp.Forward = new(t.Forward, p.Material?.Number("_HighBeam") ?? 0);
        lamp.Right = new(t.Right / wide, 0);
        lamp.Up = new(t.Up / high, lamp.Map > 0 ? 1 : 0);
        lamp.Light = new Vector4(color.R * color.R, color.G * color.G, color.B * color.B, 0) * Strength(p);

        // Half the size of the beam's far end along each world axis; the box around it and the
        // lamp may also catch things beside the beam.
        var side = Vector3.Abs(t.Right) * (wide * p.Far) + Vector3.Abs(t.Up) * (high * p.Far);
        var end = t.Position + t.Forward * p.Far;
        lamp.Reach = Bounds.FromMinMax(Vector3.Min(t.Position, end - side), Vector3.Max(t.Position, end + side));
    }

    /// <summary>A material may say how strong its lamp is, and that it shines in the dark only.</summary>
    private static float Strength(Projector lamp)
    {
        if (lamp.Material is not { } m || !m.Has("_Intensivity")) return lamp.Strength;
        // The larger one wins: 0.2 from the game and 0.5 from the material give 0.5. If both are
        // 0, Gather leaves the lamp out.
        var dark = MathF.Max(GlobalShader.Vectors.TryGetValue("_TruckHeadlightStrength", out var night) ? night.X : 1, m.Number("_TunnelFakeLightKoeff"));
        return lamp.Strength * m.Number("_Intensivity") * dark;
    }
}
