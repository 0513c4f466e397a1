/*
 * Enters the road screen at four display sizes and checks by rectangles that the keys stay on the
 * display, lie apart and leave the gauges free. The keys are examined once with the throttle held
 * and once in the cockpit view, where the gauges are checked too.
 */
using Haulvane.Engine;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

/// <summary>The road screen on the displays that players have.</summary>
public class ScreenSizeTests : UITest
{
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(2560, 1440)]
    public void Every_key_has_a_place_of_its_own(int width, int height)
    {
        // The size is set before the screen is entered, so that it is built for this display.
        Screen.Pretend(width, height);
        TestScreens.Enter();
        var controls = Objects.Find<MobileInputManager>()!;
        controls.ThrottleDown();
        Loop.Step();
        AssertApart(14);
        controls.ThrottleUp();
        TestRoad.Truck.CameraChanger!.cam!.SwitchCamMode(CamMode.Cockpit);
        Loop.Step();
        AssertApart(11);
        TestRoad.Run(1);
        AssertReadable(Objects.All<UISalonResourceIndicator>().Select(g => g.Percentage!).Append(Objects.Find<UIMiniMapDistance>(true)!.DistanceText!));
    }

    /// <summary>No key lies over the gauges of the cabin.</summary>
    private static void AssertReadable(IEnumerable<UiLabel> gauges)
    {
        var keys = Objects.All<UiButton>().Where(b => b.Object.GetUpwards<UIGameController>() != null).Select(b => (b.Name, Box: BoxOf(b.Object.Get<UiRect>()!))).ToArray();
        var places = gauges.Select(g => (Label: g, Place: g.Rect.ToScreen(g.Rect.Rect.Center))).ToArray();
        // Guards the loop below, which would pass without a word if no gauge were found.
        Assert.Equal(4, places.Length);
        foreach (var (label, place) in places)
            Assert.DoesNotContain(keys, k => k.Box.Grown(4).Contains(place));
    }

    private static void AssertApart(int keys)
    {
        var places = Objects.All<UiButton>().Where(b => b.Object.GetUpwards<UIGameController>() != null).Select(b => (b.Name, Box: BoxOf(b.Object.Get<UiRect>()!))).ToArray();
        // A lower bound, so that missing keys cannot make the checks below pass for lack of
        // anything to compare.
        Assert.True(places.Length >= keys, string.Join(' ', places.Select(p => p.Name)));
        Assert.All(places, p => Assert.True(p.Box is { X: >= 0, Y: >= 0 } && p.Box.Right <= Screen.Width && p.Box.Top <= Screen.Height, p.ToString()));
        for (var i = 0; i < places.Length; i++)
            for (var j = i + 1; j < places.Length; j++) Assert.False(places[i].Box.Overlaps(places[j].Box), $"{places[i]} lies on {places[j]}");
    }

    /// <summary>Without the hair's breadth that rounding takes.</summary>
    private static Box2 BoxOf(UiRect rect)
    {
        // Corner 0 has the smallest coordinates and corner 2 the largest. With each side drawn in
        // by 0.1, two keys that meet at 100 end at 99.9 and begin at 100.1, and so do not count as
        // overlapping.
        var corners = rect.WorldCorners();
        return Box2.FromMinMax(new(corners[0].X + 0.1f, corners[0].Y + 0.1f), new(corners[2].X - 0.1f, corners[2].Y - 0.1f));
    }
}
