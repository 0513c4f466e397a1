/*
 * Puts together plain trucks, trailers and wheels from boxes, cylinders and a few quads, ready
 * with the components that the game expects. Truck and Trailer fill mesh builders, turn them into
 * renderers through Part, and enter renderers and lamps in an ExteriorController that is added to
 * the root at the end. Truck also has CabinRig make its cabin a body of its own. Wheels are
 * separate objects and are not attached here.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Truck;
using static Haulvane.Content.MeshBuilder;

namespace Haulvane.Content.Vehicles;

/// <summary>Simple bodies for vehicles that nobody has drawn yet.</summary>
internal static class PlainLooks
{
    private static readonly Rgba iron = Paint("#2c2f33", 0.3f), glass = Paint("#1b2733", 0.9f), rubber = Paint("#1d1d1f", 0.1f), rim = Paint("#b9bec4", 0.7f);

    /// <summary>
    /// Both variants draw with the same built-in shader and differ in name alone.
    /// </summary>
    public static Shader PaintShader(bool simple = false) => new() { Name = simple ? "TARNOQ/TruckX_2.2_Simple" : "TARNOQ/TruckX_2.2", BuiltIn = "Paint" };

    public static SceneObject Truck(string name, string color)
    {
        var root = new SceneObject(name);
        var exterior = new ExteriorController();
        var paint = new Material { Name = name + " Paint", Shader = PaintShader() };
        paint.Set("_Color", Rgba.Hex(color));
        var own = new Material("Lit", name + " Parts");

        var frame = new MeshBuilder();
        frame.Box(new(0, 0.85f, -0.9f), new(0.9f, 0.28f, 5.4f), iron, 0.03f);
        frame.Box(new(0, 0.55f, 2.9f), new(2.45f, 0.4f, 0.25f), iron, 0.06f);
        for (var side = -1; side <= 1; side += 2)
        {
            frame.Cylinder(new(side * 0.85f, 0.75f, -0.9f), new(side * 0.85f, 0.75f, 0.3f), 0.33f, 0.33f, 14, Paint("#c9ced3", 0.8f));
            frame.Box(new(side * HalfTrack, 1.12f, -2.1f), new(0.5f, 0.05f, 1.25f), iron, 0.02f);
        }
        frame.Box(new(0, 1.1f, -1.8f), new(0.9f, 0.1f, 0.9f), iron, 0.03f);
        var chassis = Part(root, "Chassis", frame, own);

        // The cabin's origin in the truck's space. The same value must go into the shell's Place,
        // the two spots and CabinRig.Make, or the cabin would stand beside its place.
        var hinge = new Vector3(0, 1.1f, 2.7f);
        var cabin = new SceneObject("Cabin", root.Transform);
        // Lets the shell be drawn in the truck's numbers: a point at y = 0.95, z = 2.95 is stored
        // as -0.15, 0.25, and comes back to its place when the cabin is moved to the hinge.
        var shell = new MeshBuilder { Place = Matrix4x4.CreateTranslation(-hinge) };
        // The outline is a side view, with z first and height second, drawn out over the width.
        shell.Extrude([new(2.95f, 0.95f), new(2.98f, 1.95f), new(2.72f, 2.95f), new(2.5f, 3.1f), new(0.98f, 3.1f), new(0.95f, 0.95f)], -1.22f, 1.22f, Paint("#ffffff", 1));
        // What follows goes into part 1 and so gets the second material, own; the shell before it
        // is part 0 and takes the paint.
        shell.Part(1);
        // Leans with the front and stays about 0.035 before it, so that the shell does not cover
        // the glass.
        shell.Quad(new(-1.08f, 2.0f, 3f), new(1.08f, 2.0f, 3f), new(1.04f, 2.86f, 2.78f), new(-1.04f, 2.86f, 2.78f), glass, Vector3.UnitZ);
        shell.Box(new(0, 1.45f, 2.99f), new(1.5f, 0.6f, 0.05f), iron, 0.02f);
        for (var side = -1; side <= 1; side += 2)
        {
            // 0.015 outside the shell's wall at 1.22, for the same reason as the windscreen.
            shell.Quad(new(side * 1.235f, 2.0f, 1.4f), new(side * 1.235f, 2.0f, 2.6f), new(side * 1.235f, 2.75f, 2.45f), new(side * 1.235f, 2.75f, 1.4f), glass, Vector3.UnitX * side);
            shell.Box(new(side * 1.42f, 2.35f, 2.7f), new(0.2f, 0.7f, 0.12f), iron, 0.04f);
        }
        var shellPart = Part(cabin, "Shell", shell, paint, own);
        // Painting, vinyl and skin all work on the one shell, as there is no other painted piece.
        var styling = new StylingObjects();
        (styling._painting._targetObject, styling._vinil._targetObject, styling._skin._targetObject) = (shellPart, shellPart, shellPart);
        // Both spots are children of the cabin, so the hinge is taken off their places and they
        // nod along with it.
        styling._roof._parentObject = VehicleRig.Spot("Roof", new Vector3(0, 3.1f, 2.2f) - hinge, cabin);
        styling._bullbar.ParentObject = VehicleRig.Spot("Bullbar", new Vector3(0, 0.9f, 3) - hinge, cabin);
        // From the hinge the box reaches up and back: in the truck's space from y = 1.1 to 3.1 and
        // from z = 0.8 to 2.7.
        exterior.cabineController = CabinRig.Make(cabin, hinge, new Vector3(2.4f, 2, 1.9f), styling);

        var lights = exterior.lights;
        lights.headLights = Lamps(root, "Head lamps", new(0.9f, 0.85f, 2.98f), "#fff4d6");
        lights.dayLights = Lamps(root, "Day lamps", new(0.6f, 0.62f, 3.03f), "#ffffff");
        lights.rearLights = Lamps(root, "Rear lamps", new(0.8f, 0.85f, -3.03f), "#a01010");
        // Set further in than the rear lamps: these end at x = 0.66 and the others start at 0.69,
        // so the two do not overlap.
        lights.stopLights = Lamps(root, "Stop lamps", new(0.55f, 0.85f, -3.03f), "#ff2010");
        // One blinker in front and one behind for each side, added to the lists that the groups
        // already have.
        foreach (var (side, group) in new[] { (-1, lights.leftBlinkers), (1, lights.rightBlinkers) })
        {
            group.lightMeshRenderers.Add(Lamp(root, "Blinker", new(side * 1.15f, 0.85f, 2.95f), "#ff9a10"));
            group.lightMeshRenderers.Add(Lamp(root, "Blinker", new(side * 1.1f, 0.85f, -3.03f), "#ff9a10"));
        }
        exterior._meshRenderer = [chassis, shellPart];
        root.Add(exterior);
        return root;
    }

    public static SceneObject Trailer(string name)
    {
        var root = new SceneObject(name);
        var own = new Material("Lit", name + " Parts");
        var paint = new Material { Name = name + " Skin", Shader = PaintShader() };
        paint.Set("_Color", Rgba.Hex("#dfe3e6"));
        var box = new MeshBuilder();
        // The origin lies under the middle of the box, which reaches from z = -6.7 to 6.7 and
        // starts 1.25 above the ground.
        box.Box(new(0, 2.6f, 0), new(2.5f, 2.7f, 13.4f), Paint("#ffffff", 0.5f), 0.05f);
        var body = Part(root, "Box", box, paint);
        var frame = new MeshBuilder();
        frame.Box(new(0, 1.05f, -0.4f), new(1.1f, 0.3f, 12.4f), iron, 0.03f);
        for (var side = -1; side <= 1; side += 2) frame.Box(new(side * 1.15f, 0.8f, 0.6f), new(0.05f, 0.5f, 3.2f), iron, 0.02f);
        var chassis = Part(root, "Frame", frame, own);
        var exterior = new ExteriorController { _meshRenderer = [body, chassis] };
        exterior.lights.rearLights = Lamps(root, "Rear lamps", new(0.95f, 0.95f, -6.75f), "#a01010");
        exterior.lights.stopLights = Lamps(root, "Stop lamps", new(0.7f, 0.95f, -6.75f), "#ff2010");
        root.Add(exterior);
        // An empty child; nothing is loaded into it here.
        var cargo = new SceneObject("Cargo", root.Transform);
        cargo.SetActive(true);
        return root;
    }

    /// <summary>A wheel on the left side; its outer face looks to -x.</summary>
    public static SceneObject Wheel(string name, bool isFront)
    {
        var b = new MeshBuilder();
        // Both kinds start at the same outer face and grow inwards: a front wheel ends at x =
        // 0.13, a rear one at 0.39. The rear is one broad drum in place of twins.
        var width = isFront ? 0.3f : 0.56f;
        Vector3 outer = new(-0.17f, 0, 0), inner = outer + Vector3.UnitX * width;
        b.Cylinder(outer, inner, 0.5f, 0.5f, 24, rubber);
        b.Cylinder(outer - Vector3.UnitX * 0.012f, outer, 0.29f, 0.31f, 20, rim);
        // The hub stands out by 0.1 in front but by 0.03 at the rear.
        b.Cylinder(outer - Vector3.UnitX * (isFront ? 0.1f : 0.03f), outer, 0.12f, 0.16f, 12, iron);
        for (var i = 0; i < 8; i++)
        {
            var angle = i * MathF.Tau / 8;
            // On a circle between the hub, 0.16 at its widest, and the edge of the rim. The foot
            // is 0.01 before the tyre and the rim's face 0.012, so the bolts sit in the rim
            // without a gap.
            var bolt = outer + new Vector3(-0.01f, MathF.Cos(angle) * 0.21f, MathF.Sin(angle) * 0.21f);
            b.Cylinder(bolt - Vector3.UnitX * 0.035f, bolt, 0.025f, 0.03f, 6, iron);
        }
        var wheel = new SceneObject(name);
        var renderer = wheel.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials) = (b.Build(name), [new Material("Lit", "Wheel")]);
        return wheel;
    }

    private const float HalfTrack = VehicleRig.HalfTrack;

    /// <summary>
    /// The materials must come in the order of the builder's parts: the first for part 0, the next
    /// for part 1.
    /// </summary>
    private static MeshRenderer Part(SceneObject parent, string name, MeshBuilder mesh, params Material[] materials)
    {
        var renderer = new SceneObject(name, parent.Transform).Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials) = (mesh.Build(name), materials);
        return renderer;
    }

    /// <summary>
    /// Takes the place of the right lamp and mirrors it in x for the left; the right one comes
    /// first in the list.
    /// </summary>
    private static Lights.VehicleLight Lamps(SceneObject root, string name, Vector3 right, string color) =>
        new() { lightMeshRenderers = [Lamp(root, name, right, color), Lamp(root, name, right * new Vector3(-1, 1, 1), color)] };

    /// <summary>
    /// Makes a new material for each lamp, so that changing one leaves its neighbours as they are.
    /// </summary>
    private static MeshRenderer Lamp(SceneObject root, string name, Vector3 place, string color)
    {
        var b = new MeshBuilder();
        b.Box(place, new(0.22f, 0.16f, 0.06f), Paint(color, 0.8f), 0.02f);
        return Part(root, name, b, new Material("Lit", name));
    }
}
