/*
 * Lists the content that quests load by path, each path paired with a function that makes the
 * object or picture when it is called. Quest marks come from QuestMarkers, the marks of stations
 * and offices are spread in from WorldPointMarkers, and the two pointers and the bare quest point
 * are made here.
 */
using Haulvane.Engine;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Content.Quests;

/// <summary>What quests put into the world.</summary>
internal static class QuestItems
{
    private const string Source = "quests", Place = "Prefabs/WorldPoints/Quest/";

    /// <summary>
    /// Each name of PointVisualType becomes a path of its own, so renaming an enum value also
    /// renames the content that is asked for.
    /// </summary>
    public static IEnumerable<ContentItem> All =>
    [
        new(Place + "QuestPoint", Point, Source),
        .. Enum.GetNames<PointVisualType>().Select(look => new ContentItem(Place + look, () => QuestMarkers.Make(Enum.Parse<PointVisualType>(look)), Source, "pictures")),
        .. WorldPointMarkers.All,
        new("Prefabs/FTUE/Ftue_arrow", () => Pointer("Ftue_arrow", "down"), Source), new("UI/FTUE/Frame", () => RoundShapes.Make("frame-14"), "pictures"), new("Prefabs/FTUE/Ftue_hand", () => Pointer("Ftue_hand", "hand"), Source),
        new(Place + "Marker_ZONE", QuestMarkers.MakeZone, Source),
        .. new[] { ("ico_AZS", "fuel"), ("ico_cafe", "energy"), ("ico_STO", "durability"), ("town", "company") }
            .Select(m => new ContentItem("UI/MarkerIcons/" + m.Item1, () => Sprite.From(SignPictures.Make(m.Item2, "#F3EADB")), Source, "pictures")),
    ];

    /// <summary>Moves before an element that shall be pressed.</summary>
    private static SceneObject Pointer(string name, string icon)
    {
        // Place is written with its namespace because the string constant Place in this class
        // would otherwise be found first.
        var pointer = new Icon(icon) { Name = name, Place = Haulvane.Game.UI.Place.Sized(72, 72), Color = Palette.Orange };
        pointer.Build(null).Add(new PanelFtueAnimaton());
        return pointer.Object;
    }

    private static SceneObject Point()
    {
        var point = new SceneObject("QuestPoint");
        point.Add<QuestWorldPoint>();
        return point;
    }
}
