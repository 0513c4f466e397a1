/*
 * Gives the truck's headlight projectors a material of their own and draws a depth map for each
 * from the lamp's place. Initialize must run first: it loads both shaders and builds a Beam for
 * each projector that has a material. OnLate then goes through the beams after the truck has
 * moved, and lets those that run and shine bright enough draw their depth. A Beam owns its
 * material, camera and depth texture, and OnDestroy has it give the projector its former material
 * back.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.World;

namespace Haulvane.Game.Truck;

/// <summary>The truck's beams. Each lamp sees for itself what stands in its light, as long as it is needed.</summary>
public sealed class PlayerHeadlights : Component
{
    private const string BeamShader = "PlayerHeadlight", DepthShader = "PlayerHeadlightDepth";
    private const float Needed = 0.01f;

    private readonly List<Beam> _beams = [];
    [NotScene] private Shader? _depthShader;

    public int BeamCount => _beams.Count;

    /// <summary>How many lamps looked ahead in the last frame.</summary>
    public int ActiveShadowMaps { get; private set; }

    /// <summary>After the truck and its camera have moved.</summary>
    protected override int Order => 100;

    public void Initialize(VehicleController vehicle)
    {
        // Once beams exist, a second call would take their own materials for the former ones and
        // stack new beams on them. After a failed load the list is still empty, so the call can be
        // repeated.
        if (_beams.Count > 0) return;
        var shader = Resources.Load<Shader>(BeamShader);
        _depthShader = Resources.Load<Shader>(DepthShader);
        if (shader == null || _depthShader == null) { Log.Error("Player headlight shaders are missing"); return; }
        foreach (var projector in vehicle.effects.lights.headLights.GetProjector()) Install(projector, vehicle, shader, false);
        foreach (var projector in vehicle.effects.lights.fullBeams.GetProjector()) Install(projector, vehicle, shader, true);
    }

    protected override void OnLate()
    {
        ActiveShadowMaps = 0;
        foreach (var beam in _beams)
        {
            if (!beam.Projector.Exists() || !beam.Projector.IsRunning) continue;
            // The stronger of night and tunnel decides. By day, with a night strength of 0, a
            // tunnel value of 0.5 still passes 0.01 and the depth is drawn.
            if (MathF.Max(DayNightTool.HeadlightStrength, beam.Material.Number("_TunnelFakeLightKoeff")) <= Needed) continue;
            // The size is read anew in each frame, so a change of quality takes hold in the next
            // one. The depth shader can't be null here, as beams are installed only after it has
            // loaded.
            beam.Look(SettingsData.Quality.Value == SettingsData.Qualities.Low ? 256 : 512, _depthShader!);
            ActiveShadowMaps++;
        }
    }

    protected override void OnDestroy()
    {
        foreach (var beam in _beams) beam.Remove();
    }

    private void Install(Projector projector, VehicleController vehicle, Shader shader, bool high)
    {
        // A projector without a material gets no beam and stays as it is.
        if (projector.Material is { } original) _beams.Add(new Beam(projector, original, vehicle.Transform.Rotation, shader, high));
    }

    /// <summary>One lamp with a material of its own.</summary>
    public sealed class Beam
    {
        private readonly Camera occlusion;
        private RenderTexture? depth;

        internal Beam(Projector projector, Material original, System.Numerics.Quaternion heading, Shader shader, bool high)
        {
            (Projector, Original, High) = (projector, original, high);
            Material = new Material { Name = high ? "Player high beam" : "Player low beam", Shader = shader };
            Material.Set("_Color", new Rgba(1, 0.94f, 0.83f));
            Material.Set("_HighBeam", high ? 1 : 0);
            Material.Set("_Intensivity", high ? 13 : 7);
            projector.Material = Material;
            (projector.Near, projector.Far, projector.FieldOfView, projector.Aspect) = high ? (0.15f, 90, 34, 1.6f) : (0.15f, 55, 42, 2.1f);
            // Takes the Default layer out of the ignored ones, so the light falls on it. Look
            // inverts the same mask, so that layer stands in the depth map too.
            projector.IgnoredLayers &= ~(1 << Layers.Default);
            // The pitch is applied within the truck's heading, so it tilts about the truck's own
            // sideways axis whichever way the truck faces.
            projector.Transform.Rotation = heading * Turn.FromEuler(high ? 2 : 4, 0, 0);
            // Hangs on the projector and so moves with it. The camera stays disabled and draws
            // when Look asks for it.
            occlusion = new SceneObject("Player headlight occlusion", projector.Transform).Add<Camera>();
            (occlusion.Enabled, occlusion.PostEffects, occlusion.Clear, occlusion.ClearColor) = (false, false, ClearKind.Color, new Rgba(1, 0, 0, 0));
        }

        public Projector Projector { get; }
        public Material Original { get; }
        public Material Material { get; }
        public bool High { get; }

        /// <summary>Draws what the lamp sees, as distances.</summary>
        internal void Look(int size, Shader shader)
        {
            // With no texture yet the width is null, which differs from the size, so the first
            // call comes in here too. Camera and material must both get the new texture, or they
            // would keep the released one.
            if (depth?.Width != size)
            {
                depth?.Release();
                depth = new RenderTexture(size, size, 16) { Name = "Player headlight depth", Sampling = Sampling.Point };
                occlusion.Target = depth;
                Material.Set("_ShadowMap", depth);
            }
            (occlusion.Near, occlusion.Far, occlusion.FieldOfView, occlusion.Aspect) = (Projector.Near, Projector.Far, Projector.FieldOfView, Projector.Aspect);
            // Whatever the projector lights is drawn, with the lens copied just above, so that
            // depth map and light cone cover the same space.
            occlusion.LayerMask = ~Projector.IgnoredLayers;
            occlusion.RenderNow(shader, "RenderType");
        }

        internal void Remove()
        {
            // On the way out the projector may be gone before the beam, so it is asked for first.
            if (Projector.Exists()) Projector.Material = Original;
            if (occlusion.Exists()) Objects.Destroy(occlusion.Object);
            depth?.Release();
        }
    }
}
