using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Flat things in the world: they send their few triangles anew in each picture. Without a material they use their own shader.</summary>
public abstract class FlatRenderer : Renderer
{
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<string, Material> materials = new();

    /// <summary>The shader of things that have no material.</summary>
    internal virtual string PlainShader => "Sprite";

    internal Material MaterialNow => SharedMaterial ?? materials.GetOrAdd(PlainShader, static name => new Material(name, name));

    internal override void Collect(DrawList list, Camera camera, float nearest, float middle) => list.Add(this, MaterialNow, null, 0, 0, middle);
}

/// <summary>A flat picture in the world, upright in its own x and y, seen from both sides.</summary>
public sealed class SpriteRenderer : FlatRenderer
{
    public Sprite? Sprite;
    public Rgba Color = Rgba.White;

    public override Bounds Bounds => new Bounds(Vector3.Zero, new Vector3(HalfSize, 0)).Transformed(Transform.Matrix);

    private Vector2 HalfSize => Sprite?.Texture is { } t ? new Vector2(t.Width, t.Height) / Sprite.PixelsPerUnit / 2 : Vector2.Zero;

    internal override void DrawFlat(Camera camera)
    {
        if (Sprite?.Texture == null) return;
        var (m, h) = (Transform.Matrix, HalfSize);
        FlatVertex At(float x, float y) => new(Vector3.Transform(new Vector3(x * h.X, y * h.Y, 0), m), new Vector2(x / 2 + 0.5f, 0.5f - y / 2), Color);
        Batch2D.Quad(At(-1, -1), At(1, -1), At(1, 1), At(-1, 1), Sprite.Texture, MaterialNow);
    }
}

/// <summary>A band along points, facing up; width times factor. Its texture repeats along it, its upper edge lies to the left.</summary>
public sealed class LineRenderer : FlatRenderer
{
    public Vector3[] Points = [];
    public float Width = 1;
    public float WidthFactor = 1;
    public bool WorldSpace = true;
    public Rgba Color = Rgba.White;

    public override Bounds Bounds
    {
        get
        {
            if (Points.Length == 0) return default;
            var (min, max) = (Points[0], Points[0]);
            foreach (var p in Points) { min = Vector3.Min(min, p); max = Vector3.Max(max, p); }
            var b = Bounds.FromMinMax(min, max);
            b = b with { Extents = b.Extents + new Vector3(Width * WidthFactor / 2) };
            return WorldSpace ? b : b.Transformed(Transform.Matrix);
        }
    }

    internal override void DrawFlat(Camera camera)
    {
        var half = Width * WidthFactor / 2;
        if (Points.Length < 2 || half <= 0) return;
        var texture = SharedMaterial?.Texture("_MainTex") as Texture;
        var along = 0f;
        Vector3 here = Place(0), side = Side(here, Place(1)) * half;
        for (var i = 1; i < Points.Length; i++)
        {
            var next = Place(i);
            var straight = Side(here, next);
            // In a bend the edges meet on the line that halves it.
            var bent = i + 1 < Points.Length ? Num.Normalize(straight + Side(next, Place(i + 1))) : straight;
            if (bent == Vector3.Zero) bent = straight;
            var nextSide = bent * (half / MathF.Max(0.35f, Vector3.Dot(bent, straight)));
            var end = along + Vector3.Distance(here, next) / (half * 2);
            Batch2D.Quad(new(here + side, new(along, 1), Color), new(next + nextSide, new(end, 1), Color), new(next - nextSide, new(end, 0), Color), new(here - side, new(along, 0), Color), texture, MaterialNow);
            (here, side, along) = (next, nextSide, end);
        }
    }

    private Vector3 Place(int i) => WorldSpace ? Points[i] : Vector3.Transform(Points[i], Transform.Matrix);

    /// <summary>To the right of the way from a to b, level.</summary>
    private static Vector3 Side(Vector3 a, Vector3 b) => Num.Normalize(new Vector3(b.Z - a.Z, 0, a.X - b.X));
}
