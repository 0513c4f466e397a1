using System.Runtime.CompilerServices;

namespace Haulvane.Engine;

/// <summary>Content answers to several types: a picture is a texture and a sprite, a template is also any of its components.</summary>
internal static class AssetViews
{
    private static readonly ConditionalWeakTable<Texture, Sprite> sprites = [];

    public static object? As(object? content, Type type)
    {
        if (content == null || type.IsInstanceOfType(content)) return content;
        if (type == typeof(Sprite) && content is Texture picture) return sprites.GetValue(picture, Sprite.From);
        if (type == typeof(Texture) && content is Sprite sprite) return sprite.Texture;
        return content is SceneObject o ? o.ComponentList.Find(type.IsInstanceOfType) : null;
    }
}
