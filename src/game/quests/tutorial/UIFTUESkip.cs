/*
 * Asks the server to skip the tutorial and, when the answer comes, takes the player to the start
 * of the main quest. Init must run before ClickSkip, for it fetches the connection. ClickSkip
 * subscribes and sends, and PacketRecived closes the window, unsubscribes, teleports and starts
 * the quest.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

/// <summary>Leaves the first lessons out and puts the truck to its first real delivery.</summary>
public sealed class UIFTUESkip : ManagedShowable
{
    [Inject, NotScene] public QuestPointsManager _questPointsManager = null!;
    [NotScene] private SocketControllerGame? _controllerGame;

    public void Init()
    {
        (Type, IsStack, IsUseBlackout) = (CurrentWindow.WindowType.OTHER, true, true);
        _controllerGame = SocketControllerGame.Get;
    }

    public void ClickClose()
    {
        AudioSoundsController.Instance.PlayClick1("ftue skip");
        Hide();
    }

    public void ClickSkip()
    {
        // Taking the handler off first keeps it at one subscription however often the button is
        // pressed.
        _controllerGame!.PacketHandler.SKIP_TUTORIAL -= PacketRecived;
        _controllerGame.PacketHandler.SKIP_TUTORIAL += PacketRecived;
        _controllerGame.Send(new CM_SKIP_TUTORIAL());
    }

    public void PacketRecived(SM_SKIP_TUTORIAL_DATA data)
    {
        Hide();
        _controllerGame!.PacketHandler.SKIP_TUTORIAL -= PacketRecived;
        // Without a main quest, or with one already started, the window just closes and the truck
        // stays where it is.
        if (QuestsData.CurrentQuestsState.Find(q => q.Template.type == QuestType.MAIN) is not { } quest || quest.Status == QuestStatusEnum.Started) return;
        // Both the start point and its object in the world are needed; they are checked before
        // anything is changed.
        if (quest.GetStartPoint() is not { } start || _questPointsManager.GetWorldPoint(start.id) is not { } point) return;
        WorldInfo.IsFirstTrailerLoad = false;
        WorldEvents.Teleport(start.TruckPosition(), start.TruckRotation());
        QuestsData.CurrentTrackingQuest = quest;
        QuestEvent.StartPointEnter(point, point.QuestState);
        QuestEvent.Start(quest, false);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Covers a window destroyed before the answer came; the connection is null if Init never
        // ran.
        if (_controllerGame != null) _controllerGame.PacketHandler.SKIP_TUTORIAL -= PacketRecived;
    }
}

/// <summary>Offers to begin the present lesson anew.</summary>
public sealed class UIFTUERestartStep : ManagedShowable
{
    public FtueController? _ftueController;

    public void Init() => (Type, IsStack, IsUseBlackout) = (CurrentWindow.WindowType.OTHER, true, true);

    public void ClickResetStep()
    {
        AudioSoundsController.Instance.PlayClick2();
        Hide();
    }
}
