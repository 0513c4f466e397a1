using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>Hears when a quest with its trailer begins and ends. The emulator needs neither.</summary>
public interface ITrailerService
{
    void onQuestStart(Player player, QuestTemplate questTemplate);
    void onQuestFinish(Player player, QuestTemplate questTemplate);
}

public sealed class TrailerService : ITrailerService
{
    public void onQuestStart(Player player, QuestTemplate questTemplate) { }
    public void onQuestFinish(Player player, QuestTemplate questTemplate) { }
}
