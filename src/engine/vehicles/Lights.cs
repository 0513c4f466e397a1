namespace Haulvane.Engine;

/// <summary>All lamps of a vehicle. They follow the driver's switches and pedals while <see cref="enabled"/>.</summary>
[Serializable]
public sealed class Lights
{
    public VehicleLight stopLights = new(), gabariteLights = new(), dayLights = new(), rearLights = new(), headLights = new(), fullBeams = new();
    public VehicleLight leftBlinkers = new(), rightBlinkers = new();

    public bool enabled = true;

    [NotScene] private VehicleLight? _bullbarLights, _roofLights;

    /// <summary>Lamps of the styling parts; either may be none.</summary>
    public void SetStylingLight(VehicleLight? bullbarLight, VehicleLight? roofLight) => (_bullbarLights, _roofLights) = (bullbarLight, roofLight);

    /// <summary>All but day and side-marker lights.</summary>
    public void TurnOffAllLights()
    {
        foreach (var light in (ReadOnlySpan<VehicleLight?>)[stopLights, headLights, rearLights, fullBeams, leftBlinkers, rightBlinkers, _bullbarLights, _roofLights])
            light?.TurnOff();
    }

    /// <param name="blinkersLit">The half of the time in which blinkers that are on shine.</param>
    internal void Follow(InputStates input, bool brakes, bool blinkersLit)
    {
        if (!enabled) return;
        var beam = input.lowBeamLights || input.fullBeamLights;
        stopLights.Set(brakes);
        rearLights.Set(beam);
        headLights.Set(beam);
        fullBeams.Set(input.fullBeamLights);
        _bullbarLights?.Set(beam);
        _roofLights?.Set(beam);
        leftBlinkers.Set(blinkersLit && (input.leftBlinker || input.hazardLights));
        rightBlinkers.Set(blinkersLit && (input.rightBlinker || input.hazardLights));
    }

    /// <summary>Lamps that go on and off together.</summary>
    [Serializable]
    public sealed class VehicleLight
    {
        /// <summary>Projectors and flares.</summary>
        public List<Component> lightSources = [];

        /// <summary>Meshes that glow.</summary>
        public List<Renderer> lightMeshRenderers = [];

        /// <summary>Shown with the light.</summary>
        public List<SceneObject> objects = [];

        [NotScene] public bool active;

        public void TurnOn() => Switch(true);

        public void TurnOff() => Switch(false);

        /// <summary>All projectors of the group, inactive ones included.</summary>
        public Projector[] GetProjector() =>
            [.. lightSources.Select(l => l.Object).Concat(lightMeshRenderers.Select(r => r.Object)).Concat(objects).Distinct()
                .SelectMany(o => o.AllInChildren<Projector>(true)).Distinct()];

        internal void Set(bool on) { if (on != active) Switch(on); }

        private void Switch(bool on)
        {
            active = on;
            foreach (var source in lightSources) source.Enabled = on;
            foreach (var mesh in lightMeshRenderers) mesh.Material?.SetKeyword("_EMISSION", on);
            foreach (var o in objects) o.SetActive(on);
        }
    }
}

/// <summary>The beat of the blinkers, in game time.</summary>
public sealed class VehicleBlinker : Component
{
    public float onSeconds = 0.4f, offSeconds = 0.4f;

    private double since;
    private bool wasOn;

    /// <summary>A blinker that was just switched on shines at once.</summary>
    public bool IsLit(bool on)
    {
        if (on && !wasOn) since = Time.Now;
        wasOn = on;
        return on && (Time.Now - since) % (onSeconds + offSeconds) < onSeconds;
    }
}
