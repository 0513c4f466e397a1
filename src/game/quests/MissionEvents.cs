using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Quests;

/// <summary>A quest starts, or resumes; the first time a dialog comes before the drive.</summary>
public sealed class MissionStart(IQuestState questState, bool isFirst) : GameEvent
{
    public IQuestState QuestState { get; } = questState;
    public bool IsFirst { get; } = isFirst;
}

/// <summary>A completed quest has reached its reward.</summary>
public sealed class MissionReward(IQuestState questState) : GameEvent
{
    public IQuestState QuestState { get; } = questState;
}

/// <summary>Follows every dialog, also when dialogs are switched off: the camera waits for it.</summary>
public sealed class MissionDialogClosed(bool dialogIsShow, IQuestState questState) : GameEvent
{
    public bool DialogIsShow { get; } = dialogIsShow;
    public IQuestState QuestState { get; } = questState;
}

/// <summary>The player has cancelled a running quest.</summary>
public sealed class MissionBreak(IQuestState questState) : GameEvent
{
    public IQuestState QuestState { get; } = questState;
}

/// <summary>The player has taken the reward.</summary>
public sealed class MissionFinish(IQuestState questState, bool withAds) : GameEvent
{
    public IQuestState QuestState { get; } = questState;
    public bool WithAds { get; } = withAds;
}
