/*
 * Holds the trailers with their levels, the trailer skins and the cargos, and decides whether a
 * trailer level is open to the player. IsAvailable joins two tests: the required worlds against
 * the profile's unlocked ones, and the player's level against the condition of the trailer level.
 * Lookups go through the rows in file order and give the first match or null. A reload replaces
 * the records, so look them up again by id after it.
 */
using System.Text.Json.Serialization;
using Haulvane.Engine;

namespace Haulvane.Game.Data;

public sealed class TrailerTemplates() : TemplateHolder<TrailerTemplate>("trailers")
{
    private static readonly Table<TrailerTemplates> table = new(() => new());
    public static TrailerTemplates Instance => table.Get();
    public TrailerTemplate? GetTrailer(int id) => Array.Find(Templates, t => t.id == id);
    public TrailerTemplate? GetTrailer(string prefab) => Array.Find(Templates, t => t.trailer_prefab == prefab);
}

public sealed class TrailerTemplate
{
    public int id;
    /// <summary>
    /// A row that doesn't mention this is shown.
    /// </summary>
    public bool show_in_shop = true;
    public int shop_priority;
    public string title = "";
    public string trailer_prefab = "";
    public string trailer_icon = "";
    public QuestConditionsRoot[] trailers_unlock_conditions = [];

    /// <summary>Worlds that must all be unlocked.</summary>
    [JsonPropertyName("patches")] public int[] requiredPatchesId = [];
    public TrailerLevel[] truck_trailer_levels = [];
    public RandomCargo[] trailer_random_cargos = [];

    public TrailerLevel? GetLevel(int level) => Array.Find(truck_trailer_levels, l => l.level == level);
    /// <summary>
    /// The appended 1 keeps Min from throwing when there are no levels. It also caps the result:
    /// levels 2 and 3 give 1, for which GetLevel then finds nothing.
    /// </summary>
    public int GetMinLevel() => truck_trailer_levels.Select(l => l.level).Append(1).Min();
    /// <summary>
    /// Levels 2 and 3 give 3, no levels give 1.
    /// </summary>
    public int GetMaxLevel() => truck_trailer_levels.Select(l => l.level).Append(1).Max();
    public Sprite? GetIcon() => Icons.Load("UI/TrailerIcons/" + trailer_icon);

    /// <summary>The first world that is still missing.</summary>
    [JsonIgnore]
    public PatchTemplate? GetMissingPatch
    {
        // JsonHelper.ToJson writes public properties too; without JsonIgnore, saving the table
        // would run this getter and consult the player's profile.
        get
        {
            var unlocked = Profile.GetUnlockedPatchesId;
            foreach (var world in requiredPatchesId)
                if (!unlocked.Contains(world)) return PatchTemplates.Instance.GetPatch(world);
            return null;
        }
    }

    /// <summary>
    /// True for an empty list: a trailer that names no worlds is not held back by them.
    /// </summary>
    public bool IsAvailableForPlayerByRequiredPatches() => requiredPatchesId.All(Profile.GetUnlockedPatchesId.Contains);

    /// <summary>The player level that unlocks a trailer level; the largest number when there is no such level.</summary>
    public int GetUnlockConditionsMinLevel(int trailerLevel)
    {
        // The largest number makes IsAvailableForPlayerLevel refuse a level that doesn't exist.
        if (GetLevel(trailerLevel) is not { } level) return int.MaxValue;
        // The first condition that speaks of the player level decides and later ones are not
        // looked at: a condition of another kind followed by one with min_level 12 gives 12. With
        // none the result is 0, so the level holds nobody back.
        return level.trailer_level_conditions.Select(c => c.condition?.quest_condition_player_level).FirstOrDefault(c => c != null)?.min_level ?? 0;
    }

    public bool IsAvailableForPlayerLevel(int trailerLevel) => Profile.Level.Value >= GetUnlockConditionsMinLevel(trailerLevel);

    public bool IsAvailable(int trailerLevel) => IsAvailableForPlayerByRequiredPatches() && IsAvailableForPlayerLevel(trailerLevel);
}

public sealed class TrailerLevel : IStatOwner
{
    public int level;
    public TrailerStats? stats;

    /// <summary>At the lowest level the price of the trailer, above it that of the step from the level below.</summary>
    public Price? price;
    public QuestConditionsRoot[] trailer_level_conditions = [];
    private IStatContainer? _statContainer;

    /// <summary>
    /// Made at the first call and kept as long as this record; the records of a reload start
    /// without one.
    /// </summary>
    public IStatContainer GetStatContainer() => _statContainer ??= new TrailerStatContainer(this);
    /// <summary>
    /// Comes from the common stats table, so it is the same for different levels.
    /// </summary>
    public StatTemplate? GetTemplate(StatEnum stat) => StatsTemplates.Instance.GetTemplate(stat);
}

public sealed class TrailerStats { public StatBonusTemplate[] stat_list = []; }

public sealed class RandomCargo { public int cargo_id; }

public sealed class TrailersSkinTemplates() : TemplateHolder<TrailerSkinTemplate>("trailer_skins")
{
    private static readonly Table<TrailersSkinTemplates> table = new(() => new());
    public static TrailersSkinTemplates Instance => table.Get();
    public TrailerSkinTemplate? GetSkin(int id) => Array.Find(Templates, t => t.id == id);
}

public sealed class TrailerSkinTemplate
{
    public int id;
    public int trailer_id;

    /// <summary>A picture under "Textures/Companies_Logo/"; empty: none.</summary>
    public string trailer_skin = "";
    public bool is_neutral;
}

public sealed class CargoTemplates() : TemplateHolder<CargoTemplate>("cargos")
{
    private static readonly Table<CargoTemplates> table = new(() => new());
    public static CargoTemplates Instance => table.Get();
    public CargoTemplate? GetTemplate(string model) => Array.Find(Templates, t => t.cargo_model == model);
    /// <summary>
    /// Takes null so that an optional id can be passed on without a check.
    /// </summary>
    public CargoTemplate? GetTemplateById(int? id) => id == null ? null : Array.Find(Templates, t => t.id == id);
}

public sealed class CargoTemplate
{
    public int id;

    /// <summary>Empty or "null": no cargo.</summary>
    public string title = "";

    /// <summary>Name of a child of the trailer's object "Cargo"; "null": none.</summary>
    public string cargo_model = "";
}
