using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

public enum PointType { START = 0, END = 1 }

/// <summary>The looks of a point; each is the name of its model.</summary>
public enum PointVisualType { Marker_End = 0, Marker_Start_Disable = 1, Marker_Disable = 2, Marker_Start_Story = 3, Marker_Start = 4, Marker_Start_Story_Locked = 5, Marker_Start_Locked = 6 }

/// <summary>A look, and the quest whose giver is shown on it.</summary>
public readonly record struct PointVisualTypeParam(QuestState? Quest, PointVisualType VisualType);

/// <summary>A place in the world where quests start or end now. It stays when they are gone, for the next ones.</summary>
public sealed class QuestWorldPoint : Component
{
    private const string Models = "Prefabs/WorldPoints/Quest/", Zone = "Marker_ZONE";

    private readonly List<QuestState> _questsState = [];
    [NotScene] private QuestWorldPointVisual? _visual;

    [NotScene] internal QuestPointsManager? manager;

    /// <summary>Quests start or end here now.</summary>
    [field: NotScene] public bool IsInitialize { get; private set; }
    [field: NotScene] public PointVisualTypeParam VisualParam { get; private set; }
    [field: NotScene] public PointType PointType { get; private set; }
    [field: NotScene] public QuestType QuestType { get; private set; }
    [field: NotScene] public QuestPointTemplate WayPoint { get; private set; } = new();
    public List<QuestState> QuestState => _questsState;

    /// <summary>It looks for the truck, and the truck is not there.</summary>
    public bool IsLeft => _visual.Exists() && _visual is { Object.Active: true, HasTruck: false };
    public new int Id => WayPoint.id;

    /// <summary>Does nothing as long as it is in use.</summary>
    public void Initialize(QuestPointTemplate wayPoint, PointType pointType, QuestType questType)
    {
        if (IsInitialize) return;
        IsInitialize = true;
        Object.SetActive(true);
        ClearQuestState();
        (WayPoint, PointType, QuestType) = (wayPoint, pointType, questType);
    }

    public void SetPointType(PointType pointType) => PointType = pointType;
    public void SetQuestType(QuestType questType) => QuestType = questType;
    public void AddQuestState(QuestState questState) => _questsState.Add(questState);

    public void ClearQuestState()
    {
        _questsState.Clear();
        ClearVisual();
    }

    public void Clear()
    {
        IsInitialize = false;
        Object.SetActive(false);
        ClearQuestState();
    }

    public void UpdateVisual()
    {
        ClearVisual();
        if (!IsInitialize) return;
        VisualParam = GetPointVisualType();
        if (VisualParam.VisualType == PointVisualType.Marker_Disable) return;
        var config = ConfigClientCommon.Instance;
        var trigger = PointType == PointType.START ? config.MissionStartTriggerType : config.MissionEndTriggerType;
        if (WayPoint.GetArrivalZone() == null) trigger = MissionTriggerType.MARKER;
        var name = trigger == MissionTriggerType.ZONE ? Zone : VisualParam.VisualType.ToString();
        manager?.Keep(Models + name);
        if (AssetBundleObjectLoader.CloneAsset(Models + name, Transform) is not { } made) return;
        (made.Transform.LocalPosition, made.Transform.LocalRotation) = (default, System.Numerics.Quaternion.Identity);
        _visual = made.Get<QuestWorldPointVisual>();
        _visual?.Initialize(this, trigger);
        _visual?.SetNPCIcon(VisualParam.Quest);
    }

    /// <summary>While a quest is under way, its own start shows nothing and the others are grey. Story comes before all, open before locked.</summary>
    public PointVisualTypeParam GetPointVisualType()
    {
        if (PointType == PointType.END) return new(null, PointVisualType.Marker_End);
        if (QuestsData.CurrentQuestsState.Find(q => q.Status is QuestStatusEnum.Started or QuestStatusEnum.Completed) is { } running)
            return new(null, running.GetStartPoint()?.id == Id ? PointVisualType.Marker_Disable : PointVisualType.Marker_Start_Disable);
        foreach (var (status, isStory, look) in order)
            if (_questsState.Find(q => q.Status == status && (!isStory || q.Template.is_storyline)) is { } quest) return new(quest, look);
        return new(null, PointVisualType.Marker_Start_Locked);
    }

    /// <summary>The truck is here.</summary>
    public void OnEnter()
    {
        _visual?.SetMeshEnable(false);
        WorldEvents.WorldPointTriggerEnter(WayPoint);
        if (PointType == PointType.END) QuestEvent.FinishPointEnter(this, [.. _questsState]); else QuestEvent.StartPointEnter(this, [.. _questsState]);
    }

    public void OnExit()
    {
        _visual?.SetMeshEnable(true);
        if (PointType == PointType.END) QuestEvent.FinishPointExit(null); else QuestEvent.StartPointExit(null);
    }

    /// <summary>As the journal lists them: story first, open before locked, the best paid of each kind on top.</summary>
    public List<QuestState> GetSortedQuestStates()
    {
        IEnumerable<QuestState> Group(QuestStatusEnum status, bool isStory) =>
            _questsState.Where(q => q.Status == status && q.Template.is_storyline == isStory).Order(Comparer<QuestState>.Create(RewardCompare));
        return
        [
            .. Group(QuestStatusEnum.Available, true), .. Group(QuestStatusEnum.Available, false),
            .. Group(QuestStatusEnum.Visible, true), .. Group(QuestStatusEnum.Visible, false),
        ];
    }

    /// <summary>The better paid first: by gold, then by money, then by experience.</summary>
    public static int RewardCompare(QuestState x, QuestState y)
    {
        var (a, b) = (Worth(x), Worth(y));
        return Math.Sign(b.CompareTo(a));
    }

    private static readonly (QuestStatusEnum Status, bool IsStory, PointVisualType Look)[] order =
    [
        (QuestStatusEnum.Available, true, PointVisualType.Marker_Start_Story), (QuestStatusEnum.Available, false, PointVisualType.Marker_Start),
        (QuestStatusEnum.Visible, true, PointVisualType.Marker_Start_Story_Locked), (QuestStatusEnum.Visible, false, PointVisualType.Marker_Start_Locked),
    ];

    private static (int, int, int) Worth(QuestState quest)
    {
        var rewards = quest.GetQuestRewards();
        return (Quests.QuestState.GetItemRewardHard(rewards)?.item_hard?.amount ?? -1, Quests.QuestState.GetItemRewardSoft(rewards)?.item_soft?.amount ?? -1,
            Quests.QuestState.GetItemRewardExp(rewards)?.item_player_experience?.experience_amount ?? -1);
    }

    private void ClearVisual()
    {
        if (_visual.Exists()) _visual.Clear();
        _visual = null;
    }
}
