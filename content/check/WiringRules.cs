using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>A component finds everything that a scene, a model or a screen should have wired to it.</summary>
internal static class WiringRules
{
    /// <summary>Fields that may well be empty, as "Class.field".</summary>
    private static readonly HashSet<string> optional =
    [
        // Filled while the game runs.
        "UIMiniMapQuestMarker.SpriteRenderers", "TruckBotTrailerSelect._TrafficCarAI", "UIBlackout._obscureMessage", "InteriorObjects._disableObjects",
        // Only some have them: arrows of a light, neighbours of a junction's arm, the middle axle of a coach, what a trailer lacks and a truck has.
        "TrafficLight._leftGreenLight", "TrafficLight._rightGreenLight", "SimpleCarPhysics._aditionalBrakeWheels", "ExteriorController.cabineController", "VehicleController.SalonPoint",
        "VehicleQualityController._salonLoader", "StylingObjects._stripes", "TunnelsLightSwitcherRenderers.AutobotsRenderers", "TunnelsLightSwitcherRenderers.parentObjects",
        "TrafficLight._oppositeLight", "TrafficLight.ExitTrigger", "CrossroadSignContainer._leftSideSign", "CrossroadSignContainer._forwardtSideSign", "CrossroadSignContainer._rightSideSign",
        "CrossroadSignContainer._stoplineCollider", "CrossroadSignContainer._crossroadEnterCollider", "CrossroadSignContainer._exitTriggers",
        "QuestWorldPointVisual._npcIcon", "QuestWorldPointVisual._meshsIcon", "QuestWorldPointVisual._scaledObjects", "ButtonLook.Legends", "LocalizationStaticText.key",
        // Our light and shadows do without: beams are lamps of the engine, cabs keep their looks in tunnels.
        "CabineController.DisableObjects", "CabineController.dnttd", "CabineController.Projectors", "VehicleQualityController.ShadowContainer",
        // No cabin is darkened yet.
        "VehicleSalon.FTUEBlackOut", "VehicleSalon.ShineMaterials",
        // The look of a button changes its own plates, a cell is one picture, and sound comes from where its component stands.
        "UIButtonCurrency._additionalGraphics", "UIButtonCurrency._defaultSprite", "UIButtonCurrency._disableSprite", "UIButtonCurrency._pressedSprite", "UIButtonCurrency._fitter",
        "UIFillableCell.Filler", "AudioTruckSound._truckSoundObject",
        // The plates of balances are wide enough for every amount.
        "UICurrency._hardContentSizeFitter", "UICurrency._softContentSizeFitter",
        // Tabs may show anything, not pages alone.
        "Choice.Pages",
        // A banner has no keys of its own, our offers say all with their names, and the best gift has no second card.
        "UIOfferSlot._adsButton", "UIOfferSlot._inappButton", "UIOfferSlot._textInapp", "UIOfferSlot._currencyButton", "UIOfferSlot._textDescription", "UIOfferPopup._textDescription",
        "UIDailyGiftsSpecialReward._lit",
        // A banner's small signs have no numbers.
        "UIOfferContent._amount",
        // Empty unless somebody tries out a new car.
        "SimpleSpawner.TestModels",
        // A key that fades with its window leaves its opacity to that.
        "ButtonLook.Group",
        // The small map's roads are painted, without pictures.
        "UIMapRoadController.RoadMaterials",
        // Levels are for trailers that one has.
        "UIAdminTrailersUpgrade._btnAdd",
        // Only a pedal can be kept down.
        "HoldWires.Latch",
        // Nothing on our screens stands where a drawn wheel would be.
        "MobileInputManager._ControllerInputTypeVisual",
    ];

    private static readonly ConcurrentDictionary<Type, FieldInfo[]> wired = [];

    public static IEnumerable<(SceneObject Object, string Problem)> Check(SceneObject root) =>
        from component in root.AllInChildren<Component>(true)
        from field in wired.GetOrAdd(component.GetType(), FieldsOf)
        where IsEmpty(field.GetValue(component))
        select (component.Object, $"{component.GetType().Name}.{NameOf(field)} is not set");

    private static FieldInfo[] FieldsOf(Type type)
    {
        var fields = new List<FieldInfo>();
        for (var t = type; t!.Assembly != typeof(Component).Assembly; t = t.BaseType)
            fields.AddRange(t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).Where(IsWired));
        return [.. fields.Where(field => !optional.Contains($"{type.Name}.{NameOf(field)}"))];
    }

    /// <summary>What is saved with content and leads to something else.</summary>
    private static bool IsWired(FieldInfo field)
    {
        if (field.FieldType.IsValueType || field.IsDefined(typeof(NotSceneAttribute)) || field.IsDefined(typeof(InjectAttribute))) return false;
        return field.IsPublic || field.IsDefined(typeof(SceneAttribute))
            || field.DeclaringType!.GetProperty(NameOf(field)) is { GetMethod.IsPublic: true, SetMethod.IsPublic: true } && field.Name[0] == '<';
    }

    private static string NameOf(FieldInfo field) => field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

    private static bool IsEmpty(object? value) => value switch
    {
        null or "" => true,
        Array { Rank: 1 } list when list.GetType().GetElementType()!.IsValueType => list.Length == 0,
        ICollection list => list.Count == 0 || list is IList and not IDictionary && list.Cast<object?>().Contains(null),
        _ => false,
    };
}
