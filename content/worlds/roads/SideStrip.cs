using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>A cut through the side of a road, at the edge of its carriageway and square to it.</summary>
internal readonly record struct SideCut(Vector3 Edge, Vector2 Outwards, RoadSide Side)
{
    public Vector3 At(Vector2 corner) => new(Edge.X + Outwards.X * corner.X, Edge.Y + corner.Y, Edge.Z + Outwards.Y * corner.X);
}

/// <summary>Shoulders, kerbs and walls, drawn along the edge of a road or crossing.</summary>
internal static class SideStrip
{
    /// <param name="leftHand">Whether the side lies on the left of who follows the cuts.</param>
    public static void Draw(World world, Group group, IEnumerable<SideCut> cuts, bool leftHand)
    {
        var row = cuts.ToArray();
        var builder = group.Near(Surface.Ground, row.Length * 2 * RoadSideShape.Corners);
        for (var face = 0; face < RoadSideShape.Corners - 1; face++)
        {
            int inner = 0, outer = 0;
            for (var i = 0; i < row.Length; i++)
            {
                var cut = row[i];
                var shape = RoadSideShape.Of(cut.Side);
                var (a, b) = (shape[face], shape[face + 1]);
                var across = b - a;
                // A verge takes the light of the land that it goes over into, or its banks would show as stripes.
                var rise = cut.Side == RoadSide.Verge ? across.Y * 0.2f : across.Y;
                var normal = new Vector3(-cut.Outwards.X * rise, MathF.Max(across.X, 1e-4f), -cut.Outwards.Y * rise);
                var end = cut.At(b);
                int p = builder.Vertex(cut.At(a), normal, Paint(face, face)), q = builder.Vertex(end, normal, Paint(face, face + 1));
                if (i > 0 && !(cut.Side == RoadSide.Open && row[i - 1].Side == RoadSide.Open))
                {
                    if (leftHand) { builder.Triangle(inner, q, p); builder.Triangle(inner, outer, q); }
                    else { builder.Triangle(inner, p, q); builder.Triangle(inner, q, outer); }
                }
                (inner, outer) = (p, q);

                Rgba Paint(int face, int corner)
                {
                    var own = RoadSideShape.Paint(world.Style, cut.Side, face);
                    return cut.Side == RoadSide.Verge && corner > 2 ? Rgba.Lerp(own, world.Paint.At(new(end.X, end.Z)), corner switch { 3 => 0.4f, 4 => 0.85f, _ => 1 }) : own;
                }
            }
        }
    }
}
