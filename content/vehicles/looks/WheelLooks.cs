using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>A wheel as the styling shop sells it, with its tyre.</summary>
internal static class WheelLooks
{
    /// <summary>As the styling table names it; "Default" is what every truck has at first.</summary>
    public static string NameOf(Disk disk) => disk == Disk.Steel ? "Default" : disk.ToString();

    public static SceneObject Make(string name, Disk disk, bool isFront, Grade grade)
    {
        var b = new MeshBuilder();
        if (isFront) Wheels.Front(b, disk, grade); else Wheels.Rear(b, disk, grade);
        var wheel = new SceneObject(name);
        var renderer = wheel.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials) = (b.Finished(name), [Looks.Own]);
        return wheel;
    }
}
