/*
 * Checks how pointer and keys reach the widgets: who is hit, what counts as a click, and how
 * lists, sliders, dropdowns and text fields answer. Tests build boxes, step the loop so that they
 * are laid out, then send input and compare the log or the widget's state. Press, Move, Release
 * and Click take places from the top left, while SyntheticInput counts y from the bottom, hence
 * Screen.Height - y. Calling SyntheticInput several times before one Loop.Step puts all of it into
 * a single frame, as a slow frame would.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class PointerTests : UiTest
{
    private readonly List<string> log = [];

    /// <summary>
    /// An image that writes its pointer events into the shared log, so that tests can check their
    /// order across elements as well.
    /// </summary>
    private UiRect Listener(string name, float x, float y, float width, float height, Transform? parent = null)
    {
        var rect = Box(name, x, y, width, height, parent, new UiImage());
        var p = rect.Object.Add<UiPointer>();
        p.Down += _ => log.Add(name + " down");
        p.Up += _ => log.Add(name + " up");
        p.Click += _ => log.Add(name + " click");
        return rect;
    }

    [Fact]
    public void Up_reaches_the_pressed_element_and_a_click_needs_both_ends_on_it()
    {
        Listener("brake", 100, 100, 100, 100);
        Loop.Step();
        Press(150, 150);
        // Released away from the element, the press still ends there with an up, but gives no
        // click.
        Move(400, 400);
        Release();
        Assert.Equal(["brake down", "brake up"], log);
        Click(150, 150);
        Assert.Equal("brake click", log[^1]);
    }

    [Fact]
    public void Two_clicks_within_a_slow_frame_each_press_what_they_were_made_on()
    {
        Listener("close", 100, 100, 100, 100);
        Listener("buy", 400, 100, 100, 100);
        Loop.Step();
        // Both clicks arrive before the next step, when the pointer already stands at 450. The
        // first must still count at 150, where it was made.
        foreach (var x in new[] { 150, 450 })
        {
            SyntheticInput.Move(new(x, Screen.Height - 150));
            SyntheticInput.ButtonDown();
            SyntheticInput.ButtonUp();
        }
        for (var i = 0; i < 4; i++) Loop.Step();
        Assert.Equal(["close click", "buy click"], log.Where(l => l.EndsWith("click", StringComparison.Ordinal)));

        // Begun in the frame before, it counts there too.
        Press(150, 150);
        // The button goes up before the pointer moves on, so the release belongs to 150 although
        // the frame ends at 450.
        SyntheticInput.ButtonUp();
        SyntheticInput.Move(new(450, Screen.Height - 150));
        Loop.Step();
        Assert.Equal("close click", log[^1]);
    }

    [Fact]
    public void A_flick_within_a_slow_frame_moves_the_list_and_clicks_nothing_where_it_ends()
    {
        var (_, content) = MakeList();
        var clicks = 0;
        foreach (var row in content.Transform.Children) row.Object.Add<UiButton>().OnClick(() => clicks++);
        Move(50, 250);
        SyntheticInput.ButtonDown();
        // From 250 to 190 is 60 upwards, and the content must follow by just that. The release
        // lies on a row with a button, which must not take it for a click.
        foreach (var y in new[] { 220, 190 }) SyntheticInput.Move(new(50, Screen.Height - y));
        SyntheticInput.ButtonUp();
        for (var i = 0; i < 2; i++) Loop.Step();
        Assert.Equal((0, 60f), (clicks, content.Anchored.Y));
    }

    [Fact]
    public void The_topmost_element_is_hit_and_the_nearest_one_above_it_acts()
    {
        var panel = Listener("panel", 0, 0, 400, 400);
        // Has no pointer events of its own, so a click on it goes to the panel above it in the
        // tree.
        Box("picture", 50, 50, 100, 100, panel.Transform, new UiImage());
        // Overlaps the panel from 200 to 400 and comes later, so it is on top at 300.
        Listener("later", 200, 0, 400, 400);
        var over = new SceneObject("Over").Add<UiCanvas>();
        over.SortingOrder = 10;
        // Lies on a canvas in front and has no listener above it. It takes the click at 350 and
        // does not let it through to the panel.
        Box("veil", 0, 300, 400, 100, over.Transform, new UiImage());
        Loop.Step();
        Click(100, 100);
        Click(300, 100);
        Click(100, 350);
        Assert.Equal(["panel down", "panel up", "panel click", "later down", "later up", "later click"], log);
    }

    [Fact]
    public void A_blocked_button_gives_no_click_but_still_down_and_up()
    {
        var rect = Listener("buy", 0, 0, 100, 100);
        var clicks = 0;
        var button = rect.Object.Add<UiButton>();
        button.OnClick(() => clicks++);
        Loop.Step();
        Click(50, 50);
        button.Interactable = false;
        log.Clear();
        Click(50, 50);
        // A click made by code is refused as well, so the count stays at 1.
        button.Click();
        Assert.Equal(1, clicks);
        Assert.Equal(["buy down", "buy up"], log.Take(2));

        button.Interactable = true;
        // The button itself is usable again, but the group on the same object disables it all the
        // same.
        rect.Object.Add<UiGroup>().Interactive = false;
        Loop.Step();
        Click(50, 50);
        Assert.Equal((1, ButtonState.Disabled), (clicks, button.State));
    }

    [Fact]
    public void A_group_that_forbids_use_counts_for_every_widget_below()
    {
        var panel = Box("panel", 0, 0, 400, 400);
        var toggle = (UiToggle)Box("toggle", 0, 0, 100, 50, panel.Transform, new UiImage()).Object.Add(new UiToggle());
        var slider = (UiSlider)Box("slider", 0, 100, 100, 50, panel.Transform, new UiImage()).Object.Add(new UiSlider());
        var field = (UiTextField)Box("field", 0, 200, 100, 50, panel.Transform, new UiImage()).Object.Add(new UiTextField());
        var group = panel.Object.Add<UiGroup>();
        // The forbidden round comes first, so that the values still at their start prove that
        // nothing got through. In the second, x 50 is the middle of the slider: 0.5.
        foreach (var free in new[] { false, true })
        {
            group.Interactive = free;
            Loop.Step();
            foreach (var y in new[] { 25, 125, 225 }) Click(50, y);
            Assert.Equal((free, free ? 0.5f : 0, free), (toggle.IsOn, slider.Value, field.IsFocused));
        }
    }

    [Fact]
    public void A_press_that_follows_within_the_frame_of_a_release_loses_neither_click()
    {
        Listener("buy", 0, 0, 100, 100);
        Loop.Step();
        Press(50, 50);
        // The release ends the first press and the new press begins in the same frame. Comparing
        // only the button's state at the frame's ends would show no change.
        SyntheticInput.ButtonUp();
        SyntheticInput.ButtonDown();
        Loop.Step();
        Release();
        Assert.Equal(["buy down", "buy up", "buy click", "buy down", "buy up", "buy click"], log);
    }

    [Fact]
    public void Dragging_a_row_moves_the_list_and_clicks_nothing()
    {
        var (scroll, content) = MakeList();
        var clicks = 0;
        foreach (var row in content.Transform.Children) row.Object.Add<UiButton>().OnClick(() => clicks++);
        Loop.Step();
        // 1 is the top of the list, 0 its end.
        Assert.Equal(1, scroll.Position.Y);

        Press(50, 250);
        // Five units are not yet a drag. Once it is one, the way counts from the press: 250 - 190
        // = 60, the first five included.
        Move(50, 245);
        Assert.False(scroll.IsDragging);
        Move(50, 190);
        Release();
        Assert.Equal((0, 60f), (clicks, content.Anchored.Y));
        // The drag must not swallow the next ordinary click.
        Click(50, 250);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_list_gives_way_by_half_past_its_end_and_returns()
    {
        var (scroll, content) = MakeList();
        var changes = 0;
        scroll.Changed += _ => changes++;
        Loop.Step();
        Press(50, 100);
        // Pulled 100 down while already at the top, the list yields by half: -50.
        Move(50, 200);
        Assert.Equal(-50, content.Anchored.Y, 3);
        Release();
        Run(0.25f);
        Assert.Equal(0, content.Anchored.Y, 3);

        // The position is kept within 0 to 1, and content moves at once. Ten rows of 100 in a
        // window of 300 leave 1000 - 300 = 700 to scroll, so 0.5 means 350.
        scroll.Position = new Vector2(0, -3);
        Assert.Equal(700, content.Anchored.Y, 3);
        Assert.Equal(0, scroll.Position.Y);
        Assert.True(changes > 0);
        scroll.Position = new Vector2(0, 0.5f);
        Loop.Step();
        Assert.Equal(350, content.Anchored.Y, 3);
    }

    [Fact]
    public void Clipped_parts_and_switched_off_input_take_nothing()
    {
        var window = Box("window", 0, 0, 100, 100, null, new UiClip());
        Listener("inside", 50, 50, 200, 200, window.Transform);
        Loop.Step();
        // Within the listener, which reaches from 50 to 250, but outside the window that clips it
        // at 100.
        Click(150, 150);
        Input.Enabled = false;
        Click(75, 75);
        // A static switch, so it has to be put back for whatever runs next.
        Input.Enabled = true;
        Assert.Empty(log);
        Click(75, 75);
        Assert.Equal(3, log.Count);
    }

    [Fact]
    public void A_slider_follows_the_pointer_and_tells_only_changes()
    {
        var rect = Box("slider", 100, 100, 200, 50, null, new UiImage());
        var values = new List<float>();
        var slider = rect.Object.Add<UiSlider>();
        (slider.Max, slider.WholeNumbers) = (10, true);
        slider.Changed += values.Add;
        Loop.Step();
        // The slider spans 100 to 300 for 0 to 10, so 200 gives 5. At 201 it is 5.05, rounded to
        // the same 5 and not told.
        Press(200, 125);
        Move(201, 125);
        // Far below the slider, yet the pressed one keeps following: 160 / 200 * 10 = 8.
        Move(260, 300);
        Release();
        slider.Value = 8;
        // Cut to the maximum of 10, while setting 8 again above told nothing.
        slider.Value = 99;
        Assert.Equal([5, 8, 10], values);
    }

    [Fact]
    public void A_dropdown_opens_chooses_and_closes()
    {
        var rect = Box("choice", 100, 100, 200, 40, null, new UiImage());
        var list = Box("list", 0, 40, 200, 80, rect.Transform, new UiImage(), new UiList { StretchesWidth = true });
        var row = Box("row", 0, 0, 200, 40, list.Transform, new UiImage());
        Box("text", 0, 0, 200, 40, row.Transform, new UiLabel());
        var choice = new UiDropdown { Options = ["one", "two"], List = list.Object, Row = row.Object };
        rect.Object.Add(choice);
        Loop.Step();
        Assert.False(list.Object.Active);
        Click(150, 120);
        Assert.True(choice.IsOpen);
        Loop.Step();
        // The open list begins at 140 with rows of 40, so 200 falls on the second: value 1.
        Click(150, 200);
        Assert.Equal((1, false, false), (choice.Value, choice.IsOpen, list.Object.Active));
        // Whatever ends at the press may open it before the click does.
        Press(150, 120);
        // Opened between press and release: the click that follows must not close it again.
        choice.Open();
        Release();
        Assert.True(choice.IsOpen);
        // A press elsewhere closes it without waiting for the release.
        Press(800, 600);
        Assert.False(choice.IsOpen);
    }

    [Fact]
    public void A_text_field_writes_until_enter_and_keeps_its_keys()
    {
        var rect = Box("name", 0, 0, 300, 40, null, new UiImage());
        var label = (UiLabel)Box("text", 0, 0, 300, 40, rect.Transform).Object.Add(new UiLabel());
        var ended = new List<string>();
        var field = new UiTextField { Label = label, MaxLength = 8 };
        field.Confirmed += text => ended.Add("Confirmed: " + text);
        field.Ended += ended.Add;
        rect.Object.Add(field);
        Loop.Step();
        Click(200, 20);
        // Only the first 8 characters fit, and the tag is shown as typed, not taken as markup.
        SyntheticInput.Type("Road <b>king");
        Loop.Step();
        Assert.Equal("Road <b>", label.Text);
        // Within one slow frame.
        SyntheticInput.Down(Key.Backspace);
        SyntheticInput.Up(Key.Backspace);
        SyntheticInput.Type("x");
        for (var i = 0; i < 2; i++) Loop.Step();
        // The keys act in the order sent: the backspace removes the last character, then x takes
        // its place.
        Assert.Equal("Road <bx", label.Text);
        Tap(Key.Backspace);
        SyntheticInput.Down(Key.LeftControl);
        Tap(Key.A);
        SyntheticInput.Up(Key.LeftControl);
        Loop.Step();
        // Everything is selected by Control and A, so this replaces the old text.
        SyntheticInput.Type("Bob");
        Loop.Step();
        // All within one slow frame.
        SyntheticInput.Down(Key.LeftControl);
        SyntheticInput.Up(Key.LeftControl);
        // Control is up again by now, but was down within this frame, so A still selects all. Tap
        // then steps the loop, and Ann replaces Bob in the next frame.
        Tap(Key.A);
        SyntheticInput.Type("Ann");
        SyntheticInput.Down(Key.Enter);
        Loop.Step();
        Assert.Equal(["Confirmed: Ann", "Ann"], ended);
        // The field keeps Enter for itself, so the rest of the game does not see it as pressed.
        Assert.False(Input.Pressed(Key.Enter) || field.IsFocused);

        static void Tap(Key key) { SyntheticInput.Down(key); SyntheticInput.Up(key); Loop.Step(); }
    }

    /// <summary>Ten rows of 100 in a window of 300.</summary>
    private (UiScroll, UiRect) MakeList()
    {
        var view = Box("view", 0, 0, 200, 300, null, new UiImage(), new UiClip());
        // The height follows the rows, 10 * 100 = 1000, and the list stretches them to its width,
        // which is why they are made with none.
        var content = Box("content", 0, 0, 200, 0, view.Transform, new UiList { StretchesWidth = true }, new UiFit { Height = FitKind.Preferred });
        for (var i = 0; i < 10; i++) Box("row", 0, 0, 0, 100, content.Transform, new UiImage());
        var scroll = new UiScroll { Content = content, View = view };
        view.Object.Add(scroll);
        return (scroll, content);
    }
}
