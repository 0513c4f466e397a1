using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Net;
using Haulvane.Game.UI;

namespace Haulvane.Game.Admin;

/// <summary>How far a log is on its way. While it is, there is nothing to close.</summary>
public abstract class LogProgressWindow : ManagedShowable
{
    public UiLabel? _textHeader, _textFileName;
    public UiButton? _btnClose;
    public SceneObject? _objWait;

    protected string _fileName = "";

    public void Init()
    {
        IsUseBlackout = true;
        Hide();
    }

    /// <summary>What can't be closed yet makes no way for the pause either.</summary>
    protected override void OnFrame() { if (_objWait!.Active) Input.Take(Key.Escape); }

    protected void ShowSending(string fileName)
    {
        _fileName = fileName;
        Show("log.sender.sending", isOver: false);
        _textFileName!.Text = fileName;
    }

    protected void ShowEnd(bool isSent) => Show(isSent ? "log.sender.success" : "log.sender.error", isOver: true);

    private void Show(string key, bool isOver)
    {
        _textHeader!.Text = Localization.GetText(key);
        _btnClose!.Object.SetActive(isOver);
        _objWait!.SetActive(!isOver);
    }
}

/// <summary>Asks whether the log may be sent, and shows how that goes; or sends it without a word.</summary>
public sealed class UILogSendQuestion : LogProgressWindow
{
    public SceneObject? _panelQuestion, _panelSend;

    /// <summary>The second one leaves the window alone, which may be open meanwhile.</summary>
    private readonly LogSender _logSender = new(), quietSender = new();
    private string _prefix = "", quietFile = "";

    public new void Init()
    {
        base.Init();
        _logSender.SendStarted += name => { _fileName = _textFileName!.Text = name; };
        _logSender.SendSuccess += () => End(true);
        _logSender.SendError += () => End(false);
        quietSender.SendStarted += name => quietFile = name;
        quietSender.SendSuccess += () => Tell(true, quietFile);
        quietSender.SendError += () => Tell(false, quietFile);
    }

    public void SendLog(string prefix, bool quietSend)
    {
        if (quietSend) { quietSender.SendLog(prefix); return; }
        _prefix = prefix;
        _panelQuestion!.SetActive(true);
        _panelSend!.SetActive(false);
        Show();
    }

    public void ClickSend()
    {
        _panelQuestion!.SetActive(false);
        _panelSend!.SetActive(true);
        ShowSending("");
        _logSender.SendLog(_prefix);
    }

    public void ClickClose() => Hide();

    private void End(bool isSent)
    {
        Tell(isSent, _fileName);
        ShowEnd(isSent);
    }

    private static void Tell(bool isSent, string file) => Log.Temp($"Log Send {(isSent ? "Success" : "Error")} {file}");
}

/// <summary>Shows a log on its way that nobody was asked about.</summary>
public sealed class UILogSender : LogProgressWindow
{
    public void SendLog(string prefix)
    {
        var sender = new LogSender();
        sender.SendStarted += name =>
        {
            ShowSending(name);
            Show();
        };
        sender.SendSuccess += () => ShowEnd(true);
        sender.SendError += () =>
        {
            // Without a log nothing has started.
            if (!IsShown) Show();
            ShowEnd(false);
        };
        sender.SendLog(prefix);
    }

    public void Close() => Hide();
}

/// <summary>Client and server disagree: the log goes out, and the game begins anew.</summary>
public sealed class UISyncError : Component
{
    private static UISyncError? _instance;

    public UILogSender? UILogSender;
    private bool isInitialize;

    static UISyncError() => Services.OnReset(static () => _instance = null);

    public static UISyncError Instance => _instance.Exists() ? _instance : _instance = Overlay.Make<UISyncError>("Prefabs/UISyncError");

    public void Initialize()
    {
        if (isInitialize) return;
        isInitialize = true;
        Objects.Keep(Object);
        UILogSender?.Init();
    }

    public void SendLog(string text) => UILogSender?.SendLog("sync_");

    public void ClickClose()
    {
        UILogSender!.Close();
        ConnectionManager.Instance.LoadStartScreen("SYNC_ERROR");
    }
}
