/*
 * Turns simple solids into a painted picture without a depth buffer. A shape is cut into flat
 * faces; a face is moved by the current place, dropped if it looks away from the eye, shaded,
 * turned into the view and put in one list. Painting fits the whole list to the canvas and draws
 * it in the order of adding, so callers must add what lies behind first. The building calls return
 * the same object, so a chain makes one picture.
 */
using System.Numerics;
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>
/// Small things built of boxes, drums and gems, seen from the front right and a little above, lit from the upper left. What is added later
/// stands before what was there. x right, y up, z towards the eye.
/// </summary>
internal sealed class StillLife
{
    private const float Yaw = 0.56f, Pitch = 0.4f, Border = 6;
    private static readonly Vector3 light = Vector3.Normalize(new(-0.5f, 0.95f, 0.62f));
    /// <summary>
    /// The right factor acts first: yaw, then pitch. An unturned box then shows its front, right
    /// side and top, whose normals get a z of about 0.78, 0.49 and 0.39.
    /// </summary>
    private static readonly Quaternion view = Quaternion.CreateFromAxisAngle(Vector3.UnitX, Pitch) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, -Yaw);
    private readonly List<(Vector3[] Corners, SKColor Color)> faces = [];
    private Matrix4x4 place = Matrix4x4.Identity;

    /// <summary>What follows is turned about the vertical and moved.</summary>
    public StillLife At(float x, float y, float z, float degrees = 0)
    {
        // Turns first, then moves. This replaces the earlier place and adds nothing to it; faces
        // already listed stay where they are.
        place = Matrix4x4.CreateRotationY(degrees * MathF.PI / 180) * Matrix4x4.CreateTranslation(x, y, z);
        return this;
    }

    /// <summary>Stands on the ground, its middle above the origin.</summary>
    public StillLife Box(string color, float width, float height, float depth, float x = 0, float y = 0, float z = 0) => Block(color, width, height, depth, 1, x, y, z);

    /// <summary>A box whose top is smaller by that share.</summary>
    public StillLife Block(string color, float width, float height, float depth, float top, float x = 0, float y = 0, float z = 0)
    {
        // Corners 0 to 3 go round the bottom from the back left, and 4 to 7 lie above them. At the
        // upper corners top is a factor on width and depth: 1 keeps them, 0.8 leaves 80 percent.
        Vector3 Corner(int i) => new Vector3(x, y, z) + new Vector3((i % 4 is 1 or 2 ? 0.5f : -0.5f) * width, i / 4 * height, (i % 4 > 1 ? 0.5f : -0.5f) * depth) * (i > 3 ? new Vector3(top, 1, top) : Vector3.One);
        return Hull(color, [.. Enumerable.Range(0, 8).Select(Corner)], [[4, 7, 6, 5], [3, 2, 6, 7], [2, 1, 5, 6], [1, 0, 4, 5], [0, 3, 7, 4]]);
    }

    /// <summary>An upright drum; flat ones are coins.</summary>
    public StillLife Drum(string color, float radius, float height, float x = 0, float y = 0, float z = 0, int sides = 28, float top = 1)
    {
        // The minus before the sine makes the corners run anticlockwise seen from above, so that
        // walls and lid face outwards.
        Vector3 Corner(int i, float h, float r) => new(x + MathF.Cos(i * MathF.Tau / sides) * r, y + h, z - MathF.Sin(i * MathF.Tau / sides) * r);
        for (var i = 0; i < sides; i++) Face(color, Corner(i, 0, radius), Corner(i + 1, 0, radius), Corner(i + 1, height, radius * top), Corner(i, height, radius * top));
        return Face(color, [.. Enumerable.Range(0, sides).Select(i => Corner(i, height, radius * top))]);
    }

    /// <summary>A flat outline with a thickness; its front looks at the eye.</summary>
    public StillLife Plate(string color, float depth, params (float X, float Y)[] outline)
    {
        Vector3 At(int i, float z) => new(outline[i % outline.Length].X, outline[i % outline.Length].Y, z);
        // The outline must run anticlockwise seen from the front, or the normals point inwards and
        // Face drops the front. Walls go in first, so that the front covers them.
        for (var i = 0; i < outline.Length; i++) Face(color, At(i, depth / 2), At(i, -depth / 2), At(i + 1, -depth / 2), At(i + 1, depth / 2));
        return Face(color, [.. Enumerable.Range(0, outline.Length).Select(i => At(i, depth / 2))]);
    }

    /// <summary>Paint on a front.</summary>
    public StillLife Mark(string color, float z, params (float X, float Y)[] outline) => Face(color, [.. outline.Select(p => new Vector3(p.X, p.Y, z))]);

    /// <summary>A raw stone: twenty uneven facets.</summary>
    public StillLife Gem(string color, float size, float x, float y, float z, int seed)
    {
        var (dice, g) = (new Dice(seed), 1.618f);
        Vector3[] corners = [new(-1, g, 0), new(1, g, 0), new(-1, -g, 0), new(1, -g, 0), new(0, -1, g), new(0, 1, g), new(0, -1, -g), new(0, 1, -g), new(g, 0, -1), new(g, 0, 1), new(-g, 0, -1), new(-g, 0, 1)];
        // A corner is moved once, before the facets are cut, so neighbouring facets still meet
        // there.
        for (var i = 0; i < corners.Length; i++) corners[i] = new Vector3(x, y + size * 0.8f, z) + Vector3.Normalize(corners[i]) * size * dice.Next(0.84f, 1.12f);
        return Hull(color, corners, [[0, 11, 5], [0, 5, 1], [0, 1, 7], [0, 7, 10], [0, 10, 11], [1, 5, 9], [5, 11, 4], [11, 10, 2], [10, 7, 6], [7, 1, 8], [3, 9, 4], [3, 4, 2], [3, 2, 6], [3, 6, 8], [3, 8, 9], [4, 9, 5], [2, 4, 11], [6, 2, 10], [8, 6, 7], [9, 8, 1]]);
    }

    public Texture Paint(string name, int width, int height) => PaintedTexture.Make(name, width, height, canvas => Paint(canvas, width, height));

    /// <summary>As large as fits, on the lower edge.</summary>
    public void Paint(SKCanvas canvas, float width, float height)
    {
        var points = faces.SelectMany(f => f.Corners).ToArray();
        // Min throws on an empty list, so at least one face must look at the eye before painting.
        var (left, right, low, high) = (points.Min(p => p.X), points.Max(p => p.X), points.Min(p => p.Y), points.Max(p => p.Y));
        var scale = MathF.Min((width - 2 * Border) / (right - left), (height - 2 * Border) / (high - low));
        // Canvas y grows downwards, hence the minus. The picture is centred both ways: 2 wide and
        // 2.8 high on 320 pixels gives min(154, 110) = 110 pixels a unit.
        SKPoint On(Vector3 p) => new(width / 2 + (p.X - (left + right) / 2) * scale, height / 2 - (p.Y - (low + high) / 2) * scale);
        foreach (var (corners, color) in faces)
        {
            using var outline = new SKPathBuilder();
            outline.AddPoly([.. corners.Select(On)], true);
            using var path = outline.Detach();
            // The thin line closes the gaps between neighbours.
            using var paint = new SKPaint { Color = color, IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 0.8f, StrokeJoin = SKStrokeJoin.Round };
            canvas.DrawPath(path, paint);
        }
    }

    private StillLife Hull(string color, Vector3[] corners, int[][] sides)
    {
        foreach (var side in sides) Face(color, [.. side.Select(i => corners[i])]);
        return this;
    }

    private StillLife Face(string color, params Vector3[] corners)
    {
        var world = Array.ConvertAll(corners, c => Vector3.Transform(c, place));
        var normal = Vector3.Zero;
        // Summing over the whole fan gives the right direction for notched outlines too, where a
        // single triangle may point the wrong way.
        for (var i = 1; i < world.Length - 1; i++) normal += Vector3.Cross(world[i] - world[0], world[i + 1] - world[0]);
        normal = Vector3.Normalize(normal);
        if (Vector3.Transform(normal, view).Z <= 0) return this;
        // The light meets the normal before the view turn, so it stays fixed to the scene. An
        // unturned top gets a strength of about 1, a front 0.83 and a right side 0.52.
        faces.Add((Array.ConvertAll(world, w => Vector3.Transform(w, view)), Lit(SKColor.Parse(color), 0.52f + 0.62f * MathF.Max(0, Vector3.Dot(normal, light)))));
        return this;
    }

    private static SKColor Lit(SKColor color, float strength)
    {
        // Strength can reach 1.14, and 240 * 1.14 = 273.6 would not fit a byte, so it stops at
        // 255.
        byte Part(byte value) => (byte)Math.Clamp(value * strength, 0, 255);
        return new(Part(color.Red), Part(color.Green), Part(color.Blue));
    }
}
