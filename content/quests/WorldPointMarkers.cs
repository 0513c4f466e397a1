/*
 * Offers the marks of customs, licence offices, recovery points and garages as content items. Each
 * entry in All names a path, an icon and a component type, and Item turns it into a function that
 * builds a sign, a ring and a trigger under one object. The sign and ring come from QuestMarkers,
 * so these marks look like those of quests.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Quests;

namespace Haulvane.Content.Quests;

/// <summary>The marks of stations, offices, borders and garages.</summary>
internal static class WorldPointMarkers
{
    private const float Radius = 4, RescueRadius = 8;
    private const string Chalk = "#F3EADB", Orange = "#F47B20", Blue = "#347DB8", Source = "quests", Place = "Prefabs/WorldPoints/";

    public static IEnumerable<ContentItem> All =>
    [
        Item<CustomsWorldPoint>("CustomsPointsMarkers/Marker_Customs", "customs", Chalk, (p, icons) => p._meshsIcon = icons),
        Item<LicenseWorldPoint>("LicensePointsMarkers/Marker_License", "licence", Chalk, (p, icons) => p._meshsIcon = icons),
        // The table widens this one: it is made for one metre.
        Item<MultiRecoveryWorldPoint>("MultiRecoveryPointsMarkers/Marker_MultiRecovery", "restore-all", Chalk, (p, icons) => p._meshsIcon = icons, RescueRadius),
        Item<RecoveryWorldPoint>("RecoveryPointsMarkers/Marker_Fuel", "fuel", Chalk, (p, icons) => p._meshsIcon = icons),
        Item<RecoveryWorldPoint>("RecoveryPointsMarkers/Marker_Energy", "energy", Chalk, (p, icons) => p._meshsIcon = icons),
        Item<RecoveryWorldPoint>("RecoveryPointsMarkers/Marker_Repair", "durability", Chalk, (p, icons) => p._meshsIcon = icons),
        Item<GarageWorldPoint>("GaragePointsMarkers/Marker_Garage", "garage", Orange, (p, icons) => p._meshsIcon = icons),
        Item<GarageWorldPoint>("GaragePointsMarkers/Marker_Garage_Buy", "garage-buy", Chalk, (p, icons) => p._meshsIcon = icons),
    ];

    /// <summary>
    /// The wire function lets each entry fill _meshsIcon on its own type, as T is only known to be
    /// a Component here. A value of widened above 1 means that the whole marker will be scaled by
    /// that factor later.
    /// </summary>
    private static ContentItem Item<T>(string path, string icon, string face, Action<T, SceneObject[]> wire, float widened = 1) where T : Component, new() => new(Place + path, () =>
    {
        // Takes the part after the last slash: "GaragePointsMarkers/Marker_Garage" gives
        // "Marker_Garage".
        var marker = new SceneObject(path[(path.LastIndexOf('/') + 1)..]) { Layer = GameLayers.Points };
        var sized = new SceneObject("Signs", marker.Transform);
        // Cancels the later widening for the sign: at 8 it shrinks to 1/8 here and returns to its
        // normal size and height.
        sized.Transform.LocalScale = new Vector3(1 / widened);
        var sign = QuestMarkers.Sign(sized.Transform, icon, face);
        var ring = QuestMarkers.Ring(Rgba.Hex(face == Orange ? "#FF9340" : Blue));
        ring.Transform.SetParent(sized.Transform, false);
        // Unwidened, the ring gets radius 4. With 8 the factor is 4 * (8 / 4) = 8, which the 1/8
        // above brings to 1 and the widening back to 8. The height factor stays 1, so the wall
        // keeps its usual height.
        ring.Transform.LocalScale = new(Radius * (widened > 1 ? widened / Radius : 1), 1, Radius * (widened > 1 ? widened / Radius : 1));
        // The collider sits on the marker and not under the shrunken child, so it starts at radius
        // 1 when the marker is to be widened.
        marker.Add(new SphereCollider { Radius = widened > 1 ? 1 : Radius, IsTrigger = true });
        var point = new T();
        wire(point, [sign, ring]);
        marker.Add(point);
        return marker;
    }, Source, "pictures");
}
