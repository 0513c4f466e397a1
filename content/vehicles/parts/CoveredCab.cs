/*
 * Hides the cab under stacked rings of cloth sized from the plan's nose, back and roof, so no real
 * cab is drawn beneath.
 */
namespace Haulvane.Content.Vehicles;

/// <summary>A truck that nobody may see yet: a cloth over the cab, tied with a band.</summary>
internal sealed class CoveredCab(Model m, TruckPlan t)
{
    public void Build()
    {
        float n = t.Nose + 0.06f, b = t.CabBack - 0.05f;
        var cloth = MeshBuilder.Paint("#cfc6b4", 0.03f);
        // Four heights are fixed and two hang from the roof, so the rings climb in order only if
        // Roof is above 3.27.
        new Shell(
            new(0.42f, 1.33f, b - 0.05f, n + 0.12f, 0.36f, 0.16f, 0.10f),
            new(0.95f, 1.28f, b, n + 0.05f, 0.34f, 0.16f, 0.08f),
            new(2.05f, 1.26f, b, n + 0.01f, 0.34f, 0.16f, 0.08f),
            new(3.05f, 1.22f, b, n - 0.24f, 0.40f, 0.18f, 0.08f),
            new(t.Roof - 0.22f, 1.16f, b + 0.02f, n - 0.52f, 0.44f, 0.22f, 0.08f),
            new(t.Roof, 0.96f, b + 0.16f, n - 0.86f, 0.44f, 0.24f, 0.08f)).Build(m.Body, cloth, m.Steps(2, 4, 6), m.Steps(1, 2, 4));
        m.BothSides(_ => m.Body.Box(new(1.32f, 2.45f, n - 0.12f), new(0.30f, 0.72f, 0.22f), cloth, 0.08f));
        // At 1.285 the band is a little wider than the cloth at this height, or it would sink in.
        var band = new Shell(new(1.40f, 1.285f, b - 0.01f, n + 0.045f, 0.34f, 0.16f, 0.08f), new(1.52f, 1.285f, b - 0.01f, n + 0.045f, 0.34f, 0.16f, 0.08f));
        band.Build(m.Body, MeshBuilder.Paint("#E8642A", 0.2f), m.Steps(2, 4, 6), m.Steps(1, 2, 4), false);
    }
}
