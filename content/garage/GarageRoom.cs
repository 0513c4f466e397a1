using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Garage;

internal static class GarageRoom
{
    public static SceneObject Make()
    {
        var room = new SceneObject("Garage");
        var b = new MeshBuilder();
        b.Quad(new(-8, 0, -12), new(-8, 0, 20), new(22, 0, 20), new(22, 0, -12), Rgba.Hex("#6B6058") with { A = 0.3f }, Vector3.UnitY);
        room.Add(new MeshRenderer { Mesh = b.Build("Floor"), SharedMaterials = [new Material("Lit")] });
        return room;
    }
}
