/*
 * Holds the waypoints that quests refer to and answers where a trailer stands there, which zone an
 * arrival counts for, what the place is called and which skin a trailer gets. QuestPointTemplates
 * finds points by id or patch, and the point works out the rest from its own fields, falling back
 * on the point itself, a zone search or a neutral skin when a field gives no usable answer. Skins
 * are drawn through Weighted with a die that all points share.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

public enum WayPointType { MAIN = 0, PASSENGER = 1, PASSENGER_START = 2, PASSENGER_FINISH = 3, ADDITIONAL = 4, OTHER = 5, ADMIN = 6 }

/// <summary>Places where quests start and end.</summary>
public sealed class QuestPointTemplates() : WorldPointTemplates<QuestPointTemplate>("waypoints")
{
    private static readonly Table<QuestPointTemplates> table = new(() => new());
    public static QuestPointTemplates Instance => table.Get();
    public QuestPointTemplate? GetWaypointTemplate(int id) => Array.Find(Templates, t => t.id == id);
    public QuestPointTemplate[] GetWayPointsTemplateInPatch(int patch) => Array.FindAll(Templates, t => t.patch_id == patch);
    /// <summary>
    /// Keeps the order of the ids and repeats duplicates, but drops unknown ids, so the result can
    /// be shorter than the input and must not be matched to it by index.
    /// </summary>
    public List<QuestPointTemplate> GetWayPointsOnIds(IEnumerable<int> ids) => [.. ids.Select(GetWaypointTemplate).OfType<QuestPointTemplate>()];
}

public sealed class QuestPointTemplate : WorldPointTemplate
{
    private const int France = 2;
    private static readonly Dice dice = new(Environment.TickCount + 4);

    public string name = "";
    public string localized_name = "";
    public float marker_radius;
    public bool is_marker_visible;

    /// <summary>Where a quest's trailer waits; three zeros mean the point itself.</summary>
    public float trailer_x, trailer_y, trailer_z;
    public float trailer_direction;
    public int zone_id;
    public WayPointType waypoint_type;
    public TrailerRandomSkinTemplate[] waypoint_trailer_random_skins = [];

    public int Patch => patch_id;
    /// <summary>
    /// Answers the kind of world point and hides object.GetType; cast to object first to get the
    /// runtime type.
    /// </summary>
    public override WorldPointType GetType() => WorldPointType.QUEST;

    public Vector3 TrailerPosition()
    {
        var trailer = new Vector3(trailer_x, trailer_y, trailer_z);
        return Num.Same(trailer, Vector3.Zero) ? PointPosition() : trailer;
    }

    /// <summary>
    /// Directions within about 0.00001 of zero, on either side, count as unset. This fallback is
    /// separate from that of TrailerPosition, so a trailer with its own position can still take the
    /// point's rotation.
    /// </summary>
    public Quaternion TrailerRotation() => trailer_direction * trailer_direction < 9.9999994e-11f ? PointRotation() : Turn.FromEuler(0, trailer_direction, 0);

    /// <summary>The zone that it names, else the first of its world that holds it.</summary>
    public ZoneTemplate? GetArrivalZone()
    {
        var position = PointPosition();
        // A named zone must lie in the point's own patch, but only in patch 2 must it also contain
        // the point. If a test fails, the search below decides, and it may find none.
        if (ZoneTemplates.Instance.GetZone(zone_id) is { } zone && zone.patch_id == patch_id && (patch_id != France || zone.Contains(position))) return zone;
        return Array.Find(ZoneTemplates.Instance.Templates, z => z.patch_id == patch_id && z.Contains(position));
    }

    /// <summary>With the world's name before it when that is another one.</summary>
    public string GetLocalizationName()
    {
        var text = Localization.GetText(localized_name);
        return patch_id == (int)WorldInfo.CurrentPatch || PatchTemplates.Instance.GetPatch(patch_id) is not { } world ? text : $"{world.PatchName} - {text}";
    }

    public TrailerSkinTemplate? GetTrailerSkin(int trailerId)
    {
        // A skin id without a row gives null here and drops out, so its weight does not count in
        // the draw.
        var candidates = Array.FindAll(waypoint_trailer_random_skins, s => TrailersSkinTemplates.Instance.GetSkin(s.trailer_skin_id)?.trailer_id == trailerId);
        var drawn = Weighted.Draw(candidates, s => s.weight, sum => dice.Next(0, sum));
        // Nothing is drawn when no skin fits this trailer or when the fitting ones all weigh 0 or
        // less.
        return drawn == null ? getNeutralSkin(trailerId) : TrailersSkinTemplates.Instance.GetSkin(drawn.trailer_skin_id);
    }

    public TrailerSkinTemplate? getNeutralSkin(int trailerId) => Array.Find(TrailersSkinTemplates.Instance.Templates, s => s.trailer_id == trailerId && s.is_neutral);
}

public sealed class TrailerRandomSkinTemplate { public int weight, trailer_skin_id; }
