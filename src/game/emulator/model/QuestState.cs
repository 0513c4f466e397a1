using System.Buffers.Binary;
using Google.Protobuf;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

/// <summary>How far the player is with one quest.</summary>
public sealed class QuestState(int questId, QuestStatusEnum status, PersistentState persistentState, QuestVars vars, DateTime lastUpdate) : Persistable
{
    private readonly DatabaseState databaseState = new(persistentState);

    public int questId { get; } = questId;
    public QuestStatusEnum status { get; private set; } = status;
    public QuestVars vars { get; private set; } = vars;

    /// <summary>When the status last changed, UTC.</summary>
    public DateTime lastUpdate { get; private set; } = lastUpdate;

    /// <summary>It may be started whatever its conditions say.</summary>
    public bool isUnlocked { get; set; }

    public DatabaseState getDatabaseState() => databaseState;
    public ByteString getVarsByte() => ByteString.CopyFrom(vars.getVars());

    /// <summary>A completed quest keeps its variables: its rewards are judged by them.</summary>
    public void setStatus(QuestStatusEnum newStatus)
    {
        status = newStatus;
        lastUpdate = DeviceClock.UtcNow;
        if (newStatus != QuestStatusEnum.Completed) vars = new();
    }

    public QuestInfo getProtoInfo() => new()
    {
        QuestId = questId,
        QuestStatus = status,
        QuestVars = getVarsByte(),
        LastUpdate = (int)(EmuUtil.DateTimeToUnixTimeStamp(lastUpdate) / 1000),
    };
}

/// <summary>Eight numbers in which a quest's conditions record their progress.</summary>
[RecordName("Emulator.QuestVars")]
public sealed class QuestVars
{
    public const int MAX_VARS = 8;
    public const int VAR_SIZE_BYTES = 2;
    private readonly short[] vars = new short[MAX_VARS];

    public QuestVars() { }

    /// <summary>High bytes first; what is not there stays 0.</summary>
    public QuestVars(ReadOnlySpan<byte> bytes)
    {
        for (var i = 0; i < MAX_VARS && bytes.Length >= (i + 1) * VAR_SIZE_BYTES; i++) vars[i] = BinaryPrimitives.ReadInt16BigEndian(bytes[(i * VAR_SIZE_BYTES)..]);
    }

    public bool isEmpty() => vars.All(v => v == 0);
    public int getVar(int varNum) => vars[Checked(varNum)];
    public void setVar(int varNum, int value) => vars[Checked(varNum)] = unchecked((short)value);

    public byte[] getVars() => [.. vars.SelectMany(fromShort)];

    /// <summary>The high byte first.</summary>
    public static byte[] fromShort(short value) => [(byte)(value >> 8), (byte)value];

    /// <summary>A stored one may hold anything.</summary>
    internal bool IsWhole => vars is { Length: MAX_VARS };

    private static int Checked(int varNum) =>
        varNum is >= 0 and < MAX_VARS ? varNum : throw new ArgumentException("Incorrect quest var number requested: " + varNum);
}

public sealed class QuestStateList
{
    private readonly OrderedDictionary<int, QuestState> _quests = [];

    /// <summary>A second state of one quest is refused.</summary>
    public bool addQuest(QuestState questState)
    {
        if (_quests.TryAdd(questState.questId, questState)) return true;
        Log.Error("Emulator: Duplicate quest " + questState.questId);
        return false;
    }

    public bool removeQuest(int questId) => _quests.Remove(questId);
    public bool hasQuest(int questId) => _quests.ContainsKey(questId);
    public QuestState? getQuestState(int questId) => _quests.GetValueOrDefault(questId);

    /// <summary>Not a copy.</summary>
    public OrderedDictionary<int, QuestState> getQuestStates() => _quests;
}
