/*
 * Holds the tables for map labels, roadside boards, road signs and traffic locations. The first
 * three share one instance per table through Instance, and the board and sign lookups return the
 * first matching row or null. SpawnLocCollection works differently: whoever creates it passes the
 * deploy path and owns the result, and SpawnLocData then tells whether a point lies in its
 * location.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>
/// The values are separate bits, so a mask can hold several types: 2 | 4 is 6. A new type needs a
/// free bit, such as 8, to keep that.
/// </summary>
public enum MapMarkerType { Node = 1, RecoverySingle = 2, RecoveryTriple = 4 }

/// <summary>Fixed labels of the full map.</summary>
public sealed class MapMarkers() : TemplateHolder<MapMarker>("map_markers")
{
    private static readonly Table<MapMarkers> table = new(() => new());
    public static MapMarkers Instance => table.Get();
}

public sealed class MapMarker
{
    public int id;
    public PatcheType patch_id;
    public string icon = "";
    public string text = "";
    public float x, y, z;
    /// <summary>
    /// Three independent flags: a marker may be on at several scales or at none.
    /// </summary>
    public bool min_scale_visible, medium_scale_visible, max_scale_visible;
    public MapMarkerType type;
}

/// <summary>Texts of the boards at the road.</summary>
public sealed class RoadPointerTemplates() : TemplateHolder<RoadPointerTemplate>("road_pointers")
{
    private static readonly Table<RoadPointerTemplates> table = new(() => new());
    public static RoadPointerTemplates Instance => table.Get();
    public RoadPointerTemplate? GetPointer(string key) => Array.Find(Templates, t => t.pointer_id == key);
}

public sealed class RoadPointerTemplate
{
    public string pointer_id = "";
    public string header_text = "";
    public string footer_text = "";

    /// <summary>1: no symbol.</summary>
    public int sign;
}

public sealed class RoadSignTemplates() : TemplateHolder<RoadSignTemplate>("road_signs")
{
    private static readonly Table<RoadSignTemplates> table = new(() => new());
    public static RoadSignTemplates Instance => table.Get();
    public RoadSignTemplate? GetSign(int id) => Array.Find(Templates, t => t.id == id);
}

public sealed class RoadSignTemplate
{
    public int id;
    public string icon = "";
    public string description = "";
    /// <summary>
    /// The literal text "null" counts as no icon, just like an empty one, and nothing is loaded for
    /// either.
    /// </summary>
    public Sprite? GetIcon() => icon is "" or "null" ? null : Icons.Load("Textures/RoadSigns/" + icon);
}

/// <summary>Which cars appear where; read each time that a world's traffic is set up.</summary>
public sealed class SpawnLocCollection(string deployPath)
{
    /// <summary>
    /// Read while the object is constructed, so a new collection reads the table again.
    /// </summary>
    public SpawnLocData[] Locations = TableFile.Read<SpawnLocData>(deployPath, "traffic_locations");
}

public sealed class SpawnLocData
{
    public int traffic_density;
    public TrafficLocationCharacter[] traffic_location_characters = [];
    public TrafficLocationModel[] traffic_location_models = [];
    public string title = "";
    public TrafficLocationRectangle[] traffic_location_rectangles = [];

    /// <summary>The world's name, with its capitals.</summary>
    public string patch = "";

    /// <summary>
    /// Edges count as inside and height plays no part. For Xmin 0, Xmax 10, Zmin 0, Zmax 5 the
    /// point (10, 5) is inside and (10.1, 5) is not. A location without rectangles contains
    /// nothing.
    /// </summary>
    public bool Contains(float x, float z) => traffic_location_rectangles.Any(r => r.Xmin <= x && x <= r.Xmax && r.Zmin <= z && z <= r.Zmax);
}

public sealed class TrafficLocationCharacter { public int max_count; public string character_name = ""; }

public sealed class TrafficLocationModel { public string model_name = ""; public int appearance_chance_weight; }

public sealed class TrafficLocationRectangle { public float Zmin, Zmax, Xmin, Xmax; }
