namespace Haulvane.Engine;

/// <summary>How one kind of ground treats tyres.</summary>
public sealed class GroundKind
{
    /// <summary>Parts of surface names, such as "Asphalt".</summary>
    public List<string> names = [];

    public float grip = 1;

    /// <summary>Share of its load that holds a rolling wheel back: at walking pace, and for each (m/s)² more.</summary>
    public float drag, dragAtSpeed;

    /// <summary>Particles a second at speed; none on hard ground.</summary>
    public float dust;

    /// <summary>Drawn where tyres slide; null: they leave nothing.</summary>
    public Material? skidMark;
}

/// <summary>The kinds of ground that a vehicle knows; unknown ones are like the first.</summary>
public sealed class GroundDetection : Component
{
    public List<GroundKind> grounds =
    [
        new() { names = ["Asphalt"] },
        new() { names = ["Grass"], grip = 0.75f, dust = 8, drag = 0.03f, dragAtSpeed = 0.003f },
        new() { names = ["Gravel", "Sand"], grip = 0.8f, dust = 25, drag = 0.015f, dragAtSpeed = 0.0004f },
    ];

    private readonly Dictionary<string, GroundKind?> known = [];

    public GroundKind? Find(string surface)
    {
        if (known.TryGetValue(surface, out var found)) return found;
        found = grounds.Find(g => g.names.Exists(n => surface.Contains(n, StringComparison.Ordinal))) ?? grounds.FirstOrDefault();
        return known[surface] = found;
    }
}
