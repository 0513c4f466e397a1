using Haulvane.Game.Data;

namespace Haulvane.Game.Quests;

/// <summary>The truck is at a point where deliveries start.</summary>
public sealed class MissionStartPointEnter(QuestWorldPoint point, List<QuestState> questStates) : QuestEvent
{
    public QuestWorldPoint Point { get; } = point;
    public List<QuestState> QuestStates { get; } = questStates;
}

/// <summary>The truck has left it; also raised without a point, to be nowhere.</summary>
public sealed class MissionStartPointExit(QuestWorldPoint? point) : QuestEvent
{
    public QuestWorldPoint? Point { get; } = point;
}

/// <summary>The truck is where a delivery ends.</summary>
public sealed class MissionFinishPointEnter(QuestWorldPoint point, List<QuestState> questStates) : QuestEvent
{
    public QuestWorldPoint Point { get; } = point;
    public List<QuestState> QuestStates { get; } = questStates;
}

/// <inheritdoc cref="MissionStartPointExit"/>
public sealed class MissionFinishPointExit(QuestWorldPoint? point) : QuestEvent
{
    public QuestWorldPoint? Point { get; } = point;
}

/// <summary>The player wants to see what a point offers.</summary>
public sealed class MissionJournal(int pointId) : QuestEvent
{
    public int PointId { get; } = pointId;
}

/// <summary>A quest starts, or resumes after loading; the first time a dialog comes before the drive.</summary>
public sealed class MissionStart(QuestState questState, bool isFirst) : QuestEvent
{
    public QuestState QuestState { get; } = questState;
    public bool IsFirst { get; } = isFirst;
}

/// <summary>The player takes the reward.</summary>
public sealed class MissionFinish(QuestState questState, bool withAds) : QuestEvent
{
    public QuestState QuestState { get; } = questState;
    public bool WithAds { get; } = withAds;
}

/// <summary>The player cancels a running quest.</summary>
public sealed class MissionBreak(QuestState questState) : QuestEvent
{
    public QuestState QuestState { get; } = questState;
}

/// <summary>The server has changed records of quests.</summary>
public sealed class MissionsServerUpdate : QuestEvent;

/// <summary>The client's quests and their points are made anew.</summary>
public sealed class MissionsClientUpdate : QuestEvent;

/// <summary>A completed quest is closed; its last dialog comes before the reward.</summary>
public sealed class MissionReward(QuestState questState) : QuestEvent
{
    public QuestState QuestState { get; } = questState;
}

/// <summary>Follows every dialog, also when dialogs are switched off: the camera waits for it.</summary>
public sealed class MissionDialogClosed(QuestState questState, bool dialogIsShow) : QuestEvent
{
    public QuestState QuestState { get; } = questState;
    public bool DialogIsShow { get; } = dialogIsShow;
}

/// <summary>A reward that belongs to no quest.</summary>
public sealed class ShowReward(string label, QuestRewardTemplate[] rewards) : QuestEvent
{
    public string Label { get; } = label;
    public QuestRewardTemplate[] Rewards { get; } = rewards;
}

/// <summary>The way to the tracked quest is measured; metres.</summary>
public sealed class PathToQuestCalculated(QuestState questState, float pathLength) : QuestEvent
{
    public QuestState QuestState { get; } = questState;
    public float PathLength { get; } = pathLength;
}

/// <summary>The way to the place that the player has chosen is measured; metres.</summary>
public sealed class PathToWorldPointCalculated(WorldPointTemplate worldPointTemplate, float pathLength) : QuestEvent
{
    public WorldPointTemplate WorldPointTemplate { get; } = worldPointTemplate;
    public float PathLength { get; } = pathLength;
}
