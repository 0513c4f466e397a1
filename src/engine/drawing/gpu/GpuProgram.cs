/*
 * Compiles shaders, one program for each set of keywords, and sends them uniforms and textures
 * while leaving out what they already hold. Of finds or compiles a program; then Activate must
 * come before the setters, because uniforms go to the program in use. SetFrame comes before
 * SetLamps, which relies on its stamp. Uniform values stay with their program, but texture units
 * are shared by all of them, so the static unitsOwner tells whose textures are bound there now.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>A shader with its keywords, compiled. Remembers where its values go and whose values it holds.</summary>
internal sealed unsafe class GpuProgram
{
    /// <summary>Texture units: noise, shadow map and four lamp maps come first, those of the material after them.</summary>
    private const int FirstMaterialUnit = 6;
    /// <summary>
    /// In the order in which SetLamps passes their places to Lamps.Send.
    /// </summary>
    private static readonly string[] lampNames = ["lampCount", "lampPlace", "lampForward", "lampRight", "lampUp", "lampLight"];
    /// <summary>
    /// A failed compilation is kept as null, so that it isn't tried again at each use.
    /// </summary>
    private static readonly Dictionary<(Shader, string), GpuProgram?> made = [];
    /// <summary>
    /// The program last enabled here, and the one whose material textures fill the units from
    /// FirstMaterialUnit on; null when unknown.
    /// </summary>
    private static GpuProgram? active, unitsOwner;
    private static uint clearTexture, noCube;

    private readonly uint id;
    private readonly ShaderProperty[] properties;
    /// <summary>
    /// Runs parallel to properties; a negative place means that the compiled program has no such
    /// uniform, and the setters then do nothing.
    /// </summary>
    private readonly int[] places;
    private readonly int[] frame = new int[(int)FrameValue.Count];
    private readonly int objectToWorld;
    private readonly int[] lamps;
    private int lampBits, lampStamp;
    private Material? values;
    private int valuesVersion, frameStamp;
    private Dictionary<string, Vector4>? rendererValues;

    private GpuProgram(uint id, ShaderProperty[] properties)
    {
        this.id = id;
        this.properties = properties;
        // Find asks the graphics library by id, which therefore has to be set first.
        places = [.. properties.Select(p => Find(p.Name))];
        objectToWorld = Find("objectToWorld");
        lamps = [.. lampNames.Select(Find)];
        for (var i = 0; i < frame.Length; i++) frame[i] = Find(FrameValues.Names[i]);
        Activate();
        // Samplers are given their units once, as these never change: noise 0 up to lampDepth4 5.
        // The number of Samplers must equal FirstMaterialUnit, or the material's textures would
        // collide with them.
        for (var i = 0; i < FrameValues.Samplers.Length; i++) SetInt(Find(FrameValues.Samplers[i]), i);
        // Only textures and cubes take a unit: for a texture, a float and a cube they are 6 and 7.
        // SetValues counts in the same way and must go on doing so.
        var unit = FirstMaterialUnit;
        for (var i = 0; i < properties.Length; i++)
            if (properties[i].Kind is PropertyKind.Texture or PropertyKind.Cube) SetInt(places[i], unit++);
    }

    /// <summary>Null when it doesn't compile; the log says why.</summary>
    public static GpuProgram? Of(Shader shader, IReadOnlyList<string> keywords)
    {
        shader = ShaderLibrary.Program(shader);
        // The order of the keywords counts: "A B" and "B A" are two programs.
        var key = (shader, keywords.Count == 0 ? "" : string.Join(' ', keywords));
        if (made.TryGetValue(key, out var program)) return program;
        return made[key] = Compile(shader, keywords);
    }

    /// <summary>
    /// Nothing is unloaded here. The numbers are only dropped, so that none of them is used with
    /// another window.
    /// </summary>
    public static void ForgetAll() { made.Clear(); active = unitsOwner = null; clearTexture = noCube = 0; }

    /// <summary>After others have used the graphics library.</summary>
    public static void Deactivate() => active = null;

    /// <summary>
    /// Skipped when already active, so whoever enables another shader past this class must call
    /// Deactivate afterwards.
    /// </summary>
    public void Activate()
    {
        if (active == this) return;
        active = this;
        Rlgl.EnableShader(id);
    }

    /// <summary>Values of the picture being made; sent once for each.</summary>
    public void SetFrame(FrameValues picture)
    {
        // Stamps begin at 1 and frameStamp at 0, so a new program gets its first picture's values.
        if (frameStamp == picture.Stamp) return;
        frameStamp = picture.Stamp;
        picture.Send(frame);
    }

    public void SetObject(in Matrix4x4 matrix) => SetMatrix(objectToWorld, matrix);

    /// <summary>Renderer beats material beats global beats the shader's own default.</summary>
    public void SetValues(Material material, Dictionary<string, Vector4>? own)
    {
        // One sum stands for both versions: raising either makes the values held here stale.
        var version = material.Version + GlobalShader.Version;
        // A renderer's own values come without a version, so they are sent each time. The draw
        // after them sends everything too, or they would stay behind on the next object.
        var same = own == null && rendererValues == null && values == material && valuesVersion == version;
        // With the same values but another owner of the units, the loop below only binds the
        // textures again.
        if (same && unitsOwner == this) return;
        (values, valuesVersion, rendererValues, unitsOwner) = (material, version, own, this);
        var unit = FirstMaterialUnit;
        for (var i = 0; i < properties.Length; i++)
        {
            var p = properties[i];
            switch (p.Kind)
            {
                // The unit moves on even when the texture is missing, to stay in step with the
                // constructor.
                case PropertyKind.Texture: BindTexture(unit++, material, p); break;
                case PropertyKind.Cube: BindCube(unit++, material, p); break;
                case PropertyKind.Matrix when !same: SetMatrix(places[i], material.Matrices.TryGetValue(p.Name, out var m) ? m : Matrix4x4.Identity); break;
                case PropertyKind.Matrix: break;
                default: if (!same) SetVector(places[i], p.Kind, Value(material, own, p)); break;
            }
        }
    }

    /// <summary>In place of the material's first texture.</summary>
    public void SetFirstTexture(Texture? texture)
    {
        // The next SetValues finds no owner and binds the material's own textures again.
        Rlgl.ActiveTextureSlot(FirstMaterialUnit);
        Rlgl.EnableTexture(GpuTexture.IdOf(texture));
        unitsOwner = null;
    }

    /// <summary>Which lamps reach the object, a bit for each.</summary>
    public void SetLamps(int bits)
    {
        // The same bits are sent again in a new picture, since the lamps behind them may have
        // moved.
        if (bits == lampBits && lampStamp == frameStamp) return;
        (lampBits, lampStamp) = (bits, frameStamp);
        Lamps.Send(bits, lamps[0], lamps[1], lamps[2], lamps[3], lamps[4], lamps[5]);
    }

    public static void SetMatrix(int place, in Matrix4x4 matrix)
    {
        // System.Numerics keeps the translation in its last row, raylib in its last column; hence
        // the transposing.
        if (place >= 0) Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(matrix));
    }

    public static void SetInt(int place, int value)
    {
        if (place >= 0) Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Int, 1);
    }

    public static void SetVectors(int place, Vector4[] values, int count)
    {
        // The array may be longer than count, but not shorter: the library reads count vectors
        // from its start.
        if (place < 0 || count == 0) return;
        fixed (Vector4* v = values) Rlgl.SetUniform(place, v, (int)ShaderUniformDataType.Vec4, count);
    }

    public static void SetVector(int place, PropertyKind kind, Vector4 value)
    {
        if (place < 0) return;
        // Whole numbers travel in X as floats and lose their fraction here: 2.9 becomes 2.
        if (kind == PropertyKind.Int) { SetInt(place, (int)value.X); return; }
        // The library reads as many floats as the type has, from X on, and ignores the rest.
        var type = kind switch { PropertyKind.Float => ShaderUniformDataType.Float, PropertyKind.Vec2 => ShaderUniformDataType.Vec2, PropertyKind.Vec3 => ShaderUniformDataType.Vec3, _ => ShaderUniformDataType.Vec4 };
        Rlgl.SetUniform(place, &value, (int)type, 1);
    }

    private static Vector4 Value(Material material, Dictionary<string, Vector4>? own, ShaderProperty p)
    {
        if (own != null && own.TryGetValue(p.Name, out var value)) return value;
        if (material.Vectors.TryGetValue(p.Name, out value)) return value;
        return GlobalShader.Vectors.TryGetValue(p.Name, out value) ? value : p.Default;
    }

    private static void BindTexture(int unit, Material material, ShaderProperty p)
    {
        // A sprite stands for the texture it is cut from. Anything else that is no texture counts
        // as unset: clear if the property says so, otherwise white from IdOf.
        var asset = material.Textures.GetValueOrDefault(p.Name);
        var texture = asset is Sprite sprite ? sprite.Texture : asset as Texture;
        Rlgl.ActiveTextureSlot(unit);
        Rlgl.EnableTexture(texture == null && p.ClearTexture ? ClearTexture : GpuTexture.IdOf(texture));
    }

    private static void BindCube(int unit, Material material, ShaderProperty p)
    {
        var asset = material.Textures.GetValueOrDefault(p.Name);
        Rlgl.ActiveTextureSlot(unit);
        Rlgl.EnableTextureCubemap(asset is CubeMap cube && GpuCube.Of(cube) is { } gpu ? gpu.Id : NoCube);
    }

    /// <summary>
    /// Six sides of one pixel with four bytes each, made at the first need.
    /// </summary>
    private static uint NoCube => noCube != 0 ? noCube : noCube = GpuCube.Make(new byte[24], 1);

    /// <summary>Of the kind of the pictures that take its place: for another kind software drawing makes the program anew.</summary>
    private static uint ClearTexture => clearTexture != 0 ? clearTexture : clearTexture = GpuTexture.Make(4, 4, new byte[(16 + 4 + 1) * 4], 3, Sampling.Mipmapped, false);

    private static GpuProgram? Compile(Shader shader, IReadOnlyList<string> keywords)
    {
        using var part = FrameProfile.In(FramePart.Programs, shader.Name);
        var text = ShaderText.Of(shader);
        // The texts must stay pinned while the library reads them through bare pointers.
        fixed (byte* vertex = Text(text.Vertex, keywords), fragment = Text(text.Fragment, keywords))
        {
            var id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
            // The library answers its own plain program when a text doesn't compile.
            if (id != 0 && id != Rlgl.GetShaderIdDefault()) return new GpuProgram(id, text.Properties);
        }
        PlatformLog.Error($"Shader \"{shader.Name}\" can't be used.");
        return null;
    }

    private static byte[] Text(string source, IReadOnlyList<string> keywords) => Encoding.UTF8.GetBytes(ShaderText.WithKeywords(source, keywords) + "\0");

    /// <summary>
    /// The library reads up to the zero byte, which C# strings don't bring along. It answers -1 for
    /// a uniform that is absent or was optimized away.
    /// </summary>
    private int Find(string name)
    {
        fixed (byte* text = Encoding.UTF8.GetBytes(name + "\0")) return Rlgl.GetLocationUniform(id, (sbyte*)text);
    }
}
