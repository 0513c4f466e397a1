using Haulvane.Engine;
using Haulvane.Game.UI;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Tests.UI;

public class WindowStackTests
{
    public WindowStackTests() => Services.ResetAll();

    private sealed class Window : ManagedShowable;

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
        top.Hide();
        Assert.Equal(lobby, ActiveWindow.Value);

        waiting._canvas!.SortingOrder = 7;
        waiting.Show();
        waiting.Show();
        Assert.Equal(UIBlackout.instance.SortOrder + 2, waiting.Canvas!.SortingOrder);
        top.Show();
        Assert.False(waiting.Object.ActiveSelf);
        top.Hide();
        Assert.True(waiting.Object.ActiveSelf);
        Assert.Equal(waiting, ActiveWindow.Value);
        waiting.Hide();
        Assert.Equal(7, waiting.Canvas.SortingOrder);
        lobby.Hide();
        Assert.Equal(WindowType.ROAD, ActiveWindowType.Value);
        Assert.Null(ActiveWindow.Value);
    }

    [Fact]
    public void Closing_a_window_below_leaves_the_top_one_alone()
    {
        Window below = Make(WindowType.BANK), top = Make(WindowType.SETTINGS, dims: true);
        below.Show();
        top.Show();
        below.Hide();
        Assert.True(top.IsShown && top.Object.Active);
        Objects.DestroyNow(top.Object);
        Assert.Equal(WindowType.ROAD, ActiveWindowType.Value);
    }
}
