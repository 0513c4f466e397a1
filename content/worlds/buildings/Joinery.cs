/*
 * Adds windows, doors, balconies and chimneys to a MeshBuilder. The first three are placed on a
 * Wall by their middle x and pushed outwards by small offsets, while Chimney starts from a point
 * in space. They select the Solid part before drawing and leave it selected, so a caller can go on
 * with plain geometry after any of them.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Windows, doors, balconies and chimneys, as every house needs them.</summary>
internal static class Joinery
{
    /// <summary>Dark at night.</summary>
    public static readonly Rgba Glass = Rgba.Hex("3E4E5C") with { A = 0.3f };
    private static readonly Rgba frame = Rgba.Hex("EDE7DA"), brick = Rgba.Hex("9B5E45"), soot = Rgba.Hex("4A433E");
    private static readonly Rgba[] flowers = [Rgba.Hex("C63B34"), Rgba.Hex("D8577F"), Rgba.Hex("E6A23A")];

    /// <summary>x is the window's middle.</summary>
    public static void Window(MeshBuilder b, Wall wall, float x, float y, float width, float height, Rgba? shutters = null, int flowerSeed = -1)
    {
        b.Part((int)Surface.Solid);
        // Frame at 0.04, pane at 0.07: the differing offsets keep the two out of one plane. At
        // width 1 a shutter covers 0.64 to 1.14 from the middle, just past the frame's edge at
        // 0.6.
        wall.Panel(b, x - width / 2 - 0.1f, y - 0.1f, width + 0.2f, height + 0.2f, 0.04f, frame);
        if (shutters is { } color)
            for (var side = -1; side <= 1; side += 2)
                wall.Panel(b, x + side * (width * 0.75f + 0.14f) - width * 0.25f, y - 0.06f, width * 0.5f, height + 0.12f, 0.07f, color);
        // A negative seed means no flower box, and so cannot reach the index below.
        if (flowerSeed >= 0)
        {
            wall.Block(b, x - width / 2 - 0.1f, y - 0.34f, width + 0.2f, 0.2f, 0, 0.28f, Rgba.Hex("6A4A33"));
            wall.Block(b, x - width / 2, y - 0.16f, width, 0.2f, 0.06f, 0.3f, flowers[flowerSeed % flowers.Length]);
        }
        // The glow is keyed to the vertices already in the builder, so geometry added earlier
        // changes which windows are lit.
        b.Part((int)Surface.Window);
        // By night some are lit, each in its own tone.
        wall.Panel(b, x - width / 2, y, width, height, 0.07f, Glass with { A = 0.2f + 0.75f * Noise.Chance(b.VertexCount, 1, 74) });
        b.Part((int)Surface.Solid);
    }

    public static void Door(MeshBuilder b, Wall wall, float x, float width, float height, Rgba color, float y = 0)
    {
        b.Part((int)Surface.Solid);
        wall.Panel(b, x - width / 2 - 0.12f, y, width + 0.24f, height + 0.14f, 0.04f, frame);
        wall.Panel(b, x - width / 2, y, width, height, 0.08f, color);
    }

    /// <summary>A floor on beams with a railing of boards.</summary>
    public static void Balcony(MeshBuilder b, Wall wall, float x, float y, float width, float depth, Rgba wood)
    {
        b.Part((int)Surface.Solid);
        wall.Block(b, x - width / 2, y - 0.16f, width, 0.16f, 0, depth, wood * 0.85f);
        wall.Block(b, x - width / 2, y + 0.86f, width, 0.1f, depth - 0.14f, depth, wood);
        wall.Block(b, x - width / 2, y + 0.12f, width, 0.6f, depth - 0.09f, depth - 0.04f, wood * 1.12f);
        for (var side = -1; side <= 1; side += 2)
        {
            // This is the left edge of a side board: at width 2 they start at x - 1 and x + 0.88,
            // flush with the floor.
            var at = x + side * (width / 2 - 0.06f) - 0.06f;
            wall.Block(b, at, y, 0.12f, 0.95f, 0, depth, wood);
        }
    }

    public static void Chimney(MeshBuilder b, Vector3 foot, float height, bool slim = false)
    {
        b.Part((int)Surface.Solid);
        var wide = slim ? 0.5f : 0.75f;
        // The shaft starts 1.2 below foot, so that a sloping roof leaves no gap under it.
        b.Box(foot + new Vector3(0, height / 2 - 0.6f, 0), new(wide, height + 1.2f, wide), brick);
        b.Box(foot + new Vector3(0, height + 0.06f, 0), new(wide + 0.2f, 0.14f, wide + 0.2f), soot);
    }
}
