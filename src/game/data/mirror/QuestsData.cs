/*
 * Keeps the quest records sent by the server beside the live quest states, matched by quest id. A
 * full list empties both, restores saved data and then feeds each record to AddQuestInfo; a single
 * change goes straight there. AddQuestInfo refreshes states that already exist and creates none.
 * Tracking choices live in Preferences, so they outlast a service reset, while Reset clears them
 * too.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Quests;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Data;

/// <summary>The server's quest records and what the screens share of them.</summary>
public static class QuestsData
{
    public static List<QuestInfo> QuestsStateData { get; private set; } = [];

    /// <summary>Handlers delete from it while others walk it: walk a copy.</summary>
    public static List<QuestState> CurrentQuestsState { get; set; } = [];

    /// <summary>The quest point in which the truck stands; 0: none.</summary>
    public static ReactiveProperty<int> WayPoint { get; private set; } = new(0);
    public static QuestState? CurrentDialogQuest { get; set; }

    /// <summary>The player tried to take it while a condition failed.</summary>
    public static QuestState? QuestWithNotValidCondition { get; set; }
    public static bool NewQuestUnlocked { get; set; }

    /// <summary>
    /// -1 means that no quest was tracked before; each assignment is saved at once.
    /// </summary>
    public static int LastTrackingQuestId { get => Preferences.GetInt("LastTrackingQuestId", -1); set => Store("LastTrackingQuestId", value); }

    /// <summary>How many quests the player has taken.</summary>
    public static int CompleteQuestsCount { get => Preferences.GetInt("CompleteQuestsCount"); set => Store("CompleteQuestsCount", value); }

    private static int _currentTrackingQuestId { get => Preferences.GetInt("CurrentTrackingQuestID", -1); set => Store("CurrentTrackingQuestID", value); }

    /// <summary>The quest that map and navigation follow.</summary>
    public static QuestState? CurrentTrackingQuest
    {
        // With nothing tracked the id is -1, and the result is null unless a template has that id.
        get => GetQuestState(_currentTrackingQuestId);
        set
        {
            // Choosing a quest drops the refused one, and with it CurrentCondition; assigning null
            // keeps it.
            if (value != null) QuestWithNotValidCondition = null;
            // Remembers the quest being left, and skips a needless save when it is already stored.
            // With 12 tracked and 5 remembered, choosing 20 makes 12 the last one.
            if (_currentTrackingQuestId is var old && old != -1 && old != LastTrackingQuestId) LastTrackingQuestId = old;
            // While no states are loaded the stored id stays, so an assignment made too early
            // can't wipe the saved choice.
            if (CurrentQuestsState.Count > 0) _currentTrackingQuestId = value?.Template.id ?? -1;
        }
    }

    /// <summary>The first thing that keeps the player from the quest he wanted.</summary>
    public static Conditions? CurrentCondition =>
        QuestWithNotValidCondition == null ? null : GameHooks.UnmetConditions(QuestWithNotValidCondition.Template.quest_availability_conditions).FirstOrDefault();

    public static void AddQuestInfo(QuestInfo? info)
    {
        if (info == null) return;
        var place = QuestsStateData.FindIndex(q => q.QuestId == info.QuestId);
        if (place < 0) { QuestsStateData.Add(info); return; }
        // Must run before the record is replaced, since it compares the old status with the new:
        // Visible to Available is logged, other changes are not.
        if (QuestsStateData[place].QuestStatus == QuestStatusEnum.Visible && info.QuestStatus == QuestStatusEnum.Available) TruckAnalytics.Instance.LogEvent("QUEST_LOCK_PASSED", ("quest_id", info.QuestId));
        QuestsStateData[place] = info;
        // The record is kept even when no live state uses it; the state part below is then
        // skipped.
        if (CurrentQuestsState.Find(q => q.QuestInfo.QuestId == info.QuestId) is not { } state) return;
        state.SetQuestInfo(info);
        // A completed quest takes the new record, but its progress is not updated again.
        if (info.QuestStatus != QuestStatusEnum.Completed) state.Progress.Update(state);
    }

    public static QuestInfo? GetQuestInfo(int id) => QuestsStateData.Find(q => q.QuestId == id);
    /// <summary>
    /// A quest without a record counts as Invisible.
    /// </summary>
    public static QuestStatusEnum GetStatus(int id) => GetQuestInfo(id)?.QuestStatus ?? QuestStatusEnum.Invisible;
    public static QuestState? GetQuestState(int id) => CurrentQuestsState.Find(q => q.Template.id == id);
    /// <summary>
    /// FindAll builds a new list, so a caller may delete states while walking the result.
    /// </summary>
    public static List<QuestState> GetQuestsWithType(IReadOnlyCollection<QuestType> types) => CurrentQuestsState.FindAll(q => types.Contains(q.Template.type));

    public static List<QuestState> GetStartedQuestsWithType(IReadOnlyCollection<QuestType> types) =>
        GetQuestsWithType(types).FindAll(q => q.QuestInfo.QuestStatus is QuestStatusEnum.Routing or QuestStatusEnum.Started or QuestStatusEnum.Completed);

    public static List<QuestState> GetCurrentMainQuests() => GetStartedQuestsWithType([QuestType.MAIN, QuestType.RANDOM]);
    public static QuestState? GetCurrentMainQuest() => GetCurrentMainQuests().FirstOrDefault();

    /// <summary>
    /// Clears the saved entry even when no live state was found.
    /// </summary>
    public static void DeleteState(int templateId)
    {
        if (GetQuestState(templateId) is { } state) CurrentQuestsState.Remove(state);
        QuestSavedData.DeleteState(templateId);
    }

    static QuestsData() => Services.OnReset(Forget);

    /// <summary>The account starts afresh.</summary>
    public static void Reset()
    {
        Forget();
        // Written directly, because the CurrentTrackingQuest setter would leave the stored id
        // alone now that Forget has emptied the list.
        _currentTrackingQuestId = -1;
        LastTrackingQuestId = -1;
    }

    private static void Forget()
    {
        QuestsStateData = [];
        CurrentQuestsState = [];
        // This makes a new property object: whoever watches WayPoint has to subscribe again after
        // a reset.
        WayPoint = new(0);
        CurrentDialogQuest = QuestWithNotValidCondition = null;
        NewQuestUnlocked = false;
    }

    public static void PacketRecived(SM_QUESTS_LIST_DATA data)
    {
        QuestsStateData.Clear();
        CurrentQuestsState.Clear();
        // Must come before the loop, because AddQuestInfo can refresh just those states that are
        // already in the list.
        QuestSavedData.Deserialize();
        foreach (var info in data.QuestInfo) AddQuestInfo(info);
    }

    public static void PacketRecived(SM_QUEST_CHANGE_STATE_DATA data) => AddQuestInfo(data.QuestInfo);

    /// <summary>A new licence, trailer or garage may open quests; on the road the player is told.</summary>
    public static void ContentUnlocked() => NewQuestUnlocked |= WorldInfo.IsRoadEnter;

    private static void Store(string key, int value)
    {
        Preferences.SetInt(key, value);
        Preferences.Save();
    }
}
