using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>Reads 30 tables anew after each login, one a frame, then puts prices right.</summary>
public static class TemplateReloader
{
    // Styling comes before trucks: it expands with the truck records from before.
    private static readonly Func<ITemplateHolder>[] holders =
    [
        () => BankTemplates.Instance, () => CargoTemplates.Instance, () => ConfigGameStartTemplates.Instance, () => CustomsPointsTemplates.Instance,
        () => ItemTemplates.Instance, () => LicenseTemplates.Instance, () => NpcTemplates.Instance, () => PatchTemplates.Instance,
        () => PlayerLevelTemplates.Instance, () => QuestTemplates.Instance, () => QuestTypeTemplates.Instance, () => RecoveryPointsTemplates.Instance,
        () => GaragePointsTemplates.Instance, () => LicensePointsTemplates.Instance, () => ResourceWindowTemplates.Instance, () => SceneTemplates.Instance,
        () => StylingCategoryTemplates.Instance, () => StylingTemplates.Instance, () => TrailersSkinTemplates.Instance, () => TrailerTemplates.Instance,
        () => TruckDetailTypeTemplates.Instance, () => TruckImprovementTemplates.Instance, () => TruckLevelTemplates.Instance, () => TruckTemplates.Instance,
        () => QuestPointTemplates.Instance, () => RecoveryPointsGoodTemplates.Instance, () => StatsTemplates.Instance, () => ConfigWorldPointTeleports.Instance,
        () => ConfigEnvironmentTemplates.Instance, () => ZoneTemplates.Instance,
    ];

    /// <summary>Reads what the login rests on: a player who is made out of broken tables would stay broken.</summary>
    /// <exception cref="TableException">Names the first one that can't be read.</exception>
    public static void Require()
    {
        _ = ConfigGameserver.Instance;
        _ = ConfigClientCommon.Instance;
        foreach (var holder in holders) holder();
    }

    public static async Task Reload()
    {
        Localization.instance.SetDelpoy(ModelManager.DeployPath);
        await Await.NextFrame();
        foreach (var holder in holders)
        {
            holder().Reload();
            await Await.NextFrame();
        }
        PurchasePricePolicy.ApplyTemplates();
        PremiumContentPolicy.ApplyTemplates();
    }
}
