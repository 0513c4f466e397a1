using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>All trucks of the game, one page each.</summary>
internal static class Trucks
{
    public static readonly TruckPlan[] All =
    [
        new() { Name = "Finch" },
        new() { Name = "Plover", Color = Rgba.Hex("#F2F2EE"), Trim = Rgba.Hex("#E8642A"), Stripe = Rgba.Hex("#E8642A"), Deflector = 0.62f, Grille = Grille.Mesh },
    ];
}
