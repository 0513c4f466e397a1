/*
 * Holds the intensity that weather-driven objects share and the way it moves. Objects register
 * with DayNightTool while enabled; Take turns a weather type into one of three Start methods,
 * whose overrides call Approach with their goal. Approach goes through the virtual SetIntencity,
 * where subclasses pass a real change on to road materials or particles.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.World;

/// <summary>Something that changes with the weather, up to its intensity.</summary>
public class WeathebleObjects : Component
{
    /// <summary>
    /// The last intensity that was reported as a change; smaller steps are measured against it.
    /// </summary>
    private float _instalIntencity;
    private bool _isFirstInstall = true;

    /// <summary>0..1.</summary>
    public float Intencity { get; private set; }

    protected override void OnEnable() => DayNightTool.Instance?.AddWeathebleObjects(this);
    protected override void OnDisable() => DayNightTool.Instance?.RemoveWeathebleObjects(this);

    public void Take(WeatherType weather, float progress, bool inTunnel)
    {
        if (weather == WeatherType.Overcast) StartOvercast(progress, inTunnel);
        else if (weather == WeatherType.Rainy) StartRainy(progress, inTunnel);
        else StartClear(progress, inTunnel);
    }

    public virtual void StartClear(float intencity, bool inTunnel) { }
    public virtual void StartOvercast(float intencity, bool inTunnel) { }
    public virtual void StartRainy(float intencity, bool inTunnel) { }

    /// <summary>False when nothing has really changed.</summary>
    public virtual bool SetIntencity(float intencity)
    {
        Intencity = Math.Clamp(intencity, 0, 1);
        // The first call counts as a change even at 0, so that materials and particles get a
        // starting value.
        if (!_isFirstInstall && Num.Same(Intencity, _instalIntencity)) return false;
        (_isFirstInstall, _instalIntencity) = (false, Intencity);
        return true;
    }

    /// <summary>Nearer to the goal as a change of weather goes on, there when it ends.</summary>
    protected void Approach(float goal, float progress) => SetIntencity(Intencity + Math.Clamp(progress, 0, 1) * (goal - Intencity));
}

/// <summary>Roads that rain makes wet.</summary>
public sealed class WeatherSceneObjects : WeathebleObjects
{
    public Material[] RoadMaterials = [];

    public override void StartClear(float intencity, bool inTunnel) => Approach(0, intencity);
    public override void StartOvercast(float intencity, bool inTunnel) => Approach(0, intencity);
    public override void StartRainy(float intencity, bool inTunnel) => Approach(1, intencity);

    public override bool SetIntencity(float intencity)
    {
        if (!base.SetIntencity(intencity)) return false;
        foreach (var material in RoadMaterials) material.Set("_WaterLevel", Intencity);
        return true;
    }
}

/// <summary>Rain that falls as thick as the weather says, and not in tunnels.</summary>
public sealed class ParticlesIntencity : WeathebleObjects
{
    private Particles[] _list = [];

    /// <summary>
    /// Run this before the first intensity arrives: particles found later get their rate only at
    /// the next real change.
    /// </summary>
    public void Initialize() => _list = [.. Object.AllInChildren<Particles>(true)];

    public override void StartClear(float intencity, bool inTunnel) => Approach(0, intencity);
    public override void StartOvercast(float intencity, bool inTunnel) => Approach(0, intencity);
    /// <summary>
    /// A tunnel has the goal 0, so the rain thins out with progress instead of stopping at once.
    /// </summary>
    public override void StartRainy(float intencity, bool inTunnel) => Approach(inTunnel ? 0 : 1, intencity);

    public override bool SetIntencity(float intencity)
    {
        if (!base.SetIntencity(intencity)) return false;
        foreach (var p in _list) p.Rate = Intencity * p.Greatest;
        return true;
    }
}
