/*
 * Lists the trucks as plans, built once when the class is first used. An entry gives its name and
 * what departs from the defaults of TruckPlan, which then works out the cab's rear wall, the roof,
 * the exhausts and the engine sounds from those numbers.
 */
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>All trucks of the game, a few lines each.</summary>
internal static class Trucks
{
    /// <summary>
    /// Static fields are set in the order they are written, so these paints and the axles below
    /// must stay above All, which would otherwise read them before they have a value.
    /// </summary>
    private static readonly Rgba Copper = MeshBuilder.Paint("#B8703C", 0.8f), Orange = MeshBuilder.Paint("#E8642A", 0.6f), Sand = MeshBuilder.Paint("#E9B02C", 0.6f);

    /// <summary>Two axles, 3.9 m apart.</summary>
    private static readonly float[] longer = [1.6f, -2.3f];

    /// <summary>
    /// One number can change several things. A Bonnet above 0 also picks the American engine sounds
    /// and another slope for the roof, and moves the cab back: Coulee's CabBack is 3.42 - 1.42 -
    /// 1.76 = 0.24, Finch's 2.98 - 2.0 = 0.98. Stacks of 2 on HighCoulee put pipes at x 0.98 and
    /// -0.98, 4.22 high. Five trucks share the one array longer, so a change to it reaches them
    /// all.
    /// </summary>
    public static readonly TruckPlan[] All =
    [
        new() { Name = "Finch" },
        new() { Name = "Plover", Color = ("porcelain", "F2F2EE"), Trim = Orange, Stripe = Orange, Deflector = 0.62f },
        new()
        {
            Name = "Fjord", Color = ("fjord", "2F6FB0"), Stripe = Orange, Axles = longer, Coupling = -1.95f, CabLength = 2.28f,
            ScreenFoot = 2.02f, ScreenTop = 2.94f, Roof = 3.36f, Grille = Grille.Bars, Deflector = 0.42f,
        },
        new()
        {
            Name = "Merle", Color = ("birch", "B9BEC4"), Trim = Tints.Plastic, Stripe = Copper, Axles = longer, Coupling = -1.95f, CabLength = 2.28f,
            ScreenFoot = 2.0f, ScreenTop = 2.98f, Roof = 3.42f, Rake = 0.32f, Grille = Grille.Mesh, HasVisor = false, Deflector = 0.36f,
        },
        new()
        {
            Name = "FjordMax", Color = ("midnight", "1E2F55"), Stripe = Orange, Axles = longer, Coupling = -1.95f, CabLength = 2.32f,
            ScreenFoot = 2.04f, ScreenTop = 2.98f, Roof = 3.88f, Grille = Grille.Bars,
        },
        new()
        {
            Name = "GrandMerle", Color = ("raven", "1C1B1D"), Trim = Copper, Stripe = Copper, Axles = longer, Coupling = -1.95f, CabLength = 2.34f,
            ScreenFoot = 2.02f, ScreenTop = 3.02f, Roof = 3.94f, Rake = 0.32f, Grille = Grille.Mesh, HasVisor = false,
        },
        new()
        {
            Name = "Coulee", Color = ("barn", "B8322A"), Stripe = Sand, Bonnet = 1.42f, CabLength = 1.76f, Nose = 3.42f, Axles = [2.50f, -1.42f, -2.78f], Coupling = -2.15f,
            ScreenFoot = 2.16f, ScreenTop = 2.90f, Roof = 3.16f, Rake = 0.22f, Stacks = 1, HasSkirts = false,
        },
        new()
        {
            Name = "Mesa", Color = ("dune", "CDB27F"), Stripe = Orange, Bonnet = 1.77f, CabLength = 2.2f, Nose = 3.75f, Axles = [2.82f, -1.90f, -3.26f], Coupling = -2.55f,
            ScreenFoot = 2.14f, ScreenTop = 2.90f, Roof = 3.40f, Rake = 0.22f, Stacks = 1, HasSkirts = false,
        },
        new()
        {
            Name = "HighCoulee", Color = ("pine", "2F5B3C"), Trim = Sand, Stripe = Sand, Bonnet = 1.77f, CabLength = 2.2f, Nose = 3.75f, Axles = [2.82f, -1.90f, -3.26f], Coupling = -2.55f,
            ScreenFoot = 2.16f, ScreenTop = 2.92f, Roof = 3.72f, Rake = 0.22f, Stacks = 2, HasSkirts = false,
        },
        new()
        {
            Name = "Sundown", Color = ("dusk", "5A3A86"), Trim = Tints.Chrome, Stripe = Orange, Bonnet = 1.84f, CabLength = 2.2f, Nose = 3.82f, Axles = [2.82f, -1.90f, -3.26f], Coupling = -2.55f,
            ScreenFoot = 2.18f, ScreenTop = 2.92f, Roof = 3.56f, Rake = 0.22f, Stacks = 2, HasSkirts = false,
        },
        new() { Name = "Aurora", IsCovered = true, Axles = longer, Coupling = -1.95f, CabLength = 2.3f, Roof = 3.8f, Color = ("cloth", "E9E4D8") },
    ];
}
