using Haulvane.Content.Garage;
using Haulvane.Content.Quests;
using Haulvane.Content.Screens;
using Haulvane.Content.Vehicles;

namespace Haulvane.Content;

/// <summary>Everything that is packaged: one line for each group of makers.</summary>
internal static class ContentPlan
{
    /// <summary>Folders under content/ whose files go into the resources as they are, and where they lie there.</summary>
    public static readonly (string Folder, string Place)[] PlainFiles =
    [
        ("fonts", "Fonts"),
        ("store", "Store"),
    ];

    /// <summary>Folders that the tables are made from.</summary>
    public static readonly string[] TableSources = ["tables", "texts", "builder", "worlds", "vehicles/trucks"];

    public static IEnumerable<ContentItem> Items(string contentFolder) =>
    [
        .. SoundItems.All,
        .. WorldItems.All(contentFolder),
        .. WorldScenes.All(contentFolder),
        .. VehicleItems.All,
        .. InterfacePictures.All,
        .. VehiclePictureItems.All,
        .. RewardPictures.All,
        .. ThingPictures.All,
        .. BannerPictures.All,
        .. Portraits.All,
        .. StartItems.All,
        .. ProgressScreens.Scenes,
        .. QuestItems.All,
        .. GarageItems.All,
        .. PublisherItems.All,
    ];
}
