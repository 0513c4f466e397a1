using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Traffic;

public enum TrafficLightColor { R, Y, G, Gb }

public enum TrafficLightType { cross01_1, cross01_2 }

/// <summary>One colour for each turn, for a while.</summary>
public sealed class TrafficLightPhase
{
    /// <summary>Its place in the sequence, from 0.</summary>
    public int phase_id;
    public TrafficLightColor left_section_status, forward_section_status, right_section_status;

    /// <summary>In seconds.</summary>
    public float duration;

    public TrafficLightColor ColorOf(TurnType turn) => turn switch
    {
        TurnType.Left => left_section_status,
        TurnType.Right => right_section_status,
        _ => forward_section_status,
    };
}

/// <summary>How one kind of light goes through its colours.</summary>
public sealed class LightTypeData
{
    public bool has_left_section, has_forward_section;
    public List<TrafficLightPhase> traffic_light_phases = [];
    public TrafficLightType title;
}

/// <summary>All kinds of lights, read once for each scene.</summary>
public sealed class TrafficLightCollection
{
    private LightTypeData[]? _lightTypes;

    public LightTypeData[] Load(string deployPath) => _lightTypes ??= new DataContainer<LightTypeData>(deployPath, "traffic_lights").Items;

    public LightTypeData? GeTypeData(TrafficLightType type) => Array.Find(_lightTypes ?? [], t => t.title == type);
}

/// <summary>Hands the kinds of lights to the crossings, which come and go with their cells.</summary>
public sealed class CrossroadsInstaller : Installer
{
    public override void InstallBindings()
    {
        var lights = new TrafficLightCollection();
        lights.Load(ModelManager.DeployPath);
        Container.Bind(lights);
    }
}
