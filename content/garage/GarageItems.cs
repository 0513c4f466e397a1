/*
 * Lists what the garage adds to the content, each item with a function that makes it, so that
 * reading the list builds no room and opens no picture.
 */
using Haulvane.Engine;
using Haulvane.Game.Garage;
using Haulvane.Game.UI;

namespace Haulvane.Content.Garage;

/// <summary>The furnished room in three qualities, and where its points lie.</summary>
public static class GarageItems
{
    /// <summary>
    /// The index of a quality becomes its detail: "Low" is 0, "Medium" 1 and "Hight" 2, so the
    /// order of the names matters.
    /// </summary>
    public static IEnumerable<ContentItem> All =>
    [
        new("FurnishedGarageLayout", () => """{"poses": []}""", "garage") { IsResource = true },
        new("UI/WorldSelectionSkin", Worlds, "garage", "pictures") { IsResource = true },
        .. new[] { "Low", "Medium", "Hight" }.Select((quality, detail) => new ContentItem($"Optimization/Garage/{quality}/Garage", () => GarageRoom.Make(detail), "garage", "fonts")),
    ];

    /// <summary>
    /// A number out of range is drawn to the nearest end: -1 gives 0 and 5 gives 2.
    /// </summary>
    public static SceneObject Room(int quality) => GarageRoom.Make(Math.Clamp(quality, 0, 2));

    /// <summary>The cards show pictures taken in the worlds: see the README of the playthroughs.</summary>
    private static WorldSelectionSkin Worlds()
    {
        static Sprite Picture(string world)
        {
            // The world's name is also the name of its file, and a missing file makes this throw.
            var photo = Texture.FromPng(world, File.ReadAllBytes(Path.Combine(ContentFolder.Path, "pictures", "worlds", world + ".png")));
            photo.Sampling = Sampling.Mipmapped;
            return Sprite.From(photo);
        }

        return new()
        {
            Font = UiFonts.Title, Button = Skin.Shape("world-button"), Close = Skin.Plate("world-close"), Background = Palette.Ink, Accent = Palette.WorldAccent,
            Switzerland = Picture("Switzerland"), France = Picture("France"), Arizona = Picture("Arizona"),
        };
    }
}
