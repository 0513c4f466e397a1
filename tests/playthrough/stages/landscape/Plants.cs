/*
 * Builds a conifer or a leafy tree from triangles into two mesh builders at once, a detailed one
 * and a sparse one, both rooted at the same spot. Conifer stacks skirts made by Tier around a
 * stem, while Leafy gathers lumps made by Blob around one crown, and Blob deforms the icosahedron
 * held in Ball. Colour alpha rises from the stem to the outermost leaves. Shapes draw on the
 * caller's dice, so adding or moving a draw changes this tree and whatever uses the same dice
 * afterwards.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;

namespace Haulvane.Playthrough.Stages.Landscape;

/// <summary>Trees in two versions, near and far. Vertex alpha lets the wind move them.</summary>
internal static class Plants
{
    /// <summary>
    /// Alpha 0 holds the stem still, while foliage gets from 0.1 near the stem up to 1 at the top
    /// of a leafy crown.
    /// </summary>
    private static readonly Rgba bark = Rgba.Hex("#5d4632") with { A = 0 };

    public static void Conifer(MeshBuilder near, MeshBuilder far, Vector3 at, float size, float tint, Dice dice)
    {
        var (deep, tip) = (Rgba.Lerp(Rgba.Hex("#1f3d26"), Rgba.Hex("#2c4a24"), tint) with { A = 0.1f }, Rgba.Lerp(Rgba.Hex("#47793d"), Rgba.Hex("#6b8f40"), tint) with { A = 0.5f });
        near.Cylinder(at, at + new Vector3(0, 2.2f * size, 0), 0.24f * size, 0.16f * size, 5, bark, caps: false);
        const int tiers = 5;
        for (var tier = 0; tier < tiers; tier++)
        {
            // Runs 0, 0.2 and so on to 0.8, never 1, so at size 1 the radius shrinks from 2.3 to
            // 0.7. Skirts start 1.32 apart but are over 2 high, so each overlaps the next and
            // hides its base.
            var up = tier / (float)tiers;
            var radius = (2.3f - 2.0f * up) * size;
            Tier(near, at + new Vector3(0, (1.1f + 6.6f * up) * size, 0), radius, (2.9f - 0.9f * up) * size, 9, dice.Next() * 6, deep, tip);
        }
        // One five-pointed cone replaces all tiers. It is turned by tint instead of dice, so the
        // far version takes no draw here.
        Tier(far, at + new Vector3(0, 1.1f * size, 0), 2.0f * size, 8.2f * size, 5, tint * 6, deep, Rgba.Lerp(deep, tip, 0.75f));
    }

    public static void Leafy(MeshBuilder near, MeshBuilder far, Vector3 at, float size, float tint, Dice dice)
    {
        // The cube keeps middling tints green: 0.5 gives only 0.125 of the autumn colour, and 1
        // gives all of it.
        var autumn = tint * tint * tint;
        var low = Rgba.Lerp(Rgba.Hex("#2f4a22"), Rgba.Hex("#6b5a20"), autumn) with { A = 0.3f };
        var high = Rgba.Lerp(Rgba.Hex("#6f9a3c"), Rgba.Hex("#cfa53a"), autumn) with { A = 1 };
        near.Cylinder(at, at + new Vector3(0, 3.2f * size, 0), 0.30f * size, 0.18f * size, 6, bark, caps: false);
        var crown = at + new Vector3(0, 4.9f * size, 0);
        Blob(near, crown, new Vector3(2.1f, 1.9f, 2.1f) * size, crown, low, high, dice);
        for (var i = 0; i < 4; i++)
        {
            // Steps of about a quarter turn spread four lumps around the crown, and tint turns the
            // whole ring so that neighbours differ.
            var a = i * 1.57f + tint * 9;
            var side = new Vector3(MathF.Cos(a) * 1.5f, dice.Next(-0.7f, 1.1f), MathF.Sin(a) * 1.5f) * size;
            Blob(near, crown + side, new Vector3(1.35f, 1.1f, 1.35f) * (size * dice.Next(0.8f, 1.1f)), crown, low, high, dice);
        }
        far.Cylinder(at, at + new Vector3(0, 3.2f * size, 0), 0.3f * size, 0.2f * size, 3, bark, caps: false);
        // Wider than the middle lump of the near version, 2.6 against 2.1, because it alone stands
        // for all five.
        Blob(far, crown, new Vector3(2.6f, 2.3f, 2.6f) * size, crown, low, high, dice);
    }

    /// <summary>A skirt of branches: long and short tips in turn, dark where they leave the stem.</summary>
    private static void Tier(MeshBuilder b, Vector3 at, float radius, float height, int points, float turn, Rgba deep, Rgba tip)
    {
        var top = b.Vertex(at + new Vector3(0, height, 0), Vector3.UnitY, deep);
        int first = 0, last = 0;
        for (var i = 0; i < points * 2; i++)
        {
            var a = turn + i * MathF.PI / points;
            var d = new Vector3(MathF.Cos(a), 0, MathF.Sin(a));
            var isTip = i % 2 == 0;
            var v = b.Vertex(at + d * (radius * (isTip ? 1 : 0.62f)) + new Vector3(0, isTip ? -0.12f * height : 0.10f * height, 0), d + new Vector3(0, 0.55f, 0), isTip ? tip : Rgba.Lerp(deep, tip, 0.35f));
            // A triangle needs two rim corners, so the first is only remembered, and the call
            // after the loop closes the ring with it. Nine points give 18 triangles around one
            // shared apex.
            if (i == 0) first = v; else b.Triangle(last, top, v);
            last = v;
        }
        b.Triangle(last, top, first);
    }

    /// <summary>A lump of leaves, lit as a part of the whole crown.</summary>
    private static void Blob(MeshBuilder b, Vector3 at, Vector3 radius, Vector3 crown, Rgba low, Rgba high, Dice dice)
    {
        Span<int> corners = stackalloc int[12];
        for (var i = 0; i < 12; i++)
        {
            var d = Ball.Corners[i];
            var p = at + d * radius * dice.Next(0.85f, 1.15f);
            // The normal points mainly away from the middle of the crown, not of the lump, so
            // separate lumps shade as one round mass.
            corners[i] = b.Vertex(p, Num.Normalize(p - crown) + d * 0.6f + new Vector3(0, 0.25f, 0), Rgba.Lerp(low, high, 0.5f + 0.5f * d.Y));
        }
        for (var i = 0; i < 60; i += 3) b.Triangle(corners[Ball.Faces[i]], corners[Ball.Faces[i + 1]], corners[Ball.Faces[i + 2]]);
    }

    private static class Ball
    {
        /// <summary>
        /// The squares of both add up to 1, which puts each corner at distance 1 from the middle,
        /// so radius alone sets the size.
        /// </summary>
        private const float T = 0.8507f, S = 0.5257f;

        public static readonly Vector3[] Corners =
        [
            new(-S, T, 0), new(S, T, 0), new(-S, -T, 0), new(S, -T, 0), new(0, -S, T), new(0, S, T),
            new(0, -S, -T), new(0, S, -T), new(T, 0, -S), new(T, 0, S), new(-T, 0, -S), new(-T, 0, S),
        ];

        /// <summary>
        /// Triples of indices into Corners, 20 triangles in all. Reordering Corners without these
        /// tears the shape.
        /// </summary>
        public static readonly int[] Faces =
        [
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
            3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        ];
    }
}
