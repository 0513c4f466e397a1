using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Something drawn in a rectangle.</summary>
public abstract class UiGraphic : Component
{
    public Rgba Color = Rgba.White;
    public bool TakesHits = true;

    /// <summary>Pointers hit it that far past its edge.</summary>
    public float HitMargin;

    /// <summary>Shared, unless given a copy; null draws picture and colour as they are.</summary>
    public Material? Material;

    public UiRect Rect => Get<UiRect>()!;

    /// <summary>Multiplies the colour: the state of a button.</summary>
    [NotScene] internal Rgba Tint = Rgba.White;

    /// <summary>What was drawn last, kept while nothing changes.</summary>
    [NotScene] internal readonly UiPiece Piece = new();

    /// <summary>-1: no wish of its own.</summary>
    internal virtual float PreferredWidth => -1;
    internal virtual float PreferredHeight(float width) => -1;

    /// <summary>Whether its own values differ from those of the last call.</summary>
    internal abstract bool TakeChange();

    internal abstract void Paint(UiPen pen);
}

/// <summary>Own vertices with colour, drawn anew only when marked.</summary>
public abstract class UiMeshGraphic : UiGraphic
{
    private readonly List<UiVertex> triangles = [];
    private Rgba colorThen;

    public void MarkChanged() => Stale = true;
    internal bool Stale = true;

    /// <summary>What the texture coordinates mean; none: white.</summary>
    public virtual Texture? Texture => null;

    /// <summary>Triangles in the own space of the rectangle.</summary>
    protected internal abstract void Fill(List<UiVertex> triangles);

    internal override bool TakeChange()
    {
        var changed = Stale || colorThen != Color;
        (Stale, colorThen) = (false, Color);
        return changed;
    }

    internal override void Paint(UiPen pen)
    {
        triangles.Clear();
        Fill(triangles);
        for (var i = 0; i + 2 < triangles.Count; i += 3) pen.Triangle(triangles[i], triangles[i + 1], triangles[i + 2], Texture);
    }
}

public readonly record struct UiVertex(Vector2 Position, Rgba Color, Vector2 TexCoord = default, Vector2 TexCoord2 = default);
