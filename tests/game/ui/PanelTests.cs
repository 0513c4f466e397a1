/*
 * Opens and closes three kinds of window, UIPanelMove, UIPopupWindow and UIMoveWindowHorizontal,
 * and checks where their rectangles stand at chosen moments. Each test builds its window from
 * small pieces, shows them and moves time on with Loop.Step and Run. Places are read in the middle
 * of a movement as well as at its end, so the waiting times belong to what is tested.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

public class PanelTests : UITest
{
    [Fact]
    public void A_panel_comes_in_too_far_settles_and_leaves()
    {
        var told = new List<string>();
        var panel = new UIPanelMove { _direction = UIPanelMove.Direction.Top };
        var piece = new Piece { Place = Place.Hung(Edge.Top, 0, 0, 400, 100), Parts = [panel], IsHidden = true };
        Show(piece);
        var rect = piece.Object.Get<UiRect>()!;
        panel.openWindow += () => told.Add("open");
        panel.closeWindow += () => told.Add("closed");
        panel.Show();
        // Steps of no length let the panel take its starting place without moving on: its whole
        // height of 100 above where it belongs.
        Loop.Step(0);
        Loop.Step(0);
        Assert.Equal(100, rect.Anchored.Y);
        var lowest = 0f;
        // Keeps the lowest point of 0.75 seconds, since the end alone would not show that the
        // panel sinks 10 too far before it settles at 0.
        for (var i = 0; i < 45; i++) { Loop.Step(1f / 60); lowest = MathF.Min(lowest, rect.Anchored.Y); }
        Assert.Equal((-10f, 0f), (MathF.Round(lowest), rect.Anchored.Y));
        panel.Hide();
        Run(0.4f);
        Assert.True(rect.Anchored.Y > 80 && piece.Object.Active);
        Run(0.2f);
        // Once hidden, the panel is back at its proper place, no longer at the height it left to.
        Assert.Equal((0f, false), (rect.Anchored.Y, piece.Object.Active));
        Assert.Equal(["open", "closed"], told);
    }

    [Fact]
    public void A_popup_unfolds_shakes_and_any_tap_folds_it()
    {
        var (back, frame, content) = (new Piece { Name = "Back" }, new Piece { Name = "Frame", Place = Place.Hung(Edge.Center, 0, 0, 300, 100) }, new Piece { Name = "Content" });
        var whole = new Piece { Name = "Popup", IsHidden = true, Children = [back, frame, content] };
        Show(whole);
        var popup = new UIPopupWindow { _back = back.Get<UiRect>(), _window = frame.Get<UiRect>(), _content = content.Object };
        whole.Object.Add(popup);
        SyntheticInput.ButtonDown();
        Loop.Step();
        SyntheticInput.ButtonUp();
        Loop.Step();
        // As a button does it, within the tap that opens it.
        popup.Show();
        // It opens as a strip of full width and a height of 10, which then grows to 100.
        Assert.Equal(new Vector2(300, 10), popup._window!.SizeDelta);
        // The second click of a double click comes before anybody has read it.
        Run(0.1f);
        Press(10, 10);
        Release();
        Run(0.7f);
        Assert.Equal((new Vector2(300, 100), true), (popup._window.SizeDelta, content.Object.Active));
        // Showing a popup that is already open shakes it: off its place after 0.1 seconds, exactly
        // back after 1.2.
        popup.Show();
        Run(0.1f);
        Assert.NotEqual(Vector2.Zero, popup._window.Anchored);
        Run(1.1f);
        Assert.Equal(Vector2.Zero, popup._window.Anchored);

        Press(10, 10);
        Release();
        // The content vanishes with the tap, while the popup itself stays active until it has
        // folded.
        Assert.False(content.Object.Active);
        Run(0.7f);
        Assert.False(whole.Object.Active);
    }

    [Fact]
    public void A_popup_keeps_to_its_edge_also_after_the_screen_has_grown()
    {
        var frame = new Piece { Name = "Frame", Place = Place.Hung(Edge.Top, 0, 90, 300, 100) };
        var whole = new Piece { Name = "Popup", IsHidden = true, Children = [frame] };
        Show(whole);
        var popup = new UIPopupWindow { _back = whole.Get<UiRect>(), _window = frame.Get<UiRect>() };
        whole.Object.Add(popup);
        foreach (var (width, height) in new[] { (1280, 720), (1280, 960) })
        {
            Screen.Pretend(width, height);
            Loop.Step();
            popup.Show();
            Run(0.7f);
            // The upper edge belongs 90 below the top: at 630 on the first screen and at 870 on
            // the second. A place remembered from the first showing would fail the second.
            Assert.Equal(height - 90, popup._window!.WorldCorners()[1].Y, 0.01f);
            popup.Hide();
            Run(0.7f);
        }
    }

    [Fact]
    public void A_side_window_slides_by_its_width_also_after_the_screen_has_grown()
    {
        // Its width of 200 and its X of -200 put it just outside the left edge.
        var piece = new Piece { Place = Place.Hung(Edge.Left, -200, 0, 200, 400) };
        Show(piece);
        var rect = piece.Object.Get<UiRect>()!;
        var window = new UIMoveWindowHorizontal { _diretction = UIMoveWindowHorizontal.moveDirection.right, _window = rect, _windowMove = rect };
        piece.Object.Add(window);
        window.Initialize(true);
        window.CloseWindowImmediately(false);
        Assert.False(piece.Object.Active);
        Screen.Pretend(2560, 1440);
        window.MoveWindow(null);
        Run(0.5f);
        // A second call halfway through the slide must neither turn the window back nor shift its
        // goal.
        window.MoveWindow(null);
        Run(0.6f);
        Assert.Equal((0f, 0f), (rect.Anchored.X, rect.WorldCorners()[0].X));
        window.CloseWindow(false);
        Run(1.1f);
        // On the doubled screen it still leaves by its own width of 200, not by a distance taken
        // from the screen.
        Assert.Equal((-200f, false), (rect.Anchored.X, piece.Object.Active));
    }
}
