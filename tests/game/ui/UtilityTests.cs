/*
 * Tests small helpers of the interface: rectangle overlap, the choice between app and web page,
 * keyboard steering and the touch arrow. Input is synthetic and goes through the loop; the page
 * test also waits in real time, because its fallback depends on a delay.
 */
using System.Diagnostics;
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

public class UtilityTests : UITest
{
    [Fact]
    public void Touching_rectangles_do_not_overlap()
    {
        Piece At(float x, float width) => new() { Place = Place.At(x, 0, width, 100) };
        // The first two share the edge at x = 100 without any common area; the third lies within
        // the first.
        Piece a = At(0, 100), touching = At(100, 100), inside = At(40, 20);
        Show(a, touching, inside);
        UiLayout.Now();
        Assert.Equal((false, true), (Overlap(a, touching), Overlap(a, inside)));

        // Measured from their middle, as all of them are placed on the map.
        static bool Overlap(Piece a, Piece b)
        {
            foreach (var rect in new[] { a.Get<UiRect>(), b.Get<UiRect>() })
            {
                // Moves the pivot to the middle without moving the rectangle: pivot 0 and width
                // 100 shift the anchored point by 50. Rectangle a passes here twice, and the
                // second time the shift is zero.
                var center = rect.Anchored + rect.SizeDelta * (new System.Numerics.Vector2(0.5f) - rect.Pivot);
                (rect.Pivot, rect.Anchored) = (new(0.5f), center);
            }
            UiLayout.Now();
            return a.Get<UiRect>().Overlaps(b.Get<UiRect>());
        }
    }

    [Fact]
    public void A_page_opens_only_when_no_app_came_to_the_front()
    {
        var tried = new List<bool>();
        void Open() => OpenURL.OpenUrl(tried.Add);
        _ = Haulvane.Game.Core.MainThread.singleton;
        Open();
        // Comes while the first attempt is still waiting and must not report anything.
        Open();
        // Losing focus means that an app came to the front, so the full wait of 1.3 seconds must
        // bring no false.
        OpenURL.FocusChanged(false);
        Wait(1.3, () => false);
        Assert.Equal([true], tried);
        Open();
        // This time focus stays. True is reported for the app, and after the delay false for the
        // page; 60 seconds is just the upper bound.
        Wait(60, () => tried.Count == 3);
        Open();
        Assert.Equal([true, true, false, true], tried);

        static void Wait(double seconds, Func<bool> condition)
        {
            for (var end = Stopwatch.StartNew(); end.Elapsed.TotalSeconds < seconds && !condition(); Thread.Sleep(20)) Loop.Step();
        }
    }

    [Fact]
    public void Keys_are_followed_by_their_edges()
    {
        var keys = new SceneObject("Keys").Add<KeyboardController>();
        bool After(Action change)
        {
            change();
            Loop.Step();
            keys.KeyboardControl();
            return keys.isPressedLeft;
        }
        Assert.True(After(() => SyntheticInput.Down(Key.A)));
        Assert.True(After(() => SyntheticInput.Down(Key.Left)));
        // Left is still held here, yet the release of A ends the press: the latest edge counts,
        // not the set of held keys.
        Assert.False(After(() => SyntheticInput.Up(Key.A)));
    }

    [Fact]
    public void A_finger_that_slides_off_an_arrow_lets_go()
    {
        var arrow = new ArrowController();
        Show(new Piece { Place = Place.At(0, 0, 100, 100), Parts = [new UiImage(), arrow] });
        Loop.Step();
        Press(50, 50);
        Assert.True(arrow.isPressed);
        // The button stays down during the move, so leaving the arrow alone has to end the press.
        SyntheticInput.Move(new(300, 300));
        Loop.Step();
        Assert.False(arrow.isPressed);
        Release();
    }
}
