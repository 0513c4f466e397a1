/*
 * Lists the publisher's resources as items, each with a path and a function that makes its value
 * when called. Depending on the entry the value is a shader, a sprite, the text of a page file or
 * a PNG as Base64 text, so whoever loads a path must know which type it gives.
 */
namespace Haulvane.Content;

/// <summary>What the publisher's pages and the opening titles are made of.</summary>
internal static class PublisherItems
{
    public static IEnumerable<ContentItem> All =>
    [
        Item("Publisher/PellmarkSteel", TitleSteel.Make),
        Item("VornicIntro/vornic-logo", StudioLogo.Make),
        Item("PellmarkCatalog/page", () => Page("catalogue.html")),
        Item("PellmarkCatalog/mark", () => AsText(PublisherPictures.Mark())),
        Item("Tunefold/tunefold-embed", () => Page("tunefold-embed.js")),
        Item("Tunefold/note", () => AsText(PublisherPictures.Note())),
        Item("Tunefold/logo", () => AsText(PublisherPictures.Logo())),
        Item("UI/tf_disc", PublisherPictures.Disc),
    ];

    private static string Page(string file) => File.ReadAllText(Path.Combine(ContentFolder.Path, "publisher", "pages", file));

    private static string AsText(byte[] png) => Convert.ToBase64String(png);

    private static ContentItem Item(string path, Func<object> make) => new(path, make, "publisher") { IsResource = true };
}
