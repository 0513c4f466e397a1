using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

/// <summary>
/// One quest as the client sees it: the server's record, the row of the table, and what the client chooses for it.
/// The server alone decides about its status.
/// </summary>
public sealed partial class QuestState
{
    public QuestState(QuestInfo questInfo, QuestTemplate template)
    {
        Template = template;
        QuestInfo = questInfo;
        InitTrailerCargoAndSkin();
        if (IsRandom && questInfo.QuestStatus is QuestStatusEnum.Started or QuestStatusEnum.Completed or QuestStatusEnum.Rewarded) LoadState();
        Progress = new QuestProgress(this);
    }

    public QuestInfo QuestInfo { get; private set; }
    public QuestTemplate Template { get; }

    /// <summary>How far the bonus is still to be had.</summary>
    public QuestProgress Progress { get; }
    public QuestPointTemplate? StartPoint { get; private set; }
    public List<QuestPointTemplate> FinishPoints { get; } = [];
    public TrailerTemplate? TrailerTemplate { get; private set; }
    public CargoTemplate? CargoTemplate { get; private set; }
    public TrailerSkinTemplate? TrailerSkinTemplate { get; private set; }

    public QuestStatusEnum Status => QuestInfo.QuestStatus;

    /// <summary>Random quests draw theirs anew each time.</summary>
    public void InitTrailerCargoAndSkin()
    {
        TrailerTemplate = Template.trailer?.GetTrailerTemplate(PlayerTrailerList.PlayerTrailers);
        CargoTemplate = Template.GetCargoTemplate(TrailerTemplate);
        TrailerSkinTemplate = HasTrailer() ? Template.GetTrailerSkinTemplate(TrailerTemplate) : null;
    }

    public void SetQuestInfo(QuestInfo newInfo)
    {
        var before = QuestInfo.QuestStatus;
        QuestInfo = newInfo;
        if (IsRandom && before == QuestStatusEnum.Available && newInfo.QuestStatus == QuestStatusEnum.Started) SaveState();
    }

    /// <summary>Takes up what was chosen when the quest was started.</summary>
    public bool LoadState()
    {
        if (QuestSavedData.LoadState(Template.id) is not { } saved) return false;
        TrailerTemplate = TrailerTemplates.Instance.GetTrailer(saved.TrailerTemplate);
        CargoTemplate = CargoTemplates.Instance.GetTemplateById(saved.CargoTemplate);
        TrailerSkinTemplate = TrailersSkinTemplates.Instance.GetSkin(saved.TrailerSkinTemplate);
        FinishPoints.Clear();
        FinishPoints.AddRange(QuestPointTemplates.Instance.GetWayPointsOnIds(saved.FinishPoints));
        return true;
    }

    public void SaveState() => QuestSavedData.SaveState(this);
    public void DeleteState() => QuestSavedData.DeleteState(Template.id);

    public bool HasTrailer() => TrailerTemplate?.trailer_prefab is { Length: > 0 } model && model != "None";
    public bool HasCargo() => CargoTemplate?.title is { Length: > 0 } title && title != "null";

    /// <summary>A quest that only shows may be open to those who have the money and the level.</summary>
    public bool IsUnlock() => Status != QuestStatusEnum.Visible ||
        Template.quest_unlock_popup is [var popup, ..] && Balance.Soft.Value >= popup.unlock_soft && Profile.Level.Value >= popup.unlock_level;

    private bool IsRandom => Template.type == QuestType.RANDOM;
}
