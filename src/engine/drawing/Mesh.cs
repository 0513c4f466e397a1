using System.Numerics;
using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>28 bytes. Normal as signed bytes, colour as bytes with gloss in alpha.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector3 Position;
    public uint Normal;
    public uint Color;
    public Vector2 TexCoord;

    public static uint PackNormal(Vector3 n)
    {
        n = Num.Normalize(n);
        return (byte)(sbyte)MathF.Round(n.X * 127) | (uint)(byte)(sbyte)MathF.Round(n.Y * 127) << 8 | (uint)(byte)(sbyte)MathF.Round(n.Z * 127) << 16;
    }

    public static Vector3 UnpackNormal(uint n) => new((sbyte)(n & 255) / 127f, (sbyte)(n >> 8 & 255) / 127f, (sbyte)(n >> 16 & 255) / 127f);
}

/// <summary>Triangles with 16-bit indices. A triangle a, b, c faces the side to which cross(b - a, c - a) points.</summary>
public sealed class Mesh : Asset
{
    private static int lastId;
    [Scene] private Vertex[] vertices = [];
    [Scene] private ushort[] indices = [];

    public Mesh() { }

    /// <param name="parts">How many indices each material draws, in order; null: one material draws all.</param>
    public Mesh(string name, Vertex[] vertices, ushort[] indices, int[]? parts = null)
    {
        Name = name;
        Set(vertices, indices, parts);
    }

    public IReadOnlyList<Vertex> Vertices => vertices;
    public IReadOnlyList<ushort> Indices => indices;
    [field: Scene] public int[] Parts { get; private set; } = [];
    [field: Scene] public Bounds Bounds { get; private set; }

    internal GpuMesh? Gpu;
    internal readonly int Id = Interlocked.Increment(ref lastId);

    /// <summary>Grows with every change, so that the drawing side knows when to upload anew.</summary>
    internal int Version { get; private set; }

    internal Vertex[] VertexArray => vertices;
    internal ushort[] IndexArray => indices;

    public void Set(Vertex[] newVertices, ushort[] newIndices, int[]? parts = null)
    {
        if (newVertices.Length > 65536) throw new ArgumentException($"Mesh {Name} has {newVertices.Length} vertices; 65,536 fit.");
        vertices = newVertices;
        indices = newIndices;
        Parts = parts ?? [newIndices.Length];
        Version++;
        if (vertices.Length == 0) { Bounds = default; return; }
        var (min, max) = (vertices[0].Position, vertices[0].Position);
        foreach (var v in vertices) { min = Vector3.Min(min, v.Position); max = Vector3.Max(max, v.Position); }
        Bounds = Bounds.FromMinMax(min, max);
    }
}
