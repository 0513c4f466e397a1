/*
 * Draws one town square into a mesh group and returns the blocks that vehicles can hit. Draw opens
 * a Plot on the square's ground, and the helpers then work in its frame: x runs from 0 at the
 * street edge to Depth, z lies either side of 0. Shape and collision are separate: plot.Box only
 * draws, while plot.Solid adds to the list that Draw hands back. A main square gets a fountain and
 * stalls, another a pole and parasols, and both get the same paving, corner trees, benches and
 * lamps.
 */
using System.Numerics;
using Haulvane.Engine;
using static Haulvane.Content.Works;

namespace Haulvane.Content;

/// <summary>Paving, fountain, trees and market of a town's squares.</summary>
internal static class SquareShapes
{
    private static readonly Rgba light = Rgba.Hex("989792"), dark = Rgba.Hex("85847F"), stone = Rgba.Hex("A9A59C"), water = Rgba.Hex("4F8FA8");

    /// <summary>Answers what one can run into.</summary>
    public static IReadOnlyList<Block> Draw(Group group, Square square, CountryStyle style)
    {
        // Leaving the method closes the plot's near and far frames; the returned list stays usable
        // because Dispose touches only those two.
        using var plot = new Plot(group, square.Ground, (int)square.Town.X, style);
        Paving(plot);
        var (x, z) = (plot.Depth / 2, 0f);
        if (square.IsMain)
        {
            Fountain(plot, x, z);
            for (var i = 0; i < 4; i++) YardShapes.Stall(plot, x + (i < 2 ? -1 : 1) * 9.5f, (i % 2 == 0 ? -1 : 1) * 4.2f, i);
        }
        else
        {
            if (style.HasMaypoles) Maypole(plot, x, z);
            else FlagPole(plot, x, z);
            for (var i = 0; i < 3; i++) YardShapes.Parasol(plot, x + 6.5f, -5 + i * 4.5f, i % 2 == 0 ? Red : Yellow);
        }
        foreach (var (dx, dz) in new[] { (-1, -1), (-1, 1), (1, -1), (1, 1) })
        {
            // Each corner bed lies 3.4 in from both edges: with Depth and Length of 36, x is 18,
            // so px is 3.4 or 32.6 and pz is -14.6 or 14.6.
            var (px, pz) = (x + dx * (x - 3.4f), dz * (plot.Length / 2 - 3.4f));
            plot.Box(px, 0, pz, 2, 0.5f, 2, stone, 0.05f);
            plot.Solid(px, pz, 2, 2, 3);
            PlantShapes.Draw(plot, style.SquareTree, new(px, 0.3f, pz), 0.72f, dx * 3 + dz + plot.Seed);
            Bench(plot, px - dx * 2.2f, pz, alongStreet: true);
        }
        Lamp(plot, 1.6f, -plot.Length / 2 + 8, 1.2f);
        Lamp(plot, 1.6f, plot.Length / 2 - 8, 1.2f);
        return plot.Solids;
    }

    /// <summary>Large slabs in two tones, and a step down to the grass around them.</summary>
    private static void Paving(Plot plot)
    {
        const float slab = 4;
        var b = plot.On(Surface.Ground);
        // The slab size is only a target; whole counts let the slabs fill the plot without cut
        // pieces. A depth of 26 gives 6.5, which rounds to the even 6, so slabs there are 4.33
        // deep.
        int across = (int)MathF.Round(plot.Depth / slab), along = (int)MathF.Round(plot.Length / slab);
        for (var i = 0; i < across; i++)
            for (var j = 0; j < along; j++)
            {
                float x0 = plot.Depth * i / across, x1 = plot.Depth * (i + 1) / across, z0 = plot.Length * (j / (float)along - 0.5f), z1 = plot.Length * ((j + 1) / (float)along - 0.5f);
                var border = i == 0 || j == 0 || i == across - 1 || j == along - 1;
                b.Quad(new(x0, 0.05f, z0), new(x1, 0.05f, z0), new(x1, 0.05f, z1), new(x0, 0.05f, z1), border ? dark * 0.92f : (i + j) % 2 == 0 ? light : dark, Vector3.UnitY);
            }
        var half = plot.Length / 2;
        foreach (var (p, q, side) in new[]
        {
            (new Vector3(0, 0.05f, -half), new Vector3(0, 0.05f, half), -Vector3.UnitX), (new(plot.Depth, 0.05f, -half), new(plot.Depth, 0.05f, half), Vector3.UnitX),
            (new(0, 0.05f, -half), new(plot.Depth, 0.05f, -half), -Vector3.UnitZ), (new(0, 0.05f, half), new(plot.Depth, 0.05f, half), Vector3.UnitZ),
        })
            b.Quad(p, q, q with { Y = -0.8f }, p with { Y = -0.8f }, stone, side);
    }

    private static void Fountain(Plot plot, float x, float z)
    {
        plot.Solid(x, z, 5, 5, 1.2f);
        var b = plot.On(Surface.Solid);
        b.Cylinder(new(x, 0, z), new(x, 0.75f, z), 2.9f, 2.9f, 8, stone);
        // The water has to rise above 0.75, the top of the stone basin, or the stone would hide
        // it.
        b.Cylinder(new(x, 0.74f, z), new(x, 0.78f, z), 2.55f, 2.55f, 8, water);
        b.Cylinder(new(x, 0.5f, z), new(x, 2.4f, z), 0.4f, 0.28f, 8, stone);
        b.Cylinder(new(x, 2.3f, z), new(x, 2.6f, z), 0.35f, 1.1f, 8, stone, caps: false);
        b.Cylinder(new(x, 2.58f, z), new(x, 2.62f, z), 1, 1, 8, water);
        b.Cylinder(new(x, 2.6f, z), new(x, 3.5f, z), 0.2f, 0.14f, 6, Rgba.Hex("5E8C7A"));
        for (var i = 0; i < 4; i++)
        {
            // The four jets start at the bowl, 0.95 from the middle, and land at 1.7, inside the
            // lower water's radius of 2.55 and on its surface at 0.78.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2);
            b.Cylinder(new(x + sin * 0.95f, 2.55f, z + cos * 0.95f), new(x + sin * 1.7f, 0.78f, z + cos * 1.7f), 0.05f, 0.09f, 4, Rgba.Hex("CFE3EA"), caps: false);
        }
    }

    private static void Maypole(Plot plot, float x, float z)
    {
        plot.Solid(x, z, 0.8f, 0.8f, 10);
        var b = plot.On(Surface.Solid);
        // Twelve pieces of 1.2 reach 14.4, each a little thinner than the last; the green cone
        // starts at 14.2 and so covers the open end.
        for (var i = 0; i < 12; i++) b.Cylinder(new(x, i * 1.2f, z), new(x, (i + 1) * 1.2f, z), 0.17f - i * 0.006f, 0.165f - i * 0.006f, 6, i % 2 == 0 ? White : Blue, caps: false);
        foreach (var (y, radius) in new[] { (9.4f, 1.5f), (11.6f, 1f) })
            for (var i = 0; i < 10; i++)
            {
                var (a, c) = (i * MathF.Tau / 10, (i + 1) * MathF.Tau / 10);
                b.Cylinder(new(x + MathF.Sin(a) * radius, y, z + MathF.Cos(a) * radius), new(x + MathF.Sin(c) * radius, y, z + MathF.Cos(c) * radius), 0.16f, 0.16f, 4, Rgba.Hex("46692F"), caps: false);
            }
        b.Cylinder(new(x, 14.2f, z), new(x, 16.4f, z), 0.9f, 0, 6, Rgba.Hex("3F6A32"));
    }

    private static void FlagPole(Plot plot, float x, float z)
    {
        plot.Solid(x, z, 2.4f, 2.4f, 1);
        plot.Box(x, 0, z, 2.4f, 0.5f, 2.4f, stone, 0.1f);
        plot.On(Surface.Solid).Cylinder(new(x, 0.4f, z), new(x, 12, z), 0.09f, 0.06f, 6, White, caps: false);
        var colors = plot.Style.Flag;
        // Both layouts fill z + 0.1 to z + 3.5 and heights 9.6 to 11.8. Stacked stripes count down
        // to put the first colour on top: of three, colour 0 starts at 11.07 and colour 2 at 9.6.
        for (var i = 0; i < colors.Length; i++)
            if (plot.Style.HasUprightFlag) plot.Box(x, 9.6f, z + 0.1f + (i + 0.5f) * 3.4f / colors.Length, 0.05f, 2.2f, 3.4f / colors.Length, colors[i]);
            else plot.Box(x, 9.6f + (colors.Length - 1 - i) * 2.2f / colors.Length, z + 1.8f, 0.05f, 2.2f / colors.Length, 3.4f, colors[i]);
    }

    public static void Bench(Plot plot, float x, float z, bool alongStreet)
    {
        var (across, along) = alongStreet ? (0.5f, 1.8f) : (1.8f, 0.5f);
        plot.Box(x, 0.4f, z, across, 0.08f, along, Wood);
        plot.Box(x, 0, z, across * 0.7f, 0.4f, along * 0.8f, DarkSteel);
    }
}
