using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What shines at night: a bright pane below the lamp and a glow around it.</summary>
internal static class StreetLamps
{
    private static readonly Rgba pane = Rgba.Hex("FFF1CC"), glow = Rgba.Hex("FFD79A") with { A = 0.9f };

    /// <param name="ground">How far below the lamp its light falls; 0 where it hangs under a roof.</param>
    public static void Light(MeshBuilder b, Vector3 lamp, float ground = 0)
    {
        b.Part((int)Surface.Solid).Quad(lamp + new Vector3(-0.3f, 0, -0.14f), lamp + new Vector3(0.3f, 0, -0.14f), lamp + new Vector3(0.3f, 0, 0.14f), lamp + new Vector3(-0.3f, 0, 0.14f), pane, -Vector3.UnitY);
        b.Part((int)Surface.Glow);
        const float size = 1.1f;
        b.Quad(lamp + new Vector3(-size, -size, 0), lamp + new Vector3(size, -size, 0), lamp + new Vector3(size, size, 0), lamp + new Vector3(-size, size, 0), glow, Vector3.UnitZ);
        b.Quad(lamp + new Vector3(0, -size, -size), lamp + new Vector3(0, -size, size), lamp + new Vector3(0, size, size), lamp + new Vector3(0, size, -size), glow, Vector3.UnitX);
        if (ground > 0)
        {
            const float pool = 13;
            var middle = lamp - Vector3.UnitY * ground;
            b.Quad(middle + new Vector3(-pool, 0, -pool), middle + new Vector3(pool, 0, -pool), middle + new Vector3(pool, 0, pool), middle + new Vector3(-pool, 0, pool), glow * 0.85f, Vector3.UnitY);
        }
        b.Part((int)Surface.Solid);
    }
}
