using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Content.Vehicles;

/// <summary>What the looks of all vehicles have in common: materials, and lamps that shine.</summary>
internal static class Looks
{
    public static readonly Shader PaintShader = new() { Name = "TARNOQ/TruckX_2.2", BuiltIn = "Paint" }, SimplePaintShader = new() { Name = "TARNOQ/TruckX_2.2_Simple", BuiltIn = "Paint" };

    /// <summary>For all that keeps its own colours.</summary>
    public static Material Own => new("Lit", "Parts");

    public static Material Paint(string name, Rgba color, Grade grade)
    {
        var shader = grade == Grade.Low ? SimplePaintShader : PaintShader;
        var paint = new Material { Name = name, Shader = shader };
        paint.Set("_Color", color);
        return paint;
    }

    /// <summary>Gives each glass to the group that switches it.</summary>
    public static void Wire(Lights lights, IEnumerable<(Lamp Lamp, MeshRenderer Renderer)> glasses)
    {
        foreach (var (lamp, glass) in glasses) Group(lights, lamp).lightMeshRenderers.Add(glass);
    }

    public static Lights.VehicleLight Group(Lights lights, Lamp lamp) => lamp switch
    {
        Lamp.Stop => lights.stopLights,
        Lamp.Marker => lights.gabariteLights,
        Lamp.Day => lights.dayLights,
        Lamp.Rear => lights.rearLights,
        Lamp.Head => lights.headLights,
        Lamp.FullBeam => lights.fullBeams,
        Lamp.Left => lights.leftBlinkers,
        _ => lights.rightBlinkers,
    };

    /// <summary>A star before a lamp, seen while it is on.</summary>
    public static void AddFlares(Lights.VehicleLight group, SceneObject parent, Vector3 right, Rgba color, float brightness)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var flare = VehicleRig.Spot("Flare", right * new Vector3(side, 1, 1), parent).Add<Flare>();
            (flare.Color, flare.Brightness, flare.Enabled) = (color, brightness, false);
            group.lightSources.Add(flare);
        }
    }

    /// <summary>The light of two lamps on the road ahead.</summary>
    public static void AddBeams(Lights.VehicleLight group, SceneObject parent, Vector3 right, bool high)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var lamp = VehicleRig.Spot(high ? "Full beam" : "Low beam", right * new Vector3(side, 1, 1), parent);
            lamp.Transform.LocalEuler = new(high ? 2 : 4, 0, 0);
            var beam = lamp.Add<Projector>();
            (beam.Far, beam.FieldOfView, beam.Aspect, beam.Near) = high ? (90, 34, 1.6f, 0.15f) : (55, 42, 2.1f, 0.15f);
            // The map's model of the land lies a little above the true one and would take the light off the road.
            beam.IgnoredLayers = 1 << Layers.UI | 1 << GameLayers.Map | 1 << GameLayers.MiniMap;
            (beam.Material, beam.Enabled) = (new Material("Projector", high ? "Full beam" : "Low beam"), false);
            group.lightSources.Add(beam);
        }
    }
}
