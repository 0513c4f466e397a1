using Haulvane.Engine;
using Haulvane.Game.Garage;

namespace Haulvane.Content.Screens;

/// <summary>Where trucks, trailers, upgrades and looks are bought.</summary>
public static class ShopScreens
{
    public static SceneObject[] Make()
    {
        var pages = new SceneObject("Garage pages");
        pages.Add(new GaragePages());
        return [TrucksAndTrailers.Make(), Improvements.Make(), pages];
    }
}
