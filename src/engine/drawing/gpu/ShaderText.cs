/*
 * Puts a shader's vertex and fragment text together and reads from them which values a material
 * can set. Of does this once and keeps the result in the shader; GpuProgram then calls
 * WithKeywords on both texts for each set of keywords. What a text contains decides which common
 * files go before it, so certain function names in the shaders act as switches.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Haulvane.Engine;

internal enum PropertyKind { Float, Vec2, Vec3, Vec4, Int, Matrix, Texture, Cube }

/// <summary>A value that materials can set: a uniform whose name starts with "_".</summary>
/// <param name="ClearTexture">Unset textures are white, or clear where the declaration's comment says "clear".</param>
internal sealed record ShaderProperty(string Name, PropertyKind Kind, Vector4 Default, bool ClearTexture);

/// <summary>The whole text of a program, put together from its shader and the common files.</summary>
internal sealed partial class ShaderText
{
    public required string Vertex { get; init; }
    public required string Fragment { get; init; }
    public required ShaderProperty[] Properties { get; init; }

    public static ShaderText Of(Shader shader) => shader.Text ??= Make(shader);

    /// <summary>
    /// The version has to be the first line. The keywords come before the common text, so that its
    /// conditions can see them too.
    /// </summary>
    public static string WithKeywords(string text, IReadOnlyList<string> keywords) =>
        "#version 330\n#extension GL_ARB_texture_gather : enable\n" + string.Concat(keywords.Select(k => $"#define {k}\n")) + ShaderLibrary.Text("common.glsl") + text;

    private static ShaderText Make(Shader shader)
    {
        // A source carried by the shader itself goes before the library's file.
        var fragment = shader.FragmentSource ?? ShaderLibrary.Text(shader.Name + ".frag");
        // Both are asked before anything is put in front, so the common files can't set off these
        // switches themselves.
        var isSurface = fragment.Contains("void surface(");
        var isFlat = fragment.Contains("vec4 flat_color(");
        if (isSurface) fragment = ShaderLibrary.Text("light.glsl") + fragment;
        if (isFlat) fragment = ShaderLibrary.Text("flat.glsl") + fragment;
        var vertex = shader.VertexSource ?? ShaderLibrary.Text(shader.Name + ".vert");
        // No vertex text of its own: the common one for flat or for mesh drawing serves, and may
        // in turn ask for vertex.glsl below.
        if (vertex == "") vertex = ShaderLibrary.Text(isFlat ? "flat.vert" : "mesh.vert");
        if (vertex.Contains(" put(")) vertex = ShaderLibrary.Text("vertex.glsl") + vertex;
        // Properties are read after the joining, so declarations in the files put in front count
        // too. When both texts declare a name, the vertex text's default wins.
        return new ShaderText
        {
            Vertex = vertex,
            Fragment = fragment,
            Properties = [.. Declaration().Matches(vertex + "\n" + fragment).Select(Read).DistinctBy(p => p.Name)],
        };
    }

    private static ShaderProperty Read(Match m)
    {
        var kind = m.Groups["type"].Value switch
        {
            "float" => PropertyKind.Float,
            "vec2" => PropertyKind.Vec2,
            "vec3" => PropertyKind.Vec3,
            "int" => PropertyKind.Int,
            "mat4" => PropertyKind.Matrix,
            "sampler2D" => PropertyKind.Texture,
            "samplerCube" => PropertyKind.Cube,
            _ => PropertyKind.Vec4,
        };
        // Read with a point as decimal sign, whatever the computer's language is.
        var numbers = Number().Matches(m.Groups["value"].Value.Replace("vec", "")).Select(n => float.Parse(n.Value, CultureInfo.InvariantCulture)).ToArray();
        // "vec4(1.0)" leaves the 4 of its type behind.
        if (kind is PropertyKind.Vec2 or PropertyKind.Vec3 or PropertyKind.Vec4 && numbers.Length > 0) numbers = numbers[1..];
        // Missing parts repeat the last number: "vec4(1.0)" gives 1, 1, 1, 1 and "vec3(1.0, 0.5)"
        // gives 1, 0.5, 0.5. Without a default all are 0.
        float At(int i) => numbers.Length == 0 ? 0 : numbers[Math.Min(i, numbers.Length - 1)];
        var value = kind is PropertyKind.Float or PropertyKind.Int ? new Vector4(At(0), 0, 0, 0) : new Vector4(At(0), At(1), At(2), At(3));
        return new ShaderProperty(m.Groups["name"].Value, kind, value, m.Groups["comment"].Value.Contains("clear"));
    }

    /// <summary>
    /// The declaration must begin its line, so one behind "//" isn't found. The comment group is
    /// what follows the semicolon on that line, where Read looks for "clear".
    /// </summary>
    [GeneratedRegex(@"^\s*uniform\s+(?<type>\w+)\s+(?<name>_\w+)\s*(=\s*(?<value>[^;]+))?;(?<comment>[^\n]*)", RegexOptions.Multiline)]
    private static partial Regex Declaration();

    [GeneratedRegex(@"-?\d+(\.\d+)?")]
    private static partial Regex Number();
}
