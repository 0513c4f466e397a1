using System.Numerics;

namespace Haulvane.Engine;

/// <summary>A program of the graphics card, known by name.</summary>
public sealed class Shader : Asset
{
    /// <summary>GLSL 330. Null: one of the built-in programs of that name.</summary>
    public string? VertexSource, FragmentSource;

    /// <summary>Names that "has property" answers for, beside the uniforms of the source.</summary>
    public string[] Properties = [];

    /// <summary>A built-in or packaged shader; null when unknown.</summary>
    public static Shader? Find(string name) => ShaderLibrary.Find(name);
}

/// <summary>A shader and its values. Changing a shared material changes all who share it.</summary>
public sealed class Material : Asset
{
    public Shader? Shader;

    /// <summary>2000 solid, 3000 see-through (far to near).</summary>
    public int Queue = 2000;

    /// <summary>The tag "RenderType".</summary>
    public string RenderType = "Opaque";

    [Scene] private Dictionary<string, Vector4> vectors = [];
    [Scene] private Dictionary<string, Asset?> textures = [];
    [Scene] private List<string> keywords = [];

    public Material() { }

    public Material(string shader, string name = "") { Shader = Engine.Shader.Find(shader); Name = name; }

    /// <summary>Grows with every change.</summary>
    internal int Version { get; private set; }
    internal IReadOnlyDictionary<string, Vector4> Vectors => vectors;
    internal IReadOnlyDictionary<string, Asset?> Textures => textures;
    internal IReadOnlyList<string> Keywords => keywords;

    public Material Copy(string? name = null) => new()
    {
        Name = name ?? Name, Shader = Shader, Queue = Queue, RenderType = RenderType,
        vectors = new(vectors), textures = new(textures), keywords = [.. keywords],
    };

    public bool Has(string property) => vectors.ContainsKey(property) || textures.ContainsKey(property) || ShaderLibrary.HasProperty(Shader, property);

    /// <summary>Setting a property that the shader lacks does nothing.</summary>
    public void Set(string property, float value) => Set(property, new Vector4(value, 0, 0, 0));
    public void Set(string property, Rgba value) => Set(property, new Vector4(value.R, value.G, value.B, value.A));
    public void Set(string property, Vector4 value) { if (!Has(property)) return; vectors[property] = value; Version++; }
    public void Set(string property, Asset? texture) { if (!Has(property)) return; textures[property] = texture; Version++; }

    public float Number(string property) => Vector(property).X;
    public Vector4 Vector(string property) => vectors.GetValueOrDefault(property);
    public Rgba Color(string property) { var v = Vector(property); return new Rgba(v.X, v.Y, v.Z, v.W); }
    public Asset? Texture(string property) => textures.GetValueOrDefault(property);

    public bool Keyword(string name) => keywords.Contains(name);

    public void SetKeyword(string name, bool on)
    {
        if (on == keywords.Contains(name)) return;
        if (on) keywords.Add(name); else keywords.Remove(name);
        Version++;
    }
}

/// <summary>Shader values for the whole picture. Renderer beats material beats global.</summary>
public static class GlobalShader
{
    internal static readonly Dictionary<string, Vector4> Vectors = [];
    internal static readonly Dictionary<string, Asset?> Textures = [];

    public static void Set(string property, float value) => Vectors[property] = new Vector4(value, 0, 0, 0);
    public static void Set(string property, Vector4 value) => Vectors[property] = value;
    public static void Set(string property, Rgba value) => Vectors[property] = new Vector4(value.R, value.G, value.B, value.A);
    public static void Set(string property, Asset? texture) => Textures[property] = texture;
    public static float Number(string property) => Vectors.GetValueOrDefault(property).X;
}
