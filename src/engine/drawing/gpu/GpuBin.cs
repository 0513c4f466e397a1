using System.Collections.Concurrent;
using Raylib_cs;

namespace Haulvane.Engine;

internal enum GpuThing { VertexArray, Buffer, Texture, Framebuffer }

/// <summary>Something on the graphics card. With the window that it was made for it is gone.</summary>
internal abstract class GpuCopy
{
    private readonly int window = GpuBin.Window;

    public bool IsThere => window == GpuBin.Window;

    protected void Drop(GpuThing kind, uint id) => GpuBin.Drop(kind, id, window);
}

/// <summary>Memory of the graphics card whose owner was collected; given back on the main thread, where alone that is allowed.</summary>
internal static class GpuBin
{
    private static readonly ConcurrentQueue<(GpuThing Kind, uint Id, int Window)> things = new();

    /// <summary>Counts the windows of this process. Each numbers its things anew, so that old numbers would hit others' things.</summary>
    public static int Window { get; private set; }

    public static void Drop(GpuThing kind, uint id, int window) { if (id != 0) things.Enqueue((kind, id, window)); }

    /// <summary>When the window closes.</summary>
    public static void Forget() => Window++;

    /// <summary>The collector sees only the small objects that stand for it, and would let great amounts lie.</summary>
    public static void Taken(int bytes) { if (bytes > 0) GC.AddMemoryPressure(bytes); }

    public static void Given(int bytes) { if (bytes > 0) GC.RemoveMemoryPressure(bytes); }

    public static void Empty()
    {
        while (things.TryDequeue(out var thing))
        {
            if (thing.Window != Window) continue;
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
