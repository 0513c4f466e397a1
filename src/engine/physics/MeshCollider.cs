using System.Numerics;

namespace Haulvane.Engine;

/// <summary>
/// Triangles, solid on the side that cross(b - a, c - a) points to. Below a body, where triangles cannot move, it is the hull of its points.
/// </summary>
public sealed class MeshCollider : Collider
{
    [Scene] private Mesh? mesh;

    public Mesh? Mesh { get => mesh; set { mesh = value; Changed(); } }

    protected internal override Bounds LocalBounds => mesh?.Bounds ?? default;

    protected internal override void OnPrepare()
    {
        if (mesh is { Indices.Count: > 2 } && Body == null) TriangleTree.Of(mesh, Transform.Scale);
    }

    internal override FixedSolid? MakeFixed(Vector3 scale)
    {
        See(scale);
        return mesh is { Indices.Count: > 2 } ? new FixedMesh(this, TriangleTree.Of(mesh, scale)) : null;
    }

    private protected override Form? MakeForm(Vector3 scale)
    {
        if (mesh is not { Vertices.Count: > 0 }) return null;
        var points = mesh.Vertices.Select(v => v.Position * scale).Distinct().ToArray();
        return new HullForm(points, new Bounds(mesh.Bounds.Center * scale, mesh.Bounds.Extents * scale));
    }
}
