/*
 * Plays short scripts of pointer steps through synthetic input and compares the gestures reported
 * with an expected list. The constructor subscribes one note taker to the gesture events, and each
 * note goes into the reports in the order of arrival. Half of the pretended screen belongs to a
 * panel, which shows how gestures treat the interface.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public sealed class GestureTests : IDisposable
{
    private readonly List<string> reports = [];
    private readonly SceneObject panel;
    /// <summary>
    /// Field initializers run before the constructor's body, so this holds the hook from before the
    /// test, which Dispose puts back.
    /// </summary>
    private readonly Func<Vector2, SceneObject?>? before = Gestures.ElementAt;

    public GestureTests()
    {
        Services.ResetAll();
        panel = new SceneObject("panel");
        Gestures.ElementAt = pixel => pixel.X >= 500 ? panel : null;
        void Note(string kind, Gesture g) => reports.Add(kind + (g.Movement == default ? "" : $" {g.Movement.X},{g.Movement.Y} {g.Direction}") + (g.IsOverInterface ? " on panel" : ""));
        Gestures.TouchStart += g => Note("start", g);
        Gestures.TouchEnd += g => Note("end", g);
        Gestures.Tap += g => Note("tap", g);
        Gestures.LongTap += g => Note("long tap", g);
        Gestures.SwipeStart += g => Note("swipe start", g);
        Gestures.Swipe += g => Note("swipe", g);
        Gestures.SwipeEnd += g => Note("swipe end", g);
        Gestures.OverInterface += g => Note("over", g);
        Gestures.TwoFingersStart += g => Note("two", g);
        Gestures.TwoFingersEnd += g => Note("two end", g);
        // The pinch is rounded to a whole number: fingers going from 120 apart to 120 / 1.12 have
        // moved 12.86, written as 13.
        Gestures.PinchIn += g => Note($"in {g.Pinch:0}", g);
        Gestures.PinchOut += g => Note($"out {g.Pinch:0}", g);
    }

    public void Dispose() => Gestures.ElementAt = before;

    // Steps: d down, u up, ud both at once, w a wheel notch back, . nothing, numbers move the pointer to that x.
    [Theory]
    [InlineData("100 d . 105 u", "start,tap,end")]
    [InlineData("600 d u", "start on panel,tap on panel,end on panel")]
    [InlineData("100 d ud u", "start,tap,end,start,tap,end")]
    [InlineData("100 d . . . . . . . . . . . . . . . . . u", "start,long tap,end")]
    [InlineData("100 d . . . . . . . . . . . . u", "start,end")]
    [InlineData("100 d 107 112 90 u", "start,swipe start,swipe 12,0 Right,swipe -22,0 Left,swipe end,end")]
    [InlineData("480 d 505 520 u", "start,swipe start,swipe 25,0 Right,over on panel,swipe 15,0 Right,swipe end,end")]
    [InlineData("100 w . . . . . . . . .", "two,in 13,two end")]
    public void StepsAreReadAs(string steps, string expected)
    {
        // Each step runs one frame, so the dots measure how long the button is held: one still
        // allows a tap, a longer row gives neither tap nor long tap, and a still longer one a long
        // tap.
        foreach (var step in steps.Split(' '))
        {
            if (step == "d") SyntheticInput.ButtonDown();
            else if (step == "u") SyntheticInput.ButtonUp();
            else if (step == "ud") { SyntheticInput.ButtonUp(); SyntheticInput.ButtonDown(); }
            else if (step == "w") SyntheticInput.Wheel(-1);
            else if (step != ".") SyntheticInput.Move(new Vector2(int.Parse(step), 100));
            Loop.Step();
        }
        // In the swipe from 100 by 107 to 112 the first movement is the whole 12 since the press.
        // In the one from 480 only "over" is on the panel, as the press was outside it.
        Assert.Equal(expected, string.Join(",", reports));
    }
}
