using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

/// <summary>Levels, gifts, supplies, the bank and what else makes a player come back.</summary>
public static class ProgressScreens
{
    public static SceneObject[] Make() => [SuppliesScreen.Make(), BankScreen.Make(), EvacuatorScreen.Make()];

    /// <summary>The player's level in the top bar.</summary>
    public static Piece LevelBadge(Game.UI.Place place) => new LevelPlate(1, 0) { Name = "LevelBadge", Place = place };
}
