/*
 * Holds the signs of the small map and decides which of their sprites are seen and in what order
 * they are stacked. The map hands one counter from sign to sign through UpdateSpriteOrder. A quest
 * sign rebuilds its renderer list whenever it gets a point, so only its visible parts take
 * numbers; a garage sign remembers what it was made for, so that a change can be noticed.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Game.Map;

/// <summary>A place on the small map.</summary>
public class UIMiniMapMarker : Component
{
    /// <summary>From below to above.</summary>
    public List<SpriteRenderer> SpriteRenderers = [];

    /// <summary>
    /// Leaves order at the next free number: two renderers starting at 5 take 5 and 6, and the
    /// caller goes on with 7.
    /// </summary>
    public virtual void UpdateSpriteOrder(ref int order) { foreach (var renderer in SpriteRenderers) renderer.SortingOrder = order++; }
}

/// <summary>A garage, owned or for sale.</summary>
public sealed class UIMiniMapGarageMarker : UIMiniMapMarker
{
    [field: NotScene] public GaragePointTemplate? Template { get; private set; }
    [field: NotScene] public GarageType Type { get; private set; }

    public void Initialize(GaragePointTemplate template, GarageType type) => (Template, Type) = (template, type);
}

/// <summary>Where a delivery starts or ends: whoever has a story to tell is shown himself.</summary>
public sealed class UIMiniMapQuestMarker : UIMiniMapMarker
{
    private const float Faded = 0.5f;

    public SpriteRenderer? _simpleMarker, _questMarker, _iconCharacter, _lockedIcon;
    public Sprite? _storyPlateSprite, _storyLockedPlateSprite, _otherPlateSprite, _otherLockedPlateSprite;

    [NotScene] public Vector3 MapCoords;
    [field: NotScene] public QuestWorldPoint? QuestWorldPoint { get; private set; }

    public void Show() => Object.SetActive(true);
    public void Hide() => Object.SetActive(false);
    public void Clear() => Hide();

    public void SetQuestPoint(QuestWorldPoint point)
    {
        Show();
        // Must be stored before Look, which reads the quest from it; the map also finds the sign
        // again by this point's id.
        QuestWorldPoint = point;
        // Set only adds, so without this a reused sign would list its renderers twice.
        SpriteRenderers.Clear();
        switch (point.VisualParam.VisualType)
        {
            case PointVisualType.Marker_End: Look(null, true, false, false); break;
            // The sign's object stays active, but all four parts are switched off.
            case PointVisualType.Marker_Start_Disable or PointVisualType.Marker_Disable: Look(null, false, false, false); break;
            case PointVisualType.Marker_Start_Story: Look(_storyPlateSprite, false, true, false); break;
            case PointVisualType.Marker_Start_Story_Locked: Look(_storyLockedPlateSprite, false, true, true); break;
            case PointVisualType.Marker_Start: Look(_otherPlateSprite, false, false, false); break;
            case PointVisualType.Marker_Start_Locked: Look(_otherLockedPlateSprite, false, false, true); break;
        }
    }

    private void Look(Sprite? plate, bool isSimple, bool hasCharacter, bool isLocked)
    {
        // The order of these calls is the stacking order, from the plain marker at the bottom to
        // the lock on top.
        Set(_simpleMarker, isSimple);
        Set(_questMarker, plate != null);
        Set(_iconCharacter, hasCharacter);
        Set(_lockedIcon, isLocked);
        if (plate != null) _questMarker!.Sprite = plate;
        if (!hasCharacter || QuestWorldPoint!.VisualParam.Quest is not { } quest) return;
        _iconCharacter!.Sprite = QuestTemplate.GetNPCMapIcon(quest.GetQuestStarNpcId());
        // Set in both cases, because a sign is reused: once unlocked, a faded character must
        // return to 1.
        _iconCharacter.SetFade(isLocked ? Faded : 1);
    }

    private void Set(SpriteRenderer? renderer, bool isSeen)
    {
        // A template may lack a part; it is then left out.
        if (renderer == null) return;
        renderer.Object.SetActive(isSeen);
        if (isSeen) SpriteRenderers.Add(renderer);
    }
}

/// <summary>A station whose sign says what it restores.</summary>
public sealed class UIMiniMapRecoveryPoint : Component
{
    public SpriteRenderer? SpriteRenderer;
    public Sprite? FuelSprite, EnergySprite, DurabilitySprite;

    /// <summary>
    /// A resource other than 1 to 3 keeps the sprite that is already there.
    /// </summary>
    public void Init(RecoveryPointTemplate row) => SpriteRenderer!.Sprite = row.resource_id switch { 1 => FuelSprite, 2 => EnergySprite, 3 => DurabilitySprite, _ => SpriteRenderer.Sprite };
}
