using Haulvane.Engine;

namespace Haulvane.Content.Screens;

/// <summary>The panel of the staff.</summary>
public static class AdminScreens
{
    public static SceneObject[] Make() => [];
}
