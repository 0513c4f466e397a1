using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>Vehicles to look at, as they are packaged.</summary>
public static class VehicleSamples
{
    public static IEnumerable<string> Trucks => Vehicles.Trucks.All.Select(t => t.Name);

    public static IEnumerable<string> Trailers => Vehicles.Trailers.All.Select(t => t.Name);

    public static SceneObject Truck(string name, int grade = 2)
    {
        var plan = Vehicles.Trucks.All.First(t => t.Name == name);
        var root = new SceneObject(name);
        TruckShapes.Build(plan, (Grade)grade).Assemble(root, plan.Color);
        AddWheels(root, plan.Axles, plan.Axles[0], (Grade)grade);
        return root;
    }

    public static SceneObject Trailer(string name, int grade = 2)
    {
        var plan = Vehicles.Trailers.All.First(t => t.Name == name);
        var root = new SceneObject(name);
        TrailerShapes.Build(plan, (Grade)grade).Assemble(root, plan.Color);
        AddWheels(root, plan.Axles, float.NaN, (Grade)grade);
        return root;
    }

    /// <summary>As the driver sees it. Answers his eyes.</summary>
    public static Vector3 Cabin(string name)
    {
        var plan = Cabins.All.First(t => t.Name == name);
        var shapes = new CabinShapes(plan);
        var root = new SceneObject(name);
        var inside = new MeshBuilder();
        shapes.Inside(inside);
        Show(inside, "Inside", root);
        var wheel = new MeshBuilder { Place = shapes.SteeringWheel };
        shapes.Wheel(wheel);
        Show(wheel, "Steering wheel", root);
        var glass = new MeshBuilder();
        glass.BothSides(_ => shapes.MirrorGlass(glass));
        Show(glass, "Mirrors", root);
        return plan.Eye;
    }

    private static void Show(MeshBuilder b, string name, SceneObject root)
    {
        var renderer = new SceneObject(name, root.Transform).Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (b.Finished(name), new Material("Lit"));
    }

    private static void AddWheels(SceneObject root, float[] axles, float steered, Grade grade)
    {
        foreach (var axle in axles)
            foreach (var side in new[] { -1, 1 })
            {
                var b = new MeshBuilder();
                if (axle == steered) Wheels.Front(b, Disk.Steel, grade); else Wheels.Rear(b, Disk.Steel, grade);
                var wheel = new SceneObject("Wheel", root.Transform).Add<MeshRenderer>();
                wheel.Mesh = b.Finished("Wheel");
                wheel.SharedMaterial = new Material("Lit");
                wheel.Transform.LocalPosition = new(side * 1.02f, Wheels.Radius, axle);
                if (side > 0) wheel.Transform.LocalScale = new(-1, 1, 1);
            }
    }
}
