using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

/// <summary>Levels, gifts, supplies, the bank and what else makes a player come back.</summary>
public static class ProgressScreens
{
    public static SceneObject[] Make() =>
    [
        SuppliesScreen.Make(), BankScreen.Make(), LicencesScreen.Make(), EvacuatorScreen.Make(), GiftsScreen.Make(), .. BonusScreen.Make(), NewsScreen.Make(), .. SocialScreen.Make(),
    ];

    /// <summary>Screens with a scene of their own, and those that outlive every scene.</summary>
    public static IEnumerable<ContentItem> Scenes =>
    [
        new("Scenes/" + LevelUpScreen.Scene, LevelUpScreen.Make, "screens") { Kind = ContentKind.Scene },
        new("Scenes/" + ProfileScreen.Scene, ProfileScreen.Make, "screens") { Kind = ContentKind.Scene },
        new("Prefabs/DLCController", DownloadPrompt.Make, "screens") { IsResource = true },
    ];

    /// <summary>The player's level in the top bar.</summary>
    public static Piece LevelBadge(Game.UI.Place place)
    {
        var button = new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White };
        return new LevelPlate(1, 0)
        {
            Name = "LevelBadge", Place = place, Parts = [button],
            Logic = badge =>
            {
                var level = new UIProfile { _textPlayerLevel = badge.Get<UiLabel>("Level"), _imgLevelProgress = badge.Get<UiImage>("Fill") };
                button.Wired.To(level.Click);
                return [level];
            },
        };
    }
}
