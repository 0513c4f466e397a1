using Haulvane.Engine;

namespace Haulvane.Content.Screens;

/// <summary>Settings and the small windows of every day.</summary>
public static class SettingsScreens
{
    public static SceneObject[] Make() => [];
}
