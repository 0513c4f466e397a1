/*
 * Feeds synthetic key, button and wheel events to the input service and reads its state frame by
 * frame. Events wait until Loop.Step takes them in, so each test queues events, steps and then
 * reads. The tuples compared hold pressed, held and released, in that order.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public sealed class InputTests
{
    public InputTests() => Services.ResetAll();

    [Fact]
    public void PressedAndReleasedHoldForOneFrameEach()
    {
        SyntheticInput.Down(Key.W);
        // The event is queued but no frame has run, so nothing shows yet.
        Assert.Equal((false, false, false), Read(Key.W));
        Assert.Equal((true, true, false), Step(Key.W));
        Assert.Equal((false, true, false), Step(Key.W));
        SyntheticInput.Up(Key.W);
        Assert.Equal((false, false, true), Step(Key.W));
        Assert.Equal((false, false, false), Step(Key.W));
        SyntheticInput.Down(Key.W);
        SyntheticInput.Up(Key.W);
        // Both ends of a short press fall between two frames. Pressed and released are then true
        // together while held is false, so the press is not lost.
        Assert.Equal((true, false, true), Step(Key.W));
        Assert.Equal((false, false, false), Step(Key.W));
    }

    [Fact]
    public void TakenKeyIsNotPressedForThoseWhoComeLater()
    {
        SyntheticInput.Down(Key.Escape);
        Loop.Step();
        Input.Take(Key.Escape);
        // The key went down in this very frame, so only Take can make this answer false.
        Assert.False(Input.Pressed(Key.Escape));
        Loop.Step();
        Assert.False(Input.Pressed(Key.Escape));
    }

    [Fact]
    public void TwoClicksWithinOneSlowFrameAreTwo()
    {
        for (var i = 0; i < 2; i++) { SyntheticInput.ButtonDown(); SyntheticInput.ButtonUp(); }
        // Clicks that arrive together are handed out one for each frame, and the third frame has
        // none left.
        foreach (var clicks in new[] { true, true, false })
        {
            Loop.Step();
            Assert.Equal((clicks, false, clicks), (Input.MousePressed(0), Input.MouseHeld(0), Input.MouseReleased(0)));
        }
    }

    [Fact]
    public void LossOfFocusReleasesKeysAndButtons()
    {
        SyntheticInput.Down(Key.W);
        SyntheticInput.ButtonDown();
        Loop.Step();
        Screen.IsFocused = false;
        // No key-up event was sent; losing the focus alone must bring the release, or the key
        // would stay held.
        Assert.Equal((false, false, true), Step(Key.W));
        Assert.True(Input.MouseReleased(0));
        Assert.False(Input.MouseHeld(0));
    }

    [Fact]
    public void PointersCanBeSwitchedOffWhileKeysGoOn()
    {
        Input.Enabled = false;
        SyntheticInput.Down(Key.A);
        SyntheticInput.ButtonDown();
        SyntheticInput.Wheel(1);
        Loop.Step();
        Assert.True(Input.Pressed(Key.A));
        Assert.False(Input.MousePressed(0) || Input.MouseHeld(0) || Input.Wheel != 0 || Input.Touches.Count > 0);
    }

    [Fact]
    public void WheelMakesTwoTouchesThatPart()
    {
        SyntheticInput.Move(new Vector2(400, 300));
        SyntheticInput.Wheel(1);
        Loop.Step();
        // The touches lie 60 to either side of the pointer at 400, so they begin 120 apart. The
        // first notch does not move them in this frame.
        Assert.Equal([new Touch(1, new(340, 300), TouchPhase.Began), new Touch(2, new(460, 300), TouchPhase.Began)], Input.Touches);
        SyntheticInput.Wheel(1);
        Loop.Step();
        // Both notches count by now, each widening the gap by 1.12, from 120 to about 150.5.
        Assert.Equal(120 * 1.12f * 1.12f, Input.Touches[1].Position.X - Input.Touches[0].Position.X, 0.01f);
        Assert.Equal(TouchPhase.Moved, Input.Touches[0].Phase);
        // Without further notches the touches end by themselves: they show Ended for one frame and
        // are gone in the next.
        for (var i = 0; i < 6; i++) Loop.Step();
        Assert.Equal(TouchPhase.Ended, Input.Touches[0].Phase);
        Loop.Step();
        Assert.Empty(Input.Touches);
    }

    private static (bool, bool, bool) Step(Key key)
    {
        Loop.Step();
        return Read(key);
    }

    private static (bool, bool, bool) Read(Key key) => (Input.Pressed(key), Input.Held(key), Input.Released(key));
}
