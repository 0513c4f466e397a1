/*
 * Opens the world selection with real tables and runs the button check on it, first in three
 * window sizes that must pass. Then it spoils one card in one way after another, and the check has
 * to throw with exactly the message for that defect.
 */
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Garage;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.Tests.UI;

namespace Haulvane.Game.Tests.Admin;

public sealed class WorldsPreviewTests : UITest
{
    [Fact]
    public void The_gate_lets_good_buttons_through_in_every_window_and_no_others()
    {
        RealTables.Use(TestScreens.Packed);
        UIWorldSelection.Show(_ => { }, null, false);
        foreach (var (width, height) in new[] { (3840, 2160), (2360, 1640), (720, 1280) })
        {
            Screen.Pretend(width, height);
            Run(0.1f);
            WorldsPreview.VerifyButtons();
        }
        // The right side is read first, so the old colour is kept while the card's pressed look
        // becomes its normal one.
        var card = Objects.All<UiButton>().First();
        (var pressed, card.PressedColor) = (card.PressedColor, card.Normal);
        Fails("World button feedback is missing");
        card.PressedColor = pressed;
        card.Get<UiRect>()!.Anchored.X -= 5000;
        Run(0.1f);
        Fails("World button extends outside viewport");
        // The card is still out of view here, yet the message has to be about the count.
        card.Object.SetActive(false);
        Fails("World button count changed");
    }

    private static void Fails(string message) => Assert.Equal(message, Assert.Throws<InvalidOperationException>(WorldsPreview.VerifyButtons).Message);
}
