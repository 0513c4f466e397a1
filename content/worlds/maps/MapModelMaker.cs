/*
 * Builds the scene objects of the full map from a world's plan, relief, roads and buildings. Make
 * covers the world and a margin around it with square tiles of land and lakes, then adds streams,
 * roads with their tunnel covers, and places. Each piece is drawn by a function handed to Part,
 * which runs it at once and hangs the mesh below the root, or adds nothing if it stayed empty.
 * Land, streams, towers and buildings stand on the softened relief that Height gives, while roads,
 * crossings and lakes lie at fixed heights whose order decides what covers what.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Map;
using Haulvane.Game.UI;

namespace Haulvane.Content;

/// <summary>
/// The model of a world on the full map: painted like a paper map, with gentle mountains. All roads lie at one height, so that
/// markers and routes can lie on them; the light is painted on, so that the map looks the same at any hour.
/// </summary>
internal sealed class MapModelMaker(World world)
{
    /// <summary>
    /// The heights work as layers: lakes at 3 and 7, road edges at 6, small roads at 11, main roads
    /// at 14.
    /// </summary>
    private const float Square = 30, RoadHeight = 14, WaterHeight = 3, Beyond = 900;
    private const int Squares = 32;

    private static readonly Rgba water = MapPaper.Water, deepWater = Rgba.Hex("7C9FAA"),
        road = MapPaper.Road, mainRoad = MapPaper.MainRoad, edge = MapPaper.RoadEdge, house = Rgba.Hex("DDD0B4"), redHouse = Rgba.Hex("B98468");
    private readonly Material flat = new("Unlit", "MapPaper");
    private readonly MapPaint paint = world.Style.Map;
    /// <summary>
    /// It keeps one working list that is cleared for each square, so the parts that use it must be
    /// drawn one after another.
    /// </summary>
    private readonly LakeMesher lakes = new(world.Relief);

    public SceneObject Make()
    {
        var root = new SceneObject(world.Plan.Name) { Layer = GameLayers.Map };
        root.Add<Map3DPatch>().Set(RoadHeight);
        var from = Terrain.Origin - Beyond;
        // Rounded up, so the last tiles may reach past the margin. For an edge at 6300 the span is
        // 7200 + 600 = 7800 metres; with tiles of 960 metres that makes 9 a side.
        var parts = (int)MathF.Ceiling((world.Plan.Edge + Beyond - from) / (Square * Squares));
        for (var z = 0; z < parts; z++)
            for (var x = 0; x < parts; x++)
            {
                var corner = new Vector2(from) + new Vector2(x, z) * (Square * Squares);
                Part(root, "Land", b => Land(b, corner));
                Part(root, "Lakes", b => Lakes(b, corner));
            }
        Part(root, "Streams", b =>
        {
            foreach (var stream in world.Streams) Stream(b, stream);
        });
        foreach (var line in world.Roads.Lines) Road(root, line);
        Part(root, "Places", Places);
        return root;
    }

    private void Road(SceneObject root, RoadLine line)
    {
        var (half, color) = line.Road.Kind is RoadKind.Dual or RoadKind.Main ? (15f, mainRoad) : (11f, road);
        Part(root, "Road", b =>
        {
            // All edges lie below all road surfaces, so no edge line crosses a junction. Small
            // roads lie 3 lower than main ones, which therefore run on unbroken where the two
            // meet.
            RibbonMesher.Road(b, line, half + 4, p => p with { Y = RoadHeight - 8 }, edge);
            RibbonMesher.Road(b, line, half, p => p with { Y = RoadHeight - (color == road ? 3 : 0) }, color);
        });
        // A road without a tunnel is finished here. The first number is where the tunnel begins
        // along the line, the second its length.
        if (RoadNetwork.CourseOf(world.Land, line.Road)?.Tunnel is not { } tunnel) return;
        var cover = Part(root, "Tunnel", b =>
        {
            const float half = 34, step = 16;
            for (var along = tunnel[0]; along < tunnel[0] + tunnel[1]; along += step)
            {
                // The last piece is cut short at the tunnel's end: a length of 40 gives pieces of
                // 16, 16 and 8.
                var (a, c) = (line.At(along), line.At(MathF.Min(along + step, tunnel[0] + tunnel[1])));
                // Two slopes, one to each hand of a ridge over the road, tinted lighter and darker
                // because the material takes no light.
                for (var hand = -1; hand <= 1; hand += 2)
                    b.Quad(Top(a, 0), Top(c, 0), Top(c, hand), Top(a, hand), paint.Woods * (hand < 0 ? 1.04f : 0.93f), Vector3.UnitY);
            }

            // The ridge is at 28 and the foot at 15, just above the main roads at 14, so the cover
            // hides the road beneath.
            static Vector3 Top(RoadSpot spot, int hand) => spot.Beside(hand * half) with { Y = RoadHeight + (hand == 0 ? 14 : 1) };
        });
        // Part gives null only for an empty mesh. Any tunnel longer than zero draws at least two
        // quads, and the exclamation mark relies on that.
        var part = cover!.Object.Add<MapTunnel>();
        part.MeshRenderers = [cover];
        var collider = cover.Object.Add<MeshCollider>();
        // The collider shares the drawn mesh, so it has exactly the shape that is seen.
        collider.Mesh = cover.Mesh;
        part.Colliders = [collider];
    }

    private void Places(MeshBuilder b)
    {
        foreach (var crossing in world.Roads.Crossings)
        {
            var middle = crossing.Middle with { Y = RoadHeight };
            RibbonMesher.Disc(b, middle - new Vector3(0, 5, 0), 24, edge);
            // At 15.5 it covers the ends of the ribbons that meet here, while its rim at 9 stays
            // under their surfaces and is seen only between them.
            RibbonMesher.Disc(b, middle + new Vector3(0, 1.5f, 0), 19, crossing.Place.Zone > 0 ? mainRoad : road);
        }
        foreach (var tower in world.Towers)
        {
            var middle = new Vector3(tower.Middle.X, Height(tower.Middle) + 9, tower.Middle.Y);
            RibbonMesher.Disc(b, middle, tower.Radius * 1.35f, paint.Rock * 0.85f);
            RibbonMesher.Disc(b, middle + Vector3.UnitY * 8, tower.Radius, paint.Rock * 1.08f);
        }
        foreach (var building in world.Buildings)
        {
            // Decided by the building's own seed, so the choice does not depend on the order of
            // the list.
            if (Noise.Chance(building.Seed, 3, 120) < 0.35f) continue;
            var g = building.Ground;
            var foot = Height(g.Middle) - 1;
            var color = Noise.Chance(building.Seed, 4, 120) < 0.25f ? redHouse : house;
            // A quarter wider and longer than the real building, and 10 high from 1 below the
            // ground, so that no gap shows on a slope.
            using (b.At(new Vector3(g.Middle.X, foot, g.Middle.Y), building.Heading)) b.Box(new(0, 5, 0), new(g.HalfWidth * 2.5f, 10, g.HalfLength * 2.5f), color);
        }
    }

    private void Land(MeshBuilder b, Vector2 corner)
    {
        // One more point than squares each way, 33 * 33, as neighbouring squares share their
        // corners. Tiles meet without a seam because heights and colours follow from the world
        // position alone.
        var index = new int[Squares + 1, Squares + 1];
        for (var z = 0; z <= Squares; z++)
            for (var x = 0; x <= Squares; x++)
            {
                var p = corner + new Vector2(x, z) * Square;
                var height = Height(p);
                // Painted light: ground higher than the point one square towards -x and +z is
                // brighter, lower ground darker. Ten metres lower gives 1 - 10 / 30 * 0.55 = 0.82;
                // ten metres higher would give 1.18 and is held at 1.16.
                var light = 1 + Math.Clamp((height - Height(p + new Vector2(-Square, Square))) / Square * 0.55f, -0.3f, 0.16f);
                index[x, z] = b.Vertex(new(p.X, height, p.Y), Vector3.UnitY, Fade(Paint(p) * light, p));
            }
        for (var z = 0; z < Squares; z++)
            for (var x = 0; x < Squares; x++)
            {
                b.Triangle(index[x, z], index[x, z + 1], index[x + 1, z + 1]);
                b.Triangle(index[x, z], index[x + 1, z + 1], index[x + 1, z]);
            }
    }

    /// <summary>Deeper in the middle, as maps show it.</summary>
    private void Lakes(MeshBuilder b, Vector2 corner)
    {
        for (var z = 0; z < Squares; z++)
            for (var x = 0; x < Squares; x++)
            {
                var p = corner + new Vector2(x, z) * Square;
                lakes.Square(b, p, Square, _ => WaterHeight, Fade(water, p));
                // The same shore moved 55 metres inwards and laid 4 higher, so a lake too narrow
                // for that shows only the lighter colour.
                lakes.Square(b, p, Square, _ => WaterHeight + 4, Fade(deepWater, p), inwards: 55);
            }
    }

    private void Stream(MeshBuilder b, Watercourse stream)
    {
        for (var i = 0; i + 1 < stream.Points.Count; i += 2)
        {
            // Every second point is enough here. The index is held to the last point, so a stream
            // of 4 points gives the pieces 0 to 2 and 2 to 3.
            Vector3 p = stream.Points[i], q = stream.Points[Math.Min(i + 2, stream.Points.Count - 1)];
            // The cross product with the upward axis drops the fall of the water, so the ribbon is
            // level from bank to bank.
            var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, q - p)) * (stream.HalfWidth + 6);
            b.Quad(On(p - side), On(p + side), On(q + side), On(q - side), water, Vector3.UnitY);
        }

        Vector3 On(Vector3 p) => p with { Y = Height(new(p.X, p.Z)) + 5 };
    }

    /// <summary>Half as high as the land rises above its valley, and flat wherever a road runs or water lies.</summary>
    private float Height(Vector2 p) =>
        MathF.Max(0, world.Relief.AboveValley(p)) * 0.5f * Noise.Step(25, 240, world.Relief.RoadDistance(p)) * Noise.Step(Square * 1.5f, 240, world.Relief.LakeDistance(p, out _));

    private Rgba Paint(Vector2 p)
    {
        // The true height, not the halved and flattened one of the map. The later colours cover
        // the earlier, so high ground shows rock or heights even where woods grow.
        var height = world.Relief.Natural(p);
        var color = Rgba.Lerp(paint.Land, paint.Meadow, 0.5f + Noise.Waves(p.X / 260, p.Y / 260, 2, 121));
        color = Rgba.Lerp(color, paint.Woods, Noise.Step(0.36f, 0.56f, Wood(p)));
        color = Rgba.Lerp(color, paint.Rock, Noise.Step(150, 230, height));
        return Rgba.Lerp(color, paint.Heights, Noise.Step(240, 330, height)) with { A = 1 };
    }

    /// <summary>In the west the map ends in plain paper: there one looks past its edge, around the journal.</summary>
    private static Rgba Fade(Rgba color, Vector2 p) => Rgba.Lerp(color, MapPaper.Land, Noise.Step(600, Beyond, Terrain.Origin - p.X));

    /// <summary>Of the surroundings too: clearings are too small for a map.</summary>
    private float Wood(Vector2 p)
    {
        const int around = 6;
        // From here on the land rises to its last wall, and then there is no ground any more.
        const float border = 110;
        // The mean of the place and six points 45 metres around it. A lone clearing amid full
        // woods still gives 6 / 7 = 0.86, and a lone wooded spot only 0.14, too little to be
        // painted.
        var sum = At(p);
        for (var i = 0; i < around; i++) sum += At(p + WorldPlan.Forward(i * 360f / around) * Square * 1.5f);
        return sum / (around + 1);

        // Clamping leaves a point unchanged only inside the border, so this asks whether q lies
        // within it; outside, the natural woods are asked.
        float At(Vector2 q) => q == Vector2.Clamp(q, new(Terrain.Origin + border), new(world.Plan.Edge - border)) ? world.Landscape.Wood(q) : world.Landscape.NaturalWood(q);
    }

    private MeshRenderer? Part(SceneObject root, string name, Action<MeshBuilder> draw)
    {
        var builder = new MeshBuilder();
        draw(builder);
        if (builder.TriangleCount == 0) return null;
        var renderer = new SceneObject(name, root.Transform) { Layer = GameLayers.Map }.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial, renderer.CastsShadow) = (builder.Build(name), flat, false);
        return renderer;
    }
}
