using System.Collections.Concurrent;
using Haulvane.Engine;
using GameEvent = Haulvane.Game.UI.Admin.GameEvent;

namespace Haulvane.Game.Admin;

public sealed record LogMessage(string _message, string _trace, LogLevel _type);

/// <summary>
/// The last hundred messages of one source, by kind, with all that is known of the one that is pressed. It stands on the small list
/// outside the panel, which is there while messages are collected.
/// </summary>
public abstract class LogController : Component
{
    private const int messagesLimit = 100;

    public LogLineController? _lineController, _gameLineController;
    public UiLabel? _info;
    public UiToggle? _errorToggle, _warningToggle, _logToggle;

    private readonly List<LogMessage> allMessages = [];

    /// <summary>Messages come from any thread.</summary>
    private readonly ConcurrentQueue<LogMessage> arrived = [];
    private bool isShowing;

    public void SetActive(bool isActive)
    {
        DisableLog();
        if (isActive) EnableLog(); else Receive();
        Object.SetActive(isActive);
    }

    public abstract void EnableLog();
    public abstract void DisableLog();

    public void HandleLog(string message, string trace, LogLevel type)
    {
        // What this view itself does wrong would show for ever.
        if (isShowing) return;
        arrived.Enqueue(new(message, trace, type));
    }

    public void ShowInfo(string info) => _info!.Text = info;

    public void Clear()
    {
        arrived.Clear();
        allMessages.Clear();
        ShowInfo("");
        ShowLines();
    }

    public void ChangeToggle() => ShowLines();

    protected override void OnEnable() => ShowLines();

    protected override void OnFrame() => Receive();

    protected override void OnDestroy() => DisableLog();

    private void Receive()
    {
        if (arrived.IsEmpty) return;
        while (arrived.TryDequeue(out var message)) allMessages.Add(message);
        if (allMessages.Count > messagesLimit) allMessages.RemoveRange(0, allMessages.Count - messagesLimit);
        ShowLines();
    }

    private void ShowLines()
    {
        isShowing = true;
        try
        {
            var shown = allMessages.Where(m => ToggleOf(m._type) is not { IsOn: false }).ToArray();
            _lineController!.Show(shown);
            _gameLineController!.Show(shown);
        }
        finally { isShowing = false; }
    }

    private UiToggle? ToggleOf(LogLevel type) => type switch { LogLevel.Info => _logToggle, LogLevel.Warning => _warningToggle, _ => _errorToggle };
}

/// <summary>Everything that is logged.</summary>
public sealed class ErrorLogController : LogController
{
    public override void EnableLog() => PlatformLog.Written += HandleLog;
    public override void DisableLog() => PlatformLog.Written -= HandleLog;
}

/// <summary>What the player was given, took and bought.</summary>
public sealed class EventLogController : LogController
{
    public override void EnableLog() => GameEvent.onAddNewEvent += HandleLog;
    public override void DisableLog() => GameEvent.onAddNewEvent -= HandleLog;
}

/// <summary>The list of a view; the newest stands at its end.</summary>
public sealed class LogLineController : Component
{
    private const int LongestLine = 160;

    public UiScroll? _scrollRect;
    public LogLine? _prototype;
    public Sprite? _errorSprite, _warningSprite, _logSprite;
    [NotScene] private UiRows<LogLine>? rows;

    public void Show(IEnumerable<LogMessage> messages)
    {
        rows ??= new(_prototype!);
        rows.Show(messages, (line, message) => line.Set(message, GetSpriteByType(message._type)));
        ScrollDown();
    }

    public Sprite? GetSpriteByType(LogLevel type) => type switch { LogLevel.Info => _logSprite, LogLevel.Warning => _warningSprite, _ => _errorSprite };

    protected override void OnEnable() => ScrollDown();

    /// <summary>When the new lines have their places.</summary>
    private void ScrollDown() => Clocks.Unscaled.After(0.01f, () => { if (_scrollRect.Exists()) _scrollRect.Position = default; }).AddTo(this);

    internal static string Short(string message)
    {
        var line = message.Split('\n')[0];
        return line.Length > LongestLine ? line[..LongestLine] + "..." : line;
    }
}

public abstract class LogLine : Component
{
    public LogController? _log;
    public UiImage? _image;
    public UiLabel? _text;
    [NotScene] private LogMessage? message;

    public void Set(LogMessage shown, Sprite? icon)
    {
        message = shown;
        _image!.Sprite = icon;
        _text!.Text = LogLineController.Short(shown._message);
    }

    public abstract void OnClick();

    protected void ShowInfo() { if (message != null) _log!.ShowInfo($"{message._message}\n{message._trace}"); }
}

public sealed class AdminLogLine : LogLine
{
    public override void OnClick() => ShowInfo();
}

/// <summary>In the small list: opens the panel where the whole message stands.</summary>
public sealed class GameLogLine : LogLine
{
    public UIAdminWindow? _uiAdminWindow;
    public UIAdminWindow.AdminWindows _window;

    public override void OnClick()
    {
        _uiAdminWindow!.Show(_window);
        ShowInfo();
    }
}

/// <summary>Collects for a view only while it is on.</summary>
public sealed class UIAdminSetActiveLog : Component
{
    public UiToggle? _toggle;
    public LogController? _logController;

    public void OnValueChange() => _logController!.SetActive(_toggle!.IsOn);

    protected override void OnStart() => OnValueChange();
}
