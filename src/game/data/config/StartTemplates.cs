namespace Haulvane.Game.Data;

public enum SpawnType { Garage = 1, SavePoint = 2 }

/// <summary>Two rows by position: a start after a short absence, and after a long one.</summary>
public sealed class ConfigGameStartTemplates() : TemplateHolder<ConfigGameStartTemplate>("config_game_start")
{
    private static readonly Table<ConfigGameStartTemplates> table = new(() => new());
    public static ConfigGameStartTemplates Instance => table.Get();
}

public sealed class ConfigGameStartTemplate
{
    public int id;
    public SpawnType spawn_id;
}

/// <summary>Whether and for what the player may teleport to a kind of world point.</summary>
public sealed class ConfigWorldPointTeleports() : TemplateHolder<ConfigWorldPointTeleport>("waypoints_teleport_config")
{
    private static readonly Table<ConfigWorldPointTeleports> table = new(() => new());
    public static ConfigWorldPointTeleports Instance => table.Get();
    public ConfigWorldPointTeleport? GetTemplate(int id) => Array.Find(Templates, t => t.id == id);
}

public sealed class ConfigWorldPointTeleport
{
    /// <summary>A <see cref="WorldPointType"/>.</summary>
    public int id;
    public bool is_teleport_enabled;
    public Price? teleport_price;
}

/// <summary>Zoom of the full map, read for each world that it shows.</summary>
public sealed class ConfigMaps(string deployPath)
{
    public ConfigMap[] config = TableFile.Read<ConfigMap>(deployPath, "config_maps");
    public ConfigMap? GetConfig(string title) => Array.Find(config, c => c.title == title);
}

public sealed class ConfigMap
{
    public string title = "";
    public float min_scale, max_scale, default_scale, focus_scale;
}
