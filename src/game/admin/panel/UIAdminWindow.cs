using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Admin;

/// <summary>
/// The panel of the staff. Its tabs send commands through it and decide nothing: the server checks the right to them, and what changes
/// comes back by the ordinary messages.
/// </summary>
public sealed class UIAdminWindow : UIWindow
{
    public enum AdminWindows { Player = 0, World = 1, Shop = 2, EventLog = 3, ErrorLog = 4 }

    private static UIAdminWindow? open;

    public UIAdminTab[] _windows = [];

    private readonly Dictionary<string, Action> _commandActions = [];
    [NotScene] private UIAdminTab? _currentWindow;
    [NotScene] private SocketControllerGame? _controllerGame;

    static UIAdminWindow() => Services.OnReset(static () => open = null);

    public static bool IsOpen => open.Exists();

    /// <summary>Whether this player may see it at all.</summary>
    public static bool IsOffered => BuildSettings.Get.IsDevelopment || Profile.AccessLevel.Value == AccessLevelType.ADMIN;

    public void Init()
    {
        _controllerGame = SocketControllerGame.Get;
        _controllerGame.PacketHandler.ADMIN_COMMAND += PacketRecived;
    }

    /// <summary>With its scene.</summary>
    public void Release()
    {
        if (_controllerGame.Exists()) _controllerGame.PacketHandler.ADMIN_COMMAND -= PacketRecived;
    }

    public void Show(AdminWindows window)
    {
        Object.SetActive(true);
        ShowWindow((int)window);
    }

    public void ShowWindow(int id)
    {
        _currentWindow?.Hide();
        _currentWindow = _windows[id];
        _currentWindow.Show();
    }

    /// <summary>By its button: on the tab that was open last.</summary>
    public void ClickOpen()
    {
        Object.SetActive(true);
        ShowWindow(_currentWindow == null ? 0 : Array.IndexOf(_windows, _currentWindow));
    }

    public override void Hide()
    {
        base.Hide();
        _currentWindow?.Hide();
    }

    /// <summary>It lies on top: Escape is its own before that of the windows below, and after that of its fields.</summary>
    protected override int Order => -100;

    protected override void OnFrame() { if (Input.TakePressed(Key.Escape)) Hide(); }

    protected override void OnEnable() => open = this;

    protected override void OnDisable() => open = null;

    public void SendPacket(string command, params string[] commandParams) => _controllerGame!.Send(new CM_ADMIN_COMMAND(command, string.Join(' ', commandParams)));

    /// <summary>Runs once, with the next answer to that command, whatever it says. A second one is refused until then.</summary>
    public void AddActionToCommand(string command, Action action)
    {
        if (!_commandActions.TryAdd(command, action)) throw new InvalidOperationException($"{command} still waits for its answer.");
    }

    public void PacketRecived(SM_ADMIN_COMMAND_DATA serverMessage)
    {
        if (_currentWindow == null) return;
        Log.Temp($"ADMIN {serverMessage.Command} {serverMessage.Response}");
        InvoveActionToCommand(serverMessage.Command);
        // What it shows may have changed.
        if (Object.ActiveSelf) ShowWindow(Array.IndexOf(_windows, _currentWindow));
    }

    public void InvoveActionToCommand(string command)
    {
        if (!_commandActions.TryGetValue(command, out var action)) return;
        try { action(); }
        finally { _commandActions.Remove(command); }
    }
}

/// <summary>One page of the panel, with its key.</summary>
public sealed class UIAdminTab : UIWindow
{
    public SceneObject? _window;
    public UiImage? _tab;
    public Rgba _selectColor = new(1, 0.75f, 0);

    public override void Show()
    {
        _window!.SetActive(true);
        _tab!.Color = _selectColor;
    }

    public override void Hide()
    {
        _window!.SetActive(false);
        _tab!.Color = Rgba.White;
    }
}

public sealed class UIAdminController : Component
{
    public UIAdminWindow? _uiAdminWindow;

    protected override void OnStart() => _uiAdminWindow!.Init();

    protected override void OnDestroy() => _uiAdminWindow!.Release();
}

public sealed class UIAdminInstaller : Installer
{
    public UIAdminController? _controller;

    public override void InstallBindings() => Container.Bind(_controller);
}

/// <summary>The panel's button, for those who may use it.</summary>
public sealed class UIAdminActivate : Component
{
    public SceneObject? _btnAdmin;

    protected override void OnStart() => _btnAdmin!.SetActive(UIAdminWindow.IsOffered);
}

/// <summary>Two quick presses at the upper edge of the screen open the panel.</summary>
public sealed class UIAdminArea : Component
{
    private const float DoubleClickSeconds = 0.2f;

    /// <summary>Pixels.</summary>
    public float _field = 40;
    public UIAdminWindow? _adminWindow;

    private readonly SerialDisposable _disposables = new();
    [NotScene] private bool _doubleClick;

    protected override void OnFrame()
    {
        if (!Input.MousePressed(0) || Screen.Height - Input.MousePosition.Y >= _field || _adminWindow!.Object.ActiveSelf || !UIAdminWindow.IsOffered) return;
        if (_doubleClick)
        {
            _adminWindow.Show(UIAdminWindow.AdminWindows.Player);
            (_doubleClick, _disposables.Disposable) = (false, null);
            return;
        }
        _doubleClick = true;
        _disposables.Disposable = Clocks.Unscaled.After(DoubleClickSeconds, () => _doubleClick = false);
    }

    protected override void OnDestroy() => _disposables.Dispose();
}

/// <summary>Any command by its name, and the way back to a new player.</summary>
public sealed class UIAdminCustomCommand : Component
{
    private const string Reset = "Reset";

    public UIAdminWindow? _uiAdminWindow;
    public UiTextField? _fieldCommand, _fieldParam;

    public void ClickSend() => _uiAdminWindow!.SendPacket(_fieldCommand!.Text, _fieldParam!.Text);

    public void ClickSendReset()
    {
        if (BuildSettings.Get.EmulatorOffline) _uiAdminWindow!.AddActionToCommand(Reset, AccountReset.ResetComplite);
        else
        {
            // Once, however often it is pressed.
            SocketControllerGame.Get.Connected -= SocketConnected;
            SocketControllerGame.Get.Connected += SocketConnected;
        }
        _uiAdminWindow!.SendPacket(Reset);
    }

    protected override void OnDestroy()
    {
        if (!BuildSettings.Get.EmulatorOffline) SocketControllerGame.Get.Connected -= SocketConnected;
    }

    private void SocketConnected(SocketController.SocketState state)
    {
        SocketControllerGame.Get.Connected -= SocketConnected;
        AccountReset.ResetComplite();
    }
}
