/*
 * Plays through the garage with synthetic input and turns a vehicle just before pressing something
 * else, to prove that the interface still answers. The test does this first between two shop tabs
 * and then around the way home from the styling page. Swipe does the turning and GoHome proves
 * that the home screen and its start button can be reached; the second part relies on the first
 * having ended there.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Garage;

/// <summary>Whoever turns a vehicle in the garage and presses something else at once still has keys, and a way home.</summary>
public sealed class TurningTests
{
    [Fact]
    public void Nobody_loses_the_keys_by_turning_a_vehicle()
    {
        using var driver = new InputDriver().StartGame(inGarage: true);
        GarageSteps.WaitForGarage(driver);

        // Another tab while the panels still slide out.
        driver.Click("Menu/Shop");
        driver.Run(3);
        // There and back, so that each of the two tabs is once the one left and once the one
        // pressed.
        foreach (var (from, to) in new[] { ("shop.trucks", "shop.trailers"), ("shop.trailers", "shop.trucks") })
        {
            driver.Click("Tabs/" + from);
            driver.Run(3);
            // The tab's place at rest. The swipe below ends once the tab has moved more than 2
            // from it, which shows that the panels have begun to slide.
            var tab = driver.PointAt("Tabs/" + to);
            Vector2 Middle() => driver.Find("Tabs/" + to)!.Get<UiRect>() is { } rect ? rect.ToScreen(rect.Rect.Center) : default;
            Swipe(driver, () => Vector2.Distance(Middle(), tab) > 2);
            // Asks for the middle again, since the tab has moved since it was measured; the old
            // point could miss it.
            SyntheticInput.Move(Middle());
            SyntheticInput.ButtonDown();
            SyntheticInput.ButtonUp();
            driver.Run(2);
            driver.Picture("turning 1 " + to);
            Assert.True(CurrentWindow.ActiveWindowType.Value == (to == "shop.trailers" ? CurrentWindow.WindowType.SHOP_TRAILER : CurrentWindow.WindowType.SHOP_TRUCK), "The press came too late.");
            driver.PointAt("Tabs/" + from, 1);
            driver.PointAt("ShopObject/Bottom/Line/Back", 1);
        }
        GoHome(driver);

        // The camera of the styling page would swing back by itself, when it hangs at home already.
        driver.Click("Menu/Garage");
        driver.Run(2.5f);
        driver.Click("Categories/Strip/List/View/List/Slot_1");
        driver.Run(1.5f);
        // A condition that is never true lets the swipe run its full length.
        Swipe(driver, static () => false);
        driver.Press(Key.Escape);
        driver.Press(Key.Escape);
        driver.Run(2.2f);
        Swipe(driver, static () => false);
        driver.Run(3);
        driver.Picture("turning 2 at home");
        GoHome(driver);
    }

    private static void GoHome(InputDriver driver)
    {
        driver.Press(Key.Escape);
        driver.WaitFor(() => CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.LOBBY_MAIN, "the home screen", 5);
        driver.PointAt("Start_Button", 5);
    }

    /// <summary>Over the vehicle, until something happens.</summary>
    private static void Swipe(InputDriver driver, Func<bool> until)
    {
        var from = new Vector2(Screen.Width * 0.45f, Screen.Height * 0.55f);
        SyntheticInput.Move(from);
        SyntheticInput.ButtonDown();
        // The condition is asked before each step, so the swipe may end early. In full it takes
        // six steps of 30 pixels, 180 in all, over 0.2 seconds. The button is released either way.
        for (var i = 1; i <= 6 && !until(); i++)
        {
            driver.Run(1 / 30f);
            SyntheticInput.Move(from + new Vector2(i * 30, 0));
        }
        SyntheticInput.ButtonUp();
        driver.Run(1 / 30f);
    }
}
