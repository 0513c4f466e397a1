/*
 * Shows a pause panel on the OpenPause event, offers the ways to settings and garage, and reports
 * to analytics as it is enabled and disabled.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>The pause as a plain panel, for scenes without the window of the road.</summary>
public sealed class UIPause : GamePanel
{
    public override void AddListener() => Events.instance.AddListener<OpenPause>(OpenPauseListener);

    public override void RemoveListener() => Events.instance.RemoveListener<OpenPause>(OpenPauseListener);

    public void OpenPauseListener(OpenPause e) => Show();

    public void ClickSettings() => UIHooks.Open(UIHooks.OpenSettings, "label.settings");

    public void ClickGarage()
    {
        // Loaded on top of the running scene, which stays while the player is asked.
        SceneLoader.instance.LoadScene("UI_Confirmation", LoadMode.Additive);
        // Notes for analytics that the way to the lobby began in the game.
        TruckAnalytics.Instance._LobbyTeleportFrom = LobbyTeleportFrom.Game;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        TruckAnalytics.Instance.LogEvent("GAME_PAUSE_VIEWED");
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        TruckAnalytics.Instance.LogEvent("GAME_PAUSE_CLOSED");
    }
}
