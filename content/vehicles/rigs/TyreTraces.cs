/*
 * Gives each wheel its dust and smoke clouds, both hung on one spot near the ground, and gives
 * ground kinds their skid marks; VehicleRig calls AddTo for a wheel and AddMarks for a vehicle.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>What tyres leave behind: dust on loose ground, smoke and black lines where they slide.</summary>
internal static class TyreTraces
{
    public static void AddTo(SceneObject wheel, WheelController controller)
    {
        // Seen from the hub this is 0.1 - 0.5 = -0.4, so the foot is 0.1 m above the lowest point
        // of the tyre and 0.3 m behind the hub.
        var foot = VehicleRig.Spot("Foot", new Vector3(0, 0.1f - VehicleRig.WheelRadius, -0.3f), wheel);
        controller.dust = Cloud("Dust", foot, new Rgba(0.62f, 0.52f, 0.38f, 0.35f), 1.6f, 2.2f);
        controller.smoke = Cloud("Smoke", foot, new Rgba(0.85f, 0.85f, 0.87f, 0.3f), 0.9f, 1.6f);
    }

    /// <summary>Grass tears, gravel only moves.</summary>
    public static void AddMarks(GroundDetection ground)
    {
        foreach (var kind in ground.grounds)
            if (!kind.names.Contains("Gravel")) kind.skidMark = new Material("Rubber", "Skidmark");
    }

    /// <summary>
    /// The end colour is the start colour with alpha 0, so a cloud thins out instead of vanishing
    /// at once.
    /// </summary>
    private static Particles Cloud(string name, SceneObject foot, Rgba color, float seconds, float size)
    {
        var cloud = VehicleRig.Spot(name, default, foot).Add<Particles>();
        (cloud.Rate, cloud.Greatest, cloud.LifeSeconds, cloud.StartSize, cloud.EndSize) = (0, 60, seconds, 0.4f, size);
        (cloud.StartColor, cloud.EndColor) = (color, color with { A = 0 });
        (cloud.StartVelocity, cloud.VelocitySpread, cloud.PlaceSpread) = (new Vector3(0, 0.7f, -0.6f), new Vector3(0.5f, 0.3f, 0.5f), new Vector3(0.2f, 0, 0.2f));
        return cloud;
    }
}
