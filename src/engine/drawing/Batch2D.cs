using System.Numerics;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>A corner of a flat triangle. Colours above 1 are kept until the picture is made.</summary>
public record struct FlatVertex(Vector3 Place, Vector2 TexCoord, Rgba Color, Vector2 TexCoord2 = default)
{
    public FlatVertex(float x, float y, float u, float v, Rgba color) : this(new Vector3(x, y, 0), new Vector2(u, v), color) { }
}

/// <summary>
/// Coloured, textured triangles in many small pieces, sent in few calls: the interface, and flat things in the world.
/// Begin, draw, end; neighbours with equal texture, material and clipping become one call.
/// </summary>
public static unsafe class Batch2D
{
    private const int MostVertices = 65536, MostIndices = MostVertices * 3, Rounds = 3;

    private static readonly FlatVertex[] vertices = new FlatVertex[MostVertices];
    private static readonly ushort[] indices = new ushort[MostIndices];
    private static readonly List<Part> parts = [];
    private static int vertexCount, indexCount, vertexOffset, indexOffset;
    private static uint vertexArray, vertexBuffer, indexBuffer;
    private static Matrix4x4 toClip;
    private static bool open, depthTest;
    private static Material? plain;
    private static Box2? clip;

    private readonly record struct Part(Texture? Texture, Material? Material, Box2? Clip, int FirstIndex, int Count);

    /// <summary>Cuts off what lies outside, in pixels from the bottom left of the picture; null: nothing.</summary>
    public static Box2? Clip { get => clip; set => clip = value; }

    /// <summary>Draws over the picture; places are pixels from its bottom left, y up.</summary>
    public static void Begin() =>
        Begin(new Matrix4x4(2f / Target.Width, 0, 0, 0, 0, 2f / Target.Height, 0, 0, 0, 0, 0, 0, -1, -1, 0, 1) * Target.Flip);

    /// <summary>Places pass through the matrix, as with a camera's View * Projection.</summary>
    public static void Begin(in Matrix4x4 placesToClip, bool testsDepth = false)
    {
        if (open) End();
        open = true;
        toClip = placesToClip;
        depthTest = testsDepth;
        clip = null;
    }

    /// <summary>Indices count within the given corners.</summary>
    public static void Draw(ReadOnlySpan<FlatVertex> corners, ReadOnlySpan<ushort> triangles, Texture? texture, Material? material = null)
    {
        if (corners.Length > MostVertices || triangles.Length > MostIndices) throw new ArgumentException("Too many corners for one call.");
        Reserve(corners.Length, triangles.Length);
        for (var i = 0; i < triangles.Length; i++) indices[indexCount + i] = (ushort)(triangles[i] + vertexCount);
        corners.CopyTo(vertices.AsSpan(vertexCount));
        Add(corners.Length, triangles.Length, texture, material);
    }

    /// <summary>Four corners around its edge.</summary>
    public static void Quad(in FlatVertex a, in FlatVertex b, in FlatVertex c, in FlatVertex d, Texture? texture, Material? material = null)
    {
        Reserve(4, 6);
        (vertices[vertexCount], vertices[vertexCount + 1], vertices[vertexCount + 2], vertices[vertexCount + 3]) = (a, b, c, d);
        var i = indexCount;
        var v = vertexCount;
        indices[i] = (ushort)v; indices[i + 1] = (ushort)(v + 1); indices[i + 2] = (ushort)(v + 2);
        indices[i + 3] = (ushort)v; indices[i + 4] = (ushort)(v + 2); indices[i + 5] = (ushort)(v + 3);
        Add(4, 6, texture, material);
    }

    /// <summary>An upright rectangle with the texture's part from (u0, v0) above left to (u1, v1) below right.</summary>
    public static void Rectangle(Box2 box, Rgba color, Texture? texture = null, float u0 = 0, float v0 = 0, float u1 = 1, float v1 = 1, Material? material = null) =>
        Quad(new(box.X, box.Y, u0, v1, color), new(box.Right, box.Y, u1, v1, color), new(box.Right, box.Top, u1, v0, color), new(box.X, box.Top, u0, v0, color), texture, material);

    public static void End()
    {
        Flush();
        open = false;
        clip = null;
    }

    internal static void Forget()
    {
        (vertexArray, vertexBuffer, indexBuffer, vertexOffset, indexOffset, vertexCount, indexCount) = (0, 0, 0, 0, 0, 0, 0);
        parts.Clear();
    }

    private static void Reserve(int corners, int triangles)
    {
        if (!open) throw new InvalidOperationException("Batch2D.Begin comes first.");
        if (vertexCount + corners > MostVertices || indexCount + triangles > MostIndices) Flush();
    }

    private static void Add(int corners, int triangles, Texture? texture, Material? material)
    {
        if (parts.Count > 0 && parts[^1] is var last && last.Texture == texture && last.Material == material && last.Clip == clip)
            parts[^1] = last with { Count = last.Count + triangles };
        else parts.Add(new Part(texture, material, clip, indexCount, triangles));
        vertexCount += corners;
        indexCount += triangles;
    }

    private static void Flush()
    {
        if (indexCount == 0) { vertexCount = 0; return; }
        if (Screen.IsOpen)
        {
            Upload();
            Draw();
        }
        parts.Clear();
        vertexCount = indexCount = 0;
    }

    /// <summary>Goes round a large buffer, so that nothing is overwritten that the card still draws.</summary>
    private static void Upload()
    {
        if (vertexArray == 0) MakeBuffers();
        if (vertexOffset + vertexCount > MostVertices * Rounds) vertexOffset = 0;
        if (indexOffset + indexCount > MostIndices * Rounds) indexOffset = 0;
        Rlgl.EnableVertexArray(vertexArray);
        fixed (FlatVertex* v = vertices) Rlgl.UpdateVertexBuffer(vertexBuffer, v, vertexCount * sizeof(FlatVertex), vertexOffset * sizeof(FlatVertex));
        fixed (ushort* i = indices) Rlgl.UpdateVertexBufferElements(indexBuffer, i, indexCount * sizeof(ushort), indexOffset * sizeof(ushort));
        var start = vertexOffset * sizeof(FlatVertex);
        Attribute(0, 3, start);
        Attribute(1, 2, start + 12);
        Attribute(2, 4, start + 20);
        Attribute(3, 2, start + 36);
    }

    private static void Draw()
    {
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        if (depthTest) Rlgl.EnableDepthTest(); else Rlgl.DisableDepthTest();
        var scissor = false;
        foreach (var part in parts)
        {
            var material = part.Material ?? (plain ??= new Material("Flat"));
            if (Renderer3D.Program(material) is not { } program) continue;
            if (part.Clip is { } box) { Target.Scissor(box); scissor = true; }
            else if (scissor) { Target.NoScissor(); scissor = false; }
            Renderer3D.SetBlending(material.Rules!.Blending);
            program.Activate();
            program.SetFrame(Renderer3D.Frame);
            program.SetObject(toClip);
            program.SetValues(material, null);
            if (part.Texture != null || part.Material == null) program.SetFirstTexture(part.Texture);
            // The index buffer must be bound to the vertex array anew only after others were.
            Rlgl.EnableVertexArray(vertexArray);
            Rlgl.DrawVertexArrayElements(indexOffset + part.FirstIndex, part.Count, null);
        }
        if (scissor) Target.NoScissor();
        Rlgl.DisableVertexArray();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        vertexOffset += vertexCount;
        indexOffset += indexCount;
    }

    private static void MakeBuffers()
    {
        vertexArray = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(vertexArray);
        vertexBuffer = Rlgl.LoadVertexBuffer(null, MostVertices * Rounds * sizeof(FlatVertex), true);
        indexBuffer = Rlgl.LoadVertexBufferElement(null, MostIndices * Rounds * sizeof(ushort), true);
    }

    private static void Attribute(uint place, int count, int offset)
    {
        Rlgl.SetVertexAttribute(place, count, 0x1406, false, sizeof(FlatVertex), offset);
        Rlgl.EnableVertexAttribute(place);
    }
}
