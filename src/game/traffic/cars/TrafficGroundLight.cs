/*
 * Throws the headlights of traffic cars onto the road and shares a small budget of lit projectors
 * among them. Initialize hangs a dark projector on the car, and enabled instances enrol in a
 * static list. Whichever instance comes first to OnLate after the interval runs Select for all of
 * them. Select measures the squared distances to the camera, keeps the nearest cars in a static
 * sorted array, and then lets each instance switch and fade its own projector.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.World;

namespace Haulvane.Game.Traffic;

/// <summary>The light of a traffic car's lamps on the road. Such light is dear: only the few nearest cars throw it.</summary>
public sealed class TrafficGroundLight : Component
{
    private const float Sight = 90, FadeFrom = 60, Interval = 0.15f, Strongest = 0.65f, Needed = 0.01f, Brightness = 10;
    /// <summary>
    /// The shift binds before the bar, so Default is a layer's number here, while Ground is a mask
    /// already.
    /// </summary>
    private const int LitLayers = 1 << Layers.Default | GameLayers.Ground;

    private static readonly List<TrafficGroundLight> Vehicles = [];
    /// <summary>
    /// As long as the largest budget; a larger one would make Insert write past the end.
    /// </summary>
    private static readonly TrafficGroundLight?[] Nearest = new TrafficGroundLight?[8];
    private static double _nextSelection;

    private Projector? _projector;
    private float _distanceSquared;

    static TrafficGroundLight() => Services.OnReset(static () => _nextSelection = 0);

    [field: NotScene] public bool InTunnel { get; set; }

    public bool IsOn => _projector is { Enabled: true };

    /// <summary>How many may shine at once.</summary>
    public static int Budget(SettingsData.Qualities quality) => quality switch
    {
        SettingsData.Qualities.Low => 2,
        SettingsData.Qualities.Medium => 4,
        SettingsData.Qualities.Ultra => 8,
        _ => 6,
    };

    /// <param name="bounds">Of the car, in its own space.</param>
    public void Initialize(Bounds bounds)
    {
        // A second call changes nothing. Without the material there is no projector, and Select
        // passes the car over.
        if (_projector != null || Resources.Load<Material>("TrafficGroundLight") is not { } source) return;
        var (c, e) = (bounds.Center, bounds.Extents);
        var lamp = new SceneObject("Traffic road headlights", Transform);
        lamp.Transform.LocalPosition = new Vector3(c.X, c.Y - e.Y + Math.Clamp(0.8f * e.Y, 0.6f, 1.2f), c.Z + e.Z - 0.15f);
        lamp.Transform.LocalEuler = new Vector3(12, 0, 0);
        // Shine writes the fade into the material, so each car needs a copy of its own.
        _projector = new Projector { Enabled = false, Material = source.Copy(), Near = 0.3f, Far = 32, FieldOfView = 38, Aspect = 1.8f, IgnoredLayers = ~LitLayers, Strength = Brightness };
        lamp.Add(_projector);
    }

    protected override void OnEnable()
    {
        Vehicles.Add(this);
        // Makes the next OnLate select at once instead of after the interval.
        _nextSelection = 0;
    }

    protected override void OnDisable()
    {
        Vehicles.Remove(this);
        if (_projector != null) _projector.Enabled = false;
        _nextSelection = 0;
    }

    protected override void OnLate()
    {
        if (Time.UnscaledNow < _nextSelection) return;
        _nextSelection = Time.UnscaledNow + Interval;
        Select();
    }

    private static void Select()
    {
        Array.Clear(Nearest);
        var count = Budget(SettingsData.Quality.Value);
        var eye = Camera.Main?.Transform.Position;
        foreach (var light in Vehicles)
        {
            if (light._projector == null) continue;
            // With no camera, or by day outside a tunnel, the distance fails the test of sight and
            // the lamp goes dark.
            light._distanceSquared = eye is { } e && (light.InTunnel || DayNightTool.HeadlightStrength > Needed) ? Vector3.DistanceSquared(light.Transform.Position, e) : float.MaxValue;
            if (light._distanceSquared < Sight * Sight) Insert(light, count);
        }
        // Only now is the choice final: a later car may have pushed out an earlier one.
        foreach (var light in Vehicles) light.Shine(Array.IndexOf(Nearest, light) >= 0);
    }

    private static void Insert(TrafficGroundLight light, int count)
    {
        // With a budget of 4, squares 100, 400 and 900 and a new 500, j stops at 2, 900 moves to
        // place 3 and the new one takes place 2.
        var j = 0;
        while (j < count && Nearest[j] is { } other && other._distanceSquared <= light._distanceSquared) j++;
        if (j == count) return;
        for (var i = count - 1; i > j; i--) Nearest[i] = Nearest[i - 1];
        Nearest[j] = light;
    }

    private void Shine(bool on)
    {
        if (_projector == null) return;
        _projector.Enabled = on;
        if (!on) return;
        // Full strength up to 60 m, nothing at 90, so that no light jumps. At 75 m t is 0.5 and
        // the strength 0.5 * 0.65 = 0.325.
        var t = Math.Clamp((MathF.Sqrt(_distanceSquared) - FadeFrom) / (Sight - FadeFrom), 0, 1);
        _projector.Material!.Set("_Intensivity", (1 - t * t * (3 - 2 * t)) * Strongest);
        _projector.Material.Set("_TunnelFakeLightKoeff", InTunnel ? 1 : 0);
    }
}
