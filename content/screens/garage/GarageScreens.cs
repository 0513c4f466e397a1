using Haulvane.Engine;

namespace Haulvane.Content.Screens;

/// <summary>The top bar, the garage's home screen and the choice of a world.</summary>
public static class GarageScreens
{
    public static SceneObject[] Make() => [TopBar.Make(), HomeScreen.Make(), TravelScreen.Make()];
}
