using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>Whoever has never taken a delivery gets the first one where he stands: its giver speaks, and the way is shown. Farther off he is led to it.</summary>
public sealed class FirstDelivery : Component
{
    private const float Near = 40;

    public QuestManager? _questManager;
    public QuestPointsManager? _pointsManager;

    [Inject, NotScene] public QuestNavigation _questNavigation = null!;
    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;

    private static bool IsAwaited => QuestsData.CompleteQuestsCount == 0 && QuestsData.CurrentQuestsState.Count > 0 &&
        WorldInfo.Status.Value == PlayerStatus.ROAD && !GameHooks.IsGarageActive() &&
        CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.ROAD && !CanvasLoading.IsVisible;

    protected override void OnStart()
    {
        if (QuestsData.CompleteQuestsCount == 0) Observable.EveryValueChanged(this, static _ => IsAwaited).Where(static isAwaited => isAwaited).Subscribe(_ => Begin()).AddTo(this);
    }

    private void Begin()
    {
        var open = QuestsData.CurrentQuestsState.FindAll(q => q.Status == QuestStatusEnum.Available && q.GetStartPoint()?.patch_id == (int)WorldInfo.CurrentPatch);
        if ((open.Find(q => q.Template.is_storyline) ?? open.FirstOrDefault()) is not { } quest) return;
        var start = quest.GetStartPoint()!;
        if (Vector3.Distance(_vehicleChanger.CurrentPosition(), start.PointPosition()) > Near || _pointsManager!.GetWorldPoint(start.id) is not { } point)
        {
            if (QuestsData.CurrentTrackingQuest == null && QuestNavigation.TargetHere == null) _questNavigation.SetTrackingQuest(quest);
            return;
        }
        // As if he had driven there; where it ends is chosen at its start.
        QuestEvent.StartPointEnter(point, point.QuestState);
        _questManager!.UpdateQuests();
        QuestManager.Take(quest);
    }
}
