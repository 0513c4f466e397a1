/*
 * Update follows each wheel from one contact point to the next and turns every stretch of sliding
 * into a flat quad of one shared mesh. Draw keeps the open end of each wheel's mark, has Make
 * build the mesh on first need, and lets Put write the quad into a ring of fixed size. The mesh is
 * uploaded at most once per Update.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Dark streaks that sliding tyres leave, the darker the more they slide; the oldest pieces are used again.</summary>
internal sealed class Skidmarks
{
    private const int Pieces = 512;
    private const float PieceLength = 0.35f, HalfWidth = 0.15f, AboveGround = 0.02f, Slides = 0.25f, Darkest = 0.8f;

    private readonly Dictionary<WheelController, Edge> open = [];
    private Vertex[] vertices = [];
    private ushort[] indices = [];
    private Mesh? mesh;
    private SceneObject? place;
    private int next;

    /// <summary>The end of a mark: its place, how dark it is there, and how long it has become.</summary>
    private readonly record struct Edge(Vector3 Left, Vector3 Right, Vector3 Center, float Dark, float Along);

    public void Update(List<Wheel> wheels)
    {
        var changed = false;
        foreach (var w in wheels) changed |= Draw(w.wheelController);
        // Draw returns true only after Make, so the mesh exists here.
        if (changed) mesh!.Set(vertices, indices);
    }

    public void Destroy()
    {
        Objects.Destroy(place);
        (place, mesh) = (null, null);
        open.Clear();
    }

    private bool Draw(WheelController wheel)
    {
        var slip = wheel.isGrounded ? MathF.Max(MathF.Abs(wheel.ForwardSlip), MathF.Abs(wheel.SideSlip)) : 0;
        // An open mark passes even when slip has dropped, to get one last piece that ends at
        // darkness 0.
        if (wheel.GroundKind?.skidMark is not { } material || slip <= Slides && !open.ContainsKey(wheel)) { open.Remove(wheel); return false; }
        var center = wheel.ContactPoint + wheel.ContactNormal * AboveGround;
        // It begins as nothing and fades out over its last piece.
        if (!open.TryGetValue(wheel, out var last)) { open[wheel] = new(center, center, center, 0, 0); return false; }
        var way = center - last.Center;
        // The old edge stays, so short steps add up until a piece is long enough.
        if (way.LengthSquared() < PieceLength * PieceLength) return false;
        // A jump of over 3 m breaks the mark instead of drawing a streak across it.
        if (way.LengthSquared() > 9) { open.Remove(wheel); return false; }
        var aside = Vector3.Normalize(Vector3.Cross(wheel.ContactNormal, way)) * HalfWidth;
        // A new mark has no width until its direction is known.
        if (last.Left == last.Right) last = last with { Left = last.Center - aside, Right = last.Center + aside };
        // Slip 0.25 gives 0, 0.5 gives 0.4, and 0.75 or more gives 0.8.
        var now = new Edge(center - aside, center + aside, center, Math.Clamp((slip - Slides) * 2, 0, 1) * Darkest, last.Along + way.Length());
        Make(material, center);
        Put(last, now, wheel.ContactNormal);
        if (slip > Slides) open[wheel] = now; else open.Remove(wheel);
        return true;
    }

    private void Make(Material material, Vector3 start)
    {
        if (place.Exists()) return;
        vertices = new Vertex[Pieces * 4];
        indices = new ushort[Pieces * 6];
        // Pieces not yet written have all corners on one point, so they cover no area.
        Array.Fill(vertices, new Vertex { Position = start });
        ReadOnlySpan<int> corners = [0, 2, 1, 1, 2, 3];
        // Four vertices a piece: index 8 is piece 1, corner 1, thus vertex 5.
        for (var i = 0; i < indices.Length; i++) indices[i] = (ushort)(i / 6 * 4 + corners[i % 6]);
        mesh = new Mesh("Skidmarks", vertices, indices);
        place = new SceneObject("Skidmarks");
        var renderer = place.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials, renderer.CastsShadow) = (mesh, [material], false);
    }

    private void Put(in Edge from, in Edge to, Vector3 normal)
    {
        var first = next * 4;
        // After piece 511 comes 0, which overwrites the oldest.
        next = (next + 1) % Pieces;
        var packed = Vertex.PackNormal(normal);
        ReadOnlySpan<Vector3> points = [from.Left, from.Right, to.Left, to.Right];
        for (var i = 0; i < 4; i++)
        {
            var edge = i < 2 ? from : to;
            vertices[first + i] = new Vertex { Position = points[i], Normal = packed, Color = new Rgba(0.05f, 0.05f, 0.05f, edge.Dark).Pack(), TexCoord = new Vector2(i & 1, edge.Along) };
        }
    }
}
