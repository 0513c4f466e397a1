/*
 * Decides what the player can do with the styling item being tried on: buy it, put it on, or read
 * why it isn't available. Set takes the item along with the default and the installed one, settles
 * the simple cases itself and leaves the rest to CheckBlock. The clicks then go to the styling
 * window, which talks to the server.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>Buys what is tried on, or puts it on when it is owned.</summary>
public sealed class UIStylingBtns : Component
{
    public UIStylingWindow? stylingWindow;
    public UIButtonCurrency? btnBuy;
    public UiButton? btnSelect;

    /// <summary>Says why something is not for sale.</summary>
    public UIBlockWindow? uiBlockWindow;

    /// <summary>
    /// Kept from Set so that CheckBlock can run again on a click without arguments.
    /// </summary>
    [NotScene] private StylingTemplate? template;

    public void Show() => Object.SetActive(true);

    public void Hide()
    {
        HideButtons();
        uiBlockWindow!.Hide();
        Object.SetActive(false);
    }

    public void Set(StylingTemplate chosen, StylingTemplate? defaultStying, StylingTemplate? installStying)
    {
        template = chosen;
        HideButtons();
        // The installed item and the default one need neither ownership nor conditions, so only
        // other items go through CheckBlock.
        if (chosen != installStying && chosen != defaultStying) { CheckBlock(); return; }
        // The installed item has nothing left to press; a default that isn't worn can be put back.
        btnSelect!.Object.SetActive(chosen != installStying);
        uiBlockWindow!.Hide();
    }

    public void CheckBlock()
    {
        if (template is not { } item) return;
        var isOwned = PlayerStyling.GetStyling(item.id) != null;
        btnSelect!.Object.SetActive(isOwned);
        btnBuy!.Object.SetActive(!isOwned && item.price != null);
        // An owned item skips its conditions, so it can always be selected here.
        List<Conditions> failed = isOwned ? [] : ConditionChecker.Check(item.shop_restriction);
        if (failed.Count > 0) ShowBlockWindow(failed); else uiBlockWindow!.Hide();
        // An item without a price has no buy button, but the reason set above still shows.
        if (isOwned || item.price == null) return;
        btnBuy.SetSound(false);
        btnBuy.Set(item.price, Localization.GetText("purchase", true));
        btnBuy.SetActivate(failed.Count == 0);
    }

    public void ShowBlockWindow(List<Conditions> failed)
    {
        if (failed.Count == 0) return;
        // Only the first failed condition is explained. For a range of 5 to 10, a player at level
        // 12 gets the text with 10 and one at level 3 gets it with 5. Other kinds of condition
        // leave the reason empty.
        var reason = failed[0] switch
        {
            QuestConditionsPlayerlevel level => Localization.Format("truck.need.player.level", level.max_level < Profile.Level.Value ? level.max_level : level.min_level),
            QuestConditionsTruckLevelConcreteTruck rank => Localization.Format("upgrade_need_truck_level", TruckTemplates.Instance.GetTruck(rank.truck_id)?.GetFullName(), rank.min_level),
            _ => "",
        };
        uiBlockWindow!.Show(Localization.GetText($"styling.styling_categories.{stylingWindow!.CurrentCategory?.id}.unvialable"), reason);
    }

    public void OnClickBuy()
    {
        // Reads back what CheckBlock passed to SetActivate, so conditions alone block the press;
        // money is checked in StylingTemplateBuy.
        if (btnBuy!.IsActive.Value) { stylingWindow!.StylingTemplateBuy(); return; }
        AudioSoundsController.Instance.PlayError();
        // Checks afresh, which shows the reason again or frees the button if the conditions are
        // met by now.
        CheckBlock();
    }

    /// <summary>Pressed twice it would come off again: the key returns with the answer.</summary>
    public void OnClickSelect()
    {
        AudioSoundsController.Instance.PlayInstallTuningEvent();
        btnSelect!.Object.SetActive(false);
        stylingWindow!.StylingTemplateSelect();
    }

    private void HideButtons()
    {
        btnBuy!.Object.SetActive(false);
        btnSelect!.Object.SetActive(false);
    }
}
