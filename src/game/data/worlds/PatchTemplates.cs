/*
 * Holds the worlds, the content packets and the scene names. PatchTemplate derives positions,
 * scene name, text key and flag icon from its columns. A world lists the packets it needs in
 * dlc_ids, and DLCTemplates turns such ids into packet names or a total size.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>The worlds.</summary>
public sealed class PatchTemplates() : TemplateHolder<PatchTemplate>("patches")
{
    private static readonly Table<PatchTemplates> table = new(() => new());
    public static PatchTemplates Instance => table.Get();
    public PatchTemplate? GetPatch(int id) => Array.Find(Templates, t => t.id == id);
    public PatchTemplate? GetPatch(PatcheType world) => Array.Find(Templates, t => t.title == world);
}

public sealed class PatchTemplate : IDLCAssets
{
    public int id;
    /// <summary>
    /// The enum member's name becomes part of the scene name, the text key and the flag path below,
    /// so renaming a PatcheType member means renaming those three as well.
    /// </summary>
    public PatcheType title;
    public float start_x, start_y, start_z, start_direction;
    public float garage_x, garage_y, garage_z;
    public Price? price;
    public Price? evacuator_price;
    public Price? garage_teleport_price;
    public QuestConditionsRoot[] patch_unlock_conditions = [];
    public bool show_in_shop;
    /// <summary>
    /// A property, unlike the fields around it, because IDLCAssets asks for one and a field can't
    /// implement an interface member.
    /// </summary>
    public int[] dlc_ids { get; set; } = [];

    public Vector3 StartPosition => new(start_x, start_y, start_z);
    public Quaternion StartRotation => Turn.FromEuler(0, start_direction, 0);
    public Vector3 GaragePosition => new(garage_x, garage_y, garage_z);
    public string PatchScene => title + "Occlusion";
    public string PatchName => Localization.GetText("patches." + title);
    public Sprite? GetIcon() => Icons.Load("2D/UI/Map/Patch_Flags/" + title);
}

/// <summary>What needs content packets.</summary>
public interface IDLCAssets
{
    int[] dlc_ids { get; set; }
}

public sealed class DLCTemplates() : TemplateHolder<DLCTemplate>("dlcs")
{
    private static readonly Table<DLCTemplates> table = new(() => new());
    public static DLCTemplates Instance => table.Get();

    public DLCTemplate? GetTemplate(int id) => Array.Find(Templates, t => t.id == id);

    /// <summary>Packet names in the order of the ids; an id without a row is logged and skipped.</summary>
    public List<string> GetTemplates(IEnumerable<int> ids)
    {
        var names = new List<string>();
        foreach (var id in ids)
        {
            // The result can be shorter than ids, so don't pair the two by index. A repeated id
            // gives its name twice.
            if (GetTemplate(id) is { } packet) names.Add(packet.name);
            else Log.Error($"Content packet {id} has no row in \"dlcs\".");
        }
        return names;
    }

    /// <summary>
    /// An id without a row adds 0 and, unlike in GetTemplates, is not logged. Sizes 1.5 and 2 plus
    /// one unknown id give 3.5; a repeated id counts again.
    /// </summary>
    public float GetTemplatesSize(IEnumerable<int> ids) => ids.Sum(id => GetTemplate(id)?.size ?? 0);
}

public sealed class DLCTemplate
{
    public int id;
    public string name = "";
    public float size;
}

public sealed class SceneTemplates() : TemplateHolder<SceneTemplate>("scenes")
{
    private static readonly Table<SceneTemplates> table = new(() => new());
    public static SceneTemplates Instance => table.Get();
}

public sealed class SceneTemplate
{
    public int id;
    public string scene_name = "";
    public string engine_scene_name = "";
}
