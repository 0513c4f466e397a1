/*
 * Turns events about deliveries into short messages on the screen. OnStart subscribes one handler
 * per event and OnDestroy takes the same ones away, so an event added to one needs its counterpart
 * in the other. Most handlers work from the event alone; Updated also compares with the quests
 * that were running at its last call, and ServerUpdated uses up a quest that is waiting in
 * QuestsData.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

/// <summary>Short news of deliveries: what was coupled and loaded, how long a new route is, and what is open now.</summary>
public sealed class UIMissionTextNotify : Component
{
    /// <summary>Under way at the last look.</summary>
    private readonly HashSet<int> running = [];

    protected override void OnStart()
    {
        Events.instance.AddListener<MissionsClientUpdate>(Updated);
        Events.instance.AddListener<PathToWorldPointCalculated>(PlaceMeasured);
        Events.instance.AddListener<PathToQuestCalculated>(QuestMeasured);
        Events.instance.AddListener<MissionStart>(Started);
        Events.instance.AddListener<MissionsServerUpdate>(ServerUpdated);
    }

    protected override void OnDestroy()
    {
        Events.instance.RemoveListener<MissionsClientUpdate>(Updated);
        Events.instance.RemoveListener<PathToWorldPointCalculated>(PlaceMeasured);
        Events.instance.RemoveListener<PathToQuestCalculated>(QuestMeasured);
        Events.instance.RemoveListener<MissionStart>(Started);
        Events.instance.RemoveListener<MissionsServerUpdate>(ServerUpdated);
    }

    private static void PlaceMeasured(PathToWorldPointCalculated e) => TellRoute(Localization.GetText(e.WorldPointTemplate.title), e.PathLength);

    /// <summary>
    /// Before the load is taken the route leads to the start, so that name is told; in every other
    /// status it is the finish.
    /// </summary>
    private static void QuestMeasured(PathToQuestCalculated e) => TellRoute(
        e.QuestState.Status is QuestStatusEnum.Visible or QuestStatusEnum.Available or QuestStatusEnum.Routing ? e.QuestState.GetStartPointLocalizationName() : e.QuestState.GetFinishPointLocalizationName(),
        e.PathLength);

    /// <summary>On the map only: on the road the line itself tells it.</summary>
    private static void TellRoute(string name, float length)
    {
        // A point without a name would leave a message with a gap, so it is passed over.
        if (CurrentWindow.ActiveWindowType.Value != CurrentWindow.WindowType.MAP || name.Length == 0) return;
        UITextNotifyController.ShowMessage(Localization.Join($"{Localization.Format("map.route", name)} ({SettingsData.GetDistanceString(length)})"));
    }

    private static void Started(MissionStart e)
    {
        // Told only for the first start, on the road, and with a trailer; cargo is merely added to
        // that sentence and never told alone.
        if (!e.IsFirst || WorldInfo.Status.Value != PlayerStatus.ROAD || !e.QuestState.HasTrailer()) return;
        var text = Localization.Format("mission.start.trailer", Localization.GetText(e.QuestState.TrailerTemplate!.title));
        if (e.QuestState.HasCargo()) text = Localization.Join($"{text} {Localization.Format("mission.start.cargo", Localization.GetText(e.QuestState.CargoTemplate!.title))}");
        UITextNotifyController.ShowMessage(text);
    }

    private void Updated(MissionsClientUpdate e)
    {
        // Has to look before the set is refilled. Quest 7 was Started last time and is Failed now:
        // it is still in the set, so the failure is told. The refill then drops it, so the next
        // update stays silent. Several failures at once give one message.
        if (running.Any(id => QuestsData.GetStatus(id) == QuestStatusEnum.Failed))
        {
            AudioSoundsController.Instance.PlayError();
            UITextNotifyController.ShowMessage(Localization.GetText("mission.failed"));
        }
        running.Clear();
        running.UnionWith(QuestsData.CurrentQuestsState.Where(q => q.Status == QuestStatusEnum.Started).Select(q => q.Template.id));
    }

    private static void ServerUpdated(MissionsServerUpdate e)
    {
        // Waits until no condition is current any more. Setting the quest to null afterwards makes
        // the message appear once and not at every server update.
        if (QuestsData.QuestWithNotValidCondition is not { } quest || QuestsData.CurrentCondition != null) return;
        UITextNotifyController.ShowMessage(Localization.Format("mission.unlocked", quest.GetFinishPointLocalizationName()));
        QuestsData.QuestWithNotValidCondition = null;
    }
}
