using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What the publisher's pages and the opening titles are made of.</summary>
internal static class PublisherItems
{
    public static IEnumerable<ContentItem> All =>
    [
        Item("Publisher/PellmarkSteel", TitleSteel.Make),
        Item("VornicIntro/vornic-logo", StudioLogo.Make),
    ];

    private static ContentItem Item(string path, Func<object> make) => new(path, make, "publisher") { IsResource = true };
}
