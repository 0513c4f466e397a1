/*
 * Shows one quest point and turns the contacts of its triggers into one arrival and one departure.
 * QuestWorldPoint calls Initialize, which builds the triggers, sets the size and decides what is
 * visible at first. Each QuestWorldPointTrigger passes its contacts to the visual it belongs to,
 * which counts them and tells the point about the first and the last.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Quests;

/// <summary>What a quest point looks like, and what notices the truck.</summary>
public sealed class QuestWorldPointVisual : Component
{
    private const float TriggerRadius = 4;

    /// <summary>Hidden while the truck stands here.</summary>
    public SceneObject[] _meshsIcon = [];

    /// <summary>As wide as the point.</summary>
    public SceneObject[] _scaledObjects = [];

    /// <summary>Portrait of who gives the quest.</summary>
    public SpriteRenderer? _npcIcon;

    [NotScene] private QuestWorldPoint _questWorldPoint = null!;

    /// <summary>How many of the triggers the truck touches.</summary>
    private int _triggerCount;
    private bool _onEnter;

    public bool HasTruck => _onEnter;

    public void Initialize(QuestWorldPoint questWorldPoint, MissionTriggerType triggerType)
    {
        _questWorldPoint = questWorldPoint;
        CreateTriggers(triggerType);
        SetScale(questWorldPoint.WayPoint.marker_radius);
        Object.SetActive(CurrentWindow.ActiveWindowType.Value is not (CurrentWindow.WindowType.DIALOG or CurrentWindow.WindowType.OTHER));
        // A look can be rebuilt while the truck already stands here; the meshes then start hidden,
        // before any trigger has noticed it.
        SetMeshEnable(QuestsData.WayPoint.Value != questWorldPoint.Id);
    }

    public void CreateTriggers(MissionTriggerType triggerType)
    {
        if (triggerType == MissionTriggerType.MARKER)
        {
            AddTrigger(new SphereCollider { Radius = TriggerRadius, IsTrigger = true });
            return;
        }
        // A place without an arrival zone gets no trigger here, so UpdateVisual asks for MARKER in
        // that case.
        foreach (var box in _questWorldPoint.WayPoint.GetArrivalZone()?.zone_coords ?? [])
        {
            var trigger = AddTrigger(new BoxCollider { IsTrigger = true });
            trigger.Pose = new Pose(box.Position(), box.Rotation());
            trigger.LocalScale = box.Scale();
        }
    }

    public void SetScale(float s)
    {
        if (Get<SphereCollider>() is { } own) own.Radius *= s;
        // Multiplies the present scale, so a second call adds up: radius 2 given twice widens by
        // 4. The height stays.
        foreach (var o in _scaledObjects) o.Transform.LocalScale *= new Vector3(s, 1, s);
    }

    public void SetMeshEnable(bool value) { foreach (var o in _meshsIcon) o.SetActive(value); }

    public void SetNPCIcon(QuestState? quest)
    {
        if (quest == null || _npcIcon == null) return;
        if (NpcTemplates.Instance.GetNPC(quest.GetQuestStarNpcId())?.GetQuestIcon() is { } portrait) _npcIcon.Sprite = portrait;
    }

    public void SetQuestState(QuestState? quest) => SetNPCIcon(quest);

    public void OnEnter()
    {
        _triggerCount++;
        if (_onEnter) return;
        _onEnter = true;
        _questWorldPoint.OnEnter();
    }

    public void OnExit()
    {
        // With two overlapping boxes the count goes 1, 2, 1, 0: the point hears of the arrival at
        // the first 1 and of the departure at 0.
        if (--_triggerCount > 0) return;
        _onEnter = false;
        _questWorldPoint.OnExit();
    }

    public void Clear()
    {
        (_onEnter, _triggerCount) = (false, 0);
        Objects.Destroy(Object);
    }

    private Transform AddTrigger(Collider collider)
    {
        var trigger = new SceneObject("Trigger", Transform) { Layer = Object.Layer };
        ((QuestWorldPointTrigger)trigger.Add(new QuestWorldPointTrigger())).Initialize(this);
        // The collider comes last, so that no contact can reach the trigger before it knows its
        // visual.
        trigger.Add(collider);
        return trigger.Transform;
    }
}

/// <summary>Passes on who touches it.</summary>
public sealed class QuestWorldPointTrigger : Component
{
    [NotScene] private QuestWorldPointVisual _pointVisual = null!;

    public void Initialize(QuestWorldPointVisual pointVisual) => _pointVisual = pointVisual;

    protected override void OnTriggerEnter(Collider other) => _pointVisual.OnEnter();

    protected override void OnTriggerExit(Collider other) => _pointVisual.OnExit();
}
