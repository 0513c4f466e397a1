/*
 * Draws the load of an open trailer, chosen by name. On tells which names suit a trailer kind, and
 * Draw moves the origin onto the deck and hands over to one method for each load. Those methods
 * therefore count y from the deck, with z along the trailer and x across it. Uneven loads take
 * their sizes from Dice with a fixed seed, so the order of the draws is part of the shape. Parts
 * that shall be seen on a surface stand slightly outside it.
 */
using System.Numerics;
using Haulvane.Engine;
using static Haulvane.Content.MeshBuilder;

namespace Haulvane.Content.Vehicles;

/// <summary>What lies on open trailers, by the names that the cargo table uses.</summary>
internal static class Cargos
{
    private static readonly Rgba wood = Paint("#b98a56", 0.03f), fresh = Paint("#dcb67e", 0.03f), strap = Paint("#E8642A", 0.2f), steel = Paint("#7d8084", 0.6f), copper = Paint("#b8683a", 0.8f);

    /// <summary>
    /// Each name here needs its case in Draw, for a name without one draws nothing and raises no
    /// error.
    /// </summary>
    private static readonly Dictionary<TrailerKind, string[]> names = new()
    {
        [TrailerKind.Flatbed] = ["Planks", "StoneBlocks", "Coils", "Engine", "SolarPanels"],
        [TrailerKind.Tipper] = ["Gravel", "Salt", "Ore"],
        [TrailerKind.Timber] = ["Logs"],
        [TrailerKind.LowLoader] = ["Excavator", "Mirror", "RocketStage"],
    };

    /// <summary>
    /// Kinds without an entry, such as Reefer, give an empty array and not null. Otherwise the
    /// caller gets the table's own array and must not write to it.
    /// </summary>
    public static string[] On(TrailerKind kind) => names.GetValueOrDefault(kind, []);

    public static void Draw(string name, MeshBuilder b, TrailerPlan t)
    {
        // The low loader's boards end at 0.86 + 0.005 + 0.015 = 0.88, a height fixed in OpenBodies
        // and repeated here, so both have to change together. On the flatbed the boards end at
        // t.Floor + 0.055, just under the load.
        var floor = t.Kind == TrailerKind.LowLoader ? 0.88f : t.Floor + 0.06f;
        using (b.At(new Vector3(0, floor, 0)))
            switch (name)
            {
                case "Planks": Planks(b); break;
                case "StoneBlocks": Blocks(b); break;
                case "Coils": Coils(b); break;
                case "Engine": Engines(b); break;
                case "SolarPanels": Panels(b); break;
                case "Gravel": Heap(b, t, Paint("#8d8880"), 3); break;
                case "Salt": Heap(b, t, Paint("#ece9e2", 0.1f), 5); break;
                case "Ore": Heap(b, t, Paint("#96603c", 0.1f), 8); break;
                case "Logs": Logs(b, t); break;
                case "Excavator": Excavator(b); break;
                case "Mirror": Mirror(b); break;
                case "RocketStage": Rocket(b); break;
            }
    }

    /// <summary>
    /// Takes half the width and the height of the load, measured from the deck, and lays the band
    /// around the outside of both. Callers add what lies beneath the load, such as bearers, to the
    /// height.
    /// </summary>
    private static void Strap(MeshBuilder b, float half, float high, float z)
    {
        b.Box(new(0, high + 0.006f, z), new(half * 2 + 0.02f, 0.012f, 0.06f), strap);
        b.BothSides(_ => b.Box(new(half + 0.006f, high / 2, z), new(0.012f, high, 0.06f), strap));
    }

    private static void Planks(MeshBuilder b)
    {
        for (var stack = 0; stack < 3; stack++)
        {
            var z = (stack - 1) * 4.1f;
            for (var layer = 0; layer < 3; layer++)
                b.BothSides(_ =>
                {
                    // A pack is 0.42 high and the step is 0.52, which leaves 0.10 for the bearers.
                    // The top pack ends at 0.08 + 1.04 + 0.42 = 1.54, just under the strap at
                    // 1.55.
                    float y = 0.08f + layer * 0.52f;
                    b.Box(new(0.58f, y + 0.21f, z), new(1.08f, 0.42f, 3.85f), layer % 2 == 0 ? wood : fresh, 0.02f);
                    // These thin slabs go right through the pack and stand out 3 mm on each side,
                    // so they show as the joints between four courses of 0.105.
                    for (var line = 1; line < 4; line++) b.Box(new(0.58f, y + line * 0.105f, z), new(1.086f, 0.008f, 3.856f), Paint("#7d5c38"));
                    foreach (var at in new[] { -1.4f, 1.4f }) b.Box(new(0.58f, y - 0.04f, z + at), new(1.0f, 0.07f, 0.09f), fresh);
                });
            foreach (var at in new[] { -1.1f, 1.1f }) Strap(b, 1.13f, 1.55f, z + at);
        }
    }

    private static void Blocks(MeshBuilder b)
    {
        // Each block draws height, width, grey, sideways shift and length in this order. Another
        // draw in between would change the blocks that follow.
        var dice = new Dice(4);
        for (var i = 0; i < 5; i++)
        {
            float z = (i - 2) * 2.45f, high = dice.Next(0.95f, 1.35f), wide = dice.Next(1.5f, 1.95f), grey = dice.Next(0.62f, 0.74f);
            foreach (var at in new[] { -0.6f, 0.6f }) b.Box(new(0, 0.05f, z + at), new(wide + 0.2f, 0.10f, 0.12f), wood);
            b.Box(new(dice.Next(-0.1f, 0.1f), 0.10f + high / 2, z), new(wide, high, dice.Next(1.6f, 1.95f)), new Rgba(grey, grey * 0.97f, grey * 0.9f, 0.04f), 0.06f);
            Strap(b, wide / 2 + 0.05f, high + 0.1f, z);
        }
    }

    private static void Coils(MeshBuilder b)
    {
        for (var i = 0; i < 4; i++)
        {
            var z = (i - 1.5f) * 3.0f;
            var color = i % 2 == 0 ? steel : copper;
            // The stations run once around the section and end where they began, so the last step,
            // back along x at radius 0.34, forms the bore. Turned takes the facing from the
            // direction of travel, hence the bore faces the axis. Closing the ends would put discs
            // across the hole.
            b.Turned(new(0, 0.92f, z), Vector3.UnitX, [(-0.72f, 0.34f), (-0.72f, 0.82f), (-0.70f, 0.85f), (0.70f, 0.85f), (0.72f, 0.82f), (0.72f, 0.34f), (-0.72f, 0.34f)], 26, color, false);
            // Fine ridges stand 2 to 6 mm outside the end face at 0.72 and suggest the windings.
            // Their radius falls as x grows, which makes them face outwards.
            foreach (var r in new[] { 0.45f, 0.58f, 0.71f }) b.BothSides(_ => b.Turned(new(0, 0.92f, z), Vector3.UnitX, [(0.722f, r + 0.012f), (0.726f, r), (0.722f, r - 0.012f)], 26, Tints.Shade, false));
            b.BothSides(_ => b.Drawn(Outline.Of((z + 0.35f, 0), (z + 0.95f, 0), (z + 0.95f, 0.36f)), -0.75f, 0.75f, 0.01f, wood));
            b.Drawn(Outline.Of((z - 0.35f, 0), (z - 0.95f, 0), (z - 0.95f, 0.36f)), -0.75f, 0.75f, 0.01f, wood);
            b.Turned(new(0, 0.92f, z), Vector3.UnitX, [(-0.04f, 0.862f), (0.04f, 0.862f)], 26, strap, false);
        }
    }

    private static void Engines(MeshBuilder b)
    {
        var green = Paint("#4d7a64", 0.5f);
        foreach (var z in new[] { -3f, 3f })
        {
            b.Box(new(0, 0.10f, z), new(1.9f, 0.2f, 4.4f), wood, 0.02f);
            b.Box(new(0, 0.68f, z), new(1.15f, 0.95f, 3.6f), green, 0.08f);
            // Six heads at 0.56 apart span 2.8, from z - 1.4 to z + 1.4, inside the block's 3.6.
            for (var i = 0; i < 6; i++)
            {
                b.Box(new(0, 1.30f, z - 1.4f + i * 0.56f), new(0.80f, 0.32f, 0.46f), green, 0.05f);
                b.Turned(new(0, 1.45f, z - 1.4f + i * 0.56f), Vector3.UnitY, [(0, 0.13f), (0.14f, 0.13f), (0.16f, 0.09f)], 10, Tints.Steel);
            }
            b.BothSides(_ => b.Turned(new(0.66f, 1.12f, z), Vector3.UnitZ, [(-1.7f, 0.12f), (1.5f, 0.12f)], 10, copper));
            b.Turned(new(0, 0.75f, z + 1.8f), Vector3.UnitZ, [(0, 0.62f), (0.16f, 0.62f), (0.18f, 0.56f)], 22, Tints.Steel);
            // The strap must pass between two heads: the first ends at z - 1.17 and the second
            // begins at z - 1.07, so the middle of the gap is z - 1.12. Its height of 1.16 is the
            // top of the block, not of the heads.
            Strap(b, 0.62f, 1.16f, z - 1.12f);
        }
    }

    private static void Panels(MeshBuilder b)
    {
        var blue = Paint("#1d3152", 0.9f);
        for (var pallet = 0; pallet < 5; pallet++)
        {
            var z = (pallet - 2) * 2.5f;
            b.Box(new(0, 0.08f, z), new(2.1f, 0.16f, 1.9f), wood, 0.01f);
            for (var i = 0; i < 11; i++)
            {
                var x = (i - 5) * 0.17f;
                b.Box(new(x, 0.78f, z), new(0.05f, 1.2f, 1.85f), Tints.Aluminium, 0.008f);
                // The absolute value puts the blue sheet on the face turned away from the middle.
                // Its outside lies 0.028 from the panel's centre, past the frame's 0.025.
                b.BothSides(_ => b.Box(new(MathF.Abs(x) + 0.026f, 0.78f, z), new(0.004f, 1.08f, 1.73f), blue));
            }
            foreach (var at in new[] { -0.5f, 0.5f }) Strap(b, 0.96f, 1.4f, z + at);
        }
    }

    /// <summary>Loose stuff in the tub, in two humps as the loader drops it.</summary>
    private static void Heap(MeshBuilder b, TrailerPlan t, Rgba color, int seed)
    {
        const int across = 8, along = 30;
        var dice = new Dice(seed);
        // The rim is counted from the load's origin, which already lies 0.06 above t.Floor, so in
        // space it is 0.10 below t.Top.
        float back = t.Back + 0.15f, front = t.Front - 0.35f, rim = t.Top - t.Floor - 0.16f;
        var grid = new Vector3[along + 1, across + 1];
        for (var i = 0; i <= along; i++)
            for (var k = 0; k <= across; k++)
            {
                float z = float.Lerp(back, front, i / (float)along), x = float.Lerp(-1.17f, 1.17f, k / (float)across), aside = 1 - MathF.Abs(x) / 1.2f;
                // The squared sine gives crests of 0.56 at i = 6, 18 and 30 and hollows of 0.22 at
                // 0, 12 and 24, so the heap also rises against the front wall.
                var hump = 0.22f + 0.34f * MathF.Pow(MathF.Sin(i / (float)along * MathF.PI * 2.5f), 2);
                // The root keeps the heap full across the middle and lets it fall steeply near the
                // sides. The lower bound of 0 protects the root if the grid is made wider than
                // 1.2.
                grid[i, k] = new(x, rim - 0.25f + hump * MathF.Sqrt(MathF.Max(0, aside)) + dice.Next(0, 0.07f), z);
            }
        for (var i = 0; i < along; i++)
            for (var k = 0; k < across; k++)
            {
                // One shade serves both triangles of a cell, so that cells look like lumps. Shades
                // are drawn after the whole grid, and changing the grid's size changes them too.
                var shade = dice.Next(0.88f, 1.0f);
                var tint = new Rgba(color.R * shade, color.G * shade, color.B * shade, color.A);
                b.Triangle(grid[i, k], grid[i + 1, k], grid[i + 1, k + 1], tint, Vector3.UnitY);
                b.Triangle(grid[i, k], grid[i + 1, k + 1], grid[i, k + 1], tint, Vector3.UnitY);
            }
    }

    private static void Logs(MeshBuilder b, TrailerPlan t)
    {
        var dice = new Dice(2);
        Rgba[] barks = [Paint("#8a5d39"), Paint("#7a5233"), Paint("#976a44")];
        // Two bundles lie end to end with at least 0.30 between them around z = 0.
        foreach (var (from, to) in new[] { (t.Back + 0.3f, -0.15f), (0.15f, t.Front - 0.3f) })
            for (var row = 0; row < 5; row++)
                for (var i = 0; i < 5 - row % 2; i++)
                {
                    // Rows hold five and four logs in turn. Five lie from x = -0.9 to 0.9, four
                    // from -0.675 to 0.675, in the hollows of the row below. The largest radius,
                    // 0.225, is half the spacing, so neighbours touch at most, and the outermost
                    // reach 1.125, inside the stakes at 1.15.
                    float r = dice.Next(0.19f, 0.225f), x = (i - (4 - row % 2) / 2f) * 0.45f, y = 0.30f + row * 0.385f, end = to - dice.Next(0, 0.25f), start = from + dice.Next(0, 0.25f);
                    b.Turned(new(x, y, 0), Vector3.UnitZ, [(start, r), (end, r * 0.94f)], 9, barks[dice.Next(0, 3)], false);
                    // A second, thinner log stands out 4 mm at both ends. Its sides stay hidden in
                    // the bark, and only its closed ends show, as pale cut wood.
                    b.Turned(new(x, y, 0), Vector3.UnitZ, [(start - 0.004f, r * 0.96f), (end + 0.004f, r * 0.9f)], 9, fresh);
                }
    }

    private static void Excavator(MeshBuilder b)
    {
        var yellow = Paint("#e9a61c", 0.5f);
        b.BothSides(_ =>
        {
            b.Drawn(Outline.Rounded(Outline.Of((-2.4f, 0.02f), (1.6f, 0.02f), (2.0f, 0.50f), (1.6f, 0.92f), (-2.4f, 0.92f), (-2.8f, 0.50f)), 0.2f, 3), 0.65f, 1.25f, 0.03f, Tints.Rubber);
            b.Drawn(Outline.Of((-2.2f, 0.25f), (1.4f, 0.25f), (1.4f, 0.7f), (-2.2f, 0.7f)), 1.20f, 1.27f, 0.01f, Tints.Frame);
        });
        b.Box(new(0, 0.72f, -0.4f), new(1.4f, 0.5f, 1.8f), Tints.Frame);
        b.Turned(new(0, 0.95f, -0.4f), Vector3.UnitY, [(0, 0.7f), (0.14f, 0.7f)], 18, Tints.Frame);
        b.Drawn(Outline.Rounded(Outline.Of((-2.6f, 1.1f), (0.9f, 1.1f), (0.9f, 1.5f), (-0.5f, 2.0f), (-2.4f, 2.05f), (-2.75f, 1.7f)), 0.12f, 2), -1.15f, 1.15f, 0.06f, yellow);
        b.Drawn(Outline.Of((-0.5f, 1.5f), (0.95f, 1.5f), (0.85f, 2.85f), (-0.45f, 2.9f)), -1.1f, -0.25f, 0.05f, yellow);
        // The glass is a block around the upper cab, 1 to 2 cm larger at the sides and in front,
        // else the yellow would cover it.
        b.Drawn(Outline.Of((-0.35f, 1.75f), (0.97f, 1.75f), (0.88f, 2.7f), (-0.32f, 2.74f)), -1.12f, -0.24f, 0.02f, Tints.Glass);
        // The arm is folded down for the journey.
        b.Drawn(Outline.Of((0.3f, 1.5f), (0.7f, 1.3f), (2.4f, 2.5f), (4.3f, 1.95f), (4.4f, 2.25f), (2.35f, 2.95f)), 0.05f, 0.42f, 0.03f, yellow);
        // The stick is narrower than the boom, 0.10 to 0.37 against 0.05 to 0.42, and so sinks
        // into it at the joint without faces that coincide.
        b.Drawn(Outline.Of((4.15f, 2.3f), (4.5f, 2.2f), (3.3f, 0.45f), (3.0f, 0.5f)), 0.10f, 0.37f, 0.03f, yellow);
        b.Drawn(Outline.Of((3.2f, 0.65f), (3.4f, 0.1f), (2.6f, 0.02f), (2.1f, 0.35f), (2.5f, 0.75f)), -0.2f, 0.7f, 0.03f, Tints.Frame);
        b.Pipe(0.05f, 8, Tints.Chrome, new(0.24f, 1.75f, 1.2f), new(0.24f, 2.45f, 2.2f));
    }

    private static void Mirror(MeshBuilder b)
    {
        b.Box(new(0, 0.12f, 0), new(2.3f, 0.24f, 4.6f), Tints.Frame, 0.02f);
        // The turn comes first and the lift second, so the mirror leans about its own centre. The
        // other way round, the centre would swing about the deck's x axis. At -1.05, about 60
        // degrees, its axis points up and to the rear.
        var lean = Matrix4x4.CreateRotationX(-1.05f) * Matrix4x4.CreateTranslation(0, 1.65f, 0);
        using (b.At(lean))
        {
            b.Turned(default, Vector3.UnitY, [(-0.22f, 1.55f), (-0.20f, 1.66f), (0.04f, 1.70f), (0.08f, 1.66f)], 36, Tints.Cream);
            b.Turned(new(0, 0.02f, 0), Vector3.UnitY, [(0.07f, 1.64f), (-0.02f, 1.0f), (-0.05f, 0.28f)], 36, Paint("#c7d8e4", 1), false);
            b.Turned(default, Vector3.UnitY, [(0.0f, 0.30f), (0.04f, 0.28f)], 20, Tints.Shade);
        }
        // Drawn after the lean has ended, so these parts stand upright on the deck.
        b.BothSides(_ =>
        {
            b.Pipe(0.05f, 8, strap, new(1.1f, 0.2f, -1.9f), new(1.1f, 1.7f, 0), new(1.1f, 0.2f, 1.9f));
            b.Box(new(1.15f, 0.4f, 1.6f), new(0.12f, 0.5f, 0.4f), strap, 0.02f);
        });
    }

    private static void Rocket(MeshBuilder b)
    {
        var white = Paint("#f0eee8", 0.6f);
        const float y = 1.62f, r = 1.35f;
        b.Turned(new(0, y, 0), Vector3.UnitZ, [(-2.3f, r * 0.86f), (-2.2f, r), (2.9f, r), (3.0f, r * 0.93f)], 32, white);
        foreach (var (z, color) in new[] { (-1.9f, strap), (0.4f, Tints.Plastic), (2.6f, Tints.Plastic) }) b.Turned(new(0, y, z), Vector3.UnitZ, [(-0.12f, r + 0.012f), (0.12f, r + 0.012f)], 32, color, false);
        // The axis points backwards, so stations count from the tail at z = -2.3 to the nozzle's
        // mouth at -3.4. From 1.1 they return at smaller radii, and this way back forms the inner
        // wall, facing the axis. It stays open so that one can look in.
        b.Turned(new(0, y, -2.3f), -Vector3.UnitZ, [(0, 0.35f), (0.25f, 0.30f), (0.6f, 0.55f), (1.1f, 0.82f), (1.05f, 0.78f), (0.6f, 0.5f), (0.25f, 0.24f)], 24, copper, false);
        // The cradles end at 0.55 while the hull's underside is at 1.62 - 1.35 = 0.27, so the hull
        // sinks into them and no gap shows.
        foreach (var z in new[] { -1.5f, 1.9f })
            b.Drawn(Outline.Rectangle(z - 0.18f, 0, z + 0.18f, 0.55f), -1.15f, 1.15f, 0.03f, strap);
    }
}
