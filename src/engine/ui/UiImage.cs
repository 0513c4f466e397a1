using System.Numerics;

namespace Haulvane.Engine;

public enum ImageKind { Whole, Sliced, Filled, Tiled }

/// <summary>Half: from the left over the top to the right, about the middle of the lower edge. Length: drawn whole, only shorter, so that both ends stay round.</summary>
public enum FillKind { Across, Up, Round, Half, Length }

public sealed class UiImage : UiGraphic
{
    public Sprite? Sprite;

    /// <summary>Filled ones keep their borders too, when the sprite has insets.</summary>
    public ImageKind Kind;
    public FillKind FillKind;

    /// <summary>Starts at the other end: right, top, or counter-clockwise.</summary>
    public bool FillReversed;

    /// <summary>Where a round fill starts, in degrees clockwise from the top.</summary>
    public float FillStart;

    /// <summary>0..1.</summary>
    public float Fill = 1;
    public bool KeepAspect;

    /// <summary>Without a sprite nothing is drawn; else it is a plain rectangle.</summary>
    public bool NeedsSprite;

    /// <summary>Colour at the lower edge when graded; the own colour is at the upper one.</summary>
    public Rgba? LowerColor;

    /// <summary>Stands in for the sprite; null gives the first back.</summary>
    public Sprite? Replacement;

    private State drawn;

    internal Sprite? Shown => Replacement ?? Sprite;

    internal override float PreferredWidth => Shown is { } s && Kind == ImageKind.Whole ? s.Size.X : -1;
    internal override float PreferredHeight(float width) => Shown is { } s && Kind == ImageKind.Whole ? KeepAspect ? s.Size.Y * width / MathF.Max(1, s.Size.X) : s.Size.Y : -1;

    internal override bool TakeChange()
    {
        var now = new State(Color, LowerColor, Shown, Kind, FillKind, FillReversed, FillStart, Fill, KeepAspect);
        if (now == drawn) return Shown?.Texture is RenderTexture;
        drawn = now;
        return true;
    }

    internal override void Paint(UiPen pen)
    {
        var share = Kind == ImageKind.Filled ? Math.Clamp(Fill, 0, 1) : 1;
        if (share <= 0 || NeedsSprite && Shown == null) return;
        if (share == 1) Picture(pen);
        else if (FillKind is FillKind.Round or FillKind.Half) FillRound(pen, share);
        else if (FillKind == FillKind.Length) Shorten(pen, share);
        else FillStraight(pen, share);
    }

    private void Shorten(UiPen pen, float share)
    {
        var whole = pen.Area;
        pen.Area = whole with { Width = whole.Width * share };
        Picture(pen);
        pen.Area = whole;
    }

    private void FillStraight(UiPen pen, float share)
    {
        var (w, h) = (pen.Width, pen.Height);
        if (FillKind == FillKind.Across) pen.Cut(FillReversed ? new(-1, 0) : new(1, 0), FillReversed ? w * (share - 1) : w * share);
        else pen.Cut(FillReversed ? new(0, 1) : new(0, -1), FillReversed ? h * share : h * (share - 1));
        Picture(pen);
        pen.Uncut(1);
    }

    /// <summary>In wedges of up to half a circle, because only those are convex.</summary>
    private void FillRound(UiPen pen, float share)
    {
        var isHalf = FillKind == FillKind.Half;
        var center = new Vector2(pen.Width / 2, isHalf ? pen.Height : pen.Height / 2);
        var (start, turn) = isHalf ? (FillReversed ? 90 : -90, share * 180) : (FillStart, share * 360);
        if (FillReversed) start -= turn;
        for (; turn > 0.01f; turn -= 180, start += 180)
        {
            var part = MathF.Min(180, turn);
            Vector2 from = Direction(start), to = Direction(start + part);
            pen.Cut(new Vector2(from.Y, -from.X), Vector2.Dot(new Vector2(from.Y, -from.X), center));
            pen.Cut(new Vector2(-to.Y, to.X), Vector2.Dot(new Vector2(-to.Y, to.X), center));
            Picture(pen);
            pen.Uncut(2);
        }

        // Pixels run downwards.
        static Vector2 Direction(float degrees) => new(MathF.Sin(degrees * MathF.PI / 180), -MathF.Cos(degrees * MathF.PI / 180));
    }

    private void Picture(UiPen pen)
    {
        pen.Grade(Color, LowerColor ?? Color);
        if (Shown is not { } sprite) pen.Plain();
        else if (sprite.Layers != null) LayerPainter.Paint(sprite.Layers, pen, Color, LowerColor ?? Color);
        else if (sprite.Insets != Vector4.Zero && (Kind is ImageKind.Sliced or ImageKind.Filled)) pen.Sliced(sprite);
        else if (Kind == ImageKind.Tiled) pen.Tiled(sprite);
        else if (KeepAspect) Fitted(pen, sprite);
        else pen.Whole(sprite, 0, 0, pen.Width, pen.Height);
    }

    private static void Fitted(UiPen pen, Sprite sprite)
    {
        var size = sprite.Size;
        var scale = MathF.Min(pen.Width / MathF.Max(1, size.X), pen.Height / MathF.Max(1, size.Y));
        var (w, h) = (MathF.Round(size.X * scale), MathF.Round(size.Y * scale));
        pen.Whole(sprite, MathF.Round((pen.Width - w) / 2), MathF.Round((pen.Height - h) / 2), w, h);
    }

    private readonly record struct State(Rgba Color, Rgba? Lower, Sprite? Sprite, ImageKind Kind, FillKind FillKind, bool Reversed, float Start, float Fill, bool KeepAspect);
}
