/*
 * Builds the workshop's furniture out of boxes, cylinders and triangles in one MeshBuilder.
 * Furnish decides what stands where and how much of it, by the level of detail; its local Put
 * opens a turned and moved frame, lets one of the private methods draw into it and closes it
 * again. Those methods draw around their own origin, with the floor at y = 0, the back towards -z
 * and the front towards +z. Sizes are written out as numbers, so parts that rest on each other
 * have to be moved together. The order of calls matters for the shelves, whose goods depend on
 * what was built before them.
 */
using System.Numerics;
using Haulvane.Engine;
using static Haulvane.Content.MeshBuilder;

namespace Haulvane.Content.Garage;

/// <summary>What stands along the walls of the workshop.</summary>
internal static class GarageThings
{
    /// <summary>
    /// Shared by the methods below. Static fields are set from top to bottom, so these must stay
    /// above goods, which copies several of them.
    /// </summary>
    private static readonly Rgba
        post = Paint("#26343C", 0.3f), wood = Paint("#9A7148"), darkWood = Paint("#6B4C31"), red = Paint("#B3201A", 0.55f), redShade = Paint("#8F1713", 0.55f), chrome = Paint("#C9C2B4", 0.8f), black = Paint("#191513", 0.2f),
        rubber = Paint("#1E1C1B", 0.06f), rim = Paint("#B9B1A2", 0.6f), blue = Paint("#2C5B77", 0.35f), orange = Paint("#E0641C", 0.4f), yellow = Paint("#E2A32B", 0.4f), green = Paint("#2F6B4F", 0.3f), grey = Paint("#77706A", 0.3f),
        cream = Paint("#DCCFB8", 0.1f), leaf = Paint("#3F7A45"), sofa = Paint("#7A3B22");

    /// <summary>
    /// The shelves pick from this by index, so adding, removing or reordering a colour changes the
    /// look of their boxes.
    /// </summary>
    private static readonly Rgba[] goods = [orange, yellow, green, red, Paint("#C9B48E"), Paint("#8A6A45"), blue, Paint("#D8C9AE")];

    /// <summary>
    /// Detail 0 places the first 7 things, 1 places 19, and any other value the full 23. Higher
    /// levels only append, so what a lower level shows stays as it was.
    /// </summary>
    public static void Furnish(MeshBuilder b, int detail)
    {
        const float left = GarageRoom.Left, right = GarageRoom.Right, back = GarageRoom.Back, front = GarageRoom.Front;
        // Behind the truck, as the home screen sees it.
        Put(back + 0.9f, 5.2f, 0, Shelf);
        Put(back + 0.9f, 8.4f, 0, Cabinets);
        // Along a side wall the depth is measured in x: this one stands at x = left + 0.9 and z =
        // back + 3.4. The 90 degrees turn its front from +z to +x, into the room; the right wall
        // takes -90 and the front wall 180.
        Put(left + 0.9f, back + 3.4f, 90, Shelf, alongX: false);
        Put(left + 1, -6.6f, 90, Bench, alongX: false);
        Put(left + 1, -1.2f, 90, Cabinets, alongX: false);
        Put(left + 1.1f, 3.4f, 90, Barrels, alongX: false);
        Put(back + 1.1f, 0.4f, 0, Tyres);
        if (detail == 0) return;
        Put(back + 1, 21.4f, 0, Compressor);
        Put(back + 1.1f, 11.6f, 0, Barrels);
        Put(left + 1.2f, 12.4f, 90, Tyres, alongX: false);
        Put(left + 0.9f, 17.6f, 90, Shelf, alongX: false);
        Put(front - 0.9f, 21.4f, 180, Shelf);
        Put(front - 1, 0.6f, 180, Tyres);
        Put(front - 1, -5.4f, 180, Barrels);
        Put(right - 1, -9.6f, -90, Tyres, alongX: false);
        Put(right - 0.9f, -4.4f, -90, Shelf, alongX: false);
        Put(right - 1, 1.6f, -90, Bench, alongX: false);
        Put(right - 1, 8, -90, Cabinets, alongX: false);
        Put(right - 1.5f, 14.6f, -90, Corner, alongX: false);
        if (detail == 1) return;
        // These stand further out on the floor than the things above and at odd angles, so they
        // need room on every side.
        Put(back + 3.6f, -6.6f, 25, Crane);
        Put(left + 2.6f, 8.3f, 70, Pallet, alongX: false);
        Put(back + 3, 18, 12, Pallet);
        Put(front - 3, 20, 205, Crane);

        // Depth is the coordinate across the wall and along the one beside it; alongX tells which
        // of them is x. It is an absolute position, not a distance from the wall.
        void Put(float depth, float along, float yaw, Action<MeshBuilder> thing, bool alongX = true)
        {
            // The using ends the frame as soon as the thing is drawn; otherwise the next thing
            // would be placed relative to this one.
            using (b.At(alongX ? new(along, 0, depth) : new Vector3(depth, 0, along), yaw)) thing(b);
        }
    }

    private static void Shelf(MeshBuilder b)
    {
        const float width = 2.9f, deep = 0.8f, height = 2.9f;
        // The seed is the number of vertices so far, so shelves in one mesh differ, yet the same
        // build gives the same goods again. Adding geometry before a shelf reshuffles it.
        var dice = new Dice(b.VertexCount);
        foreach (var x in new[] { -width / 2, width / 2 })
            foreach (var z in new[] { -deep / 2, deep / 2 }) b.Box(new(x, height / 2, z), new(0.08f, height, 0.08f), post);
        for (var deck = 0; deck < 3; deck++)
        {
            // The decks lie at 0.35, 1.40 and 2.45. The tallest box, 0.68, ends at 1.065 on the
            // lowest deck, well below the next one.
            var y = 0.35f + deck * 1.05f;
            b.Box(new(0, y, 0), new(width, 0.07f, deep), wood, 0.015f);
            // x is the left edge of the next box and moves on in the body. It starts at -1.25, and
            // no box is begun from 1.10 on.
            for (var x = -width / 2 + 0.2f; x < width / 2 - 0.35f;)
            {
                // The rolls are taken in this order from one series, so an extra or swapped roll
                // changes the boxes that follow.
                var size = new Vector3(dice.Next(0.26f, 0.62f), dice.Next(0.26f, 0.68f), dice.Next(0.4f, 0.68f));
                // The first box that would reach past 1.37 ends the deck; no smaller one is tried,
                // which leaves uneven gaps at the right.
                if (x + size.X > width / 2 - 0.08f) break;
                // The 0.035 is half the deck's thickness, so the box stands on the board and not
                // in it.
                b.Box(new(x + size.X / 2, y + 0.035f + size.Y / 2, dice.Next(-0.04f, 0.04f)), size, goods[dice.Next(0, goods.Length)], 0.025f);
                x += size.X + dice.Next(0.04f, 0.16f);
            }
        }
    }

    private static void Cabinets(MeshBuilder b)
    {
        // Runs for -1 and 1 only: two cabinets of 1.28 centred at 0.68 to either side, with a gap
        // of 0.08 between them.
        for (var i = -1; i <= 1; i += 2)
        {
            b.Box(new(i * 0.68f, 0.62f, 0), new(1.28f, 1, 0.66f), red, 0.03f);
            for (var drawer = 0; drawer < 5; drawer++)
            {
                // Drawers are 0.165 high at steps of 0.19, which leaves a groove of 0.025. Their
                // fronts stand out 0.02 from the body, so the two faces don't coincide.
                var y = 0.24f + drawer * 0.19f;
                b.Box(new(i * 0.68f, y, 0.335f), new(1.16f, 0.165f, 0.03f), drawer % 2 == 0 ? red : redShade, 0.01f);
                b.Box(new(i * 0.68f, y + 0.05f, 0.365f), new(0.8f, 0.025f, 0.03f), chrome);
            }
        }
        // The top's upper face is at 1.20, where the box, the can and the tin below have their
        // feet.
        b.Box(new(0, 1.16f, 0), new(2.72f, 0.08f, 0.76f), black, 0.02f);
        foreach (var x in new[] { -1.2f, -0.2f, 0.2f, 1.2f }) b.Cylinder(new(x, 0.06f, 0.2f), new(x + 0.05f, 0.06f, 0.2f), 0.07f, 0.07f, 8, black);
        b.Box(new(-0.7f, 1.33f, 0), new(0.62f, 0.26f, 0.3f), orange, 0.03f);
        b.Cylinder(new(0.6f, 1.2f, 0), new(0.6f, 1.5f, 0), 0.09f, 0.07f, 10, yellow);
        b.Cylinder(new(0.9f, 1.2f, 0.1f), new(0.9f, 1.42f, 0.1f), 0.08f, 0.08f, 10, blue);
    }

    private static void Bench(MeshBuilder b)
    {
        // The bench top ends at 0.97, the foot of the vice, and the lower board at 0.27, the foot
        // of the green and grey boxes. Moving a board means moving what stands on it.
        b.Box(new(0, 0.92f, 0), new(3.4f, 0.1f, 0.86f), wood, 0.02f);
        foreach (var x in new[] { -1.55f, 1.55f }) b.Box(new(x, 0.44f, 0), new(0.12f, 0.88f, 0.74f), post);
        b.Box(new(0, 0.24f, 0), new(3, 0.06f, 0.66f), darkWood);
        b.Box(new(-0.9f, 0.46f, 0), new(0.7f, 0.38f, 0.5f), green, 0.03f);
        b.Box(new(0.5f, 0.41f, 0), new(0.9f, 0.28f, 0.5f), grey, 0.03f);
        // The vice, and a board full of tools.
        b.Box(new(1.2f, 1.07f, 0.2f), new(0.22f, 0.2f, 0.34f), blue, 0.03f);
        b.Cylinder(new(1.2f, 1.08f, 0.36f), new(1.2f, 1.08f, 0.62f), 0.025f, 0.025f, 6, chrome);
        b.Box(new(0, 2.45f, -0.8f), new(3.2f, 1.1f, 0.05f), darkWood, 0.01f);
        // A fixed seed: every bench has the same tools, unlike the shelves.
        var dice = new Dice(4);
        for (var i = 0; i < 13; i++)
        {
            // Thirteen tools run from x = -1.45 to 1.43 on a board that reaches 1.6 to either
            // side.
            var (x, long_) = (-1.45f + i * 0.24f, dice.Next(0.3f, 0.75f));
            // Hung from 2.85 downwards, so the upper ends line up whatever the length; the
            // longest, 0.75, ends at 2.10, above the board's lower edge at 1.90.
            b.Box(new(x, 2.85f - long_ / 2, -0.75f), new(0.05f, long_, 0.04f), i % 3 == 0 ? orange : chrome);
            b.Box(new(x, 2.85f, -0.75f), new(0.12f, 0.09f, 0.05f), i % 3 == 0 ? black : chrome);
        }
    }

    private static void Barrels(MeshBuilder b)
    {
        foreach (var (x, z, color) in new[] { (-0.75f, 0f, blue), (0f, 0.12f, orange), (0.72f, -0.04f, blue) })
        {
            b.Cylinder(new(x, 0, z), new(x, 0.92f, z), 0.31f, 0.31f, 16, color);
            // Hoops 0.018 wider than the barrel. The uppermost ends at 0.925, just above the lid
            // at 0.92, so the two discs don't flicker in one plane.
            foreach (var y in new[] { 0.02f, 0.31f, 0.6f, 0.89f }) b.Cylinder(new(x, y, z), new(x, y + 0.035f, z), 0.328f, 0.328f, 16, color);
        }
        b.Box(new(0.1f, 1.04f, 0.1f), new(0.4f, 0.24f, 0.24f), red, 0.03f);
    }

    private static void Tyres(MeshBuilder b)
    {
        foreach (var (x, count) in new[] { (-0.62f, 4), (0.58f, 3) })
            for (var i = 0; i < count; i++)
            {
                // Every second tyre is shifted by 0.03, so that the stack looks piled by hand. The
                // step of 0.31 is more than the tyre's top at 0.29, which leaves a dark seam.
                var at = new Vector3(x + (i % 2) * 0.03f, i * 0.31f, 0);
                b.Cylinder(at + Vector3.UnitY * 0.02f, at + Vector3.UnitY * 0.08f, 0.46f, 0.52f, 18, rubber);
                b.Cylinder(at + Vector3.UnitY * 0.08f, at + Vector3.UnitY * 0.22f, 0.52f, 0.52f, 18, rubber, false);
                b.Cylinder(at + Vector3.UnitY * 0.22f, at + Vector3.UnitY * 0.29f, 0.52f, 0.45f, 18, rubber);
                // Ends 0.005 above the tyre's upper face, so it is seen. The top tyre shows its
                // rim; the ones below get a black disc.
                b.Cylinder(at + Vector3.UnitY * 0.26f, at + Vector3.UnitY * 0.295f, 0.28f, 0.28f, 14, i == count - 1 ? rim : black);
            }
        // One more leans on the wall.
        using (b.At(Matrix4x4.CreateFromYawPitchRoll(0, -1.35f, 0) * Matrix4x4.CreateTranslation(1.75f, 0.5f, -0.12f)))
        {
            b.Cylinder(new(0, -0.13f, 0), new(0, 0.13f, 0), 0.52f, 0.52f, 18, rubber);
            b.Cylinder(new(0, 0.10f, 0), new(0, 0.15f, 0), 0.29f, 0.27f, 14, rim);
        }
    }

    private static void Compressor(MeshBuilder b)
    {
        b.Cylinder(new(-0.75f, 0.55f, 0), new(0.75f, 0.55f, 0), 0.34f, 0.34f, 18, orange);
        // The ends narrow from 0.34 to 0.14. Multiplying by side mirrors both the start and the
        // tip, so one line serves the two.
        foreach (var side in new[] { -1, 1 }) b.Cylinder(new(side * 0.75f, 0.55f, 0), new(side * 0.88f, 0.55f, 0), 0.34f, 0.14f, 18, orange);
        // The feet reach up to 0.26 while the tank's underside is at 0.21; the overlap hides the
        // gap that the round tank would leave.
        foreach (var x in new[] { -0.5f, 0.5f }) b.Box(new(x, 0.13f, 0), new(0.1f, 0.26f, 0.5f), black);
        b.Box(new(-0.25f, 1.05f, 0), new(0.5f, 0.36f, 0.42f), grey, 0.05f);
        b.Cylinder(new(0.35f, 1.02f, -0.08f), new(0.35f, 1.02f, 0.1f), 0.24f, 0.24f, 14, black);
        b.Cylinder(new(0.7f, 0.9f, 0), new(0.7f, 1.1f, 0), 0.05f, 0.05f, 8, chrome);
    }

    /// <summary>Where the driver rests: a sofa, a low table with coffee, a plant.</summary>
    private static void Corner(MeshBuilder b)
    {
        // The rug is two slabs, the inner one 0.01 higher and 0.2 smaller on each side, so that
        // the outer shows as a border without sharing a plane with it.
        b.Box(new(0, 0.02f, 0.5f), new(4.2f, 0.03f, 2.8f), Paint("#8C3A20"));
        b.Box(new(0, 0.03f, 0.5f), new(3.8f, 0.03f, 2.4f), Paint("#C9B48E"));
        b.Box(new(0, 0.32f, -0.35f), new(2.3f, 0.36f, 0.86f), sofa, 0.08f);
        b.Box(new(0, 0.68f, -0.72f), new(2.3f, 0.7f, 0.24f), sofa, 0.09f);
        foreach (var x in new[] { -1.2f, 1.2f }) b.Box(new(x, 0.45f, -0.35f), new(0.24f, 0.6f, 0.9f), sofa, 0.08f);
        foreach (var (x, color) in new[] { (-0.7f, orange), (0.72f, cream) }) b.Box(new(x, 0.66f, -0.5f), new(0.44f, 0.4f, 0.16f), color, 0.07f);
        b.Box(new(0, 0.4f, 0.95f), new(1.3f, 0.06f, 0.62f), wood, 0.02f);
        foreach (var x in new[] { -0.55f, 0.55f }) b.Box(new(x, 0.2f, 0.95f), new(0.06f, 0.36f, 0.5f), post);
        b.Cylinder(new(0.2f, 0.43f, 0.9f), new(0.2f, 0.53f, 0.9f), 0.04f, 0.05f, 10, cream);
        b.Box(new(-0.25f, 0.44f, 1), new(0.34f, 0.02f, 0.24f), blue);
        b.Cylinder(new(-1.9f, 0, -0.4f), new(-1.9f, 0.42f, -0.4f), 0.2f, 0.26f, 12, Paint("#B65A36"));
        for (var i = 0; i < 9; i++)
        {
            // A step of 2.4 radians, about 137.5 degrees, spreads the nine leaves without two
            // lying over each other. The rise goes through 0.9, 1.18 and 1.46.
            var (angle, rise) = (i * 2.4f, 0.9f + i % 3 * 0.28f);
            var tip = new Vector3(-1.9f + MathF.Cos(angle) * 0.5f, 0.42f + rise, -0.4f + MathF.Sin(angle) * 0.5f);
            var foot = new Vector3(-1.9f, 0.42f, -0.4f);
            // Level and square to the leaf's direction; 0.13 is half the leaf's width.
            var side = new Vector3(-MathF.Sin(angle), 0, MathF.Cos(angle)) * 0.13f;
            // The widest place lies 60 percent of the way out and is lifted by 0.12, which makes
            // the leaf arch instead of running straight to its tip.
            var bend = Vector3.Lerp(foot, tip, 0.6f) + Vector3.UnitY * 0.12f;
            // Both halves of a leaf are drawn twice, facing up and facing down, because it has no
            // thickness and is seen from either side.
            foreach (var up in new[] { 1, -1 })
            {
                b.Triangle(foot, bend + side, bend - side, leaf, Vector3.UnitY * up);
                b.Triangle(tip, bend + side, bend - side, leaf, Vector3.UnitY * up);
            }
        }
    }

    private static void Pallet(MeshBuilder b)
    {
        for (var i = 0; i < 5; i++) b.Box(new(0, 0.13f, -0.5f + i * 0.25f), new(1.3f, 0.035f, 0.18f), wood);
        foreach (var x in new[] { -0.55f, 0, 0.55f }) b.Box(new(x, 0.055f, 0), new(0.12f, 0.11f, 1.2f), darkWood);
        // Two boxes stand at 0.15, on the boards. The third starts at 0.72 because the taller of
        // them ends at 0.71.
        b.Box(new(-0.3f, 0.43f, 0), new(0.6f, 0.56f, 0.9f), Paint("#B08A5A"), 0.02f);
        b.Box(new(0.32f, 0.38f, 0.1f), new(0.56f, 0.46f, 0.8f), Paint("#C49B66"), 0.02f);
        b.Box(new(-0.1f, 0.87f, 0), new(0.7f, 0.3f, 0.6f), Paint("#A57C4D"), 0.02f);
    }

    /// <summary>Lifts engines.</summary>
    private static void Crane(MeshBuilder b)
    {
        foreach (var x in new[] { -0.45f, 0.45f }) b.Box(new(x, 0.12f, 0.3f), new(0.1f, 0.12f, 1.7f), yellow);
        b.Box(new(0, 0.12f, -0.5f), new(1, 0.12f, 0.12f), yellow);
        b.Box(new(0, 1.05f, -0.5f), new(0.14f, 1.9f, 0.14f), yellow);
        // The arm is drawn along z from its hinge, tilted up by 0.28 radians and only then moved
        // to the top of the post at height 2. Its end comes to about y = 2.48, z = 1.18, where the
        // rope below begins.
        using (b.At(Matrix4x4.CreateRotationX(-0.28f) * Matrix4x4.CreateTranslation(0, 2, -0.5f))) b.Box(new(0, 0, 0.85f), new(0.12f, 0.14f, 1.8f), yellow);
        b.Cylinder(new(0, 1.2f, -0.42f), new(0, 2.1f, 0.2f), 0.05f, 0.05f, 8, chrome);
        b.Cylinder(new(0, 1.7f, 1.15f), new(0, 2.45f, 1.15f), 0.015f, 0.015f, 5, black);
        b.Box(new(0, 1.35f, 1.15f), new(0.62f, 0.55f, 0.8f), grey, 0.06f);
        // Also covers the rope's lower end at 1.7.
        b.Box(new(0, 1.7f, 1.15f), new(0.4f, 0.16f, 0.6f), red, 0.03f);
    }
}
