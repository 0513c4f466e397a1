/*
 * Uploads a mesh's vertices and 16-bit indices and draws ranges of them. Of is the way in: it
 * keeps the copy in mesh.Gpu and makes a new one when the window or the mesh's version has
 * changed. A replaced copy is freed by its finalizer, which only queues the numbers in GpuBin,
 * since the collector runs it on a thread of its own.
 */
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>A mesh's copy on the graphics card.</summary>
internal sealed unsafe class GpuMesh : GpuCopy
{
    private const int Float = 0x1406, SignedByte = 0x1400, Byte = 0x1401;
    private readonly uint vertexArray, vertexBuffer, indexBuffer;
    private readonly int size;

    private GpuMesh(Mesh mesh)
    {
        Version = mesh.Version;
        vertexArray = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(vertexArray);
        fixed (Vertex* v = mesh.VertexArray) vertexBuffer = Rlgl.LoadVertexBuffer(v, mesh.VertexArray.Length * sizeof(Vertex), false);
        // The attributes refer to the vertex buffer bound at this moment, and the vertex array
        // also remembers the index buffer loaded next; so both come before it is disabled.
        SetAttributes();
        fixed (ushort* i = mesh.IndexArray) indexBuffer = Rlgl.LoadVertexBufferElement(i, mesh.IndexArray.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
        size = mesh.VertexArray.Length * sizeof(Vertex) + mesh.IndexArray.Length * sizeof(ushort);
        GpuBin.Taken(size);
    }

    ~GpuMesh()
    {
        Drop(GpuThing.VertexArray, vertexArray);
        Drop(GpuThing.Buffer, vertexBuffer);
        Drop(GpuThing.Buffer, indexBuffer);
        GpuBin.Given(size);
    }

    private int Version { get; }

    /// <summary>Uploads at the first use and after a change; null for an empty mesh.</summary>
    public static GpuMesh? Of(Mesh mesh)
    {
        // The version is compared for equality, so any change of it leads to a full new upload.
        if (mesh.Gpu is { IsThere: true } ready && ready.Version == mesh.Version) return ready;
        using var part = FrameProfile.In(FramePart.Meshes, mesh.Name);
        return mesh.Gpu = mesh.IndexArray.Length == 0 ? null : new GpuMesh(mesh);
    }

    /// <summary>Tells the bound vertex array how a <see cref="Vertex"/> is laid out.</summary>
    public static void SetAttributes()
    {
        // Offsets in bytes: three floats at 0, four signed bytes at 12, four bytes at 16, two
        // floats at 20. They must follow the fields of Vertex; normalized bytes reach the shader
        // as fractions, 255 as 1.
        Attribute(0, 3, Float, false, 0);
        Attribute(1, 2, Float, false, 20);
        Attribute(2, 4, SignedByte, true, 12);
        Attribute(3, 4, Byte, true, 16);
    }

    /// <summary>
    /// Both numbers count indices, not bytes.
    /// </summary>
    public void Draw(int firstIndex, int count)
    {
        Rlgl.EnableVertexArray(vertexArray);
        Rlgl.DrawVertexArrayElements(firstIndex, count, null);
    }

    private static void Attribute(uint place, int count, int type, bool normalized, int offset)
    {
        Rlgl.SetVertexAttribute(place, count, type, normalized, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(place);
    }
}
