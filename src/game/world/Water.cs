using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>Lakes and streams are pictures that wheels go through. This reads from what one sees how high the water stands.</summary>
public static class Water
{
    /// <summary>The name of a cell's sheets of water.</summary>
    private const string Sheet = "Water";

    /// <summary>Metres of water above a point; 0 on dry land.</summary>
    public static float DepthAt(Vector3 point)
    {
        var deepest = 0f;
        foreach (var scene in Scenes.Loaded)
            foreach (var root in scene.Roots)
                foreach (var part in root.Transform.Children)
                    if (part.Object.Name == Sheet && part.Object.Get<MeshRenderer>()?.Mesh is { } mesh && SurfaceAt(mesh, part.ToLocalPoint(point)) is { } above) deepest = MathF.Max(deepest, above);
        return deepest;
    }

    /// <summary>From the point up to the sheet.</summary>
    private static float? SurfaceAt(Mesh mesh, Vector3 point)
    {
        var box = mesh.Bounds;
        if (point.X < box.Min.X || point.X > box.Max.X || point.Z < box.Min.Z || point.Z > box.Max.Z || point.Y > box.Max.Y) return null;
        for (var i = 0; i + 2 < mesh.Indices.Count; i += 3)
        {
            Vector3 a = Corner(i), b = Corner(i + 1) - a, c = Corner(i + 2) - a, p = point - a;
            var area = b.X * c.Z - c.X * b.Z;
            if (area == 0) continue;
            var (u, v) = ((p.X * c.Z - c.X * p.Z) / area, (b.X * p.Z - p.X * b.Z) / area);
            if (u >= 0 && v >= 0 && u + v <= 1) return u * b.Y + v * c.Y - p.Y;
        }
        return null;

        Vector3 Corner(int index) => mesh.Vertices[mesh.Indices[index]].Position;
    }
}

/// <summary>For those who ask all the time: the water is looked at twice a second.</summary>
public sealed class Sounding
{
    /// <summary>Metres that no truck stands in by will.</summary>
    public const float Wet = 0.4f;

    private const float Every = 0.5f;
    private double next;
    private float depth;

    public float At(Vector3 place)
    {
        if (Time.Now < next) return depth;
        next = Time.Now + Every;
        return depth = Water.DepthAt(place);
    }
}
