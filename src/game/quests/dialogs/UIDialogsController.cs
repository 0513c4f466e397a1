/*
 * Connects the dialog window to the events that a quest starts or reaches its reward, for as long
 * as this component lives.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Quests;

/// <summary>Lets people speak when a delivery begins and when it is handed over.</summary>
public sealed class UIDialogsController : Component
{
    public UIDialogsWindow? _window;

    protected override void OnStart()
    {
        // Init before Hide and the listeners: StartDialog needs the height and the tap handler
        // that it sets up.
        _window!.Init();
        _window.Hide();
        Events.instance.AddListener<MissionStart>(_window.MissionStartListener);
        Events.instance.AddListener<MissionReward>(_window.MissionRewardListener);
    }

    protected override void OnDestroy()
    {
        Events.instance.RemoveListener<MissionStart>(_window!.MissionStartListener);
        Events.instance.RemoveListener<MissionReward>(_window.MissionRewardListener);
    }
}
