using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Collects triangles, one list for each material, and turns them into a mesh. Shapes pass through <see cref="Place"/> on their way in.</summary>
public sealed class MeshBuilder
{
    private readonly List<Vertex> vertices = [];
    private readonly List<List<ushort>> parts = [[]];
    private readonly Stack<Matrix4x4> places = new();
    private int part;
    private bool mirrored;
    private Matrix4x4 place = Matrix4x4.Identity;

    public int VertexCount => vertices.Count;
    public int TriangleCount => parts.Sum(p => p.Count) / 3;

    /// <summary>For things seen from afar: no edge is cut.</summary>
    public bool WithoutBevels { get; init; }

    /// <summary>Where following shapes go. A mirroring matrix flips their triangles.</summary>
    public Matrix4x4 Place
    {
        get => place;
        set { place = value; mirrored = value.GetDeterminant() < 0; }
    }

    /// <summary>Puts shapes elsewhere until the answer is disposed: using (b.At(...)) { ... }</summary>
    public IDisposable At(Matrix4x4 local)
    {
        places.Push(place);
        Place = local * place;
        return new Return(this);
    }

    public IDisposable At(Vector3 position, float yaw = 0, float scale = 1) =>
        At(Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(Turn.FromEuler(0, yaw, 0)) * Matrix4x4.CreateTranslation(position));

    /// <summary>A copy of all that another holds, as it stands there.</summary>
    public void Add(MeshBuilder other)
    {
        var first = vertices.Count;
        vertices.AddRange(other.vertices);
        for (var i = 0; i < other.parts.Count; i++)
        {
            while (parts.Count <= i) parts.Add([]);
            parts[i].AddRange(other.parts[i].Select(index => (ushort)(index + first)));
        }
    }

    /// <summary>Following triangles belong to that material.</summary>
    public MeshBuilder Part(int material)
    {
        while (parts.Count <= material) parts.Add([]);
        part = material;
        return this;
    }

    /// <summary>Colour with gloss 0..1 in alpha.</summary>
    public static Rgba Paint(string hex, float gloss = 0) => Rgba.Hex(hex) with { A = gloss };

    public int Vertex(Vector3 p, Vector3 normal, Rgba color, Vector2 uv = default)
    {
        vertices.Add(new Vertex
        {
            Position = Vector3.Transform(p, place), Normal = Engine.Vertex.PackNormal(Vector3.TransformNormal(normal, place)),
            Color = color.Pack(), TexCoord = uv,
        });
        return vertices.Count - 1;
    }

    /// <summary>Faces the side to which cross(b - a, c - a) points.</summary>
    public void Triangle(int a, int b, int c)
    {
        if (mirrored) (b, c) = (c, b);
        parts[part].Add((ushort)a); parts[part].Add((ushort)b); parts[part].Add((ushort)c);
    }

    /// <summary>A flat triangle turned so that it faces <paramref name="outwards"/>.</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Rgba color, Vector3? outwards = null)
    {
        var n = Vector3.Cross(b - a, c - a);
        if (outwards is { } o && Vector3.Dot(n, o) < 0) { (b, c) = (c, b); n = -n; }
        Triangle(Vertex(a, n, color), Vertex(b, n, color), Vertex(c, n, color));
    }

    /// <summary>A flat quad a, b, c, d around its edge, turned so that it faces <paramref name="outwards"/>; texture coordinates 0..1 from a to c, or up to <paramref name="uv"/>.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Rgba color, Vector3? outwards = null, Vector2? uv = null)
    {
        var n = Vector3.Cross(b - a, c - a);
        if (n.LengthSquared() < 1e-12f) n = Vector3.Cross(c - a, d - a);
        var flip = outwards is { } o && Vector3.Dot(n, o) < 0;
        if (flip) n = -n;
        var (u, v) = uv is { } size ? (size.X, size.Y) : (1, 1);
        int i = Vertex(a, n, color, new(0, v)), j = Vertex(b, n, color, new(u, v)), k = Vertex(c, n, color, new(u, 0)), l = Vertex(d, n, color, new(0, 0));
        if (flip) { Triangle(i, k, j); Triangle(i, l, k); }
        else { Triangle(i, j, k); Triangle(i, k, l); }
    }

    /// <summary>A box with cut edges and corners.</summary>
    public void Box(Vector3 center, Vector3 size, Rgba color, float bevel = 0)
    {
        var h = size / 2;
        bevel = WithoutBevels ? 0 : MathF.Min(bevel, MathF.Min(h.X, MathF.Min(h.Y, h.Z)) * 0.95f);

        // The corner at those signs, on the face across that axis.
        Vector3 Corner(int axis, Vector3 signs) => center + signs * (h - new Vector3(bevel) + new Vector3(axis == 0 ? bevel : 0, axis == 1 ? bevel : 0, axis == 2 ? bevel : 0));
        static Vector3 Axes(int axis, float along, float next, float last) => axis switch { 0 => new(along, next, last), 1 => new(last, along, next), _ => new(next, last, along) };

        for (var axis = 0; axis < 3; axis++)
            for (var side = -1; side <= 1; side += 2)
                Quad(Corner(axis, Axes(axis, side, -1, -1)), Corner(axis, Axes(axis, side, 1, -1)), Corner(axis, Axes(axis, side, 1, 1)), Corner(axis, Axes(axis, side, -1, 1)), color, Axes(axis, side, 0, 0));
        if (bevel <= 0) return;
        for (var axis = 0; axis < 3; axis++)
            for (var s = -1; s <= 1; s += 2)
                for (var t = -1; t <= 1; t += 2)
                {
                    int n1 = (axis + 1) % 3, n2 = (axis + 2) % 3;
                    Quad(Corner(n1, Axes(axis, -1, s, t)), Corner(n1, Axes(axis, 1, s, t)), Corner(n2, Axes(axis, 1, s, t)), Corner(n2, Axes(axis, -1, s, t)), color, Axes(axis, 0, s, t));
                }
        for (var x = -1; x <= 1; x += 2)
            for (var y = -1; y <= 1; y += 2)
                for (var z = -1; z <= 1; z += 2)
                {
                    var s = new Vector3(x, y, z);
                    Triangle(Corner(0, s), Corner(1, s), Corner(2, s), color, s);
                }
    }

    /// <summary>Round about the line from a to b, smooth around, with flat ends unless the radius there is 0.</summary>
    public void Cylinder(Vector3 a, Vector3 b, float radiusA, float radiusB, int sides, Rgba color, bool caps = true)
    {
        var axis = Num.Normalize(b - a);
        var u = Num.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        var v = Vector3.Cross(axis, u);
        var slope = (radiusA - radiusB) / MathF.Max(1e-6f, (b - a).Length());
        int? lastA = null, lastB = null;
        Vector3 lastDirection = default;
        for (var i = 0; i <= sides; i++)
        {
            var angle = i * MathF.Tau / sides;
            var d = u * MathF.Cos(angle) + v * MathF.Sin(angle);
            int pa = Vertex(a + d * radiusA, d + axis * slope, color, new(i / (float)sides, 1)), pb = Vertex(b + d * radiusB, d + axis * slope, color, new(i / (float)sides, 0));
            if (lastA is { } la && lastB is { } lb)
            {
                if (radiusA > 0) Outwards(la, pa, pb, d);
                if (radiusB > 0) Outwards(la, pb, lb, d);
                if (caps && radiusA > 0) Triangle(a, a + lastDirection * radiusA, a + d * radiusA, color, -axis);
                if (caps && radiusB > 0) Triangle(b, b + lastDirection * radiusB, b + d * radiusB, color, axis);
            }
            (lastA, lastB, lastDirection) = (pa, pb, d);
        }
    }

    /// <summary>A side profile (x = along z, y = up), drawn out along x and closed at both ends; convex or star-shaped about its middle.</summary>
    public void Extrude(IReadOnlyList<Vector2> profile, float x0, float x1, Rgba color)
    {
        var middle = profile.Aggregate(Vector2.Zero, (s, p) => s + p) / profile.Count;
        Vector3 P(float x, Vector2 p) => new(x, p.Y, p.X);
        for (var i = 0; i < profile.Count; i++)
        {
            Vector2 p = profile[i], q = profile[(i + 1) % profile.Count];
            var side = new Vector2(q.Y - p.Y, p.X - q.X);
            if (Vector2.Dot(side, (p + q) / 2 - middle) < 0) side = -side;
            Quad(P(x0, p), P(x0, q), P(x1, q), P(x1, p), color, P(0, side));
            Triangle(P(x0, middle), P(x0, p), P(x0, q), color, new(x0 - x1, 0, 0));
            Triangle(P(x1, middle), P(x1, p), P(x1, q), color, new(x1 - x0, 0, 0));
        }
    }

    public Mesh Build(string name)
    {
        var used = parts.ToArray();
        return new Mesh(name, [.. vertices], [.. used.SelectMany(p => p)], [.. used.Select(p => p.Count)]);
    }

    private void Outwards(int a, int b, int c, Vector3 outwards)
    {
        Vector3 p = vertices[a].Position, q = vertices[b].Position, r = vertices[c].Position;
        // Positions are placed already, so the flip for mirroring is part of this test.
        if (Vector3.Dot(Vector3.Cross(q - p, r - p), Vector3.TransformNormal(outwards, place)) < 0) (b, c) = (c, b);
        parts[part].Add((ushort)a); parts[part].Add((ushort)b); parts[part].Add((ushort)c);
    }

    private sealed class Return(MeshBuilder builder) : IDisposable
    {
        public void Dispose() => builder.Place = builder.places.Pop();
    }
}
