/*
 * Holds the two cabin plans and picks one by whether a truck has a bonnet.
 */
namespace Haulvane.Content.Vehicles;

/// <summary>Both cabins of the game.</summary>
internal static class Cabins
{
    public static readonly CabinPlan[] All =
    [
        new() { Name = "CabEurope" },
        new()
        {
            Name = "CabAmerica", Eye = new(-0.50f, 2.50f, 0.74f), ScreenZ = 1.98f, ScreenFoot = 2.16f, ScreenTop = 2.90f, Rake = 0.20f, HalfWidth = 1.09f, Bonnet = 1.9f,
            Upper = MeshBuilder.Paint("#4d4038", 0.05f), Lower = MeshBuilder.Paint("#8a5a3a", 0.2f), Lining = MeshBuilder.Paint("#c9b295", 0.02f), Accent = MeshBuilder.Paint("#d8b26a", 0.6f),
        },
    ];

    /// <summary>
    /// ^1 is the last entry, so the bonnet cabin must stay last and the other first.
    /// </summary>
    public static CabinPlan Of(TruckPlan truck) => All[truck.HasBonnet ? ^1 : 0];
}
