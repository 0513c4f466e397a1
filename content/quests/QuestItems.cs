using Haulvane.Engine;
using Haulvane.Game.Quests;

namespace Haulvane.Content.Quests;

/// <summary>What quests put into the world.</summary>
internal static class QuestItems
{
    private const string Source = "quests", Place = "Prefabs/WorldPoints/Quest/";

    public static IEnumerable<ContentItem> All =>
    [
        new(Place + "QuestPoint", Point, Source),
        .. Enum.GetNames<PointVisualType>().Select(look => new ContentItem(Place + look, () => QuestMarkers.Make(Enum.Parse<PointVisualType>(look)), Source, "pictures")),
        .. WorldPointMarkers.All,
        new(Place + "Marker_ZONE", QuestMarkers.MakeZone, Source),
        .. new[] { ("ico_AZS", "fuel"), ("ico_cafe", "energy"), ("ico_STO", "durability"), ("town", "company") }
            .Select(m => new ContentItem("UI/MarkerIcons/" + m.Item1, () => Sprite.From(SignPictures.Make(m.Item2, "#F3EADB")), Source, "pictures")),
    ];

    private static SceneObject Point()
    {
        var point = new SceneObject("QuestPoint");
        point.Add<QuestWorldPoint>();
        return point;
    }
}
