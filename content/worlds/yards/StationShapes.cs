/*
 * Builds the station that belongs to a site's kind on a plot the caller has opened and must
 * dispose. Draw picks one method per kind, and each composes its site from shared pieces such as
 * halls, offices, canopies and signs. Positions are fixed numbers in the plot's frame and don't
 * scale with its Depth or Length, so the lot has to be large enough for the layout. Blocks gather
 * in the plot's own lists, and plot.Box adds none, so a box that should stop vehicles needs a
 * plot.Solid as well.
 */
using System.Numerics;
using Haulvane.Engine;
using static Haulvane.Content.Works;

namespace Haulvane.Content;

/// <summary>What stands beside a lay-by: filling stations, cafés, workshops, offices, customs, garages. The first eight metres stay free.</summary>
internal static class StationShapes
{
    public static void Draw(Plot plot, SiteKind kind)
    {
        // A kind without a case draws nothing and raises no error.
        switch (kind)
        {
            case SiteKind.Fuel: Fuel(plot); break;
            case SiteKind.Cafe: Cafe(plot); break;
            case SiteKind.Workshop: Workshop(plot); break;
            case SiteKind.Rescue: Rescue(plot); break;
            case SiteKind.Licences: Licences(plot); break;
            case SiteKind.Customs: Customs(plot); break;
            case SiteKind.Garage: Garage(plot); break;
        }
    }

    private static void Fuel(Plot plot)
    {
        YardShapes.Canopy(plot, 11.5f, 0, 8, 20, Yellow);
        foreach (var z in new[] { -5f, 5f })
        {
            plot.Box(11.5f, 0, z, 1.4f, 0.18f, 6, Concrete);
            plot.Solid(11.5f, z, 1.2f, 5, 1.6f);
            foreach (var pump in new[] { -1.4f, 1.4f })
            {
                // The pump stands on the 0.18 plinth and ends at 1.68, where its yellow cap
                // begins; the dark panel is 0.04 wider, so it shows on both faces.
                plot.Box(11.5f, 0.18f, z + pump, 0.8f, 1.5f, 1, White, 0.06f);
                plot.Box(11.5f, 1.1f, z + pump, 0.84f, 0.4f, 0.8f, Rubber);
                plot.Box(11.5f, 1.68f, z + pump, 0.82f, 0.12f, 1.02f, Yellow);
            }
        }
        Office(plot, 20, 0, 6.5f, 16, 1, White, Yellow);
        Totem(plot, 8.6f, -13.4f, Yellow);
        Crates(plot, 17, 11, 4);
    }

    private static void Totem(Plot plot, float x, float z, Rgba color)
    {
        plot.Solid(x, z, 0.6f, 1.8f, 7);
        plot.Box(x, 0, z, 0.5f, 7.5f, 1.8f, color, 0.05f);
        for (var i = 0; i < 4; i++) plot.Box(x, 1.6f + i * 1.1f, z, 0.54f, 0.8f, 1.5f, i == 3 ? White : Rubber);
        // Plot.Box draws only into the near builder, so the sign is repeated here for the far
        // view. This Box takes the middle and not the foot, hence 3.7 for a height of 7.5.
        plot.Far.Part((int)Surface.Solid).Box(new(x, 3.7f, z), new(0.5f, 7.5f, 1.8f), color);
    }

    private static void Cafe(Plot plot)
    {
        House(plot, plot.Style.Cafe, 17.5f, -2);
        // Remainder and whole division make a grid of two by two: x is 10.2 or 13, z is 6.5 or
        // 9.7.
        for (var i = 0; i < 4; i++) YardShapes.Parasol(plot, 10.2f + i % 2 * 2.8f, 6.5f + i / 2 * 3.2f, i % 2 == 0 ? Red : Yellow);
        Works.Fence(plot, 8.6f, 5, 8.6f, 12.5f, Wood, 0.9f);
        YardShapes.Flag(plot, 9, -13, Red);
        // A cup to be seen from far.
        plot.Box(9, 0, -10, 0.2f, 4.4f, 0.2f, DarkSteel);
        plot.On(Surface.Solid).Cylinder(new(9, 4.3f, -10), new(9, 5.6f, -10), 0.6f, 0.8f, 12, White);
        plot.On(Surface.Solid).Cylinder(new(9, 5.5f, -10), new(9, 5.62f, -10), 0.7f, 0.7f, 12, Rgba.Hex("5A3B25"));
        plot.Box(9, 4.7f, -9.05f, 0.2f, 0.6f, 0.25f, White);
    }

    private static void House(Plot plot, BuildingKind kind, float x, float z)
    {
        var size = Building.SizeOf(kind, plot.Seed);
        // The house is turned by -90 degrees, so its two ground sizes swap here. SizeOf and
        // DrawHere must get the same kind and seed, or the block wouldn't match the house.
        plot.Solid(x, z, size.Y, size.X, 6);
        using (plot.Near.At(new Vector3(x, 0, z), -90))
        using (plot.Far.At(new Vector3(x, 0, z), -90)) plot.Houses.DrawHere(plot.Near, plot.Far, kind, plot.Seed);
    }

    private static void Workshop(Plot plot)
    {
        Hall(plot, 17, 1, 11, 20, 6, Rgba.Hex("C9CED0"), Red, 3, Red);
        for (var i = 0; i < 5; i++)
            for (var j = 0; j < 4 - i % 2; j++) plot.On(Surface.Solid).Cylinder(new(10, j * 0.35f, 9.5f + i * 1.1f), new(10, j * 0.35f + 0.33f, 9.5f + i * 1.1f), 0.5f, 0.5f, 10, Rubber);
        // One block covers the five stacks of 4, 3, 4, 3 and 4 tyres: they reach from 9 to 14.4
        // along z, with 11.7 as the middle, and the tallest ends at 1.38.
        plot.Solid(10, 11.7f, 1, 5.4f, 1.4f);
        Totem(plot, 8.8f, -13.2f, Red);
        Crates(plot, 10.5f, -11, 4);
    }

    private static void Rescue(Plot plot)
    {
        Hall(plot, 18, -5, 9, 13, 5, White, Yellow, 2, Yellow);
        Office(plot, 18.5f, 8, 7, 10, 1, White, Yellow);
        YardShapes.Canopy(plot, 11, 8, 5, 9, Yellow);
        plot.Box(9.5f, 0, -13, 0.3f, 4, 0.3f, DarkSteel);
        plot.Box(9.5f, 3, -13, 0.35f, 2.2f, 2.2f, Rgba.Hex("E08A1E"));
        // The two white bars cross at 4.1, the middle of the orange plate, and lie on its street
        // side, where the plate's face is at 9.325.
        plot.Box(9.3f, 3.9f, -13, 0.05f, 0.4f, 1.6f, White);
        plot.Box(9.3f, 3.3f, -13, 0.05f, 1.6f, 0.4f, White);
    }

    private static void Licences(Plot plot)
    {
        House(plot, plot.Style.Office, 16.5f, 0);
        for (var i = 0; i < 3; i++) YardShapes.Flag(plot, 9.5f, 8 + i * 2, new[] { Red, Blue, Green }[i]);
        plot.Box(9.4f, 0, -9, 0.15f, 1.2f, 3.6f, Wood);
        plot.Box(9.4f, 1.2f, -9, 0.2f, 1.5f, 3.6f, Blue);
        Lamp(plot, 9.2f, -12.5f, -1.4f);
    }

    private static void Customs(Plot plot)
    {
        Office(plot, 14, 0, 6, 16, 1, White, Blue);
        YardShapes.Canopy(plot, 8.6f, 0, 4, 14, Blue);
        YardShapes.Flag(plot, 9, 11, Red);
        YardShapes.Flag(plot, 9, 13, Blue);
        plot.Box(8.5f, 0, -9.5f, 1.6f, 2.4f, 1.6f, White);
        plot.Box(8.5f, 2.4f, -9.5f, 2, 0.2f, 2, Blue);
    }

    private static void Garage(Plot plot)
    {
        Hall(plot, 26, 0, 15, 30, 7.5f, Rgba.Hex("D9D2C2"), Rgba.Hex("E08A1E"), 4, Rgba.Hex("4B5560"));
        plot.Solid(10.6f, -18.3f, 3.4f, 0.5f, 4);
        Lamp(plot, 17, -16.5f, -1.6f);
        Lamp(plot, 17, 16.5f, -1.6f);
        ParkedTrailer(plot, 31, 17.5f, Yellow);
        // The fence is the deepest fixed position here: the lot needs a depth of at least 35.5 and
        // a length of 39 to hold it.
        Works.Fence(plot, 35.5f, -19.5f, 35.5f, 19.5f, Steel);
        Crates(plot, 16.6f, 10.5f, 4);
    }
}
