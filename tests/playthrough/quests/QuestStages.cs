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
            marker.Transform.Position = new(((int)look - 3) * 9, 0, 0);
            marker.Child("Ring")!.Transform.LocalScale = new(4, 1, 4);
        }
    }

    /// <summary>Those who speak, and what they pay with.</summary>
    [Stage("portraits", Ground = false)]
    private static void People()
    {
        var pictures = Portraits.All.Where(i => i.Path.StartsWith("UI/NPC/Dialogs/", StringComparison.Ordinal)).Concat(RewardPictures.All).Select(i => (Sprite)i.Make()).ToArray();
        new ScreenCanvas
        {
            Name = "Pictures", Children = [new Piece { Name = "Back", Plate = "window" }, .. pictures.Select((p, i) => new Picture(p) { Place = Place.At(20 + i % 6 * 208, 16 + i / 6 * 172, 200, 164) })],
        }.Build(null);
    }
}
