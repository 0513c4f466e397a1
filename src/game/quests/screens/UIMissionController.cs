/*
 * Sets up the delivery screens when the scene starts and passes messages for the server on to the
 * socket controller. OnStart prepares that controller before any panel.
 */
using Haulvane.Engine;
using Haulvane.Game.Net;
using Haulvane.Game.UI;

namespace Haulvane.Game.Quests;

/// <summary>Brings the screens of deliveries to life. They only raise events; what the server answers refreshes them.</summary>
public sealed class UIMissionController : Component
{
    public UIMissionSocketController? _uiMissionSocketController;
    public PanelMissionTakeEnd? _panelMissionTakeEnd;
    public PanelMissionJournal? _panelMissionJournal;
    public PanelMissionStatus? _panelMissionStatus;
    public PanelMissionEndReward? _panelMissionEndReward;

    public PanelMissionTakeEnd? PanelMissionTakeEnd => _panelMissionTakeEnd;

    public void SendServerMessage(CM_Packet message) => _uiMissionSocketController!.SendServerMessage(message);

    protected override void OnStart()
    {
        // The references must be set by now, since none is checked for null. Three panels are
        // hidden once they are set up; the status panel is not, so what it shows at first is up to
        // its own Init.
        _uiMissionSocketController!.Init();
        _panelMissionTakeEnd!.AddListener();
        _panelMissionTakeEnd.Hide();
        _panelMissionJournal!.Init();
        _panelMissionJournal.Hide();
        _panelMissionStatus!.Init();
        _panelMissionEndReward!.Init();
        _panelMissionEndReward.Hide();
    }
}

/// <summary>Only sends: quests come through their own events.</summary>
public sealed class UIMissionSocketController : BaseGameSocketController
{
    /// <summary>
    /// The four overrides are empty because this controller has no messages of its own to listen
    /// for.
    /// </summary>
    public override void AddStartListener() { }
    public override void RemoveStartListener() { }
    public override void AddListener() { }
    public override void RemoveListener() { }
}
