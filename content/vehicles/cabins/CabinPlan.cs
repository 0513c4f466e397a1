using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>The inside of a cab as the driver sees it. Places are in the truck's space.</summary>
internal sealed record CabinPlan
{
    public required string Name { get; init; }

    /// <summary>The driver's eyes; everything that he reads lies below them and within 35° of straight ahead.</summary>
    public Vector3 Eye { get; init; } = new(-0.55f, 2.42f, 1.70f);

    /// <summary>Lower edge of the windscreen, and the depth of the dashboard before it.</summary>
    public float ScreenZ { get; init; } = 2.96f;
    public float ScreenFoot { get; init; } = 2.06f;
    public float ScreenTop { get; init; } = 2.92f;
    public float Rake { get; init; } = 0.26f;
    public float HalfWidth { get; init; } = 1.17f;

    /// <summary>What one sees of the bonnet through the screen, which then has two panes; 0: nothing.</summary>
    public float Bonnet { get; init; }

    public Rgba Upper { get; init; } = MeshBuilder.Paint("#5b524a", 0.05f);
    public Rgba Lower { get; init; } = MeshBuilder.Paint("#b7a489", 0.04f);
    public Rgba Lining { get; init; } = MeshBuilder.Paint("#d3c7b2", 0.02f);
    public Rgba Accent { get; init; } = MeshBuilder.Paint("#E8642A", 0.35f);
}
