/*
 * Builds the meshes of desert and roadside buildings out of boxes, cylinders, quads and
 * wall-mounted pieces. Each building method fills two builders in one pass: near gets the detailed
 * shapes, far a few plain ones with roughly the same outline. Y is up with the ground at 0, the
 * front looks along +Z, and pieces on a wall are placed by distance along it, height and distance
 * outward. Methods that take a seed draw their colours and variants from it. The near builder
 * carries state: Part chooses the surface for the shapes that follow, so the order of calls
 * matters.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Houses of a dry and sunny country, and the neon signs of those who live off the road.</summary>
internal sealed partial class BuildingShapes
{
    private static readonly Rgba chrome = Rgba.Hex("C3C9CC") with { A = 0.75f }, cherry = Rgba.Hex("B8322C"), turquoise = Rgba.Hex("3E9C97"), neonPink = Rgba.Hex("FF6E8A"), neonGold = Rgba.Hex("FFD166");

    private static readonly string[] trades = ["STORE", "SALOON", "FEED", "TOOLS", "GIFTS", "RADIO", "MAIL", "ICE", "TIRES", "GOLD"];

    /// <summary>Thick mud walls, a flat roof with its beams showing, and a step up to a smaller floor.</summary>
    private void Adobe(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        // Cube reads this captured colour, so it must be set before the first call below.
        var mud = Pick(colors.Plaster, seed, 1);
        Cube(0, 3.4f, 0, size.X, size.Y);
        // The upper floor stays inside the lower one: across it spans -0.095 to 0.455 of size.X,
        // and along -0.45 to 0.15 of size.Y, where the walls stand at 0.5.
        if (Noise.Chance(seed, 5, 71) < 0.5f) Cube(size.X * 0.18f, 5.9f, -size.Y * 0.15f, size.X * 0.55f, size.Y * 0.6f);
        // This shell is never built; it only lends its four walls as places to hang the door,
        // windows and beams on the cubes above.
        var shell = new Shell(size.X, size.Y, 3.4f, 0);
        Joinery.Door(near, shell.Front, size.X * 0.5f, 1.2f, 2.1f, Pick(shutters, seed, 2), 0.1f);
        foreach (var wall in new[] { shell.Front, shell.Back, shell.LeftSide, shell.RightSide })
        {
            // The windows sit at 0.22 and 0.78 of the wall, which leaves the middle of the front
            // free for the door. They ask Pick for the same list and number as the door, so change
            // both together.
            for (var i = 0; i < 2; i++) Joinery.Window(near, wall, wall.Width * (0.22f + 0.56f * i), 1.1f, 0.9f, 1, Pick(shutters, seed, 2));
            near.Part((int)Surface.Solid);
            // Beam ends repeat every 1.1 and stop 0.4 short of the corner. A wall 10 wide gets
            // nine, from 0.7 to 9.5.
            for (var x = 0.7f; x < wall.Width - 0.4f; x += 1.1f) wall.Block(near, x, 2.85f, 0.18f, 0.18f, 0, 0.4f, Pick(colors.Timber, seed, 3));
        }

        void Cube(float x, float height, float z, float across, float along)
        {
            // The top lies at height and the bottom at -1.6: for 3.4 the centre is 0.9 and the box
            // 5 tall. The buried part keeps a gap from opening under the wall where the ground
            // dips.
            near.Box(new(x, height / 2 - 0.8f, z), new(across, height + 1.6f, along), mud, 0.22f);
            // The darker roof slab is 0.35 smaller on each side and rises only 0.03 above the
            // walls, enough to keep the two top faces from flickering.
            near.Box(new(x, height - 0.12f, z), new(across - 0.7f, 0.3f, along - 0.7f), mud * 0.8f);
            far.Box(new(x, height / 2, z), new(across, height, along), mud);
        }
    }

    /// <summary>A plain wooden shop that hides behind a tall front.</summary>
    private void StoreFront(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var paint = Pick(colors.Plaster, seed, 1);
        var shell = new Shell(size.X, size.Y, 4.6f, 0.4f) { Overhang = 0.3f, Walls = paint, Roof = Pick(colors.Tiles, seed, 2), BaseHeight = 0.3f };
        shell.Build(near);
        shell.BuildFar(far);
        near.Part((int)Surface.Solid);
        var front = shell.Front;
        front.Block(near, -0.3f, 0, size.X + 0.6f, 7.2f, 0, 0.35f, paint);
        front.Block(near, -0.5f, 7.2f, size.X + 1, 0.35f, -0.1f, 0.5f, Pick(colors.Timber, seed, 3));
        // Distant views need the tall front too, since without it the roof behind would shape the
        // outline.
        far.Box(new(0, 3.6f, size.Y / 2 + 0.1f), new(size.X, 7.2f, 0.4f), paint);
        // Moves the wall out to the face of the false front, which is 0.35 thick. The sign, shop
        // window, upper windows and porch below all measure from here and would sink into the
        // boards otherwise.
        front = front with { Corner = front.At(0, 0, 0.35f) };
        front.Panel(near, size.X * 0.12f, 5, size.X * 0.76f, 1.2f, 0.05f, Pick(awnings, seed, 4));
        // The factor 0.9999 keeps the index in range even for a roll of exactly 1: 0.9999 * 10 is
        // cut to 9. The letters centre on the panel, which runs from 5 to 6.2, and stand 0.02 in
        // front of it. Naming Surface.Solid makes this a painted sign; the other signs leave the
        // argument out and set the part back to Solid afterwards.
        NeonLetters.Write(near, trades[(int)(Noise.Chance(seed, 6, 71) * 0.9999f * trades.Length)], front.At(size.X / 2, 5.6f, 0.07f), 0.78f, Rgba.Hex("F3E6C8"), Surface.Solid);
        ShopFront(near, front, Pick(awnings, seed, 4));
        for (var i = 0; i < 2; i++) Joinery.Window(near, front, size.X * (0.28f + 0.44f * i), 3.4f, 1, 1.2f);
        Porch(near, front, 3.05f, Pick(colors.Timber, seed, 3));
    }

    /// <summary>
    /// A long house lying sideways to the road. The shell is made with width and depth swapped and
    /// then turned 90 degrees, so it fills size again while its long left side takes the door and
    /// porch. Everything placed on the shell has to stay inside the two using blocks, because the
    /// turn ends with them.
    /// </summary>
    private void Ranch(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var wood = Pick(colors.Timber, seed, 1);
        var shell = new Shell(size.Y, size.X, 3.3f, 0.36f) { Overhang = 0.7f, Walls = Noise.Chance(seed, 2, 71) < 0.5f ? wood : Pick(colors.Plaster, seed, 2), Roof = Pick(colors.Tiles, seed, 3), BaseHeight = 0.3f };
        using (near.At(Vector3.Zero, 90))
        using (far.At(Vector3.Zero, 90))
        {
            shell.Build(near);
            shell.BuildFar(far);
            var paint = Pick(shutters, seed, 4);
            Row(near, shell.LeftSide, 0, 1, 5, paint, -1, door: true);
            Row(near, shell.RightSide, 0, 1, 4, paint, -1, door: false);
            Porch(near, shell.LeftSide, 2.75f, wood * 1.1f);
            Joinery.Chimney(near, shell.OnRoof(0.8f, size.X * 0.3f), 1);
        }
    }

    /// <summary>
    /// Adds a floor, a flat roof and five posts in front of any wall, where height is the underside
    /// of the roof. It selects the solid surface itself, so callers may come from another part.
    /// </summary>
    private void Porch(MeshBuilder b, Wall wall, float height, Rgba wood)
    {
        const float deep = 2.1f;
        b.Part((int)Surface.Solid);
        wall.Block(b, 0.2f, -0.2f, wall.Width - 0.4f, 0.4f, 0, deep, wood * 0.85f);
        wall.Block(b, 0, height, wall.Width, 0.14f, 0, deep + 0.2f, wood);
        // The posts spread evenly with 0.3 left at both ends: on a wall 12 wide the first starts
        // at 0.3 and the last at 11.55, ending at 11.7. Their outer face at 2.05 stays on the
        // floor, which is 2.1 deep.
        for (var i = 0; i <= 4; i++) wall.Block(b, 0.3f + (wall.Width - 0.75f) * i / 4, 0, 0.15f, height, deep - 0.2f, deep - 0.05f, wood * 1.1f);
    }

    /// <summary>
    /// Stacks legs, deck, tank and cone by fixed heights, so moving the deck at 9 means moving all
    /// that stands on it. The seed changes only the colours.
    /// </summary>
    private void WaterTower(MeshBuilder near, MeshBuilder far, int seed)
    {
        var wood = Pick(colors.Timber, seed, 1);
        foreach (var (x, z) in new[] { (-1.8f, -1.8f), (1.8f, -1.8f), (-1.8f, 1.8f), (1.8f, 1.8f) })
        {
            near.Cylinder(new(x * 1.2f, -0.5f, z * 1.2f), new(x * 0.85f, 9, z * 0.85f), 0.16f, 0.14f, 5, wood, caps: false);
            // Only x changes sign on the way up, so the braces of two legs with the same z cross
            // in an X. The front and back get one each, and the other two sides stay open.
            near.Cylinder(new(x * 1.1f, 2.5f, z * 1.1f), new(-x * 0.95f, 6.5f, z * 0.95f), 0.07f, 0.07f, 4, wood * 0.9f, caps: false);
        }
        near.Box(new(0, 9, 0), new(4.6f, 0.25f, 4.6f), wood * 0.8f);
        near.Cylinder(new(0, 9.1f, 0), new(0, 13, 0), 2.2f, 2.1f, 14, wood);
        near.Cylinder(new(0, 13, 0), new(0, 14.6f, 0), 2.4f, 0.1f, 14, Pick(colors.Tiles, seed, 2));
        // The hoops have a radius of 2.24 against at most 2.2 for the tank, so they show all
        // round.
        foreach (var y in new[] { 9.8f, 11, 12.3f }) near.Cylinder(new(0, y, 0), new(0, y + 0.1f, 0), 2.24f, 2.24f, 14, wood * 0.5f, caps: false);
        far.Cylinder(new(0, 0, 0), new(0, 9, 0), 1.4f, 1.2f, 4, wood * 0.8f, caps: false);
        far.Cylinder(new(0, 9, 0), new(0, 14, 0), 2.2f, 1.6f, 6, wood);
    }

    /// <summary>A wheel of blades that draws water for the cattle.</summary>
    private static void WindPump(MeshBuilder near, MeshBuilder far)
    {
        const float high = 11;
        const int blades = 16;
        Rgba steel = Rgba.Hex("9AA0A2"), rust = Rgba.Hex("9B5B3C");
        foreach (var (x, z) in new[] { (-1f, -1f), (1f, -1f), (1f, 1f), (-1f, 1f) })
        {
            near.Cylinder(new(x * 1.3f, -0.5f, z * 1.3f), new(x * 0.12f, high, z * 0.12f), 0.07f, 0.05f, 4, steel, caps: false);
            for (var step = 0; step < 4; step++)
            {
                float low = 1.2f + step * 2.3f, up = low + 2.3f;
                // Turning (x, z) into (-z, x) leads to the next corner, as from (1, -1) to (1, 1).
                // Each step thus puts one slanting brace on each of the four sides, and four steps
                // climb from 1.2 to 10.4, just under the top.
                near.Cylinder(At(x, z, low), At(-z, x, up), 0.035f, 0.035f, 3, steel * 0.9f, caps: false);
            }
        }
        var hub = new Vector3(0, high + 0.4f, 0.55f);
        for (var i = 0; i < blades; i++)
        {
            // A blade fills 0.62 of its share of the circle: about 14 of 22.5 degrees, with the
            // rest left as a gap.
            float a = i * MathF.Tau / blades, c = a + MathF.Tau / blades * 0.62f;
            // The outer corners lie 0.12 before and behind the hub, which gives the blade its
            // pitch.
            Vector3 p = On(a, 0.5f, 0), q = On(a, 1.9f, 0.12f), r = On(c, 1.9f, -0.12f), s = On(c, 0.5f, 0);
            // The same four corners go in twice with opposite normals, so the wheel has a bright
            // front and a darker back.
            near.Quad(p, q, r, s, i % 4 == 0 ? rust : steel * 1.05f, Vector3.UnitZ);
            near.Quad(p, q, r, s, steel * 0.7f, -Vector3.UnitZ);
        }
        near.Cylinder(hub with { Z = -2.4f }, hub + Vector3.UnitZ * 0.15f, 0.08f, 0.12f, 5, steel * 0.8f);
        foreach (var side in new[] { -1, 1 }) near.Quad(new(0.02f * side, high - 0.2f, -2.2f), new(0.02f * side, high + 0.1f, -3.7f), new(0.02f * side, high + 1.1f, -3.7f), new(0.02f * side, high + 0.8f, -2.2f), cherry, new(side, 0, 0));
        near.Cylinder(new(2.6f, -0.3f, 0), new(2.6f, 0.75f, 0), 1.3f, 1.3f, 12, steel * 0.8f, caps: false);
        // The water is a thin disc 0.13 below the rim, visible because the trough around it has no
        // caps.
        near.Cylinder(new(2.6f, 0.6f, 0), new(2.6f, 0.62f, 0), 1.25f, 1.25f, 12, Rgba.Hex("4F8FA8"));
        far.Cylinder(new(0, -0.3f, 0), new(0, high, 0), 0.7f, 0.1f, 4, steel, caps: false);
        far.Cylinder(hub, hub + Vector3.UnitZ * 0.1f, 1.8f, 1.8f, 8, steel);

        // Narrows the tower from 1.3 at the ground to 0.12 at the top, close to the line of the
        // legs, so that brace ends meet them.
        static Vector3 At(float x, float z, float y) => new(x * (1.3f - 1.18f * y / high), y, z * (1.3f - 1.18f * y / high));
        Vector3 On(float angle, float reach, float before) => hub + new Vector3(MathF.Sin(angle) * reach, MathF.Cos(angle) * reach, before);
    }

    /// <summary>A long carriage of chrome and glass under a neon sign.</summary>
    private static void Diner(MeshBuilder near, MeshBuilder far, Vector2 size)
    {
        var (half, deep) = (size.X / 2, size.Y / 2);
        far.Box(new(0, 2, 0), new(size.X, 4, size.Y), Rgba.Hex("C3C9CC"));
        near.Part((int)Surface.Lacquer);
        near.Box(new(0, 1.5f, 0), new(size.X, 4.4f, size.Y), chrome, 0.9f);
        foreach (var (y, color) in new[] { (0.45f, cherry), (0.85f, chrome * 0.9f), (1.05f, cherry) }) near.Box(new(0, y, 0), new(size.X + 0.1f, 0.16f, size.Y + 0.1f), color with { A = 0.6f }, 0.05f);
        near.Box(new(0, 3.55f, 0), new(size.X + 1.1f, 0.3f, size.Y + 1.1f), cherry with { A = 0.6f }, 0.12f);
        near.Box(new(0, 3.85f, 0), new(size.X - 1, 0.5f, size.Y - 1), chrome * 0.95f, 0.3f);
        near.Box(new(0, 1.6f, deep + 0.5f), new(3.4f, 3.6f, 1.6f), turquoise with { A = 0.5f }, 0.2f);
        near.Part((int)Surface.Window);
        // A wall runs so that up crossed with its direction points outward: -X for the front, +Z
        // and -Z for the two ends below. Reversing one would turn its glass inward.
        var front = new Wall(new(half, 0, deep), -Vector3.UnitX, size.X);
        for (var i = 0; i < 6; i++)
        {
            var x = 1 + i * (size.X - 2) / 6;
            // The two middle bays lie behind the entrance box. With size.X of 14 they cover 5 to 9
            // along the wall, and the box covers 5.3 to 8.7.
            if (i is 2 or 3) continue;
            front.Panel(near, x, 1.35f, (size.X - 2) / 6 - 0.25f, 1.6f, 0.04f, Joinery.Glass with { A = 0.95f });
        }
        for (var side = -1; side <= 1; side += 2) new Wall(new(side * half, 0, side * deep * -1), new(0, 0, side), size.Y).Panel(near, 1.2f, 1.35f, size.Y - 2.4f, 1.6f, 0.04f, Joinery.Glass with { A = 0.95f });
        new Wall(new(1.1f, 0, deep + 1.3f), -Vector3.UnitX, 2.2f).Panel(near, 0.3f, 0.1f, 1.6f, 2.4f, 0.04f, Joinery.Glass with { A = 0.95f });
        near.Part((int)Surface.Solid);
        // The board stands right on the upper roof, whose top is at 4.1. Its face is at deep -
        // 0.475, so the letters at deep - 0.42 clear it.
        near.Box(new(0, 5.1f, deep - 0.6f), new(7.4f, 2, 0.25f), turquoise * 0.55f, 0.08f);
        NeonLetters.Write(near, "DINER", new(0, 5.1f, deep - 0.42f), 1.25f, neonPink);
        near.Part((int)Surface.Solid);
    }

    /// <summary>Doors in a row under one roof, each with its window and its chair, and a sign for those who come by night.</summary>
    private void Motel(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var (wall, paint) = (Pick(colors.Plaster, seed, 1), Noise.Chance(seed, 2, 71) < 0.5f ? turquoise : cherry);
        far.Box(new(0, 1.7f, 0), new(size.X, 3.4f, size.Y), wall);
        near.Box(new(0, 1, 0), new(size.X, 4.6f, size.Y), wall);
        // Shifted forward by 0.7, the roof reaches 1.8 past the front, exactly over the walkway,
        // but only 0.4 past the back.
        near.Box(new(0, 3.45f, 0.7f), new(size.X + 0.8f, 0.3f, size.Y + 2.2f), paint);
        near.Box(new(0, 3.62f, 0.7f), new(size.X + 0.6f, 0.08f, size.Y + 2), Rgba.Hex("B9AE9C"));
        near.Box(new(0, -0.3f, size.Y / 2 + 0.9f), new(size.X, 0.8f, 1.8f), Rgba.Hex("A8A094"));
        var front = new Wall(new(size.X / 2, 0, size.Y / 2), -Vector3.UnitX, size.X);
        // Rounding down makes each room at least 4.2 wide, so the post 2 to the side of its middle
        // stays on the wall. A front of 22 gives five rooms of 4.4; one under 4.2 gives none, and
        // the loop is skipped.
        var rooms = (int)(size.X / 4.2f);
        for (var i = 0; i < rooms; i++)
        {
            var x = size.X * (i + 0.5f) / rooms;
            Joinery.Door(near, front, x - 0.9f, 1, 2.1f, paint, 0.12f);
            Joinery.Window(near, front, x + 0.75f, 1, 1.5f, 1.2f);
            front.Block(near, x + 0.3f, 0.45f, 0.8f, 0.4f, 0, 0.3f, Rgba.Hex("8F9496"));
            near.Cylinder(front.At(x - 2, 0, 1.7f), front.At(x - 2, 3.4f, 1.7f), 0.06f, 0.06f, 5, paint, caps: false);
        }
        // The foot of the sign mast; pole, boards and letters are all offsets from it and move
        // together.
        var mast = Building.MastOf(size);
        near.Cylinder(mast - Vector3.UnitY * 1.2f, mast + Vector3.UnitY * 8, 0.16f, 0.14f, 6, Rgba.Hex("8F9496"));
        near.Box(mast + new Vector3(0, 6.9f, 0), new(5.4f, 1.9f, 0.3f), paint * 0.6f, 0.08f);
        near.Box(mast + new Vector3(0, 5.5f, 0), new(3.6f, 0.7f, 0.26f), Rgba.Hex("E9E2D2"), 0.05f);
        NeonLetters.Write(near, "MOTEL", mast + new Vector3(0, 6.9f, 0.2f), 1.1f, neonGold);
        near.Part((int)Surface.Solid);
    }

    /// <summary>It promises what lies miles ahead, before a sun that never sets.</summary>
    private static void Billboard(MeshBuilder near, MeshBuilder far, int seed)
    {
        string[] words = ["DINER", "MOTEL", "GAS", "GOLD", "CAFE", "TIRES", "ICE"];
        Rgba[] sky = [Rgba.Hex("2F5C74"), Rgba.Hex("4F8C92"), Rgba.Hex("E9B45A"), Rgba.Hex("D9763F"), Rgba.Hex("A8432F")];
        const float wide = 9.4f, low = 3.2f, band = 0.9f;
        foreach (var x in new[] { -3.4f, 0, 3.4f })
        {
            near.Box(new(x, low / 2 + 1, -0.3f), new(0.25f, low + 4, 0.25f), Rgba.Hex("74543C"));
            near.Cylinder(new(x, -0.3f, -2.2f), new(x, low + 2, -0.35f), 0.09f, 0.09f, 4, Rgba.Hex("74543C"), caps: false);
        }
        // An even seed puts the first sky colour at the bottom, an odd one puts it at the top.
        var turned = seed % 2 == 0;
        for (var i = 0; i < sky.Length; i++) near.Box(new(0, low + (i + 0.5f) * band, 0), new(wide, band, 0.16f), sky[turned ? i : sky.Length - 1 - i]);
        near.Box(new(0, low + sky.Length * band / 2, -0.12f), new(wide, sky.Length * band, 0.06f), Rgba.Hex("8A6A4E"));
        // The sun's face is at 0.1, just before the bands at 0.08. It sits to one side, and the
        // word is centred at 1.2 to leave it room.
        near.Cylinder(new(-3.3f, low + 2.3f, 0.07f), new(-3.3f, low + 2.3f, 0.1f), 1.15f, 1.15f, 18, Rgba.Hex("F3D27A"));
        near.Box(new(0, low - 0.12f, 0.1f), new(wide + 0.3f, 0.2f, 0.5f), Rgba.Hex("5E4530"));
        far.Box(new(0, low + 2.2f, 0), new(wide, 4.5f, 0.2f), sky[3]);
        // The seed must not be negative, since the remainder is the index. Seed 9 gives 2, so
        // "GAS", on the reversed sky.
        NeonLetters.Write(near, words[seed % words.Length], new(1.2f, low + 2.3f, 0.16f), 1.35f, Rgba.Hex("FFF6E0"));
        near.Part((int)Surface.Solid);
    }

    /// <summary>A white church of mud: its front rises in a curve to a small arch with a bell.</summary>
    private void Mission(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var white = Rgba.Hex("EADFCB");
        var tile = Pick(colors.Tiles, seed, 1);
        var nave = new Shell(size.X - 1.5f, size.Y - 1, 6.4f, 0.45f) { Overhang = 0.35f, Walls = white, Roof = tile, Base = white * 0.92f };
        nave.Build(near);
        nave.BuildFar(far);
        foreach (var wall in new[] { nave.LeftSide, nave.RightSide })
            for (var i = 0; i < 4; i++)
            {
                Arched(near, wall, wall.Width * (0.14f + 0.24f * i), 2.4f, 0.9f, 2.2f);
                // Each buttress starts 0.12 of the wall's length before its window, so the two
                // alternate.
                wall.Block(near, wall.Width * (0.02f + 0.24f * i), -0.5f, 0.8f, 4.4f, 0, 0.9f, white * 0.97f);
            }
        (float Half, float From, float To)[] steps = [(size.X / 2, -1, 6.8f), (size.X / 2 - 0.9f, 6.8f, 8.1f), (size.X / 2 - 2, 8.1f, 9.2f), (1.5f, 9.2f, 9.7f)];
        var z = size.Y / 2 - 0.4f;
        foreach (var (half, from, to) in steps)
        {
            near.Box(new(0, (from + to) / 2, z), new(half * 2, to - from, 0.9f), white, 0.15f);
            far.Box(new(0, (from + to) / 2, z), new(half * 2, to - from, 0.9f), white);
        }
        // The pillars leave an opening 1.5 wide, in which the bell, 1.1 across, hangs free. The
        // far mesh closes it with one solid block.
        foreach (var side in new[] { -1, 1 }) near.Box(new(side * 1.05f, 10.8f, z), new(0.6f, 2.4f, 0.9f), white, 0.08f);
        near.Box(new(0, 12.2f, z), new(2.9f, 0.6f, 1), white, 0.12f);
        near.Cylinder(new(0, 10.4f, z), new(0, 11.4f, z), 0.55f, 0.2f, 8, gold);
        near.Box(new(0, 13.3f, z), new(0.14f, 1.7f, 0.14f), Rgba.Hex("6B4A33"));
        near.Box(new(0, 13.6f, z), new(0.9f, 0.14f, 0.14f), Rgba.Hex("6B4A33"));
        far.Box(new(0, 11, z), new(2.6f, 3, 0.9f), white);
        // The stepped front is 0.9 thick around z, which puts its face at size.Y / 2 + 0.05. Door
        // and arched window hang from that plane, not from the nave's own front.
        var front = new Wall(new(size.X / 2, 0, size.Y / 2 + 0.05f), -Vector3.UnitX, size.X);
        Arched(near, front, size.X / 2, 5.9f, 1.4f, 1.8f);
        Joinery.Door(near, front, size.X / 2, 2, 3.2f, Rgba.Hex("6B4A33"), 0.05f);
    }
}
