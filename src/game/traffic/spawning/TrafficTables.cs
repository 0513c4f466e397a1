using Haulvane.Game.Data;

namespace Haulvane.Game.Traffic;

/// <summary>One table, read anew each time that a world's traffic is set up.</summary>
public sealed class DataContainer<T>(string deployPath, string fileName)
{
    /// <summary>In the order of the file.</summary>
    public T[] Items { get; } = TableFile.Read<T>(deployPath, fileName);
}

/// <summary>A kind of car.</summary>
public sealed class TrafficCarModel
{
    public string title = "";

    /// <summary>In km/h.</summary>
    public int max_speed;

    /// <summary>Newton metres at each wheel.</summary>
    public float braking;
    public int weight;
    public float acceleration;
    public List<long> characters_allowed = [];
    public string cargo_model = "";
    public bool is_enabled;

    /// <summary>Keeps to ways that are wide enough.</summary>
    public bool is_big;
}

/// <summary>A way to drive. Distances in metres, seen from the front of the car.</summary>
public sealed class TrafficCharacter
{
    public string Name = "";

    /// <summary>How far it looks ahead at 30 km/h.</summary>
    public float ReactionDistance;

    /// <summary>What is nearer than this makes it brake with all it has.</summary>
    public float CriticalDistance;
    public float FollowDistance;
    public int MaxRiskFactor;
    public float MaxSpeedNormalized;

    /// <summary>A hit that is faster than this, in m/s, ends the journey.</summary>
    public float CriticalCollision;

    /// <summary>Seconds that it stands after a lighter hit.</summary>
    public float TimeLostFocus;
}
