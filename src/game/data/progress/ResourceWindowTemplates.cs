namespace Haulvane.Game.Data;

/// <summary>Texts of the windows for fuel, energy and durability.</summary>
public sealed class ResourceWindowTemplates() : TemplateHolder<ResourceWindowTemplate>("resources_windows")
{
    private static readonly Table<ResourceWindowTemplates> table = new(() => new());
    public static ResourceWindowTemplates Instance => table.Get();
}

public sealed class ResourceWindowTemplate
{
    public string resource_name = "";
    public string narrative_text = "";
    public string resource_full_text = "";
    public string resource_empty_no_quest_text = "";

    /// <summary>"%distance%" stands for the way to the quest's target.</summary>
    public string resource_empty_quest_active_text = "";
    public int resource_id;
}
