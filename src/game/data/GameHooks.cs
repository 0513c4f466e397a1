using Haulvane.Engine;

namespace Haulvane.Game.Data;

/// <summary>
/// What table records ask of the running game. Each subsystem fills in its answer when it starts;
/// without it (in tools and tests) the harmless one stands.
/// </summary>
public static class GameHooks
{
    static GameHooks() => Services.OnReset(static () => (UnmetConditions, IsGarageActive, UnlockedWorlds, RestoreResources) = (_ => [], () => false, () => [], () => { }));

    /// <summary>The conditions that do not hold for the player now.</summary>
    public static Func<QuestConditionsRoot[], IReadOnlyList<Conditions>> UnmetConditions { get; set; } = _ => [];

    public static Func<bool> IsGarageActive { get; set; } = () => false;

    public static Func<int[]> UnlockedWorlds { get; set; } = () => [];

    /// <summary>Fills fuel, energy and durability of the player's truck.</summary>
    public static Action RestoreResources { get; set; } = () => { };
}
