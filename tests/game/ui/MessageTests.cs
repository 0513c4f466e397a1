/*
 * Leads the message line, the pause and the blackout curtain through simulated time and checks
 * what is shown and whether the world runs. The constructor wires a toast, a
 * UITextNotifyController and a UIPauseController by hand and lets 1.5 seconds pass. The tests then
 * end the loading, open and hide windows, and step on with Run before they read Shown, Time.Scale
 * or the curtain. The waiting times matter: the way back to the road takes a second, so a shorter
 * wait finds the world still standing.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Tests.UI;

public class MessageTests : UITest
{
    private sealed class Window : ManagedShowable;

    private readonly UiLabel label;
    private readonly UITextNotifyWindow line;
    private readonly UIPauseWindow pause = new();

    public MessageTests()
    {
        var toast = new Toast();
        Show(toast);
        // The label is assigned within the initializer, so the tests read the same object that the
        // window writes to.
        line = new UITextNotifyWindow { _image = toast.Object.Get<UiImage>(), _text = label = toast.Get<UiLabel>() };
        toast.Object.Add(line);
        new SceneObject("Messages").Add(new UITextNotifyController { _uiTextNotifyWindow = line });
        var frame = new SceneObject("Pause");
        frame.Add(pause);
        pause._canvas = frame.Add<UiCanvas>();
        Pause.AddListener();
        UpdateWindow();
        new SceneObject("Pausing").Add(new UIPauseController { _uiPauseWindow = pause });
        Run(1.5f);
    }

    /// <summary>
    /// An inactive line counts as empty, whatever text its label still holds.
    /// </summary>
    private string Shown => line.Object.Active ? label.Text : "";

    private static Window Open(WindowType type)
    {
        var window = new SceneObject(type.ToString()).Add<Window>();
        window.Type = type;
        window.Show();
        return window;
    }

    [Fact]
    public void Messages_wait_for_the_world_and_then_take_turns()
    {
        foreach (var message in new[] { "one", "two", "three" }) UITextNotifyController.ShowMessage(message);
        Run(3);
        Assert.Equal("", Shown);
        WorldEvents.EndLoading(0);
        foreach (var message in new[] { "one", "two", "three" })
        {
            // A turn lasts 0.1 + 1.4 = 1.5 seconds here, and each message must be fully opaque
            // near its start.
            Run(0.1f);
            Assert.Equal((message, 1f), (Shown, label.Color.A));
            Run(1.4f);
        }
        // Nothing follows the third message, so two seconds after its turn began it is found half
        // faded.
        Run(0.5f);
        Assert.InRange(label.Color.A, 0.01f, 0.9f);
        // A message that arrives during the fade appears within the call, without a step of the
        // loop, and at full opacity again.
        UITextNotifyController.ShowMessage("late");
        Assert.Equal(("late", 1f), (Shown, label.Color.A));
        // After 1.4 seconds "late" would still be having its turn, so seeing "now" proves that it
        // did not queue. After 2.7 seconds the line is empty: "late" does not come back.
        UITextNotifyController.ShowMessageImmediate("now");
        Run(1.4f);
        Assert.Equal("now", Shown);
        Run(1.3f);
        Assert.Equal("", Shown);
    }

    [Fact]
    public void A_window_without_a_place_for_them_holds_messages_back()
    {
        WorldEvents.EndLoading(0);
        Run(1.2f);
        var bank = Open(WindowType.BANK);
        Run(0.1f);
        // With the bank open an immediate message is lost, while an ordinary one stays in the
        // queue until the bank is hidden.
        UITextNotifyController.ShowMessageImmediate("dropped");
        UITextNotifyController.ShowMessage("kept");
        Run(0.5f);
        Assert.Equal("", Shown);
        bank.Hide();
        Run(1.5f);
        Assert.Equal("kept", Shown);
    }

    [Fact]
    public void The_truck_drives_on_only_while_the_road_is_seen()
    {
        WorldEvents.EndLoading(0);
        Run(1.2f);
        foreach (var (type, scale) in new[] { (WindowType.MAP, 0f), (WindowType.MISSION_CANCEL, 0), (WindowType.PROFILE, 0), (WindowType.NEWS, 0), (WindowType.DAILY_GIFTS, 0), (WindowType.DIALOG, 1) })
        {
            var window = Open(type);
            Run(0.1f);
            // The type stands on both sides so that a failure names the window.
            Assert.Equal((type, scale), (type, Time.Scale));
            window.Hide();
            // Longer than the second that the way back takes, so the next window opens over a
            // running world.
            Run(1.2f);
        }
    }

    [Fact]
    public void The_way_back_to_the_road_takes_a_second_and_is_counted()
    {
        WorldEvents.EndLoading(0);
        Run(1.2f);
        Assert.Equal(1, Time.Scale);
        UIEvents.OpenPause();
        // Opening twice must count as one pause: the single Close below has to be enough to get
        // back.
        UIEvents.OpenPause();
        Run(0.1f);
        Assert.Equal((0f, WindowType.PAUSE), (Time.Scale, ActiveWindowType.Value));
        pause.Close();
        Run(0.03f);
        var counted = new List<double>();
        // Ends after 90 steps, or 1.5 seconds, should the world never start again.
        for (var i = 0; i < 90 && Time.Scale == 0; i++)
        {
            // Notes a value only when it changes, which reduces some sixty steps to the tenths
            // that the player sees.
            if (counted.Count == 0 || counted[^1] != UIPauseController.EndPauseTimer.Value) counted.Add(UIPauseController.EndPauseTimer.Value);
            if (UIPauseController.EndPauseTimer.Value > 0) Assert.Equal("pause.return", Shown);
            Loop.Step(1f / 60);
        }
        Run(0.03f);
        Assert.Equal("", Shown);
        // The loop stops as soon as the world runs, perhaps before the last value was noted. It is
        // appended here, and Distinct drops it if it was noted already.
        Assert.Equal([1, 0.9, 0.8, 0.7, 0.6, 0.5, 0.4, 0.3, 0.2, 0.1, 0], counted.Append(UIPauseController.EndPauseTimer.Value).Distinct());

        // A window in the way keeps the world still when the seconds are over.
        UIEvents.OpenPause();
        Run(0.1f);
        pause.Close();
        Run(0.3f);
        var map = Open(WindowType.MAP);
        Run(0.1f);
        Assert.Equal("", Shown);
        // The count was 0.3 seconds old when the map opened, so it would be over by now, yet the
        // map keeps the scale at 0. Hiding the map then leads back to 1 within 1.2 seconds.
        Run(1.4f);
        Assert.Equal(0, Time.Scale);
        map.Hide();
        Run(1.2f);
        Assert.Equal(1, Time.Scale);
        var dialog = Open(WindowType.DIALOG);
        Run(0.1f);
        // A dialog does not stop the world, so leaving it needs no count and the scale is 1 after
        // 0.1 seconds.
        dialog.Hide();
        Run(0.1f);
        Assert.Equal(1, Time.Scale);

        // Also out of a window that has no place for messages.
        var bank = Open(WindowType.BANK);
        Run(0.1f);
        bank.Hide();
        Run(0.1f);
        Assert.Equal((0f, "pause.return"), (Time.Scale, Shown));
        Run(1.1f);
        Assert.Equal((1f, ""), (Time.Scale, Shown));
    }

    /// <summary>Whatever ends meanwhile, and without starting it under a loading screen when he is back.</summary>
    [Fact]
    public void The_world_waits_for_who_is_at_another_window()
    {
        WorldEvents.EndLoading(0);
        Run(1.2f);
        Screen.PretendFocus(false);
        Run(0.1f);
        Pause.PauseEnd();
        Assert.Equal(0, Time.Scale);
        // Coming back to the window starts the world within 0.1 seconds, without the counted
        // second.
        Screen.PretendFocus(true);
        Run(0.1f);
        Assert.Equal(1, Time.Scale);

        CanvasLoading.instance.Show(0, true);
        Screen.PretendFocus(false);
        Run(0.1f);
        Screen.PretendFocus(true);
        Run(0.1f);
        Assert.Equal(0, Time.Scale);
    }

    [Fact]
    public void Behind_the_curtain_things_happen_once_and_then_the_player_is_told()
    {
        WorldEvents.EndLoading(0);
        Run(1.2f);
        var curtain = UIBlackout.instance;
        curtain._obscure = new SceneObject("Curtain").Add<UiImage>();
        var moved = 0;
        void Move()
        {
            moved++;
            // Placing the truck lifts the curtain by itself.
            curtain.RemoveTeleportObscure();
        }
        // Lifting a curtain that is not down must not disturb the lowering that follows.
        curtain.RemoveTeleportObscure();
        curtain.SetTeleportObscure(Move, "Arrived");
        // The action has not run after 0.9 seconds, and by 1.1 the curtain is already thinning.
        // The message is checked once the curtain has gone.
        Run(0.9f);
        Assert.Equal((0, ""), (moved, Shown));
        Run(0.2f);
        Assert.InRange(curtain._obscure.Color.A, 0.5f, 0.99f);
        Run(1);
        Assert.Equal((1, "Arrived", false), (moved, Shown, curtain._obscure.Object.Active));

        curtain.SetTeleportObscure(() => moved++, "");
        Run(0.1f);
        // Lifting early must not skip the action: it runs within this call, raising the count from
        // 1 to 2, and the curtain is fully dark at that moment.
        curtain.RemoveTeleportObscure();
        Assert.Equal((2, 1f), (moved, curtain._obscure.Color.A));

        // Down again while it rises: it stays down until the truck stands.
        Run(0.5f);
        // Unlike Move, this action does not lift the curtain, so nothing may raise it, not even
        // the rise that was under way.
        curtain.SetTeleportObscure(() => { }, "");
        Run(1.2f);
        Assert.Equal((1f, true), (curtain._obscure.Color.A, curtain._obscure.Object.Active));
    }
}
