using System.Numerics;
using Haulvane.Engine;
using static Haulvane.Content.Works;

namespace Haulvane.Content;

public enum YardKind { Store, Dairy, Market, Factory, Retail, BuildingSite, RailDepot, FuelStore, Sawmill, Joinery, Hotel, Quarry }

/// <summary>Builds industries. The strip at the street stays free for trucks; everything stands at the back.</summary>
internal static class YardShapes
{
    /// <summary>Where the free strip ends.</summary>
    private const float Back = 23;

    public static void Draw(Plot plot, YardKind kind)
    {
        Edge(plot, kind);
        switch (kind)
        {
            case YardKind.Dairy: Dairy(plot); break;
            case YardKind.Market: Market(plot); break;
            case YardKind.Factory: Factory(plot); break;
            case YardKind.Retail: Retail(plot); break;
            case YardKind.BuildingSite: BuildingSite(plot); break;
            case YardKind.RailDepot: RailDepot(plot); break;
            case YardKind.FuelStore: FuelStore(plot); break;
            case YardKind.Sawmill: Sawmill(plot); break;
            case YardKind.Joinery: JoineryYard(plot); break;
            case YardKind.Hotel: Hotel(plot); break;
            case YardKind.Quarry: Quarry(plot); break;
            default: Store(plot); break;
        }
    }

    /// <summary>A fence on three sides, lamps, and a strip of green between the two ways in.</summary>
    private static void Edge(Plot plot, YardKind kind)
    {
        float half = plot.Length / 2 - 0.5f, back = plot.Depth - 0.4f;
        var color = kind is YardKind.Sawmill or YardKind.Hotel or YardKind.Joinery ? Wood : Steel;
        Fence(plot, 2, -half, back, -half, color);
        Fence(plot, 2, half, back, half, color);
        Fence(plot, back, -half, back, half, color);
        plot.Box(0.9f, 0, 0, 1.6f, 0.16f, 22, Rgba.Hex("B5B0A6"));
        plot.Box(0.9f, 0.1f, 0, 1.3f, 0.12f, 21.7f, Rgba.Hex("58773F"));
        for (var i = 0; i < 7; i++) PlantBox(plot, 0.9f, -9 + i * 3);
        Lamp(plot, Back - 0.6f, -half + 9, -1.6f);
        Lamp(plot, Back - 0.6f, half - 9, -1.6f);
    }

    private static void PlantBox(Plot plot, float x, float z)
    {
        var green = Rgba.Hex("4F7038") * (0.9f + 0.2f * Noise.Chance((int)z, plot.Seed, 101));
        plot.Box(x, 0.15f, z, 1.1f, 0.7f, 2.2f, green, 0.25f);
    }

    private static void Store(Plot plot)
    {
        Hall(plot, 31, -8, 14, 40, 7.5f, White, Blue, 5, Blue, docks: true);
        Office(plot, 29, 23, 10, 12, 2, White, Blue);
        ParkedTrailer(plot, 33, 31.5f, Blue);
    }

    private static void Dairy(Plot plot)
    {
        Hall(plot, 31.5f, -10, 13, 34, 6.5f, White, Blue, 4, Blue, docks: true);
        for (var i = 0; i < 3; i++) Silo(plot, 28.5f, 11 + i * 5.2f, 2.2f, 11, Steel);
        Silo(plot, 35, 13.5f, 2.2f, 11, Steel);
        Hall(plot, 33, 26.5f, 10, 9, 5, White, Red, 1, Blue, 0.7f);
        Tank(plot, 35.5f, 19.8f, 1.3f, 6, White);
        Crates(plot, 24.5f, -30, 8);
    }

    private static void Market(Plot plot)
    {
        Hall(plot, 31, -6, 14, 42, 7, Rgba.Hex("D8C49C"), Rgba.Hex("8C4B36"), 6, Green, 0.55f, docks: true);
        for (var i = 0; i < 4; i++) Stall(plot, 27 + i % 2 * 6, 21 + i / 2 * 6, i);
        Crates(plot, 24.4f, 17, 6);
        Crates(plot, 35, 29, 6);
    }

    internal static void Stall(Plot plot, float x, float z, int number)
    {
        Rgba[] cloth = [Red, Green, Yellow, Blue];
        plot.Solid(x, z, 2.6f, 3.4f, 2);
        plot.Box(x, 0, z, 1.6f, 0.9f, 3, Wood);
        for (var i = 0; i < 5; i++) plot.Box(x, 0.9f, z - 1.2f + i * 0.6f, 1.3f, 0.18f, 0.5f, new[] { Red, Yellow, Green, Rgba.Hex("C97B35"), Rgba.Hex("8B5A7A") }[i]);
        foreach (var (dx, dz) in new[] { (-1.2f, -1.6f), (-1.2f, 1.6f), (1.2f, -1.6f), (1.2f, 1.6f) }) plot.Box(x + dx, 0, z + dz, 0.09f, 2.2f, 0.09f, Wood);
        var b = plot.On(Surface.Solid);
        for (var i = 0; i < 6; i++)
        {
            var (from, to) = (z - 1.8f + i * 0.6f, z - 1.2f + i * 0.6f);
            var color = i % 2 == 0 ? cloth[number % 4] : White;
            for (var side = -1; side <= 1; side += 2)
            {
                b.Quad(new(x, 2.9f, from), new(x, 2.9f, to), new(x + side * 1.5f, 2.2f, to), new(x + side * 1.5f, 2.2f, from), color, new(side, 2, 0));
                b.Quad(new(x, 2.88f, from), new(x, 2.88f, to), new(x + side * 1.5f, 2.18f, to), new(x + side * 1.5f, 2.18f, from), color * 0.7f, new(-side, -2, 0));
            }
        }
    }

    private static void Factory(Plot plot)
    {
        // Saw-tooth roofs, as clockmakers like the light from the north.
        for (var i = 0; i < 4; i++)
        {
            var z = -25 + i * 9f;
            Hall(plot, 31.5f, z, 13, 8.9f, 5.5f, Rgba.Hex("A6694F"), DarkSteel, 1, Green);
            var b = plot.On(Surface.Solid);
            b.Quad(new(25, 5.8f, z - 4.4f), new(38, 5.8f, z - 4.4f), new(38, 8.6f, z + 4.4f), new(25, 8.6f, z + 4.4f), Rgba.Hex("77706B"), new(0, 3, -1));
            foreach (var side in new[] { 25f, 38f }) b.Triangle(new(side, 5.8f, z - 4.4f), new(side, 5.8f, z + 4.4f), new(side, 8.6f, z + 4.4f), Rgba.Hex("A6694F"), new(side - 31, 0, 0));
            plot.On(Surface.Window).Quad(new(25, 5.9f, z + 4.4f), new(38, 5.9f, z + 4.4f), new(38, 8.5f, z + 4.4f), new(25, 8.5f, z + 4.4f), Content.Joinery.Glass, Vector3.UnitZ);
        }
        Office(plot, 30, 18, 10, 12, 3, Rgba.Hex("D9CDB4"), Green);
        plot.Box(30, 9, 18, 4, 6, 4, Rgba.Hex("A6694F"));
        plot.Box(30, 15, 18, 4.6f, 0.4f, 4.6f, Green);
        plot.On(Surface.Solid).Cylinder(new(27.9f, 12.6f, 18), new(27.95f, 12.6f, 18), 1.5f, 1.5f, 16, White);
        plot.Box(27.85f, 12.6f, 18, 0.06f, 1.2f, 0.12f, Rubber);
        plot.Box(27.85f, 12.55f, 18.4f, 0.06f, 0.12f, 0.9f, Rubber);
        Stack(plot, 36.5f, 28, 19, Rgba.Hex("A6694F"));
        Crates(plot, 25, 28, 6);
    }

    private static void Retail(Plot plot)
    {
        Hall(plot, 31.5f, -14, 14, 34, 7, White, Red, 3, Red, docks: true);
        Hall(plot, 31.5f, 17, 14, 24, 6, Rgba.Hex("C9CED0"), Green, 2, Green, docks: true);
        plot.Box(24.2f, 4.4f, -14, 0.3f, 2.1f, 16, Red);
        plot.Box(24.2f, 3.9f, 17, 0.3f, 1.7f, 11, Green);
        plot.Box(3.5f, 0, -32, 0.5f, 9, 0.5f, DarkSteel);
        plot.Box(3.5f, 7, -32, 0.7f, 3, 3.6f, Red);
        ParkedTrailer(plot, 26.4f, 31, White);
    }

    private static void BuildingSite(Plot plot)
    {
        // A frame of concrete, three floors up, with the ceiling of the fourth just begun.
        for (var floor = 0; floor < 4; floor++)
        {
            var wide = floor == 3 ? 12 : 26f;
            plot.Box(31, floor * 3.2f, -8 - (26 - wide) / 2, 12, 0.25f, wide, Concrete);
            if (floor == 3) break;
            for (var i = 0; i < 5; i++)
                for (var j = -1; j <= 1; j++) plot.Box(31 + j * 5.4f, floor * 3.2f, -20 + i * 6f, 0.45f, 3.2f, 0.45f, Concrete * 0.9f);
        }
        plot.Solid(31, -8, 12.5f, 26.5f, 9.6f);
        plot.Far.Part((int)Surface.Solid).Box(new(31, 4.8f, -8), new(12, 9.6f, 26), Concrete);
        for (var level = 0; level < 3; level++) plot.Box(24.2f, level * 3.2f + 2, -8, 1, 0.1f, 26, Wood);
        for (var i = 0; i < 9; i++) plot.Box(23.7f, 0, -21 + i * 3.2f, 0.08f, 9.5f, 0.08f, Yellow);
        TowerCrane(plot, 34, 11, 26, 24, 205);
        Container(plot, 28, 20, Yellow);
        Container(plot, 28, 20, Blue, 2.6f);
        Heap(plot, 33, 28, 4, 2.8f, Rgba.Hex("B09A72"));
        Boards(plot, 27, 27.5f, 1.6f);
        Boards(plot, 36, -29, 1.2f);
    }

    private static void RailDepot(Plot plot)
    {
        Hall(plot, 29, -13, 10, 36, 6.5f, Rgba.Hex("A6694F"), Rgba.Hex("5E5A57"), 5, Green, 0.5f, docks: true);
        // The track behind the hall, with wagons on it.
        for (var sleeper = -33f; sleeper < 33; sleeper += 1.3f) plot.Box(37, 0, sleeper, 2.6f, 0.12f, 0.28f, Rgba.Hex("5E4B3A"));
        foreach (var rail in new[] { 36.28f, 37.72f }) plot.Box(rail, 0.1f, 0, 0.09f, 0.16f, 66, Steel);
        Rgba[] colors = [Rgba.Hex("8C4B36"), Green, Blue];
        for (var i = 0; i < 3; i++)
        {
            var z = -20 + i * 14.5f;
            plot.Solid(37, z, 2.8f, 13, 3.9f);
            plot.Box(37, 1.15f, z, 2.8f, 2.8f, 12.6f, colors[i], 0.08f);
            plot.Box(37, 3.9f, z, 2.5f, 0.25f, 12.4f, DarkSteel);
            plot.Box(37, 0.85f, z, 2.5f, 0.35f, 13.4f, Rubber);
            plot.Box(35.55f, 1.4f, z, 0.06f, 2.3f, 3, colors[i] * 0.75f);
            foreach (var axle in new[] { -5f, -3.4f, 3.4f, 5f }) plot.On(Surface.Solid).Cylinder(new(36.1f, 0.7f, z + axle), new(37.9f, 0.7f, z + axle), 0.46f, 0.46f, 9, DarkSteel);
            plot.Far.Part((int)Surface.Solid).Box(new(37, 2.4f, z), new(2.8f, 3.2f, 12.6f), colors[i]);
        }
        for (var i = 0; i < 6; i++) Container(plot, 27.5f + i % 2 * 3, 13 + i / 2 * 7, new[] { Blue, Red, Green, Yellow, Blue, White }[i]);
        Container(plot, 27.5f, 13, Red, 2.6f);
        Container(plot, 30.5f, 20, Blue, 2.6f);
    }

    private static void FuelStore(Plot plot)
    {
        for (var i = 0; i < 4; i++)
        {
            Silo(plot, 32, -25 + i * 9.6f, 4.2f, 8.5f, i % 2 == 0 ? White : Rgba.Hex("CFD3D0"));
            plot.Box(27.4f, 0.6f, -25 + i * 9.6f, 1.6f, 0.25f, 0.25f, Red);
        }
        plot.Box(26.4f, 0.5f, -10.5f, 0.3f, 0.3f, 36, Red);
        foreach (var x in new[] { 25.8f, 38.2f }) plot.Box(x, 0, -10.5f, 0.3f, 1.2f, 40, Concrete);
        // The loading rack.
        Canopy(plot, 26, 19, 7, 12, Red);
        for (var i = -1; i <= 1; i += 2) plot.Box(26, 0, 19 + i * 3, 0.5f, 4.2f, 0.5f, Yellow);
        Office(plot, 34, 26, 8, 10, 1, White, Red);
        Tank(plot, 35, 14.5f, 1.3f, 6, Steel);
    }

    internal static void Canopy(Plot plot, float x, float z, float across, float along, Rgba color)
    {
        plot.Box(x, 5, z, across, 0.8f, along, White, 0.05f);
        plot.Roof(x, 5, z, across, 0.8f, along);
        plot.Box(x, 5.2f, z, across + 0.12f, 0.35f, along + 0.12f, color);
        foreach (var (dx, dz) in new[] { (-1, -1), (-1, 1), (1, -1), (1, 1) })
        {
            var (px, pz) = (x + dx * (across / 2 - 0.6f), z + dz * (along / 2 - 1.2f));
            plot.Box(px, 0, pz, 0.35f, 5, 0.35f, White);
            plot.Solid(px, pz, 0.4f, 0.4f, 5);
        }
        for (var i = -1; i <= 1; i++) StreetLamps.Light(plot.Near, new(x, 4.98f, z + i * along * 0.3f));
        plot.Far.Part((int)Surface.Solid).Box(new(x, 5.3f, z), new(across, 0.8f, along), color);
    }

    private static void Sawmill(Plot plot)
    {
        Hall(plot, 31, -14, 13, 30, 6, Wood, Rgba.Hex("8C4B36"), 4, Rgba.Hex("5E4530"), 0.5f);
        for (var i = 0; i < 3; i++) LogPile(plot, 31, 7 + i * 6.5f, 9, 9, 6);
        for (var i = 0; i < 6; i++) Boards(plot, 25.4f, -29 + i * 1.7f, 1.3f + i % 3 * 0.4f);
        Heap(plot, 36.5f, 29, 3.2f, 2.6f, Rgba.Hex("C9A877"));
        Stack(plot, 37.5f, -1, 14, Steel);
        Conveyor(plot, new(34, 1, 3), new(36, 6, -3), Yellow);
    }

    private static void JoineryYard(Plot plot)
    {
        Hall(plot, 31, -8, 12, 26, 5.5f, White, Rgba.Hex("9E4E35"), 3, Wood, 0.6f);
        Hall(plot, 32, 16, 11, 16, 6.5f, Wood, Rgba.Hex("6E5247"), 2, Rgba.Hex("5E4530"), 0.5f);
        for (var i = 0; i < 7; i++) Boards(plot, 25, 25 + i * 1.2f, 0.9f + i % 3 * 0.5f);
        for (var i = 0; i < 4; i++) Boards(plot, 35, -30 + i * 2, 1.8f);
        Crates(plot, 25, -31, 8);
    }

    private static void Hotel(Plot plot)
    {
        var size = Building.SizeOf(plot.Style.Hotel, plot.Seed);
        plot.Solid(31.5f, 0, size.Y, size.X, 10);
        // A big inn, its balconies towards the street.
        using (plot.Near.At(new Vector3(31.5f, 0, 0), -90))
        using (plot.Far.At(new Vector3(31.5f, 0, 0), -90)) plot.Houses.DrawHere(plot.Near, plot.Far, plot.Style.Hotel, plot.Seed);
        for (var i = 0; i < 3; i++) Flag(plot, 23.6f, 20 + i * 2.5f, new[] { Red, White, Blue }[i]);
        for (var i = 0; i < 5; i++) Parasol(plot, 25 + i % 2 * 3.2f, -30 + i * 2.6f, i % 2 == 0 ? Red : White);
        Crates(plot, 36, 26, 4);
    }

    internal static void Parasol(Plot plot, float x, float z, Rgba color)
    {
        var b = plot.On(Surface.Solid);
        b.Cylinder(new(x, 0, z), new(x, 2.5f, z), 0.04f, 0.04f, 4, White, caps: false);
        b.Cylinder(new(x, 2.1f, z), new(x, 2.7f, z), 1.5f, 0, 8, color, caps: false);
        b.Cylinder(new(x, 0, z), new(x, 0.75f, z), 0.08f, 0.08f, 5, DarkSteel, caps: false);
        b.Cylinder(new(x, 0.72f, z), new(x, 0.78f, z), 0.6f, 0.6f, 8, Wood);
        foreach (var (dx, dz) in new[] { (1f, 0f), (-1f, 0f), (0f, 1f), (0f, -1f) }) plot.Box(x + dx * 0.95f, 0, z + dz * 0.95f, 0.4f, 0.45f, 0.4f, Wood);
    }

    internal static void Flag(Plot plot, float x, float z, Rgba color)
    {
        plot.On(Surface.Solid).Cylinder(new(x, 0, z), new(x, 7, z), 0.06f, 0.04f, 5, White, caps: false);
        plot.Box(x, 5.4f, z + 0.95f, 0.04f, 1.3f, 1.9f, color);
        plot.Box(x, 5.85f, z + 0.95f, 0.05f, 0.4f, 1.91f, White);
    }

    private static void Quarry(Plot plot)
    {
        Heap(plot, 30, -24, 6.5f, 5, Rgba.Hex("A09A8C"));
        Heap(plot, 33, -11, 5, 4, Rgba.Hex("8C877D"));
        Heap(plot, 29, 27, 5, 3.6f, Rgba.Hex("B3A88C"));
        // The crusher stands high, so that trucks are filled from above.
        foreach (var (dx, dz) in new[] { (-2, -2), (-2, 2), (2, -2), (2, 2) }) plot.Box(31 + dx, 0, 6 + dz, 0.4f, 6, 0.4f, DarkSteel);
        plot.Solid(31, 6, 5, 5, 11);
        plot.Box(31, 6, 6, 5.5f, 4.6f, 5.5f, Yellow);
        plot.Box(31, 10.6f, 6, 5.9f, 0.3f, 5.9f, DarkSteel);
        plot.On(Surface.Solid).Cylinder(new(31, 4, 6), new(31, 6, 6), 0.6f, 2, 8, DarkSteel, caps: false);
        plot.Far.Part((int)Surface.Solid).Box(new(31, 7, 6), new(5.5f, 8, 5.5f), Yellow);
        Conveyor(plot, new(31, 9, 8), new(33, 1, 21), Yellow);
        Conveyor(plot, new(31, 8, 4), new(31.5f, 4.5f, -8), Yellow);
        Office(plot, 25.5f, 17.5f, 3.5f, 7, 1, White, Yellow);
        for (var i = 0; i < 7; i++) plot.Box(25 + i % 3 * 1.7f, 0, -6 + i / 3 * 1.8f, 1.4f, 1.2f, 1.4f, Rgba.Hex("9A958A"), 0.15f);
    }
}
