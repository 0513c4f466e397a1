using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>The cabin from inside, in the truck's space.</summary>
internal static class CabinLooks
{
    public static SceneObject Make(CabinPlan t, Grade grade)
    {
        var root = new SceneObject($"{t.Name}_Salon_{grade}");
        var shapes = new CabinShapes(t);
        Show("Inside", root, shapes.Inside);
        Show("Mirrors", root, glass => glass.BothSides(_ => shapes.MirrorGlass(glass)));

        var wheel = new SceneObject("Steering wheel", root.Transform) { Layer = GameLayers.Cabin };
        Matrix4x4.Decompose(shapes.SteeringWheel, out _, out var turn, out var place);
        (wheel.Transform.LocalPosition, wheel.Transform.LocalRotation) = (place, turn);
        Show("Wheel", wheel, shapes.Wheel);
        var touched = new BoxCollider { Size = new(0.5f, 0.5f, 0.08f), IsTrigger = true };
        wheel.Add(touched);
        root.Add(new VehicleSalon { SteeringWheelCollider = touched });
        return root;
    }

    private static void Show(string name, SceneObject parent, Action<MeshBuilder> draw)
    {
        var b = new MeshBuilder();
        draw(b);
        var renderer = new SceneObject(name, parent.Transform).Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials) = (b.Finished(name), [Looks.Own]);
    }
}
