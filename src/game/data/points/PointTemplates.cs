/*
 * Describes the places on the map where a truck can stop: customs posts, garages, licence points
 * and points that restore resources. Each table class names its deploy file and shares one
 * instance through its Table, while the rows take position, world and enabled flag from
 * WorldPointTemplate. Every kind of point overrides GetType, which Find and IsSamePlace in the
 * base class work with. Garages and recovery points also narrow when a point or marker may be
 * made. The goods of recovery points form a plain table without positions.
 */
using System.Numerics;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

public sealed class CustomsPointsTemplates() : WorldPointTemplates<CustomsPointTemplate>("customs_waypoints")
{
    private static readonly Table<CustomsPointsTemplates> table = new(() => new());
    public static CustomsPointsTemplates Instance => table.Get();
    /// <summary>
    /// Null when no post has this id. To follow a border crossing, pass the linked_custom_id of the
    /// post being left.
    /// </summary>
    public CustomsPointTemplate? GetTemplate(int id) => Array.Find(Templates, t => t.id == id);
}

public sealed class CustomsPointTemplate : WorldPointTemplate
{
    /// <summary>The post on the other side, in its own world.</summary>
    public int linked_custom_id;
    public override WorldPointType GetType() => WorldPointType.CUSTOMS;
}

public sealed class GaragePointsTemplates() : WorldPointTemplates<GaragePointTemplate>("garage_waypoints")
{
    private static readonly Table<GaragePointsTemplates> table = new(() => new());
    public static GaragePointsTemplates Instance => table.Get();
    public GaragePointTemplate? GetTemplate(int id) => Array.Find(Templates, t => t.id == id);
    /// <summary>
    /// Disabled garages are included, since the world alone is checked; AvailableGarage filters by
    /// the flag instead, across all worlds.
    /// </summary>
    public GaragePointTemplate[] GaragesOnPatch(int patchId) => Array.FindAll(Templates, t => t.patch_id == patchId);
    public List<GaragePointTemplate> AvailableGarage() => [.. Templates.Where(t => t.is_enabled)];
}

public sealed class GaragePointTemplate : WorldPointTemplate
{
    public Price? price;
    public bool is_start_garage;
    /// <summary>
    /// CheckCondition and ConditionMinLevel look at the first entry's level condition and at
    /// nothing else in this array.
    /// </summary>
    public QuestConditionsRoot[] garage_buy_restrictions = [];
    /// <summary>
    /// The whole array goes to UnmetConditions, and a single unmet condition keeps the point from
    /// being created.
    /// </summary>
    public QuestConditionsRoot[] garage_visibility_restrictions = [];
    public int signID;
    /// <summary>
    /// Loose numbers as the table holds them; CameraPosition and CameraRotation pack them into
    /// vectors.
    /// </summary>
    public float camera_x, camera_y, camera_z, camera_direction_x, camera_direction_y, camera_direction_z;

    /// <summary>
    /// Worked out at each call, so the kind changes when the player buys the garage. Don't keep the
    /// result; both kinds share the same row and id.
    /// </summary>
    public override WorldPointType GetType() => PlayerGarage.HasGarage(this) ? WorldPointType.BOUGHT_GARAGE : WorldPointType.NOT_BOUGHT_GARAGE;

    /// <summary>
    /// The visibility conditions apply to the point alone. CanCreateMarker is not overridden here,
    /// so a marker depends just on the flag and the world.
    /// </summary>
    public override bool CanCreatePoint(int patchId) => base.CanCreatePoint(patchId) && GameHooks.UnmetConditions(garage_visibility_restrictions).Count == 0;

    /// <summary>
    /// Passes when the first restriction names no level. With min_level 10, a player of level 9
    /// fails and one of level 10 passes.
    /// </summary>
    public bool CheckCondition() => FirstLevel is not { } level || Profile.Level.Value >= level.min_level;
    /// <summary>
    /// -1 means that there is no level to show.
    /// </summary>
    public int ConditionMinLevel() => FirstLevel?.min_level ?? -1;

    /// <summary>The player is inside this one now.</summary>
    public bool IsCurrentGarage => GameHooks.IsGarageActive() && WorldInfo.CurrentGarage?.id == id;

    public Vector3 CameraPosition() => new(camera_x, camera_y, camera_z);

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 CameraRotation() => new(camera_direction_x, camera_direction_y, camera_direction_z);

    /// <summary>
    /// Any missing link, from an empty array to a restriction without a level condition, gives
    /// null, which the two methods above read as no level limit.
    /// </summary>
    private QuestConditionsPlayerlevel? FirstLevel => garage_buy_restrictions.FirstOrDefault()?.condition?.quest_condition_player_level;
}

/// <summary>
/// Has no lookup by id of its own; WorldPointTemplate.Find searches Templates directly.
/// </summary>
public sealed class LicensePointsTemplates() : WorldPointTemplates<LicensePointTemplate>("licenses_waypoints")
{
    private static readonly Table<LicensePointsTemplates> table = new(() => new());
    public static LicensePointsTemplates Instance => table.Get();
}

public sealed class LicensePointTemplate : WorldPointTemplate
{
    public override WorldPointType GetType() => WorldPointType.LICENSE;
}

public sealed class RecoveryPointsTemplates() : WorldPointTemplates<RecoveryPointTemplate>("resource_restore_waypoint")
{
    private static readonly Table<RecoveryPointsTemplates> table = new(() => new());
    public static RecoveryPointsTemplates Instance => table.Get();
}

/// <summary>Sells one resource: 1 fuel, 2 energy, 3 durability.</summary>
public sealed class RecoveryPointTemplate : WorldPointTemplate
{
    /// <summary>
    /// Hides the marker alone: CanCreatePoint ignores it, so the place still works in the world
    /// when this is false.
    /// </summary>
    public bool show_on_map;
    public string resource_full_text = "";
    public string resource_not_full_text = "";
    public int resource_id;
    public string enter_waypoint_text = "";
    public int[] goods = [];

    /// <summary>For <see cref="price_count"/> units.</summary>
    public Price? price;
    public int price_count;
    public Price? price2;
    public int price2_count;

    public override WorldPointType GetType() => WorldPointType.RESOURCE;
    public override bool CanCreateMarker(int patchId) => base.CanCreateMarker(patchId) && show_on_map;
}

public sealed class MultiResourceRestoreTemplates() : WorldPointTemplates<MultiResourceRestoreTemplate>("multi_resource_restore_waypoints")
{
    private static readonly Table<MultiResourceRestoreTemplates> table = new(() => new());
    public static MultiResourceRestoreTemplates Instance => table.Get();
    /// <summary>
    /// Filters by world and not by is_enabled; a caller that wants active points checks the flag or
    /// CanCreatePoint.
    /// </summary>
    public MultiResourceRestoreTemplate[] GetPointsByPatchId(int patchId) => Array.FindAll(Templates, t => t.patch_id == patchId);
}

/// <summary>Restores everything inside its radius.</summary>
public sealed class MultiResourceRestoreTemplate : WorldPointTemplate
{
    public float radius;
    public override WorldPointType GetType() => WorldPointType.RESOURCE_MULTI;
}

/// <summary>
/// Derives from TemplateHolder rather than WorldPointTemplates, because goods have no place in a
/// world and so don't meet that class's constraint.
/// </summary>
public sealed class RecoveryPointsGoodTemplates() : TemplateHolder<RecoveryPointsGoodTemplate>("resource_restore_waypoints_goods")
{
    private static readonly Table<RecoveryPointsGoodTemplates> table = new(() => new());
    public static RecoveryPointsGoodTemplates Instance => table.Get();
    /// <summary>
    /// The first row with this id, or null.
    /// </summary>
    public RecoveryPointsGoodTemplate? GetTemplate(int id) => Array.Find(Templates, t => t.id == id);
}

public sealed class RecoveryPointsGoodTemplate
{
    public int id;
    public string title = "";
    public string icon = "";
    public int resource_id;
    public int restore_amount;
    public int shop_priority;
    public Price? price;
    public bool show_in_shop;
}
