/*
 * Builds pictures of goods out of the solids of StillLife. A table ties a content path to a
 * function that makes a fresh scene, and the entries become items that are painted when their
 * maker is called. Helpers that take a scene can be chained: the caller sets the place and the
 * helper adds its solids there.
 */
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What a driver carries along, and what stations sell.</summary>
internal static class SupplyPictures
{
    private const int Pixels = 320;

    /// <summary>
    /// Each call starts a new StillLife, since a scene keeps its faces. In nested calls the inner
    /// one runs first: in FullTank the can at z -0.7 is painted before the one at 0.35 and so
    /// stands behind it.
    /// </summary>
    internal static readonly Dictionary<string, Func<StillLife>> Things = new()
    {
        ["UI/InventoryIcons/FuelCan"] = () => Can(new StillLife(), "#E2642C"),
        ["UI/InventoryIcons/LargeCan"] = Barrel,
        ["UI/InventoryIcons/PackedLunch"] = () => Lunch(new StillLife()),
        ["UI/InventoryIcons/ThermosMeal"] = () => Flask(new StillLife()),
        ["UI/InventoryIcons/ToolKit"] = () => Tools(new StillLife()),
        ["UI/InventoryIcons/SpareParts"] = Parts,
        ["UI/RecoveryPoints/Goods/FullTank"] = () => Can(Can(new StillLife().At(-0.55f, 0, -0.7f), "#C8261E").At(0.35f, 0, 0.35f), "#E2642C"),
        ["UI/RecoveryPoints/Goods/FullMeal"] = () => Lunch(Flask(new StillLife().At(-0.8f, 0, -0.9f)).At(0.2f, 0, 0.5f)),
        ["UI/RecoveryPoints/Goods/FullRepair"] = () => Gear(Tools(new StillLife()).At(1.15f, 0.5f, 1.15f)),
    };

    public static IEnumerable<ContentItem> All => Things.Select(t => new ContentItem(t.Key, () => Sprite.From(t.Value().Paint(t.Key[(t.Key.LastIndexOf('/') + 1)..], Pixels, Pixels)), "pictures"));

    /// <summary>
    /// The front lies at 0.31, half the depth of 0.62, so the marks sit just before it at 0.32.
    /// </summary>
    private static StillLife Can(StillLife s, string color) => s
        .Plate(color, 0.62f, (-0.8f, 0), (0.8f, 0), (0.8f, 1.75f), (0.45f, 2.15f), (-0.8f, 2.15f))
        .Mark("#F2A277", 0.32f, (-0.6f, 0.3f), (-0.44f, 0.24f), (0.6f, 1.62f), (0.44f, 1.7f)).Mark("#F2A277", 0.32f, (0.44f, 0.24f), (0.6f, 0.3f), (-0.44f, 1.7f), (-0.6f, 1.62f))
        .Box(color, 0.14f, 0.34f, 0.3f, -0.62f, 2.15f).Box(color, 0.14f, 0.34f, 0.3f, 0.12f, 2.15f).Box(color, 0.9f, 0.16f, 0.32f, -0.25f, 2.42f)
        .Drum("#2B2522", 0.2f, 0.34f, 0.62f, 1.92f);

    private static StillLife Barrel()
    {
        var s = new StillLife();
        // A drum of 0.78 and a band of 0.08 make one step of 0.86. Going upwards lets each ring
        // cover the lid below, and the cap then stands at 3 * 0.86 = 2.58.
        for (var i = 0; i < 3; i++) s.Drum("#3C7DA6", 0.95f, 0.78f, y: i * 0.86f).Drum("#5B9CC4", 1.02f, 0.08f, y: i * 0.86f + 0.78f);
        return s.Drum("#E8DCC6", 0.2f, 0.1f, -0.35f, 2.58f, 0.2f);
    }

    /// <summary>
    /// The layers rest on each other: 0.8 + 0.16 = 0.96, then 1.06, 1.14 and 1.38. A change to one
    /// height means moving the y of what lies above.
    /// </summary>
    private static StillLife Lunch(StillLife s) => s
        .Box("#3C7DA6", 2, 0.75f, 1.25f).Box("#5B9CC4", 2.06f, 0.1f, 1.31f, y: 0.7f).Box("#F3EADB", 0.4f, 0.3f, 0.08f, y: 0.5f, z: 0.66f)
        .Box("#D9A95C", 1.4f, 0.16f, 0.9f, y: 0.8f).Box("#6FA84E", 1.5f, 0.1f, 1, y: 0.96f).Box("#D6483A", 1.3f, 0.08f, 0.88f, y: 1.06f).Box("#E9C27E", 1.42f, 0.24f, 0.92f, y: 1.14f)
        .Drum("#C8261E", 0.28f, 0.34f, 0.35f, 1.38f, 0.05f, top: 0.8f).Box("#5A341C", 0.05f, 0.16f, 0.05f, 0.35f, 1.72f, 0.05f);

    private static StillLife Flask(StillLife s) => s
        .Drum("#4E8F5E", 0.5f, 1.9f).Drum("#A9B0B3", 0.53f, 0.1f, y: 1.9f).Drum("#E8DCC6", 0.46f, 0.5f, y: 2).Drum("#CBBEA6", 0.34f, 0.1f, y: 2.5f)
        .Drum("#E8DCC6", 0.3f, 0.55f, 0.95f, 0, 0.55f, top: 1.2f).Drum("#5A341C", 0.32f, 0.02f, 0.95f, 0.55f, 0.55f);

    private static StillLife Tools(StillLife s) => s
        .Box("#C8261E", 2.5f, 1, 1.2f).Box("#E04A35", 2.6f, 0.34f, 1.3f, y: 1).Box("#2B2522", 0.14f, 0.4f, 0.2f, -0.6f, 1.34f).Box("#2B2522", 0.14f, 0.4f, 0.2f, 0.6f, 1.34f).Box("#2B2522", 1.5f, 0.16f, 0.24f, 0, 1.7f)
        .Box("#E8DCC6", 0.26f, 0.42f, 0.1f, -0.75f, 0.78f, 0.64f).Box("#E8DCC6", 0.26f, 0.42f, 0.1f, 0.75f, 0.78f, 0.64f);

    private static StillLife Parts()
    {
        // The gear reaches down to 1.5 - 0.95 = 0.55. The box, added later and 0.95 high, hides
        // its lower part; it needs At(0, 0, 0) to get back to the ground.
        var s = Gear(new StillLife().At(0, 1.5f, -0.2f));
        return s.At(0, 0, 0).Box("#B98C54", 2.4f, 0.95f, 1.5f).Box("#8F6A3C", 2.46f, 0.12f, 1.56f, y: 0.18f).Box("#8F6A3C", 2.46f, 0.12f, 1.56f, y: 0.62f);
    }

    private static StillLife Gear(StillLife s)
    {
        const int teeth = 9;
        // Four points a tooth, ten degrees apart: those at 5 and 15 degrees reach 0.95, those at
        // 25 and 35 reach 0.72. They run anticlockwise, as Plate needs.
        var rim = Enumerable.Range(0, teeth * 4).Select(i => (Angle: (i + 0.5f) * MathF.Tau / (teeth * 4), Reach: i % 4 < 2 ? 0.95f : 0.72f)).Select(p => (MathF.Cos(p.Angle) * p.Reach, MathF.Sin(p.Angle) * p.Reach)).ToArray();
        (float, float)[] Ring(float radius) => [.. Enumerable.Range(0, 20).Select(i => (MathF.Cos(i * MathF.Tau / 20) * radius, MathF.Sin(i * MathF.Tau / 20) * radius))];
        return s.Plate("#9AA3A7", 0.34f, rim).Mark("#C7CED1", 0.18f, Ring(0.5f)).Mark("#3A3F42", 0.19f, Ring(0.24f));
    }
}
