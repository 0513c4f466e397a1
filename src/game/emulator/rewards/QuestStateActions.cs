/*
 * Carries out what a template attaches to a quest status. QuestStateService calls Act without
 * asking CanAct, so QuestStateAction checks each kind itself before it acts.
 */
using Haulvane.Game.Emulator;

namespace Haulvane.Game.Data;

public sealed partial class QuestStateActions
{
    public bool CanAct(Player player) => action?.CanAct(player) == true;
    public bool Act(Player player) => action?.Act(player) == true;
}

public sealed partial class QuestStateAction
{
    public bool CanAct(Player player) =>
        action_change_scene != null ||
        action_patch_change?.CanAct(player) == true ||
        action_truck_delete?.CanAct(player) == true ||
        action_change_truck?.CanAct(player) == true;

    /// <summary>The first kind that can act does; a change of scene is the client's part.</summary>
    public bool Act(Player player)
    {
        // Counts as done though nothing happens here, and keeps the other kinds in the same record
        // from acting.
        if (action_change_scene != null) return true;
        if (action_patch_change?.CanAct(player) == true) return action_patch_change.Act();
        if (action_truck_delete?.CanAct(player) == true) return action_truck_delete.Act(player);
        // Last in the order: if this can't act either, the result is false.
        return action_change_truck?.CanAct(player) == true && action_change_truck.Act(player);
    }
}

public sealed partial class QuestStateActionPatchChange
{
    /// <summary>
    /// The world the player is already in needs no journey, so no packet is sent for it.
    /// </summary>
    public bool CanAct(Player player) => patch_id != player.activePatchId;

    /// <summary>The player's world changes when the client travels there.</summary>
    public bool Act()
    {
        EmuPackets.SM_PATCH_CHANGE(patch_id);
        return true;
    }
}

public sealed partial class QuestStateActionTruckDelete
{
    public bool CanAct(Player player) => player.trucksStorage.contains(truck_id);
    public bool Act(Player player) => player.trucksStorage.remove(truck_id) != null;
}

public sealed partial class QuestStateActionTruckChange
{
    /// <summary>
    /// The truck must be owned and not be the active one already.
    /// </summary>
    public bool CanAct(Player player) => player.trucksStorage.contains(truck_id) && player.activeTruckId != truck_id;
    public bool Act(Player player) => player.trucksStorage.changeActiveTruck(truck_id);
}
