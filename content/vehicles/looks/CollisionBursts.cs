/*
 * Makes the particles for a collision of a named strength. The name's position in Names is the
 * strength, and rates, sizes and the dust's speed are reckoned from it, so the order of the names
 * matters. Heavy, at 2, has a dust rate of 120 and a spark rate of 240.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>What flies where a truck hits something: dust, and sparks when it hits hard. Up is away from what was hit.</summary>
internal static class CollisionBursts
{
    public static readonly string[] Names = ["Light", "Medium", "Heavy"];

    public static SceneObject Make(string name)
    {
        // The name must be one of Names: IndexOf answers -1 for others, and the formulas below
        // would reckon with that.
        var hard = Array.IndexOf(Names, name);
        var root = new SceneObject("CollisionParticle" + name);
        var dust = root.Add<Particles>();
        (dust.Rate, dust.LifeSeconds, dust.StartSize, dust.EndSize) = (40 + 40 * hard, 0.5f, 0.12f, 0.5f + 0.35f * hard);
        (dust.StartColor, dust.EndColor) = (new Rgba(0.55f, 0.52f, 0.48f, 0.45f), new Rgba(0.6f, 0.57f, 0.53f, 0));
        (dust.StartVelocity, dust.VelocitySpread, dust.PlaceSpread) = (new Vector3(0, 1.2f + hard, 0), new Vector3(1.2f), new Vector3(0.15f));
        // Light ends here with dust alone; its spark rate would be 0.
        if (hard == 0) return root;
        var sparks = new SceneObject("Sparks", root.Transform).Add<Particles>();
        (sparks.Rate, sparks.LifeSeconds, sparks.StartSize, sparks.EndSize, sparks.Streak) = (120 * hard, 0.35f, 0.03f, 0.015f, 0.03f);
        (sparks.StartColor, sparks.EndColor) = (new Rgba(4, 2.6f, 1, 1), new Rgba(3, 1, 0.2f, 0));
        (sparks.StartVelocity, sparks.VelocitySpread, sparks.Gravity) = (new Vector3(0, 4, 0), new Vector3(3.5f), 9.81f);
        return root;
    }
}
