/*
 * Lets staff pick a delivery and start, finish, cancel or unlock it through server commands. A
 * chosen type refills the list of deliveries, and the one chosen there goes to the tab, which
 * keeps its number and sets the buttons. Starting, completing or cancelling sends that number and
 * raises the client's own event later, from the command's action, if the delivery is then found.
 * The list reads the tab's flag for finished deliveries while it fills.
 */
using System.Globalization;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Quests;
using Haulvane.Game.Truck;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Admin;

/// <summary>Takes, completes and cancels any delivery.</summary>
public sealed class UIAdminQuest : Component
{
    /// <summary>Frames.</summary>
    private const int LongestWait = 30;

    public UIAdminWindow? _uiAdminWindow;
    public UIAdminQuestSelectQuest? _uiSelectQuest;
    public UiButton? _btnStartQuest, _btnCompleteQuest, _btnCancelQuest;
    public UiToggle? _toggleCompleteQuestOnly, _toggleIdInJournal;

    [Inject, NotScene] public VehicleChanger? _vehicleChanger;
    [Inject, NotScene] public TrailerChanger? _trailerChanger;
    [NotScene] private int _selectId;

    static UIAdminQuest() => Services.OnReset(static () => ShowQuestIdInJournal.Value = false);

    /// <summary>The journal shows the number of each delivery.</summary>
    public static ReactiveProperty<bool> ShowQuestIdInJournal { get; } = new(false);

    /// <summary>Only what is done already is listed.</summary>
    [field: NotScene] public bool IsCopletedQuestOnly { get; private set; }

    private string Selected => _selectId.ToString(CultureInfo.InvariantCulture);

    public void UpdateSelectId(int selectId)
    {
        _selectId = selectId;
        UpdateBtns();
    }

    public void SetActiveQuestOnly()
    {
        // Set before the list is shown, because its GetOptions filters by this flag.
        IsCopletedQuestOnly = _toggleCompleteQuestOnly!.IsOn;
        _uiSelectQuest!.Show();
        UpdateBtns();
    }

    public void ClickStartQuest()
    {
        var template = QuestTemplates.Instance.GetQuestTemplate(_selectId);
        // An id without a template passes this check; a delivery of another patch ends here,
        // before any teleport or packet.
        if (template != null && template.patch_id != (int)WorldInfo.CurrentPatch)
        {
            Log.Temp($"Delivery {template.id} begins in another world: {(PatcheType)template.patch_id}");
            return;
        }
        // What the client already has is not started again: the player is only taken to its start
        // point, if there is one.
        if (QuestsData.GetQuestState(_selectId) is { } known)
        {
            if (known.GetStartPoint() is { } there) Teleport(there);
            return;
        }
        if (template != null && QuestCollection.Instance.GetStartPoint(template, []) is { } start) Teleport(start);
        _uiAdminWindow!.SendPacket("Start_Quest", Selected);
        _uiAdminWindow.AddActionToCommand("Start_Quest", StartOnceKnown);
    }

    public void ClickCompleteQuest() => Send("Complete_Quest", Selected, QuestEvent.Reward);
    public void ClickCancelQuest() => Send("DeleteQuest", Selected, QuestEvent.Break);
    public void ClickCancelAllQuests() => SendForAll("Cancel_All_Quests", Selected);
    public void ClickCompleteAllQuests() => SendForAll("Complete_All_Quests", "");
    public void ClickDeleteAllQuest() => SendForAll("Delete_All_Quests", "");

    /// <summary>Goes through everything that must be done before. Only what is also handed over lets the next one be seen.</summary>
    public void ClickUnlockQuest()
    {
        // The chosen delivery is never in this list itself; only what leads to it is sent.
        var before = new List<int>();
        Collect(_selectId, [], before);
        foreach (var id in before)
        {
            var number = id.ToString(CultureInfo.InvariantCulture);
            _uiAdminWindow!.SendPacket("Start_Quest", number);
            _uiAdminWindow.SendPacket("Complete_Quest", number);
            SocketControllerGame.Get.Send(new CM_QUEST_FINISH(id, false, 1));
        }
    }

    public void ClickTeleportToNearPassanger()
    {
        // Without a current truck there is nothing to measure from. Squared distances order the
        // start points as real ones would, and deliveries without such a point are left out.
        if (_vehicleChanger?.CurrentVehicle.Value is not { } truck) return;
        var quests = QuestsData.GetQuestsWithType([QuestType.PASSENGER]);
        if (quests.Count == 0) Log.Temp("Миссий с попутчиками нет");
        else if (quests.Select(q => q.GetStartPoint()).OfType<QuestPointTemplate>().MinBy(p => Vector3.DistanceSquared(p.TruckPosition(), truck.Transform.Position)) is { } nearest) Teleport(nearest);
    }

    public void ClickToggleShowQuestIdInJournal() => ShowQuestIdInJournal.Value = _toggleIdInJournal!.IsOn;

    protected override void OnEnable() => _toggleIdInJournal!.IsOn = ShowQuestIdInJournal.Value;

    internal static void Teleport(WorldPointTemplate point)
    {
        // Lowered before the event goes out, so that whoever handles the teleport already sees
        // false.
        WorldInfo.IsFirstTrailerLoad = false;
        WorldEvents.Teleport(point.TruckPosition(), point.TruckRotation(), true);
    }

    /// <summary>
    /// Walks the prerequisites depth first. The chain holds only the ids on the way down to the
    /// current one, so a loop ends where it would close, while a delivery needed on two branches is
    /// found twice. With 5 needing 3 and 3 needing 1, a call for 5 finds 3, then 1.
    /// </summary>
    private static void Collect(int id, HashSet<int> chain, List<int> found)
    {
        if (QuestTemplates.Instance.GetQuestTemplate(id) is not { } quest || !chain.Add(id)) return;
        foreach (var needed in quest.quest_show_conditions.SelectMany(c => c.condition?.quest_condition_prequests?.prequests ?? []))
        {
            if (chain.Contains(needed)) continue;
            found.Add(needed);
            Collect(needed, chain, found);
        }
        chain.Remove(id);
    }

    /// <summary>The client's delivery is made some frames after the server's record of it; a refusal brings none.</summary>
    private void StartOnceKnown()
    {
        var id = _selectId;
        // The watch also gives the value it finds at the start, so a record that is there already
        // starts the delivery at once. Otherwise the first one within 30 frames does, and then the
        // watch ends.
        Observable.EveryValueChanged(this, _ => QuestsData.GetQuestState(id)).TakeUntil(Observable.TimerFrame(LongestWait))
            .Where(static quest => quest != null).Take(1).Subscribe(static quest => QuestEvent.Start(quest!, true)).AddTo(this);
    }

    private void Send(string command, string parameter, Action<QuestState> then)
    {
        _uiAdminWindow!.SendPacket(command, parameter);
        // A refusal leaves no such delivery.
        _uiAdminWindow.AddActionToCommand(command, () => { if (QuestsData.GetQuestState(_selectId) is { } quest) then(quest); });
    }

    private void SendForAll(string command, string parameter)
    {
        _uiAdminWindow!.SendPacket(command, parameter);
        _uiAdminWindow.AddActionToCommand(command, () => _trailerChanger?.AttachTrailerByName("", "", ""));
    }

    private void UpdateBtns()
    {
        // A delivery without a record has a null status: Start is on, Complete and Cancel are off.
        // Routing leaves all three on, and Started turns Start off. While only finished ones are
        // listed, Cancel alone is on, whatever the status.
        var status = QuestsData.GetQuestInfo(_selectId)?.QuestStatus;
        var isUnderWay = status is QuestStatusEnum.Routing or QuestStatusEnum.Started;
        _btnStartQuest!.Interactable = !IsCopletedQuestOnly && status != QuestStatusEnum.Started;
        _btnCompleteQuest!.Interactable = !IsCopletedQuestOnly && isUnderWay;
        _btnCancelQuest!.Interactable = IsCopletedQuestOnly || isUnderWay;
    }
}

public sealed class UIAdminQuestSelectType : UIDropdownController
{
    private static readonly QuestType[] offered = [QuestType.MAIN, QuestType.RANDOM, QuestType.PASSENGER, QuestType.ADDITIONAL, QuestType.INVISIBLE, QuestType.TUTORIAL];

    public UIAdminQuestSelectQuest? UISelectQuest;
    public QuestType SelectType = QuestType.MAIN;

    public override void Show()
    {
        base.Show();
        OnDropdownChange();
    }

    protected override List<string> GetOptions() => [.. offered.Select(type => Add(type.ToString(), (int)type))];

    protected override string GetRealActiveDropdownItem() => SelectType.ToString();

    protected override void DropdownChange(DropdownItem dropdownItem)
    {
        // Both copies of the type are set before the second list is shown, since that list filters
        // by its own copy.
        SelectType = UISelectQuest!.SelectType = (QuestType)dropdownItem.RealId;
        UISelectQuest.Show();
    }
}

public sealed class UIAdminQuestSelectQuest : UIDropdownController
{
    public UIAdminQuest? _uiAdminQuest;
    public QuestType SelectType = QuestType.MAIN;
    [NotScene] public int SelectId;

    public override void Show()
    {
        base.Show();
        OnDropdownChange();
    }

    protected override List<string> GetOptions()
    {
        // Comparing the two booleans keeps either the finished or the unfinished: with the flag
        // on, a Completed delivery stays and a Started one goes, with it off the reverse. The
        // number in front keeps deliveries with equal titles apart.
        var found = QuestTemplates.Instance.Templates.Where(q => q.is_enabled && q.type == SelectType && IsDone(q.id) == _uiAdminQuest!.IsCopletedQuestOnly)
            .Select(q => Add($"{q.id}. {Localization.GetText(q.title)}", q.id)).ToList();
        // An empty result still gets one row; choosing it hands 0 to the tab as the selected
        // number.
        return found.Count > 0 ? found : [Add("Квестов нет", 0)];
    }

    protected override string GetRealActiveDropdownItem() => GetDropdownItemByRealId(SelectId)?.Title ?? "";

    protected override void DropdownChange(DropdownItem dropdownItem)
    {
        SelectId = dropdownItem.RealId;
        _uiAdminQuest!.UpdateSelectId(SelectId);
    }

    /// <summary>
    /// Without a record the status is null and matches neither value, so the delivery counts as
    /// unfinished.
    /// </summary>
    private static bool IsDone(int id) => QuestsData.GetQuestInfo(id)?.QuestStatus is QuestStatusEnum.Completed or QuestStatusEnum.Rewarded;
}
