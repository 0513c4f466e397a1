using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Garage;

/// <summary>The furnished room in three qualities, and where its points lie.</summary>
public static class GarageItems
{
    public static IEnumerable<ContentItem> All =>
    [
        new("FurnishedGarageLayout", () => """{"poses": []}""", "garage") { IsResource = true },
        .. new[] { "Low", "Medium", "Hight" }.Select(quality => new ContentItem($"Optimization/Garage/{quality}/Garage", GarageRoom.Make, "garage")),
    ];
}
