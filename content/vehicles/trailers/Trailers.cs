/*
 * Lists the trailers as plans, from which TrailerShapes builds the models; an entry states its
 * name, its kind and what departs from the defaults of TrailerPlan.
 */
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>All trailers of the game.</summary>
internal static class Trailers
{
    /// <summary>
    /// Axles are written from front to back, as TrailerFrame relies on it. The low-loader's kingpin
    /// at 6.1 puts its Neck at 3.6.
    /// </summary>
    public static readonly TrailerPlan[] All =
    [
        new() { Name = "Curtain", Kind = TrailerKind.Curtain },
        new() { Name = "Reefer", Kind = TrailerKind.Reefer, Color = Rgba.Hex("#F4F3EE"), Trim = Rgba.Hex("#C9CDD0") },
        new() { Name = "Flatbed", Kind = TrailerKind.Flatbed, Top = 2.75f },
        new() { Name = "Tanker", Kind = TrailerKind.Tanker, Color = Rgba.Hex("#E4E1DA"), Top = 3.7f },
        new() { Name = "Tipper", Kind = TrailerKind.Tipper, Color = Rgba.Hex("#4D6B45"), Trim = Rgba.Hex("#E9B02C"), Top = 2.95f },
        new() { Name = "Timber", Kind = TrailerKind.Timber, Color = Rgba.Hex("#E8642A"), Top = 3.6f },
        new() { Name = "LowLoader", Kind = TrailerKind.LowLoader, Kingpin = 6.1f, Color = Rgba.Hex("#E9B02C"), Trim = Rgba.Hex("#2B2725"), Floor = 1.20f, Top = 3.9f, Axles = [-3.3f, -4.55f, -5.8f] },
    ];
}
