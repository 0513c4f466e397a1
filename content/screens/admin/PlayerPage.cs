/*
 * Describes the page for the player's account as three columns of cards. Each card pairs its lines
 * with a logic function that creates the admin component, gives it the window and the controls it
 * reads, wires the keys and returns the components that belong on the card. The strings in Press
 * and Get must equal the names given to Key, Field, Switch and Note in the same card. The cards do
 * not depend on one another, apart from sharing the window.
 */
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.UI;
using static Haulvane.Content.Screens.AdminPieces;

namespace Haulvane.Content.Screens;

/// <summary>Money, experience, deliveries, and any other command.</summary>
internal static class PlayerPage
{
    public static Piece Make(UIAdminWindow window) => Page("PlayerPage",
        [Amount("Money", new UIAdminSoftCurrency(), window), Amount("Gold", new UIAdminHardCurrency(), window), Amount("Experience", new UIAdminExperience(), window), Amount("Level", new UIAdminLevel(), window)],
        [Quests(window)],
        [Small(window), Command(window), Push(window), Build(window)]);

    /// <summary>
    /// One layout serves money, gold, experience and level; the difference lies wholly in the
    /// AddSubstract passed in. The repeated names "Amount" and "Now" do not clash, as each card
    /// searches its own piece.
    /// </summary>
    private static Piece Amount(string name, AddSubstract logic, UIAdminWindow window) => Card(name, p =>
    {
        (logic._uiAdminWindow, logic._input, logic._currentText) = (window, p.Get<UiTextField>("Amount"), p.Get<UiLabel>("Now"));
        p.Press("+", logic.Add);
        p.Press("-", logic.Substract);
        return [logic];
    }, Note("Now"), Across(Field("Amount"), Key("+"), Key("-")));

    private static Piece Quests(UIAdminWindow window) => Card("Deliveries", p =>
    {
        // The tab comes first because the quest list needs it, and the type list in turn needs the
        // quest list. The way back from tab to quest list can only be closed afterwards, through
        // _uiSelectQuest.
        var tab = new UIAdminQuest
        {
            _uiAdminWindow = window, _btnStartQuest = p.Get<UiButton>("Start"), _btnCompleteQuest = p.Get<UiButton>("Complete"), _btnCancelQuest = p.Get<UiButton>("Cancel"),
            _toggleCompleteQuestOnly = p.Get<UiToggle>("Done ones"), _toggleIdInJournal = p.Get<UiToggle>("Ids in journal"),
        };
        var quests = p.Searches(new UIAdminQuestSelectQuest { _uiAdminQuest = tab }, "Delivery");
        var types = p.Searches(new UIAdminQuestSelectType { UISelectQuest = quests }, "Type");
        tab._uiSelectQuest = quests;
        // Pairs each key with its action. A new action needs an entry here and a Key of the same
        // name in the lines below.
        foreach (var (key, action) in new (string, Action)[]
        {
            ("Start", tab.ClickStartQuest), ("Complete", tab.ClickCompleteQuest), ("Cancel", tab.ClickCancelQuest), ("Unlock", tab.ClickUnlockQuest), ("Cancel all", tab.ClickCancelAllQuests),
            ("Complete all", tab.ClickCompleteAllQuests), ("Delete all", tab.ClickDeleteAllQuest), ("To the next passenger", tab.ClickTeleportToNearPassanger),
        }) p.Press(key, action);
        tab._toggleCompleteQuestOnly.Wired.To(tab.SetActiveQuestOnly);
        tab._toggleIdInJournal.Wired.To(tab.ClickToggleShowQuestIdInJournal);
        // All three are returned because Searches only connects the lists and leaves adding them
        // to the card.
        return [tab, quests, types];
    },
        [.. Search("Type"), .. Search("Delivery"), Across(Key("Start"), Key("Complete"), Key("Cancel")), Across(Key("Unlock"), Key("Cancel all")), Across(Key("Complete all"), Key("Delete all")),
            Across(Key("To the next passenger")), Across(Switch("Done ones"), Switch("Ids in journal"))]);

    /// <summary>
    /// Three independent components share one line of keys, so that each does not need a card for a
    /// single key.
    /// </summary>
    private static Piece Small(UIAdminWindow window) => Card("Gifts", p =>
    {
        var (fuel, gift, licence) = (new UIAdminFuel { _uiAdminWindow = window }, new UIAdminDailyGift { _uiAdminWindow = window }, new UIAdminLicense { _uiAdminWindow = window });
        p.Press("Fill fuel", fuel.Add);
        p.Press("Next gift", gift.ClickIncreaseDailyGift);
        p.Press("No licences", licence.ClickDeleteLicense);
        return [fuel, gift, licence];
    }, Across(Key("Fill fuel"), Key("Next gift"), Key("No licences")));

    private static Piece Command(UIAdminWindow window) => Card("Any command", p =>
    {
        // Both keys act on this one component, which holds the command and parameter fields.
        var logic = new UIAdminCustomCommand { _uiAdminWindow = window, _fieldCommand = p.Get<UiTextField>("Command"), _fieldParam = p.Get<UiTextField>("Parameters") };
        p.Press("Send", logic.ClickSend);
        p.Press("Reset account", logic.ClickSendReset);
        return [logic];
    }, Across(Field("Command")), Across(Field("Parameters")), Across(Key("Send"), Key("Reset account", ButtonKind.Advert)));

    private static Piece Push(UIAdminWindow window) => Card("Push message", p =>
    {
        // The fields are named "Headline" and "Words" on the page but fill _titleField and
        // _textField.
        var logic = new UIAdminSendNotification
        {
            _uiAdminWindow = window, _delayField = p.Get<UiTextField>("Delay"), _titleField = p.Get<UiTextField>("Headline"), _textField = p.Get<UiTextField>("Words"), _profileField = p.Get<UiTextField>("Profile"),
        };
        p.Press("Send", logic.Click);
        return [logic];
    }, Across(Field("Delay"), Field("Profile")), Across(Field("Headline")), Across(Field("Words")), Across(Key("Send")));

    private static Piece Build(UIAdminWindow window) => Card("Build", p =>
    {
        // This component gets no window; hiding the panel is wired separately, as the first action
        // of the same key.
        var send = new UISendLog();
        // It would cover the question.
        p.Press("Send log", window.Hide);
        // A second action on the key that already hides the window. The order of the two calls
        // matters.
        p.Press("Send log", send.SendLog);
        // The height of 250 given to "Info" makes the note wrap and start at the top, which suits
        // a text of several lines.
        return [new UIAdminBuildInfo { _textInfo = p.Get<UiLabel>("Info") }, send];
    }, Note("Info", 250), Across(Key("Send log")));
}
