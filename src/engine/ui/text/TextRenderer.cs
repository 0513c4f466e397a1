using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Text in the world, upright in its own x and y and centred; its lines are as long as they come.</summary>
public sealed class TextRenderer : FlatRenderer
{
    /// <summary>Letters are drawn as large as they are seen, in steps, because shrunk ones would flicker.</summary>
    private static readonly int[] pixelSizes = [10, 14, 20, 28, 40, 56, 80, 112];

    public string Text = "";

    /// <summary>A list of names by comma, the first known one wins.</summary>
    public string Font = "";

    /// <summary>Height of a line in metres.</summary>
    public float Size = 1;

    /// <summary>Metres for its longest line: a longer one is written smaller.</summary>
    public float Room = float.PositiveInfinity;
    public Rgba Color = Rgba.White;

    private (string Text, string Font) madeFor;
    private ShapedText? shaped;
    private TextBlock? block;

    public override Bounds Bounds => new Bounds(Vector3.Zero, new Vector3(Block.Width, Block.Height, 0) * FittingSize / 2).Transformed(Transform.Matrix);

    /// <summary>Of its longest line, in metres before scaling.</summary>
    public float Width => Block.Width * FittingSize;

    private float FittingSize => MathF.Min(Size, Room / Block.Width);

    /// <summary>In lines of height 1.</summary>
    private TextBlock Block
    {
        get
        {
            if (block != null && madeFor == (Text, Font)) return block;
            madeFor = (Text, Font);
            shaped = new ShapedText(Text, Font, withTags: false);
            return block = new TextBlock(shaped, new TextFrame(float.PositiveInfinity, 1, 1, 1, false));
        }
    }

    internal override void DrawFlat(Camera camera)
    {
        var (lines, matrix) = (Block, Transform.Matrix);
        var size = FittingSize;
        var pixels = PixelSize(camera, size);
        var top = lines.Height / 2;
        foreach (var line in lines.Lines)
        {
            var x = -line.Width / 2;
            for (var i = line.First; i < line.First + line.Count; i++)
            {
                var g = shaped!.Glyphs[i];
                Letter(UiGlyphs.Get(g.Face, pixels, g.Letter, 0, GlyphStyle.Plain, 0), x + g.X, top - line.Baseline + g.Y, size, pixels, matrix);
                x += g.Advance;
            }
        }
    }

    private void Letter(in Glyph glyph, float x, float y, float size, float pixels, in Matrix4x4 matrix)
    {
        if (glyph.Place.Page == null) return;
        var (left, upper, m) = (x + glyph.X / pixels, y - glyph.Y / pixels, matrix);
        var (right, lower) = (left + glyph.Place.Width / pixels, upper - glyph.Place.Height / pixels);
        var (min, max) = (glyph.Place.Min, glyph.Place.Max);
        FlatVertex At(float px, float py, float u, float v) => new(Vector3.Transform(new Vector3(px * size, py * size, 0), m), new Vector2(u, v), Color);
        Batch2D.Quad(At(left, lower, min.X, max.Y), At(right, lower, max.X, max.Y), At(right, upper, max.X, min.Y), At(left, upper, min.X, min.Y), glyph.Place.Page, MaterialNow);
    }

    private int PixelSize(Camera camera, float letters)
    {
        var height = camera.Target?.Height ?? Screen.Height;
        var seen = camera.OrthographicSize > 0 ? camera.OrthographicSize * 2
            : 2 * MathF.Tan(camera.FieldOfView * MathF.PI / 360) * MathF.Max(0.1f, Vector3.Distance(camera.Transform.Position, Transform.Position));
        var pixels = letters * Transform.Scale.Y * height / seen;
        foreach (var size in pixelSizes) if (size >= pixels * 0.85f) return size;
        return pixelSizes[^1];
    }
}
