/*
 * Keeps the graphics of one canvas as two long lists, corners and triangles, divided into parts
 * that share a texture and a material. Update walks the tree, has the shared pen paint stale
 * graphics into their own pieces, and notes in a flag whether anything differs from the last walk.
 * Only then does PutTogether copy the pieces, in walking order, into the lists. The spans given
 * out for a part look straight into those lists, so they are good only until the next Update.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>All triangles of a canvas in drawing order; put together anew only when one of its graphics changed.</summary>
internal sealed class UiCanvasMesh
{
    private static readonly UiPen pen = new();
    private readonly List<UiGraphic> shown = [];
    private readonly List<FlatVertex> corners = [];
    private readonly List<ushort> triangles = [];
    private readonly List<Part> parts = [];
    /// <summary>
    /// Graphics met so far in this walk, and so the index in the list of shown ones at which the
    /// next is compared.
    /// </summary>
    private int seen;

    /// <summary>On surfaces in the world, whose distance changes.</summary>
    public const float WorldPixelsPerUnit = 2;
    private bool changed;

    /// <summary>
    /// Indices count from FirstCorner, not from the start of the list, so that ushort is enough for
    /// each part.
    /// </summary>
    public readonly record struct Part(Texture? Texture, Material? Material, int FirstCorner, int FirstIndex, int CornerCount, int IndexCount);

    public IReadOnlyList<Part> Parts => parts;
    public ReadOnlySpan<FlatVertex> CornersOf(Part p) => CollectionsMarshal.AsSpan(corners).Slice(p.FirstCorner, p.CornerCount);
    public ReadOnlySpan<ushort> TrianglesOf(Part p) => CollectionsMarshal.AsSpan(triangles).Slice(p.FirstIndex, p.IndexCount);

    /// <summary>How often it was put together; tests see by it that rest costs nothing.</summary>
    public int Version { get; private set; }

    /// <summary>Brings the triangles up to date with the tree.</summary>
    public void Update(UiCanvas canvas, UiNode node)
    {
        // Letters and sprites that find no room clear the atlas, and then everything needs its place anew.
        for (var attempt = 0; attempt < 2; attempt++)
        {
            // Taken before the walk: if painting clears the atlas, pieces painted earlier point at
            // dropped pages. The second walk carries the new generation in each Situation and so
            // paints those again.
            var generation = UiAtlas.Generation;
            (seen, changed) = (0, false);
            var outer = UiLayout.RootOf(canvas);
            var isInWorld = outer.Kind == CanvasKind.World;
            // Outside the world half the picture is added, as places count from its middle: at
            // 1920 x 1080 the point (0, 0) becomes (960, 540).
            Visit(canvas, node, OpacityAbove(canvas), isInWorld ? WorldPixelsPerUnit : outer.ScaleFactor, isInWorld ? Vector2.Zero : outer.PixelSize / 2);
            // A shorter walk than the last leaves old graphics at the end, which would otherwise
            // still be drawn.
            if (seen < shown.Count) { shown.RemoveRange(seen, shown.Count - seen); changed = true; }
            if (generation == UiAtlas.Generation) break;
        }
        if (changed) PutTogether();
    }

    private void Visit(UiCanvas canvas, UiNode node, float opacity, float pixelsPerUnit, Vector2 origin)
    {
        // An inner canvas with a sorting order other than 0 is left out with all below it; with 0
        // it is drawn here like any node.
        if (node.IsHidden || node.IsAside || node.Canvas is { } inner && inner != canvas && inner.SortingOrder != 0) return;
        opacity *= node.Group?.Opacity ?? 1;
        if (opacity <= 0) return;
        if (node.Graphic is { } graphic) See(graphic, node, opacity, pixelsPerUnit, origin);
        foreach (var child in node.Children) Visit(canvas, child, opacity, pixelsPerUnit, origin);
    }

    private static float OpacityAbove(UiCanvas canvas)
    {
        var opacity = 1f;
        // Begins at the parent, because Visit counts the group of the canvas's own node.
        for (var t = canvas.Transform.Parent; t != null; t = t.Parent) opacity *= t.Object.Get<UiGroup>()?.Opacity ?? 1;
        return opacity;
    }

    private void See(UiGraphic graphic, UiNode node, float opacity, float pixelsPerUnit, Vector2 origin)
    {
        if (graphic.Color.A <= 0 && graphic is not UiMeshGraphic) return;
        var piece = graphic.Piece;
        var now = new Situation(node.ToCanvas, node.Rect.Rect, node.Visible, opacity, graphic.Tint, pixelsPerUnit, origin, UiAtlas.Generation, true);
        // A piece not yet drawn has 0 pixels per unit and so counts as settled at once.
        var moves = SizeChanged(now.ToCanvas, piece.Drawn.ToCanvas) && piece.Drawn.PixelsPerUnit > 0;
        // If the size is the same at the next Update, IsSettled alone differs from what was drawn,
        // and that brings one more, sharp painting.
        if (moves) now = now with { IsSettled = false };
        var isStale = graphic.TakeChange() | now != piece.Drawn;
        if (isStale)
        {
            // Noted before painting, so that a graphic that throws isn't tried again until
            // something about it changes.
            piece.Drawn = now;
            changed = true;
            try
            {
                pen.Begin(piece, now);
                graphic.Paint(pen);
            }
            catch (Exception e) { PlatformLog.Exception(e, graphic.Name); }
        }
        if (seen == shown.Count) { shown.Add(graphic); changed = true; }
        else if (shown[seen] != graphic) { shown[seen] = graphic; changed = true; }
        seen++;
    }

    /// <summary>While something grows or turns it is stretched, and sharp again when it rests.</summary>
    private static bool SizeChanged(in Matrix3x2 a, in Matrix3x2 b) => a.M11 != b.M11 || a.M12 != b.M12 || a.M21 != b.M21 || a.M22 != b.M22;

    private void PutTogether()
    {
        Version++;
        corners.Clear();
        triangles.Clear();
        parts.Clear();
        foreach (var graphic in shown)
        {
            var piece = graphic.Piece;
            for (var i = 0; i < piece.Parts.Count; i++)
            {
                var (corner, index, texture) = piece.Parts[i];
                // A run ends where the next one begins, the last at the end of the piece.
                var next = i + 1 < piece.Parts.Count ? piece.Parts[i + 1] : (piece.Corners.Count, piece.Triangles.Count, null);
                Append(CollectionsMarshal.AsSpan(piece.Corners)[corner..next.Item1], CollectionsMarshal.AsSpan(piece.Triangles)[index..next.Item2], texture, graphic.Material);
            }
        }
    }

    private void Append(ReadOnlySpan<FlatVertex> newCorners, ReadOnlySpan<ushort> newTriangles, Texture? texture, Material? material)
    {
        // Below the 65536 corners that a ushort can tell apart.
        const int Most = 60000;
        if (newCorners.Length == 0 || newCorners.Length > Most) return;
        var last = parts.Count > 0 ? parts[^1] : default;
        // Compared with the last part alone, since joining an earlier one would change what covers
        // what: textures A, B, A make three parts.
        if (parts.Count == 0 || last.Texture != texture || last.Material != material || last.CornerCount + newCorners.Length > Most)
            parts.Add(last = new Part(texture, material, corners.Count, triangles.Count, 0, 0));
        // Uses the count from before the new corners: behind 8 corners, 0 1 2 becomes 8 9 10.
        foreach (var i in newTriangles) triangles.Add((ushort)(i + last.CornerCount));
        corners.AddRange(newCorners);
        parts[^1] = last with { CornerCount = last.CornerCount + newCorners.Length, IndexCount = last.IndexCount + newTriangles.Length };
    }
}
