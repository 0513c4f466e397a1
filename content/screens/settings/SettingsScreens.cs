using Haulvane.Engine;

namespace Haulvane.Content.Screens;

/// <summary>Settings and the small windows of every day.</summary>
public static class SettingsScreens
{
    public static SceneObject[] Make()
    {
        var consent = ConsentScreen.Make(out var asked);
        return [SettingsScreen.Make(asked), consent, SmallPopups.Make()];
    }
}
