/*
 * Draws a building by its kind into two meshes, a detailed near one and a coarse far one. Draw
 * moves both builders to the building's place and heading, and DrawHere picks the size and the
 * method for the kind. Many of these methods make a Shell for walls and roof, then add windows,
 * doors and trim through Joinery and the helpers at the end. Choices of colour and form come from
 * the seed with a salt, so a building looks the same each time it is drawn. The builders' current
 * part is shared state: after windows it must be set back to Solid.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Draws houses, no two quite alike, in the colours of their country.</summary>
internal sealed partial class BuildingShapes(HousePalette colors)
{
    private const int Vertices = 5000;

    /// <summary>
    /// Pick takes the hash modulo the length, so adding or removing a colour repaints houses that
    /// already stand.
    /// </summary>
    private static readonly Rgba[]
        shutters = [Rgba.Hex("4C6B45"), Rgba.Hex("8C3B32"), Rgba.Hex("3F5C74"), Rgba.Hex("6B5236")],
        awnings = [Rgba.Hex("B3493A"), Rgba.Hex("3F6E63"), Rgba.Hex("C98A2E"), Rgba.Hex("4A5F86")];
    private static readonly Rgba stone = Rgba.Hex("A39B8D"), slate = Rgba.Hex("5C5F63"), copper = Rgba.Hex("5E8C7A"), gold = Rgba.Hex("D9B04A");

    public void Draw(Group group, Building building)
    {
        var (near, far) = (group.Near(Surface.Solid, Vertices), group.Far(Surface.Solid, 160));
        // Both builders are moved alike and put back when the scopes end, so the shapes can be
        // drawn around zero. Turns made inside a shape add to this one.
        using (near.At(building.Place, building.Heading))
        using (far.At(building.Place, building.Heading)) DrawHere(near, far, building.Kind, building.Seed);
    }

    /// <summary>Around the builders' own place, the front towards +z.</summary>
    public void DrawHere(MeshBuilder near, MeshBuilder far, BuildingKind kind, int seed)
    {
        var size = Building.SizeOf(kind, seed);
        // The part decides which surface the next faces get. It is set here so that a shape can
        // start drawing at once, whatever was drawn before.
        near.Part((int)Surface.Solid);
        far.Part((int)Surface.Solid);
        switch (kind)
        {
            case BuildingKind.Chalet: Chalet(near, far, size, seed); break;
            case BuildingKind.Cottage: Cottage(near, far, size, seed); break;
            case BuildingKind.TownHouse: TownHouse(near, far, size, seed, shop: false); break;
            case BuildingKind.Shop: TownHouse(near, far, size, seed, shop: true); break;
            case BuildingKind.Inn or BuildingKind.Hotel: Inn(near, far, size, seed); break;
            case BuildingKind.Barn: Barn(near, far, size, seed); break;
            case BuildingKind.Farm: Farm(near, far, size, seed); break;
            case BuildingKind.Church: Church(near, far, size, seed); break;
            case BuildingKind.Chapel: Chapel(near, far, size, seed); break;
            case BuildingKind.BusShelter: BusShelter(near, far, size, seed); break;
            case BuildingKind.Adobe: Adobe(near, far, size, seed); break;
            case BuildingKind.StoreFront: StoreFront(near, far, size, seed); break;
            case BuildingKind.Ranch: Ranch(near, far, size, seed); break;
            case BuildingKind.WaterTower: WaterTower(near, far, seed); break;
            // The number passed is 2 for an even seed and 3 for an odd one; the grand hotel gets 3
            // whatever its seed.
            case BuildingKind.Mansard: Mansard(near, far, size, seed, 2 + seed % 2, shop: false); break;
            case BuildingKind.MansardShop: Mansard(near, far, size, seed, 2 + seed % 2, shop: true); break;
            case BuildingKind.GrandHotel: Mansard(near, far, size, seed, 3, shop: false); break;
            case BuildingKind.StoneHouse: StoneHouse(near, far, size, seed); break;
            case BuildingKind.Manor: Manor(near, far, size, seed); break;
            case BuildingKind.StoneBarn: StoneBarn(near, far, size, seed); break;
            case BuildingKind.StoneChurch: StoneChurch(near, far, size, seed); break;
            case BuildingKind.Windmill: Windmill(near, far, seed); break;
            case BuildingKind.Calvary: Calvary(near, far); break;
            case BuildingKind.Warehouse: Warehouse(near, far, size, seed); break;
            case BuildingKind.Containers: Containers(near, far, seed); break;
            case BuildingKind.HarbourCrane: HarbourCrane(near, far, seed); break;
            case BuildingKind.Lighthouse: Lighthouse(near, far); break;
            case BuildingKind.Billboard: Billboard(near, far, seed); break;
            case BuildingKind.WindPump: WindPump(near, far); break;
            case BuildingKind.Diner: Diner(near, far, size); break;
            case BuildingKind.Motel: Motel(near, far, size, seed); break;
            case BuildingKind.Mission: Mission(near, far, size, seed); break;
            default: Shed(near, far, size, seed); break;
        }
    }

    /// <summary>
    /// The salt sets one choice of a house apart from another, such as walls from roof. A hash of
    /// 10 with four colours gives index 2; an empty palette would divide by zero. The second draw
    /// shifts the brightness a little around 1, so that equal picks still differ.
    /// </summary>
    private static Rgba Pick(Rgba[] from, int seed, int salt) => from[(int)(Noise.Hash(seed, salt, 71) % (uint)from.Length)] * (0.95f + 0.1f * Noise.Chance(seed, salt, 72));

    /// <summary>Plaster below, dark timber above, a wide flat roof and flowers on the balcony.</summary>
    private void Chalet(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var wood = Pick(colors.Timber, seed, 1);
        // The front is a gable here: the width goes across the street side and the ridge runs from
        // front to back.
        var shell = new Shell(size.X, size.Y, 5.4f, 0.44f) { Overhang = 1.3f, Walls = wood, Roof = Pick(colors.Tiles, seed, 2), Base = stone, BaseHeight = 0.4f };
        shell.Build(near);
        shell.BuildFar(far);
        var white = Pick(colors.Plaster, seed, 3);
        // The plaster starts at the top of the base, 0.4, and ends at 2.8, below the balcony at 3.
        // It stands 0.05 out and reaches 0.05 past both ends, so that the panels of two walls meet
        // at the corner.
        foreach (var wall in new[] { shell.Front, shell.Back, shell.LeftSide, shell.RightSide }) wall.Panel(near, -0.05f, 0.4f, wall.Width + 0.1f, 2.4f, 0.05f, white);

        var paint = Pick(shutters, seed, 4);
        // The wall's corner is moved out by the 0.05 of the plaster; otherwise the door and the
        // lower windows would sit behind it.
        Joinery.Door(near, shell.Front with { Corner = shell.Front.At(0, 0, 0.05f) }, size.X * 0.5f, 1.1f, 2.1f, paint, 0.4f);
        foreach (var x in new[] { 0.2f, 0.8f }) Joinery.Window(near, shell.Front with { Corner = shell.Front.At(0, 0, 0.05f) }, size.X * x, 1.3f, 1.1f, 1.1f, paint);
        Joinery.Balcony(near, shell.Front, size.X / 2, 3, size.X * 0.92f, 1.2f, wood * 1.15f);
        foreach (var x in new[] { 0.2f, 0.42f, 0.62f, 0.82f }) Joinery.Window(near, shell.Front, size.X * x, 3.5f, 0.9f, 1.2f);
        Joinery.Window(near, shell.Front, size.X / 2, 5.9f, 0.9f, 0.8f);
        // Joinery may leave another part set, so the solid one is chosen again before the flower
        // boxes.
        near.Part((int)Surface.Solid);
        // The boxes run from 1.2 to 1.42 out from the wall, just outside the balcony's depth of
        // 1.2. They start at 0.12, 0.42 and 0.72 of the front.
        for (var i = 0; i < 3; i++) shell.Front.Block(near, size.X * (0.12f + 0.3f * i), 3.78f, size.X * 0.18f, 0.2f, 1.2f, 1.42f, Rgba.Hex("C2413A"));
        foreach (var side in new[] { shell.LeftSide, shell.RightSide })
            for (var i = 0; i < 3; i++) Joinery.Window(near, side, size.Y * (0.2f + 0.3f * i), 3.4f, 0.9f, 1.1f, paint);
        Joinery.Chimney(near, shell.OnRoof(size.X * 0.2f, -size.Y * 0.2f), 1.2f);
    }

    /// <summary>A plain house whose ridge follows the street.</summary>
    private void Cottage(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        // Depth and front are swapped because the shell is turned by 90 degrees below. The eaves
        // are at 5.3 or 3.2, and that choice also settles the number of floors.
        var shell = new Shell(size.Y, size.X, Noise.Chance(seed, 5, 71) < 0.5f ? 5.3f : 3.2f, 0.85f) { Walls = Pick(colors.Plaster, seed, 1), Roof = Pick(colors.Tiles, seed, 2) };
        using (near.At(Vector3.Zero, 90))
        using (far.At(Vector3.Zero, 90))
        {
            shell.Build(near);
            shell.BuildFar(far);
            var paint = Pick(shutters, seed, 3);
            // 4 lies between the two possible eaves. Upper windows in Row reach from 3.75 to 5.05,
            // which fits under 5.3 but not under 3.2.
            var floors = shell.Eaves > 4 ? 2 : 1;
            // Turned by a quarter, the left side looks to the street.
            Row(near, shell.LeftSide, 0, floors, 4, paint, seed, door: true);
            // Another seed gives this side a pattern of its own in the draw that Row makes for
            // upper windows.
            Row(near, shell.RightSide, 0, floors, 4, paint, seed + 1, door: false);
            foreach (var gable in new[] { shell.Front, shell.Back })
            {
                Row(near, gable, 0, floors, 2, paint, seed + 2, door: false);
                Joinery.Window(near, gable, gable.Width / 2, shell.Eaves + 0.5f, 0.9f, 1.1f);
            }
            Joinery.Chimney(near, shell.OnRoof(0.6f, size.X * 0.22f), 0.9f);
            if (Noise.Chance(seed, 6, 71) < 0.5f) Dormers(near, shell, 2);
        }
    }

    private void TownHouse(MeshBuilder near, MeshBuilder far, Vector2 size, int seed, bool shop)
    {
        var gableToStreet = Noise.Chance(seed, 7, 71) < 0.55f;
        // The footprint stays the same either way. With a size of 12 by 11.5 and the ridge along
        // the street, the shell is 11.5 wide and 12 long, and the turn by 90 degrees lays its
        // length along the front.
        var (across, along) = gableToStreet ? (size.X, size.Y) : (size.Y, size.X);
        var shell = new Shell(across, along, 8.2f + Noise.Chance(seed, 8, 71), 0.95f) { Overhang = 0.45f, Walls = Pick(colors.Plaster, seed, 1), Roof = Pick(colors.Tiles, seed, 2) };
        var paint = Pick(shutters, seed, 3);
        var turn = gableToStreet ? 0 : 90;
        using (near.At(Vector3.Zero, turn))
        using (far.At(Vector3.Zero, turn))
        {
            shell.Build(near);
            shell.BuildFar(far);
            // After a quarter turn the left side faces the street, as on the cottage. Either way
            // this wall is size.X wide.
            var street = gableToStreet ? shell.Front : shell.LeftSide;
            if (shop) ShopFront(near, street, Pick(awnings, seed, 4));
            // A shop leaves out level 0, where ShopFront has already put its panes and door.
            Row(near, street, shop ? 1 : 0, 3, 3, paint, seed, door: !shop);
            // The seed of -1 switches off the draw for upper windows in Row on the walls away from
            // the street.
            foreach (var wall in new[] { shell.Front, shell.Back, shell.LeftSide, shell.RightSide })
                if (wall != street) Row(near, wall, 0, 3, 3, paint, -1, door: false);
            foreach (var gable in new[] { shell.Front, shell.Back })
                for (var i = 0; i < 2; i++) Joinery.Window(near, gable, gable.Width * (0.38f + 0.24f * i), shell.Eaves + 0.7f, 0.8f, 1.2f, gable == street ? paint : null);
            // A painted band under the first floor, as the old towns like it.
            near.Part((int)Surface.Solid);
            // The band lies from 3.1 to 3.28, above the awning's top at 3 and below the upper
            // windows, which start at 3.75. The part is set anew first because windows were drawn
            // just before.
            street.Panel(near, 0, 3.1f, street.Width, 0.18f, 0.03f, shell.Walls * 0.82f);
            Joinery.Chimney(near, shell.OnRoof(across * 0.18f, along * 0.25f), 1);
        }
    }

    private void ShopFront(MeshBuilder b, Wall wall, Rgba awning)
    {
        b.Part((int)Surface.Window);
        wall.Panel(b, 0.9f, 0.7f, wall.Width * 0.36f, 1.9f, 0.07f, Joinery.Glass);
        wall.Panel(b, wall.Width * 0.56f, 0.7f, wall.Width * 0.36f, 1.9f, 0.07f, Joinery.Glass);
        Joinery.Door(b, wall, wall.Width * 0.49f, 1.1f, 2.2f, awning * 0.7f, 0.15f);
        // The number is odd, so both end stripes have the awning's colour. On a wall of 10 m each
        // is 1 m wide and they run from 0.5 to 9.5.
        const int stripes = 9;
        var width = (wall.Width - 1) / stripes;
        // The cloth falls from 3 m high at the wall to 2.5 m high at 1.35 m out.
        for (var i = 0; i < stripes; i++)
            b.Quad(wall.At(0.5f + i * width, 3, 0.05f), wall.At(0.5f + (i + 1) * width, 3, 0.05f), wall.At(0.5f + (i + 1) * width, 2.5f, 1.35f), wall.At(0.5f + i * width, 2.5f, 1.35f), i % 2 == 0 ? awning : Rgba.Hex("EFE8DA"), wall.Out + Vector3.UnitY * 2);
    }

    private void Inn(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var wood = Pick(colors.Timber, seed, 1);
        // Swapped and turned like the cottage, so the long side with the balconies is the shell's
        // left side and faces the street.
        var shell = new Shell(size.Y, size.X, 8.4f, 0.55f) { Overhang = 1.4f, Walls = Pick(colors.Plaster, seed, 2), Roof = Pick(colors.Tiles, seed, 3) };
        var paint = Pick(shutters, seed, 4);
        using (near.At(Vector3.Zero, 90))
        using (far.At(Vector3.Zero, 90))
        {
            shell.Build(near);
            shell.BuildFar(far);
            near.Part((int)Surface.Solid);
            // The timber starts at 5.7, the height of the upper balcony (2 * 2.8 + 0.1), and ends
            // at the eaves. The triangles below carry it on up to the ridge.
            foreach (var wall in new[] { shell.Front, shell.Back, shell.LeftSide, shell.RightSide }) wall.Panel(near, -0.05f, 5.7f, wall.Width + 0.1f, shell.Eaves - 5.7f, 0.05f, wood);
            foreach (var gable in new[] { shell.Front, shell.Back }) near.Triangle(gable.At(0, shell.Eaves, 0.05f), gable.At(gable.Width, shell.Eaves, 0.05f), gable.At(gable.Width / 2, shell.Ridge, 0.05f), wood, gable.Out);
            // An inn 17 m wide gets 6 columns, a hotel of 34 m gets 13. Both stay under Row's own
            // limit of one for each 2.3 m, so the ground floor lines up with the windows above it.
            var columns = (int)(size.X / 2.6f);
            foreach (var wall in new[] { shell.LeftSide, shell.RightSide })
            {
                Row(near, wall, 0, 1, columns, paint, seed, door: wall == shell.LeftSide);
                for (var floor = 1; floor < 3; floor++)
                {
                    Joinery.Balcony(near, wall, size.X / 2, floor * 2.8f + 0.1f, size.X * 0.94f, 1.3f, wood * 1.15f);
                    for (var i = 0; i < columns; i++) Joinery.Window(near, wall, size.X * (i + 0.5f) / columns, floor * 2.8f + 0.6f, 1, 1.4f);
                    near.Part((int)Surface.Solid);
                    // Half as many boxes as columns, by whole division: 3 on an inn, 6 on a hotel.
                    // They hang from 1.3 to 1.52 out, just outside the balcony.
                    for (var i = 0; i < columns / 2; i++) wall.Block(near, size.X * (i + 0.3f) / (columns / 2), floor * 2.8f + 0.88f, 1.6f, 0.2f, 1.3f, 1.52f, Rgba.Hex("C2413A"));
                }
            }
            foreach (var gable in new[] { shell.Front, shell.Back })
            {
                Row(near, gable, 0, 3, 3, paint, -1, door: false);
                Joinery.Window(near, gable, gable.Width / 2, shell.Eaves + 0.9f, 1, 1.2f);
            }
            // The count is for one slope: an inn gets 2 on each side of the ridge, a hotel 4.
            Dormers(near, shell, columns / 3);
            Joinery.Chimney(near, shell.OnRoof(1.5f, size.X * 0.3f), 1.2f);
            Joinery.Chimney(near, shell.OnRoof(-1.5f, -size.X * 0.25f), 1.2f);
        }
    }

    private void Barn(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var wood = Pick(colors.Timber, seed, 1) * 0.85f;
        var shell = new Shell(size.X, size.Y, 4.3f, 0.62f) { Overhang = 0.9f, Walls = wood, Roof = Pick(colors.Tiles, seed, 2), Base = stone, BaseHeight = 1.1f };
        shell.Build(near);
        shell.BuildFar(far);
        near.Part((int)Surface.Solid);
        // Battens stand on the stone base and end at the eaves. On a wall of 10 m they start at 1,
        // 2.6, 4.2, 5.8, 7.4 and 9; the limit keeps them off the far corner.
        foreach (var wall in new[] { shell.Front, shell.Back, shell.LeftSide, shell.RightSide })
            for (var x = 1f; x < wall.Width - 0.4f; x += 1.6f) wall.Panel(near, x, shell.BaseHeight, 0.12f, shell.Eaves - shell.BaseHeight, 0.03f, wood * 0.78f);
        foreach (var gable in new[] { shell.Front, shell.Back })
        {
            // The gate stands out 0.05 and so covers the battens at 0.03; the dark joint between
            // its leaves stands out 0.08 to lie over the gate.
            gable.Panel(near, size.X / 2 - 1.9f, 0.05f, 3.8f, 3.7f, 0.05f, wood * 1.25f);
            gable.Panel(near, size.X / 2 - 0.05f, 0.05f, 0.1f, 3.7f, 0.08f, wood * 0.6f);
            gable.Panel(near, size.X / 2 - 0.7f, 5, 1.4f, 1, 0.05f, wood * 0.45f);
        }
    }

    /// <summary>House and barn under one roof.</summary>
    private void Farm(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var wood = Pick(colors.Timber, seed, 1);
        // Swapped and turned again, so house and barn lie side by side along the street.
        var shell = new Shell(size.Y, size.X, 5.4f, 0.68f) { Overhang = 1.2f, Walls = Pick(colors.Plaster, seed, 2), Roof = Pick(colors.Tiles, seed, 3) };
        using (near.At(Vector3.Zero, 90))
        using (far.At(Vector3.Zero, 90))
        {
            shell.Build(near);
            shell.BuildFar(far);
            var paint = Pick(shutters, seed, 4);
            near.Part((int)Surface.Solid);
            foreach (var wall in new[] { shell.LeftSide, shell.RightSide })
            {
                // The barn takes the half that lies at +z on both sides.
                var from = wall == shell.RightSide ? size.X * 0.52f : 0;
                // Positions on the two long walls count from opposite ends. On a farm 25 m wide
                // the barn runs from 0 to 12 on the left side and from 13 to 25 on the right.
                wall.Panel(near, from, 0.5f, size.X * 0.48f, shell.Eaves - 0.5f, 0.05f, wood);
                // The gate is centred in the barn's stretch and lies further out than the timber,
                // 0.09 against 0.05.
                wall.Panel(near, from + size.X * 0.24f - 1.9f, 0.05f, 3.8f, 3.8f, 0.09f, wood * 0.7f);
                // A copy of the wall cut down to the house's half. Row spaces its windows over the
                // width it is given, so none falls on the barn.
                var house = wall with { Corner = wall.At(wall == shell.RightSide ? 0 : size.X * 0.5f, 0), Width = size.X * 0.5f };
                Row(near, house, 0, 2, 4, paint, seed, door: true);
                // The next pass starts with panels, and the gable after the loop is solid too.
                near.Part((int)Surface.Solid);
            }
            // The shell's front is the barn's end and is clad up to the ridge; the back belongs to
            // the house and gets windows.
            near.Triangle(shell.Front.At(0, shell.Eaves, 0.05f), shell.Front.At(shell.Width, shell.Eaves, 0.05f), shell.Front.At(shell.Width / 2, shell.Ridge, 0.05f), wood, Vector3.UnitZ);
            shell.Front.Panel(near, 0, 0.5f, shell.Width, shell.Eaves - 0.5f, 0.05f, wood);
            Row(near, shell.Back, 0, 2, 3, paint, seed, door: false);
            Joinery.Chimney(near, shell.OnRoof(1, -size.X * 0.25f), 1.1f);
        }
    }

    private void Church(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var white = Rgba.Hex("EFE9DC");
        // The tower stands at the front, the nave behind it.
        var nave = new Shell(size.X, size.Y - 7, 8, 1.15f) { Overhang = 0.4f, Walls = white, Roof = Pick(colors.Tiles, seed, 1), Base = stone };
        // A nave of 20 m moved back by 3.5 ends at -13.5, the rear edge of the 27 m footprint.
        using (near.At(new Vector3(0, 0, -3.5f)))
        using (far.At(new Vector3(0, 0, -3.5f)))
        {
            nave.Build(near);
            nave.BuildFar(far);
            foreach (var wall in new[] { nave.LeftSide, nave.RightSide })
                for (var i = 0; i < 4; i++) Arched(near, wall, wall.Width * (0.14f + 0.24f * i), 2.6f, 1.1f, 3.4f);
        }
        const float tower = 5.4f, top = 19;
        // Half a tower back from the front edge: 13.5 - 2.7 = 10.8, so that the tower's face lies
        // on the edge of the footprint.
        var middle = new Vector3(0, 0, size.Y / 2 - tower / 2);
        using (near.At(middle))
        using (far.At(middle))
        {
            // The near tower reaches from -1.6 up to 19, so its foot stays in the ground where the
            // land falls away. The far one starts at 0.
            near.Box(new(0, top / 2 - 0.8f, 0), new(tower, top + 1.6f, tower), white);
            far.Box(new(0, top / 2, 0), new(tower, top, tower), white);
            near.Box(new(0, 0.2f, 0), new(tower + 0.2f, 2.4f, tower + 0.2f), stone);
            near.Box(new(0, top - 4.4f, 0), new(tower + 0.3f, 0.3f, tower + 0.3f), stone);
            near.Box(new(0, top, 0), new(tower + 0.5f, 0.35f, tower + 0.5f), stone);
            // Never built: it just lends its four walls as frames for placing the openings, clocks
            // and door.
            var shell = new Shell(tower, tower, top, 0);
            foreach (var wall in new[] { shell.Front, shell.Back, shell.LeftSide, shell.RightSide })
            {
                // The openings rise from 15.5 to 17.7 and the clock from 11.55 to 14.05, which
                // leaves the stone band at 14.6 free between them.
                Arched(near, wall, tower / 2 - 0.8f, top - 3.5f, 0.9f, 2.2f);
                Arched(near, wall, tower / 2 + 0.8f, top - 3.5f, 0.9f, 2.2f);
                Clock(near, wall, tower / 2, top - 6.2f, 1.25f);
            }
            Joinery.Door(near, shell.Front, tower / 2, 1.9f, 3.1f, Pick(shutters, seed, 2));
            var onion = Noise.Chance(seed, 9, 71) < 0.5f;
            if (onion) Onion(near, far, top);
            else Spire(near, far, tower, top);
        }
    }

    private void Spire(MeshBuilder near, MeshBuilder far, float wide, float top)
    {
        // Half of the cornice's width, 5.4 + 0.5, so the spire covers it to the edge. The corners
        // lie 0.025 below the cornice's top, which leaves no gap.
        var half = wide / 2 + 0.25f;
        Vector3 tip = new(0, top + 13, 0);
        Vector3[] corners = [new(-half, top + 0.15f, -half), new(-half, top + 0.15f, half), new(half, top + 0.15f, half), new(half, top + 0.15f, -half)];
        for (var i = 0; i < 4; i++)
        {
            // The modulo joins the last corner to the first and closes the ring.
            var (a, b) = (corners[i], corners[(i + 1) % 4]);
            // The last argument tells which way the face looks. The sum of two corners without its
            // height points outwards from the middle of their edge: for the first pair it is (-2 *
            // half, 0, 0).
            near.Triangle(a, b, tip, slate, a + b - new Vector3(0, 2 * a.Y, 0));
            far.Triangle(a, b, tip, slate, a + b - new Vector3(0, 2 * a.Y, 0));
        }
        Cross(near, tip);
    }

    private void Onion(MeshBuilder near, MeshBuilder far, float top)
    {
        (float Up, float Radius)[] rings = [(0.1f, 3.1f), (1.1f, 3.3f), (2.4f, 3.2f), (3.8f, 2.3f), (4.8f, 1.1f), (5.4f, 0.8f), (6.8f, 0.85f), (7.6f, 0.3f), (9.6f, 0)];
        // Each pair of neighbouring rings makes one piece, so nine rings give eight. The last
        // radius is 0 and closes the tip at 9.6.
        for (var i = 0; i + 1 < rings.Length; i++)
            near.Cylinder(new(0, top + rings[i].Up, 0), new(0, top + rings[i + 1].Up, 0), rings[i].Radius, rings[i + 1].Radius, 8, copper, caps: false);
        // Two plain pieces with five sides stand in for the curve from afar; they meet at height 4
        // with radius 2.
        far.Cylinder(new(0, top, 0), new(0, top + 4, 0), 3.2f, 2, 5, copper, caps: false);
        far.Cylinder(new(0, top + 4, 0), new(0, top + 9, 0), 2, 0, 5, copper, caps: false);
        // The foot is 0.1 below the tip, so that the cross grows out of it.
        Cross(near, new(0, top + 9.5f, 0));
    }

    private void Cross(MeshBuilder b, Vector3 foot)
    {
        // The post runs from 0.1 below the foot to 1.7 above it, so it sinks into the roof it
        // stands on.
        b.Box(foot + new Vector3(0, 0.8f, 0), new(0.12f, 1.8f, 0.12f), gold);
        b.Box(foot + new Vector3(0, 1.1f, 0), new(0.8f, 0.12f, 0.12f), gold);
    }

    /// <summary>White, ochre or of field stone, under slate, tiles or shingles; with a little tower, a bell in the gable, or a porch.</summary>
    private void Chapel(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        // Form, wall and roof are drawn with salts of their own, so any form can come with any of
        // the three walls and roofs.
        var (look, wall, roof) = (Noise.Hash(seed, 20, 71) % 3, Pick([Rgba.Hex("F0EADC"), Rgba.Hex("E2C894"), Rgba.Hex("B3AA9A")], seed, 21), Pick([slate, colors.Tiles[0], Rgba.Hex("6E5A48")], seed, 22));
        // Form 2 has lower eaves, form 1 a steeper roof.
        var shell = new Shell(size.X, size.Y, look == 2 ? 2.6f : 3.2f, look == 1 ? 1.4f : 1.05f) { Overhang = 0.5f, Walls = wall, Roof = roof, Base = stone };
        shell.Build(near);
        shell.BuildFar(far);
        Joinery.Door(near, shell.Front, size.X / 2, 1.3f, 2.1f, Rgba.Hex("6B4A33"), 0.2f);
        Arched(near, shell.LeftSide, size.Y / 2, 1.2f, 0.7f, 1.3f);
        Arched(near, shell.RightSide, size.Y / 2, 1.2f, 0.7f, 1.3f);
        var front = size.Y / 2;
        switch (look)
        {
            case 0:
                // The turret starts 0.3 below the ridge, so that it is seated in the roof. Its
                // four-sided cap begins where the box ends, 1.5 above the ridge.
                near.Box(new(0, shell.Ridge + 0.6f, front - 1), new(1, 1.8f, 1), wall);
                near.Cylinder(new(0, shell.Ridge + 1.5f, front - 1), new(0, shell.Ridge + 3.4f, front - 1), 0.85f, 0, 4, roof);
                break;
            case 1:
                // An open gable over the ridge holds the bell.
                foreach (var side in new[] { -1, 1 }) near.Box(new(side * 0.6f, shell.Ridge + 0.5f, front - 0.2f), new(0.35f, 2, 0.45f), wall);
                // The beam's underside is 1.5 above the ridge, the height at which the two posts
                // end. The bell hangs under it, from 1.3 down to 0.6, and widens downwards.
                near.Box(new(0, shell.Ridge + 1.65f, front - 0.2f), new(1.9f, 0.3f, 0.7f), roof);
                near.Cylinder(new(0, shell.Ridge + 0.6f, front - 0.2f), new(0, shell.Ridge + 1.3f, front - 0.2f), 0.34f, 0.14f, 8, gold);
                Cross(near, new(0, shell.Ridge + 1.7f, front - 0.2f));
                break;
            default:
                foreach (var side in new[] { -1, 1 }) near.Box(new(side * 1.7f, 1.2f, front + 1.3f), new(0.2f, 2.6f, 0.2f), Rgba.Hex("6B4A33"));
                // The porch roof is two faces 0.02 apart, one looking up and one down, so that it
                // has a tiled top and a wooden underside.
                near.Quad(new(-2.2f, 2.3f, front + 1.7f), new(2.2f, 2.3f, front + 1.7f), new(2.2f, 3.1f, front - 0.1f), new(-2.2f, 3.1f, front - 0.1f), roof, new(0, 2, 1));
                near.Quad(new(-2.2f, 2.28f, front + 1.7f), new(2.2f, 2.28f, front + 1.7f), new(2.2f, 3.08f, front - 0.1f), new(-2.2f, 3.08f, front - 0.1f), Rgba.Hex("6B4A33"), new(0, -2, -1));
                Cross(near, new(0, shell.Ridge + 0.3f, front - 0.3f));
                break;
        }
    }

    /// <summary>Three walls, a bench and a sign that says when.</summary>
    private void BusShelter(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var (wood, roof) = (Pick(colors.Timber, seed, 1), Pick(colors.Tiles, seed, 2));
        // Back and side walls leave the front open to the road. They start at -0.1, a little in
        // the ground.
        near.Box(new(0, 1.1f, -size.Y / 2 + 0.1f), new(size.X - 1, 2.4f, 0.14f), wood);
        foreach (var side in new[] { -1, 1 }) near.Box(new(side * (size.X / 2 - 0.5f), 1.1f, -0.3f), new(0.14f, 2.4f, size.Y - 0.8f), wood * 0.95f);
        near.Box(new(0, 0.48f, -size.Y / 2 + 0.5f), new(size.X - 1.3f, 0.08f, 0.5f), wood * 1.2f);
        near.Quad(new(-size.X / 2, 2.25f, size.Y / 2), new(size.X / 2, 2.25f, size.Y / 2), new(size.X / 2, 3, -size.Y / 2 - 0.2f), new(-size.X / 2, 3, -size.Y / 2 - 0.2f), roof, new(0, 3, 1));
        // The underside lies 0.05 below the roof and looks down, as someone waiting would see it.
        near.Quad(new(-size.X / 2, 2.2f, size.Y / 2), new(size.X / 2, 2.2f, size.Y / 2), new(size.X / 2, 2.95f, -size.Y / 2 - 0.2f), new(-size.X / 2, 2.95f, -size.Y / 2 - 0.2f), wood * 0.7f, new(0, -3, -1));
        near.Cylinder(new(size.X / 2, -0.3f, size.Y / 2), new(size.X / 2, 2.9f, size.Y / 2), 0.05f, 0.05f, 5, Works.DarkSteel, caps: false);
        // The sign is a cylinder just 0.04 long that lies along z, which makes a disc facing the
        // front.
        near.Cylinder(new(size.X / 2, 2.7f, size.Y / 2 - 0.02f), new(size.X / 2, 2.7f, size.Y / 2 + 0.02f), 0.32f, 0.32f, 12, Rgba.Hex("E0A83A"));
        // From afar the open shelter is a single closed box of its full size.
        far.Box(new(0, 1.3f, 0), new(size.X, 2.6f, size.Y), wood);
    }

    private void Shed(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var shell = new Shell(size.X, size.Y, 2.4f, 0.5f) { Overhang = 0.4f, Thickness = 0.12f, Walls = Pick(colors.Timber, seed, 1), Roof = Pick(colors.Tiles, seed, 2), BaseHeight = 0.1f };
        shell.Build(near);
        shell.BuildFar(far);
        // The door may draw the same timber as the walls; the factor of 0.7 still sets it off.
        Joinery.Door(near, shell.Front, size.X / 2, 1, 1.9f, Pick(colors.Timber, seed, 3) * 0.7f);
    }

    /// <summary>Rows of windows on the floors from one up to, but without, another.</summary>
    private void Row(MeshBuilder b, Wall wall, int from, int to, int columns, Rgba paint, int seed, bool door)
    {
        const float floor = 2.75f;
        // At most one column for each 2.3 m, but at least one if any was asked for: a wall of 8.5
        // m asked for 4 gets 3. With 0 asked the loops draw nothing.
        columns = Math.Min(columns, Math.Max(1, (int)(wall.Width / 2.3f)));
        for (var level = from; level < to; level++)
            for (var i = 0; i < columns; i++)
            {
                // Centres of equal stretches: 4 columns on 12 m stand at 1.5, 4.5, 7.5 and 10.5.
                var x = wall.Width * (i + 0.5f) / columns;
                // The door takes the place of the middle window, index 2 of 4, and needs a row
                // that starts at level 0. Windows on level 1 are handed the seed in about six of
                // ten draws; the others, and those of a negative seed, get -1.
                if (door && level == 0 && i == columns / 2) Joinery.Door(b, wall, x, 1.1f, 2.1f, paint, 0.15f);
                else Joinery.Window(b, wall, x, level * floor + 1, 0.95f, 1.3f, paint, seed >= 0 && level == 1 && Noise.Chance(seed, i, 73) < 0.6f ? seed : -1);
            }
    }

    private void Dormers(MeshBuilder b, Shell shell, int count)
    {
        // Runs for -1 and 1, the two slopes, so the count is for one of them. 0 draws none.
        for (var side = -1; side <= 1; side += 2)
            for (var i = 0; i < count; i++)
            {
                // Spreads them evenly around the middle of the ridge: two on a roof of 12 m stand
                // at -3 and 3.
                var foot = shell.OnRoof(side * shell.Width * 0.32f, shell.Length * ((i + 0.5f) / count - 0.5f));
                // The height is that of the roof further out, while the dormer itself moves 0.6
                // towards the ridge, so its back sinks into the slope. The turn makes its front
                // look down its own slope. The scope must end with each dormer, or the moves would
                // add up.
                using (b.At(foot with { X = side * (shell.Width * 0.32f - 0.6f) }, side * 90))
                {
                    // The base has the walls' colour and no height, so no plinth shows above the
                    // tiles.
                    var dormer = new Shell(1.5f, 2.2f, 1.45f, 0.6f) { Overhang = 0.15f, Thickness = 0.1f, Walls = shell.Walls, Roof = shell.Roof, Base = shell.Walls, BaseHeight = 0 };
                    dormer.Build(b);
                    Joinery.Window(b, dormer.Front, 0.75f, 0.35f, 0.8f, 0.9f);
                }
            }
    }

    private void Arched(MeshBuilder b, Wall wall, float x, float y, float width, float height)
    {
        const int steps = 5;
        b.Part((int)Surface.Window);
        // The height includes the round top, whose radius is half the width: 1.1 by 3.4 gives a
        // straight part of 2.85 and an arch of 0.55.
        var straight = height - width / 2;
        wall.Panel(b, x - width / 2, y, width, straight, 0.06f, Joinery.Glass);
        // A fan of five triangles around the arch's centre makes the half circle, from angle 0 to
        // pi.
        for (var i = 0; i < steps; i++)
        {
            var (a, c) = (i * MathF.PI / steps, (i + 1) * MathF.PI / steps);
            b.Triangle(wall.At(x, y + straight, 0.06f), P(a), P(c), Joinery.Glass, wall.Out);
        }
        // Put back for the caller as well as for the sill: Church draws solid boxes after its
        // openings without setting the part.
        b.Part((int)Surface.Solid);
        // The sill ends at the opening's lower edge and is 0.15 wider on either side.
        wall.Block(b, x - width / 2 - 0.15f, y - 0.2f, width + 0.3f, 0.2f, 0, 0.18f, stone);

        Vector3 P(float angle) => wall.At(x + MathF.Cos(angle) * width / 2, y + straight + MathF.Sin(angle) * width / 2, 0.06f);
    }

    private void Clock(MeshBuilder b, Wall wall, float x, float y, float radius)
    {
        // Serves twice: the disc has twelve wedges, and the start of each also carries one of the
        // twelve hour marks.
        const int steps = 12;
        b.Part((int)Surface.Solid);
        for (var i = 0; i < steps; i++)
        {
            var (a, c) = (i * MathF.Tau / steps, (i + 1) * MathF.Tau / steps);
            // Face, marks and hands stand 0.18, 0.2 and 0.21 out from the wall. These steps keep
            // them from lying in one plane, where they would flicker.
            b.Triangle(wall.At(x, y, 0.18f), P(a, radius), P(c, radius), Rgba.Hex("2F3A46"), wall.Out);
            wall.Panel(b, x + MathF.Cos(a) * radius * 0.84f - 0.06f, y + MathF.Sin(a) * radius * 0.84f - 0.06f, 0.12f, 0.12f, 0.2f, gold);
        }
        // The hands are fixed: the long one points up, the short one along the wall.
        wall.Panel(b, x - 0.05f, y, 0.1f, radius * 0.7f, 0.21f, gold);
        wall.Panel(b, x, y - 0.05f, radius * 0.5f, 0.1f, 0.21f, gold);

        Vector3 P(float angle, float r) => wall.At(x + MathF.Cos(angle) * r, y + MathF.Sin(angle) * r, 0.18f);
    }
}
