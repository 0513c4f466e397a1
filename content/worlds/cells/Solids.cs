using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What vehicles run into, apart from what is seen.</summary>
internal static class Solids
{
    /// <summary>A box that stands on a place in the cell; size is width, height, length.</summary>
    public static SceneObject Box(SceneObject cell, Vector3 foot, float heading, Vector3 size, string name = "Solid", int layer = Layers.Default)
    {
        var o = new SceneObject(name, cell.Transform) { Layer = layer, Tag = "Static" };
        o.Transform.LocalPosition = foot;
        o.Transform.LocalEuler = new(0, heading, 0);
        var box = o.Add<BoxCollider>();
        box.Center = new(0, size.Y / 2 - 0.5f, 0);
        box.Size = size + Vector3.UnitY;
        // No rougher than a truck's side: whoever leans against a house can drive off along it.
        box.Grip = 0.3f;
        return o;
    }

    /// <summary>Upright, and higher than it looks: a truck would drive up a slope, and rest on it with its wheels in the air.</summary>
    public static void Rock(SceneObject cell, Vector3 foot, float size, int seed) => Box(cell, foot, PlantShapes.Heading(seed), new(1.9f * size, 1.6f, 1.5f * size));

    /// <summary>What hangs over the ground, for the camera alone; the foot is its lower side.</summary>
    public static void Overhead(SceneObject cell, Vector3 foot, float heading, Vector3 size)
    {
        var box = Box(cell, foot, heading, size, "Overhead", Game.Core.GameLayers.View).Get<BoxCollider>()!;
        (box.Center, box.Size) = (new(0, size.Y / 2, 0), size);
    }
}
