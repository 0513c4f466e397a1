using System.Numerics;
using System.Runtime.CompilerServices;

namespace Haulvane.Engine;

/// <summary>The triangles of a mesh in a tree of boxes. All colliders of one mesh at one scale share it.</summary>
internal sealed class TriangleTree
{
    private const int LeafSize = 4;
    private static readonly ConditionalWeakTable<Mesh, List<TriangleTree>> known = new();

    private readonly int meshVersion;
    private readonly Vector3 scale;
    private readonly Triangle[] triangles;
    private readonly byte[] openEdges;
    private readonly List<Node> nodes = [];

    private TriangleTree(Mesh mesh, Vector3 scale)
    {
        (this.scale, meshVersion) = (scale, mesh.Version);
        triangles = Read(mesh, scale);
        openEdges = new byte[triangles.Length];
        if (triangles.Length == 0) return;
        var centers = new Vector3[triangles.Length];
        for (var i = 0; i < centers.Length; i++) centers[i] = triangles[i].A + triangles[i].B + triangles[i].C;
        nodes.Add(default);
        Split(0, 0, triangles.Length, centers);
        FindOpenEdges();
    }

    public int Count => triangles.Length;
    public Bounds Bounds => nodes.Count == 0 ? default : Haulvane.Engine.Bounds.FromMinMax(nodes[0].Min, nodes[0].Max);

    public ref readonly Triangle this[int index] => ref triangles[index];

    public int OpenEdgesOf(int index) => openEdges[index];

    public static TriangleTree Of(Mesh mesh, Vector3 scale)
    {
        var trees = known.GetOrCreateValue(mesh);
        trees.RemoveAll(t => t.meshVersion != mesh.Version);
        foreach (var tree in trees)
            if (tree.scale == scale) return tree;
        var made = new TriangleTree(mesh, scale);
        trees.Add(made);
        return made;
    }

    /// <summary>Adds the indices of all triangles whose boxes meet the box.</summary>
    public void Find(Vector3 min, Vector3 max, List<int> found)
    {
        if (nodes.Count == 0) return;
        Span<int> stack = stackalloc int[64];
        var depth = 0;
        stack[depth++] = 0;
        while (depth > 0)
        {
            var node = nodes[stack[--depth]];
            if (Apart(node.Min, node.Max, min, max)) continue;
            if (node.Count == 0)
            {
                stack[depth++] = node.First;
                stack[depth++] = node.First + 1;
                continue;
            }
            for (var i = node.First; i < node.First + node.Count; i++)
            {
                ref var t = ref triangles[i];
                if (!Apart(Vector3.Min(t.A, Vector3.Min(t.B, t.C)), Vector3.Max(t.A, Vector3.Max(t.B, t.C)), min, max)) found.Add(i);
            }
        }
    }

    public bool RayCast(Vector3 origin, Vector3 direction, out Vector3 normal, out float lambda)
    {
        (normal, lambda) = (default, float.MaxValue);
        if (nodes.Count == 0) return false;
        var inverse = Vector3.One / direction;
        Span<int> stack = stackalloc int[64];
        var (depth, best) = (0, -1);
        stack[depth++] = 0;
        while (depth > 0)
        {
            var node = nodes[stack[--depth]];
            if (!Crosses(node, origin, inverse, lambda)) continue;
            if (node.Count == 0)
            {
                stack[depth++] = node.First;
                stack[depth++] = node.First + 1;
                continue;
            }
            for (var i = node.First; i < node.First + node.Count; i++)
                if (triangles[i].RayCast(origin, direction, out var t) && t < lambda) (lambda, best) = (t, i);
        }
        if (best < 0) return false;
        normal = triangles[best].Normal;
        return true;
    }

    private static bool Apart(Vector3 min, Vector3 max, Vector3 otherMin, Vector3 otherMax) =>
        min.X > otherMax.X || min.Y > otherMax.Y || min.Z > otherMax.Z || max.X < otherMin.X || max.Y < otherMin.Y || max.Z < otherMin.Z;

    private static bool Crosses(in Node node, Vector3 origin, Vector3 inverse, float most)
    {
        Vector3 a = (node.Min - origin) * inverse, b = (node.Max - origin) * inverse;
        Vector3 near = Vector3.Min(a, b), far = Vector3.Max(a, b);
        var enter = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
        var leave = MathF.Min(MathF.Min(far.X, far.Y), MathF.Min(far.Z, most));
        // Written so that a ray within a box's face, which gives no number, still counts.
        return !(enter > leave);
    }

    private static Triangle[] Read(Mesh mesh, Vector3 scale)
    {
        var (points, indices) = (mesh.VertexArray, mesh.IndexArray);
        var mirrored = scale.X * scale.Y * scale.Z < 0;
        var read = new List<Triangle>(indices.Length / 3);
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            Vector3 a = points[indices[i]].Position * scale, b = points[indices[i + 1]].Position * scale, c = points[indices[i + 2]].Position * scale;
            if (Vector3.Cross(b - a, c - a).LengthSquared() < 1e-12f) continue;
            read.Add(mirrored ? new Triangle(a, c, b) : new Triangle(a, b, c));
        }
        return [.. read];
    }

    private void Split(int at, int first, int count, Vector3[] centers)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue), low = min, high = max;
        for (var i = first; i < first + count; i++)
        {
            var t = triangles[i];
            min = Vector3.Min(min, Vector3.Min(t.A, Vector3.Min(t.B, t.C)));
            max = Vector3.Max(max, Vector3.Max(t.A, Vector3.Max(t.B, t.C)));
            low = Vector3.Min(low, centers[i]);
            high = Vector3.Max(high, centers[i]);
        }
        if (count <= LeafSize) { nodes[at] = new Node(min, max, first, count); return; }
        var spread = high - low;
        var axis = spread.X >= spread.Y && spread.X >= spread.Z ? 0 : spread.Y >= spread.Z ? 1 : 2;
        var keys = new float[count];
        var order = new int[count];
        for (var i = 0; i < count; i++) (keys[i], order[i]) = (centers[first + i][axis], i);
        Array.Sort(keys, order);
        var (oldTriangles, oldCenters) = (triangles.AsSpan(first, count).ToArray(), centers.AsSpan(first, count).ToArray());
        for (var i = 0; i < count; i++) (triangles[first + i], centers[first + i]) = (oldTriangles[order[i]], oldCenters[order[i]]);
        var left = nodes.Count;
        nodes.Add(default);
        nodes.Add(default);
        nodes[at] = new Node(min, max, left, 0);
        Split(left, first, count / 2, centers);
        Split(left + 1, first + count / 2, count - count / 2, centers);
    }

    /// <summary>An edge is open when no neighbour continues it, or when the neighbour falls away from it clearly.</summary>
    private void FindOpenEdges()
    {
        var edges = new Dictionary<(Vector3, Vector3), Vector3>(triangles.Length * 3);
        foreach (var t in triangles)
        {
            edges.TryAdd((t.A, t.B), t.C);
            edges.TryAdd((t.B, t.C), t.A);
            edges.TryAdd((t.C, t.A), t.B);
        }
        for (var i = 0; i < triangles.Length; i++)
        {
            var t = triangles[i];
            var normal = t.Normal;
            openEdges[i] = (byte)((IsOpen(t.A, t.B) ? 1 : 0) | (IsOpen(t.B, t.C) ? 2 : 0) | (IsOpen(t.C, t.A) ? 4 : 0));

            bool IsOpen(Vector3 from, Vector3 to) =>
                !edges.TryGetValue((to, from), out var beyond) || Vector3.Dot(Vector3.Normalize(beyond - from), normal) < -0.15f;
        }
    }

    /// <summary>A leaf holds triangles from First on; others have two children, at First and after it.</summary>
    private readonly record struct Node(Vector3 Min, Vector3 Max, int First, int Count);
}
