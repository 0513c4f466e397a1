/*
 * Builds the moving props of one cell from the yards, customs posts and rock falls of the world.
 * Make picks the sites that belong here, and Place sets a root object for each, relative to the
 * cell's corner. The root gets a trigger volume and a component that is handed the parts to move;
 * Child and Show make those parts and their meshes. Rocks and the loader also get animation clips,
 * whose tracks find their object by name, so a Path must match the name given to Child.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.World;

namespace Haulvane.Content;

/// <summary>What moves in a cell when somebody comes near: barriers, gates, falling rocks, a log loader.</summary>
internal sealed class PropMaker(World world, SceneObject cell, Vector3 corner, Func<Vector3, bool> isHere)
{
    /// <summary>
    /// Rocks and the loader answer to both layers; the entrances do not use this mask.
    /// </summary>
    private const int Visitors = 1 << GameLayers.Probe | 1 << GameLayers.Traffic;

    /// <summary>Around the way out of a yard: a truck is still in there when the end of its trailer has passed, whichever way it turns.</summary>
    private static readonly Vector3 BeforeYard = new(1, 2, 16), WholeTrain = new(30, 4, 58);

    private static readonly Rgba red = Rgba.Hex("B93A2E"), white = Rgba.Hex("EFEDE6"), steel = Rgba.Hex("8C9092"), log = Rgba.Hex("7D5C3E");

    public void Make()
    {
        foreach (var (site, lot) in world.Lots)
        {
            var edge = lot.At(0, -lot.HalfWidth);
            var front = new Vector3(edge.X, lot.Height, edge.Y);
            // The middle of the lot decides, not its front, so a single cell owns the prop even
            // where the front lies across a border.
            if (!isHere(new(lot.Middle.X, 0, lot.Middle.Y))) continue;
            // X comes before Z, so heading 0 looks along +Z and 90 along +X.
            var heading = MathF.Atan2(lot.Forward.X, lot.Forward.Y) * (180 / MathF.PI);
            var kind = world.Land.Yards.GetValueOrDefault(site.Id);
            if (site.Kind == SiteKind.Customs) Barrier(Place("Barrier", front, heading), new(6.6f, 0, 13), 0, 6.4f, new(1, 2, 13), new(14, 4, 40));
            else if (site.Kind != SiteKind.Yard) continue;
            else if (kind == YardKind.RailDepot) Barrier(Place("Barrier", front, heading), new(1.2f, 0, 12.2f), 90, 9, BeforeYard, WholeTrain);
            else if (kind == YardKind.Quarry) Gate(Place("Gate", front, heading));
            else if (kind == YardKind.Sawmill) Loader(Place("Loader", front, heading));
        }
        foreach (var line in world.Roads.Lines)
            if (RoadNetwork.CourseOf(world.Land, line.Road)?.RockFall is { } along && isHere(line.At(along).Middle)) RockFall(line, along);
    }

    private SceneObject Place(string name, Vector3 place, float heading)
    {
        // This layer is a default, which Entrance replaces for barriers and gates.
        var o = new SceneObject(name, cell.Transform) { Layer = GameLayers.Trigger };
        o.Transform.LocalPosition = place - corner;
        o.Transform.LocalEuler = new(0, heading, 0);
        return o;
    }

    /// <summary>The arm lies to the left of its post, so that it rises when it turns.</summary>
    private static void Barrier(SceneObject root, Vector3 post, float turn, float length, Vector3 before, Vector3 size)
    {
        Entrance(root, before, size);
        var stand = Child(root, "Post", post, turn);
        Show(stand, b => b.Box(new(0.1f, 0.6f, 0), new(0.4f, 1.2f, 0.4f), steel, 0.03f));
        // The arm's origin is its pivot at the post. Only the arm is handed to Barriers, so the
        // post stays still.
        var arm = Child(stand, "Arm", new(0, 1.05f, 0));
        Show(arm, b =>
        {
            const int pieces = 8;
            // Pieces run towards -X from the pivot: at a length of 6.4 each is 0.8 long and the
            // first is centred at -0.4.
            for (var i = 0; i < pieces; i++) b.Box(new(-length * (i + 0.5f) / pieces, 0, 0), new(length / pieces, 0.13f, 0.08f), i % 2 == 0 ? white : red);
        });
        root.Add<Barriers>().Borders = [arm.Transform];
    }

    /// <summary>Closes the way out of a yard; it slides behind the green strip.</summary>
    private static void Gate(SceneObject root)
    {
        Entrance(root, BeforeYard, WholeTrain);
        var rail = Child(root, "Rail", new(2, 0, 6));
        // The leaf is 10 long and centred at 6 + 11 = 17 from the root, so it closes 12 to 22.
        var leaf = Child(rail, "Leaf", new(0, 0, 11));
        Show(leaf, b =>
        {
            for (var i = 0; i <= 10; i++) b.Box(new(0, 0.95f, i - 5f), new(0.07f, 1.7f, 0.07f), steel);
            foreach (var up in new[] { 0.15f, 1.8f }) b.Box(new(0, up, 0), new(0.09f, 0.1f, 10), steel);
        });
        root.Add<Gates>().gates = [leaf.Transform];
    }

    private void RockFall(RoadLine line, float along)
    {
        var spot = line.At(along);
        // Rocks come from the side whose ground is higher 20 from the road; level ground counts as
        // the left-hand value, -1.
        var hand = world.Terrain.Height(Flat(spot.Beside(20))) > world.Terrain.Height(Flat(spot.Beside(-20))) ? 1 : -1;
        var root = Place("Rocks", spot.Middle, MathF.Atan2(spot.Forward.X, spot.Forward.Y) * (180 / MathF.PI));
        Volume(root, new(0, 2, 0), new(14, 4, 26));
        var rocks = root.Add<Rocks>();
        rocks.layerMask = Visitors;
        for (var i = 0; i < 3; i++)
        {
            var ahead = -8f + i * 8;
            // The stone stays at the root's origin and carries the animator, while only its child
            // Shape moves. The keys can therefore be given in the root's space.
            var stone = Child(root, "Rock" + i, Vector3.Zero);
            var shape = Child(stone, "Shape", Vector3.Zero);
            Show(shape, b => PlantShapes.DrawRock(b, Vector3.Zero, 0.55f + 0.12f * i, 7 + i, red: world.Style.Rock == Plant.RedRock));

            // From the top of the slope to the foot of the bank, where it sinks out of sight.
            List<PoseKey> way = [];
            for (var step = 0; step <= 8; step++)
            {
                var t = step / 8f;
                // Goes from 21 beside the road's middle to 2.4 beyond its edge: with a half width
                // of 4, from 21 to 6.4.
                var at = line.At(along + ahead).Beside(hand * (21 - t * (21 - spot.HalfWidth - 2.4f)));
                // The sine touches zero at each third of the way, which gives three hops, and 1 -
                // t makes each lower than the last. The 0.35 lifts the stone's origin off the
                // ground.
                var up = world.Terrain.Height(Flat(at)) + 0.35f + 0.7f * MathF.Abs(MathF.Sin(t * MathF.PI * 3)) * (1 - t);
                // Takes the world point into the root's space, so the root must have its place and
                // heading before this.
                var local = Vector3.Transform(at with { Y = up } - spot.Middle, Quaternion.Inverse(root.Transform.Rotation));
                // The time reaches 1 second halfway and 2.2 at the end; that last value is also
                // the length of the fall clip.
                way.Add(new(t * t * 0.4f + t * 1.8f, local, Turn.FromEuler(0, 0, hand * 200 * step), Vector3.One));
            }
            var animator = stone.Add<Animator>();
            // After the fall the stone is held 2 lower for 20 seconds, out of sight, before idle
            // puts it back on the slope. Without that wait it would jump up in plain view.
            animator.States =
            [
                new() { Name = "idle", Clip = Hold("rest", way[0], 1) },
                new() { Name = "fall", Clip = new() { Name = "fall", Seconds = way[^1].At, Tracks = [new() { Path = "Shape", Keys = [.. way] }] }, Next = "underground" },
                new() { Name = "underground", Clip = Hold("gone", way[^1] with { Position = way[^1].Position - Vector3.UnitY * 2 }, 20), Next = "idle" },
            ];
            rocks.anims.Add(animator);
        }

        static PoseClip Hold(string name, PoseKey pose, float seconds) =>
            new() { Name = name, Seconds = seconds, Tracks = [new() { Path = "Shape", Keys = [pose with { At = 0 }] }] };
    }

    /// <summary>Swings logs from the pile to a trailer that stands in the yard's middle.</summary>
    private static void Loader(SceneObject root)
    {
        // Covers 8 to 20 across the yard, so the machine at 23.5 stands outside its own trigger.
        Volume(root, new(14, 2, 0), new(12, 4, 44));
        var machine = Child(root, "Machine", new(23.5f, 0, 17.5f));
        Show(machine, b =>
        {
            b.Box(new(0, 1, 0), new(2.4f, 0.9f, 4.4f), Works.Yellow, 0.1f);
            b.Box(new(0, 2.1f, -1.1f), new(1.7f, 1.5f, 1.5f), Works.DarkSteel, 0.08f);
            foreach (var (x, z) in new[] { (-1.2f, -1.4f), (1.2f, -1.4f), (-1.2f, 1.4f), (1.2f, 1.4f) }) b.Cylinder(new(x - 0.25f, 0.65f, z), new(x + 0.25f, 0.65f, z), 0.65f, 0.65f, 11, Works.Rubber);
        });
        var crane = Child(machine, "Crane", new(0, 1.5f, 0.8f));
        Show(crane, b =>
        {
            b.Cylinder(Vector3.Zero, new(0, 2.4f, 0), 0.22f, 0.18f, 7, Works.Yellow);
            b.Cylinder(new(0, 2.3f, 0), new(0, 3.3f, 4.6f), 0.17f, 0.13f, 6, Works.Yellow);
            b.Cylinder(new(0, 3.3f, 4.6f), new(0, 2.4f, 6.6f), 0.13f, 0.1f, 6, Works.Yellow);
            b.Cylinder(new(0, 2.4f, 6.6f), new(0, 1.6f, 6.6f), 0.06f, 0.06f, 4, Works.DarkSteel);
            b.Box(new(0, 1.5f, 6.6f), new(0.9f, 0.25f, 0.3f), Works.DarkSteel);
        });
        // A child of the crane, so the logs swing with it without a track of their own.
        var wood = Child(crane, "Wood", new(0, 1.1f, 6.6f));
        Show(wood, b =>
        {
            // Integer division and remainder stack them: logs 0 and 1 lie side by side, log 2 on
            // top of log 0.
            for (var i = 0; i < 3; i++) b.Cylinder(new(-2, i / 2 * 0.4f, i % 2 * 0.45f - 0.2f), new(2, i / 2 * 0.4f, i % 2 * 0.45f - 0.2f), 0.24f, 0.22f, 7, log);
        });
        machine.Add<Forwarder>().wood = wood;

        // Each key sets the whole pose, so it repeats the crane's place on the machine. Change
        // both together, or the crane jumps when the clip plays.
        static PoseKey Key(float at, float yaw, float pitch) => new(at, new(0, 1.5f, 0.8f), Turn.FromEuler(pitch, yaw, 0), Vector3.One);
        var animator = machine.Add<Animator>();
        // The load clip starts and ends in the wait pose, so the change shows no jerk. The arm
        // dips over the pile from 1.5 to 2.5 and takes wood at 2, swings from 70 to -80, and lets
        // go at 8.8, just after its lowest point there.
        animator.States =
        [
            new() { Name = "wait", Clip = new() { Name = "wait", Tracks = [new() { Path = "Crane", Keys = [Key(0, 70, 0)] }] } },
            new()
            {
                Name = "load", Next = "wait",
                Clip = new()
                {
                    Name = "load", Seconds = 12,
                    Tracks = [new() { Path = "Crane", Keys = [Key(0, 70, 0), Key(1.5f, 70, 9), Key(2.5f, 70, 9), Key(4, 70, -6), Key(7.5f, -80, -6), Key(8.7f, -80, 5), Key(9.5f, -80, 0), Key(12, 70, 0)] }],
                    Events = [new() { At = 0.1f, Method = nameof(Forwarder.NoWoodEvent) }, new() { At = 2, Method = nameof(Forwarder.GetWoodEvent) }, new() { At = 8.8f, Method = nameof(Forwarder.NoWoodEvent) }],
                },
            },
        ];
        var start = root.Add<PlayAnimationOnTrigger>();
        start.layerMask = Visitors;
        start.anims.Add(new() { anim = animator, AnimationName = "load" });
    }

    /// <summary>Minds the player alone: a car that drives off on the street would close it on his trailer.</summary>
    private static void Entrance(SceneObject root, Vector3 middle, Vector3 size)
    {
        Volume(root, middle, size);
        // Must come after Place, which has set the trigger layer.
        root.Layer = GameLayers.Points;
    }

    private static void Volume(SceneObject root, Vector3 middle, Vector3 size)
    {
        // The box is given in the root's space and so turns with its heading.
        var box = root.Add<BoxCollider>();
        (box.IsTrigger, box.Center, box.Size) = (true, middle, size);
    }

    private static SceneObject Child(SceneObject parent, string name, Vector3 place, float heading = 0)
    {
        var o = new SceneObject(name, parent.Transform);
        o.Transform.LocalPosition = place;
        o.Transform.LocalEuler = new(0, heading, 0);
        return o;
    }

    private static void Show(SceneObject o, Action<MeshBuilder> draw)
    {
        var group = new Group(o.Name, hasFar: false);
        draw(group.Near(Surface.Solid));
        // Build hands back a sequence; walking it to the end makes sure that all its work is done,
        // even if it is lazy.
        foreach (var _ in group.Build(o, Layers.Default)) { }
    }

    private static Vector2 Flat(Vector3 p) => new(p.X, p.Z);
}
