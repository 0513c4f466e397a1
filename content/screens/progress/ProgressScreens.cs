using Haulvane.Engine;

namespace Haulvane.Content.Screens;

/// <summary>Levels, gifts, supplies, the bank and what else makes a player come back.</summary>
public static class ProgressScreens
{
    public static SceneObject[] Make() => [];
}
