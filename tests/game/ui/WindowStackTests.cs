/*
 * Tests the window stack behind CurrentWindow: which window is active, what happens to covered
 * ones, and how the dim and the sorting orders follow. Windows are made by Make and driven through
 * Show and Hide, and the results are read from the static ActiveWindow and ActiveWindowType. That
 * state is shared, so the constructor resets the services before each test.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Tests.UI;

public class WindowStackTests
{
    public WindowStackTests() => Services.ResetAll();

    private sealed class Window : ManagedShowable;

    /// <summary>
    /// Type, dimming, stacking and canvas are set before a test calls Show, which relies on them to
    /// place the window.
    /// </summary>
    private static Window Make(WindowType type, bool dims = false, bool stacks = false)
    {
        var o = new SceneObject(type.ToString());
        var window = o.Add<Window>();
        (window.Type, window.IsUseBlackout, window.IsStack, window._canvas) = (type, dims, stacks, o.Add<UiCanvas>());
        return window;
    }

    [Fact]
    public void A_covered_window_closes_or_waits_as_it_asked_to()
    {
        Assert.Equal(WindowType.OTHER, ActiveWindowType.Value);
        Window lobby = Make(WindowType.LOBBY_MAIN), closing = Make(WindowType.LICENSE, dims: true), waiting = Make(WindowType.PAUSE, dims: true, stacks: true), top = Make(WindowType.MAP);
        lobby.Show();
        closing.Show();
        top.Show();
        Assert.False(closing.IsShown);
        // The license window did not ask to be stacked and was closed when the map covered it, so
        // hiding the map leads straight back to the lobby.
        top.Hide();
        Assert.Equal(lobby, ActiveWindow.Value);

        waiting._canvas!.SortingOrder = 7;
        waiting.Show();
        // A repeated Show must not take the raised order for the window's own: after Hide the
        // order has to be 7 again.
        waiting.Show();
        Assert.Equal(UIBlackout.instance.SortOrder + 2, waiting.Canvas!.SortingOrder);
        top.Show();
        Assert.False(waiting.Object.ActiveSelf);
        top.Hide();
        Assert.True(waiting.Object.ActiveSelf);
        Assert.Equal(waiting, ActiveWindow.Value);
        waiting.Hide();
        Assert.Equal(7, waiting.Canvas.SortingOrder);
        // With no window left the type falls back to ROAD, not to the OTHER it had at the start.
        lobby.Hide();
        Assert.Equal(WindowType.ROAD, ActiveWindowType.Value);
        Assert.Null(ActiveWindow.Value);
    }

    [Fact]
    public void However_windows_come_and_go_the_top_one_is_seen_above_the_dim()
    {
        var dim = UIBlackout.instance;
        dim._windowBack = new SceneObject("Dim").Add<UiImage>();
        var road = Make(WindowType.ROAD);
        // Stays shown for the whole test, so ActiveWindow is never null inside the loop.
        road.Show();
        WindowType[] types = [WindowType.MAP, WindowType.PAUSE, WindowType.SETTINGS, WindowType.BANK, WindowType.DIALOG];
        Window[] windows = [.. types.Select((type, i) => Make(type, dims: i is 1 or 2 or 4, stacks: i is 1 or 4))];
        // The fixed seed repeats the same 400 moves on each run. They include showing a window
        // that is already shown and hiding one that is not.
        var dice = new Dice(7);
        for (var i = 0; i < 400; i++)
        {
            var window = windows[dice.Next(0, windows.Length)];
            if (dice.Next(0, 2) == 0) window.Show(); else window.Hide();
            var top = (Window)ActiveWindow.Value!;
            Assert.Equal((top.Type, true), (ActiveWindowType.Value, top.IsShown && top.Object.Active));
            Assert.Equal(top.IsUseBlackout, dim._windowBack.Object.ActiveSelf);
            // A dimming window on top sits two above the dim, and any other has order 0. Windows
            // below must have given their raised order back.
            Assert.Equal(top.IsUseBlackout ? dim.SortOrder + 2 : 0, top.Canvas!.SortingOrder);
            Assert.DoesNotContain(windows, w => w != top && w.Canvas!.SortingOrder != 0);
        }
        foreach (var window in windows) window.Hide();
        Assert.Equal((road, WindowType.ROAD, false), ((Window)ActiveWindow.Value!, ActiveWindowType.Value, dim._windowBack.Object.ActiveSelf));
    }

    [Fact]
    public void Who_hears_of_a_window_may_open_another_at_once()
    {
        Window road = Make(WindowType.ROAD), bank = Make(WindowType.BANK), notice = Make(WindowType.DIALOG, dims: true);
        road.Show();
        // The notice is opened from inside bank.Show, while the change is still being announced.
        // The outer call must not overwrite the newer top with the bank when it resumes.
        using var listening = ActiveWindow.Subscribe(top => { if (top == bank && !notice.IsShown) notice.Show(); });
        bank.Show();
        Assert.Equal((notice, WindowType.DIALOG, true), ((Window)ActiveWindow.Value!, ActiveWindowType.Value, notice.Object.Active));
        notice.Hide();
        Assert.Equal(WindowType.BANK, ActiveWindowType.Value);
    }

    [Fact]
    public void Closing_a_window_below_leaves_the_top_one_alone()
    {
        Window below = Make(WindowType.BANK), top = Make(WindowType.SETTINGS, dims: true);
        below.Show();
        top.Show();
        below.Hide();
        Assert.True(top.IsShown && top.Object.Active);
        // Destroyed without Hide, the window must still leave the stack, which is empty after
        // that.
        Objects.DestroyNow(top.Object);
        Assert.Equal(WindowType.ROAD, ActiveWindowType.Value);
    }
}
