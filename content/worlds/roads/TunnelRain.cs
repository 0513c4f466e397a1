/*
 * Hangs a rain emitter over the road 6 m outside both ends of a tunnel, if isHere accepts that
 * point. Add finds the points along the line and makes them relative to the cell's corner; At
 * builds the objects under the cell.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.World;

namespace Haulvane.Content;

/// <summary>Rain before the mouths of tunnels, for those who look out of them.</summary>
internal static class TunnelRain
{
    private const float Before = 6, Above = 9;

    public static void Add(World world, SceneObject cell, Vector3 corner, Func<Vector3, bool> isHere)
    {
        foreach (var line in world.Roads.Lines)
        {
            if (RoadNetwork.CourseOf(world.Land, line.Road)?.Tunnel is not { } tunnel) continue;
            foreach (var along in new[] { tunnel[0] - Before, tunnel[0] + tunnel[1] + Before })
            {
                var place = line.At(along).Middle;
                if (isHere(place)) At(cell, place - corner);
            }
        }
    }

    private static void At(SceneObject cell, Vector3 place)
    {
        var o = new SceneObject("MouthRain", cell.Transform);
        o.Transform.LocalPosition = place + Vector3.UnitY * Above;
        var model = new SceneObject("RainModel", o.Transform);
        // The drops start switched off. WeatherTunnelRain receives the model along with o as its
        // only position.
        model.SetActive(false);
        model.Add(Skies.Drops(500, new(6, 1, 5)));
        o.Add(new WeatherTunnelRain { _rainModel = model, _rainModelPosition = [o] });
    }
}
