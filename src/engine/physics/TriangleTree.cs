/*
 * Answers which triangles of a scaled mesh lie near a box, and which one a ray meets first. Of
 * hands out one tree per mesh version and scale, and builds it when none is kept. Building reads
 * the triangles, sorts them by their middles into nested boxes and lays them out so that each leaf
 * is one run of the array. Find and RayCast then walk down from node 0 and skip boxes that cannot
 * matter. Indices count in the tree's own order, not the mesh's, and also serve OpenEdgesOf.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Haulvane.Engine;

/// <summary>The triangles of a mesh in a tree of boxes. All colliders of one mesh at one scale share it. Made on any thread.</summary>
internal sealed class TriangleTree
{
    private const int LeafSize = 4;
    /// <summary>
    /// The table holds its meshes weakly, and a tree keeps only the version number of its mesh, so
    /// being known here does not keep a mesh alive.
    /// </summary>
    private static readonly ConditionalWeakTable<Mesh, List<TriangleTree>> known = new();

    private readonly int meshVersion;
    private readonly Vector3 scale;
    private readonly Triangle[] triangles;
    private byte[]? openEdges;
    private readonly List<Node> nodes = [];

    private TriangleTree(Mesh mesh, Vector3 scale)
    {
        (this.scale, meshVersion) = (scale, mesh.Version);
        var read = Read(mesh, scale);
        var (order, centers) = (new int[read.Length], new Vector3[read.Length]);
        // The sum of the corners is three times the middle; the division can be left out because
        // these values are only compared with each other.
        for (var i = 0; i < order.Length; i++) (order[i], centers[i]) = (i, read[i].A + read[i].B + read[i].C);
        triangles = new Triangle[read.Length];
        if (read.Length == 0) return;
        // The root's place must exist before Split, which writes its node only after its children
        // are done. An empty mesh gets no node at all, and Bounds, Find and RayCast test for that.
        nodes.Add(default);
        Split(0, 0, read.Length, order, centers, read);
    }

    public int Count => triangles.Length;
    public Bounds Bounds => nodes.Count == 0 ? default : Haulvane.Engine.Bounds.FromMinMax(nodes[0].Min, nodes[0].Max);

    public ref readonly Triangle this[int index] => ref triangles[index];

    /// <summary>Found when something first touches the mesh; most are never touched.</summary>
    public int OpenEdgesOf(int index) => (openEdges ??= FindOpenEdges())[index];

    public static TriangleTree Of(Mesh mesh, Vector3 scale)
    {
        var trees = known.GetOrCreateValue(mesh);
        lock (trees)
        {
            // A changed mesh has a new version, so its older trees are dropped here; whoever still
            // holds one can go on using it. Building stays inside the lock, so a second thread
            // asking for the same mesh waits and gets the finished tree.
            trees.RemoveAll(t => t.meshVersion != mesh.Version);
            foreach (var tree in trees)
                if (tree.scale == scale) return tree;
            var made = new TriangleTree(mesh, scale);
            trees.Add(made);
            return made;
        }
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
                // One place was taken and two are filled, so the room needed on the stack grows
                // with the depth of the tree.
                stack[depth++] = node.First;
                stack[depth++] = node.First + 1;
                continue;
            }
            for (var i = node.First; i < node.First + node.Count; i++)
            {
                ref var t = ref triangles[i];
                // A leaf's box may meet the search box while some of its triangles stay clear, so
                // each is tested by its own box. The triangle itself may still miss the box; the
                // caller has to test further.
                if (!Apart(Vector3.Min(t.A, Vector3.Min(t.B, t.C)), Vector3.Max(t.A, Vector3.Max(t.B, t.C)), min, max)) found.Add(i);
            }
        }
    }

    /// <summary>
    /// Here lambda counts in lengths of direction, which need not be a unit vector. On a miss it
    /// stays at float.MaxValue.
    /// </summary>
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
            // The nearest hit so far is the limit, so boxes that begin beyond it are passed over.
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

    /// <summary>
    /// Boxes that only share a face are not apart. This matters for level triangles, whose boxes
    /// have no height.
    /// </summary>
    private static bool Apart(Vector3 min, Vector3 max, Vector3 otherMin, Vector3 otherMax) =>
        min.X > otherMax.X || min.Y > otherMax.Y || min.Z > otherMax.Z || max.X < otherMin.X || max.Y < otherMin.Y || max.Z < otherMin.Z;

    private static bool Crosses(in Node node, Vector3 origin, Vector3 inverse, float most)
    {
        Vector3 a = (node.Min - origin) * inverse, b = (node.Max - origin) * inverse;
        Vector3 near = Vector3.Min(a, b), far = Vector3.Max(a, b);
        // The ray is inside the box from the last entry to the first exit. Starting at 0 leaves
        // out boxes behind the origin. Along x from 0, a box from 2 to 4 gives enter 2 and leave
        // 4; with a hit already at 1.5, leave is 1.5 and the box is skipped.
        var enter = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
        var leave = MathF.Min(MathF.Min(far.X, far.Y), MathF.Min(far.Z, most));
        // Written so that a ray within a box's face, which gives no number, still counts.
        return !(enter > leave);
    }

    private static Triangle[] Read(Mesh mesh, Vector3 scale)
    {
        var (points, indices) = (mesh.VertexArray, mesh.IndexArray);
        // An odd number of negative axes turns the winding round. Swapping two corners below puts
        // the solid side outward again, since Triangle takes it from the order of its corners.
        var mirrored = scale.X * scale.Y * scale.Z < 0;
        var read = new List<Triangle>(indices.Length / 3);
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            Vector3 a = points[indices[i]].Position * scale, b = points[indices[i + 1]].Position * scale, c = points[indices[i + 2]].Position * scale;
            // The cross product is twice the area, so triangles below about 5e-7 in area are left
            // out; their normal could not be found reliably.
            if (Vector3.Cross(b - a, c - a).LengthSquared() < 1e-12f) continue;
            read.Add(mirrored ? new Triangle(a, c, b) : new Triangle(a, b, c));
        }
        return [.. read];
    }

    /// <summary>Halves the room of the middles again and again; boxes are closed on the way back.</summary>
    private void Split(int at, int first, int count, int[] order, Vector3[] centers, Triangle[] read)
    {
        if (count <= LeafSize)
        {
            Vector3 min = new(float.MaxValue), max = new(float.MinValue);
            for (var i = first; i < first + count; i++)
            {
                var t = triangles[i] = read[order[i]];
                min = Vector3.Min(min, Vector3.Min(t.A, Vector3.Min(t.B, t.C)));
                max = Vector3.Max(max, Vector3.Max(t.A, Vector3.Max(t.B, t.C)));
            }
            nodes[at] = new Node(min, max, first, count);
            return;
        }
        var half = Partition(order.AsSpan(first, count), centers);
        // Both children are reserved side by side before either is split, because deeper splits
        // append to the list and the walks expect the second at First + 1.
        var left = nodes.Count;
        nodes.Add(default);
        nodes.Add(default);
        Split(left, first, half, order, centers, read);
        Split(left + 1, first + half, count - half, order, centers, read);
        nodes[at] = new Node(Vector3.Min(nodes[left].Min, nodes[left + 1].Min), Vector3.Max(nodes[left].Max, nodes[left + 1].Max), left, 0);
    }

    private static int Partition(Span<int> order, Vector3[] centers)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var i in order) (low, high) = (Vector3.Min(low, centers[i]), Vector3.Max(high, centers[i]));
        var (spread, middle) = (high - low, (low + high) / 2);
        // Cutting across the axis on which the middles spread widest keeps the boxes compact.
        var axis = spread.X >= spread.Y && spread.X >= spread.Z ? 0 : spread.Y >= spread.Z ? 1 : 2;
        var border = axis == 0 ? middle.X : axis == 1 ? middle.Y : middle.Z;
        var below = 0;
        for (var i = 0; i < order.Length; i++)
        {
            var c = centers[order[i]];
            // Indices below the border are swapped to the front. Middles at 0, 1, 2, 3 and 10 give
            // a border of 5, so four go in front and one stays behind.
            if ((axis == 0 ? c.X : axis == 1 ? c.Y : c.Z) >= border) continue;
            (order[i], order[below]) = (order[below], order[i]);
            below++;
        }
        // Many in one spot cannot be told apart; any halves will do, and the tree stays flat.
        var least = Math.Max(1, order.Length / 16);
        // With 32 triangles least is 2, so a cut of 1 against 31 becomes 16 against 16. Both sides
        // always get something, which lets Split come to an end.
        return below < least || below > order.Length - least ? order.Length / 2 : below;
    }

    /// <summary>An edge is open when no neighbour continues it, or when the neighbour falls away from it clearly.</summary>
    private byte[] FindOpenEdges()
    {
        var open = new byte[triangles.Length];
        // Each edge is kept with its direction and leads to the third corner of its triangle.
        // Corners are matched by exact position, so vertices doubled in the mesh still join.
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
            // The bits follow the order ab, bc, ca that Triangle.Touch expects: ab and ca open
            // give 5.
            open[i] = (byte)((IsOpen(t.A, t.B) ? 1 : 0) | (IsOpen(t.B, t.C) ? 2 : 0) | (IsOpen(t.C, t.A) ? 4 : 0));

            bool IsOpen(Vector3 from, Vector3 to)
            {
                // Neighbours wound the same way run along their common edge in opposite
                // directions, hence the swapped key.
                if (!edges.TryGetValue((to, from), out var beyond)) return true;
                var along = Vector3.Normalize(to - from);
                var away = beyond - from;
                // Without its part along the edge, the direction to the neighbour's far corner
                // gives the sine of the bend. A level neighbour gives 0 and a rising one more,
                // both closed; a box's edge gives -1, open. The limit lies near 9 degrees
                // downward.
                return Vector3.Dot(Vector3.Normalize(away - along * Vector3.Dot(away, along)), normal) < -0.15f;
            }
        }
        return open;
    }

    /// <summary>A leaf holds triangles from First on; others have two children, at First and after it.</summary>
    private readonly record struct Node(Vector3 Min, Vector3 Max, int First, int Count);
}
