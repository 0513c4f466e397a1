using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Triangles of one graphic, in pixels of its canvas from the bottom left, kept until it changes.</summary>
internal sealed class UiPiece
{
    public readonly List<FlatVertex> Corners = [];
    public readonly List<ushort> Triangles = [];

    /// <summary>Where another texture begins.</summary>
    public readonly List<(int FirstCorner, int FirstIndex, Texture? Texture)> Parts = [];

    public Situation Drawn;

    public void Clear()
    {
        Corners.Clear();
        Triangles.Clear();
        Parts.Clear();
    }

    public void Use(Texture? texture)
    {
        if (Parts.Count == 0 || Parts[^1].Texture != texture) Parts.Add((Corners.Count, Triangles.Count, texture));
    }

    public void Add(ReadOnlySpan<FlatVertex> polygon)
    {
        var first = Corners.Count - Parts[^1].FirstCorner;
        Corners.AddRange(polygon);
        for (var i = 2; i < polygon.Length; i++)
        {
            Triangles.Add((ushort)first);
            Triangles.Add((ushort)(first + i - 1));
            Triangles.Add((ushort)(first + i));
        }
    }
}

/// <summary>All that a graphic's triangles depend on besides its own values.</summary>
internal readonly record struct Situation(Matrix3x2 ToCanvas, Box2 Rect, Box2 Visible, float Opacity, Rgba Tint, float PixelsPerUnit, Vector2 Origin, int Atlas, bool IsSettled);
