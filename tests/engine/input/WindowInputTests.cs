/*
 * Plays automation events into raylib and checks what WindowInput passes on to Input. Look stands
 * for one whole frame: prepare, poll, tell the button's ends, read, step, and answer with the
 * button's state.
 */
using Raylib_cs;

namespace Haulvane.Engine.Tests;

/// <summary>Does to the window library's memory what the buttons of a mouse or a touchpad do between two looks.</summary>
public sealed class WindowInputTests
{
    private const uint MouseUp = 5, MouseDown = 6, TouchUp = 14, TouchDown = 15;

    public WindowInputTests() => Services.ResetAll();

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_tap_whose_ends_come_at_once_is_a_click_and_two_are_two(int button)
    {
        Assert.Equal((false, false, false), Look(button));
        // The button is up before and after, so comparing the states of two frames would show
        // nothing; the click has to be caught between them.
        Assert.Equal((true, false, true), Look(button, true, false));
        Assert.Equal((true, false, true), Look(button, true, false));
        Assert.Equal((false, false, false), Look(button));
    }

    [Fact]
    public void A_button_that_is_held_is_pressed_once()
    {
        Assert.Equal((true, true, false), Look(0, true));
        Assert.Equal((false, true, false), Look(0));
        // The held button goes up and down again within one frame, so it is released, pressed and
        // held all at once.
        Assert.Equal((true, true, true), Look(0, false, true));
        Assert.Equal((false, false, true), Look(0, false));
        Assert.Equal((false, false, false), Look(0));
    }

    [Fact]
    public void What_is_let_go_outside_the_window_is_no_click_when_it_really_ends()
    {
        Look(0, true);
        Raylib.SetConfigFlags(ConfigFlags.UnfocusedWindow);
        Assert.Equal((false, false, true), Look(0, false));
        // The release was already reported, so a further end must not bring a second one.
        Assert.Equal((false, false, false), Look(0, false));
        Assert.Equal((true, false, true), Look(0, true, false));
        // The flag belongs to the whole window and would otherwise reach the tests that follow.
        Raylib.ClearWindowState(ConfigFlags.UnfocusedWindow);
    }

    private static (bool Pressed, bool Held, bool Released) Look(int button, params bool[] ends)
    {
        // Prepare has to come before the poll and Read after the events, so that the told ends
        // fall between the two as if the poll had brought them.
        WindowInput.Prepare();
        Raylib.PollInputEvents();
        foreach (var down in ends)
        {
            Tell(down ? MouseDown : MouseUp, button);
            // raylib also counts a touch as a mouse button, so both states must agree or the
            // button would seem to stay down.
            Tell(down ? TouchDown : TouchUp, button);
        }
        WindowInput.Read();
        Loop.Step();
        return (Input.MousePressed(button), Input.MouseHeld(button), Input.MouseReleased(button));
    }

    private static unsafe void Tell(uint kind, int button)
    {
        var e = new AutomationEvent { Type = kind };
        e.Params[0] = button;
        Raylib.PlayAutomationEvent(e);
    }
}
