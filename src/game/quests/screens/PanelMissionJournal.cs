/*
 * Lists the quests of one quest point and lets the player take the chosen one, or break off the
 * one under way. A MissionJournal event sets the point, opens the window and fills the scroll
 * list. Fill, a click on a row and the closing of the block panel all end in Select, which alone
 * decides between the take button, the break panel and the block panel. While the window is open,
 * server updates run Fill again. Taking a quest goes through QuestManager and also lowers the
 * large button, PanelMissionTakeEnd.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Map;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

/// <summary>What a place has to deliver. While a delivery is under way, it shows that one and lets the player leave it.</summary>
public sealed class PanelMissionJournal : ManagedShowable
{
    public UIMapjournalController? _UIMapjournalController;
    public QuestPointsManager? _questPointsManager;
    public PanelMissionTakeEnd? _paneTake;
    public PanelMissionJournalScroll? _scroll;
    public PanelMissionBlock? _panelBlock;
    public PanelMissionBreakQuest? _panelBreak;
    public UiButton? _btnTake;

    [NotScene] private QuestWorldPoint? _questWorldPoint;
    [NotScene] private QuestState? _questState;

    public void Init()
    {
        (Type, IsStack) = (CurrentWindow.WindowType.MISSION_INFO, true);
        _scroll!.RowChosen = Select;
        // Goes back to the row of the quest that was blocked, or to the first row if that one is
        // no longer listed.
        _panelBlock!.Closed = quest => Select(_scroll.RowOf(quest));
        Events.instance.AddListener<MissionJournal>(Opened);
    }

    public override void BeforeShow()
    {
        UIHooks.ShowTopBar?.Invoke(false);
        // Asked before the base call, while IsShown still tells whether the window was already
        // open.
        if (!IsShown) _UIMapjournalController?.Show();
        base.BeforeShow();
        Events.instance.AddListener<MissionsServerUpdate>(ServerUpdated);
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        if (IsShown && _UIMapjournalController.Exists()) _UIMapjournalController.Hide();
        _panelBreak?.Hide();
        // It listens to every purchase, and those of the garage are none of its business.
        _panelBlock?.Hide();
        Events.instance.RemoveListener<MissionsServerUpdate>(ServerUpdated);
    }

    /// <summary>
    /// Closes the journal, lowers the large button and hands it the quest before QuestManager.Take
    /// is called, so that the button already holds this quest when the taking begins.
    /// </summary>
    public void ClickTakeQuest()
    {
        // It may have changed since the list was filled.
        if (_questState is not { Status: QuestStatusEnum.Available } quest) return;
        Close();
        AudioSoundsController.Instance.PlayAcceptSimple();
        _paneTake!.HideAnimation();
        _paneTake._questState = quest;
        QuestManager.Take(quest);
    }

    /// <summary>Gives up what is under way.</summary>
    public void ClickBreakQuest()
    {
        // Tracking ends before the quests are broken, so what reacts to the break no longer finds
        // a tracked quest.
        QuestsData.CurrentTrackingQuest = null;
        _panelBreak!.Hide();
        foreach (var quest in QuestsData.GetCurrentMainQuests()) QuestEvent.Break(quest);
        // The large button was half lit because of the quest under way.
        _paneTake!.UpdateFade();
    }

    public void ClickCloseBreak() => Close();

    public void Close()
    {
        TruckAnalytics.Instance.LogEvent("QUEST_JOURNAL_CLOSED", ("point", _questWorldPoint?.Id ?? 0));
        Hide();
    }

    protected override void OnDestroy()
    {
        Events.instance.RemoveListener<MissionJournal>(Opened);
        // Removed here as well, in case the window is destroyed while it is still open.
        Events.instance.RemoveListener<MissionsServerUpdate>(ServerUpdated);
        base.OnDestroy();
    }

    private void Opened(MissionJournal e)
    {
        _questState = null;
        // Set before Show and Fill, since Fill reads the point without a null check. An unknown
        // point leaves the window unopened.
        _questWorldPoint = _questPointsManager!.GetWorldPoint(e.PointId);
        _panelBlock!.Hide();
        if (_questWorldPoint == null) return;
        Show();
        // Comes after Show, because a point without quests makes Select close the window again.
        Fill();
        TruckAnalytics.Instance.LogEvent("QUEST_JOURNAL_VIEWED", ("point", e.PointId));
    }

    private void ServerUpdated(MissionsServerUpdate e) => Fill();

    private void Fill()
    {
        _scroll!.Fill(_questWorldPoint!.WayPoint.GetLocalizationName(), _questWorldPoint.GetSortedQuestStates());
        // Keeps the quest whose block panel is open; without a match RowOf gives the first row.
        Select(_scroll.RowOf(_panelBlock!.QuestState));
    }

    private void Select(PanelMissionJournalScrollTemplate? row)
    {
        // There is no row when the list is empty, and an empty journal closes itself.
        if (row?.QuestState is not { } quest) { Close(); return; }
        _scroll!.Select(row);
        _questState = quest;
        _UIMapjournalController?.ShowQuestState(quest);
        // A quest under way comes before everything else: the chosen one is still described, but
        // can't be taken, and the list is dimmed.
        if (QuestsData.GetCurrentMainQuest() is { } running)
        {
            _panelBreak!.Show(running);
            _btnTake!.Interactable = false;
            _scroll.SetDisable();
            return;
        }
        _panelBreak!.Hide();
        _scroll.SetActive();
        _btnTake!.Interactable = quest.Status == QuestStatusEnum.Available;
        // A quest that is merely visible gets the block panel with the first thing it lacks.
        // Otherwise a block panel left from another quest goes away.
        if (quest.Status == QuestStatusEnum.Visible && DeliveryLock.First(quest) is { } missing) _panelBlock!.Show(quest, missing);
        else if (_panelBlock!.QuestState != quest) _panelBlock.Hide();
    }
}

/// <summary>The delivery under way, and the way out of it.</summary>
public sealed class PanelMissionBreakQuest : Component
{
    public UiLabel? _textTargetPoint, _textCargo;
    public PanelJournalReward? _reward;

    /// <summary>
    /// Select comes here again after a server update, so everything is written anew even when the
    /// panel is already visible.
    /// </summary>
    public void Show(QuestState questState)
    {
        Object.SetActive(true);
        _textTargetPoint!.Text = Localization.Format("mission.break.target_point", questState.GetFinishPointLocalizationName());
        _textCargo!.Text = Localization.Format("mission.break.cargo", questState.CargoTemplate == null ? "null" : Localization.GetText(questState.CargoTemplate.title));
        _reward!.Set(questState.GetQuestRewards(), questState.GetQuestAdditionalRewards(), questState.AdditionalRewardsIsAvilible());
    }

    public void Hide() => Object.SetActive(false);
}
