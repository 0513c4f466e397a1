/*
 * Ties a quest status to an action record with one nullable slot each for changing scene, changing
 * patch, deleting a truck and changing truck; a null slot asks for nothing, and the ids inside say
 * which scene, patch or truck is meant.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Data;

/// <summary>What runs when a quest enters a status.</summary>
public sealed partial class QuestStateActions
{
    public QuestStatusEnum state;
    public QuestStateAction? action;
}

public sealed partial class QuestStateAction
{
    public QuestStateActionChangeScene? action_change_scene;
    public QuestStateActionPatchChange? action_patch_change;
    public QuestStateActionTruckDelete? action_truck_delete;
    public QuestStateActionTruckChange? action_change_truck;
}

public sealed class QuestStateActionChangeScene { public int scene_id; }

public sealed partial class QuestStateActionPatchChange { public int patch_id; }

public sealed partial class QuestStateActionTruckDelete { public int truck_id; }

public sealed partial class QuestStateActionTruckChange { public int truck_id; }
