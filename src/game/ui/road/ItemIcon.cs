using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>The signs of the three resources.</summary>
public static class ItemIcon
{
    public enum ItemType { Fuel = 1, Energy = 2, Durability = 3 }

    public static Sprite? ItemSprite(int id) => ItemSprite((ItemType)id);

    public static Sprite? ItemSprite(ItemType type) => type switch
    {
        ItemType.Fuel => Load("fuel_icon"), ItemType.Energy => Load("energy_icon"), ItemType.Durability => Load("durability_icon_new"), _ => null,
    };

    private static Sprite? Load(string name) => AssetBundleObjectLoader.LoadAsset<Sprite>("UI/ResourceIcons/" + name)?.GetObject<Sprite>();
}
