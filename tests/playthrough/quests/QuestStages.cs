/*
 * Builds still scenes for looking at quest art: the markers of a quest point in a row, and two
 * sheets of pictures. The two sheets differ in the content they filter by path, and both hand it
 * to Show, which lays it out on a canvas.
 */
using Haulvane.Content;
using Haulvane.Content.Quests;
using Haulvane.Engine;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Stages;

namespace Haulvane.Playthrough.Quests;

using Place = Haulvane.Game.UI.Place;

public static class QuestStages
{
    /// <summary>All looks of a quest point side by side.</summary>
    [Stage("quest-markers", At = "0,2,0", From = "0,14,34")]
    private static void Markers()
    {
        var looks = Enum.GetValues<PointVisualType>();
        foreach (var look in looks)
        {
            var marker = QuestMarkers.Make(look);
            // Nine units apart, with look 3 in the middle: look 0 stands at x = -27, look 4 at x =
            // 9.
            marker.Transform.Position = new(((int)look - 3) * 9, 0, 0);
            marker.Child("Ring")!.Transform.LocalScale = new(4, 1, 4);
        }
    }

    /// <summary>Those who speak, and what they pay with.</summary>
    [Stage("portraits", Ground = false)]
    private static void People() => Show(Portraits.All.Where(i => i.Path.StartsWith("UI/NPC/Dialogs/", StringComparison.Ordinal)));

    /// <summary>Money, goods, licences, signs.</summary>
    [Stage("things", Ground = false)]
    private static void Things() => Show(RewardPictures.All.Concat(ThingPictures.All).Concat(BannerPictures.All.Where(b => b.Path.Contains("Banners/", StringComparison.Ordinal))).Concat(InterfacePictures.All.Where(i => i.Path.StartsWith("Textures/RoadSigns/", StringComparison.Ordinal))));

    /// <summary>
    /// Eight pictures to a row, 8 units apart: number 9 falls in column 1 of row 1, at 172, 154.
    /// </summary>
    private static void Show(IEnumerable<ContentItem> pictures) => new ScreenCanvas
    {
        Name = "Pictures", Children = [new Piece { Name = "Back", Plate = "window" }, .. pictures.Select((p, i) => new Picture((Sprite)p.Make()) { Place = Place.At(16 + i % 8 * 156, 16 + i / 8 * 138, 148, 130) })],
    }.Build(null);
}
