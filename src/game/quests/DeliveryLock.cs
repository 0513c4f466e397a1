using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Quests;

/// <summary>What keeps the player from a delivery, one thing after the other.</summary>
public static class DeliveryLock
{
    /// <summary>First what money can't buy today: nobody should pay for a licence whose trailer is sold only levels later.</summary>
    public static Conditions? First(QuestState quest) => ConditionChecker.Check(quest.Template.quest_availability_conditions).MinBy(missing => Profile.Level.Value >= LevelFor(missing));

    public static string Words(Conditions? missing) => missing switch
    {
        QuestConditionLicense license => Localization.Format("mission.condition.license", Localization.GetText(LicenseTemplates.Instance.GetLicense(license.license_id)?.title)).Replace("\\n", "\n", StringComparison.Ordinal),
        QuestConditionsTruckTrailer { trailer_level: 1 } trailer => Localization.Format("mission.condition.trailer", Title(trailer)),
        QuestConditionsTruckTrailer trailer => Localization.Format("mission.condition.trailer_level", Title(trailer), trailer.trailer_level),
        QuestConditionsTruckLevelAnyTruck truck => Localization.Format("mission.condition.truck", truck.min_level),
        QuestConditionsTruckLevelActiveTruck truck => Localization.Format("mission.condition.truck", truck.min_level),
        _ => Localization.GetText("mission.map_window.visible_only"),
    };

    /// <summary>A truck's rank can be had at any level: upgrades raise it.</summary>
    private static int LevelFor(Conditions missing) => missing switch
    {
        QuestConditionLicense license => LicenseTemplates.Instance.GetLicense(license.license_id)?.player_level_required ?? 0,
        QuestConditionsTruckTrailer trailer => TrailerTemplates.Instance.GetTrailer(trailer.trailer_id)?.GetUnlockConditionsMinLevel(trailer.trailer_level) ?? 0,
        _ => 0,
    };

    private static string Title(QuestConditionsTruckTrailer trailer) => Localization.GetText(TrailerTemplates.Instance.GetTrailer(trailer.trailer_id)?.title);
}
