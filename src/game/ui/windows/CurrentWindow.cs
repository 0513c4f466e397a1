using Haulvane.Engine;
using R3;

namespace Haulvane.Game.UI;

/// <summary>The window stack of the process, and what lies on top of it.</summary>
public static class CurrentWindow
{
    public enum WindowType
    {
        OTHER = 0, LOBBY_MAIN = 1, ROAD = 2, SHOP_TRUCK = 3, SHOP_TRAILER = 4, SHOP_UPGRADE = 5, MAP = 6, BANK = 7, DIALOG = 8, LICENSE = 9,
        STYLING = 10, RECOVERY_POINT = 11, EVACUATOR = 12, PAUSE = 13, LEVELUP = 14, REWARD = 15, MISSION_INFO = 16, SETTINGS = 17, INVENTORY = 18,
        CONFIRMATIONTOLOBBY = 19, PROFILE = 20, WORLD_POINT_MAP = 21, GARAGE_POINT_BUY = 22, NEWS = 23, DAILY_GIFTS = 24, ONLINE_BONUS = 25,
        RECOVERY_WINDOW = 26, MISSION_CANCEL = 27, MISSION_NEXT = 28, SOCIAL = 29,
    }

    private static readonly List<ManagedShowable> _windowsList = [];

    static CurrentWindow() => Services.OnReset(Reset);

    /// <summary>OTHER until the stack is first used, ROAD whenever it is empty afterwards.</summary>
    public static ReactiveProperty<WindowType> ActiveWindowType { get; private set; } = new(WindowType.OTHER);

    /// <summary>What was on top when the last close began.</summary>
    public static ReactiveProperty<WindowType> PreviousActiveWindowType { get; private set; } = new(WindowType.OTHER);

    /// <summary>Set before <see cref="ActiveWindowType"/>, and both before a covered window is put away.</summary>
    public static ReactiveProperty<ManagedShowable?> ActiveWindow { get; private set; } = new(null);

    public static bool IsLobbyOpened => _windowsList.Exists(w =>
        w.Type is WindowType.LOBBY_MAIN or WindowType.STYLING or WindowType.SHOP_TRAILER or WindowType.SHOP_TRUCK or WindowType.SHOP_UPGRADE);

    public static void OpenWindow(ManagedShowable window)
    {
        // Road screens never leave by themselves: those of scenes that are gone would pile up.
        if (window.Type == WindowType.ROAD) _windowsList.RemoveAll(w => w.Type == WindowType.ROAD && (w == window || !w.Exists()));
        _windowsList.Add(window);
        UpdateWindow();
    }

    public static void CloseWindow(ManagedShowable window)
    {
        if (window.Type == WindowType.ROAD) return;
        PreviousActiveWindowType.Value = ActiveWindowType.Value;
        window.SetCanvasOrderDefault();
        _windowsList.RemoveAll(w => w == window);
        UpdateWindow();
    }

    /// <summary>Hides the lowest window of that type.</summary>
    public static void CloseWindow(WindowType type) => _windowsList.Find(w => w.Type == type)?.Hide();

    public static void UpdateWindow()
    {
        var previous = ActiveWindow.Value;
        ActiveWindow.Value = _windowsList.LastOrDefault();
        // Who hears of it may open or close windows at once: then another one is on top by now.
        ActiveWindowType.Value = ActiveWindow.Value?.Type ?? WindowType.ROAD;
        if (_windowsList.Count == 0) return;
        if (previous != null && previous != ActiveWindow.Value && _windowsList.Contains(previous))
        {
            previous.SetCanvasOrderDefault();
            previous.SetWindowBackState(false);
        }
        Dim();
    }

    /// <summary>Writes the stack to the log, the lowest window first.</summary>
    public static void Print() =>
        Core.Log.Temp(_windowsList.Count == 0 ? "CurrentWindow is null" : "CurrentWindows: " + string.Concat(_windowsList.Select(w => w.GetType().Name + " ")));

    private static void Dim()
    {
        var top = ActiveWindow.Value;
        var dims = _windowsList.Count > 1 && top is { IsUseBlackout: true };
        UIBlackout.instance.SetActive(dims);
        if (dims && top!.Canvas != null) top.SetCanvasOrder(UIBlackout.instance.SortOrder + 2);

        // A stacking window that was switched off while covered comes back, dimmed or not.
        top?.SetWindowBackState(true);
    }

    private static void Reset()
    {
        _windowsList.Clear();
        ActiveWindowType = new(WindowType.OTHER);
        PreviousActiveWindowType = new(WindowType.OTHER);
        ActiveWindow = new(null);
    }
}
