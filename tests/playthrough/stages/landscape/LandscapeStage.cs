/*
 * Assembles the large landscape from the functions in Land. Build lays ground and road cell by
 * cell, then plants trees, sets houses and finally puts the lorry and the cars on the road; it
 * returns the driver, which the busy stage hands to RoadHud. Trees and houses are gathered in
 * Groups, which merge neighbours into one near and one far mesh and show them only when Show is
 * called after the last one is added. Fixed seeds repeat the same scene on each run.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;

namespace Haulvane.Playthrough.Stages.Landscape;

/// <summary>A whole scene of the game's size: 16 cells of ground, a road, 3,000 trees, 150 houses, a lorry with its trailer and 20 cars.</summary>
internal static class LandscapeStage
{
    private const int Trees = 3000, HouseCount = 150, Parts = 3;
    /// <summary>
    /// Ground cells take copies of the ground material, because each sets its own picture; the
    /// shoulders use it as it is.
    /// </summary>
    private static readonly Material leaves = new("Leaves"), ground = new("Ground"), solid = new("Wall"), window = new("Window"), road = new("Road");

    [Stage("landscape", Ground = false, From = "8,9,17", At = "0,2.6,0", Frames = 20)]
    private static void Show() => Build();

    [Stage("busy-landscape", Ground = false, Frames = 20)]
    private static void ShowBusy() => RoadHud.Make(Build());

    internal static LorryDriver Build()
    {
        // Covers x from -600 to 600 and z from -300 to 900, the same area from which Plant and
        // Settle draw their places.
        for (var z = -1; z < 3; z++)
            for (var x = -2; x < 2; x++) Ground(x, z);
        for (var z = -1; z < 3; z++) Road(z);
        Plant();
        Settle();
        return Drive();
    }

    /// <summary>The lorry drives by itself; the cars keep their places around it.</summary>
    private static LorryDriver Drive()
    {
        var driver = new SceneObject("Driver").Add<LorryDriver>();
        driver.Truck = Rig.Make();
        driver.Start(30, LorryDriver.KPH);
        for (var side = -1; side <= 1; side += 2) Headlight(driver.Truck.Transform, new(side * 0.95f, 0.85f, 4.35f));

        var camera = Camera.Main!;
        // The orbit camera has to go before the chase camera takes over the same object.
        Objects.DestroyNow(camera.Get<OrbitCamera>());
        var chase = camera.Object.Add<ChaseCamera>();
        (chase.Followed, chase.Watched) = (driver.Truck.TrailerVC!.Transform, driver.Truck.Transform);

        // Trailers are no cars of their own here; the names left over are repeated until there are
        // 20.
        var names = VehicleSamples.CarNames.Where(name => !name.EndsWith("Trailer", StringComparison.Ordinal)).ToArray();
        for (var i = 0; i < 20; i++)
        {
            var car = VehicleSamples.Car(names[i % names.Length], i, 1).Add<RoadRunner>();
            // Even cars share the lorry's lane and speed, turned from km/h into m/s, and so keep
            // their distance. Odd ones come towards it in the other lane. Car 4 starts at 62 + 148
            // + 9 = 219.
            var isAhead = i % 2 == 0;
            (car.Z, car.Lane, car.Speed) = (62 + i * 37 + i % 3 * 9, isAhead ? Land.Lane : -Land.Lane, isAhead ? LorryDriver.KPH / 3.6f : -16);
            car.Place();
        }
        return driver;
    }

    private static void Headlight(Transform vehicle, Vector3 at)
    {
        var o = new SceneObject("Headlight", vehicle);
        o.Transform.LocalPosition = at;
        o.Transform.LocalEuler = new(4, 0, 0);
        var lamp = o.Add<Projector>();
        (lamp.Far, lamp.FieldOfView, lamp.Aspect, lamp.Material) = (55, 42, 2.1f, new Material("Projector"));
        lamp.Material.Set("_Color", new Rgba(1, 0.94f, 0.83f));
        lamp.Material.Set("_Intensivity", 9);
    }

    /// <summary>
    /// One cell of ground. Its vertices count from the cell's corner, but heights and normals are
    /// asked for at world positions, so neighbouring cells agree along their common edge.
    /// </summary>
    private static void Ground(int cellX, int cellZ)
    {
        // The near mesh has squares of 6.25 m, the far one of 25 m.
        var r = Show("Ground", Mesh(48), Mesh(12), ground.Copy());
        r.CastsShadow = false;
        r.Transform.Position = new(cellX * Land.Cell, 0, cellZ * Land.Cell);
        r.SharedMaterial!.Set("_MainTex", Picture());
        var collider = r.Object.Add<GroundCollider>();
        collider.Surface = "Grass";
        // 49 by 49 heights, row after row along z. The spacing is 300 / 48, so the collider uses
        // the same points as the near mesh; change both together.
        collider.Set([.. from j in Enumerable.Range(0, 49) from i in Enumerable.Range(0, 49) select Land.Height(cellX * Land.Cell + i * 6.25f, cellZ * Land.Cell + j * 6.25f)], 6.25f);

        Texture Picture()
        {
            const int size = 128;
            var pixels = new byte[size * size * 4];
            for (var i = 0; i < size * size; i++)
            {
                // Takes the colour at the middle of each pixel. Row 0 belongs to the far z edge,
                // which matches the 1 - j / quads in the mesh: in cell 0 the first pixel is at x =
                // 1.17, z = 298.83.
                var color = Land.Color((cellX + (i % size + 0.5f) / size) * Land.Cell, (cellZ + 1 - (i / size + 0.5f) / size) * Land.Cell) with { A = 1 };
                System.Buffers.Binary.BinaryPrimitives.WriteUInt32LittleEndian(pixels.AsSpan(i * 4), color.Pack());
            }
            return Texture.FromPixels("Ground", size, size, pixels);
        }

        Mesh Mesh(int quads)
        {
            var b = new MeshBuilder();
            var step = Land.Cell / quads;
            for (var j = 0; j <= quads; j++)
                for (var i = 0; i <= quads; i++)
                {
                    float x = cellX * Land.Cell + i * step, z = cellZ * Land.Cell + j * step;
                    // The rim hangs down where neighbours may be drawn more finely.
                    var sunk = quads == 12 && (i == 0 || j == 0 || i == quads || j == quads) ? 0.6f : 0;
                    b.Vertex(new(i * step, Land.Height(x, z) - sunk, j * step), Land.Normal(x, z), Rgba.White with { A = 0 }, new(i / (float)quads, 1 - j / (float)quads));
                    // A square can be closed only when the column and the row before it exist.
                    if (i == 0 || j == 0) continue;
                    // With 12 squares a side, the vertex at i = 1, j = 1 is d = 14; its neighbours
                    // are c = 13, v = 1 and a = 0.
                    int d = j * (quads + 1) + i, c = d - 1, v = d - quads - 1, a = v - 1;
                    b.Triangle(a, c, d);
                    b.Triangle(a, d, v);
                }
            return b.Build("Ground");
        }
    }

    private static void Road(int cellZ)
    {
        MeshBuilder asphalt = new(), sides = new();
        int left = 0, right = 0;
        // Both ends are included, so the strip meets that of the next cell; the 0.1 keeps rounding
        // from dropping the last row.
        for (var z = cellZ * Land.Cell; z <= (cellZ + 1) * Land.Cell + 0.1f; z += 4)
        {
            int l = Edge(-1), r = Edge(1);
            // The first row only leaves its two indices behind; from the second on, each row
            // closes the 4 m before it.
            if (z > cellZ * Land.Cell) { asphalt.Triangle(left, l, r); asphalt.Triangle(left, r, right); Shoulder(z, -1); Shoulder(z, 1); }
            (left, right) = (l, r);

            int Edge(int side) => asphalt.Vertex(Land.Beside(z, side * Land.RoadHalf), Vector3.UnitY, MeshBuilder.Paint("#ffffff", 0.1f), new(side * Land.RoadHalf, z * 1.05f));
        }
        void Shoulder(float z, int side)
        {
            Vector3 P(float at, float out1, float down) => Land.Beside(at, side * out1) + new Vector3(0, down, 0);
            var gravel = MeshBuilder.Paint("#a39877");
            sides.Quad(P(z - 4, Land.RoadHalf, 0), P(z, Land.RoadHalf, 0), P(z, 5.6f, -0.1f), P(z - 4, 5.6f, -0.1f), gravel, Vector3.UnitY);
            // Ends 1.1 below the road, deeper than the 0.55 by which Land.Height sinks the ground
            // there, so the edge disappears in the earth.
            sides.Quad(P(z - 4, 5.6f, -0.1f), P(z, 5.6f, -0.1f), P(z, 8.5f, -1.1f), P(z - 4, 8.5f, -1.1f), gravel, Vector3.UnitY);
        }
        Pave("Road", "Asphalt", asphalt, road);
        Pave("Shoulder", "Gravel", sides, ground);
        Furniture(cellZ);
    }

    /// <summary>
    /// What is drawn is also what is driven on: the collider takes the same mesh, with a surface
    /// name of its own.
    /// </summary>
    private static void Pave(string name, string surface, MeshBuilder shape, Material material)
    {
        var r = Show(name, shape.Build(name), null, material);
        r.CastsShadow = false;
        var collider = r.Object.Add<MeshCollider>();
        (collider.Mesh, collider.Surface) = (r.Mesh, surface);
    }

    /// <summary>Posts on both sides and a guard rail on the right.</summary>
    private static void Furniture(int cellZ)
    {
        var b = new MeshBuilder();
        // The end is left out, since the next cell puts its first posts there.
        for (var z = cellZ * Land.Cell; z < (cellZ + 1) * Land.Cell; z += 25)
            for (var side = -1; side <= 1; side += 2)
            {
                var p = Land.Beside(z, side * 5.7f);
                b.Box(p + new Vector3(0, 0.4f, 0), new(0.12f, 1.1f, 0.1f), MeshBuilder.Paint("#f1f0ea", 0.1f));
                b.Box(p + new Vector3(0, 0.74f, 0), new(0.13f, 0.2f, 0.11f), MeshBuilder.Paint("#22252a"));
                b.Box(p + new Vector3(0, 0.74f, 0), new(0.14f, 0.12f, 0.05f), MeshBuilder.Paint("#f07a2a", 0.5f));
            }
        // The rail has gaps between cells: it runs from 40 m to 192 m, as the last section starts
        // at 188.
        for (var z = cellZ * Land.Cell + 40; z < cellZ * Land.Cell + 190; z += 4)
        {
            Vector3 a = Land.Beside(z, 5.9f), c = Land.Beside(z + 4, 5.9f), low = new(0, 0.46f, 0), middle = new(0, 0.62f, 0), high = new(0, 0.78f, 0);
            // Points 6 cm towards the road: 0.04 times 1.5. The rail folds out by this in the
            // middle, and its posts stand back by as much.
            var bulge = (Land.Beside(z, 5.86f) - a) * 1.5f;
            var steel = MeshBuilder.Paint("#b4b9bd", 0.55f);
            b.Quad(a + low, c + low, c + middle + bulge, a + middle + bulge, steel, bulge - Vector3.UnitY * 0.03f);
            b.Quad(a + middle + bulge, c + middle + bulge, c + high, a + high, steel, bulge + Vector3.UnitY * 0.03f);
            b.Quad(a + low, c + low, c + high, a + high, steel, -bulge);
            b.Box(a - bulge + new Vector3(0, 0.25f, 0), new(0.08f, 1.0f, 0.12f), steel);
        }
        Show("Furniture", b.Build("Furniture"), null, solid);
    }

    private static void Plant()
    {
        var dice = new Dice(7);
        var groups = new Groups("Trees", [leaves], 110);
        // Counts only trees that found a place, so rejected points don't lessen the number.
        for (var planted = 0; planted < Trees;)
        {
            float x = dice.Next(-600, 600f), z = dice.Next(-300, 900f), d = Land.FromRoad(x, z);
            var wood = Land.Wave(x / 45 + 50, z / 45);
            // Keeps 12 m beside the road free. Open land keeps about 8 in 100 points, and beyond
            // 130 m about 35 in 100 of those left remain.
            if (d < 12 || wood < 0.55f && dice.Next() > 0.08f || d > 130 && dice.Next() > 0.35f) continue;
            planted++;
            var (near, far) = groups.At(x, z);
            var at = new Vector3(x, Land.Height(x, z) - 0.15f, z);
            // A slow wave chooses the kind, so conifers and leafy trees form stands instead of
            // mixing evenly.
            if (Land.Wave(x / 60 + 20, z / 60) > 0.5f) Plants.Conifer(near, far, at, dice.Next(0.75f, 1.5f), dice.Next(), dice);
            else Plants.Leafy(near, far, at, dice.Next(0.7f, 1.25f), dice.Next(), dice);
        }
        groups.Show();
    }

    private static void Settle()
    {
        var dice = new Dice(11);
        // The order of the materials follows the parts in Houses: walls first, then panes.
        var groups = new Groups("Houses", [solid, window], 120);
        for (var built = 0; built < HouseCount;)
        {
            float x = dice.Next(-600, 600f), z = dice.Next(-300, 900f), d = Land.FromRoad(x, z);
            // Refuses ground steeper than about 18 degrees, whose normal has a Y below 0.95.
            // Beyond 75 m only some 15 in 100 points are kept, which draws the houses to the road.
            if (d < 19 || Land.Normal(x, z).Y < 0.95f || d > 75 && dice.Next() > 0.15f) continue;
            built++;
            var (near, far) = groups.At(x, z);
            // Turns the road's direction into degrees and adds quarter turns, so houses stand
            // square to the road.
            Houses.Make(near, far, new(x, Land.Height(x, z), z), MathF.Atan2(Land.Along(z).X, Land.Along(z).Z) * 57.3f + dice.Next(0, 4) * 90, dice);
        }
        groups.Show();
    }

    private static MeshRenderer Show(string name, Mesh mesh, Mesh? far, params Material[] materials)
    {
        var r = DrawingStages.Show(name, mesh, materials);
        r.FarMesh = far;
        return r;
    }

    /// <summary>Merges what stands close together.</summary>
    private sealed class Groups(string name, Material[] materials, float farFrom)
    {
        /// <summary>
        /// 300 / 3, so a group covers a square of 100 m.
        /// </summary>
        private const float Size = Land.Cell / Parts;
        private readonly Dictionary<(int, int), (MeshBuilder Near, MeshBuilder Far)> groups = [];

        public (MeshBuilder Near, MeshBuilder Far) At(float x, float z)
        {
            // Floor puts x = -50 in square -1; a cast alone would join it with x = 50 in square 0.
            var key = ((int)MathF.Floor(x / Size), (int)MathF.Floor(z / Size));
            if (!groups.TryGetValue(key, out var group)) groups[key] = group = (new(), new());
            return group;
        }

        public void Show()
        {
            // Each square becomes one renderer that holds all its trees or houses, so they change
            // to the far mesh together.
            foreach (var (near, far) in groups.Values)
                LandscapeStage.Show(name, near.Build(name), far.Build(name), materials).FarDistance = farFrom;
        }
    }
}
