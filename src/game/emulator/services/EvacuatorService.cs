/*
 * Charges the evacuator price of the player's active patch and sends SM_EVACUATOR only if that
 * succeeds; an unknown patch gives a null price, which is refused.
 */
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>The paid tow. The client moves the truck.</summary>
public interface IEvacuatorService
{
    void callEvacuator(Player player);
}

public sealed class EvacuatorService : IEvacuatorService
{
    public void callEvacuator(Player player)
    {
        if (EmuServices.Prices.charge(player, PatchTemplates.Instance.GetPatch(player.activePatchId)?.evacuator_price)) EmuPackets.SM_EVACUATOR();
    }
}
