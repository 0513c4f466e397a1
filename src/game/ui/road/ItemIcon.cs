/*
 * Turns a resource number or type into its picture through one switch.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.UI;

/// <summary>The signs of the three resources.</summary>
public static class ItemIcon
{
    public enum ItemType { Fuel = 1, Energy = 2, Durability = 3 }

    /// <summary>
    /// The cast checks nothing: an id of 7 becomes an unnamed ItemType and ends in the null arm.
    /// </summary>
    public static Sprite? ItemSprite(int id) => ItemSprite((ItemType)id);

    public static Sprite? ItemSprite(ItemType type) => type switch
    {
        ItemType.Fuel => Icons.Load("UI/ResourceIcons/fuel_icon"),
        ItemType.Energy => Icons.Load("UI/ResourceIcons/energy_icon"),
        ItemType.Durability => Icons.Load("UI/ResourceIcons/durability_icon_new"),
        _ => null,
    };
}
