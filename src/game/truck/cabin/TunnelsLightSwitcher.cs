using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;
using Haulvane.Game.World;

namespace Haulvane.Game.Truck;

/// <summary>The inside of a tunnel: who drives in shines as by night.</summary>
public sealed class TunnelsLightSwitcher : Component
{
    private readonly List<TunnelsLightSwitcherRenderers> inside = [];

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Body?.Get<TunnelsLightSwitcherRenderers>() is not { } vehicle) return;
        inside.Add(vehicle);
        vehicle.Enter();
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (other.Body?.Get<TunnelsLightSwitcherRenderers>() is { } vehicle && inside.Remove(vehicle)) vehicle.Leave();
    }

    /// <summary>Nobody is told to leave a tunnel that goes, as after a journey from within it.</summary>
    protected override void OnDisable()
    {
        foreach (var vehicle in inside) vehicle.Leave();
        inside.Clear();
    }
}

/// <summary>What of a vehicle glows in tunnels.</summary>
public sealed class TunnelsLightSwitcherRenderers : Component
{
    private const string Glow = "_TunnelFakeLightKoeff";
    private const float Seconds = 2;

    /// <summary>Of a traffic car; the player's truck has none.</summary>
    public Renderer[] AutobotsRenderers = [];

    /// <summary>Where the truck's own materials are looked for.</summary>
    public SceneObject[] parentObjects = [];

    [NotScene] private Projector[] Projectors = [];
    [NotScene] private DayNightToolTimeDisable[] dnttd = [];
    [NotScene] private Material[]? changedMats;

    // A long tunnel is made of several volumes that overlap.
    private int volumes;

    public void Initialize(CabineController? cabineController) =>
        (Projectors, dnttd) = (cabineController?.Projectors ?? [], cabineController?.dnttd ?? []);

    public void TunnelFakeLightOn() => Shine(1);

    public void TunnelFakeLightOff() => Shine(0);

    protected override void OnStart() { if (volumes == 0) TunnelFakeLightOff(); }

    internal void Enter()
    {
        if (volumes++ > 0) return;
        TunnelFakeLightOn();
        if (Object.Tag == "Vehicle") WorldEvents.TunnelTrigger(true);
    }

    internal void Leave()
    {
        if (volumes == 0 || --volumes > 0) return;
        TunnelFakeLightOff();
        if (Object.Tag == "Vehicle") WorldEvents.TunnelTrigger(false);
    }

    private void Shine(float strength)
    {
        if (Object.GetUpwards<TrafficGroundLight>() is { } beam) beam.InTunnel = strength > 0;
        if (AutobotsRenderers.Length > 0)
        {
            foreach (var renderer in AutobotsRenderers) renderer.SetValue(Glow, strength);
            return;
        }
        foreach (var material in changedMats ??= Collect())
        {
            Tweens.KillAll(material);
            Tweens.Value(material, Glow, strength, Seconds);
        }
        foreach (var night in dnttd) night.inTunnel = strength > 0;
    }

    private Material[] Collect() =>
    [
        .. parentObjects.SelectMany(o => o.AllInChildren<Renderer>(true)).SelectMany(r => r.SharedMaterials)
            .Concat(parentObjects.SelectMany(o => o.AllInChildren<Projector>(true)).Concat(Projectors).Select(p => p.Material)).OfType<Material>().Where(m => m.Has(Glow)).Distinct(),
    ];
}
