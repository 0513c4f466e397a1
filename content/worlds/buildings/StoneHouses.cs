/*
 * Builds town houses, farms, a church, a mill and a wayside cross, in detail into near and as
 * coarse masses into far. Shell supplies the walls and gabled roofs; where a building is a plain
 * box, a Shell of pitch 0 is made only for its four Wall faces. Manor reuses StoneHouse, and
 * helpers such as Quoins, Stacks, Shop and MansardRoof add the parts. Shifts and turns made with
 * At hold until their using ends, so the coordinates inside are local to it. Surfaces are switched
 * with Part, and whoever selects glass or leaves has to see that Solid comes back.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Houses of pale stone under steep slate.</summary>
internal sealed partial class BuildingShapes
{
    private static readonly Rgba cutStone = Rgba.Hex("E3D9C4"), lead = Rgba.Hex("8A8F94"), iron = Rgba.Hex("3C4146");
    private static readonly Rgba[]
        paleShutters = [Rgba.Hex("7F9DB0"), Rgba.Hex("8FA79A"), Rgba.Hex("A9B4B8"), Rgba.Hex("5F7F95"), Rgba.Hex("9A5F58")],
        shopPaints = [Rgba.Hex("2F4A66"), Rgba.Hex("35543F"), Rgba.Hex("6B2F33"), Rgba.Hex("3C3F44"), Rgba.Hex("A8752F")];

    /// <summary>A town house whose roof is a floor of its own.</summary>
    private void Mansard(MeshBuilder near, MeshBuilder far, Vector2 size, int seed, int floors, bool shop)
    {
        var (wall, slate1, paint) = (Pick(colors.Plaster, seed, 1), Pick(colors.Tiles, seed, 2), Pick(paleShutters, seed, 3));
        var eaves = floors * 2.75f + 0.5f;
        // It is never built: only its faces are used, to place things along the walls.
        var shell = new Shell(size.X, size.Y, eaves, 0);
        // Far starts at the ground, while the near box below reaches 1.6 under it and ends at the
        // same eaves.
        far.Box(new(0, eaves / 2, 0), new(size.X, eaves, size.Y), wall);
        MansardRoof(far, size, eaves, slate1);
        near.Part((int)Surface.Solid);
        near.Box(new(0, eaves / 2 - 0.8f, 0), new(size.X, eaves + 1.6f, size.Y), wall);
        near.Box(new(0, 0.1f, 0), new(size.X + 0.14f, 1.2f, size.Y + 0.14f), stone);
        // The cornice ends at eaves + 0.2, exactly where MansardRoof begins, and reaches 0.05
        // further out than the roof's lower edge.
        near.Box(new(0, eaves + 0.05f, 0), new(size.X + 0.7f, 0.3f, size.Y + 0.7f), cutStone);
        Quoins(near, size, eaves);
        MansardRoof(near, size, eaves, slate1);
        // One column of windows for each 2.9 of width, rounded down, but at least three: a width
        // of 12 gives 4.
        var columns = Math.Max(3, (int)(size.X / 2.9f));
        foreach (var side in new[] { shell.Front, shell.Back, shell.LeftSide, shell.RightSide })
        {
            // Front makes a new Wall at each read, so this relies on Wall being compared by value.
            var street = side == shell.Front;
            // The width passes through Shell unchanged, so exact equality works. On a square house
            // all four sides match and get the front's count.
            var count = side.Width == size.X ? columns : 3;
            // Flat: from afar the underside of a ledge would be a line of dots.
            for (var floor = 1; floor < floors; floor++) side.Panel(near, 0, floor * 2.75f + 0.27f, side.Width, 0.16f, 0.03f, cutStone);
            if (street && shop) Shop(near, side, seed);
            // The shop takes the place of the ground floor, so windows start one floor up on that
            // side.
            for (var floor = street && shop ? 1 : 0; floor < floors; floor++)
                for (var i = 0; i < count; i++)
                {
                    // The middle of the i-th of count equal strips: for a width of 12 and 4
                    // columns, 1.5, 4.5, 7.5 and 10.5.
                    var x = side.Width * (i + 0.5f) / count;
                    // The door replaces the window of the middle column; with an even count that
                    // is the one past the middle, such as index 2 of 4.
                    if (street && floor == 0 && i == count / 2) { Joinery.Door(near, side, x, 1.3f, 2.3f, paint * 0.7f, 0.2f); continue; }
                    Joinery.Window(near, side, x, floor * 2.75f + 0.8f, 0.9f, 1.65f, floor == 0 ? null : paint);
                    // What follows is a small balcony, for the street side above the ground floor
                    // alone.
                    if (!street || floor == 0) continue;
                    side.Block(near, x - 0.75f, floor * 2.75f + 0.68f, 1.5f, 0.08f, 0, 0.42f, cutStone);
                    side.Panel(near, x - 0.72f, floor * 2.75f + 1.28f, 1.44f, 0.05f, 0.4f, iron);
                    // Seven bars span -0.7 to 0.71 around x, just inside the rail's 0.72 at either
                    // end, and they overlap both the ledge and the rail.
                    for (var bar = 0; bar < 7; bar++) side.Panel(near, x - 0.7f + bar * 0.23f, floor * 2.75f + 0.75f, 0.03f, 0.55f, 0.4f, iron);
                }
        }
        // One dormer fewer than columns, each between two windows: with 4 columns on 12 they stand
        // at -3, 0 and 3. The turn is the outer scope, so the shift inside it is turned too and
        // the second pass lands on the back.
        foreach (var (turn, reach, width) in new[] { (0f, size.Y / 2, size.X), (180f, size.Y / 2, size.X) })
            for (var i = 0; i < columns - 1; i++)
                using (near.At(Vector3.Zero, turn))
                using (near.At(new Vector3((i - (columns - 2) / 2f) * width / columns, eaves + 0.3f, reach - 1.05f)))
                {
                    var dormer = new Shell(1.3f, 1.5f, 1.75f, 0.55f) { Overhang = 0.15f, Thickness = 0.1f, Walls = cutStone, Roof = slate1, Base = cutStone, BaseHeight = 0 };
                    dormer.Build(near);
                    Joinery.Window(near, dormer.Front, 0.65f, 0.35f, 0.75f, 1.2f);
                }
        // The stacks end at eaves + 4.6 before their pots, 0.6 above the flat top of the roof.
        foreach (var side in new[] { -1, 1 }) Stacks(near, new(side * (size.X / 2 - 0.5f), eaves + 1.2f, -size.Y * 0.12f), 3.4f);
    }

    /// <summary>
    /// Three rings of four corners, joined by a steep lower slope and a flatter upper one, then
    /// closed by a flat top. It draws into whichever part is selected.
    /// </summary>
    private static void MansardRoof(MeshBuilder b, Vector2 size, float eaves, Rgba slate1)
    {
        // The top ring leaves 0.25 on either side of the middle along the shorter axis. For 12 by
        // 10 its half sizes are 1.25 and 0.25, so a narrow flat strip remains.
        Vector3[] low = Ring(0.3f, eaves + 0.2f), middle = Ring(-1.1f, eaves + 3), high = Ring(-MathF.Min(size.X, size.Y) / 2 + 0.25f, eaves + 4);
        for (var i = 0; i < 4; i++)
        {
            // The last side runs from corner 3 back to corner 0.
            var j = (i + 1) % 4;
            // Because the ring is centred on the origin, adding two neighbouring corners cancels
            // the part along their edge and leaves the outward direction: corners 0 and 1 give
            // (-2x, 0, 0).
            var out1 = (low[i] + low[j]) with { Y = 0 };
            b.Quad(low[i], low[j], middle[j], middle[i], slate1, Vector3.Normalize(out1) + Vector3.UnitY * 0.4f);
            b.Quad(middle[i], middle[j], high[j], high[i], slate1 * 1.1f, Vector3.Normalize(out1) * 0.3f + Vector3.UnitY);
        }
        b.Quad(high[0], high[1], high[2], high[3], lead, Vector3.UnitY);

        Vector3[] Ring(float beyond, float y)
        {
            // A positive beyond reaches past the walls, a negative one draws the ring in. The
            // corner order has to stay the same in all rings, since they are joined index by
            // index.
            var (x, z) = (size.X / 2 + beyond, size.Y / 2 + beyond);
            return [new(-x, y, -z), new(-x, y, z), new(x, y, z), new(x, y, -z)];
        }
    }

    /// <summary>Larger stones at the corners, long and short in turn.</summary>
    private static void Quoins(MeshBuilder b, Vector2 size, float height)
    {
        // Stopping 0.3 short of height keeps the uppermost stone, 0.25 above its middle, below the
        // eaves.
        for (var y = 0.8f; y < height - 0.3f; y += 0.62f)
        {
            // Rows alternate because y / 0.62 grows by one each time: 1.29, 2.29, 3.29, so short,
            // long, short along x. The offsets go with the sizes, 0.3 - 0.26 and 0.19 - 0.15, so
            // both kinds stand 0.04 out on both faces; change them together.
            var longer = (int)(y / 0.62f) % 2 == 0;
            foreach (var (x, z) in new[] { (-1, -1), (-1, 1), (1, -1), (1, 1) })
                b.Box(new(x * (size.X / 2 - (longer ? 0.26f : 0.15f)), y, z * (size.Y / 2 - (longer ? 0.15f : 0.26f))), new(longer ? 0.6f : 0.38f, 0.5f, longer ? 0.38f : 0.6f), cutStone);
        }
    }

    private static void Stacks(MeshBuilder b, Vector3 foot, float height)
    {
        b.Part((int)Surface.Solid);
        b.Box(foot + new Vector3(0, height / 2, 0), new(0.7f, height, 1.5f), Rgba.Hex("B39B82"));
        b.Box(foot + new Vector3(0, height, 0), new(0.85f, 0.18f, 1.65f), cutStone);
        // The pots start at the middle of the capping slab, which hides their lower ends.
        for (var i = -1; i <= 1; i++) b.Cylinder(foot + new Vector3(0, height, i * 0.45f), foot + new Vector3(0, height + 0.5f, i * 0.45f), 0.14f, 0.11f, 6, Rgba.Hex("B0603E"));
    }

    /// <summary>
    /// Covers the ground floor of one wall: painted front, sign board, two panes, a door and an
    /// awning.
    /// </summary>
    private static void Shop(MeshBuilder b, Wall wall, int seed)
    {
        var paint = Pick(shopPaints, seed, 4);
        b.Part((int)Surface.Solid);
        wall.Block(b, 0.25f, 0, wall.Width - 0.5f, 2.95f, 0, 0.12f, paint);
        wall.Block(b, 0.15f, 2.6f, wall.Width - 0.3f, 0.55f, 0.1f, 0.26f, paint * 1.2f);
        // The gilded strip lies at 0.28, just before the sign board's face at 0.26.
        wall.Panel(b, wall.Width * 0.3f, 2.76f, wall.Width * 0.4f, 0.2f, 0.28f, gold);
        // The painted front is 0.12 thick. Moving the wall out by 0.1 brings the door frame,
        // offset 0.04, to 0.14 and the panes to 0.16, so they are not buried in it.
        var front = wall with { Corner = wall.At(0, 0, 0.1f) };
        b.Part((int)Surface.Window);
        front.Panel(b, 0.7f, 0.6f, wall.Width * 0.34f, 1.8f, 0.06f, Joinery.Glass with { A = 0.9f });
        // On a wall 10 wide the panes cover 0.7 to 4.1 and 5.8 to 9.4, and the door with its frame
        // fits between, from 4.33 to 5.67.
        front.Panel(b, wall.Width * 0.58f, 0.6f, wall.Width * 0.36f, 1.8f, 0.06f, Joinery.Glass with { A = 0.9f });
        // Door also selects Solid again after the panes, and the awning below depends on that.
        Joinery.Door(b, front, wall.Width * 0.5f, 1.1f, 2.2f, paint * 0.75f, 0.1f);
        var cloth = Pick(awnings, seed, 5);
        // An odd number, so that both outer stripes have the cloth's colour.
        const int stripes = 9;
        var width = (wall.Width - 1) / stripes;
        for (var i = 0; i < stripes; i++)
            b.Quad(wall.At(0.5f + i * width, 2.65f, 0.25f), wall.At(0.5f + (i + 1) * width, 2.65f, 0.25f), wall.At(0.5f + (i + 1) * width, 2.2f, 1.3f), wall.At(0.5f + i * width, 2.2f, 1.3f), i % 2 == 0 ? cloth : Rgba.Hex("EFE8DA"), wall.Out + Vector3.UnitY * 2);
    }

    /// <summary>Low and long, a chimney on each gable.</summary>
    private void StoneHouse(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        // Chance picks the tall version, with eaves at 5.6 and two floors, or the low one with
        // eaves at 3.1 and one floor. The two have to change together.
        var (high, paint) = (Noise.Chance(seed, 5, 71) < 0.4f, Pick(paleShutters, seed, 3));
        // Shell's ridge runs along z, but this house is long in x. So width and length are swapped
        // here and for Quoins, and the quarter turn below brings them back to the plot.
        var shell = new Shell(size.Y, size.X, high ? 5.6f : 3.1f, 1.1f) { Overhang = 0.25f, Walls = Pick(colors.Plaster, seed, 1), Roof = Pick(colors.Tiles, seed, 2), Base = stone, BaseHeight = 0.4f };
        using (near.At(Vector3.Zero, 90))
        using (far.At(Vector3.Zero, 90))
        {
            shell.Build(near);
            shell.BuildFar(far);
            Quoins(near, new(size.Y, size.X), shell.Eaves);
            var floors = high ? 2 : 1;
            Row(near, shell.LeftSide, 0, floors, 4, paint, seed, door: true);
            Row(near, shell.RightSide, 0, floors, 3, paint, -1, door: false);
            foreach (var gable in new[] { shell.Front, shell.Back }) Joinery.Window(near, gable, gable.Width / 2, shell.Eaves + 0.6f, 0.8f, 1.1f, paint);
            Dormers(near, shell, 2);
            // Inside the turn z runs along the ridge, so these stand 0.5 in from the gables. They
            // begin 0.4 under the ridge and end 0.8 above it.
            foreach (var side in new[] { -1, 1 }) Joinery.Chimney(near, new(0, shell.Ridge - 0.4f, side * (size.X / 2 - 0.5f)), 1.2f);
            if (Noise.Chance(seed, 6, 71) < 0.45f) Ivy(near, shell.LeftSide, shell.Eaves, seed);
        }
    }

    private static void Ivy(MeshBuilder b, Wall wall, float height, int seed)
    {
        // Broad at its foot, thin towards the eaves.
        for (var i = 0; i < 9; i++)
        {
            // Runs from 0 to 8/9. With eaves at 3.1 the last clump is set at about 2.7, still
            // under the roof, and the spread along the wall falls from 1.9 to about 0.74.
            var up = i / 9f;
            PlantShapes.Ivy(b.Part((int)Surface.Leaves), wall, 0.7f + (1.9f - 1.3f * up) * Noise.Chance(seed, i, 75), height * 0.88f * up + 0.3f, 0.9f - 0.4f * up, seed + i);
        }
        // Ends the leaves, so that later geometry is solid again.
        b.Part((int)Surface.Solid);
    }

    /// <summary>A farm of those who once were lords: its round tower holds the pigeons.</summary>
    private void Manor(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        const float radius = 2.9f;
        // The house gives up 4.6 of the plot for the tower and moves by half of that. On a plot 20
        // wide it covers -5.4 to 10 and the tower -10 to -4.2, so they overlap by 1.2 and leave no
        // gap.
        var length = size.X - 4.6f;
        using (near.At(new Vector3(2.3f, 0, 0)))
        using (far.At(new Vector3(2.3f, 0, 0))) StoneHouse(near, far, new(length, size.Y - 2.5f), seed);
        // These are the same picks StoneHouse makes for its walls and roof, so tower and house
        // match.
        var (wall, roof) = (Pick(colors.Plaster, seed, 1), Pick(colors.Tiles, seed, 2));
        var at = new Vector3(-size.X / 2 + radius, 0, 1.2f);
        near.Part((int)Surface.Solid);
        near.Cylinder(at - Vector3.UnitY, at + Vector3.UnitY * 8.6f, radius, radius * 0.97f, 14, wall, caps: false);
        near.Cylinder(at + Vector3.UnitY * 8.4f, at + Vector3.UnitY * 8.8f, radius + 0.2f, radius + 0.2f, 14, cutStone);
        near.Cylinder(at + Vector3.UnitY * 8.7f, at + Vector3.UnitY * 14, radius + 0.4f, 0, 14, roof, caps: false);
        far.Cylinder(at, at + Vector3.UnitY * 8.6f, radius, radius, 6, wall, caps: false);
        far.Cylinder(at + Vector3.UnitY * 8.6f, at + Vector3.UnitY * 14, radius + 0.4f, 0, 6, roof, caps: false);
        // A flat wall touching the front of the curve, set 0.05 inside the radius; 0.6 along it is
        // the tower's middle.
        foreach (var y in new[] { 2.4f, 5.6f }) Joinery.Window(near, new Wall(at + new Vector3(0.6f, 0, radius - 0.05f), -Vector3.UnitX, 1.2f), 0.6f, y, 0.7f, 1.2f);
    }

    private void StoneBarn(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var wood = Pick(colors.Timber, seed, 3);
        var shell = new Shell(size.X, size.Y, 4.4f, 0.95f) { Overhang = 0.3f, Walls = Pick(colors.Plaster, seed, 1) * 0.95f, Roof = Pick(colors.Tiles, seed, 2), Base = stone, BaseHeight = 0.3f };
        shell.Build(near);
        shell.BuildFar(far);
        Quoins(near, size, shell.Eaves);
        foreach (var gable in new[] { shell.Front, shell.Back })
        {
            // Stone surround, leaves and the dark gap between them step outwards from 0.04 to
            // 0.09. The hatch above starts at 5.2, in the gable over the eaves.
            gable.Panel(near, size.X / 2 - 2.1f, 0, 4.2f, 4.1f, 0.04f, cutStone);
            gable.Panel(near, size.X / 2 - 1.8f, 0.05f, 3.6f, 3.75f, 0.07f, wood);
            gable.Panel(near, size.X / 2 - 0.05f, 0.05f, 0.1f, 3.75f, 0.09f, wood * 0.6f);
            gable.Panel(near, size.X / 2 - 0.6f, 5.2f, 1.2f, 1.3f, 0.05f, wood * 0.7f);
        }
        foreach (var side in new[] { shell.LeftSide, shell.RightSide })
            for (var i = 0; i < 4; i++) side.Panel(near, side.Width * (i + 0.5f) / 4 - 0.15f, 2, 0.3f, 1.1f, 0.04f, iron);
    }

    /// <summary>A church with a tower of many openings, and a spire of stone over all roofs.</summary>
    private void StoneChurch(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var (wall, roof) = (Pick(colors.Plaster, seed, 1), Pick(colors.Tiles, seed, 2));
        const float tower = 5.8f, top = 17.5f, spire = 15;
        var nave = new Shell(size.X - 1.6f, size.Y - tower, 7.6f, 1.25f) { Overhang = 0.25f, Walls = wall, Roof = roof, Base = stone };
        // Nave and tower share the plot's length. With size.Y = 30 the nave runs from -15 to 9.2
        // and the tower from 9.2 to 15, so their walls meet exactly.
        var back = new Vector3(0, 0, -tower / 2);
        using (near.At(back))
        using (far.At(back))
        {
            nave.Build(near);
            nave.BuildFar(far);
            foreach (var side in new[] { nave.LeftSide, nave.RightSide })
                for (var i = 0; i < 4; i++)
                {
                    Arched(near, side, side.Width * (0.14f + 0.24f * i), 2.4f, 1, 3.8f);
                    // Buttresses and windows both step by 0.24 of the wall but start 0.12 apart,
                    // which puts each buttress halfway between windows.
                    side.Block(near, side.Width * (0.02f + 0.24f * i) - 0.3f, -0.5f, 0.7f, 6, 0, 0.8f, cutStone);
                }
        }
        var middle = new Vector3(0, 0, size.Y / 2 - tower / 2);
        using (near.At(middle))
        using (far.At(middle))
        {
            near.Part((int)Surface.Solid);
            near.Box(new(0, top / 2 - 0.8f, 0), new(tower, top + 1.6f, tower), wall);
            far.Box(new(0, top / 2, 0), new(tower, top, tower), wall);
            foreach (var y in new[] { 5.6f, 10.4f, top }) near.Box(new(0, y, 0), new(tower + 0.4f, 0.35f, tower + 0.4f), cutStone);
            foreach (var (x, z) in new[] { (-1, -1), (-1, 1), (1, -1), (1, 1) })
            {
                // The corner piers end at 10, below the ledge at 10.4.
                near.Box(new(x * tower / 2, 4.5f, z * tower / 2), new(1.1f, 11, 1.1f), cutStone * 0.97f);
                near.Cylinder(new(x * (tower / 2 - 0.4f), top, z * (tower / 2 - 0.4f)), new(x * (tower / 2 - 0.4f), top + 3.4f, z * (tower / 2 - 0.4f)), 0.45f, 0, 4, cutStone, caps: false);
            }
            // Only the four faces are needed, for the openings, the clock and the door.
            var shell = new Shell(tower, tower, top, 0);
            foreach (var side in new[] { shell.Front, shell.Back, shell.LeftSide, shell.RightSide })
            {
                Arched(near, side, tower / 2 - 0.95f, 11.6f, 1.1f, 4.2f);
                Arched(near, side, tower / 2 + 0.95f, 11.6f, 1.1f, 4.2f);
            }
            Clock(near, shell.Front, tower / 2, 8.3f, 1.1f);
            Joinery.Door(near, shell.Front, tower / 2, 2, 3.2f, Rgba.Hex("6B4A33"));
            near.Cylinder(new(0, top, 0), new(0, top + spire, 0), tower * 0.47f, 0, 8, roof * 1.05f, caps: false);
            far.Cylinder(new(0, top, 0), new(0, top + spire, 0), tower * 0.47f, 0, 5, roof, caps: false);
            // Set 0.2 below the tip, so that the foot of the cross is held by the spire.
            Cross(near, new(0, top + spire - 0.2f, 0));
        }
    }

    /// <summary>A round mill with its sails to the wind from the sea.</summary>
    private void Windmill(MeshBuilder near, MeshBuilder far, int seed)
    {
        Rgba wall = Pick(colors.Plaster, seed, 1) * 1.05f, wood = Rgba.Hex("7A5B3E"), cloth = Rgba.Hex("E9E0CC");
        near.Cylinder(new(0, -1, 0), new(0, 7.6f, 0), 3, 2.3f, 14, wall, caps: false);
        near.Cylinder(new(0, 7.5f, 0), new(0, 7.8f, 0), 2.6f, 2.6f, 14, wood);
        near.Cylinder(new(0, 7.7f, 0), new(0, 10.6f, 0), 2.6f, 0, 14, Pick(colors.Tiles, seed, 2), caps: false);
        far.Cylinder(new(0, -1, 0), new(0, 7.6f, 0), 3, 2.3f, 6, wall, caps: false);
        far.Cylinder(new(0, 7.6f, 0), new(0, 10.6f, 0), 2.7f, 0, 6, Pick(colors.Tiles, seed, 2), caps: false);
        Joinery.Door(near, new Wall(new(0.7f, 0, 2.98f), -Vector3.UnitX, 1.4f), 0.7f, 1.1f, 2.1f, Pick(paleShutters, seed, 3));
        // At z = 3.1 the sails turn in a plane before the tower, whose radius is nowhere more than
        // 3. Their arms are 6.2 long, so the tips stay 2.4 above the ground.
        var hub = new Vector3(0, 8.6f, 3.1f);
        near.Cylinder(new(0, 8.4f, 0), hub, 0.22f, 0.18f, 6, wood);
        for (var sail = 0; sail < 4; sail++)
        {
            // The seed turns the whole cross: 70 gives 25 + 10 = 35 degrees for the first sail and
            // 90 more for each next one.
            var angle = (sail * 90 + 25 + seed % 60) * (MathF.PI / 180);
            // The two directions are at right angles, since sin * cos - cos * sin = 0: one runs
            // along the arm, the other across the cloth.
            Vector3 out1 = new(MathF.Sin(angle), MathF.Cos(angle), 0), side = new(MathF.Cos(angle), -MathF.Sin(angle), 0);
            near.Cylinder(hub, hub + out1 * 6.2f, 0.09f, 0.06f, 4, wood, caps: false);
            for (var rung = 1.4f; rung < 6.2f; rung += 0.8f) near.Cylinder(hub + out1 * rung, hub + out1 * rung + side * 1.3f, 0.04f, 0.04f, 3, wood, caps: false);
            // One quad for each face, so the cloth shows from both sides, with the back darker.
            // Far has the front alone.
            foreach (var face in new[] { -1, 1 }) near.Quad(hub + out1 * 1.4f + side * 0.1f, hub + out1 * 6 + side * 0.1f, hub + out1 * 6 + side * 1.25f, hub + out1 * 1.4f + side * 1.25f, cloth * (face > 0 ? 1 : 0.85f), new(0, 0, face));
            far.Quad(hub + out1 * 1.4f, hub + out1 * 6, hub + out1 * 6 + side * 1.2f, hub + out1 * 1.4f + side * 1.2f, cloth, Vector3.UnitZ);
        }
    }

    /// <summary>A cross of stone where ways part.</summary>
    private void Calvary(MeshBuilder near, MeshBuilder far)
    {
        // Steps rise by 0.28 but are 0.3 high, so each sinks 0.02 into the one below. The top is
        // at 0.86, and the shaft starts inside it at 0.8.
        for (var step = 0; step < 3; step++) near.Box(new(0, 0.15f + step * 0.28f, 0), new(2.4f - step * 0.6f, 0.3f, 2.4f - step * 0.6f), stone * (1 + 0.05f * step));
        near.Cylinder(new(0, 0.8f, 0), new(0, 4.4f, 0), 0.2f, 0.15f, 8, cutStone);
        near.Box(new(0, 3.6f, 0), new(1.5f, 0.24f, 0.24f), cutStone);
        far.Box(new(0, 2.2f, 0), new(0.5f, 4.4f, 0.5f), cutStone);
    }
}
