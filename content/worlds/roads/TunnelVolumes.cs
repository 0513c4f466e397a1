/*
 * Fills tunnels with trigger boxes that carry a TunnelsLightSwitcher. Add divides a tunnel into
 * equal stretches and sets a box on those whose middle passes isHere, placed relative to the
 * cell's corner and turned along the road.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;

namespace Haulvane.Content;

/// <summary>The inside of tunnels, as boxes that overlap along the way.</summary>
internal static class TunnelVolumes
{
    private const float Length = 24, Overlap = 2, Height = 7;

    public static void Add(World world, SceneObject cell, Vector3 corner, Func<Vector3, bool> isHere)
    {
        foreach (var line in world.Roads.Lines)
        {
            if (RoadNetwork.CourseOf(world.Land, line.Road)?.Tunnel is not { } tunnel) continue;
            var (from, to) = (tunnel[0], tunnel[0] + tunnel[1]);
            // Rounding up keeps a stretch within 24 m: 100 m gives five of 20 m.
            var count = (int)MathF.Ceiling((to - from) / Length);
            for (var i = 0; i < count; i++)
            {
                var (a, b) = (line.At(from + (to - from) * i / count), line.At(from + (to - from) * (i + 1) / count));
                var middle = (a.Middle + b.Middle) / 2;
                if (!isHere(middle)) continue;
                var o = new SceneObject("Inside", cell.Transform) { Layer = GameLayers.Trigger };
                o.Transform.LocalPosition = middle - corner;
                o.Transform.LocalRotation = Turn.Look(b.Middle - a.Middle, Vector3.UnitY);
                // The box is raised by half its height to stand on the road. Its extra 2 m of
                // length reach 1 m past both ends, so no gap opens between neighbours.
                var box = o.Add<BoxCollider>();
                (box.IsTrigger, box.Center, box.Size) = (true, Vector3.UnitY * (Height / 2), new Vector3(a.HalfWidth * 2 + 2, Height, Vector3.Distance(a.Middle, b.Middle) + Overlap));
                o.Add<TunnelsLightSwitcher>();
            }
        }
    }
}
