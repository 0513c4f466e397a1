using System.Collections.Concurrent;

namespace Haulvane.Engine;

/// <summary>
/// The built-in programs. Vertex colours count everywhere, with the gloss in alpha.
/// <list type="table">
/// <item>"Lit": any solid thing; _Color, _MainTex; keyword _EMISSION makes it glow by _EmissionStrength.</item>
/// <item>"Wall": buildings; slopes are tiled, brown walls boarded, all others plastered.</item>
/// <item>"Ground": grass, earth and rock by vertex colour and _MainTex, with grain that never repeats visibly.</item>
/// <item>"Mountain": the land behind the land, with snow by vertex alpha. "Wire": see Wire.vert.</item>
/// <item>"Leaves": trees and bushes; light shines through; the wind moves what has vertex alpha.</item>
/// <item>"Road": asphalt; texture coordinates are metres across from the middle and along. _EdgeLine, _CenterLine, _LaneLine: see Road.frag. _WaterLevel wets it.</item>
/// <item>"Water": lakes and rivers; see-through at the shore by vertex alpha.</item>
/// <item>"Window": house windows: mirror by day; lit by night where vertex alpha is above a half.</item>
/// <item>"Paint": vehicle bodies, clear-coated; see Paint.frag for its textures and numbers.</item>
/// <item>"Glass": see-through and mirroring. "Glow": adds light, round by its texture coordinates, as strong as the night lamps.</item>
/// <item>"Shine": a slanted band of light over a picture of the interface, at _PositionX from -1 (left, unseen) to 1 (right); _Color is its light.</item>
/// <item>"Rubber": what sliding tyres leave on a road.</item>
/// <item>"Unlit": colour and picture as they are; see-through in its queue. "Sky". "Depth". "LampDepth": distance from a lamp, for <see cref="Projector"/>. "Projector": the material of one.</item>
/// </list>
/// </summary>
internal static class ShaderLibrary
{
    private static readonly ConcurrentDictionary<string, Shader> known = new();
    private static readonly ConcurrentDictionary<string, string> files = new();

    static ShaderLibrary()
    {
        Add(new() { Name = "Lit" });
        Add(new() { Name = "Paint", Rank = 1 });
        Add(new() { Name = "Wall", Rank = 1 });
        Add(new() { Name = "Window", Rank = 1 });
        Add(new() { Name = "Leaves", Rank = 2 });
        Add(new() { Name = "Grass", TwoSided = true });
        Add(new() { Name = "Road", Rank = -1 });
        Add(new() { Name = "Ground", Rank = 9 });
        Add(new() { Name = "Mountain", Rank = 10 });
        Add(new() { Name = "Wire", TwoSided = true, Blending = Blending.Alpha, Queue = 2950 });
        Add(new() { Name = "Water", Rank = 10, Blending = Blending.Alpha, Queue = 2900 });
        Add(new() { Name = "Glass", Blending = Blending.Alpha, Queue = 3000 });
        Add(new() { Name = "Glow", Blending = Blending.Add, TwoSided = true, Queue = 3000 });
        Add(new() { Name = "Rubber", TwoSided = true, Blending = Blending.Alpha, Queue = 2950 });
        Add(new() { Name = "Unlit", TwoSided = true });
        Add(new() { Name = "Projector" });
        Add(new() { Name = "LampDepth" });
        Add(new() { Name = "Sky", Rank = 15 });
        Add(new() { Name = "Depth" });
        Add(new() { Name = "Smooth" });
        Add(new() { Name = "Flat", Blending = Blending.Alpha, Queue = 3000 });
        Add(new() { Name = "Shine", Blending = Blending.Alpha, Queue = 3000 });
        Add(new() { Name = "Sprite", Blending = Blending.Alpha, Queue = 3000 });
        Add(new() { Name = "Flare", Blending = Blending.Add, Queue = 3000 });
        Add(new() { Name = "Smoke", Blending = Blending.Alpha, Queue = 3000 });
        Add(new() { Name = "Streak", Blending = Blending.Alpha, Queue = 3000 });
        Add(new() { Name = "Copy", Blending = Blending.Alpha, Queue = 3000 });
    }

    /// <summary>Built in or packaged; null when unknown.</summary>
    public static bool IsBuiltIn(Shader shader) => known.GetValueOrDefault(shader.Name) == shader;

    public static Shader? Find(string name) => known.GetValueOrDefault(name) ?? Resources.Load<Shader>(name);

    /// <summary>A packaged shader without own source runs the built-in program that it names.</summary>
    public static Shader Program(Shader shader) =>
        shader.FragmentSource == null && known.GetValueOrDefault(shader.BuiltIn ?? shader.Name) is { } builtIn ? builtIn : shader;

    public static bool HasProperty(Shader? shader, string property)
    {
        if (shader == null) return false;
        foreach (var name in shader.Properties) if (name == property) return true;
        foreach (var p in ShaderText.Of(Program(shader)).Properties) if (p.Name == property) return true;
        return false;
    }

    public static System.Numerics.Vector4 DefaultOf(Shader? shader, string property)
    {
        if (shader == null) return default;
        foreach (var p in ShaderText.Of(Program(shader)).Properties) if (p.Name == property) return p.Default;
        return default;
    }

    public static string Text(string file) => files.GetOrAdd(file, static name =>
    {
        using var stream = typeof(ShaderLibrary).Assembly.GetManifestResourceStream("shaders/" + name);
        return stream == null ? "" : new StreamReader(stream).ReadToEnd();
    });

    private static void Add(Shader shader) => known[shader.Name] = shader;
}
