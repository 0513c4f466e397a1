using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>
/// What is seen while a world loads: a truck on one of its roads, in evening light. Photographed in the running game, so they lie here as files;
/// tests/playthrough takes them anew.
/// </summary>
internal static class LoadingPictures
{
    private static string Folder => Path.Combine(ContentFolder.Path, "pictures", "loading");

    public static IEnumerable<ContentItem> All =>
        from file in Directory.EnumerateFiles(Folder).Order(StringComparer.Ordinal)
        let name = Path.GetFileNameWithoutExtension(file)
        select new ContentItem("UI/Loading/" + name, () => Sprite.From(Texture.FromPng(name, Png(file))), "pictures") { IsResource = true };

    private static byte[] Png(string file)
    {
        using var picture = SKBitmap.Decode(file);
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
