/*
 * Reserves a vertex buffer of fixed size, which callers fill piece by piece with Set and draw from
 * with Draw. The layout is that of GpuMesh, and the finalizer hands both numbers to GpuBin.
 */
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>Room for many small, changing pieces of triangles without indices.</summary>
internal sealed unsafe class GpuStrip : GpuCopy
{
    private readonly uint vertexArray, vertexBuffer;

    public GpuStrip(int vertices)
    {
        vertexArray = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(vertexArray);
        vertexBuffer = Rlgl.LoadVertexBuffer(null, vertices * sizeof(Vertex), true);
        GpuMesh.SetAttributes();
        Rlgl.DisableVertexArray();
    }

    ~GpuStrip()
    {
        Drop(GpuThing.VertexArray, vertexArray);
        Drop(GpuThing.Buffer, vertexBuffer);
    }

    /// <summary>
    /// Counts in vertices; first + count must stay within the room given to the constructor, as
    /// nothing here checks it.
    /// </summary>
    public void Set(int first, Vertex[] vertices, int count)
    {
        fixed (Vertex* v = vertices) Rlgl.UpdateVertexBuffer(vertexBuffer, v, count * sizeof(Vertex), first * sizeof(Vertex));
    }

    public void Draw(int first, int count)
    {
        Rlgl.EnableVertexArray(vertexArray);
        Rlgl.DrawVertexArray(first, count);
    }
}
