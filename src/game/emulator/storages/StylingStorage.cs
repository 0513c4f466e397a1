/*
 * Keeps a player's styling items and decides which of them are fitted. Items come and go through
 * the base class, while useItem switches them on and off and tells the client of each switch
 * through Fit.
 */
using Haulvane.Game.Core;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

public sealed class StylingStorage(Player owner, OrderedDictionary<int, StylingItem>? items = null)
    : PossessionStorage<StylingItem, StylingMediator>(owner, items, ", stylingId: ")
{
    /// <summary>Takes a fitted item off; fits one from stock in place of the others of its kind on that truck.</summary>
    public bool useItem(int stylingId)
    {
        if (get(stylingId) is not { } item) return EmuPackets.Refuse(MessageId.WrongRequest);
        if (item.IsActive())
        {
            Fit(item, false);
            return true;
        }
        var template = item.getTemplate();
        // Checked before anything is switched, so a refusal leaves the fitted items as they are.
        // Taking an item off needs no truck.
        if (!getOwner().trucksStorage.contains(template.truck_id)) return EmuPackets.Refuse(MessageId.GarageTruckNotFound);
        // With items 5 and 6 for one truck and category and 5 fitted, using 6 sends two updates: 5
        // off, then 6 on. An item of another category stays on.
        foreach (var other in getList())
            if (other.IsActive() && other.getTemplate().truck_id == template.truck_id && other.getTemplate().shop_category == template.shop_category) Fit(other, false);
        Fit(item, true);
        Log.Temp(LogLine(stylingId) + ", isActive: True");
        return true;
    }

    protected override void TellAdded(StylingItem item) => EmuPackets.SM_STYLING_ADD(item);
    protected override void TellRemoved(StylingItem item) => EmuPackets.SM_STYLING_DELETE(item.getId());

    private static void Fit(StylingItem item, bool active)
    {
        item.setActive(active);
        EmuPackets.SM_STYLING_UPDATE(item);
    }
}
