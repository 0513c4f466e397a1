/*
 * Loads the characters who give quests and finds their pictures for quests, the map, the
 * walkie-talkie and dialogs. Each picture method picks a folder and passes through GetIcon, which
 * falls back to a default picture. Dialog portraits first consult the separate NPCStates table.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Data;

/// <summary>Those who give quests.</summary>
public sealed class NpcTemplates() : TemplateHolder<NPCTemplate>("npcs")
{
    private static readonly Table<NpcTemplates> table = new(() => new());
    public static NpcTemplates Instance => table.Get();
    public NPCTemplate? GetNPC(int id) => Array.Find(Templates, t => t.id == id);
}

public sealed class NPCTemplate
{
    /// <summary>
    /// File name of the fallback picture, looked up in the same folder as the missing one.
    /// </summary>
    private const string Default = "default";
    public int id;
    public string name = "";
    public string icon_npc_small = "";

    public Sprite? GetQuestIcon() => GetIcon("UI/NPC/Quest/", icon_npc_small, Default);
    public Sprite? GetRecoveryPointsIcon() => GetIcon("UI/NPC/Quest/", icon_npc_small, Default);
    public Sprite? GetMapIcon() => GetIcon("UI/NPC/Map/", icon_npc_small, Default);
    public Sprite? GetWalkieTalkieIcon() => GetIcon("UI/NPC/Walkie_talkie/", icon_npc_small, Default);

    /// <summary>
    /// Tries the portrait for this state, then uses the small icon's name if the state has no row,
    /// and the default if that picture doesn't load.
    /// </summary>
    public Sprite? GetDialogState(int stateID) =>
        GetIcon("UI/NPC/Dialogs/", Array.Find(NPCStates.Instance.npcs_states, s => s.npc_id == id && s.id == stateID)?.icon ?? icon_npc_small, Default);

    /// <summary>
    /// Null when the default is missing as well.
    /// </summary>
    private static Sprite? GetIcon(string path, string icon, string defaultIcon) => Icons.Load(path + icon) ?? Icons.Load(path + defaultIcon);
}

/// <summary>Portraits of the characters; read once.</summary>
public sealed class NPCStates
{
    private static readonly Table<NPCStates> table = new(() => new());
    public static NPCStates Instance => table.Get();
    /// <summary>
    /// Read while the instance is being built, without a TemplateHolder.
    /// </summary>
    public readonly NPCSState[] npcs_states = TableFile.Read<NPCSState>(ModelManager.DeployPath, "npcs_states");
}

public sealed class NPCSState
{
    /// <summary>
    /// Matched together with npc_id, so two characters can use the same state number.
    /// </summary>
    public int id;
    public string name = "";
    public int npc_id;
    public string icon = "";
}
