/*
 * Takes a running game into the garage and out to the road by clicks and waits, for the tests that
 * need either place.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Garage;

/// <summary>What every player does in the garage.</summary>
internal static class GarageSteps
{
    /// <summary>Waits until he stands in it, and takes the day's gift.</summary>
    public static void WaitForGarage(InputDriver driver)
    {
        // The garage can be active while the loading screen still covers it, so both are checked.
        driver.WaitFor(() => GameHooks.IsGarageActive() && !CanvasLoading.IsVisible, "the garage", 120);
        driver.Run(1);
        // The gifts don't come up in every session, so they are taken only if their window is open
        // after one second.
        if (CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.DAILY_GIFTS)
        {
            driver.Click("Gifts/Day 1");
            driver.WaitFor(() => CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.LOBBY_MAIN, "the end of the gifts");
        }
        driver.Run(2);
    }

    public static void DriveOff(InputDriver driver, PatcheType world = PatcheType.Switzerland)
    {
        driver.Click("Start_Button");
        // The card is named after the enum value, as in "SwitzerlandCard".
        driver.Click(world + "Card");
        driver.WaitFor(() => !GameHooks.IsGarageActive() && !CanvasLoading.IsVisible, "the road", 120);
    }
}
