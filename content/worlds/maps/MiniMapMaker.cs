/*
 * Builds a flat-coloured model of the world at its true place and size, for the minimap. Make lays
 * tiles of land and lakes, then a ribbon pair for each road, and one last mesh with crossings,
 * towers and buildings. Part turns each drawing function into a scene object below the root and
 * skips empty ones. Land is sunk below the real ground, and what lies on top is kept apart by
 * small lifts.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Content;

/// <summary>The model under the minimap's camera: the world in a few flat colours, at its own place and size.</summary>
internal sealed class MiniMapMaker(World world)
{
    private const float Square = 25, Edge = 2.2f;
    private const int Squares = 13;

    private static readonly Rgba water = MinimapColors.Water, road = MinimapColors.Road, edge = MinimapColors.RoadEdge, house = Rgba.Hex("6A6350");
    private readonly Material flat = new("Unlit", "MiniMap");
    private readonly Rgba land = world.Style.Map.SmallLand, woods = world.Style.Map.SmallWoods;
    private readonly LakeMesher lakes = new(world.Relief);

    public SceneObject Make()
    {
        var root = new SceneObject(world.Plan.Name) { Layer = GameLayers.MiniMap };
        // Tiles are 13 * 25 = 325 metres wide and the count is rounded up, so the last ones may
        // pass the world's edge; Land leaves out their surplus squares.
        var parts = (int)MathF.Ceiling((world.Plan.Edge - Terrain.Origin) / (Square * Squares));
        for (var z = 0; z < parts; z++)
            for (var x = 0; x < parts; x++) Part(root, "Land", b => Land(b, x * Squares, z * Squares));
        foreach (var line in world.Roads.Lines)
            Part(root, "Road", b =>
            {
                var half = line.IsDual ? 11f : 7;
                // The lifts rise in a fixed order: road edge 0.4, crossing edge 0.5, road 1.2,
                // crossing 1.3, island 1.6. Thus a crossing covers the road ends, and no edge
                // covers a road surface at the same height.
                RibbonMesher.Road(b, line, half + Edge, p => p + new Vector3(0, 0.4f, 0), edge);
                RibbonMesher.Road(b, line, half, p => p + new Vector3(0, 1.2f, 0), road);
            });
        Part(root, "Crossings", b =>
        {
            foreach (var crossing in world.Roads.Crossings)
            {
                RibbonMesher.Disc(b, crossing.Middle + new Vector3(0, 0.5f, 0), (crossing.IsRound ? 22 : 9) + Edge, edge);
                RibbonMesher.Disc(b, crossing.Middle + new Vector3(0, 1.3f, 0), crossing.IsRound ? 22 : 9, road);
                if (crossing.IsRound) RibbonMesher.Disc(b, crossing.Middle + new Vector3(0, 1.6f, 0), 8, land);
            }
            foreach (var tower in world.Towers) RibbonMesher.Disc(b, new Vector3(tower.Middle.X, tower.Base + 12, tower.Middle.Y), tower.Radius * 1.3f, woods * 1.15f);
            foreach (var building in world.Buildings)
            {
                var g = building.Ground;
                b.Quad(Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1), house, Vector3.UnitY);

                Vector3 Corner(int ahead, int right)
                {
                    // The first number runs along the building's length and the second across it,
                    // each from -1 to 1.
                    var p = g.At(ahead * g.HalfLength, right * g.HalfWidth);
                    return new(p.X, building.Place.Y + 0.5f, p.Y);
                }
            }
        });
        return root;
    }

    private void Land(MeshBuilder b, int fromX, int fromZ)
    {
        // The metre taken off below keeps rounding from adding a row at the edge. With an edge at
        // 6300 there are 240 squares a side, while 19 tiles offer 247; the last 7 are skipped.
        for (var z = fromZ; z < fromZ + Squares; z++)
            for (var x = fromX; x < fromX + Squares; x++)
                if (Terrain.Origin + x * Square < world.Plan.Edge - 1 && Terrain.Origin + z * Square < world.Plan.Edge - 1) Cut(x, z);

        void Cut(int x, int z)
        {
            var corner = new Vector2(Terrain.Origin) + new Vector2(x, z) * Square;
            // One question at the middle decides the colour of the whole square.
            b.Quad(At(x, z), At(x, z + 1), At(x + 1, z + 1), At(x + 1, z), world.Landscape.Wood(corner + new Vector2(Square / 2)) > 0.5f ? woods : land, Vector3.UnitY);
            // Unlike the land, the water keeps the lake's own level.
            lakes.Square(b, corner, Square, level => level, water);
        }

        // Well below the roads, so that no slope covers them.
        Vector3 At(int x, int z)
        {
            var p = new Vector2(Terrain.Origin) + new Vector2(x, z) * Square;
            var lowest = world.Terrain.Height(p);
            // The lowest of nine points: the corner and eight in a ring one square away. Squares
            // that share a corner get the same height for it, so no gaps open between them.
            for (var i = 0; i < 8; i++) lowest = MathF.Min(lowest, world.Terrain.Height(p + WorldPlan.Forward(i * 45) * Square));
            return new(p.X, lowest - 3, p.Y);
        }
    }

    private void Part(SceneObject root, string name, Action<MeshBuilder> draw)
    {
        var builder = new MeshBuilder();
        draw(builder);
        // Without triangles no object is made.
        if (builder.TriangleCount == 0) return;
        var renderer = new SceneObject(name, root.Transform) { Layer = GameLayers.MiniMap }.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial, renderer.CastsShadow) = (builder.Build(name), flat, false);
    }
}
