using Haulvane.Content.Quests;
using Haulvane.Engine;
using Haulvane.Game.Quests;
using Haulvane.Playthrough.Stages;

namespace Haulvane.Playthrough.Quests;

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
}
