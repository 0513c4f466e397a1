/*
 * Gives the price buttons a sprite and two tints, at rest and pressed, for a currency type. A type
 * without an entry of its own has no sprite and comes out white, or nearly white when pressed, so
 * callers must reckon with null for the icon.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.UI;

/// <summary>What each currency looks like.</summary>
public static class CurrencyIcon
{
    private static readonly Rgba plain = Rgba.White, plainPressed = new(0.97f, 0.97f, 0.97f);

    public static Sprite? CurrencySprite(CurrencyType type) => type switch
    {
        CurrencyType.Soft => Icons.Load("UI/currency_soft_new"),
        CurrencyType.Hard => Icons.Load("UI/currency_hard_new"),
        CurrencyType.Fuel => Icons.Load("UI/currency_fuel_new"),
        CurrencyType.Ads => Icons.Load("UI/currency_ads"),
        _ => null,
    };

    /// <summary>
    /// Adverts have a sprite but no tint, so they take the plain one.
    /// </summary>
    public static Rgba CurrencyColor(CurrencyType type) => type switch
    {
        CurrencyType.Soft => new(0.109804f, 0.741176f, 0.349020f),
        CurrencyType.Hard => new(0.956862f, 0.8f, 0.1f),
        CurrencyType.Fuel => new(0.93f, 0.56f, 0),
        _ => plain,
    };

    public static Rgba CurrencyPressedColor(CurrencyType type) => type switch
    {
        CurrencyType.Soft => new(0.3f, 0.976f, 0.7f),
        CurrencyType.Hard => new(1, 0.86f, 0.29f),
        CurrencyType.Fuel => new(0.93f, 0.56f, 0),
        _ => plainPressed,
    };
}
