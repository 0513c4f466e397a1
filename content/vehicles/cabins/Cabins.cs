namespace Haulvane.Content.Vehicles;

/// <summary>Both cabins of the game.</summary>
internal static class Cabins
{
    public static readonly CabinPlan[] All =
    [
        new() { Name = "CabEurope" },
    ];

    public static CabinPlan Of(TruckPlan truck) => All[truck.HasBonnet ? ^1 : 0];
}
