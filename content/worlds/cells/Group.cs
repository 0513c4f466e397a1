using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>
/// Things of a cell that are drawn together: one mesh with a part for each surface, and a simpler one seen from afar.
/// It begins another mesh by itself when one is full.
/// </summary>
internal sealed class Group(string name, bool hasFar = true)
{
    /// <summary>Height of a rail. A truck at speed that leans over in a bend meets it with the edge of its roof, and would pass through a lower one.</summary>
    private const float OverTrucks = 5;
    private const float OverFences = 1.6f, HalfThickness = 0.06f;
    private const int Full = 65_000;

    /// <summary>Quarters of a cell: what is seen from afar begins with the next trees, not with the next cell.</summary>
    private const float Square = Terrain.CellSize / 2;

    private readonly SortedDictionary<int, (List<MeshBuilder> Near, List<MeshBuilder> Far)> squares = new() { [0] = ([new()], [new()]) };
    private int square;
    private readonly MeshBuilder crowns = new(), brush = new(), walls = new();

    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    /// <summary>Metres from which on the simpler mesh is enough.</summary>
    public float FarDistance { get; init; } = 280;

    /// <summary>What is drawn next stands there, as a whole. Who doesn't say so has one mesh for all of a cell.</summary>
    public void StandAt(Vector3 place)
    {
        var p = Vector3.Transform(place, Place);
        square = 1 + (p.X < Square ? 0 : 1) + (p.Z < Square ? 0 : 2);
        if (!squares.ContainsKey(square)) squares[square] = ([new()], [new()]);
    }

    /// <summary>For shapes of up to so many vertices.</summary>
    public MeshBuilder Near(Surface surface, int vertices = 3000) => Room(squares[square].Near, vertices).Part((int)surface);

    public MeshBuilder Far(Surface surface, int vertices = 3000) => Room(squares[square].Far, vertices).Part((int)surface);

    /// <summary>Where the crowns of trees are, for the camera.</summary>
    public MeshBuilder Crowns
    {
        get
        {
            crowns.Place = Place;
            return crowns;
        }
    }

    /// <summary>What gives way to a truck, but holds it back.</summary>
    public MeshBuilder Brush
    {
        get
        {
            brush.Place = Place;
            return brush;
        }
    }

    /// <summary>
    /// Stops a truck where wires, boards or leaves are seen. It is higher than they are, so that nobody is lifted over it, and has ends:
    /// else a truck is driven onto the end of a fence, and neither side lets it go.
    /// </summary>
    /// <param name="before">Where the piece that leads here begins, and <paramref name="after"/> where the next one ends. Joined to them, it trips nobody who slides along.</param>
    public void Wall(Vector3 from, Vector3 to, Vector3? before = null, Vector3? after = null)
    {
        Vector3 aside = Aside(before ?? from, to), asideThere = Aside(from, after ?? to);
        Face(from + aside, to + asideThere, aside);
        Face(from - aside, to - asideThere, -aside);
        if (before == null) Face(from - aside, from + aside, from - to);
        if (after == null) Face(to - asideThere, to + asideThere, to - from);

        static Vector3 Aside(Vector3 a, Vector3 b) => Vector3.Normalize(Vector3.Cross(b - a, Vector3.UnitY)) * HalfThickness;
    }

    /// <summary>Leads a truck along the road at any speed: as thin as a sheet, and higher than itself.</summary>
    public void Rail(Vector3 from, Vector3 to)
    {
        var side = Vector3.Cross(to - from, Vector3.UnitY);
        Face(from, to, side, OverTrucks);
        Face(from, to, -side, OverTrucks);
    }

    public void BuildUnseen(SceneObject cell, int wallLayer = Game.Core.GameLayers.Bounds)
    {
        foreach (var (name, layer, shape) in new[] { ("Crowns", Game.Core.GameLayers.View, crowns), ("Brush", Game.Core.GameLayers.Brush, brush), ("Walls", wallLayer, walls) })
        {
            if (shape.TriangleCount == 0) continue;
            var solid = new SceneObject(name, cell.Transform) { Layer = layer, Tag = "Static" }.Add<MeshCollider>();
            // No rougher than a truck's side, so that it slides along and can be driven off again.
            (solid.Mesh, solid.Grip) = (shape.Build(name), 0.3f);
        }
    }

    public IEnumerable<SceneObject> Build(SceneObject cell, int layer)
    {
        foreach (var (near, far) in squares.Values)
            for (var i = 0; i < near.Count; i++)
            {
                if (near[i].TriangleCount == 0) continue;
                var (mesh, materials) = Used(near[i], name);
                var o = new SceneObject(name, cell.Transform) { Layer = layer, Tag = "Static" };
                var renderer = o.Add<MeshRenderer>();
                renderer.Mesh = mesh;
                renderer.SharedMaterials = materials;
                if (hasFar) (renderer.FarMesh, renderer.FarDistance) = (FarOf(far.ElementAtOrDefault(i), near[i]), FarDistance);
                yield return o;
            }
    }

    private void Face(Vector3 from, Vector3 to, Vector3 outwards, float height = OverFences)
    {
        var (low, up) = (Vector3.UnitY * -0.5f, Vector3.UnitY * height);
        walls.Place = Place;
        walls.Quad(from + low, to + low, to + up, from + up, Rgba.White, outwards);
    }

    /// <summary>The far version has the near one's parts, so that both wear the same materials.</summary>
    private Mesh FarOf(MeshBuilder? far, MeshBuilder partsOf)
    {
        var used = partsOf.Build("").Parts;
        if (far == null) return new Mesh(name + "Far", [], [], new int[used.Count(part => part > 0)]);
        var mesh = far.Build(name + "Far");
        List<int> parts = [];
        for (var part = 0; part < Math.Max(used.Length, mesh.Parts.Length); part++)
        {
            var count = part < mesh.Parts.Length ? mesh.Parts[part] : 0;
            if (part < used.Length && used[part] > 0) parts.Add(count);
            else if (count > 0) throw new InvalidOperationException($"{name}: {(Surface)part} is seen from afar only");
        }
        return new Mesh(mesh.Name, Finished(mesh), [.. mesh.Indices], [.. parts]);
    }

    private static (Mesh, Material?[]) Used(MeshBuilder builder, string name)
    {
        var mesh = builder.Build(name);
        var used = Enumerable.Range(0, mesh.Parts.Length).Where(part => mesh.Parts[part] > 0).ToArray();
        return (new Mesh(name, Finished(mesh), [.. mesh.Indices], [.. used.Select(part => mesh.Parts[part])]), [.. used.Select(part => Surfaces.Of((Surface)part))]);
    }

    /// <summary>
    /// Colours are written as they look, opaque; most materials take the opacity for gloss, and only lacquer has any. Places are
    /// rounded to a few millimetres, colours to steps that nobody tells apart, and texture coordinates that nobody looks at are left out, since that packs far smaller.
    /// </summary>
    private static Vertex[] Finished(Mesh mesh)
    {
        const float grain = 256;
        const uint colorSteps = 0xfff8f8f8;
        var vertices = mesh.Vertices.ToArray();
        for (var i = 0; i < vertices.Length; i++)
        {
            var p = vertices[i].Position * grain;
            vertices[i].Position = new Vector3(MathF.Round(p.X), MathF.Round(p.Y), MathF.Round(p.Z)) / grain;
            vertices[i].Color &= colorSteps;
        }
        var at = 0;
        for (var part = 0; part < mesh.Parts.Length; part++)
            for (var end = at + mesh.Parts[part]; at < end; at++)
            {
                ref var vertex = ref vertices[mesh.Indices[at]];
                if ((Surface)part is Surface.Ground or Surface.Solid) vertex.Color &= 0xffffff;
                if ((Surface)part is Surface.Ground or Surface.Solid or Surface.Lacquer or Surface.Leaves or Surface.Water) vertex.TexCoord = default;
            }
        return vertices;
    }

    private MeshBuilder Room(List<MeshBuilder> builders, int vertices)
    {
        if (builders[^1].VertexCount + vertices > Full) builders.Add(new());
        builders[^1].Place = Place;
        return builders[^1];
    }
}
