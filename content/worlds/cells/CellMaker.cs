/*
 * Builds the scene of one cell from the plan of the whole world. Make sets the root at the cell's
 * corner and then lets each step add its objects below it. Most steps walk lists of the whole
 * world, keep what IsHere accepts, draw it into a Group, and turn that into objects once the
 * drawing is done. Colliders are made beside the shapes, through Solids or from the built meshes.
 * The quality enters through the ground's net and picture and the share of plants; the steps for
 * collision don't depend on it.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Content;

/// <summary>Makes one square of a world, at one quality, as a scene of its own.</summary>
internal sealed class CellMaker(World world, int x, int z, Detail detail)
{
    /// <summary>
    /// Shapes are given in world coordinates and stored relative to this corner. Groups subtract it
    /// through Place, other objects by hand, and a place that misses it ends up shifted by the
    /// corner's offset.
    /// </summary>
    private readonly Vector3 corner = new(Terrain.Origin + x * Terrain.CellSize, 0, Terrain.Origin + z * Terrain.CellSize);

    public SceneObject Make()
    {
        var cell = new SceneObject($"Cell_{x}_{z}");
        cell.Transform.Position = corner;
        Ground(cell);
        Roads(cell);
        Buildings(cell);
        Yards(cell);
        Roadsides(cell);
        Streets(cell);
        Plants(cell);
        new PropMaker(world, cell, corner, IsHere).Make();
        new Ambience(world, cell, corner, IsHere).Make();
        return cell;
    }

    /// <summary>
    /// The lower edges belong to the cell and the upper ones to its neighbour, so a thing right on
    /// a border is made once and not twice. Height plays no part.
    /// </summary>
    private bool IsHere(Vector3 p) =>
        p.X >= corner.X && p.Z >= corner.Z && p.X < corner.X + Terrain.CellSize && p.Z < corner.Z + Terrain.CellSize;

    private Group NewGroup(string name, bool hasFar = true) => new(name, hasFar) { Place = Matrix4x4.CreateTranslation(-corner) };

    private void Ground(SceneObject cell)
    {
        var mesher = new GroundMesher(world, world.Net(detail), x, z);
        var ground = new SceneObject("Ground", cell.Transform) { Layer = GameLayers.Land, Tag = "Static" };
        var renderer = ground.Add<MeshRenderer>();
        // Near and far mesh come from the same net and share one material, since both map the
        // picture over the full cell.
        renderer.Mesh = mesher.Mesh(fromAfar: false);
        renderer.FarMesh = mesher.Mesh(fromAfar: true);
        renderer.CastsShadow = false;
        // A copy, because the picture set below is this cell's own; on the shared material it
        // would replace that of the other cells. The name carries place and quality to keep the
        // copies apart.
        var material = Surfaces.Of(Surface.Ground).Copy($"Ground_{x}_{z}_{detail.Name}");
        var picture = Texture.FromPng(material.Name, world.Pictures.Png(x, z, detail.GroundPicture));
        picture.Sampling = Sampling.Mipmapped;
        material.Set("_MainTex", picture);
        renderer.SharedMaterial = material;
        var collider = ground.Add<GroundCollider>();
        collider.Surface = "Grass";
        // The heights come from the terrain itself and not from the net of this quality, so wheels
        // meet the same ground at each.
        collider.Set(mesher.Heights(), Terrain.Step);

        var water = NewGroup("Water", hasFar: false);
        mesher.Water(water);
        foreach (var o in water.Build(cell, Layers.Default)) o.Get<MeshRenderer>()!.CastsShadow = false;
    }

    private void Roads(SceneObject cell)
    {
        var roads = NewGroup("Road", hasFar: false);
        var mesher = new RoadMesher(world, roads, IsHere);
        foreach (var line in world.Roads.Lines) mesher.Draw(line);
        var crossings = new CrossingMesher(world, roads);
        foreach (var crossing in world.Roads.Crossings)
            if (IsHere(crossing.Middle)) crossings.Draw(crossing);
        var bridges = new BridgeMesher(world, roads, IsHere);
        foreach (var bridge in world.Bridges) bridges.Draw(bridge);
        // Tunnels go into groups of their own, since the loop below gives whatever is in roads the
        // surface of asphalt.
        Tunnels(cell);
        // The slabs have to be in the group before Build, or a yard would have neither a mesh nor
        // a collider.
        foreach (var lot in world.Lots.Values)
            if (IsHere(lot)) Slab(roads, lot);
        foreach (var o in roads.Build(cell, GameLayers.Road))
        {
            var collider = o.Add<MeshCollider>();
            collider.Surface = "Asphalt";
            collider.Mesh = o.Get<MeshRenderer>()!.Mesh;
            o.Get<MeshRenderer>()!.CastsShadow = false;
        }
    }

    /// <summary>
    /// The middle decides, so a yard that reaches over the border stays whole in one cell.
    /// </summary>
    private bool IsHere(in LevelGround lot) => IsHere(new Vector3(lot.Middle.X, 0, lot.Middle.Y));

    /// <summary>The asphalt of a yard, with a bank around it.</summary>
    private void Slab(Group roads, in LevelGround lot)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Span<Vector3> feet = stackalloc Vector3[4];
        for (var i = 0; i < 4; i++)
        {
            // Goes around the slab: back left, front left, front right, back right. Neighbours in
            // the array share an edge, which both quads below rely on.
            var (ahead, right) = (i is 1 or 2 ? 1 : -1, i < 2 ? -1 : 1);
            // The foot lies 0.9 lower and 1.5 further out at front, back and right. On the left it
            // gets no offset sideways, so that side drops upright.
            var (p, q) = (lot.At(ahead * lot.HalfLength, right * lot.HalfWidth), lot.At(ahead * (lot.HalfLength + 1.5f), right * (lot.HalfWidth + (right > 0 ? 1.5f : 0))));
            (corners[i], feet[i]) = (new(p.X, lot.Height, p.Y), new(q.X, lot.Height - 0.9f, q.Y));
        }
        // Paving keeps opacity and texture coordinates when the group finishes its mesh, unlike
        // Solid and Ground. The 0.1 therefore arrives as gloss, and the size of the slab as the
        // extent of its texture.
        roads.Near(Surface.Paving, 4).Quad(corners[0], corners[1], corners[2], corners[3], Rgba.White with { A = 0.1f }, Vector3.UnitY, new(lot.HalfWidth * 2, lot.HalfLength * 2));
        var middle = new Vector3(lot.Middle.X, lot.Height, lot.Middle.Y);
        for (var i = 0; i < 4; i++)
        {
            var next = (i + 1) % 4;
            // The direction leans outwards and up: for an edge 15 from the middle it is 15 out and
            // 20 up. The last turn joins corner 3 to corner 0 and closes the bank.
            roads.Near(Surface.Ground, 4).Quad(corners[i], corners[next], feet[next], feet[i], world.Style.Gravel, (corners[i] + corners[next]) / 2 - middle + Vector3.UnitY * 20);
        }
    }

    private void Yards(SceneObject cell)
    {
        var group = NewGroup("Yards");
        foreach (var (site, lot) in world.Lots)
        {
            if (!IsHere(lot)) continue;
            // Picks the quarter of the cell whose mesh takes the next shapes. It has to come
            // before the drawing, else they land in the quarter of the lot before.
            group.StandAt(new(lot.Middle.X, 0, lot.Middle.Y));
            using var plot = new Plot(group, lot, site.Id, world.Style);
            if (site.Kind == SiteKind.Yard) YardShapes.Draw(plot, world.Land.Yards.GetValueOrDefault(site.Id));
            else StationShapes.Draw(plot, site.Kind);
            // Solids and roofs are read after the shapes have been drawn into the plot. A roof
            // goes to Overhead and not to Box, which keeps it apart from what stands on the
            // ground.
            foreach (var solid in plot.Solids) Solids.Box(cell, solid.Foot - corner, solid.Heading, solid.Size);
            foreach (var roof in plot.Overhead) Solids.Overhead(cell, roof.Foot - corner, roof.Heading, roof.Size);
            if (site.Kind == SiteKind.Garage) GarageSigns.Add(cell, corner, lot, site.Id);
        }
        foreach (var square in world.Squares)
        {
            if (!IsHere(square.Ground)) continue;
            group.StandAt(new(square.Ground.Middle.X, 0, square.Ground.Middle.Y));
            foreach (var solid in SquareShapes.Draw(group, square, world.Style)) Solids.Box(cell, solid.Foot - corner, solid.Heading, solid.Size);
        }
        // Build is an iterator: it creates its objects while somebody walks through it. Without
        // this empty loop nothing of the group would appear.
        foreach (var _ in group.Build(cell, Layers.Default)) { }
    }

    private void Roadsides(SceneObject cell)
    {
        // Four groups, because each gets its own treatment below: rails go on a layer of their
        // own, crops cast no shadow, and only the things have a far mesh.
        Group things = NewGroup("Roadside"), rails = NewGroup("GuardRails", hasFar: false), wires = NewGroup("Wires", hasFar: false), crops = NewGroup("Crops", hasFar: false);
        var furniture = new RoadFurniture(world, things, rails, IsHere);
        foreach (var line in world.Roads.Lines) furniture.Draw(line);
        furniture.PowerLines(wires);
        foreach (var crossing in world.Roads.Crossings)
        {
            if (!IsHere(crossing.Middle)) continue;
            new CrossingFurniture(world.Style, things).Draw(crossing);
            new CrossingRules(cell, corner).Make(crossing);
        }
        new Boards(world, cell, things, corner, IsHere).Draw();
        new CropRows(world, crops, corner).Draw();
        // Draws into three of the groups, so none of them may be built before it.
        new RoadBorders(world, things, wires, rails, IsHere).Draw();
        foreach (var solid in new FarmLife(world, things, corner).Draw()) Solids.Box(cell, solid.Foot - corner, solid.Heading, solid.Size);
        foreach (var _ in things.Build(cell, Layers.Default)) { }
        // Build makes what is seen; the crowns, brush and walls gathered in the same group get
        // their colliders here.
        things.BuildUnseen(cell);
        foreach (var _ in wires.Build(cell, Layers.Default)) { }
        foreach (var o in crops.Build(cell, Layers.Default)) o.Get<MeshRenderer>()!.CastsShadow = false;
        foreach (var _ in rails.Build(cell, GameLayers.Bounds)) { }
        // The walls among them go on the layer of rails instead of the usual Bounds.
        rails.BuildUnseen(cell, GameLayers.Rails);
    }

    private void Streets(SceneObject cell)
    {
        var group = NewGroup("Streets");
        foreach (var solid in new StreetLife(world, group, IsHere).Draw()) Solids.Box(cell, solid.Foot - corner, solid.Heading, solid.Size, "Kerbside", GameLayers.Bounds);
        var gardens = new FrontGardens(world, group);
        foreach (var building in world.Buildings)
        {
            if (!IsHere(building.Place)) continue;
            group.StandAt(building.Place);
            gardens.Draw(building);
        }
        foreach (var _ in group.Build(cell, Layers.Default)) { }
        group.BuildUnseen(cell);
    }

    private void Tunnels(SceneObject cell)
    {
        Group tube = NewGroup("Tunnel", hasFar: false), hill = NewGroup("TunnelHill", hasFar: false), lights = NewGroup("TunnelLights", hasFar: false);
        new TunnelMesher(world, tube, hill, lights, IsHere).Draw();
        foreach (var o in lights.Build(cell, Layers.Default)) o.Get<MeshRenderer>()!.CastsShadow = false;
        TunnelVolumes.Add(world, cell, corner, IsHere);
        TunnelRain.Add(world, cell, corner, IsHere);
        // On the layer of houses, which keep the chase camera inside.
        foreach (var o in tube.Build(cell, Layers.Default)) o.Add<MeshCollider>().Mesh = o.Get<MeshRenderer>()!.Mesh;
        // The hill over a tunnel counts as ground: the same layer and the same surface as the
        // terrain's collider.
        foreach (var o in hill.Build(cell, GameLayers.Land))
        {
            var collider = o.Add<MeshCollider>();
            collider.Surface = "Grass";
            collider.Mesh = o.Get<MeshRenderer>()!.Mesh;
        }
    }

    private void Buildings(SceneObject cell)
    {
        var group = NewGroup("Buildings");
        foreach (var building in world.Buildings)
        {
            if (!IsHere(building.Place)) continue;
            group.StandAt(building.Place);
            world.Style.Houses.Draw(group, building);
            var ground = building.Ground;
            // The box ends at the walls. Half sizes are doubled, as Solids takes full ones.
            Solids.Box(cell, building.Place - corner, building.Heading, new(ground.HalfWidth * 2, building.Height, ground.HalfLength * 2));
            // The camera keeps off the eaves and the roof too.
            Solids.Overhead(cell, building.Place - corner, building.Heading, new((ground.HalfWidth + building.Eaves) * 2, building.Height + 3, (ground.HalfLength + building.Eaves) * 2));
            if (building.Kind != BuildingKind.Motel) continue;
            // Its sign stands far before it, in the way of trucks and of the camera.
            var mast = building.Place - corner + Vector3.Transform(Building.MastOf(Building.SizeOf(building.Kind, building.Seed)), Turn.FromEuler(0, building.Heading, 0));
            // The mast is 8 high. The board's volume starts at 5 and is 3 high, so both end at the
            // same height.
            Solids.Box(cell, mast, building.Heading, new(0.32f, 8, 0.32f));
            Solids.Overhead(cell, mast + Vector3.UnitY * 5, building.Heading, new(5.4f, 3, 0.3f));
        }
        foreach (var (place, heading) in world.Cars)
        {
            if (!IsHere(place)) continue;
            group.StandAt(place);
            // The last argument comes from the car's place, so the same car gets the same number
            // whenever its cell is made, at each quality.
            ParkedCars.Draw(group.Near(Surface.Solid, 400), group.Far(Surface.Solid, 30), place, heading, (int)place.X);
            Solids.Box(cell, place - corner, heading, ParkedCars.Size);
        }
        foreach (var _ in group.Build(cell, Layers.Default)) { }
    }

    private void Plants(SceneObject cell)
    {
        const float reach = 45;
        var group = new Group("Plants") { Place = Matrix4x4.CreateTranslation(-corner), FarDistance = 180 };
        // Trunks become a collider and no renderer, so they are kept out of the group.
        var trunks = new MeshBuilder { Place = Matrix4x4.CreateTranslation(-corner) };
        foreach (var planted in world.Plants(x, z))
        {
            group.StandAt(planted.Place);
            // What a truck could run into is there at every quality.
            var isNear = world.Terrain.RoadDistance(new(planted.Place.X, planted.Place.Z)) < reach;
            // Beyond 45 from a road both are false, and a tree or rock there has no collider and
            // may be thinned out.
            var (isTrunk, isRock) = (isNear && PlantShapes.HasTrunk(planted.Plant), isNear && PlantShapes.IsRock(planted.Plant));
            // The number hangs on the plant's seed and not on the quality: a plant with 0.5 is
            // missing at Low (0.4) and drawn at Medium (0.7) and High (1).
            if (isTrunk || isRock || Noise.Chance(planted.Seed, 8, 90) < detail.Plants) PlantShapes.Draw(group, planted.Plant, planted.Place, planted.Size, planted.Seed, isNear);
            if (isTrunk) trunks.Cylinder(planted.Place, planted.Place + Vector3.UnitY * 3, 0.3f, 0.25f, 4, Rgba.White, caps: false);
            if (isRock) Solids.Rock(cell, planted.Place - corner, planted.Size, planted.Seed);
        }
        const float tallest = 14;
        foreach (var tower in world.Towers)
            if (IsHere(new(tower.Middle.X, 0, tower.Middle.Y))) tower.Draw(trunks, tallest);
        foreach (var _ in group.Build(cell, Layers.Default)) { }
        group.BuildUnseen(cell);
        // Without a trunk, or a tower that added to the mesh, there is nothing to collide with,
        // and no object is made. What is seen must be built before this return.
        if (trunks.TriangleCount == 0) return;
        var collider = new SceneObject("Trunks", cell.Transform) { Layer = Layers.Default, Tag = "Static" }.Add<MeshCollider>();
        collider.Mesh = trunks.Build("Trunks");
    }
}
