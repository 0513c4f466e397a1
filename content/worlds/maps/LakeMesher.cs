using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Draws lakes on maps and from afar: their shore is as smooth as it is on the land, however coarse the squares.</summary>
internal sealed class LakeMesher(Relief relief)
{
    private static readonly Vector2[] corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
    private readonly List<Vector3> outline = [];

    /// <param name="height">Where it is drawn, from the lake's own level.</param>
    /// <param name="inwards">Metres from the shore to where the colour begins.</param>
    public void Square(MeshBuilder b, Vector2 corner, float size, Func<float, float> height, Rgba color, float inwards = 0) =>
        Field(b, corner, new(size), height, color, inwards);

    public void Field(MeshBuilder b, Vector2 corner, Vector2 size, Func<float, float> height, Rgba color, float inwards = 0)
    {
        outline.Clear();
        for (var i = 0; i < corners.Length; i++)
        {
            Vector2 p = corner + corners[i] * size, next = corner + corners[(i + 1) % corners.Length] * size;
            float here = relief.LakeDistance(p, out var level) + inwards, there = relief.LakeDistance(next, out _) + inwards;
            if (here < 0) Add(p);
            if (here < 0 != there < 0) Add(Vector2.Lerp(p, next, here / (here - there)));

            void Add(Vector2 at) => outline.Add(new(at.X, height(level), at.Y));
        }
        for (var i = 2; i < outline.Count; i++) b.Triangle(outline[0], outline[i - 1], outline[i], color, Vector3.UnitY);
    }
}
