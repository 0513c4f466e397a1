using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Truck;

/// <summary>On the trailer: hits damage the cargo of every quest under way whose bonus depends on it.</summary>
public sealed class CollisionHandlerTrailer : DrivenCollisionHandler
{
    public override void TakeDamage(ContactPoint contact, CollisionWeight weight, float force)
    {
        var quests = QuestsData.CurrentQuestsState;
        for (var i = 0; i < quests.Count; i++)
            if (quests[i].QuestInfo.QuestStatus == QuestStatusEnum.Started && quests[i].HasTrailer()) quests[i].Progress.AdditionalRewardsCargoDurability?.UpdateByDamage(contact, weight, force);
    }
}
