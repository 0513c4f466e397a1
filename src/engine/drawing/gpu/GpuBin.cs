using System.Collections.Concurrent;
using Raylib_cs;

namespace Haulvane.Engine;

internal enum GpuThing { VertexArray, Buffer, Texture, Framebuffer }

/// <summary>Memory of the graphics card whose owner was collected; given back on the main thread, where alone that is allowed.</summary>
internal static class GpuBin
{
    private static readonly ConcurrentQueue<(GpuThing Kind, uint Id)> things = new();

    public static void Drop(GpuThing kind, uint id) { if (id != 0) things.Enqueue((kind, id)); }

    /// <summary>The collector sees only the small objects that stand for it, and would let great amounts lie.</summary>
    public static void Taken(int bytes) { if (bytes > 0) GC.AddMemoryPressure(bytes); }

    public static void Given(int bytes) { if (bytes > 0) GC.RemoveMemoryPressure(bytes); }

    public static void Empty()
    {
        while (things.TryDequeue(out var thing))
        {
            switch (thing.Kind)
            {
                case GpuThing.VertexArray: Rlgl.UnloadVertexArray(thing.Id); break;
                case GpuThing.Buffer: Rlgl.UnloadVertexBuffer(thing.Id); break;
                case GpuThing.Texture: Rlgl.UnloadTexture(thing.Id); break;
                case GpuThing.Framebuffer: Rlgl.UnloadFramebuffer(thing.Id); break;
            }
        }
    }
}
