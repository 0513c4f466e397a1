/*
 * Builds the inside of a cab as one tree of scene objects. CabinShapes gives the meshes and their
 * places, Show turns each drawing into a child with a renderer, and Stand and Touched give a place
 * and a trigger box to what the hand can reach. Make ties these to the components that use them:
 * the salon holds the colliders and the mirrors camera, the wipers hold the windscreen and their
 * arms. The salon is made before CabinInstruments.Add, which takes it as an argument.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;
using Haulvane.Game.World;

namespace Haulvane.Content.Vehicles;

/// <summary>The cabin from inside, in the truck's space: what one sees, reads and touches.</summary>
internal static class CabinLooks
{
    public static SceneObject Make(CabinPlan t, Grade grade)
    {
        var root = new SceneObject($"{t.Name}_Salon_{grade}");
        var shapes = new CabinShapes(t);
        Show("Inside", root, shapes.Inside);

        // The mesh and the collider both belong to this stand, so turning it turns them together
        // about the stand's own axes.
        var wheel = Stand("Steering wheel", shapes.SteeringWheel, root);
        Show("Wheel", wheel, shapes.Wheel);

        var salon = new VehicleSalon
        {
            SteeringWheelCollider = Touched(wheel, new(0.5f, 0.5f, 0.08f)),
            MirrorsCamera = Mirrors(shapes, root),
            NavigatorCollider = Touched(Stand("Navigator", shapes.Navigator, root), new(CabinShapes.NavigatorSize, 0.05f)),
        };
        root.Add(salon);
        AddWindscreen(shapes, root);
        CabinInstruments.Add(salon, shapes, root);
        return root;
    }

    /// <summary>An empty object where the dashboard has room for it.</summary>
    public static SceneObject Stand(string name, Matrix4x4 place, SceneObject root)
    {
        var o = new SceneObject(name, root.Transform) { Layer = GameLayers.Cabin };
        // Only turn and position are taken over. A scale in the matrix is dropped, so sizes have
        // to come separately, as they do for the colliders.
        Matrix4x4.Decompose(place, out _, out var turn, out var position);
        (o.Transform.LocalPosition, o.Transform.LocalRotation) = (position, turn);
        return o;
    }

    public static BoxCollider Touched(SceneObject o, Vector3 size)
    {
        var collider = new BoxCollider { Size = size, IsTrigger = true };
        o.Add(collider);
        return collider;
    }

    private static void AddWindscreen(CabinShapes shapes, SceneObject root)
    {
        var screen = Show("Windscreen", root, shapes.Windscreen);
        var glass = new Material("Glass", "Windscreen");
        glass.Set("_Color", new Rgba(1, 1, 1, 0));
        glass.Set("_Mirrors", 0);
        (screen.SharedMaterials, screen.CastsShadow) = ([glass], false);
        // The list holds the arms that Wiper returns, not the leaning mounts above them.
        root.Add(new WeatherWipers { _windowRenderer = screen, _wipers = [.. shapes.Wipers.Select(place => Wiper(place, shapes, root))] });
    }

    private static SceneObject Wiper(Vector3 place, CabinShapes shapes, SceneObject root)
    {
        // The arm turns about the screen's own upright axis, which leans.
        var lean = VehicleRig.Spot("Wiper", place, root);
        lean.Transform.LocalRotation = Turn.FromEuler(-shapes.ScreenLean, 0, 0);
        // Place and lean stay on the outer object, while this inner one starts unturned. A
        // rotation set on the arm therefore keeps the lean; set on the outer object it would
        // overwrite it.
        var arm = new SceneObject("Arm", lean.Transform);
        Show("Blade", arm, shapes.Wiper);
        return arm;
    }

    private static SalonMirrorsCamera Mirrors(CabinShapes shapes, SceneObject root)
    {
        // One pixel wide and two high, at four bytes a pixel.
        var mirrors = new SalonMirrorsCamera { GlassTexture = Texture.FromPixels("Mirror", 1, 2, [0xA9, 0xBC, 0xC8, 0xFF, 0x76, 0x84, 0x78, 0xFF]) };
        (mirrors.RightMirrorMesh, mirrors.RightMirrorParent, mirrors.RightMirrorRenderTexture) = Mirror("Right mirror", 1, shapes, root);
        (mirrors.LeftMirrorMesh, mirrors.LeftMirrorParent, mirrors.LeftMirrorRenderTexture) = Mirror("Left mirror", -1, shapes, root);
        root.Add(mirrors);
        return mirrors;
    }

    private static (MeshRenderer Glass, SceneObject Mount, RenderTexture Picture) Mirror(string name, int side, CabinShapes shapes, SceneObject root)
    {
        var picture = new RenderTexture(192, 512) { Name = name };
        // The left glass is drawn through Solids.Mirror, the right one as it is. The using ends
        // the transform before Show finishes the mesh.
        var glass = Show(name, root, b => { using (b.At(side < 0 ? Solids.Mirror : Matrix4x4.Identity)) shapes.MirrorGlass(b, side); });
        // Takes the place of the material that Show has just set.
        glass.SharedMaterials = [new Material("Unlit", name)];
        var place = shapes.MirrorPlace(side).Translation;
        // X counts as a distance from the middle, so the 0.05 is added before the sign: 1.30
        // becomes 1.35 on the right and -1.35 on the left. The turn below is likewise 177.5
        // degrees on the right and 182.5 on the left.
        var mount = VehicleRig.Spot(name + " view", place with { X = side * (place.X + 0.05f) }, root);
        // Back along the trailer, a little outwards and down to the road.
        mount.Transform.LocalRotation = Turn.FromEuler(5, 180 - side * 2.5f, 0);
        return (glass, mount, picture);
    }

    /// <summary>
    /// The drawing must be complete when draw returns, as the mesh is finished right after it.
    /// Looks.Own makes a new material at each call, so changing one part's material leaves the
    /// others alone.
    /// </summary>
    private static MeshRenderer Show(string name, SceneObject parent, Action<MeshBuilder> draw)
    {
        var b = new MeshBuilder();
        draw(b);
        var renderer = new SceneObject(name, parent.Transform).Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials) = (b.Finished(name), [Looks.Own]);
        return renderer;
    }
}
