using Haulvane.Engine;

namespace Haulvane.Content.Screens;

/// <summary>Where trucks, trailers, upgrades and looks are bought.</summary>
public static class ShopScreens
{
    public static SceneObject[] Make() => [];
}
