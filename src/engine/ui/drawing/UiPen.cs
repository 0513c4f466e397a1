/*
 * Begin takes the piece to fill and works out how pixels of the graphic, y down, become pixels of
 * the canvas, y up; it has to come before any drawing. The drawing methods turn their shapes into
 * boxes or triangles with places in a texture. All of these end in Add, which applies the cuts,
 * moves the corners to the canvas, trims them to the visible area and hands them to the piece.
 * Cuts and Recolor outlive Begin, so whoever sets them takes them back.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>
/// Turns what a graphic wants to show into triangles. It works in pixels from the upper left corner of the graphic, y down;
/// whole numbers there are whole pixels on the screen as long as nothing is turned or growing.
/// </summary>
internal sealed class UiPen
{
    /// <summary>
    /// Lines in pixels of the graphic, y down, while the edges below are in pixels of the canvas, y
    /// up.
    /// </summary>
    private readonly List<(Vector2 Normal, float Limit)> cuts = [];
    private readonly List<(Vector2 Normal, float Limit)> edges = [];
    /// <summary>
    /// A line adds at most one corner to a convex shape, so 24 hold a box, the four visible edges
    /// and 16 cuts.
    /// </summary>
    private readonly FlatVertex[] before = new FlatVertex[24], after = new FlatVertex[24];
    private UiPiece piece = null!;
    private Matrix3x2 toPicture;
    private Box2 visible;
    private Rgba upper, lower, tint;
    /// <summary>
    /// The upper left corner in units, and pixels per unit along each axis; together they lead from
    /// units to pixels and back.
    /// </summary>
    private Vector2 unitsFrom, unitsScale;

    /// <summary>Of the whole graphic, in pixels.</summary>
    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>The part that pictures cover now: left, top, width, height.</summary>
    public Box2 Area { get; set; }

    /// <summary>Pixels for one unit of the graphic.</summary>
    public float Scale { get; private set; }

    /// <summary>Upright and at its real size: letters may sit on whole pixels.</summary>
    public bool IsSharp { get; private set; }

    /// <summary>Has the last word on the colour of each corner, by its place in units of the graphic.</summary>
    public Func<Vector2, Rgba, Rgba>? Recolor { get; set; }

    public void Begin(UiPiece piece, in Situation s)
    {
        this.piece = piece;
        piece.Clear();
        (tint, Scale) = (s.Tint.Fade(s.Opacity), s.PixelsPerUnit);
        // Worked out before Scale takes in the graphic's own size below, because the visible area
        // is in units of the canvas.
        visible = new Box2(s.Visible.X * Scale + s.Origin.X, s.Visible.Y * Scale + s.Origin.Y, s.Visible.Width * Scale, s.Visible.Height * Scale);
        var m = s.ToCanvas;
        var isUpright = m.M12 == 0 && m.M21 == 0 && m.M11 > 0 && m.M22 > 0;
        // The growth of both axes as one number: 2 across and 8 down give a determinant of 16 and
        // so 4.
        var own = MathF.Sqrt(MathF.Abs(m.GetDeterminant()));
        // While it grows or turns, Scale leaves this out and the matrix stretches the picture, so
        // sprites aren't made anew for each size in between.
        if (isUpright && s.IsSettled && own > 0) Scale *= own;
        IsSharp = isUpright && s.IsSettled && MathF.Abs(m.M11 - m.M22) < 1e-4f;
        // From units of the graphic to the picture.
        var full = m * Matrix3x2.CreateScale(s.PixelsPerUnit) * Matrix3x2.CreateTranslation(s.Origin);
        if (IsSharp)
        {
            var min = Vector2.Transform(s.Rect.Min, full);
            var max = Vector2.Transform(s.Rect.Max, full);
            // The edges are rounded, not the size, so that neighbours sharing an edge still share
            // it: 10.4 to 20.6 becomes 10 to 21, 11 pixels wide.
            var (left, bottom, right, top) = (MathF.Round(min.X), MathF.Round(min.Y), MathF.Round(max.X), MathF.Round(max.Y));
            // Thin lines stay.
            if (s.Rect.Width > 0) right = MathF.Max(right, left + 1);
            if (s.Rect.Height > 0) top = MathF.Max(top, bottom + 1);
            (Width, Height) = (right - left, top - bottom);
            toPicture = new Matrix3x2(1, 0, 0, -1, left, top);
        }
        else
        {
            (Width, Height) = (s.Rect.Width * Scale, s.Rect.Height * Scale);
            // Read from left to right: pixels back to units, counted from the upper left corner
            // with y turned up, then on to the canvas.
            toPicture = new Matrix3x2(1 / Scale, 0, 0, -1 / Scale, s.Rect.X, s.Rect.Top) * full;
        }
        Area = new Box2(0, 0, Width, Height);
        unitsFrom = new Vector2(s.Rect.X, s.Rect.Top);
        // Rounded edges make this differ a little from Scale; with it, shapes given in units still
        // fill the whole rounded area. An empty rectangle has no such ratio and takes Scale.
        unitsScale = s.Rect.Width > 0 && s.Rect.Height > 0 ? new Vector2(Width / s.Rect.Width, Height / s.Rect.Height) : new Vector2(Scale);
        (upper, lower) = (tint, tint);
    }

    /// <summary>Colours of the upper and the lower edge.</summary>
    public void Grade(Rgba upper, Rgba lower) => (this.upper, this.lower) = (upper * tint, lower * tint);

    /// <summary>Leaves only what lies on the inner side of a line, until <see cref="Uncut"/>.</summary>
    public void Cut(Vector2 normal, float limit) => cuts.Add((normal, limit));

    /// <summary>Takes back the last so many cuts.</summary>
    public void Uncut(int count) => cuts.RemoveRange(cuts.Count - count, count);

    public void Plain()
    {
        var white = UiAtlas.White;
        // Both texture corners are the same point, so smoothing can't bring in a neighbour in the
        // atlas.
        Box(Area.X, Area.Y, Area.Width, Area.Height, white.Page, white.Center, white.Center);
    }

    public void Whole(Sprite sprite, float x, float y, float width, float height)
    {
        // Drawn from its own texture, which begins a new part in the piece, unlike sprites that
        // share an atlas page.
        if (UiSprites.IsApart(sprite, width, height)) { Box(x, y, width, height, sprite.Texture, Vector2.Zero, Vector2.One); return; }
        if (UiSprites.Whole(sprite, (int)MathF.Round(width), (int)MathF.Round(height)) is { } place) Box(x, y, width, height, place.Page, place.Min, place.Max);
    }

    /// <summary>
    /// For a place the caller holds, which is good only as long as the atlas generation stays the
    /// same.
    /// </summary>
    public void Place(in AtlasPlace place, float x, float y, float width, float height) => Box(x, y, width, height, place.Page, place.Min, place.Max);

    public void Tiled(Sprite sprite)
    {
        var (w, h) = (MathF.Round(sprite.Size.X * Scale), MathF.Round(sprite.Size.Y * Scale));
        // Besides showing nothing, a tile of 0 pixels would keep the loops below from ending.
        if (w < 1 || h < 1 || UiSprites.Whole(sprite, (int)w, (int)h) is not { } place) return;
        for (float y = 0; y < Area.Height; y += h)
            for (float x = 0; x < Area.Width; x += w)
            {
                // The last tile is cut, not squeezed: 100 wide in an area of 250, the third shows
                // half its picture in 50 pixels.
                var (partX, partY) = (MathF.Min(1, (Area.Width - x) / w), MathF.Min(1, (Area.Height - y) / h));
                Box(Area.X + x, Area.Y + y, w * partX, h * partY, place.Page, place.Min, place.Min + (place.Max - place.Min) * new Vector2(partX, partY));
            }
    }

    /// <summary>Nine parts; the corners keep their size unless there is no room for them.</summary>
    public void Sliced(Sprite sprite, bool isHollow = false)
    {
        if (UiSprites.Sliced(sprite, Scale) is not { } s) return;
        // Borders of 10 and 10 in an area 10 wide give 0.5, so each is drawn 5 wide. The inner Max
        // avoids dividing by 0 without borders.
        var narrow = MathF.Min(1, Area.Width / MathF.Max(1, s.Left + s.Right));
        var flat = MathF.Min(1, Area.Height / MathF.Max(1, s.Top + s.Bottom));
        Span<float> xs = [Area.X, Area.X + s.Left * narrow, Area.Right - s.Right * narrow, Area.Right];
        // With y running down, Top, the greater y, is the lower edge here.
        Span<float> ys = [Area.Y, Area.Y + s.Top * flat, Area.Top - s.Bottom * flat, Area.Top];
        var (min, pixel) = (s.Place.Min, new Vector2(1f / s.Place.Page.Width, 1f / s.Place.Page.Height));
        Span<float> us = [0, s.Left, s.Place.Width - s.Right, s.Place.Width];
        Span<float> vs = [0, s.Top, s.Place.Height - s.Bottom, s.Place.Height];
        for (var j = 0; j < 3; j++)
            for (var i = 0; i < 3; i++)
            {
                // A middle without anything to see would cost triangles for nothing.
                if (i == 1 && j == 1 && (isHollow || s.IsHollow)) continue;
                if (xs[i + 1] - xs[i] <= 0.001f || ys[j + 1] - ys[j] <= 0.001f) continue;
                Box(xs[i], ys[j], xs[i + 1] - xs[i], ys[j + 1] - ys[j], s.Place.Page,
                    min + new Vector2(us[i], vs[j]) * pixel, min + new Vector2(us[i + 1], vs[j + 1]) * pixel);
            }
    }

    /// <summary>In units of the graphic, y up.</summary>
    public void Triangle(UiVertex a, UiVertex b, UiVertex c, Texture? texture)
    {
        // Without a texture all three corners take the same white point, which leaves just their
        // colours.
        if (texture == null)
        {
            var white = UiAtlas.White;
            (a, b, c) = (a with { TexCoord = white.Center }, b with { TexCoord = white.Center }, c with { TexCoord = white.Center });
            texture = white.Page;
        }
        Span<FlatVertex> corners = [FromUnits(a), FromUnits(b), FromUnits(c)];
        Add(corners, texture);
    }

    private FlatVertex FromUnits(UiVertex v)
    {
        var p = (v.Position - unitsFrom) * unitsScale;
        // Takes the corner's own colour and the tint; Grade and Recolor act on boxes alone. A
        // point 10 units below the top at 2 pixels per unit lands at y = 20.
        return new FlatVertex(new Vector3(p.X, -p.Y, 0), v.TexCoord, v.Color * tint, v.TexCoord2);
    }

    private void Box(float x, float y, float width, float height, Texture? texture, Vector2 min, Vector2 max)
    {
        var (top, bottom) = (ColorAt(y), ColorAt(y + height));
        // The second pair of texture coordinates tells where the corner lies in the whole graphic,
        // from 0 to 1, whatever part of it the box covers.
        float u0 = x / Width, v0 = y / Height, u1 = (x + width) / Width, v1 = (y + height) / Height;
        Span<FlatVertex> corners =
        [
            new(new(x, y, 0), min, top, new(u0, v0)), new(new(x + width, y, 0), new(max.X, min.Y), top, new(u1, v0)),
            new(new(x + width, y + height, 0), max, bottom, new(u1, v1)), new(new(x, y + height, 0), new(min.X, max.Y), bottom, new(u0, v1)),
        ];
        if (Recolor != null)
            foreach (ref var c in corners)
                c = c with { Color = Recolor(new Vector2(c.Place.X, -c.Place.Y) / unitsScale + unitsFrom, c.Color) };
        Add(corners, texture);
    }

    private Rgba ColorAt(float y)
    {
        if (upper == lower) return upper;
        // Counts within Area, not the whole graphic: 10 down in a height of 40 is a quarter of the
        // way from upper to lower.
        var t = Area.Height > 0 ? (y - Area.Y) / Area.Height : 0;
        return new Rgba(upper.R + (lower.R - upper.R) * t, upper.G + (lower.G - upper.G) * t, upper.B + (lower.B - upper.B) * t, upper.A + (lower.A - upper.A) * t);
    }

    private void Add(Span<FlatVertex> corners, Texture? texture)
    {
        var count = corners.Length;
        // Before the corners are moved, since cuts are in pixels of the graphic.
        if (cuts.Count > 0)
        {
            count = CutOff(corners, cuts);
            if (count < 3) return;
            corners = before.AsSpan(0, count);
        }
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (var i = 0; i < count; i++)
        {
            var p = Vector2.Transform(new Vector2(corners[i].Place.X, corners[i].Place.Y), toPicture);
            // Overwrites the caller's corners, which are of no use to it afterwards.
            corners[i] = corners[i] with { Place = new Vector3(p, 0) };
            (min, max) = (Vector2.Min(min, p), Vector2.Max(max, p));
        }
        // Left before the piece hears of the texture, so unseen shapes begin no part.
        if (max.X <= visible.X || min.X >= visible.Right || max.Y <= visible.Y || min.Y >= visible.Top) return;
        if (min.X < visible.X || max.X > visible.Right || min.Y < visible.Y || max.Y > visible.Top)
        {
            edges.Clear();
            // The inner side is where the product is at most the limit, so "x at least left" is
            // written as -x at most -left.
            edges.Add((new(-1, 0), -visible.X));
            edges.Add((new(1, 0), visible.Right));
            edges.Add((new(0, -1), -visible.Y));
            edges.Add((new(0, 1), visible.Top));
            count = CutOff(corners, edges);
            if (count < 3) return;
            corners = before.AsSpan(0, count);
        }
        // Comes first, because the piece counts new corners from the start of its last part.
        piece.Use(texture);
        piece.Add(corners);
    }

    /// <summary>Leaves in <see cref="before"/> what lies on the inner side of every line.</summary>
    private int CutOff(ReadOnlySpan<FlatVertex> corners, List<(Vector2 Normal, float Limit)> lines)
    {
        // The corners may already lie in this array after the cuts; CopyTo copes with that.
        corners.CopyTo(before);
        var count = corners.Length;
        foreach (var (normal, limit) in lines)
        {
            var kept = 0;
            for (var i = 0; i < count; i++)
            {
                ref var a = ref before[i];
                ref var b = ref before[(i + 1) % count];
                float da = normal.X * a.Place.X + normal.Y * a.Place.Y - limit, db = normal.X * b.Place.X + normal.Y * b.Place.Y - limit;
                if (da <= 0) after[kept++] = a;
                // A corner exactly on the line is kept above and makes no second one here. For x
                // up to 10, from 4 to 16: da = -6, db = 6, so t = 0.5 and the new corner is at 10.
                if (da < 0 && db > 0 || da > 0 && db < 0) after[kept++] = Between(a, b, da / (da - db));
            }
            count = kept;
            after.AsSpan(0, count).CopyTo(before);
        }
        return count;
    }

    /// <summary>
    /// Texture places and colours move along with the corner, so a cut doesn't shift the picture.
    /// </summary>
    private static FlatVertex Between(in FlatVertex a, in FlatVertex b, float t) =>
        new(Vector3.Lerp(a.Place, b.Place, t), Vector2.Lerp(a.TexCoord, b.TexCoord, t), Rgba.Lerp(a.Color, b.Color, t), Vector2.Lerp(a.TexCoord2, b.TexCoord2, t));
}
