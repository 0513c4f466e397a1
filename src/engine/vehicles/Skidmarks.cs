using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Dark bands that sliding tyres leave; the oldest pieces are used again.</summary>
internal sealed class Skidmarks
{
    private const int Pieces = 512;
    private const float PieceLength = 0.35f, HalfWidth = 0.13f, AboveGround = 0.02f;

    private readonly Dictionary<WheelController, (Vector3 Left, Vector3 Right, Vector3 Center)> open = [];
    private Vertex[] vertices = [];
    private ushort[] indices = [];
    private Mesh? mesh;
    private SceneObject? place;
    private int next;

    public void Update(List<Wheel> wheels)
    {
        var changed = false;
        foreach (var w in wheels) changed |= Draw(w.wheelController);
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
        var slides = wheel.isGrounded && MathF.Max(MathF.Abs(wheel.ForwardSlip), MathF.Abs(wheel.SideSlip)) > 0.25f;
        if (!slides || wheel.GroundKind?.skidMark is not { } material) { open.Remove(wheel); return false; }
        var center = wheel.ContactPoint + wheel.ContactNormal * AboveGround;
        if (!open.TryGetValue(wheel, out var last)) { open[wheel] = (center, center, center); return false; }
        var way = center - last.Center;
        if (way.LengthSquared() < PieceLength * PieceLength) return false;
        if (way.LengthSquared() > 9) { open[wheel] = (center, center, center); return false; }
        var aside = Vector3.Normalize(Vector3.Cross(wheel.ContactNormal, way)) * HalfWidth;
        var (left, right) = (center - aside, center + aside);
        if (last.Left == last.Right) last = (last.Center - aside, last.Center + aside, last.Center);
        Make(material, center);
        Put(last.Left, last.Right, left, right, wheel.ContactNormal);
        open[wheel] = (left, right, center);
        return true;
    }

    private void Make(Material material, Vector3 start)
    {
        if (place.Exists()) return;
        vertices = new Vertex[Pieces * 4];
        indices = new ushort[Pieces * 6];
        Array.Fill(vertices, new Vertex { Position = start });
        ReadOnlySpan<int> corners = [0, 2, 1, 1, 2, 3];
        for (var i = 0; i < indices.Length; i++) indices[i] = (ushort)(i / 6 * 4 + corners[i % 6]);
        mesh = new Mesh("Skidmarks", vertices, indices);
        place = new SceneObject("Skidmarks");
        var renderer = place.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials, renderer.CastsShadow) = (mesh, [material], false);
    }

    private void Put(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal)
    {
        var first = next * 4;
        next = (next + 1) % Pieces;
        var packed = Vertex.PackNormal(normal);
        var color = new Rgba(0.05f, 0.05f, 0.05f, 0.6f).Pack();
        ReadOnlySpan<Vector3> points = [a, b, c, d];
        for (var i = 0; i < 4; i++) vertices[first + i] = new Vertex { Position = points[i], Normal = packed, Color = color, TexCoord = new Vector2(i & 1, i >> 1) };
    }
}
