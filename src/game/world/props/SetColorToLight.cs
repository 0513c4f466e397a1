/*
 * Writes each group's colour to its renderers once at start, so later edits to the lists change
 * nothing on screen.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>Lamps of one model in several colours.</summary>
public sealed class SetColorToLight : Component
{
    public List<LightClass> lights = [];

    protected override void OnStart()
    {
        // A renderer in two groups ends up with the later group's colour.
        foreach (var light in lights)
            foreach (var renderer in light.renderersList)
                renderer.SetValue("_MainColor", new Vector4(light.ColorForSetup.R, light.ColorForSetup.G, light.ColorForSetup.B, light.ColorForSetup.A));
    }

    public sealed class LightClass
    {
        public Rgba ColorForSetup = Rgba.White;
        public List<Renderer> renderersList = [];
    }
}
