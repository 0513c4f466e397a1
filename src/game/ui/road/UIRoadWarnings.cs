using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;

namespace Haulvane.Game.UI;

/// <summary>Says what a hit has cost, and what runs out, before the engine stops.</summary>
public sealed class UIRoadWarnings : Component
{
    /// <summary>A smaller loss is not worth a word.</summary>
    private const float FeltDamage = 1;

    private readonly (string Name, AbstractResource? Of, int Stage)[] watched = [("fuel", null, 0), ("energy", null, 0), ("durability", null, 0)];
    private float condition;

    protected override void OnFrame()
    {
        if (GameHooks.IsGarageActive()) return;
        Watch(0, PlayerResourceData.FuelResource);
        Watch(1, PlayerResourceData.EnergyResource);
        Watch(2, PlayerResourceData.DurabilityResource);
    }

    private void Watch(int i, AbstractResource? resource)
    {
        if (resource == null) return;
        var (name, known, last) = watched[i];
        var (value, stage) = (resource.Value.Value, StageOf(resource));
        watched[i] = (name, resource, stage);
        // What was low before the player set off is told on the gauges.
        if (known == resource && stage > last) UITextNotifyController.ShowMessage(Localization.GetText($"road.warning.{name}.{stage}"));
        else if (known == resource && i == 2 && value < condition - FeltDamage) UITextNotifyController.ShowMessageImmediate(Localization.Format("road.warning.hit", (int)MathF.Ceiling(value / resource.MaxValue * 100)));
        if (i == 2) condition = value;
    }

    /// <summary>0 is enough, 1 little, 2 nearly nothing. What is used up has a screen of its own.</summary>
    private static int StageOf(AbstractResource resource) =>
        resource.Value.Value <= resource.ResourceParams.CriticalEmptyValue ? 2 : resource.Value.Value <= resource.ResourceParams.DangerousEmptyValue ? 1 : 0;
}
