using System.Numerics;

namespace Haulvane.Engine;

/// <summary>How a surface is laid over what is behind it.</summary>
public enum Blending
{
    /// <summary>Covers it; in see-through queues by its opacity.</summary>
    Solid,
    Alpha,
    Add,
}

/// <summary>
/// A program of the graphics card, known by name. Its fragment source (GLSL 330) holds one of these functions; the rest is added to it:
/// "void surface(inout Surface s)" describes a lit surface, see light.glsl; "vec4 flat_color()" colours interface pictures, see flat.glsl;
/// "void main()" does all by itself. Uniforms named "_..." are the properties of materials.
/// </summary>
public sealed class Shader : Asset
{
    /// <summary>Null: those of the built-in program.</summary>
    public string? VertexSource, FragmentSource;

    /// <summary>The built-in program that this one runs, when it has another name and no source.</summary>
    public string? BuiltIn;

    /// <summary>Names that "has property" answers for, beside the uniforms of the source.</summary>
    public string[] Properties = [];

    public Blending Blending;
    public bool TwoSided;

    /// <summary>What new materials get.</summary>
    public int Queue = 2000;

    internal ShaderText? Text;

    /// <summary>Solid surfaces of a lower rank are drawn first, so that they hide the dear ones.</summary>
    internal int Rank;

    /// <summary>A built-in or packaged shader; null when unknown.</summary>
    public static Shader? Find(string name) => ShaderLibrary.Find(name);
}

/// <summary>A shader and its values. Changing a shared material changes all who share it.</summary>
public sealed class Material : Asset
{
    private const int LastSolidQueue = 2500;

    public Shader? Shader;

    /// <summary>2000 solid, 3000 see-through (far to near).</summary>
    public int Queue = 2000;

    internal bool IsSolid => Queue <= LastSolidQueue;

    /// <summary>The tag "RenderType".</summary>
    public string RenderType = "Opaque";

    [Scene] private Dictionary<string, Vector4> vectors = [];
    [Scene] private Dictionary<string, Asset?> textures = [];
    [Scene] private Dictionary<string, Matrix4x4> matrices = [];
    [Scene] private List<string> keywords = [];

    public Material() { }

    public Material(string shader, string name = "")
    {
        Name = name;
        Shader = Engine.Shader.Find(shader);
        if (Shader == null) PlatformLog.Error($"Shader \"{shader}\" does not exist.");
        Queue = Shader?.Queue ?? 2000;
    }

    /// <summary>Grows with every change.</summary>
    internal int Version { get; private set; }
    internal int KeywordVersion { get; private set; }
    internal Dictionary<string, Vector4> Vectors => vectors;
    internal Dictionary<string, Asset?> Textures => textures;
    internal Dictionary<string, Matrix4x4> Matrices => matrices;
    internal List<string> Keywords => keywords;

    /// <summary>The shader whose rules count: the built-in one behind a packaged name.</summary>
    internal Shader? Rules;
    internal GpuProgram? Program, LampProgram, LampMapProgram;
    internal (Shader? Shader, int Keywords, int Window) ProgramMadeFor;

    public Material Copy(string? name = null) => new()
    {
        Name = name ?? Name,
        Shader = Shader,
        Queue = Queue,
        RenderType = RenderType,
        vectors = new(vectors),
        textures = new(textures),
        matrices = new(matrices),
        keywords = [.. keywords],
    };

    public bool Has(string property) => ShaderLibrary.HasProperty(Shader, property);

    /// <summary>Setting a property that the shader lacks does nothing.</summary>
    public void Set(string property, float value) => Set(property, new Vector4(value, 0, 0, 0));
    public void Set(string property, Rgba value) => Set(property, new Vector4(value.R, value.G, value.B, value.A));
    public void Set(string property, Vector4 value) { if (!Has(property)) return; vectors[property] = value; Version++; }
    public void Set(string property, Asset? texture) { if (!Has(property)) return; textures[property] = texture; Version++; }
    public void Set(string property, Matrix4x4 value) { if (!Has(property)) return; matrices[property] = value; Version++; }

    /// <summary>Which part of the texture is shown: its coordinates are scaled, then moved.</summary>
    public void SetArea(string texture, Vector2 offset, Vector2 scale) => Set(texture + "_ST", new Vector4(scale, offset.X, offset.Y));

    public float Number(string property) => Vector(property).X;
    public Vector4 Vector(string property) => vectors.TryGetValue(property, out var value) ? value : ShaderLibrary.DefaultOf(Shader, property);
    public Rgba Color(string property) { var v = Vector(property); return new Rgba(v.X, v.Y, v.Z, v.W); }
    public Asset? Texture(string property) => textures.GetValueOrDefault(property);

    public bool Keyword(string name) => keywords.Contains(name);

    public void SetKeyword(string name, bool on)
    {
        if (on == keywords.Contains(name)) return;
        if (on) keywords.Add(name); else keywords.Remove(name);
        keywords.Sort(StringComparer.Ordinal);
        KeywordVersion++;
        Version++;
    }
}

/// <summary>Shader values for the whole picture. Renderer beats material beats global.</summary>
public static class GlobalShader
{
    internal static readonly Dictionary<string, Vector4> Vectors = [];

    internal static int Version;

    public static void Set(string property, float value) => Set(property, new Vector4(value, 0, 0, 0));
    public static void Set(string property, Rgba value) => Set(property, new Vector4(value.R, value.G, value.B, value.A));

    public static void Set(string property, Vector4 value)
    {
        if (Vectors.TryGetValue(property, out var old) && old == value) return;
        Vectors[property] = value;
        Version++;
    }

    internal static void Reset() { Vectors.Clear(); Version++; }
}
