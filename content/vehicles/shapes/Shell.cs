using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>A level section through a body: how wide, from where to where, and how round its corners are seen from above.</summary>
/// <param name="Y">Height above the road.</param>
/// <param name="Bow">How far the middle of the front stands before its ends.</param>
internal readonly record struct Section(float Y, float HalfWidth, float Back, float Front, float FrontCorner = 0.2f, float BackCorner = 0.08f, float Bow = 0.05f)
{
    public static Section Between(Section a, Section b, float t)
    {
        float L(float x, float y) => x + (y - x) * t;
        return new(L(a.Y, b.Y), L(a.HalfWidth, b.HalfWidth), L(a.Back, b.Back), L(a.Front, b.Front), L(a.FrontCorner, b.FrontCorner), L(a.BackCorner, b.BackCorner), L(a.Bow, b.Bow));
    }

    /// <summary>z of the front there.</summary>
    public float FrontAt(float x)
    {
        float flat = HalfWidth - FrontCorner, aside = MathF.Abs(x);
        if (aside <= flat) return Front - Bow * aside * aside / MathF.Max(0.01f, flat * flat);
        var round = MathF.Min(FrontCorner, aside - flat);
        return Front - Bow - FrontCorner + MathF.Sqrt(MathF.Max(0, FrontCorner * FrontCorner - round * round));
    }

    /// <summary>x of the right side there.</summary>
    public float SideAt(float z)
    {
        var past = z - (Front - Bow - FrontCorner);
        if (past <= 0) return HalfWidth;
        past = MathF.Min(past, FrontCorner);
        return HalfWidth - FrontCorner + MathF.Sqrt(MathF.Max(0, FrontCorner * FrontCorner - past * past));
    }
}

/// <summary>A cab, a bonnet, a car's body: sections from bottom to top with a skin between them, and plates that lie on that skin.</summary>
internal sealed class Shell(params Section[] sections)
{
    public Section Top => sections[^1];

    public Section At(float y)
    {
        for (var i = 1; i < sections.Length; i++)
            if (y <= sections[i].Y) return Section.Between(sections[i - 1], sections[i], Math.Clamp((y - sections[i - 1].Y) / (sections[i].Y - sections[i - 1].Y), 0, 1));
        return Top;
    }

    public Vector3 FrontPoint(float x, float y) => new(x, y, At(y).FrontAt(x));

    public Vector3 SidePoint(float z, float y) => new(At(y).SideAt(z), y, z);

    /// <summary>The skin with a lid, and a floor where one can look below.</summary>
    public void Build(MeshBuilder b, Rgba color, int cornerSteps = 4, int frontSteps = 4, bool floor = true)
    {
        var rings = sections.Select(s => Ring(s, cornerSteps, frontSteps)).ToArray();
        for (var r = 1; r < rings.Length; r++)
            for (var i = 0; i < rings[r].Length; i++)
            {
                var next = (i + 1) % rings[r].Length;
                Vector3 a = rings[r - 1][i], c = rings[r - 1][next], d = rings[r][next], e = rings[r][i];
                // Rings go from the front over the right to the back.
                b.Triangle(a, c, d, color);
                b.Triangle(a, d, e, color);
            }
        Lid(b, rings[^1], color, true);
        if (floor) Lid(b, rings[0], color, false);
    }

    /// <summary>A plate on the front; the outline is in x and y.</summary>
    public void OnFront(MeshBuilder b, Vector2[] outline, float height, float bevel, Rgba color, float lift = 0) =>
        b.Plate(outline, height, bevel, color, (p, h) => Raised(FrontPoint(p.X, p.Y), FrontPoint(p.X + 0.01f, p.Y), FrontPoint(p.X, p.Y + 0.01f), h + lift), FrontCuts(outline), Levels(outline));

    /// <summary>A plate on the right side; the outline is in z and y.</summary>
    public void OnSide(MeshBuilder b, Vector2[] outline, float height, float bevel, Rgba color, float lift = 0) =>
        b.Plate(outline, height, bevel, color, (p, h) => Raised(SidePoint(p.X, p.Y), SidePoint(p.X, p.Y + 0.01f), SidePoint(p.X + 0.01f, p.Y), h + lift), SideCuts(outline), Levels(outline));

    private static Vector3 Raised(Vector3 p, Vector3 alongA, Vector3 alongB, float height) => p + Num.Normalize(Vector3.Cross((alongA - p) * 100, (alongB - p) * 100)) * height;

    private static Vector3[] Ring(Section s, int cornerSteps, int frontSteps)
    {
        var half = new List<Vector3>();
        var flat = s.HalfWidth - s.FrontCorner;
        for (var i = 0; i < frontSteps; i++) { var x = flat * i / frontSteps; half.Add(new(x, s.Y, s.FrontAt(x))); }
        for (var i = 0; i <= cornerSteps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * i / cornerSteps);
            half.Add(new(flat + s.FrontCorner * sin, s.Y, s.Front - s.Bow - s.FrontCorner * (1 - cos)));
        }
        var backSteps = Math.Max(1, cornerSteps / 2);
        for (var i = 0; i <= backSteps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * i / backSteps);
            half.Add(new(s.HalfWidth - s.BackCorner * (1 - cos), s.Y, s.Back + s.BackCorner * (1 - sin)));
        }
        // From the middle of the front over the right side, and back over the left one.
        return [.. half, .. half.Skip(1).Reverse().Select(p => p with { X = -p.X })];
    }

    private static void Lid(MeshBuilder b, Vector3[] ring, Rgba color, bool up)
    {
        var outline = Outline.Ordered([.. ring.Select(p => new Vector2(p.Z, p.X))]);
        Vector3 P(int i) => new(outline[i].Y, ring[0].Y, outline[i].X);
        foreach (var (i, j, k) in Outline.Triangles(outline)) b.Triangle(P(i), P(j), P(k), color, up ? Vector3.UnitY : -Vector3.UnitY);
    }

    /// <summary>Where the front bends under the outline.</summary>
    private float[] FrontCuts(Vector2[] outline)
    {
        var s = At(outline.Average(p => p.Y));
        float flat = s.HalfWidth - s.FrontCorner, most = outline.Max(p => MathF.Abs(p.X));
        var cuts = new List<float>();
        if (s.Bow > 0.01f) cuts.AddRange([-flat * 0.75f, -flat * 0.5f, -flat * 0.25f, 0, flat * 0.25f, flat * 0.5f, flat * 0.75f]);
        if (most > flat) foreach (var sin in new[] { 0, 0.38f, 0.71f, 0.92f }) { cuts.Add(flat + s.FrontCorner * sin); cuts.Add(-flat - s.FrontCorner * sin); }
        return Within(cuts, outline.Min(p => p.X), outline.Max(p => p.X));
    }

    private float[] SideCuts(Vector2[] outline)
    {
        var s = At(outline.Average(p => p.Y));
        var end = s.Front - s.Bow;
        return Within(new[] { 0, 0.08f, 0.29f, 0.62f, 1 }.Select(k => end - s.FrontCorner * k), outline.Min(p => p.X), outline.Max(p => p.X));
    }

    private float[] Levels(Vector2[] outline) => Within(sections.Select(s => s.Y), outline.Min(p => p.Y), outline.Max(p => p.Y));

    private static float[] Within(IEnumerable<float> values, float from, float to) => [.. values.Where(v => v > from + 0.01f && v < to - 0.01f)];
}
