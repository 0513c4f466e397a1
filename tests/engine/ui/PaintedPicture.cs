/*
 * Paints the interface's meshes into an array of colours with a small software rasterizer, so that
 * tests can check pixels without a graphics device. Take sorts and lays out the canvases, then
 * paints their parts in order, later ones over earlier ones. Each triangle is filled pixel by
 * pixel, with colour and texture blended between its corners. The result is read with At, saved
 * with Png or held against a stored picture with Compare.
 */
using System.Numerics;
using SkiaSharp;

namespace Haulvane.Engine.Tests;

/// <summary>The interface as it would be seen, painted in memory: the same triangles, without a window.</summary>
internal sealed class PaintedPicture
{
    private readonly int width, height;
    /// <summary>
    /// Row by row from the top. At, Png and Compare use only red, green and blue.
    /// </summary>
    private readonly Vector4[] pixels;

    private PaintedPicture(int width, int height, Rgba background)
    {
        (this.width, this.height) = (width, height);
        pixels = new Vector4[width * height];
        Array.Fill(pixels, new Vector4(background.R, background.G, background.B, 1));
    }

    public static PaintedPicture Take(Rgba? background = null)
    {
        UiCanvas.Sort();
        UiLayout.Now();
        var picture = new PaintedPicture(Screen.Width, Screen.Height, background ?? Rgba.Black);
        foreach (var canvas in UiCanvas.All)
        {
            // A canvas for which Prepare gives no mesh is left out.
            if (UiSystem.Prepare(canvas) is not { } mesh) continue;
            foreach (var part in mesh.Parts) picture.Paint(mesh.CornersOf(part), mesh.TrianglesOf(part), part.Texture);
        }
        return picture;
    }

    /// <summary>
    /// Here y counts from the bottom, from 0 to height - 1. The x must stay below width, or the
    /// index falls into another row.
    /// </summary>
    public Rgba At(int x, int yUp) { var p = pixels[(height - 1 - yUp) * width + x]; return new Rgba(p.X, p.Y, p.Z); }

    public byte[] Png()
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var bytes = new byte[pixels.Length * 4];
        // Values outside 0 to 1 are cut off, and adding 0.5 rounds to the nearest byte: 0.5
        // becomes 128. Alpha is written as full.
        for (var i = 0; i < pixels.Length; i++)
            for (var c = 0; c < 4; c++) bytes[i * 4 + c] = c == 3 ? (byte)255 : (byte)(Math.Clamp(pixels[i][c], 0, 1) * 255 + 0.5f);
        System.Runtime.InteropServices.Marshal.Copy(bytes, 0, bitmap.GetPixels(), bytes.Length);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Largest difference of a channel, and how many pixels differ visibly, from a stored picture.</summary>
    public (int Largest, int Count) Compare(byte[] png)
    {
        using var stored = SKBitmap.Decode(png);
        // Pictures of different size cannot be compared by pixel and count as wholly different.
        if (stored.Width != width || stored.Height != height) return (255, width * height);
        int largest = 0, count = 0;
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var (a, b) = (pixels[y * width + x], stored.GetPixel(x, y));
                var difference = Math.Max(Math.Max(Math.Abs((int)(a.X * 255) - b.Red), Math.Abs((int)(a.Y * 255) - b.Green)), Math.Abs((int)(a.Z * 255) - b.Blue));
                largest = Math.Max(largest, difference);
                // Channels run from 0 to 255; up to 24 is not counted as visible, though it still
                // shows in the largest difference.
                if (difference > 24) count++;
            }
        return (largest, count);
    }

    private void Paint(ReadOnlySpan<FlatVertex> corners, ReadOnlySpan<ushort> triangles, Texture? texture)
    {
        // Read once for the whole part and handed to each of its triangles.
        var source = texture?.ReadPixels();
        for (var i = 0; i + 2 < triangles.Length; i += 3) Paint(corners[triangles[i]], corners[triangles[i + 1]], corners[triangles[i + 2]], texture, source);
    }

    private void Paint(FlatVertex a, FlatVertex b, FlatVertex c, Texture? texture, byte[]? source)
    {
        var (pa, pb, pc) = (Flat(a), Flat(b), Flat(c));
        var area = Cross(pb - pa, pc - pa);
        // A triangle without area covers nothing, and the weights below would be divided by zero.
        if (area == 0) return;
        // The box around the triangle, cut to the picture. For a triangle wholly outside, the
        // first bound passes the last and the loops do not run.
        int left = Math.Max(0, (int)MathF.Min(pa.X, MathF.Min(pb.X, pc.X))), right = Math.Min(width - 1, (int)MathF.Max(pa.X, MathF.Max(pb.X, pc.X)));
        int top = Math.Max(0, (int)MathF.Min(pa.Y, MathF.Min(pb.Y, pc.Y))), bottom = Math.Min(height - 1, (int)MathF.Max(pa.Y, MathF.Max(pb.Y, pc.Y)));
        for (var y = top; y <= bottom; y++)
            for (var x = left; x <= right; x++)
            {
                var p = new Vector2(x + 0.5f, y + 0.5f);
                // Weights of the three corners, which add up to 1. Dividing by the signed area
                // makes them positive inside whichever way the corners run. For (0,0), (4,0),
                // (0,4) the pixel centre (0.5,0.5) gives 12/16, 2/16 and 2/16.
                float u = Cross(pb - p, pc - p) / area, v = Cross(pc - p, pa - p) / area, w = 1 - u - v;
                if (!Owns(u, pb, pc, area) || !Owns(v, pc, pa, area) || !Owns(w, pa, pb, area)) continue;
                var color = Color(a) * u + Color(b) * v + Color(c) * w;
                if (source != null) color *= Sample(texture!, source, a.TexCoord * u + b.TexCoord * v + c.TexCoord * w);
                ref var under = ref pixels[y * width + x];
                var alpha = Math.Clamp(color.W, 0, 1);
                // Colour is cut to 0 to 1 before mixing, so a red of 2 at half alpha over black
                // gives 0.5, not 1.
                under = Vector4.Clamp(color, Vector4.Zero, Vector4.One) * alpha + under * (1 - alpha);
            }
    }

    /// <summary>A pixel on a common edge belongs to one triangle only.</summary>
    private static bool Owns(float share, Vector2 from, Vector2 to, float area)
    {
        // Off the edge the sign decides. On it, the direction does: two neighbours turned the same
        // way run along their common edge in opposite directions, so just one accepts it.
        // Otherwise half-transparent pixels there would be mixed twice or left out.
        if (MathF.Abs(share) > 1e-6f) return share > 0;
        var way = area > 0 ? to - from : from - to;
        return way.Y > 0 || way.Y == 0 && way.X < 0;
    }

    private static Vector4 Sample(Texture texture, byte[] source, Vector2 at)
    {
        // Texel centres lie at halves: in a width of 4, the coordinate 0.125 hits texel 0 exactly.
        // Other places blend the four nearest texels.
        float x = at.X * texture.Width - 0.5f, y = at.Y * texture.Height - 0.5f;
        int x0 = (int)MathF.Floor(x), y0 = (int)MathF.Floor(y);
        Vector4 Texel(int i, int j)
        {
            // Beyond the border the outermost texel is repeated. Each takes four bytes.
            var k = (Math.Clamp(j, 0, texture.Height - 1) * texture.Width + Math.Clamp(i, 0, texture.Width - 1)) * 4;
            return new Vector4(source[k], source[k + 1], source[k + 2], source[k + 3]) / 255;
        }
        return Vector4.Lerp(Vector4.Lerp(Texel(x0, y0), Texel(x0 + 1, y0), x - x0), Vector4.Lerp(Texel(x0, y0 + 1), Texel(x0 + 1, y0 + 1), x - x0), y - y0);
    }

    /// <summary>
    /// Mesh places count y from the bottom, the rows of the picture from the top.
    /// </summary>
    private Vector2 Flat(FlatVertex v) => new(v.Place.X, height - v.Place.Y);
    private static Vector4 Color(FlatVertex v) => new(v.Color.R, v.Color.G, v.Color.B, v.Color.A);
    /// <summary>
    /// Twice the signed area of the triangle that both vectors span.
    /// </summary>
    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
