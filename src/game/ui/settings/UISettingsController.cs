using Haulvane.Engine;
using Haulvane.Game.Net;
using TARNOQ.GDPR;

namespace Haulvane.Game.UI;

/// <summary>Opens the settings, and speaks with the server for them. It sits on the canvas: the windows are switched off while they are hidden.</summary>
public sealed class UISettingsController : Component
{
    public UISettingsSocketController? _uiSettingsSocketController;
    public UISettingsSocialController? _uiSettingsSocialController;
    public UISettingsWindow? _window;
    public UISettingsWindowBeforeGame? _windowBeforeGame;
    public GDPRCanvas? GDPRCanvasStart;

    public UISettingsWindow? Window => _window;

    public void Show() { if (!_window!.IsShown) _window.Show(); }
    public void Hide() => _window!.Hide();

    /// <summary>Once on each device.</summary>
    public void ShowBeforeGame()
    {
        if (UISettingsWindowBeforeGame.IsSettingsBeforeGameShown()) return;
        _windowBeforeGame!.Init();
        _windowBeforeGame.Show();
    }

    public void HideBeforeGame() => _windowBeforeGame!.Hide();

    public void SendServerMessage(CM_Packet message) => _uiSettingsSocketController!.SendServerMessage(message);

    /// <summary>What is done with the player's data, on the studio's page.</summary>
    public void ShowGDPRCanvas() => GDPRCanvas.OpenPolicy();

    /// <summary>The player may think again about what he agreed to.</summary>
    public void ShowConsent() => GDPRCanvasStart!.Show(true, null);

    protected override void OnStart()
    {
        _window!.Init();
        _uiSettingsSocketController!.Init();
        _uiSettingsSocialController!.CheckVKReward();
        (UIHooks.OpenSettings, UIHooks.ShowSettingsBeforeGame) = (Show, ShowBeforeGame);
    }

    protected override void OnFocus(bool focused) { if (focused) _uiSettingsSocialController!.ReturnFromPage(); }

    protected override void OnQuit() => DesktopDisplaySettings.KeepSize();

    protected override void OnDestroy()
    {
        if (UIHooks.OpenSettings == Show) UIHooks.OpenSettings = null;
        if (UIHooks.ShowSettingsBeforeGame == ShowBeforeGame) UIHooks.ShowSettingsBeforeGame = null;
    }
}

/// <summary>Only sends: what the server answers reaches the player's own data without it.</summary>
public sealed class UISettingsSocketController : BaseGameSocketController
{
    public override void AddStartListener() { }
    public override void RemoveStartListener() { }
    public override void AddListener() { }
    public override void RemoveListener() { }
}

public sealed class UiSettingsInstaller : Installer
{
    public UISettingsController? _controller;

    public override void InstallBindings() => Container.Bind(_controller);
}
