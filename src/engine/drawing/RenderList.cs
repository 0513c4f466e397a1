/*
 * Keeps parallel arrays in which one index stands for a renderer, its box and the version of that
 * box. Add appends and Remove only leaves a null, so slots hold still until Refresh closes the
 * gaps and rereads changed boxes. Refresh therefore has to run before the boxes are used for
 * culling, and it may change Slot numbers.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Haulvane.Engine;

/// <summary>All renderers in order of age, with their world boxes side by side, so that finding the visible ones touches little memory.</summary>
internal static class RenderList
{
    private static Renderer?[] items = new Renderer?[256];
    private static Vector3[] centers = new Vector3[256], extents = new Vector3[256];
    private static int[] versions = new int[256];
    private static bool holes;

    public static int Count { get; private set; }
    public static ReadOnlySpan<Renderer?> Items => items.AsSpan(0, Count);
    public static Vector3 Center(int i) => centers[i];
    public static Vector3 Extents(int i) => extents[i];

    public static void Add(Renderer r)
    {
        if (Count == items.Length) Grow();
        r.Slot = Count;
        items[Count] = r;
        versions[Count] = -1;
        Count++;
    }

    public static void Remove(Renderer r)
    {
        // Removing twice, or removing a renderer whose slot holds another, does nothing.
        if (r.Slot < 0 || r.Slot >= Count || items[r.Slot] != r) return;
        items[r.Slot] = null;
        r.Slot = -1;
        holes = true;
    }

    /// <summary>Closes holes and takes over what has moved.</summary>
    public static void Refresh()
    {
        if (holes) Compact();
        for (var i = 0; i < Count; i++)
        {
            var r = items[i]!;
            var version = r.BoundsVersion;
            // A box with version 0 is read anew at each Refresh.
            if (version == versions[i] && version != 0) continue;
            versions[i] = version;
            var box = r.Bounds;
            centers[i] = box.Center;
            extents[i] = box.Extents;
        }
    }

    /// <summary>Whether the box lies at least partly inside all six planes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool IsInside(int i, ReadOnlySpan<Vector4> planes)
    {
        // Tests the corner furthest inwards: for the plane x >= 0, centre -2 and extent 3 give 1,
        // so the box stays. The 0 in e keeps the plane's distance from counting twice.
        var (c, e) = (new Vector4(centers[i], 1), new Vector4(extents[i], 0));
        foreach (ref readonly var p in planes)
            if (Vector4.Dot(c, p) + Vector4.Dot(e, Vector4.Abs(p)) < 0) return false;
        return true;
    }

    /// <summary>The planes of a view volume, pointing inwards.</summary>
    public static void Planes(in Matrix4x4 m, Span<Vector4> planes)
    {
        // With row vectors a clip coordinate is the point times a column, and -w <= x <= w becomes
        // w + x >= 0 and w - x >= 0. The planes are not normalised, as IsInside needs just the
        // sign.
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42), z = new(m.M13, m.M23, m.M33, m.M43);
        planes[0] = w + x; planes[1] = w - x; planes[2] = w + y; planes[3] = w - y; planes[4] = w + z; planes[5] = w - z;
    }

    private static void Compact()
    {
        var n = 0;
        for (var i = 0; i < Count; i++)
        {
            if (items[i] is not { } r) continue;
            (items[n], centers[n], extents[n], versions[n]) = (r, centers[i], extents[i], versions[i]);
            r.Slot = n++;
        }
        // Without this the array would keep removed renderers alive beyond the new end.
        Array.Clear(items, n, Count - n);
        Count = n;
        holes = false;
    }

    private static void Grow()
    {
        // A span taken from Items before this still looks at the old array.
        var size = items.Length * 2;
        Array.Resize(ref items, size);
        Array.Resize(ref centers, size);
        Array.Resize(ref extents, size);
        Array.Resize(ref versions, size);
    }
}
