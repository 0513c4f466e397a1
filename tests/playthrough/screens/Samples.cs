/*
 * Keeps ready-made ways to open screens that need data, found by reflection through their
 * attribute and keyed by the screen's name. GameScreens.ShowAlone asks Of first and takes the
 * screen's own Show when it gets null. The samples call the game's own windows and hooks, so the
 * game has to be running before one of them is called.
 */
using System.Reflection;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Progression;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Playthrough.Screens;

/// <summary>Marks a static method without parameters that opens a screen with something to show, for those that say nothing without it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SampleAttribute(string screen) : Attribute
{
    /// <summary>The name of its object.</summary>
    public string Screen => screen;
}

public static class Samples
{
    private const int Quest = 1001, Yard = 101;

    /// <summary>
    /// Filled once, when the class is first used. Two methods marked with the same screen make
    /// ToDictionary throw, and a marked method with parameters or a result cannot become an Action;
    /// either way each use of the class fails, not just that one screen.
    /// </summary>
    private static readonly Dictionary<string, Action> all = (
        from type in typeof(Samples).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        let mark = method.GetCustomAttribute<SampleAttribute>()
        where mark != null
        select (mark.Screen, method)).ToDictionary(x => x.Screen, x => x.method.CreateDelegate<Action>());

    /// <summary>
    /// Null means that no sample is marked for this name, which is no error.
    /// </summary>
    public static Action? Of(string screen) => all.GetValueOrDefault(screen);

    [Sample("Reward")]
    private static void Reward() => QuestEvent.ShowReward(Localization.GetText("mission.reward.head", true), QuestsData.GetQuestState(Quest)!.GetQuestRewards());

    [Sample("Station")]
    private static void Station() => Objects.Find<UIWorldPointWindow>(true)!.OpenMenu(new RecoveryPointsTemplates().Templates[0]);

    [Sample("Bank")]
    private static void Bank() => UIHooks.OpenBank!(CurrencyType.Hard);

    [Sample("Log question")]
    private static void LogQuestion() => UIHooks.SendLog!("alarm_");

    /// <summary>Without a server it says that nothing was sent.</summary>
    [Sample("Log report")]
    private static void LogReport() => UISyncError.Instance.SendLog("");

    [Sample("Inventory")]
    private static void Supplies() => UIHooks.ShowInventory!(1);

    /// <summary>Lots are drawn for three: here all are seen.</summary>
    [Sample("Offers")]
    private static void Offers()
    {
        var offers = Objects.Find<UIOfferWindow>(true)!;
        // The limit has to go before the offers are worked out, and the window is shown when they
        // are there.
        offers._maxSlotCount = int.MaxValue;
        offers._uiOfferController!.UpdateAvailableOffer();
        offers.Show();
    }

    [Sample("LevelUp")]
    private static void LevelUp()
    {
        // The level stays at 3 after the window is hidden, so screens opened later see it too.
        Profile.Level.Value = 3;
        Objects.Find<UILevelUpWindow>(true)!.ShowNewLevelReward(false);
    }

    [Sample("Journal")]
    private static void Journal() => QuestEvent.Journal(Yard);

    [Sample("Travel to garage")]
    private static void Travel() => UIHooks.TravelToGarage!(GaragePointsTemplates.Instance.Templates[0], true);

    [Sample("Not to be had")]
    private static void NotToBeHad() => UIPopupController.Instance!.ShowInsufficientlyWindow(Localization.GetText("need.money"), Localization.GetText("need.money.do.quest"));

    [Sample("Dialogs")]
    private static void Dialog()
    {
        var quest = QuestsData.GetQuestState(Quest)!;
        Objects.Find<UIDialogsWindow>(true)!.StartDialog(quest, quest.Template.quest_start_dialogs, null);
    }
}
