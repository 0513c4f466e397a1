using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

/// <summary>The top bar, the garage's home screen with the offers beside it, and the choice of a world.</summary>
public static class GarageScreens
{
    public static SceneObject[] Make()
    {
        var offers = OffersScreen.Make();
        return [TopBar.Make(), HomeScreen.Make(offers.GetInChildren<UIPanelMove>(true)), TravelScreen.Make(), offers];
    }
}
