/*
 * Shows the store dialog for one product and quits whatever the answer.
 */
using Haulvane.Engine;

namespace Haulvane.Playthrough.Stages;

public static class PlatformStages
{
    [Stage("store")]
    private static void StoreQuestion() => StoreDialog.Show(new StoreProduct("hard_20", ProductKind.Consumable, 0.99m, "USD"), _ => Platform.Quit());
}
