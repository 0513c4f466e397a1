/*
 * Turns the player's quest states into rows of one file and back. Load hands DAOHelper a check
 * that fails the whole list for a single row that is null or lacks whole vars, and starts with no
 * quests when it gets null.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

public sealed class PlayerQuestsDAO : IPlayerQuestsDAO
{
    private const string FileName = "Quests.bin";

    public void Load(Player player)
    {
        player.questStateList = new();
        // Read once, so that all rows meet the same moment: at 10:00 a row of 12:00 becomes 10:00,
        // and one of 09:00 stays.
        var now = DeviceClock.UtcNow;
        foreach (var row in DAOHelper.Load<List<SaveData>>(FileName, rows => rows.TrueForAll(r => r?.vars?.IsWhole == true)) ?? [])
        {
            // A clock that was once ahead must not let a delivery rest until that day.
            var lastUpdate = EmuUtil.Utc(row.lastUpdate) is var stored && stored > now ? now : stored;
            player.questStateList.addQuest(new(row.questId, row.status, PersistentState.UPDATED, row.vars!, lastUpdate));
        }
    }

    public void Store(Player player) => DAOHelper.Store(FileName, player.questStateList.getQuestStates().Values
        .Select(q => new SaveData { questId = q.questId, status = q.status, vars = q.vars, lastUpdate = q.lastUpdate }).ToList());

    [RecordName("Emulator.DAO.PlayerQuestsDAO+SaveData")]
    internal sealed class SaveData
    {
        public int questId;
        public QuestStatusEnum status;
        public QuestVars? vars;
        public DateTime lastUpdate;
    }
}
